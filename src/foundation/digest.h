// Digests and Base64, as servers and stored files write them.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/bytes.h"

namespace morva {

/// 32 lower-case hexadecimal digits.
std::string MakeMD5(std::string_view text);

std::string base64(ByteView bytes);
/// None for a text that isn't Base64. Blanks and line ends don't count.
std::optional<Bytes> fromBase64(std::string_view text);

}  // namespace morva
