// Whatever becomes of an answer by which things, money or membership move, the player hears what
// came of it once, and what the game shows is what the server has.
#include "engine/drive/driver.h"
#include "net/packets/billing.h"
#include "net/packets/friend.h"
#include "net/packets/production.h"
#include "net/packets/strengthen.h"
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
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

using sample::Mishap;

struct Deed {
  const char *name, *character, *menu;
  std::vector<const char*> taps;
  uint16 message;
  const char* told;                  // what the log says once it is done
  const char* toldAnyway = nullptr;  // of a refusal that changes something all the same
};
void PrintTo(const Deed& deed, std::ostream* out) { *out << deed.name; }

const Deed kDeeds[] = {
    {"usesAPremiumItem",
     "Tobin",
     "UI_Menu_PossessionItemList",
     {"プレミアム", "バッグ拡張券", "使う", "plus", "使う", "はい"},
     PI_BillingWithdraw,
     "バッグ拡張券を使"},
    {"throwsAway",
     "Tobin",
     "UI_Menu_PossessionItemList",
     {"収集", "ひかり苔", "捨てる", "はい"},
     PI_ItemDispose,
     "を捨てた"},
    {"locks",
     "Tobin",
     "UI_Menu_PossessionItemList",
     {"収集", "ひかり苔", "lock"},
     PI_ItemLock,
     "ロックしました"},
    {"takesAGift",
     "Tobin",
     "UI_Menu_MailPost",
     {"森のおみやげ", "open", "take", "yes"},
     PI_MailAssent,
     "<やくそう> ×5を手に入れた"},
    {"befriends",
     "Tobin",
     "UI_Menu_MailPost",
     {"手紙：Dina", "open", "accept", "yes"},
     PI_MailAssent,
     "とフレンドになりました。",
     "受け取れませんでした。"},  // and the invitation goes
    {"deletesAMail",
     "Tobin",
     "UI_Menu_MailPost",
     {"ようこそ", "remove", "yes"},
     PI_MailErase,
     "手紙を削除しました。"},
    {"opensARoom",
     "Tobin",
     "UI_Menu_GroupChat",
     {"create", "yes"},
     PI_GroupCreateNew,
     "に入りました。",
     "に入りました。"},  // this world opens it all the same
    {"brews",
     "Mira",
     "UI_Menu_Production",
     {"錬金", "レシピ", "やくそう", "素材を並べる", "作る", "決定"},
     PI_Production2,
     "個作りました"},
    {"strengthens",
     "Mira",
     "UI_Menu_Production",
     {"装備合成 星の強化", "星を強くする装備を選ぶ", "☆しなる腕 Lv1", "☆しなる腕 Lv1",
      "素材にする装備を選ぶ", "☆しなる腕 Lv1", "☆しなる腕 Lv1", "合成する", "はい"},
     PI_EquipStrengthen,
     "強くなりました"},
    {"stores",
     "Tobin",
     "UI_Menu_StorageMenu",
     {"倉庫A", "倉庫A", "toDeposit", "赤いポーション", "deposit", "enter"},
     PI_StrageDeposit,
     nullptr},
    {"storesInTheList",
     "Tobin",
     "UI_Menu_StorageMenu2",
     {"赤いポーション", "move", "enter"},
     PI_NewStrageDeposit,
     "預けました"},
};

/// What there is to see of what the player has, and where they belong.
std::string known() {
  std::vector<std::string> all;
  for (const auto& item : customer().part<ItemBag>().items())
    all.push_back(fmt::format("bag {} {} {}", item.id, item.GetNum(), item.flag));
  for (const auto& item : customer().part<PremiumBox>().items)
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

enum class Answer { OnTime, Late, Silent, Refused };

struct LateAnswers : InGame, testing::WithParamInterface<Deed> {
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
  /// All that a log-in would tell, and what menus ask for.
  static void readAnew() {
    for (auto id : {PI_ItemList, PI_StatusList, PI_BillingList, PI_MailTitleList, PI_FriendList,
                    PI_GroupInfoNew})
      send(id);
    send(StrageItemListPacket{0});
    if (!customer().part<Storage>().all.empty()) result(RequestAllStoredItems({}));
    frames(20);
  }
  static int timesLogged(const char* text, size_t from) {
    int times = 0;
    for (const auto& line : textLog().GetLogList() | std::views::drop(from))
      times += line.message.find(text) != line.message.npos;
    return times;
  }

  void live(Answer answer) {
    const auto& [name, character, menu, taps, message, told, toldAnyway] = GetParam();
    open(menu, character);
    ASSERT_TRUE(until(isFree, 20));
    readAnew();
    const std::string before = known();
    const size_t lines = textLog().GetLogList().size();
    constexpr Mishap kMishaps[] = {Mishap::None, Mishap::Late, Mishap::Silence, Mishap::Refused};
    world.willow.mishap(message, kMishaps[int(answer)]);
    for (const char* what : taps) tap(what);
    frames(2);
    EXPECT_TRUE(until(isFree, 40)) << "the player can go on";
    if (answer == Answer::Late) {
      EXPECT_EQ(known(), before);
      world.willow.mishap(message, Mishap::None);
    }
    frames(200);
    const bool isDone = answer == Answer::OnTime || answer == Answer::Late ||
                        (answer == Answer::Refused && toldAnyway);
    const char* line = answer == Answer::Refused && toldAnyway ? toldAnyway : told;
    if (line) EXPECT_EQ(timesLogged(line, lines), int(isDone));
    const std::string shown = known();
    EXPECT_EQ(shown != before, isDone);
    readAnew();
    EXPECT_EQ(shown, known());
  }
};

/// Who hears nothing does it once more.
TEST_P(LateAnswers, comeLateToWhoAsksTwice) {
  const auto& [name, character, menu, taps, message, told, isOverAnyway] = GetParam();
  open(menu, character);
  ASSERT_TRUE(until(isFree, 20));
  readAnew();
  world.willow.mishap(message, Mishap::Late);
  for (int i = 0; i < 2; ++i) {
    for (const char* what : taps) tap(what);
    frames(2);
    EXPECT_TRUE(until(isFree, 40));
    UIHierarchyManager::Instance()->AllSubHierarchy();
    frames(10);
    result(MenuCreater::CreateMenuAsync(menu));
    EXPECT_TRUE(until(isFree, 40));
  }
  world.willow.mishap(message, Mishap::None);
  frames(300);
  const std::string shown = known();
  readAnew();
  EXPECT_EQ(shown, known());
}

TEST_P(LateAnswers, comeOnTime) { live(Answer::OnTime); }
TEST_P(LateAnswers, comeLate) { live(Answer::Late); }
TEST_P(LateAnswers, neverCome) { live(Answer::Silent); }
TEST_P(LateAnswers, areRefusals) { live(Answer::Refused); }

INSTANTIATE_TEST_SUITE_P(WhoEver, LateAnswers, testing::ValuesIn(kDeeds),
                         [](const auto& deed) { return deed.param.name; });

}  // namespace
}  // namespace morva
