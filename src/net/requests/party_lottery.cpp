#include "net/requests/party_lottery.h"

namespace morva {
namespace {

constexpr Patience kToDraw{10};

}  // namespace

Task<Reply<IsPartyLotteryResultPacket>> RequestIsPartyLottery(int32 gameMaster, CancelToken token) {
  return ask<IsPartyLotteryResultPacket>(PI_IsPartyLottery, PacketInt{gameMaster}, kToDraw, token);
}

Task<Reply<EnterPartyLotteryPacketResultPacket>> RequestEnterPartyLottery(int32 gameMaster,
                                                                          CancelToken token) {
  return ask<EnterPartyLotteryPacketResultPacket>(PI_EnterPartyLottery, PacketInt{gameMaster},
                                                  kToDraw, token);
}

Task<Reply<PacketInt>> RequestBeginPartyLottery(BeginPartyLotteryPacket wish, CancelToken token) {
  return ask<PacketInt, PI_BeginPartyLotteryResult>(std::move(wish), kToDraw, token);
}
Task<Reply<EndPartyLotteryResultPacket>> RequestEndPartyLottery(CancelToken token) {
  return ask<EndPartyLotteryResultPacket>(PI_EndPartyLottery, kToDraw, token);
}
Task<Reply<PacketInt>> RequestCancelPartyLottery(CancelToken token) {
  return ask<PacketInt, PI_CancelPartyLotteryResult>(PI_CancelPartyLottery, kToDraw, token);
}
Task<Reply<PacketInt>> RequestResetPartyLottery(CancelToken token) {
  return ask<PacketInt, PI_ResetPartyLotteryResult>(PI_ResetPartyLottery, kToDraw, token);
}

void SendRequestLotteryWinnerUserNum() { send(PI_RequestPartyLotteryWinnerUserNum); }
void SendRequestTarvelChannelMode() { send(PI_RequestTarvelChannelMode); }
void SendChangeTarvelChannelModeFlag(bool isOn) { send(PI_TarvelChannelModeFlag, PacketInt{isOn}); }

}  // namespace morva
