// What only belongs over the open field: the party, familiars, pets.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/component.h"

namespace morva {

/// Shows the opacity group on its object while no menu and no window is open, and the list of menus
/// is closed.
class FieldOnly : public Component {
  MEMBERS(FieldOnly, Component)

 protected:
  void onCreate() override;

 private:
  void refresh();
  Subscriptions _listening;
};

/// The same, to ask.
bool isFieldOpen();
/// Calls it whenever menus, windows or the list of menus come or go.
void onMenusChange(Subscriptions& listening, std::function<void()> refresh);

}  // namespace morva
