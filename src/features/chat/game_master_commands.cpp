// What game masters steer and try out that no single feature has.
#include "ui/game_master_commands.h"

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "engine/settings/preferences.h"
#include "features/chat/notice_chat_log.h"
#include "features/chat/speech.h"
#include "foundation/fill_text.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/platform/attribution.h"
#include "foundation/text.h"
#include "net/requests/group.h"
#include "net/requests/skill.h"
#include "presentation/developer/debug_draw.h"
#include "skills/rules/rule_files.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/master/item.h"
#include "state/script_state.h"
#include "state/sealed_food.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/camera/variable_resolution.h"

namespace morva {
namespace {

using Words = GameMasterCommand::Words;

template <class... Args>
void tell(int32 type, std::string_view text, const Args&... arguments) {
  textLog().SetLog(type, fillText(text, arguments...));
}

// Goes out as an ordinary line of the say channel. The table of channels must keep a row for
// MSG_SAY, since the result of the search is used directly.
void order(const std::string& line) { say(*chatChannel(MSG_SAY), line); }

// ---- To the server

/// What the seal holds back is read anew.
void sealCheck(const Words& words) {
  // Any number but 0 puts the seal on.
  customer().part<MorvaAvatar>().sealFlag = valueOf(words[1]) != 0;
  using enum CHANGE_FLAG;
  // Has everything that depends on the seal read again; the menu of hair and faces, for one,
  // listens for ITEM.
  for (auto change : {ITEM, EQUIP, BUFF, STATUS}) customer().raise(change);
  SendSkillList();  // of those that were held back nothing was kept
}

void setAllStatuses(const Words& words) {
  // One line for each status: "/sall 50" sends "#str 50", "#vit 50" and so on. The word is passed
  // on as typed, without being read as a number here.
  for (const char* status : {"str", "vit", "int", "agi", "dex", "luk"})
    order(fmt::format("#{} {}", status, words[1]));
}

void getSupplements(const Words&) {
  // Two runs of six ids, 19900 to 19905 and 19950 to 19955, so twelve lines go out.
  for (int32 first : {19900, 19950})
    for (int32 id = first; id < first + 6; ++id) order(fmt::format("#getitem {} 30", id));
}

void raiseRelicCap(const Words& words) {
  const int32 cap = valueOf(words[1]);
  // A reference into the configuration: the assignment at the end changes the cap itself, and has
  // to follow the message, which still needs the old value.
  auto& now = featureConfig().relicGlassCap;
  // The cap can only go up; an equal or lower one changes nothing and tells nothing.
  if (cap <= now) return;
  tell(MSG_INFO, "レリックグラスのキャップを変更しました。{0}→{1}", now, cap);
  now = cap;
}

// ---- The client's own

/// Whatever is to be made, its materials are wished for.
void getMaterials(const Words& words) {
  // The number stays in the script state, and the message repeats it as it was stored.
  const int32 times = customer().part<ScriptState>().masterMaterials = valueOf(words[1]);
  tell(MSG_ERROR, "getmaterial = {0}", times);
}

void hideNames(const Words&) {
  auto& hides = featureConfig().is_plyer_name_delete;
  // Turns the setting over: 1 becomes 0, and whatever else it was becomes 1.
  hides = hides != 1;
}

void becomeMonster(const Words& words) { Player::Instance()->SetMagicalModel(valueOf(words[1])); }
void showScriptValues(const Words&) { debugDraw().SwitchDrawScriptVal(); }

void sealFood(const Words& words) {
  auto& seals = featureConfig().isUseSealFoodAndFertilizer;
  // "/sealfood 1" seals and any other second word opens. Without a second word, or with more than
  // one, the setting stays and is only told.
  if (words.size() == 2) seals = words[1] == "1";
  tell(MSG_GUILD, seals == 1 ? "新規エサ・肥料　封印" : "新規エサ・肥料　開放");
}

void showSealedFood(const Words&) {
  tell(MSG_GUILD, "-----新規エサ・肥料封印リスト----");
  for (int32 id : sealedFoodAndFertilizer()) tell(MSG_GUILD, "{0} {1}", id, GetItemData(id)->name);
  tell(MSG_GUILD, "--------------------------");
}

void listChatEvents(const Words&) {
  const auto& events = featureConfig().chatEventWordsNew;
  // Tells either that there are no words or the heading for the lines below.
  tell(MSG_ERROR,
       events.empty() ? "キーワードが１つも設定されていません" : "チャットバフイベントキーワード:");
  for (const auto& phrases : events)
    for (const auto& phrase : phrases)
      tell(MSG_ERROR, "「{0}」,", fmt::format("{}", fmt::join(phrase, "」「")));
}

// 0, 1 and 2 stand for the front, the side and the back, in the order of the texts. Any other
// number, such as 3, is stored as -1 and brings back the usual rule.
void strikeFrom(const Words& words) {
  constexpr const char* kSides[] = {"バックスタブ常時正面", "バックスタブ常時側面",
                                    "バックスタブ常時背面"};
  const int32 side = valueOf(words[1]);
  const bool isSide = side >= 0 && side < int32(std::size(kSides));
  tell(MSG_INFO, isSide ? kSides[side] : "バックスタブ通常状態");
  Player::Instance()->m_debugBackStabType = isSide ? side : -1;
}

void forgetLoginBonus(const Words&) {
  preferences().set("LOGIN_BONUS", 0);
  tell(MSG_INFO, "ログインボーナスの最終ログイン時間を削除しました");
}

void trackEvent(const Words&) {
  AttributionManager::SendEvent("debug_event", {{"debug", "event"}});
}

void setResolution(const Words& words) {
  constexpr float kFinest = 2;
  const auto scale = parseFloat(words[1]);
  // Above 0 and up to 2: "1.5" is set up, while "0", "2.5" or a word that is no number changes
  // nothing.
  if (scale && *scale > 0 && *scale <= kFinest) VariableResolution::Instance()->Setup(*scale);
}

// Reads four words behind the command, which is why its row in the table asks for at least five.
void addHeight(const Words& words) {
  AreaManager::Instance()->addScriptHeight(safeParseInt(words[1]), safeParseInt(words[2]),
                                           safeParseInt(words[3]), safeParseInt(words[4]));
}
void removeHeight(const Words& words) {
  AreaManager::Instance()->ground.removeScriptHeight(safeParseInt(words[1]));
}

/// Costs and delays that are being balanced, in place of those that the game brings.
void tryRulesOfSkills(const Words&) { setDebugSkillDataAsync("setting.zip", "setting.bin"); }

// ---- With others

/// Out of the room to chat in, as before leaving the game.
void leaveRoom(const Words& words) {
  const int32 kind = valueOf(words[1]);
  if (kind != 0 && kind != 1)
    return tell(MSG_ERROR, "不正数値入力{0}", fmt::format("{}", fmt::join(words, " ")));
  if (InCombatPlayer())
    tell(MSG_ERROR, getRString("cant_logout_when_fight"));
  else if (customer().part<ChatRoom>().isIn())
    LeaveGroup(Player::Instance()->whileAlive()).showsItself();
}

/// By its second word.
void steerNotices(const Words& words) {
  // With the notices switched off the command is silent, even without a second word.
  if (featureConfig().isUseNoticeChatLog != 1) return;
  const std::string what = words.size() > 1 ? words[1] : "";
  // Fetching again makes sense only when the notices come from the server.
  if (what == "con" && featureConfig().isUseNoticeChatLogFromServer != 1) return;
  // Has to come before the telling: tellNoticesOfTheDay returns at once while today is stored as
  // told. "r" stops after this, so the notices wait for the next time they are asked for.
  if (what == "r" || what == "d" || what == "con") forgetNoticesOfTheDay();
  if (what == "d" || what == "con") tellNoticesOfTheDay(Player::Instance()->whileAlive());
  if (what == "con") tell(MSG_SYSTEM, "nclog :サーバ再取得");
  if (what == "r") tell(MSG_SYSTEM, "nclog :お知らせチャットログのタイムスタンプを初期化");
  if (what == "s") {
    // The command, "s" and five numbers: "/nclog s 2017 10 3 14 30" makes 7 words.
    constexpr size_t kWithDate = 7;
    const bool isReset = words.size() == 3 && valueOf(words[2]) == 0;
    if (words.size() == kWithDate)
      tell(MSG_SYSTEM, "nclog :現在日付を{0}/{1}/{2}/{3}:{4}に設定", valueOf(words[2]),
           valueOf(words[3]), valueOf(words[4]), valueOf(words[5]), valueOf(words[6]));
    else
      tell(MSG_SYSTEM, isReset ? "nclog :現在日付を初期化" : "nclog :パラメータが不正です");
  }
  // The command alone lists what it can do; an unknown second word gets no answer.
  if (what.empty())
    for (const char* line :
         {"nclogコマンド一覧", "d :お知らせ描画", "r :タイムスタンプを初期化", "s :現在日付を設定",
          "　ex) s 2017 10 3 14 30", "s 0:現在日付を初期化", "con :サーバから再取得"})
      tell(MSG_SYSTEM, line);
}

// ---- The table

const auto commands = gameMasterCommands({
    {"#sealcheck", 2, 2, sealCheck},
    {"#setRelicSize", 2, kAnyWords, raiseRelicCap, "値が不正です。@{1}"},
    {"/sall", 2, 2, setAllStatuses},
    {"/getsupp", 1, kAnyWords, getSupplements},
    {"/getmaterial", 2, 2, getMaterials, "不正な値です"},
    {"/name", 1, kAnyWords, hideNames},
    {"/magical", 2, 2, becomeMonster},
    {"/scval", 1, kAnyWords, showScriptValues},
    {"/sealfood", 1, kAnyWords, sealFood},
    {"/showsealfood", 1, kAnyWords, showSealedFood},
    {"/chatbuff", 1, kAnyWords, listChatEvents},
    {"/backstab", 2, kAnyWords, strikeFrom, "SYSTEM    : backstab ERROR"},
    {"/dlskill", 1, kAnyWords, tryRulesOfSkills},
    {"/clearloginbonus", 1, kAnyWords, forgetLoginBonus},
    {"/aftest", 1, kAnyWords, trackEvent},
    {"/reso", 2, 2, setResolution},
    {"/sch", 5, kAnyWords, addHeight},
    {"/rsh", 2, kAnyWords, removeHeight},
    {"/shortcut ", 2, 2, leaveRoom, kBadNumber},
    {"/nclog", 1, kAnyWords, steerNotices, "SYSTEM    :  ERROR"},
});

}  // namespace
}  // namespace morva
