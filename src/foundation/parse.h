// Numbers out of texts.
#pragma once
#include <optional>
#include <string_view>

#include "engine/base/types.h"

namespace morva {

/// A whole decimal number, alone but for blanks around it and one sign; none for all else.
std::optional<int32> parseInt(std::string_view text);
/// With fraction and exponent. What is no finite number gives none.
std::optional<float> parseFloat(std::string_view text);

/// As parseInt, but throws std::invalid_argument.
int32 valueOf(std::string_view text);

/// The number that a text's digits make, whatever stands between them: signs, points and letters
/// drop out, and no digits make 0. Throws std::out_of_range when it doesn't fit.
int32 safeParseInt(std::string_view text);

}  // namespace morva
