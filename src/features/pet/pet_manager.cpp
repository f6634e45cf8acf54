/*
 * Keeps the player's pets, asks the server to call them, send them home or instruct them, and
 * carries out what it reports. Calls and returns only raise a flag while they wait; who is out
 * changes when update() takes the queued reports. In each frame reports come first, then the
 * delays, then the step or the fading of the pet that is out. Orders live twice: `_orders` as the
 * server knows them and `_wanted` as the player last wished.
 */
#include "features/pet/pet_manager.h"

#include "battle/monster_manager.h"
#include "engine/base/at_end.h"
#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "features/pet/pet_monster.h"
#include "features/pet/pet_news.h"
#include "foundation/localized_text.h"
#include "net/requests/pet_fight.h"
#include "skills/player_side.h"
#include "skills/rules/conditions.h"
#include "skills/stage.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/party.h"
#include "state/pet_fight.h"
#include "ui/done_or_told.h"
#include "world/surroundings.h"

namespace morva {
namespace {

const auto placedPetManager = inScenes<PetManager>("Game").after<MonsterManager>();

// The index is the action in PetInstructData, so the order matters, and requestInstruct() goes
// round as many actions as stand here.
constexpr PetAction kPetActions[] = {
    {"pet_action_attack"_text, "pet_info_1"_text},
    {"pet_action_cover"_text, "pet_info_2"_text, "pet_info_3"_text},
    {"pet_action_heal"_text, "pet_info_4"_text, "pet_info_5"_text},
};

bool isInParty() { return !customer().part<Party>().members.empty(); }

}  // namespace

/// Parties fight without pets.
void PetManager::onCreate() {
  Singleton::onCreate();
  // Looks the manager up at each call instead of keeping it, so that it yields an empty list when
  // there is none.
  playerSide().petSkills = [] {
    std::vector<int32> skills;
    if (const auto pets = Instance())
      for (const auto& pet : pets->pets()) skills.push_back(pet->about.skill);
    return skills;
  };
  onChange(CHANGE_FLAG::PARTY).add(_listening, [this] {
    if (isInParty()) requestPetReturn(/*isForced=*/true);
  });
}

const PetList& PetManager::pets() {
  // Sorts the list itself at each call, so an index is good only until the next call.
  petOrder().sort(_pets);
  return _pets;
}

Ref<PetMonster> PetManager::find(int32 uuid) const {
  const auto found =
      std::ranges::find_if(_pets, [=](const auto& pet) { return pet->about.uuid == uuid; });
  return found == _pets.end() ? nullptr : *found;
}

// ---- Who comes along

bool PetManager::isBusy() const {
  // Reports not yet taken count too: an answer may have arrived while the pet it brings is still
  // waiting for update().
  return _isCalling || _isSendingHome || _isLeaving ||
         !customer().part<PetsInField>().reports.empty();
}

void PetManager::requestAccompany(int32 uuid) {
  if (isInParty()) return stage().line(MSG_ERROR, getRString("pet_cant_summon"));
  // One call at a time; another made meanwhile is dropped, not queued.
  if (!_isCalling && !SkillManager::isUnderBuffOath()) call(uuid);
}

Task<> PetManager::call(int32 uuid) {
  _isCalling = true;
  // Lowers the flag however the task ends, so a refusal doesn't block the calls after it.
  const AtEnd done([this] { _isCalling = false; });
  co_await doneOrTold(RequestPetAccompany(uuid, whileAlive()), "pet_summon"_text,
                      [](const PetMorvaStatusPacket& answer) { return answer.status.uuid != 0; });
}

void PetManager::requestPetReturn(bool isForced) {
  if (!accompanying() || _isSendingHome) return;
  // Force passes over the oath, as when a party forms or the time is up, but not over a return
  // already under way.
  if (isForced || !SkillManager::isUnderBuffOath()) sendHome();
}

Task<> PetManager::sendHome() {
  _isSendingHome = true;
  const AtEnd done([this] { _isSendingHome = false; });
  co_await doneOrTold(RequestPetReturn(whileAlive()), "pet_return"_text);
}

/// Who taps twice to call a pet doesn't want it to go.
void PetManager::requestSummon() {
  if (const auto pet = accompanying(); pet && pet->isAppearing()) return;
  // The same request calls and sends home, depending on whether somebody is out. Otherwise the
  // first in the sorted list is called.
  if (_out) return requestPetReturn();
  const auto& all = pets();
  if (!all.empty()) requestAccompany(all[0]->about.uuid);
}

void PetManager::requestNextSummon() {
  if (!_out) return stage().line(MSG_ERROR, getRString("shortcut_pet_dont_summon"));
  const auto& all = pets();
  const size_t now = size_t(std::ranges::find(all, _out) - all.begin());
  // Goes once round the list from the present pet: from index 2 of 4 it tries 3, 0 and 1. Those
  // who are down are passed over, and if all others are, nobody is called.
  for (size_t i = 1; i < all.size(); ++i)
    if (const auto& next = all[(now + i) % all.size()]; !next->isDead())
      return requestAccompany(next->about.uuid);
}

// ---- How they fight

const PetAction& actionOf(const PetInstructData& orders) {
  return kPetActions[std::clamp<int32>(orders.action, 0, int32(std::size(kPetActions)) - 1)];
}

void PetManager::requestInstruct() {
  // Starts from the last wish, not from what the server knows, so that quick presses each move one
  // on.
  auto next = _wanted;
  next.action = int16(size_t(next.action + 1) % std::size(kPetActions));
  _tellsAction = true;
  instruct(next);
}

void PetManager::instruct(const PetInstructData& orders) {
  _wanted = orders;
  // A running task sees the new wish in its loop, so a second one would only send it twice.
  if (!_isInstructing) tellOrders();
}

/// Until the server knows the player's last word, or doesn't agree.
Task<> PetManager::tellOrders() {
  _isInstructing = true;
  // Whatever ends the task, a wish the server didn't take is dropped, so later changes start from
  // the orders that hold.
  const AtEnd done([this] {
    _isInstructing = _tellsAction = false;
    _wanted = _orders;
  });
  while (_wanted != _orders) {
    // A copy, because the player may change `_wanted` during the wait. If A was told and B wished
    // meanwhile, A is obeyed and the loop goes round again with B.
    const auto told = _wanted;
    // May run after this task has ended, so it checks that the manager is still there.
    const auto follow = [self = Ref(this), told] {
      if (self) self->obey(told);
    };
    co_await doneOrTold(RequestPetInstruct(told, whileAlive(), follow), "pet_order"_text);
    // Refused, and nothing new was wished: give in, or the loop would ask the same for ever. A
    // newer wish is kept and told next.
    if (_orders != told && _wanted == told) _wanted = _orders;
  }
}

/// The server may have agreed after nobody waited for it any more.
void PetManager::obey(const PetInstructData& orders) {
  _orders = orders;
  // While the task runs, `_wanted` may already hold a newer wish that must not be overwritten.
  if (!_isInstructing) _wanted = orders;
  if (_tellsAction)
    stage().line(MSG_BLOG,
                 getRString("shortcut_pet_instruct_info", getRString(actionOf(orders).name)));
}

// ---- Once a frame

void PetManager::update() {
  // During a script nothing is counted or moved, and the reports stay queued until it is over.
  if (surroundings().isScriptRunning()) return;
  const int32 milliseconds = clock().frameMilliseconds();
  countTimeOut(milliseconds);
  // The queue is emptied before the first report is handled, so whatever is added meanwhile waits
  // for the next frame.
  for (const auto& report : std::exchange(customer().part<PetsInField>().reports, {}))
    std::visit([this](const auto& one) { take(one); }, report);
  // Runs for all pets, so those who aren't out get over their delays too.
  for (const auto& pet : _pets) pet->passDelays(milliseconds);
  if (!_out) return;
  // Until it has faded fully it still moves; then the place becomes free and nobody is left to
  // step.
  if (_isLeaving && _out->fadeAway()) {
    _out->vanish();
    _out = nullptr;
    _isLeaving = false;
    return;
  }
  moveOut();
}

/// After five minutes they want to go home. Those who are down don't count them.
void PetManager::countTimeOut(int32 milliseconds) {
  constexpr int32 kLongest = 5 * 60 * 1000;
  const auto pet = accompanying();
  if (!pet || pet->isDead()) return;
  _timeOut += milliseconds;
  if (_timeOut <= kLongest) return;
  // Back to zero before asking, so that the line isn't told again in each frame until the pet has
  // gone.
  _timeOut = 0;
  stage().line(MSG_ERROR, getRString("pet_go_home", pet->m_name));
  requestPetReturn(/*isForced=*/true);
}

/// Once it has struck or healed, the others have to wait as long as it does.
void PetManager::moveOut() {
  // Taken before the step, as a delay that is longer afterwards must have started in it. If 0
  // becomes 3000, the others get 3000 too, and calling another pet doesn't get round the wait.
  const int32 untilBlow = _out->attackDelay.left, untilMagic = _out->magicDelay.left;
  _out->step(_orders, _isSendingHome || _isLeaving);
  for (const auto& pet : _pets) {
    if (pet == _out || pet->isDead()) continue;
    if (_out->attackDelay.left > untilBlow) pet->attackDelay = _out->attackDelay;
    if (_out->magicDelay.left > untilMagic) pet->magicDelay = _out->magicDelay;
  }
}

// ---- What the server tells

/// In place of those that there were. Who is there still goes on.
void PetManager::take(const PetInstructStatusPacket& all) {
  _orders = _wanted = all.instruct;
  PetList now;
  for (const auto& record : all.array) {
    // A known pet keeps its object and only learns the new values. New ones stay unseen until they
    // are called.
    auto pet = find(record.uuid);
    if (!pet) {
      pet = ModelFactory::Instantiate<PetMonster>(&object());
      pet->initialize();
      pet->vanish();
    }
    pet->learn(record);
    now.push_back(pet);
  }
  // The new list is in place before those missing from it are disposed of.
  for (const auto& pet : std::exchange(_pets, now))
    if (std::ranges::find(now, pet) == now.end()) pet->Dispose();
}

/// At once, though the one before may not have gone yet.
void PetManager::take(const PetMorvaStatusPacket& summoned) {
  if (summoned.status.uuid == 0) return;  // a no
  // The new pet takes over the foe of the one before.
  const int32 target = _out ? _out->target : -1;
  // Must come before the search, since the same pet may be called again and then has to appear
  // anew.
  if (_out) _out->vanish();
  _isLeaving = false;
  _out = find(summoned.status.uuid);
  if (!_out) return;
  _out->appear();
  _out->target = target;
  if (isInParty()) requestPetReturn(/*isForced=*/true);  // which has formed meanwhile
}

// Only marks it; update() lets it fade and then clears `_out`. With nobody out the mark must stay
// off, as update() would never take it back and isBusy() would stay true.
void PetManager::take(const PetIsSentHome&) { _isLeaving = bool(_out); }

void PetManager::take(const PetAttackPacketRes& blow) {
  if (_out) showPetAttack(*_out, blow);
}
void PetManager::take(const PetDamagePacketRes& damage) {
  // Damage to a pet that has been replaced meanwhile is not shown on its successor.
  if (_out && _out->about.uuid == damage.uuid) showPetDamage(*_out, damage);
}
void PetManager::take(const PetHealPacketRes& healed) {
  if (_out) showPetHeal(*_out, healed);
}
void PetManager::take(const PetDropItemPacketRes2& found) {
  if (_out) showPetDrop(*_out, found);
}
void PetManager::take(const ExpChangePetPacket& gain) {
  // Looked up in the whole list, so it needn't be the one that is out.
  if (auto pet = find(gain.status.status.uuid)) showPetGain(*pet, gain);
}

/// The one that falls hands over to the next, if its master can do that.
void PetManager::take(const PetHpMpChangePacketRes& changes) {
  bool hasFallen = false;
  for (const auto& [uuid, hp, mp] : changes.array)
    if (auto pet = find(uuid)) {
      pet->setMp(mp);
      if (pet->setHp(hp)) hasFallen |= pet == accompanying();
    }
  // Only after all changes are in, so that a pet which fell in the same report isn't chosen as the
  // next.
  if (hasFallen && SkillManager::isBatonTouch()) requestNextSummon();
}

}  // namespace morva
