// The sets of clothes that a character changes into at once.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// They stand in ClothesPresets then.
Task<bool> ImportDressupSettingAsync(CancelToken token = {});

}  // namespace morva
