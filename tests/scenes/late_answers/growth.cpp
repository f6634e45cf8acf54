// What players do for their own growth and looks.
#include "net/packets/growth.h"

#include "characters/profile.h"
#include "net/packets/buff.h"
#include "net/packets/faith.h"
#include "net/packets/preset.h"
#include "net/packets/profile.h"
#include "net/requests/profile.h"
#include "net/requests/zuridodur.h"
#include "state/faith.h"
#include "state/preset.h"
#include "state/skill.h"
#include "state/zuridodur.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

// The rows on special statuses, arucristas and faith start from this menu as well, and go on by
// "toGrowth" or "toFaith".
constexpr const char* kStatus = "UI_Menu_CharacterStatus";

// Prints the six values in a fixed order, so one point spent changes one number of the text. They
// come from the player's status as the client holds it, without asking the server.
std::string strengths() {
  const auto& now = customer().part<PlayerStatus>().status;
  return fmt::format("strengths {} {} {} {} {} {}", now.bStr, now.bInt, now.bVit, now.bAgi,
                     now.bDex, now.bLuk);
}
// Gives a single number, so a deed shows here only if it changes totalExtra().
std::string growth() { return fmt::format("extra {}", customer().part<Zuridodur>().totalExtra()); }
// One line for each arucrista on the page that page() returns. Destroying one or taking it out
// removes its line, while dyeing changes the second number: "crystal 9 1" becomes "crystal 9 2".
// An empty page gives an empty text.
std::string board() {
  std::string all;
  for (const auto& [item, color] : customer().part<Zuridodur>().page().arucrista)
    all += fmt::format("crystal {} {}\n", item, color);
  return all;
}
// Two rows share this text: serving another god changes the first number, and borrowing a power
// changes the list of skills after it. Inside, faith means the state and not this function.
std::string faith() {
  const auto& faith = customer().part<Faith>();
  return fmt::format("faith {} {}", faith.nowFaithId(), fmt::join(faith.skills(), " "));
}
// Only skill 7006 is asked about, and an invalid skill counts as resting. Other skills that are
// switched off leave the text as it is.
std::string devotion() { return isInvalidPassiveSkill(7006) ? "resting" : "at work"; }
// Looks at one piece of clothing only, part 1 of setting 0. Both entries must exist before this is
// called, and changes to other parts don't show.
std::string clothes() {
  return fmt::format("dress {}", customer().part<ClothesPresets>().settings.at(0).parts.at(1).uuid);
}
/// No store holds it.
std::string card() {
  // Asks the server on each call and takes the answer from there, which is why the row of the card
  // needs no readAnew. When no card comes back the text is "card -1", so a failed request still
  // gives something to compare.
  const auto card = OnIsland::result(RequestCharaProfileAppend(customer().loginAvatarUuid, {}));
  return fmt::format("card {}", card ? card->config : -1);
}
// Asks for the presets of the player's own avatar, from which clothes() then reads. It only sends
// and doesn't wait for the answer.
void readClothes() { send(DressupPresetImportPacket{customer().loginAvatarUuid}); }

}  // namespace

// Destroying and taking out both tap crystal0, so the page must hold an arucrista there when
// either of them starts, and dyeing needs one at crystal1. Destroying is paired with
// PI_ArucristaAttach, while taking out has PI_ArucristaExtract. The four rows that work on
// Zuridodur read it anew by its own request, and the clothes have readClothes. An id under
// unplayed has no row and carries the reason instead.
PlayedDeeds deedsOfGrowth() {
  return {.played =
              {
                  {.name = "spendsStatusPoints",
                   .id = PI_StatusAllocation,
                   .character = "Mira",
                   .menu = kStatus,
                   .taps = {"more", "spend", "はい"},
                   .toldLate = "ステータス：完了しました",
                   .shows = strengths},
                  {.name = "spendsPointsOnSpecialStatuses",
                   .id = PI_ExtraStatusAllocation,
                   .character = "Mira",
                   .menu = kStatus,
                   .taps = {"toGrowth", "next", "next", "more", "spendExtra", "はい"},
                   .toldLate = "特殊ステータス：完了しました",
                   .shows = growth,
                   .readAnew = RequestZuridodurStatus},
                  {.name = "destroysAnArucrista",
                   .id = PI_ArucristaAttach,
                   .character = "Mira",
                   .menu = kStatus,
                   .taps = {"toGrowth", "crystal0", "crystal0", "destroy", "はい"},
                   .toldLate = "アルクリスタをこわしました",
                   .shows = board,
                   .readAnew = RequestZuridodurStatus},
                  {.name = "takesAnArucristaOut",
                   .id = PI_ArucristaExtract,
                   .character = "Mira",
                   .menu = kStatus,
                   .taps = {"toGrowth", "crystal0", "crystal0", "extract", "大きな抽出器",
                            "大きな抽出器", "はい"},
                   .told = "アルクリスタを取り出しました",
                   .shows = board,
                   .readAnew = RequestZuridodurStatus},
                  {.name = "dyesAnArucrista",
                   .id = PI_ArucristaChange,
                   .character = "Mira",
                   .menu = kStatus,
                   .taps = {"toGrowth", "crystal1", "crystal1", "change", "赤のしずく",
                            "赤のしずく", "はい"},
                   .told = "アルクリスタの色を変えました",
                   .shows = board,
                   .readAnew = RequestZuridodurStatus},
                  {.name = "servesAnotherGod",
                   .id = PI_ChangeFaith,
                   .character = "Mira",
                   .menu = kStatus,
                   .taps = {"toFaith", "change", "火の神", "火の神"},
                   .toldLate = "を信仰し始めました",
                   .shows = faith},
                  {.name = "borrowsAGodsPower",
                   .id = PI_ChangeFaithSkill,
                   .character = "Mira",
                   .menu = kStatus,
                   .taps = {"toFaith", "スロット1", "火種：攻撃が少し強くなる",
                            "火種：攻撃が少し強くなる"},
                   .toldLate = "神の力：完了しました",
                   .shows = faith},
                  {.name = "letsASkillRest",
                   .id = PI_SuspensionPassiveSkill,
                   .character = "Mira",
                   .menu = "UI_Menu_CharacterJob",
                   .taps = {"信心", "use"},
                   .told = "信心：オフ",
                   .shows = devotion},
                  {.name = "plansClothes",
                   .id = PI_DressupExportPreset,
                   .character = "Mira",
                   .menu = "UI_Menu_Dressup",
                   .taps = {"set1", "part1", "海辺の衣", "海辺の衣"},
                   .toldLate = "着せ替え：完了しました",
                   .shows = clothes,
                   .readAnew = readClothes},
                  {.name = "hidesAPartOfTheCard",
                   .id = PI_UpdateCharaProfileConfig,
                   .character = "Mira",
                   .menu = "UI_Menu_MyProfile",
                   .taps = {"toHidden", "text", "save"},
                   .toldLate = "プロフィールカード：完了しました",
                   .shows = card},
              },
          .unplayed = {{PI_UpdateCharaProfileResult, "the answer to changes of the card"}}};
}

}  // namespace morva
