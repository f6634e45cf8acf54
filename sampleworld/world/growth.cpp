// Experience, and the levels that it brings.
#include "sampleworld/world/growth.h"

#include "net/packets/growth.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/parties.h"
#include "sampleworld/world/status.h"
#include "state/exp_table.h"

namespace morva::sample {
namespace {

void gainByHand(Person& who, std::istream& words) {
  int32 points = 0;
  // Without a readable number nothing is gained.
  if (words >> points) gainExperience(who, points);
}
const auto gainingByHand = order<gainByHand>("experience POINTS");

/// Who has reached a new level is as good as new, and everybody learns of it.
void celebrate(Person& who) {
  who.hp = who.mp = 255;
  // Has to be cleared before tellStatus, which would otherwise be called while the character still
  // counts as dead.
  who.condition &= ~PacketUuidPosition::Dead;  // friends won the fight
  tellStatus(who);
  who.world().tellArea(who.place.area, who.figure);
  if (isInParty(who))
    for (auto* other : partyOf(who))
      other->send(PI_PartyAddMember, memberOf(who, &leaderOf(who) == &who));
  if (const auto* guild = guildOf(who))
    tellMembers(who.world(), *guild, MemberUpdatePacket{who.uuid(), who.figure.level});
}

}  // namespace

void gainExperience(Person& who, int32 points, Deed deed, int32 monster) {
  constexpr int16 kHighest = 500;
  auto& own = who.part<Experience>().points;
  const int16 before = who.figure.level;
  // With 5 percent, 10 points become 10 + (50 + 99) / 100 = 11; with 0 percent they stay 10.
  if (deed != Deed::Recycling) points = raised(points, moreExperience(who));
  // In 64 bits, because the sum of two int32 values may not fit into one.
  int64 all = int64(own) + points;
  // The reference raises the figure's own level, and each level is paid from the sum. If two
  // levels cost 100 and 150, then 90 kept and 200 gained make 290, which is two levels up with 40
  // left.
  for (int16& level = who.figure.level; level < kHighest && all >= getNextExp(level); ++level)
    all -= getNextExp(level);
  // Below the highest level the loop has already left less than the next level costs. The limit
  // matters at the highest, where points would pile up without end.
  own = int32(std::min<int64>(all, getNextExp(who.figure.level)));
  who.send(ExpChangePacketRes{.experience = own,
                              .playeruuid = who.uuid(),
                              .monsteruuid = monster,
                              .addexp = points,
                              .type = int8(deed)});
  if (who.figure.level > before) celebrate(who);
}

}  // namespace morva::sample
