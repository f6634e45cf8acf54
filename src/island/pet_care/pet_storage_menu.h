// Sends pets of the island into the storage, and fetches those that are there: onto the island or,
// from within a pet's house, into that house.
#pragma once
#include "net/deed.h"
#include "net/packets/pet.h"
#include "ui/list/list_scroll.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

struct StragePetListStatus;

class PetStorageMenu : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override;

  void showChoice();
  void showStored();
  void showFree();
  void back();
  void turn(int32 step);
  /// The same once more turns the order around.
  void sort(int32 by);
  Task<> deposit(bool withTicket);
  Task<> pickUp();

  MEMBERS(PetStorageMenu, UIHierarchyMenu, _known, _panels, _title, _counts, _page, _stored, _free,
          _details, _name, _values, _skill, _money, _isNobodyFree, _deposit, _ticket, _pickUp,
          _sortings, showChoice, showStored, showFree, back, turn, sort, deposit, pickUp)

 protected:
  void onStep() override;

 private:
  enum Panel { CHOICE, STORED, FREE };
  enum Order { BY_NUMBER, BY_LEVEL };
  void show(Panel panel);
  void refresh();
  void listStored();
  Task<> load();
  Task<> tapStored(int32 pet);
  /// Nothing can be touched until the server has answered.
  Task<> settle(Deed<bool> request);
  void tapFree(int32 pet);
  /// The one that is chosen. Without one, only dashes.
  void describe();
  int32 chosen() const { return _chosen ? _chosen->status.uuid : 0; }
  std::vector<StragePetListStatus> sorted() const;

  Ref<OpacityGroup> _known;
  std::vector<Ref<OpacityGroup>> _panels;
  UIEvent<std::string> _title;
  std::vector<Ref<Label>> _counts;  // stored, and on the island
  UIEvent<std::string> _page;
  Ref<ListScroll> _stored, _free;
  Ref<OpacityGroup> _details;
  UIEvent<std::string> _name;
  std::vector<Ref<Label>> _values;  // as PetGrowth::values() tells them
  UIEvent<std::string> _skill, _money;
  UIEvent<bool> _isNobodyFree;
  Ref<ButtonExpansion> _deposit, _ticket, _pickUp;
  std::vector<Ref<ButtonExpansion>> _sortings;  // by Order

  Panel _panel = CHOICE;
  std::optional<PetBaseIslandStatusPacket> _chosen;
  bool _hasValues = true;   // of a stored one the list tells less
  size_t _storedCount = 0;  // that the panel shows
  int32 _pageNumber = 0;
  Order _order = BY_NUMBER;
  bool _isDescending = false;
};

}  // namespace morva
