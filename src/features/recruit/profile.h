// How a guild or a player describes itself to those who look for one.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct RecruitProfile {
  bool isGuild = false;
  bool isOwn = false;  // as the player reads of themselves, or of their guild
  int32 uuid = 0;
  std::string name;
  int32 time = 0, policy = 0;  // places in recruitTimes() and recruitPolicies()
  int32 level = 0;
  std::string comment;
  bool isPublished = false;  // others may find it
  // Of a player
  int32 job = 0;
  bool isWoman = false;
  // Of a guild
  int32 members = 0;  // of another than the player's own
  uint32 nameColor = 0xFFFFFF;

  /// A guild that doesn't say which one it is.
  bool isPrivate() const { return isGuild && uuid == -1; }
  std::string shownName() const;
  uint32 shownColor() const;  // of the name
  /// Level, and whatever else there is to know.
  std::string facts() const;
  std::string habits() const;
  /// The comment, or that there is none.
  std::string words() const;
};

/// When and how one plays: texts' keys, by the server's codes.
const std::vector<std::string>& recruitTimes();
const std::vector<std::string>& recruitPolicies();

}  // namespace morva
