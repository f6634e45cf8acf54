// What other players hear who have invited the player.
#pragma once
#include "net/deed.h"
#include "state/invitation.h"

namespace morva {

using Joining = Deed<Verdict<ResultPacket>>;
enum class InviteAnswer { Accept, Refuse, Later };

/// Where an answer can't wait, it is a refusal.
/// Given when that brings the player in somewhere, and the server may refuse.
std::optional<Joining> answerInvitation(const InviteData& invitation, InviteAnswer answer);
/// Turns all of them down, or those of one player. Notices of the server stay.
void InviteAllCancel(int32 player = 0);

}  // namespace morva
