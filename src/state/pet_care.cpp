/*
 * Keeps the record of the player's pets, the wild guest and the storage in step with what the
 * server tells. After setOut the list, training results and arrival may come in any order: train
 * holds results back until list has the pets, and arrive keeps only what belongs to the new
 * island. arrive just notes the next guest, and welcome is what puts one in place. The guest has
 * uuid 0 and lives outside pets, so methods that take a uuid treat it apart.
 */
#include "state/pet_care.h"

#include <algorithm>

#include "state/customer.h"
#include "state/master/monster.h"
#include "state/pet_care_growth.h"

namespace morva {
namespace {

auto uuidOf(const IslandPetStatusPacket& pet) { return pet.status.status.uuid; }

}  // namespace

PetCare& petCare() { return customer().part<PetCare>(); }

IslandPetStatusPacket* PetCare::find(int32 uuid) {
  if (uuid == kGuest) return guest ? &*guest : nullptr;
  const auto found = std::ranges::find(pets, uuid, uuidOf);
  return found == pets.end() ? nullptr : &*found;
}

std::vector<const IslandPetStatusPacket*> PetCare::atLarge() const {
  std::vector<const IslandPetStatusPacket*> all;
  if (guest) all.push_back(&*guest);
  for (const auto& pet : pets)
    if (isFree(pet)) all.push_back(&pet);
  return all;
}

int32 PetCare::countFree() const { return int32(std::ranges::count_if(pets, isFree)); }

void PetCare::list(std::vector<IslandPetStatusPacket> all) {
  // The flag has to be up before the held results are replayed, or train would only put them back
  // into _trained.
  pets = std::move(all), _isListed = true;
  for (const auto& result : std::exchange(_trained, {})) train(result);
}

void PetCare::arrive(WildPetStatus itsGuest) {
  // Starts from an empty state, so what isn't carried over here, such as the old guest and the
  // storage, is gone. Pets that aren't listed yet are those of the last island and are dropped,
  // too.
  PetCare here;
  if (_isListed) here.pets = std::move(pets);
  here._isListed = _isListed, here._trained = std::move(_trained);
  here.results = std::move(results);
  here.hungerHours = hungerHours;
  // A wish that already stood at setOut was the old guest's. Only one raised since then is kept
  // for the new guest.
  here.isWooed = isWooed && !_wasWooed;
  here.nextGuest = itsGuest;
  *this = std::move(here);
}

/// Nobody says how hungry the next one is, nor how fond of the player: it takes after the last.
bool PetCare::welcome(WildPetStatus who) {
  // A kind of -1 has this bit as well.
  constexpr int32 kNone = 0x8000;
  // Hunger goes into the lowest bit and appetite above it, as a WildPetStatus has them: appetite 2
  // of a pet that may eat is 2 << 1 | 1 = 5, and is taken apart again below.
  if (guest)
    _lastGuest = {guest->status.status.id, guest->status.status.love,
                  int8(guest->foodtype << 1 | int8(mayEat(*guest)))};
  const bool isTold = who.love > 0 || who.foodType != kStarving;
  if (guest && guest->status.status.id == who.id) return false;
  // The wish ends when a guest is replaced or leaves. With nobody here before, it was told ahead
  // of the newcomer and stays.
  if (guest || who.id & kNone) isWooed = false;
  if (who.id & kNone) {
    // Values that come without a pet are kept for the next one.
    if (!guest && isTold) _lastGuest = who;
    guest.reset();
    return false;
  }
  // The last guest's values pass on only if it was fond of the player or of the same kind.
  // Otherwise the newcomer keeps 7, which reads as hungry with appetite 3.
  if (!isTold && (_lastGuest.love > 0 || _lastGuest.id == who.id))
    who.love = _lastGuest.love, who.foodType = _lastGuest.foodType;
  const auto kind = FindIslandMonsterData(who.id);
  const PetBaseStatusPacket about{.uuid = kGuest,
                                  .id = who.id,
                                  .name = kind ? kind->name : "",
                                  .love = std::max(who.love, int16(0)),
                                  .size = 100};
  const bool isHungry = who.foodType & 1;
  guest = {.status = {.status = about, .type = PetBaseIslandStatusPacket::FREE},
           .flag = int16(isHungry ? IslandPetStatusPacket::FED : 0),
           .foodtype = int8(who.foodType >> 1 & 3)};
  return true;
}

void PetCare::forgetGuest() {
  guest.reset();
  isWooed = false;
  _lastGuest = {-1, 0, kStarving};
}

void PetCare::add(IslandPetStatusPacket pet) {
  // 0 is also the guest's uuid, with which remove would send the guest away.
  if (uuidOf(pet) == 0) return;
  // A uuid stands in the list once. Its unread training results go with the old record.
  remove(uuidOf(pet));
  pets.push_back(std::move(pet));
}

void PetCare::remove(int32 uuid) {
  if (uuid == kGuest) return forgetGuest();
  std::erase_if(pets, [=](const auto& pet) { return uuidOf(pet) == uuid; });
  std::erase_if(results, [=](const auto& one) { return one.result.uuid == uuid; });
}

void PetCare::listStored(std::vector<StragePetListStatus> all) {
  stored = std::move(all);
  for (const auto& pet : stored)
    if (pet.uuid != kGuest) remove(pet.uuid);
}

void PetCare::store(int32 uuid) {
  const auto* pet = uuid == kGuest ? nullptr : find(uuid);
  if (!pet) return;
  const auto& about = pet->status.status;
  const bool mayBeRenamed = pet->status.type & PetBaseIslandStatusPacket::RENAME;
  // about refers into pets, so it has to be copied before remove erases the pet.
  stored.push_back({uuid, about.name, about.lv, about.id, about.skill, int8(mayBeRenamed)});
  remove(uuid);
}

void PetCare::pickUp(IslandPetStatusPacket pet) {
  std::erase_if(stored, [&](const auto& one) { return one.uuid == uuidOf(pet); });
  add(std::move(pet));
}

/// A wild pet tells only how fond it is of the player.
bool PetCare::update(int32 uuid, PetBaseIslandStatusPacket status) {
  auto* pet = find(uuid);
  if (!pet || (uuid != kGuest && status.status.lv <= 0)) return false;
  auto& before = pet->status;
  if (uuid == kGuest) {
    before.status.love = status.status.love;
  } else {
    // The new status replaces the whole record, so what has to stay is written into it first.
    status.status.uuid = uuid, status.status.id = before.status.id;
    status.status.name = before.status.name, status.traningNo = before.traningNo;
    before = std::move(status);
  }
  return true;
}

void PetCare::train(const PetTraningResult& result) {
  if (!_isListed) return _trained.push_back(result);
  auto* pet = find(result.uuid);
  if (!pet || isWild(*pet) || pet->status.traningNo == PetBaseIslandStatusPacket::RELAX) return;
  // A copy, as the training changes the record in place.
  auto before = pet->status;
  PetGrowth::train(pet->status, result);
  results.push_back({result, std::move(before), pet->status});
}

const PetTraining* PetCare::news() const {
  // From the newest back, passing over results whose pet isn't among the player's.
  for (auto one = results.rbegin(); one != results.rend(); ++one)
    if (std::ranges::count(pets, one->result.uuid, uuidOf)) return &*one;
  return nullptr;
}

void PetCare::settle(int32 uuid, PetBaseIslandStatusPacket::TYPE home) {
  // Both bits are cleared before the new home is set, so a pet that moves into a hut no longer
  // counts as free. The other bits of the type stay.
  constexpr int32 kHomes = PetBaseIslandStatusPacket::FREE | PetBaseIslandStatusPacket::HUT;
  if (auto* pet = uuid == kGuest ? nullptr : find(uuid))
    pet->status.type = (pet->status.type & ~kHomes) | home;
}

}  // namespace morva
