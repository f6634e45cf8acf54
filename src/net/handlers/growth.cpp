// What makes the player's character stronger.
#include "net/packets/growth.h"

#include "net/on.h"
#include "state/customer.h"
#include "state/growth.h"
#include "state/message.h"
#include "state/monster.h"
#include "state/status.h"

namespace morva {
namespace {

// Overwrites the values by index and leaves the others alone, then raises one flag for the whole
// packet.
void take(const std::vector<PowerUpUnit>& units) {
  for (const auto& unit : units) customer().part<ServerBonus>().values[unit.index] = unit.value;
  customer().raise(CHANGE_FLAG::SERVER_BONUS_STATUS);
}

void RecieveServerBonusStatus(const PowerUpPacketRes& bonus) {
  // A full status replaces everything, so bonuses it doesn't list have to go first.
  // RecieveServerBonusChange skips this step and so keeps them.
  customer().part<ServerBonus>().values.clear();
  take(bonus.array);
}
const auto serverBonus = on<RecieveServerBonusStatus>(PI_PowerUp);

void RecieveServerBonusChange(const PowerUpPacketRes& bonus) { take(bonus.array); }
const auto serverBonusChange = on<RecieveServerBonusChange>(PI_PowerUpChange);

void RecieveExpChange(const ExpChangePacketRes& gain) {
  auto& monsters = customer().part<NativeMonsterManager>();
  // The species is noted while the monster can still be found in the list, so it stays known by
  // uuid afterwards.
  if (const auto* beaten = monsters.MonsterList().find(gain.monsteruuid))
    monsters.former[gain.monsteruuid] = beaten->species;
  customer().part<ServerMessageManager>().PushBack(PI_ExpChange, gain);
  // Assigned and not added: the packet carries the new total.
  customer().part<PlayerStatus>().status.bExperience = gain.experience;
  customer().raise(CHANGE_FLAG::STATUS);
}
const auto expChange = on<RecieveExpChange>(PI_ExpChange);

}  // namespace
}  // namespace morva
