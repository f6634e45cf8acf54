/*
 * Builds two bars under the player once, then only sets their length and whether they show. Each
 * update turns the remaining times into parts of the whole, and a part of 0 hides the bar together
 * with its track.
 */
#include "presentation/overlay/cool_time_bars.h"

#include "engine/object/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/sprite.h"
#include "presentation/overlay/number_display.h"

namespace morva {
namespace {

const auto placedBarManager = inScenes<BarManager>("Game", "Island", "EffectStage");

// Returns the inner bar. Its parent is the track, which show() switches on and off, so the two
// must stay nested.
Picture& addBar(SceneObject& canvas, float y, Color color) {
  auto make = [&](SceneObject& parent, Vector2 size, Color tint) -> Picture& {
    auto& picture = SceneObject::create("Bar", &parent).add<Picture>();
    picture.sprite = Sprite::load("pill");
    picture.color = tint;
    picture.touchable = false;
    picture.rect().setAnchors({.5f, .5f}, {.5f, .5f});
    picture.rect().setSize(size);
    return picture;
  };
  auto& track = make(canvas, {260, 14}, {.06f, .08f, .13f, .8f});
  track.rect().setPosition({0, y});
  auto& bar = make(track.object(), {252, 8}, color);
  bar.mode = PictureMode::FilledAcross;
  track.object().setActive(false);
  return bar;
}

void show(Picture& bar, float part) {
  bar.object().parent()->setActive(part > 0 && NumberDisplay::shownNow().all);
  bar.setAmount(part);
}

/// Nothing is left of what has no length.
float leftOf(BarManager::Wait wait) {
  return wait.left > 0 && wait.whole > 0 ? float(wait.left) / float(wait.whole) : 0;
}

}  // namespace

void BarManager::onCreate() {
  Singleton::onCreate();
  constexpr float kUnderThePlayer = -190, kApart = 16;
  auto& canvas = OverlayLayer::createCanvas(object(), OverlayLayer::NUMBERS);
  _skill = addBar(canvas, kUnderThePlayer + kApart, {0, .63f, .63f});
  _item = addBar(canvas, kUnderThePlayer, {1, .5f, 0});
}

void BarManager::UpDate(Wait cast, Wait skill, Wait item) {
  const float casting = leftOf(cast);
  // A cast goes before the skill's delay. With 500 of 2000 left the bar is .75 full; at the start
  // the cap leaves .001, as show() would hide a part of 0.
  show(*_skill, casting > 0 ? 1 - std::min(casting, .999f) : leftOf(skill));
  show(*_item, leftOf(item));
}

}  // namespace morva
