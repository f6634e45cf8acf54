// Whom players and guilds read of when they look for each other, and what they can do then.
#pragma once
#include <set>

#include "engine/task/task.h"
#include "features/recruit/profile.h"
#include "net/deed.h"
#include "net/packets/recruit.h"

namespace morva {

/// What a search asks for.
struct RecruitWish {
  RecruitSearchGuildAppendPacket guilds;
  RecruitSearchUserPacket players;
};

struct RecruitFinds {
  std::vector<RecruitProfile> profiles;
  std::set<int32> asked;  // those who have been asked already, by uuid
};

struct RecruitDeed {
  Settled<ResultPacket> id;
  const char *button, *question;  // which names the other one
  const char* done = nullptr;     // a line of the message log, with the same name
};

struct RecruitList {
  const char* title;
  /// None when the server doesn't answer.
  Task<std::optional<RecruitFinds>> (*read)(RecruitWish wish, CancelToken token);
  std::vector<RecruitDeed> deeds;
  const char* search = nullptr;  // the page that says whom to look for; none: all are listed

  static const RecruitList GUILDS, SCOUTING_GUILDS, ASKED_GUILDS, PLAYERS, APPLICANTS,
      SCOUTED_PLAYERS;
};

/// With the colors of guilds' names, which the server tells apart from all else.
Task<RecruitFinds> colored(RecruitFinds finds, CancelToken token);

}  // namespace morva
