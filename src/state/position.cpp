#include "state/position.h"

#include "state/customer.h"
#include "state/party.h"

namespace morva {
namespace {

Party& party() { return customer().part<Party>(); }

}  // namespace

Neighbour* Neighbours::find(int32 uuid) {
  const auto found = all.find(uuid);
  return found == all.end() || found->second.isLost ? nullptr : &found->second;
}

bool Neighbours::SetPosition(const PacketUuidPosition& position) {
  auto [found, isNew] = all.try_emplace(position.uuid);
  auto& who = found->second;
  const bool returns = std::exchange(who.isLost, false);
  who.position = position;
  who.silence = 0;
  if (returns && who.figurestate == Neighbour::CHANGED) who.figurestate = Neighbour::SET;
  if (isNew) party().setNear(position.uuid, true);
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
  if (find(uuid)) all.erase(uuid);
  party().setNear(uuid, false);
}

void Neighbours::loseAll() {
  all.clear();
  party().loseAll();
}

void Neighbours::AdvanceTime(int32 milliseconds) {
  for (auto entry = all.begin(); entry != all.end();) {
    auto& who = entry->second;
    who.silence += milliseconds;
    const bool isGone = who.isLost && who.silence > VICINAGE_DESTRUCTION_TIME;
    who.isLost = who.silence > VICINAGE_LOST_TIME;
    if (isGone) party().setNear(entry->first, false);
    entry = isGone ? all.erase(entry) : std::next(entry);
  }
}

}  // namespace morva
