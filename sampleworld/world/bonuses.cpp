// What the operators give to all: a stronger world, notices.
#include "net/packets/bonus.h"
#include "net/packets/chat.h"
#include "net/packets/growth.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellPowerUps(Person& who) { who.send(PI_PowerUp, PowerUpPacketRes{}); }
const auto powerUps = answers<tellPowerUps>(PI_PowerUp);

void tellNotices(Person& who) {
  who.send(PI_NoticeChatLog,
           NoticeChatLogPacketArray{{{"港のお祭りは、今夜からです。", "2030/12/31 23:59"}}});
}
const auto notices = answers<tellNotices>(PI_NoticeChatLog);

void orderGuildQuest(Person& who) { who.send(PI_GuildQuestOrder, ResultPacket{0}); }
const auto guildQuest = answers<orderGuildQuest>(PI_GuildQuestOrder);

}  // namespace

}  // namespace morva::sample
