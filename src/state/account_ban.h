// What the server's ban notice takes from the player.
#pragma once
#include <memory>

namespace morva {

struct BanNoticePacketRes;
struct LogoutTimerPacketRes;

struct Ban {
  std::shared_ptr<BanNoticePacketRes> notice;
  std::shared_ptr<LogoutTimerPacketRes> logoutTimer;

  void atLogin() {}
};

/// Neither chat nor trade, and seen by nobody.
bool isBanned();
/// At least one of these three.
bool hasAnyBan();

bool mayTrade();
bool mayShout();

}  // namespace morva
