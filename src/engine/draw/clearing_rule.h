// What thins out before the place that a view keeps in sight.
#pragma once

namespace morva {

struct Material;

/// From how far before it on what looks so does; 0 for what never does. Who knows what the queues
/// stand for says it at the program's start.
inline float (*makesWay)(const Material&) = [](const Material&) { return .4f; };

}  // namespace morva
