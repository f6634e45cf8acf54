/*
 * Holds the single UISurroundings that all callers of uiSurroundings() share and may change.
 */
#include "ui/ui_surroundings.h"

#include "engine/base/global.h"

namespace morva {
namespace {

Global<UISurroundings> theUISurroundings;

}  // namespace

UISurroundings& uiSurroundings() { return *theUISurroundings; }

}  // namespace morva
