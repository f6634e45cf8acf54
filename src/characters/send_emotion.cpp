/*
 * Reports an emotion of the player's character to the server, then calls the listeners with its
 * id. A resting pose, standing or sitting, is announced first, then the loop, then the single
 * emotion.
 */
#include "characters/send_emotion.h"

#include "characters/motions.h"
#include "engine/base/global.h"
#include "net/packets/position.h"
#include "net/requests/position.h"

namespace morva {
namespace {
Global<CallbackList<int32>> emotionListeners;
}

CallbackList<int32>& SendEmotionAction() { return *emotionListeners; }

void SendEmotion(int32 emotionID) {
  const auto& table = motionManager().emotions;
  const bool stands = table.emotionStandList.contains(emotionID);
  const bool isRest = stands || table.emotionSitList.contains(emotionID);
  if (isRest)
    SendPlayerContinuousEmotion(stands ? PlayerContinuousEmotionPacket::ST_STAND
                                       : PlayerContinuousEmotionPacket::ST_SIT);
  // A resting pose doesn't count as a loop, even if the table says so; it goes out as a single
  // emotion too.
  const bool loops = !isRest && table.CheckIsEmotionIDLoop(emotionID);
  // Sent for an emotion without a loop as well, with 0 in place of its id.
  SendLoopEmotion(loops ? int16(emotionID) : int16(0));
  if (!loops) SendEmotionOnce(int16(emotionID));
  (*emotionListeners)(emotionID);
}

}  // namespace morva
