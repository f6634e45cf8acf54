// The recipes of a craft that the player may see, and what each of them takes.
#pragma once
#include "features/production/crafts.h"
#include "ui/list/requirements.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

class RecipeBook : public Component {
 public:
  void open(int32 craft);
  /// The player wants to make this one, and has all that it takes.
  std::function<void(const RecipeRef&)> taken;

  void nextFilter(int32 step);
  void take();
  void lookAtProduct();
  void toggleFavorite();

  MEMBERS(RecipeBook, Component, _list, _needs, _isEmpty, _caption, _favorite, _hasChoice,
          nextFilter, take, lookAtProduct, toggleFavorite)

 private:
  /// Techniques and materials.
  static std::vector<Requirement> needsOf(const ProductionRecipe& recipe);

  bool isListed(const ProductionRecipe& recipe) const;
  bool isFavorite(int32 recipe) const;
  void choose(const RecipeRef& recipe);
  void show();
  void preview() const;

  Ref<ListScroll> _list, _needs;
  UIEvent<std::string> _caption, _favorite;
  UIEvent<bool> _isEmpty, _hasChoice;

  int32 _craft = SMITH;
  int32 _filter = 0;
  std::vector<RecipeRef> _recipes;
  RecipeRef _chosen;
  std::vector<int32> _favorites;  // by recipe, in the order in which they were marked
};

}  // namespace morva
