/*
 * Sends the player's moves in the guild home's game. Those that need an answer first put the
 * shared GuildHomeGame into WAIT.
 */
#include "net/requests/minigame.h"

#include "net/packets/account.h"
#include "net/packets/minigame.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/minigame.h"

namespace morva {
namespace {

/// Until there is an answer.
void expectAnswer() { customer().part<GuildHomeGame>().state = GuildHomeGame::WAIT; }

}  // namespace

void JoinGuildHomeMiniGame(int32 player, int32 room) {
  // Set before sending, so that it can't overwrite a state that the answer brings.
  expectAnswer();
  send(JoinGuildHomeMiniGamePacket{player, room});
}

void QuitGuildHomeMiniGame(int32 player) {
  send(PI_QuitGuildHomeMiniGame, AvatarUuidPacket{player});
}

void SendGuildHomeMiniGameChoiceLuna(GuildHomeMiniGameChoiceRunaPacket choice) { send(choice); }

void SendGuildHomeMiniGame(Sent id, int32 value) {
  switch (id) {
    case PI_GuildHomeMiniGameReady:
      expectAnswer();
      // Ready differs from State only in the waiting; both carry the value as a PacketInt.
      [[fallthrough]];
    case PI_GuildHomeMiniGameState:
      return void(send(id, PacketInt{value}));
    case PI_GuildHomeMiniGameLeaderReady:
      expectAnswer();
      // The value is cut to eight bits here, so it has to lie between -128 and 127.
      return void(send(GuildHomeMiniGameInitialPreparationPacket{.result = {int8(value)}}));
    case PI_ChangeGuildHomeMiniGameLeader:
      return void(send(id, AvatarUuidPacket{value}));
    default:
      // Any other id goes out alone, and the value is dropped.
      return void(send(id));
  }
}

}  // namespace morva
