// What the server's ban notice takes from the player.
#pragma once
#include <memory>

#include "engine/base/types.h"

namespace morva {

struct BanNoticePacketRes;
struct LogoutTimerPacketRes;

struct Ban {
  /// As they came. They may come before the field, which begins without a ban.
  std::shared_ptr<BanNoticePacketRes> notice;
  std::shared_ptr<LogoutTimerPacketRes> logoutTimer;

  int16 type = 0;   // what holds in the field
  int16 hours = 0;  // 0 is forever

  /// The player reads it once. Greetings of the day wait until it is over.
  enum BAN_DIALOG_STATE : uint8 { STATE_NONE, STATE_CHECKED, STATE_SHOWING, STATE_END };
  BAN_DIALOG_STATE dialog = STATE_NONE;

  void atLogin() {}
};

/// Neither chat nor trade, and seen by nobody.
bool isBanned();
/// At least one of these three.
bool hasAnyBan();

bool mayTrade();
bool mayShout();

}  // namespace morva
