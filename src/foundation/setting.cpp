/*
 * Answers from the settings, except for the language, which is held in memory: LANGUAGE gives its
 * first value, and SetAppLanguage changes it without writing the setting.
 */
#include "foundation/setting.h"

#include "engine/base/global.h"
#include "engine/settings/settings.h"

namespace morva::Setting {
namespace {

struct Current {
  uint8 language = uint8(settings().number("LANGUAGE", LANGUAGE_JAPAN));
};
Global<Current> current;

}  // namespace

uint8 GetAppLanguage() { return current->language; }
void SetAppLanguage(uint8 language) { current->language = language; }

std::string GetRegionCode() {
  switch (current->language) {
    case LANGUAGE_JAPAN:
      return "jp";
    case LANGUAGE_ENGLISH:
      return "en";
    case LANGUAGE_THAILAND:
      return "th";
  }
  return "zz";
}

std::string DistributionCode() { return settings().text("DISTRIBUTION_CODE", "quilmar"); }
std::string Platform() { return settings().text("PLATFORM", "android"); }
uint8 GetDistribution() {
  // Every code but "google" counts as Quilmar, an unknown one too.
  return DistributionCode() == "google" ? DISTRIBUTION_GOOGLE : DISTRIBUTION_QUILMAR;
}
const char* PageDistributionCode() {
  return GetDistribution() == DISTRIBUTION_GOOGLE ? "googleplay" : "quilmar";
}

// Fixed, whatever PLATFORM says.
int32 GetDeviceFlag() { return DEVICE_IPHONE; }

}  // namespace morva::Setting
