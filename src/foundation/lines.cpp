#include "foundation/lines.h"

namespace morva {

std::vector<std::string_view> linesOf(std::string_view text) {
  std::vector<std::string_view> lines;
  while (!text.empty()) {
    const auto line = text.substr(0, text.find('\n'));
    lines.push_back(line.substr(0, line.find('\r')));
    text.remove_prefix(std::min(line.size() + 1, text.size()));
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
