// One row of a list as it is shown. Rows take turns with their elements.
#pragma once
#include "engine/ui/opacity_group.h"
#include "ui/list/row_data.h"

namespace morva {

class ListScrollElement : public Component {
 public:
  using Select = std::function<void(int32 row, int32 action)>;

  std::vector<Ref<TemporaryVariablesHandler>> listParamDataRecevier;  // none: all below, in order
  UIEvent<> initializeElementEvent;

  int32 Index() const { return _index; }
  void SetListTemporaryVariables(std::shared_ptr<const ListTemporaryVariables> rows);
  void SetSelectListEvent(Select select) { _select = std::move(select); }
  void UpdateElement();
  void UpdateElementIndex(int32 index);
  void SetDisplay(bool shown);
  /// For the row's buttons, each with its own number.
  void OnListSelectEvent(int32 action);

  void onCreate() override;

  MEMBERS(ListScrollElement, Component, listParamDataRecevier, initializeElementEvent,
          OnListSelectEvent)

 private:
  Ref<OpacityGroup> _group;
  std::shared_ptr<const ListTemporaryVariables> _rows;
  Select _select;
  int32 _index = -1;
};

}  // namespace morva
