#include "ui/list/list_scroll_element.h"

#include "engine/base/log.h"

namespace morva {

void ListScrollElement::onCreate() {
  _group = sibling<OpacityGroup>();
  if (!_group) _group = object().add<OpacityGroup>();
  SetDisplay(false);
  if (listParamDataRecevier.empty())
    listParamDataRecevier = object().allBelow<TemporaryVariablesHandler>(true);
}

void ListScrollElement::SetListTemporaryVariables(
    std::shared_ptr<const ListTemporaryVariables> rows) {
  _rows = std::move(rows);
}

void ListScrollElement::SetDisplay(bool shown) { _group->show(shown); }

void ListScrollElement::UpdateElementIndex(int32 index) {
  _index = index;
  UpdateElement();
}

void ListScrollElement::UpdateElement() {
  const bool shown = _rows && _index >= 0 && _index < _rows->GetListCount();
  SetDisplay(shown);
  if (!shown) return;
  auto& values = _rows->GetElementVariables(_index)->Data;
  for (size_t i = 0; i < values.size(); ++i) {
    if (i < listParamDataRecevier.size() && listParamDataRecevier[i])
      listParamDataRecevier[i]->Handle(values[i]);
    else
      logError("対応するHanlderが存在しない index：{}", i);
  }
}

void ListScrollElement::OnListSelectEvent(int32 action) {
  if (auto select = _select) select(_index, action);
}

}  // namespace morva
