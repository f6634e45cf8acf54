// The pieces that a person is put together from.
#pragma once
#include <optional>

#include "gfx/avatar/look.h"

namespace morva {

struct AvatarParts {
  struct Effect {
    int32 bone = 0, effect = 0;
    Figure figure;  // or
    std::shared_ptr<const M3GWorld> world;
  };

  Figure body, face, hair, hat, weapon, decoration;
  std::shared_ptr<const MCMtra> mtra;
  bool hiddenHair = false;
  std::vector<std::shared_ptr<const M3GWorld>> uvAnimations;  // they move with the body
  std::vector<Effect> effects;
};

/// Reads them on workers. None when body, face, hair or weapon is missing; who wears no weapon has
/// a number below 0.
Task<std::optional<AvatarParts>> LoadAvatar(AvatarLook look);

}  // namespace morva
