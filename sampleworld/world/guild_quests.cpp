// What guilds are asked to do: everybody's guild the same.
#include "sampleworld/world/guild_quests.h"

#include "net/packets/guild_quest.h"
#include "net/packets/guild_shop.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

constexpr int32 kVersion = 3;

void tellVersion(Person& who) { who.send(PI_GuildQusetVersion, PacketInt{kVersion}); }
const auto version = answers<tellVersion>(PI_GuildQusetVersion);

struct Ordered {
  uint8 before = 0;
};
const auto rememberedOrder = remembers<Ordered>("guild quest order");
const auto rememberedProgress = remembers<GuildQuestArrayPacket>("guild quests");

/// To members the first time is news.
void orderQuest(Person& who) {
  // The exchange returns the old mark and sets it in one step: the first order of a member yields
  // 0, so it is news and the answer is 0; later ones answer 1. Without a guild the exchange is
  // skipped, so the mark stays unset for the day they join one.
  const bool isNews = guildOf(who) && !std::exchange(who.part<Ordered>().before, 1);
  tellResult(who, PI_GuildQuestOrder, !isNews);
}
const auto ordering = answers<orderQuest>(PI_GuildQuestOrder);

void advance(Person& who, std::istream& words) {
  GuildQuestPacket progress{.version = kVersion};
  words >> progress.questId >> progress.nowValue;
  // Only a quest that is already in the list is overwritten, but the packet goes out whether or
  // not one matched.
  for (auto& quest : who.part<GuildQuestArrayPacket>().array)
    if (quest.questId == progress.questId) quest = progress;
  who.send(progress);
}
const auto advancing = order<advance>("guildquest NUMBER VALUE");

}  // namespace

void tellGuildQuests(Person& who) {
  auto& quests = who.part<GuildQuestArrayPacket>().array;
  // The list is filled on first use, so progress that is already there survives. Until this has
  // run, countForGuild finds no quest to count.
  if (quests.empty()) quests = {{19, 0, kVersion}, {1, 0, kVersion}, {2, 0, kVersion}};
  tellVersion(who);
  who.send(GuildQuestArrayPacket{quests});
}

void countForGuild(Person& who, int32 quest) {
  constexpr int32 kPrizeOfRank = 10;
  if (!guildOf(who)) return;
  // With an EndValue of 5 and a Rank of 2, the fifth count is sent as 5, then pays 2 * 10 = 20
  // points into the member's own purse, and the quest is sent once more as 0.
  const int32 end = masterNumber("GuildQuestMaster", quest, "EndValue");
  const int32 prize = masterNumber("GuildQuestMaster", quest, "Rank") * kPrizeOfRank;
  for (auto& one : who.part<GuildQuestArrayPacket>().array) {
    if (one.questId != quest) continue;
    ++one.nowValue;
    who.send(one);
    if (one.nowValue < end) continue;
    auto& points = who.part<Purse>().guildPoints;
    points += prize;
    who.send(GuildQuestAutoReportPacket{prize});
    who.send(PI_PrivateGuildPoint, PacketInt{points});
    one.nowValue = 0;  // it begins anew
    who.send(one);
  }
}

namespace {

void countMinute(GameServer& world) {
  // Whoever isn't played is passed over, so villagers earn nothing by standing about.
  for (const auto& who : world.people())
    if (who->isPlayed()) countForGuild(*who, kPlayingQuest);
}
const auto countingMinutes = every<countMinute>(60);

}  // namespace
}  // namespace morva::sample
