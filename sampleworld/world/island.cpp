// The islands' server: each character has an island, and a house whose inside is a place of its
// own. What stands there left the bag, and comes back to it.
#include "net/packets/island.h"

#include "net/packets/bag.h"
#include "net/packets/house.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/neighbours.h"

namespace morva::sample {
namespace {

constexpr int32 kLand = 50001, kOtherLand = 50002, kHouse = 51040;
constexpr int16 kArea = 101;  // both owner and guests come in on the first island

/// Outdoors the land itself is the first thing.
struct Islands {
  IslandArangeDataPacket outside{1,
                                 {{kLand, 1, 0, 0, 0, 0, 0, 0},
                                  {51002, 10, 0, 0, 32, 0, 40, 0},
                                  {51003, 11, 0, 0, 26, 0, 36, 0},
                                  {kHouse, 12, 1, 0, 40, 0, 27, 0}}};
  int32 houseArea = 0;  // the place of the house's inside; 0 has none
  std::vector<ArangeObjectPacket> inside;
  int8 hasGifts = false;
};
const auto rememberedIslands = remembers<Islands>("islands");

void tellSettings(Person& who) {
  who.send(
      PI_IslandReadCustomerStatus,
      IslandCustomerStatusPacket{
          .inviteType = IslandCustomerStatusPacket::NUMBER, .number = 10, .startIsland = kArea});
}
const auto settings = answers<tellSettings>(PI_IslandReadCustomerStatus);

IslandIndexDataArray listOf(const Islands& islands) {
  IslandIndexDataArray list{.invite = kArea, .indexArray = {{.index = {1, kLand}}}};
  if (islands.houseArea) list.indexArray.push_back({.index = {int16(islands.houseArea), kHouse}});
  return list;
}

/// Who comes for the first time finds some of each thing.
void fillBag(Person& who) {
  if (!who.world().isIsland() || std::exchange(who.part<Islands>().hasGifts, int8(true))) return;
  for (int32 item : {51001, 51004, 51061, 51063, 51064, 51066})
    who.part<Bag>().add({.id = item, .slotnum = 3, .flag = ItemPacket::STACKABLE});
}
const auto gifts = whenEntering<fillBag>(25);

/// Where the character will stand in the field again.
struct FieldPlace {
  std::optional<Place> place;
};

void enter(Person& who, const IslandLoginPacket& wish) {
  constexpr int16 kOpen = 2;
  auto& islands = who.part<Islands>();
  who.send(IslandLoginPacketRes{.arangeData = islands.outside, .islandList = listOf(islands)});
  if (wish.mode != kOpen) return;
  auto& before = who.part<FieldPlace>().place;
  if (!before) before = who.place;
  who.place = {kOpenIsland, 32, 32};
  meetNeighbours(who);
}
const auto entering = answers<enter>();

void goHome(Person& who) {
  if (auto before = std::exchange(who.part<FieldPlace>().place, {})) who.place = *before;
}
const auto goingHome = whenLeaving<goHome>();

void tellPaidItems(Person& who) {
  who.send(IslandBillingObjectPacketArray{.page = 1, .max = 1, .list = {{kOtherLand, 1}}});
}
const auto paidItems = answers<tellPaidItems>(PI_GetIslandPremiumList);

void tellIslandPoints(Person& who) { who.send(IslandPointPacketRes{1000, 9999}); }
const auto islandPoints = answers<tellIslandPoints>(PI_IslandPoint);

void tellIslands(Person& who, const GetIslandListPacket&) {
  who.send(GetIslandListPacketRes{.islandList = listOf(who.part<Islands>())});
}
const auto islandList = answers<tellIslands>();

/// What is new on the list leaves the bag, what is gone from it returns there.
void exchange(Person& who, std::vector<ArangeObjectPacket>& now,
              const std::vector<ArangeObjectPacket>& wanted) {
  std::map<int32, int32> placed;
  for (const auto& thing : wanted) ++placed[thing.itemID];
  for (const auto& thing : now) --placed[thing.itemID];
  auto& bag = who.part<Bag>();
  for (auto [item, count] : placed) {
    if (count < 0) bag.add({.id = item, .slotnum = int16(-count), .flag = ItemPacket::STACKABLE});
    auto* stack = count > 0 ? bag.stackOf({.id = item, .flag = ItemPacket::STACKABLE}) : nullptr;
    if (!stack) continue;
    stack->slotnum = int16(stack->slotnum - count);
    if (stack->slotnum < 1) std::erase_if(bag.items, [&](auto& one) { return one.id == item; });
  }
  now = wanted;
}

void place(Person& who, const IslandArangeDataPacket& wish) {
  exchange(who, who.part<Islands>().outside.list, wish.list);
  who.send(PI_IslandWriteArange, ResultPacket{0});
}
const auto placing = answers<place>(PI_IslandWriteArange);

void furnish(Person& who, const HouseWriteArangePacket& wish) {
  exchange(who, who.part<Islands>().inside, wish.list);
  who.send(PI_HouseWriteArange, ResultPacket{0});
}
const auto furnishing = answers<furnish>();

void build(Person& who, const HouseAddPacket& wish) {
  who.part<Islands>().houseArea = wish.setIslandNo;
  who.send(PI_HouseAdd, ResultPacket{0});
}
const auto building = answers<build>();

void goInside(Person& who, const IslandHouseInPacket& wish) {
  who.send(PI_HouseIn, IslandArangeDataPacket{wish.areaNo, who.part<Islands>().inside});
}
const auto goingInside = answers<goInside>();

void goOutside(Person& who, const IslandHouseOutPacket&) {
  who.send(PI_HouseOut, who.part<Islands>().outside);
}
const auto goingOutside = answers<goOutside>();

/// Only an empty house. 1 is yes.
void letGo(Person& who, const IsPutAwayHousePacket&) {
  auto& islands = who.part<Islands>();
  const bool isEmpty = islands.inside.empty();
  if (isEmpty) islands.houseArea = 0;
  who.send(PI_IsPutAwayHouse, ResultPacket{int8(isEmpty)});
}
const auto lettingGo = answers<letGo>();

}  // namespace
}  // namespace morva::sample
