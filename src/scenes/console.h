// What whoever drives the game by words can have it do, beside touches.
#pragma once
#include "engine/drive/driver.h"

namespace morva {

Driver::Commands gameCommands();

}  // namespace morva
