// A person meets others in a room of their own, leads it, and leaves.
#include "characters/vicinage_manager.h"
#include "engine/object/world.h"
#include "engine/ui/label.h"
#include "features/group/trade.h"
#include "net/client_socket.h"
#include "net/packets/account.h"
#include "net/packets/group.h"
#include "sampleworld/world/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/master/item.h"
#include "state/party.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "tests/expect_error.h"
#include "tests/in_game.h"
#include "tests/net/visitor.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

using sample::Mishap;

// Each test starts as Tobin, with the group chat menu made. The helpers read the client's own
// room, log and labels, so they poll: what the sample server does shows there only some frames
// later.
struct Rooms : InGame {
  Rooms() {
    enter("Tobin");
    result(MenuCreater::CreateMenuAsync("UI_Menu_GroupChat"));
  }
  static const ChatRoom& room() { return customer().part<ChatRoom>(); }
  static bool hasMembers(size_t count) {
    return until([=] { return room().about.member.size() == count; }, 5);
  }
  static bool says(std::string_view text) {
    return until([=] { return isLogged(text); }, 5);
  }
  // Finds a label that begins with the red tag and has the name somewhere after it. It is also
  // false while no such label exists, so a test has to wait for the name to be shown before it
  // expects false.
  static bool isRed(const std::string& name) {
    return std::ranges::any_of(findAll<Label>(), [&](const Ref<Label>& label) {
      return label->text->starts_with("<color=#FF0000") &&
             label->text->find(name) != std::string::npos;
    });
  }
  // Needs a room in which the player is alone, since it ends with two members. A failed ASSERT
  // here leaves only this helper; the test that called it runs on.
  void inviteHaru() {
    ASSERT_TRUE(until([] { return neighbourOf(2004); }, 20));
    tap("invite", "near", "ハル", "yes");
    ASSERT_TRUE(hasMembers(2));
  }
  void makeRoom() {
    tap("create", "yes");
    ASSERT_TRUE(hasMembers(1));
  }
  // Makes the number exactly count, whatever was there before: takes all herbs away, then gives
  // new ones. The server's bag changes first, so the end waits until the client's bag agrees.
  void holdHerbs(int32 count) {
    constexpr int32 kHerb = 1;
    world.willow.tell("Tobin", [=](sample::Person& who) {
      // Goes through a copy of the items, so that taking one can't disturb the loop.
      for (const auto& item : std::vector(who.part<sample::Bag>().items))
        if (item.id == kHerb) sample::take(who, item.uuid, item.slotnum);
      sample::give(who, sample::newItem(kHerb, count));
    });
    ASSERT_TRUE(
        until([=] { return customer().part<ItemBag>().getItemAllSlotNum(kHerb) == count; }, 5));
  }
};

TEST_F(Rooms, openTheirDoorToWhomTheyShould) {
  struct Case {
    const char *title, *password, *answer;
  };
  tap("passwordsOn");  // with one or without
  // The room is full, then the password is wrong, then it is right. Only the last try gets the
  // player in, which is why two members are expected after the loop and not within it. Without a
  // password the step of typing one is left out.
  for (const auto& [title, password, answer] :
       std::initializer_list<Case>{{"ひとりごと", nullptr, "ルームは満員です。"},
                                   {"森の相談", "1111", "パスワードが違います。"},
                                   {"森の相談", "1234", "に入りました。"}}) {
    tap("search", title, "yes");
    if (password) {
      tap("field");
      driver.type(password);
      tap("enter");
    }
    ASSERT_TRUE(shows(answer, 5)) << title;
    tap("OK");
  }
  EXPECT_TRUE(hasMembers(2));
}

TEST_F(Rooms, waitForWhoLosesTheLink) {
  makeRoom();
  const ExpectError lost("connection lost");
  world.obey("cut");
  // The link has to be lost and restored before the room is looked at, or the checks below would
  // pass on the state from before the cut.
  ASSERT_TRUE(reaches("Reconnect") && until(plays, 20));
  EXPECT_TRUE(hasMembers(1));
  EXPECT_FALSE(isLogged("ルームを出ました。")) << "nothing has happened";
}

/// What is said next is for all who are near.
TEST_F(Rooms, areNotLostWithTheLinkUnnoticed) {
  // Optional, so that Mira can be dropped in the middle of the test and not at its end.
  std::optional<Visitor> mira(std::in_place, world.willow, 1001);
  Subscriptions listening;
  arrivals().add(listening, [&] { mira->hear(); });  // the clock waits for her
  mira->say(GroupNewSetting{{.category = 1, .title = "Mira", .maxnum = 5}, {}});
  mira->hear();
  tap("search", "Mira", "yes", "OK");
  ASSERT_TRUE(hasMembers(2));
  const ExpectError lost("connection lost");
  // Tobin is cut off before Mira kicks him, so the news of the kick can't reach him over the old
  // link. He has to learn after the reconnection that he is out.
  world.willow.tell("Tobin", [](sample::Person& who) { who.cutOff(); });
  mira->say(PI_GroupKick, AvatarUuidPacket{1002});
  mira->hear();
  // The subscription's lambda dereferences mira, so it has to go first. The comma operator keeps
  // that order.
  listening.clear(), mira.reset();
  ASSERT_TRUE(reaches("Reconnect") && until(plays, 20));
  EXPECT_TRUE(says("ルームを出ました。"));
}

TEST_F(Rooms, thatTheServerRefusesAreNoSecret) {
  // With the server's own answer held back, the refusal sent by hand below is the one that the
  // menu has to show.
  world.willow.mishap(PI_GroupCreateNew, Mishap::Silence);
  tap("create", "yes");
  frames(5);
  world.willow.tell("Tobin",
                    [](sample::Person& who) { who.send(PI_GroupCreate, ResultPacket{127}); });
  EXPECT_TRUE(shows(getRString("group_err_setting"), 5));
}

TEST_F(Rooms, areLedAndLeft) {
  makeRoom();
  inviteHaru();
  EXPECT_TRUE(says("ハルさんがルームに入りました。"));
  tap("ハル", "mail");
  ASSERT_TRUE(shows("品を添える", 5)) << "the letter has a window of its own";
  driver.back();
  // Hands the lead to Haru, who was chosen above. Tobin then leaves as an ordinary member, and the
  // makeRoom at the end shows that he can lead a new room afterwards.
  tap("master", "yes");
  EXPECT_TRUE(until([] { return !room().isLedBy(customer().loginAvatarUuid); }, 5));
  driver.back();
  tap("leave", "yes");
  EXPECT_TRUE(until([] { return !room().isIn(); }, 5));
  EXPECT_TRUE(says("ルームを出ました。"));
  makeRoom();
}

TEST_F(Rooms, inviteNobodyWhoHasComeMeanwhile) {
  makeRoom();
  ASSERT_TRUE(until([] { return neighbourOf(2004); }, 20));
  result(MenuCreater::CreateMenuAsync("UI_Menu_VicinagePlayerTarget"));
  tap("ハル", "room", "yes");
  ASSERT_TRUE(hasMembers(2));
  // The menu was opened before the invitation and still offers it. The second try has to end in a
  // message, not in another invitation.
  tap("room");
  EXPECT_TRUE(says(getRString("group_already_join")));
}

/// A friend has to be near. Into a room the server brings them from anywhere.
TEST_F(Rooms, inviteWhoHasLeftMeanwhile) {
  constexpr int32 kFritz = 2008;
  makeRoom();
  // Puts the question while Fritz is near and says yes when he has gone. It runs twice, so it
  // begins by waiting until he is back from the round before.
  const auto askWhileTheyLeave = [this](const char* button) {
    ASSERT_TRUE(until([] { return neighbourOf(kFritz); }, 20));
    result(MenuCreater::CreateMenuAsync("UI_Menu_VicinagePlayerTarget"));
    tap("Fritz", button);
    world.obey("hide Fritz 20");
    ASSERT_TRUE(until([] { return !Party::isNear(kFritz); }, 20));
    tap("yes");
  };
  askWhileTheyLeave("friend");
  EXPECT_TRUE(says(getRString("deed_outdated"))) << "no yes vanishes";
  // The same absence that ends the friend request doesn't stop this one: the room goes from one
  // member to two.
  askWhileTheyLeave("room");
  EXPECT_TRUE(hasMembers(2));
}

TEST_F(Rooms, inviteThePartyFromAnywhere) {
  makeRoom();
  world.obey("party Fritz");
  world.obey("hide Fritz 60");
  // Waits until Fritz is gone, or the invitation could succeed just because he was still near.
  ASSERT_TRUE(until([] { return !Party::isNear(2008); }, 20));
  tap("invite", "Fritz", "yes");
  EXPECT_TRUE(hasMembers(2));
}

TEST_F(Rooms, areSilentAboutWhomNobodyInvites) {
  makeRoom();
  ASSERT_TRUE(until([] { return neighbourOf(2004); }, 20));
  // Only the client's name for the neighbour is changed. Whatever the menu does with such a name,
  // it mustn't write an empty line to the log.
  neighbourOf(2004)->m_name = "[GM]ハル";
  tap("invite", "near", "[GM]ハル");
  frames(60);
  for (const auto& line : textLog().GetLogList()) EXPECT_NE(line.m_str, "");
}

TEST_F(Rooms, changeOnceForAChange) {
  makeRoom();
  tap("change", "categoryOn", "enter");
  EXPECT_TRUE(says("ルームの設定が変わりました。"));
  // Counts the lines of the log and not just whether there is one, since isLogged couldn't tell
  // one message from two.
  const auto changes = [] {
    return std::ranges::count_if(textLog().GetLogList(), [](const auto& line) {
      return line.m_str.find("ルームの設定が変わりました。") != line.m_str.npos;
    });
  };
  inviteHaru();
  // Leaves time for a second message. Haru's arrival changes the room as well, but not its
  // settings, so the count has to stay at 1.
  frames(60);
  EXPECT_EQ(changes(), 1);
}

/// New settings travel like a new room.
TEST_F(Rooms, areNotMadeAnewByWhoHasLeftMeanwhile) {
  makeRoom();
  world.willow.mishap(PI_GroupRemoveNew, Mishap::Late);
  tap("leave", "yes");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 30));
  tap("change", "categoryOn");
  // Lets the delayed leaving through while the window with the settings is still open. Only when
  // the player is out comes the enter, which would make a room if it were sent as a new one.
  world.willow.mishap(PI_GroupRemoveNew, Mishap::None);
  ASSERT_TRUE(until([] { return !room().isIn(); }, 5));
  tap("enter");
  frames(60);
  EXPECT_FALSE(room().isIn());
}

TEST_F(Rooms, haveTrades) {
  constexpr int32 kHerb = 1, kStaff = 6001;
  const auto count = [](int32 id) { return customer().part<ItemBag>().getItemAllSlotNum(id); };
  // Taken before the trade, as the sample bag may hold some of both. The trade brings one staff
  // and costs five herbs.
  const int32 herbs = count(kHerb), staffs = count(kStaff);
  tap("search", "杖と薬草", "agree", "ok", "trade", "agree");
  ASSERT_TRUE(until([&] { return count(kStaff) == staffs + 1; }, 10));
  EXPECT_EQ(count(kHerb), herbs - 5);
  EXPECT_TRUE(says("を5個渡しました。"));
  EXPECT_TRUE(shows("を5個渡しました。", 5)) << "in the room itself";
  std::string log;
  for (const auto& line : textLog().GetLogList()) log += line.m_str;
  // A missing agreement fails here too: find then returns npos, which is less than no position.
  // That the second text is there was checked by says above.
  EXPECT_LT(log.find("取引に同意しました。"), log.find("を5個渡しました。"));

  world.willow.mishap(PI_GroupTradeFinalDecide, Mishap::Silence);
  tap("trade", "agree", "ok");
  EXPECT_TRUE(until([] { return !sees("相手の返事を待っています。"); }, 5))
      << "the player gives up";
}

TEST_F(Rooms, letNobodyWaitForATradeThatIsRefused) {
  constexpr int32 kStaff = 6001;
  const auto staffs = [] { return customer().part<ItemBag>().getItemAllSlotNum(kStaff); };
  const int32 before = staffs();
  tap("search", "杖と薬草", "agree", "ok");
  // The refusal must end the wait and leave the staffs as they were. The room stays open, so the
  // same two taps succeed once the mishap is lifted.
  world.willow.mishap(PI_GroupTradeFinalDecide, Mishap::Refused);
  tap("trade", "agree");
  EXPECT_TRUE(says("取引できませんでした。"));
  EXPECT_TRUE(until([] { return !sees("相手の返事を待っています。"); }, 5));
  EXPECT_EQ(staffs(), before);
  world.willow.mishap(PI_GroupTradeFinalDecide, Mishap::None);
  tap("trade", "agree");
  EXPECT_TRUE(says("を5個渡しました。"));
  EXPECT_TRUE(until([&] { return staffs() == before + 1; }, 5));
  EXPECT_FALSE(isLogged("取りやめ")) << "nobody knew";
}

/// Both had agreed before the server heard that one thinks again.
TEST_F(Rooms, tellOfATradeThatCouldNotBeStopped) {
  constexpr int32 kStaff = 6001;
  const auto staffs = [] { return customer().part<ItemBag>().getItemAllSlotNum(kStaff); };
  const int32 before = staffs();
  // An initializer_list of the two ids, used to delay both and later to release both. The
  // agreement and its withdrawal are thus under way together, and the agreement wins.
  const auto slow = {PI_GroupTradeFinalDecide, PI_GroupTradeCancel};
  tap("search", "杖と薬草", "agree", "ok");
  for (const auto id : slow) world.willow.mishap(id, Mishap::Late);
  tap("trade", "agree");
  ASSERT_TRUE(shows("相手の返事を待っています。", 5));
  // Takes the agreement back. The wait ends at once on the screen, though the server hasn't
  // answered either message.
  tap("ok");
  ASSERT_TRUE(until([] { return !sees("相手の返事を待っています。"); }, 5));
  for (const auto id : slow) world.willow.mishap(id, Mishap::None);
  EXPECT_TRUE(says("を5個渡しました。"));
  EXPECT_TRUE(until([&] { return staffs() == before + 1; }, 5));
  frames(60);
  EXPECT_FALSE(isLogged("取引は中止")) << "it is done";
}

TEST_F(Rooms, sayThatNobodyKnowsOfATradeWhenTheLinkIsLost) {
  tap("search", "杖と薬草", "agree", "ok");
  // No answer comes before the cut, so the client can't know whether the trade was made. After the
  // reconnection it has to say just that.
  world.willow.mishap(PI_GroupTradeFinalDecide, Mishap::Silence);
  tap("trade", "agree");
  ASSERT_TRUE(shows("相手の返事を待っています。", 5));
  const ExpectError cut("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until([] { return plays(); }, 60));
  EXPECT_TRUE(says("取引が成立したかどうか"));
}

TEST_F(Rooms, endTheWaitOfWhoAgreesASecondTime) {
  const std::string waiting = "相手の返事を待っています。";
  tap("search", "杖と薬草", "agree", "ok");
  world.willow.mishap(PI_GroupTradeFinalDecide, Mishap::Silence);
  tap("trade", "agree");
  ASSERT_TRUE(shows(waiting, 5));
  // This first wait is ended by the player. The second one below has to be ended by the answer.
  tap("ok");
  ASSERT_TRUE(until([&] { return !sees(waiting); }, 5));

  world.willow.mishap(PI_GroupTradeFinalDecide, Mishap::Late);
  tap("trade", "agree");
  ASSERT_TRUE(shows(waiting, 5));
  // Two pings with 30 frames each put 60 frames of other traffic between the agreement and its
  // answer. The answer must still find the wait and end it.
  for (int i = 0; i < 2; ++i) {  // as the link does while the partner thinks
    clientSocket().SendZeroPacket(PI_Ping);
    frames(30);
  }
  world.willow.mishap(PI_GroupTradeFinalDecide, Mishap::None);
  EXPECT_TRUE(says("を5個渡しました。"));
  EXPECT_TRUE(until([&] { return !sees(waiting); }, 10));
}

TEST_F(Rooms, askForWhatTheirLeaderWishes) {
  constexpr int32 kStrawHat = 3101;
  tap("password", "field");
  driver.type("1234");
  tap("enter", "password");
  driver.back();
  EXPECT_TRUE(shows("1234", 2));
  // Confirms the field without typing anything, which removes the password set above.
  tap("password", "enter");
  EXPECT_FALSE(sees("1234")) << "a password can be taken back";
  // Two steps lead to the category with trades. Its first enter is refused, because neither a gift
  // nor a wish has been chosen yet.
  tap("categoryOn", "categoryOn", "create", "plus", "enter");
  ASSERT_TRUE(shows("渡すものか欲しいものを選んでください。", 5));
  tap("OK", "addWish", "field");
  driver.type("むぎわら");  // as it sounds
  tap("enter", "麦わら帽子", "麦わら帽子", "DEF", "plus", "enter", "enter", "addWish", "field");
  driver.type("やくそう");
  tap("enter", "やくそう", "やくそう", "enter", "enter", "agree");
  ASSERT_TRUE(hasMembers(1));
  EXPECT_EQ(room().about.membermax, 2);
  // The lists run in parallel: itemFlagList[i] belongs to desiredItemList.array[i]. The hat was
  // wished first and is at 0, the herb at 1.
  const auto& wish = room().trade.desiredItemList.array[0];
  EXPECT_EQ(wish.id, kStrawHat);
  // The wish holds the whole defence and not the difference: one plus on DEF gives the item's own
  // value and 1.
  EXPECT_EQ(wish.defence, GetItemData(kStrawHat)->defence + 1);
  EXPECT_EQ(room().trade.itemFlagList[0], 1) << "with any star";
  EXPECT_EQ(room().trade.desiredItemList.array[1].id, 1);
  EXPECT_EQ(room().trade.itemFlagList[1], 0) << "herbs have none";
}

/// The bag shows it in parts of a place each, and how much of each is given.
TEST_F(Rooms, giveAllOfALargeStack) {
  // Sums the gifts, so it doesn't matter over how many entries the stack is spread.
  const auto given = [] {
    int32 count = 0;
    for (const auto& gift : room().trade.rewardItemList.array) count += gift.GetNum();
    return count;
  };
  const auto give = [&](const char* part) {
    tap("addGift", "収集", part, "select", "max", "enter");
  };
  tap("categoryOn", "categoryOn", "create", "plus");
  give("0 / 52");
  tap("enter", "agree");
  ASSERT_TRUE(hasMembers(1));
  EXPECT_EQ(given(), 52);

  tap("change", "enter");
  // The stack of 151 is shown as parts of 99 and 52. The 52 given before now count against the
  // first part, so its label reads 52 / 99. Both parts at their maximum give 99 + 52 = 151.
  give("52 / 99");
  give("0 / 52");
  tap("enter", "agree");
  EXPECT_TRUE(until([&] { return given() == 99 + 52; }, 5)) << given();
}

TEST_F(Rooms, forgetAnAgreementToOtherTerms) {
  const std::string question = "この内容で取引しますか？";
  tap("search", "杖と薬草", "agree", "ok", "trade");
  ASSERT_TRUE(shows(question, 5));
  GroupNewInformation now{room().about, room().trade};
  // A difference that isn't one of terms: the matching list may be empty in one message and filled
  // in another. The question has to stay open until the price changes below.
  now.trade.desiredItemMatchingList.clear();
  // Takes now by reference, so each call sends it as it is at that moment.
  const auto tell = [&] {
    world.willow.tell("Tobin", [&](sample::Person& who) { who.send(PI_GroupInfoChangeNew, now); });
    frames(30);
  };
  tell();
  EXPECT_TRUE(sees(question)) << "they are still the same";
  now.trade.desiredRezuv = 500;
  tell();
  EXPECT_FALSE(sees(question));
  EXPECT_TRUE(says("ルームの設定が変わりました。"));
}

/// Mira sells a hat, and is up to something each time.
TEST_F(Rooms, costWhatWasAgreedTo) {
  constexpr int32 kMira = 1001, kHat = 3101;
  Visitor mira(world.willow, kMira);
  // Declared after mira and therefore destroyed before her, since its lambda refers to her.
  Subscriptions listening;
  arrivals().add(listening, [&] { mira.hear(); });  // the clock waits for her
  // Gives act the hat in Mira's bag on the server. There has to be one, as the result of find is
  // dereferenced at once; that is why she gets a new hat after the sale.
  const auto withHat = [&](auto act) {
    world.willow.tell("Mira", [&](sample::Person& who) {
      act(*std::ranges::find(who.part<sample::Bag>().items, kHat, &ItemPacket::id));
    });
  };
  // Serves for a new room and for new terms alike. The gift is a copy of the hat as it is now, so
  // a later change in the bag makes the two differ.
  const auto ask = [&](int32 price) {
    GroupTradeSetting terms{.tradeCategory = GroupTradeSetting::TRADE_CATEGORY_SELECT,
                            .desiredRezuv = price};
    withHat([&](ItemPacket& hat) { terms.rewardItemList.array = {hat}; });
    mira.say(GroupNewSetting{{.category = 3, .title = "hats", .maxnum = 2}, terms});
    mira.hear();
  };
  // Takes the number of the room from the client's state, so the player has to be in Mira's room
  // before this is called.
  const auto letHerAgree = [&] {
    clientSocket().SendZeroPacket(PI_Ping);  // as the link does while she thinks
    frames(10);
    mira.say(PI_GroupInfoNew);
    mira.say(PI_GroupTradeFinalDecide, GroupTradePacket{room().about.groupuuid});
    mira.hear();
    frames(60);
  };
  const auto money = [] { return customer().part<PlayerStatus>().status.bMoney; };
  const int32 had = money(), hats = customer().part<ItemBag>().getItemAllSlotNum(kHat);
  ask(50);
  tap("search", "hats", "agree", "ok");
  // Holds up both messages of the player's yes, so that it is still on its way when the price goes
  // from 50 to 900.
  const auto delay = [&](Mishap mishap) {
    for (const auto id : {PI_GroupTradeDesiredClient, PI_GroupTradeFinalDecide})
      world.willow.mishap(id, mishap);
  };
  delay(Mishap::Late);
  tap("trade");
  ASSERT_TRUE(shows("この内容で取引しますか？", 5));
  tap("agree");
  frames(10);
  ask(900);
  delay(Mishap::None);
  letHerAgree();
  EXPECT_EQ(money(), had) << "the yes was to 50";

  tap("trade", "agree");
  // Now the player has seen 900 and agreed to it, so the money falls by 900 and the hat arrives.
  letHerAgree();
  EXPECT_EQ(money(), had - 900);
  EXPECT_EQ(customer().part<ItemBag>().getItemAllSlotNum(kHat), hats + 1);
  EXPECT_TRUE(says(getRString("group_trade_paid", 900))) << "not what was taken back";

  world.willow.tell("Mira", [](sample::Person& who) { sample::give(who, sample::newItem(kHat)); });
  ask(50);
  frames(10);
  // Alters the hat after it was shown. Terms and bag no longer agree, so the price of 50 isn't
  // paid and the money stays at had - 900.
  withHat([](ItemPacket& hat) { ++hat.defence; });
  tap("trade", "agree");
  letHerAgree();
  EXPECT_EQ(money(), had - 900) << "it isn't the hat that she showed";

  mira.say(PI_GroupRemoveNew);
  mira.hear();
  EXPECT_TRUE(until([] { return room().trade.rewardItemList.array.empty(); }, 5))
      << "they were hers to give";
}

/// Mira wants a hat; whatever else it has goes with it.
TEST_F(Rooms, takeWhatFitsAWishAsItIs) {
  constexpr int32 kMira = 1001, kHood = 3103;
  Visitor mira(world.willow, kMira);
  Subscriptions listening;
  arrivals().add(listening, [&] { mira.hear(); });  // the clock waits for her
  GroupTradeSetting terms{.tradeCategory = GroupTradeSetting::TRADE_CATEGORY_SELECT,
                          .rewardRezuv = 30};
  // The wish names only the id and the type.
  terms.desiredItemList.array = {{.id = kHood, .type = 36}};
  mira.say(GroupNewSetting{{.category = 3, .title = "hoods", .maxnum = 2}, terms});
  mira.hear();
  const auto& bag = customer().part<ItemBag>();
  // Makes sure that the player's hood differs from the wish, which leaves slotnum at its default.
  // Otherwise the test would prove nothing.
  ASSERT_GT(bag.findItemsByID(kHood).at(0)->slotnum, 0);
  tap("search", "hoods", "agree", "ok", "trade", "agree");
  frames(10);
  mira.say(PI_GroupInfoNew);
  mira.say(PI_GroupTradeFinalDecide, GroupTradePacket{room().about.groupuuid});
  mira.hear();
  EXPECT_TRUE(says("旅人の頭巾を1個渡しました。"));
  EXPECT_TRUE(says("30"));
  EXPECT_TRUE(until([&] { return bag.findItemsByID(kHood).empty(); }, 5));
}

/// The two change sides with it: who agreed to be paid would pay.
TEST_F(Rooms, forgetAnAgreementUnderAnotherLeader) {
  const std::string waiting = "相手の返事を待っています。";
  tap("search", "杖と薬草", "agree", "ok");
  world.willow.mishap(PI_GroupTradeFinalDecide, Mishap::Silence);
  tap("trade", "agree");
  ASSERT_TRUE(shows(waiting, 5));
  // Empties the list of what the server has heard, so that a cancel found below was sent after the
  // change of leader.
  world.willow.takeHeard();
  world.willow.tell("Tobin", [](sample::Person& who) {
    who.send(PI_GroupChangeMaster, AvatarUuidPacket{who.uuid()});
  });
  EXPECT_TRUE(until([&] { return !sees(waiting); }, 5));
  EXPECT_TRUE(until(
      [&] { return std::ranges::count(world.willow.takeHeard(), PI_GroupTradeCancel) > 0; }, 5));
}

TEST_F(Rooms, showInRedWhatThePlayerCantGive) {
  constexpr int32 kWanted = 5;
  // With 3 herbs of the 5 wanted the name is red, with 5 it isn't. Going back without joining lets
  // the second round search again.
  for (const int32 held : {kWanted - 2, kWanted}) {
    holdHerbs(held);
    tap("search", "杖と薬草");
    ASSERT_TRUE(shows("やくそう", 5));
    EXPECT_EQ(isRed("やくそう"), held < kWanted) << "before one joins";
    EXPECT_FALSE(isRed(GetItemData(6001)->name)) << "that is for the leader to give";
    driver.back();
    frames(5);
  }
}

TEST_F(Rooms, takeAlCrystasOfNoOtherColorThanIsWished) {
  constexpr int32 kCrystal = 8121;
  constexpr int16 kAny = 0, kHeld = 2, kOther = 3;
  // Two crystals of color 2, kept in attack. A wish for two of color 0 or 2 is met by them; one
  // for color 3 isn't and turns red.
  customer().part<ItemBag>().set({{.id = kCrystal, .slotnum = 2, .attack = kHeld}});
  for (const int16 color : {kAny, kHeld, kOther}) {
    RoomTrade trade;
    trade.wish.items = {MakeItemFromItemPacket({.id = kCrystal, .attack = color})};
    trade.wish.items[0]->userSelectNum = 2;
    const auto window = askAboutTrade(trade, nullptr, findObject("UI_Menu_GroupChat"));
    ASSERT_TRUE(shows("しずくの結晶", 5));
    EXPECT_EQ(isRed("しずくの結晶"), color == kOther) << color;
    driver.back();
    frames(5);
  }
}

TEST_F(Rooms, countThePlaceOfWhatIsGiven) {
  auto& bag = customer().part<ItemBag>();
  holdHerbs(5);
  for (const int32 places : {0, -1}) {
    // Brings the free space to places, whatever it was: with 7 free and -1 wanted, the size falls
    // by 8. At 0 the trade still fits, as the five herbs leave their place to the staff.
    bag.size += places - bag.getBagSpace();
    tap("search", "杖と薬草", "agree", "ok", "trade");
    ASSERT_TRUE(shows("この内容で取引しますか？", 5));
    EXPECT_EQ(sees(getRString("group_trade_no_room")), places < 0);
    driver.back();
    tap("leave", "yes");
    ASSERT_TRUE(until([] { return !room().isIn(); }, 5));
  }
}

TEST_F(Rooms, keepWhatIsSaidThere) {
  makeRoom();
  tap("talk", "field");
  driver.type("psst");
  tap("enter");
  EXPECT_TRUE(shows("psst", 5));
  // Goes to the system log and not to the room. It must stay out of the room's talk even after
  // that has been shown anew in both sizes.
  textLog().SetLog(MSG_SYSTEM, "elsewhere");
  frames(60);
  tap("area", "area");  // large, and small again
  frames(5);
  EXPECT_TRUE(sees("psst"));
  EXPECT_FALSE(sees("elsewhere"));
}

TEST_F(Rooms, leaveALetterToWhoeverWritesIt) {
  makeRoom();
  inviteHaru();
  tap("ハル", "mail");
  ASSERT_TRUE(shows("品を添える", 5));
  EXPECT_TRUE(sees("ハル"));
  // Removes Haru from the room while a letter to her is open. The window belongs to the letter, so
  // it has to outlive her membership.
  world.willow.tell(
      "Tobin", [](sample::Person& who) { who.send(PI_GroupEraseMember, AvatarUuidPacket{2004}); });
  ASSERT_TRUE(hasMembers(1));
  frames(5);
  EXPECT_TRUE(sees("品を添える"));
}

TEST_F(Rooms, letGoWhoeverNeverHearsIt) {
  // Only the client is told of this room. Leaving it has to succeed in the end, though it may take
  // longer than usual, hence the 80.
  world.willow.tell("Tobin", [](sample::Person& who) {  // of a room that is gone
    who.send(PI_GroupInfoNew, GroupNewInformation{{9, "A", 1, 4, {{who.uuid(), "Tobin"}}}});
  });
  ASSERT_TRUE(hasMembers(1));
  tap("leave", "yes");
  EXPECT_TRUE(until([] { return !room().isIn(); }, 80));
  world.willow.mishap(PI_GroupRemoveNew, Mishap::Silence);
  makeRoom();
  tap("leave", "yes");
  // For a room that does exist, 600 frames without an answer must not put the player out. The next
  // try, which is answered, does.
  frames(30 * 20);
  EXPECT_TRUE(room().isIn());
  world.willow.mishap(PI_GroupRemoveNew, Mishap::None);
  tap("leave", "yes");
  EXPECT_TRUE(until([] { return !room().isIn(); }, 5));
}

// Unlike Rooms it opens no menu, so that a test can be invited without one or change the features
// first.
struct Invited : InGame {
  Invited() { enter("Tobin"); }
};

TEST_F(Invited, intoARoomFromAfar) {
  world.obey("room Ada");
  tap("受ける");
  EXPECT_TRUE(until([] { return customer().part<ChatRoom>().about.member.size() == 2; }, 10));
}

TEST_F(Invited, whereRoomsHaveNoTrades) {
  // Set before the menu is made. Joining then goes by yes and OK and not by the agreement that
  // rooms with trades ask for.
  featureConfig().isUseGroupChatTrade = 0;
  result(MenuCreater::CreateMenuAsync("UI_Menu_GroupChat"));
  tap("search", "港の立ち話", "yes", "OK");
  EXPECT_EQ(customer().part<ChatRoom>().about.member.size(), 2);
  tap("leave", "yes");
  EXPECT_TRUE(until([] { return !customer().part<ChatRoom>().isIn(); }, 5));
}

// ---- What the server tells

TEST_F(Invited, roomsFollowTheServersWord) {
  constexpr int32 kMe = 1002;
  // Sends either a record alone or an id with its record, then leaves ten frames for the client to
  // take it in.
  const auto tell = [&](auto... record) {
    world.willow.tell("Tobin", [&](sample::Person& who) { who.send(record...); });
    frames(10);
  };
  const auto& room = customer().part<ChatRoom>();
  const auto members = [&] {
    std::vector<int32> uuids;
    for (const auto& one : room.about.member) uuids.push_back(one.avataruuid);
    return uuids;
  };
  tell(GroupInformation{1, "A", 1, 4, {{kMe, "Tobin"}, {2, "B"}, {3, "C"}}});
  tell(GroupMemberUnit{4, "D"});
  // The same member once more must not make a second entry.
  tell(GroupMemberUnit{4, "D"});
  EXPECT_EQ(members(), (std::vector{kMe, 2, 3, 4}));
  // Keeps the server's own list of members out, which knows nothing of the ones sent by hand here.
  world.willow.mishap(PI_GroupInfoNew, Mishap::Silence);
  tell(PI_GroupChangeMaster, AvatarUuidPacket{3});
  // The new leader changes places with the first: 1002, 2, 3, 4 becomes 3, 2, 1002, 4.
  EXPECT_EQ(members(), (std::vector{3, 2, kMe, 4}));
  // Nobody has the number 9, so this removes no one; only 2 is missing afterwards. When the
  // player's own number is removed, the room is over.
  tell(PI_GroupEraseMember, AvatarUuidPacket{9});
  tell(PI_GroupEraseMember, AvatarUuidPacket{2});
  EXPECT_EQ(members(), (std::vector{3, kMe, 4}));
  tell(PI_GroupEraseMember, AvatarUuidPacket{kMe});
  EXPECT_FALSE(room.isIn());
}

}  // namespace
}  // namespace morva
