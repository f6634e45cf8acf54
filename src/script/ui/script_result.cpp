/*
 * Shows a script's result: the wish's number becomes the medal's rank, its texts the lines.
 */
#include "script/ui/script_result.h"

#include "foundation/game_colors.h"
#include "script/ui/script_window.h"

namespace morva {
namespace {

ScriptResultUI::WindowTransmitData describeResult(const ScriptWish& wish) {
  return {wish.number, wish.texts, {}};
}
const auto resultKind = scriptWindow<ScriptResultUI, describeResult>(TYPE_RESULT_UI);

}  // namespace

void ScriptResultUI::SetTransmitData(const WindowTransmitData& data) {
  UIHierarchyWindow::SetTransmitData({data.CallBack});
  const auto rank = size_t(data.rank);
  // A negative rank becomes a huge size_t, so this one test hides the medal for it, too.
  _medal->object().setActive(rank < std::size(kMedalColors));
  if (rank < std::size(kMedalColors)) _medal->color = Color::argb(kMedalColors[rank]);
  // Labels without a line are emptied; lines beyond the labels are dropped.
  for (size_t i = 0; i < _lines.size(); ++i)
    _lines[i]->setText(i < data.lines.size() ? data.lines[i] : "");
}

}  // namespace morva
