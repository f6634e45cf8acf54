/*
 * Keeps the table of characters around the player up to date from the server's packets and the
 * passing of time. Position, figure and emotion packets set someone's silence back to 0, and
 * AdvanceTime() lets it grow until they are first lost, then removed. The lost stay in the table
 * but find() hides them, so only a new position brings them back.
 */
#include "state/position.h"

#include "state/customer.h"
#include "state/party.h"

namespace morva {
namespace {

Party& party() { return customer().part<Party>(); }

}  // namespace

Neighbour* Neighbours::find(int32 uuid) {
  auto* who = all.find(uuid);
  return who && !who->isLost ? who : nullptr;
}

bool Neighbours::SetPosition(const PacketUuidPosition& position) {
  const int32 uuid = position.uuid;
  const bool isNew = !all.contains(uuid);
  auto& who = isNew ? all.set(uuid, {}) : *all.find(uuid);
  const bool returns = std::exchange(who.isLost, false);
  who.position = position;
  who.silence = 0;
  if (returns) who.showAgain();
  if (isNew) party().tellNear(uuid);
  // Someone who comes back is asked about again only if their figure was never told.
  return isNew || (returns && who.figurestate == Neighbour::NONE);
}

void Neighbours::SetVicinageFigure(const PersonaFigure& figure) {
  auto* who = find(figure.uuid);
  if (!who) return;
  who->figure = figure;
  who->figurestate = Neighbour::SET;
  who->silence = 0;
}

void Neighbours::SetEmotion(const PlayerOtherEmotionPacketRes& emotion) {
  auto* who = find(emotion.avataruuid);
  if (!who) return;
  who->emotion = emotion.emotion;
  who->silence = 0;
}

void Neighbours::leave(int32 uuid) {
  all.remove(uuid);
  party().tellNear(uuid);
}

void Neighbours::loseAll() {
  all.clear();
  customer().raise(CHANGE_FLAG::PARTY);
}

void Neighbours::AdvanceTime(int32 milliseconds) {
  all.removeIf([&](auto& one) {
    auto& [uuid, who] = one;
    who.silence += milliseconds;
    // Goes by isLost as the last call left it: a single step of 13000 ms from 0 only marks someone
    // as lost, and the next call removes them.
    const bool isGone = who.isLost && who.silence > VICINAGE_DESTRUCTION_TIME;
    who.isLost = who.silence > VICINAGE_LOST_TIME;
    if (isGone) party().tellNear(uuid);
    return isGone;
  });
}

}  // namespace morva
