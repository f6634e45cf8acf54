/*
 * Puts a chat speaker's name before the text, has the whole measured for line starts, then cuts
 * the name off again. So the first line is shorter by the room that the name takes.
 */
#include "ui/log/log_lines.h"

#include "engine/ui/text/text_layout.h"
#include "foundation/text.h"

namespace morva {
namespace {

constexpr std::string_view kJoined = "\u2060";  // there is no break here, and nothing to see
constexpr std::string_view kBlank = "\u00A0";   // which fields type

/// Names stay in one line.
std::string joined(std::string_view name) {
  // Going by bytes is enough: in UTF-8 these ASCII signs never occur inside a longer character.
  std::string all;
  for (const char letter : replaced(name, kBlank, " ")) {
    all += letter;
    if (std::string_view(" -/!?|}").find(letter) != std::string_view::npos) all += kJoined;
  }
  return all;
}

}  // namespace

std::vector<std::string> cutLogLines(std::string_view speaker, std::string_view text, bool isChat) {
  constexpr float kChatWidth = 881.4f, kWidth = 904;
  const std::string name = isChat ? joined(speaker) : "";
  const std::string whole = name + replaced(text, kBlank, " ");
  auto starts = lineStarts(whole, DISPLAY_LOG_FONT_SIZE, isChat ? kChatWidth : kWidth);
  // The end closes the last line.
  starts.push_back(uint32(whole.size()));
  std::vector<std::string> lines;
  for (size_t i = 0; i + 1 < starts.size(); ++i) {
    // With a name of 9 bytes and starts 0 and 30, the first line is bytes 9 to 30.
    const size_t start = std::max<size_t>(starts[i], name.size()), end = starts[i + 1];
    auto line = start < end ? whole.substr(start, end - start) : "";
    while (line.ends_with('\n') || line.ends_with(' ')) line.pop_back();
    lines.push_back(std::move(line));
  }
  return lines;
}

}  // namespace morva
