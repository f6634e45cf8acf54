/*
 * Keeps a selected place in the row of figures and sends its level, name and job to the UI. load()
 * and the select methods only change the state; refresh() then bounds the selection, lays the row
 * out and tells the UI. While `_unsorted` is set, a step also carries the selected figure along,
 * and there is no empty place. keepSort() or dropSort() must clear it before the next refresh(),
 * which reads it.
 */
#include "scenes/select/character_list.h"

#include "bridge/avatar_catalog.h"
#include "bridge/character_sort.h"
#include "engine/ui/opacity_group.h"
#include "foundation/localized_text.h"
#include "net/packets/mission.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/jobs.h"
#include "state/mission.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

/// Empty while the server hasn't told the jobs.
std::string jobOf(int32 uuid) {
  const auto jobs = NativeConnection::getJobCatalogFromNative();
  const auto job = jobs.find(uuid);
  return job == jobs.end() ? "" : jobName(job->second);
}

/// Whether the character has come to the end of the missions that teach the game.
bool knowsTheGame(int32 uuid) {
  const auto& all = customer().part<AccountMissions>().list;
  const int32 last = featureConfig().TutorialMoveRestrictionClearMission;
  if (!all) return false;
  // Only the last entry of the list counts. With `last` at 40, an id of 41 passes, and so does a
  // smaller id whose flag[0] is 0x8028, since the mask drops the top bit and leaves 40.
  for (const auto& character : all->array)
    if (const auto& missions = character.missionData.array;
        character.avatarUuid == uuid && !missions.empty())
      return missions.back().id >= last || (missions.back().flag[0] & 0x7FFF) == last;
  return false;
}

void offerStep(ButtonExpansion& button, bool offered) {
  button.SetInteractable(offered);
  button.sibling<OpacityGroup>()->setAlpha(offered ? 1 : .3f);
}

}  // namespace

void CharacterList::load() {
  _row.load();
  _shown = customer().part<AccountAvatars>().catalog;
}
bool CharacterList::showsOldCatalog() const {
  // Compares the pointers, not the contents. `_shown` keeps the old catalog alive, so a new one
  // can't turn up at the same address.
  return _shown != customer().part<AccountAvatars>().catalog;
}

bool CharacterList::select(int32 uuid) {
  const int32 slot = _row.slotOf(uuid);
  _selected = std::max(slot, 0);
  return slot >= 0;
}

bool CharacterList::selectEmptyPlace() {
  if (_unsorted || placeCount() == _row.count()) return false;
  // One past the last figure, where at() finds none and selected() is therefore null.
  _selected = _row.count();
  return true;
}

int32 CharacterList::placeCount() const {
  const int32 characters = _row.count();
  if (_unsorted) return characters;
  // 3 characters with room for 5 make 4 places, 5 make 5. One place stays even without characters
  // or room, so place 0 is valid.
  return std::max(characters + (characters < NativeConnection::GetAvatarSlotmax()), 1);
}

void CharacterList::step(int32 direction) {
  const int32 from = _selected;
  _selected = std::clamp(from + direction, 0, placeCount() - 1);
  if (_selected == from) return;
  if (_unsorted) return _row.carry(from, _selected);
  _row.select(_selected);
  tellSelected();
}

void CharacterList::refresh() {
  _selected = std::min(_selected, placeCount() - 1);
  _row.layOut(_selected);
  tellSelected();
}

void CharacterList::tellSelected() {
  _names->show(_row.figures, _unsorted ? nullptr : selected());
  if (const auto figure = selected()) {
    _stringEventAvatarLevel(getRString("character_status_lv") + std::to_string(figure->m_Lv));
    _stringEventAvatarName(figure->getName());
    _stringEventAvatarJobName(jobOf(figure->uuid));
  }
  _boolEventExistSlotAvatar(bool(selected()));
  _boolEventEmptySlot(!selected());
  _hasRoom(selected() && !_unsorted && placeCount() > _row.count());
  _buttonIslandSelect->SetInteractable(featureConfig().isUseStartIsland == 1 && mayStartIsland());
  offerStep(*_buttonLeft, _selected > 0);
  offerStep(*_buttonRight, _selected + 1 < placeCount());
}

bool CharacterList::mayStartIsland() const {
  return selected() && !servers().isTest() &&
         (featureConfig().isUseCharacterSelectGetMission == 0 || knowsTheGame(selected()->uuid));
}

bool CharacterList::canSort() const {
  return featureConfig().isUseCharacterSort == 1 && _row.count() > 1;
}

void CharacterList::beginSort() {
  _unsorted = Unsorted{_row.figures, _selected};
  tellSelected();
}

void CharacterList::keepSort() {
  auto order = CharacterSort::GetSortArray(_row.count());
  const auto moved = order.begin() + _unsorted->slot;
  // Single steps add up to one move, so one rotation does for all. In {a, b, c, d}, from slot 3 to
  // 1 gives {a, d, b, c}; from 0 to 2 gives {b, c, a, d}. A character that ends where it began
  // changes nothing.
  if (_selected < _unsorted->slot)
    std::rotate(order.begin() + _selected, moved, moved + 1);
  else
    std::rotate(moved, moved + 1, order.begin() + _selected + 1);
  CharacterSort::SetSortArray(order);
  _unsorted.reset();
}

void CharacterList::dropSort() {
  _row.figures = std::move(_unsorted->figures);
  _selected = _unsorted->slot;
  _unsorted.reset();
}

}  // namespace morva
