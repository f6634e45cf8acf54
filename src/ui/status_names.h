// What players read of each other's online status.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

/// 0 to 7.
std::string onlineStatusName(int32 status);
/// Of a player, with one of the options that say whether it shows.
std::string onlineStatusName(int32 uuid, int32 option);
/// The same for a row of a list: empty where there is nothing to tell.
std::string onlineStatusNote(int32 uuid, int32 option);

}  // namespace morva
