/*
 * Trails up to six frozen copies of a character's figure behind it. update() waits until _time
 * runs out; then take() stores the present pose in a slot, and the copies are faded, placed,
 * tinted and ranked by distance. The slots form a ring that grows to six, after which the newest
 * pose overwrites the oldest, so copies are made once and reused. When hidden, the next step drops
 * them through clear(), as Init() does.
 */
#include "characters/after_image.h"

#include "engine/base/clock.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr size_t kMostImages = 6;
// A copy already fades in the step that takes its pose: it is first drawn at 224/255, and at its
// sixth step at 240 - 6 * 16 = 144, after which its slot is used again.
constexpr float kFirstAlpha = 240.f / 255, kFadedAStep = 16.f / 255;

}  // namespace

Color AfterImage::color() const {
  switch (_type) {
    case ASYURA:
    case STIMIZER:
      return {1, 1, 0, 1};
    case OVER_CLOCK:
      return {.53f, .6f, 1, 1};
    case SCHNELL_FANG:
      return {1, .635f, .376f, 1};
    case VENOMA_DANCE:
      return {.376f, 1, .376f, 1};
    default:
      return {1, 1, 1, 1};
  }
}

void AfterImage::Init(Type type) {
  clear();
  isWorking = false;
  _type = type;
}

void AfterImage::clear() {
  for (auto& image : _images)
    if (image.avatar) image.avatar->Dispose();
  _images.clear();
  _next = 0;
}

void AfterImage::take(const Morva_Avatar& avatar, const Object3D& who) {
  if (_images.size() < kMostImages) {
    _images.push_back({avatar.copyShown()});
    _next = _images.size() - 1;
  }
  auto& image = _images[_next];
  _next = (_next + 1) % kMostImages;
  image.avatar->takePose(avatar);
  image.position = who.m_position, image.rotation = who.m_rotation;
  image.alpha = kFirstAlpha;
}

void AfterImage::update(const Morva_Avatar& avatar, const Object3D& who, bool isShown) {
  constexpr float kStep = 1.f / 30;
  if (_time > 0) return void(_time -= clock().frameSeconds());
  _time += kStep;  // after a slow frame it catches up
  if (!isShown) return clear();
  take(avatar, who);
  // The nearest is drawn over the others.
  std::vector<Image*> byDistance;
  for (auto& image : _images) byDistance.push_back(&image);
  // Pointers are sorted, not the images, since _next relies on their order in the ring.
  std::ranges::sort(byDistance, {}, [eye = surroundings().cameraEye()](const Image* image) {
    return length(image->position - eye);
  });
  for (size_t i = 0; i < byDistance.size(); ++i) {
    auto& image = *byDistance[i];
    if (!image.avatar || !image.avatar->avatarModel) continue;
    image.alpha = std::max(image.alpha - kFadedAStep, 0.f);
    // Mirroring x reverses the sense of yaw as well, so both change together: a yaw of 90 becomes
    // 270.
    image.avatar->object().setPosition({-image.position.x, image.position.y, image.position.z});
    image.avatar->object().setRotation(
        Quaternion::euler({image.rotation.x, 360 - image.rotation.y, image.rotation.z}));
    auto& model = *image.avatar->avatarModel;
    const Color tint = color();
    model.SetBaseColor({tint.r, tint.g, tint.b, image.alpha});
    model.m_renderType = RenderType::PLAYER_AFTERIMAGE;
    model.m_afterImageIndex = int32(i) + 1;
    // Who stands hides those who still walk.
    model.SetVisibility(avatar.m_animIndex != action::STAND ||
                        image.avatar->m_animIndex != action::WALK);
    model.update();
  }
}

}  // namespace morva
