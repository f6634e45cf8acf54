// What other players want of the player waits for an answer.
#pragma once

namespace morva {

/// Whoever fights isn't asked: what has come meanwhile is answered for them, unless it can wait.
void getPartyInviteFromNative();
/// Opens the oldest as soon as nothing else occupies the player. Once a frame.
void openInvitation();

}  // namespace morva
