// What a game master asks of those whom the lottery draws: the roles that each open place of the
// party needs, and the jobs that count for them. Kept until the game ends.
#pragma once
#include <array>

#include "net/packets/party.h"

namespace morva {

struct LotterySettings {
  static constexpr int32 kRoles = 3, kPlaces = 3;  // beside the game master

  struct Job {
    int32 id;     // negative: a group of them
    int32 roles;  // bits: 1 attacker, 2 tank, 4 support
    friend bool operator==(const Job&, const Job&) = default;
  };
  static std::vector<Job> defaultJobs();

  std::vector<Job> jobs = defaultJobs();
  std::array<bool, kPlaces * kRoles> wanted{};  // the roles of the first place, then of the next

  /// Members of the party fill it from the last place on.
  static bool isOpen(int32 place, size_t members);
  /// Each open place wants somebody, and there is one.
  bool isComplete(size_t members) const;
  BeginPartyLotteryPacket wish() const;
};

LotterySettings& lotterySettings();

}  // namespace morva
