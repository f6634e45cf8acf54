// What players press, and buttons.
#pragma once
#include "engine/object/event.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"

namespace morva {

/// Shows by the tint of its graphic whether it is pressed, and whether it can be.
class Control : public UIPart, public PressListener {
 public:
  Visible<bool> interactable{this, true};
  Ref<Graphic> graphic;  // none: the one on its own object
  Visible<Color> pressedTint{this, {0.8f, 0.8f, 0.8f, 1}};
  Visible<Color> disabledTint{this, {0.5f, 0.5f, 0.5f, 1}};

  void setInteractable(bool value) { interactable = value; }
  /// Interactable, and in no group that isn't.
  bool usable() const;

  void onCreate() override;
  void showState() override;
  void onDisable() override { _pressed = false; }
  void onPointerDown(const Pointer&) override;
  void onPointerUp(const Pointer&) override { _pressed = false; }
  void onPointerExit(const Pointer&) override { _pressed = false; }

  MEMBERS(Control, UIPart, interactable, graphic, pressedTint, disabledTint, setInteractable)

 private:
  Visible<bool> _pressed{this};
};

class Button : public Control {
 public:
  UIEvent<> press;

  void onPointerClick(const Pointer&) override {
    if (usable()) press();
  }

  MEMBERS(Button, Control, press)
};

}  // namespace morva
