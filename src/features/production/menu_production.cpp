// What the player can make, and where: the crafts, a bench for each kind, and the book of recipes.
#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "features/production/combination_bench.h"
#include "features/production/production_bench.h"
#include "features/production/recipe_book.h"
#include "foundation/localized_text.h"
#include "state/news.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

// Leads the player through four screens, one shown at a time. A craft picked from the list opens
// either the bench for recipes or the one for combining. From the former the book can be opened,
// and a recipe taken there comes back to the bench. _craft remembers the choice, so the book and
// the refilled bench stay with the same craft.
class MenuProduction : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    _book->taken = [this](const RecipeRef& recipe) { makeByRecipe(recipe); };
    // Levels and progress are read from the status, so the list is refreshed when that changes.
    onChange(CHANGE_FLAG::STATUS).add(_listening, [this] { _crafts->refresh(); });
    show(CRAFTS);
    return UIHierarchyMenu::InitializeAsync();
  }

  void goBack() {
    if (_screen == CRAFTS) return Destory();
    // Leaving the book without a recipe opens an empty bench: what lay there before is taken off.
    if (_screen == RECIPES) return makeByRecipe(nullptr);
    show(CRAFTS);
  }
  void openRecipes() {
    _book->open(_craft);
    show(RECIPES);
  }

  MEMBERS(MenuProduction, UIHierarchyMenu, _screens, _crafts, _bench, _combination, _book, goBack,
          openRecipes)

 private:
  // These are indices into _screens, so both must keep the same order.
  enum Screen : int32 { CRAFTS, BENCH, RECIPES, COMBINATION };

  void show(Screen screen) {
    _screen = screen;
    for (size_t one = 0; one < _screens.size(); ++one) _screens[one]->show(one == size_t(screen));
    if (screen == CRAFTS) showCrafts();
  }

  void showCrafts() {
    // Neither bench keeps its materials once the player is back at the list.
    _bench->clear(), _combination->clear();
    // The combining crafts show no level. For the others a value of 1234 shows as level 12 with a
    // progress of 0.34.
    const auto hasLevel = [](int32 craft) { return craft < kRecipeCrafts; };
    // iota leaves out its upper end, hence the + 1 to include COMBINED_ADDITION.
    _crafts->show(std::views::iota(int32(SMITH), COMBINED_ADDITION + 1),
                  {column(craftName), column([=](int32 craft) {
                     return hasLevel(craft) ? craftLevelText(craft) : "";
                   }),
                   column([](int32 craft) { return float(craftValue(craft) % 100) / 100; }),
                   column(hasLevel)},
                  bind(this, &MenuProduction::choose));
  }

  void choose(int32 craft) {
    _craft = craft;
    if (craft < kRecipeCrafts) return makeByRecipe(nullptr);
    _combination->open(craft);
    show(COMBINATION);
  }

  void makeByRecipe(const RecipeRef& recipe) {
    _bench->open(_craft, recipe);
    show(BENCH);
  }

  std::vector<Ref<OpacityGroup>> _screens;  // by Screen
  Ref<ListScroll> _crafts;
  Ref<ProductionBench> _bench;
  Ref<CombinationBench> _combination;
  Ref<RecipeBook> _book;
  Screen _screen = CRAFTS;
  int32 _craft = SMITH;
};

bool produce() {
  // Outside the game scene nothing opens and nothing is said.
  if (NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME) return true;
  const bool fights = InCombat() || Player::Instance()->battle.target != -1;
  // The area is tested first, so a player who fights in a wrong area reads only about the area.
  const char* refusal = !AreaManager::Instance()->isNormalField() ? "product_area_error"_text
                        : fights                                  ? "product_battle_error"_text
                                                                  : nullptr;
  if (refusal)
    textLog().say(MSG_ERROR, refusal);
  else
    MenuCreater::CreateMenuAsync("UI_Menu_Production");
  return true;
}

const auto inMenus = menuRows({{.id = 11,
                                .list = CHARACTER_LIST,
                                .label = "product_production"_text,
                                .places = MenuRow::GAME,
                                .act = produce}});

}  // namespace
}  // namespace morva
