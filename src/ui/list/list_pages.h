// Turns a list by pages, and tells which one shows. Behind the last one comes the first.
#pragma once
#include "ui/list/list_scroll.h"

namespace morva {

class ListPages : public Component {
 public:
  void turn(int32 way);
  void onLateStep() override;

  MEMBERS(ListPages, Component, _list, _rows, _text, turn)

 private:
  int32 pages() const { return (_list->count() + _rows - 1) / _rows; }
  int32 page() const;  // from 1 on

  Ref<ListScroll> _list;
  int32 _rows = 1;  // on a page
  UIEvent<std::string> _text;
};

}  // namespace morva
