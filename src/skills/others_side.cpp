/*
 * Hands out the hooks for neighbours, kept in a Global.
 */
#include "skills/others_side.h"

#include "engine/base/global.h"

namespace morva {
namespace {
Global<OthersSide> theOthers;
}

OthersSide& othersSide() { return *theOthers; }

}  // namespace morva
