/*
 * Checks how object trees are read from XML and copied, how scenes are loaded and ended, and how
 * pools and caches let go of what they hold. The components at the top are made known by MEMBERS
 * and inScenes, so XML and scenes can use them by name. Hooks report through the global string
 * created, which a test empties before the load that it watches. A scene changes in
 * scheduler().update(), not in loadScene() itself.
 */
#include "engine/object/template.h"

#include "engine/base/cache.h"
#include "engine/base/clock.h"
#include "engine/base/lifetime.h"
#include "engine/files/folder.h"
#include "engine/object/event.h"
#include "engine/object/pool.h"
#include "engine/object/scene.h"
#include "engine/object/world.h"
#include "engine/task/scheduler.h"
#include "engine/task/waits.h"

namespace morva {
namespace {

class Door : public Component {
 public:
  int width = 1;
  int opened = 0;
  int seenDoors = 0;
  void open() { ++opened; }
  void say(const std::string& text) { said += text; }
  // Counts the doors that can be found while this hook runs, itself included, so a test can tell
  // whether the others stood already.
  void onCreate() override { seenDoors = int(findAll<Door>().size()); }
  std::string said;
  MEMBERS(Door, Component, width, open, say)
};

struct Pane {
  std::string glass;
  Ref<Door> owner;
  FIELDS(Pane, glass, owner)
};

class Lantern : public Component {
 public:
  std::string label;
  Color color;
  UIEvent<std::string> lit;
  std::vector<Pane> panes;
  MEMBERS(Lantern, Component, label, color, lit, panes)
};

class HarbourMaster : public Component {
  MEMBERS(HarbourMaster, Component)
};
// Names two scenes, so a list of scene names without Bay stops the program, as a test below
// expects.
const auto placed = inScenes<HarbourMaster>("Harbour", "Bay");

std::string created;
// The letter is a template argument, so each keeper leaves its own mark in created and the order
// of the hooks can be read as a string.
template <char name>
struct Keeper : Component {
  void onCreate() override { created += name; }
};
struct Anchor : Keeper<'a'> {
  MEMBERS(Anchor, Component)
};
struct Buoy : Keeper<'b'> {
  MEMBERS(Buoy, Component)
};
struct Crane : Keeper<'c'> {
  MEMBERS(Crane, Component)
};
// By name alone the order would be Anchor, Buoy, Crane. Anchor has to wait for Crane, so the hooks
// write bca; HarbourMaster writes no letter. The order of this list would give cba, which shows
// that it doesn't count.
const auto harbourKeepers = {inScenes<Crane>("Harbour"), inScenes<Buoy>("Harbour"),
                             inScenes<Anchor>("Harbour").after<Crane, HarbourMaster>()};

// Pastes the digits 0 to 9 to a letter, so TEN(a) is a0 to a9. Thirteen letters make 130 members,
// the last of them m9.
#define TEN(a) a##0, a##1, a##2, a##3, a##4, a##5, a##6, a##7, a##8, a##9
struct Inventory : Component {
  int TEN(a), TEN(b), TEN(c), TEN(d), TEN(e), TEN(f), TEN(g), TEN(h), TEN(i), TEN(j), TEN(k),
      TEN(l), TEN(m);
  MEMBERS(Inventory, Component, TEN(a), TEN(b), TEN(c), TEN(d), TEN(e), TEN(f), TEN(g), TEN(h),
          TEN(i), TEN(j), TEN(k), TEN(l), TEN(m))
};

struct TemplateTest : testing::Test {
  // Resets the globals before a test as well as after it, since tests without this fixture may
  // have run earlier.
  TemplateTest() {
    resetGlobals();
    clock().stop();
    setAssets("tests/assets");
    setLayerNames({"Default", "Water"});
  }
  ~TemplateTest() override { resetGlobals(); }
};

TEST_F(TemplateTest, describesATreeWithPartsListsAndWires) {
  EXPECT_FALSE(loadTemplate("no/such"));
  auto original = loadTemplate("lantern");
  auto& copy = instantiate(*original);
  auto lantern = copy.find<Lantern>();
  auto door = copy.findBelow<Door>();
  EXPECT_EQ(lantern->label, "hello");
  EXPECT_EQ(lantern->color.argb(), 0xFFFF8040u);
  EXPECT_EQ(copy.localPosition(), (Vector3{1, 2, 3}));
  EXPECT_EQ(door->object().path(), "lantern/frame/content/door");
  EXPECT_EQ(copy.below("title")->tag(), "Lamp");
  EXPECT_EQ(copy.below("content")->tag(), "") << "no value was given for it";
  // The index of Water in the layer names that the fixture sets.
  EXPECT_EQ(copy.at("frame")->layer(), 1);
  ASSERT_EQ(lantern->panes.size(), 2u);
  EXPECT_EQ(lantern->panes[0].glass, "green");
  EXPECT_EQ(lantern->panes[1].owner, door);
  // The copied wire must lead to the copied door: its count goes to 1 while that of the original
  // stays 0.
  lantern->lit("text");
  EXPECT_EQ(door->opened, 1);
  EXPECT_EQ(original->findBelow<Door>(true)->opened, 0) << "the original is somebody else";
}

TEST_F(TemplateTest, namesFileAndLineOfWhatIsWrong) {
  struct {
    const char *text, *error;
  } cases[] = {
      {"<Door\nwidth='x'/>", "broken.xml:1: \"x\" is no number"},
      {"<Door>\n<Dor/></Door>", "broken.xml:2: there is no class or part Dor"},
      {"<Door height='1'/>", "has no member height"},
      {"<Lantern lit='#door.open'/>", "there is no #door"},
      {"<Lantern lit='open'/>", "nobody has the operation open"},
      {"<Lantern lit='say'><Door/></Lantern>", "nobody has the operation say"},
      {"<Lantern class='Door' lit='say(3);open'><panes thick='1'/></Lantern>", "no member thick"},
      {"<Door>", "broken.xml:1"},
  };
  // The broken files are written into the data folder, so assets have to be read from there.
  setAssets(dataFolder().root());
  for (auto& [text, error] : cases) {
    dataFolder().writeText("objects/broken.xml", text);
    try {
      loadTemplate("broken");
      ADD_FAILURE() << text;
    } catch (const TemplateError& thrown) {
      EXPECT_THAT(thrown.what(), testing::HasSubstr(error));
    }
  }
}

TEST_F(TemplateTest, blamesWhoWroteIt) {
  setAssets(dataFolder().root());
  dataFolder().writeText("objects/parts/Lamp.xml", "<Object>\n\n<Lantern lit='{turn}'/></Object>");
  dataFolder().writeText("objects/parts/Torch.xml", "\n\n<Lantern/>");
  for (const std::string use : {"<Lamp turn='opne'/>", "<Torch lit='opne'/>"}) {
    dataFolder().writeText("objects/menu.xml", "<Door>\n" + use + "</Door>");
    try {
      loadTemplate("menu");
      ADD_FAILURE() << use;
    } catch (const TemplateError& thrown) {
      EXPECT_STREQ(thrown.what(), "objects/menu.xml:2: nobody has the operation opne");
    }
  }
}

TEST_F(TemplateTest, aMenuMayHaveHundredOfMembers) {
  ASSERT_EQ(Inventory::classInfo().members.size(), 130u);
  EXPECT_EQ(Inventory::classInfo().members.back().name, "m9");
}

// EXPECT_EXIT runs its statement in a process of its own, so the exit doesn't end the tests. The
// local Door is another type, but it claims the name that the Door above has taken.
TEST(Registration, stopsTheProgramWhenTwoClaimOnePlace) {
  struct Door : Component {};
  EXPECT_EXIT(detail::makeClass<Door>("Door", "other.cpp", &Component::classInfo(), {}, 0),
              testing::ExitedWithCode(1),
              "two components are called Door: one in template_test.cpp, one in other.cpp");
  EXPECT_EXIT(setSceneNames({"Harbour"}), testing::ExitedWithCode(1),
              "the manager HarbourMaster belongs to the scene Bay, which there is not");
}

TEST_F(TemplateTest, aSceneStandsWholeBeforeItsFirstHook) {
  SceneObject::create("old");
  SceneObject::create("companion").setPersistent();
  std::string told;
  sceneChanged().add([&](const std::string& name) { told = name; });
  created = "";
  // This only asks for the scene. The next update brings it, ends old and keeps the persistent
  // companion.
  auto load = loadScene("Harbour");
  EXPECT_FALSE(load.done());
  scheduler().update();
  EXPECT_TRUE(load.done());
  EXPECT_EQ(told, "Harbour");
  EXPECT_EQ(activeScene(), "Harbour");
  EXPECT_FALSE(findObject("old"));
  EXPECT_TRUE(findObject("companion"));
  EXPECT_TRUE(findAny<HarbourMaster>());
  EXPECT_EQ(created, "bca") << "by name, but each behind those that it follows";
  // A 1 here would mean that hooks run while the scene is still being built.
  EXPECT_EQ(findObject("gate")->find<Door>()->seenDoors, 2);
}

PerScene<std::string> tide;
struct Pilot : Component {
  // Writes down what still holds while the objects of a scene end: its name is the active one and
  // its tide hasn't been emptied.
  void onDestroy() override { created += activeScene() + " " + *tide; }
  MEMBERS(Pilot, Component)
};

TEST_F(TemplateTest, aSceneEndsWithWhatBelongsToIt) {
  auto load = loadScene("Harbour");
  scheduler().update();
  SceneObject::create("pilot").add<Pilot>();
  *tide = "high";
  // Loading Harbour has left the letters of the keepers in here.
  created = "";
  load = loadScene("Bay");
  scheduler().update();
  EXPECT_EQ(created, "Harbour high");
  EXPECT_EQ(*tide, "");
}

TEST_F(TemplateTest, aPoolUsesObjectsAgain) {
  ObjectPool pool(loadTemplate("lantern"));
  Ref<SceneObject> first = pool.rent();
  pool.giveBack(first);
  // Given back twice, it must still lie in the pool once, or the next two rents would both return
  // it.
  pool.giveBack(first);
  EXPECT_FALSE(first->active());
  EXPECT_EQ(&pool.rent(), first.get());
  EXPECT_NE(&pool.rent(), first.get());
  pool.giveBack(first);
  // Destroys what lies in the pool, so the Ref to it becomes empty.
  pool.clear();
  EXPECT_FALSE(first);
}

TEST_F(TemplateTest, collectsWhatNothingUses) {
  Cache<std::string> cache;
  auto used = std::make_shared<std::string>("used");
  cache.put("used", used);
  // Only the cache holds this one, while the other has a second owner in the test, so one entry
  // goes.
  cache.put("unused", std::make_shared<std::string>());
  EXPECT_EQ(collectUnused(), 1u);
  EXPECT_TRUE(cache.find("used"));
  EXPECT_FALSE(cache.find("unused"));
}

}  // namespace
}  // namespace morva
