/*
 * Keeps a spot on the floor of a pet house, and moves it to where the player points. lay() has to
 * come first, since the others need its floor.
 */
#include "island/pet_care/food_spot.h"

#include "gfx/camera_manager.h"

namespace morva {

void FoodSpot::lay(std::shared_ptr<const PetHouseFloor> floor, Vector3 corner) {
  _floor = std::move(floor);
  _corner = corner;
  m_scale = {1, .3f, 1};  // it lies flat, and lower than around people
  setVisible(true);
  put(_floor->middle);
}

void FoodSpot::put(Vector2 at) {
  constexpr float kAbove = .5f;
  _at = at;
  m_position = _corner + Vector3{at.x, _floor->height(at) + kAbove, at.y};
}

void FoodSpot::aim(Vector2 pixel) {
  const auto [eye, way] = CameraManager::Instance()->GetMainCamera()->ray(pixel);
  // The floor is taken as level at the spot's present height. From 10 above it, a ray with way.y
  // of -0.5 is followed 20 times its length.
  const float down = _corner.y + _floor->height(_at) - eye.y;
  if (way.y * down <= 0) return;  // it looks at the sky
  const Vector3 touched = eye + way * (down / way.y);
  // The camera's x runs opposite to the floor's, so it is negated here and again in onScreen().
  put(_floor->reach(_at, {-touched.x - _corner.x, touched.z - _corner.z}));
}

Vector2 FoodSpot::onScreen() const {
  const Vector3 place = _corner + Vector3{_at.x, _floor->height(_at), _at.y};
  const Vector3 pixel =
      CameraManager::Instance()->GetMainCamera()->worldToScreen({-place.x, place.y, place.z});
  return {pixel.x, pixel.y};
}

}  // namespace morva
