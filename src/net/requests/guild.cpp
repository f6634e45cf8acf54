#include "net/requests/guild.h"

#include "state/chat_log.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/guild_home.h"
#include "state/settings/feature_config.h"

namespace morva {

void AskAboutOwnGuild() {
  auto& home = customer().part<GuildHome>();
  if (customer().part<Guild>().about.guilduuid == 0 || std::exchange(home.isAskedFor, true)) return;
  send(PI_GuildHomeRequest);
  if (featureConfig().isUseGuildAuthority == 1) send(PI_GetMyExtendAuthority);
}

GuildAnswer SendGuildCreate(std::string name, CancelToken token) {
  return ask<ResultPacket>(CreatePacket{.guildname = std::move(name)}, kPatience, std::move(token));
}

void GuildInvite(int32 player) {
  if (customer().part<Guild>().members.size() >= Guild::GuildMemberMax)
    return customer().part<ChatLog>().add(ChatLog::INFO, IDIOM_GUILD_MAX_MEMBER);
  send(PI_GuildInviteNew, AvatarUuidPacket{player});
}

GuildAnswer GuildRemove(CancelToken token) {
  return ask<ResultPacket>(PI_GuildRemove, kPatience, std::move(token));
}
GuildAnswer GuildDissolution(std::string mail, CancelToken token) {
  if (mail.empty()) return ask<ResultPacket>(PI_GuildDissolution, kPatience, std::move(token));
  return ask<ResultPacket, PI_GuildDissolution>(DissoluitonPacket{std::move(mail)}, kPatience,
                                                std::move(token));
}
GuildAnswer GuildKick(int32 member, CancelToken token) {
  return ask<ResultPacket>(PI_GuildKick, AvatarUuidPacket{member}, kPatience, std::move(token));
}
GuildAnswer GuildAssignment(int32 member, CancelToken token) {
  return ask<ResultPacket>(PI_GuildAssignment, AvatarUuidPacket{member}, kPatience,
                           std::move(token));
}
GuildAnswer GuildChangeAuthority(int32 member, int8 rank, CancelToken token) {
  return ask<ResultPacket>(ChangeAuthorityPacket{member, rank}, kPatience, std::move(token));
}
GuildAnswer GuildRename(GuildRenamePacket wish, CancelToken token) {
  return ask<ResultPacket>(PI_GuildRename, std::move(wish), kPatience, std::move(token));
}
GuildAnswer SendGuildNotice(std::string notice, CancelToken token) {
  return ask<ResultPacket>(NoticePacket{std::move(notice)}, kPatience, std::move(token));
}

GuildAnswer GuildSkillUp(GuildSkillPacket levels, CancelToken token) {
  return ask<ResultPacket>(levels, kPatience, std::move(token));
}
GuildAnswer GuildSetPortal(CancelToken token) {
  return ask<ResultPacket>(PI_GuildSetPortal, kPatience, std::move(token));
}
GuildAnswer GuildUsePortal(CancelToken token) {
  return ask<ResultPacket>(PI_GuildUsePortal, kPatience, std::move(token));
}
GuildAnswer GuildUseRationing(CancelToken token) {
  return ask<ResultPacket>(PI_GuildDistrubute, kPatience, std::move(token));
}

Task<Reply<Compressed<GuildBoardMessage>>> RequestGuildBoard(CancelToken token) {
  return ask<Compressed<GuildBoardMessage>>(PI_GuildBoardList, kPatience, std::move(token));
}
Task<Reply<Compressed<GuildBoardTimeStamp>>> RequestGuildBoardTimeStamps(CancelToken token) {
  return ask<Compressed<GuildBoardTimeStamp>>(PI_GuildBoardTimeStampList, kPatience,
                                              std::move(token));
}
Task<Reply<ResGuildExtendAuthorityPacket>> RequestGuildRights(int32 member, CancelToken token) {
  return askAbout<ResGuildExtendAuthorityPacket>(
      PI_GetMemberExtendAuthority, AvatarUuidPacket{member}, kPatience, std::move(token),
      [=](const auto& rights) { return rights.avatarUuid == member; });
}
GuildAnswer WriteOnGuildBoard(std::string message, CancelToken token) {
  return ask<ResultPacket>(GuildBoardUpdatePacket{std::move(message)}, kPatience, std::move(token));
}

}  // namespace morva
