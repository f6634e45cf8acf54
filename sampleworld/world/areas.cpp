/*
 * Puts characters where they belong when they enter, walk, change areas or are sent somewhere.
 * warp only sends a position; for another area, the place changes when the client's request
 * reaches changeArea. That function parts the character from its old neighbours, sets the place,
 * answers, and then lets it meet who and what is there. It also notes the last town, which
 * warpToTown goes by.
 */
#include "sampleworld/world/areas.h"

#include "net/packets/area.h"
#include "net/packets/guild_home.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/neighbours.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/script_runs.h"

namespace morva::sample {
namespace {

struct LastTown {
  int32 area = kMeadow;
};
const auto rememberedTown = remembers<LastTown>("town");

/// The character stands where it stood when its player left. New ones are shown the way by their
/// client.
void arrive(Person& who) {
  if (who.world().isIsland()) return;
  // Area 0 marks a character that has never stood anywhere. This is read before the place is
  // overwritten, as both lines below need it.
  const bool isNew = who.place.area == 0;
  if (isNew) who.place = kArrival;
  if (isNew && who.figure.level == 1) return;
  warp(who, who.place);
}
const auto arrival = whenEntering<arrive>(90);

void changeArea(Person& who, const ChangeAreaPacket& wish) {
  // Has to run while the place still names the old area.
  leaveNeighbours(who);
  if (who.place.area != wish.nextarea) endStopwatch(who);  // else the link may have been lost
  // The client counts in 256ths: 12800 is 50.
  who.place = {wish.nextarea, wish.x / 256.0, wish.z / 256.0};
  // Other areas leave the town as it is, so who goes from the village into the maze is brought
  // back to the village.
  if (wish.nextarea == kMeadow || wish.nextarea == kVillage)
    who.part<LastTown>().area = wish.nextarea;
  who.send(PI_ChangeArea, ChangeAreaPacketRes{.result = {0}, .nextarea = wish.nextarea});
  meetNeighbours(who);
  meetMonsters(who);
}
const auto change = answers<changeArea>(PI_ChangeArea);

void walk(Person& who, const PacketPosition& to) {
  if (who.world().isIsland() && who.place.area < kOpenIslands) return;
  who.place.x = to.x / 256.0, who.place.z = to.z / 256.0;
}
const auto walking = answers<walk>(PI_Move);

const auto escaping = answers<warpToTown>(PI_EscapeFromNoEntry, PI_WarpSavePoint);

void moveByHand(Person& who, std::istream& words) {
  Place to = kArrival;
  // Words left out keep the values of kArrival: "warp 300" leads to area 300 at 50, 140.
  words >> to.area >> to.x >> to.z;
  warp(who, to);
}
const auto moving = order<moveByHand>("warp AREA X Z");

}  // namespace

void warp(Person& who, Place to) {
  if (who.place.area == to.area) who.place = to;  // of another area the client tells
  who.send(PI_SetPosition, SetPositionPacketRes{to.area, PacketPosition::at(to.x, to.z)});
}

void warpToTown(Person& who) {
  warp(who, who.part<LastTown>().area == kVillage ? kHarbour : kArrival);
}

}  // namespace morva::sample
