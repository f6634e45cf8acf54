// Planters: what grows in them is a day older at its owner's next visit, if it was watered.
#include "sampleworld/world/farm.h"

#include "net/packets/account.h"
#include "net/packets/house.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

// Bits of a plant's flag that can stand together: a ripe plant wanting water has 1 | 2 = 3.
constexpr int8 kThirsty = 1, kRipe = 2;
// Values of modelIndex, not bits. An empty planter has -1 there.
constexpr int8 kSown = 0, kBud = 1, kMature = 2;

constexpr struct Crop {
  int32 seed;
  int16 kind;
  int32 fruit;
  bool isTree;
} kCrops[] = {{9511, 51, 9521, true}, {9512, 1, 9522, false}};

// Null for whatever isn't in kCrops, which is how sow tells seeds from other things.
const Crop* cropOf(int32 seed) {
  const auto found = std::ranges::find(kCrops, seed, &Crop::seed);
  return found == std::end(kCrops) ? nullptr : found;
}

// A seedID of 0 marks an empty planter. The indices 1 to 3 stay with their planters whatever grows
// there, since uuidOf finds the planter on the island by them. The first one starts with something
// to reap.
struct Farm {
  std::vector<CultivationDataPacket> plants{{9511, 1, 6, 51, 8, kMature, kThirsty | kRipe},
                                            {0, 2, 0, 0, 0, -1, 0},
                                            {0, 3, 0, 0, 0, -1, 0}};
  std::vector<CultivationHarvestDataPacket> box;
  int8 hasGifts = false;
};
const auto rememberedFarm = remembers<Farm>("farm");

constexpr int32 kCompost = 9306, kEdibleCompost = 9513;

// Gives once. hasGifts takes the answer of findsAtFirst, so while that is false the next visit to
// an island tries again.
void giveSeeds(Person& who) {
  auto& hasGifts = who.part<Farm>().hasGifts;
  if (!who.world().isIsland() || hasGifts) return;
  std::vector<ItemPacket> things;
  for (auto [item, count] : {std::pair{kPlanter, 1}, {9511, 5}, {9512, 5}, {kCompost, 20}})
    things.push_back({.id = item, .slotnum = int16(count), .flag = ItemPacket::STACKABLE});
  hasGifts = findsAtFirst(who, things, "種とプランター~seeds and a planter");
}
const auto seedsToBeginWith = whenEntering<giveSeeds>(27);

/// Characters may have been given some that pets would eat.
void exchangeCompost(Person& who) {
  // Only the id changes: a heap keeps its uuid and count, and isn't joined with compost that is
  // there already.
  for (auto& item : who.part<Bag>().items)
    if (item.id == kEdibleCompost) item.id = kCompost;
}
const auto exchange = whenEntering<exchangeCompost>(24);

/// By its index, or none when the planter stands nowhere.
int32 uuidOf(Person& who, int32 index) {
  // Looks through the things on each of the owner's places; a planter carries the index of its
  // plant in motherUuid.
  for (const auto& place : who.part<Islands>().places)
    for (const auto& thing : place.things)
      if (thing.itemID == kPlanter && thing.motherUuid == index) return thing.arangeUuid;
  return 0;
}

// The client names a planter by the uuid of its arrangement. Without the test for 0, such a wish
// would match the first planter that stands nowhere, as uuidOf gives 0 for that too. The pointer
// leads into the farm itself, so what is written through it stays.
CultivationDataPacket* plantIn(Person& who, int32 planter) {
  auto& plants = who.part<Farm>().plants;
  const auto found = std::ranges::find_if(
      plants, [&](const auto& plant) { return planter && uuidOf(who, plant.index) == planter; });
  return found == plants.end() ? nullptr : &*found;
}

// A visitor sees the plants of the host, wherever the host is now; if nobody is found, their own.
void tellPlants(Person& who) {
  const auto host = who.world().findAnywhere(who.part<Stay>().host);
  who.send(CultivationDataVector{(host ? *host : who).part<Farm>().plants});
}
const auto tellingPlants = answers<tellPlants>(PI_Cultivation);

void sow(Person& who, const CultivationSeedsPacket& wish) {
  const auto* seed = who.part<Bag>().find(wish.seeduuid);
  const auto* crop = seed ? cropOf(seed->id) : nullptr;
  auto* plant = plantIn(who, wish.planteruuid);
  // Everything is checked before anything changes, so a refused wish costs neither seed nor
  // fertilizer. The empty packet is the refusal.
  if (!crop || !plant || plant->seedID || !who.part<Bag>().find(wish.fertilizeruuid))
    return who.send(CultivationDataPacket{});
  *plant = {crop->seed, plant->index, 0, crop->kind, 4, kSown, kThirsty};
  // The plant is filled before the seed is taken, and crop points into kCrops, not into the bag.
  take(who, wish.seeduuid, 1);
  take(who, wish.fertilizeruuid, 1);
  who.send(*plant);
}
const auto sowing = answers<sow>();
const auto notSown = refuses(PI_CultivationSeeds, CultivationDataPacket{});

void water(Person& who, const AvatarUuidPacket& planter) {
  auto* plant = plantIn(who, planter.uuid);
  // An empty planter has flag 0 and so isn't thirsty: watering it fails, as does watering twice.
  // Clearing the bit is what lets growOvernight age the plant; kRipe stays as it was.
  const bool isThirsty = plant && plant->flag & kThirsty;
  if (isThirsty) plant->flag &= ~kThirsty;
  tellResult(who, PI_CultivationWatering, !isThirsty);
}
const auto watering = answers<water>(PI_CultivationWatering);

void clearPlanter(CultivationDataPacket& plant) { plant = {0, plant.index, 0, 0, 0, -1, 0}; }

void reap(Person& who, const AvatarUuidPacket& planter) {
  CultivationHarvestDataPacketVector harvest;
  if (auto* plant = plantIn(who, planter.uuid); plant && plant->flag & kRipe) {
    // Not tested for null: kRipe lies on plants whose seed came from kCrops, so a crop has to stay
    // in that table as long as somebody may still grow it.
    const auto* crop = cropOf(plant->seedID);
    harvest.array.push_back({crop->fruit, plant->harvestNum});
    who.part<Farm>().box.push_back(harvest.array[0]);
    // A tree keeps its days, so after one watering and one night it is ripe again. Other crops
    // leave the planter empty for the next seed.
    if (crop->isTree)
      plant->flag = kThirsty;
    else
      clearPlanter(*plant);
  }
  // If nothing was ripe, the list goes out empty.
  who.send(PI_CultivationHarvest, harvest);
}
const auto reaping = answers<reap>(PI_CultivationHarvest);
const auto notReaped = refuses(PI_CultivationHarvest, CultivationHarvestDataPacketVector{});

void destroyPlant(Person& who, const AvatarUuidPacket& planter) {
  auto* plant = plantIn(who, planter.uuid);
  if (plant) clearPlanter(*plant);
  tellResult(who, PI_CultivationDestruction, !plant);
}
const auto destroying = answers<destroyPlant>(PI_CultivationDestruction);

/// Several heaps of the same are one to the player.
bool takeOut(std::vector<CultivationHarvestDataPacket>& box, int32 item, int32 count) {
  // Heaps of 3 and 4 with 5 to take: all is 7, both heaps go, and one of 2 is put at the end. Too
  // few, or a count below 1, changes nothing.
  int32 all = 0;
  for (const auto& heap : box) all += heap.itemID == item ? heap.num : 0;
  if (count < 1 || all < count) return false;
  std::erase_if(box, [=](const auto& heap) { return heap.itemID == item; });
  if (all > count) box.push_back({item, int16(all - count)});
  return true;
}

void emptyBox(Person& who, const HarvestListUpdatePacket& wish) {
  const auto [item, count] = wish.harvestData;
  const ItemPacket found{.id = item, .slotnum = count, .flag = ItemPacket::STACKABLE};
  const bool isTaken = wish.type == HarvestListUpdatePacket::TAKE;
  // The bag is asked first, because takeOut already changes the box: with a full bag it isn't
  // called. For a type other than TAKE the fruit leaves the box without reaching the bag.
  const bool isDone =
      (!isTaken || who.part<Bag>().fits(found)) && takeOut(who.part<Farm>().box, item, count);
  if (isDone && isTaken) give(who, found);
  tellResult(who, PI_HarvestListUpdate, !isDone);
}
const auto emptying = answers<emptyBox>();

void tellBox(Person& who) {
  who.send(PI_ReadHarvestList, CultivationHarvestDataPacketVector{who.part<Farm>().box});
}

void growOvernight(CultivationDataPacket& plant) {
  // Unwatered plants stand still; they don't wither.
  if (!plant.seedID || plant.flag & kThirsty) return;
  // Watered each day, a seed goes from day 0 to 1 and is a bud, then to 2 and is mature and ripe.
  // Each step leaves it thirsty again.
  plant.modelIndex = ++plant.elapsedDay < 2 ? kBud : kMature;
  plant.flag = plant.modelIndex == kMature ? kThirsty | kRipe : kThirsty;
}

}  // namespace

void tellFarm(Person& who) {
  // Each call counts as a night, so it belongs to an arrival and not to a mere refresh. Growing
  // comes before telling, so the client hears of the new day.
  for (auto& plant : who.part<Farm>().plants) growOvernight(plant);
  ObjectIndexDataPacketRes things;
  // The second number is 1 for a planter that stands nowhere, 0 for one that is set up.
  for (const auto& plant : who.part<Farm>().plants)
    things.planterList.push_back(
        {{plant.index, int8(uuidOf(who, plant.index) == 0)}, plant.seedID});
  who.send(things);
  tellBox(who);
}

void harvest(Person& who, const CultivationHarvestDataPacket& fruit) {
  // Goes in as a heap of its own; takeOut adds up equal ones later.
  who.part<Farm>().box.push_back(fruit);
  tellBox(who);
}

}  // namespace morva::sample
