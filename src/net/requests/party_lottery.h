// Parties that a game master draws by lot. What lasts of the answers stands in PartyLottery.
#pragma once
#include "net/deed.h"
#include "net/packets/party.h"

namespace morva {

// Whoever looks for a party asks a game master.
Task<Reply<IsPartyLotteryResultPacket>> RequestIsPartyLottery(int32 gameMaster,
                                                              CancelToken token = {});
Settling<EnterPartyLotteryPacketResultPacket> RequestEnterPartyLottery(int32 gameMaster,
                                                                       CancelToken token = {});

// The game master holds it, which PartyLottery::begun follows. Any answer but 0 is a refusal.
Settling<PacketInt> RequestBeginPartyLottery(BeginPartyLotteryPacket wish, CancelToken token);
Settling<EndPartyLotteryResultPacket> RequestEndPartyLottery(CancelToken token);
Settling<PacketInt> RequestCancelPartyLottery(CancelToken token);
/// Forgets who has been drawn.
Settling<PacketInt> RequestResetPartyLottery(CancelToken token);

// PartyLottery tells these when they come.
void SendRequestLotteryWinnerUserNum();
void SendRequestTarvelChannelMode();

void SendChangeTarvelChannelModeFlag(bool isOn);

}  // namespace morva
