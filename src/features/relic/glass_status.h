// How strong the player would be with the crystal in hand where it is now.
#pragma once
#include "features/relic/glass_board.h"
#include "ui/list/list_scroll.h"

namespace morva {

class GlassStatus : public Component {
 public:
  /// Something has to be in hand.
  void show(const GlassBoard& board);

  MEMBERS(GlassStatus, Component, _name, _values)

 private:
  UIEvent<std::string> _name;
  Ref<ListScroll> _values;
};

}  // namespace morva
