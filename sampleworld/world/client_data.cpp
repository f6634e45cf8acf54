// What a character's client keeps on the server.
#include "net/packets/account.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void load(Person& who) { who.send(PI_ClientDataLoad, who.part<ClientDataPacket>()); }
const auto loading = answers<load>(PI_ClientDataLoad);

void save(Person& who, const ClientDataPacket& data) {
  who.part<ClientDataPacket>() = data;
  who.send(PI_ClientDataSave, ResultPacket{0});
}
const auto saving = answers<save>(PI_ClientDataSave);

}  // namespace
}  // namespace morva::sample
