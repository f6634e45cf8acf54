#include "island/things/thing_visibility.h"

#include <algorithm>

#include "engine/app/application.h"

namespace morva {

void ThingVisibility::adapt(int32 count, float seconds) {
  constexpr float kSmooth = .8f, kInterval = .5f;  // of the wanted rate; seconds
  _judgement += seconds * float(application().targetFrameRate()) <= 1 / kSmooth ? 1 : -1;
  _time += seconds;
  if (_time < kInterval) return;
  _limit = std::clamp(_limit + (_judgement < 0 ? -1 : 1), kLeast, std::clamp(count, kLeast, kMost));
  _time = 0, _judgement = 0;
}

void ThingVisibility::update(const std::map<int32, Ref<IslandObject>>& things, const View& view,
                             float seconds) {
  constexpr float kBehind = -.26f;  // how far behind the eye the nearest part may be
  constexpr float kApart = .001f;
  adapt(int32(things.size()), seconds);
  _order.clear();
  float aside = 0;
  for (const auto& [uuid, thing] : things) {
    thing->aside = view.forward * std::exchange(aside, aside + kApart);
    const float radius = thing->halfLength();
    const Vector3 way = thing->m_position - view.eye;
    const float distance = length(way) - radius;
    const bool isSky = thing->getObjType() == IslandObject::CELESTIAL_SPHERE;
    if (isSky || (distance <= view.reach && dot(way, view.forward) + radius >= kBehind))
      _order.push_back({isSky ? 0 : distance, thing.get()});
    else
      thing->SetVisibility(false);
  }
  const auto last = _order.begin() + std::min(ptrdiff_t(_limit), std::ssize(_order));
  if (last != _order.end()) std::ranges::nth_element(_order, last, {}, &Seen::distance);
  for (auto seen = _order.begin(); seen != _order.end(); ++seen)
    seen->thing->SetVisibility(seen < last);
}

}  // namespace morva
