// What is said in the game.
#pragma once
#include "engine/task/task.h"

namespace morva {

struct NoticeChatLogPacketArray;

/// What the operators tell all players. None when no answer comes.
Task<std::shared_ptr<NoticeChatLogPacketArray>> RequestNoticeChatLogAsync(CancelToken token = {});

}  // namespace morva
