// What some things are for, beside being looked at. A feature adds its own:
//
//   const auto planters = thingUses({{IslandObject::PLANTER, tendPlanter}});
#pragma once
#include <initializer_list>

#include "island/things/island_object.h"
#include "state/settings/feature_config.h"

namespace morva {

struct ThingUse {
  IslandObject::Type type;
  void (*use)(const Ref<IslandObject>& thing);
  int32 FeatureConfig::* feature = nullptr;  // that has to be on, if any,
  const char* refusal = nullptr;             // and what the log says when it isn't
  bool isSeenFromNear = false;               // which ends a look at it
};

/// At the program's start. A type has one use.
bool thingUses(std::initializer_list<ThingUse> uses);

/// False when a tap does no more than move it.
bool useThing(const Ref<IslandObject>& thing);

}  // namespace morva
