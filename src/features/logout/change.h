// Another character, or another world for this one, without the way over the title.
#pragma once

namespace morva {

/// Both open their choice.
bool changeCharacter();
bool changeServer();

}  // namespace morva
