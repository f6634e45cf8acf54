// What the player can do with the pet in its house, and who else could live there.
#pragma once
#include "island/pet_care/falling_food.h"
#include "island/pet_care/pet_house.h"
#include "ui/list/list_scroll.h"
#include "ui/touch_values.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {

class PetHouseMenu : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override;
  /// Out of what the player chooses now, or out of the house.
  void back();
  void drop() { show(NOTHING); }

  MEMBERS(PetHouseMenu, UIHierarchyMenu, _panels, _deeds, _pets, _finger, _food, back, drop)

 protected:
  void onStep() override;

 private:
  struct Deed;
  static const Deed kDeeds[];
  enum Panel { DEEDS, PETS, FOOD, NOTHING };
  void show(Panel panel);
  Task<> run(const Deed* deed);

  Task<> showStatus();
  /// What can be done with a pet anywhere.
  template <auto flow>
  Task<> with();
  Task<> feed();
  /// Where the player wants it. Throws Cancelled when they go back.
  Task<> chooseFoodSpot();
  Task<> serveFood(Color kind);
  Task<> putOut();
  /// Into an empty house, or in exchange for the one that lives there.
  Task<> putIn();
  Task<> store();
  Task<> fetch();
  /// The first tap marks a pet, the second one takes it. 0 when the player goes back.
  Task<int32> choose();

  std::vector<Ref<OpacityGroup>> _panels;
  Ref<ListScroll> _deeds, _pets;
  Ref<DragMoveValueFunction> _finger;
  Ref<FallingFood> _food;
  Ref<FoodSpot> _spot;
  Panel _panel = DEEDS;
  int32 _listed = 0;  // whose deeds
  int32 _marked = 0;
  int32 _chosen = 0;
};

}  // namespace morva
