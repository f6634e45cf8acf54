/*
 * Keeps the one People that people() lends out by reference.
 */
#include "world/people.h"

#include "engine/base/global.h"

namespace morva {
namespace {
Global<People> thePeople;
}

People& people() { return *thePeople; }

}  // namespace morva
