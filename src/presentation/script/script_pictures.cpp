/*
 * Shows up to ten pictures as layers over the field and makes them blink or fade. The layers are
 * made once, in onCreate, and then reused: load gives one a sprite, and deleteObject takes it
 * away. setBlink and the fades leave their wishes in the layer, and update, called each frame,
 * turns them into alpha and visibility. It passes over layers without a sprite, so the sprite is
 * what marks a layer as used.
 */
#include "presentation/script/script_pictures.h"

#include <stdexcept>

#include "engine/base/clock.h"
#include "engine/draw/image.h"
#include "engine/object/existing.h"
#include "engine/ui/canvas.h"
#include "gfx/archives/native_unzip.h"
#include "ui/ui_resources_loader.h"
#include "world/area/map_change.h"

namespace morva {
namespace {

constexpr Rect kShown{0, 0, 800, 480};  // of the file's picture, from its top left

std::shared_ptr<Sprite> readPicture(int32 id) {
  const auto file = NativeUnzip::getZipedFile("tutorial.zip", fmt::format("{}.dat", id));
  if (!file) throw std::runtime_error(fmt::format("there is no script picture {}", id));
  Image image = Image::decode(*file);
  if (float(image.width) < kShown.width || float(image.height) < kShown.height)
    throw std::runtime_error(fmt::format("the script picture {} is too small", id));
  return Sprite::cut(std::make_shared<Texture>(std::move(image)), kShown);
}

// Asks for an existing manager and not for get(), which would make a new one just to empty it.
const auto picturesGo = onMapChange(MapChange::REMOVE_SCRIPT_PICTURES, [](AreaManager&) {
  if (auto pictures = existing<Script2DManager>())
    for (int32 i = 0; i < Script2DManager::SPRITE_MAX; ++i) pictures->deleteObject(i);
});

}  // namespace

Script2DManager& Script2DManager::get() {
  if (auto there = existing<Script2DManager>()) return *there;
  return *UIResourcesLoader::create("UI_Script2D")->findBelow<Script2DManager>(true);
}

void Script2DManager::onCreate() {
  Singleton::onCreate();
  for (int32 i = 0; i < SPRITE_MAX; ++i) {
    auto& picture = SceneObject::create(fmt::format("Layer{}", i), &object()).add<Picture>();
    picture.mode = PictureMode::Simple;
    picture.touchable = false;
    picture.object().setActive(false);
    _layers.push_back({picture});
  }
}

// Null for an index outside 0 to 9, which the callers take as nothing to do. The pointers hold
// because _layers doesn't grow after onCreate.
Script2DManager::Layer* Script2DManager::layer(int32 index) {
  return index >= 0 && index < SPRITE_MAX ? &_layers[size_t(index)] : nullptr;
}

void Script2DManager::load(int32 index, int32 id, bool fillsScreen) {
  auto* to = layer(index);
  if (!to) return;
  to->picture->sprite = readPicture(id);
  to->picture->color = {};
  auto& rect = to->picture->rect();
  if (fillsScreen) {  // it keeps its form, and one axis goes beyond the screen
    const Vector2 screen = rectOf(*canvasOf(object())).size();
    // The larger ratio covers both axes. On a canvas of 1600 by 720 the ratios are 2 and 1.5, so
    // the picture becomes 1600 by 960, and 240 of its height lie beyond the screen.
    const float scale = std::max(screen.x / kShown.width, screen.y / kShown.height);
    rect.setAnchors({.5f, .5f}, {.5f, .5f});
    rect.setSizeOffset(kShown.size() * scale);
  } else {
    rect.setAnchors({0, 0}, {1, 1});
    rect.setSizeOffset({});
  }
  rect.setPosition({});
  to->picture->object().setActive(true);
}

void Script2DManager::setBlink(int32 index, bool blinks) {
  if (auto* to = layer(index)) to->blinks = blinks;
}

void Script2DManager::fadeIn(int32 index, int32 frames) {
  if (auto* to = layer(index)) {
    to->picture->setAlpha(0);
    to->fade = 1 / float(std::max(frames, 1));
  }
}

void Script2DManager::fadeOut(int32 index, int32 frames) {
  if (auto* to = layer(index)) {
    to->picture->setAlpha(1);
    to->fade = -1 / float(std::max(frames, 1));
  }
}

void Script2DManager::deleteObject(int32 index) {
  auto* to = layer(index);
  if (!to) return;
  to->picture->sprite = nullptr;
  to->picture->object().setActive(false);
  *to = {to->picture};
  const bool isEmpty =
      std::ranges::none_of(_layers, [](auto& layer) { return layer.picture->object().active(); });
  if (isEmpty) _background->setActive(false);
}

void Script2DManager::update(bool isMenuClosed) {
  constexpr int32 kBlink = 1000;  // milliseconds, of which it shows in the second half
  for (auto& [picture, blinkTime, blinks, fade] : _layers) {
    if (!picture->sprite) continue;
    if (blinks) {
      blinkTime = blinkTime > kBlink ? 0 : blinkTime + clock().frameMilliseconds();
      picture->setAlpha(blinkTime > kBlink / 2);
    }
    if (fade != 0) {
      picture->setAlpha(std::clamp(picture->color->a + fade, 0.f, 1.f));
      // clamp returns its bounds exactly, so comparing with 0 and 1 is enough to see that a fade
      // has ended.
      if (picture->color->a == 0 || picture->color->a == 1) fade = 0;
    }
    picture->object().setActive(isMenuClosed && (blinks || fade != 0 || picture->color->a > 0));
  }
}

}  // namespace morva
