// A window over menus and other windows.
#pragma once
#include "ui/ui_hierarchy_base.h"

namespace morva {

/// A window that needs to be told something has a plain record WindowTransmitData and takes it in
/// SetTransmitData, before its InitializeAsync.
class UIHierarchyWindow : public UIHierarchyBase {
 public:
  UIHierarchyWindow() : UIHierarchyBase(UIUtility::CanvasSortingLayerNames::UI_Window) {}

  Task<bool> InitializeAsync() override;
  /// The window closes when this object is destroyed.
  virtual void CloseWith(Ref<SceneObject> owner);

  void SetBassCallBackInt(std::function<void(int32)> answer) {
    _baseCallbackInt = std::move(answer);
  }
  /// For buttons of templates: answers, then closes.
  void OnBaseSelectCallBackInt(int32 value);

  MEMBERS(UIHierarchyWindow, UIHierarchyBase, OnBaseSelectCallBackInt)

 private:
  std::function<void(int32)> _baseCallbackInt;
};

}  // namespace morva
