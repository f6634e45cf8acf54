// The scripts know which events are held.
#include "net/packets/server_info.h"

#include "state/customer.h"
#include "state/news.h"
#include "state/script_state.h"
#include "state/server_info.h"

namespace morva {
namespace {

// Rebuilds the set whenever the server's event list is announced. Clearing it first drops events
// that are no longer listed; without a list it stays empty.
void GetServerEventList() {
  auto& held = customer().part<ScriptState>().heldEvents;
  held.clear();
  if (const auto& events = customer().part<ServerInfo>().events)
    for (const auto& event : events->array) held.insert(event.eventID);
}
const auto eventList =
    onChange(RECIEVED::DATA_FROM_SERVER_SERVER_EVENT_LIST).add(GetServerEventList);

}  // namespace
}  // namespace morva
