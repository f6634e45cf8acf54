/*
 * Cuts a text into views of its lines and picks the pairs KEY=VALUE out of them.
 */
#include "foundation/lines.h"

namespace morva {

std::vector<std::string_view> linesOf(std::string_view text) {
  std::vector<std::string_view> lines;
  while (!text.empty()) {
    const auto& line = lines.emplace_back(text.substr(0, text.find_first_of("\r\n")));
    text.remove_prefix(line.size());
    // "\r\n" goes as one end, else a single character, or none where the text is over. So
    // "a\r\n\nb" gives "a", "" and "b".
    text.remove_prefix(text.starts_with("\r\n") ? 2 : !text.empty());
  }
  return lines;
}

std::vector<std::pair<std::string_view, std::string_view>> settingsOf(std::string_view text) {
  std::vector<std::pair<std::string_view, std::string_view>> settings;
  for (auto line : linesOf(text))
    if (auto at = line.find('='); at != line.npos && line.find('=', at + 1) == line.npos)
      settings.emplace_back(line.substr(0, at), line.substr(at + 1));
  return settings;
}

}  // namespace morva
