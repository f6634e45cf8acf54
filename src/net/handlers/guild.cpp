// The player's guild, and who is in it.
#include "state/guild.h"

#include "net/on.h"
#include "net/packets/account.h"
#include "state/chat_log.h"
#include "state/customer.h"

namespace morva {
namespace {

Guild& guild() { return customer().part<Guild>(); }

void ReceiveGuildInformation(const Information& about) {
  guild().about = about;
  customer().raise(CHANGE_FLAG::GUILD_INFO);
}
const auto guildInformation = on<ReceiveGuildInformation>();

void ReceiveGuildList(const MemberListPacket& list) {
  guild().members = list.array;
  customer().raise(CHANGE_FLAG::GUILD_INFO);
}
const auto guildList = on<ReceiveGuildList>();

void ReceiveGuildNoticeAddMember(const MemberPacket& who) {
  if (guild().add(who))
    customer().part<ChatLog>().add(ChatLog::INFO, who.name + GetIdiom(IDIOM_GUILD_JOINED_GUILD));
  customer().raise(CHANGE_FLAG::GUILD);
}
const auto guildNoticeAddMember = on<ReceiveGuildNoticeAddMember>();

void ReceiveGuildNoticeEraseMember(const AvatarUuidPacket& who) {
  guild().remove(who.uuid);
  customer().raise(CHANGE_FLAG::GUILD);
}
const auto guildNoticeEraseMember = on<ReceiveGuildNoticeEraseMember>(PI_GuildNoticeEraseMember);

void ReceiveGuildNoticeCleanMember(const ZeroPacket&) {
  guild().members.clear();
  customer().raise(CHANGE_FLAG::GUILD);
  customer().raise(CHANGE_FLAG::GUILD_INFO);
}
const auto guildNoticeCleanMember = on<ReceiveGuildNoticeCleanMember>(PI_GuildNoticeCleanMember);

void ReceiveGuildNoticeChangeMember(const MemberUpdatePacket& change) {
  const auto* who = guild().find(change.avataruuid);
  if (!who) return;
  MemberPacket now = *who;
  now.level = change.level, now.job = change.job;
  guild().add(now);
  customer().raise(CHANGE_FLAG::GUILD);
}
const auto guildNoticeChangeMember = on<ReceiveGuildNoticeChangeMember>();

void ReceiveGuildSkillInformation(const GuildStatePacket& state) { guild().state = state; }
const auto guildSkills = on<ReceiveGuildSkillInformation>();

void ReceiveGuildLevelInformation(const GuildExpPacket& reached) { guild().state.state = reached; }
const auto guildLevel = on<ReceiveGuildLevelInformation>();

void ReceiveGuildRenameData(const GuildRenamePacket& rename) {
  guild().nameColor = rename.guildRenameColor;
}
const auto guildRename = on<ReceiveGuildRenameData>(PI_GuildRenameData);

}  // namespace
}  // namespace morva
