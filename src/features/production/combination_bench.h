// Two pieces of equipment become one: the first gets a brighter star, or that of the other.
#pragma once
#include "features/production/crafts.h"
#include "net/packets/strengthen.h"
#include "ui/list/list_scroll.h"
#include "ui/undisturbed.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

// Works on equipment in named places, where ProductionBench has numbered slots with counts.
class CombinationBench : public Component {
 public:
  void open(int32 craft);
  // Empties the slots without asking for a redraw. MenuProduction calls it on the way back to the
  // list, and open() before it shows the bench again.
  void clear() { _slots = {}; }
  void combine() { combineAsync(); }

  MEMBERS(CombinationBench, Component, _slotList, _craftName, _product, _rate, _combine, combine)

 private:
  // PLACES counts the values before it and gives _slots its size, so a new place must go before
  // it.
  enum Place : int32 { BASE, MATERIAL, SUPPORT, PLACES };

  // MenuProduction sends just the two combining crafts here, so false means COMBINED_STRENGTH.
  bool adds() const { return _craft == COMBINED_ADDITION; }
  std::vector<ItemRef> choices(int32 place) const;
  bool fits(const Item& item, int32 place) const;
  Task<> choose(int32 place);
  void put(int32 place, const ItemRef& item);
  void listen();
  void followBag();
  void show();
  std::string note(int32 place) const;
  int32 rate() const;
  std::string question() const;
  Task<> combineAsync();

  Ref<ListScroll> _slotList;
  UIEvent<std::string> _craftName, _product, _rate;
  Ref<ButtonExpansion> _combine;

  int32 _craft = COMBINED_STRENGTH;
  std::array<ItemRef, PLACES> _slots;
  std::optional<Undisturbed> _laying;
};

}  // namespace morva
