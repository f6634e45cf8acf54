// What other players hear who have invited the player.
#pragma once
#include "state/invitation.h"

namespace morva {

enum class InviteAnswer { Accept, Refuse, Later };

/// Where an answer can't wait, it is a refusal.
void answerInvitation(const InviteData& invitation, InviteAnswer answer);
/// Turns all of them down. Notices of the server stay.
void InviteAllCancel();

}  // namespace morva
