// What a character does on its own islands. What stands there left the bag, and comes back to it.
#include "sampleworld/world/island.h"

#include "net/packets/bag.h"
#include "net/packets/house.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/neighbours.h"
#include "sampleworld/world/pet_care.h"

namespace morva::sample {
namespace {

const auto rememberedIslands = remembers<Islands>("places");

// Runs on entering and gives the things once: it stops when this world is no island or hasGifts is
// already set.
void fillBag(Person& who) {
  auto& hasGifts = who.part<Islands>().hasGifts;
  if (!who.world().isIsland() || hasGifts) return;
  std::vector<ItemPacket> things;
  for (int32 item : {51001, 51004, 51030, 51061, 51063, 51064, 51066})
    things.push_back({.id = item, .slotnum = 3, .flag = ItemPacket::STACKABLE});
  // The result is kept as the mark, so when findsAtFirst returns false the next entering tries
  // again.
  hasGifts = findsAtFirst(who, things, "島の品~things for your island");
}
const auto gifts = whenEntering<fillBag>(25);

void tellPaidItems(Person& who) {
  who.send(IslandBillingObjectPacketArray{.page = 1, .max = 1, .list = who.part<Islands>().paid});
}
const auto paidItems = answers<tellPaidItems>(PI_GetIslandPremiumList);

void tellIslandPoints(Person& who) {
  who.send(IslandPointPacketRes{who.part<IslandPets>().points, 9999});
}
const auto islandPoints = answers<tellIslandPoints>(PI_IslandPoint);

// An owner who can't be found is replaced by the asker, who then gets the list of their own
// islands.
void tellIslands(Person& who, const GetIslandListPacket& whose) {
  const auto owner = who.world().findAnywhere(whose.owneruuid);
  who.send(GetIslandListPacketRes{.islandList = listOf((owner ? *owner : who).part<Islands>())});
}
const auto islandList = answers<tellIslands>();

/// Lies beside the bag.
bool isPaid(int32 item) {
  return (item >= 50001 && item <= 50100) || item == 57639 || item == 57640 || item == 51051 ||
         item == 51052;
}

// A negative count takes away. An item that isn't listed yet gets an entry at 0 first, and one
// that drops to 0 keeps its entry: {50002, 1} with -1 becomes {50002, 0}.
void layBeside(std::vector<IslandBillingObject>& paid, int32 item, int32 count) {
  auto lying = std::ranges::find(paid, item, &IslandBillingObject::itemID);
  if (lying == paid.end()) lying = paid.insert(paid.end(), {item, 0});
  lying->num = int16(std::max(lying->num + count, 0));
}

// Paid items are counted in the list beside the bag, others in the single stack that stackOf
// returns, which is also the one that exchange takes from.
int32 countAtHand(Person& who, int32 item) {
  const auto& paid = who.part<Islands>().paid;
  if (isPaid(item)) {
    const auto lying = std::ranges::find(paid, item, &IslandBillingObject::itemID);
    return lying == paid.end() ? 0 : lying->num;
  }
  const auto* stack = who.part<Bag>().stackOf({.id = item, .flag = ItemPacket::STACKABLE});
  return stack ? stack->slotnum : 0;
}

/// What is new on the list leaves the bag, what is gone from it returns there. False, and nothing
/// changes, when something isn't there.
bool exchange(Person& who, std::vector<ArangeObjectPacket>& now,
              const std::vector<ArangeObjectPacket>& wanted) {
  // Counts what has to move for each item: wanted minus now. From two planters and a seller to one
  // planter and a house gives planter -1, seller -1, house +1. Things that merely moved give 0.
  std::map<int32, int32> placed;
  for (const auto& thing : wanted) ++placed[thing.itemID];
  for (const auto& thing : now) --placed[thing.itemID];
  // Everything is checked before anything moves, so a refusal leaves bag, paid list and layout as
  // they were. Items that come back have a negative count and pass.
  for (auto [item, count] : placed)
    if (count > countAtHand(who, item)) return false;
  auto& bag = who.part<Bag>();
  for (auto [item, count] : placed) {
    if (isPaid(item)) {
      // The sign turns here, because what is laid down is missing beside the bag: +1 on the island
      // is -1 in the paid list.
      layBeside(who.part<Islands>().paid, item, -count);
      continue;
    }
    // A count of -2 means that two came off the island, so a stack of 2 goes into the bag.
    if (count < 0)
      bag.add({.id = item, .slotnum = int16(-count), .flag = ItemPacket::STACKABLE});
    else if (const auto* stack = bag.stackOf({.id = item, .flag = ItemPacket::STACKABLE}))
      bag.remove(stack->uuid, count);
  }
  // The whole list is taken over, with positions, so a layout that only moves things is stored too
  // though nothing was exchanged.
  now = wanted;
  return true;
}

/// The answers to a layout have bits, of which the second one alone refuses.
constexpr int8 kStored = 1, kNotStored = 3;
const auto refusals = refuses(PI_IslandWriteArange, ResultPacket{kNotStored}) &&
                      refuses(PI_HouseWriteArange, ResultPacket{kNotStored});

void place(Person& who, const IslandArangeDataPacket& wish) {
  // Numbers outside 1 to 4 mean the first place, as at() decides.
  const bool isDone = exchange(who, who.part<Islands>().at(wish.islandNo).things, wish.list);
  tellResult(who, PI_IslandWriteArange, isDone ? kStored : kNotStored);
}
const auto placing = answers<place>(PI_IslandWriteArange);

// Finds the inside of a house, that is a place whose own item is kHouse. The house that stands
// among the things of an outdoor place doesn't count. Null when there is none, so callers check
// first; with several, the first is taken.
Islands::Spot* houseOf(Person& who) {
  auto& places = who.part<Islands>().places;
  const auto found = std::ranges::find(places, kHouse, &Islands::Spot::item);
  return found == places.end() ? nullptr : &*found;
}

void furnish(Person& who, const HouseWriteArangePacket& wish) {
  auto* house = houseOf(who);
  // Without a house, exchange isn't called and the answer is kNotStored.
  const bool isDone = house && exchange(who, house->things, wish.list);
  tellResult(who, PI_HouseWriteArange, isDone ? kStored : kNotStored);
}
const auto furnishing = answers<furnish>();

void build(Person& who, const HouseAddPacket& wish) {
  who.part<Islands>().at(wish.setIslandNo) = {kHouse};
  tellResult(who, PI_HouseAdd);
}
const auto building = answers<build>();

/// Only an empty house. 1 is yes.
void letGo(Person& who, const IsPutAwayHousePacket&) {
  auto* house = houseOf(who);
  // Having no house counts as empty as well, so the answer is yes and nothing changes.
  const bool isEmpty = !house || house->things.empty();
  if (house && isEmpty) *house = {};
  tellResult(who, PI_IsPutAwayHouse, isEmpty);
}
const auto lettingGo = answers<letGo>();

// ---- The four places

/// Whose island it is stays the same.
void change(Person& who, PacketIdToClient way, int32 number) {
  // The layout comes from the host in Stay, not from whoever moves. If the host can't be found,
  // the character's own islands are used.
  const auto host = who.world().findAnywhere(who.part<Stay>().host);
  who.send(way, layoutOf(host ? *host : who, number));
  // The old area is read before standIn replaces it, so a character on an open island stays among
  // open ones and a builder stays apart.
  standIn(who, number, who.place.area > kOpenIslands);
}

void goElsewhere(Person& who, const IslandMovePacket& wish) {
  // Remembered for goOutside, which returns to this place. goInside leaves it alone for that
  // reason.
  who.part<Stay>().place = wish.islandNo;
  change(who, PI_IslandMove, wish.islandNo);
}
const auto goingElsewhere = answers<goElsewhere>();

void goInside(Person& who, const IslandHouseInPacket& wish) {
  // Must come before change, since standIn puts the character at 32, 32 and the spot at the door
  // would be lost.
  who.part<Stay>().outside = who.place;
  change(who, PI_HouseIn, wish.areaNo);
}
const auto goingInside = answers<goInside>();

void goOutside(Person& who, const IslandHouseOutPacket&) {
  const auto& stay = who.part<Stay>();
  change(who, PI_HouseOut, stay.place);
  // Must come after change for the same reason. Only x and z are restored, because standIn has
  // just worked out the area.
  who.place.x = stay.outside.x, who.place.z = stay.outside.z;
}
const auto goingOutside = answers<goOutside>();

constexpr int8 kNotOwned = 1, kBagIsFull = 2;

/// What stood there comes back into the bag, and the island itself to those that are paid for.
int8 emptyPlace(Person& who, int32 number) {
  auto& islands = who.part<Islands>();
  // A free place in the bag is asked for only when something stands there; an empty place can be
  // cleared with a full bag.
  if (!islands.at(number).things.empty() && who.part<Bag>().placesLeft() < 1) return kBagIsFull;
  // With an empty wish every count is negative, so this can't be refused and everything goes back.
  exchange(who, islands.at(number).things, {});
  // 0 marks a place with nothing on it, which listOf leaves out.
  islands.at(number).item = 0;
  return 0;
}

void settleIsland(Person& who, const IslandIndexPacket& wish) {
  // The old island goes back first, so it can be laid down again at once: the only 50002 goes from
  // 0 to 1 here, and the exchange below takes it back to 0.
  const int8 result = emptyPlace(who, wish.islandNo);
  auto& islands = who.part<Islands>();
  if (result == 0) {
    auto& place = islands.at(wish.islandNo);
    // The land itself becomes the first thing of the layout and is taken like any other item. If
    // the character has none, the place stays empty and the answer is kNotOwned.
    if (!exchange(who, place.things, {{wish.itemID, wish.islandNo, 0, 0, 0, 0, 0, 0}}))
      return who.send(PI_IslandAdd, IslandAddPacketRes{kNotOwned});
    place.item = wish.itemID;
  }
  who.send(PI_IslandAdd, IslandAddPacketRes{result});
}
const auto settlingPlace = answers<settleIsland>();

void clearPlace(Person& who, const IslandDestructionPacket& wish) {
  who.send(PI_IslandDestruction, IslandAddPacketRes{emptyPlace(who, wish.islandNo)});
}
const auto clearingPlace = answers<clearPlace>();

// The number is kept as it comes, with both starting places in it; enterIsland takes it apart.
void chooseStart(Person& who, const IslandFirstLoginSavePacket& wish) {
  who.part<Islands>().start = wish.startIsland;
  tellResult(who, PI_IslandFirstLoginSave);
}
const auto choosing = answers<chooseStart>();

}  // namespace

IslandIndexDataArray listOf(const Islands& islands) {
  IslandIndexDataArray list{.invite = islands.start};
  for (int16 number = 1; const auto& place : islands.places) {
    // The number counts empty places too, so it stays the one that at() expects: islands in the
    // first and third place are listed as 1 and 3.
    if (place.item) list.indexArray.push_back({.index = {number, place.item}});
    ++number;
  }
  return list;
}

void standIn(Person& who, int32 number, bool isOpen) {
  // Leaving comes before the place changes and meeting after it, so that each happens with the
  // right place set.
  leaveNeighbours(who);
  const int32 owner = who.part<Stay>().host;
  const auto host = who.world().findAnywhere(owner);
  // The host's place decides whether this is indoors, also for guests.
  const bool isIndoors = (host ? *host : who).part<Islands>().at(number).item == kHouse;
  // Gives each place of each host an area of its own: place 2 of host 2105 is 21052. One digit is
  // enough for 1 to 4. kIndoors and kOpenIslands are added on top, and other code tells open
  // islands by comparing with kOpenIslands.
  const int32 place = owner * 10 + number + (isIndoors ? kIndoors : 0);
  who.place = {place + (isOpen ? kOpenIslands : 0), 32, 32};
  if (isOpen) meetNeighbours(who);
}

IslandArangeDataPacket layoutOf(Person& owner, int32 number) {
  return {number, owner.part<Islands>().at(number).things};
}

}  // namespace morva::sample
