// What thins out before the place that a view keeps in sight.
#pragma once

namespace morva {

struct Material;

/// Whether what looks so does. Who knows what the queues stand for says it at the program's start.
inline bool (*makesWay)(const Material&) = [](const Material&) { return true; };

}  // namespace morva
