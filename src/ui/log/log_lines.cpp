#include "ui/log/log_lines.h"

#include "engine/ui/text/text_layout.h"
#include "foundation/text.h"

namespace morva {

std::vector<std::string> cutLogLines(std::string_view speaker, std::string_view text, bool isChat) {
  constexpr float kChatWidth = 881.4f, kWidth = 904;
  constexpr std::string_view kNoBreak = "\u00A0";
  const std::string name = isChat ? replaced(speaker, " ", kNoBreak) : "";
  const std::string whole = name + replaced(text, " ", kNoBreak);
  auto starts = lineStarts(whole, DISPLAY_LOG_FONT_SIZE, isChat ? kChatWidth : kWidth);
  starts.push_back(uint32(whole.size()));
  std::vector<std::string> lines;
  for (size_t i = 0; i + 1 < starts.size(); ++i) {
    const size_t start = std::max<size_t>(starts[i], name.size()), end = starts[i + 1];
    auto line = start < end ? whole.substr(start, end - start) : "";
    while (line.ends_with('\n')) line.pop_back();
    lines.push_back(std::move(line));
  }
  return lines;
}

}  // namespace morva
