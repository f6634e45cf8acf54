/*
 * Remembers in the preferences which stamps were read, by guild and member. The constructor parses
 * the stored text into two maps, isRead() compares with them, and markRead() updates them and
 * writes everything back. save() uses _guildOf to decide which guilds stay in _read.
 */
#include "features/guild/board_readings.h"

#include <fmt/ranges.h>

#include "engine/settings/preferences.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/guild.h"
#include "ui/game_master_commands.h"

namespace morva {
namespace {

// The line after a keyword holds its pairs: I_am_part_of is followed by 7,42 for avatar 7 in guild
// 42, and 42_timestamps by members of 42 with their stamps.
constexpr const char *KEYWORD_GUILDS = "I_am_part_of", *KEYWORD_TIMESTAMPS = "_timestamps";

/// "1,a,2,b" in pairs.
template <class Take>
void readPairs(const std::string& line, Take take) {
  const auto pieces = splitAt(line, ",");
  for (size_t i = 0; i + 1 < pieces.size(); i += 2)
    if (const auto key = parseInt(pieces[i])) take(*key, pieces[i + 1]);
}

template <class Values>
std::string pairs(const Values& values) {
  std::vector<std::string> texts;
  for (const auto& [key, value] : values) texts.push_back(fmt::format("{},{}", key, value));
  return fmt::format("{}", fmt::join(texts, ","));
}

}  // namespace

BoardReadings::BoardReadings() : _guild(customer().part<Guild>().about.guilduuid) {
  const auto lines = splitAt(preferences().get(SP_KEY_TIMESTAMP_GREAT, ""), "\n");
  for (size_t i = 0; i + 1 < lines.size(); ++i) {
    if (lines[i] == KEYWORD_GUILDS)
      readPairs(lines[i + 1], [&](int32 avatar, const std::string& guild) {
        if (const auto uuid = parseInt(guild)) _guildOf[avatar] = *uuid;
      });
    else if (lines[i].ends_with(KEYWORD_TIMESTAMPS))
      if (const auto guild = parseInt(lines[i].substr(0, lines[i].find('_'))))
        readPairs(lines[i + 1],
                  [&](int32 member, const std::string& stamp) { _read[*guild][member] = stamp; });
  }
}

bool BoardReadings::isRead(int32 member, const std::string& stamp) const {
  const auto guild = _read.find(_guild);
  if (guild == _read.end()) return false;
  const auto read = guild->second.find(member);
  return read != guild->second.end() && read->second == stamp;
}

// Needs the stamps of the whole board. With 1 and 2 read and stamps for 2 and 3, marking 3 drops
// 1, keeps the old stamp of 2 and adds 3.
void BoardReadings::markRead(int32 member, const std::map<int32, std::string>& stamps) {
  auto& read = _read[_guild];
  std::erase_if(read, [&](const auto& one) { return !stamps.contains(one.first); });
  if (const auto now = stamps.find(member); now != stamps.end()) read[member] = now->second;
  save();
}

/// Characters and guilds that the account no longer has go.
void BoardReadings::save() {
  // Comes before the pruning, which drops the stamps of guilds that no character in _guildOf
  // belongs to.
  _guildOf[customer().loginAvatarUuid] = _guild;
  // An empty list prunes nothing; otherwise all characters would go, and all stamps with them.
  const auto& own = customer().part<AccountAvatars>().uuids;
  if (!own.empty())
    std::erase_if(_guildOf, [&](const auto& one) { return !std::ranges::count(own, one.first); });
  std::erase_if(_read, [&](const auto& one) {
    return std::ranges::none_of(_guildOf, [&](auto& own) { return own.second == one.first; });
  });
  std::string text = fmt::format("{}\n{}\n", KEYWORD_GUILDS, pairs(_guildOf));
  for (const auto& [guild, stamps] : _read)
    text += fmt::format("{}{}\n{}\n", guild, KEYWORD_TIMESTAMPS, pairs(stamps));
  preferences().set(SP_KEY_TIMESTAMP_GREAT, text);
  preferences().save();
}

namespace {

/// All of it is new again.
void forget(const GameMasterCommand::Words& words) {
  // Only the stored text goes: a BoardReadings that exists keeps its maps and writes them back at
  // its next markRead().
  if (words[1] == "d") preferences().remove(BoardReadings::SP_KEY_TIMESTAMP_GREAT);
}
const auto forgetting = gameMasterCommands({{"/gboardstamp", 2, kAnyWords, forget}});

}  // namespace
}  // namespace morva
