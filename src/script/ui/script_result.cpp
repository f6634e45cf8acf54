#include "script/ui/script_result.h"

#include "script/ui/script_window.h"

namespace morva {
namespace {

constexpr Color kMedals[] = {Color::argb(0xFFFFD24A), Color::argb(0xFFD8E2EC),
                             Color::argb(0xFFD8935A)};

ScriptResultUI::WindowTransmitData describeResult(const ScriptWish& wish) {
  return {wish.number, wish.texts, {}};
}
const auto resultKind = scriptWindow<ScriptResultUI, describeResult>(TYPE_RESULT_UI);

}  // namespace

void ScriptResultUI::SetTransmitData(const WindowTransmitData& data) {
  UIHierarchyWindow::SetTransmitData({data.CallBack});
  const auto rank = size_t(data.rank);
  _medal->object().setActive(rank < std::size(kMedals));
  if (rank < std::size(kMedals)) _medal->color = kMedals[rank];
  for (size_t i = 0; i < _lines.size(); ++i)
    _lines[i]->setText(i < data.lines.size() ? data.lines[i] : "");
}

}  // namespace morva
