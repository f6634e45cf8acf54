// The player touches somebody, in the field or wherever the HUD shows them. The first touch chooses
// them as the target, the next one uses the selected skill there.
#pragma once
#include "engine/base/types.h"

namespace morva {

class Monster;

void touchVicinage(int32 uuid);
void touchFamiliar(int32 uuid);
void touchEnemy(const Monster& monster);

}  // namespace morva
