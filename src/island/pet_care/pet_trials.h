// What game masters try out with the pets, by their commands.
#pragma once

namespace morva::PetTrials {

/// Pets take food as often as they get some.
bool eatsAlways();

}  // namespace morva::PetTrials
