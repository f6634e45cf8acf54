// What members of a guild write for each other, one word each.
#include "sampleworld/world/guilds.h"

namespace morva::sample {
namespace {

// Keeps one entry for each member: the older one goes, and the new one stands at the end of the
// list. Record needs an avataruuid.
template <class Record>
void putOnBoard(std::vector<Record>& list, const Record& one) {
  std::erase_if(list, [&](const Record& old) { return old.avataruuid == one.avataruuid; });
  list.push_back(one);
}

void writeWord(Person& who, const GuildBoardUpdatePacket& wish) {
  auto* guild = guildFor(who, PI_GuildBoardUpdate, MemberPacket::FG_GENERAL);
  if (!guild) return;
  tellResult(who, PI_GuildBoardUpdate);
  const GuildBoardMessage word{who.uuid(), wish.messageBody};
  // The stamp is the game's time as text with one decimal, so 12.34 becomes "12.3".
  const GuildBoardTimeStamp stamp{who.uuid(), fmt::format("{:.1f}", who.world().time())};
  putOnBoard(guild->board, word);
  putOnBoard(guild->stamps, stamp);
  tellMembers(who.world(), *guild, PI_GuildBoardUpdateNotice, word);
  tellMembers(who.world(), *guild, PI_GuildBoardTimeStampUpdateNotice, stamp);
}
const auto wordWriting = answers<writeWord>();

// The list is chosen by a pointer to a member of Guild, so words and stamps share this code.
template <auto list, auto question>
void tellBoard(Person& who) {
  auto* guild = guildOf(who);
  using List = std::remove_reference_t<decltype(guild->*list)>;
  Compressed<typename List::value_type> told;
  // Who has no guild is sent an empty list rather than nothing.
  if (guild)
    for (const auto& one : guild->*list) told.push_back(one);
  who.send(question, told);
}
// The id is given here because a function of (Person&) alone has no record to take it from.
const auto boardWords = answers<tellBoard<&Guild::board, PI_GuildBoardList>>(PI_GuildBoardList);
const auto boardStamps =
    answers<tellBoard<&Guild::stamps, PI_GuildBoardTimeStampList>>(PI_GuildBoardTimeStampList);

}  // namespace
}  // namespace morva::sample
