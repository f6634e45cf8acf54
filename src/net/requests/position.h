// Where the player stands and how, and who is near.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// In the game's own places. An emotion that waits goes along. Not while the area changes.
void PlayerMove(float x, float z);
/// Sitting or standing, told with the next move.
void SendPlayerContinuousEmotion(int32 emotion);
void SendEmotionOnce(int16 emotion);
void SendLoopEmotion(int16 emotion);

/// What somebody nearby looks like.
void PlayerFigure(int32 uuid);

}  // namespace morva
