// The one menu in which a script asks for more than its list can.
#pragma once
#include "engine/object/component.h"

namespace morva {

class ScriptMenuBase {
 public:
  static constexpr int32 kNoAnswer = -2;
  virtual ~ScriptMenuBase() = default;
  virtual int32 GetRetVal() const = 0;
  virtual void Close() = 0;
  virtual void Disable() = 0;
};

/// Opened by a script's command. The script looks for the answer with each step, and closes it
/// then.
class ScriptMenuManager {
 public:
  /// `menu` is a ScriptMenuBase, too.
  void show(Ref<Component> menu) { _menu = menu; }
  int32 UpdateMenu() const { return now() ? now()->GetRetVal() : ScriptMenuBase::kNoAnswer; }
  void DisableMenu() {
    if (now()) now()->Disable();
  }
  void CloseMenu() {
    if (now()) now()->Close();
    _menu = nullptr;
  }

 private:
  ScriptMenuBase* now() const { return dynamic_cast<ScriptMenuBase*>(_menu.get()); }
  Ref<Component> _menu;
};
ScriptMenuManager& scriptMenus();

}  // namespace morva
