// What a run has put before the player's eyes: the camera far away, a dark screen, a picture. Each
// command says beside itself how that ends:
//
//   run.script.stage.add(endShaking);
//
// Whoever is cut off takes it along. Who comes to an end leaves it to the next one.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/base/types.h"

namespace morva {

class ScriptStage {
 public:
  /// Does nothing where it has ended already. `number` says which of several.
  using End = void (*)(int32 number);

  void add(End end, int32 number = 0) {
    const Thing thing{end, number};
    if (std::ranges::find(_things, thing) == _things.end()) _things.push_back(thing);
  }
  void take(const ScriptStage& other) {
    for (const auto& [end, number] : other._things) add(end, number);
  }
  void clear() {
    for (const auto& [end, number] : std::exchange(_things, {})) end(number);
  }

 private:
  struct Thing {
    End end;
    int32 number;
    bool operator==(const Thing&) const = default;
  };
  std::vector<Thing> _things;
};

}  // namespace morva
