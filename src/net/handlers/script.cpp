// The server's share in scripts.
#include "net/packets/script.h"

#include "net/on.h"
#include "state/customer.h"
#include "state/script_state.h"

namespace morva {
namespace {

void RecieveEventStart(const EventStartPacketRes& answer) {
  auto& scripts = customer().part<ScriptState>();
  if (answer.result != 0) {
    scripts.eventExe = ScriptState::EVENT_EXE_FAIL;
    return;
  }
  scripts.eventExe = ScriptState::EVENT_EXE_SUCCESS;
  scripts.serverValues = answer.servervalue;
}
const auto eventStart = on<RecieveEventStart>();

void RecieveEventFlagList(const FlagListPacket& flags) {
  customer().part<ScriptState>().flags = flags.array;
  customer().raise(CHANGE_FLAG::EVENT_FLAG);
}
const auto eventFlags = on<RecieveEventFlagList>();

void RecieveEventExecuteRequest(const EventExecuteRequestPacketRes& request) {
  customer().part<ScriptState>().requests.push_back(request);
  customer().raise(CHANGE_FLAG::EVENT_EXECUTE);
}
const auto executeRequest = on<RecieveEventExecuteRequest>();

}  // namespace
}  // namespace morva
