// What players do with letters and quests.
#include "net/packets/mail.h"
#include "net/packets/script.h"
#include "state/customer.h"
#include "state/mission.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

// One line for each quest, since known() lists none: a quest given up shows as a missing line,
// which is how the deed proves that it changed something.
std::string quests() {
  std::string all;
  // The order of the list is kept, not sorted, so the same quests in another order would count as
  // a change.
  for (const auto& quest : customer().part<Missions>().list.array)
    all += fmt::format("quest {}\n", quest.id);
  return all;
}

}  // namespace

// None of these sets isOnIsland, so each begins by entering as Tobin, and mishaps are set on
// world.willow. Where toldAnyway is given, a refusal must log that line once and still change what
// is shown, because the invitation leaves the mailbox: expectOutcome() is then called with true. A
// tap that starts with "=" is typed, so "=For you" enters the body of the letter.
PlayedDeeds deedsBetweenPeople() {
  return {.played = {
              {.name = "takesAGift",
               .id = PI_MailAssent,
               .character = "Tobin",
               .menu = "UI_Menu_MailPost",
               .taps = {"森のおみやげ", "open", "take", "yes"},
               .told = "<やくそう> ×5を手に入れた"},
              {.name = "befriends",
               .id = PI_MailAssent,
               .character = "Tobin",
               .menu = "UI_Menu_MailPost",
               .taps = {"手紙：Dina", "open", "accept", "yes"},
               .told = "とフレンドになりました。",
               .toldAnyway = "うまくいきませんでした。"},  // and the invitation goes
              {.name = "deletesAMail",
               .id = PI_MailErase,
               .character = "Tobin",
               .menu = "UI_Menu_MailPost",
               .taps = {"ようこそ", "remove", "yes"},
               .told = "手紙を削除しました。"},
              {.name = "refusesAFriend",
               .id = PI_MailOpposition,
               .character = "Tobin",
               .menu = "UI_Menu_MailPost",
               .taps = {"手紙：Dina", "open", "refuse", "yes"},
               .told = "フレンド申請を断りました。",
               .toldAnyway = "フレンド申請を断りました。"},  // the invitation goes all the same
              {.name = "sendsAGift",
               .id = PI_MailWrite,
               .character = "Tobin",
               .menu = "UI_Menu_MailPost",
               .taps = {"write", "choosesReceiver", "friends", "Ada", "body", "=For you",
                        "choosesItem", "赤いポーション", "attach", "plus", "enter", "send", "yes"},
               .told = "送りました。"},
              {.name = "givesAQuestUp",
               .id = PI_QuestGiveup,
               .character = "Tobin",
               .menu = "UI_Menu_MissionAndQuestList",
               .taps = {"畑を守れ", "giveUp", "yes"},
               .toldLate = "完了しました",
               .shows = quests},
          }};
}

}  // namespace morva
