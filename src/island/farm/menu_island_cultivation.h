// A planter before the camera: the player sows it or, where something grows, waters, reaps and
// clears it.
#pragma once
#include "engine/ui/opacity_group.h"
#include "engine/ui/ui_rect.h"
#include "island/things/types.h"
#include "net/deed.h"
#include "state/farm.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {

class MenuIslandCultivation : public UIHierarchyMenu {
 public:
  static constexpr const char* TemplateName = "UI_Menu_IslandCultivationMenu";
  void show(Ref<IslandObject> thing) { _thing = std::move(thing); }
  Task<bool> InitializeAsync() override;
  void onDestroy() override;

  // Each ends with the menu, unless the player thinks better of it.
  Task<> water();
  Task<> reap();
  Task<> clear();

  MEMBERS(MenuIslandCultivation, UIHierarchyMenu, _seedName, _days, _care, _seed, water, reap,
          clear)

 private:
  Planter& planter();
  bool stillGrows();
  Task<> sow();
  Task<> clearDead();
  Task<> destroyPlant();
  Task<> pour();
  Task<> dropSeed();
  Task<> follow(Deed<bool> deed, const char* done);

  UIEvent<std::string> _seedName, _days;
  Ref<OpacityGroup> _care;
  Ref<UIRect> _seed;

  Ref<IslandObject> _thing;
  std::shared_ptr<ThingCloseUp> _closeUp;
};

}  // namespace morva
