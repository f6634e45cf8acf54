/*
 * Lists what can be done with the pet of the house, runs the chosen deed and comes back to the
 * list. The panel that shows is also the signal between the parts: choosing a pet or a food spot
 * waits until _panel changes, and taps or the way back change it. During the rest of a deed the
 * panel is NOTHING, which hides all of them and makes going back do nothing. The house moves the
 * pets and figures, while this menu asks the questions before it.
 */
#include "island/pet_care/pet_house_menu.h"

#include "bridge/connection.h"
#include "engine/base/at_end.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "island/pet_care/free_pets.h"
#include "island/pet_care/pet_flows.h"
#include "island/pet_care/pet_menu.h"
#include "island/pet_care/pet_storage.h"
#include "island/things/island_object.h"
#include "state/pet_care.h"
#include "ui/menu_creater.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"

namespace morva {
namespace {

PetHouse& house() { return *PetHouse::Instance(); }
std::string nameOf(const IslandPetStatusPacket& pet) { return pet.status.status.name; }

/// 0 when nobody lives there.
int32 tenant() {
  const auto* pet = house().tenant();
  return pet ? pet->status.status.uuid : 0;
}
bool isEmpty() { return !house().tenant(); }
bool hasTenant() { return house().tenant(); }
bool hasName() { return hasTenant() && !nameOf(*house().tenant()).empty(); }
bool isInTrainingHouse() { return hasTenant() && house().hasTools(); }
bool hasNoName() { return hasTenant() && !hasName(); }

}  // namespace

// What one row of the list shows, when it is offered and what it runs. Deeds with movesPet don't
// start while a request that moves a pet is still unanswered.
struct PetHouseMenu::Deed {
  const char* label;
  bool (*isPossible)();
  Task<> (PetHouseMenu::*run)();
  bool movesPet = false;
};
// The rows show in this order, and the status must stay first, because visitors get just the first
// entry. putIn is there twice: it exchanges a tenant or fills an empty house, and the conditions
// never offer both.
const PetHouseMenu::Deed PetHouseMenu::kDeeds[] = {
    {"pet_house_status"_text, hasTenant, &PetHouseMenu::showStatus},
    {"pet_house_naming"_text, hasNoName, &PetHouseMenu::with<PetFlows::rename>},
    {"isl_pet_menu_food"_text, hasName, &PetHouseMenu::feed, true},
    {"pet_house_training"_text, isInTrainingHouse, &PetHouseMenu::with<PetFlows::train>},
    {"isl_pet_menu_forgot"_text, hasTenant, &PetHouseMenu::with<PetFlows::forget>},
    {"pet_house_put_out"_text, hasTenant, &PetHouseMenu::putOut, true},
    {"exchange"_text, hasTenant, &PetHouseMenu::putIn, true},
    {"pet_house_put_storage"_text, hasTenant, &PetHouseMenu::store, true},
    {"pet_house_put_in"_text, isEmpty, &PetHouseMenu::putIn, true},
    {"pet_house_out_storage"_text, isEmpty, &PetHouseMenu::fetch, true},
};

Task<bool> PetHouseMenu::InitializeAsync() {
  show(DEEDS);
  return UIHierarchyMenu::InitializeAsync();
}

void PetHouseMenu::show(Panel panel) {
  _panel = panel;
  // Remembers who the list was made for, so that onStep can tell when it is out of date.
  _listed = tenant();
  for (const Panel one : {DEEDS, PETS, FOOD}) _panels[one]->show(one == panel);
  if (panel != DEEDS) return;
  // While others may visit, the pet's status is all there is
  const std::span all(kDeeds);
  const bool isAlone = NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT;
  std::vector<const Deed*> possible;
  for (const auto& deed : isAlone ? all : all.first(1))
    if (deed.isPossible()) possible.push_back(&deed);
  _deeds->show(possible, {column([](const Deed* deed) { return deed->label; })},
               [this](const Deed* deed) { run(deed); });
}

/// However it ends, and unless another menu has taken this one's place. Who lives here is settled
/// before a pet moves.
Task<> PetHouseMenu::run(const Deed* deed) {
  if (deed->movesPet &&
      isStillAsked(PI_ShiftPetHouse, PI_PickUpStragePetToHut, PI_DepositStragePet))
    co_return;
  // Runs as well when the deed is cancelled by an exception, so the player isn't left with the
  // empty panel. liveOn comes first and clears away a meal that was broken off.
  const AtEnd refresh([self = Ref(this)] {
    if (!self) return;
    house().liveOn();
    self->show(DEEDS);
  });
  show(NOTHING);
  co_await (this->*deed->run)();
}

void PetHouseMenu::back() {
  // Going back from the pets or the food only switches the panel. The deed that waits for it
  // notices and ends by itself.
  if (_panel == DEEDS)
    house().leave();
  else if (_panel != NOTHING)
    show(DEEDS);
}

Task<int32> PetHouseMenu::choose() {
  _marked = _chosen = 0;
  showFreePets(
      *_pets, [this](int32 pet) { return pet == _marked; },
      [this](int32 pet) {
        // The first tap marks a pet and a second one on the same pet chooses it. Tapping 7, 9 and
        // 9 gives 9, as exchange returns the mark from before the tap.
        if (std::exchange(_marked, pet) == pet) _chosen = pet, show(NOTHING);
      });
  show(PETS);
  co_await until([this] { return _panel != PETS; }, whileAlive());
  // Still 0 when the player went back, which ends the loop in putIn.
  co_return _chosen;
}

// What can be done

/// The pet's own menu shows it, and leads back.
Task<> PetHouseMenu::showStatus() {
  if (NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_INVIT)
    co_return co_await tell("pet_house_not_yours"_text, object());
  openPetMenu(tenant());
}

template <auto flow>
Task<> PetHouseMenu::with() {
  // The tenant is read once, at the start, so the flow stays with that pet even if another moves
  // in meanwhile.
  return flow(tenant(), object());
}

Task<> PetHouseMenu::feed() {
  return PetFlows::serve(
      tenant(), [this](Color kind) { return serveFood(kind); }, object(),
      [this] { return chooseFoodSpot(); });
}

Task<> PetHouseMenu::chooseFoodSpot() {
  // Has to be laid before the panel shows, since onStep aims it as soon as the panel is FOOD.
  _spot = house().layFoodSpot();
  show(FOOD);
  co_await until([this] { return _panel != FOOD; }, whileAlive());
  // The list is back, so the player has given up. The exception stops the meal before the server
  // hears of it, and the refresh in run removes the spot.
  if (_panel == DEEDS) throw Cancelled();
}

void PetHouseMenu::onStep() {
  if (_panel == FOOD && _finger->IsDragging) _spot->aim(_finger->DragCurrentPosition);
  // A late answer can change the tenant while the list is open. Other panels belong to a running
  // deed and are left alone.
  if (_panel == DEEDS && _listed != tenant()) show(DEEDS);
}

Task<> PetHouseMenu::serveFood(Color kind) {
  constexpr Vector2 kAbove{0, 400};
  // Read before the pet comes, because comeToFood removes the spot. The food starts 400 above this
  // place, stays until the pet has reached it, and only then does the camera draw near.
  const Vector2 place = rectOf(*this).toLocal(_spot->onScreen());
  co_await _food->fall(place + kAbove, place, /*seconds=*/.7f, kind);
  co_await house().comeToFood();
  _food->vanish();
  co_await house().eat();
}

Task<> PetHouseMenu::putOut() {
  // A pet that is put out joins the free ones, so there must be room for it before the question is
  // asked.
  if (!petCare().hasRoom()) co_return co_await tell("pet_house_cant_put_out"_text, object());
  const auto question = getRString("pet_house_pet_name"_text, nameOf(*house().tenant())) + "\n" +
                        getRString("pet_house_doyou_put_out"_text);
  if (co_await agrees(question, object(), "island")) co_await house().moveIn(0);
}

Task<> PetHouseMenu::putIn() {
  if (petCare().countFree() == 0)
    co_return co_await tell(
        isEmpty() ? "pet_house_cant_put_in"_text : "pet_house_cant_exchange"_text, object());
  // Saying no to the question leads back to the list of pets; only going back from there ends the
  // deed.
  while (const int32 pet = co_await choose()) {
    const auto* found = petCare().find(pet);
    if (!found) continue;  // a late answer to an earlier request has taken it away
    const auto chosen = nameOf(*found);
    const auto question =
        isEmpty() ? getRString("pet_house_pet_name"_text, chosen) + "\n" +
                        getRString("pet_house_doyou_put_in"_text)
                  : getRString("pet_house_doyou_exchange"_text, nameOf(*house().tenant())) + "\n" +
                        getRString("pet_house_doyou_exchange2"_text, chosen) + "\n" +
                        getRString("pet_house_doyou_exchange3"_text);
    if (co_await agrees(question, object(), "island")) co_return co_await house().moveIn(pet);
  }
}

Task<> PetHouseMenu::store() {
  const int32 pet = tenant();
  // Loaded first, as whether the storage is full can be told only from what it holds.
  const bool isOpen = co_await PetStorage::load(whileAlive());
  if (!isOpen) co_return co_await IslandWords::tellSilence(object());
  if (PetStorage::isFull()) co_return co_await tell("island_deposit_pet_more"_text, object());
  if (co_await PetStorage::agrees(pet, /*withTicket=*/false, object())) co_await house().store();
}

Task<> PetHouseMenu::fetch() {
  co_await MenuCreater::CreateMenuAsync("UI_Menu_IslandPetStorageMenu");
}

}  // namespace morva
