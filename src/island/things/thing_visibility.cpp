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

void ThingVisibility::update(const std::map<int32, Ref<IslandObject>>& things, Vector3 eye,
                             float seconds) {
  adapt(int32(things.size()), seconds);
  _order.clear();
  for (const auto& [uuid, thing] : things) {
    const bool isSky = thing->getObjType() == IslandObject::CELESTIAL_SPHERE;
    const auto cells = thing->footprint();
    const float radius = float(std::max(cells.width, cells.depth)) / 2;
    _order.push_back({isSky ? 0 : length(thing->m_position - eye) - radius, thing.get()});
  }
  const auto last = _order.begin() + std::min(ptrdiff_t(_limit), std::ssize(_order));
  std::ranges::nth_element(_order, last, {}, &Seen::distance);
  for (auto seen = _order.begin(); seen != _order.end(); ++seen)
    seen->thing->SetVisibility(seen < last);
}

}  // namespace morva
