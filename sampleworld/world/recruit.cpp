// Guilds and players who look for each other.
#include "net/packets/account.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/memory.h"
#include "text/conversions.h"

namespace morva::sample {
namespace {

using enum MemberPacket::GuildAuthority;
using enum GuildError::ERR;

const auto rememberedProfile = remembers<PlayerProfilePacket>("profile");

// ---- What they say of themselves

void tellPlayer(Person& who, const AvatarUuidPacket& whom) {
  const auto other = who.world().findAnywhere(whom.uuid);
  if (!other) return;
  // This is the stored profile, not a copy. Uuid, level and gender are written into it at each
  // telling, because describePlayer stores only what the player typed and the level may have
  // changed since.
  auto& profile = other->part<PlayerProfilePacket>();
  profile.avataruuid = other->uuid();
  profile.playerLevel = other->figure.level;
  profile.gender = int8(other->figure.gender);
  who.send(profile);
}
const auto playerTelling = answers<tellPlayer>(PI_RecruitUserProfile);

// Overwrites the four fields that the wish brings and leaves the rest, which tellPlayer fills in.
// isGuildRecruitWait also decides whether findPlayers lists this player.
void describePlayer(Person& who, const RecruitUserOnPacket& wish) {
  auto& profile = who.part<PlayerProfilePacket>();
  profile.activeTimeCode = wish.activeTimeCode;
  profile.playPolicyCode = wish.playPolicyCode;
  profile.freeMessage = wish.freeMessage;
  profile.isGuildRecruitWait = wish.isGuildRecruitWait;
  tellResult(who, PI_RecruitUserOn);
}
const auto playerDescribing = answers<describePlayer>();

// Null when no guild has this uuid; callers must test for it.
Guild* findGuild(GameServer& world, int32 uuid) {
  for (auto* guild : allGuilds(world))
    if (guild->about.guilduuid == uuid) return guild;
  return nullptr;
}

// Uuid and level are copied in just before sending, since describeGuild replaces the whole profile
// and leaves out both.
void tellGuildProfile(Person& who, const UuidPacket& wish) {
  auto* guild = findGuild(who.world(), wish.guilduuid);
  if (!guild) return;
  guild->profile.guilduuid = guild->about.guilduuid;
  guild->profile.guildLevel = int16(guild->state.state.level);
  who.send(PI_RecruitGuildInformation, guild->profile);
}
const auto guildTelling = answers<tellGuildProfile>(PI_RecruitGuildInformation);

void describeGuild(Person& who, const RecruitGuildOnPacket& wish) {
  // Without a guild from guildFor the request ends here, and the profile stays as it was.
  auto* guild = guildFor(who, PI_RecruitGuildOn, FG_SUBMASTER);
  if (!guild) return;
  tellResult(who, PI_RecruitGuildOn);
  // Assigns a whole new profile: fields not named here fall back to their defaults until
  // tellGuildProfile sets uuid and level again.
  guild->profile = {.activeTimeCode = wish.activeTimeCode,
                    .playPolicyCode = wish.playPolicyCode,
                    .freeMessage = wish.freeMessage,
                    .isPublish = wish.isPublish};
}
const auto guildDescribing = answers<describeGuild>();

// ---- Who finds whom

RecruitSearchGuildItem recruitItem(const Guild& guild) {
  // The values go in by position, so their order must follow the fields of RecruitSearchGuildItem,
  // as it does in kFullGuild below.
  const auto& profile = guild.profile;
  return {guild.about.guilduuid,      guild.about.guildname,          profile.activeTimeCode,
          profile.playPolicyCode,     int16(guild.state.state.level), profile.freeMessage,
          int16(guild.members.size())};
}

RecruitSearchUserItem recruitItem(Person& player) {
  const auto& profile = player.part<PlayerProfilePacket>();
  return {.avataruuid = player.uuid(),
          .name = player.figure.name,
          .activeTimeCode = profile.activeTimeCode,
          .playPolicyCode = profile.playPolicyCode,
          .playerLevel = player.figure.level,
          .gender = int8(player.figure.gender),
          .freeMessage = profile.freeMessage};
}

/// Nobody gets into these two.
const RecruitSearchGuildItem kFullGuild{
    9001, "Gulls", 1, 6, 62, "満月、満員御礼。~Full moon, full house.", 110},
    kPrivateGuild{-1, "？？？", 0, 0, 40, "", 0};

// -1 stands for "no matter": a wish of -1 fits 6 as well as 0, while a wish of 0 fits 0 alone.
bool fitsWish(int wanted, int is) { return wanted == -1 || wanted == is; }

/// Fields type blanks that no line breaks at; names may have either kind. Capitals don't matter.
std::string comparable(std::string_view name) { return lowered(withEqualBlanks(name)); }

// A name that starts with a percent sign is looked for inside guild names, any other must match as
// a whole. For "%gul%" the first and last characters are dropped, and "gul" finds "Gulls". A lone
// "%" leaves an empty text, which is part of every name.
void findGuilds(Person& who, const RecruitSearchGuildAppendPacket& wish) {
  const bool isPart = wish.guildName.starts_with('%');
  const auto name =
      comparable(wish.guildName.substr(isPart, wish.guildName.size() - (isPart ? 2 : 0)));
  const auto isNamed = [&](const RecruitSearchGuildItem& guild) {
    const auto known = comparable(guild.guildname);
    return isPart ? known.find(name) != known.npos : known == name;
  };
  // The two made-up guilds go through the same filters as the real ones. The full one must stay
  // first, because its message is put into words by index; that happens in this copy, and the
  // constant keeps both languages.
  std::vector<RecruitSearchGuildItem> all{kFullGuild, kPrivateGuild};
  all[0].freeMessage = spoken(all[0].freeMessage);
  // Guilds that aren't published are listed only when the wish doesn't insist on published ones.
  for (const auto* guild : allGuilds(who.world()))
    if (guild->profile.isPublish || !wish.isPublish) all.push_back(recruitItem(*guild));
  Compressed<RecruitSearchGuildItem> found;
  // Both level bounds are inclusive, so a wish for 60 to 62 still finds the full guild at 62. A
  // guildUuid of 0 means any guild.
  for (const auto& guild : all)
    if (fitsWish(wish.activeTimeCode, guild.activeTimeCode) &&
        fitsWish(wish.playPolicyCode, guild.playPolicyCode) &&
        wish.guildLevelMin <= guild.guildLevel && guild.guildLevel <= wish.guildLevelMax &&
        (wish.guildUuid == 0 || wish.guildUuid == guild.guilduuid) && isNamed(guild))
      found.push_back(guild);
  who.send(PI_RecruitSearchGuildAppend, found);
}
const auto guildFinding = answers<findGuilds>();

void findPlayers(Person& who, const RecruitSearchUserPacket& wish) {
  Compressed<RecruitSearchUserItem> found;
  // Guild members and familiars are left out. Someone with a player behind them must have said
  // that they wait for a guild; the others are listed without that, as they have nobody to say it
  // for them.
  for (const auto& other : who.world().people())
    if (const auto player = recruitItem(*other);
        !guildOf(*other) && !isFamiliar(*other) && wish.playerLevelMin <= player.playerLevel &&
        player.playerLevel <= wish.playerLevelMax && fitsWish(wish.jobs, player.jobs) &&
        fitsWish(wish.activeTimeCode, player.activeTimeCode) &&
        fitsWish(wish.playPolicyCode, player.playPolicyCode) &&
        (!other->isPlayed() || other->part<PlayerProfilePacket>().isGuildRecruitWait))
      found.push_back(player);
  who.send(PI_RecruitSearchUser, found);
}
const auto playerFinding = answers<findPlayers>();

// Guilds that aren't found are skipped, so the answer can be shorter than the question. Each
// colour therefore travels with its uuid and must not be matched by position.
void tellColors(Person& who, const Compressed<UuidPacket>& guilds) {
  Compressed<GuildRenamePacket> colors;
  for (const auto& [uuid] : guilds)
    if (const auto* guild = findGuild(who.world(), uuid))
      colors.push_back({.guilduuid = uuid, .guildRenameColor = guild->nameColor});
  who.send(PI_RecruitSearchGuildNameColor, colors);
}
const auto nameColoring = answers<tellColors>(PI_RecruitSearchGuildNameColor);

// ---- Who has asked whom

using Wishes = std::vector<int32> Guild::*;

// The member pointer picks the list of the guild that is searched for the asker's uuid, so one
// function answers both who has scouted the player and whom the player has asked.
template <class List, Wishes wishes>
void tellGuilds(Person& who) {
  List list;
  for (const auto* guild : allGuilds(who.world()))
    if (std::ranges::count(guild->*wishes, who.uuid())) list.array.push_back(recruitItem(*guild));
  who.send(list);
}
const auto scoutingGuilds =
    answers<tellGuilds<RecruitUserListScoutPacketRes, &Guild::scouted>>(PI_RecruitUserListScout);
const auto askedGuilds =
    answers<tellGuilds<RecruitUserListApplyPacketRes, &Guild::applicants>>(PI_RecruitUserListApply);

// The same lists seen from the guild's side. An asker without a guild still gets an answer, an
// empty list, and uuids that no longer lead to a person are left out.
template <auto question, Wishes wishes>
void tellPlayers(Person& who) {
  Compressed<RecruitSearchUserItem> list;
  if (const auto* guild = guildOf(who))
    for (int32 uuid : guild->*wishes)
      if (auto player = who.world().findAnywhere(uuid)) list.push_back(recruitItem(*player));
  who.send(question, list);
}
const auto applicants =
    answers<tellPlayers<PI_RecruitGuildListApply, &Guild::applicants>>(PI_RecruitGuildListApply);
const auto scoutedPlayers =
    answers<tellPlayers<PI_RecruitGuildListScout, &Guild::scouted>>(PI_RecruitGuildListScout);

/// The player asks a guild, or answers it.
template <auto deed, Wishes wishes, bool joins, bool asks>
void dealWithGuild(Person& who, const AvatarUuidPacket& whom) {
  // The template arguments make four deeds of this: deed names the packet to answer, wishes the
  // list, joins enters the guild, asks leaves an entry in the list. The made-up full guild is
  // known only to findGuilds, so it isn't found here; its uuid 9001 is answered with
  // ERR_FullMember, any other unknown one with ERR_OtherError.
  auto* guild = findGuild(who.world(), whom.uuid);
  if (!guild)
    return tellResult(who, deed,
                      whom.uuid == kFullGuild.guilduuid ? ERR_FullMember : ERR_OtherError);
  // A scout can be accepted only if the guild has really sent one; otherwise nothing is changed.
  if (joins && !std::ranges::count(guild->*wishes, who.uuid()))
    return tellResult(who, deed, ERR_OtherError);
  const bool isIn = guildOf(who);
  // Room in the guild matters only to a player who would join now. Applying to a full guild
  // succeeds, and the question comes up when the guild accepts.
  const bool isFull = !isIn && joins && !mayJoinGuild(who.world(), who, *guild);
  tellResult(who, deed, isIn ? ERR_Member : isFull ? ERR_FullMember : ERR_Success);
  if (joins) joinGuild(who.world(), who, *guild);
  // Erasing before adding keeps a uuid in the list once at most: who applies twice just moves to
  // the end. The entry is also used up when joining was refused, so the guild has to scout again.
  std::erase(guild->*wishes, who.uuid());
  if (asks && !isIn) (guild->*wishes).push_back(who.uuid());
}
const auto guildAsking =
    answers<dealWithGuild<PI_RecruitUserApply, &Guild::applicants, false, true>>(
        PI_RecruitUserApply);
const auto askingBack =
    answers<dealWithGuild<PI_RecruitUserCancelApply, &Guild::applicants, false, false>>(
        PI_RecruitUserCancelApply);
const auto scoutJoining =
    answers<dealWithGuild<PI_RecruitUserAcceptScout, &Guild::scouted, true, false>>(
        PI_RecruitUserAcceptScout);
const auto scoutDeclining =
    answers<dealWithGuild<PI_RecruitUserRejectScout, &Guild::scouted, false, false>>(
        PI_RecruitUserRejectScout);

/// The player's guild does the same.
template <auto deed, Wishes wishes, bool joins, bool asks>
void dealWithPlayer(Person& who, const AvatarUuidPacket& whom) {
  // Mirrors dealWithGuild with the roles turned round: the guild is the asker's own, found with
  // FG_SUBMASTER, and the list holds the uuid of the other person.
  auto* guild = guildFor(who, deed, FG_SUBMASTER);
  if (!guild) return;
  if (joins && !std::ranges::count(guild->*wishes, whom.uuid))
    return tellResult(who, deed, ERR_OtherError);
  const auto player = who.world().findAnywhere(whom.uuid);
  // Somebody who can't be found counts as being in a guild. That answers ERR_Member, and it also
  // keeps the null player from being used in the next line and after the return below.
  const bool isIn = !player || guildOf(who.world(), whom.uuid);
  const bool isFull = !isIn && joins && !mayJoinGuild(who.world(), *player, *guild);
  tellResult(who, deed, isIn ? ERR_Member : isFull ? ERR_FullMember : ERR_Success);
  // The player is tested again because isIn doesn't stop this line. The note goes out only if
  // joinGuild says that it worked.
  if (joins && player && joinGuild(who.world(), *player, *guild))
    tellNote(*player, spoken("ギルドに入りました。~You joined the guild."));
  std::erase(guild->*wishes, whom.uuid);
  // From here on the player is known to exist, as isIn covers the null case.
  if (!asks || isIn) return;
  (guild->*wishes).push_back(whom.uuid);
  tellNote(*player, spoken("ギルドからスカウトが来ました。「ギルド紹介」で返事をしてください。~"
                           "A guild wants you. Answer it under “Find a guild”."));
}
const auto playerScouting =
    answers<dealWithPlayer<PI_RecruitGuildScout, &Guild::scouted, false, true>>(
        PI_RecruitGuildScout);
const auto scoutingBack =
    answers<dealWithPlayer<PI_RecruitGuildCancelScout, &Guild::scouted, false, false>>(
        PI_RecruitGuildCancelScout);
// Has a name of its own because takePlayersIn calls it directly, besides its use as the answer to
// a packet.
constexpr auto takeIn = dealWithPlayer<PI_RecruitGuildAcceptApply, &Guild::applicants, true, false>;
const auto applicantAccepting = answers<takeIn>(PI_RecruitGuildAcceptApply);
const auto applicantRejecting =
    answers<dealWithPlayer<PI_RecruitGuildRejectApply, &Guild::applicants, false, false>>(
        PI_RecruitGuildRejectApply);

// Kept with each applicant; counts the runs of takePlayersIn that have found them waiting.
struct Hope {
  int32 minutes = 0;
};

/// Mira may be away. Players who have waited for two minutes are taken in by Ada.
void takePlayersIn(GameServer& world) {
  // The count goes up once a run, however short the wait before the first. Who applies ten seconds
  // before a run is at 1 after 10 seconds, at 2 after 70 and at 3 after 130, so two whole minutes
  // have passed.
  constexpr int32 kEnough = 3;  // the first one is begun already
  const auto ada = world.find("Ada");
  const auto* guild = ada ? guildOf(*ada) : nullptr;
  if (!guild) return;
  // Goes through a copy, since takeIn erases from the guild's own list while this loop runs.
  for (const int32 uuid : std::vector(guild->applicants)) {
    const auto who = world.find(uuid);
    // The count stands last in the condition, so it rises only for players who are found and
    // played.
    if (!who || !who->isPlayed() || ++who->part<Hope>().minutes < kEnough) continue;
    // Back to zero before the decision, so that a later application waits its full time again.
    who->part<Hope>() = {};
    takeIn(*ada, {uuid});
  }
}
const auto takingPlayersIn = every<takePlayersIn>(60);

}  // namespace
}  // namespace morva::sample
