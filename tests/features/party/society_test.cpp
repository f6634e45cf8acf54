// A person makes friends and parties, and is left in peace where they want to be.
#include "battle/monster_manager.h"
#include "bridge/chara_id.h"
#include "bridge/options.h"
#include "characters/vicinage_manager.h"
#include "engine/app/application.h"
#include "engine/input/input.h"
#include "engine/ui/ui_rect.h"
#include "features/friend_status/online_status.h"
#include "features/target/window_involved_user_select.h"
#include "foundation/localized_text.h"
#include "hud/menu_list_display.h"
#include "net/packets/account.h"
#include "net/packets/area.h"
#include "net/packets/chat.h"
#include "net/packets/friend.h"
#include "net/packets/mail.h"
#include "net/packets/trade.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/invitation.h"
#include "state/party.h"
#include "state/settings/feature_config.h"
#include "state/trade.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/windows/window_invite_select.h"
#include "world/area/area_manager.h"
#include "world/target.h"

namespace morva {
namespace {

using sample::Mishap;

// Uuids of people in the sample world; the tests look for their names on screen and for their
// uuids in the client's lists.
constexpr int32 kAda = 2001, kHaru = 2004, kFritz = 2008, kGreta = 2009, kKaya = 2101;

struct Society : InGame {
  Society() { enter("Tobin"); }

  const Party& party() { return customer().part<Party>(); }
  const Friends& friends() { return customer().part<Friends>(); }
  // Takes everything the server has heard so far and looks for one id in it. Other packets taken
  // along are lost to later calls, so a test that waits for two of them has to mind the order.
  bool heard(uint16 id) { return std::ranges::count(world.willow.takeHeard(), id) > 0; }
  template <class Record>
  void tell(PacketIdToClient id, const Record& record) {
    // Speaks to Tobin as the server would, without anybody in the world having done the deed.
    world.willow.tell("Tobin", [&](sample::Person& who) { who.send(id, record); });
  }
  // Neighbours arrive some time after the player does, and they can't be targeted before that.
  // Fritz and Greta are the two that most tests need.
  void meetPeople() {
    ASSERT_TRUE(until([] { return neighbourOf(kFritz) && neighbourOf(kGreta); }, 20));
  }
  void openFor(const std::string& menu, int32 aim = 0) {
    meetPeople();
    // The target is set before the menu is made, since the player menu deals with whoever is
    // chosen. An aim of 0 leaves the target as it is.
    if (aim) target().choose(Target::VICINAGE, aim);
    result(MenuCreater::CreateMenuAsync(menu));
  }
  /// An area can be made once the menu knows of it.
  void openPartyMenu() {
    result(MenuCreater::CreateMenuAsync("UI_Menu_PartySetting"));
    ASSERT_TRUE(shows("ボーナス職業の更新", 10));
  }
};

TEST_F(Society, gathersAPartyAndEndsIt) {
  openFor("UI_Menu_VicinagePlayerTarget", kFritz);
  tap("party", "yes");
  ASSERT_TRUE(until([&] { return party().find(kFritz); }, 5));
  EXPECT_TRUE(party().isLeader(customer().loginAvatarUuid));

  openPartyMenu();
  tap("Fritz", "kick", "yes");
  // Two were in the party; once Fritz is out, the one who is left doesn't keep a party either.
  EXPECT_TRUE(until([&] { return party().members.empty(); }, 5)) << "nobody is a party alone";

  // The menu is still open from before, so it has to take in a party that formed without it before
  // "disband" can end it.
  world.obey("party Fritz Greta");
  ASSERT_TRUE(until([&] { return party().members.size() == 3; }, 5));
  tap("disband", "yes");
  EXPECT_TRUE(until([&] { return party().members.empty(); }, 5));
}

TEST_F(Society, entersAnAreaOfItsOwn) {
  world.obey("warp 260 50 140");
  ASSERT_TRUE(until([] { return plays() && isAnyMonsterThere(); }, 60));
  openPartyMenu();
  tap("create", "yes");
  // The area's name comes up once the server has made the area, and entering makes sense from then
  // on.
  ASSERT_TRUE(shows("風わたる草原", 10));
  tap("enter", "yes");
  EXPECT_TRUE(until([] { return plays() && AreaManager::Instance()->isPartyOnlyArea(); }, 60));
}

TEST_F(Society, offersItsOwnAreaNoLongerThanTheParty) {
  world.obey("warp 260 50 140");
  ASSERT_TRUE(until([] { return plays() && isAnyMonsterThere(); }, 60));
  world.obey("party Kaya");
  ASSERT_TRUE(until([&] { return party().find(kKaya); }, 5));
  openPartyMenu();
  tap("create", "yes");
  // This text stands in the menu as long as the party has an area, so its going away shows that
  // the offer ended with the party.
  ASSERT_TRUE(shows("残り", 10));
  tap("disband", "yes");
  EXPECT_TRUE(until([&] { return !sees("残り"); }, 5));
}

TEST_F(Society, offersTheAreaOfWhoeverLeadsItNow) {
  world.obey("party Kaya");
  ASSERT_TRUE(until([&] { return party().find(kKaya); }, 5));
  openPartyMenu();
  AvatarDataArrayPacket now{party().members};
  // The members stay the same and just the leader's flag moves to Kaya, so nothing but the change
  // of leader can cause the request awaited below.
  for (auto& who : now.array) who.flag = who.playeruuid == kKaya ? AvatarDataPacket::LEADER : 0;
  // Opening the menu may have asked for the area already. What was heard until now is thrown away,
  // so that an earlier request doesn't count.
  world.willow.takeHeard();
  tell(PI_PartyList, now);
  EXPECT_TRUE(until([&] { return heard(PI_RequestPartyOnlyAreaInfo); }, 5));
}

/// It had begun before the player was sure.
TEST_F(Society, doesntLeaveAFightForAnAreaOfItsOwn) {
  world.obey("warp 260 50 140");
  ASSERT_TRUE(until([] { return plays() && isAnyMonsterThere(); }, 60));
  openPartyMenu();
  tap("create", "yes");
  ASSERT_TRUE(shows("風わたる草原", 10));
  // Leaves the question open on purpose. The player is then put near monsters, and "yes" is tapped
  // when the fight is on, so the check has to be made at the answer and not just at the first tap.
  tap("enter");
  Player::Instance()->UpdatePositionWithHeight(52, 92);
  ASSERT_TRUE(until([] { return InCombat(); }, 20)) << "mice begin it";
  tap("yes");
  // That nothing happens can't be waited for, so a warp begun by mistake gets 30 frames to show
  // itself.
  frames(30);
  EXPECT_FALSE(isWarpExe() || AreaManager::Instance()->isPartyOnlyArea());
}

TEST_F(Society, isntLeftWhereTheServerDoesntHaveIt) {
  world.obey("warp 260 50 140");
  ASSERT_TRUE(until([] { return plays() && isAnyMonsterThere(); }, 60));
  openPartyMenu();
  tap("create", "yes");
  ASSERT_TRUE(shows("風わたる草原", 10));
  // The server doesn't answer the request for the area's id. The client would wait between two
  // areas for good if it didn't give up and connect anew.
  world.willow.mishap(PI_RequestOriginalAreaID, Mishap::Silence);
  tap("enter", "yes");
  EXPECT_TRUE(reaches("Reconnect") && until(plays));
}

/// The menu was open before the others had come.
TEST_F(Society, isListedAsItComes) {
  meetPeople();
  // Empties the list of neighbours, so the menu opens without Fritz and has to add him when he is
  // seen again.
  VicinageManager::Instance()->ClearList();
  result(MenuCreater::CreateMenuAsync("UI_Menu_VicinagePlayerTarget"));
  EXPECT_TRUE(shows("Fritz", 10));
}

TEST_F(Society, isFollowedUntilAMenuOpens) {
  const auto follows = [] { return Player::Instance()->getAutoMoveManager().isAutoChase(); };
  openFor("UI_Menu_VicinagePlayerTarget", kFritz);
  tap("chase");
  EXPECT_TRUE(until([] { return isLogged(getRString("route_follow", "Fritz")); }, 2));
  driver.back();
  frames(30);
  // Closing the menu leaves the chase running, and the next menu to open ends it.
  EXPECT_TRUE(follows());
  result(MenuCreater::CreateMenuAsync("UI_Menu_VicinagePlayerTarget"));
  EXPECT_FALSE(follows());
}

TEST_F(Society, makesFriendsAndLosesThem) {
  openFor("UI_Menu_VicinagePlayerTarget", kFritz);
  tap("friend", "yes");
  ASSERT_TRUE(until([&] { return friends().find(kFritz); }, 5));
  tap("chat");
  EXPECT_TRUE(shows("TELL: Fritz", 5)) << "friends can be talked to at once";
  driver.back();
  openFor("UI_Menu_FriendListSetting");
  tap("Fritz");
  EXPECT_TRUE(shows("オンライン状態: なし", 5));
  // Refused, then late, then done: the friend may leave the list only when the server has agreed.
  world.willow.mishap(PI_FriendRemove, Mishap::Refused);
  tap("delete", "yes");
  frames(60);
  EXPECT_TRUE(friends().find(kFritz)) << "the server keeps him";
  // When no answer comes in time, the client can't tell whether the friend is gone. It asks for
  // the whole list anew instead of guessing, and that request is what is waited for.
  world.willow.mishap(PI_FriendRemove, Mishap::Late);
  tap("delete", "yes");
  EXPECT_TRUE(until([&] { return heard(PI_FriendList); }, 80)) << "nobody knows how it stands";
  world.willow.mishap(PI_FriendRemove, Mishap::None);
  EXPECT_TRUE(until([&] { return !friends().find(kFritz); }, 5));
  EXPECT_TRUE(until([&] { return !sees("オンライン状態: "); }, 5)) << "nor is he chosen";
}

TEST_F(Society, blocksAndForgives) {
  auto& blocked = customer().part<BlockList>();
  openFor("UI_Menu_VicinagePlayerTarget", kFritz);
  // A refusal has to be told in the log and must leave the list as it was.
  world.willow.mishap(PI_CustomerBlackListAdd, Mishap::Refused);
  tap("block", "yes");
  EXPECT_TRUE(until([] { return isLogged(getRString("blacklist_refused")); }, 5));
  EXPECT_FALSE(blocked.has(kFritz));
  world.willow.mishap(PI_CustomerBlackListAdd, Mishap::None);
  // Three are needed here: with two, the party would end as soon as Fritz left, and the count of 2
  // below could not be reached.
  world.obey("party Fritz Greta");
  ASSERT_TRUE(until([&] { return party().members.size() == 3; }, 5));
  options().BlackListRegisterKickPartyMemberFlag = Options::SETTING_ON;
  tap("block", "yes");
  ASSERT_TRUE(until([&] { return blocked.has(kFritz); }, 5));
  EXPECT_TRUE(until([&] { return party().members.size() == 2; }, 5)) << "as its leader wants it";

  openFor("UI_Menu_BlackListSetting");
  // While the answer is late the player is told so, and Fritz stays blocked until the server's
  // word arrives.
  world.willow.mishap(PI_CustomerBlackListErase, Mishap::Late);
  tap("Fritz", "delete", "yes");
  ASSERT_TRUE(until([] { return isLogged(getRString("deed_slow")); }, 20));
  EXPECT_TRUE(blocked.has(kFritz));
  world.willow.mishap(PI_CustomerBlackListErase, Mishap::None);
  EXPECT_TRUE(until([&] { return !blocked.has(kFritz); }, 5));
  ASSERT_TRUE(shows(getRString("people_nobody"), 5));
  tap("register", "field");
  // Greta is registered by the id that players can type, made from her uuid, and not by choosing
  // her from those nearby.
  driver.type(ConvertCharaID::getID(kGreta));
  tap("enter", "yes");
  EXPECT_TRUE(until([&] { return blocked.has(kGreta); }, 5));
}

TEST_F(Society, offersWhomThePlayerKnows) {
  openFor("UI_Menu_Gallery");
  std::optional<int32> picked;
  using Window = WindowInvolvedUserSelect;
  const auto pick = [&](std::vector<int32> types, auto... taps) {
    // A pick left over from the last call would end the wait below at once.
    picked.reset();
    result(CreateWindowAsync<Window>(
        {.ActiveTypeList = types, .CallBack = [&](int32 uuid) { picked = uuid; }}));
    tap(taps...);
    EXPECT_TRUE(until([&] { return picked.has_value(); }, 5));
    // -1 stands for a callback that didn't come, which keeps it apart from the 0 that cancelling
    // gives.
    return picked.value_or(-1);
  };
  EXPECT_EQ(pick({Window::Party, Window::Vicinage}, "near", "ハル"), kHaru);
  EXPECT_EQ(pick({Window::Feiend}, "Ada"), kAda);
  EXPECT_EQ(pick({Window::Guild}, "cancel"), 0) << "there is no guild";
}

TEST_F(Society, hidesTheWordsOfWhomThePlayerIsTiredOf) {
  openFor("UI_Menu_VicinagePlayerTarget", kFritz);
  tap("filter", "yes", "ok");
  // Fritz, who is filtered, speaks before Greta. Once her "I2009" is in the log, his "I2008" would
  // have to be there too, so its absence needs no further wait.
  for (int32 speaker : {kFritz, kGreta})
    tell(PI_VoiceSay, VoicePacket{speaker, "somebody", fmt::format("I{}", speaker)});
  EXPECT_TRUE(until([] { return isLogged("I2009"); }, 10));
  EXPECT_FALSE(isLogged("I2008"));
}

TEST_F(Society, winsAGameMastersDraw) {
  world.obey("draw");
  ASSERT_TRUE(until([] { return bool(neighbourOf(2999)); }, 20));
  openFor("UI_Menu_VicinagePlayerTarget", 2999);
  tap(getRString("targetmenu_party_application"), "yes");
  EXPECT_TRUE(until([] { return isLogged("1が当たりました"); }, 10));
}

/// However it is answered, the next one comes, and menus open again.
TEST_F(Society, hearsTheAnswerToEachInvitation) {
  openFor("UI_Menu_Gallery");
  // Each row gives the question, the button tapped and the packet that the server must get for it.
  // The one approval comes last.
  const struct {
    PacketIdToClient invitation;
    const char* button;
    uint16 answer;
  } cases[] = {
      {PI_PartyRequest, "later", PI_PartyLaterJoin},
      {PI_PartyRequest, "reject", PI_PartyNotJoin},
      {PI_FriendRequest, "later", PI_FriendLaterJoin},
      {PI_FriendRequest, "reject", PI_FriendNotJoin},
      {PI_FriendRequest, "approve", PI_FriendJoin},
  };
  // The two take turns, so the questions come from Fritz, Greta, Fritz, Greta, Fritz, and the next
  // one is from somebody other than the last.
  for (int32 inviter = kFritz; const auto& [invitation, button, answer] : cases) {
    tell(invitation, PlayerUuidPacket{inviter});
    tap(button);
    EXPECT_TRUE(until([&] { return heard(answer); }, 5)) << button;
    EXPECT_FALSE(invitationQueue().getInviteData());
    inviter = inviter == kFritz ? kGreta : kFritz;
  }
  result(MenuCreater::CreateMenuAsync("UI_Menu_Gallery"));
  // Just the new menu is counted: no answered question has left a window behind in the hierarchy.
  EXPECT_EQ(UIHierarchyManager::Instance()->GetMenuHierarchyCount(), 1);
}

/// Three questions within a minute are a nuisance, but for those that the player said yes to.
TEST_F(Society, offersToBlockWhoIsRefusedAgainAndAgain) {
  meetPeople();
  const auto window = [] { return findObject("UI_Window_InviteSelect"); };
  // Puts one question, notes whether blocking was offered with it, answers, and waits for the
  // window to close, so that the next question gets a window of its own.
  const auto offersToBlock = [&](PacketIdToClient invitation, const char* answer) {
    tell(invitation, PlayerUuidPacket{kFritz});
    EXPECT_TRUE(until([&] { return bool(window()); }, 5));
    frames(2);
    // The button is part of the window even when it isn't offered, so what counts is whether it is
    // active and not whether it can be found.
    const bool isOffered = window()->below("block")->activeInTree();
    tap(answer);
    EXPECT_TRUE(until([&] { return !window(); }, 5));
    return isOffered;
  };
  // The approved request must not count. If it did, the party requests would reach three at the
  // second one, while the loop expects the offer at the third.
  EXPECT_FALSE(offersToBlock(PI_FriendRequest, "approve"));
  for (const bool isTooOften : {false, false, true})
    EXPECT_EQ(offersToBlock(PI_PartyRequest, "reject"), isTooOften);
}

TEST_F(Society, canBefriendAllWhoAsk) {
  openFor("UI_Menu_Gallery");
  // Fritz asks twice, with Greta in between. Two approvals settle all three requests, since his
  // second one is dropped once he is a friend.
  for (int32 inviter : {kFritz, kGreta, kFritz}) tell(PI_FriendRequest, PlayerUuidPacket{inviter});
  for (int i = 0; i < 2; ++i) {
    tap("approve");
    EXPECT_TRUE(until([&] { return heard(PI_FriendJoin); }, 5));
  }
  EXPECT_FALSE(invitationQueue().getInviteData()) << "nobody becomes a friend twice";
}

/// Who taps as the question comes up means what lay there before.
TEST_F(Society, isNotJoinedByATappingFinger) {
  meetPeople();
  tell(PI_FriendRequest, PlayerUuidPacket{kFritz});
  ASSERT_TRUE(until([] { return findObject("UI_Window_InviteSelect"); }, 5));
  // Corners 0 and 2 lie opposite each other, so halfway between them is the middle of the button.
  const auto corners = rectOf(*findObject("UI_Window_InviteSelect")->below("approve")).corners();
  // These taps go straight to the input, the first as soon as the window is found and the second
  // 12 frames later. Both come too early to count as an answer.
  for (int i = 0; i < 2; ++i) input().tap((corners[0] + corners[2]) / 2), frames(12);
  EXPECT_FALSE(heard(PI_FriendJoin));
  tap("approve");
  EXPECT_TRUE(until([&] { return heard(PI_FriendJoin); }, 5));
}

TEST_F(Society, looksUpFromTheListOfMenusToAnswer) {
  meetPeople();
  tap("menu");
  // The question arrives while the list of menus is open, and answering it closes that list.
  ASSERT_TRUE(until(isMenuListOpen, 5));
  tell(PI_FriendRequest, PlayerUuidPacket{kFritz});
  tap("reject");
  EXPECT_FALSE(isMenuListOpen());
}

TEST_F(Society, acceptsNoFriendForWhomThereIsNoRoomLeft) {
  meetPeople();
  tell(PI_FriendRequest, PlayerUuidPacket{kFritz});
  ASSERT_TRUE(shows(getRString("invite_friend"), 20));
  // The list fills up after the question has come, so the room has to be checked again when the
  // player approves. The server is then told no although "approve" was tapped.
  for (int32 uuid = 1; !friends().isFull(); ++uuid) customer().part<Friends>().add({uuid});
  tap("approve");
  EXPECT_TRUE(until([&] { return heard(PI_FriendNotJoin); }, 5));
}

TEST_F(Society, blocksNobodyByTheBackKeyWhenThereIsNoRoomForAFriend) {
  meetPeople();
  // Here the list is full before anyone asks, so what comes up says that there is no room.
  for (int32 uuid = 1; !friends().isFull(); ++uuid) customer().part<Friends>().add({uuid});
  for (int time = 1; time <= 4; ++time) {
    tell(PI_FriendRequest, PlayerUuidPacket{kFritz});
    ASSERT_TRUE(shows(getRString("targetmenu_frined_max"), 5));
    // Times 1 and 2 show just the notice. From the third on it names Fritz and offers to block
    // him, so the back key at time 3 is the one that could be mistaken for a yes.
    EXPECT_EQ(sees("Fritz"), time >= 3);
    EXPECT_EQ(sees(getRString("invite_button_blacklist")), time >= 3);
    // An answer given right as a question comes up is ignored, so this waits a little before
    // giving one.
    frames(15);
    time < 4 ? driver.back() : tap("block");
    EXPECT_TRUE(until([&] { return heard(PI_FriendNotJoin); }, 5));
    // Gives a block made by mistake time to arrive before the list is checked.
    frames(30);
    EXPECT_EQ(customer().part<BlockList>().has(kFritz), time == 4);
  }
}

TEST_F(Society, isAwayWhileThePlayerDoesNothing) {
  constexpr int32 kGuild = 4, kAway = 3;
  options().OnlineStatusAwayTime = 1;
  chooseOnlineStatus(kGuild);
  // The away time is one minute. Fifty seconds must pass without a change and twenty more must
  // bring it, so the status turns between 50 and 70 seconds.
  EXPECT_FALSE(until([] { return ownOnlineStatus() == kAway; }, 50));
  ASSERT_TRUE(until([] { return ownOnlineStatus() == kAway; }, 20));
  EXPECT_TRUE(until([] { return isLogged("しばらく操作がなかったため、「離席中」"); }, 5));
  const ExpectError lost("connection lost");  // phones lose it just then
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect") && until(plays));
  // The new connection must neither end being away nor forget what was chosen before, as the first
  // tap has to bring back kGuild.
  EXPECT_EQ(ownOnlineStatus(), kAway);
  openFor("UI_Menu_Gallery");
  tap("back");
  EXPECT_EQ(ownOnlineStatus(), kGuild);
  EXPECT_TRUE(until([] { return isLogged("「ギルド募集中」に戻しました"); }, 5));
}

/// The word of it that leaves with the game may never arrive.
TEST_F(Society, isNotAwayForGoodThoughTheLinkBreaksInThePocket) {
  constexpr int32 kGuild = 4, kAway = 3;
  options().OnlineStatusAwayTime = 1;
  chooseOnlineStatus(kGuild);
  ASSERT_TRUE(until([] { return ownOnlineStatus() == kAway; }, 70));
  world.obey("cut");
  application().pause();
  // Moves the clock on by 90 while the game is paused and its link is already cut.
  clock().pass(90);
  application().resume();
  ASSERT_TRUE(reaches("Reconnect") && until(plays));
  openFor("UI_Menu_Gallery");
  tap("back");
  // Being away was reached before the cut. The chosen status has to come back with the first tap,
  // even if what was sent on pausing got lost.
  EXPECT_TRUE(until([] { return ownOnlineStatus() == kGuild; }, 5));
}

TEST_F(Society, isAskedByNobodyOutOfSight) {
  constexpr int32 kStranger = 4000;
  openFor("UI_Menu_Gallery");
  // All four pairs of question and setting are tried. With invitation mail the stranger is told
  // "later", without it "no", and in neither case is the player asked.
  for (auto invitation : {PI_PartyRequest, PI_FriendRequest})
    for (int32 mail : {0, 1}) {
      featureConfig().isUseInvitationMail = mail;
      tell(invitation, PlayerUuidPacket{kStranger});
      const auto later = invitation == PI_PartyRequest ? PI_PartyLaterJoin : PI_FriendLaterJoin,
                 never = invitation == PI_PartyRequest ? PI_PartyNotJoin : PI_FriendNotJoin;
      EXPECT_TRUE(until([&] { return heard(mail ? later : never); }, 5));
    }
  // The gallery is still the one menu open, so the answers went out without disturbing it.
  EXPECT_EQ(UIHierarchyManager::Instance()->GetMenuHierarchyCount(), 1) << "nothing closed";
}

TEST_F(Society, leavesTheFallenInPeace) {
  meetPeople();
  world.obey("fall");
  ASSERT_TRUE(until([] { return !Player::Instance()->isAlive(); }, 5));
  world.obey("pester Greta 1");
  // The whole five seconds have to pass without a window, since the request may take a while to
  // arrive.
  EXPECT_FALSE(until([] { return bool(findAny<WindowInviteSelect>()); }, 5));
}

TEST_F(Society, silencesWhoAsksAgainAndAgain) {
  openFor("UI_Menu_Gallery");
  // Fritz asks three times and wants a trade as well. Two refusals make the third question offer
  // the block, and the trade has to be refused without another tap.
  world.obey("pester Fritz 3");
  tell(PI_TradeRequest, TradeRequestPacketRes{.playeruuid = kFritz});
  tap("reject", "reject", "block");
  EXPECT_TRUE(until([] { return customer().part<BlockList>().has(kFritz); }, 5));
  EXPECT_TRUE(until([&] { return heard(PI_MailWrite); }, 5)) << "the operators hear of it";
  EXPECT_TRUE(until([] { return customer().part<Trade>().IsTradeable(); }, 5))
      << "all that he has asked for is refused";
}

}  // namespace
}  // namespace morva
