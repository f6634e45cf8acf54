// What is said in the game.
#pragma once
#include <string>

#include "engine/task/task.h"
#include "net/packets/chat.h"
#include "net/send.h"

namespace morva {

/// Whispers are for somebody. It shows once the server says it to all who hear it.
void SendChat(Sent channel, const std::string& text, int32 target = 0);
/// What game masters say to get so many of these.
void SendGetItem(int32 item, int32 count);
/// Asks for what the words of that chat event earn.
void SendChatBuff(int32 event);

/// What the operators tell all players. None when no answer comes.
Task<std::shared_ptr<NoticeChatLogPacketArray>> RequestNoticeChatLogAsync(CancelToken token = {});

}  // namespace morva
