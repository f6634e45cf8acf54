// What is on in this world: events, and features that the server holds back for now.
#pragma once
#include <memory>

#include "engine/base/types.h"

namespace morva {

struct ServerInfomationArrayPacket;

struct ServerInfo {
  std::shared_ptr<ServerInfomationArrayPacket> events, heldBack;

  void atLogin() {}
};

enum ServerFlag : int32 {
  SERVER_FLAG_DEBUG = 1,
  SERVER_FLAG_NEW_STRAGE,
  SERVER_FLAG_GUILD_FILED_KICK,
  SERVER_FLAG_GUILD_EXTENDAUTHANDSTRAGELOG,
  SERVER_FLAG_BATTLELOG,
  SERVER_FLAG_RECALCSTATE_CHANGEARE,
  SERVER_FLAG_CHANGE_ADD_ITEM = 8,
};

enum ServerEvent : int32 {
  SERVER_EVENT_HALLOWEEN = 16,
  SERVER_EVENT_LOGIN_BONUS_FUNCTION = 36,
};
bool CheckIsServerEventIsHeld(int32 event);

/// True until the server says otherwise.
bool IsRelease(ServerFlag feature);

}  // namespace morva
