/*
 * Turns a message with inline codes into coloured, aligned rows of labels. show parses the text
 * through readLine and obey and fills the rows, close hides the content or sets a new time limit,
 * and onStep decides in each frame whether the content is visible. _isOpen says that there is a
 * message, even while a menu covers it.
 */
#include "presentation/script/boss_message.h"

#include <fmt/format.h>

#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

constexpr std::array<uint32, 12> kColors = {0xFFFFFF, 0xF0F0F0, 0xFFA028, 0xB48CD2,
                                            0x28B4FA, 0x28DC6E, 0xFFF082, 0x6464C8,
                                            0xFF1E8C, 0x808080, 0xFFF082, 0xFA9696};

struct Line {
  std::string text;
  TextAlign align = TextAlign::MiddleLeft;
};

/// False for what is no code: it is to be read.
bool obey(std::string_view code, Line& line, uint32& color) {
  constexpr std::pair<std::string_view, TextAlign> kAligns[] = {{"AL", TextAlign::MiddleLeft},
                                                                {"AC", TextAlign::MiddleCenter},
                                                                {"AR", TextAlign::MiddleRight}};
  for (const auto& [name, align] : kAligns)
    if (code == name) return line.align = align, true;
  // "C4" gives entry 4, 0x28B4FA. "C12" lies beyond the twelve entries, so at() throws.
  const auto number = code.starts_with('C') ? parseInt(code.substr(1)) : std::nullopt;
  if (number) color = kColors.at(size_t(*number));
  return number.has_value();
}

Line readLine(std::string_view text, TextAlign align) {
  Line line{"", align};
  // Each line begins in white again, whereas the alignment is handed in from the line before.
  uint32 color = kColors[0];
  while (!text.empty()) {
    const size_t end = text.find(',');
    if (text[0] == '#' && end != text.npos && obey(text.substr(1, end - 1), line, color)) {
      text.remove_prefix(end + 1);
      continue;
    }
    // Searching from 1 takes at least one character, so the loop ends even at a '#' that opens no
    // code, and that '#' is shown as text.
    const auto words = text.substr(0, text.find('#', 1));
    line.text += fmt::format("<color=#{:06X}>{}</color>", color, words);
    text.remove_prefix(words.size());
  }
  return line;
}

}  // namespace

void BossMessage::show(std::string_view message, int32 milliseconds) {
  // Closed first, so that a message whose colour code throws leaves nothing open.
  close(0);
  std::vector<Line> lines;
  for (const auto& text : splitAt(message, "@@"))
    lines.push_back(readLine(text, lines.empty() ? TextAlign::MiddleLeft : lines.back().align));
  // Lines beyond the rows are dropped, and rows without a line become empty.
  lines.resize(_rows.size());
  for (size_t i = 0; i < lines.size(); ++i) {
    _rows[i]->setText(lines[i].text);
    _rows[i]->setAlign(lines[i].align);
  }
  _isOpen = true;
  _timeLeft = milliseconds;
}

void BossMessage::close(int32 milliseconds) {
  _timeLeft = milliseconds;
  if (milliseconds) return;
  _isOpen = false;
  _content->setActive(false);
}

void BossMessage::onStep() {
  if (!_isOpen) return;
  const auto menus = existing<UIHierarchyManager>();
  _content->setActive(!menus || menus->GetAllHierarchyCount() == 0);
  // The time runs on beneath a menu, too. 0 is tested first because it means no end.
  if (_timeLeft && (_timeLeft -= clock().frameMilliseconds()) <= 0) close(0);
}

}  // namespace morva
