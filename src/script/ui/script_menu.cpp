/*
 * Gives all callers of scriptMenus the same single menu manager.
 */
#include "script/ui/script_menu.h"

#include "engine/base/global.h"

namespace morva {

ScriptMenuManager& scriptMenus() {
  static Global<ScriptMenuManager> manager;
  return *manager;
}

}  // namespace morva
