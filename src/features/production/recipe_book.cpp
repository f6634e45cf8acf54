/*
 * Shows the recipes of one craft and lets the player filter, choose, mark and take them. open()
 * loads the recipes and the stored favourites. Filtering, choosing and marking then change the
 * fields first and call show(), which rebuilds the list, the captions and the requirements from
 * them. take() hands the chosen recipe to the taken callback only when needsOf() finds nothing
 * unmet.
 */
#include "features/production/recipe_book.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "characters/preview_head.h"
#include "engine/settings/preferences.h"
#include "features/item/window_item_and_avatar_preview.h"
#include "foundation/json.h"
#include "foundation/localized_text.h"
#include "state/item.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// isListed() relies on this order: from CAN_PRODUCT on, a filter also asks that the requirements
// are met. FILTERS is the count, for the wrap in nextFilter() and the size of the name table.
enum RecipeFilter : int32 { ALL, PRODUCT, STRENGTH, CAN_PRODUCT, CAN_STRENGTH, FAVORITE, FILTERS };
constexpr const char* kFilterNames[FILTERS] = {
    "product_filter_all"_text,          "product_filter_product"_text,
    "product_filter_strength"_text,     "product_filter_can_product"_text,
    "product_filter_can_strength"_text, "product_filter_favorite"_text};

// The same for all characters of this device: {"FavoriteRecipeIdList":[12,40]}
constexpr const char *kFavoriteRecipes = "ProductionFavoRecipe",
                     *kFavoriteIds = "FavoriteRecipeIdList";

std::vector<int32> readFavorites() {
  std::vector<int32> ids;
  const auto stored = parseJson(preferences().get(kFavoriteRecipes, std::string()));
  // A failed parse, or an entry that isn't a list, gives no favourites; elements that aren't
  // numbers are passed over.
  const auto* list = stored ? (*stored)[kFavoriteIds].as<Json::List>() : nullptr;
  if (list)
    for (const auto& one : *list)
      if (const auto* id = one.as<double>()) ids.push_back(toWhole<int32>(*id));
  return ids;
}

void writeFavorites(const std::vector<int32>& ids) {
  // The doubled braces are fmt's escape for single ones. Without any ids the list is written as
  // [].
  preferences().set(kFavoriteRecipes,
                    fmt::format(R"({{"{}":[{}]}})", kFavoriteIds, fmt::join(ids, ",")));
  preferences().save();
}

std::string productName(const ProductionRecipe& recipe) {
  const auto product = GetItemData(recipe.product);
  return product->isKnown ? product->name : "";
}

}  // namespace

void RecipeBook::open(int32 craft) {
  _craft = craft;
  _filter = ALL;
  _chosen = nullptr;
  _favorites = readFavorites();
  // Crafts count from 0 here and from 1 in the recipe data, hence the + 1; needsOf() goes the
  // other way with technic - 1. The level plus kLevelsAbove is the same limit that needsOf()
  // tests.
  _recipes = getProductRecipeList(craft + 1, craftLevel(craft) + kLevelsAbove);
  show();
  _list->toStart();
}

void RecipeBook::nextFilter(int32 step) {
  // FILTERS is added so that a step back doesn't go below zero: from ALL, (0 - 1 + 6) % 6 = 5,
  // which is FAVORITE. This holds for steps down to -FILTERS.
  _filter = (_filter + step + FILTERS) % FILTERS;
  _chosen = nullptr;
  show();
  _list->toStart();
}

std::vector<Requirement> RecipeBook::needsOf(const ProductionRecipe& recipe) {
  std::vector<Requirement> needs;
  // Techniques come before materials, and take() tells only the first unmet requirement, so a
  // lacking level is told before a lacking material.
  for (const auto& [technic, level] : recipe.skills)
    needs.push_back({getRString(craftName(technic - 1)), getRString("product_level", level),
                     craftLevel(technic - 1) + kLevelsAbove >= level,
                     "product_no_skill_level"_text});
  for (const auto& [id, count] : recipe.materials) {
    const auto kind = GetItemData(id);
    // Summed over everything that fits: stacks of 2 and 3 meet a count of 5.
    int32 held = 0;
    for (const auto& item : materialsInBag(id, recipe.isStrengthening)) held += item->getHaveNum();
    needs.push_back({kind->isKnown ? kind->name : getRString("question_mark"),
                     kind->isKnown ? std::to_string(count) : "", held >= count,
                     "product_need_item"_text});
  }
  return needs;
}

bool RecipeBook::isFavorite(int32 recipe) const {
  return std::ranges::find(_favorites, recipe) != _favorites.end();
}

bool RecipeBook::isListed(const ProductionRecipe& recipe) const {
  if (_filter == ALL) return true;
  if (_filter == FAVORITE) return isFavorite(recipe.id);
  const bool wantsStrengthening = _filter == STRENGTH || _filter == CAN_STRENGTH;
  // PRODUCT and STRENGTH end with this test of the kind. CAN_STRENGTH, for instance, goes on to
  // ask that each technique and material is there.
  if (recipe.isStrengthening != wantsStrengthening) return false;
  return _filter < CAN_PRODUCT || std::ranges::all_of(needsOf(recipe), &Requirement::isMet);
}

void RecipeBook::choose(const RecipeRef& recipe) {
  // Choosing the chosen recipe once more opens its preview, whether or not the requirements are
  // met.
  if (_chosen == recipe) return preview();
  _chosen = recipe;
  show();
}

void RecipeBook::show() {
  std::vector<RecipeRef> listed;
  std::ranges::copy_if(_recipes, std::back_inserter(listed),
                       [this](const RecipeRef& recipe) { return isListed(*recipe); });
  _list->show(listed,
              {column([](const RecipeRef& recipe) { return productName(*recipe); }),
               column([this](const RecipeRef& recipe) { return recipe == _chosen; })},
              bind(this, &RecipeBook::choose));
  _isEmpty(listed.empty());
  _caption(getRString(craftName(_craft)) + " " + getRString(kFilterNames[_filter]));
  _favorite(_chosen && isFavorite(_chosen->id) ? "product_favorite_remove"
                                               : "product_favorite_regist");
  _hasChoice(bool(_chosen));
  showRequirements(*_needs, _chosen ? needsOf(*_chosen) : std::vector<Requirement>());
}

void RecipeBook::take() {
  if (!_chosen) return;
  for (const auto& need : needsOf(*_chosen))
    if (!need.isMet) {
      tell(need.refusal, object(), "product_production");
      return;
    }
  // An empty std::function throws when called, so the owner must have set taken before this.
  taken(_chosen);
}

void RecipeBook::lookAtProduct() {
  if (_chosen && std::ranges::all_of(needsOf(*_chosen), &Requirement::isMet) &&
      mayMake(_chosen.get(), nullptr))
    preview();
}

// Needs a chosen recipe, which both callers make sure of. For an unknown product no window opens.
void RecipeBook::preview() const {
  const auto product = GetItemData(_chosen->product);
  if (!product->isKnown) return;
  const auto item = std::make_shared<Item>(product);
  CreateWindow<WindowItemAndAvatarPreview>({.Item = item, .IsShowAvatar = IsPreviewHeadData(*item)},
                                           object());
}

void RecipeBook::toggleFavorite() {
  if (!_chosen) return;
  // std::erase tells how many it removed, and none means that the recipe wasn't marked yet. With
  // [12, 40], toggling 12 leaves [40]; toggling it again gives [40, 12].
  const bool isAdded = std::erase(_favorites, _chosen->id) == 0;
  if (isAdded) _favorites.push_back(_chosen->id);
  textLog().say(MSG_INFO,
                isAdded ? "product_favorite_regist_log"_text : "product_favorite_remove_log"_text,
                productName(*_chosen));
  writeFavorites(_favorites);
  // The recipe has just left the list that is shown, so the choice goes too. This must follow the
  // log line, which still reads _chosen.
  if (!isAdded && _filter == FAVORITE) _chosen = nullptr;
  show();
}

}  // namespace morva
