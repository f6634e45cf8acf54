// Slots for pages of the bar itself, and for functions that the game has elsewhere too.
#include "battle/monster_manager.h"
#include "bridge/account/auth_morva_lumo.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/log.h"
#include "features/friend_status/online_status.h"
#include "features/party_lottery/party_lottery_menu.h"
#include "features/pet/pet_manager.h"
#include "foundation/lifetimes.h"
#include "foundation/scene_controller.h"
#include "hud/shop.h"
#include "hud/shortcuts/functions.h"
#include "hud/shortcuts/screenshot.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "island/things/island_tools.h"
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

void turnTo(Slot slot) {
  auto shortcuts = ShortCutManager::Instance();
  const int32 page = shortcuts->UsuallyShortCutPage();
  shortcuts->SetUsuallyShortCutPage(slot.Id == NEXT       ? page + 1
                                    : slot.Id == PREVIOUS ? page - 1
                                                          : slot.Id - FIRST + 1);
}

SlotKind::Caption nameOfPage(Slot slot) {
  return {slot.Id == NEXT       ? "+ 1"
          : slot.Id == PREVIOUS ? "- 1"
                                : std::to_string(slot.Id - FIRST + 1)};
}

SlotKind::Words describePage(Slot slot) {
  if (slot.Id == NEXT)
    return {getRString("sc_page_change"_text), getRString("sc_page_change_order"_text)};
  if (slot.Id == PREVIOUS)
    return {getRString("sc_page_change_back"_text), getRString("sc_page_change_back_info"_text)};
  const int32 page = slot.Id - FIRST + 1;
  return {getRString("sc_move_page"_text, page), getRString("sc_move_page_info"_text, page)};
}

Slots offersPages() {
  Slots slots;
  for (int32 id = 0; id < FIRST + ShortCutSaveData::USUALLY_PAGE_MAX; ++id)
    slots.push_back({TYPE_PAGE_CHANGE, id, 0});
  return slots;
}

// ---- Pets

/// On the island they have other things to do.
template <void (PetManager::*deed)()>
void tellPets() {
  if (auto pets = PetManager::Instance()) std::invoke(deed, *pets);
}

constexpr Function kPetRows[] = {
    {0,
     "pet_on_off",
     {},
     "shortcut_pet_summon"_text,
     "shortcut_pet_summon_info"_text,
     {},
     tellPets<&PetManager::requestSummon>},
    {1,
     "pet_kirikae",
     {},
     "shortcut_pet_summon_next"_text,
     "shortcut_pet_summon_next_info"_text,
     {},
     tellPets<&PetManager::requestNextSummon>},
    {2,
     "pet_meirei",
     {},
     "shortcut_pet_summon_instruct"_text,
     "shortcut_pet_summon_instruct_info"_text,
     {},
     tellPets<&PetManager::requestInstruct>},
};
constexpr Functions kPetFunctions{TYPE_PET, "pet_on_off", kPetRows};

// ---- Other players

void openGroupChat() {
  if (hasAnyBan())
    textLog().say(MSG_ERROR, "ban_mes"_text);
  else
    openMenu("UI_Menu_GroupChat");
}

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

constexpr Function kStatusRows[] = {
    {0,
     "online_status_shortcut_none",
     "online_status_shortcut_none"_text,
     "online_status_none"_text,
     "open_online_status_none_info"_text,
     {},
     [] { chooseOnlineStatus(0); }},
    {1,
     "online_status_shortcut_party",
     "online_status_shortcut_party"_text,
     "online_status_party"_text,
     "open_online_status_party_info"_text,
     {},
     [] { chooseOnlineStatus(1); }},
    {2,
     "online_status_shortcut_busy",
     "online_status_shortcut_busy"_text,
     "online_status_busy"_text,
     "open_online_status_busy_info"_text,
     {},
     [] { chooseOnlineStatus(2); }},
    {3,
     "online_status_shortcut_away",
     "online_status_shortcut_away"_text,
     "online_status_away"_text,
     "open_online_status_away_info"_text,
     {},
     [] { chooseOnlineStatus(3); }},
    {4,
     "online_status_shortcut_guild",
     "online_status_shortcut_guild"_text,
     "online_status_guild"_text,
     "open_online_status_guild_info"_text,
     {},
     [] { chooseOnlineStatus(4); }},
    {5,
     "online_status_shortcut_group",
     "online_status_shortcut_group"_text,
     "online_status_group"_text,
     "open_online_status_group_info"_text,
     {},
     [] { chooseOnlineStatus(5); }},
    {6,
     "online_status_shortcut_coop",
     "online_status_shortcut_coop"_text,
     "online_status_coop"_text,
     "open_online_status_coop_info"_text,
     {},
     [] { chooseOnlineStatus(6); }},
    {7,
     "online_status_shortcut_friend",
     "online_status_shortcut_friend"_text,
     "online_status_friend"_text,
     "open_online_status_friend_info"_text,
     {},
     [] { chooseOnlineStatus(7); }},
    {8,
     "online_status_shortcut_order",
     "online_status_shortcut_lineup"_text,
     "online_status_shortcut_lineup"_text,
     "open_online_status_lineup_info"_text,
     {},
     chooseNextOnlineStatus},
};
constexpr Functions kStatusFunctions{TYPE_ONLINE_STATUS, "online_status_shortcut_none",
                                     kStatusRows};

// ---- The system

PerLogin<bool> offersLotteries;

constexpr int32 kProduction = 11, kToIsland = 43;  // rows of the list of menus
constexpr int32 kDash = 13;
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
constexpr Functions kSystemFunctions{TYPE_SYSTEM, "41", kSystemRows};

/// Of the dash what its skill says.
SlotKind::Words describeSystem(Slot slot) {
  auto words = kindOf<kSystemFunctions>({}).describe(slot);
  const auto skill = slot.Id == kDash ? SkillManager::getDBSkill(SKILL_DASH) : std::nullopt;
  if (skill) words.comment = skill->m_skillComment();
  return words;
}

// ---- Tools of the island's builder

constexpr Function kToolRows[] = {
    {1, "island_1", "island_t_put"_text, {}, {}, {}, IslandTools::put},
    {4, "island_1", "island_t_picup"_text, {}, {}, {}, IslandTools::pickUp},
    {12, "island_1", "island_item_change"_text, {}, {}, {}, IslandTools::look},
    {15, "island_1", "island_t_all_picup"_text, {}, {}, {}, IslandTools::pickUpAll},
    {16, "island_1", "island_t_save_put"_text, {}, {}, {}, IslandTools::saveLayout},
    {17, "island_1", "island_t_read_put"_text, {}, {}, {}, IslandTools::loadLayout},
};
constexpr Functions kTools{TYPE_ISLAND_TOOL, "island_1", kToolRows};

}  // namespace

Task<> askWhatIsOffered(CancelToken token) {
  *offersLotteries = false;
  if (!isGameMasterName(Player::Instance()->m_name)) co_return;
  try {
    *offersLotteries = co_await StreamerCheckAsync(AuthMorvaLumo::QuilmarID(), token);
  } catch (const std::exception& error) {
    logWarning("nobody tells who may hold lotteries: {}", error.what());
  }
}

const SlotKind kPages{"sc_page_change"_text,
                      [](Slot slot) { return icon(slot.Id == PREVIOUS ? "kiri4" : "kiri0"); },
                      nameOfPage,
                      turnTo,
                      [](Slot) { return true; },
                      describePage,
                      offersPages};
const SlotKind kPets = kindOf<kPetFunctions>("shortcut_pet"_text);
const SlotKind kCommunity = kindOf<kCommunityFunctions>("community"_text);
const SlotKind kSystem = [] {
  auto kind = kindOf<kSystemFunctions>("shortcut_system"_text);
  kind.describe = describeSystem;
  return kind;
}();
const SlotKind kOnlineStatus = kindOf<kStatusFunctions>("online_status_menu"_text);
const SlotKind kIslandTools = kindOf<kTools>("island"_text);

}  // namespace morva
