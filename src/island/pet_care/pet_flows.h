// What the player does with pets. Each asks, sends, waits and tells, and ends with the windows'
// owner.
#pragma once
#include <functional>

#include "engine/task/task.h"
#include "features/item/types.h"
#include "island/pet_care/pet_show.h"

namespace morva::PetFlows {

using Owner = Ref<SceneObject>;

// New pets
/// Out of an egg of the bag. `begins` is told once nothing is in its way.
Task<> hatch(ItemRef egg, std::function<void()> begins = {});
/// The guest would like to stay, and there is room for it.
bool isWooed();
/// Whether it may. Gives the pet that it is now: the guest, or one of the player's own.
Task<int32> befriend(Owner owner);

/// What their training has brought, the last one first.
Task<> tellResults();

// With the pet of that uuid
bool takesFood(const IslandPetStatusPacket& pet);
Task<> feed(int32 pet, Owner owner);
/// The same where one sees how the food reaches it, in the colour of its kind. The table is laid
/// before the server hears of the meal.
using Serving = std::function<Task<>(Color)>;
Task<> serve(int32 pet, Serving serving, Owner owner, std::function<Task<>()> layTable = {});
Task<> train(int32 pet, Owner owner);
Task<> learn(int32 pet, Owner owner);
Task<> forget(int32 pet, Owner owner);
Task<> rename(int32 pet, Owner owner);
/// True when it has left.
Task<bool> farewell(int32 pet, Ref<StagedPet> figure, Owner owner);
/// Who it becomes one with; 0 is nobody.
Task<int32> chooseMate(int32 pet, Owner owner);
/// False when the player would rather keep both.
Task<bool> synthesize(int32 base, int32 material, Owner owner);

}  // namespace morva::PetFlows
