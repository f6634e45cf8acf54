/*
 * Moves pets between the island and the storage through three panels, of which show() makes one
 * visible at a time. load() asks the server first; from then on taps set _chosen, refresh()
 * redraws from it and from the shared pet-care state, and deposit() or pickUp() sends a request
 * and shows its panel again. Opened inside a pet's house, the menu starts with the stored pets and
 * hands the one picked up to that house. onStep() catches changes in the number of stored pets
 * that no tap of this menu has redrawn.
 */
#include "island/pet_care/pet_storage_menu.h"

#include "foundation/localized_text.h"
#include "island/pet_care/free_pets.h"
#include "island/pet_care/pet_house.h"
#include "island/pet_care/pet_storage.h"
#include "net/requests/pet_care.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/pet_care.h"
#include "state/pet_care_growth.h"
#include "state/pet_skills.h"
#include "state/status.h"
#include "ui/awaited.h"
#include "ui/menu_rows.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"

namespace morva {
namespace {

constexpr int32 kPetsOfPage = 10;
constexpr const char* kTitles[] = {"island_pet_storage_big"_text, "island_pet_select_pick"_text,
                                   "island_pet_select_deposit"_text};  // by Panel

/// What the list doesn't say of it, its own record does.
PetBaseIslandStatusPacket whole(const StragePetListStatus& pet, const StragePetStatus& rest) {
  // Uuid, id, name, level and skill come from the list; love, the statuses and stamina come from
  // the record, so they mean nothing until that has arrived.
  return {.status = {.uuid = pet.uuid,
                     .id = pet.id,
                     .name = pet.name,
                     .lv = pet.lv,
                     .love = rest.love,
                     ._base = rest._base,
                     .bStr = rest.bStr,
                     .bInt = rest.bInt,
                     .bVit = rest.bVit,
                     .bDex = rest.bDex,
                     .bAgi = rest.bAgi,
                     .bLuk = rest.bLuk,
                     .skill = pet.skill},
          .stamina = rest.stamina};
}

// Rounds up and gives at least one page: 0 or 10 pets make 1 page, 11 make (11 - 1) / 10 + 1 = 2.
int32 pages() { return (std::max(int32(petCare().stored.size()), 1) - 1) / kPetsOfPage + 1; }

/// By age, from 1.
auto numberOf(const StragePetListStatus& pet) {
  // Counts the smaller uuids, so the number doesn't depend on the order shown: among 5, 8 and 9,
  // the pet with 8 is No. 2.
  return 1 + std::ranges::count_if(petCare().stored,
                                   [&](const auto& other) { return other.uuid < pet.uuid; });
}

std::string outOf(size_t count, int32 most) { return fmt::format("{}/{}", count, most); }

const auto inMenus = menuRows({{.id = 33,
                                .list = ISLAND_SETTING_LIST,
                                .label = "island_pet_storage_smoll"_text,
                                .menu = "UI_Menu_IslandPetStorageMenu",
                                .places = MenuRow::ISLAND,
                                .only = &kOnOwnIsland}});

}  // namespace

Task<bool> PetStorageMenu::InitializeAsync() {
  _panel = PetHouse::Instance() ? STORED : CHOICE;
  _title(kTitles[_panel]);
  _known->show(false);  // until the server has told what there is
  co_await UIHierarchyMenu::InitializeAsync();
  // Not awaited: the menu finishes opening while the server is still being asked, and _known stays
  // hidden meanwhile.
  load();
  co_return true;
}

Task<> PetStorageMenu::load() {
  if (!co_await PetStorage::load(whileAlive())) {
    co_await IslandWords::tellSilence(object());
    co_return Destory();
  }
  show(_panel);
  // Listening starts only after the first show(), so a change of money or tickets can't redraw the
  // panels before the storage is known.
  _known->show(true);
  for (const auto change : {CHANGE_FLAG::STATUS, CHANGE_FLAG::ITEM})  // money and tickets
    onChange(change).add(_listening, bind(this, &PetStorageMenu::refresh));
}

void PetStorageMenu::showChoice() { show(CHOICE); }
void PetStorageMenu::showStored() { show(STORED); }
void PetStorageMenu::showFree() {
  if (PetStorage::isFull())
    tell("island_deposit_pet_more"_text, object());
  else
    show(FREE);
}

void PetStorageMenu::back() {
  // Within a house the choice is skipped on opening, so there is no panel to go back to.
  if (_panel == CHOICE || PetHouse::Instance())
    Destory();
  else
    showChoice();
}

void PetStorageMenu::show(Panel panel) {
  // deposit() comes back here with FREE even when its pet took the last place, and then the choice
  // is shown instead.
  if (panel == FREE && PetStorage::isFull()) panel = CHOICE;
  _panel = panel;
  _chosen.reset();
  _hasValues = true;
  for (const Panel one : {CHOICE, STORED, FREE}) _panels[one]->show(one == panel);
  const auto first = std::ranges::find_if(petCare().pets, isFree);
  // The first free pet is chosen at once, so the details are filled and a single tap on it already
  // leads to the deposit.
  if (panel == FREE && first != petCare().pets.end()) _chosen = first->status;
  refresh();
}

/// The server may have agreed after nobody waited for it any more. Who is chosen stays so, if they
/// are there.
void PetStorageMenu::onStep() {
  // refresh() stores the new count, so one change is handled once. The choice panel needs no care,
  // as show() redraws on leaving it.
  if (_panel == CHOICE || _storedCount == petCare().stored.size()) return;
  const bool isThere =
      _panel == FREE ? petCare().find(chosen()) != nullptr
                     : std::ranges::count(petCare().stored, chosen(), &StragePetListStatus::uuid);
  // If the chosen pet is gone, show() drops it and starts the panel afresh; otherwise a redraw
  // keeps the choice.
  isThere ? refresh() : show(_panel);
}

void PetStorageMenu::refresh() {
  _title(kTitles[_panel]);
  _storedCount = petCare().stored.size();
  _counts[0]->setText(outOf(petCare().stored.size(), PetStorage::size()));
  _counts[1]->setText(outOf(size_t(petCare().countFree()), PetCare::kMostFree));
  _money(getRString("draw_rezuv", customer().part<PlayerStatus>().status.bMoney));
  _ticket->SetText(getRString("island_ticket_num"_text, PetStorage::tickets()));
  _ticket->object().setActive(PetStorage::tickets() > 0);
  // Without a chosen pet these have nothing to act on.
  for (const auto& button : {_deposit, _ticket, _pickUp})
    button->SetInteractable(_chosen.has_value());
  _details->show(_panel != CHOICE);
  describe();
  if (_panel == STORED) listStored();
  if (_panel == FREE)
    showFreePets(
        *_free, [this](int32 pet) { return pet == chosen(); }, [this](int32 pet) { tapFree(pet); });
  _isNobodyFree(petCare().countFree() == 0);
}

void PetStorageMenu::listStored() {
  constexpr const char* kOrders[] = {"island_pet_storage_sorting_number"_text,
                                     "island_pet_storage_sorting_level"_text};
  for (const Order order : {BY_NUMBER, BY_LEVEL})
    _sortings[order]->SetText(getRString(kOrders[order]) + (order != _order ? ""
                                                            : _isDescending ? " ↓"
                                                                            : " ↑"));
  // The list may have shrunk: on the second page (1) with 11 pets, fetching one leaves 1 page, and
  // the number falls back to 0.
  _pageNumber = std::min(_pageNumber, pages() - 1);
  _page(fmt::format("{}/{}", _pageNumber + 1, pages()));
  using Pet = StragePetListStatus;
  // Page 1 drops the first 10 of the sorted pets and shows the next 10, or as many as are left.
  _stored->show(
      sorted() | std::views::drop(_pageNumber * kPetsOfPage) | std::views::take(kPetsOfPage),
      {column(&Pet::name), column([this](const Pet& pet) { return pet.uuid == chosen(); }),
       column([](const Pet& pet) { return fmt::format("No.{}   LV {}", numberOf(pet), pet.lv); })},
      [this](const Pet& pet) { tapStored(pet.uuid); });
}

void PetStorageMenu::describe() {
  constexpr const char* kNone = "-----";
  const auto values = _chosen ? PetGrowth::values(*_chosen) : std::vector<int32>();
  // Dashes also stand for a stored pet whose record hasn't come yet; its name and skill are known
  // from the list. values() has to give at least as many numbers as there are labels.
  for (size_t i = 0; i < _values.size(); ++i)
    _values[i]->setText(_chosen && _hasValues ? std::to_string(values[i]) : kNone);
  _name(_chosen ? _chosen->status.name : kNone);
  _skill(_chosen
             ? petSkillName(_chosen->status.skill).value_or(getRString("island_pet_non_skill"_text))
             : kNone);
}

Task<> PetStorageMenu::settle(Deed<bool> request) {
  co_await IslandWords::isDone(std::move(request), object());
  // The order goes back to the plain one whatever the outcome of the request was.
  _order = BY_NUMBER, _isDescending = false;
}

// The stored ones

std::vector<StragePetListStatus> PetStorageMenu::sorted() const {
  auto all = petCare().stored;
  std::ranges::sort(all, {}, &StragePetListStatus::uuid);
  // The stable sort keeps equal levels in order of uuid. With uuid:level 1:5, 2:3 and 3:5 the
  // order is 2, 1, 3, and reversed 3, 1, 2.
  if (_order == BY_LEVEL) std::ranges::stable_sort(all, {}, &StragePetListStatus::lv);
  if (_isDescending) std::ranges::reverse(all);
  return all;
}

void PetStorageMenu::turn(int32 step) {
  if (pages() == 1) return;
  // Adding pages() keeps the sum from going negative for a step of -1 and wraps around: from page
  // 0 of 3, (0 - 1 + 3) % 3 = 2.
  _pageNumber = (_pageNumber + step + pages()) % pages();
  _chosen.reset();
  refresh();
  _stored->toStart();
}

void PetStorageMenu::sort(int32 by) {
  // Has to be worked out before _order changes. Tapping the level three times gives ascending,
  // descending, ascending; another order starts ascending.
  _isDescending = _order == by && !_isDescending;
  _order = Order(by);
  show(STORED);
  _stored->toStart();
}

Task<> PetStorageMenu::tapStored(int32 pet) {
  const auto choose = [=, this](const StragePetStatus* rest) {
    const auto& all = petCare().stored;
    // Looked up on each call, since the pet may have left the storage while its record was on the
    // way.
    const auto found = std::ranges::find(all, pet, &StragePetListStatus::uuid);
    _chosen.reset();
    if (found != all.end()) _chosen = whole(*found, rest ? *rest : StragePetStatus());
    _hasValues = rest;
    refresh();
  };
  // Shows at once what the list knows, with dashes for the values, and fills them in when the
  // record arrives. Without an answer the dashes stay.
  choose(nullptr);
  const auto rest = co_await awaited(RequestStoredPet(pet, whileAlive()));
  // A late record is dropped if the player has chosen another pet meanwhile.
  if (rest && chosen() == pet) choose(rest.record.get());
}

Task<> PetStorageMenu::pickUp() {
  if (!_chosen || isStillAsked(PI_PickUpStragePet)) co_return;
  // Kept apart from _chosen, which may change while the question is open.
  const int32 pet = chosen();
  const auto question = _chosen->status.name + "\n" + getRString("island_is_pet_pick_up"_text);
  if (!co_await agrees(question, object(), "island")) co_return;
  // The house takes over from here, so neither the room on the island nor settle() matters on this
  // path.
  if (auto house = PetHouse::Instance()) {
    Destory();
    house->moveInStored(pet);
    co_return;
  }
  if (!petCare().hasRoom()) co_return co_await tell("island_no_vacancies"_text, object());
  co_await settle(RequestPetPickUp(pet, whileAlive()));
  show(STORED);
}

// Those on the island

/// The first tap shows one, the second one sends it away.
void PetStorageMenu::tapFree(int32 uuid) {
  if (uuid == chosen()) {
    deposit(/*withTicket=*/false);
  } else if (const auto* pet = petCare().find(uuid)) {
    _chosen = pet->status;
    refresh();
  }
}

Task<> PetStorageMenu::deposit(bool withTicket) {
  const int32 pet = chosen();
  // chosen() gives 0 when no pet is chosen, which ends this before anything is asked.
  if (!pet || !co_await PetStorage::agrees(pet, withTicket, object())) co_return;
  // A ticket's uuid of 0 tells that the fee is paid in money.
  co_await settle(RequestPetDeposit(pet, withTicket ? PetStorage::ticket() : 0, {}, whileAlive()));
  show(FREE);
}

}  // namespace morva
