// Which words on the guild's board the player has read: those whose time stamps are still as they
// were then. This device keeps them for each guild of the account's characters.
#pragma once
#include <map>
#include <string>

#include "engine/base/types.h"

namespace morva {

class BoardReadings {
 public:
  static constexpr const char* SP_KEY_TIMESTAMP_GREAT = "SP_KEY_TIMESTAMP_GREAT";

  /// What is stored. Lines that make no sense are skipped.
  BoardReadings();
  /// Of the player's guild.
  bool isRead(int32 member, const std::string& stamp) const;
  /// What members who have no words there any more once wrote is forgotten.
  void markRead(int32 member, const std::map<int32, std::string>& stamps);

 private:
  using Stamps = std::map<int32, std::string>;  // by member
  void save();

  int32 _guild;
  std::map<int32, int32> _guildOf;  // by avatar
  std::map<int32, Stamps> _read;    // by guild
};

}  // namespace morva
