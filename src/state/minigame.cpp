/*
 * Keeps the list of participants, their readiness and the leader in step as people come, leave and
 * play again.
 */
#include "state/minigame.h"

#include <algorithm>

namespace morva {

void GuildHomeGame::setReady(int32 uuid, int16 ready) {
  auto known = std::ranges::find(participants, uuid, &Participant::uuid);
  if (known != participants.end())
    known->ready = ready;
  else
    participants.push_back({uuid, ready});
}

void GuildHomeGame::leave(int32 uuid) {
  leavers.push_back(uuid);
  std::erase_if(participants, [&](auto& one) { return one.uuid == uuid; });
  // The leaver is already erased, so participants[0] is the earliest of those who remain.
  if (uuid == leader) leader = participants.empty() ? 0 : participants[0].uuid;
}

void GuildHomeGame::restart() {
  // The leader starts out ready, all others not.
  for (auto& [uuid, ready] : participants) ready = uuid == leader;
  runes.clear();
  allHaveChosen = false;
  parent = turn = 0;
}

}  // namespace morva
