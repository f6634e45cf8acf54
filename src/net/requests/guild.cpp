/*
 * Sends what a player does in, for or to a guild. Changes mostly go through want(), which adds no
 * step to an answer and reads guild, members and items again when none is heard. Creating a guild,
 * ending it with a mail and changing a rank call askAndSettle themselves, for a step after a yes
 * or for a packet of their own. The board and a member's rights are plain reads whose reply goes
 * to the caller.
 */
#include "net/requests/guild.h"

#include "net/deed.h"
#include "net/packets/item.h"
#include "net/requests/guild_quest.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/guild_home.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

/// Whether the player is in one, with whom, and what it has handed out.
void readGuild() { send(PI_GuildInfomation), send(PI_GuildList), send(PI_ItemList); }

// Wish defaults to ZeroPacket for requests that say all with their id. The id is given apart from
// the wish, as several requests share a packet: joining, kicking and assigning all send an
// AvatarUuidPacket.
template <class Wish = ZeroPacket>
GuildAnswer want(Settled<ResultPacket> id, CancelToken token, const Wish& wish = {}) {
  return askAndSettle<ResultPacket>(id, wish, kPatience, std::move(token), kStoredAlready,
                                    readGuild);
}

}  // namespace

void AskAboutOwnGuild() {
  auto& home = customer().part<GuildHome>();
  // The order of the two tests matters. Without a guild, || stops before the exchange, so
  // isAskedFor stays as it was and the question can still go out once there is a guild. With one,
  // the exchange sets the flag and returns its old value: the first call goes on, the next one
  // returns here.
  if (customer().part<Guild>().about.guilduuid == 0 || std::exchange(home.isAskedFor, true)) return;
  send(PI_GuildHomeRequest);
  if (featureConfig().isUseGuildAuthority == 1) send(PI_GetMyExtendAuthority);
}

GuildAnswer SendGuildCreate(std::string name, CancelToken token) {
  const auto begin = [] {
    // The setting is looked at when the yes arrives, not when the request goes out.
    if (featureConfig().isUseGuildQuestAuto == 1) SendGuildQuestOrder();
  };
  return askAndSettle<ResultPacket>(CreatePacket{.guildname = std::move(name)}, kPatience,
                                    std::move(token), ifGranted(begin), readGuild);
}

void GuildInvite(int32 player) {
  // Counts the members known on this side. A guild that is exactly full gets the chat line, too,
  // and no invitation.
  if (customer().part<Guild>().members.size() >= Guild::GuildMemberMax)
    customer().part<ChatLog>().add(ChatLog::INFO, IDIOM_GUILD_MAX_MEMBER);
  else
    send(PI_GuildInviteNew, AvatarUuidPacket{player});
}
GuildAnswer GuildJoin(int32 inviter, CancelToken token) {
  return want(PI_GuildJoin, std::move(token), AvatarUuidPacket{inviter});
}
GuildAnswer GuildPromote(CancelToken token) { return want(PI_GuildPromote, std::move(token)); }

GuildAnswer GuildRemove(CancelToken token) { return want(PI_GuildRemove, std::move(token)); }
GuildAnswer GuildDissolution(std::string mail, CancelToken token) {
  // An empty mail sends the bare id. Otherwise a DissoluitonPacket goes out, whose answer is
  // awaited as PI_GuildDissolution, so both ways settle alike.
  if (mail.empty()) return want(PI_GuildDissolution, std::move(token));
  return askAndSettle<ResultPacket, PI_GuildDissolution>(
      DissoluitonPacket{std::move(mail)}, kPatience, std::move(token), kStoredAlready, readGuild);
}
GuildAnswer GuildKick(int32 member, CancelToken token) {
  return want(PI_GuildKick, std::move(token), AvatarUuidPacket{member});
}
GuildAnswer GuildAssignment(int32 member, CancelToken token) {
  return want(PI_GuildAssignment, std::move(token), AvatarUuidPacket{member});
}
GuildAnswer GuildChangeAuthority(int32 member, int8 rank, int32 withheld, CancelToken token) {
  // Taken now and copied into the step below. When the yes comes, the player may be in another
  // guild, and the withheld rights belong to this one.
  const int32 guild = customer().part<Guild>().about.guilduuid;
  return askAndSettle<ResultPacket>(
      ChangeAuthorityPacket{member, rank}, kPatience, std::move(token),
      ifGranted([=] { ChangeExtendAuthority(guild, member, withheld); }), readGuild);
}
GuildAnswer GuildRename(GuildRenamePacket wish, CancelToken token) {
  return want(PI_GuildRename, std::move(token), wish);
}
GuildAnswer SendGuildNotice(std::string notice, CancelToken token) {
  const NoticePacket wish{std::move(notice)};
  return want(wish.id, std::move(token), wish);
}

GuildAnswer GuildSkillUp(GuildSkillPacket levels, CancelToken token) {
  return want(levels.id, std::move(token), levels);
}
GuildAnswer GuildSetPortal(CancelToken token) { return want(PI_GuildSetPortal, std::move(token)); }
GuildAnswer GuildUsePortal(CancelToken token) { return want(PI_GuildUsePortal, std::move(token)); }
GuildAnswer GuildUseRationing(CancelToken token) {
  return want(PI_GuildDistrubute, std::move(token));
}

Task<Reply<Compressed<GuildBoardMessage>>> RequestGuildBoard(CancelToken token) {
  return ask<Compressed<GuildBoardMessage>>(PI_GuildBoardList, kPatience, std::move(token));
}
Task<Reply<Compressed<GuildBoardTimeStamp>>> RequestGuildBoardTimeStamps(CancelToken token) {
  return ask<Compressed<GuildBoardTimeStamp>>(PI_GuildBoardTimeStampList, kPatience,
                                              std::move(token));
}
Task<Reply<ResGuildExtendAuthorityPacket>> RequestGuildRights(int32 member, CancelToken token) {
  // The answer has to name the member who was asked about. With questions about 7 and 9 under way,
  // the rights of 9 don't settle the question about 7.
  return askAbout<ResGuildExtendAuthorityPacket>(
      PI_GetMemberExtendAuthority, AvatarUuidPacket{member}, kPatience, std::move(token),
      [=](const auto& rights) { return rights.avatarUuid == member; });
}
GuildAnswer WriteOnGuildBoard(std::string message, CancelToken token) {
  const GuildBoardUpdatePacket wish{std::move(message)};
  return want(wish.id, std::move(token), wish);
}

}  // namespace morva
