// A menu that fills the screen.
#pragma once
#include "ui/ui_hierarchy_base.h"
#include "ui/ui_surroundings.h"

namespace morva {

/// While it is open, the header and the message log show what it wants.
class UIHierarchyMenu : public UIHierarchyBase {
 public:
  /// So that what the player does is answered where they look.
  int32 _textLogLineLimit = 2;
  bool _useHeaderChatButtonControll = false;
  bool _useTextLogHistoryModeControll = true;  // a tap on the log shows all of it
  HeaderDisplayType _headerDisplayType = HeaderDisplayType::PlayerStatus;

  UIHierarchyMenu() : UIHierarchyBase(UIUtility::CanvasSortingLayerNames::UI_Menu) {}

  Task<bool> InitializeAsync() override;
  void BackHierarchy();
  void onDestroy() override;

  MEMBERS(UIHierarchyMenu, UIHierarchyBase, _textLogLineLimit, _useHeaderChatButtonControll,
          _useTextLogHistoryModeControll, _headerDisplayType, BackHierarchy)

 private:
  std::optional<HeaderDisplayType> _oldHeaderDisplayType;  // shown again in the end
};
EnumNames<HeaderDisplayType> enumNames(HeaderDisplayType);

}  // namespace morva
