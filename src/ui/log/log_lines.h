// Cuts a message into lines of the log's window.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace morva {

/// In units of the window.
inline constexpr float DISPLAY_LOG_FONT_SIZE = 36, DISPLAY_LOG_LINE_HEIGHT = 40;

/// Between words, where there is a place. Of chat, the speaker's name stands in the first line and
/// takes its room there; it isn't part of what is returned.
std::vector<std::string> cutLogLines(std::string_view speaker, std::string_view text, bool isChat);

}  // namespace morva
