// Text files that say one thing a line.
#pragma once
#include <string_view>
#include <utility>
#include <vector>

namespace morva {

/// A line feed, a carriage return or both end one. They point into the text, which has to outlive
/// them.
std::vector<std::string_view> linesOf(std::string_view text);

/// The lines KEY=VALUE, in their order. One with no "=", or with more than one, is left out.
std::vector<std::pair<std::string_view, std::string_view>> settingsOf(std::string_view text);

}  // namespace morva
