// Whatever becomes of an answer by which things, money or membership move, the player hears what
// came of it once, what the game shows is what the server has, and nothing is spent twice.
#include "tests/scenes/late_answers.h"

#include "engine/drive/driver.h"
#include "net/packets/billing.h"
#include "net/packets/friend.h"
#include "net/packets/group.h"
#include "net/packets/mail.h"
#include "net/requests/bag.h"
#include "net/requests/storage.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/mail.h"
#include "state/party.h"
#include "state/status.h"
#include "state/storage.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {

void PrintTo(const PlayedDeed& deed, std::ostream* out) { *out << deed.name; }

namespace {

using sample::Mishap;

constexpr auto kTables = {deedsWithThings,    deedsOfCrafts,  deedsWithTheGlass,   deedsOfGrowth,
                          deedsBetweenPeople, deedsInCompany, deedsInGuilds,       deedsOnIslands,
                          deedsWithPets,      deedsWithFish,  deedsWithMoneyBoxes, deedsOnFarm,
                          deedsAtStalls};

std::vector<PlayedDeed> allDeeds() {
  std::vector<PlayedDeed> all;
  for (auto list : kTables) std::ranges::copy(list().played, std::back_inserter(all));
  return all;
}

/// What there is to see of what the player has, and where they belong.
std::string known() {
  std::vector<std::string> all;
  for (const auto& item : customer().part<ItemBag>().items())
    all.push_back(fmt::format("bag {} {} {}", item.id, item.GetNum(), item.flag));
  for (const auto& item : customer().part<PremiumBox>().items.value_or(std::vector<BillingItem>()))
    all.push_back(fmt::format("premium {} {}", item.itemid, item.num));
  for (const auto& mail : customer().part<Mailbox>().titles.value())
    all.push_back(
        fmt::format("mail {} {} {}", mail.name, mail.title, mail.type == 1 ? mail.unread : 0));
  const auto& storage = customer().part<Storage>();
  for (const auto& [box, item] : storage.all)  // in one list, or box by box
    all.push_back(fmt::format("box {} {} {}", box, item.id, item.GetNum()));
  if (storage.all.empty())
    for (const auto& item : storage.boxes[0].items)
      all.push_back(fmt::format("box 0 {} {}", item.id, item.GetNum()));
  for (const auto& friendly : customer().part<Friends>().members)
    all.push_back(fmt::format("friend {}", friendly.playeruuid));
  all.push_back(fmt::format("room {}", customer().part<ChatRoom>().about.groupuuid));
  all.push_back(fmt::format("money {}", customer().part<PlayerStatus>().status.bMoney));
  std::ranges::sort(all);
  return fmt::format("{}", fmt::join(all, "\n"));
}

struct LateAnswers : OnIsland, testing::WithParamInterface<PlayedDeed> {
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
  /// In long frames, for what takes long.
  template <class Condition>
  static bool wait(Condition condition, double seconds) {
    for (double end = clock().frameTime() + seconds; !condition(); stepFrame(.25))
      if (clock().frameTime() >= end) return false;
    return true;
  }
  static void pass(double seconds) {
    wait([] { return false; }, seconds);
  }
  /// All that a log-in would tell, and what menus ask for.
  void readAnew() {
    for (const Sent id :
         std::initializer_list<Sent>{PI_ItemList, PI_StatusList, PI_BillingList, PI_MailTitleList,
                                     PI_FriendList, PI_GroupInfoNew})
      send(id);
    send(StrageItemListPacket{0});
    if (!customer().part<Storage>().all.empty()) result(RequestAllStoredItems({}));
    if (deed().readAnew) deed().readAnew();
    if (deed().retell) deed().retell(*this);
    frames(20);
  }
  static const PlayedDeed& deed() { return GetParam(); }
  static uint16 asked() { return deed().asked ? deed().asked : deed().id.number; }
  static std::string shown() { return known() + (deed().shows ? deed().shows() : ""); }
  auto& server() { return deed().isOnIsland ? world.islands : world.willow; }

  /// The menu, as one finds it when one comes back to it.
  void openMenu() {
    if (deed().prepare) deed().prepare(*this);
    if (deed().menu) result(MenuCreater::CreateMenuAsync(deed().menu));
    ASSERT_TRUE(wait(isFree, 40));
  }
  /// What `prepare` brings besides would undo the deed.
  void comeBack() {
    if (deed().menu)
      result(MenuCreater::CreateMenuAsync(deed().menu));
    else
      (deed().comeBack ? deed().comeBack : deed().prepare)(*this);
    ASSERT_TRUE(wait(isFree, 40));
  }
  void begin() {
    deed().isOnIsland ? travel() : enter(deed().character);
    openMenu();
    readAnew();
    _lines = textLog().GetLogList().size();
    _player = Player::Instance();
    _windows = tellingWindows();
    _before = shown();
  }
  /// Whether all of it could be tapped: nobody is asked again what can't be done yet.
  bool tapAll(bool isAgain) {
    const auto isShown = [](const std::string& what) {
      return what[0] == '=' || until(
                                   [&] {
                                     return std::ranges::any_of(Driver::shown(), [&](auto& one) {
                                       return one.id == what || one.text == what;
                                     });
                                   },
                                   5);
    };
    for (const char* what : deed().taps) {
      if (isAgain && !isShown(what)) return false;
      *what == '=' ? driver.type(what + 1) : tap(what);
    }
    return true;
  }
  bool act(bool isAgain = false) {
    const bool isAllTapped = tapAll(isAgain);
    frames(2);
    pass(deed().delay);
    EXPECT_TRUE(wait(isFree, 40)) << "the player can go on";
    pass(2);  // each line of the log has its time
    return isAllTapped;
  }
  /// With each scene the log begins anew.
  auto newLines() const {
    return textLog().GetLogList() | std::views::drop(_player ? int64(_lines) : 0);
  }
  int timesLogged(const char* text) const {
    int times = 0;
    for (const auto& line : newLines()) times += line.message.find(text) != line.message.npos;
    return times;
  }
  /// What windows say.
  static std::vector<std::string> tellingWindows() {
    std::vector<std::string> all;
    bool isWindow = false;
    for (const auto& thing : Driver::shown()) {
      if (thing.id.starts_with("UI_"))
        isWindow = thing.id.starts_with("UI_Window_") || thing.id.starts_with("UI_InApp_");
      if (isWindow && thing.id == "message") all.push_back(thing.text);
    }
    return all;
  }
  /// In the log's errors, and in windows. The log may have what a window says, too, and for game
  /// masters what servers send.
  std::vector<std::string> newsThatIsBad() const {
    std::vector<std::string> logged;
    for (const auto& line : newLines())
      if (line.m_type == MSG_ERROR && !line.message.empty() &&
          !line.message.starts_with("[サーバ]"))
        logged.push_back(line.message);
    auto all = logged;
    std::ranges::copy_if(tellingWindows(), std::back_inserter(all), [&](const auto& words) {
      return !std::ranges::count(_windows, words) && !std::ranges::count(logged, words) &&
             words != getRString("deed_slow");
    });
    return all;
  }
  void expectOutcome(bool isDone, const char* line) {
    if (line) EXPECT_EQ(timesLogged(line), int(isDone)) << line;
    expectTheServersWord();
    EXPECT_EQ(shown() != _before, isDone);
  }
  /// A fresh log-in would tell nothing else.
  void expectTheServersWord() {
    const std::string now = shown();
    readAnew();
    EXPECT_EQ(now, shown());
  }
  void beLate(bool isMenuOpen) {
    begin();
    server().mishap(asked(), Mishap::Late);
    act();
    const auto isSlow = [this] { return timesLogged("時間がかかっています") == 1; };
    EXPECT_TRUE(until(isSlow, 30)) << "some things are shown before anybody waits";
    if (!deed().isAhead) EXPECT_EQ(shown(), _before) << "nobody knows yet";
    if (!isMenuOpen) UIHierarchyManager::Instance()->AllSubHierarchy();
    server().mishap(asked(), Mishap::None);
    pass(7);
    expectOutcome(true, lateLine());
  }
  const char* lateLine() const { return deed().told ? deed().told : deed().toldLate; }

  size_t _lines = 0;  // that were there before, in the log of this player
  Ref<Player> _player;
  std::vector<std::string> _windows;
  std::string _before;
};

TEST_P(LateAnswers, comeOnTime) {
  begin();
  act();
  pass(7);
  expectOutcome(true, deed().told);
}

TEST_P(LateAnswers, areRefusals) {
  if (deed().isNeverRefused) GTEST_SKIP();
  begin();
  server().mishap(asked(), Mishap::Refused);
  act();
  pass(7);
  if (deed().toldRefused) EXPECT_EQ(timesLogged(deed().toldRefused), 1);
  expectOutcome(deed().toldAnyway, deed().toldAnyway ? deed().toldAnyway : deed().told);
}

/// The player reads that the server takes its time, and goes on.
TEST_P(LateAnswers, comeLate) { beLate(/*isMenuOpen=*/true); }
TEST_P(LateAnswers, comeLateToWhoHasClosedTheMenu) { beLate(/*isMenuOpen=*/false); }

/// In the end nobody waits any more, and nothing is claimed.
TEST_P(LateAnswers, neverCome) {
  begin();
  server().mishap(asked(), Mishap::Silence);
  act();
  pass(80);
  if (lateLine()) EXPECT_EQ(timesLogged(lateLine()), 0);
  expectOutcome(deed().isAhead, nullptr);
}

/// Who hears nothing does it once more. What costs again isn't even asked for.
TEST_P(LateAnswers, comeToWhoAsksTwice) {
  if (deed().isOnce) GTEST_SKIP();
  begin();
  server().mishap(asked(), Mishap::Late);
  server().takeHeard();
  act();
  UIHierarchyManager::Instance()->AllSubHierarchy();
  frames(10);
  openMenu();
  const bool isAllTapped = act(/*isAgain=*/true);
  pass(5);  // some things are shown before it is asked for
  if (deed().id.speech == kOneAtATime) {
    EXPECT_EQ(std::ranges::count(server().takeHeard(), asked()), 1);
    EXPECT_GE(timesLogged("前の結果を待っています"), 1) << "at each tap";
    const std::string_view last = deed().taps.back();
    EXPECT_FALSE(isAllTapped && (last == "yes" || last == "はい")) << "nobody is asked before that";
  }
  server().mishap(asked(), Mishap::None);
  pass(10);
  expectTheServersWord();
}

struct HeldAnswers : LateAnswers {};

/// The player reads it, in the log or in a window.
TEST_P(HeldAnswers, areRefusalsThatAreRead) {
  if (deed().isNeverRefused) GTEST_SKIP();
  begin();
  server().mishap(asked(), Mishap::Refused);
  act();
  pass(7);
  EXPECT_EQ(newsThatIsBad().size(), 1) << testing::PrintToString(newsThatIsBad());
}

/// The same for who has left the menu, and hears of it late.
TEST_P(HeldAnswers, areLateRefusalsThatAreRead) {
  if (deed().isNeverRefused) GTEST_SKIP();
  begin();
  server().mishap(asked(), Mishap::Late);
  act();
  UIHierarchyManager::Instance()->AllSubHierarchy();
  server().mishap(asked(), Mishap::Refused);
  pass(7);
  EXPECT_EQ(newsThatIsBad().size(), 1) << testing::PrintToString(newsThatIsBad());
}

/// The server has done it at once, and goes on talking; its answer alone takes its time. Whoever
/// opens the menu again meanwhile isn't invited to do it twice.
TEST_P(HeldAnswers, areForWhatIsDoneAlready) {
  begin();
  server().mishap(asked(), Mishap::Held);
  act();
  UIHierarchyManager::Instance()->AllSubHierarchy();
  frames(10);
  if (!deed().isOnce && !deed().isAhead) comeBack();
  server().mishap(asked(), Mishap::None);
  pass(7);
  expectOutcome(true, lateLine());
}

INSTANTIATE_TEST_SUITE_P(WhoEver, HeldAnswers, testing::ValuesIn(allDeeds()),
                         [](const auto& deed) { return deed.param.name; });
INSTANTIATE_TEST_SUITE_P(WhoEver, LateAnswers, testing::ValuesIn(allDeeds()),
                         [](const auto& deed) { return deed.param.name; });

/// None is left out without a reason.
TEST(Deeds, areAllPlayed) {
  std::set<uint16> known;
  for (auto list : kTables) {
    for (const auto& deed : list().played) known.insert(deed.id);
    for (const auto& deed : list().unplayed) known.insert(deed.id);
  }
  for (const auto& [id, name] : gameIds())
    if (isDeed(id)) EXPECT_TRUE(known.contains(id)) << name << " is in no table of deeds";
}

}  // namespace
}  // namespace morva
