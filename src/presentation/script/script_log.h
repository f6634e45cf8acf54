// The window in which people of the field speak, and scripts through them.
#pragma once
#include <functional>

#include "engine/object/singleton.h"
#include "ui/log/message_types.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

class ScriptLog : public Singleton<ScriptLog> {
 public:
  /// One line; below the last one the page begins anew from its top. What a person of the field
  /// says can be read again in the message log.
  void SetLog(int32 type, const std::string& text);
  /// Into the message log alone.
  void SetNpcMsg(const std::string& text);
  /// Ends the page. The next line begins another one.
  void clearDrawLog();
  bool isDisplay() const { return _window->active(); }
  /// Keeps what is shown when a page ends.
  bool forceDraw = false;

  void setNextMode() { showNext(true); }
  void setCloseMode() { showNext(true); }
  void setNoButtonMode() { showNext(false); }
  /// Until the page ends, touches on the words count as touches on the field.
  void setTouchMode();
  /// Who speaks; empty hides the plate.
  void SetNpcName(const std::string& name);
  /// Menus beside the field take the plate's place for a while.
  void hideNpcName(bool hidden);

  enum Button : int32 { NONE, NEXT, SKIP };
  /// Since the last time that anybody asked.
  Button getPushedButton() { return std::exchange(_pushed, NONE); }

  // The script engine says these
  std::function<bool()> canSkip = [] { return false; };
  std::function<void()> onNameTapped = [] {};

  MEMBERS(ScriptLog, Singleton<ScriptLog>, _window, _lines, _name, _namePlate, _next, _skip,
          pressNext, pressWords, pressSkip, pressName)

 protected:
  void onStart() override;
  void onStep() override;

 private:
  void showNext(bool shown);
  void showNpcName();
  void pressNext() { _pushed = NEXT; }
  void pressWords() {
    if (_next->active()) pressNext();
  }
  void pressSkip() { _pushed = SKIP; }
  void pressName() { onNameTapped(); }

  Ref<SceneObject> _window, _namePlate, _next, _skip;
  std::vector<Ref<Label>> _lines;
  Ref<Label> _name;
  size_t _line = 0;  // that comes next
  bool _hasPage = false, _isNameHidden = false;
  Button _pushed = NONE;
};

/// A script runs or speaks: the player can neither walk nor look about.
bool isHeldByScript();

}  // namespace morva
