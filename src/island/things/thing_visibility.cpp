#include "island/things/thing_visibility.h"

#include <algorithm>

#include "engine/app/application.h"

namespace morva {

void ThingVisibility::adapt(float seconds) {
  constexpr float kSmooth = .8f, kInterval = .5f;  // of the wanted rate; seconds
  _judgement += seconds * float(application().targetFrameRate()) <= 1 / kSmooth ? 1 : -1;
  _time += seconds;
  if (_time < kInterval) return;
  _limit =
      std::clamp(_limit + (_judgement < 0 ? -1 : 1), kLeast, std::clamp(_count, kLeast, kMost));
  _time = 0, _judgement = 0;
}

void ThingVisibility::look(const View& view) {
  _view = view;
  _count = 0;
  _order.clear();
  _isAnyHidden = false;
}

void ThingVisibility::judge(IslandObject& thing) {
  constexpr float kBehind = -.26f;  // how far behind the eye the nearest part may be
  constexpr float kApart = .001f;
  thing.aside = _view.forward * (kApart * float(_count++));
  const float radius = thing.halfLength();
  const Vector3 way = thing.m_position - _view.eye;
  const float distance = length(way) - radius;
  const bool isSky = thing.getObjType() == IslandObject::CELESTIAL_SPHERE;
  if (!isSky && (distance > _view.reach || dot(way, _view.forward) + radius < kBehind))
    return thing.SetVisibility(false);
  _order.push_back({isSky ? 0 : distance, &thing});
  _isAnyHidden |= !thing.GetVisibility();
}

void ThingVisibility::show(float seconds) {
  adapt(seconds);
  const auto last = _order.begin() + std::min(ptrdiff_t(_limit), std::ssize(_order));
  if (last != _order.end())
    std::ranges::nth_element(_order, last, {}, &Seen::distance);
  else if (!_isAnyHidden)
    return;
  for (auto seen = _order.begin(); seen != _order.end(); ++seen)
    seen->thing->SetVisibility(seen < last);
}

}  // namespace morva
