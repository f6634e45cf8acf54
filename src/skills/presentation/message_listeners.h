// Who else wants to hear of messages when their turn has come.
#pragma once
#include <string>

#include "engine/base/callback_list.h"

namespace morva {

struct MessageListeners {
  CallbackList<int32, const std::string&> personalName;  // of an avatar
  CallbackList<int32, int32> customerOf;                 // avatar, account
  CallbackList<int32> itemThrownAway;                    // what it was; lists may still name it
};
MessageListeners& messageListeners();

}  // namespace morva
