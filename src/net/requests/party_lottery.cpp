/*
 * Asks the server about party lotteries and keeps PartyLottery::begun in step with the answers.
 * Begin fills it with the clock's time, end and cancel empty it, and each does so only on a zero
 * result, so a refusal leaves it as it was. The writing happens in the callback handed to
 * askAndSettle, not in the caller that awaits. The other calls write no state here.
 */
#include "net/requests/party_lottery.h"

#include "engine/base/clock.h"
#include "state/customer.h"
#include "state/party_lottery.h"

namespace morva {
namespace {

PartyLottery& lottery() { return customer().part<PartyLottery>(); }

}  // namespace

Task<Reply<IsPartyLotteryResultPacket>> RequestIsPartyLottery(int32 gameMaster, CancelToken token) {
  // The predicate ties the answer to the question: when 5 was asked about, an answer with
  // avatarUuid 7 doesn't match.
  return askAbout<IsPartyLotteryResultPacket>(
      PI_IsPartyLottery, PacketInt{gameMaster}, kPatience, std::move(token),
      [=](const auto& answer) { return answer.avatarUuid == gameMaster; });
}

Settling<EnterPartyLotteryPacketResultPacket> RequestEnterPartyLottery(int32 gameMaster,
                                                                       CancelToken token) {
  return askAndSettle<EnterPartyLotteryPacketResultPacket>(
      PI_EnterPartyLottery, PacketInt{gameMaster}, kPatience, std::move(token), kStoredAlready,
      kToldOnlyOnce);
}

Settling<PacketInt> RequestBeginPartyLottery(BeginPartyLotteryPacket wish, CancelToken token) {
  return askAndSettle<PacketInt, PI_BeginPartyLotteryResult>(
      wish, kPatience, std::move(token),
      [](const PacketInt& answer) {
        // The time is taken from clock() when the answer is handled, not out of the packet, whose
        // value is only compared with 0.
        if (answer.value == 0) lottery().begun = std::optional(clock().realTime());
      },
      kToldOnlyOnce);
}
Settling<EndPartyLotteryResultPacket> RequestEndPartyLottery(CancelToken token) {
  return askAndSettle<EndPartyLotteryResultPacket>(
      PI_EndPartyLottery, ZeroPacket{}, kPatience, std::move(token),
      [](const EndPartyLotteryResultPacket& answer) {
        // An empty optional, not 0.0, which would still count as a time of beginning.
        if (answer.result == 0) lottery().begun = std::optional<double>();
      },
      kToldOnlyOnce);
}
Settling<PacketInt> RequestCancelPartyLottery(CancelToken token) {
  return askAndSettle<PacketInt, PI_CancelPartyLotteryResult>(
      PI_CancelPartyLottery, ZeroPacket{}, kPatience, std::move(token),
      [](const PacketInt& answer) {
        if (answer.value == 0) lottery().begun = std::optional<double>();
      },
      kToldOnlyOnce);
}
Settling<PacketInt> RequestResetPartyLottery(CancelToken token) {
  return askAndSettle<PacketInt, PI_ResetPartyLotteryResult>(PI_ResetPartyLottery, ZeroPacket{},
                                                             kPatience, std::move(token),
                                                             kStoredAlready, kToldOnlyOnce);
}

void SendRequestLotteryWinnerUserNum() { send(PI_RequestPartyLotteryWinnerUserNum); }
void SendRequestTarvelChannelMode() { send(PI_RequestTarvelChannelMode); }
void SendChangeTarvelChannelModeFlag(bool isOn) { send(PI_TarvelChannelModeFlag, PacketInt{isOn}); }

}  // namespace morva
