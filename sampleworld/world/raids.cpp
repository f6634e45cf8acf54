// Who has fought best against the great enemies: forty people, the asker among them.
#include "net/packets/raid.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

// The area asked for goes back unchanged, and the same five jobs are named for any area.
void tellRaidJobs(Person& who, const RequestRaidRankingJobListPacket& wish) {
  who.send(ChannelRaidRankingParticipationJobPacket{wish.areaId, 1, {0, 1, 2, 5, 13}});
}
const auto raidJobs = answers<tellRaidJobs>();

// Goes through ranks 1 to 40 and keeps those the option asks for. TOP30 keeps 1 to 30, AROUND
// keeps 12 to 22 (five on either side of 17), and anything else keeps just the asker's rank 17.
// Points fall by 100 a rank: 4000 for the first, 2400 for the asker, 100 for the last.
void tellRaidRanking(Person& who, const RequestChannelRaidRankingDataPacket& wish) {
  constexpr int32 kPeople = 40, kAsker = 17, kNear = 5, kTop = 30;
  ChannelRaidRankingDataWithAreaIdPacket ranking{
      .areaId = wish.targetArea, .type = wish.type, .option = wish.option, .job = wish.job};
  for (int32 rank = 1; rank <= kPeople; ++rank) {
    const bool isAsker = rank == kAsker;
    const bool isAsked = wish.option == wish.TOP30    ? rank <= kTop
                         : wish.option == wish.AROUND ? std::abs(rank - kAsker) <= kNear
                                                      : isAsker;
    if (!isAsked) continue;
    // The asker's row carries their real uuid and name, the others get made-up ones, such as 5003
    // and "Guest 3".
    ranking.rankData.push_back({.avatarUuid = isAsker ? who.uuid() : 5000 + rank,
                                .rank = rank,
                                .point = 100 * (kPeople + 1 - rank),
                                .name = isAsker ? who.figure.name : fmt::format("Guest {}", rank),
                                .damage = 12345 * (kPeople + 1 - rank)});
  }
  who.send(ranking);
}
const auto raidRankings = answers<tellRaidRanking>();

// Reads nothing of the asker, so everybody gets the same answer.
void tellDailyRaid(Person& who) {
  who.send(DailyRaidGetInformationPacketRes{
      .entrys = {{12, 5}, {30, 20}, {24, 15}},
      .winners = {{.flag = 4}, {"20261224 0900", "Ada", 1001, 0, 1 | 2}, {"20261224 0100", "", 0}},
      .nowSecNo = 2});
}
const auto dailyRaid = answers<tellDailyRaid>(PI_DailyRaidGetInformation);

}  // namespace
}  // namespace morva::sample
