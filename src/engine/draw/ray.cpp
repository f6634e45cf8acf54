#include "engine/draw/ray.h"

#include "engine/object/world.h"

namespace morva {
namespace {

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

}  // namespace

std::optional<float> TouchSphere::enter(const Ray& ray) const {
  const Matrix4& place = object().worldMatrix();
  Vector3 scale = axisLengths(place);
  return enterSphere(ray, place.point(center), radius * std::max({scale.x, scale.y, scale.z}));
}

std::optional<float> TouchBox::enter(const Ray& ray) const {
  Matrix4 toBox = object().worldMatrix().inverse();
  Vector3 from = toBox.point(ray.origin) - center, along = toBox.direction(ray.direction);
  float first = -1e30f, last = 1e30f;
  for (float Vector3::* axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
    float half = size.*axis / 2, start = from.*axis, speed = along.*axis;
    if (speed == 0) {
      if (std::abs(start) > half) return {};
      continue;
    }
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
  float straight = std::max(height * scale.y / 2 - wide, 0.f);
  Vector3 middle = place.point(center), up = normalized(place.direction({0, 1, 0})) * straight;
  std::optional<float> nearest;
  for (auto hit : {enterSphere(ray, middle - up, wide), enterSphere(ray, middle + up, wide),
                   enterTube(ray, middle - up, middle + up, wide)})
    if (hit && (!nearest || *hit < *nearest)) nearest = hit;
  return nearest;
}

std::optional<Hit> firstHit(const Ray& ray, float reach, uint32 layers) {
  std::optional<Hit> nearest;
  for (auto& shape : findAll<TouchShape>()) {
    if (!shape->running() || !(layers >> shape->object().layer() & 1)) continue;
    auto distance = shape->enter(ray);
    if (!distance || *distance > reach) continue;
    reach = *distance;
    nearest = Hit{shape->object(), ray.at(reach), reach};
  }
  return nearest;
}

}  // namespace morva
