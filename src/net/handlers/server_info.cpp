// What is on in this world: events, and features held back.
#include "net/packets/server_info.h"

#include "net/on.h"
#include "state/customer.h"
#include "state/server_info.h"

namespace morva {
namespace {

// The whole list is replaced by moving the pointer, and the raise comes after it, so that whoever
// reacts finds the new events.
void RecieveServerEvent(std::shared_ptr<ServerInfomationArrayPacket> events) {
  customer().part<ServerInfo>().events = std::move(events);
  customer().raise(RECIEVED::DATA_FROM_SERVER_SERVER_EVENT_LIST);
}
const auto serverEvent = on<RecieveServerEvent>(PI_MesServerEventList);

void RecieveServerFlag(std::shared_ptr<ServerInfomationArrayPacket> flags) {
  customer().part<ServerInfo>().heldBack = std::move(flags);
  customer().raise(RECIEVED::DATA_FROM_SERVER_SERVER_FLAG_LIST);
}
// Events and flags come as the same record type, so the id given here is what leads a frame to the
// right handler.
const auto serverFlag = on<RecieveServerFlag>(PI_MesServerFlagList);

}  // namespace
}  // namespace morva
