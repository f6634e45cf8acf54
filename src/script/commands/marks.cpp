// Marks of people and shops on the small map. Where there are none yet, none can be set.
#include "script/engine/interpreter.h"
#include "state/customer.h"
#include "state/script_marks.h"
#include "world/area/area_manager.h"
#include "world/area/map_change.h"

namespace morva {
namespace {

const auto marksGo = onMapChange(MapChange::CLEAR_NPC_MARKS,
                                 [](AreaManager&) { customer().part<ScriptMarks>().clear(); });

using Marks = Observable<PlaceMarks> ScriptMarks::*;

/// Counted modulo 256, as the server does.
template <Marks kind>
void setCount(int32 count) {
  if (count > 0) customer().part<ScriptMarks>().*kind = PlaceMarks(size_t(uint8(count)));
}
const auto peopleCounts = command<setCount<&ScriptMarks::people>>(239, Above{2000});
const auto shopCounts = command<setCount<&ScriptMarks::shops>>(400, Above{2000});

template <Marks kind>
void mark(int32 number, int32 x, int32 y, int32 look) {
  auto& marks = customer().part<ScriptMarks>().*kind;
  if (size_t(number) >= marks.value().size() || x < 0 || y < 0) return;
  auto changed = marks.value();
  changed[size_t(number)] = {int16(x), int16(y), uint8(look)};
  marks = std::move(changed);
}
const auto personMarks = command<mark<&ScriptMarks::people>>(235, Negative{2000});
const auto shopMarks = command<mark<&ScriptMarks::shops>>(401, Negative{2000});

}  // namespace
}  // namespace morva
