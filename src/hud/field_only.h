// What only belongs over the open field: the party, familiars, pets.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/component.h"

namespace morva {

/// While no menu and no window is open, the list of menus is closed, no script runs, and nobody
/// places things on an island or looks at them.
bool isFieldOnlyShown();

/// Shows the opacity group on its object then.
class FieldOnly : public Component {
  MEMBERS(FieldOnly, Component)

 protected:
  void onStep() override;
};

/// No menu, no window and not the list of menus either lies over the field.
bool isFieldOpen();
/// Calls it whenever menus, windows or the list of menus come or go.
void onMenusChange(Subscriptions& listening, std::function<void()> refresh);

}  // namespace morva
