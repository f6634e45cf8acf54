// What is said in the game.
#pragma once
#include <string>

#include "engine/task/task.h"

namespace morva {

struct NoticeChatLogPacketArray;

/// Says something, by the message log's types. Whispers are for somebody. It shows once the server
/// says it to all who hear it.
void SendChat(int32 type, const std::string& text, int32 target);

/// What the operators tell all players. None when no answer comes.
Task<std::shared_ptr<NoticeChatLogPacketArray>> RequestNoticeChatLogAsync(CancelToken token = {});

}  // namespace morva
