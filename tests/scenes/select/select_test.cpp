// The character selection, as a player sees it.
#include "bridge/character_sort.h"
#include "characters/motions.h"
#include "engine/app/application.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/input/input.h"
#include "foundation/scene_controller.h"
#include "net/client_socket.h"
#include "net/packets/billing.h"
#include "net/packets/login.h"
#include "net/packets/mission.h"
#include "net/requests/login.h"
#include "sampleworld/world/rename.h"
#include "scenes/select/creation_choices.h"
#include "scenes/select/enter_world.h"
#include "scenes/select/name_check.h"
#include "state/account_ban.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/master/load.h"
#include "state/servers.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "tests/somebody.h"

namespace morva {
namespace {

struct SelectingPlayer : Somebody {
  SelectingPlayer() {
    sample::copyArchives(dataFolder().root());
    motionManager().ReadPlayerMotionData();
    result(CreateDataBaseAsync());
    scenes.setEnabled(false);  // it would begin the road to the title
    result(ReadFlgConfigAsync());
    enter();
  }

  // Logs in from the start, and may be called again in the middle of a test: the old link is
  // dropped, and the selection is built anew from what the server then holds. The login needs the
  // connection, and the scene needs the login.
  void enter() {
    if (activeScene() == "Game") result(loadScene("Empty"));  // it takes its link along
    socket.Disconnect();
    result(socket.startConnectServer("127.0.0.1", world.willow.port(), ClientSocket::GAME_SERVER));
    result(RequestServerEnvironmentAsync());
    result(RequestCustomerLoginAsync("somebody", "token"));
    result(scenes.ChangeSceneAsync(eScene::CharacterSelect, {}));
  }
  /// Taps one thing after another; "=Lina" types.
  void follow(const std::string& way) {
    // The way is split at white space, so no step can hold a blank; an empty way does nothing.
    // "field =Lina enter" taps field, types Lina and taps enter.
    std::istringstream steps(way);
    for (std::string step; steps >> step;) step[0] == '=' ? driver.type(step.substr(1)) : tap(step);
  }
  std::string selected() { return driver.find("name").text; }
  std::string known() {
    std::string names;
    // Each name is followed by a blank, also the last, hence the blank at the end of the expected
    // texts.
    for (auto& figure : world.characters.all()) names += figure.name + ' ';
    return names;
  }

  ClientSocket& socket = SceneObject::create("net").add<ClientSocket>();
  SceneController& scenes = SceneObject::create("scenes").add<SceneController>();
};
// The player is a class of its own beside testing::Test, so that plain tests can build, prepare
// and destroy one themselves.
struct Selection : testing::Test, SelectingPlayer {};

TEST_F(Selection, whoWasCreatedIsThereTheNextTime) {
  tap("right", "right", "right", "create", "ok");
  driver.type("Mira");
  tap("confirmCreation", "yes");
  ASSERT_TRUE(shows("作成できませんでした")) << "somebody bears this name";
  tap("ok", "newName");
  // The refused name stays in the field, so this is added to "Mira"; the blank at the end is
  // dropped, which gives "Mira42".
  driver.type("42 ");
  const Rect gender = driver.find("gender").area;
  driver.tap(fmt::format("{},{}", gender.right() - 30, gender.center().y));
  tap("confirmCreation", "yes");
  ASSERT_TRUE(reaches("Game"));
  EXPECT_EQ(known(), "Mira Tobin ルカ Mira42 ");
  EXPECT_EQ(world.characters.all().back().gender, 1);
  enter();
  EXPECT_EQ(selected(), "Mira42");
}

TEST_F(Selection, aNewNameCostsATicket) {
  // With this order the server's third character, ルカ, stands first. A rename that took the place
  // on the screen for the place in the server's list would change Mira instead.
  CharacterSort::SetSortArray({2, 0, 1});
  enter();
  auto rename = [&](const char* name) {
    tap("openSetting", "rename", "field");
    driver.type(name);
    tap("enter", "yes");
  };
  for (const char* taken : {"Tobin", "ルカ"}) {  // the second is the character's own
    rename(taken);
    ASSERT_TRUE(shows("変更できませんでした")) << taken;
    driver.back();
  }
  rename("Lina ");
  ASSERT_TRUE(shows("名前を変更しました"));
  tap("ok");
  EXPECT_EQ(selected(), "Lina");
  EXPECT_EQ(known(), "Mira Tobin Lina ");
  // Two refusals and one success leave as many tickets as a single success does in
  // aRenameShowsHoweverLateItIsGranted, so a refusal costs none.
  EXPECT_EQ(world.willow.part<sample::RenameTickets>().left, 2);
}

TEST_F(Selection, deletesWhoIsMeant) {
  // One attempt is broken off after its first "yes" and begun again. Even then nobody is deleted
  // until the last question is answered as well.
  tap("right", "openSetting", "delete", "yes", "cancel", "delete", "yes");
  ASSERT_TRUE(shows("元に戻せません", 90));
  EXPECT_EQ(known(), "Mira Tobin ルカ ");
  tap("yes");
  EXPECT_TRUE(until([&] { return selected() == "ルカ"; }, 5));
  EXPECT_EQ(known(), "Mira ルカ ");
}

TEST_F(Selection, tellsWhenTheServerDeletesNobody) {
  world.characters.remove(1001);
  tap("openSetting", "delete", "yes");
  ASSERT_TRUE(shows("元に戻せません", 90));
  tap("yes");
  ASSERT_TRUE(shows("削除できませんでした"));
  tap("ok");
  EXPECT_TRUE(until([&] { return selected() == "Tobin"; }, 5)) << "the list is the server's";
}

TEST_F(Selection, takesNobodysBanToTheIslands) {
  customer().part<Ban>().type = 14;
  result(enterIsland(1001));
  EXPECT_FALSE(hasAnyBan());
}

TEST_F(Selection, keepsTheOrderThatThePlayerLikes) {
  // Each entry is a character's old place. Carrying the first one right turns 0,1,2 into 1,0,2 and
  // then 1,2,0. The first attempt below leaves without keeping, so it must change nothing that is
  // stored.
  const std::vector<int32> changed{1, 2, 0}, old{0, 1, 2};
  tap("openSetting", "order", "carryRight", "carryRight", "carryRight", "backFromSort");
  EXPECT_EQ(CharacterSort::GetSortArray(3), old);
  EXPECT_EQ(selected(), "Mira");
  tap("openSetting", "order", "carryRight", "carryRight", "keepOrder");
  EXPECT_EQ(CharacterSort::GetSortArray(3), changed);
  EXPECT_EQ(selected(), "Mira");
  tap("left");
  EXPECT_EQ(selected(), "ルカ");
}

using sample::Mishap;
constexpr const char *kEnd = "通信エラー", *kSettings = "キャラクターの削除",
                     *kTimeout = "通信がタイムアウトしました";

TEST_F(Selection, findsAWayOutOfEveryMisfortune) {
  ExpectError lost("connection lost: "), told("Network Error!");
  const char *creation = "right right right create ok =Lina confirmCreation yes",
             *renaming = "openSetting rename field =Lina enter yes";
  const struct {
    uint16 message;  // whose answers fail; 0: the link is lost at the end of the way
    Mishap mishap;
    const char *way, *end;
  } cases[] = {
      {0, Mishap::HangUp, "", kEnd},
      {0, Mishap::HangUp, "openSetting", kEnd},
      {0, Mishap::HangUp, "openSetting order carryRight", kEnd},
      {0, Mishap::HangUp, "openSetting delete yes", kEnd},
      {0, Mishap::HangUp, "openSetting rename", kEnd},
      {0, Mishap::HangUp, "right right right create ok", kEnd},
      {PI_LoginRequest, Mishap::HangUp, "start", kEnd},
      {PI_LoginRequest, Mishap::Silence, "start", kEnd},
      {PI_LoginRequest, Mishap::Refused, "start", "ワールドに入れませんでした"},
      {PI_LoginRequest, Mishap::Garbled, "start", "ワールドに入れませんでした"},
      {PI_CreateAvatarExtend, Mishap::HangUp, creation, kEnd},
      {PI_CreateAvatarExtend, Mishap::Silence, creation, kEnd},
      {PI_CustomerMissionList, Mishap::Silence, "", "冒険をはじめる"},
      {PI_BillingItemCount, Mishap::Silence, "openSetting rename", kTimeout},
      {PI_CharacterRenameTicketUse, Mishap::Silence, renaming, kTimeout},
  };
  for (auto& [message, mishap, way, end] : cases) {
    // The round before may have closed the server, so it is opened ahead of the next login.
    world.willow.open();
    // Set before the login, because some answers, such as the mission list, fail while the
    // selection is still coming up; the selection must show even so.
    world.willow.mishap(message, mishap);
    enter();
    follow(way);
    // For message 0 the way is walked on a working link, and the loss comes only now, with that
    // window open.
    if (!message) world.willow.close();
    EXPECT_TRUE(shows(end)) << message << ' ' << way;
    world.willow.mishap(message, Mishap::None);
  }
}

TEST_F(Selection, theBackKeyClosesOneThingAfterTheOther) {
  const std::pair<const char*, const char*> cases[] = {
      {"openSetting delete", kSettings},
      {"openSetting delete yes", kSettings},
      {"openSetting rename", kSettings},
      {"right right right create", "この姿で作成する"},
  };
  for (auto [way, behind] : cases) {
    enter();
    follow(way);
    frames(5);
    driver.back();
    EXPECT_TRUE(shows(behind, 2)) << way;
    EXPECT_EQ(activeScene(), "CharacterSelect") << way;
  }
  driver.back();  // nobody sees that the name is waited for
  ASSERT_TRUE(shows("空きスロット", 2));
  tap("left", "openSetting");
  driver.back();
  tap("openSetting", "order");
  driver.back();
  frames(30);
  EXPECT_EQ(activeScene(), "CharacterSelect");
  driver.back();
  EXPECT_TRUE(reaches("Title"));
}

TEST_F(Selection, noWindowFollowsWhoWasThrownOut) {
  ExpectError lost("connection lost: "), told("Network Error!");
  world.willow.mishap(PI_CharacterRenameTicketUse, Mishap::HangUp);
  follow("openSetting rename field =Lina enter yes");
  ASSERT_TRUE(shows(kEnd));
  EXPECT_FALSE(shows("変更できませんでした", 40));
}

TEST_F(Selection, aRenameCountsThoughItsAnswerIsLost) {
  world.willow.mishap(PI_CharacterRenameTicketUse, Mishap::Silence);
  follow("openSetting rename field =Lina enter yes");
  // The name changes in the server's store, but no answer tells of it; the client can learn of it
  // only from the list of characters.
  world.characters.rename(1001, "Lina");
  ASSERT_TRUE(shows("名前を変更しました", 40));
  tap("ok");
  EXPECT_EQ(selected(), "Lina");
}

TEST_F(Selection, aRenameShowsHoweverLateItIsGranted) {
  world.willow.mishap(PI_CharacterRenameTicketUse, Mishap::Late);
  follow("openSetting rename field =Lina enter yes");
  ASSERT_TRUE(shows(kTimeout, 40));
  tap("ok");
  EXPECT_EQ(selected(), "Mira");
  // While the first request has no answer, a second rename is turned away, so at the end one
  // ticket is gone, not two.
  follow("openSetting rename");
  EXPECT_TRUE(shows("前の結果を待っています")) << "another name costs another ticket";
  tap("ok"), frames(5);
  driver.back();
  world.willow.mishap(PI_CharacterRenameTicketUse, Mishap::None);
  EXPECT_TRUE(until([&] { return selected() == "Lina"; }, 5));
  EXPECT_EQ(world.willow.part<sample::RenameTickets>().left, 2);
}

TEST_F(Selection, aRenameEndsWithItsScene) {
  world.willow.mishap(PI_CharacterRenameTicketUse, Mishap::Silence);
  follow("openSetting rename field =Lina enter yes");
  frames(2);
  enter();
  // Taken after the new login, so that a later change would show the old scene's rename still
  // asking for the list.
  const auto told = customer().part<AccountAvatars>().catalog;
  EXPECT_FALSE(shows(kTimeout, 40));
  EXPECT_EQ(customer().part<AccountAvatars>().catalog, told) << "the old one asked on";
}

TEST(LeavingTheGame, isNoFaultWhileTheSelectionIsSetUp) {
  for (int moment = 0; moment < 3; ++moment) {
    std::optional<SelectingPlayer> player(std::in_place);
    player->scenes.ChangeScene(eScene::CharacterSelect);
    // The constructor has already ended in CharacterSelect. Without waiting for "Empty" first, the
    // next check would be met by the old scene.
    ASSERT_TRUE(player->until([] { return activeScene() == "Empty"; }));
    ASSERT_TRUE(player->reaches("CharacterSelect"));
    player->frames(moment);
    player.reset();
    resetGlobals();
  }
}

TEST_F(Selection, twoFingersAtOnceDoOneThing) {
  // After one and other are touched, back leads from whatever the first of them opened on into the
  // game; for "start" and "back" it is empty, as start alone must win.
  const struct {
    const char *way, *one, *other, *back;
  } cases[] = {
      {"openSetting", "order", "close", "backFromSort start"},
      {"openSetting", "close", "order", "start"},
      {"openSetting", "rename", "close", "cancel close start"},
      {"openSetting order", "backFromSort", "keepOrder", "start"},
      {"", "start", "back", ""},
  };
  for (auto& [way, one, other, back] : cases) {
    enter();
    follow(way);
    for (int64 finger = 0; auto* button : {one, other}) {
      Vector2 at = driver.find(button).area.center();
      // The driver and the touch input count height from opposite ends: on a screen 1000 high, 100
      // becomes 900.
      at.y = application().screenSize().y - at.y;
      // Both fingers touch and leave before the next frame. The number is raised only in the
      // second call, so start and end of a touch share it.
      input().touch(finger, Touch::Began, at), input().touch(finger++, Touch::Ended, at);
    }
    frames(5);
    follow(back);
    EXPECT_TRUE(reaches("Game")) << one << " and " << other;
  }
}

TEST(OddCharacters, areShownAsFarAsTheyMakeSense) {
  // The name joins a size tag, a byte that is never valid in UTF-8, a line break and 300 letters;
  // the numbers are negative or large.
  const PersonaFigure odd{.uuid = -1,
                          .name = "<size=900>\xFF\n" + std::string(300, 'W'),
                          .equip = {-1, 99999999, 3001, 4001},
                          .hairType = -5,
                          .hairColor = 99,
                          .gender = 9,
                          .faceType = 2000,
                          .level = -3};
  Bytes file;
  // The file is written before the player is built, whose world reads it. Two of its slots hold
  // the same figure and the third an empty one.
  Wire<PersonaSlotPacket>::append({-1, {odd, odd, {}}}, file);
  const std::string kept = "characters";
  worldFolder().write(kept, file);
  SelectingPlayer player;
  player.follow("right openSetting order carryLeft keepOrder right right right left left start");
  EXPECT_TRUE(player.reaches("Game"));

  worldFolder().writeText(kept, "rubbish");
  EXPECT_EQ(sample::Characters(worldFolder().path(kept)).all().size(), 3u);
}

TEST(CharacterName, mustBeFitForAllToRead) {
  featureConfig().isCharactarName_NotBOM = 1;
  for (auto [name, good] : {
           std::pair{"Lina", true},
           {"リナ", true},
           {"", false},
           {" Lina", false},
           {"Li na", false},
           {"Li\u00A0na", false},
           {"Lina\U0001F600", false},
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

  // Three sets are announced while the item lists below hold two entries each, so the choice falls
  // back to a single outfit.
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
  // The value 32 of the list for avatar bodies replaces 22; for the first outfit that list holds
  // 0, so 21 stays.
  EXPECT_EQ(outfits[1].hat, 32);
}

}  // namespace
}  // namespace morva
