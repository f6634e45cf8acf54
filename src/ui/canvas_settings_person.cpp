/*
 * Fits canvases and rectangles to the screen and its safe area. Both components look at one shared
 * record of the screen, which the first asker in a frame renews. A canvas is fitted when created,
 * and again in a step where size or safe area differ from those it was fitted to; a SafeArea
 * compares its own anchors instead.
 */
#include "ui/canvas_settings_person.h"

#include "engine/app/application.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"

namespace morva {
namespace {

/// As it is in this frame: looked at once for all that fit themselves to it.
struct Screen {
  int64 frame = -1;
  Vector2 size;
  Rect safeArea;
};
Global<Screen> known;

const Screen& screen() {
  Screen& screen = *known;
  // exchange stores this frame's number and gives the one before, so later calls in the same frame
  // find them equal and read nothing.
  if (const int64 now = clock().frame(); std::exchange(screen.frame, now) != now)
    screen.size = application().screenSize(), screen.safeArea = application().safeArea();
  return screen;
}

}  // namespace

void CanvasSettingsPerson::onCreate() {
  if (!canvas) canvas = sibling<Canvas>();
  if (!canvas) return;
  canvas->sortingLayer = int32(sortingLayerName);
  UpdateCanvasSetting();
}

void CanvasSettingsPerson::onStep() {
  const auto& [frame, size, safeArea] = screen();
  if (canvas && (size != _screen || safeArea != _safeArea)) UpdateCanvasSetting();
}

void CanvasSettingsPerson::UpdateCanvasSetting() {
  _screen = application().screenSize();
  _safeArea = application().safeArea();
  const Vector2 base = UIUtility::UIResolutionBaseSize;
  // Menus are made for that width: what a camera hole takes comes on top of it.
  const float width = base.x * _screen.x / std::max(_safeArea.width, 1.f);
  // Were the base 1000 wide, a screen of 2400 with a safe area of 2000 would get 1200, which
  // leaves 1000 for the safe area.
  canvas->referenceSize = {width, base.y + _safeArea.y};
  canvas->matchHeight = _screen.x / _screen.y >= width / base.y ? 1 : 0;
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
  const auto& [frame, size, safe] = screen();
  // Anchors are fractions of the screen: on one 1000 high, a safe area from 50 to 950 gives 0.05
  // and 0.95.
  const Vector2 min{safe.x / size.x, safe.y / size.y},
      max{safe.right() / size.x, safe.top() / size.y};
  auto& rect = rectOf(*this);
  if (rect.anchorMin() != min || rect.anchorMax() != max) rect.setAnchors(min, max);
}

}  // namespace morva
