// Who belongs to whom, and what everybody is up to.
#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "sampleworld/world/buffs.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/parties.h"

namespace morva::sample {
namespace {

/// What a fight leaves on the player, and with whom it was fought.
void comeFromFight(Person& who, std::istream&) {
  constexpr int16 kStronger = 45, kPoison = 251;
  constexpr int32 kGlory = 7019 * 100 + 5;  // the skill, and its level
  addBuff(who, {.category = kStronger, .buff = kGlory, .remainTime = 30});
  addBuff(who, {.category = kPoison, .buff = kGlory, .remainTime = 20});
  gather(who, {"Ada", "Bruno"});
}
const auto fighting = order<comeFromFight>("fight");

/// Whoever is near reads it over the player's head.
void tellOnlineStatus(Person& who, const PlayerOnlineStatusPacket& status) {
  for (auto& other : who.world().people())
    if (other->place.area == who.place.area) other->send(PI_UpdatePlayerOnlineStatus, status);
}
const auto choosingStatus = answers<tellOnlineStatus>(PI_UpdatePlayerOnlineStatus);

/// Some have chosen what others read over their heads.
void tellStatuses(Person& who) {
  constexpr int16 kStatuses = 8;
  Compressed<PlayerOnlineStatusPacket> statuses;
  for (auto& other : who.world().people())
    if (other->place.area == who.place.area && other->uuid() % 3 == 0)
      statuses.push_back({other->uuid(), int16(other->uuid() % kStatuses)});
  who.send(PI_VicinagePlayerOnlineStatus, statuses);
}
const auto statuses = answers<tellStatuses>(PI_VicinagePlayerOnlineStatus);

/// Here everybody has an account of their own.
void tellAccount(Person& who, const AvatarUuidPacket& whom) {
  constexpr int32 kFirstAccount = 100000;
  if (who.world().find(whom.uuid))
    who.send(VicinageCustomerUuidPacket{kFirstAccount + whom.uuid, whom.uuid});
}
const auto accounts = answers<tellAccount>(PI_GetCustomerFromAvatar);

}  // namespace
}  // namespace morva::sample
