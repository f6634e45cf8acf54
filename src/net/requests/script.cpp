/*
 * Sends the player's side of a script to the server: its start, its pause and its values. Nothing
 * here waits for an answer.
 */
#include "net/requests/script.h"

#include "net/packets/script.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/script_state.h"

namespace morva {

void eventStart(int32 script, int32 area, bool isFirst, std::vector<int8> choices) {
  // Marked as waiting before the request goes out, so whatever an answer writes here comes later
  // and stands.
  customer().part<ScriptState>().eventExe = ScriptState::EVENT_EXE_WAIT;
  const int32 flag = EventStartPacket::AREANO | (isFirst ? EventStartPacket::FIRST_REQUEST : 0);
  send(EventStartPacket{int8(flag), script, std::move(choices), area});
}

void SendEventPause(bool isRunning) {
  using enum EventPausePacket::ePause;
  send(EventPausePacket{int8(isRunning ? PAUSE_ON : PAUSE_OFF)});
}

void sendClientValToServer(int32 number, int32 value) {
  send(ScriptUpdateServerValPacket{number, value});
}

}  // namespace morva
