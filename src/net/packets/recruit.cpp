/*
 * Builds the search pattern for guild names and instantiates Wire for the recruiting records.
 */
#include "net/packets/recruit.h"

#include "net/packets/codec.h"

namespace morva {

std::string guildNamePattern(std::string_view word, bool exact) {
  // An empty word matches any name, even when exact is asked for.
  if (word.empty()) return "%";
  std::string pattern;
  for (char letter : word) {
    // The escape goes before the letter, so typed wildcards and backslashes count as themselves:
    // a_b becomes a\_b, and %a\_b% if not exact.
    if (letter == '\\' || letter == '%' || letter == '_') pattern += '\\';
    pattern += letter;
  }
  return exact ? pattern : '%' + pattern + '%';
}

template struct Wire<GuildRecruitInformation>;
template struct Wire<PlayerProfilePacket>;
template struct Wire<RecruitGuildOnPacket>;
template struct Wire<RecruitUserOnPacket>;
template struct Wire<RecruitSearchGuildPacket>;
template struct Wire<RecruitSearchGuildAppendPacket>;
template struct Wire<RecruitSearchUserPacket>;
template struct Wire<RecruitSearchUserItem>;
// Wire for the list is a separate specialisation, which the line for its item doesn't bring along.
template struct Wire<Compressed<RecruitSearchUserItem>>;
template struct Wire<RecruitSearchGuildItem>;
template struct Wire<Compressed<RecruitSearchGuildItem>>;
template struct Wire<RecruitUserListScoutPacketRes>;
template struct Wire<RecruitUserListApplyPacketRes>;
template struct Wire<RecruitGuildOnLockPacket>;

}  // namespace morva
