// A seller before the camera: the owner arranges the stall, others buy there.
#pragma once
#include "island/things/types.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {

class MenuIslandSeller : public UIHierarchyMenu {
 public:
  static constexpr const char* TemplateName = "UI_Menu_IslandSeller";
  void show(Ref<IslandObject> seller) { _seller = std::move(seller); }
  Task<bool> InitializeAsync() override;
  void onDestroy() override;

  MEMBERS(MenuIslandSeller, UIHierarchyMenu)

 private:
  /// Ends with the window that it opens.
  Task<> serve();

  Ref<IslandObject> _seller;
  std::shared_ptr<ThingCloseUp> _closeUp;
};

}  // namespace morva
