/*
 * Sends the player's position, emotions and questions about looks. A continuous emotion isn't sent
 * at once but kept until a move goes out.
 */
#include "net/requests/position.h"

#include "net/packets/figure.h"
#include "net/packets/position.h"
#include "net/send.h"
#include "state/area.h"
#include "state/customer.h"

namespace morva {
namespace {

/// Of the character that plays.
struct WaitingEmotion {
  std::optional<int32> emotion;
  // An emotion left over from one login must not go out after the next.
  void atLogin() { emotion.reset(); }
};

}  // namespace

void PlayerMove(float x, float z) {
  const bool isAwaited = customer().part<ForcedAreas>().warp != nullptr;
  if (customer().sceneState == AREA_CHANGE::WAIT || isAwaited) return;  // in another area
  send(PacketPosition::at(x, z));
  // Taking and emptying in one step sends it once. If 3 and then 5 were set between two moves,
  // only 5 goes.
  if (auto emotion = std::exchange(customer().part<WaitingEmotion>().emotion, {}))
    send(PlayerContinuousEmotionPacket{int8(*emotion)});
}

void SendPlayerContinuousEmotion(int32 emotion) {
  customer().part<WaitingEmotion>().emotion = emotion;
}

void SendEmotionOnce(int16 emotion) { send(PlayerEmotionPacket{emotion}); }
void SendLoopEmotion(int16 emotion) { send(PlayerLoopEmotionPacket{emotion}); }

void PlayerFigure(int32 uuid) { send(PI_PlayerFigure, PacketInt{uuid}); }

}  // namespace morva
