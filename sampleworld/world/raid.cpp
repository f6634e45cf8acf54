// Fights of many, long over: who came, who won a prize, and who did most.
#include "net/packets/raid.h"

#include <fmt/chrono.h>

#include "engine/base/clock.h"
#include "net/packets/account.h"
#include "net/packets/avatar.h"
#include "net/packets/script.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/missions.h"

namespace morva::sample {
namespace {

constexpr int16 kHidesName = FlagListPacket::FLAG_DAILYRAID_ANONYMOUS;

using DayPart = std::chrono::duration<int64, std::ratio<8 * 3600>>;
constexpr std::chrono::hours kJapan{9};  // ahead

/// Of Japan's days.
auto partNow() { return floor<DayPart>(clock().wallTime() + kJapan); }

/// When the part began that was so many before this one.
std::string begun(int ago) {
  // The parts are counted in Japan's time, so its 9 hours come off again for a text in UTC: the
  // part that begins there at 8:00 is written as 2300 of the day before. Each step of `ago` goes
  // back 8 hours.
  return fmt::format("{:%Y%m%d %H%M}", fmt::gmtime(partNow() - DayPart(ago) - kJapan));
}

/// The player has won the last prize; nobody won the one before.
void tellDay(Person& who, const AvatarUuidPacket&) {
  using Prize = DailyRaidWinPrizeUnit;
  constexpr int32 kHat = 3102, kSword = 4001, kParts = 3;
  // Only NAMED depends on the flag that hideName sets; WINNER is joined to it either way.
  const int8 named = flagOf(who, kHidesName) ? 0 : Prize::NAMED;
  // Three parts of 8 hours make a day, so nowSecNo is 0 from midnight in Japan, 1 from 8:00 and 2
  // from 16:00.
  who.send(DailyRaidGetInformationPacketRes{
      .entrys = {{128, 64}, {87, 41}, {203, 77}},
      .winners = {{begun(0), who.figure.name, kHat, 0, int8(Prize::WINNER | named)},
                  {begun(1), "", 0, 0, 0},
                  {begun(2), "Hugo", kSword, 0, Prize::WINNER}},
      .nowSecNo = int32(partNow().time_since_epoch().count() % kParts)});
}
const auto day = answers<tellDay>(PI_DailyRaidGetInformation);

void hideName(Person& who, const DisplayIslandEquipPacket& isHidden) {
  // Sends nothing back; the next tellDay reads it.
  setFlag(who, kHidesName, isHidden.flag);
}
const auto hiding = answers<hideName>(PI_DailyRaidNamePublicity);

constexpr int32 kRankedJobs[] = {21, 23, 25, 27}, kAllJobs = -100000;
constexpr int32 kThird = 109690;

/// Nobody who plays here has met the third enemy.
void tellRankedJobs(Person& who, const RequestRaidRankingJobListPacket& wish) {
  who.send(ChannelRaidRankingParticipationJobPacket{
      wish.areaId, wish.areaId != kThird, {std::begin(kRankedJobs), std::end(kRankedJobs)}});
}
const auto rankedJobs = answers<tellRankedJobs>();

/// Who lives here has fought, too.
void tellRanking(Person& who, const RequestChannelRaidRankingDataPacket& wish) {
  constexpr int32 kOwn = 7, kTop = 30, kNear = 5;
  // Borrowed from the world for the length of this call, in the order in which it lists its
  // people. The place in this list gives the rank.
  std::vector<const Person*> fighters;
  for (const auto& one : who.world().people())
    if (one->isResident && !isFamiliar(*one)) fighters.push_back(one.get());
  // Six fighters or more put the player at index 6, which is rank 7; with only four the player
  // comes last, as the fifth. For the third enemy the player is left out.
  if (wish.targetArea != kThird)
    fighters.insert(fighters.begin() + std::min<ptrdiff_t>(kOwn - 1, std::ssize(fighters)), &who);
  ChannelRaidRankingDataWithAreaIdPacket answer{
      wish.targetArea, wish.type, wish.option, wish.job, {}};
  for (int32 rank = 1; rank <= std::ssize(fighters); ++rank) {
    // The job follows from the rank, so it is the same at each request: rank 1 gives 23, rank 4
    // gives 21, and rank 7 gives 27.
    const int32 job = kRankedJobs[size_t(rank) % std::size(kRankedJobs)];
    const auto& fighter = *fighters[size_t(rank) - 1];
    // TOP30 takes ranks 1 to 30 and AROUND 2 to 12, five to each side of 7. Any other option asks
    // for the player's guild.
    const bool isAsked = wish.option == wish.TOP30 ? rank <= kTop
                         : wish.option == wish.AROUND
                             ? std::abs(rank - kOwn) <= kNear
                             : guildOf(who.world(), fighter.uuid()) == guildOf(who);
    // Ranks are given before this choice, so they keep their gaps: job 21 alone has the ranks 4,
    // 8, 12 and so on.
    if (!isAsked || (wish.job != kAllJobs && wish.job != job)) continue;
    answer.rankData.push_back(
        {fighter.uuid(), rank, 100000 / rank, fighter.figure.name, job, 99999 - rank * 1234});
  }
  // Sent even when nobody fits, with an empty list.
  who.send(answer);
}
const auto ranking = answers<tellRanking>();

}  // namespace
}  // namespace morva::sample
