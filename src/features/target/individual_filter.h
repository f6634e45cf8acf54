// Players whose words the player doesn't want to read, until the scene ends.
#pragma once
#include <set>

#include "engine/object/singleton.h"

namespace morva {

class IndividualFilter : public Singleton<IndividualFilter> {
 public:
  std::set<int32> uuids;
  MEMBERS(IndividualFilter, Singleton<IndividualFilter>)
};

}  // namespace morva
