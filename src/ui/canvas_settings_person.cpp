#include "ui/canvas_settings_person.h"

#include "engine/app/application.h"

namespace morva {

void CanvasSettingsPerson::onCreate() {
  if (!canvas) canvas = sibling<Canvas>();
  if (!canvas) return;
  canvas->sortingLayer = int32(sortingLayerName);
  UpdateCanvasSetting();
}

void CanvasSettingsPerson::onStep() {
  if (!canvas || application().orientation() == Orientation::Portrait) return;
  if (application().screenSize() != _screen || application().safeArea() != _safeArea)
    UpdateCanvasSetting();
}

void CanvasSettingsPerson::UpdateCanvasSetting() {
  _screen = application().screenSize();
  _safeArea = application().safeArea();
  const Vector2 base = UIUtility::UIResolutionBaseSize;
  canvas->referenceSize = {base.x, base.y + _safeArea.y};
  canvas->matchHeight = _screen.x / _screen.y >= base.x / base.y ? 1 : 0;
  if (!canvas->isPart()) canvas->fitScreen();

  const float low = _safeArea.y / _screen.y, high = _safeArea.top() / _screen.y;
  for (auto& content : safeAreaContents) {
    if (!content) continue;
    if (useWideSafeAreaContent && _safeArea.width > base.x) {
      const float insets = _screen.x - _safeArea.width, left = _safeArea.x;
      const float narrower = left == insets / 2  ? insets
                             : left > insets / 2 ? 2 * left
                                                 : 2 * insets;
      content->setAnchors({0, low}, {1, high});
      content->setSizeOffset({-std::trunc(narrower), content->sizeOffset().y});
    } else {
      content->setAnchors({0.5f, low}, {0.5f, high});
      content->setSizeOffset({base.x, content->sizeOffset().y});
    }
    content->setPosition({});
  }
}

void SafeArea::fit() {
  const Rect safe = application().safeArea();
  const Vector2 screen = application().screenSize();
  const Vector2 min{safe.x / screen.x, safe.y / screen.y},
      max{safe.right() / screen.x, safe.top() / screen.y};
  auto& rect = rectOf(*this);
  if (rect.anchorMin() != min || rect.anchorMax() != max) rect.setAnchors(min, max);
}

}  // namespace morva
