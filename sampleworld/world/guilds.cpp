/*
 * Keeps the guilds of all characters and handles how people found, join, leave and dissolve them.
 * Each guild lies in the list of one character, and allGuilds, guildOf and the name check search
 * all those lists anew on each call. Requests mostly pass guildFor, which returns the guild or
 * sends the refusal itself; then the handler answers, changes the guild and tells its members.
 * Joining ends in joinGuild and a single departure in putOut, so that lists, messages and strength
 * stay in step. Pointers to guilds and members point into vectors and don't outlast changes to
 * them.
 */
#include "sampleworld/world/guilds.h"

#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "net/packets/guild_shop.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/block.h"
#include "sampleworld/world/guild_quests.h"
#include "sampleworld/world/mail.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/parties.h"
#include "sampleworld/world/residents.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

using enum MemberPacket::GuildAuthority;
using enum GuildError::ERR;
using Member = Guild::Member;

// Checked when inviting and again when joining, since other members may have come in between.
constexpr size_t kMostMembers = 110;

// ---- Which there are

struct Founded {
  // Remembered together with the guilds, so that the guild given at the beginning doesn't come
  // back after it was dissolved.
  int8 isBegun = false;
  std::vector<Guild> guilds;
};
const auto rememberedGuild = remembers<Founded>("founded guild");

/// Mira's, with Ada, Cleo, Dina, Emil and Fritz.
Guild firstGuild(const Person& master) {
  // Its uuid is that of its master, as in foundGuild. The port of its home is an index into the
  // worlds that guild_homes.cpp has noted, so 1 means the second of them.
  return {.about = {.guilduuid = master.uuid(),
                    .guildname = spoken("灯台守~Lighthouse\u00A0keepers"),  // as fields type it
                    .notice = spoken(
                        "日曜の夜は灯台に集まろう！~We meet at the lighthouse on Sunday night!")},
          .members = {{master.uuid(), FG_MASTER, 0},
                      {2001, FG_SUBMASTER, 56},
                      {2003, FG_ADVANCE, 57},
                      {2005, FG_GENERAL},
                      {2006, FG_GENERAL},
                      {2008, FG_ADVANCE, 57}},
          .nameColor = 0xFFD76E,
          .state = {.state = {.level = 30, .exp = 90000},
                    .skill = {.tactice = 2, .gathering = 0, .distribute = 1, .strage = 3}},
          .portal = {kVillage, int32(kHarbour.x), int32(kHarbour.z)},
          .home = {.areaID = 710000, .port = 1, .bgm = 2},
          .board = {{2001, spoken("薬草が足りません。倉庫にお願いします。~We are short of herbs. "
                                  "Please put some into the storage.")},
                    {2005, spoken("はじめまして！~Hello, everybody!")}},
          .stamps = {{2001, "2026-12-01 20:15"}, {2005, "2026-12-03 08:02"}},
          .profile =
              {.activeTimeCode = 3,
               .playPolicyCode = 1,
               .freeMessage = spoken(
                   "海の見える町で、のんびり遊んでいます。~We take it easy, in a town by the sea."),
               .isPublish = 1},
          .applicants = {2009, 2010},
          .storage =
              {.items = {{.id = 9001, .slotnum = 150, .flag = ItemPacket::STACKABLE, .uuid = 1}}},
          .history = {{"20261203 081500",
                       {.id = 9001, .slotnum = 150, .flag = ItemPacket::STACKABLE},
                       2003,
                       GuildStrageItemLogPacket::ACTION_SEND}}};
}

std::vector<Guild>& foundedBy(Person& who) {
  auto& founded = who.part<Founded>();
  constexpr int32 kMira = 1001;  // who was there from the beginning
  // The exchange stands first so that the mark is set for everybody on the first call, whoever
  // they are. Both the uuid and the name must fit before the guild is made.
  if (!std::exchange(founded.isBegun, true) && who.uuid() == kMira && who.figure.name == "Mira")
    founded.guilds = {firstGuild(who)};
  return founded.guilds;
}

// ---- What members are told

MemberPacket memberRecord(const GameServer& world, const Member& member) {
  MemberPacket record{.avataruuid = member.uuid, .authority = member.rank};
  // Somebody who can't be found anywhere is still listed with uuid and rank, but name and level
  // keep the packet's defaults.
  if (const auto who = world.findAnywhere(member.uuid))
    record.name = who->figure.name, record.level = who->figure.level;
  return record;
}

void tellMemberPresence(Person& who, bool isComing) {
  // Coming sends each member the presence as that member may see it, while leaving sends 0 to all
  // alike.
  if (const auto* guild = guildOf(who))
    for (const auto& member : guild->members)
      if (auto other = who.world().findAnywhere(member.uuid))
        other->send(PI_OnlineStatusForGuild,
                    OnlineStatusPacketRes{who.uuid(), isComing ? presenceOf(who, *other) : int8()});
}

void tellMemberList(Person& who, Guild& guild) {
  MemberListPacket list;
  for (const auto& member : guild.members) list.array.push_back(memberRecord(who.world(), member));
  // The whole list goes first, then one status for each member who can be found. The second
  // argument of presenceOf is whoever is told, so here it is the reader of the list.
  who.send(list);
  for (const auto& member : guild.members)
    if (const auto other = who.world().findAnywhere(member.uuid))
      who.send(PI_OnlineStatusForGuild,
               OnlineStatusPacketRes{member.uuid, presenceOf(*other, who)});
}

void tellGuild(Person& who) {
  auto* guild = guildOf(who);
  if (!guild) return;
  who.send(guild->about);
  if (!who.world().isIsland()) tellMemberList(who, *guild);  // there clients ask for it
  who.send(guild->state);
  who.send(guild->portal);
  who.send(PI_GuildRenameData, GuildRenamePacket{.guilduuid = guild->about.guilduuid,
                                                 .guildRenameColor = guild->nameColor});
  tellGuildPoints(who);
  tellGuildQuests(who);
}
/// The others may know another name. On islands clients know nobody until they ask: to them it
/// would be a new member.
void greetGuild(Person& who) {
  tellGuild(who);
  // The record goes only to members in this world, as find doesn't look into others; the presence
  // below reaches them in any world.
  if (auto* guild = guildOf(who); guild && !who.world().isIsland()) {
    const auto record = memberRecord(who.world(), *guild->find(who.uuid()));
    for (const auto& member : guild->members)
      if (const auto other = who.world().find(member.uuid)) other->send(record);
  }
  tellMemberPresence(who, true);
}
const auto guildGreeting = whenEntering<greetGuild>(74);

void leaveGuildAlone(Person& who) { tellMemberPresence(who, false); }
const auto guildParting = whenLeaving<leaveGuildAlone>(75);

void tellAbout(Person& who) {
  const auto* guild = guildOf(who);
  // Without a guild an empty record is sent, so the question is answered in either case.
  who.send(guild ? guild->about : Information{});
}
const auto guildInforming = answers<tellAbout>(PI_GuildInfomation);

void tellMembersList(Person& who) {
  if (auto* guild = guildOf(who)) tellMemberList(who, *guild);
}
const auto memberListing = answers<tellMembersList>(PI_GuildList);

// ---- Coming and going

void foundGuild(Person& who, const CreatePacket& wish) {
  // The first reason that fits is the answer: somebody who already has a guild reads ERR_Member
  // even if the name is empty too.
  const int refusal = guildOf(who)                               ? ERR_Member
                      : wish.guildname.empty()                   ? ERR_OtherError
                      : isNameTaken(who.world(), wish.guildname) ? ERR_SameName
                                                                 : ERR_Success;
  tellResult(who, PI_GuildCreate, refusal);
  if (refusal) return;
  constexpr int32 kNext = 1'000'000;
  // Founder 1001 gets guild 1001; if that one still exists, the next try is 1001001, and so on
  // until a number is free.
  int32 uuid = who.uuid();  // others may go on with one that its founder has left
  while (std::ranges::count(allGuilds(who.world()), uuid,
                            [](const Guild* one) { return one->about.guilduuid; }))
    uuid += kNext;
  // Adding to the list may move the founder's other guilds in memory, so pointers to them taken
  // earlier must not be used after this.
  foundedBy(who).push_back({.about = {.guilduuid = uuid, .guildname = wish.guildname},
                            .members = {{who.uuid(), FG_MASTER, 0}}});
  tellGuild(who);
}
const auto guildFounding = answers<foundGuild>();

/// To who has come into a guild, or out of it: the guild link counts in their strength.
void tellStrength(GameServer& world, int32 uuid) {
  // Must be called after the member list has changed, because the bonus is worked out from the
  // guild they are in at that moment.
  const auto who = world.findAnywhere(uuid);
  if (!who || !who->isPlayed()) return;
  tellStatus(*who);
  tellBonuses(*who);
}

void putOut(GameServer& world, Guild& guild, int32 uuid) {
  // The member goes first: then tellMembers reaches only those who stay, and tellStrength no
  // longer counts the guild. The one who left gets a message of their own. Pointers to members are
  // invalid after this.
  std::erase_if(guild.members, [=](auto& member) { return member.uuid == uuid; });
  if (guild.storageOpener == uuid) guild.storageOpener = 0;
  if (auto who = world.findAnywhere(uuid)) who->send(PI_GuildNoticeCleanMember, ZeroPacket{});
  tellMembers(world, guild, PI_GuildNoticeEraseMember, AvatarUuidPacket{uuid});
  tellStrength(world, uuid);
}

void dissolveGuild(Person& who) {
  auto* guild = guildFor(who, PI_GuildDissolution, FG_MASTER);
  if (!guild) return;
  tellResult(who, PI_GuildDissolution);
  // The one who dissolves it gets no note, only the answer above and the message to all members.
  for (const auto& member : guild->members)
    if (const auto other = who.world().findAnywhere(member.uuid); other && other.get() != &who)
      tellNote(*other, spoken("ギルドは解散しました。~The guild was disbanded."));
  tellMembers(who.world(), *guild, PI_GuildNoticeCleanMember, ZeroPacket{});
  // Copied because erasing the guild below destroys its member list, and the pointer to it with
  // it.
  const auto members = guild->members;
  const int32 uuid = guild->about.guilduuid;
  // The guild may lie with a character other than its present master, so every list is searched.
  for (const auto& founder : who.world().characters().people())
    std::erase_if(foundedBy(*founder), [=](auto& one) { return one.about.guilduuid == uuid; });
  // Only now is the guild gone, so that strength is told without its bonus.
  for (const auto& member : members) tellStrength(who.world(), member.uuid);
}
const auto guildDissolving = answers<dissolveGuild>(PI_GuildDissolution);
void dissolveWithMail(Person& who, const DissoluitonPacket&) { dissolveGuild(who); }
const auto guildDissolvingWithMail = answers<dissolveWithMail>();

/// Its master stays until there is another one.
void leaveGuild(Person& who) {
  auto* guild = guildFor(who, PI_GuildRemove, FG_GENERAL);
  if (!guild) return;
  // A master is refused even when alone in the guild; dissolving it or handing it over is the way
  // out.
  const bool mayGo = guild->find(who.uuid())->rank < FG_MASTER;
  tellResult(who, PI_GuildRemove, mayGo ? ERR_Success : ERR_Authority);
  if (mayGo) putOut(who.world(), *guild, who.uuid());
}
const auto guildLeaving = answers<leaveGuild>(PI_GuildRemove);

void kickMember(Person& who, const AvatarUuidPacket& whom) {
  auto* guild = guildFor(who, PI_GuildKick, FG_SUBMASTER);
  if (!guild) return;
  const auto* member = guild->find(whom.uuid);
  // The rank must be lower, not equal, so sub-masters can't remove each other, and nobody can
  // remove themselves.
  const bool mayGo = member && member->rank < guild->find(who.uuid())->rank;
  tellResult(who, PI_GuildKick, mayGo ? ERR_Success : member ? ERR_Authority : ERR_OtherMember);
  if (!mayGo) return;
  // Sent before putOut, and only if the member can be found; they are removed in either case.
  if (const auto other = who.world().findAnywhere(whom.uuid))
    tellNote(*other, spoken("ギルドから外されました。~You were removed from the guild."));
  putOut(who.world(), *guild, whom.uuid);
}
const auto guildKicking = answers<kickMember>(PI_GuildKick);

// ---- Invitations

void inviteToGuild(Person& who, const AvatarUuidPacket& whom) {
  auto* guild =
      guildFor(who, PI_GuildInvite, FG_ADVANCE, ResGuildExtendAuthorityPacket::GUILD_INVITATION);
  if (!guild) return;
  // Only people in this world can be invited, though members may be in any.
  const auto other = who.world().find(whom.uuid);
  const int refusal = !other                                  ? ERR_LostAvatar
                      : guildOf(*other)                       ? ERR_Member
                      : isBlocked(*other, who)                ? ERR_BlackList
                      : guild->members.size() >= kMostMembers ? ERR_FullMember
                                                              : ERR_Success;
  tellResult(who, PI_GuildInvite, refusal);
  if (refusal) return;
  // A player is asked and decides in acceptGuild or declineGuild. Others decide at once: a loner
  // declines, and the inviter reads so; the rest join without being asked.
  if (other->isPlayed())
    return other->send(GuildNewRequestPacketRes{guild->about.guilduuid, who.uuid(),
                                                guild->about.guildname, guild->nameColor});
  if (isLoner(*other)) return who.send(PI_GuildAbstention, AvatarUuidPacket{other->uuid()});
  joinGuild(who.world(), *other, *guild);
}
const auto guildInviting = answers<inviteToGuild>(PI_GuildInvite, PI_GuildInviteNew);

void acceptGuild(Person& who, const AvatarUuidPacket& inviter) {
  const auto other = who.world().findAnywhere(inviter.uuid);
  auto* guild = other ? guildOf(who.world(), inviter.uuid) : nullptr;
  // Checked anew, as the guild may have filled up since the invitation, or the invited may have
  // joined another.
  const bool may = guild && mayJoinGuild(who.world(), who, *guild);
  tellResult(who, PI_GuildJoin, may ? ERR_Success : ERR_OtherError);
  if (may) joinGuild(who.world(), who, *guild);
}
const auto guildAccepting = answers<acceptGuild>(PI_GuildJoin);

void declineGuild(Person& who, const AvatarUuidPacket& inviter) {
  tellResult(who, PI_GuildNotJoin);
  if (auto other = who.world().findAnywhere(inviter.uuid))
    other->send(PI_GuildAbstention, AvatarUuidPacket{who.uuid()});
}
const auto guildDeclining = answers<declineGuild>(PI_GuildNotJoin);

void thinkOfGuild(Person& who, const AvatarUuidPacket& inviter) {
  const auto other = who.world().findAnywhere(inviter.uuid);
  // The guild is found through the inviter, so the invitation is lost if they can't be found or
  // have left their guild.
  const auto* guild = other ? guildOf(who.world(), inviter.uuid) : nullptr;
  tellResult(who, PI_GuildLaterJoin,
             guild ? postpone(who, *other, MailType::GUILD, guild->about.guildname)
                   : MailError::ERR_Invite_Lost);
}
const auto guildDelaying = answers<thinkOfGuild>(PI_GuildLaterJoin);

void callIntoGuild(Person& who, std::istream& words) {
  std::string name;
  words >> name;
  const auto member = who.world().find(name);
  // Shows the orderer the invitation that this member's guild would send. Nobody joins until it is
  // accepted.
  if (const auto* guild = member ? guildOf(*member) : nullptr)
    who.send(GuildNewRequestPacketRes{guild->about.guilduuid, member->uuid(),
                                      guild->about.guildname, guild->nameColor});
}
const auto guildCalling = order<callIntoGuild>("guildcall MEMBER");

void joinAtOnce(Person& who, std::istream& words) {
  std::string name;
  words >> name;
  const auto member = who.world().find(name);
  // Goes past the question to the player, but not past mayJoinGuild: in a guild already, or with
  // this one full, nothing happens and nothing is said.
  if (auto* guild = member ? guildOf(*member) : nullptr) joinGuild(who.world(), who, *guild);
}
const auto joiningAtOnce = order<joinAtOnce>("guildjoin MEMBER");

}  // namespace

Member* Guild::find(int32 uuid) {
  // The pointer leads into the member list and is invalid once somebody is added or removed.
  const auto found = std::ranges::find(members, uuid, &Member::uuid);
  return found == members.end() ? nullptr : &*found;
}

std::vector<Guild*> allGuilds(GameServer& world) {
  // Built anew on each call. The pointers hold only until a guild is founded, dissolved or moved
  // to another character.
  std::vector<Guild*> all;
  for (const auto& founder : world.characters().people())
    for (auto& guild : foundedBy(*founder)) all.push_back(&guild);
  return all;
}

Guild* guildOf(GameServer& world, int32 uuid) {
  // The first match is enough, since founding and joining are both refused to whoever has a guild.
  for (auto* guild : allGuilds(world))
    if (guild->find(uuid)) return guild;
  return nullptr;
}

void tellGuildPoints(Person& who) {
  // The points stay in the purse when somebody leaves, and only 0 is shown; with the next guild
  // they count again.
  who.send(PI_PrivateGuildPoint, PacketInt{guildOf(who) ? who.part<Purse>().guildPoints : 0});
}

bool isNameTaken(GameServer& world, const std::string& name) {
  // This one name is taken even though no guild in the lists need bear it. Names are compared
  // exactly, so another case makes another name.
  return name == "Gulls" || std::ranges::any_of(allGuilds(world), [&](const Guild* guild) {
           return guild->about.guildname == name;
         });
}

void setRank(GameServer& world, Guild& guild, Member& member, int8 rank) {
  // Set before telling, because the record is read from the member.
  member.rank = rank;
  tellMembers(world, guild, memberRecord(world, member));
}

Guild* guildFor(Person& who, PacketIdToClient question, int8 rank, int32 right) {
  auto* guild = guildOf(who);
  const auto* member = guild ? guild->find(who.uuid()) : nullptr;
  // Either is enough: the rank, or a right that isn't withheld. With right 8, withheld 56 (8 + 16
  // + 32) refuses, while withheld 48 allows it. The default right 0 never allows anything, so then
  // the rank alone decides.
  if (member && (member->rank >= rank || right & ~member->withheld)) return guild;
  // Callers just return on null, as the refusal has been sent here; on success the answer is
  // theirs to send.
  tellResult(who, question, guild ? ERR_Authority : ERR_NotMember);
  return nullptr;
}

bool mayJoinGuild(GameServer& world, const Person& who, const Guild& guild) {
  return !guildOf(world, who.uuid()) && guild.members.size() < kMostMembers;
}

bool joinGuild(GameServer& world, Person& who, Guild& guild) {
  if (!mayJoinGuild(world, who, guild)) return false;
  const Member member{.uuid = who.uuid()};
  // Told before the newcomer is added, so it goes to the old members only; the newcomer gets the
  // whole guild from greetGuild.
  tellMembers(world, guild, memberRecord(world, member));
  guild.members.push_back(member);
  // Both lists of this guild forget them; applications to other guilds stay.
  std::erase(guild.applicants, who.uuid());
  std::erase(guild.scouted, who.uuid());
  if (plays(who)) greetGuild(who);
  tellStrength(world, who.uuid());
  return true;
}

void leaveGuildForGood(GameServer& world, Person& who) {
  const auto isPlayers = [&](const Member& member) {  // not a villager
    return bool(world.characters().find(member.uuid));
  };
  if (auto* guild = guildOf(world, who.uuid())) {
    const bool led = guild->find(who.uuid())->rank == FG_MASTER;
    putOut(world, *guild, who.uuid());
    // Players come before villagers whatever their rank, then the higher rank wins, and among
    // equals the one listed first. So a player of the lowest rank follows before a villager who is
    // sub-master.
    const auto next = std::ranges::max_element(guild->members, {}, [&](const Member& member) {
      return std::pair(isPlayers(member), member.rank);
    });
    if (led && next != guild->members.end()) setRank(world, *guild, *next, FG_MASTER);
  }
  // The guilds this character founded move to the first member who is a player. This must come
  // after putOut: otherwise the character could be its own heir, and the list would grow while the
  // loop runs over it. Guilds without players stay and go with the character.
  for (auto& guild : foundedBy(who)) {
    const auto heir = std::ranges::find_if(guild.members, isPlayers);
    if (heir != guild.members.end())
      foundedBy(*world.characters().find(heir->uuid)).push_back(std::move(guild));
  }
}

}  // namespace morva::sample
