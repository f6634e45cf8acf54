// Tells those who show fights what player and neighbours can do.
#pragma once

namespace morva {

/// As the field begins.
void introducePeople();

}  // namespace morva
