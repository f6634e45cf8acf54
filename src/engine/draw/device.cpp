/*
 * Holds the fog and the one device that all drawing goes through, an EmptyDevice of 1280 by 720 if
 * none was set before the first use.
 */
#include "engine/draw/device.h"

#include "engine/base/global.h"
#include "engine/draw/empty_device.h"

namespace morva {
namespace {
Global<Fog> theFog;
std::unique_ptr<Device> theDevice;
}  // namespace

Fog& fog() { return *theFog; }

Device& device() {
  if (!theDevice) theDevice = std::make_unique<EmptyDevice>(1280, 720);
  return *theDevice;
}

// Destroys the device before it, so references that device() gave out end here. After a null, the
// next use makes an empty one again.
void setDevice(std::unique_ptr<Device> device) { theDevice = std::move(device); }

}  // namespace morva
