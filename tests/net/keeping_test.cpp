// What characters own grows by what they do, and neither vanishes nor comes twice.
#include "engine/base/clock.h"
#include "net/packets/account.h"
#include "net/packets/area.h"
#include "net/packets/buff.h"
#include "net/packets/growth.h"
#include "net/packets/guild_shop.h"
#include "net/packets/island.h"
#include "net/packets/message.h"
#include "net/packets/pet_care.h"
#include "net/packets/pet_fight.h"
#include "net/packets/production.h"
#include "net/packets/shop.h"
#include "net/packets/stall.h"
#include "net/packets/strengthen.h"
#include "sampleworld/world/guild_quests.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/pet_care.h"
#include "sampleworld/world/pets.h"
#include "skills/types.h"
#include "state/zuridodur.h"
#include "tests/net/world_rules.h"

namespace morva {
namespace {

// Plays clients against the sample world's rules and then looks at bags, pets and points from the
// inside. Visitors speak and hear as a client does, while give(), look(), find() and countOf() go
// straight to the kept characters. Some tests let a visitor leave, enter another server that
// shares the same characters, or begin anew, so that what was gained must come back from what is
// kept. Where a try can fail, a hundred are made and the successes must equal the promised rate
// exactly, not roughly.
constexpr int8 kBuild = 1;

TEST_F(WorldRules, strengthensThePieceThatIsHeld) {
  constexpr int32 kIron = 11, kSpark = 8101, kBetterSword = 4002;
  // Slot, refinement and stars have values of their own here, so that losing one of them when the
  // piece becomes another item would be noticed.
  const ItemPacket before{
      .id = kSword, .slot = {kSpark}, .slotnum = 1, .attack = 9, .refine = 4, .star = 3};
  const int32 sword = give(kTobin, before);
  give(kTobin, {.id = kIron, .slotnum = 2, .flag = ItemPacket::STACKABLE});
  Visitor tobin(*willow, kTobin);
  // Puts the sword in the weapon's place directly. Strengthening then also has to reach
  // figure.equip[0], which is what others see.
  look(kTobin, [=](auto& who) {
    return who.template part<sample::Bag>().worn.itemuuid[EquipChangePacket::EQ_WEAPON] = sword;
  });
  tobin.say(PI_ItemStrength, CreateAndStrengthPacket{sword, 1, 1});
  EXPECT_EQ(tobin.result(PI_ItemStrength), CreateAndStrengthPacketRes::SUCCESS);
  const auto now =
      look(kTobin, [=](auto& who) { return *who.template part<sample::Bag>().find(sword); });
  EXPECT_EQ(now.id, kBetterSword);
  EXPECT_EQ(now.slot, before.slot);
  // One more slot is open than before, and it is empty: the slots themselves still equal those of
  // the old piece.
  EXPECT_EQ(now.slotnum, 2);
  // The better sword adds 7 to the attack the piece already had, so 9 becomes 16; the attack
  // doesn't start anew with the new id.
  EXPECT_EQ(now.attack, before.attack + 7);
  EXPECT_EQ(now.refine, before.refine);
  EXPECT_EQ(now.star, before.star);
  EXPECT_EQ(look(kTobin, [](auto& who) { return who.figure.equip[0]; }), kBetterSword)
      << "who wears it is seen with it";
}

TEST_F(WorldRules, makesThingsOfThePlainestPieces) {
  constexpr int32 kSpark = 8101, kWizardsHat = 2;
  const struct {
    const char* what;
    ItemPacket hat;
    // Each case gives a hat one reason to be spared. A plain hat lies beside it, and the recipe
    // has to take that one.
    bool isWorn = false;
  } kDear[] = {{"worn", {.id = kHat}, true},
               {"with a crysta", {.id = kHat, .slot = {kSpark}, .slotnum = 1}},
               {"with a star", {.id = kHat, .star = 1}},
               {"locked", {.id = kHat, .flag = ItemPacket::LOCK}}};
  Visitor tobin(*willow, kTobin);  // finds his things
  for (const auto& [what, hat, isWorn] : kDear) {
    const int32 dear = look(kTobin, [&](sample::Person& who) {
      auto& bag = who.part<sample::Bag>();
      // Clears away the hats of the case before, so that the bag holds exactly two: the dear one,
      // put in first, and the plain one.
      std::erase_if(bag.items, [](const ItemPacket& one) { return one.id == kHat; });
      const int32 uuid = bag.put(hat);
      // Set back to 0 in the cases where the hat isn't worn, so that no uuid of an erased hat
      // stays in the place.
      bag.worn.itemuuid[EquipChangePacket::EQ_APPEND] = isWorn ? uuid : 0;
      bag.put({.id = kHat});
      return uuid;
    });
    tobin.say(PI_ItemCreate, CreateAndStrengthPacket{.materialID = kWizardsHat});
    EXPECT_EQ(tobin.result(PI_ItemCreate), CreateAndStrengthPacketRes::SUCCESS) << what;
    EXPECT_TRUE(look(kTobin, [=](auto& who) {
      return who.template part<sample::Bag>().find(dear) != nullptr;
    })) << what;
  }
}

/// Of a hundred tries, as many as the player reads.
TEST_F(WorldRules, combinesEquipmentAsOftenAsItSays) {
  constexpr int32 kTwoStars = 8202, kCharm = 8205, kAll = 100;
  // The rate belongs to the whole combination. A sword with one star succeeds 45 times; the aid
  // kTwoStars raises that to 55, while kCharm leaves it at 45 although it is used up as well.
  const struct {
    PacketIdToClient how;
    ItemPacket base;
    uint8 star;  // of the material
    int32 aid, rate;
  } kCases[] = {
      {PI_EquipStrengthen, {.id = kSword, .attack = 5, .star = 1}, 1, 0, 45},
      {PI_EquipStrengthen, {.id = kSword, .attack = 5, .star = 1}, 1, kTwoStars, 55},
      {PI_EquipStrengthen, {.id = kSword, .attack = 5, .star = 1}, 1, kCharm, 45},
      {PI_EquipStrengthen, {.id = kSword, .attack = 5 + 3, .star = 7}, 7, 0, 38},
      {PI_EquipStrengthen, {.id = kHat, .defence = 1 + 9, .star = 4}, 4, 0, 30},
      {PI_EquipAppend, {.id = kSword, .attack = 5}, 1, 0, 100},
      {PI_EquipAppend, {.id = kHat, .defence = 1 + 2}, 5, 0, 70},
  };
  Visitor tobin(*willow, kTobin);
  for (const auto& [how, base, star, aid, rate] : kCases) {
    int32 successes = 0;
    for (int i = 0; i < kAll; ++i) {
      const int32 uuid = give(kTobin, base);
      // The material is the same kind of item as the base, with the star of the case. A
      // supportuuid of 0 means that no aid is used.
      const EquipSynthesizePacket wish{uuid, give(kTobin, {.id = base.id, .star = star}),
                                       aid ? give(kTobin, sample::newItem(aid)) : 0};
      tobin.say(how, wish);
      const bool isDone = tobin.result(how) == EquipSynthesizePacketRes::SUCCESS;
      successes += isDone;
      look(kTobin, [&, star = star](sample::Person& who) {
        auto& bag = who.part<sample::Bag>();
        // Appending gives the piece the material's star: 5 from a material with 5. Strengthening
        // adds one instead, so 1 becomes 2. After a failure the piece keeps the star it had.
        const uint8 brighter = how == PI_EquipAppend ? star : uint8(star + 1);
        EXPECT_EQ(bag.find(uuid)->star, isDone ? brighter : base.star);
        // Material and aid are gone whether or not the try succeeded.
        EXPECT_FALSE(bag.find(wish.materialuuid) || bag.find(wish.supportuuid));
        // Takes the piece away again, so that a hundred tries don't fill the bag.
        bag.remove(uuid, 1);
      });
    }
    EXPECT_EQ(successes, rate) << int(how) << " " << base.id << " " << aid;
  }
}

/// As hard as the bench calls it, for whoever works there.
TEST_F(WorldRules, makesThingsAsOftenAsItSays) {
  constexpr int32 kHerbs = 1, kWizardsHat = 2, kSharperSword = 3, kAll = 100;
  constexpr int32 kMoss = 2, kIron = 11;
  constexpr uint8 kFailure = 9;
  using namespace std::chrono;
  // A fixed day keeps the rates from depending on when the test is run.
  clock().setWallTime(sys_days{2026y / 3 / 1} + 12h);  // no craft's day
  // Skill raises the rate: the herbs go from 68 at level 1 to 87 at level 30. A finer material
  // lowers it: a sword with 10 more attack makes the third recipe fall from 90 to 35.
  const struct {
    int32 recipe;
    int16 level;  // of all crafts
    std::vector<ItemPacket> materials;
    int32 rate;
  } kCases[] = {
      {kHerbs, 1, {sample::newItem(kMoss, 2)}, 68},
      {kHerbs, 30, {sample::newItem(kMoss, 2)}, 68 + 19},
      {kWizardsHat, 1, {sample::newItem(kMoss), {.id = kHat}}, 49},
      {kWizardsHat, 10, {sample::newItem(kMoss), {.id = kHat}}, 71},
      {kSharperSword, 1, {sample::newItem(kIron, 2), {.id = kSword, .attack = 5}}, 90},
      {kSharperSword, 1, {sample::newItem(kIron, 2), {.id = kSword, .attack = 5 + 10}}, 35},
  };
  Visitor tobin(*willow, kTobin);
  for (const auto& [recipe, level, materials, rate] : kCases) {
    int32 successes = 0;
    for (int i = 0; i < kAll; ++i) {
      ProductionPacket wish{.RecipeIndex = int16(recipe), .ProductionNum = 1};
      look(kTobin, [&, level = level](sample::Person& who) {
        // Begins each try with an empty bag, so that neither products nor leftover materials of
        // earlier tries take up room or get used.
        who.part<sample::Bag>().items.clear();
        // Crafts are stored as a hundred points per level, so level 30 is 3000.
        return who.part<sample::Crafts>().values.fill(int16(100 * level));
      });
      for (const auto& material : materials) wish.ItemUuid.push_back(give(kTobin, material));
      tobin.say(PI_Production2, wish);
      // Whatever isn't the failure code counts as made.
      successes += tobin.result(PI_Production2) != kFailure;
    }
    EXPECT_EQ(successes, rate) << recipe << " " << level;
  }
}

/// Each pair of colours has its own gift, which grows with the points that are spent on it.
TEST_F(WorldRules, strengthensWhoJoinsArucristas) {
  std::optional<Visitor> mira(std::in_place, *willow, kMira);
  const auto strength = [this] { return look(kMira, sample::attackOf); };
  // Asks for the bonuses as the client does and picks one by its index. A bonus that isn't in the
  // list counts as 0.
  const auto told = [&](Bonus which) {
    mira->say(PI_PowerUp);
    const auto bonuses = mira->heard<PowerUpPacketRes>(PI_PowerUp)->array;
    const auto found = std::ranges::find(bonuses, int32(which), &PowerUpUnit::index);
    return found == bonuses.end() ? 0 : found->value;
  };
  // Taken before points are spent, so that the later checks measure differences and don't depend
  // on what Mira wears.
  const int32 attack = strength(), rate = told(Bonus::bAtkRate), magic = told(Bonus::bMatkRate);
  // Both colours get 20 points. The red ones add 10 to the attack rate, while the blue ones do
  // nothing without a pair of blue stones.
  mira->say(PI_ExtraStatusAllocation,
            ExtraStatus{{{ExtraStatus::ARU_RED, 20}, {ExtraStatus::ARU_BLUE, 20}}});
  EXPECT_EQ(told(Bonus::bAtkRate), rate + 10);
  EXPECT_EQ(told(Bonus::bMatkRate), magic) << "no two of them are blue";
  EXPECT_GT(strength(), attack);
  // Attaching 0 empties the centre. The rate falls from 10 above its first value to 2 below it:
  // the points lose their effect, and so does what the red line gave without them.
  mira->say(ArucristaAttachPacket{0, ArucristaStatusPacket::POS_CENTER});
  EXPECT_EQ(told(Bonus::bAtkRate), rate - 2) << "the only red line has ended";
  EXPECT_LT(strength(), attack);
}

/// Also while nobody plays, and the world doesn't run.
TEST_F(WorldRules, ignitesAWeaponAsSoonAsTheClientSaysSo) {
  constexpr int32 kHalfAnHour = 1800;
  // With the clock stopped, time passes in wait() alone, and what the client reckons can be
  // compared exactly.
  clock().stop();
  // Begins on a whole second; wait() adds a tenth, so that each wait ends just past a second's
  // boundary and not just before it.
  clock().setWallTime(floor<std::chrono::seconds>(clock().wallTime()));
  const auto wait = [](int32 seconds) { clock().pass(seconds + .1); };
  std::optional<Visitor> tobin(std::in_place, *willow, kTobin);
  // Plays the client's part: it hears the last ignite status and from then on reckons the seconds
  // by the clock.
  Zuridodur shown;
  // Asks for ignition and takes an added buff as the sign that it worked. Along the way it passes
  // each PI_Ignite on to `shown`, so the seconds checked after a call are the server's latest.
  const auto isLit = [&] {
    tobin->say(PI_ActiveIgnite);
    bool isLit = false;
    for (const auto& [id, payload] : tobin->hear()) {
      isLit |= id == PI_BuffAdd;
      if (id == PI_Ignite) shown.setIgnite(Wire<IgniteStatusPacket>::read(payload));
    }
    return isLit;
  };
  EXPECT_TRUE(isLit());
  EXPECT_EQ(shown.igniteSeconds(), 20);
  EXPECT_FALSE(isLit()) << "it takes thirty";
  leave(tobin, kTobin);
  // One second is stored per 180 that pass. After 1798 that makes nine, so 20 has become 29; the
  // wait of 2 further down completes the tenth.
  wait(kHalfAnHour - 2);
  EXPECT_EQ(shown.igniteSeconds(), 29);
  // What is stored has to outlast the world itself: the new one still refuses at 29 and ignites at
  // 30.
  beginAnew();
  tobin.emplace(*willow, kTobin);
  EXPECT_FALSE(isLit());
  wait(2);
  EXPECT_EQ(shown.igniteSeconds(), 30);
  EXPECT_TRUE(isLit());
  EXPECT_EQ(shown.igniteSeconds(), 0);

  // Ignition has used up all 30, and half an hour at the old pace stores 10 again before the pace
  // changes.
  wait(kHalfAnHour);
  const ExtraStatus faster{{{ExtraStatus::IG_CHARGE, 80}}};
  tobin->say(PI_ExtraStatusAllocation, faster);
  EXPECT_EQ(tobin->result(PI_ExtraStatusAllocation), 0);
  // The answer carries a result only, so the client's side must be given the new points
  // separately.
  shown.setExtra(faster.exstatus);
  EXPECT_EQ(shown.igniteSeconds(), 10) << "what is stored stays";
  // With 80 points a second is stored every 100 instead of every 180, so the 20 that are missing
  // take 2000.
  wait(20 * 100);
  EXPECT_EQ(shown.igniteSeconds(), 30);
  EXPECT_TRUE(isLit());

  // Far longer than filling takes. The store stops at igniteTime().most, and the packet carries a
  // hundred times that.
  wait(1'000'000);
  tobin->say(PI_Ignite);
  EXPECT_EQ(tobin->heard<IgniteStatusPacket>()->remaintime, shown.igniteTime().most * 100);
}

TEST_F(WorldRules, paysWhatAGuildsQuestPromises) {
  constexpr int kMushrooms = 5;
  Visitor mira(*willow, kMira);
  const int32 before =
      look(kMira, [](auto& who) { return who.template part<sample::Purse>().guildPoints; });
  willow->tell("Mira", [](sample::Person& who) {
    // Counts one at a time, as single victories would.
    for (int i = 0; i < kMushrooms; ++i) sample::countForGuild(who, sample::kFightingQuest);
  });
  const auto now = mira.heard<PacketInt>(PI_PrivateGuildPoint);
  ASSERT_TRUE(now);
  // The packet carries the new total and not the gain, which is why the 20 are added to what she
  // had before.
  EXPECT_EQ(now->value, before + 20);
}

/// Each second blow is for the pet.
TEST_F(WorldRules, hurtsPetsAsHardAsTheFoeStrikes) {
  constexpr int32 kFluff = 701;
  Visitor mira(*willow, kMira);
  mira.say(PI_PetAccompany, AvatarUuidPacket{kFluff});
  // Empties what has been heard so far, so that the damage read below comes from the blows.
  mira.hear();
  willow->tell("Mira", [](sample::Person& who) {
    // Of two blows in a row one has to hit the pet and the other not; which comes first is left
    // open.
    EXPECT_NE(sample::hitsPet(who, 3), sample::hitsPet(who, 3));
  });
  // The pet takes the blow's full 3.
  EXPECT_EQ(mira.heard<PetDamagePacketRes>()->dmg, 3);
}

TEST_F(WorldRules, keepsAPetAtHomeAsItIsAtItsOwnersSide) {
  constexpr int32 kFluff = 701, kMeat = 9401, kMeadow = 260;
  willow->pass(1);
  // Shares the characters with willow, so both servers deal with the same kept pet. Mira leaves
  // one before she enters the other.
  sample::GameServer islands("Willow island", *characters);
  std::optional<Visitor> mira(std::in_place, *willow, kMira);
  mira->say(PI_PetAccompany, AvatarUuidPacket{kFluff});
  mira->say(ChangeAreaPacket{kMeadow, 59 * 256, 130 * 256});
  const int32 foe = mira->heard<MonsterArrayPacket>()->array.at(0).uuid;
  // Leaves the monster a single point, so that the pet's attack wins and brings the experience
  // that is followed from here on.
  willow->change([=](sample::GameServer& world) { sample::findMonster(world, foe)->hp = 1; });
  mira->say(PI_PetAttack, AvatarUuidPacket{foe});
  const auto won = mira->heard<ExpChangePetPacket>();
  ASSERT_TRUE(won);

  leave(mira, kMira);
  mira.emplace(islands, kMira);
  mira->say(IslandLoginPacket{.owneruuid = kMira, .mode = kBuild});
  const auto atHome = mira->heard<IslandPetListPacketRes>()->list.at(0).status;
  // Status and experience on the island must equal what the fight reported, although another
  // server tells them.
  EXPECT_EQ(atHome.status, won->status.status);
  EXPECT_EQ(atHome.expStr, won->exp);
  mira->say(PetFeedPacket{.petuuid = kFluff, .fooduuid = find(kMira, kMeat)});
  const auto fed = mira->heard<PetFeedPacketRes>()->status.status;
  EXPECT_GT(fed.love, atHome.status.love);

  leave(mira, kMira);
  mira.emplace(*willow, kMira);
  // Back in the first world the pet's status comes with the greeting. It is compared as a whole
  // with what the feeding answered, so nothing gained at home may be missing.
  const auto told = std::ranges::find(mira->greeting, uint16(PI_PetInstruct), &Visitor::Heard::id);
  ASSERT_NE(told, mira->greeting.end());
  EXPECT_EQ(Wire<PetInstructStatusPacket>::read(told->payload).array.at(0), fed);
  mira->say(PI_PetAccompany, AvatarUuidPacket{kFluff});
  const auto along = mira->heard<PetMorvaStatusPacket>();
  ASSERT_TRUE(along);
  EXPECT_EQ(along->hp, along->maxHp) << "however much it has grown at home";
}

/// Kept characters may have one that lies by itself.
TEST_F(WorldRules, hatchesOneEggAtATime) {
  constexpr int32 kEgg = 70001, kBought = 2;
  Visitor tobin(*willow, kTobin);
  // Not stackable, so it lies apart from the two that are bought next. Hatching it must leave
  // those two: three in all, less one.
  const int32 single = give(kTobin, {.id = kEgg, .slotnum = 1});
  tobin.say(ShopBuyPacket{{{kEgg, kBought}}});
  ASSERT_EQ(tobin.result(PI_ShopBuy), 0);
  tobin.say(PetHatchOutPacket{single});
  ASSERT_TRUE(tobin.heard<PetHatchOutPacketRes>());
  EXPECT_EQ(countOf(kTobin, kEgg), kBought);
}

TEST_F(WorldRules, feedsAndTrainsPetsOnlyWhenTheyAreReady) {
  constexpr int32 kSqueak = 702, kMeat = 9401;
  // Optional, so that the server can be taken down before beginAnew() and set up again on the
  // characters as they were kept.
  std::optional<sample::GameServer> islands(std::in_place, "Willow island", *characters);
  // Enters the island and returns the flags of this one pet. The pet has to be in the list, as the
  // result of the search is used directly.
  const auto enter = [&](Visitor& mira) {
    mira.say(IslandLoginPacket{.owneruuid = kMira, .mode = kBuild});
    const auto list = mira.heard<IslandPetListPacketRes>()->list;
    return std::ranges::find(list, kSqueak, [](auto& pet) { return pet.status.status.uuid; })->flag;
  };
  // A refusal is answered too, with a status whose level is 0. The meat must shrink by one exactly
  // when the pet took it: `tookIt` counts as 1 or 0 in the subtraction.
  const auto isFed = [&](Visitor& mira) {
    const int32 had = countOf(kMira, kMeat);
    mira.say(PetFeedPacket{.petuuid = kSqueak, .fooduuid = find(kMira, kMeat)});
    const bool tookIt = mira.heard<PetFeedPacketRes>()->status.status.lv > 0;
    EXPECT_EQ(countOf(kMira, kMeat), had - tookIt);
    return tookIt;
  };
  constexpr int16 kReady = IslandPetStatusPacket::FED | IslandPetStatusPacket::TRAINED;
  {
    Visitor mira(*islands, kMira);
    EXPECT_EQ(enter(mira), kReady);
    EXPECT_TRUE(isFed(mira));
    EXPECT_FALSE(isFed(mira));
    mira.say(PetTraningChangePacket{kSqueak, 1});
    EXPECT_EQ(mira.result(PI_PetTraningChange), 0);
  }
  // The visitor went with the block above, then the server goes, and then everything begins anew.
  // The hours of the last meal and training must have been kept, so neither flag is set on return.
  islands.reset();
  beginAnew();
  islands.emplace("Willow island", *characters);
  std::optional<Visitor> mira(std::in_place, *islands, kMira);
  EXPECT_EQ(enter(*mira), 0);
  look(kMira, [](sample::Person& who) {  // days ago
    // Zero lies far enough back for both to be due again without the test having to wait.
    for (auto& last : who.part<sample::PetHours>().all) last.meal = last.training = 0;
    return 0;
  });
  EXPECT_EQ(enter(*mira), kReady);
  mira.reset();
  islands.reset();
}

TEST_F(WorldRules, leavesNobodyCompostThatPetsWouldEat) {
  constexpr int32 kOld = 9513, kCompost = 9306;
  // The seven are given before he enters; on entering each is exchanged for one compost and none
  // of the old item is left.
  give(kTobin, {.id = kOld, .slotnum = 7, .flag = ItemPacket::STACKABLE});
  Visitor tobin(*willow, kTobin);
  EXPECT_EQ(countOf(kTobin, kCompost), 7);
  EXPECT_EQ(countOf(kTobin, kOld), 0);
}

TEST_F(WorldRules, keepsAnIslandsFirstThingsForWhoHasNoRoom) {
  constexpr int32 kThing = 51001, kSeed = 9511, kRod = 4101;
  std::optional<Visitor> tobin(std::in_place, *willow, kTobin);  // finds his things
  sample::GameServer islands("Willow island", *characters);
  // First without room, then with it. What couldn't be given on the first visit must not count as
  // given, or the second would bring nothing.
  for (const bool hasRoom : {false, true}) {
    leave(tobin, kTobin);
    const int32 size = look(kTobin, [=](sample::Person& who) {
      auto& bag = who.part<sample::Bag>();
      // Taking away placesLeft() makes the bag exactly full, and adding 14 then leaves 14 places.
      // With a size of 40 and 15 places left, it becomes 25 without room or 39 with it.
      return bag.size += (hasRoom ? 14 : 0) - bag.placesLeft();
    });
    tobin.emplace(islands, kTobin);
    for (const int32 item : {kThing, kSeed, kRod})
      EXPECT_EQ(countOf(kTobin, item) > 0, hasRoom) << item << " in " << size;
  }
  tobin.reset();
}

TEST_F(WorldRules, callsAnIslandTheSameEverywhere) {
  constexpr int32 kNils = 2105;
  sample::GameServer islands("Willow island", *characters);
  islands.pass(1);
  Visitor tobin(islands, kTobin);
  tobin.say(PI_VendorSearchIdArray, ItemIdArray{{9521}});
  // The search by item ids is answered under the id of the ordinary search, so that id has to be
  // given.
  const auto found = tobin.heard<VendorSearchPacketRes>(PI_VendorSearch)->list.array;
  ASSERT_EQ(found.size(), 1u);
  tobin.say(PI_OtherIslandList, OtherIslandTypePacket{OtherIslandTypePacket::UPDATE, 1});
  const auto all = tobin.heard<OtherIslandStatusPacketList>(PI_OtherIslandList)->list;
  const auto his = std::ranges::find(all, kNils, &OtherIslandStatusPacket::avataruuid);
  ASSERT_NE(his, all.end());
  // The same island is reached in two ways, by what is sold there and through the list of islands,
  // and both must give one title.
  EXPECT_EQ(found[0].title, his->title);
  EXPECT_EQ(his->inviteNum, 3) << "who is seen there";
}

}  // namespace
}  // namespace morva
