/*
 * Steps a small world by hand on a stopped clock and checks when component hooks run, how objects
 * end, and how they are copied, pooled, found and messaged. The test components append to one
 * shared string, which a test takes and empties between steps, so the expected texts show the
 * exact order of events. The fixture resets the globals before and after each test, and its frame
 * function calls the parts of the engine in a fixed order that the expectations depend on.
 */
#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/object/pool.h"
#include "engine/object/singleton.h"
#include "engine/task/scheduler.h"
#include "engine/task/waits.h"

namespace morva {
namespace {

std::string did;

/// Writes down which of its hooks run.
class Witness : public Component {
 public:
  std::string mark = "a";
  Ref<SceneObject> other;
  std::vector<int> numbers;
  void say(const std::string& text) { did += text; }
  int steps = 0;

 protected:
  void onCreate() override { note("create"); }
  void onEnable() override { note("enable"); }
  void onStart() override { note("start"); }
  void onStep() override { note("step"), ++steps; }
  void onLateStep() override { note("late"); }
  void onDisable() override { note("disable"); }
  void onDestroy() override { note("destroy"); }

 private:
  // Every entry ends in a space, as in "a:create ", and the expected strings count on it.
  void note(const char* hook) { did += mark + ":" + hook + " "; }
  // The tests rely on this list: a copy takes mark, other and numbers along, and a message finds
  // say by its name.
  MEMBERS(Witness, Component, mark, other, numbers, say)
};

// Adds nothing of its own; it shows that a search for Witness finds derived classes too.
class QuietWitness : public Witness {
  MEMBERS(QuietWitness, Witness)
};

struct Suicide : Component {
  // Ends its own object in the middle of its step. The reference must read as none at once, while
  // the member text stays readable because the storage outlasts the running hook. The second
  // destroyNow then gets a reference to none and must do no harm.
  void onStep() override {
    Ref<Component> self = this;
    destroyNow(Ref(object()));
    did += self ? "still there" : "gone";
    did += text;
    destroyNow(self);
  }
  std::string text = " but readable";
  MEMBERS(Suicide, Component)
};

struct Fading : Component {
  // Resumes a frame later, possibly after its object has ended, and still reads the name and the
  // destroyed state through this.
  Task<> fade() {
    co_await nextFrame();
    did += object().name() + (destroyed() ? " destroyed" : " alive");
  }
  MEMBERS(Fading, Component)
};

struct Failing : Component {
  void onStep() override { throw std::runtime_error("no luck"); }
  MEMBERS(Failing, Component)
};

/// Lets a test act inside a hook.
struct Acting : Witness {
  std::function<void()> atCreate, atDisable, atDestroy;

 protected:
  // The base class notes the hook first, then the action runs, then a bar is written. Whatever the
  // action sets off therefore appears between the note and its bar.
  void onCreate() override { Witness::onCreate(), act(atCreate); }
  void onDisable() override { Witness::onDisable(), act(atDisable); }
  void onDestroy() override { Witness::onDestroy(), act(atDestroy); }

 private:
  static void act(const std::function<void()>& what) {
    if (what) what();
    did += "| ";
  }
  MEMBERS(Acting, Witness)
};

struct Counter : Component {
  void onFixedStep() override { did += '.'; }
  MEMBERS(Counter, Component)
};

struct ObjectTest : testing::Test {
  ObjectTest() {
    resetGlobals();
    clock().stop();
    // Cleared last, since the reset ends objects left in the world and their hooks write here.
    did.clear();
  }
  ~ObjectTest() override { resetGlobals(); }
  // Messages and tasks come before the hooks, start comes before the first step, and endFrame
  // carries out the ends that destroy has put off. Moving a call changes the texts that the tests
  // expect.
  static void frame(double seconds = 0.02) {
    clock().pass(seconds);
    clock().beginFrame();
    deliverMessages();
    scheduler().update();
    world().start();
    world().fixedSteps();
    world().steps();
    world().lateSteps();
    world().endFrame();
  }
  static std::string take() { return std::exchange(did, ""); }
};

TEST_F(ObjectTest, hooksRunInTheirOrder) {
  auto& object = SceneObject::create("thing");
  auto& witness = object.add<Witness>();
  // Create and enable run inside add; start waits for the next frame.
  EXPECT_EQ(take(), "a:create a:enable ");
  frame();
  EXPECT_EQ(take(), "a:start a:step a:late ");
  object.setActive(false);
  frame();
  EXPECT_EQ(take(), "a:disable ");
  object.setActive(true);
  witness.setEnabled(false);
  EXPECT_EQ(take(), "a:enable a:disable ");
  destroy(Ref(object));
  // A plain destroy only marks the object until the frame ends. The witness is disabled already,
  // so its destroy hook follows without another disable.
  EXPECT_EQ(take(), "");
  frame();
  EXPECT_EQ(take(), "a:destroy ");
}

TEST_F(ObjectTest, anInactiveObjectIsCreatedWhenActivated) {
  auto& parent = SceneObject::create("parent");
  parent.setActive(false);
  // Below an inactive parent, add runs no hook at all, not even create.
  SceneObject::create("child", &parent).add<Witness>();
  frame();
  EXPECT_EQ(take(), "");
  parent.setActive(true);
  EXPECT_EQ(take(), "a:create a:enable ");
}

TEST_F(ObjectTest, aCreatedHookMayBuildAndMoveItsObject) {
  auto& parent = SceneObject::create("parent");
  parent.setActive(false);
  auto& builder = SceneObject::create("builder", &parent).add<Acting>();
  SceneObject::create("child", &builder.object()).add<Witness>().mark = "child";
  builder.atCreate = [&] { builder.object().add<Witness>(); };
  parent.setActive(true);
  // The witness added by the hook is created and enabled on the spot, before the bar. The tree
  // itself goes in two passes: the child is created before the builder is enabled.
  EXPECT_EQ(take(), "a:create a:create a:enable | child:create a:enable child:enable ");

  auto& mover = SceneObject::create("mover", &parent);
  mover.setActive(false);
  // Being moved in the middle of its own activation must neither lose the enable hook nor run it
  // twice.
  mover.add<Acting>().atCreate = [&] { mover.setPersistent(); };
  mover.setActive(true);
  EXPECT_EQ(take(), "a:create | a:enable ");
}

TEST_F(ObjectTest, nothingCanBePutBelowAnEndedObject) {
  auto& acting = SceneObject::create("ended").add<Acting>();
  auto& other = SceneObject::create("other");
  // Inside its last hook the object already counts as none, so creating, copying or moving
  // something below it throws alike.
  acting.atDestroy = [&] {
    auto* ended = &acting.object();
    EXPECT_THROW(SceneObject::create("late", ended), NoneReference);
    EXPECT_THROW(instantiate(other, ended), NoneReference);
    EXPECT_THROW(other.setParent(ended), NoneReference);
  };
  destroyNow(Ref(acting.object()));
  EXPECT_THAT(take(), testing::EndsWith("destroy | "));
}

TEST_F(ObjectTest, aSceneLeavesNothingToTheNextOne) {
  SceneObject::create("companion").setPersistent();
  // Each last hook creates another object while the scene is being replaced. Those latecomers have
  // to end as well, or they would turn up among the roots of the next scene.
  SceneObject::create("last").add<Acting>().atDestroy = [] {
    SceneObject::create("left behind").add<Acting>().atDestroy = [] {
      SceneObject::create("more");
    };
  };
  auto next = std::make_shared<SceneObject>("next");
  std::make_shared<SceneObject>("new")->setParent(next.get());
  world().replaceScene(next);
  std::string names;
  for (auto& root : world().roots()) names += root->name() + " ";
  // The persistent object stays. Of the next scene only the child is listed, as the scene object
  // itself is not one of the roots.
  EXPECT_EQ(names, "companion new ");
}

TEST_F(ObjectTest, lastHooksMayEndOthersWhenAllEnds) {
  auto& first = SceneObject::create("first").add<Witness>();
  auto& last = SceneObject::create("last").add<Acting>();
  last.atDestroy = [other = Ref(first.object())] { destroyNow(other); };
  frame();
  take();
  resetGlobals();
  // The later object ends first here. Its destroy hook ends the other one, whose two hooks thus
  // stand before the closing bar, and the reset must not end that one a second time.
  EXPECT_EQ(take(), "a:disable | a:destroy a:disable a:destroy | ");
}

TEST_F(ObjectTest, mayGiveItselfBackWhenItIsDisabled) {
  SceneObject original("spark");
  original.add<Acting>();
  ObjectPool pool(original);
  auto& spark = pool.rent();
  // Giving the spark back disables it, and that hook gives it back again from inside the first
  // call. It may enter the pool once only, so one is free and not two.
  spark.find<Acting>()->atDisable = [&] { pool.giveBack(spark); };
  pool.giveBack(spark);
  EXPECT_EQ(pool.free(), 1u);
}

TEST_F(ObjectTest, aCopyHasItsOwnTreeWithReferencesInside) {
  SceneObject original("lamp");
  // The local shared pointer is gone when the lambda returns, so the reference stays valid only
  // because the parent now holds the child.
  auto& bulb = *[&] {
    auto child = std::make_shared<SceneObject>("bulb");
    child->setParent(&original, Keep::Local);
    return child.get();
  }();
  auto& witness = original.add<Witness>();
  witness.mark = "b";
  witness.other = bulb;
  witness.numbers = {1, 2};
  // The original was built outside the world, so adding a component to it ran no hooks.
  EXPECT_EQ(take(), "");

  auto& copy = instantiate(original);
  EXPECT_EQ(take(), "b:create b:enable ");
  auto copied = copy.find<Witness>();
  // A reference to something inside the copied tree must point to its counterpart in the copy, not
  // back to the original bulb.
  EXPECT_EQ(copied->other, copy.at("bulb"));
  EXPECT_NE(copied->other.get(), &bulb);
  EXPECT_EQ(copied->numbers, witness.numbers);
}

TEST_F(ObjectTest, anEndedObjectIsNoneAtOnceEvenInItsOwnHook) {
  auto& object = SceneObject::create("lemming");
  SceneObject::create("child", &object).add<Witness>();
  object.add<Suicide>();
  Ref<SceneObject> child = object.at("child");
  frame();
  EXPECT_FALSE(child);
  try {
    child->name();
    ADD_FAILURE() << "a none reference was used";
  } catch (const NoneReference& error) {
    EXPECT_STREQ(error.what(), "a reference to none was used, of type morva::SceneObject");
  }
  // The child's last hooks run within destroyNow, before the step that called it goes on to write
  // "gone".
  EXPECT_THAT(take(), testing::EndsWith("a:disable a:destroy gone but readable"));
}

TEST_F(ObjectTest, aTaskMayOutliveItsObject) {
  auto& object = SceneObject::create("ghost");
  // Runs up to its first wait at once, so the object ends while the task is waiting.
  object.add<Fading>().fade();
  destroyNow(Ref(object));
  world().endFrame();
  frame();
  EXPECT_EQ(take(), "ghost destroyed");
}

TEST_F(ObjectTest, findsByNamePathTagAndClass) {
  auto& field = SceneObject::create("Field");
  auto& over = SceneObject::create("Over", &field);
  auto& deep = SceneObject::create("Deep", &SceneObject::create("Under", &field));
  over.setTag("roof");
  deep.add<QuietWitness>();
  // Up from Deep to Under, up again to Field, then down to Over.
  EXPECT_EQ(deep.at("../../Over").get(), &over);
  EXPECT_EQ(findObject("Deep").get(), &deep);
  EXPECT_EQ(findObject("Field/Under/Deep").get(), &deep);
  // Deep is a grandchild of Field, and a path may not leave out the step between.
  EXPECT_FALSE(findObject("Field/Deep"));
  EXPECT_EQ(findTagged("roof").size(), 1u);
  EXPECT_EQ(findAll<Witness>().size(), 1u);
  field.setActive(false);
  EXPECT_EQ(findAll<Witness>().size(), 0u);
  EXPECT_EQ(findAll<Witness>(true).size(), 1u);
  EXPECT_EQ(field.allBelow<Witness>(true).size(), 1u);
  destroyNow(Ref(deep));
  EXPECT_EQ(findAll<Witness>(true).size(), 0u);
}

TEST_F(ObjectTest, aFailingStepIsReportedAndTheOthersGoOn) {
  // Has to be alive while the frame runs, as the failure is reported there. The text joins the
  // exception's words with the class and the hook.
  ExpectError error("no luck in Failing.onStep");
  SceneObject::create("one").add<Failing>();
  SceneObject::create("two").add<Witness>();
  frame();
  EXPECT_THAT(take(), testing::HasSubstr("a:step"));
}

TEST_F(ObjectTest, keepsItsPlaceInTheWorldWhenItsParentChanges) {
  auto& cart = SceneObject::create("cart");
  cart.setLocal({{10, 0, 0}, Quaternion::euler({0, 90, 0}), {2, 2, 2}});
  auto& box = SceneObject::create("box");
  box.setLocalPosition({1, 2, 3});
  // By default the place in the world is kept and the local one worked out anew. The cart is at x
  // = 10, turned by 90 degrees and twice the size, so the box gets the local position (-1.5, 1,
  // -4.5).
  box.setParent(&cart);
  EXPECT_LT(length(box.position() - Vector3{1, 2, 3}), 1e-4f);
  // Now the local numbers are kept instead, so the box jumps to (-1.5, 1, -4.5), about 8 away from
  // where it was.
  box.setParent(nullptr, Keep::Local);
  EXPECT_GT(length(box.position() - Vector3{1, 2, 3}), 1);
}

TEST_F(ObjectTest, fixedStepsFollowFrameTime) {
  SceneObject::create("counter").add<Counter>();
  frame(0.05);
  // Frame time is saved up for steps of 0.02: 0.05 gives two and leaves 0.01, and the next 0.01
  // completes a third.
  EXPECT_EQ(take(), "..");
  frame(0.01);
  EXPECT_EQ(take(), ".");
}

TEST_F(ObjectTest, aMessageReachesANamedObjectsOperation) {
  // Two objects share the name, and this one has no such operation; the message must still reach
  // the other.
  SceneObject::create("Receiver").add<Counter>();
  SceneObject::create("Receiver").add<Witness>();
  frame();
  take();
  sendMessage("Receiver", "say", "hello ");
  EXPECT_EQ(take(), "");
  frame();
  // Messages are delivered at the start of a frame, before the hooks write anything.
  EXPECT_THAT(take(), testing::StartsWith("hello "));
}

class Manager : public Singleton<Manager> {
  MEMBERS(Manager, Singleton<Manager>)
};
class OnlyOne : public SingletonBehaviour<OnlyOne> {
  MEMBERS(OnlyOne, SingletonBehaviour<OnlyOne>)
};

TEST_F(ObjectTest, managersAreFoundByTheirType) {
  EXPECT_FALSE(Manager::Instance());
  auto& first = SceneObject::create("first").add<Manager>();
  auto& second = SceneObject::create("second").add<Manager>();
  EXPECT_EQ(Manager::Instance().get(), &second);
  destroyNow(Ref(second.object()));
  Ref<Manager> found;
  // With true only the registered manager counts, and that one has just ended. With false the
  // world is searched and the first is found, but it is not registered by that.
  EXPECT_FALSE(Manager::TryGetInstance(found, true));
  EXPECT_TRUE(Manager::TryGetInstance(found, false));
  EXPECT_FALSE(Manager::TryGetInstance(found, true)) << "a look alone registers nobody";
  EXPECT_EQ(Manager::Instance().get(), &first);
  auto& third = SceneObject::create("third").add<Manager>();
  Manager::SetInstance(first);
  world().resume(5);
  EXPECT_EQ(Manager::Instance().get(), &third) << "the last one that was resumed";

  SceneObject::create("one").add<OnlyOne>();
  SceneObject::create("two").add<OnlyOne>();
  // Unlike the plain singleton, where the newest takes over, a second one of this kind is ended at
  // once together with its object.
  EXPECT_FALSE(findObject("two"));
  EXPECT_EQ(OnlyOne::Instance()->object().name(), "one");
}

}  // namespace
}  // namespace morva
