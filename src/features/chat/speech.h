// What the player says, on its way to the server. It shows once the server says it to all who hear
// it.
#pragma once
#include <string>

#include "engine/base/callback_list.h"
#include "features/chat/channels.h"

namespace morva {

/// What was typed just now, in one line. Whispers are for somebody.
void say(const ChatChannel& channel, const std::string& text, int32 target = 0);
/// What was written before: in lines of 26 characters, and not aloud again and again.
void sayInPieces(const ChatChannel& channel, const std::string& text);

/// For whoever stands close by, and listens to what the player says or shouts.
CallbackList<const std::string&>& playerSpeaks();

}  // namespace morva
