// Players whom a player doesn't want to hear.
#include "net/packets/friend.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellNames(Person& who) { who.send(PI_BlackListList, Compressed<PlayerUuidNamePacket>{}); }
const auto names = answers<tellNames>(PI_BlackListList);

void tellUuids(Person& who) { who.send(PI_BlackListFull, Compressed<PlayerUuidPacket>{}); }
const auto uuids = answers<tellUuids>(PI_BlackListFull);

}  // namespace

}  // namespace morva::sample
