#include "state/party_lottery.h"

#include "net/on.h"
#include "net/packets/basic.h"
#include "net/packets/party.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveResult(const PacketInt& answer) {
  customer().part<PartyLottery>().state = answer.value;
}
const auto results = on<RecieveResult>(PI_BeginPartyLotteryResult, PI_CancelPartyLotteryResult,
                                       PI_PartyLotteryResult);

void RecieveResetPartyLotteryResult(const PacketInt& answer) {
  customer().part<PartyLottery>().winners = 0;
  RecieveResult(answer);
}
const auto lotteryReset = on<RecieveResetPartyLotteryResult>(PI_ResetPartyLotteryResult);

void RecieveEndPartyLotteryResult(const EndPartyLotteryResultPacket& answer) {
  customer().part<PartyLottery>().winningNumbers = answer.winningNumbers;
  customer().part<PartyLottery>().state = answer.result;
}
const auto end = on<RecieveEndPartyLotteryResult>();

void RecieveEnterPartyLotteryResult(const EnterPartyLotteryPacketResultPacket& answer) {
  customer().part<PartyLottery>().applicationNumber = answer.applicationNumber;
  customer().part<PartyLottery>().state = answer.result;
}
const auto lotteryEntered = on<RecieveEnterPartyLotteryResult>();

void RecieveIsPartyLottery(const IsPartyLotteryResultPacket& answer) {
  customer().part<PartyLottery>().running[answer.avatarUuid] = answer.isPartyLottery == 1;
  customer().part<PartyLottery>().state = 0;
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

void RecievePartyLotteryNoticeResult(const PartyLotteryNoticeResultPacket& notice) {
  auto& lottery = customer().part<PartyLottery>();
  lottery.noticeResult = notice.result;
  lottery.applicationNumber = notice.myNumber;
  lottery.winningNumbers = notice.winningNumbers;
  customer().raise(CHANGE_FLAG::CHANGE_FLAG_PARTY_LOTTERY_RESULT);
}
const auto drawn = on<RecievePartyLotteryNoticeResult>();

void RecieveTarvelChannelMode(const PacketInt& mode) {
  customer().part<PartyLottery>().tarvelChannelMode = mode.value;
  customer().raise(CHANGE_FLAG::CHANGE_FLAG_TARVEL_CHANNEL_MODE);
}
const auto channelMode = on<RecieveTarvelChannelMode>(PI_TarvelChannelMode);

}  // namespace
}  // namespace morva
