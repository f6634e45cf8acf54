// Texts of the game's older files.
#pragma once
#include <string>

#include "engine/base/bytes.h"

namespace morva {

/// Up to the first zero byte, in UTF-8. What is no Shift_JIS becomes U+FFFD.
std::string fromShiftJis(ByteView text);

}  // namespace morva
