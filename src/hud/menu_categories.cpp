/*
 * Defines the rows that lead to other lists or belong to no feature, and carries out what any row
 * stands for. IsValidCategory() tests a row's condition, chooseMenuCategory() opens its menu or
 * runs its action, and menuCategoryName() words it. Choosing doesn't test the condition again, so
 * a caller has to ask IsValidCategory() first.
 */
#include "hud/menu_categories.h"

#include "engine/app/application.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "hud/island_side.h"
#include "script/quest/behind_tutorial.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/web_checks.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/web/open_page.h"

namespace morva {
namespace {

// The result goes back through chooseMenuCategory(), where true means that the choice was carried
// out.
bool readNotices() {
  WebViewUtil::OpenNewsAsync(GetNoticeUrl());
  return true;
}

// A row's action takes no arguments, so the template makes two plain functions of one: rows 45 and
// 51 differ only in this flag.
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

// Those that lead to other lists, and what is no feature's
const auto inMenus = menuRows({
    {.id = CHARACTER_LIST,
     .list = MAIN_LIST,
     .label = "charcter"_text,
     .icon = "ui_tex_icon_menulist_1"},
    {.id = COMMUNITY_LIST,
     .list = MAIN_LIST,
     .label = "community"_text,
     .only = &kBehindTutorial,
     .icon = "ui_tex_icon_menulist_5"},
    {.id = SETTING_LIST,
     .list = MAIN_LIST,
     .label = "setting"_text,
     .icon = "ui_tex_icon_menulist_6"},
    {.id = LOGOUT_LIST,
     .list = MAIN_LIST,
     .label = "logout"_text,
     .places = MenuRow::GAME,
     .icon = "ui_tex_icon_menulist_7"},
    {.id = ISLAND_SETTING_LIST,
     .list = ISLAND_LIST,
     .label = "island_menu_set"_text,
     .places = MenuRow::ISLAND,
     .icon = "ui_tex_icon_menulist_12"},
    {.id = ISLAND_MOVE_LIST,
     .list = ISLAND_LIST,
     .label = "island_menu_moveend"_text,
     .places = MenuRow::ISLAND,
     .icon = "ui_tex_icon_menulist_9"},
    {.id = 44,
     .list = COMMUNITY_LIST,
     .label = "menu_button_information"_text,
     .act = readNotices,
     .above = "party"_text},
    {.id = 45,
     .list = COMMUNITY_LIST,
     .label = "login_bonus"_text,
     .act = openLoginBonus<false>,
     .above = "party"_text},
    {.id = 51,
     .list = COMMUNITY_LIST,
     .label = "login_bonus_exchanges"_text,
     .feature = &FeatureConfig::isUseLoginBonusExchanges,
     .act = openLoginBonus<true>,
     .above = "party"_text},
    {.id = 25, .list = LOGOUT_LIST, .label = "to_title"_text, .act = goToTitle},
    {.id = 26, .list = LOGOUT_LIST, .label = "end_aply"_text, .act = quit},
});

}  // namespace

void openMenu(const char* name) { MenuCreater::CreateMenuAsync(name); }

bool openGuildMenu() {
  // An empty list of members stands for being in no guild.
  const bool isMember = !customer().part<Guild>().members.empty();
  isMember ? openMenu("UI_Menu_GuildSetting") : textLog().say(MSG_ERROR, "independents_guild"_text);
  return isMember;
}

bool IsValidCategory(int32 id, bool useLog) {
  const auto* category = menuRow(id);
  // An unknown id and a row without a condition both count as valid; only a condition that doesn't
  // hold refuses.
  if (!category || !category->only || category->only->holds()) return true;
  if (useLog) textLog().say(MSG_ERROR, category->only->refusal);
  return false;
}

bool chooseMenuCategory(int32 id) {
  // The id must be that of a known row, for the pointer is followed unchecked, unlike in
  // IsValidCategory().
  const auto& category = *menuRow(id);
  if (category.menu) {
    islandSide().save();  // what the server takes and gives there goes by the bag that it knows
    openMenu(category.menu);
  }
  // A row without an action counts as done. One with both a menu and an action gets both, the menu
  // first.
  return !category.act || category.act();
}

std::string menuCategoryName(int32 id) {
  const auto& category = *menuRow(id);
  // Asked without the log, or drawing a list would write a refusal for each closed row. Past this
  // line the row surely has a condition, which the next one relies on.
  if (IsValidCategory(id, false)) return getRString(category.label);
  if (category.only->isMystery) return getRString("question_mark"_text);
  return AddTextColorTag(getRString(category.label), COLOR_GRAY);
}

}  // namespace morva
