// Who belongs to whom, and what everybody is up to.
#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/buffs.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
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

/// What a player has chosen that others read over the head; 0 is nothing.
struct ChosenStatus {
  int16 id = 0;
};
const auto rememberedStatus = remembers<ChosenStatus>("chosen status");

/// Some of those who live here have chosen, too. A familiar can't.
int16 statusOf(Person& who) {
  constexpr int16 kStatuses = 8;
  if (isFamiliar(who)) return 0;
  if (!who.isResident) return who.part<ChosenStatus>().id;
  return who.uuid() % 3 == 0 ? int16(who.uuid() % kStatuses) : int16();
}

void showStatus(Person& who) {
  who.world().tellArea(who.place.area, PI_UpdatePlayerOnlineStatus,
                       PlayerOnlineStatusPacket{who.uuid(), statusOf(who)});
}

void chooseStatus(Person& who, const PlayerOnlineStatusPacket& wish) {
  who.part<ChosenStatus>().id = wish.online_status;
  showStatus(who);
}
const auto choosingStatus = answers<chooseStatus>(PI_UpdatePlayerOnlineStatus);

/// Who comes asks for them, and is seen by those who are there, also without any: they may know an
/// old one.
void tellStatuses(Person& who) {
  Compressed<PlayerOnlineStatusPacket> statuses;
  for (auto& other : who.world().people())
    if (areTogether(who, *other) && (statusOf(*other) || !other->isResident))
      statuses.push_back({other->uuid(), statusOf(*other)});
  who.send(PI_VicinagePlayerOnlineStatus, statuses);
  showStatus(who);
}
const auto statuses = answers<tellStatuses>(PI_VicinagePlayerOnlineStatus);

void tellStatusesOf(Person& who, const RequestMultiPlayerOnilneStatusPacket& wish) {
  Compressed<PlayerOnlineStatusPacket> statuses;
  for (const int32 uuid : wish.uuid_list)
    if (const auto other = who.world().findAnywhere(uuid))
      statuses.push_back({uuid, statusOf(*other)});
  who.send(PI_MultiPlayerOnlineStatus, statuses);
}
const auto statusesOf = answers<tellStatusesOf>();

/// Here everybody has an account of their own.
void tellAccount(Person& who, const AvatarUuidPacket& whom) {
  constexpr int32 kFirstAccount = 100000;
  if (who.world().find(whom.uuid))
    who.send(VicinageCustomerUuidPacket{kFirstAccount + whom.uuid, whom.uuid});
}
const auto accounts = answers<tellAccount>(PI_GetCustomerFromAvatar);

}  // namespace
}  // namespace morva::sample
