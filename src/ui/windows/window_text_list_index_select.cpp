/*
 * Shows texts as rows, marks the present one and scrolls to it; a tap on a row answers with its
 * index.
 */
#include "ui/windows/window_text_list_index_select.h"

namespace morva {

void WindowTextListIndexSelect::SetTransmitData(const WindowTransmitData& data) {
  _windowData = data;
  if (!data.HeaderText.empty()) _stringEventHeaderText(data.HeaderText);
  std::vector<Choice> rows;
  // The size before adding is the new row's index: an InitSelectIndex of 1 marks the second text.
  for (const auto& text : data.TextList)
    rows.push_back({text, int32(rows.size()) == data.InitSelectIndex});
  _listScrollItemList->show(rows, {column(&Choice::text), column(&Choice::isPresent)},
                            bind(this, &WindowTextListIndexSelect::OnSelectList));
  if (data.InitSelectIndex != -1) _listScrollItemList->toRow(data.InitSelectIndex);
}

/// It is gone before it answers: the answer often opens the next window.
void WindowTextListIndexSelect::OnSelectList(const Choice&, ListChoice choice) {
  // Copied first, so that the call doesn't depend on a destroyed window.
  auto answer = _windowData.CallBack;
  Destory();
  if (answer) answer(choice.row);
}

}  // namespace morva
