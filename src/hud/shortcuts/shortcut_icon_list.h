// The shortcut bar, under the player's right thumb.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/tween/tween.h"
#include "hud/shortcuts/shortcut_unit.h"
#include "ui/touch_values.h"

namespace morva {

/// Five columns in three rows, of which the player shows as many as they like; a drag along a row
/// opens the others of it. Beside them are pairs that stay when the page turns, and the item that
/// is used by itself.
class ShortCutIconList : public Singleton<ShortCutIconList> {
 public:
  /// None until one was pressed.
  Ref<ShortCutUnit> GetSelectedShortCutUnit() const;
  /// How far up its rows reach, in the canvas's units.
  static float height();
  /// Something that slots of these types show has changed.
  void refresh(std::initializer_list<uint8> types);

  MEMBERS(ShortCutIconList, Singleton<ShortCutIconList>, _original, _columns, _rows, _places)

 protected:
  void onCreate() override;
  void onStep() override;
  void onDestroy() override;

 private:
  struct Drag {
    float moved = 0;  // in the canvas's units, since the finger went down
    bool isOpen = false;
    Ref<Tween> settling;
  };

  void listen();
  void load();
  void arrange();
  void press(ShortCutUnit& slot);
  bool isForTalk(const ShortCutUnit& slot) const;

  void slide(size_t row);
  void close(size_t row);
  void closeRows();
  float openPlace() const;

  Ref<ShortCutUnit> _original;  // copied for each
  Ref<UIRect> _columns;  // holds the rows, and goes aside as far as there are columns to hide
  std::vector<Ref<DragMoveValueFunction>> _rows;
  std::vector<Ref<SceneObject>> _places;  // the rows, the pairs and the automatic item's

  std::vector<Ref<ShortCutUnit>> _slots;  // by their places
  std::array<Drag, 3> _drags;
  struct {
    Vector2 lastPress;
    double end = -1;
  } _talk;  // the last one
};

}  // namespace morva
