/*
 * Holds the one set of callback lists that game logic calls and the drawing side listens to.
 */
#include "foundation/screen_signals.h"

#include "engine/base/global.h"
#include "foundation/text.h"

namespace morva {
namespace {

Global<ScreenSignals> theSignals;

}  // namespace

ScreenSignals& screenSignals() { return *theSignals; }

void makeToast(std::string_view message) { screenSignals().toast(replaced(message, "@", "\n")); }

}  // namespace morva
