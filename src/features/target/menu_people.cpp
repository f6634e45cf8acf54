/*
 * Runs a list of players with one of them chosen, while derived menus supply the people and their
 * notes. Choosing sets _chosen and rebuilds the list; rebuild() asks people() anew, and
 * showDetails() then fills the name, status, account and buttons for whoever _chosen still finds.
 * A button press goes through ExcutionEvent() and reaches onDone() only when the action was done.
 */
#include "features/target/menu_people.h"

#include "characters/vicinage_manager.h"
#include "foundation/localized_text.h"
#include "net/requests/friend_block.h"
#include "skills/presentation/message_listeners.h"
#include "text/game_master_name.h"
#include "ui/until_answered.h"

namespace morva {

Task<bool> MenuPeople::InitializeAsync() {
  _actions = object().allBelow<TargetEditButton>(true);
  for (auto& action : _actions)
    action->button().SetSelectedEvent([this, type = action->does] { press(type); });
  messageListeners().customerOf.add(_listening, [this](int32, int32) { showDetails(); });
  rebuild();
  return UIHierarchyMenu::InitializeAsync();
}

Task<> MenuPeople::readBlocked() {
  const UntilAnswered block;
  co_await ResetBlackListDataAsync(whileAlive());
}

// Looks _chosen up by uuid each time, because rebuild() replaces _people and a kept pointer would
// dangle. Null when that player is no longer listed or nobody was chosen.
const TargetPlayer* MenuPeople::chosen() const {
  const auto found = std::ranges::find(_people, _chosen, &TargetPlayer::uuid);
  return found == _people.end() ? nullptr : &*found;
}

void MenuPeople::rebuild() {
  _people = people();
  _list->show(_people,
              {column(&TargetPlayer::shownName),
               column([this](const TargetPlayer& one) { return one.uuid == _chosen; }),
               column([this](const TargetPlayer& one) { return noteOf(one); })},
              bind(this, &MenuPeople::choose));
  _hint(_people.empty() ? "people_nobody" : "people_choose");
  showDetails();
}

void MenuPeople::refresh() {
  _list->refresh();
  showDetails();
}

void MenuPeople::choose(const TargetPlayer& whom) {
  _chosen = whom.uuid;
  if (!isGameMasterName(whom.name))
    VicinageManager::Instance()->sendGetVicinageCustomerUuidPacket(whom.uuid);
  onChosen(whom);
  rebuild();
}

void MenuPeople::showDetails() {
  const auto* whom = chosen();
  _details->show(whom);
  if (!whom) return;
  _name(whom->shownName());
  const std::string status = statusOf(*whom);
  _status(status.empty() ? "" : getRString("online_status_target_menu") + ": " + status);
  const auto people = VicinageManager::Instance();
  _account(isGameMasterName(whom->name)
               ? ""
               : getRString("acid_format", people->getVicinageCustomerUuidString(whom->uuid)));
  for (auto& action : _actions) action->update(*whom);
}

Task<> MenuPeople::press(eEditType type) {
  const auto* whom = chosen();
  // A copy, as a rebuild() while the question is open would replace what whom points to. With
  // nobody chosen it has uuid 0 and an empty name.
  const TargetPlayer player = whom ? *whom : TargetPlayer{};
  if (co_await ExcutionEvent(type, player, object(), whileAlive())) onDone(type);
}

}  // namespace morva
