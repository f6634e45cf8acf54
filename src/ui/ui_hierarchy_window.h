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

  /// What a window is told whose template says all, and which may answer with a number.
  struct WindowTransmitData {
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) { _baseCallbackInt = data.CallBack; }
  /// For buttons of templates: answers, then closes.
  void OnBaseSelectCallBackInt(int32 value);
  /// The same: does what the back key does, which asks before what is half written goes.
  void BackHierarchy();

  MEMBERS(UIHierarchyWindow, UIHierarchyBase, OnBaseSelectCallBackInt, BackHierarchy)

 private:
  std::function<void(int32)> _baseCallbackInt;
};

}  // namespace morva
