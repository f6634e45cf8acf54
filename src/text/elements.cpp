#include "text/elements.h"

#include "foundation/localized_text.h"

namespace morva {

std::string elementName(int32 element) {
  constexpr const char* kNames[] = {"attribute_nothing"_text, "attribute_fire"_text,
                                    "attribute_water"_text,   "attribute_wind"_text,
                                    "attribute_ground"_text,  "attribute_light"_text,
                                    "attribute_dark"_text,    "attribute_nothing"_text};
  return element >= 0 && element < int32(std::size(kNames)) ? getRString(kNames[element]) : "";
}

}  // namespace morva
