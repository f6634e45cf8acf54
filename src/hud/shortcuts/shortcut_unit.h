// One slot of the shortcut bar, or of the menu that fills it.
#pragma once
#include "engine/ui/opacity_group.h"
#include "engine/ui/picture.h"
#include "state/shortcut.h"
#include "ui/output.h"

namespace morva {

class ShortCutUnit : public Component {
 public:
  /// Called for a press, if what it holds can be used. In a menu that doesn't matter.
  std::function<void(ShortCutUnit&)> chosen;
  bool isInMenu = false;

  const ShortCutSaveDataUnit& content() const { return _content; }
  void hold(const ShortCutSaveDataUnit& content);
  bool isEmpty() const;
  /// Shows what it holds as it is now.
  void refresh();

  bool isSelected() const { return _isSelected; }
  void select(bool selected);
  void show(bool shown) { sibling<OpacityGroup>()->show(shown); }

  MEMBERS(ShortCutUnit, Component, _icon, _hasIcon, _caption, _name, _captionColor, _selected,
          OnSelect)

 private:
  void OnSelect();

  Ref<Picture> _icon;
  Output<bool> _hasIcon, _selected;
  Output<std::string> _caption, _name;
  Output<Color> _captionColor;

  ShortCutSaveDataUnit _content;
  bool _isUsable = false, _isSelected = false;
};

/// One for each of the bar's places: five a row, two a pair, and the automatic one. `places` hold
/// three rows, two pairs, and that.
std::vector<Ref<ShortCutUnit>> makeSlots(const Ref<ShortCutUnit>& original,
                                         const std::vector<Ref<SceneObject>>& places,
                                         const std::function<void(ShortCutUnit&)>& chosen);

}  // namespace morva
