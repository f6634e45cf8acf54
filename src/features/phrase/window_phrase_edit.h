// Lets the player write a phrase. It tells which macros there are, and writes them for what the
// player wears or can cast.
#pragma once
#include <optional>

#include "engine/ui/input_field.h"
#include "features/phrase/fixed_phrases.h"
#include "foundation/localized_text.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowPhraseEdit : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_PhraseEdit";
  struct WindowTransmitData {
    FixedPhrase Phrase;
    std::function<void(std::optional<FixedPhrase>)> CallBack;  // none: it stays as it is
  };
  void SetTransmitData(const WindowTransmitData& data);

  void readEquip() { compose("read_equip"_text, equipMacros()); }
  void readSkill() { compose("read_skill"_text, skillMacros()); }
  void save() { answer(FixedPhrase{_title->text, _body->text}); }
  void cancel() { answer({}); }

  MEMBERS(WindowPhraseEdit, UIHierarchyWindow, _title, _body, _macros, readEquip, readSkill, save,
          cancel)

 private:
  static std::string equipMacros();
  std::string skillMacros() const;
  /// Asks first whether what stands there may go.
  Task<> compose(const char* title, std::string macros);
  void answer(std::optional<FixedPhrase> phrase);

  Ref<InputField> _title, _body;
  Ref<ListScroll> _macros;
  std::function<void(std::optional<FixedPhrase>)> _callBack;
};

}  // namespace morva
