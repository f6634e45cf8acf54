/*
 * Keeps what the server tells of the party lottery in the player's PartyLottery, and asks for the
 * number of winners when that may have changed. After a successful reset or end,
 * PI_RequestPartyLotteryWinnerUserNum is sent, and the count comes back to
 * RecievePartyLotteryWinnerUserNum. The start and the result of a lottery also raise flags, after
 * their data is stored; the other handlers store in silence.
 */
#include "state/party_lottery.h"

#include "net/on.h"
#include "net/packets/basic.h"
#include "net/packets/party.h"
#include "net/send.h"
#include "state/customer.h"

namespace morva {
namespace {

/// Another one may have been drawn since.
void RecieveResetPartyLotteryResult(const PacketInt& answer) {
  // Only 0 counts as success; with any other value no count is asked for and the former one stays.
  if (answer.value == 0) send(PI_RequestPartyLotteryWinnerUserNum);
}
const auto lotteryReset = on<RecieveResetPartyLotteryResult>(PI_ResetPartyLotteryResult);

void RecieveEndPartyLotteryResult(const EndPartyLotteryResultPacket& answer) {
  // The numbers are stored whatever the result is; only the request that follows depends on it.
  customer().part<PartyLottery>().winningNumbers = answer.winningNumbers;
  if (answer.result == 0) send(PI_RequestPartyLotteryWinnerUserNum);
}
const auto end = on<RecieveEndPartyLotteryResult>();

void RecieveEnterPartyLotteryResult(const EnterPartyLotteryPacketResultPacket& answer) {
  customer().part<PartyLottery>().applicationNumber = answer.applicationNumber;
}
const auto lotteryEntered = on<RecieveEnterPartyLotteryResult>();

void RecieveIsPartyLottery(const IsPartyLotteryResultPacket& answer) {
  // Kept for each character by uuid, so an answer about one leaves the others alone. Only the
  // value 1 means running.
  customer().part<PartyLottery>().running[answer.avatarUuid] = answer.isPartyLottery == 1;
}
const auto isRunning = on<RecieveIsPartyLottery>();

void RecievePartyLotteryWinnerUserNum(const PacketInt& count) {
  customer().part<PartyLottery>().winners = count.value;
}
const auto winners = on<RecievePartyLotteryWinnerUserNum>(PI_PartyLotteryWinnerUserNum);

void RecieveBeginPartyLotteryNotice(const PacketInt& who) {
  customer().part<PartyLottery>().beginner = who.value;
  customer().raise(CHANGE_FLAG::CHANGE_FLAG_BEGIN_PARTY_LOTTERY);
}
const auto begun = on<RecieveBeginPartyLotteryNotice>(PI_BeginPartyLotteryNotice);

// Overwrites the application number and winning numbers that earlier answers stored, so that all
// three fields come from the same notice by the time the flag is raised.
void RecievePartyLotteryNoticeResult(const PartyLotteryNoticeResultPacket& notice) {
  auto& lottery = customer().part<PartyLottery>();
  lottery.noticeResult = notice.result;
  lottery.applicationNumber = notice.myNumber;
  lottery.winningNumbers = notice.winningNumbers;
  customer().raise(CHANGE_FLAG::CHANGE_FLAG_PARTY_LOTTERY_RESULT);
}
const auto drawn = on<RecievePartyLotteryNoticeResult>();

void RecieveTarvelChannelMode(const PacketInt& mode) {
  // Any value but 1 turns the mode off.
  customer().part<PartyLottery>().tarvelChannelMode = mode.value == 1;
}
const auto channelMode = on<RecieveTarvelChannelMode>(PI_TarvelChannelMode);

}  // namespace
}  // namespace morva
