// What servers do unasked, for trying by hand how the game takes it.
#include "net/packets/area.h"
#include "net/packets/bag.h"
#include "net/packets/message.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/neighbours.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

Place read(std::istream& words) {
  Place to = kArrival;
  words >> to.area >> to.x >> to.z;
  return to;
}

/// The client is to go there, and asks for it.
void force(Person& who, std::istream& words) {
  const Place to = read(words);
  who.send(PI_ForceChangeArea,
           ChangeAreaPacketResAddPosition{{{0}, to.area}, int32(to.x * 256), int32(to.z * 256)});
}
const auto forcing = order<force>("force AREA X Z");

/// The character is there already, and the client follows.
void carry(Person& who, std::istream& words) {
  leaveNeighbours(who);
  who.place = read(words);
  who.send(ClientOnlyChangeAreaPacket{who.place.area, int32(who.place.x), int32(who.place.z)});
  meetNeighbours(who);
  meetMonsters(who);
}
const auto carrying = order<carry>("carry AREA X Z");

/// Of the weapon in hand. Anything but 0 fails.
void refine(Person& who, std::istream& words) {
  int result = 0;
  words >> result;
  auto& bag = who.part<Bag>();
  auto* weapon = bag.find(bag.worn.itemuuid[PersonaFigure::EQ_WEAPON]);
  if (!weapon) return;
  if (result == 0) ++weapon->refine;
  who.send(PI_ItemChange, *weapon);
  who.send(MesRefineResultPacketRes{int8(result), *weapon});
}
const auto refining = order<refine>("refine RESULT");

}  // namespace
}  // namespace morva::sample
