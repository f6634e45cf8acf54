// A list of players, who of them is chosen, and what the player can do to that one. Each menu of
// people says whom it lists.
#pragma once
#include "features/target/actions.h"
#include "ui/list/list_scroll.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {

class MenuPeople : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override;

  MEMBERS(MenuPeople, UIHierarchyMenu, _list, _details, _name, _account, _status, _hint)

 protected:
  virtual std::vector<TargetPlayer> people() const = 0;
  /// What the player reads of that one beside the name; empty without anything to tell.
  virtual std::string noteOf(const TargetPlayer&) const { return ""; }
  /// The online status of who is chosen; empty where the menu doesn't tell it.
  virtual std::string statusOf(const TargetPlayer&) const { return ""; }
  /// Somebody was chosen by hand or by the menu itself.
  virtual void onChosen(const TargetPlayer&) {}
  virtual void onDone(eEditType) {}

  /// Reads anew whom the player has blocked, who can touch nothing meanwhile.
  Task<> readBlocked();
  /// Lists who is there now. Who is chosen stays so while listed.
  void rebuild();
  /// The same people, as they are now.
  void refresh();
  void choose(const TargetPlayer& whom);
  /// Does it to who is chosen.
  Task<> press(eEditType type);
  const std::vector<TargetPlayer>& listed() const { return _people; }

 private:
  const TargetPlayer* chosen() const;
  void showDetails();

  Ref<ListScroll> _list;
  Ref<OpacityGroup> _details;  // hidden while nobody is chosen
  UIEvent<std::string> _name, _account, _status;
  UIEvent<std::string> _hint;  // while nobody is chosen
  std::vector<Ref<TargetEditButton>> _actions;
  std::vector<TargetPlayer> _people;
  int32 _chosen = 0;
};

}  // namespace morva
