// Who fishes on the islands, what they catch, and what becomes of it.
#include "net/packets/fishing.h"

#include "net/packets/script.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/guild_quests.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/missions.h"
#include "sampleworld/world/pet_care.h"

namespace morva::sample {
namespace {

using Fish = GraftFishDataPacket;

// What the box holds. keepCatch and sell both keep to it.
constexpr size_t kPlaces = 20;

// casts only rises: it gives each fish its uuid and decides kind, size and difficulty, so the
// catches of a character follow a fixed course.
struct FishBox {
  std::vector<Fish> fish;
  std::vector<GraftFishRecordUnit> records;
  int32 casts = 0;
  int8 hasTackle = false;
};
const auto rememberedFish = remembers<FishBox>("fish");

/// What is on the line.
struct Hooked {
  // Empty when nothing is on the line.
  std::optional<Fish> fish;
  // Set only by followFight, and only with a fish there, so whoever sees it true may read fish
  // without asking.
  bool isLanded = false;
};

void tellFishBox(Person& who) { who.send(GraftFishBoxListPacketArray{who.part<FishBox>().fish}); }
const auto tellingFishBox = answers<tellFishBox>(PI_Graft_FishingBoxList);
void tellRecords(Person& who) {
  who.send(GraftFishRecordListPacketArray{who.part<FishBox>().records});
}

void equipFisher(Person& who) {
  constexpr int32 kRod = 4101, kFloat = 5201, kBait = 9501;
  if (!who.world().isIsland()) return;
  auto& hasTackle = who.part<FishBox>().hasTackle;
  // The skill points come along with the tackle, once. If findsAtFirst gives false, both wait for
  // the next visit.
  if (!hasTackle) {
    hasTackle = findsAtFirst(who,
                             {{.id = kRod, .slotnum = 1, .attack = 1},
                              {.id = kFloat, .slotnum = 1},
                              {.id = kBait, .slotnum = 20, .flag = ItemPacket::STACKABLE}},
                             "釣り道具~fishing tackle");
    if (hasTackle) flagOf(who, FlagListPacket::FLAG_FISHING_SKILL_POINTS) = 500;
  }
  tellFishBox(who);
  tellRecords(who);
}
const auto tackling = whenEntering<equipFisher>(29);

int32 fishInMaster(int32 fish, const char* column) {
  return masterNumber("IslandFishMaster", fish, column);
}

/// One kind after another, each harder to get than the last.
void cast(Person& who, const FishingModeStartPacket& wish) {
  constexpr int32 kKinds = 3;
  auto& bag = who.part<Bag>();
  const auto bait = std::ranges::find(bag.items, wish.feedid, &ItemPacket::id);
  // The wish names the bait by its item id, but take wants the uuid of one heap, so the first
  // fitting heap pays.
  if (wish.feedid && bait != bag.items.end()) take(who, bait->uuid, 1);
  // kind uses the count before this cast: casts 0, 1, 2 give the kinds 1, 2, 3, and cast 3 begins
  // anew.
  const int32 count = who.part<FishBox>().casts++, kind = count % kKinds + 1;
  const int32 least = fishInMaster(kind, "MinRandSize"), most = fishInMaster(kind, "MaxRandSize");
  // For count 5 the uuid is 6, the kind 3, and 5 * 37 % 100 = 85; between 100 and 300 that makes
  // 100 + 200 * 85 / 100 = 270. The share ends at 99, so the size stays below the greatest if the
  // two differ.
  const Fish fish{1 + count, kind, least + (most - least) * (count * 37 % 100) / 100};
  // Replaces the whole part, so an earlier catch that was neither sold nor kept is gone.
  who.part<Hooked>() = {fish};
  who.send(GraftFishingStartPacketResult{{{.id = fish.fishID,
                                           .fishSize = fish.fishSize,
                                           .difficulty = count * 10 % 70,
                                           .maxFishPhysical = 100,
                                           .fishUuid = fish.uuid}}});
}
const auto casting = answers<cast>();
const auto noBite = refuses(PI_Graft_FishingStart, GraftFishingStartPacketResult{});

// Nothing to do yet: followFight judges the fight by the reports that come later.
void beginFight(Person&) {}
const auto hookedFish = answers<beginFight>(PI_Graft_FishingFightStart);

/// The line is in, and the fish behind the edge.
void followFight(Person& who, const GraftFishingFightPacket& fight) {
  auto& hooked = who.part<Hooked>();
  // Reports may go on after the landing; without isLanded the same fish would count again for the
  // record and for the guild.
  if (!hooked.fish || hooked.isLanded || fight.fishDistace > 0 || fight.fishPositionY < 100) return;
  hooked.isLanded = true;
  const Fish& fish = *hooked.fish;
  auto& records = who.part<FishBox>().records;
  auto record = std::ranges::find(records, fish.fishID, &GraftFishRecordUnit::fishID);
  // insert may move the vector, so the iterator it returns has to replace the old one. A new
  // record begins at 0, and the first fish of a kind beats it.
  if (record == records.end()) record = records.insert(record, {fish.fishID, 0, 0});
  ++record->fishingNum;
  GraftFishingFightResult result;
  // Compared before maxSize is raised below, else no fish could be a new record. An equal size
  // isn't one.
  if (fish.fishSize > record->maxSize) result.isNewRecordUuidArray = {fish.uuid};
  record->maxSize = std::max(record->maxSize, fish.fishSize);
  who.send(result);
  const GraftFishingNoticeOtherResult news{who.figure.name, {fish.fishID}, {fish.fishSize}};
  for (const auto& other : who.world().people())
    if (other.get() != &who && areTogether(*other, who)) other->send(news);
  tellRecords(who);
  countForGuild(who, kFishingQuest);
}
const auto fishFights = answers<followFight>();

void loseFish(Person& who) {
  // Clears a landed fish as well as one still fighting.
  who.part<Hooked>() = {};
  who.send(PI_Graft_FishingInterruption, ZeroPacket{});
}
const auto lostFish = answers<loseFish>(PI_Graft_FishingInterruption);

// What becomes of a fish

void pay(Person& who, const Fish& fish) {
  // With a worth of 20, a size of 150 pays 20 * 150 / 100 = 30, and a size of 500 would pay 100
  // but stops at 4 * 20 = 80. The least is 1, and the limit isn't below 10 even for cheap fish.
  const int32 worth = fishInMaster(fish.fishID, "GetIslandPoint");
  who.part<IslandPets>().points +=
      std::min(std::max(worth * fish.fishSize / 100, 1), std::max(4 * worth, 10));
}

/// None unless it has been landed.
std::optional<Fish> takeCatch(Person& who) {
  // The line is emptied in either case, so one catch can't be both sold and kept, and a fish not
  // yet landed is lost.
  const auto hooked = std::exchange(who.part<Hooked>(), {});
  return hooked.isLanded ? hooked.fish : std::nullopt;
}

void sellCatch(Person& who) {
  // Without a catch nothing is paid, but the answer is the same.
  if (const auto fish = takeCatch(who)) pay(who, *fish);
  who.send(PI_Graft_FishingResultSell, ZeroPacket{});
}
const auto sellingCatch = answers<sellCatch>(PI_Graft_FishingResultSell);

void keepCatch(Person& who) {
  auto& box = who.part<FishBox>().fish;
  // With a full box takeCatch isn't called, so the catch stays on the line and can still be sold.
  const auto fish = box.size() < kPlaces ? takeCatch(who) : std::nullopt;
  if (fish) box.push_back(*fish);
  tellResult(who, PI_Graft_FishingResultAddFish, !fish);
}
const auto keepingCatch = answers<keepCatch>(PI_Graft_FishingResultAddFish);

/// All of them or none.
bool sell(Person& who, std::vector<Fish> from,
          const std::vector<GraftFishingBoxSellUnitPacket>& wishes) {
  // from is a copy, so returning false leaves the box as it was.
  std::vector<Fish> sold;
  for (const auto& wish : wishes) {
    const auto fish = std::ranges::find(from, wish.uuid, &Fish::uuid);
    if (fish == from.end()) return false;
    sold.push_back(*fish);
    // A fish sold can't be found again, so a uuid named twice refuses the whole wish.
    from.erase(fish);
  }
  // A full box and a catch are 21 fish: at least one of them has to be sold. Points are paid only
  // after this last test.
  if (from.size() > kPlaces) return false;
  for (const auto& fish : sold) pay(who, fish);
  who.part<FishBox>().fish = std::move(from);
  return true;
}

void sellOne(Person& who, const GraftFishingBoxSellUnitPacket& wish) {
  tellResult(who, PI_Graft_FishingMenuSell, !sell(who, who.part<FishBox>().fish, {wish}));
}
const auto sellingOne = answers<sellOne>();

/// Of the box and the catch together; what is left of both lies in the box.
void sellSeveral(Person& who, const GraftFishingBoxSellPacketArray& wish) {
  auto all = who.part<FishBox>().fish;
  const auto& hooked = who.part<Hooked>();
  // The catch goes into a copy of the box, so it can be sold like the others.
  if (hooked.isLanded) all.push_back(*hooked.fish);
  const bool isSold = sell(who, std::move(all), wish.array);
  // sell has put an unsold catch into the box, so the line must be emptied or the fish would be
  // there twice. On failure it stays on the line.
  if (isSold) takeCatch(who);
  tellResult(who, PI_Graft_FishingResultBundleSell, !isSold);
}
const auto sellingSeveral = answers<sellSeveral>();

/// Somebody else is lucky, too.
void boast(GameServer& world) {
  // Heard only in areas numbered above kOpenIslands. The catch is made up and enters no records.
  for (const auto& who : world.people())
    if (who->place.area > kOpenIslands)
      who->send(GraftFishingNoticeOtherResult{"Nils", {2}, {415}});
}
const auto boasting = every<boast>(90);

}  // namespace
}  // namespace morva::sample
