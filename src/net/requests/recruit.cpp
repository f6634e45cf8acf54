/*
 * Carries the questions by which guilds and players find each other. The searches and lists await
 * a reply and pass it through listOf, which turns differently packed replies into plain vectors.
 * Profile changes only settle an answer, while DoRecruit also records the outcome in RecruitNews.
 */
#include "net/requests/recruit.h"

#include "net/packets/account.h"
#include "net/packets/recruit.h"
#include "state/customer.h"
#include "state/recruit.h"

namespace morva {
namespace {

// For a Compressed reply both overloads fit, and this one is chosen because it is the more
// specialized. The entries are then read from the reply itself and not from an array member.
template <class Record>
std::optional<std::vector<Record>> listOf(const Reply<Compressed<Record>>& reply) {
  // Keeps silence apart from an empty result: no answer gives nullopt, an answer without entries
  // an empty vector.
  if (!reply) return std::nullopt;
  return std::vector<Record>(reply->begin(), reply->end());
}
template <class List>
std::optional<FoundGuilds> listOf(const Reply<List>& reply) {
  // Copies the array, because the callers pass a temporary reply that is gone after their
  // statement.
  return reply ? std::optional(reply->array) : std::nullopt;
}

}  // namespace

Task<Reply<PlayerProfilePacket>> RequestPlayerProfile(int32 player, CancelToken token) {
  return ask<PlayerProfilePacket>(PI_RecruitUserProfile, AvatarUuidPacket{player}, kPatience,
                                  std::move(token));
}
Task<Reply<GuildRecruitInformation>> RequestGuildProfile(int32 guild, CancelToken token) {
  return ask<GuildRecruitInformation>(PI_RecruitGuildInformation, UuidPacket{guild}, kPatience,
                                      std::move(token));
}
Settling<ResultPacket> ChangePlayerProfile(RecruitUserOnPacket profile, CancelToken token) {
  return askAndSettle<ResultPacket>(profile, kPatience, std::move(token), kStoredAlready,
                                    kToldOnlyOnce);
}
Settling<ResultPacket> ChangeGuildProfile(RecruitGuildOnPacket profile, CancelToken token) {
  return askAndSettle<ResultPacket>(profile, kPatience, std::move(token), kStoredAlready,
                                    kToldOnlyOnce);
}

Task<std::optional<FoundGuilds>> SearchGuilds(RecruitSearchGuildAppendPacket wish,
                                              CancelToken token) {
  co_return listOf(
      co_await ask<Compressed<RecruitSearchGuildItem>>(std::move(wish), kPatience, token));
}
Task<std::optional<FoundPlayers>> SearchPlayers(RecruitSearchUserPacket wish, CancelToken token) {
  co_return listOf(co_await ask<Compressed<RecruitSearchUserItem>>(wish, kPatience, token));
}
Task<std::optional<FoundGuilds>> RequestScoutingGuilds(CancelToken token) {
  co_return listOf(
      co_await ask<RecruitUserListScoutPacketRes>(PI_RecruitUserListScout, kPatience, token));
}
Task<std::optional<FoundGuilds>> RequestAskedGuilds(CancelToken token) {
  co_return listOf(
      co_await ask<RecruitUserListApplyPacketRes>(PI_RecruitUserListApply, kPatience, token));
}
Task<std::optional<FoundPlayers>> RequestApplicants(CancelToken token) {
  co_return listOf(
      co_await ask<Compressed<RecruitSearchUserItem>>(PI_RecruitGuildListApply, kPatience, token));
}
Task<std::optional<FoundPlayers>> RequestScoutedPlayers(CancelToken token) {
  co_return listOf(
      co_await ask<Compressed<RecruitSearchUserItem>>(PI_RecruitGuildListScout, kPatience, token));
}

Settling<ResultPacket> DoRecruit(Settled<ResultPacket> deed, int32 other, CancelToken token) {
  const auto tell = [=](const ResultPacket& answer) {
    auto& last = customer().part<RecruitNews>().last;
    // The number is read from the old deal before that is overwritten, so 4 becomes 5. Refusals
    // are counted too, with false at the end, and two equal deals in a row still differ by their
    // number.
    last = RecruitNews::Deal{last->number + 1, deed.question, other, answer.result == 0};
  };
  // The guild's information is what gets read anew, as it isn't changed in the settling step.
  return askAndSettle<ResultPacket>(deed, AvatarUuidPacket{other}, kPatience, std::move(token),
                                    tell, [] { send(PI_GuildInfomation); });
}

Task<std::map<int32, uint32>> RequestGuildNameColors(std::vector<int32> guilds, CancelToken token) {
  Compressed<UuidPacket> wish;
  for (int32 guild : guilds) wish.push_back({guild});
  const auto answer = co_await ask<Compressed<GuildRenamePacket>>(PI_RecruitSearchGuildNameColor,
                                                                  wish, kPatience, token);
  // Stays empty when no answer comes, which looks the same to the caller as no guild having a
  // color. A guild missing from the answer has no entry, and if one comes twice the later color
  // stands.
  std::map<int32, uint32> colors;
  if (answer)
    for (const auto& guild : *answer) colors[guild.guilduuid] = uint32(guild.guildRenameColor);
  co_return colors;
}

}  // namespace morva
