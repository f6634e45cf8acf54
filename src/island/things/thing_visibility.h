// An island holds more things than a phone draws smoothly: of those before the camera only the
// nearest ones show, as many as the frame rate allows.
#pragma once
#include <map>
#include <vector>

#include "island/things/island_object.h"

namespace morva {

class ThingVisibility {
 public:
  static constexpr int32 kLeast = 10, kMost = 128;

  struct View {
    Vector3 eye, forward;  // the latter 1 long
    float reach;           // how far from the eye things show
  };
  /// Once a frame, which took so many seconds.
  void update(const std::map<int32, Ref<IslandObject>>& things, const View& view, float seconds);
  int32 limit() const { return _limit; }

 private:
  void adapt(int32 count, float seconds);

  int32 _limit = kMost, _judgement = 0;  // smooth frames, less the others
  float _time = 0;                       // since the last change
  struct Seen {
    float distance;
    IslandObject* thing;
  };
  std::vector<Seen> _order;  // kept for its room
};

}  // namespace morva
