/*
 * Keeps the one `Surroundings` object that all callers share by reference.
 */
#include "ui/surroundings.h"

#include "engine/base/global.h"

namespace morva {
namespace {

Global<Surroundings> theSurroundings;

}  // namespace

Surroundings& surroundings() { return *theSurroundings; }

}  // namespace morva
