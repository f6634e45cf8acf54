// Parties that are drawn by lot.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engine/observe/observable.h"

namespace morva {

struct PartyLottery {
  int32 applicationNumber = 0;  // the player's own
  int32 noticeResult = 0;       // PartyLotteryNoticeResultPacket's
  int32 beginner = 0;           // who has just begun one
  Observable<int32> winners = 0;
  std::vector<int32> winningNumbers;
  std::map<int32, bool> running;               // whether a character runs one, by uuid
  Observable<bool> tarvelChannelMode = false;  // the player's lottery is for a broadcast

  /// When the player began one, in real time.
  Observable<std::optional<double>> begun;

  void atLogin() { begun = std::optional<double>(); }
};

}  // namespace morva
