// Text as the game's rules measure it: strings are UTF-8, lengths and places count UTF-16 units.
#pragma once
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/base/trimmed.h"

namespace morva {

int32 textLength(std::string_view text);

/// The unit at a place. Throws std::out_of_range behind the text's end.
char16_t charAt(std::string_view text, int32 index);

/// From `start` up to, but without, `end`; empty when the end lies before the start. Throws
/// std::out_of_range beyond the text. A character of two units that is cut apart is left out.
std::string substring(std::string_view text, int32 start, int32 end);
std::string substring(std::string_view text, int32 start);
/// At most the first `units` of a text.
std::string shortened(std::string_view text, int32 units);

/// Cut at every occurrence of any one character of `separators`, into `most` pieces at most.
/// Empty pieces stay.
std::vector<std::string> splitAtAny(std::string_view text, std::string_view separators,
                                    size_t most = SIZE_MAX);
/// Cut at every occurrence of the whole `separator`. Empty pieces stay.
std::vector<std::string> splitAt(std::string_view text, std::string_view separator);
std::string replaced(std::string_view text, std::string_view old, std::string_view by);

/// The same text with U+FFFD in place of whatever isn't UTF-8.
std::string repaired(std::string_view text);

/// A text file's content, without the mark that some editors put before it.
std::string_view fileText(ByteView file);

/// For work on single units. What is broken becomes U+FFFD either way.
std::u16string toUtf16(std::string_view text);
std::string toUtf8(std::u16string_view text);

}  // namespace morva
