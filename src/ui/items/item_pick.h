// How players choose from a list of items: the first tap on a row marks it and tells what it is, a
// second one takes it.
#pragma once
#include <vector>

#include "engine/object/kept.h"
#include "state/item.h"

namespace morva {

class SceneObject;

class ItemPick {
 public:
  /// True when it was chosen already.
  bool tap(const ItemRef& item);
  void set(ItemRef item) { _chosen = std::move(item); }
  /// The list has been made anew: the same one stays chosen, if it is still there.
  void follow(const std::vector<ItemRef>& items);

  const ItemRef& chosen() const { return _chosen; }
  explicit operator bool() const { return bool(_chosen); }
  bool isChosen(const ItemRef& item) const;

  /// What it is, or that nothing is chosen.
  std::string comment() const;
  /// Opens the window that tells all of it.
  void explain(Ref<SceneObject> owner) const;

 private:
  ItemRef _chosen;
};

}  // namespace morva
