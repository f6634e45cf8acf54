/*
 * Hands out the chosen target, which PerScene storage keeps behind target().
 */
#include "world/target.h"

#include "foundation/lifetimes.h"

namespace morva {
namespace {
PerScene<Target> theTarget;
}

Target& target() { return *theTarget; }

}  // namespace morva
