// Materials that the player lays out, and what can be made of them.
#pragma once
#include "features/production/crafts.h"
#include "ui/list/list_scroll.h"
#include "ui/undisturbed.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

class ProductionBench : public Component {
 public:
  /// An empty one, or one with the materials of a recipe.
  void open(int32 craft, const RecipeRef& recipe = nullptr);
  void clear() { _slots = {}; }

  void produce() { produceAsync(); }

  MEMBERS(ProductionBench, Component, _slotList, _craftName, _level, _progress, _product,
          _difficulty, _produce, produce)

 private:
  struct Slot {
    ItemRef item;  // may be none
    int32 count = 0;
  };

  void put(size_t place, const ItemRef& item, int32 count);
  void choose(size_t place);
  void listen();
  void followBag();
  void show();

  /// None when the materials make nothing.
  RecipeRef recipe() const;
  /// What a strengthening is for.
  const Item* equipment() const;
  /// 0 when only one can be made at a time.
  int32 mostAtOnce(const ProductionRecipe& made) const;
  Task<> produceAsync();

  Ref<ListScroll> _slotList;
  UIEvent<std::string> _craftName, _level, _product, _difficulty;
  UIEvent<float> _progress;
  Ref<ButtonExpansion> _produce;

  int32 _craft = SMITH;
  std::array<Slot, 4> _slots;
  std::optional<Undisturbed> _laying;  // while materials lie there, but for the work itself
};

/// A craft's level, as menus show it: the highest one is marked.
std::string craftLevelText(int32 craft);

}  // namespace morva
