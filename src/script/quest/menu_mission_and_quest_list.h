#pragma once

namespace morva {

/// The list of quests, with those of the player's guild. Who has none reads so.
void openGuildQuests();

}  // namespace morva
