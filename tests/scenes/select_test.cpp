// The character selection, as a player sees it.
#include "bridge/character_sort.h"
#include "characters/motions.h"
#include "engine/drive/driver.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "foundation/scene_controller.h"
#include "net/client_socket.h"
#include "net/packets/login.h"
#include "scenes/select/creation_choices.h"
#include "scenes/select/name_check.h"
#include "state/configuration.h"
#include "state/feature_config.h"
#include "state/master/load.h"
#include "state/servers.h"
#include "tests/play.h"

namespace morva {
namespace {

struct Selection : Play {
  // Prepares the data and the settings, then logs in. The members below are built before this body
  // runs, so socket and scenes can be used here.
  Selection() {
    nameScenesAndLayers();
    sample::copyArchives(dataFolder().root());
    motionManager().ReadPlayerMotionData();
    result(CreateDataBaseAsync());
    scenes.setEnabled(false);  // it would begin the road to the title
    result(ReadFlgConfigAsync());
    enter();
  }

  // Begins a fresh login, also in the middle of a test: the order is link, environment, login,
  // scene, and each step has to be done before the next.
  void enter() {
    socket.Disconnect();
    result(socket.startConnectServer("127.0.0.1", world.willow.port(), ClientSocket::GAME_SERVER));
    result(socket.RequestServerEnvironmentAsync());
    result(socket.RequestCustomerLoginAsync("somebody", "token"));
    result(scenes.ChangeSceneAsync(eScene::CharacterSelect, {}));
  }
  bool reaches(const char* scene) {
    return until([&] { return activeScene() == scene; });
  }
  /// Taps what bears these ids, or texts in quotes, as soon as it is shown.
  void tap(std::initializer_list<const char*> what) {
    // The outcome of the wait is not looked at: what has not come within 5 is tapped all the same.
    for (const char* one : what) {
      until([&] { return shown(one); }, 5);
      player.tap(one);
    }
  }
  static bool shown(const std::string& what) {
    return std::ranges::any_of(Driver::shown(), [&](auto& thing) {
      // Ids are compared bare and texts with quotes around them, so a text cannot be taken for an
      // id: yes without quotes asks for an id, with quotes for a text.
      return thing.id == what || '"' + thing.text + '"' == what;
    });
  }
  bool says(const char* text) {
    // The driver throws when the text has not come within 90; that becomes false here, so that the
    // test's own message is printed. Other exceptions pass through.
    try {
      player.until(text, 90);
      return true;
    } catch (const DriverError&) {
      return false;
    }
  }
  std::string selected() { return player.find("name").text; }
  std::string known() {
    std::string names;
    for (auto& figure : world.characters.all()) names += figure.name + ' ';
    return names;
  }

  ClientSocket& socket = SceneObject::create("net").add<ClientSocket>();
  SceneController& scenes = SceneObject::create("scenes").add<SceneController>();
  Driver player;
};

TEST_F(Selection, whoWasCreatedIsThereTheNextTime) {
  // Three steps right go past the three characters to an empty slot.
  tap({"right", "right", "right", "create", "ok"});
  player.type("Mira");
  tap({"confirmCreation", "yes"});
  ASSERT_TRUE(says("作成できませんでした")) << "somebody bears this name";
  tap({"ok", "newName"});
  player.type("42");
  const Rect gender = player.find("gender").area;
  player.tap(fmt::format("{},{}", gender.right() - 30, gender.center().y));
  tap({"confirmCreation", "yes"});
  ASSERT_TRUE(reaches("Game"));
  EXPECT_EQ(known(), "Mira Tobin ルカ Mira42 ");
  EXPECT_EQ(world.characters.all().back().gender, 1);
  enter();
  EXPECT_EQ(selected(), "Mira42");
}

TEST_F(Selection, aNewNameCostsATicket) {
  // Puts ルカ, the third in the server's list, first on the screen. The server's list must then show
  // the new name in third place, not in first.
  CharacterSort::SetSortArray({2, 0, 1});
  enter();
  auto rename = [&](const char* name) {
    tap({"openSetting", "rename", "field"});
    player.type(name);
    tap({"enter", "yes"});
  };
  rename("Tobin");
  ASSERT_TRUE(says("変更できませんでした"));
  player.back();
  tap({"ok"});
  rename("Lina");
  ASSERT_TRUE(says("名前を変更しました"));
  tap({"ok"});
  EXPECT_EQ(selected(), "Lina");
  EXPECT_EQ(known(), "Mira Tobin Lina ");
  EXPECT_EQ(world.willow.renameTickets, 2);
}

TEST_F(Selection, deletesWhoIsMeant) {
  tap({"right", "openSetting", "delete", "yes", "cancel", "delete", "yes"});
  ASSERT_TRUE(says("元に戻せません"));
  EXPECT_EQ(known(), "Mira Tobin ルカ ");
  tap({"yes"});
  EXPECT_TRUE(until([&] { return selected() == "ルカ"; }, 5));
  EXPECT_EQ(known(), "Mira ルカ ");
}

TEST_F(Selection, tellsWhenTheServerDeletesNobody) {
  // Removes the selected character from the server alone, so that the client asks for a deletion
  // that cannot succeed.
  world.characters.remove(1001);
  tap({"openSetting", "delete", "yes"});
  ASSERT_TRUE(says("元に戻せません"));
  tap({"yes"});
  ASSERT_TRUE(says("削除できませんでした"));
  tap({"ok"});
  EXPECT_TRUE(until([&] { return selected() == "Tobin"; }, 5)) << "the list is the server's";
}

TEST_F(Selection, keepsTheOrderThatThePlayerLikes) {
  const std::vector<int32> changed{1, 2, 0}, old{0, 1, 2};
  tap({"openSetting", "order", "carryRight", "carryRight", "carryRight", "backFromSort"});
  EXPECT_EQ(CharacterSort::GetSortArray(3), old);
  EXPECT_EQ(selected(), "Mira");
  // Two steps carry Mira from 0,1,2 over 1,0,2 to 1,2,0. This time the order is kept, and she
  // stays selected in her new place at the end.
  tap({"openSetting", "order", "carryRight", "carryRight", "keepOrder"});
  EXPECT_EQ(CharacterSort::GetSortArray(3), changed);
  EXPECT_EQ(selected(), "Mira");
  tap({"left"});
  EXPECT_EQ(selected(), "ルカ");
}

TEST_F(Selection, leadsIntoTheWorldOrToTheEnd) {
  using sample::Mishap;
  const std::pair<Mishap, const char*> cases[] = {
      {Mishap::HangUp,  "End" },
      {Mishap::Silence, "End" },
      {Mishap::None,    "Game"}
  };
  for (auto [mishap, scene] : cases) {
    enter();
    // Each round sets its own mishap, and None comes last, so the earlier ones are not left over.
    // It is set after the login, as only entering the world shall fail.
    world.willow.mishap(PI_LoginRequest, mishap);
    tap({"start"});
    player.back();  // too late
    // Waits for any scene but the selection and the passing "Empty", so that a wrong one is named
    // by the check below.
    EXPECT_TRUE(
        until([] { return activeScene() != "CharacterSelect" && activeScene() != "Empty"; }));
    EXPECT_EQ(activeScene(), scene) << int(mishap);
  }
}

TEST_F(Selection, endsWithItsLink) {
  world.willow.close();
  EXPECT_TRUE(reaches("End"));
}

TEST_F(Selection, goesBackToTheTitle) {
  tap({"openSetting", "delete"});
  player.back();
  // Thirty frames give a change of scene time to happen if the key did more than close the
  // question.
  frames(30);
  EXPECT_EQ(activeScene(), "CharacterSelect") << "the key closed the question";
  player.back();
  EXPECT_TRUE(reaches("Title"));
}

TEST(CharacterName, mustBeFitForAllToRead) {
  for (auto [name, good] : {
           std::pair{"Lina",           true },
           {"リナ",           true },
           {"",               false},
           {" Lina",          false},
           {"Li na",          false},
           {"Lina\U0001F600", false}
  })
    EXPECT_EQ(CheckNameString(name), good) << name;
}

TEST(CreationChoices, areWhatTheOperatorsOffer) {
  auto& config = featureConfig();
  EXPECT_EQ(creationChoices().hairTypes.size(), 4u);
  config.createCharacterHairType = {101, 102, 105};
  EXPECT_EQ(creationChoices().hairTypes.size(), 4u) << "switched off";
  config.isCharcterMakingPattern = config.isCharactarMakingFace = config.isCharactarMakingEquip = 1;
  EXPECT_EQ(creationChoices().hairTypes[2], 105);

  // Not all lists below have three entries, so only one outfit is offered until the number is set
  // to 2.
  config.createCharacterEquip_SetNum = 3;
  config.createCharacterEquip_AvatarSetName = {"a", "b", "c"};
  config.createCharacterEquip_Hat = {11, 12};
  config.createCharacterEquip_Body = {21, 22};
  config.createCharacterEquip_AvatarBody = {0, 32};
  for (auto* items :
       {&config.createCharacterEquip_Decoration, &config.createCharacterEquip_AvatarHat,
        &config.createCharacterEquip_AvatarDecoration})
    *items = {0, 0};
  EXPECT_EQ(creationChoices().outfits.size(), 1u) << "not all lists know three";
  config.createCharacterEquip_SetNum = 2;
  const auto outfits = creationChoices().outfits;
  ASSERT_EQ(outfits.size(), 2u);
  EXPECT_EQ(outfits[0].body, 11) << "it stands in the list for hats";
  EXPECT_EQ(outfits[0].hat, 21);
  // The second avatar body is 32 and replaces 22, while the first is 0 and leaves 21 in place.
  EXPECT_EQ(outfits[1].hat, 32);
}

}  // namespace
}  // namespace morva
