/*
 * Twice a second every player who has arrived is sent the place, health and pose of those they can
 * see nearby, while emotions and goodbyes go out at once. Visit decides which players take part:
 * meetNeighbours begins it, leaveNeighbours ends it, and a change of area calls for leaving first
 * and meeting afterwards. Sitting and looped emotions are only noted on the person, and the others
 * learn of them with the next round.
 */
#include "sampleworld/world/neighbours.h"

#include "net/packets/friend.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/ground_effects.h"
#include "sampleworld/world/residents.h"
#include "sampleworld/world/trades.h"

namespace morva::sample {
namespace {

struct Visit {
  bool isBegun = false;  // in this area
};

/// Who has only logged in isn't there yet.
bool isThere(Person& who) { return !who.isPlayed() || who.part<Visit>().isBegun; }

// It asks only whether the others have arrived, not who themselves, so a newcomer can be told of
// them at once.
template <class Do>
void forOthersNear(Person& who, Do act) {
  for (auto& other : who.world().people())
    if (other.get() != &who && areTogether(who, *other) && isThere(*other)) act(*other);
}

PacketUuidPosition seen(const Person& who) {
  const auto at = PacketPosition::at(who.place.x, who.place.z);
  return {who.uuid(), at.x, at.z, who.hp, who.mp, who.condition, who.emotion};
}

void tellNeighbours(Person& who) {
  PacketUuidPositionArray near;
  forOthersNear(who, [&](Person& other) {
    if (isSeen(other)) near.array.push_back(seen(other));
  });
  who.send(PI_AroundPlayerPos, near);
}

void tellAll(GameServer& world) {
  // Residents move first, so this round already carries their new places.
  moveResidents(world);
  for (auto& who : world.people())
    if (who->isPlayed() && isThere(*who)) tellNeighbours(*who);
}
const auto telling = every<tellAll>(.5);

void showFigure(Person& who, const PacketInt& whom) {
  if (auto found = who.world().find(whom.value)) who.send(PI_PlayerFigure, found->figure);
}
const auto figure = answers<showFigure>(PI_PlayerFigure);

void showOnce(Person& who, const PlayerEmotionPacket& wish) { showEmotion(who, wish.emotion); }
const auto once = answers<showOnce>(PI_PlayerEmotion);

void showOn(Person& who, const PlayerLoopEmotionPacket& wish) { who.emotion = wish.loopEmotion; }
const auto on = answers<showOn>(PI_PlayerLoopEmotion);

void sit(Person& who, const PlayerContinuousEmotionPacket& wish) {
  // Whatever the wish is, the bit is cleared first, so one for anything but ST_SIT makes them
  // stand.
  who.condition &= ~PacketUuidPosition::Sit;
  if (wish.emotion == PlayerContinuousEmotionPacket::ST_SIT)
    who.condition |= PacketUuidPosition::Sit;
}
const auto sitting = answers<sit>(PI_PlayerContinuousEmotion);

/// Whoever comes again stands, and does nothing yet.
void goAway(Person& who) {
  leaveNeighbours(who);
  who.condition &= ~PacketUuidPosition::Sit;
  who.emotion = 0;
}
const auto farewell = whenLeaving<goAway>(40);

}  // namespace

void showEmotion(Person& who, int16 emotion) {
  if (!isSeen(who)) return;
  forOthersNear(who, [&](Person& other) {
    other.send(PI_PlayerOtherEmotion, PlayerOtherEmotionPacketRes{who.uuid(), emotion});
  });
}

void meetNeighbours(Person& who) {
  who.part<Visit>().isBegun = true;
  tellNeighbours(who);
  tellGroundEffects(who);
}

void leaveNeighbours(Person& who) {
  leaveTrade(who);
  forOthersNear(who,
                [&](Person& other) { other.send(PI_PlayerExit, PlayerUuidPacket{who.uuid()}); });
  // From here on the rounds pass this player over, until meetNeighbours sets it again.
  who.part<Visit>().isBegun = false;
}

}  // namespace morva::sample
