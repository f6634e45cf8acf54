// A person stands in the field: what the client asks there, who is seen, and what can go wrong.
#include "battle/monster_manager.h"
#include "bridge/account/account_data.h"
#include "bridge/connect_target.h"
#include "bridge/connection.h"
#include "bridge/download.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/app/application.h"
#include "engine/base/global.h"
#include "engine/draw/fog.h"
#include "engine/host/desktop_host.h"
#include "engine/settings/preferences.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/camera_manager.h"
#include "gfx/display_rules.h"
#include "net/packets/account.h"
#include "net/packets/area.h"
#include "net/packets/bag.h"
#include "net/packets/buff.h"
#include "net/packets/chat.h"
#include "net/packets/faith.h"
#include "net/packets/growth.h"
#include "net/packets/guild.h"
#include "net/packets/island.h"
#include "net/packets/mail.h"
#include "net/packets/mission.h"
#include "net/packets/party.h"
#include "net/packets/preset.h"
#include "net/packets/relic.h"
#include "net/packets/skill.h"
#include "presentation/script/stamp_card.h"
#include "scenes/game/login_bonus.h"
#include "scenes/game/stamp.h"
#include "scenes/game/touch.h"
#include "skills/rules/bonus.h"
#include "skills/rules/conditions.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/equipment.h"
#include "state/friend_block.h"
#include "state/invitation.h"
#include "state/master/db_access.h"
#include "state/position.h"
#include "state/resource_files.h"
#include "state/server_info.h"
#include "state/servers.h"
#include "tests/expect_error.h"
#include "tests/in_game.h"
#include "tests/net/visitor.h"
#include "ui/in_app/direct_shop.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/touch_values.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_hierarchy_menu.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

using sample::Mishap;

// Characters who stand near Tobin when he enters.
constexpr int32 kAda = 2001, kBruno = 2002, kFritz = 2008;

// Lets tests compare the two sides: what the client shows and what the server has heard or holds.
struct Field : InGame {
  bool isSeen(int32 uuid) const { return bool(VicinageManager::Instance()->getVicinage(uuid)); }
  int movesWithin(double seconds) {
    // Empties the list first, so that only messages from the frames that follow are counted, at 30
    // frames a second.
    world.willow.takeHeard();
    frames(int(seconds * 30));
    return int(std::ranges::count(world.willow.takeHeard(), PI_Move));
  }
  /// Where the server has Tobin.
  int32 serversArea() {
    int32 area = 0;
    world.willow.tell("Tobin", [&](const sample::Person& tobin) { area = tobin.place.area; });
    return area;
  }
};

TEST_F(Field, asksTheServerForAllThatItNeedsInItsOrder) {
  enter("Tobin");
  auto heard = world.willow.takeHeard();
  // Drops what was sent before the login.
  heard.erase(heard.begin(), std::ranges::find(heard, PI_LoginRequest));
  std::erase(heard, PI_PlayerFigure);  // comes as soon as somebody is near
  const std::vector<uint16> expected{PI_LoginRequest,
                                     PI_DressupImportPreset,
                                     PI_BlackListList,
                                     PI_BlackListFull,
                                     PI_ClientDataLoad,
                                     PI_LoadAutoItemData,
                                     PI_VicinagePlayerOnlineStatus,
                                     PI_ChangeArea,
                                     PI_DisplayIslandEquip,
                                     PI_MailCheckRequest,
                                     PI_PowerUp};
  // Later messages may follow and are of no interest. The minimum keeps a list that is too short
  // from being filled up with zeros.
  heard.resize(std::min(heard.size(), expected.size()));
  EXPECT_EQ(heard, expected);
  ASSERT_TRUE(until(plays, 5));
  EXPECT_EQ(AreaManager::Instance()->getAreaID(), sample::kVillage);
  // The client reports its place about every half second, also while it stands still.
  EXPECT_NEAR(movesWithin(5), 9, 1);

  world.obey("warp 300");
  // The warp has to have begun before its end is awaited; otherwise the wait below would be over
  // at once.
  ASSERT_TRUE(until(isWarpExe, 5));
  world.willow.takeHeard();
  ASSERT_TRUE(until([] { return !isWarpExe(); }, 20));
  // During a warp the client must not report places, which would belong to the area it is leaving.
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_Move), 0);
  EXPECT_EQ(AreaManager::Instance()->getAreaID(), 300);
  EXPECT_GT(movesWithin(5), 7);
}

TEST_F(Field, goesOnWhereItIsWhenAnotherAreaIsClosed) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  world.willow.mishap(PI_ChangeArea, Mishap::Refused);
  world.obey("warp 300");
  ASSERT_TRUE(until(isWarpExe, 5));
  ASSERT_TRUE(until(plays, 20));
  EXPECT_EQ(AreaManager::Instance()->getAreaID(), sample::kVillage);
  EXPECT_GT(movesWithin(5), 7) << "the server still hears where the player is";

  // The refusal still stands, so it meets the very first area of the next character too.
  enter("Mira");
  ASSERT_TRUE(until(plays, 5));
  EXPECT_GT(movesWithin(5), 7) << "the first area was refused, too";
}

/// What is missing has been fetched, and the character waits aside for its turn.
TEST_F(Field, comesBackWhenAnotherAreaIsClosedAfterADownload) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  world.obey("warp 260 50 140");
  ASSERT_TRUE(until([&] { return plays() && serversArea() == 260; }, 20));
  frames(30);
  // Deletes the archive so that the way leads through a download. The character is in 265
  // meanwhile. Once the server has it there, the refusal is set for the next request, and the wait
  // ends when that request has been heard. An ASSERT in here leaves just this lambda, not the
  // test.
  const auto isRefusedOnTheWay = [&] {
    ASSERT_TRUE(DeleteFile("normal/field_300.zip"));
    world.willow.mishap(PI_ChangeArea, Mishap::Held);
    world.obey("warp 300");
    ASSERT_TRUE(until([&] { return serversArea() == 265; }));
    world.willow.takeHeard();
    world.willow.mishap(PI_ChangeArea, Mishap::Refused);
    ASSERT_TRUE(until([&] { return std::ranges::count(world.willow.takeHeard(), PI_ChangeArea); }));
    // Lets the client take in the refusal before the caller decides about the way back.
    frames(1);
  };
  isRefusedOnTheWay();
  // The next request, for the way back, is granted.
  world.willow.mishap(PI_ChangeArea, Mishap::None);
  EXPECT_TRUE(until([&] { return plays() && serversArea() == 260; }, 20));
  EXPECT_EQ(AreaManager::Instance()->getAreaID(), 260);

  isRefusedOnTheWay();
  // Here the refusal stays, so the way back fails as well, and a new connection is the way out.
  EXPECT_TRUE(reaches("Reconnect")) << "it would ask for the way back for ever";
  world.willow.mishap(PI_ChangeArea, Mishap::None);
  EXPECT_TRUE(until([&] { return plays(); }, 30));
  // Either area is right, as long as both sides agree on it.
  EXPECT_EQ(AreaManager::Instance()->getAreaID(), serversArea());
}

TEST_F(Field, staysWhereItIsWhenThePartysOwnAreaIsOver) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  world.willow.takeHeard();
  // Asks for the party's area without having one. A request of its own kind goes out, and the
  // player isn't moved to the waiting area first.
  setWarp(AreaManager::PARTY_ONLY_AREA_ID, 0, 0);
  ASSERT_TRUE(until(plays, 20));
  const auto heard = world.willow.takeHeard();
  EXPECT_TRUE(std::ranges::count(heard, PI_ChangePartyOnlyArea));
  EXPECT_FALSE(std::ranges::count(heard, PI_ChangeArea)) << "there is nothing to wait aside for";
}

TEST_F(Field, isTakenWhereTheServerWants) {
  enter("Tobin");
  const auto isIn = [](int32 area, float x) {
    return until(
        [=] {
          // The place is compared loosely, within 2.
          return plays() && AreaManager::Instance()->getAreaID() == area &&
                 std::abs(Player::Instance()->m_position.x - x) < 2;
        },
        30);
  };
  ASSERT_TRUE(until(plays, 5));
  world.obey("force 260 59 130");
  EXPECT_TRUE(isIn(260, 59));
  world.obey("carry 300 50 140");
  EXPECT_TRUE(isIn(300, 50)) << "without being asked";
  frames(10);
  // A species number begins with its area: 30012 / 100 gives 300. Monsters from the area before
  // would show here.
  for (const auto& [uuid, monster] : MonsterManager::Instance()->getMonstarList())
    EXPECT_EQ(monster->species / 100, 300) << monster->m_name << " has come along";
  world.obey("refine 0");
  EXPECT_TRUE(until([] { return isLogged("見習いの剣"); }, 5));
}

/// On the way to the first place the server names a second one: at once, or while its answer takes
/// its time.
TEST_F(Field, endsWhereTheServerWantsThePlayerLast) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  // The delay and the frames between the two commands decide how far the first warp has come when
  // the second one arrives. In two of the rows the second place lies in the area that the player
  // has not yet left.
  const struct {
    Mishap mishap;
    int frames;
    std::array<const char*, 2> places;
    int32 end;
  } cases[] = {
      {Mishap::Late, 40, {"warp 300 50 60", "warp 260 50 100"}, 260},
      {Mishap::None, 12, {"warp 300 50 60", "warp 400 60 80"}, 400},
      {Mishap::None, 12, {"warp 300 50 60", "warp 400 62 80"}, 400},  // where they still are
      {Mishap::Late, 40, {"warp 300 50 60", "warp 400 60 80"}, 400},
  };
  for (const auto& [mishap, between, places, end] : cases) {
    SCOPED_TRACE(fmt::format("{} {}", int(mishap), places[1]));
    // The cases share one log, so the search for the failure starts behind what was written
    // before.
    const size_t read = textLog().GetLogList().size();
    world.willow.mishap(PI_ChangeArea, mishap);
    world.obey(places[0]);
    frames(between);
    world.obey(places[1]);
    frames(60);
    world.willow.mishap(PI_ChangeArea, Mishap::None);
    ASSERT_TRUE(until(plays, 20));
    // Gives a leftover of the first warp time to pull the player away again.
    frames(60);
    EXPECT_TRUE(plays());
    EXPECT_EQ(AreaManager::Instance()->getAreaID(), end);
    EXPECT_EQ(serversArea(), end);
    EXPECT_FALSE(isLogged(getRString("change_area_failed_log"), read));
  }
}

TEST_F(Field, keepsTheCamerasPlaceWhenTheGameEnds) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  fieldCamera().SetRotationY(70);
  // Taken before the globals are torn down. The options read afterwards show what was kept on the
  // way.
  const auto place = fieldCamera().getCameraInfoString();
  resetGlobals();
  EXPECT_EQ(options().cameraPlace(/*island=*/false), place);
}

TEST_F(Field, losesWhoFallsSilentAndFindsThemAgain) {
  enter("Tobin");
  // Those who are known outlast those who are shown: a silent one vanishes from the field first
  // and is forgotten some seconds later.
  auto& known = customer().part<Neighbours>();
  ASSERT_TRUE(until([&] { return isSeen(kAda) && isSeen(kBruno) && isSeen(kFritz); }, 4));
  // Ada is back before she is forgotten, while Bruno stays away long enough to be dropped and must
  // be found anew. Fritz is never hidden and must not be affected.
  world.obey("hide Ada 10"), world.obey("hide Bruno 13");
  ASSERT_TRUE(until([&] { return !isSeen(kAda) && !isSeen(kBruno); }, 15));
  EXPECT_TRUE(known.all.contains(kAda)) << "it may come back";
  ASSERT_TRUE(until([&] { return !known.all.contains(kBruno); }, 5));
  EXPECT_TRUE(until([&] { return isSeen(kAda) && isSeen(kBruno); }, 5));
  EXPECT_EQ(VicinageManager::Instance()->getVicinage(kAda)->m_name, "Ada");
  EXPECT_TRUE(isSeen(kFritz));
}

TEST_F(Field, knowsThoseNearAgainAfterAWarpWithinTheArea) {
  enter("Tobin");
  const auto knowsFritz = [] {
    const auto fritz = neighbourOf(kFritz);
    return fritz && fritz->m_name == "Fritz";
  };
  ASSERT_TRUE(until(knowsFritz, 4));
  // The area stays the same, so nothing is loaded that would by itself bring the neighbours back.
  world.obey("warp 400 60 80");
  ASSERT_TRUE(until(isWarpExe, 5));
  ASSERT_TRUE(until([] { return !isWarpExe(); }, 20));
  EXPECT_TRUE(until(knowsFritz, 2));
}

TEST_F(Field, choosesWhomAFingerTouches) {
  enter("Tobin");
  ASSERT_TRUE(until([&] { return isSeen(kFritz); }, 4));
  frames(1);  // everybody takes their place
  const auto fritz = VicinageManager::Instance()->getVicinage(kFritz);
  auto camera = CameraManager::Instance()->GetMainCamera();
  const Vector3 feet = fritz->object().position();
  // Looks down from almost straight above. The slight shift in z keeps the view from being exactly
  // vertical, where the camera would have no defined up.
  camera->lookAt(feet + Vector3{0, 8, .1f}, feet);  // nobody stands between
  const Vector3 pixel = camera->worldToScreen(feet + Vector3{0, 1, 0});
  touchField(sightAt({pixel.x, pixel.y}));
  EXPECT_EQ(target().id, kFritz);
  touchField(sightAt({pixel.x, pixel.y}));
  EXPECT_FALSE(target().isShown) << "a second touch lets go";
  const auto fingers = findAny<Raycaster>();
  // The finger goes down on Fritz, then the camera turns to the sky and he steps aside. The tap
  // still has to choose him, so what counts is what was under the finger when it went down.
  fingers->OnTouchDown({pixel.x, pixel.y});
  camera->lookAt(feet + Vector3{0, 50, 0}, feet + Vector3{0, 100, 1});
  fritz->object().setPosition(feet + Vector3{3, 0, 0});
  fingers->OnTap({pixel.x, pixel.y});
  EXPECT_TRUE(target().isShown && target().id == kFritz) << "both walk on during a tap";
  // The camera still looks at the sky. A plain touch there hits nobody and lets the target go.
  touchField(sightAt({pixel.x, pixel.y}));
  EXPECT_EQ(target().type, Target::NON);
}

TEST_F(Field, showsThePlayerInTheClothesThatTheServerAgreesTo) {
  enter("Mira");
  ASSERT_TRUE(until(plays, 5));
  auto& player = *Player::Instance();
  const auto bodyTexture = [&] {
    return player.getAvatar().avatarModel->GetBodyFigure().textures[0];
  };
  // Remembered to see that a refused hat is taken off again in favour of this one.
  const int32 ownHat = player.m_equipUUID[Morva_Avatar::HAT];
  auto& bag = customer().part<ItemBag>();
  const int32 hood = std::ranges::find(bag.items(), 3103, &ItemPacket::id)->uuid;
  world.willow.mishap(PI_EquipChange, Mishap::Refused);
  // EquipItem only accepts the wish here; the server's refusal comes later and has to undo it.
  EXPECT_TRUE(player.EquipItem(hood));
  EXPECT_TRUE(until([&] { return player.m_equipUUID[Morva_Avatar::HAT] == ownHat; }, 5))
      << "or every later wish would be refused with it";
  world.willow.mishap(PI_EquipChange, Mishap::None);
  EXPECT_TRUE(player.EquipItem(hood));
  // This list holds what the server has granted, apart from what the player shows at the moment.
  const auto& worn = customer().part<Equipment>().worn.itemuuid;
  EXPECT_TRUE(until([&] { return worn[EquipChangePacket::EQ_APPEND] == hood; }, 5));
  EXPECT_EQ(player.m_equipUUID[Morva_Avatar::HAT], hood);

  // The island's clothes cover the others
  const auto before = bodyTexture();
  // Adds clothes with a model and texture of their own, so that wearing them shows in the body's
  // texture.
  DBAccess::Instance().ExecSQL(asBytes(std::string_view(
      "INSERT INTO ItemMaster (ItemID,Type,Model,Texture) VALUES (99,132,101,102);\n")));
  bag.add({.id = 99, .uuid = 990});
  // Without an answer the wish stays open. The change raised below belongs to something else and
  // must not drop it.
  world.willow.mishap(PI_EquipChange, Mishap::Silence);
  EXPECT_TRUE(player.EquipItem(990));
  customer().raise(CHANGE_FLAG::EQUIP);  // an earlier change is granted
  EXPECT_TRUE(until([&] { return bodyTexture() != before; }, 3));
  player.wearWhatServerSays();
  EXPECT_TRUE(until([&] { return bodyTexture() == before; }, 3)) << "and this one refused";
  // Written by hand in place of the server's answer: now the clothes count as granted and have to
  // stay visible.
  customer().part<Equipment>().worn.itemuuid[EquipChangePacket::EQ_ISLAND_BODY] = 990;
  customer().raise(CHANGE_FLAG::EQUIP);
  EXPECT_TRUE(until([&] { return bodyTexture() != before; }, 5));

  player.setHP(0);
  customer().raise(CHANGE_FLAG::EQUIP);
  frames(10);
  EXPECT_EQ(player.getAvatar().m_animIndex, action::LIE_DOWN) << "clothes don't raise the dead";
}

TEST_F(Field, marksOnTheMapWhereTheMissionLeads) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  world.obey("warp 260");
  const auto area = AreaManager::Instance();
  ASSERT_TRUE(until([&] { return area->getAreaID() == 260 && plays(); }, 20));
  // Being in the right area sets no marker yet; it takes the list of missions that is sent next.
  EXPECT_TRUE(area->markers.getScriptMarker(260).empty());
  world.willow.tell("Tobin",
                    [](auto& who) { who.send(PI_EventList, MissionArrayPacket{{{.id = 1}}}); });
  EXPECT_TRUE(until([&] { return !area->markers.getScriptMarker(260).empty(); }, 2));
}

TEST_F(Field, takesInWhatTheServerTellsOfThePlayer) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  const auto player = Player::Instance();
  constexpr int16 kCategory = 45;
  constexpr int32 kBonus = 3;
  // Each row sends one message and names the state in which it must arrive. The order matters: the
  // buff has to be there before its end is told.
  const struct {
    const char* what;
    // A plain function pointer, so these lambdas can't capture. What they need comes from the
    // character or from constants.
    void (*tell)(sample::Person& who);
    std::function<bool()> isKnown;
  } cases[] = {
      {"status",
       [](auto& who) {
         who.send(PI_HpMpChange, HpMpChangePacketRes{.uuid = who.uuid(), .bHP = 7, .bMP = 5});
       },
       [&] { return player->status.bHP == 7; }},
      {"figure",
       [](auto& who) {
         auto look = who.figure;
         look.name = "Robin";
         who.send(PI_PlayerFigure, look);
       },
       [&] { return player->m_name == "Robin"; }},
      {"buff", [](auto& who) { who.send(PI_BuffAdd, BuffListPacket{{{kCategory, 1234, 30}}}); },
       [] { return SkillManager::hasBuff(kCategory); }},
      {"end of the buff",
       [](auto& who) { who.send(PI_BuffDepletion, BuffDepletionPacketRes{{{kCategory}}}); },
       [] { return !SkillManager::hasBuff(kCategory); }},
      {"bonus", [](auto& who) { who.send(PI_PowerUp, PowerUpPacketRes{{{kBonus, 9}}}); },
       [] { return getbStatus(kBonus) == 9; }},
      {"job of the relic glass",
       [](auto& who) { who.send(RelicGlassGetTypePacket{.avatarUuid = who.uuid(), .type = 2}); },
       [&] { return player->relicGlassType == 2; }},
      {"logout", [](auto& who) { who.send(PI_LogoutTimer, LogoutTimerPacketRes{5}); },
       [] { return !NativeConnection::reconnection().isAllowed; }},
  };
  for (auto& [what, tell, isKnown] : cases) {
    world.willow.tell("Tobin", tell);
    EXPECT_TRUE(until(isKnown, 1)) << what;
  }
  // The bonuses are kept outside the character and have to be cleared when another one enters.
  enter("Mira");
  EXPECT_EQ(getbStatus(kBonus), 0) << "it was Tobin's";
}

TEST_F(Field, writesWhatIsSaidAndGained) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  constexpr int32 kFriend = 2003, kFoe = 2004;
  // One speaker is blocked, and another who isn't shows that speech gets through.
  customer().part<BlockList>().all = {kFoe};
  const struct {
    void (*tell)(sample::Person& who);
    std::string text;
  } cases[] = {
      {[](auto& who) { who.send(PI_VoiceSay, VoicePacket{kFoe, "Foe", "fool"}); }, ""},
      {[](auto& who) { who.send(PI_VoiceSay, VoicePacket{kFriend, "Cora", "hello"}); }, ":hello"},
      {[](auto& who) { who.send(PI_VoiceSay, VoicePacket{0, "", "#7,open"}); }, "open"},
      {[](auto& who) { who.send(PI_VoiceSay, VoicePacket{0, "", "#x,closed"}); }, "#x,closed"},
      {[](auto& who) { who.send(FaithLevelInfoPacket{.faithId = 2, .level = 1, .addExp = 40}); },
       getRString("faith_add_exp", getRString("god_name_short_water"), 40)},
      {[](auto& who) {
         who.send(
             PartyLotteryNoticeResultPacket{.result = 1, .myNumber = 5, .winningNumbers = {3, 4}});
       },
       "3、4"},
      {[](auto& who) { who.send(Information{.guilduuid = 7, .notice = "welcome"}); }, "welcome"},
      {[](auto& who) { who.send(PI_FamiliarStop, ZeroPacket()); }, getRString("familiar_stop")},
      {[](auto& who) { who.send(PI_SkillUse, SkillUsePacketRes{.result = 9}); },
       getRString("skill_cadarerecio_overheat")},
  };
  // First everything is sent, then everything is awaited. When the blocked words are looked for at
  // the end, the later messages have long arrived.
  for (auto& [tell, text] : cases) world.willow.tell("Tobin", tell);
  for (auto& [tell, text] : cases) EXPECT_TRUE(until([&] { return isLogged(text); }, 5)) << text;
  EXPECT_FALSE(isLogged("fool"));
  EXPECT_FALSE(isLogged("#7"));
}

TEST_F(Field, writesTheOperatorsNoticesOnceADay) {
  enter("Tobin");
  const auto times = [](std::string_view text) {
    return std::ranges::count_if(textLog().GetLogList(), [&](auto& line) {
      return line.m_str.find(text) != line.m_str.npos;
    });
  };
  ASSERT_TRUE(until([&] { return times("港のお祭り") == 1; }, 10));
  // The time occurs in two lines, while the festival's name occurs in one.
  EXPECT_EQ(times("18:00まで"), 2);
  const ExpectError lost("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(plays, 20));
  frames(10 * 30);
  // The log of the new scene starts without the old lines, so 0 means that the notice wasn't
  // written again within ten seconds.
  EXPECT_EQ(times("港のお祭り"), 0);
}

/// As a script does whose last step the server never heard.
TEST_F(Field, tellsInTheNextSceneWhatWasSaidLast) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  const ExpectError lost("connection lost");
  // Said just before the link breaks, so the scene in which it was written is about to end.
  textLog().say(MSG_ERROR, "quest_unheard"_text);
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(plays, 20));
  EXPECT_TRUE(until([] { return isLogged("最後の会話は"); }, 5));
}

TEST_F(Field, leavesTheScreenToAScript) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  target().choose(Target::VICINAGE, kFritz);
  result(MenuCreater::CreateMenuAsync("UI_Menu_Gallery"));
  auto stack = UIHierarchyManager::Instance();
  ASSERT_GT(stack->GetMenuHierarchyCount(), 0);
  // A script has to close even a menu that refuses the back key.
  stack->GetTopMenuHierarchy()->useBackKeyControll = false;
  // From here on the game believes that a script is running, which must clear both the menu and
  // the target.
  surroundings().isScriptRunning = [] { return true; };
  EXPECT_TRUE(until([&] { return stack->GetMenuHierarchyCount() == 0; }, 5));
  EXPECT_EQ(target().type, Target::NON);
}

TEST_F(Field, tellsTheBannedWhy) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  world.willow.tell("Tobin", [](sample::Person& who) {
    using enum BanNoticePacketRes::eBan;
    // Three bans in one message make one dialog. After it is confirmed, nothing may be left in the
    // queue, and no second one may follow.
    who.send(BanNoticePacketRes{BAN_TRADEABLE | BAN_CHAT | BAN_INVISIBLE, 24});
  });
  tap("ok");
  EXPECT_TRUE(until([&] { return !invitationQueue().getInviteData(); }, 2));
  frames(30);
  EXPECT_FALSE(sees("ok"));
}

TEST_F(Field, greetsOnceADay) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  // Forgets when the player was last greeted, then decides again whether a greeting is due.
  const auto newDay = [] {
    preferences().set("LOGIN_BONUS", 0);
    prepareLoginBonus();
  };
  servers().worldNumber = Servers::WORLD_TEST;
  newDay();
  EXPECT_FALSE(isLoginBonusDue()) << "testers come for other things";
  servers().worldNumber = Servers::WORLD_1;
  auto& events = customer().part<ServerInfo>().events;
  // Takes the events away for a moment. Without them there is no page to show, so nothing may be
  // marked as due.
  auto offered = std::exchange(events, nullptr);
  newDay();
  EXPECT_FALSE(isLoginBonusDue()) << "other news would wait for a page that never comes";
  events = std::move(offered);
  ASSERT_TRUE(until(isLoginBonusShown, 5));
  tap("閉じる");
  EXPECT_TRUE(until([] { return !isLoginBonusDue(); }, 5));
  // Closing the page has noted the day, so asking again on the same day finds nothing due.
  prepareLoginBonus();
  EXPECT_FALSE(isLoginBonusDue());
}

TEST_F(Field, greetsNobodyWhoIsLeaving) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  preferences().set("LOGIN_BONUS", 0);
  prepareLoginBonus();
  ChangeSceneWithFade(eScene::ShopPurchase);
  ASSERT_TRUE(reaches("ShopPurchase"));
  // The day is noted when the page is shown, not when it becomes due. A player who leaves before
  // that is still greeted in the next scene.
  EXPECT_EQ(preferences().get("LOGIN_BONUS", 0), 0) << "there would be no other page today";
}

TEST_F(Field, tellsTheFortuneOnceTheStampCardIsClosed) {
  enter("Tobin");
  // Asked for but not over: the state in which a scene leaves it when it ends too early. The
  // fortune told below has to wait for this card.
  StampManager::state() = {.isAsked = true};
  prepareStampCard();  // the last scene ended before it came
  world.obey("fortune 5 0");
  const std::string best = getRString("fortune_drop_best1"), bad = getRString("fortune_exp_bad1");
  ASSERT_TRUE(until([] { return bool(StampManager::Instance()); }, 20));
  frames(30);
  EXPECT_FALSE(sees(best));
  StampManager::Instance()->close();
  EXPECT_TRUE(shows(best, 5));
  EXPECT_TRUE(sees(bad));
  // One press of the back key closes both fortunes.
  UIHierarchyManager::Instance()->OnRequestBackKeyHierarchyProcess();
  frames(30);
  EXPECT_FALSE(sees(best));
}

TEST_F(Field, bringsAStampEachDay) {
  enter("Tobin");
  // With 0 days the clock stands as it was and no card may come within five seconds; a day later
  // it must.
  for (const int days : {0, 1}) {
    clock().setWallTime(clock().wallTime() + std::chrono::hours(24 * days));
    prepareStampCard();
    EXPECT_EQ(until([] { return bool(StampManager::Instance()); }, 5), days > 0);
  }
}

TEST_F(Field, closesTheStampCardWithTheBackKey) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  StampManager::open(0, StampManager::kFull);
  frames(2);
  // The first press doesn't close a full card but leads on to the hint about the reward; the
  // second one closes it.
  UIHierarchyManager::Instance()->OnRequestBackKeyHierarchyProcess();
  EXPECT_TRUE(shows(getRString("stamp_info5"), 1)) << "where the reward is";
  UIHierarchyManager::Instance()->OnRequestBackKeyHierarchyProcess();
  frames(2);
  EXPECT_FALSE(StampManager::Instance());
  EXPECT_TRUE(StampManager::state().isOver);
  EXPECT_EQ(UIHierarchyManager::Instance()->GetAllHierarchyCount(), 0) << "nor does it ask to quit";
}

TEST_F(Field, isDarkForTheBlinded) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  // A copy of the fog as it was, to see that colour and distance return exactly.
  const Fog clear = fog();
  world.obey("blind 3");
  EXPECT_TRUE(
      until([] { return d4dConfig().forceApplyFog && fog().color == Color{0, 0, 0, 1}; }, 3));
  EXPECT_TRUE(until([&] { return fog().end == clear.end && fog().color == clear.color; }, 6));
  EXPECT_FALSE(d4dConfig().forceApplyFog);

  // Long enough to outlast the link. The forced fog is a setting of the whole program, so leaving
  // the scene has to take it back.
  world.obey("blind 30");
  ASSERT_TRUE(until([] { return d4dConfig().forceApplyFog; }, 3));
  const ExpectError lost("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  EXPECT_FALSE(d4dConfig().forceApplyFog);
}

TEST_F(Field, leadsBackToTheIslandThatThePlayerWasOn) {
  const ExpectError any("");
  using namespace NativeConnection;
  // The island's address points to the same test server, so the return can be answered here.
  SaveConnectAddress({"127.0.0.1", world.willow.port()}, /*island=*/true);
  SaveConnectIsland({.avatar = 2103, .mode = 2, .pass = "1234"});
  const std::pair<Mishap, const char*> cases[] = {{Mishap::None, "Island"},
                                                  {Mishap::Refused, "Title"}};
  for (auto& [mishap, end] : cases) {
    // Reset for each round, since the round before left it on the island; the character first
    // enters the ordinary game.
    islandScene() = ISLAND_SCENE_GAME;
    enter("Tobin");
    ASSERT_TRUE(until(plays, 10));
    // Switched shortly before the cut, so that the reconnection goes for the island. If its login
    // is refused, the way ends at the title.
    islandScene() = ISLAND_SCENE_INVIT;
    world.obey("cut");
    world.willow.mishap(PI_IslandLogin, mishap);
    ASSERT_TRUE(reaches("Reconnect"));
    EXPECT_TRUE(reaches(end));
  }
}

TEST_F(Field, leavesNobodyInAnAreaThatDoesNotCome) {
  const ExpectError any("");
  enter("Tobin");
  ASSERT_TRUE(until(plays, 5));
  world.renew("normal/field_400");
  world.web.on("/release/normal/field_400.zip", sample::WebAnswer{.status = 404});
  // Forgets the known versions, so that the next request learns of the renewed archive, which the
  // web server then fails to deliver.
  NativeUnzip::serverVersions().clear();
  ASSERT_TRUE(result(NativeConnection::DownloadAlwaysUpdatedResourceAsync()));
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  EXPECT_TRUE(shows("通信エラー")) << "the player is to know why they can't play";
}

TEST_F(Field, saysWhyAWayEndsWhereItBegan) {
  const ExpectError any("");
  enter("Tobin");
  ASSERT_TRUE(until(plays, 10));
  world.renew("normal/field_300");
  // The list of files announces a new archive, but the archive itself is missing. The warp can't
  // be finished and leads through a new connection.
  world.web.on("/release/normal/field_300.zip", sample::WebAnswer{.status = 404});
  NativeUnzip::serverVersions().clear();
  ASSERT_TRUE(result(NativeConnection::DownloadAlwaysUpdatedResourceAsync()));
  world.obey("warp 300 50 60");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(plays));
  // The reason has to appear after the return, in the scene where the player can read it.
  EXPECT_TRUE(until([] { return isLogged("ダウンロードできませんでした"); }, 10));
}

TEST_F(Field, comesBackThoughTheAccountsTokenHasRunOut) {
  const ExpectError lost("connection lost");
  enter("Tobin");
  ASSERT_TRUE(until(plays, 10));
  // The login is refused until the client has fetched another token. The wait below ends when the
  // account holds the one that the host gives out; then the server accepts again.
  world.willow.loginResult = 1;
  world.obey("cut");
  ASSERT_TRUE(until([] { return accountData().QuilmarToken == desktopHost().player.token; }, 60));
  world.willow.loginResult = 0;
  ASSERT_TRUE(reaches("Game"));
  EXPECT_TRUE(until(plays, 20));
}

/// Until the server has missed the link that was lost, the character seems to be playing.
TEST_F(Field, comesBackOnceTheLastLinkIsForgotten) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 10));
  const ExpectError lost("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect", 60));
  {
    // Occupies the character's place as the old link would. Its link ends with this block, after
    // which the client must get in.
    Visitor last(world.willow, 1002);
    ASSERT_EQ(last.welcome, 0);
    for (int second = 0; second < 45; ++second) {
      const bool isCutAgain = second >= 33 && second < 40;  // the new network is weak at first
      // From second 33 to 39 the server hangs up on logins. Neither this nor the occupied place
      // may make the client give up within the 45 seconds.
      world.willow.mishap(PI_LoginCustomer, isCutAgain ? Mishap::HangUp : Mishap::None);
      for (int i = 0; i < 30; ++i) frames(1), last.hear();  // a villager may shout
    }
    EXPECT_EQ(activeScene(), "Reconnect");
  }
  EXPECT_TRUE(reaches("Game", 30));
}

/// The bank asks in an application of its own.
TEST_F(Field, waitsBehindTheShopForWhoPaysElsewhere) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 10));
  const auto shop = openDirectShop({});
  application().pause();
  // Lets 90 seconds go by while the application rests.
  clock().pass(90);
  application().resume();
  frames(60);
  EXPECT_TRUE(shop);
  // The shop is still open, so the change to the reconnection has to wait until it is closed.
  EXPECT_EQ(activeScene(), "Game");
  tap("戻る");
  ASSERT_TRUE(reaches("Reconnect", 10));
  EXPECT_TRUE(until(plays));
}

TEST_F(Field, findsAWayOutOfEveryBrokenLink) {
  const ExpectError any("");
  // Tells at which moment the failure is set, how the link breaks and whether the failure lasts.
  enum When { SetUp, Playing, Warping, Reconnecting, CutAgain, Forbidden };
  const struct {
    When when;
    uint16 message;  // whose answer fails
    Mishap mishap;
    const char* end;
  } cases[] = {
      {SetUp, PI_DressupImportPreset, Mishap::HangUp, "Game"},
      {SetUp, PI_BlackListFull, Mishap::Silence, "Game"},
      {SetUp, PI_ClientDataLoad, Mishap::Garbled, "Game"},
      {Playing, 0, Mishap::None, "Game"},
      {Warping, PI_ChangeArea, Mishap::HangUp, "Game"},
      {Warping, PI_ChangeArea, Mishap::Silence, "Game"},
      {Reconnecting, PI_EnvironmentValue, Mishap::HangUp, "Title"},
      {CutAgain, PI_LoginCustomer, Mishap::HangUp, "Game"},
      {Reconnecting, PI_LoginCustomer, Mishap::Silence, "Title"},
      {Reconnecting, PI_LoginRequest, Mishap::Silence, "Title"},
      {Forbidden, 0, Mishap::None, "Title"},
  };
  for (auto& [when, message, mishap, end] : cases) {
    SCOPED_TRACE(fmt::format("{} {}", int(when), message));
    // A failure during the entry must be in place before it starts. The others are set once the
    // player is in the field, or the first login would already meet them.
    if (when == SetUp) world.willow.mishap(message, mishap);
    enter("Tobin");
    if (when != SetUp) ASSERT_TRUE(until(plays, 10));
    const Vector3 place = Player::Instance()->m_position;
    if (when != SetUp) world.willow.mishap(message, mishap);
    if (when == Forbidden) NativeConnection::reconnection().isAllowed = false;
    if (when == Warping)
      world.obey("warp 300");
    else if (when != SetUp)
      world.obey("cut");
    ASSERT_TRUE(reaches("Reconnect", 60));
    // The second failure lasts for two seconds of reconnecting and is then lifted, so the client
    // has to have kept trying.
    if (when == CutAgain) frames(2 * 30);
    // While reconnecting the failure stays for good, which is why those rows end at the title.
    if (when != Reconnecting) world.willow.mishap(message, Mishap::None);
    ASSERT_TRUE(reaches(end, 60));
    if (end == std::string("Game")) ASSERT_TRUE(until(plays, 20));
    // After a plain cut the player has to stand exactly where they stood.
    if (when == Playing) EXPECT_EQ(Player::Instance()->m_position, place);
    world.willow.mishap(message, Mishap::None);
    // The state belongs to the whole program; a ban on reconnecting would otherwise carry over
    // into the next case.
    NativeConnection::reconnection() = {};
  }
}

}  // namespace
}  // namespace morva
