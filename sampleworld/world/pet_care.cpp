/*
 * Serves a player's wishes about the pets of their island: hatching, naming, feeding, merging,
 * teaching, training and storing. The herd lives in the IslandPets part and the times of meals and
 * trainings in PetHours, and both are registered to be remembered. A handler looks its pet up by
 * uuid, changes it in place and answers with the new state or a failure. Feeding and training
 * clear a flag on the pet, and tellIslandPets sets it again once the noted time is long enough
 * ago. New pets come from hatched, and experience goes through learn, which levels them.
 */
#include "sampleworld/world/pet_care.h"

#include <chrono>

#include "foundation/calendar.h"
#include "net/packets/account.h"
#include "net/packets/pet_care.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/status.h"
#include "state/pet_care_growth.h"

namespace morva::sample {
namespace {

using Status = PetBaseIslandStatusPacket;
using Kept = IslandPetStatusPacket;
// A set bit is a permission: with FED it will eat, with TRAINED it may be trained. feed and train
// clear theirs, so read the names the other way round.
constexpr int16 kReady = Kept::FED | Kept::TRAINED;  // to eat, and to train something else

constexpr int32 kHungryAfter = 5;  // hours

const auto rememberedPets = remembers<IslandPets>("island pets");
const auto rememberedHours = remembers<PetHours>("pet hours");

// Whole hours, cut off: a meal at 10:59 counts as hour 10, so the pet is hungry from 15:00 on,
// four hours and a minute later.
int64 thisHour() {
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::hours>(now).count();
}
// Gives a new record with both times 0 to a pet not known yet, which makes it hungry and ready to
// train at the next tellIslandPets. A new record may move the others, so don't hold the reference
// over another call.
PetHours::Last& lastOf(Person& who, int32 pet) {
  auto& all = who.part<PetHours>().all;
  const auto known = std::ranges::find(all, pet, &PetHours::Last::pet);
  return known == all.end() ? all.emplace_back(PetHours::Last{pet}) : *known;
}

int32 petUuid(const Kept& pet) { return pet.status.status.uuid; }
IslandPets& petsOf(Person& who) { return who.part<IslandPets>(); }

/// What it is trained to and how far it is to the next, by PetStatus.
struct Talent {
  int16 PetBaseStatusPacket::* level;
  int16 Status::* experience;
};
// learn takes a PetStatus as the index into this table, so the order here has to stay that of the
// enum.
constexpr Talent kTalents[] = {
    {&PetBaseStatusPacket::bStr, &Status::expStr}, {&PetBaseStatusPacket::bInt, &Status::expInt},
    {&PetBaseStatusPacket::bVit, &Status::expVit}, {&PetBaseStatusPacket::bAgi, &Status::expAgi},
    {&PetBaseStatusPacket::bDex, &Status::expDex}, {&PetBaseStatusPacket::bLuk, &Status::expLuk}};

/// So far trained in everything.
Kept grown(int32 uuid, int16 kind, std::string name, int16 skill, int32 home, int16 trained) {
  // The level agrees with what learn would reckon when _base is 0: six talents at 6 sum up to 36,
  // and 36 / 3 + 1 = 13 = 2 * 6 + 1.
  Status pet{.status = {.uuid = uuid,
                        .id = kind,
                        .name = std::move(name),
                        .lv = int16(2 * trained + 1),
                        .love = 700,
                        .skill = skill,
                        .size = 100},
             .type = home,
             .stamina = 800};
  for (const auto& talent : kTalents) pet.status.*talent.level = trained;
  return {.status = pet, .flag = kReady, .foodtype = WildPetStatus::HUNGER};
}

/// Only Mira keeps pets from the beginning.
void beginHerd(Person& who) {
  // lastUuid is also the sign that the herd was begun: it is raised at the end, and without that
  // each entering would replace the pets and hand out the gifts again. The fixed uuids 701 to 705
  // lie below the 800 that hatched counts on from, so they can't meet a later one.
  auto& herd = petsOf(who);
  if (who.figure.name != "Mira" || herd.lastUuid != IslandPets{}.lastUuid) return;
  herd.pets = {grown(701, 1, spoken("モコ~Fluff"), 1, Status::FREE, 6),
               grown(702, 2, spoken("チュウ~Squeak"), 0, Status::FREE, 5),
               grown(703, 3, spoken("ゴロ~Rumble"), 3, Status::HUT, 8)};
  herd.stored = {grown(704, 1, spoken("フワ~Puff"), 0, 0, 6),
                 grown(705, 2, spoken("チョロ~Dash"), 2, 0, 6)};
  ++herd.lastUuid;
  auto& bag = who.part<Bag>();
  constexpr std::pair<int32, int16> kGifts[] = {{70001, 1}, {70002, 1}, {70003, 1}, {9401, 9},
                                                {9402, 9},  {9403, 9},  {9225, 3},  {9307, 3},
                                                {9308, 3},  {19901, 9}, {9309, 2},  {10748, 2}};
  for (const auto [item, count] : kGifts)
    bag.put({.id = item, .slotnum = count, .flag = ItemPacket::STACKABLE});
}
// The pet houses and the pets at the side are made up from this herd when the player enters, so it
// has to be there before them.
const auto herds = whenEntering<beginHerd>(26);

// ---- Eggs, names and farewells

Kept& hatched(Person& who, int16 kind) {
  // Adds a pet without a name, under a uuid that was not given before. The list may move as it
  // grows: pointers from find are void afterwards, and the reference given back holds until the
  // next change.
  auto& herd = petsOf(who);
  return herd.pets.emplace_back(Kept{
      .status = {.status = {.uuid = ++herd.lastUuid, .id = kind, .lv = 1, .love = 100, .size = 60},
                 .type = Status::FREE,
                 .stamina = 1000},
      .flag = kReady,
      .foodtype = WildPetStatus::FASTING});
}

void hatch(Person& who, const PetHatchOutPacket& wish) {
  const auto* egg = who.part<Bag>().find(wish.itemuuid);
  // The item's Range is the kind of pet inside. Without the item, or with a Range of 0, the wish
  // fails and nothing is taken.
  const int32 kind = egg ? masterNumber("ItemMaster", egg->id, "Range") : 0;
  if (kind == 0) return who.send(PetHatchOutPacketRes{.result = 1});
  take(who, wish.itemuuid, 1);
  who.send(PetHatchOutPacketRes{.pet = hatched(who, int16(kind))});
}
const auto hatching = answers<hatch>();

/// The first name is free, a card pays for the others.
void namePet(Person& who, const PetRenamePacket& wish) {
  constexpr int32 kCard = 9309;
  auto* pet = petsOf(who).find(wish.uuid);
  auto& bag = who.part<Bag>().items;
  const auto card = std::ranges::find(bag, kCard, &ItemPacket::id);
  // A pet without a name is free, and so is one with the RENAME bit. The bit is cleared with the
  // naming, so it pays for a single one.
  const bool isFree = pet && (pet->status.status.name.empty() || pet->status.type & Status::RENAME);
  const bool may = pet && (isFree || card != bag.end());
  // Here the card surely exists: may without isFree means that one was found.
  if (may && !isFree) take(who, card->uuid, 1);
  if (may) pet->status.status.name = wish.name, pet->status.type &= ~Status::RENAME;
  tellResult(who, PI_PetRename, !may);
}
const auto namingPet = answers<namePet>();

void release(Person& who, const AvatarUuidPacket& wish) {
  auto& herd = petsOf(who);
  // Uuid 0 stands for the wild one, and a kind below 0 means that none is there, as keepWild
  // checks. No pet of the herd has uuid 0, so the erasing below finds nothing then.
  if (wish.uuid == 0) herd.wild.id = -1;
  std::erase_if(herd.pets, [&](auto& pet) { return petUuid(pet) == wish.uuid; });
  tellResult(who, PI_PetRelease);
}
const auto releasing = answers<release>(PI_PetRelease);

void keepWild(Person& who) {
  auto& herd = petsOf(who);
  if (herd.wild.id < 0) return who.send(Status{});
  auto& kept = hatched(who, herd.wild.id);
  kept.status.status.love = herd.wild.love;
  // FED stays off because it comes from its meal as a wild one.
  kept.flag = Kept::TRAINED, kept.foodtype = 0;
  // The hour is copied out before the second lastOf, which may add a record and move this one.
  // Without the hour the new pet would count as never fed, and be hungry at the next
  // tellIslandPets.
  const int64 lastMeal = lastOf(who, 0).meal;
  lastOf(who, petUuid(kept)).meal = lastMeal;
  herd.wild.id = -1;
  who.send(kept.status);
}
const auto keeping = answers<keepWild>(PI_WildPetKeep);

// ---- Food

constexpr int32 kBigger = 9307, kSmaller = 9308;

/// A wild one that was fed wants to stay. Who isn't hungry takes nothing.
void feed(Person& who, const PetFeedPacket& wish) {
  enum Liking : int8 { LIKE = 1, FAVORITE = 8, NORMAL = 32 };
  auto& herd = petsOf(who);
  auto* pet = herd.find(wish.petuuid);
  const auto* food = who.part<Bag>().find(wish.fooduuid);
  // A pet that is unknown or not hungry leaves the food in the bag. The wild one, uuid 0, is not
  // asked whether it is hungry.
  if (!food || (wish.petuuid && !(pet && pet->flag & Kept::FED)))
    return who.send(PetFeedPacketRes{});
  // The kind of food is noted before take, since the item may be used up by it.
  const int32 item = food->id;
  take(who, wish.fooduuid, 1);
  // The two lists belong together by index; where one is longer, its rest is ignored.
  const size_t supplements = std::min(wish.supplementuuid.size(), wish.supplementnum.size());
  int32 extra = 0;
  for (size_t i = 0; i < supplements; ++i)
    take(who, wish.supplementuuid[i], wish.supplementnum[i]), extra += wish.supplementnum[i];
  // This branch has to return: for uuid 0 there is no pet to go on with below. Love rises by 300
  // up to 1000, so 800 becomes 1000.
  if (wish.petuuid == 0) {
    herd.wild.love = int16(std::min(herd.wild.love + 300, 1000)), herd.wild.foodType = 0;
    lastOf(who, 0).meal = thisHour();
    who.send(PetFeedPacketRes{LIKE, {.status = {.love = herd.wild.love}}});
    return who.send(PI_WildPetResidence, ZeroPacket{});
  }
  auto& status = pet->status;
  // One supplement does no harm, more of them cost love: the change is +50 for none or one, +30
  // for two, -10 for three and -70 for four. The sum is kept within 0 and 1000.
  status.stamina = int16(std::min(status.stamina + 100, 1000));
  status.status.love =
      int16(std::clamp(status.status.love + 50 - 10 * extra * (extra - 1), 0, 1000));
  if (item == kBigger) status.status.size = int16(std::min(status.status.size + 10, 120));
  if (item == kSmaller) status.status.size = int16(std::max(status.status.size - 10, 20));
  // A plain meal trains a talent that depends on the kind: kinds 1, 2 and 3 gain in Int, Vit and
  // Agi. It is worth 30 experience, while two supplements make it 30 + 40 * 2 = 110 for Str.
  const auto nourished = PetStatus(status.status.id % int16(PetStatus::COUNT));
  // The only supplement there is gives strength
  learn(status, extra ? PetStatus::Str : nourished, 30 + 40 * extra);
  // No longer hungry, and the hour noted next decides when tellIslandPets makes it so again.
  pet->flag &= ~Kept::FED, pet->foodtype = 0;
  lastOf(who, wish.petuuid).meal = thisHour();
  who.send(PetFeedPacketRes{int8(extra ? LIKE | FAVORITE : NORMAL), status});
}
const auto feeding = answers<feed>();

// ---- Two become one

/// Each third time it fails.
void synthesize(Person& who, const PetSynthesizePacket& wish) {
  constexpr int32 kCost = 100;
  auto& herd = petsOf(who);
  const auto *base = herd.find(wish.baseuuid), *material = herd.find(wish.materialuuid);
  if (!base || !material || herd.points < kCost) return who.send(PetSynthesizePacketRes{2, {}});
  // The points are gone even when it fails, but then both pets stay.
  herd.points -= kCost;
  if (++herd.syntheses % 3 == 0) return who.send(PetSynthesizePacketRes{1, material->status});
  // Both values are copied before the erasing, because base and material point into the list that
  // shrinks. A higher _base makes later levels dearer, as learn subtracts it from the talents.
  const int16 kind = base->status.status.id, better = int16(base->status.status._base + 10);
  std::erase_if(herd.pets, [&](const auto& pet) {
    return petUuid(pet) == wish.baseuuid || petUuid(pet) == wish.materialuuid;
  });
  auto& made = hatched(who, kind).status;
  made.status._base = better, made.status.skill = wish.skill;
  who.send(PetSynthesizePacketRes{0, made});
}
const auto synthesizing = answers<synthesize>();

// ---- Skills and training

void teach(Person& who, const PetEggSkillPacket& wish) {
  constexpr int32 kBeforeEggs = 70000;
  auto* pet = petsOf(who).find(wish.petuuid);
  const auto* egg = who.part<Bag>().find(wish.egguuid);
  if (!pet || !egg) return who.send(PetEggSkillPacketRes{});
  // An egg's skill is its item number less 70000: egg 70002 teaches skill 2. It is read before the
  // egg is taken.
  const int32 skill = egg->id - kBeforeEggs;
  pet->status.status.skill = int16(skill);
  take(who, wish.egguuid, 1);
  who.send(PetEggSkillPacketRes{skill});
}
const auto teaching = answers<teach>();

void forgetSkill(Person& who, const AvatarUuidPacket& wish) {
  constexpr int32 kCost = 500;
  auto& herd = petsOf(who);
  auto* pet = herd.find(wish.uuid);
  const bool may = pet && herd.points >= kCost;
  if (may) herd.points -= kCost, pet->status.status.skill = 0;
  tellResult(who, PI_PetSkillForget, !may);
}
const auto forgettingSkill = answers<forgetSkill>(PI_PetSkillForget);

/// Once a day; rest always, and whatever has tools in the pet's own house.
void train(Person& who, const PetTraningChangePacket& wish) {
  auto& herd = petsOf(who);
  auto* pet = herd.find(wish.uuid);
  // Rest needs no permission. A pet in a house may change its training again on the same day, as
  // the HUT bit stands in for the flag.
  const bool may = pet && (wish.traning == Status::RELAX || pet->flag & Kept::TRAINED ||
                           pet->status.type & Status::HUT);
  if (may) {
    pet->status.traningNo = wish.traning, pet->flag &= ~Kept::TRAINED;
    // Taken out first, so that a pet is in the list once at most and its results aren't counted
    // twice.
    std::erase(herd.training, wish.uuid);
    if (wish.traning != Status::RELAX) {
      herd.training.push_back(wish.uuid);
      // The noted day keeps tellIslandPets from setting the flag again before tomorrow. Rest notes
      // none, so a pet that hasn't trained today gets its flag back there.
      lastOf(who, wish.uuid).training = today();
    }
  }
  tellResult(who, PI_PetTraningChange, !may);
}
const auto training = answers<train>();

void tellResults(Person& who) {
  constexpr int16 kFatigue = 20, kLessLove = 5, kExperience = 60;
  PetTraningResultsPacketRes results;
  // The list is emptied as it is read, so each training pays once. Pets that were stored or
  // released meanwhile aren't found and are skipped.
  for (const int32 uuid : std::exchange(petsOf(who).training, {})) {
    auto* pet = petsOf(who).find(uuid);
    if (!pet || pet->status.traningNo == Status::RELAX) continue;
    auto& status = pet->status;
    status.stamina = int16(std::max(status.stamina - kFatigue, 0));
    status.status.love = int16(std::max(status.status.love - kLessLove, 0));
    // Training numbers count from 1 and talents from 0: training 1 is for Str.
    learn(status, PetStatus(status.traningNo - 1), kExperience);
    results.array.push_back({uuid, kFatigue, kLessLove, kExperience, 0});
  }
  if (!results.array.empty()) who.send(results);
}
/// On somebody else's island clients know none of their own pets.
void endTraining(GameServer& world) {
  if (!world.isIsland()) return;
  // Whoever is elsewhere keeps their list, and the results come once they are on their own island.
  for (const auto& who : world.people())
    if (who->isPlayed() && who->part<Stay>().host == who->uuid()) tellResults(*who);
}
const auto endingTraining = every<endTraining>(60);

void endByHand(Person& who, std::istream&) { tellResults(who); }
const auto endingByHand = order<endByHand>("endtraining");

void changeGuest(Person& who, std::istream& words) {
  int32 kind = 0;
  words >> kind;
  // Food type 7 is the one tellIslandPets gives to a starving wild one, so the new guest can be
  // fed at once. A word that is no number makes it kind 0.
  petsOf(who).wild = {.id = int16(kind), .foodType = 7};
  who.send(ChangeWildPetPacket{kind});
}
const auto changingGuest = order<changeGuest>("wildpet KIND");

// ---- The storage

std::vector<StragePetListStatus> storedPets(Person& who) {
  std::vector<StragePetListStatus> all;
  for (const auto& [pet, flag, food, appetite] : petsOf(who).stored)
    all.push_back({pet.status.uuid, pet.status.name, pet.status.lv, pet.status.id, pet.status.skill,
                   int8((pet.type & Status::RENAME) != 0)});
  return all;
}
void tellStored(Person& who) { who.send(StragePetListStatusVector{storedPets(who)}); }
const auto tellingStored = answers<tellStored>(PI_PetStrageList);
void tellStoredPacked(Person& who) {
  who.send(PI_PetStrageListCompression, Compressed<StragePetListStatus>{storedPets(who)});
}
const auto tellingStoredPacked = answers<tellStoredPacked>(PI_PetStrageListCompression);

void tellStorageSize(Person& who) { who.send(PetStorageMaxPacketRes{30}); }
const auto tellingStorageSize = answers<tellStorageSize>(PI_PetStorageMax);

void tellStoredPet(Person& who, const AvatarUuidPacket& wish) {
  const auto& stored = petsOf(who).stored;
  const auto found = std::ranges::find(stored, wish.uuid, petUuid);
  if (found == stored.end()) return who.send(StragePetStatus{});
  const auto& pet = found->status.status;
  // The values are filled in by position, and here Dex goes before Agi, unlike in kTalents.
  who.send(StragePetStatus{pet.love, found->status.stamina, pet._base, pet.bStr, pet.bInt, pet.bVit,
                           pet.bDex, pet.bAgi, pet.bLuk});
}
const auto tellingStoredPet = answers<tellStoredPet>(PI_ReadStragePetStatus);

/// From one list to the other. Null when it isn't there.
Kept* move(std::vector<Kept>& from, std::vector<Kept>& to, int32 uuid, int32 home) {
  const auto found = std::ranges::find(from, uuid, petUuid);
  if (found == from.end()) return nullptr;
  // The pet is copied over before its old entry goes. Both lists change, so pointers into either
  // are void, and the one given back holds until the next change of its list. Its type is replaced
  // as a whole, with all its bits.
  to.push_back(std::move(*found));
  from.erase(found);
  to.back().status.type = home;
  return &to.back();
}

void storePet(Person& who, const DepositStragePetPacket& wish) {
  auto& herd = petsOf(who);
  // Counted before the move, as the price goes by those already stored: the first is free, with
  // two there it costs 2 * 2 * 100 = 400 coins. A ticket pays instead.
  const auto count = int32(herd.stored.size());
  const bool isStored = move(herd.pets, herd.stored, wish.petuuid, 0);
  // Otherwise the house would go on naming a pet that isn't on the island.
  if (isStored) leaveHouse(who, wish.petuuid);
  if (isStored && wish.ticketuuid) take(who, wish.ticketuuid, 1);
  if (isStored && !wish.ticketuuid) who.part<Purse>().coins -= count * count * 100;
  tellResult(who, PI_DepositStragePet, !isStored);
}
const auto storingPet = answers<storePet>();

void pickUp(Person& who, const AvatarUuidPacket& wish) {
  const auto* pet = petsOf(who).fetch(wish.uuid, Status::FREE);
  who.send(PI_PickUpStragePet, pet ? *pet : Kept{});
}
const auto pickingUp = answers<pickUp>(PI_PickUpStragePet);

// These are the same records the handlers send when they can't do what is wished, so change both
// together. The last belongs to bringHome, with the pet houses.
const auto refusals =
    refuses(PI_WildPetKeep, Status{}) && refuses(PI_PetFeed, PetFeedPacketRes{}) &&
    refuses(PI_PetSynthesize, PetSynthesizePacketRes{2, {}}) &&
    refuses(PI_PetEggSkill, PetEggSkillPacketRes{}) && refuses(PI_PickUpStragePet, Kept{}) &&
    refuses(PI_PickUpStragePetToHut, Kept{});

}  // namespace

void learn(PetBaseIslandStatusPacket& pet, PetStatus what, int32 experience) {
  constexpr int16 kHighest = 100;
  const auto& talent = kTalents[size_t(what)];
  auto& level = pet.status.*talent.level;
  auto& rest = pet.*talent.experience;
  // Experience adds up towards the next level, and one gain may bring several. What is left over
  // stays for the next time; at level 100 it is no longer spent.
  rest = int16(rest + experience);
  while (level < kHighest && rest >= PetGrowth::neededExperience(level))
    rest = int16(rest - PetGrowth::neededExperience(level++));
  int32 sum = 0;
  for (const auto& one : kTalents) sum += pet.status.*one.level;
  // All six talents count: at 6 each the level is 36 / 3 + 1 = 13, but with a _base of 10 it is 26
  // / 3 + 1 = 9. It is 1 at least.
  pet.status.lv = int16(std::max(sum - pet.status._base, 0) / 3 + 1);
}

// Stored pets aren't found. The pointer goes into the list, so it holds until a pet is added or
// removed.
IslandPetStatusPacket* IslandPets::find(int32 uuid) {
  const auto found = std::ranges::find(pets, uuid, petUuid);
  return found == pets.end() ? nullptr : &*found;
}

IslandPetStatusPacket* IslandPets::fetch(int32 uuid, int32 home) {
  return move(stored, pets, uuid, home);
}

/// Some hours after a meal they are hungry, and each day ready for another training.
void tellIslandPets(Person& owner, Person& who) {
  constexpr int8 kStarving = 7;
  const int64 now = thisHour();
  // The owner's pets are brought up to date even when a guest is the one who is told.
  auto& herd = petsOf(owner);
  for (auto& pet : herd.pets) {
    const auto last = lastOf(owner, petUuid(pet));
    // A pet that is hungry already keeps its food type; a hatched one stays with FASTING until it
    // has eaten.
    if (now - last.meal >= kHungryAfter && !(pet.flag & Kept::FED))
      pet.flag |= Kept::FED, pet.foodtype = WildPetStatus::HUNGER;
    if (last.training != today()) pet.flag |= Kept::TRAINED;
  }
  if (now - lastOf(owner, 0).meal >= kHungryAfter) herd.wild.foodType = kStarving;
  // Before the list is sent, because the HOMELESS bit travels in it.
  findHomes(owner);
  who.send(IslandPetHungryTimeNoticePacket{kHungryAfter});
  who.send(IslandPetListPacketRes{int8(herd.pets.size()), herd.pets});
}

}  // namespace morva::sample
