// Slots for pages of the bar itself, and for functions that the game has elsewhere too.
#include "battle/monster_manager.h"
#include "bridge/account/account_data.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/log.h"
#include "features/party_lottery/party_lottery_menu.h"
#include "foundation/lifetimes.h"
#include "foundation/scene_controller.h"
#include "hud/shop.h"
#include "hud/shortcuts/functions.h"
#include "hud/shortcuts/screenshot.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "script/quest/menu_mission_and_quest_list.h"
#include "skills/rules/book.h"
#include "state/account_ban.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "state/web_checks.h"
#include "text/game_master_name.h"
#include "ui/log/text_log.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

using Slot = SlotKind::Slot;
using Slots = std::vector<ShortCutSaveDataUnit>;

// ---- Pages

enum Pages : int32 { NEXT, PREVIOUS, FIRST };  // and on to the last one

// Ids from FIRST on name a page directly: FIRST is 2, so id 2 goes to page 1 and id 5 to page 4.
// The other two count from the present page. No range is checked here: PREVIOUS on page 1 asks for
// page 0, and SetUsuallyShortCutPage() has to deal with that.
void turnTo(Slot slot) {
  auto shortcuts = ShortCutManager::Instance();
  const int32 page = shortcuts->UsuallyShortCutPage();
  shortcuts->SetUsuallyShortCutPage(slot.Id == NEXT       ? page + 1
                                    : slot.Id == PREVIOUS ? page - 1
                                                          : slot.Id - FIRST + 1);
}

// Shows the step for the relative slots and the page's number for the others, by the same sum as
// turnTo().
SlotKind::Caption nameOfPage(Slot slot) {
  return {slot.Id == NEXT       ? "+ 1"
          : slot.Id == PREVIOUS ? "- 1"
                                : std::to_string(slot.Id - FIRST + 1)};
}

SlotKind::Words describePage(Slot slot) {
  if (slot.Id == NEXT)
    return {getRString("sc_page_change_next"_text), getRString("sc_page_change_order"_text)};
  if (slot.Id == PREVIOUS)
    return {getRString("sc_page_change_back"_text), getRString("sc_page_change_back_info"_text)};
  // From here on the id is known to be FIRST or more, so the page is at least 1.
  const int32 page = slot.Id - FIRST + 1;
  return {getRString("sc_move_page"_text, page), getRString("sc_move_page_info"_text, page)};
}

Slots offersPages() {
  Slots slots;
  // The bound counts the two relative entries too. With 5 pages the ids run from 0 to 6, and 2 to
  // 6 are pages 1 to 5. Slots keep these ids, so another entry before FIRST would make existing
  // slots turn to other pages.
  for (int32 id = 0; id < FIRST + ShortCutSaveData::USUALLY_PAGE_MAX; ++id)
    slots.push_back({TYPE_PAGE_CHANGE, id, 0});
  return slots;
}

// ---- Other players

void openGroupChat() {
  // Any ban at all closes the chat to the player, who gets a message in the log instead of the
  // menu.
  if (hasAnyBan())
    textLog().say(MSG_ERROR, "ban_mes"_text);
  else
    openMenu("UI_Menu_GroupChat");
}

// Each row either names a menu to open or brings a function to call. Group chat needs the
// function, because the ban has to be checked before its menu opens.
constexpr Function kCommunityRows[] = {
    {0, "104", "han_party"_text, "party_list"_text, "open_party_list"_text, "UI_Menu_PartySetting"},
    {1,
     "105",
     "guild"_text,
     "guild_menu"_text,
     "open_guild_menu"_text,
     {},
     [] { openGuildMenu(); }},
    {2, "106", "han_friend_list"_text, "friend_list"_text, "open_friend_menu"_text,
     "UI_Menu_FriendListSetting"},
    {3, "107", "group"_text, "group_menu"_text, "open_group_menu"_text, {}, openGroupChat},
    {4, "108", "post"_text, "post"_text, "open_post"_text, "UI_Menu_MailPost"},
    {5, "109", "han_target"_text, "target_list"_text, "open_target_menu"_text,
     "UI_Menu_VicinagePlayerTarget"},
    {6, "162", "online_status"_text, "online_status"_text, "open_online_status"_text,
     "UI_Menu_OnlineStatus"},
};
constexpr Functions kCommunityFunctions{TYPE_COMMUNITY, "110", kCommunityRows};

// ---- The system

PerLogin<bool> offersLotteries;

// These are places in the list of menus and have nothing to do with the ids of the rows below.
// They must change along with that list.
constexpr int32 kProduction = 11, kToIsland = 43;  // rows of the list of menus
// Named because describeSystem() has to recognise this row among the others.
constexpr int32 kDash = 13;
// The rows with kSwitch have no caption text; they bring a second function that tells their state.
// For the party switch that state is the opposite of drawPartyOnly, so it is true while the others
// are drawn too. The last function of a row, where there is one, tells whether the row is offered.
constexpr const char *kSwitch = nullptr, *kNoMenu = nullptr;

// In the order in which they are offered
constexpr Function kSystemRows[] = {
    {0, "system_0", "format_system_menu_screen_shot"_text, "shortcut_system_screenshot_a"_text,
     "shortcut_system_screenshot_a_detail"_text, kNoMenu, takeScreenshot},
    {6, "system_0", "format_system_menu_screen_shot_b"_text, "shortcut_system_screenshot_b"_text,
     "shortcut_system_screenshot_b_detail"_text, kNoMenu, takeScreenshotOfWorld},
    {1, "101", "to_island"_text, "to_island"_text, "stall_move_island"_text, kNoMenu,
     [] { chooseMenuCategory(kToIsland); }},
    {2, "11", "item_equip"_text, "equip_menu"_text, "open_equip_menu"_text,
     "UI_Menu_CharacterEquip"},
    {3, "102", "quest_menu"_text, "quest_board"_text, "open_quest_board"_text,
     "UI_Menu_MissionAndQuestList"},
    {4, "103", "product_production"_text, "product_menu"_text, "open_production_menu"_text, kNoMenu,
     [] { chooseMenuCategory(kProduction); }},
    {5, "148", "han_shortcut"_text, "shortcut_menu"_text, "open_shortcut_menu"_text,
     "UI_Menu_ShortCutSetting"},
    {7, "148", "system"_text, "system_setting"_text, "system_setting_detail"_text,
     "UI_Menu_SystemSetting"},
    {8, "148", "black_list_han"_text, "black_list"_text, "black_list_detail"_text,
     "UI_Menu_BlackListSetting"},
    {9, "148", "filter_han"_text, "filter_setting"_text, "filter_setting_detail"_text,
     "UI_Menu_ChatFilterSetting"},
    {10, "08", "item"_text, "item_menu"_text, "item_menu_detail"_text,
     "UI_Menu_PossessionItemList"},
    {11, "158", kSwitch, "auto_attack_on_off"_text, "auto_attack_on_off_detail"_text, kNoMenu,
     [] { Player::Instance()->changeAutoAttack(); },
     [] { return Player::Instance()->battle.isAutomatic; }},
    {12, "159", kSwitch, "party_only_on_off"_text, "party_only_on_off_detail"_text, kNoMenu,
     [] { VicinageManager::Instance()->changeDrawPartyOnly(); },
     [] { return !VicinageManager::Instance()->drawPartyOnly; }},
    {kDash, "7358", "dash"_text, "dash_system"_text, "dash_system_detail"_text, kNoMenu,
     [] { Player::Instance()->useDash(); }},
    {14, "160", kSwitch, "camera_auto_follow_shortcut"_text, "camera_auto_follow_info"_text,
     kNoMenu, [] { fieldCamera().changeFollowCamera(); },
     [] { return fieldCamera().getFollowCamera(); }},
    {15, "162", "shortcut_status"_text, "shortcut_status_menu"_text,
     "shortcut_status_menu_info"_text, "UI_Menu_CharacterStatus"},
    {16, "163", "shortcut_shop"_text, "shortcut_shop_menu"_text, "shortcut_shop_menu_info"_text,
     kNoMenu, [] { goToShop(); }},
    {18,
     "online_status_party",
     "shortcut_party_lottery_shortcut_icon"_text,
     "shortcut_party_lottery"_text,
     "shortcut_party_lottery_text"_text,
     kNoMenu,
     openPartyLottery,
     {},
     [] { return *offersLotteries; }},
    {19,
     "41",
     "guild_quest_han"_text,
     "guild_quest"_text,
     "open_guild_quest_board"_text,
     kNoMenu,
     openGuildQuests,
     {},
     [] { return featureConfig().isUseGuildQuestAuto == 1; }},
};
// A slot finds its row by the id and not by its place: id 6 stands second in the list. Rows can
// therefore be moved freely, but giving one another id would change what existing slots do.
constexpr Functions kSystemFunctions{TYPE_SYSTEM, "41", kSystemRows};

/// Of the dash what its skill says.
SlotKind::Words describeSystem(Slot slot) {
  // Starts from the words of the table, through a kind built afresh. The one from systemKind()
  // wouldn't do, as its describe is this very function and would call itself without end. The
  // title given here doesn't matter, since only describe is used.
  auto words = kindOf<kSystemFunctions>({}).describe(slot);
  // The skill is looked up for the dash alone. If it isn't found, the comment from the table
  // stays.
  const auto skill = slot.Id == kDash ? SkillManager::getDBSkill(SKILL_DASH) : std::nullopt;
  if (skill) words.comment = skill->m_skillComment();
  return words;
}

// Everything but the description comes from the table, so a new row needs no change here.
SlotKind systemKind() {
  auto kind = kindOf<kSystemFunctions>("shortcut_system"_text);
  kind.describe = describeSystem;
  return kind;
}

// Pages are put together by hand, because their number depends on USUALLY_PAGE_MAX and their ids
// carry the page, which a fixed table of rows can't express. The other two kinds come from their
// tables. All this runs while static objects are set up, before there is a player, so the
// functions are only stored and not called.
const auto inShortcuts = slotKinds({
    {TYPE_PAGE_CHANGE,
     {"sc_page_change"_text,
      [](Slot slot) { return icon(slot.Id == PREVIOUS ? "kiri4" : "kiri0"); }, nameOfPage, turnTo,
      [](Slot) { return true; }, describePage, offersPages}},
    {TYPE_COMMUNITY, kindOf<kCommunityFunctions>("community"_text)},
    {TYPE_SYSTEM, systemKind()},
});

}  // namespace

// Finds out whether the row for party lotteries is offered. The answer starts as false, so the row
// stays hidden while the request is under way, and after one that failed. Player::Instance() has
// to exist by the time this is called.
Task<> askWhatIsOffered(CancelToken token) {
  *offersLotteries = false;
  // Only names of game masters are worth a request; for anyone else the answer stays false.
  if (!isGameMasterName(Player::Instance()->m_name)) co_return;
  try {
    *offersLotteries = co_await StreamerCheckAsync(accountData().QuilmarID, token);
  } catch (const std::exception& error) {
    // The failure ends here and isn't passed to the caller: without an answer the player merely
    // lacks one slot to choose.
    logWarning("nobody tells who may hold lotteries: {}", error.what());
  }
}

}  // namespace morva
