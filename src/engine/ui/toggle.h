// Switches, alone or as a choice of one.
#pragma once
#include "engine/ui/control.h"

namespace morva {

class Toggle;

/// One of its toggles is on at most.
class ToggleGroup : public Component {
 public:
  bool allowNone = false;  // whether the one that is on can be switched off
  UIEvent<> allOff;        // the last one went off

  /// None when none is on.
  Ref<Toggle> on() const;
  /// Whether or not one has to be on.
  void switchOff();

  MEMBERS(ToggleGroup, Component, allowNone, allOff, switchOff)

 private:
  friend class Toggle;
  /// On pages that were never opened, too.
  std::vector<Ref<Toggle>> toggles() const;
};

class Toggle : public Control {
 public:
  Visible<bool> on{this};
  Ref<Graphic> mark;  // seen while it is on
  Ref<ToggleGroup> group;
  UIEvent<bool> change;

  void setOn(bool value);
  void setOnSilently(bool value);

  void showState() override;
  void onPointerClick(const Pointer&) override;

  MEMBERS(Toggle, Control, on, mark, group, change, setOn, setOnSilently)
};

}  // namespace morva
