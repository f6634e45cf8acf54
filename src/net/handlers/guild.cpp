// The player's guild, and who is in it.
#include "state/guild.h"

#include "foundation/fill_text.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "net/on.h"
#include "net/packets/account.h"
#include "net/packets/guild_home.h"
#include "net/requests/guild_quest.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/guild_home.h"
#include "state/guild_quest.h"
#include "state/guild_shop.h"
#include "state/invitation.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

Guild& guild() { return customer().part<Guild>(); }
ChatLog& guildChat() { return customer().part<ChatLog>(); }
void guildChanged() { customer().raise(CHANGE_FLAG::GUILD); }

/// The player is in none any more.
void forgetGuild() {
  // A rename still waiting to be told is dropped too, since formerName belongs to what is reset.
  guild() = {};
  customer().part<GuildHome>() = {};
  customer().part<GuildQuests>() = {};
  customer().part<PrivateGuildPoint>().value = 0;
  // STATUS is among them because the guild's skills, which strengthen the player, are gone as
  // well.
  for (auto change : {CHANGE_FLAG::GUILD, CHANGE_FLAG::GUILD_INFO, CHANGE_FLAG::STATUS})
    customer().raise(change);
}

// ---- What it is

/// The server's text has placeholders of its own.
void tellRename(const std::string& former, const std::string& now) {
  // A text such as "%1s is now %2s" becomes "{0} is now {1}". The names go in last, so a name that
  // itself contains "%2s" isn't taken for a placeholder.
  const auto text = replaced(replaced(GetIdiom(IDIOM_GUILD_RENAME), "%1s", "{0}"), "%2s", "{1}");
  guildChat().add(ChatLog::GUILD, fillText(text, former, now));
}

void ReceiveGuildInformation(const Information& about) {
  // A guilduuid of 0 says that the player is in no guild.
  if (about.guilduuid == 0) return forgetGuild();
  guild().about = about;
  // Nonempty only after ReceiveGuildRename has left the old name there. The exchange empties it,
  // so the rename is told once and later information packets stay silent.
  if (const std::string former = std::exchange(guild().formerName, {}); !former.empty())
    tellRename(former, about.guildname);
  customer().raise(CHANGE_FLAG::GUILD_INFO);
}
const auto guildInformation = on<ReceiveGuildInformation>();

void ReceiveGuildRename(const ResultPacket& answer) {
  if (answer.result != 0) return;
  // The answer doesn't bring the new name. The old one is set aside before the information is
  // requested, and ReceiveGuildInformation tells both when it arrives, having overwritten the name
  // held here.
  guild().formerName = guild().about.guildname;
  send(PI_GuildInfomation);
}
const auto guildRename = on<ReceiveGuildRename>(PI_GuildRename);

void ReceiveGuildRenameData(const GuildRenamePacket& rename) {
  guild().nameColor = rename.guildRenameColor;
}
const auto guildRenameData = on<ReceiveGuildRenameData>(PI_GuildRenameData);

/// What it has learned makes its members stronger.
void ReceiveGuildSkillInformation(const GuildStatePacket& state) {
  guild().state = state;
  customer().raise(CHANGE_FLAG::STATUS);
  guildChanged();
}
const auto guildSkills = on<ReceiveGuildSkillInformation>();

void ReceiveGuildLevelInformation(const GuildExpPacket& reached) {
  // Replaces the level part of the state and leaves the learned skills as they were.
  guild().state.state = reached;
  guildChanged();
}
const auto guildLevel = on<ReceiveGuildLevelInformation>();

void ReceiveGuildSkillPortalInformation(const GuildPortalPacket& portal) {
  guild().portal = portal;
  guildChanged();
}
const auto guildPortal = on<ReceiveGuildSkillPortalInformation>();

// ---- Its members

void ReceiveGuildList(const MemberListPacket& list) {
  // An empty list means no guild, just as a guilduuid of 0 does. Otherwise the list replaces all
  // members held.
  if (list.array.empty()) return forgetGuild();
  guild().members = list.array;
  guildChanged();
}
const auto guildList = on<ReceiveGuildList>();

/// With a new master nobody waits for one, and with a rank of their own the player has other
/// rights.
void ReceiveGuildNoticeAddMember(const MemberPacket& who) {
  // The ranks have to be compared before add runs, because add may overwrite the record this
  // points to. Somebody not yet listed has no former rank, so joining doesn't count as a change.
  const auto* before = guild().find(who.avataruuid);
  const bool isOtherRank = before && before->authority != who.authority;
  if (isOtherRank && who.avataruuid == customer().loginAvatarUuid &&
      featureConfig().isUseGuildAuthority == 1)
    send(PI_GetMyExtendAuthority);
  // This packet also brings changes to members already listed, so the line about joining depends
  // on what add returns.
  if (guild().add(who))
    guildChat().add(ChatLog::INFO, who.name + GetIdiom(IDIOM_GUILD_JOINED_GUILD));
  guildChanged();
  // What follows concerns a master only; for any other rank the guild's own information hasn't
  // changed.
  if (who.authority != MemberPacket::FG_MASTER) return;
  guild().about.assignmentFlag = 0;
  customer().raise(CHANGE_FLAG::GUILD_INFO);
}
const auto guildNoticeAddMember = on<ReceiveGuildNoticeAddMember>();

void ReceiveGuildNoticeEraseMember(const AvatarUuidPacket& who) {
  guild().remove(who.uuid);
  guildChanged();
}
const auto guildNoticeEraseMember = on<ReceiveGuildNoticeEraseMember>(PI_GuildNoticeEraseMember);

// The packet has nothing to read; its arrival alone ends the membership here.
void ReceiveGuildNoticeCleanMember(const ZeroPacket&) { forgetGuild(); }
const auto guildNoticeCleanMember = on<ReceiveGuildNoticeCleanMember>(PI_GuildNoticeCleanMember);

void ReceiveGuildNoticeChangeMember(const MemberUpdatePacket& change) {
  const auto* who = guild().find(change.avataruuid);
  // The packet brings level and job only, so for somebody not listed there would be nothing to
  // fill the rest with.
  if (!who) return;
  // Name, rank and the rest are carried over in a copy, which then goes back through add.
  MemberPacket now = *who;
  now.level = change.level, now.job = change.job;
  guild().add(now);
  guildChanged();
}
const auto guildNoticeChangeMember = on<ReceiveGuildNoticeChangeMember>();

void ReceiveExtendAuthority(const ResGuildExtendAuthorityPacket& rights) {
  // Bits outside MAX are cut off. The player's own flags and those of other members come under two
  // ids but share this map, kept apart by avatar uuid.
  guild().withheld[rights.avatarUuid] = rights.flag & ResGuildExtendAuthorityPacket::MAX;
  guildChanged();
}
const auto extendAuthority =
    on<ReceiveExtendAuthority>(PI_GetMyExtendAuthority, PI_GetMemberExtendAuthority);

// ---- The board

void ReceiveGuildBoard(const Compressed<GuildBoardMessage>& all) {
  // Cleared first, so that messages of authors missing from the new list vanish. There is one
  // message for each author.
  guild().board.clear();
  for (const auto& [author, message] : all) guild().board[author] = message;
  guildChanged();
}
const auto guildBoard = on<ReceiveGuildBoard>(PI_GuildBoardList);

void ReceiveGuildBoardTimeStampList(const Compressed<GuildBoardTimeStamp>& all) {
  // The stamps are kept apart from the messages and arrive in their own packets, so one can be
  // newer than the other for a while.
  guild().boardStamps.clear();
  for (const auto& [author, stamp] : all) guild().boardStamps[author] = stamp;
  guildChanged();
}
const auto boardStamps = on<ReceiveGuildBoardTimeStampList>(PI_GuildBoardTimeStampList);

void ReceiveGuildBoardUpdateNotice(const GuildBoardMessage& one) {
  // A second message by the same author replaces the first.
  guild().board[one.avataruuid] = one.messageBody;
  guildChanged();
}
const auto boardUpdate = on<ReceiveGuildBoardUpdateNotice>(PI_GuildBoardUpdateNotice);

void ReceiveGuildBoardTimeStampUpdateNotice(const GuildBoardTimeStamp& one) {
  guild().boardStamps[one.avataruuid] = one.timeStamp;
  guildChanged();
}
const auto boardStampUpdate =
    on<ReceiveGuildBoardTimeStampUpdateNotice>(PI_GuildBoardTimeStampUpdateNotice);

// ---- Invitations

void queueInvitation(const auto& who, uint32 nameColor) {
  // Serves both request packets, which share these field names and differ in whether they bring a
  // colour.
  invitationQueue().addInviteData({.type = InviteData::INVITE_GUILD,
                                   .invitePlayerUUID = who.avataruuid,
                                   .inviteGroupUUID = who.guilduuid,
                                   .inviteGroupName = who.guildname,
                                   .inviteGuildNameColor = nameColor});
}

// This request brings no colour for the guild's name, so white is used.
void ReceiveGuildRequest(const GuildRequestPacketRes& who) { queueInvitation(who, 0xFFFFFF); }
const auto guildRequest = on<ReceiveGuildRequest>();

void ReceiveGuildNewRequest(const GuildNewRequestPacketRes& who) {
  queueInvitation(who, uint32(who.guildnamecolor));
}
const auto guildNewRequest = on<ReceiveGuildNewRequest>();

void ReceiveGuildInvite(const ResultPacket& answer) {
  // Any other result is a refusal, and whyGuildRefuses turns its code into the key of the text to
  // show.
  if (answer.result == 0)
    guildChat().add(ChatLog::INFO, getRString("guild_invited"_text));
  else
    guildChat().add(ChatLog::ERROR, getRString(whyGuildRefuses(answer.result)));
}
const auto guildInvite = on<ReceiveGuildInvite>(PI_GuildInvite);

void ReceiveGuildAbstention(const AvatarUuidPacket&) {
  guildChat().add(ChatLog::INFO, IDIOM_GUILD_REFUSED);
}
const auto guildAbstention = on<ReceiveGuildAbstention>(PI_GuildAbstention);

/// Who has just come takes part in what the guild does.
void ReceiveGuildJoin(const ResultPacket& answer) {
  if (answer.result != 0) return guildChat().add(ChatLog::ERROR, getRString("guild_error"_text));
  // Reached only after a successful join. With the setting at 1 the quest order is sent without
  // the player asking for it.
  if (featureConfig().isUseGuildQuestAuto == 1) SendGuildQuestOrder();
}
const auto guildJoin = on<ReceiveGuildJoin>(PI_GuildJoin);

void ReceiveGuildLaterJoin(const ResultPacket& answer) {
  // Success takes the same way as a direct join, quest order included. Failures stay here, so the
  // general error line of ReceiveGuildJoin isn't written for them.
  if (answer.result == 0) return ReceiveGuildJoin(answer);
  guildChat().error(IDIOM_INVITE_MAIL_FAIL_1);
  guildChat().error(IDIOM_INVITE_MAIL_FAIL_2);
}
const auto guildLaterJoin = on<ReceiveGuildLaterJoin>(PI_GuildLaterJoin);

// ---- What the player has asked for

void ReceiveGuildDissolution(const ResultPacket& answer) {
  if (answer.result != 0) return;
  guildChat().add(ChatLog::INFO, IDIOM_GUILD_DISBANDED);
  // Nothing held is cleared here. That is left to ReceiveGuildInformation, which forgets the guild
  // once it gets a guilduuid of 0.
  send(PI_GuildInfomation);
}
const auto guildDissolution = on<ReceiveGuildDissolution>(PI_GuildDissolution);

void ReceiveGuildRemove(const ResultPacket& answer) {
  // Only the message is written; what is held of the guild stays until another packet changes it.
  if (answer.result == 0) guildChat().add(ChatLog::INFO, IDIOM_GUILD_LEAVE);
}
const auto guildRemove = on<ReceiveGuildRemove>(PI_GuildRemove);

void ReceiveGuildPromote(const ResultPacket& answer) {
  // The member list isn't touched here; a new rank comes in through ReceiveGuildNoticeAddMember.
  if (answer.result == 0)
    guildChat().add(ChatLog::INFO, IDIOM_GUILD_BECOME_MASTER);
  else
    guildChat().error(IDIOM_GUILD_PROMOTION_FAILED);
}
const auto guildPromote = on<ReceiveGuildPromote>(PI_GuildPromote);

}  // namespace
}  // namespace morva
