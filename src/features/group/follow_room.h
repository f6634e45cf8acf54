// The room to chat in, as the field and the island follow it.
#pragma once

namespace morva::NativeConnection {

/// On CHANGE_FLAG::GROUP_CHAT.
void followChatRoom();

}  // namespace morva::NativeConnection
