/*
 * Keeps what the game master asks of a drawn party, tells whether that suffices for the places
 * still open, and turns it into the packet that begins a lottery. The one shared object is edited
 * in place.
 */
#include "features/party_lottery/lottery_settings.h"

#include <algorithm>

#include "engine/base/global.h"

namespace morva {
namespace {

Global<LotterySettings> settings;

enum : int32 { ATTACKER = 1, TANK = 2, SUPPORT = 4 };

}  // namespace

LotterySettings& lotterySettings() { return *settings; }

std::vector<LotterySettings::Job> LotterySettings::defaultJobs() {
  return {{21, TANK},     {22, ATTACKER | TANK},
          {23, ATTACKER}, {24, ATTACKER},
          {25, ATTACKER}, {26, ATTACKER},
          {27, SUPPORT},  {28, ATTACKER},
          {29, ATTACKER}, {30, ATTACKER},
          {31, SUPPORT},  {36, ATTACKER | TANK},
          {37, SUPPORT},  {38, SUPPORT},
          {39, ATTACKER}, {40, ATTACKER},
          {-1, 0},        {-2, 0},
          {-3, 0}};
}

// With 2 members, places 0 and 1 are open (1 + 2 <= 3) and place 2 is taken. No members count as
// one, the player alone.
bool LotterySettings::isOpen(int32 place, size_t members) {
  return size_t(place) + std::max<size_t>(members, 1) <= kPlaces;
}

bool LotterySettings::isComplete(size_t members) const {
  // Place 0 is the last to be filled. Without this check a full party would skip each place in the
  // loop and count as complete.
  if (!isOpen(0, members)) return false;
  for (int32 place = 0; place < kPlaces; ++place) {
    const auto first = wanted.begin() + place * kRoles;
    if (isOpen(place, members) && std::none_of(first, first + kRoles, std::identity()))
      return false;
  }
  return true;
}

BeginPartyLotteryPacket LotterySettings::wish() const {
  BeginPartyLotteryPacket wish{.recruitConditions{wanted.begin(), wanted.end()}};
  // Ids and roles go out as two lists matched by position, so each job must add to both.
  for (const auto& [id, roles] : jobs)
    wish.jobIds.push_back(id), wish.jobTypeSettings.push_back(roles);
  return wish;
}

}  // namespace morva
