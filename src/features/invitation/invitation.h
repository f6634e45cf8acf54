// What other players want of the player waits for an answer.
#pragma once

namespace morva {

/// Whoever fights isn't asked: what has come meanwhile is answered for them. Rooms wait for them,
/// as all does for whoever trades.
void getPartyInviteFromNative();
/// Opens the oldest as soon as nothing else occupies the player. Once a frame.
void openInvitation();

}  // namespace morva
