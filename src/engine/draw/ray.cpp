/*
 * Works out what a finger on the screen means, by testing a ray against touch shapes and against
 * what is drawn. A shape's enter() gives a distance or nothing; look() then has the object draw
 * itself into a list, seen from the ray's origin, and replays that list into a Search, which
 * measures triangles instead of painting them. The outcome is a Sight, and the least Sight wins.
 */
#include "engine/draw/ray.h"

#include "engine/draw/clearing_rule.h"
#include "engine/draw/drawable.h"
#include "engine/draw/empty_device.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/object/world.h"

namespace morva {
namespace {

// Solves for the nearer crossing, which needs a direction of length 1. A ray that starts inside (c
// < 0) or leads away from the center (b > 0) enters nothing. From 5 before the center of a sphere
// of radius 1: b = -5, c = 24, h = 1, so it enters at 4.
std::optional<float> enterSphere(const Ray& ray, Vector3 center, float radius) {
  Vector3 away = ray.origin - center;
  float b = dot(away, ray.direction), c = dot(away, away) - radius * radius;
  float h = b * b - c;
  if (c < 0 || b > 0 || h < 0) return {};
  return -b - std::sqrt(h);
}

/// The round side between two ends, without the ends.
std::optional<float> enterTube(const Ray& ray, Vector3 from, Vector3 to, float radius) {
  Vector3 axis = to - from, away = ray.origin - from;
  float axisAxis = dot(axis, axis), axisRay = dot(axis, ray.direction), axisAway = dot(axis, away);
  // The terms carry a factor of axisAxis, which spares normalizing the axis; so `place` runs from
  // 0 at one end to axisAxis at the other.
  float a = axisAxis - axisRay * axisRay;
  if (a <= 1e-6f * axisAxis) return {};  // looks along it, or it has no length
  float b = axisAxis * dot(away, ray.direction) - axisAway * axisRay;
  float c = axisAxis * (dot(away, away) - radius * radius) - axisAway * axisAway;
  float h = b * b - a * c;
  if (h < 0) return {};
  float distance = (-b - std::sqrt(h)) / a, place = axisAway + distance * axisRay;
  if (distance < 0 || place < 0 || place > axisAxis) return {};
  return distance;
}

Vector3 axisLengths(const Matrix4& m) {
  return {length(m.direction({1, 0, 0})), length(m.direction({0, 1, 0})),
          length(m.direction({0, 0, 1}))};
}

/// How near to the middle of a picture something is seen, and how far away. Less is better.
struct Sight {
  static constexpr float kNowhere = std::numeric_limits<float>::infinity();
  float aside = kNowhere, away = kNowhere;  // `aside` at a distance of 1
  // Compares in the order of declaration, so swapping the fields would change who wins: {0, 9} is
  // less than {.01, 3}.
  auto operator<=>(const Sight&) const = default;
};

/// Of a triangle before the eye.
Sight sightOf(const std::array<Vector3, 3>& corners) {
  Sight best;
  int left = 0, right = 0;  // edges that pass the middle on that side
  for (size_t i = 0; i < 3; ++i) {
    const Vector3 &a = corners[i], &b = corners[(i + 1) % 3];
    // Dividing by z puts the corners on the plane at distance 1, with the middle at (0, 0). It
    // needs z > 0, which Search::draw checks beforehand.
    const Vector2 from{a.x / a.z, a.y / a.z}, way = Vector2{b.x / b.z, b.y / b.z} - from;
    const float side = from.x * way.y - from.y * way.x, size = dot(way, way);
    left += side >= 0, right += side <= 0;
    // The edge's nearest point to the middle, kept between its ends: from (1, -1) along (0, 2)
    // gives 2 / 4 = .5, so the point (1, 0) and an `aside` of 1.
    const float along = size > 0 ? std::clamp(-dot(from, way) / size, 0.f, 1.f) : 0;
    best = std::min(best, {length(from + way * along), a.z});
  }
  const Vector3 normal = cross(corners[1] - corners[0], corners[2] - corners[0]);
  // The middle lies inside when all three edges pass it on the same side. The distance is then
  // where the line of sight cuts the triangle's plane; one seen edge-on has no such single point
  // and keeps its nearest edge.
  if ((left == 3 || right == 3) && normal.z != 0) return {0, dot(normal, corners[0]) / normal.z};
  return best;
}

/// Whether a figure is seen through there: less than half of it is drawn, as
/// assets/shaders/world.frag has it.
bool isThin(const Clearing& clearing, float makesWay, Vector3 eye, Vector3 place) {
  constexpr float kOpening = .6f, kHalf = .5f;
  const Vector3 towardsEye = normalized(eye - clearing.place), from = place - clearing.place;
  const float before = dot(from, towardsEye), aside = length(from - towardsEye * before);
  // With a radius of 1 and a makesWay of 1, a place 2 before the clearing passes the first test
  // with 1 > .5, and the second while it is less than 1 + 1.2 - .5 = 1.7 aside.
  return clearing.radius > 0 && makesWay > 0 && before - makesWay > kHalf &&
         clearing.radius + before * kOpening - aside > kHalf;
}

/// Looks for the best sight of what it is to draw: beside the ray, too, when that enters its shape.
/// Light and shadows hide nothing, and are passed.
class Search : public EmptyDevice {
 public:
  Search(const Ray& ray, std::optional<float> entry)
      : EmptyDevice(1, 1),
        best{.away = entry.value_or(Sight::kNowhere)},
        _ray(ray),
        _isEntered(entry) {}
  // Starts with an endless `aside`, so any triangle that counts beats it; if none does, the entry
  // stays as `away`.
  Sight best;

  void begin(const View& view, std::span<const Matrix4> bones) override {
    _toView = view.toView, _clearing = view.clearing, _bones = bones;
  }
  using EmptyDevice::draw;
  void draw(const DrawItem& item) override {
    const bool isLight = item.material->destination == BlendFactor::One;
    if (isLight || !item.material->depthWrite) return;
    const float from = makesWay(*item.material);
    const auto& indices = item.mesh->data().triangles[item.submesh];
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
      const std::array corners{place(item, indices[i]), place(item, indices[i + 1]),
                               place(item, indices[i + 2])};
      if (std::ranges::any_of(corners, [](Vector3 corner) { return corner.z <= 0; })) continue;
      Sight sight = sightOf(corners);
      if (sight.aside > 0 && !_isEntered) continue;
      // A thin hit of {0, 3} becomes {.02, 3}: it loses to a solid {.01, 8} but still beats {.03,
      // 2}.
      if (isThin(_clearing, from, _ray.origin, _ray.at(sight.away))) sight.aside += kSlip;
      best = std::min(best, sight);
    }
  }

 private:
  Vector3 place(const DrawItem& item, uint32 vertex) const {
    const MeshData& mesh = item.mesh->data();
    const Vector3 atRest = mesh.positions[vertex];
    // With bones, item.place isn't used: their matrices carry the vertex from its rest position,
    // mixed by weight.
    if (item.firstBone < 0) return _toView.point(item.place.point(atRest));
    const auto& [bones, weights] = mesh.boneWeights[vertex];
    Vector3 sum;
    for (size_t i = 0; i < bones.size(); ++i)
      if (weights[i] != 0)
        sum = sum + _bones[size_t(item.firstBone) + bones[i]].point(atRest) * weights[i];
    return _toView.point(sum);
  }

  Ray _ray;
  bool _isEntered;
  Matrix4 _toView;
  Clearing _clearing;
  std::span<const Matrix4> _bones;
};

/// `entry` is where the ray enters the object's shape.
Sight look(const SceneObject& object, const Ray& ray, std::optional<float> entry, float reach,
           const Clearing& clearing) {
  // With the eye in the ray's origin and looking along it, z in the view is the distance along the
  // ray, and x and y tell how far beside it something lies.
  const Matrix4 eye = Matrix4::placed(ray.origin, Quaternion::look(ray.direction), {1, 1, 1});
  // Of others only what the ray may meet is looked at: that leaves out nearly all of them.
  const View view{.toView = eye.inverse(),
                  .projection = Matrix4::perspective(entry ? 90 : .1f, 1, .01f, reach),
                  .clearing = clearing};
  DrawList list;
  list.begin(view, /*orthographic=*/false);
  for (const auto& drawable : object.allBelow<Drawable>())
    if (drawable->running()) drawable->draw(list);
  Search search(ray, entry);
  list.draw(search);
  return search.best;
}

}  // namespace

std::optional<float> TouchSphere::enter(const Ray& ray) const {
  const Matrix4& place = object().worldMatrix();
  Vector3 scale = axisLengths(place);
  return enterSphere(ray, place.point(center), radius * std::max({scale.x, scale.y, scale.z}));
}

std::optional<float> TouchBox::enter(const Ray& ray) const {
  Matrix4 toBox = object().worldMatrix().inverse();
  // `along` must not be normalized again: with its length left as scaled, the distances found in
  // the box's space hold for the ray in the world too.
  Vector3 from = toBox.point(ray.origin) - center, along = toBox.direction(ray.direction);
  float first = -1e30f, last = 1e30f;
  for (float Vector3::* axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
    float half = size.*axis / 2, start = from.*axis, speed = along.*axis;
    if (speed == 0) {
      if (std::abs(start) > half) return {};
      continue;
    }
    // Where the ray crosses the two faces of this axis; it is in the box while it is between both
    // on all three axes. Size 1, start -5 and speed 1 give 4.5 and 5.5. A negative speed swaps
    // them, hence the min and max below.
    float in = (-half - start) / speed, out = (half - start) / speed;
    first = std::max(first, std::min(in, out));
    last = std::min(last, std::max(in, out));
  }
  if (first < 0 || first > last) return {};
  return first;
}

std::optional<float> TouchCapsule::enter(const Ray& ray) const {
  const Matrix4& place = object().worldMatrix();
  Vector3 scale = axisLengths(place);
  float wide = radius * std::max(scale.x, scale.z);
  // Half the distance between the centers of the round ends: unscaled, height 2 and radius .5 give
  // 1 - .5 = .5. If the capsule is too short for its width, this is 0 and it becomes a sphere.
  float straight = std::max(height * scale.y / 2 - wide, 0.f);
  Vector3 middle = place.point(center), up = normalized(place.direction({0, 1, 0})) * straight;
  std::optional<float> nearest;
  for (auto hit : {enterSphere(ray, middle - up, wide), enterSphere(ray, middle + up, wide),
                   enterTube(ray, middle - up, middle + up, wide)})
    if (hit && (!nearest || *hit < *nearest)) nearest = hit;
  return nearest;
}

std::pair<float, float> nearnessOf(const SceneObject& object, const Ray& ray, float entry,
                                   float reach, const Clearing& clearing) {
  const Sight sight = look(object, ray, entry, reach, clearing);
  return {sight.aside, sight.away};
}

std::optional<Hit> firstHit(const Ray& ray, float reach, uint32 layers, const Clearing& clearing) {
  Sight best;
  std::optional<Hit> hit;
  for (auto& shape : findAll<TouchShape>()) {
    if (!shape->running() || !(layers >> shape->object().layer() & 1)) continue;
    const Sight sight = look(shape->object(), ray, shape->enter(ray), reach, clearing);
    // A shape that is neither entered nor met by a drawn triangle has an endless `away` and drops
    // out here. One that is entered but not drawn keeps its endless `aside`, so it wins only if
    // nothing drawn does. Equals leave the earlier one in place.
    if (sight.away > reach || sight >= best) continue;
    best = sight;
    hit = Hit{shape->object(), ray.at(best.away), best.away, best.aside};
  }
  return hit;
}

}  // namespace morva
