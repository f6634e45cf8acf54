// What players do with one another, and what it costs none of them.
#include "net/packets/account.h"
#include "net/packets/area.h"
#include "net/packets/friend.h"
#include "net/packets/group.h"
#include "net/packets/guild.h"
#include "net/packets/message.h"
#include "net/packets/minigame.h"
#include "net/packets/party.h"
#include "net/packets/position.h"
#include "net/packets/profile.h"
#include "net/packets/recruit.h"
#include "sampleworld/world/guilds.h"
#include "tests/net/world_rules.h"

namespace morva {
namespace {

// ---- Trades in rooms

struct RoomTrades : WorldRules {
  Visitor mira{*willow, kMira};
  std::optional<Visitor> guest{std::in_place, *willow, kTobin};
  // The name points into guest's own storage, so after a leave and an emplace it reaches the new
  // visitor. While guest is empty it must not be used.
  Visitor& tobin = *guest;

  /// Both enter Mira's room and agree. Gives what Mira reads.
  int trade(const GroupTradeSetting& terms, std::vector<int32> offer = {}) {
    open(terms);
    return agree(std::move(offer));
  }
  void open(const GroupTradeSetting& terms) {
    setTerms(mira, terms);
    room = told(mira).room.groupuuid;
    tobin.say(PI_GroupJoinNew, GroupJoin{room});
    tobin.hear();
  }
  // Tobin offers and decides first, so Mira's decision closes the trade and her result tells how
  // it went. An offer lists uuids of things in Tobin's bag.
  int agree(std::vector<int32> offer) {
    // A decision holds for the terms that its sender was last shown. Asking for the room's state
    // shows both of them the present ones; without that, a decision after setTerms would count for
    // the old terms and nothing would change hands.
    told(mira), told(tobin);
    tobin.say(DesiredItemsClientPacket{room, std::move(offer)});
    tobin.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
    tobin.hear();
    mira.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
    return mira.result(PI_GroupTradeOtherFinal);
  }
  // The same message opens a room and, sent by its leader, changes the terms while the room keeps
  // its number. Zero means that they were taken.
  static int setTerms(Visitor& who, const GroupTradeSetting& terms) {
    who.say(GroupNewSetting{{.category = 3, .title = "trade", .maxnum = 2}, terms});
    return who.result(PI_GroupCreate);
  }
  // The answer is dereferenced unchecked, so who must be in a room. Asking also makes the present
  // terms count as seen, which is why some calls drop the result.
  static GroupNewInformation told(Visitor& who) {
    who.say(PI_GroupInfoNew);
    return *who.heard<GroupNewInformation>(PI_GroupInfoNew);
  }
  // Gives a copy of the thing as it is now, which a later change in the bag doesn't reach. The
  // thing must be there, since the find is dereferenced at once.
  ItemPacket held(int32 uuid, int32 item) {
    return look(uuid, [&](auto& who) { return *who.template part<sample::Bag>().find(item); });
  }
  // The item is a uuid from Mira's bag, or 0 when she gives nothing. The price is what the other
  // side pays her.
  GroupTradeSetting giving(int32 item, int32 price = 0) {
    GroupTradeSetting terms{.tradeCategory = GroupTradeSetting::TRADE_CATEGORY_SELECT,
                            .desiredRezuv = price};
    if (item) terms.rewardItemList.array = {held(kMira, item)};
    return terms;
  }
  int32 room = 0;
};

TEST_F(RoomTrades, moveThingsAndMoneyOnce) {
  auto terms = giving(find(kMira, kHat), 100);
  terms.rewardRezuv = 40;
  const int32 hats = countOf(kMira, kHat), others = countOf(kTobin, kHat);
  EXPECT_EQ(trade(terms), GroupTradePacketRes::SUCCESS_MASTER);
  // Both begin with 1000 coins. Mira gets 100 and adds 40 to the hat, so 1000 + 100 - 40 = 1060,
  // and Tobin is left with 1000 - 100 + 40 = 940.
  EXPECT_EQ(coinsOf(kMira), 1060);
  EXPECT_EQ(coinsOf(kTobin), 940);
  EXPECT_EQ(countOf(kMira, kHat), hats - 1);
  EXPECT_EQ(countOf(kTobin, kHat), others + 1);

  // The terms still stand and name a hat that Mira no longer has. Money has to stay put along with
  // the hat, or a second decision would charge Tobin for nothing.
  EXPECT_NE(agree({}), GroupTradePacketRes::SUCCESS_MASTER) << "the hat is gone";
  EXPECT_EQ(coinsOf(kMira), 1060);
  EXPECT_EQ(countOf(kTobin, kHat), others + 1);
}

TEST_F(RoomTrades, loseNothingInAFullBag) {
  const int32 sword = give(kMira, {.id = kSword, .slotnum = 1, .star = 3});
  while (look(kTobin, [](auto& who) { return who.template part<sample::Bag>().placesLeft(); }) > 0)
    give(kTobin, {.id = kHat});
  EXPECT_EQ(trade(giving(sword)), GroupTradePacketRes::EXCESS_ITEM);
  // Refused, the sword has to be with Mira still. Were it taken from her before Tobin's bag is
  // checked for a free place, it could end up with neither.
  EXPECT_TRUE(look(kMira, [=](auto& who) { return who.template part<sample::Bag>().find(sword); }));
}

/// A wish says the least that a thing must have, and the thing changes hands as it is.
TEST_F(RoomTrades, giveWhatIsWantedAsItIs) {
  constexpr int32 kSpark = 8101, kOther = 8102, kDrop = 8121;
  constexpr int16 kBlue = 2;
  constexpr uint8 kAlCrysta = ItemPacket::STACKABLE | ItemPacket::ALCRISTA;
  open(giving(0));
  // A wished number of slots is a minimum: 1 is met by 2, but 2 isn't met by 1. A wished crysta
  // may sit in another slot, yet two sparks aren't met by a single one. An al crysta has its
  // colour in attack: a wish without it admits blue, while a wish for 3 refuses the 2 of a blue
  // one.
  const struct {
    const char* what;
    REItemPacket wish;
    ItemPacket thing;
    bool isGiven;
  } kCases[] = {
      {"something else", {.id = kSword}, {.id = kHat}, false},
      {"more slots", {.id = kSword}, {.id = kSword, .slotnum = 2, .attack = 5}, true},
      {"fewer slots", {.id = kSword, .slotnum = 2}, {.id = kSword, .slotnum = 1}, false},
      {"a crysta in any slot",
       {.id = kSword, .slot = {kSpark}, .slotnum = 1},
       {.id = kSword, .slot = {kOther, kSpark}, .slotnum = 2},
       true},
      {"no crysta",
       {.id = kSword, .slot = {kSpark}, .slotnum = 1},
       {.id = kSword, .slotnum = 1},
       false},
      {"one of two crystas",
       {.id = kSword, .slot = {kSpark, kSpark}, .slotnum = 2},
       {.id = kSword, .slot = {kSpark}, .slotnum = 2},
       false},
      {"an al crysta of any colour",
       {.id = kDrop,
        .slotnum = 1,
        .flag = ItemPacket::STACKABLE,
        .type = REItemPacket::TYPE_ALCRYSTA},
       {.id = kDrop, .slotnum = 1, .attack = kBlue, .flag = kAlCrysta},
       true},
      {"an al crysta of another colour",
       {.id = kDrop,
        .slotnum = 1,
        .attack = kBlue + 1,
        .flag = ItemPacket::STACKABLE,
        .type = REItemPacket::TYPE_ALCRYSTA},
       {.id = kDrop, .slotnum = 1, .attack = kBlue, .flag = kAlCrysta},
       false},
  };
  for (auto [what, wish, thing, isGiven] : kCases) {
    SCOPED_TRACE(what);
    thing.uuid = give(kTobin, thing);
    auto terms = giving(0);
    if (!wish.type) wish.type = REItemPacket::EQUIP_LINE + 1;
    terms.desiredItemList.array = {wish};
    EXPECT_EQ(setTerms(mira, terms), 0);
    EXPECT_EQ(agree({thing.uuid}), isGiven ? GroupTradePacketRes::SUCCESS_MASTER
                                           : GroupTradePacketRes::FAILURE_ITEM_CONDITIONS);
    if (!isGiven) continue;
    // What was received stands last in the bag, and it keeps its own values rather than the wished
    // ones. Where 1 slot with a spark was asked for, 2 slots arrive, with the other crysta still
    // in the first.
    const auto got =
        look(kMira, [](sample::Person& who) { return who.part<sample::Bag>().items.back(); });
    EXPECT_EQ(got.slotnum, thing.slotnum);
    EXPECT_EQ(got.slot, thing.slot);
  }
}

TEST_F(RoomTrades, costWhoLivesThereNoMoreThanAThingIsWorth) {
  // A villager's consent isn't sent by the test, so Mira's decision is the last step. Looking at
  // the room first gives its number and shows her the terms she has just set.
  const auto tradeWithVillager = [&](const GroupTradeSetting& terms) {
    EXPECT_EQ(setTerms(mira, terms), 0);
    room = told(mira).room.groupuuid;
    mira.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
    return mira.result(PI_GroupTradeOtherFinal);
  };
  willow->pass(1);
  EXPECT_EQ(setTerms(mira, giving(0)), 0);
  constexpr int32 kHaru = 2004;
  mira.say(PI_GroupInviteNew, AvatarUuidPacket{kHaru});
  EXPECT_EQ(mira.result(PI_GroupInvite), 0);
  // The price still fits an int32, so it is the bargain that is turned down: two thousand million
  // coins for nothing in return.
  EXPECT_NE(tradeWithVillager(giving(0, 2'000'000'000)), GroupTradePacketRes::SUCCESS_MASTER);
  EXPECT_EQ(coinsOf(kMira), 1000);
  EXPECT_EQ(tradeWithVillager(giving(find(kMira, kHat), 1)), GroupTradePacketRes::SUCCESS_MASTER);
  EXPECT_EQ(coinsOf(kMira), 1001);
}

/// The leader takes the crysta out of the sword once the other has agreed to pay for both.
TEST_F(RoomTrades, giveNothingElseThanWhatWasOffered) {
  constexpr int32 kSpark = 8101;
  const int32 sword = give(kMira, {.id = kSword, .slot = {kSpark}, .slotnum = 1, .star = 3});
  open(giving(sword, 500));
  // The bag is changed directly, without new terms, so the offer still shows a spark that the
  // sword has lost. The trade has to compare the two, or Tobin would pay 500 for less than he was
  // shown.
  look(kMira,
       [=](sample::Person& who) { return who.part<sample::Bag>().find(sword)->slot[0] = 0; });
  EXPECT_NE(agree({}), GroupTradePacketRes::SUCCESS_MASTER);
  EXPECT_EQ(coinsOf(kTobin), 1000);
  EXPECT_EQ(setTerms(mira, giving(sword, 500)), 0);
  EXPECT_EQ(agree({}), GroupTradePacketRes::SUCCESS_MASTER) << "as it is now";
}

/// They name the leader's things, and say who pays.
TEST_F(RoomTrades, endWithTheirLeader) {
  const int32 hats = countOf(kTobin, kHat);
  const auto terms = giving(find(kMira, kHat), 40);
  open(terms);
  EXPECT_NE(setTerms(tobin, terms), 0) << "only the leader sets them";
  // The lead passes in two ways. At first Mira hands it to Tobin and stays. Then Tobin, who leads
  // by now, steps out and comes back in behind her, and Mira walks out herself.
  for (const bool returns : {false, true}) {
    SCOPED_TRACE(returns);
    if (returns) {
      tobin.say(PI_GroupRemoveNew);
      tobin.hear();
      EXPECT_EQ(setTerms(mira, terms), 0);
      tobin.say(PI_GroupJoinNew, GroupJoin{told(mira).room.groupuuid});
      tobin.hear();
      mira.say(PI_GroupRemoveNew);
    } else {
      mira.say(PI_GroupAssignmentNew, AvatarUuidPacket{kTobin});
    }
    mira.hear();
    const auto now = told(tobin);
    // The first member is the leader. Had the terms stayed, Tobin would now be offering a hat from
    // Mira's bag and collecting the 40 coins himself.
    EXPECT_EQ(now.room.member[0].avataruuid, kTobin);
    EXPECT_EQ(now.trade.tradeCategory, GroupTradeSetting::TRADE_CATEGORY_NORMAL);
    EXPECT_TRUE(now.trade.rewardItemList.array.empty());
    mira.say(DesiredItemsClientPacket{room, {0}});
    for (auto* who : {&mira, &tobin}) who->say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
    EXPECT_FALSE(mira.heard<GroupTradeOtherFinalDecidePacketRes>());
  }
  EXPECT_EQ(coinsOf(kTobin), 1000);
  EXPECT_EQ(countOf(kTobin, kHat), hats);
}

TEST_F(RoomTrades, waitForWhoLosesTheLink) {
  willow->pass(1);
  open(giving(0, 50));
  told(mira), told(tobin);
  tobin.say(DesiredItemsClientPacket{room, {0}});
  tobin.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
  tobin.hear();
  leave(guest, kTobin);
  // Tobin left at second 1. After 59 seconds he still has his place, but what he agreed to doesn't
  // bind him while he is away.
  willow->pass(60);
  mira.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
  EXPECT_FALSE(mira.heard<GroupTradeOtherFinalDecidePacketRes>()) << "nobody pays while away";
  guest.emplace(*willow, kTobin);
  EXPECT_EQ(told(tobin).room.member.size(), 2u);
  // He has to agree afresh after coming back, while Mira's decision from the time of his absence
  // still stands. So it is his own that completes the trade, and he reads the member's result.
  tobin.say(DesiredItemsClientPacket{room, {0}});
  tobin.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
  EXPECT_EQ(tobin.result(PI_GroupTradeOtherFinal), GroupTradePacketRes::SUCCESS_MEMBER);
  leave(guest, kTobin);
  // He left at second 60, and by 240 his place has been given up.
  for (const int minute : {2, 3, 4}) willow->pass(minute * 60);
  EXPECT_EQ(told(mira).room.member.size(), 1u);
}

TEST_F(RoomTrades, takeNoAgreementUnderWayForNewTerms) {
  open(giving(0, 50));
  told(tobin);
  // Tobin has been shown the price of 50 and isn't told of the 900. Mira is, so what is missing
  // below is his consent to the new price.
  EXPECT_EQ(setTerms(mira, giving(0, 900)), 0);
  told(mira);
  mira.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
  mira.hear();
  tobin.say(DesiredItemsClientPacket{room, {0}});
  tobin.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});  // to the 50
  EXPECT_FALSE(tobin.heard<GroupTradeOtherFinalDecidePacketRes>());
  EXPECT_EQ(coinsOf(kTobin), 1000);
  EXPECT_EQ(agree({0}), GroupTradePacketRes::SUCCESS_MASTER) << "seen, and agreed to";
  EXPECT_EQ(coinsOf(kTobin), 100);
}

TEST_F(RoomTrades, areAgreedToWhateverTheRoomIsCalled) {
  open(giving(0, 50));
  told(tobin);
  tobin.say(DesiredItemsClientPacket{room, {0}});
  tobin.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
  tobin.hear();
  // This changes nothing but the title. Tobin isn't shown the room again, and still his agreement
  // counts, so what matters is whether the terms differ and not whether they were sent anew. He
  // pays 50 of his 1000 coins.
  mira.say(GroupNewSetting{{.category = 3, .title = "another", .maxnum = 2}, giving(0, 50)});
  mira.hear();
  told(mira);
  mira.say(PI_GroupTradeFinalDecide, GroupTradePacket{room});
  EXPECT_EQ(mira.result(PI_GroupTradeOtherFinal), GroupTradePacketRes::SUCCESS_MASTER);
  EXPECT_EQ(coinsOf(kTobin), 950);
}

// ---- Guilds

TEST_F(WorldRules, hasAGuildTakeInWhoAsksAfterAWhile) {
  willow->pass(1);
  Visitor tobin(*willow, kTobin);
  tobin.say(PI_RecruitUserApply, AvatarUuidPacket{kMira});
  EXPECT_EQ(tobin.result(PI_RecruitUserApply), 0);
  const auto isIn = [&](double time) {
    willow->pass(time);
    return bool(tobin.heard<MemberListPacket>());
  };
  // He asked at second 1. At 120, which is 119 seconds later, he is still waiting, and at 181,
  // after 180 seconds, he is in.
  for (const int second : {60, 120}) EXPECT_FALSE(isIn(second));
  EXPECT_TRUE(isIn(181));
}

TEST_F(WorldRules, hasAGuildTakeInWhoIsAway) {
  {
    // The inner braces end Tobin's link before the world begins anew, so Mira's acceptance has to
    // rest on what was kept of his application.
    Visitor tobin(*willow, kTobin);
    tobin.say(PI_RecruitUserApply, AvatarUuidPacket{kMira});
    EXPECT_EQ(tobin.result(PI_RecruitUserApply), 0);
  }
  beginAnew();  // where he hasn't been yet
  Visitor mira(*willow, kMira);
  mira.say(PI_RecruitGuildAcceptApply, AvatarUuidPacket{kTobin});
  EXPECT_EQ(mira.result(PI_RecruitGuildAcceptApply), 0);
  mira.say(PI_RequestCharaProfileAppend, AvatarUuidPacket{kTobin});
  EXPECT_TRUE(mira.heard<CharaProfileAppendPacket>());
}

TEST_F(WorldRules, keepsAGuildWhoseFounderIsDeleted) {
  Visitor tobin(*willow, kTobin);
  look(kTobin, [&](sample::Person& who) {
    sample::joinGuild(*willow, who, *sample::guildOf(*willow, kMira));
  });
  tobin.say(PI_AvatarDelete, PlayerUuidPacket{kMira});
  EXPECT_EQ(tobin.result(PI_AvatarDelete), 0);
  auto* guild = sample::guildOf(*willow, kTobin);
  ASSERT_TRUE(guild);
  EXPECT_EQ(
      std::ranges::count(guild->members, MemberPacket::FG_MASTER, &sample::Guild::Member::rank), 1);
  EXPECT_EQ(guild->find(kTobin)->rank, MemberPacket::FG_MASTER) << "villagers would lead nobody";
}

/// New characters can get the number of one that was deleted.
TEST_F(WorldRules, keepsAGuildApartFromThoseOfItsFoundersSuccessor) {
  constexpr int32 kLuka = 1003;
  std::optional<Visitor> luka(std::in_place, *willow, kLuka);
  luka->say(CreatePacket{"Foxes"});
  EXPECT_EQ(luka->result(PI_GuildCreate), 0);
  leave(luka, kLuka);
  look(kPip, [&](sample::Person& who) {
    sample::joinGuild(*willow, who, *sample::guildOf(*willow, kLuka));
  });
  Visitor tobin(*willow, kTobin);
  tobin.say(PI_AvatarDelete, PlayerUuidPacket{kLuka});
  // The new character may be given 1003, the number that Luka had. If guilds were told apart by
  // their founder's number, the Owls and the Foxes could then be taken for one, and disbanding the
  // Owls would leave Pip without a guild.
  tobin.say(CreateAvatarExtendPacket{"Nia",
                                     std::vector<int32>(size_t(CreateAvatarExtendPacket::CA_MAX))});
  tobin.say(CreatePacket{"Owls"});
  EXPECT_EQ(tobin.result(PI_GuildCreate), 0);
  tobin.say(PI_GuildDissolution);
  EXPECT_EQ(tobin.result(PI_GuildDissolution), 0);
  EXPECT_TRUE(sample::guildOf(*willow, kPip)) << "only the Owls were disbanded";
}

TEST_F(WorldRules, losesOnlyTheNewDevicesCharactersWhenAnAccountMoves) {
  using sample::Characters;
  Visitor pip(*willow, kPip, Characters::kSecondAccount), tobin(*willow, kTobin);
  pip.say(CreatePacket{"Foxes"});
  EXPECT_EQ(pip.result(PI_GuildCreate), 0);
  look(kTobin, [&](sample::Person& who) {
    sample::joinGuild(*willow, who, *sample::guildOf(*willow, kPip));
  });
  // Tobin's device has the moving account already, so the first round may lose nothing. Pip's
  // device then takes that account in place of its own, and Pip, who founded the guild, is gone
  // with the old one.
  for (auto* device : {&tobin, &pip}) {  // the first one has them already
    characters->moves["code"] = {};
    device->say(PI_MigrationComplete, MigrationPacket{.migration_code = {"code"}});
    EXPECT_EQ(device->result(PI_MigrationComplete), 0);
    EXPECT_TRUE(characters->find(kTobin));
  }
  EXPECT_FALSE(characters->find(kPip));
  EXPECT_TRUE(sample::guildOf(*willow, kTobin)) << "it goes on without him";
}

// ---- The guessing game

TEST_F(WorldRules, endsTheRoundOnceOnlyThoseWhoHaveChosenAreLeft) {
  using Choice = GuildHomeMiniGameChoiceRunaPacketRes;
  using Start = GuildHomeMiniGameInitialPreparationPacket;
  willow->pass(1);
  Visitor mira(*willow, kMira);
  std::optional<Visitor> tobin(std::in_place, *willow, kTobin);
  for (auto* who : {&mira, &*tobin}) who->say(JoinGuildHomeMiniGamePacket{}), who->hear();
  tobin->say(PI_GuildHomeMiniGameReady, PacketInt{1});
  tobin->hear();
  mira.say(Start{{Start::START}});
  mira.say(GuildHomeMiniGameChoiceRunaPacket{1, 2, 1});
  mira.hear();
  // By now Tobin alone hasn't chosen, and STAY tells Mira that the round is still open.
  willow->pass(12);  // the villagers choose, too
  EXPECT_EQ(mira.heard<Choice>()->result.result, Choice::STAY);
  // His leaving is what ends the round: the test doesn't move the clock again, and yet a second
  // result comes.
  leave(tobin, kTobin);
  const auto end = mira.heard<Choice>();
  ASSERT_TRUE(end);
  EXPECT_NE(end->result.result, Choice::STAY);
  EXPECT_NE(end->nextparent, kMira) << "the turn passes";
}

/// On a slow line they answer a question that the others have long left behind.
TEST_F(WorldRules, hasNobodyChangeWhoPlaysAGameThatHasBegun) {
  willow->pass(1);
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  for (auto* who : {&mira, &tobin}) who->say(JoinGuildHomeMiniGamePacket{}), who->hear();
  mira.say(GuildHomeMiniGameInitialPreparationPacket{
      {GuildHomeMiniGameInitialPreparationPacket::START}});
  mira.hear();
  // Both messages come after the start. The answer has to carry flag 0, because a late yes would
  // otherwise alter who plays in the middle of a round.
  tobin.say(PI_ResetGuildHomeMiniGame);
  tobin.say(PI_GuildHomeMiniGameReady, PacketInt{1});
  EXPECT_EQ(tobin.heard<GuildHomeMiniGameParticipantPacket>()->flag, 0);
  mira.say(GuildHomeMiniGameChoiceRunaPacket{1, 2, 1});
  const auto news = mira.hear();
  EXPECT_FALSE(std::ranges::count(news, PI_GuildHomeMiniGameReady, &Visitor::Heard::id));
  EXPECT_TRUE(std::ranges::count(news, PI_GuildHomeMiniGameRuna, &Visitor::Heard::id));
}

/// Who is gone shows no stones.
TEST_F(WorldRules, hasEverybodySeeARoundsEndBeforeOneWalksOut) {
  willow->pass(1);
  Visitor mira(*willow, kMira);
  mira.say(JoinGuildHomeMiniGamePacket{});
  mira.say(GuildHomeMiniGameInitialPreparationPacket{
      {GuildHomeMiniGameInitialPreparationPacket::START}});
  mira.say(GuildHomeMiniGameChoiceRunaPacket{1, 2, 1});
  mira.hear();
  const auto hears = [&](double time) {
    willow->pass(time);
    std::set<uint16> ids;
    for (const auto& one : mira.hear()) ids.insert(one.id);
    return std::pair(ids.contains(PI_GuildHomeMiniGameRuna),
                     ids.contains(PI_QuitGuildHomeMiniGame));
  };
  // By second 12 the stones are shown and nobody quits. Nothing follows up to 20, which leaves at
  // least 8 seconds to look at them. By 23 one player has quit and new stones are out.
  EXPECT_EQ(hears(12), std::pair(true, false));
  EXPECT_EQ(hears(20), std::pair(false, false));
  EXPECT_EQ(hears(23), std::pair(true, true));
}

/// Ada would never let the game begin.
TEST_F(WorldRules, hasAPlayerLeadTheGameWhenItsLeaderIsGone) {
  using Leader = ChangeGuildHomeMiniGameLeaderPacket;
  willow->pass(1);
  std::optional<Visitor> mira(std::in_place, *willow, kMira);
  Visitor tobin(*willow, kTobin);
  for (auto* who : {&*mira, &tobin}) who->say(JoinGuildHomeMiniGamePacket{}), who->hear();
  leave(mira, kMira);
  EXPECT_EQ(tobin.heard<Leader>()->leaderuuid, kTobin);
  // Tobin hasn't said that he is ready, so starting the game as its leader has to count him in.
  tobin.say(GuildHomeMiniGameInitialPreparationPacket{
      {GuildHomeMiniGameInitialPreparationPacket::START}});
  tobin.say(PI_GuildHomeMiniGameParent);
  EXPECT_TRUE(std::ranges::count(tobin.heard<GuildHomeMiniGameParentPacketRes>()->list, kTobin))
      << "and play, whether he said so or not";
}

TEST_F(WorldRules, tellsWhoHasBeenAwayHowTheLotteryEnded) {
  Visitor mira(*willow, kMira);
  std::optional<Visitor> tobin(std::in_place, *willow, kTobin);
  mira.say(BeginPartyLotteryPacket{});
  mira.hear();
  tobin->say(PI_EnterPartyLottery, PacketInt{kMira});
  EXPECT_EQ(tobin->heard<EnterPartyLotteryPacketResultPacket>()->result, 0);
  leave(tobin, kTobin);
  mira.say(PI_EndPartyLottery);
  mira.hear();
  // He comes back twice. The first greeting brings the result that he missed and the second
  // doesn't, so the notice is used up by being delivered.
  for (const int times : {1, 0}) {
    tobin.emplace(*willow, kTobin);
    EXPECT_EQ(std::ranges::count(tobin->greeting, PI_PartyLotteryNoticeResult, &Visitor::Heard::id),
              times);
    leave(tobin, kTobin);
  }
}

// ---- Who comes and goes

TEST_F(WorldRules, showsNobodySittingWhoHasJustCome) {
  willow->pass(1);
  Visitor mira(*willow, kMira);
  std::optional<Visitor> tobin(std::in_place, *willow, kTobin);
  const auto enter = [](Visitor& who) { who.say(ChangeAreaPacket{400, 80 * 256, 25 * 256}); };
  const auto sits = [&] {
    willow->pass(willow->time() + 1);
    const auto near = mira.heard<PacketUuidPositionArray>(PI_AroundPlayerPos);
    const auto his = std::ranges::find(near->array, kTobin, &PacketUuidPosition::uuid);
    // This check doesn't stop the lambda when Tobin is missing from the list, so the return looks
    // again before it reads through the iterator.
    EXPECT_NE(his, near->array.end());
    return his != near->array.end() && his->conditionex & PacketUuidPosition::Sit;
  };
  enter(mira), enter(*tobin);
  tobin->say(PlayerContinuousEmotionPacket{PlayerContinuousEmotionPacket::ST_SIT});
  tobin->hear();
  EXPECT_TRUE(sits());
  leave(tobin, kTobin);
  // He comes back under the same number. If his posture were kept with it, Mira would see him
  // sitting though he has just walked in.
  tobin.emplace(*willow, kTobin);
  enter(*tobin);
  tobin->hear();
  EXPECT_FALSE(sits());
}

TEST_F(WorldRules, letsEachAcceptTheOthersInvitation) {
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  mira.say(PI_PartyInvite, PlayerUuidPacket{kTobin});
  tobin.say(PI_PartyInvite, PlayerUuidPacket{kMira});
  mira.hear(), tobin.hear();
  mira.say(PI_PartyJoin, PartyLeaderPacket{kTobin});
  EXPECT_EQ(mira.result(PI_PartyJoin), 0);
  // Mira has joined Tobin's party by now, so they are together when he accepts. His yes must still
  // get a 0 and not a refusal.
  tobin.say(PI_PartyJoin, PartyLeaderPacket{kMira});
  EXPECT_EQ(tobin.result(PI_PartyJoin), 0);
}

TEST_F(WorldRules, tellsWhoIsPutOut) {
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  mira.say(PI_PartyInvite, PlayerUuidPacket{kTobin});
  mira.say(PI_GuildInviteNew, AvatarUuidPacket{kTobin});
  mira.hear();
  tobin.say(PI_PartyJoin, PartyLeaderPacket{kMira});
  tobin.say(PI_GuildJoin, AvatarUuidPacket{kMira});
  tobin.hear();
  // Party and guild follow the same rule: a message to read has to reach Tobin, and the notice
  // that his party has ended must not.
  for (const auto id : {PI_PartyKick, PI_GuildKick}) {
    mira.say(id, AvatarUuidPacket{kTobin});
    EXPECT_EQ(mira.result(id), 0);
    bool isTold = false, hasEnded = false;
    for (const auto& one : tobin.hear()) {
      isTold |= one.id == PI_MesScript;
      hasEnded |= one.id == PI_PartyCleanMember;
    }
    EXPECT_TRUE(isTold) << nameOf(id);
    EXPECT_FALSE(hasEnded) << "that is for those who are left alone";
  }
}

}  // namespace
}  // namespace morva
