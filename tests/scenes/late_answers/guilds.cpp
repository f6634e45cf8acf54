// What members do in their guild, and how guilds and players find each other.
#include "sampleworld/world/guilds.h"

#include "characters/vicinage_manager.h"
#include "net/packets/guild.h"
#include "net/packets/guild_home.h"
#include "net/packets/guild_storage.h"
#include "net/packets/recruit.h"
#include "net/requests/recruit.h"
#include "state/guild.h"
#include "state/guild_home.h"
#include "tests/scenes/late_answers.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

// Avatars that want() writes into the lists of the guild. They have to be the people of the rows:
// Tobin plays his rows himself, and Hugo is tapped by name.
constexpr int32 kTobin = 1002, kHugo = 2010;

// Gathers what the rows can change: the name, the skills, the portal, the home and a line for each
// member with the rank. Putting a member out drops a line, and a new rank changes the number at
// its end. Without data on the home its port reads 0.
std::string guild() {
  const auto& now = customer().part<Guild>();
  const auto& home = customer().part<GuildHome>().data;
  const auto& skills = now.state.skill;
  std::string all =
      fmt::format("guild {} skills {} {} {} {} portal {} {} home {}\n", now.about.guildname,
                  skills.tactice, skills.gathering, skills.distribute, skills.strage,
                  now.portal.areaid, now.portal.x, home ? home->port : 0);
  for (const auto& who : now.members) all += fmt::format("{} {}\n", who.avataruuid, who.authority);
  return all;
}
// Asks for everything that guild() prints. The home needs a packet of its own, as it is a separate
// part of the state.
void readGuild() { send(PI_GuildInfomation), send(PI_GuildList), send(PI_GuildHomeRequest); }

// Tobin gets into a guild by an order to the sample world, so that leaving it can be played
// without playing the joining first.
void join(OnIsland& game) { game.world.obey("guildjoin Ada"); }
// The comma keeps the order: the player joins first, and only then is the guild left without a
// master.
void missTheMaster(OnIsland& game) { join(game), game.world.obey("masterless"); }
void beInvited(OnIsland& game) {
  // The call comes only once avatar 2001 is known nearby. Sent earlier, it could reach a player
  // who has no such neighbour yet.
  ASSERT_TRUE(game.until([] { return neighbourOf(2001); }, 20));
  game.world.obey("guildcall Ada");
}
/// The portal is elsewhere.
void moveAway(OnIsland& game) {
  // Changes the first guild of the sample server and then tells its members, since otherwise the
  // client would go on showing the old portal. With the portal elsewhere, setting it makes a
  // difference that guild() can show, and using it leads to another area.
  game.world.willow.change([](sample::GameServer& willow) {
    auto& guild = *sample::allGuilds(willow)[0];
    guild.portal = {260, 48, 134};
    sample::tellMembers(willow, guild, guild.portal);
  });
}

// Using the portal moves the player and leaves the guild as it was, so that row compares areas and
// not the text of guild().
std::string area() { return fmt::format("area {}", AreaManager::Instance()->getAreaID()); }

// The character and the menu are filled in only where the row leaves them out, so Tobin's rows
// keep Tobin. shows and readAnew are overwritten in any case. That is why usesThePortal, which
// shows the area, is written out in full, and so is joinsAGuild, which names no menu.
PlayedDeed inGuild(PlayedDeed deed) {
  if (!deed.character) deed.character = "Mira";
  if (!deed.menu) deed.menu = "UI_Menu_GuildSetting";
  deed.shows = guild, deed.readAnew = readGuild;
  return deed;
}

// ---- Recruiting

template <class Found>
std::string listOf(const std::optional<std::vector<Found>>& found, auto uuid) {
  // The heading is there even if nobody is found. Avatars 3 and 7 give "asked 3 7" on a line of
  // its own.
  std::string all = "\nasked";
  // No answer reads the same as an empty list. value_or() returns a vector by value, and the loop
  // keeps it alive to its end. The pointer to a member picks which number of an entry is printed.
  for (const auto& one : found.value_or(std::vector<Found>())) all += fmt::format(" {}", one.*uuid);
  return all;
}
/// It is the server that keeps who has asked whom.
std::string wishesOfPlayer() {
  constexpr auto uuid = &RecruitSearchGuildItem::guilduuid;
  // The guilds that the player asked come first, then those that scout the player. Both lines
  // begin alike, so only their order tells them apart. guild() stands in front because following a
  // call also changes the membership.
  return guild() + listOf(OnIsland::result(RequestAskedGuilds({})), uuid) +
         listOf(OnIsland::result(RequestScoutingGuilds({})), uuid);
}
// The same from the side of the guild: applicants first, then the players it has scouted. Each
// call sends both requests again.
std::string wishesOfGuild() {
  constexpr auto uuid = &RecruitSearchUserItem::avataruuid;
  return guild() + listOf(OnIsland::result(RequestApplicants({})), uuid) +
         listOf(OnIsland::result(RequestScoutedPlayers({})), uuid);
}

// Both the list and the avatar are template arguments. So the inner lambda needs no capture, and
// each pair is a plain function that fits .prepare.
template <std::vector<int32> sample::Guild::* wishes, int32 who>
void want(OnIsland& game) {
  game.world.willow.change([](sample::GameServer& willow) {
    // Has to be a reference, as the avatar must go into the list of the guild itself and not into
    // a copy.
    auto& all = sample::allGuilds(willow)[0]->*wishes;
    // Adds the avatar only if it isn't listed yet. If this runs twice there is still one entry,
    // and taking it back leaves none.
    if (!std::ranges::count(all, who)) all.push_back(who);
  });
}

PlayedDeed recruiting(PlayedDeed deed) {
  deed.menu = "UI_Menu_GuildIntroduction";
  // character is a plain C string, so it is compared through std::string to match the letters and
  // not the addresses. Each row must therefore name its character before it comes here. Mira acts
  // for the guild, anyone else for themselves.
  deed.shows = deed.character == std::string("Mira") ? wishesOfGuild : wishesOfPlayer;
  deed.readAnew = readGuild;
  return deed;
}

}  // namespace

// Rows on wishes either put the wish in place with want() or rely on the sample world. Greta must
// already be among the applicants when Mira takes her in or turns her down, as neither row
// prepares that. Accepting taps "first" and refusing taps "second" on the same entry, so the order
// of those buttons matters. endsTheGuild names a second packet under asked, next to its id.
// Founding a guild has no row, and its reason names the test that plays it.
PlayedDeeds deedsInGuilds() {
  // The message that several rows have in common. Rows with a text of their own write it out.
  constexpr const char* kDone = "ギルド：完了しました";
  return {
      .played =
          {
              {.name = "joinsAGuild",
               .id = PI_GuildJoin,
               .character = "Tobin",
               .taps = {"approve"},
               .toldLate = kDone,
               .shows = guild,
               .readAnew = readGuild,
               .prepare = beInvited},
              inGuild({.name = "leavesAGuild",
                       .id = PI_GuildRemove,
                       .character = "Tobin",
                       .taps = {"others", "leave", "yes"},
                       .told = "ギルドを抜けました。",
                       .delay = 11,
                       .prepare = join}),
              inGuild({.name = "becomesMaster",
                       .id = PI_GuildPromote,
                       .character = "Tobin",
                       .taps = {"promote", "yes"},
                       .told = "ギルドマスターになりました。",
                       .prepare = missTheMaster}),
              inGuild({.name = "putsOutOfTheGuild",
                       .id = PI_GuildKick,
                       .taps = {"Fritz", "Fritz", "kick", "yes"},
                       .toldLate = kDone}),
              inGuild({.name = "changesARank",
                       .id = PI_GuildChangeAuthority,
                       .taps = {"Dina", "Dina", "rank", "advanced", "enter", "yes"},
                       .toldLate = kDone}),
              inGuild({.name = "handsTheGuildOver",
                       .id = PI_GuildAssignment,
                       .taps = {"Dina", "Dina", "heir", "yes"},
                       .toldLate = kDone}),
              inGuild({.name = "endsTheGuild",
                       .id = PI_GuildDissolution,
                       .taps = {"others", "dissolve", "yes", "yes"},
                       .told = "ギルドを解散しました。",
                       .asked = PI_GuildDissolutionNew,
                       .delay = 11}),
              inGuild({.name = "renamesTheGuild",
                       .id = PI_GuildRename,
                       .taps = {"others", "rename", "field", "=Foxes", "enter", "yes"},
                       .told = "「Foxes」になりました。"}),
              inGuild({.name = "learnsAsAGuild",
                       .id = PI_GuildSkillUp,
                       .taps = {"skills", "plus", "learn", "yes"},
                       .toldLate = kDone}),
              inGuild({.name = "setsThePortal",
                       .id = PI_GuildSetPortal,
                       .taps = {"notice", "set", "yes"},
                       .toldLate = kDone,
                       .prepare = moveAway}),
              {.name = "usesThePortal",
               .id = PI_GuildUsePortal,
               .character = "Mira",
               .menu = "UI_Menu_GuildSetting",
               .taps = {"notice", "use", "yes"},
               .toldLate = kDone,
               .shows = area,
               .prepare = moveAway},
              inGuild({.name = "takesRations",
                       .id = PI_GuildDistrubute,
                       .taps = {"notice", "ration", "yes"},
                       .toldLate = "支給品を受け取りました。"}),
              inGuild({.name = "movesTheGuildHome",
                       .id = PI_GuildHomeEdit,
                       .taps = {"notice", "move", "灯台", "Willow", "yes"},
                       .toldLate = "ホームの場所を決めました。"}),
              inGuild(
                  {.name = "storesForTheGuild",
                   .id = PI_GuildStrageDeposit,
                   .taps = {"notice", "open", "yes", "赤いポーション", "select", "plus", "enter"}}),
              inGuild({.name = "takesFromTheGuild",
                       .id = PI_GuildStrageWithdraw,
                       .taps = {"notice", "open", "yes", "take", "赤いポーション", "select", "plus",
                                "enter"}}),

              recruiting({.name = "asksAGuild",
                          .id = PI_RecruitUserApply,
                          .character = "Tobin",
                          .taps = {"searchGuilds", "search", "灯台守", "first", "yes"},
                          .told = "灯台守に申請しました。"}),
              recruiting({.name = "asksAGuildNoMore",
                          .id = PI_RecruitUserCancelApply,
                          .character = "Tobin",
                          .taps = {"from", "灯台守", "first", "yes"},
                          .told = "灯台守への申請を取り消しました。",
                          .prepare = want<&sample::Guild::applicants, kTobin>}),
              recruiting({.name = "followsAGuildsCall",
                          .id = PI_RecruitUserAcceptScout,
                          .character = "Tobin",
                          .taps = {"towards", "灯台守", "first", "yes"},
                          .toldLate = kDone,
                          .prepare = want<&sample::Guild::scouted, kTobin>}),
              recruiting({.name = "turnsAGuildDown",
                          .id = PI_RecruitUserRejectScout,
                          .character = "Tobin",
                          .taps = {"towards", "灯台守", "second", "yes"},
                          .told = "灯台守のスカウトを断りました。",
                          .prepare = want<&sample::Guild::scouted, kTobin>}),
              recruiting({.name = "asksAPlayer",
                          .id = PI_RecruitGuildScout,
                          .character = "Mira",
                          .taps = {"searchPlayers", "search", "ハル", "first", "yes"},
                          .told = "ハルさんをスカウトしました。"}),
              recruiting({.name = "asksAPlayerNoMore",
                          .id = PI_RecruitGuildCancelScout,
                          .character = "Mira",
                          .taps = {"from", "Hugo", "first", "yes"},
                          .told = "Hugoさんのスカウトを取り消しました。",
                          .prepare = want<&sample::Guild::scouted, kHugo>}),
              recruiting({.name = "takesAPlayerIn",
                          .id = PI_RecruitGuildAcceptApply,
                          .character = "Mira",
                          .taps = {"towards", "Greta", "first", "yes"},
                          .told = "Gretaさんを迎えました。"}),
              recruiting({.name = "turnsAPlayerDown",
                          .id = PI_RecruitGuildRejectApply,
                          .character = "Mira",
                          .taps = {"towards", "Greta", "second", "yes"},
                          .told = "Gretaさんの申請を断りました。"}),
          },
      .unplayed = {
          {PI_GuildCreate, "a ferryman asks for its name, and hears what comes of it: ferry_test"},
      }};
}

}  // namespace morva
