// Game masters draw parties by lot. One comes when it is asked for, and lets everybody win.
#include "net/packets/party.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

// The name alone marks the host: holdDraw() settles somebody under it, and tellOfDraw() compares
// with it.
constexpr const char* kHost = "[GM] Otto";

void holdDraw(Person& who, std::istream&) {
  constexpr int32 kUuid = 2999;
  // The host is a copy of whoever asks, with another uuid and name, and stands in the same place.
  // While one is in the world, asking again does nothing.
  PersonaFigure looks = who.figure;
  looks.uuid = kUuid, looks.name = kHost;
  if (!who.world().find(kHost)) who.world().settle(looks, who.place);
}
const auto holding = order<holdDraw>("draw");

void tellOfDraw(Person& who, const PacketInt& whom) {
  const auto host = who.world().find(whom.value);
  who.send(IsPartyLotteryResultPacket{whom.value, int8(host && host->figure.name == kHost)});
}
const auto drawQuestions = answers<tellOfDraw>(PI_IsPartyLottery);

void drawLots(Person& who, const PacketInt&) {
  // Everybody draws 7, and the numbers announced are 7 and 12, so each draw wins.
  constexpr int32 kNumber = 7;
  who.send(EnterPartyLotteryPacketResultPacket{0, kNumber});
  who.send(PartyLotteryNoticeResultPacket{
      PartyLotteryNoticeResultPacket::WINNER, kNumber, {kNumber, kNumber + 5}});
}
const auto draws = answers<drawLots>(PI_EnterPartyLottery);

}  // namespace
}  // namespace morva::sample
