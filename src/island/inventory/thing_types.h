// What belongs to each group of things, by which the lists of an island can be narrowed down.
#pragma once
#include <map>
#include <optional>
#include <set>
#include <span>
#include <string>

#include "engine/base/types.h"

namespace morva {

/// The groups, by the keys of their names. The first one is everything.
std::span<const char* const> thingGroups();

using ThingTypes = std::map<std::string, std::set<int32>, std::less<>>;
/// None when the archives don't tell.
std::optional<ThingTypes> readThingTypes();

}  // namespace morva
