// What the player does with pets. Each asks, sends, waits and tells, and ends with the windows'
// owner.
#pragma once
#include "engine/task/task.h"
#include "features/items/types.h"
#include "island/pet_care/pet_show.h"

namespace morva::PetFlows {

using Owner = Ref<SceneObject>;

/// Out of an egg of the bag.
Task<> hatch(ItemRef egg);
/// What their training has brought, the last one first.
Task<> tellResults();

// With the pet of that uuid
Task<> feed(int32 pet, Owner owner);
Task<> train(int32 pet, Owner owner);
Task<> learn(int32 pet, Owner owner);
Task<> forget(int32 pet, Owner owner);
Task<> rename(int32 pet, Owner owner);
/// True when it has left.
Task<bool> farewell(int32 pet, Ref<StagedPet> figure, Owner owner);
/// Who it becomes one with; 0 is nobody.
Task<int32> chooseMate(int32 pet, Owner owner);
Task<> synthesize(int32 base, int32 material);

}  // namespace morva::PetFlows
