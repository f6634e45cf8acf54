// An island holds more things than a phone draws smoothly: of those before the camera only the
// nearest ones show, as many as the frame rate allows.
#pragma once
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
  // Once a frame: from where, then each thing, always in the same order, then how long it took
  void look(const View& view);
  void judge(IslandObject& thing);
  void show(float seconds);

 private:
  void adapt(float seconds);

  View _view{};
  int32 _count = 0;                      // of things that were judged
  int32 _limit = kMost, _judgement = 0;  // smooth frames, less the others
  float _time = 0;                       // since the last change
  bool _isAnyHidden = false;             // of those before the camera
  struct Seen {
    float distance;
    IslandObject* thing;
  };
  std::vector<Seen> _order;  // kept for its room
};

}  // namespace morva
