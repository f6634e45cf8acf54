// A guild from within: its board, skills and ranks, and what the server refuses.
#include "state/guild.h"

#include <fstream>

#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "features/guild/rights.h"
#include "features/guild_home/guild_home.h"
#include "features/recruit/menu_guild_introduction.h"
#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "gfx/archives/native_unzip.h"
#include "net/packets/guild_home.h"
#include "sampleworld/world/guilds.h"
#include "script/ui/script_window.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/guild_home.h"
#include "state/guild_storage.h"
#include "state/item.h"
#include "state/news.h"
#include "state/servers.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/widgets/button_expansion.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"
#include "world/target.h"

namespace morva {
namespace {

using sample::Mishap;

constexpr int32 kMira = 1001, kTobin = 1002, kDina = 2005, kGreta = 2009;

// Enters nobody by itself: each test chooses who plays, as master, member or stranger see
// different menus.
struct GuildMenu : InGame {
  const Guild& guild() { return customer().part<Guild>(); }
  // Gives the same empty text for a member without an entry and for one whose words are empty.
  std::string wordsOf(int32 member) {
    const auto words = guild().board.find(member);
    return words == guild().board.end() ? "" : words->second;
  }
  // The restriction blocks the player's input while the client waits for an answer, so the tests
  // use this to see that a wait is over.
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
  /// The button in the row of that name.
  void tapBoardOf(const std::string& name) {
    // All rows have a button with the id board. The right one is that whose area covers the height
    // of the name's row; its own center is used for the x. It is tapped by position, as the id
    // alone wouldn't tell the rows apart. Without a match nothing is tapped.
    const auto row = Driver::find('"' + name + '"').area;
    for (const auto& thing : Driver::shown())
      if (thing.id == "board" && thing.area.contains({thing.area.center().x, row.center().y}))
        return driver.tap(fmt::format("{},{}", thing.area.center().x, thing.area.center().y));
  }
  void openAt(const char* page) {
    // Closes what is open first, so that a test can call this repeatedly and finds one menu each
    // time.
    UIHierarchyManager::Instance()->AllSubHierarchy();
    result(MenuCreater::CreateMenuAsync("UI_Menu_GuildSetting"));
    tap(page);
  }
};

TEST_F(GuildMenu, isWhereMembersWriteToEachOther) {
  enter("Mira");
  openAt("members");
  ASSERT_TRUE(shows("サブマスター", 5));
  tap("Mira");
  frames(5);
  EXPECT_FALSE(sees(getRString("determine"))) << "the first tap only chooses";
  tapBoardOf("Mira");
  tap("words");
  driver.type("よろしくね!");
  tap("close");
  EXPECT_TRUE(until([&] { return wordsOf(kMira) == "よろしくね!"; }, 5));
}

TEST_F(GuildMenu, changesRanks) {
  enter("Mira");
  openAt("members");
  // The first tap on Dina chooses her and the second opens what can be done with her.
  tap("Dina", "Dina", "rank", "advanced", "enter", "yes");
  EXPECT_TRUE(until([&] { return guild().find(kDina)->authority == MemberPacket::FG_ADVANCE; }, 5));
  frames(5);
  tap("Dina", "kick", "yes");
  EXPECT_TRUE(until([&] { return !guild().find(kDina); }, 5));
}

TEST_F(GuildMenu, takesInAndLetsGo) {
  enter("Tobin");
  ASSERT_TRUE(until([] { return bool(neighbourOf(2001)); }, 20));
  world.obey("guildcall Ada");
  tap("approve");
  // Six members and the player who has just joined.
  ASSERT_TRUE(until([&] { return guild().members.size() == 7; }, 5));
  EXPECT_TRUE(until(
      [&] { return customer().part<GuildHome>().data && guild().withheld.contains(kTobin); }, 5))
      << "both are told only when they are asked for";
  openAt("members");
  tap("others", "leave", "yes");
  // Leaving has to clear three things: the list of members, the open menus and the data of the
  // home.
  EXPECT_TRUE(until([&] { return guild().members.empty(); }, 20));
  frames(2);
  EXPECT_EQ(UIHierarchyManager::Instance()->GetMenuHierarchyCount(), 0);
  EXPECT_FALSE(customer().part<GuildHome>().data) << "nor has the player a guild's home";
}

/// Whatever they were denied as a member.
TEST_F(GuildMenu, deniesItsMasterNothing) {
  constexpr int32 kStorage = ResGuildExtendAuthorityPacket::STORAGE;
  enter("Tobin");
  world.obey("guildjoin Ada");
  ASSERT_TRUE(until([&] { return guild().withheld.contains(kTobin); }, 5));
  EXPECT_FALSE(GroupManager::hasGuildRight(kStorage));
  world.obey("masterless");
  openAt("members");
  tap("promote", "yes");
  ASSERT_TRUE(until([] { return GroupManager::ownGuildRank() == MemberPacket::FG_MASTER; }, 5));
  // Asked as soon as the rank is there, when the old denial may still be stored. The rank of a
  // master has to outweigh it; the stored value follows later and becomes 0.
  EXPECT_TRUE(GroupManager::hasGuildRight(kStorage));
  EXPECT_TRUE(until([&] { return guild().withheld.at(kTobin) == 0; }, 5))
      << "also once it is another";
}

/// Below the rank that has it anyway.
TEST_F(GuildMenu, letsMembersInviteWhoWereGivenTheRight) {
  enter("Tobin");
  world.obey("guildjoin Ada");
  ASSERT_TRUE(until([&] { return guild().withheld.contains(kTobin); }, 5));
  ASSERT_TRUE(until([] { return bool(neighbourOf(kGreta)); }, 20));
  // A lambda, because the answer has to be worked out anew after the server has changed the right.
  // An empty result means that the invitation is offered.
  const auto refusal = [] { return refusalOf(eEditType::GuildInvitation, {kGreta, "Greta"}); };
  EXPECT_EQ(refusal(), std::string(kNotOffered));
  world.willow.change([](sample::GameServer& willow) {
    // The bits say what is withheld. The complement sets all of them but GUILD_INVITATION, so this
    // one right is granted and the others are denied.
    willow.find(kTobin)->send(
        PI_GetMyExtendAuthority,
        ResGuildExtendAuthorityPacket{~ResGuildExtendAuthorityPacket::GUILD_INVITATION, kTobin});
  });
  EXPECT_TRUE(until([&] { return !refusal(); }, 5));
}

/// A server may say nothing but a no.
TEST_F(GuildMenu, invitesWithoutAWait) {
  enter("Mira");
  ASSERT_TRUE(until([] { return bool(neighbourOf(kGreta)); }, 20));
  // The menu opened below acts on the current target, so Greta has to be chosen first.
  target().choose(Target::VICINAGE, kGreta);
  world.willow.mishap(PI_GuildInviteNew, Mishap::Silence);
  result(MenuCreater::CreateMenuAsync("UI_Menu_VicinagePlayerTarget"));
  world.willow.takeHeard();
  tap("guild", "yes");
  frames(5);
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_GuildInviteNew), 1);
  // The server is silent, so a wait for its answer would still block the player here.
  EXPECT_TRUE(isFree());
}

TEST_F(GuildMenu, takesInWhomAnAbsentMemberHasInvited) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 60));
  // Sends the invitation in Mira's name although nobody plays her here. Approving it must not
  // depend on her being there.
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    tobin.send(GuildNewRequestPacketRes{kMira, kMira, "Keepers", 0});
  });
  tap("approve");
  EXPECT_TRUE(until([&] { return guild().members.size() == 7; }, 5));
}

/// Whatever becomes of a request, the player can go on, and nothing has changed.
TEST_F(GuildMenu, goesOnWithoutAnAnswer) {
  struct Case {
    PacketIdToClient id;
    const char* page;
    std::function<void()> ask;
  };
  // Each case names the message that goes wrong, the page to open and the taps that send it.
  const Case cases[] = {
      {PI_GuildWriteNotice, "notice",
       [&] { tap("edit", "field"), driver.type("x"), tap("enter"); }},
      {PI_GuildDistrubute, "notice", [&] { tap("ration", "yes"); }},
      {PI_GuildSetPortal, "notice", [&] { tap("set", "yes"); }},
      {PI_GuildSkillUp, "skills", [&] { tap("plus", "learn", "yes"); }},
      {PI_GuildBoardUpdate, "members",
       [&] { tap("Mira"), tapBoardOf("Mira"), tap("words"), driver.type("y"), tap("close"); }},
  };
  enter("Mira");
  openAt("members");
  // The board arrives after the page is opened. Without this wait, its arrival would change
  // wordsOf and look like an effect of the first case.
  ASSERT_TRUE(until([&] { return !guild().board.empty(); }, 5));
  const auto now = [&] {
    const auto& skills = guild().state.skill;
    return std::tuple(guild().about.notice, guild().members.size(), skills.gathering, skills.strage,
                      guild().portal.areaid, wordsOf(kMira));
  };
  const auto before = now();
  // Both mishaps for each of the five requests, ten rounds in all. In each the request must reach
  // the server, the player must be free again and the guild must be as before.
  for (auto mishap : {Mishap::Silence, Mishap::Refused})
    for (const auto& [id, page, ask] : cases) {
      SCOPED_TRACE(fmt::format("{:x} {}", int(id), int(mishap)));
      world.willow.mishap(id, mishap);
      openAt(page);
      // After the page has opened, so that only what ask sends is counted.
      world.willow.takeHeard();
      ask();
      ASSERT_TRUE(until([&] { return std::ranges::count(world.willow.takeHeard(), id) > 0; }, 5));
      EXPECT_TRUE(until(isFree, 20));
      EXPECT_EQ(now(), before);
      world.willow.mishap(id, Mishap::None);
    }
}

/// Others have changed it while the player was asked, or the last answer came late.
TEST_F(GuildMenu, doesOnlyWhatThePlayerWasAskedAbout) {
  enter("Mira");
  const struct {
    PacketIdToClient id;
    std::vector<const char*> taps;
    std::function<void()> change;
  } kCases[] = {
      {PI_GuildUsePortal, {"notice", "use"}, [] { customer().part<Guild>().portal.areaid = 101; }},
      {PI_GuildSkillUp,
       {"skills", "plus", "learn"},
       [] {
         ++customer().part<Guild>().state.skill.gathering;
         customer().raise(CHANGE_FLAG::GUILD);
       }},
  };
  // The question about the portal is asked with area 100, and the change makes it 101 before the
  // yes.
  customer().part<Guild>().portal.areaid = 100;
  for (const auto& [id, taps, change] : kCases) {
    SCOPED_TRACE(int(id));
    openAt(taps[0]);
    // The first entry is the page, which openAt has already opened.
    for (const char* one : taps | std::views::drop(1)) tap(one);
    ASSERT_TRUE(shows(getRString("yes"), 5));
    change();
    frames(5);
    world.willow.takeHeard();
    tap("yes"), frames(20);
    // The yes was to something else, so no request may go out.
    EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), id), 0);
  }
}

/// A second one of the same name would cost another ticket.
TEST_F(GuildMenu, isRenamedOnceHoweverLate) {
  enter("Mira");
  openAt("members");
  world.willow.mishap(PI_GuildRename, Mishap::Late);
  tap("others", "rename", "field");
  driver.type("Foxes ");  // phones' keyboards add the blank, with which it would look the same
  tap("enter", "yes");
  // The player is free again before the server has answered, and so can press enter a second time.
  ASSERT_TRUE(until(isFree, 40));
  world.willow.takeHeard();
  tap("enter");
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("yes"));
  world.willow.mishap(PI_GuildRename, Mishap::None);
  ASSERT_TRUE(until([&] { return guild().about.guildname == "Foxes"; }, 5));
  // Counted after the late answer has arrived, so a second request that was merely put off would
  // be found as well.
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_GuildRename), 0);
}

/// A server needn't clean the list of members of who has ended the guild.
TEST_F(GuildMenu, closesWhenTheGuildHasNoNumber) {
  enter("Mira");
  openAt("members");
  // A default Information stands for a guild that has ended. The client has to clear the members
  // itself and close the menus.
  world.willow.change([](sample::GameServer& willow) { willow.find(kMira)->send(Information{}); });
  EXPECT_TRUE(
      until([] { return UIHierarchyManager::Instance()->GetMenuHierarchyCount() == 0; }, 5));
  EXPECT_TRUE(guild().members.empty());
}

/// The server doesn't say yes: the new levels come, or they don't.
TEST_F(GuildMenu, forgetsSkillsWithoutAWait) {
  enter("Mira");
  const auto& skills = guild().state.skill;
  const auto total = [&] {
    return skills.tactice + skills.gathering + skills.distribute + skills.strage;
  };
  openAt("skills");
  tap("plus", "learn", "yes");
  // Something has to be learned first, or a total of 0 would prove nothing below.
  ASSERT_TRUE(until([&] { return total() > 0 && isFree(); }, 5));
  openAt("members");
  tap("others", "forget", "yes");
  EXPECT_TRUE(until([&] { return total() == 0; }, 5));
  EXPECT_TRUE(isFree());
  EXPECT_FALSE(findObject("UI_Window_GuildOthersMenu"));
}

/// Also while the page is open.
TEST_F(GuildMenu, offersRationsAndThePortalOnceTheyAreLearned) {
  enter("Mira");
  openAt("notice");
  ASSERT_TRUE(shows("支給", 5));
  // Looks the button up at each call, so it is right even if the page is built anew when the state
  // changes.
  const auto offers = [](const char* service, const char* button) {
    return findObject(service)->below(button)->find<ButtonExpansion>()->usable();
  };
  const struct {
    int32 level, rations;
  } kCases[] = {{9, 0}, {10, 0}, {9, 1}, {10, 1}};
  // Level 10 opens the portal and level 1 of distribute the rations. The four pairs show that
  // neither depends on the other: 10 with 0 has the portal alone, 9 with 1 the rations alone.
  for (const auto [level, rations] : kCases) {
    SCOPED_TRACE(fmt::format("{} {}", level, rations));
    world.willow.tell("Mira", [=](sample::Person& mira) {
      mira.send(GuildStatePacket{.state = {.level = level}, .skill = {.distribute = rations}});
    });
    EXPECT_TRUE(until([&] { return offers("portal", "use") == (level == 10); }, 5));
    EXPECT_TRUE(until([&] { return offers("rations", "ration") == (rations == 1); }, 5));
  }
}

TEST_F(GuildMenu, canCloseWhileItWaits) {
  enter("Mira");
  world.willow.mishap(PI_GuildSkillUp, Mishap::Late);
  openAt("skills");
  tap("plus", "learn", "yes");
  ASSERT_TRUE(until([] { return !isFree(); }, 5));
  UIHierarchyManager::Instance()->AllSubHierarchy();
  // Closing has to end the wait by itself, since the answer is still held up.
  EXPECT_TRUE(until(isFree, 1));
  world.willow.mishap(PI_GuildSkillUp, Mishap::None);
  // Lets the late answer arrive when the menu that asked is gone.
  frames(10);
}

/// Nobody finds it locked by a member who has left it.
TEST_F(GuildMenu, sharesAStorage) {
  enter("Mira");
  const auto& box = customer().part<GuildStorage>().box;
  openAt("notice");
  tap("open", "yes");
  ASSERT_TRUE(until([&] { return box.items.size() == 1; }, 5));
  const std::string stored = Item(box.items[0]).getName();
  const int32 held = customer().part<ItemBag>().getItemAllSlotNum(box.items[0].id);
  tap("take");
  EXPECT_TRUE(shows("99", 5) && shows("51", 5)) << "a stack of 150 is in two parts";
  // The choice starts at 1 and one plus makes it 2, so 150 becomes 148 and the bag gains 2.
  tap(stored, "select", "plus", "enter");
  ASSERT_TRUE(until([&] { return box.items[0].slotnum == 148; }, 5));
  EXPECT_EQ(customer().part<ItemBag>().getItemAllSlotNum(box.items[0].id), held + 2);
  const int32 worn = Player::Instance()->m_equipUUID[Player::Slot::ARMOR];
  // Puts an item with the number of a worn one into the box. Going by the number alone, the list
  // would mark it with an E for equipped.
  customer().part<GuildStorage>().box.items.push_back({.id = 4001, .uuid = worn});
  tap("take", "装備");
  ASSERT_TRUE(shows("見習いの剣", 5));
  EXPECT_FALSE(sees("E 見習いの剣")) << "nobody wears what lies there";
  driver.back();
  EXPECT_TRUE(shows(getRString("guild_infomation"), 5)) << "the menu itself stays open";
  tap("open", "yes");
  ASSERT_TRUE(shows(stored, 5));
  const auto isClosed = [&] {
    // takeHeard empties the list at each poll, so this is true only in the poll that finds exactly
    // one close.
    return std::ranges::count(world.willow.takeHeard(), PI_GuildStrageClose) == 1;
  };
  world.willow.takeHeard();
  UIHierarchyManager::Instance()->AllSubHierarchy();
  EXPECT_TRUE(until(isClosed, 5));

  world.willow.mishap(PI_GuildStrageList, Mishap::Late);
  openAt("notice");
  tap("open", "yes");
  frames(5);
  // Closed while the list is still on its way. The server may already hold the storage open for
  // this player, so the close has to be sent even so.
  UIHierarchyManager::Instance()->AllSubHierarchy();
  EXPECT_TRUE(until(isClosed, 5)) << "though it isn't known to be open yet";
  world.willow.mishap(PI_GuildStrageList, Mishap::None);
}

TEST_F(GuildMenu, leadsHomeInAnotherWorld) {
  enter("Mira");
  openAt("notice");
  tap("go", "yes");
  EXPECT_TRUE(until([] { return sees("Harbour") && sees("灯台"); }, 60));
}

/// Whoever is at home follows it when it moves or has another tune. The tune has to come first.
TEST_F(GuildMenu, leavesAloneWhoLeavesHomeMeanwhile) {
  enter("Mira");
  openAt("notice");
  tap("go", "yes");
  ASSERT_TRUE(until([] { return sees("Harbour") && sees("灯台") && plays(); }, 60));
  const std::string tune = "bgm/2.zip";
  std::ifstream file(worldFolder().root() / "archives" / tune, std::ios::binary);
  const std::string body((std::istreambuf_iterator<char>(file)), {});
  // The tune has to be missing on the device, or nothing would be fetched. It is also forgotten
  // under both spellings of its path, with and without the slash.
  dataFolder().remove(tune);
  NativeUnzip::forget(tune), NativeUnzip::forget("/" + tune);
  const auto url = GetDownloadURL();
  world.web.on(url.substr(url.find('/', std::string("https://").size())) + tune,
               {.body = body, .fault = sample::WebAnswer::Held});
  customer().part<GuildHome>().data->bgm = 2;
  NativeConnection::followGuildHome();
  frames(10);
  const auto isOutside = [] { return AreaManager::Instance()->getAreaID() == 260 && plays(); };
  // The player walks off while the tune is still being fetched. Its arrival below must not take
  // them back to the home.
  setWarp(260, 50, 140);
  ASSERT_TRUE(until(isOutside, 30));
  world.web.release();
  EXPECT_FALSE(until([&] { return !isOutside(); }, 10));
}

TEST_F(GuildMenu, bringsATuneThatAllLanguagesShare) {
  enter("Mira");
  // Set before the fetch, which must find the tune in this language too and store it under the
  // same name.
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  const std::string tune = "bgm/2.zip";
  dataFolder().remove(tune);
  NativeUnzip::forget(tune), NativeUnzip::forget("/" + tune);
  EXPECT_TRUE(result(NativeConnection::FetchTune(2, {})));
  EXPECT_TRUE(dataFolder().has(tune));
}

TEST_F(GuildMenu, findsAHomeWithoutAPortInTheFirstWorld) {
  enter("Mira");
  EXPECT_EQ(NativeConnection::isGuildHomeHere(), false);
  customer().part<GuildHome>().data->port = 0;
  EXPECT_EQ(NativeConnection::isGuildHomeHere(), true);
}

/// Who goes to an island's server lands in a meadow.
TEST_F(GuildMenu, neverMovesTheHomeToAnIsland) {
  enter("Mira");
  openAt("notice");
  tap("move", "灯台");
  // Waits for the list first, as the island would be missing from a list that hasn't come yet.
  ASSERT_TRUE(shows("Harbour", 5));
  EXPECT_FALSE(sees("Willow island"));
}

TEST_F(GuildMenu, saysThatThereIsNoHomeToGoTo) {
  enter("Mira");
  openAt("notice");
  // The home vanishes while the page is open, so the button has to look again when it is tapped.
  customer().part<GuildHome>().data.reset();
  tap("go");
  EXPECT_TRUE(shows(getRString("guildhome_none"), 5));
}

// ---- Guilds and players who look for each other

struct Recruiting : GuildMenu {
  void open(const char* who) {
    enter(who);
    result(MenuCreater::CreateMenuAsync("UI_Menu_GuildIntroduction"));
  }
};

TEST_F(Recruiting, bringsAPlayerIntoAGuild) {
  open("Tobin");
  tap("searchGuilds", "search", "Gulls", "first", "yes");
  EXPECT_TRUE(shows(getRString("guild_error_full"), 5)) << "they are full";
  tap("ok", "灯台守", "first", "yes");
  EXPECT_TRUE(shows(getRString("claimed"), 5));
  tap("back", "from", "灯台守", "first", "yes");
  EXPECT_TRUE(until([] { return isLogged("灯台守"); }, 5));
  // Puts Tobin on the guild's list of those it has asked. Only then is there an offer for him to
  // accept.
  world.willow.change(
      [](sample::GameServer& willow) { sample::allGuilds(willow)[0]->scouted.push_back(1002); });
  tap("back", "towards", "灯台守", "first", "yes");
  EXPECT_TRUE(until([&] { return guild().members.size() == 7; }, 5));
  tap("ok");  // what the menu shows is outdated
  EXPECT_TRUE(
      until([] { return UIHierarchyManager::Instance()->GetMenuHierarchyCount() == 0; }, 5));
}

/// Somebody takes Luka in while the menu asks.
TEST_F(Recruiting, leavesTheWordsOfWhoHasJustJoined) {
  open("Tobin");
  tap("publish");
  ASSERT_TRUE(shows(getRString("yes"), 5));
  world.willow.takeHeard();
  world.obey("guildjoin Ada");
  // The player is in a guild before the yes is tapped, so the question is outdated and nothing may
  // be published.
  ASSERT_TRUE(until([&] { return !guild().members.empty(); }, 5));
  tap("yes");
  ASSERT_TRUE(shows(getRString("dialog_text_guild_change"), 5));
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_RecruitUserOn), 0);
  driver.back();
  EXPECT_TRUE(
      until([] { return UIHierarchyManager::Instance()->GetMenuHierarchyCount() == 0; }, 5));
}

/// The first yes is granted while the player says the second.
TEST_F(Recruiting, isntTurnedOffByWhoWantsItOn) {
  open("Tobin");
  const auto& player = findAny<MenuGuildIntroduction>()->player;
  // Remembered, as the button switches between on and off and the test holds whichever comes
  // first.
  const bool before = player.isPublished;
  world.willow.mishap(PI_RecruitUserOn, Mishap::Late);
  tap("publish", "yes");
  ASSERT_TRUE(until(isFree, 40));
  // Asked while the first request is still open, so this question is about the old state. Once the
  // first is granted, a yes that simply switched would undo it.
  tap("publish");
  ASSERT_TRUE(shows(getRString("yes"), 5));
  world.willow.mishap(PI_RecruitUserOn, Mishap::None);
  ASSERT_TRUE(until([&] { return player.isPublished != before; }, 5));
  tap("yes"), frames(30);
  EXPECT_NE(player.isPublished, before);
}

TEST_F(Recruiting, takesTheLimitThatWasTypedLast) {
  open("Mira");
  tap("searchPlayers", "lowest");
  driver.type("50");
  tap("highest");
  driver.type("20");
  tap("search");
  const auto& wish = findAny<MenuGuildIntroduction>()->wish.players;
  // 50 was typed as the lowest and then 20 as the highest. The later one holds, and the lowest
  // comes down to it.
  EXPECT_EQ(wish.playerLevelMin, 20);
  EXPECT_EQ(wish.playerLevelMax, 20);
}

TEST_F(Recruiting, findsAGuildWhoseNameAKeyboardEndsWithABlank) {
  open("Tobin");
  tap("searchGuilds", "name");
  driver.type("Gulls ");
  tap("search");
  EXPECT_TRUE(shows("Gulls", 5));
  // The blank at the end is cut off before the name is put between percent signs, or no name would
  // match it.
  EXPECT_EQ(findAny<MenuGuildIntroduction>()->wish.guilds.guildName, "%Gulls%");
}

TEST_F(Recruiting, fillsAGuild) {
  open("Mira");
  tap("towards", "Greta", "first", "yes");
  EXPECT_TRUE(until([&] { return guild().members.size() == 7; }, 5));
  EXPECT_TRUE(until([] { return customer().part<OnlinePeople>().has(kGreta); }, 5));
  tap("back");
  EXPECT_TRUE(shows("7/110人", 5));
  tap("searchPlayers", "search", "ハル", "first", "yes");
  EXPECT_TRUE(until([] { return isLogged("ハル"); }, 5));
  tap("again");
  EXPECT_TRUE(sees(getRString("search_start")));
  // The first back leaves the page and keeps the menu, the second closes the menu.
  driver.back();
  EXPECT_EQ(UIHierarchyManager::Instance()->GetMenuHierarchyCount(), 1);
  driver.back();
  EXPECT_EQ(UIHierarchyManager::Instance()->GetMenuHierarchyCount(), 0);
}

/// Who comes back to it isn't offered once more what is done.
TEST_F(Recruiting, followsALateAnswer) {
  open("Mira");
  world.willow.mishap(PI_RecruitGuildAcceptApply, Mishap::Late);
  tap("towards", "Greta", "first", "yes");
  ASSERT_TRUE(until(isFree, 40));
  UIHierarchyManager::Instance()->AllSubHierarchy();
  result(MenuCreater::CreateMenuAsync("UI_Menu_GuildIntroduction"));
  tap("towards", "Hugo");
  // Finds the menu at each call, as the one from which Greta was accepted has been closed and
  // another made.
  const auto applicants = [] { return findAny<MenuGuildIntroduction>()->finds.profiles.size(); };
  ASSERT_EQ(applicants(), 2u);
  world.willow.mishap(PI_RecruitGuildAcceptApply, Mishap::None);
  // The answer belongs to Greta, so she leaves the list of two. Hugo was chosen in the meantime
  // and must stay so.
  EXPECT_TRUE(until([&] { return applicants() == 1; }, 5));
  EXPECT_TRUE(sees(getRString("reply_accept"))) << "who was chosen since still is";
}

/// Each tells the server the whole profile.
TEST_F(Recruiting, changesAProfileTwiceBeforeItIsAnswered) {
  // Reads the profile that the server holds, since the client could show the change and still have
  // sent the wrong one.
  const auto isPublished = [&] {
    bool is = false;
    world.willow.tell("Tobin", [&](sample::Person& tobin) {
      is = tobin.part<PlayerProfilePacket>().isGuildRecruitWait;
    });
    return is;
  };
  open("Tobin");
  const bool was = isPublished();
  world.willow.mishap(PI_RecruitUserOn, Mishap::Late);
  tap("publish", "yes");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 30));
  // This sends the whole profile while the first change is unanswered. It has to carry the new
  // flag, or it would set the old one again.
  tap("editPlayer", "update", "yes");
  frames(5);
  world.willow.mishap(PI_RecruitUserOn, Mishap::None);
  frames(60);
  EXPECT_NE(isPublished(), was);
}

/// A refused change isn't shown as done.
TEST_F(Recruiting, keepsARefusedProfileAsItWas) {
  open("Mira");
  world.willow.mishap(PI_RecruitGuildOn, Mishap::Refused);
  tap("publish", "yes", "ok");
  // The button still offers to publish, as before the refusal. The second try goes through, and
  // then it offers to stop.
  EXPECT_TRUE(sees(getRString("profile_recruit_wanted")));
  world.willow.mishap(PI_RecruitGuildOn, Mishap::None);
  tap("publish", "yes");
  EXPECT_TRUE(shows(getRString("profile_recruit_stop"), 5));
  EXPECT_TRUE(sees("海の見える町で")) << "the flag alone changes";
}

TEST_F(GuildMenu, talksWhileItWaitsForAGame) {
  enter("Mira");
  ScriptWindow window;
  window.open(TYPE_GUILD_MINIGAME, {1});
  tap("talk", "field");
  driver.type("who plays?");
  tap("enter");
  EXPECT_TRUE(shows("Mira:who plays?", 10)) << "the window hides the log";
}

}  // namespace
}  // namespace morva
