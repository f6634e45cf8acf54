#include "world/target.h"

#include "engine/base/global.h"

namespace morva {
namespace {
Global<Target> theTarget;
}

Target& target() { return *theTarget; }

}  // namespace morva
