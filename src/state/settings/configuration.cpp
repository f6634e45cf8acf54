/*
 * Holds the one Configuration and reads a setting as a number, or as 1 or 0 for this device.
 */
#include "state/settings/configuration.h"

#include "engine/base/global.h"
#include "foundation/parse.h"
#include "foundation/setting.h"

namespace morva {
namespace {

Global<Configuration> theConfiguration;

}  // namespace

Configuration& configuration() { return *theConfiguration; }

int32 getSettingFlag(std::string_view value) {
  if (auto number = parseInt(value)) return *number;
  // Outweighs the device names: "ANDROID,DEBUG_ONLY" gives 0 on Android too.
  if (value.find("DEBUG_ONLY") != value.npos) return 0;
  switch (Setting::GetDeviceFlag()) {
    case Setting::DEVICE_ANDROID:
      return value.find("ANDROID") != value.npos;
    case Setting::DEVICE_IPHONE:
      return value.find("IPHONE") != value.npos;
    default:
      return 0;
  }
}

}  // namespace morva
