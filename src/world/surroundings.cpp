/*
 * Hands out one shared Surroundings, so that an answer set anywhere counts everywhere.
 */
#include "world/surroundings.h"

#include "engine/base/global.h"

namespace morva {
namespace {
Global<Surroundings> theSurroundings;
}

Surroundings& surroundings() { return *theSurroundings; }

}  // namespace morva
