// Some words, said aloud while the operators celebrate, earn a buff.
#pragma once
#include <string_view>

namespace morva {

/// Asks for the buff of the first list of words that the text matches.
void CheckChatBuffEventNew(std::string_view said);

}  // namespace morva
