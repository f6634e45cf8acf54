// An element of the stack of open menus and windows.
#pragma once
#include "engine/object/event.h"
#include "engine/task/task.h"
#include "engine/ui/opacity_group.h"
#include "ui/canvas_settings_person.h"

namespace morva {

using Callback = std::function<void()>;

/// Hidden and out of touch from its creation until it is pushed. It gets the canvas, its settings
/// and the opacity group that its template doesn't give it.
class UIHierarchyBase : public Component {
 public:
  UIUtility::CanvasSortingLayerNames layer;  // of its canvas
  Ref<CanvasSettingsPerson> canvasSettingsPerson;
  Ref<OpacityGroup> _canvasGroup;
  bool useBackKeyControll = true;
  UIEvent<> backKeyEvent;
  Callback backKeyAction;  // instead of the template's

  /// Gets itself ready; ends with the base's, which pushes it.
  virtual Task<bool> InitializeAsync() = 0;

  void Add();
  void Sub();
  void OnBackKeyEvent();
  void OnBackKeyEventFinish() { Destory(); }
  void Destory();
  /// Without telling that the stack changed.
  void ForcedDestory();

  void onCreate() override;
  void onDestroy() override { Sub(); }

  MEMBERS(UIHierarchyBase, Component, layer, canvasSettingsPerson, _canvasGroup, useBackKeyControll,
          backKeyEvent, OnBackKeyEventFinish, Destory)

 protected:
  explicit UIHierarchyBase(UIUtility::CanvasSortingLayerNames on) : layer(on) {}

 private:
  friend class UIHierarchyManager;
  bool _forceDestoryFlag = false;
};

}  // namespace morva
