#include "hud/menu_categories.h"

#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "engine/app/application.h"
#include "features/friend_block/block.h"
#include "features/logout/change.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "island/farm/harvest.h"
#include "island/land/island_area_manager.h"
#include "island/pet_care/pet_menu.h"
#include "island/settings/window_island_setting.h"
#include "island/things/island_layout.h"
#include "island/visit/enter.h"
#include "island/visit/window_island_move.h"
#include "script/quest/quest_manager.h"
#include "state/account_ban.h"
#include "state/account_client_data.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/island.h"
#include "state/settings/feature_config.h"
#include "state/web_checks.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/web/open_page.h"
#include "ui/windows/ask.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

using namespace NativeConnection;
using Condition = MenuCategory::Condition;

// ---- Who may choose them

template <ISLAND_SCENE... places>
bool isAt() {
  return ((islandScene() == places) || ...);
}

constexpr Condition kBehindTutorial{[] { return !isTutorialMenuMode(); },
                                    "button_error_tutorial_split"_text, true};
constexpr Condition kMember{[] { return !customer().part<Guild>().members.empty(); }};
constexpr Condition kOnOwnIsland{isAt<ISLAND_SCENE_EDIT>};
constexpr Condition kOnOwnIslandOpenToo{isAt<ISLAND_SCENE_EDIT, ISLAND_SCENE_MYINVIT>};
constexpr Condition kVisitor{isAt<ISLAND_SCENE_INVIT>};
constexpr Condition kOutdoors{[] {
  const auto area = IslandAreaManager::Instance();
  return !area || !area->isInHouse();
}};
constexpr Condition kRelicGlass{[] {
                                  constexpr int32 kMissions = 168;
                                  const auto player = Player::Instance();
                                  return player && player->missionsCleared > kMissions;
                                },
                                "button_error_relic"_text, true};

// ---- What they do

bool produce() {
  if (!isAt<ISLAND_SCENE_GAME>()) return true;
  const bool fights = InCombat() || Player::Instance()->battle.target != -1;
  const char* refusal = !AreaManager::Instance()->isNormalField() ? "product_area_error"_text
                        : fights                                  ? "product_battle_error"_text
                                                                  : nullptr;
  refusal ? textLog().say(MSG_ERROR, refusal) : openMenu("UI_Menu_Production");
  return true;
}

bool talkInGroup() {
  const bool isFree = mayTrade();
  isFree ? openMenu("UI_Menu_GroupChat") : textLog().say(MSG_ERROR, "ban_mes"_text);
  return isFree;
}

bool readNotices() {
  WebViewUtil::OpenNewsAsync(GetNoticeUrl());
  return true;
}

/// The server's copy replaces what the player has changed since.
Task<> readShortcutsAnew() {
  const auto player = Player::Instance();
  if (!co_await agrees("read_shortcut_dialog"_text, player->object(), "read_shortcut"_text))
    co_return;
  customer().part<ClientDataBinary>() = {};
  auto shortcuts = ShortCutManager::Instance();
  const bool isRead = co_await shortcuts->LoadServerShortCutDataAsync(shortcuts->whileAlive());
  leaveNote(isRead ? "read_shortcut_dialog_success"_text : "read_shortcut_dialog_failed"_text,
            "read_shortcut"_text);
}
bool readShortcuts() {
  readShortcutsAnew();
  return true;
}

template <bool isExchange>
bool openLoginBonus() {
  WebViewUtil::OpenLoginBonusMenuAsync(isExchange, MenuWebView::ViewMode::OneButtonAndTextReturn,
                                       {});
  return true;
}

bool goToTitle() {
  ChangeSceneWithFade(eScene::Title);
  return true;
}

bool quit() {
  application().quit();
  return true;
}

/// The islands have servers of their own. Who fights, is about to or has fallen stays.
Task<> askForIsland() {
  if (InCombatPlayer() || chosenMonster() || !Player::Instance()->isAlive())
    co_return textLog().say(MSG_ERROR, "cant_use_inbattle"_text);
  if (co_await agrees("menu_to_island"_text, Player::Instance()->object(), "desc_island"_text))
    goToIslands();
}

Task<> goToOwnIsland() {
  auto player = Player::Instance();
  const auto block = InputBlock::raise();
  if (!co_await ownIslandLogin(LOGIN_MODE_EDIT, player->whileAlive()))
    leaveNote("island_move_miss"_text);
}
void chooseIsland() { CreateWindow<WindowIslandMove>({.From = WindowIslandMove::Island}); }
void changeIsland() { CreateWindow<WindowIslandSetting>({}); }

void openHarvest() { CreateWindow<WindowIslandHarvestMenu>({}); }

Task<> blockIslandOwner() {
  const auto player = Player::Instance();
  const int32 owner = customer().part<IslandState>().owner.avatar;
  co_await registerPlayer(owner, player->object(), player->whileAlive());
}

template <auto go>
bool leaveFor() {
  go();
  return true;
}

// By their numbers
constexpr MenuCategory kCategories[] = {
    {"charcter"_text, "ui_tex_icon_menulist_1"},
    {"item"_text, "ui_tex_icon_menulist_2", "UI_Menu_PossessionItemList"},
    {"map"_text},
    {"old_log"_text},
    {"community"_text, "ui_tex_icon_menulist_5", {}, {}, &kBehindTutorial},
    {"setting"_text, "ui_tex_icon_menulist_6"},
    {"logout"_text, "ui_tex_icon_menulist_7"},
    {"status"_text, {}, "UI_Menu_CharacterStatus"},
    {"job"_text, {}, "UI_Menu_CharacterJob"},
    {"item_equip"_text, {}, "UI_Menu_CharacterEquip"},
    {"quest_menu"_text, {}, "UI_Menu_MissionAndQuestList"},  // 10
    {"product_production"_text, {}, {}, produce},
    {"pet_order"_text, {}, "UI_Menu_PetInstructions"},
    {"party"_text, {}, "UI_Menu_PartySetting"},
    {"guild"_text, {}, "UI_Menu_GuildSetting", {}, &kMember},
    {"friend"_text, {}, "UI_Menu_FriendListSetting"},
    {"group_title"_text, {}, {}, talkInGroup},
    {"post"_text, {}, "UI_Menu_MailPost"},
    {"fixed_phrase"_text, {}, "UI_Menu_FixedPhrase"},
    {"quest_target"_text, {}, "UI_Menu_VicinagePlayerTarget"},
    {"system"_text, {}, "UI_Menu_SystemSetting"},  // 20
    {"black_list"_text, {}, "UI_Menu_BlackListSetting"},
    {"filter"_text, {}, "UI_Menu_ChatFilterSetting"},
    {"short_cut"_text, {}, "UI_Menu_ShortCutSetting", {}, &kBehindTutorial},
    {"to_island"_text, {}, {}, leaveFor<goToIslands>, &kBehindTutorial},
    {"to_title"_text, {}, {}, goToTitle},
    {"end_aply"_text, {}, {}, quit},
    {"island_menu_obj"_text,
     "ui_tex_icon_menulist_8",
     "UI_Menu_IslandPossessionObjectList",
     {},
     &kOnOwnIsland},
    {"map"_text},
    {"island_menu_set"_text, "ui_tex_icon_menulist_12"},
    {"island_fishing"_text, "ui_tex_icon_menulist_13", "UI_Menu_IslandFishing"},  // 30
    {"island_menu_moveend"_text, "ui_tex_icon_menulist_9"},
    {"island_sub_name"_text, {}, {}, leaveFor<changeIsland>, &kOnOwnIslandOpenToo},
    {"island_pet_storage_smoll"_text, {}, "UI_Menu_IslandPetStorageMenu", {}, &kOnOwnIsland},
    {"harvest_menu_btn_str"_text, {}, {}, leaveFor<openHarvest>, &kOnOwnIsland},
    {"island_add_blacklist"_text, {}, {}, leaveFor<blockIslandOwner>, &kVisitor},
    {"island_sub_another"_text, {}, "UI_Menu_IslandLoginSelect", {}, &kOutdoors},
    {"islandmovemenu_myisland"_text, {}, {}, leaveFor<goToOwnIsland>},
    {"island_sub_others"_text, {}, {}, leaveFor<chooseIsland>},
    {"island_sub_game"_text, {}, {}, leaveFor<goToField>},
    {"island_sub_login"_text, {}, {}, leaveFor<goToIslands>},  // 40
    {"island_sub_title"_text, {}, {}, goToTitle},
    {"end_aply"_text, {}, {}, quit},
    {"to_island"_text, "ui_tex_icon_menulist_10", {}, leaveFor<askForIsland>, &kBehindTutorial},
    {"menu_button_information"_text, {}, {}, readNotices},
    {"login_bonus"_text, {}, {}, openLoginBonus<false>},
    {"mascot_string"_text, {}, "UI_Menu_Mascot"},
    {"ranking_string"_text, {}, "UI_Menu_ChannelRaidRanking"},
    {"hair_and_face"_text, {}, "UI_Menu_HairAndFacePreview"},
    {"familiar_ai_string"_text, {}, "UI_Menu_FamiliarInstructions"},
    {"transform_item_menu"_text, {}, "UI_Menu_Trans"},  // 50
    {"login_bonus_exchanges"_text, {}, {}, openLoginBonus<true>},
    {"copyright"_text, {}, "UI_Menu_Copyright"},
    {"relic_glass"_text, {}, "UI_Menu_RelicGlass", {}, &kRelicGlass},
    {"guild_scout"_text, {}, "UI_Menu_GuildIntroduction"},
    {"change_server"_text, {}, {}, changeServer},
    {"change_character"_text, {}, {}, changeCharacter},
    {"island_pet_feed"_text, {}, {}, openFeeding, &kOnOwnIsland},
    {"read_shortcut"_text, {}, {}, readShortcuts, &kBehindTutorial},
    {"chara_profile"_text, {}, "UI_Menu_MyProfile"},
    {"online_status"_text, {}, "UI_Menu_OnlineStatus"},  // 60
    {"dressup_preset"_text, {}, "UI_Menu_Dressup"},
};
static_assert(std::size(kCategories) == 62);

// ---- Where they stand

enum Places : uint8 { GAME = 1, EDIT = 2, VISIT = 4, OPEN = 8, ISLAND = 14, ALL = 15 };

/// In the order in which each list shows them.
constexpr struct Entry {
  int32 list, category;
  uint8 places = ALL;                        // bits of Places
  int32 FeatureConfig::* feature = nullptr;  // that has to be on
} kEntries[] = {
    {MAIN_LIST, 0},
    {MAIN_LIST, 1},
    {MAIN_LIST, 4},
    {MAIN_LIST, 43, GAME},
    {MAIN_LIST, 5},
    {MAIN_LIST, 6, GAME},

    {ISLAND_LIST, 27, EDIT | OPEN},
    {ISLAND_LIST, 29, ISLAND},
    {ISLAND_LIST, 30, ISLAND},
    {ISLAND_LIST, 31, ISLAND},

    {0, 7},
    {0, 8},
    {0, 9},
    {0, 61},
    {0, 10},
    {0, 11, GAME},
    {0, 12, GAME},
    {0, 46},
    {0, 48},
    {0, 49},
    {0, 50, GAME},
    {0, 53, GAME},

    {4, 44},
    {4, 45},
    {4, 51, ALL, &FeatureConfig::isUseLoginBonusExchanges},
    {4, 13},
    {4, 14},
    {4, 15},
    {4, 16},
    {4, 17},
    {4, 18},
    {4, 19},
    {4, 47, GAME, &FeatureConfig::isChannelRaidRanking},
    {4, 54, GAME},
    {4, 59, ALL, &FeatureConfig::isUseCharaProfile},
    {4, 60, GAME, &FeatureConfig::isUseOnlineStatus},

    {5, 20},
    {5, 21},
    {5, 22},
    {5, 23, GAME | VISIT | OPEN},
    {5, 58, GAME | VISIT | OPEN},
    {5, 52, GAME},

    {6, 24},
    {6, 55},
    {6, 56},
    {6, 25},
    {6, 26},

    {29, 32, ISLAND},
    {29, 33, ISLAND},
    {29, 34, ISLAND},
    {29, 35, ISLAND},
    {29, 57, ISLAND},

    {31, 36, ISLAND},
    {31, 37, ISLAND},
    {31, 38, ISLAND},
    {31, 39, ISLAND},
    {31, 40, ISLAND},
    {31, 41, ISLAND},
    {31, 42, ISLAND},
};

}  // namespace

void openMenu(const char* name) { MenuCreater::CreateMenuAsync(name); }

bool openGuildMenu() {
  const bool isMember = kMember.holds();
  isMember ? openMenu("UI_Menu_GuildSetting") : textLog().say(MSG_ERROR, "independents_guild"_text);
  return isMember;
}

const MenuCategory* menuCategory(int32 id) {
  return id >= 0 && size_t(id) < std::size(kCategories) ? &kCategories[id] : nullptr;
}

std::vector<int32> defaultMenuList(int32 list) {
  // The field's main list is that of the ordinary menu, whichever is asked for.
  if (list == ISLAND_LIST && islandScene() == ISLAND_SCENE_GAME) list = MAIN_LIST;
  std::vector<int32> ids;
  for (const auto& entry : kEntries)
    if (entry.list == list && entry.places >> islandScene() & 1 &&
        (!entry.feature || featureConfig().*entry.feature == 1))
      ids.push_back(entry.category);
  return ids;
}

bool IsValidCategory(int32 id, bool useLog) {
  const auto* category = menuCategory(id);
  if (!category || !category->only || category->only->holds()) return true;
  if (useLog && category->only->refusal) textLog().say(MSG_ERROR, category->only->refusal);
  return false;
}

bool chooseMenuCategory(int32 id) {
  const auto& category = *menuCategory(id);
  if (category.menu) {
    IslandLayout::save();  // what the server takes and gives there goes by the bag that it knows
    openMenu(category.menu);
  }
  return !category.act || category.act();
}

std::string menuCategoryName(int32 id) {
  const auto& category = *menuCategory(id);
  if (IsValidCategory(id, false)) return getRString(category.label);
  if (category.only->isMystery) return getRString("question_mark"_text);
  return AddTextColorTag(getRString(category.label), COLOR_GRAY);
}

}  // namespace morva
