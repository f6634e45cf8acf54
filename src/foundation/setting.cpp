#include "foundation/setting.h"

#include "engine/base/global.h"

namespace morva::Setting {
namespace {

struct Values {
  uint8 language = LANGUAGE_JAPAN;
  uint8 distribution = DISTRIBUTION_QUILMAR;
};
Global<Values> values;

}  // namespace

uint8 GetAppLanguage() { return values->language; }
void SetAppLanguage(uint8 language) { values->language = language; }

std::string GetRegionCode() {
  switch (values->language) {
    case LANGUAGE_JAPAN:
      return "jp";
    case LANGUAGE_ENGLISH:
      return "en";
    case LANGUAGE_THAILAND:
      return "th";
  }
  return "zz";
}

std::string DistributionCode() {
  return values->distribution == DISTRIBUTION_GOOGLE ? "google" : "quilmar";
}
void SetDistribution(uint8 distribution) { values->distribution = distribution; }

int32 GetDeviceFlag() { return DEVICE_IPHONE; }

}  // namespace morva::Setting
