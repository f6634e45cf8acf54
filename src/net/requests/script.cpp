#include "net/requests/script.h"

#include "net/ask.h"
#include "net/packets/script.h"
#include "state/customer.h"
#include "state/script_state.h"

namespace morva {

void eventStart(int32 script, int32 area, bool isFirst, std::vector<int8> choices) {
  customer().part<ScriptState>().eventExe = ScriptState::EVENT_EXE_WAIT;
  const int32 flag = EventStartPacket::AREANO | (isFirst ? EventStartPacket::FIRST_REQUEST : 0);
  if (!ClientSocket::Instance()) return;
  constexpr Patience kToRepeat{30, Patience::EndsLink};  // till then no script goes on
  ask<EventStartPacketRes>(EventStartPacket{int8(flag), script, std::move(choices), area},
                           kToRepeat);
}

void SendEventPause(bool isRunning) {
  using enum EventPausePacket::ePause;
  send(EventPausePacket{int8(isRunning ? PAUSE_ON : PAUSE_OFF)});
}

void sendClientValToServer(int32 number, int32 value) {
  send(ScriptUpdateServerValPacket{number, value});
}

}  // namespace morva
