// What the player's character does for all to see is told to the server.
#pragma once
#include "engine/base/callback_list.h"

namespace morva {

/// Whether it sits, whether it goes on and on, or happens once.
void SendEmotion(int32 emotionID);
/// Told the id of each.
CallbackList<int32>& SendEmotionAction();

}  // namespace morva
