// Fits menus and windows to the screen, and keeps what matters clear of camera holes and corners.
#pragma once
#include "engine/ui/canvas.h"
#include "ui/ui_utility.h"

namespace morva {

class CanvasSettingsPerson : public Component {
 public:
  Ref<Canvas> canvas;  // none: the one on its own object
  UIUtility::CanvasSortingLayerNames sortingLayerName{};
  std::vector<Ref<UIRect>> safeAreaContents;
  bool useWideSafeAreaContent = false;

  void SetCanvasOrderInLayer(int32 order) { canvas->order = order; }

  void onCreate() override;
  void onStep() override;

  MEMBERS(CanvasSettingsPerson, Component, canvas, sortingLayerName, safeAreaContents,
          useWideSafeAreaContent)

 private:
  void UpdateCanvasSetting();
  Rect _safeArea{0, 0, -1, -1};  // that it was fitted to
  Vector2 _screen;
};

/// Keeps its rectangle inside the screen's safe area, also when the phone is turned over.
class SafeArea : public Component {
 public:
  void onEnable() override { fit(); }
  void onStep() override { fit(); }
  MEMBERS(SafeArea, Component)

 private:
  void fit();
};

}  // namespace morva
