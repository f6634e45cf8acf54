// Bytes as a test spells them: "0007 FF" is 00 07 FF.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/bytes.h"

namespace morva {

inline Bytes fromHex(std::string_view hex) {
  Bytes bytes;
  for (size_t i = 0; i < hex.size(); i += 2) {
    if (hex[i] == ' ') ++i;
    bytes.push_back(uint8(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16)));
  }
  return bytes;
}

}  // namespace morva
