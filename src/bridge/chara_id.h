// The short text that tells characters of the same name apart, and that players type to name one.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/types.h"
#include "foundation/character_file.h"

namespace morva::ConvertCharaID {

std::string getID(int32 uuid);
/// -1 for what is no such text.
int32 getUuid(std::string_view charaID);

/// As the player wants to see names: with the ID or without. Those of game masters have none.
std::string getName(const std::string& name, int32 uuid);
/// With the ID in any case, if there is a character.
std::string getNameAlwaysCharaID(const std::string& name, int32 uuid);
/// Where characters show their IDs at all, nobody is taken for a namesake.
std::string getDistinctName(const std::string& name, int32 uuid);
/// What stands behind the name.
std::string getNameIdDisplayFormat(int32 uuid);
/// Of the files that a character keeps on this device.
FileOwner fileOwner(const std::string& name, int32 uuid);

}  // namespace morva::ConvertCharaID
