/*
 * Acts on the marks that ChatRoom has gathered and clears each as it is read, so a second call
 * repeats nothing. Old chat is forgotten before departures are logged.
 */
#include "features/group/follow_room.h"

#include "bridge/chara_id.h"
#include "net/requests/group.h"
#include "state/customer.h"
#include "state/group.h"
#include "ui/log/text_log.h"

namespace morva::NativeConnection {

void followChatRoom() {
  auto& room = customer().part<ChatRoom>();
  if (std::exchange(room.isNew, false)) textLog().forgetGroupChat();
  for (const auto& who : std::exchange(room.gone, {}))
    textLog().say(MSG_INFO, "group_group_out"_text,
                  ConvertCharaID::getName(who.name, who.avataruuid));
  if (std::exchange(room.isOld, false)) ReadGroup();
}

}  // namespace morva::NativeConnection
