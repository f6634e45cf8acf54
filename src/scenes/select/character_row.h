// The characters as they stand side by side, the selected one in the middle.
#pragma once
#include <vector>

#include "characters/vicinage.h"
#include "engine/tween/tween.h"

namespace morva {

class CharacterRow {
 public:
  std::vector<Ref<Vicinage>> figures;  // from the left

  /// Puts new figures there.
  void load();
  int32 count() const { return int32(figures.size()); }
  /// None beyond the ends.
  Ref<Vicinage> at(int32 slot) const;
  /// -1 for nobody.
  int32 slotOf(int32 uuid) const;

  void update();
  void show(bool shown);
  /// All take their places at once.
  void layOut(int32 selected);
  /// They move along.
  void select(int32 selected);
  /// The character at `from` changes places with its neighbour at `to`, and stays in front.
  void carry(int32 from, int32 to);

 private:
  void glide(int32 selected);

  Ref<Tween> _glide;
};

}  // namespace morva
