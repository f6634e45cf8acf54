// A list from which the player picks, for scripts and for whoever else has a short one. Whoever
// opens it looks for `selectIndex` now and then.
#pragma once
#include "engine/object/component.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

class ScrollDialog : public Component {
 public:
  /// Empty and hidden.
  void Init();
  /// Rows to tap. The pad moves a cursor over them, too.
  void setSelectMode() { begin(false); }
  /// Rows to read, with a button below them.
  void setViewMode() { begin(true); }
  /// "@" at the beginning isn't shown.
  void addLine(std::string_view text);
  /// After the last row.
  void SetScrollTop();
  /// The row in red; -1 is none.
  void setAttentionIndex(int32 index);
  int32 selectIndex = -1;  // what the player has chosen; -1 until then

  MEMBERS(ScrollDialog, Component, _box, _list, _next, pressNext)

 protected:
  void onStart() override { Init(); }
  void onStep() override;

 private:
  void begin(bool isToRead);
  void showRows();
  void pressNext() { selectIndex = std::max(_cursor, 0); }
  void moveCursor(bool up);

  Ref<UIRect> _box;
  Ref<ListScroll> _list;
  Ref<ButtonExpansion> _next;
  std::vector<std::string> _rows;
  bool _isToRead = false;
  int32 _cursor = -1, _attention = -1;
  float _wait = 0;  // seconds until the pad moves the cursor again
};

}  // namespace morva
