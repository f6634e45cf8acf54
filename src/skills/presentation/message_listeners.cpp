/*
 * Keeps the program's one MessageListeners, which all callers of messageListeners() share.
 */
#include "skills/presentation/message_listeners.h"

#include "engine/base/global.h"

namespace morva {
namespace {
Global<MessageListeners> theListeners;
}

MessageListeners& messageListeners() { return *theListeners; }

}  // namespace morva
