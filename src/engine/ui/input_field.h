// A text that the player types.
#pragma once
#include "engine/input/input.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"

namespace morva {

/// As '0' to '9'; 0 for what is none. Japanese keyboards write wide ones.
char32_t typedDigit(char32_t typed);

class InputField : public Control {
 public:
  enum class Lines {
    One,
    Many,       // wraps; the enter key still ends the editing
    ManyTyped,  // the enter key begins a new line
  };

  std::string text;
  Ref<Label> label, placeholder;
  Ref<UIRect> caret;
  bool integersOnly = false;  // what is typed first replaces the number, unless it's tapped twice
  int32 characterLimit = 0;   // in UTF-16 units; 0: none
  Lines lines = Lines::One;
  UIEvent<std::string> change, submit, endEdit;
  /// Asked for each typed character in their order: what they give replaces it, 0 refuses it.
  std::vector<std::function<char32_t(char32_t)>> filters;

  void setText(const std::string& value);  // with a change event
  void setTextSilently(const std::string& value);
  void setPlaceholder(const std::string& value);
  bool editing() const { return _entry != nullptr; }
  /// The player has typed something that nobody has replaced since.
  bool isBegun() const { return text != _given; }
  void beginEditing();
  void endEditing();
  /// Whether the player broke off what he typed last; endEdit comes all the same.
  bool cancelled() const { return _cancelled; }

  void onCreate() override;
  void onStep() override;
  void onLateStep() override;
  void onDisable() override;
  void onPointerClick(const Pointer& pointer) override;

  MEMBERS(InputField, Control, text, label, placeholder, caret, integersOnly, characterLimit, lines,
          change, submit, endEdit, setText, setTextSilently, setPlaceholder)

 private:
  void takeTyped();
  /// What may stand in the text of what was typed between its two parts.
  std::string allowed(std::string_view typed, const std::string& before,
                      const std::string& behind) const;
  void showCaret();

  std::shared_ptr<TextEntry> _entry;  // while the player types
  std::string _given;                 // what stood there before they did
  bool _cancelled = false;
  bool _isReplaced = false;  // by what is typed first
  Vector2 _labelPlace;
};
EnumNames<InputField::Lines> enumNames(InputField::Lines);

}  // namespace morva
