// The sample world keeps what it has, and its rules, whatever its players send.
#include "tests/net/world_rules.h"

#include <fstream>

#include "net/packets/account.h"
#include "net/packets/area.h"
#include "net/packets/bag.h"
#include "net/packets/billing.h"
#include "net/packets/chat.h"
#include "net/packets/faith.h"
#include "net/packets/friend.h"
#include "net/packets/growth.h"
#include "net/packets/guild.h"
#include "net/packets/guild_storage.h"
#include "net/packets/house.h"
#include "net/packets/island.h"
#include "net/packets/mail.h"
#include "net/packets/monster.h"
#include "net/packets/party.h"
#include "net/packets/pet.h"
#include "net/packets/position.h"
#include "net/packets/production.h"
#include "net/packets/recruit.h"
#include "net/packets/relic.h"
#include "net/packets/script.h"
#include "net/packets/skill.h"
#include "net/packets/stall.h"
#include "net/packets/status.h"
#include "net/packets/trade.h"
#include "net/packets/zuridodur.h"
#include "sampleworld/scripts/quests.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/friends.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/missions.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/resurrection.h"
#include "sampleworld/world/stalls.h"
#include "sampleworld/world/status.h"
#include "sampleworld/world/trades.h"
#include "state/exp_table.h"

namespace morva {
namespace {

// ---- What is kept

TEST_F(WorldRules, keepsHoweverMuchThereIs) {
  constexpr size_t kMails = 110;
  std::string text;
  for (int i = 0; i < 112; ++i) text += "あ";
  {
    Visitor mira(*willow, kMira);
    for (size_t i = 0; i < kMails; ++i)
      mira.say(WritePacket{.targetavataruuid = kTobin, .title = "again", .body = text});
    mira.hear();
  }
  beginAnew();
  Visitor tobin(*willow, kTobin);
  tobin.say(PI_MailTitleList);
  const auto mails = tobin.heard<TitleArrayPacket>();
  ASSERT_TRUE(mails);
  EXPECT_EQ(std::ranges::count(mails->array, "again", &TitlePacket::title), kMails);
}

TEST_F(WorldRules, keepsWhatCanBeReadOfADamagedFile) {
  look(kMira, [](sample::Person& mira) { return mira.part<sample::Purse>().coins = 77; });
  willow.reset();  // saves
  std::string bytes;
  {
    std::ifstream in(file, std::ios::binary);
    bytes.assign(std::istreambuf_iterator<char>(in), {});
  }
  const std::string name = "belongings";
  const auto at = bytes.find(name) + name.size();  // the piece's length
  bytes[at + 2 + 3] = '\x7F';                      // more things than there are bytes
  std::ofstream(file, std::ios::binary) << bytes;
  characters.emplace(file);
  EXPECT_EQ(coinsOf(kMira), 77);
  EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged"));
}

// ---- Who comes in

TEST_F(WorldRules, letsOneDeviceAtATimePlayACharacter) {
  std::optional<Visitor> phone{std::in_place, *willow, kMira};
  EXPECT_EQ(phone->welcome, LoginRequestPacketRes::LOGIN_OK);
  EXPECT_EQ(Visitor(*willow, kMira).welcome, LoginRequestPacketRes::DOUBLELOGIN);
  EXPECT_FALSE(phone->isCutOff());
  EXPECT_EQ(Visitor(*willow, kPip).welcome, LoginRequestPacketRes::LOGIN_NG) << "another's";
  phone.reset();
  EXPECT_EQ(Visitor(*willow, kMira).welcome, LoginRequestPacketRes::LOGIN_OK);
}

// ---- Invitations

TEST_F(WorldRules, writesALetterToWhoeverAnswersLater) {
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  mira.say(PI_FriendInvite, PlayerUuidPacket{kTobin});
  EXPECT_EQ(mira.result(PI_FriendInvite), 0);
  tobin.say(PI_FriendLaterJoin, PlayerUuidPacket{kMira});
  EXPECT_EQ(tobin.result(PI_FriendLaterJoin), 0);
  EXPECT_FALSE(mira.heard<PlayerUuidPacket>(PI_FriendAbstention)) << "nothing is decided yet";

  tobin.say(PI_MailTitleList);
  const auto mails = tobin.heard<TitleArrayPacket>()->array;
  const auto letter = std::ranges::find(mails, kMira, &TitlePacket::fromavataruuid);
  ASSERT_NE(letter, mails.end());
  constexpr int8 kFriend = 4, kAnswer = 8;
  EXPECT_EQ(letter->type, kFriend);
  tobin.say(PI_MailAssent, PrimalKeyPacket{kMira, letter->sendtime});
  EXPECT_EQ(tobin.result(PI_MailAssent), 0);
  EXPECT_TRUE(mira.heard<AvatarDataPacket>(PI_FriendAddMember));
  mira.say(PI_MailTitleList);
  EXPECT_EQ(mira.heard<TitleArrayPacket>()->array[0].type, kAnswer);
}

TEST_F(WorldRules, letsNobodyThroughWhoIsBlocked) {
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  tobin.say(PI_BlackListAdd, AvatarUuidPacket{kMira});
  tobin.hear();
  mira.say(PI_FriendInvite, PlayerUuidPacket{kTobin});
  EXPECT_EQ(mira.result(PI_FriendInvite), FriendInvitePacketRes::ERR_BLACKLIST);
  mira.say(PI_PartyInvite, PlayerUuidPacket{kTobin});
  EXPECT_EQ(mira.result(PI_PartyInvite), PartyError::BLACKLIST);
  mira.say(PI_GuildInviteNew, AvatarUuidPacket{kTobin});
  EXPECT_EQ(mira.result(PI_GuildInvite), GuildError::ERR_BlackList);
  mira.say(PI_TradeInvite, PlayerUuidPacket{kTobin});
  EXPECT_EQ(mira.result(PI_TradeInvite), TradeInvitePacketRes::ERR_BLACKLIST);
  mira.say(WritePacket{.targetavataruuid = kTobin, .title = "please"});
  EXPECT_NE(mira.result(PI_MailWrite), 0);
  const auto heard = tobin.hear();
  EXPECT_TRUE(std::ranges::all_of(heard, [](const auto& one) {
    return one.id == PI_AroundPlayerPos || one.id == PI_PlayerFigure;
  }));
}

TEST_F(WorldRules, takesACrossingInvitationToTradeForAYes) {
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  mira.say(PI_TradeInvite, PlayerUuidPacket{kTobin});
  mira.hear();
  tobin.say(PI_TradeInvite, PlayerUuidPacket{kMira});
  EXPECT_EQ(tobin.result(PI_TradeInvite), 0);
  EXPECT_TRUE(mira.heard<TradeItemListPacket>(PI_TradeOtherList));
}

TEST_F(WorldRules, letsWhoHasTooMuchGiveThingsAway) {
  using sample::Swapped;
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  const int32 hat = give(kTobin, {.id = kHat});
  const TradeItemListPacket things{.itemArray = {{{.id = kHat, .uuid = hat}}}};
  std::lock_guard lock(characters->turn);
  auto &giver = *characters->find(kTobin), &taker = *characters->find(kMira);
  giver.part<sample::Bag>().size = taker.part<sample::Bag>().size = 1;
  EXPECT_EQ(sample::swap(giver, things, taker, {}), Swapped::BagFull);
  taker.part<sample::Bag>().size = 200;
  EXPECT_EQ(sample::swap(giver, things, taker, {}), Swapped::Yes);
}

// ---- Guilds

TEST_F(WorldRules, knowsTheGuildsOfAllAccounts) {
  Visitor pip(*willow, kPip, sample::Characters::kSecondAccount);
  pip.say(CreatePacket{"Foxes"});
  EXPECT_EQ(pip.result(PI_GuildCreate), 0);
  pip.say(CreatePacket{"Foxes"});
  EXPECT_EQ(pip.result(PI_GuildCreate), GuildError::ERR_Member);
}

TEST_F(WorldRules, findsAGuildWhicheverBlankItsNameHas) {
  Visitor mira(*willow, kMira);
  for (const char* name : {"Sea foam", "Sea\u00A0foam"})
    for (const char* typed : {"Sea foam", "Sea\u00A0foam"})
      for (const bool isWhole : {false, true}) {
        willow->change([=](sample::GameServer& world) {
          sample::guildOf(*world.find(kMira))->about.guildname = name;
        });
        mira.say(RecruitSearchGuildAppendPacket{.activeTimeCode = -1,
                                                .playPolicyCode = -1,
                                                .guildLevelMin = 1,
                                                .guildLevelMax = 100,
                                                .guildName = guildNamePattern(typed, isWhole)});
        const auto found =
            mira.heard<Compressed<RecruitSearchGuildItem>>(PI_RecruitSearchGuildAppend);
        ASSERT_TRUE(found && found->size() == 1) << name << " as " << typed;
        EXPECT_EQ(found->front().guildname, name);
      }
}

/// By what the guild link gives, from level 20 on.
TEST_F(WorldRules, strengthensWhoIsInAHighGuild) {
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  const auto strength = [&] {
    const auto told = tobin.heard<PowerUpPacketRes>(PI_PowerUp);
    return told ? std::ranges::count(told->array, int32(Bonus::bStr), &PowerUpUnit::index) : -1;
  };
  mira.say(PI_GuildInviteNew, AvatarUuidPacket{kTobin});
  mira.hear();
  tobin.say(PI_GuildJoin, AvatarUuidPacket{kMira});
  EXPECT_EQ(strength(), 1);
  mira.say(PI_GuildDissolution);
  mira.hear();
  EXPECT_EQ(strength(), 0);
}

TEST_F(WorldRules, opensAGuildsStorageAgainOnceItsUserIsOut) {
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  mira.say(PI_GuildInviteNew, AvatarUuidPacket{kTobin});
  mira.hear();
  tobin.say(PI_GuildJoin, AvatarUuidPacket{kMira});
  tobin.say(PI_GuildStrageList);
  EXPECT_EQ(tobin.heard<StorageListPacket>()->type, StorageListPacket::SUCCESS);
  mira.say(PI_GuildStrageList);
  EXPECT_EQ(mira.heard<StorageListPacket>()->type, StorageListPacket::OPEN_ALREADY);
  mira.say(PI_GuildKick, AvatarUuidPacket{kTobin});
  mira.say(PI_GuildStrageList);
  EXPECT_EQ(mira.heard<StorageListPacket>()->type, StorageListPacket::SUCCESS);
}

TEST_F(WorldRules, keepsTheBookOfAHairstyleThatSomebodyHas) {
  constexpr int32 kBook = 8301;
  const int32 book = give(kTobin, {.id = kBook, .slotnum = 2, .flag = ItemPacket::STACKABLE});
  Visitor tobin(*willow, kTobin);
  for (const int16 style : {1, 2}) {
    look(kTobin, [=](sample::Person& who) { return who.figure.hairType = style; });
    const int32 before = countOf(kTobin, kBook);
    tobin.say(PI_ItemUse, ItemUuidPacket{book});
    const bool isUsed = tobin.result(PI_ItemUse) == 0;
    EXPECT_EQ(isUsed, style == 1);
    EXPECT_EQ(countOf(kTobin, kBook), before - isUsed);
  }
}

TEST_F(WorldRules, keepsAPotionThatWouldHealNothing) {
  constexpr int32 kPotion = 9001;
  Visitor tobin(*willow, kTobin);
  for (const uint8 hp : {255, 254}) {
    look(kTobin, [=](sample::Person& who) { return who.hp = hp; });
    const int32 before = countOf(kTobin, kPotion);
    tobin.say(PI_ItemUse, ItemUuidPacket{find(kTobin, kPotion)});
    const bool isUsed = tobin.result(PI_ItemUse) == 0;
    EXPECT_EQ(isUsed, hp < 255);
    EXPECT_EQ(countOf(kTobin, kPotion), before - isUsed);
  }
}

/// The rest of what they are made of stays.
TEST_F(WorldRules, makesNoMoreBowsThanFindRoom) {
  constexpr int32 kBow = 5001, kBranch = 13, kRecipe = 4, kPlaces = 2, kEach = 5;
  Visitor tobin(*willow, kTobin);
  const int32 branches = give(kTobin, sample::newItem(kBranch, 4 * kEach));
  look(kTobin, [](sample::Person& who) {
    who.part<sample::Crafts>().values.fill(sample::Crafts::kHighest * 100);
    auto& bag = who.part<sample::Bag>();
    return bag.size += kPlaces - bag.placesLeft();
  });
  const int32 before = countOf(kTobin, kBow);
  tobin.say(PI_Production2,
            ProductionPacket{.RecipeIndex = kRecipe, .ProductionNum = 4, .ItemUuid = {branches}});
  const auto answer = tobin.heard<ProductionWithSlotStarPacketRes>()->productionRes;
  EXPECT_EQ(answer.ProductionNum, kPlaces);
  EXPECT_EQ(countOf(kTobin, kBow), before + answer.SuccessNum);
  EXPECT_EQ(countOf(kTobin, kBranch), 2 * kEach);
}

// ---- Things on their way

TEST_F(WorldRules, sendsEquipmentByMailAsItIs) {
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  for (const int16 slots : {0, 2}) {
    const int32 sword = give(kMira, {.id = kSword, .slotnum = slots, .star = 5});
    mira.say(WritePacket{
        .targetavataruuid = kTobin, .title = "yours", .type = 1, .subData = sword, .itemnum = 1});
    EXPECT_EQ(mira.result(PI_MailWrite), 0);
    tobin.say(PI_MailTitleList);
    const auto letter = tobin.heard<TitleArrayPacket>()->array[0];
    tobin.say(PI_MailAssent, PrimalKeyPacket{kMira, letter.sendtime});
    EXPECT_EQ(tobin.result(PI_MailAssent), 0);
    const auto got =
        look(kTobin, [](sample::Person& who) { return who.part<sample::Bag>().items.back(); });
    EXPECT_EQ(got.star, 5);
    EXPECT_EQ(got.slotnum, slots);
  }
}

TEST_F(WorldRules, sellsAtThePriceThatWasShown) {
  look(kMira, [](sample::Person& mira) {
    mira.part<sample::Stall>().goods = {{100, {.id = kHat, .uuid = 1}, 20}};
    return 0;
  });
  Visitor tobin(*willow, kTobin);
  const auto buy = [&] {
    tobin.say(PI_VendorItemBuy, BuyPacket{kMira, 0, 100, 1});
    return tobin.result(PI_VendorItemBuy);
  };
  tobin.say(PI_VendorOtherShelfList, CustomerUuidPacket{kMira});
  tobin.hear();
  look(kMira,
       [](auto& mira) { return mira.template part<sample::Stall>().goods[0].unitprice = 500; });
  constexpr int kChanged = 4;
  EXPECT_EQ(buy(), kChanged);
  EXPECT_EQ(coinsOf(kTobin), 1000);
  tobin.say(PI_VendorOtherShelfList, CustomerUuidPacket{kMira});
  tobin.hear();
  EXPECT_EQ(buy(), 0);
  EXPECT_EQ(coinsOf(kTobin), 500);
}

/// Another sword takes its place while the purchase is under way.
TEST_F(WorldRules, sellsFromAfarWhatWasShown) {
  constexpr int32 kSpark = 8101, kPrice = 20, kFee = 10'000;
  const ItemPacket shown{.id = kSword, .slot = {kSpark}, .slotnum = 1, .uuid = 1};
  look(kMira, [&](sample::Person& mira) {
    mira.part<sample::Stall>().goods = {{100, {.id = kSword, .slotnum = 1, .uuid = 2}, kPrice}};
    return 0;
  });
  Visitor tobin(*willow, kTobin);
  look(kTobin, [](sample::Person& who) { return who.part<sample::Purse>().coins = 50'000; });
  const auto buy = [&] {
    tobin.say(VendorItemBuyRemotePacket{{kMira, 0, 100, 1}, kPrice, shown});
    return tobin.result(PI_VendorItemBuyRemote);
  };
  EXPECT_NE(buy(), 0);
  look(kMira, [&](sample::Person& mira) {
    mira.part<sample::Stall>().goods[0].item = shown;
    return 0;
  });
  EXPECT_EQ(buy(), 0);
  EXPECT_EQ(coinsOf(kTobin), 50'000 - kPrice - kFee);
}

// ---- Fights

TEST_F(WorldRules, letsAPartyFightTogetherAndNobodyElse) {
  constexpr int32 kMeadow = 260;
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  Visitor pip(*willow, kPip, sample::Characters::kSecondAccount);
  mira.say(PI_PartyInvite, PlayerUuidPacket{kTobin});
  mira.hear();
  tobin.say(PI_PartyJoin, PartyLeaderPacket{kMira});
  for (auto* who : {&mira, &tobin, &pip}) who->say(ChangeAreaPacket{kMeadow, 59 * 256, 130 * 256});
  const int32 foe = tobin.heard<MonsterArrayPacket>()->array.at(0).uuid;
  mira.hear(), pip.hear();

  tobin.say(MonsterToAttackPacket{foe, 1});
  tobin.hear();
  const auto claimed = mira.heard<MonsterRegrowthPacketRes>();
  ASSERT_TRUE(claimed);
  EXPECT_EQ(claimed->monopoly, kMira) << "clients know a party by its leader";
  const MonsterToAttackPacket blow{claimed->newmonsteruuid, 1};
  pip.hear();
  pip.say(blow);
  EXPECT_FALSE(pip.heard<MonsterToAttackResult>()) << "it is theirs";
  for (int blows = 0; blows < 20; ++blows) mira.say(blow);
  EXPECT_TRUE(mira.heard<ExpChangePacketRes>());
  EXPECT_TRUE(tobin.heard<ExpChangePacketRes>()) << "who fought along";
  EXPECT_FALSE(pip.heard<ExpChangePacketRes>());
}

TEST_F(WorldRules, raisesLevelsWithAllThatComesOfThem) {
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  mira.say(PI_PartyInvite, PlayerUuidPacket{kTobin});
  mira.hear();
  tobin.say(PI_PartyJoin, PartyLeaderPacket{kMira});
  tobin.hear(), mira.hear();
  constexpr int32 kRest = 5;
  willow->tell("Tobin", [](sample::Person& who) {
    who.hp = 10;
    sample::gainExperience(who, getNextExp(7) + getNextExp(8) + kRest);
  });
  const auto known = mira.heard<AvatarDataPacket>(PI_PartyAddMember);
  ASSERT_TRUE(known);
  EXPECT_EQ(known->level, 9);
  tobin.say(PI_StatusList);
  const auto status = tobin.heard<AvatarStatus>();
  ASSERT_TRUE(status);
  EXPECT_EQ(status->bLevel, 9);
  EXPECT_EQ(status->bExperience, kRest);
  EXPECT_EQ(status->bHP, status->maxHP);
  EXPECT_GT(status->bHP, 10);
}

TEST_F(WorldRules, strikesWithWhatIsWorn) {
  const auto attack = [&] { return look(kTobin, sample::attackOf); };
  Visitor(*willow, kTobin);  // finds his things
  const int32 before = attack();
  look(kTobin, [](sample::Person& who) {
    constexpr int32 kSpark = 8101;
    auto& bag = who.part<sample::Bag>();
    auto& sword = *bag.find(bag.worn.itemuuid[EquipChangePacket::EQ_WEAPON]);
    sword.slot[0] = kSpark;
    return sword.attack = int16(sword.attack + 10);
  });
  EXPECT_EQ(attack(), before + 10 + 8);
  Visitor tobin(*willow, kTobin);
  tobin.say(PI_PowerUp);
  const auto told = tobin.heard<PowerUpPacketRes>(PI_PowerUp);
  ASSERT_TRUE(told && told->array.size() == 1);
  EXPECT_EQ(told->array[0].value, 8) << "of the sword itself the client knows";
}

/// By each crystal, and by the panels of its own colour that it covers.
TEST_F(WorldRules, strengthensWhoLaysCrystalsOnTheGlass) {
  constexpr int32 kSpark = 8061;
  constexpr int16 kBar = 1, kRed = 0, kWarrior = 1;
  const int32 sealed = give(kTobin, {.id = kSpark, .slotnum = 1, .flag = ItemPacket::STACKABLE});
  Visitor tobin(*willow, kTobin);
  tobin.say(PI_ItemUse, ItemUuidPacket{sealed});
  tobin.hear();
  const auto attack = [&] { return look(kTobin, sample::attackOf); };
  const auto told = [&] {
    const auto bonuses = tobin.heard<PowerUpPacketRes>(PI_PowerUp);
    if (!bonuses) return -1;
    const auto found = std::ranges::find(bonuses->array, int32(Bonus::bAtk), &PowerUpUnit::index);
    return found == bonuses->array.end() ? 0 : found->value;
  };
  const int32 before = attack();
  const RelicCrystalSettingItemPacket flat{kSpark, kBar, kRed, 6, 7, 0};
  tobin.say(PI_RelicCrystalSet, flat);
  EXPECT_EQ(told(), 3 + 2);
  EXPECT_EQ(attack(), before + 5);
  tobin.say(RelicCrystalMovePacket{flat, 7, 6, 1});
  EXPECT_EQ(told(), 3 + 1) << "upright it covers one red panel";
  look(kTobin, [](auto& who) { return who.template part<sample::Occupation>().job = kWarrior; });
  EXPECT_EQ(attack(), before + 3 + 2) << "warriors have another glass";
  tobin.say(PI_RelicCrystaAllPickup);
  EXPECT_EQ(told(), 0);
  EXPECT_EQ(attack(), before);
}

/// For blows, skills and spells.
TEST_F(WorldRules, strengthensWhoOpensATreasureForAMinute) {
  constexpr int32 kMeadow = 260, kEach = 5;
  willow->pass(1);
  Visitor tobin(*willow, kTobin);
  tobin.say(ChangeAreaPacket{kMeadow, 59 * 256, 130 * 256});
  tobin.hear();
  const auto strength = [&] {
    return std::pair(look(kTobin, sample::attackOf), look(kTobin, sample::magicOf));
  };
  const auto before = strength();
  willow->change([](sample::GameServer& world) {
    int32 defeated = 0;
    for (auto& monster : sample::monstersOf(world))
      if (monster.kind == sample::Kind::Mushroom && defeated++ < kEach) {
        sample::claim(*world.find(kTobin), monster);
        sample::wound(*world.find(kTobin), monster, 10'000);
      }
  });
  tobin.say(PI_MonsterTreasureGet);
  EXPECT_TRUE(tobin.heard<PowerUpPacketRes>(PI_PowerUp)) << "the status shows it";
  const auto [attack, magic] = strength();
  EXPECT_GT(attack, before.first);
  EXPECT_GT(magic, before.second);
  willow->pass(willow->time() + 61);
  EXPECT_EQ(strength(), before);
}

TEST_F(WorldRules, letsNewcomersUseTheirFirstSkillsAllThroughAFight) {
  constexpr int16 kSlash = 7366, kLittleHeal = 5001;
  Visitor pip(*willow, kPip, sample::Characters::kSecondAccount);
  const auto uses = [&](int16 skill) {
    pip.say(PI_SkillUse, SkillUsePacket{skill, SkillUsePacket::TK_Player, 1, kPip});
    return pip.result(PI_SkillUse) == SkillUsePacketRes::SKILL_SUCCESS;
  };
  const double begin = willow->time();
  for (int second = 0; second < 60; ++second) {
    willow->pass(begin + second);
    if (second % 4 == 0) EXPECT_TRUE(uses(kSlash)) << second;
    if (second % 30 == 15) EXPECT_TRUE(uses(kLittleHeal)) << second;
  }
}

/// A 255th of hers is several MP.
TEST_F(WorldRules, takesAboutWhatASkillCostsFromTheStrongest) {
  Visitor mira(*willow, kMira);
  for (const auto& [skill, cost] : {std::pair<int16, int32>{7416, 1}, {7366, 6}, {1001, 48}}) {
    const int32 before = look(kMira, sample::mpOf);
    mira.say(PI_SkillUse, SkillUsePacket{skill, SkillUsePacket::TK_Player, 1, kMira});
    mira.hear();
    const int32 taken = before - look(kMira, sample::mpOf);
    EXPECT_GT(taken, 0) << skill;
    EXPECT_NEAR(taken, cost, 5) << skill;
  }
}

TEST_F(WorldRules, bringsMoreByFightsToWhoHasLearnedIt) {
  constexpr int32 kMeadow = 260;
  willow->pass(1);
  Visitor mira(*willow, kMira);
  mira.say(ChangeAreaPacket{kMeadow, 59 * 256, 130 * 256});
  mira.hear();
  const auto defeat = [&](sample::Kind kind) {
    willow->change([=](sample::GameServer& world) {
      for (auto& monster : sample::monstersOf(world)) {
        if (monster.area != kMeadow || monster.kind != kind) continue;
        monster.backAt = 0, monster.hp = 1, monster.claimedBy = kMira;
        return sample::wound(*world.find(kMira), monster, 1);
      }
    });
  };
  const auto learn = [&](GuildSkillPacket skills) {
    mira.say(PI_GuildSkillUp, skills);
    return mira.result(PI_GuildSkillUp);
  };
  const auto experience = [&] {
    defeat(sample::Kind::Pebble);
    const auto gained = mira.heard<ExpChangePacketRes>();
    return gained ? gained->addexp : 0;
  };
  const auto defeatsForATreasure = [&] {
    for (int32 count = 1; count < 10; ++count) {
      defeat(sample::Kind::Mushroom);
      if (mira.heard<MonsterTreasureDropPacketRes>()) return count;
    }
    return 0;
  };
  EXPECT_EQ(learn({}), 0);
  EXPECT_EQ(experience(), 10);
  defeatsForATreasure();
  EXPECT_EQ(defeatsForATreasure(), 5);
  EXPECT_EQ(learn({.tactice = 5}), 0);
  EXPECT_EQ(experience(), 15);
  mira.say(PI_ExtraStatusAllocation, ExtraStatus{{{ExtraStatus::EXPUP, 20}}});
  EXPECT_EQ(mira.result(PI_ExtraStatusAllocation), 0);
  EXPECT_EQ(experience(), 18);
  EXPECT_EQ(learn({.gathering = 10}), 0);
  EXPECT_EQ(defeatsForATreasure(), 2);
  EXPECT_EQ(learn({.tactice = 11}), GuildError::ERR_SkillPoint) << "there is no such level";
}

TEST_F(WorldRules, offeringsDeepenTheFaithThatGivesStrength) {
  constexpr int8 kFire = 1;
  constexpr int32 kCandle = 8313;
  give(kMira, {.id = kCandle, .slotnum = 3, .flag = ItemPacket::STACKABLE});
  Visitor mira(*willow, kMira);
  const auto offer = [&] {
    mira.say(PI_ItemUse, ItemUuidPacket{find(kMira, kCandle)});
    mira.hear();
  };
  offer();
  EXPECT_EQ(countOf(kMira, kCandle), 3) << "she serves no god yet";
  mira.say(FaithChangePacket{kFire});
  const auto told = mira.heard<PowerUpPacketRes>(PI_PowerUp);
  ASSERT_TRUE(told);
  EXPECT_TRUE(std::ranges::count(told->array, int32(Bonus::bAtkRate), &PowerUpUnit::index));
  offer(), offer();
  EXPECT_EQ(countOf(kMira, kCandle), 1);
  EXPECT_EQ(look(kMira, sample::faithLevel), 13);
}

// ---- Places

TEST_F(WorldRules, hasMonstersWhereverItIsWild) {
  willow->pass(1);
  Visitor tobin(*willow, kTobin);
  const struct {
    int32 area, x, z;
  } kWilds[] = {{260, 59, 130}, {300, 58, 110}, {500, 7, 43}, {505, 88, 7}};
  for (const auto& [area, x, z] : kWilds) {
    tobin.say(ChangeAreaPacket{area, x * 256, z * 256});
    const auto near = tobin.heard<MonsterArrayPacket>();
    ASSERT_TRUE(near && !near->array.empty()) << area;
    EXPECT_EQ(near->array[0].species / 100, area) << "clients look for them there";
  }
}

/// Whoever is there may know an old one.
TEST_F(WorldRules, showsTheStatusOfWhoArrivesAlsoWithoutAny) {
  constexpr int32 kMeadow = 260, kVillage = 400;
  constexpr int16 kWantsFriends = 2;
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  const auto go = [&](Visitor& who, int32 area) {
    who.say(ChangeAreaPacket{area, 50 * 256, 140 * 256});
    who.say(PI_VicinagePlayerOnlineStatus);
    who.hear();
  };
  go(tobin, kMeadow);
  for (const int16 status : {kWantsFriends, int16()}) {
    go(mira, kVillage);
    mira.say(PI_UpdatePlayerOnlineStatus, PlayerOnlineStatusPacket{kMira, status});
    mira.hear(), tobin.hear();
    go(mira, kMeadow);
    const auto seen = tobin.heard<PlayerOnlineStatusPacket>(PI_UpdatePlayerOnlineStatus);
    ASSERT_TRUE(seen) << status;
    EXPECT_EQ(seen->avatarUuid, kMira);
    EXPECT_EQ(seen->online_status, status);
  }
}

TEST_F(WorldRules, takesTheFallenToTheirLastTown) {
  Visitor tobin(*willow, kTobin);
  for (const int32 town : {400, 260})
    for (const bool hasFallen : {true, false}) {
      SCOPED_TRACE(fmt::format("{} {}", town, hasFallen));
      for (const int32 area : {town, 300}) tobin.say(ChangeAreaPacket{area, 50 * 256, 140 * 256});
      tobin.hear();
      willow->tell("Tobin", [=](auto& who) { sample::setHp(who, hasFallen ? 0 : 100); });
      tobin.say(PI_Respawn);
      const auto way = tobin.heard<SetPositionPacketRes>(PI_SetPosition);
      EXPECT_EQ(way ? way->area : 0, hasFallen ? town : 0) << "who has risen stays";
    }
}

TEST_F(WorldRules, givesEachPartyAnAreaOfItsOwn) {
  constexpr int32 kMeadow = 260, kOwnArea = 700000, kWayOut = 700001;
  willow->pass(1);
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  const auto go = [&](Visitor& who, int32 area) {
    who.hear();
    who.say(ChangePartyOnlyAreaPacket{area});
    bool hasMonsters = false;
    std::vector<int32> near;
    for (const auto& [id, payload] : who.hear()) {
      if (id == PI_AroundMonsterPos)
        hasMonsters = !Wire<MonsterArrayPacket>::read(payload).array.empty();
      if (id == PI_AroundPlayerPos)
        for (const auto& one : Wire<PacketUuidPositionArray>::read(payload).array)
          near.push_back(one.uuid);
    }
    EXPECT_TRUE(hasMonsters) << area;
    return near;
  };
  for (auto* who : {&mira, &tobin}) {
    who->say(ChangeAreaPacket{kMeadow, 59 * 256, 130 * 256});
    who->say(PI_CreatePartyOnlyArea, PartyOnlyAreaIDPacket{kMeadow});
    EXPECT_THAT(go(*who, kOwnArea), testing::IsEmpty());
  }
  go(mira, kWayOut);
  EXPECT_THAT(go(tobin, kWayOut), testing::Contains(kMira));
}

TEST_F(WorldRules, sendsGuestsHomeWhenTheirHostBuilds) {
  constexpr int8 kBuild = 1, kOpen = 2;
  sample::GameServer islands("Willow island", *characters);
  Visitor mira(islands, kMira), tobin(islands, kTobin);
  const auto enter = [](Visitor& who, int8 mode) {
    who.say(IslandLoginPacket{.owneruuid = kMira, .mode = mode});
    return who.result(PI_IslandLogin);
  };
  const auto guests = [&] {
    tobin.say(PI_OtherIslandList, OtherIslandTypePacket{OtherIslandTypePacket::UPDATE, 1});
    const auto list = tobin.heard<OtherIslandStatusPacketList>(PI_OtherIslandList);
    EXPECT_EQ(list->pageMax, 1);
    const auto hers = std::ranges::find(list->list, kMira, &OtherIslandStatusPacket::avataruuid);
    return hers == list->list.end() ? -1 : hers->inviteNum;
  };
  EXPECT_NE(enter(tobin, kOpen), 0) << "it isn't open";
  EXPECT_EQ(enter(mira, kOpen), 0);
  EXPECT_EQ(guests(), 0);
  EXPECT_EQ(enter(tobin, kOpen), 0);
  EXPECT_EQ(guests(), 1);
  EXPECT_EQ(enter(mira, kBuild), 0);
  EXPECT_TRUE(tobin.heard<ZeroPacket>(PI_IslandForcedLogout));
  islands.pass(5);
  EXPECT_FALSE(tobin.isCutOff()) << "there is a moment to go by oneself";
  islands.pass(20);
  EXPECT_TRUE(tobin.isCutOff()) << "clients stay else";
}

TEST_F(WorldRules, sendsGuestsHomeWhenTheirHostGoes) {
  constexpr int8 kOpen = 2;
  sample::GameServer islands("Willow island", *characters);
  std::optional<Visitor> mira(std::in_place, islands, kMira);
  Visitor tobin(islands, kTobin);
  for (auto* who : {&*mira, &tobin}) {
    who->say(IslandLoginPacket{.owneruuid = kMira, .mode = kOpen});
    ASSERT_EQ(who->result(PI_IslandLogin), 0);
  }
  leave(mira, kMira);
  EXPECT_TRUE(tobin.heard<ZeroPacket>(PI_IslandForcedLogout));
  islands.pass(20);
  EXPECT_TRUE(tobin.isCutOff());
}

TEST_F(WorldRules, showsGuestsTheirHostsPets) {
  constexpr int8 kOpen = 2;
  sample::GameServer islands("Willow island", *characters);
  Visitor mira(islands, kMira), tobin(islands, kTobin);
  const auto petsMetBy = [&](Visitor& who) {
    who.say(IslandLoginPacket{.owneruuid = kMira, .mode = kOpen});
    std::vector<int32> all;
    if (const auto told = who.heard<IslandPetListPacketRes>())
      for (const auto& pet : told->list) all.push_back(pet.status.status.uuid);
    return all;
  };
  const auto hers = petsMetBy(mira);
  EXPECT_FALSE(hers.empty());
  EXPECT_EQ(petsMetBy(tobin), hers);
}

TEST_F(WorldRules, bringsTogetherOnlyWhoIsOnTheSameIsland) {
  constexpr int8 kOpen = 2;
  sample::GameServer islands("Willow island", *characters);
  Visitor mira(islands, kMira), tobin(islands, kTobin);
  const auto hearsMira = [&] {
    mira.say(PI_ChatShout, ChatPacket{"hello?"});
    mira.hear();
    return bool(tobin.heard<VoicePacket>(PI_VoiceShout));
  };
  mira.say(IslandLoginPacket{.owneruuid = kMira, .mode = kOpen});
  mira.hear();
  for (const int32 host : {kTobin, kMira}) {
    tobin.say(IslandLoginPacket{.owneruuid = host, .mode = kOpen});
    const auto near = tobin.heard<PacketUuidPositionArray>(PI_AroundPlayerPos);
    ASSERT_TRUE(near);
    EXPECT_EQ(std::ranges::count(near->array, kMira, &PacketUuidPosition::uuid), host == kMira);
    EXPECT_EQ(hearsMira(), host == kMira);
  }
  tobin.say(IslandMovePacket{2});
  tobin.hear();
  EXPECT_FALSE(hearsMira()) << "on another one of hers";
}

/// Those who live on the islands stay outside.
TEST_F(WorldRules, letsPlayersOutOfAHouseWhereTheyWentIn) {
  constexpr int8 kOpen = 2;
  constexpr int16 kInside = 2;
  constexpr int32 kHouse = 12;
  sample::GameServer islands("Willow island", *characters);
  islands.pass(1);
  Visitor mira(islands, kMira);
  const auto isAlone = [&] {
    const auto near = mira.heard<PacketUuidPositionArray>(PI_AroundPlayerPos);
    return near && near->array.empty();
  };
  mira.say(HouseAddPacket{.houseUuid = kHouse, .islandNo = 1, .setIslandNo = kInside});
  mira.say(IslandLoginPacket{.owneruuid = kMira, .mode = kOpen});
  EXPECT_FALSE(isAlone());
  mira.say(PI_Move, PacketPosition::at(40, 30));
  mira.say(IslandHouseInPacket{kInside, kHouse});
  EXPECT_TRUE(isAlone());
  mira.say(IslandHouseOutPacket{kHouse});
  EXPECT_FALSE(isAlone());
  const auto place = look(kMira, [](sample::Person& who) { return who.place; });
  EXPECT_EQ(std::pair(place.x, place.z), std::pair(40., 30.));
}

// ---- Parties

struct PartyRules : WorldRules {
  std::optional<Visitor> mira, tobin;
  void SetUp() override {
    willow->pass(1);
    mira.emplace(*willow, kMira), tobin.emplace(*willow, kTobin);
    mira->say(PI_PartyInvite, PlayerUuidPacket{kTobin});
    mira->hear();
    tobin->say(PI_PartyJoin, PartyLeaderPacket{kMira});
    tobin->hear();
  }
  void TearDown() override { mira.reset(), tobin.reset(); }
  bool hasEnded() { return bool(tobin->heard<ZeroPacket>(PI_PartyCleanMember)); }
};

TEST_F(PartyRules, lastWhileOneIsOnAnIsland) {
  leave(mira, kMira);
  sample::GameServer islands("Willow island", *characters);
  islands.pass(1);
  mira.emplace(islands, kMira);
  for (const int minute : {1, 2, 3, 4, 5}) willow->pass(minute * 60);
  EXPECT_FALSE(hasEnded());
  leave(mira, kMira);
  mira.emplace(*willow, kMira);
  tobin->say(PI_ChatParty, ChatPacket{"back?"});
  tobin->hear();
  EXPECT_TRUE(mira->heard<VoicePacket>(PI_VoiceParty));
}

TEST_F(PartyRules, endWithWhoNeverComesBack) {
  leave(mira, kMira);
  willow->pass(60);
  EXPECT_FALSE(hasEnded()) << "a link may be lost for a while";
  willow->pass(120), willow->pass(180);
  EXPECT_TRUE(hasEnded());
}

TEST_F(PartyRules, showAtOnceWhoIsCutOffInTheirOwnArea) {
  constexpr int32 kMeadow = 260, kOwnArea = 700000;
  for (auto* who : {&*mira, &*tobin}) {
    who->say(ChangeAreaPacket{kMeadow, 59 * 256, 130 * 256});
    who->say(PI_CreatePartyOnlyArea, PartyOnlyAreaIDPacket{kMeadow});
    who->say(ChangePartyOnlyAreaPacket{kOwnArea});
    who->hear();
  }
  leave(mira, kMira);
  const auto gone = tobin->heard<PlayerUuidPacket>(PI_PlayerExit);
  ASSERT_TRUE(gone);
  EXPECT_EQ(gone->playeruuid, kMira);
}

TEST_F(PartyRules, speakToWhoIsOnAnIsland) {
  leave(mira, kMira);
  sample::GameServer islands("Willow island", *characters);
  islands.pass(1);
  mira.emplace(islands, kMira);
  mira->hear();
  for (const auto& [from, to] : {std::pair(&tobin, &mira), std::pair(&mira, &tobin)}) {
    (*from)->say(PI_ChatParty, ChatPacket{"there?"});
    (*from)->hear();
    EXPECT_TRUE((*to)->heard<VoicePacket>(PI_VoiceParty));
  }
  mira.reset();
}

/// The password is for islands that are open to anybody.
TEST_F(PartyRules, visitEachOtherWithoutAPassword) {
  constexpr int8 kOpen = 2;
  using enum IslandCustomerStatusPacket::INVITE;
  leave(mira, kMira), leave(tobin, kTobin);
  sample::GameServer islands("Willow island", *characters);
  mira.emplace(islands, kMira), tobin.emplace(islands, kTobin);
  mira->say(IslandLoginPacket{.owneruuid = kMira, .mode = kOpen});
  mira->hear();
  for (const int16 rule : {NUMBER, PARTY}) {
    look(kMira, [=](sample::Person& who) {
      auto& own = who.part<sample::Islands>();
      return own.password = "1234", own.rule = rule;
    });
    tobin->say(IslandLoginPacket{.owneruuid = kMira, .mode = kOpen});
    EXPECT_EQ(tobin->result(PI_IslandLogin) == 0, rule == PARTY);
  }
  mira.reset(), tobin.reset();
}

/// It doesn't get well again while the party fights on.
TEST_F(PartyRules, fightOnWhenOneOfThemFalls) {
  constexpr int32 kMeadow = 260;
  for (auto* who : {&*mira, &*tobin}) who->say(ChangeAreaPacket{kMeadow, 112 * 256, 132 * 256});
  mira->hear(), tobin->hear();
  const auto giant = [&](auto look) {
    willow->change([&](sample::GameServer& world) {
      for (auto& monster : sample::monstersOf(world))
        if (monster.area == kMeadow && monster.kind == sample::Kind::Giant) look(monster);
    });
  };
  int32 uuid = 0, hp = 0, foe = 0;
  const auto see = [&] {
    giant([&](sample::Monster& one) { uuid = one.uuid, hp = one.hp, foe = one.foe; });
  };
  for (auto* who : {&*mira, &*tobin}) {
    see();
    who->say(MonsterToAttackPacket{uuid, 1});
    who->hear();
  }
  see();
  EXPECT_EQ(foe, kMira);
  const int32 left = hp;
  const auto fall = [&](const char* name) {
    willow->tell(name, [](sample::Person& who) { who.condition |= PacketUuidPosition::Dead; });
    willow->pass(willow->time() + .5);
    see();
  };
  fall("Mira");
  EXPECT_EQ(foe, kTobin);
  EXPECT_EQ(hp, left);
  fall("Tobin");
  EXPECT_EQ(foe, 0);
  EXPECT_GT(hp, left) << "nobody fights it any more";
}

/// Whose it was lost the link: the others fight on, and for what comes of it.
TEST_F(PartyRules, keepTheirFoeWithoutWhoeverBeganTheFight) {
  constexpr int32 kMaze = 500;
  for (auto* who : {&*mira, &*tobin}) who->say(ChangeAreaPacket{kMaze, 88 * 256, 84 * 256});
  mira->hear(), tobin->hear();
  const auto strike = [&](int32 who, int32 damage) {
    willow->change([&](sample::GameServer& world) {
      for (auto& monster : sample::monstersOf(world)) {
        if (monster.kind != sample::Kind::Ram) continue;
        sample::claim(*world.find(who), monster);
        sample::wound(*world.find(who), monster, damage);
      }
    });
  };
  strike(kMira, 1), strike(kTobin, 1);
  leave(mira, kMira);
  willow->pass(willow->time() + .5);
  strike(kTobin, 10'000);
  EXPECT_EQ(look(kTobin, [](auto& who) { return sample::flagOf(who, sample::kGuardBeaten); }), 1);
}

/// Who may not strike back isn't struck.
TEST_F(WorldRules, turnsAMonsterToWhoeverClaimsIt) {
  constexpr int32 kMeadow = 260;
  willow->pass(1);
  Visitor mira(*willow, kMira), tobin(*willow, kTobin);
  for (auto* who : {&tobin, &mira}) who->say(ChangeAreaPacket{kMeadow, 52 * 256, 92 * 256});
  tobin.hear(), mira.hear();
  willow->change([](sample::GameServer& world) {
    for (auto& monster : sample::monstersOf(world))
      if (monster.area == kMeadow && monster.kind == sample::Kind::Mouse) {
        monster.foe = kTobin;
        sample::claim(*world.find(kMira), monster);
        sample::wound(*world.find(kMira), monster, 1);
      }
  });
  willow->pass(willow->time() + .5);
  willow->change([](sample::GameServer& world) {
    for (const auto& monster : sample::monstersOf(world))
      if (monster.claimedBy == kMira) EXPECT_EQ(monster.foe, kMira);
  });
}

/// A potion would heal them, however small a part of their HP a bite costs.
TEST_F(WorldRules, countsAScratchOfTheStrongest) {
  constexpr int32 kMeadow = 260;
  constexpr double kSeconds = 20;
  willow->pass(1);
  Visitor mira(*willow, kMira);
  mira.say(ChangeAreaPacket{kMeadow, 82 * 256, 122 * 256});  // among mice
  mira.hear();
  uint8 least = 255;
  for (const double end = willow->time() + kSeconds; willow->time() < end;) {
    willow->pass(willow->time() + .5);
    least = std::min(least, look(kMira, [](auto& who) { return who.hp; }));
  }
  EXPECT_EQ(least, 254);
}

/// Until their client says that it is over, or has gone.
TEST_F(WorldRules, keepsMonstersFromWhoReads) {
  constexpr int32 kMeadow = 260;
  constexpr double kSeconds = 20;
  willow->pass(1);
  std::optional<Visitor> tobin(std::in_place, *willow, kTobin);
  const auto isBitten = [&] {
    tobin->say(ChangeAreaPacket{kMeadow, 82 * 256, 122 * 256});  // among mice
    tobin->hear();
    uint8 least = 255;
    for (const double end = willow->time() + kSeconds; willow->time() < end;) {
      willow->pass(willow->time() + .5);
      least = std::min(least, look(kTobin, [](auto& who) { return who.hp; }));
    }
    return least < 255;
  };
  tobin->say(EventPausePacket{EventPausePacket::PAUSE_ON});
  EXPECT_FALSE(isBitten());
  leave(tobin, kTobin);
  tobin.emplace(*willow, kTobin);
  EXPECT_TRUE(isBitten());
}

/// They may have gone towards each other.
TEST_F(WorldRules, hasAMonsterLeaveAPlayersLegs) {
  constexpr int32 kMaze = 500;
  willow->pass(1);
  Visitor tobin(*willow, kTobin);
  tobin.say(ChangeAreaPacket{kMaze, 88 * 256, 84 * 256});
  tobin.hear();
  double away = 0;
  const auto see = [&](bool meets) {
    willow->change([&](sample::GameServer& world) {
      auto& place = world.find(kTobin)->place;
      for (const auto& monster : sample::monstersOf(world)) {
        if (monster.kind != sample::Kind::Ram) continue;
        const auto at = monster.at(world.time());
        if (meets) place.x = at.x, place.z = at.z + .2;
        away = std::hypot(at.x - place.x, at.z - place.z);
      }
    });
  };
  see(/*meets=*/true);
  for (int i = 0; i < 10; ++i) willow->pass(willow->time() + .5);
  see(/*meets=*/false);
  EXPECT_GT(away, 1);
}

/// To their own area they come together, and none stays longer than it is theirs.
TEST_F(PartyRules, leaveTheirOwnAreaInTime) {
  constexpr int32 kMeadow = 260, kOwnArea = 700000, kWayOut = 700001;
  using enum PartyOnlyAreaNoticePacket::NOTICE_TYPE;
  const auto isSentOut = [&](Visitor& who, int16 notice) {
    willow->pass(willow->time() + 1);
    bool isTold = false, isSent = false;
    for (const auto& [id, payload] : who.hear()) {
      if (id == PI_PartyOnlyAreaNotice)
        isTold |= Wire<PartyOnlyAreaNoticePacket>::read(payload).noticeType == notice;
      if (id == PI_ForceChangeArea)
        isSent |= Wire<ChangeAreaPacketResAddPosition>::read(payload).result.nextarea == kWayOut;
    }
    EXPECT_EQ(isTold, isSent);
    return isSent;
  };
  for (auto* who : {&*mira, &*tobin}) {
    who->say(ChangeAreaPacket{kMeadow, 59 * 256, 130 * 256});
    if (who == &*mira) who->say(PI_CreatePartyOnlyArea, PartyOnlyAreaIDPacket{kMeadow});
    who->say(ChangePartyOnlyAreaPacket{kOwnArea});
    who->hear();
  }
  EXPECT_FALSE(isSentOut(*tobin, KICK));
  tobin->say(PI_PartyRemove);
  tobin->hear();
  EXPECT_TRUE(isSentOut(*tobin, KICK));
  EXPECT_FALSE(isSentOut(*mira, TIME_DISABLE)) << "she made it";
  willow->pass(willow->time() + 600);
  EXPECT_TRUE(isSentOut(*mira, TIME_DISABLE));
  mira->say(ChangePartyOnlyAreaPacket{kWayOut});
  mira->hear();
  EXPECT_FALSE(isSentOut(*mira, TIME_DISABLE));
  EXPECT_EQ(look(kMira, [](auto& who) { return who.place.area; }), kMeadow);
}

TEST_F(PartyRules, giveTheirOwnAreaUpWithTheParty) {
  constexpr int32 kMeadow = 260, kOwnArea = 700000;
  mira->say(ChangeAreaPacket{kMeadow, 59 * 256, 130 * 256});
  mira->say(PI_CreatePartyOnlyArea, PartyOnlyAreaIDPacket{kMeadow});
  mira->say(ChangePartyOnlyAreaPacket{kOwnArea});
  mira->say(PI_PartyDissolution);
  mira->hear();
  willow->pass(willow->time() + 1);
  const auto notice = mira->heard<PartyOnlyAreaNoticePacket>();
  ASSERT_TRUE(notice);
  EXPECT_EQ(notice->noticeType, PartyOnlyAreaNoticePacket::KICK);
}

// ---- Friends in two worlds

TEST_F(WorldRules, bringsFriendsOfTwoWorldsTogether) {
  sample::GameServer harbour("Harbour", *characters);
  Visitor mira(*willow, kMira);
  look(kMira,
       [&](sample::Person& who) { return sample::befriend(who, *characters->find(kTobin)), 0; });
  mira.hear();
  Visitor tobin(harbour, kTobin);
  const auto presence = mira.heard<OnlineStatusPacketRes>(PI_OnlineStatus);
  ASSERT_TRUE(presence);
  EXPECT_EQ(presence->status, OnlineStatusPacketRes::ST_LOGIN_OTHERSERVER);
  mira.say(ChatUuidPacket{kTobin, "psst"});
  mira.hear();
  EXPECT_EQ(tobin.heard<VoicePacket>(PI_VoiceTell)->message, "psst");
}

}  // namespace
}  // namespace morva
