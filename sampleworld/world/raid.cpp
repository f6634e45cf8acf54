// Fights of many, long over: who came, who won a prize, and who did most.
#include "net/packets/raid.h"

#include "net/packets/account.h"
#include "net/packets/avatar.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

struct Fame {
  bool isHidden = false;
};

/// The player has won today's second prize; nobody won the one before.
void tellDay(Person& who, const AvatarUuidPacket&) {
  using Prize = DailyRaidWinPrizeUnit;
  constexpr int32 kHat = 3102, kSword = 4001, kDay = 1;
  const int8 named = who.part<Fame>().isHidden ? 0 : Prize::NAMED;
  who.send(DailyRaidGetInformationPacketRes{
      .entrys = {{128, 64}, {87, 41}, {203, 77}},
      .winners = {{"20261224 0030", who.figure.name, kHat, 0, int8(Prize::WINNER | named)},
                  {"20261223 1630", "", 0, 0, 0},
                  {"20261223 0830", "Hugo", kSword, 0, Prize::WINNER}},
      .nowSecNo = kDay});
}
const auto day = answers<tellDay>(PI_DailyRaidGetInformation);

void hideName(Person& who, const DisplayIslandEquipPacket& isHidden) {
  who.part<Fame>().isHidden = isHidden.flag == 1;
}
const auto hiding = answers<hideName>(PI_DailyRaidNamePublicity);

constexpr int32 kRankedJobs[] = {21, 23, 25, 27}, kAllJobs = -100000;

/// Nobody who plays here has met the third enemy.
void tellRankedJobs(Person& who, const RequestRaidRankingJobListPacket& wish) {
  constexpr int32 kThird = 109690;
  who.send(ChannelRaidRankingParticipationJobPacket{
      wish.areaId, wish.areaId != kThird, {std::begin(kRankedJobs), std::end(kRankedJobs)}});
}
const auto rankedJobs = answers<tellRankedJobs>();

/// Who lives here has fought, too.
void tellRanking(Person& who, const RequestChannelRaidRankingDataPacket& wish) {
  constexpr int32 kOwn = 7, kTop = 30, kNear = 5;
  std::vector<const Person*> fighters;
  for (const auto& one : who.world().people())
    if (one->isResident && !isFamiliar(*one)) fighters.push_back(one.get());
  fighters.insert(fighters.begin() + std::min<ptrdiff_t>(kOwn - 1, std::ssize(fighters)), &who);
  ChannelRaidRankingDataWithAreaIdPacket answer{
      wish.targetArea, wish.type, wish.option, wish.job, {}};
  for (int32 rank = 1; rank <= std::ssize(fighters); ++rank) {
    const int32 job = kRankedJobs[size_t(rank) % std::size(kRankedJobs)];
    const bool isAsked = wish.option == wish.TOP30    ? rank <= kTop
                         : wish.option == wish.AROUND ? std::abs(rank - kOwn) <= kNear
                                                      : rank % kNear == kOwn % kNear;
    if (!isAsked || (wish.job != kAllJobs && wish.job != job)) continue;
    const auto& fighter = *fighters[size_t(rank) - 1];
    answer.rankData.push_back(
        {fighter.uuid(), rank, 100000 / rank, fighter.figure.name, job, 99999 - rank * 1234});
  }
  who.send(answer);
}
const auto ranking = answers<tellRanking>();

}  // namespace
}  // namespace morva::sample
