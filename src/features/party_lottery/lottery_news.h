// Parties that are drawn by lot: what the player reads of them.
#pragma once

namespace morva::NativeConnection {

/// On CHANGE_FLAG_BEGIN_PARTY_LOTTERY: somebody looks for a party.
void BeginPartyLotteryResult();
/// On CHANGE_FLAG_PARTY_LOTTERY_RESULT: whether the player is in it.
void AddPartyLotteryResultLog();
void AddPartyLotteryWinningNumbersTextLog();

}  // namespace morva::NativeConnection
