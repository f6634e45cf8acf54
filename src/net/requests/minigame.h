// The game that is played in a guild's home.
#pragma once
#include "net/packets/minigame.h"
#include "net/send.h"

namespace morva {

void JoinGuildHomeMiniGame(int32 player, int32 room);
void QuitGuildHomeMiniGame(int32 player);
/// How many runes are up, how many the parent expects, and which of the player's they are.
void SendGuildHomeMiniGameChoiceLuna(GuildHomeMiniGameChoiceRunaPacket choice);
/// All else that the player has to say, by its id.
void SendGuildHomeMiniGame(Sent id, int32 value);

}  // namespace morva
