/*
 * Holds the one QuickStartDto that all callers of quickStart() share.
 */
#include "state/quick_start.h"

#include "engine/base/global.h"

namespace morva {
namespace {

Global<QuickStartDto> theQuickStart;

}  // namespace

QuickStartDto& quickStart() { return *theQuickStart; }

}  // namespace morva
