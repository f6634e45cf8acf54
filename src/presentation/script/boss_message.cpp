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

Line readLine(std::string_view text, TextAlign align) {
  Line line{"", align};
  uint32 color = kColors[0];
  while (!text.empty()) {
    const auto words = text.substr(0, text.find('#'));
    if (!words.empty()) line.text += fmt::format("<color=#{:06X}>{}</color>", color, words);
    text.remove_prefix(words.size());
    if (text.empty()) break;
    const auto code = text.substr(0, text.find(','));
    text.remove_prefix(std::min(code.size() + 1, text.size()));
    if (code.starts_with("#AL")) line.align = TextAlign::MiddleLeft;
    if (code.starts_with("#AC")) line.align = TextAlign::MiddleCenter;
    if (code.starts_with("#AR")) line.align = TextAlign::MiddleRight;
    if (code.starts_with("#C")) color = kColors.at(size_t(parseInt(code.substr(2)).value_or(-1)));
  }
  return line;
}

}  // namespace

void BossMessage::show(std::string_view message, int32 milliseconds) {
  close(0);
  std::vector<Line> lines;
  for (const auto& text : splitAt(message, "@@"))
    lines.push_back(readLine(text, lines.empty() ? TextAlign::MiddleLeft : lines.back().align));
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
  if (_timeLeft > 0 && (_timeLeft -= clock().frameMilliseconds()) <= 0) close(0);
}

}  // namespace morva
