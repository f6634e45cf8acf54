// Tells those on other floors who stands in the field.
#pragma once

namespace morva {

/// Once the player's figure is known.
void introducePeople();

}  // namespace morva
