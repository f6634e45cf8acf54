/*
 * Passes the lead on when the leader goes, and readies the same participants for another round.
 */
#include "state/guild_home_game.h"

namespace morva {

void GuildHomeGame::leave(int32 uuid) {
  participants.erase(uuid);
  if (uuid == leader) leader = participants.empty() ? 0 : participants.begin()->first;
}

void GuildHomeGame::restart() {
  // Only the leader starts out ready.
  for (auto& [uuid, ready] : participants) ready = uuid == leader;
  runes.clear();
  allHaveChosen = false;
  // The last result outlives the restart; the other fields fall back to their defaults.
  judgement = {.result = judgement.result};
  parent = turn = 0;
}

}  // namespace morva
