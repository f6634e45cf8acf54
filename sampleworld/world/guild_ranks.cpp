// Who decides what in a guild, and how it is called.
#include "net/packets/account.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

using enum MemberPacket::GuildAuthority;
using enum GuildError::ERR;

// ---- Ranks

void changeRank(Person& who, const ChangeAuthorityPacket& wish) {
  auto* guild = guildFor(who, PI_GuildChangeAuthority, FG_ADVANCE);
  if (!guild) return;
  auto* member = guild->find(wish.targetuuid);
  // No null check is needed: guildFor returns a guild only if the asker is among its members.
  const int8 own = guild->find(who.uuid())->rank;
  // Both the member's present rank and the wished one must lie below the asker's own. So a
  // sub-master can neither touch another sub-master nor make one.
  const bool may =
      member && member->rank < own && wish.authority >= FG_GENERAL && wish.authority < own;
  // The order matters: without the right to change a rank, the answer is ERR_Authority even if the
  // rank would stay the same. It also keeps a null member from being read in the second test.
  const int refusal = !may                             ? ERR_Authority
                      : member->rank == wish.authority ? ERR_Needless
                                                       : ERR_Success;
  tellResult(who, PI_GuildChangeAuthority, refusal);
  if (refusal) return;
  setRank(who.world(), *guild, *member, wish.authority);
}
const auto rankChanging = answers<changeRank>();

/// Who was the master until now is a sub-master.
void crownMaster(GameServer& world, Guild& guild, int32 uuid) {
  // Clearing the flag ends the offer of takeGuildOver, so only the first member to accept it
  // becomes master.
  guild.about.assignmentFlag = 0;
  for (auto& member : guild.members)
    if (member.rank == FG_MASTER) setRank(world, guild, member, FG_SUBMASTER);
  // The uuid must belong to a member, as it is dereferenced unchecked; both callers make sure of
  // that. The old master steps down first, so a master who names themselves ends up as master
  // again.
  auto& heir = *guild.find(uuid);
  // Zero withholds nothing, so each right that guildFor tests is open to the new master.
  heir.withheld = 0;
  setRank(world, guild, heir, FG_MASTER);
}

void handGuildOver(Person& who, const AvatarUuidPacket& heir) {
  auto* guild = guildFor(who, PI_GuildAssignment, FG_MASTER);
  if (!guild) return;
  const bool isThere = guild->find(heir.uuid);
  tellResult(who, PI_GuildAssignment, isThere ? ERR_Success : ERR_OtherMember);
  if (isThere) crownMaster(who.world(), *guild, heir.uuid);
}
const auto guildHandingOver = answers<handGuildOver>(PI_GuildAssignment);

void takeGuildOver(Person& who) {
  auto* guild = guildFor(who, PI_GuildPromote, FG_GENERAL);
  if (!guild) return;
  // Any member whose rank is at least FG_GENERAL may take over, but only while missMaster's flag
  // is set.
  const bool isWanted = guild->about.assignmentFlag;
  tellResult(who, PI_GuildPromote, isWanted ? ERR_Success : ERR_Needless);
  if (isWanted) crownMaster(who.world(), *guild, who.uuid());
}
const auto guildTakingOver = answers<takeGuildOver>(PI_GuildPromote);

/// The master hasn't been seen for long.
void missMaster(Person& who, std::istream&) {
  auto* guild = guildOf(who);
  if (!guild) return;
  guild->about.assignmentFlag = 1;
  // The flag travels inside the guild's information, so the whole of it is sent again.
  tellMembers(who.world(), *guild, guild->about);
}
const auto masterMissing = order<missMaster>("masterless");

void tellRights(Person& who, PacketIdToClient id, int32 uuid) {
  // Without a guild, or for somebody who isn't in it, no answer is sent.
  auto* guild = guildOf(who);
  if (const auto* member = guild ? guild->find(uuid) : nullptr)
    who.send(id, ResGuildExtendAuthorityPacket{member->withheld, uuid});
}
void tellOwnRights(Person& who) { tellRights(who, PI_GetMyExtendAuthority, who.uuid()); }
const auto ownRights = answers<tellOwnRights>(PI_GetMyExtendAuthority);
void tellOthersRights(Person& who, const AvatarUuidPacket& whom) {
  tellRights(who, PI_GetMemberExtendAuthority, whom.uuid);
}
const auto othersRights = answers<tellOthersRights>(PI_GetMemberExtendAuthority);

void changeRights(Person& who, const SetGuildExtendAuthorityPacket& wish) {
  auto* guild = guildOf(who);
  auto* member = guild ? guild->find(wish.memberUuid) : nullptr;
  // Rights can be changed only for members of lower rank, which also rules out one's own. A
  // refusal is silent here, unlike in changeRank.
  if (!member || member->rank >= guild->find(who.uuid())->rank) return;
  // The flag replaces the whole set of withheld rights and isn't merged with the old one, so it
  // has to name all that stay withheld.
  member->withheld = wish.flag;
  if (auto other = who.world().findAnywhere(member->uuid))
    other->send(PI_GetMyExtendAuthority, ResGuildExtendAuthorityPacket{wish.flag, member->uuid});
}
const auto rightsChanging = answers<changeRights>();

// ---- Its name and its notice

void writeNotice(Person& who, const NoticePacket& wish) {
  auto* guild = guildFor(who, PI_GuildWriteNotice, FG_SUBMASTER);
  if (!guild) return;
  tellResult(who, PI_GuildWriteNotice);
  guild->about.notice = wish.notice;
  tellMembers(who.world(), *guild, guild->about);
}
const auto noticeWriting = answers<writeNotice>();

/// It costs a ticket.
void renameGuild(Person& who, const GuildRenamePacket& wish) {
  constexpr int32 kTicket = 11682;
  auto* guild = guildFor(who, PI_GuildRename, FG_MASTER);
  if (!guild) return;
  const auto& items = who.part<Bag>().items;
  const auto ticket = std::ranges::find(items, kTicket, &ItemPacket::id);
  const auto& name = wish.guild_new_name;
  // Keeping the present name is allowed, so that a master can change the colour alone.
  const bool isTaken = name != guild->about.guildname && isNameTaken(who.world(), name);
  // A taken name is reported before a missing ticket. In both cases neither the bag nor the guild
  // is changed.
  const int refusal = isTaken ? ERR_SameName : ticket == items.end() ? ERR_OtherError : ERR_Success;
  if (!refusal) {
    // The iterator points into the bag, which this call may change, so it must not be used
    // afterwards.
    take(who, ticket->uuid, 1);
    guild->about.guildname = name;
    guild->nameColor = wish.guildRenameColor;
  }
  tellResult(who, PI_GuildRename, refusal);
  if (refusal) return;
  // The colour isn't part of the guild's information and needs a packet of its own; the new name
  // follows in the next one.
  tellMembers(
      who.world(), *guild, PI_GuildRenameData,
      GuildRenamePacket{.guilduuid = guild->about.guilduuid, .guildRenameColor = guild->nameColor});
  tellMembers(who.world(), *guild, guild->about);
}
const auto guildRenaming = answers<renameGuild>(PI_GuildRename);

}  // namespace
}  // namespace morva::sample
