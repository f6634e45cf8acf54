#include "ui/windows/window_text_list_index_select.h"

namespace morva {

void WindowTextListIndexSelect::SetTransmitData(const WindowTransmitData& data) {
  _windowData = data;
  if (!data.HeaderText.empty()) _stringEventHeaderText(data.HeaderText);
  ListScroll::SetDataGroup rows;
  for (auto& text : data.TextList) rows.ListTemporaryVariables->Add(text);
  rows.SelectCallBackEvent = bind(this, &WindowTextListIndexSelect::OnSelectList);
  _listScrollItemList->SetDataAndInitialize(rows);
  if (data.InitSelectIndex != -1) _listScrollItemList->FastScrollIndex(data.InitSelectIndex);
}

/// It is gone before it answers: the answer often opens the next window.
void WindowTextListIndexSelect::OnSelectList(int32 row, int32) {
  auto answer = _windowData.CallBack;
  Destory();
  if (answer) answer(row);
}

}  // namespace morva
