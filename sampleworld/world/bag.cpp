/*
 * Keeps what characters carry and wear, and answers the client's wishes to wear, use, lock or
 * throw away things. A wish names an item by uuid; the handler looks it up in the Bag, checks it,
 * tells the result and then changes the bag. The methods of Bag change the data and send nothing,
 * while give, take and showWorn change or read it and tell the client too. Other code adds its own
 * effects of items through whenUsed, which fills the map that useItem asks.
 */
#include "sampleworld/world/bag.h"

#include "net/packets/bag.h"
#include "net/packets/message.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/missions.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/relic.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

// A static inside a function is built on the first call. So whenUsed works even when a constant of
// another file calls it before this file's own are initialised.
auto& uses() {
  static std::map<int32, void (*)(Person&)> all;
  return all;
}

constexpr int32 kHealthPotion = 9001, kManaPotion = 9002;
constexpr int8 kFullHp = 1, kFullMp = 2, kNoUse = 26;  // why it is kept
constexpr uint8 kStack = ItemPacket::STACKABLE;

const auto rememberedBag = remembers<Bag>("belongings");

void tellItems(Person& who) { who.send(PI_ItemList, ItemArray{who.part<Bag>().items}); }

// The colour sits in attack, which stackOf compares, so crystals of two colours never join in one
// stack.
ItemPacket crystal(int16 color, int16 count) {
  return {.id = 8121, .slotnum = count, .attack = color, .flag = kStack | ItemPacket::ALCRISTA};
}

constexpr int16 kMorePlaces = 2005;  // the flag that tells of them
constexpr int32 kFewestPlaces = 50;

/// Veterans have all that crafts, crystas and finery call for.
void fillChest(Person& who) {
  auto& bag = who.part<Bag>();
  bag.size = 100;
  // The flag counts only the places beyond the fewest: a size of 100 is told as 50.
  flagOf(who, kMorePlaces) = int16(bag.size - kFewestPlaces);
  constexpr int32 kStacks[] = {11,   12,   8010, 8012, 8013, 8018, 8019, 8020, 8021, 8201,
                               8202, 8203, 8204, 8205, 8206, 8207, 8208, 8209, 8301, 8302,
                               8303, 9187, 9188, 9189, 9190, 9191, 9192, 9195};
  for (const int32 id : kStacks) bag.put({.id = id, .slotnum = 20, .flag = kStack});
  for (const int32 id : {8122, 8123, 8124})
    bag.put({.id = id, .slotnum = 2, .attack = 1, .flag = kStack | ItemPacket::ALCRISTA});
  for (const uint8 star : {1, 1, 6}) bag.put({.id = 4001, .slotnum = 1, .attack = 5, .star = star});
  bag.put({.id = 1801}), bag.put({.id = 3801});
}

/// Everybody begins with the clothes on their body and some of each kind of thing, and finds new
/// potions whenever there are none left and the bag has room.
void tellClothes(Person& who) {
  auto& bag = who.part<Bag>();
  const auto stack = [&](int32 id, int16 count) {
    bag.put({.id = id, .slotnum = count, .flag = kStack});
  };
  // An empty bag is the mark of a beginner. Whoever enters with one gets the whole set, whatever
  // emptied it.
  if (bag.items.empty()) {
    // What the figure wears becomes an item in the bag, and its new uuid goes into the same slot
    // of worn. A slot with 0 stays empty.
    for (size_t slot = 0; slot < who.figure.equip.size(); ++slot)
      if (const int32 id = who.figure.equip[slot]) bag.worn.itemuuid[slot] = bag.put(newItem(id));
    for (int32 thing : {3101, 3103, 4002}) bag.put(newItem(thing));
    auto spare = newItem(1003);
    // The lock makes throwAway refuse this one until the player unlocks it.
    spare.flag = ItemPacket::LOCK;
    bag.put(spare);
    stack(1, 5), stack(2, who.figure.level > 1 ? 250 : 5), stack(8011, 1), stack(8101, 1),
        stack(8102, 1);
    bag.put(crystal(1, 2)), bag.put(crystal(3, 2));
    if (isVeteran(who)) fillChest(who);
    if (who.figure.name == "Mira") stack(11682, 1);  // to rename her guild
  }
  for (int32 potion : {kHealthPotion, kManaPotion})
    if (!std::ranges::count(bag.items, potion, &ItemPacket::id) && bag.placesLeft() > 0)
      stack(potion, 5);
  who.send(PI_EquipListNew, bag.worn);
}
const auto clothes = whenEntering<tellClothes>(20);
const auto items = whenEntering<tellItems>(30);

const auto itemList = answers<tellItems>(PI_ItemList);

/// What the bag lacks can't be worn. Whoever is near sees the new clothes.
void dress(Person& who, const EquipChangePacket& wish) {
  // The wish holds a uuid for each slot, with 0 for an empty one. A single uuid that the bag lacks
  // refuses the whole wish, and worn stays as it was.
  auto& bag = who.part<Bag>();
  const bool isThere =
      std::ranges::all_of(wish.itemuuid, [&](int32 uuid) { return uuid == 0 || bag.find(uuid); });
  tellResult(who, PI_EquipChange, isThere ? 0 : 1);
  if (!isThere) return;
  bag.worn = wish;
  showWorn(who);
}
const auto dressing = answers<dress>(PI_EquipChange);

/// Another hair style, hair colour or face. False for what is none, or no other.
bool restyle(Person& who, int32 item) {
  // The pointer to a member lets one table serve three different fields of the figure. Who already
  // has the look gets false, so useItem goes on to its later cases and doesn't use the item up
  // here.
  constexpr struct {
    int32 item;
    int16 PersonaFigure::* part;
    int16 look;
  } kStyles[] = {{8301, &PersonaFigure::hairType, 2},
                 {8302, &PersonaFigure::hairColor, 5},
                 {8303, &PersonaFigure::faceType, 1}};
  const auto* style = std::ranges::find(kStyles, item, [](auto& one) { return one.item; });
  if (style == std::end(kStyles) || who.figure.*style->part == style->look) return false;
  who.figure.*style->part = style->look;
  who.world().tellArea(who.place.area, who.figure);
  return true;
}

/// Potions give a part of the whole. All is used up.
void useItem(Person& who, const ItemUuidPacket& wish) {
  // The first case that fits ends it: crystals, then looks, then registered effects, then potions.
  // The pointer to the item is not to be used after take, which may erase what it points to.
  constexpr int kPart = 100;  // of 255
  const auto* item = who.part<Bag>().find(wish.itemuuid);
  if (item && openCrystal(who, *item)) return;
  if (item && restyle(who, item->id)) {
    tellResult(who, PI_ItemUse);
    return take(who, wish.itemuuid, 1);
  }
  // Something the bag lacks is looked up as 0 and, with no effect registered for 0, ends at kNoUse
  // below. The effect runs after the item is taken, so it finds the bag as it is without it.
  if (const auto use = uses().find(item ? item->id : 0); use != uses().end()) {
    tellResult(who, PI_ItemUse);
    take(who, wish.itemuuid, 1);
    return use->second(who);
  }
  const bool givesHp = item && item->id == kHealthPotion, givesMp = item && item->id == kManaPotion;
  if (!givesHp && !givesMp) return tellResult(who, PI_ItemUse, kNoUse);
  auto& share = givesHp ? who.hp : who.mp;
  if (share == 255) return tellResult(who, PI_ItemUse, givesHp ? kFullHp : kFullMp);
  // The share goes from 0 to 255 and stops there: 200 and 100 make 255, a gain of 55. With a
  // maximum of 510 that is 510 * 55 / 255 = 110 points. Multiplying comes first, since 55 / 255
  // alone would be 0 in whole numbers.
  const int before = std::exchange(share, uint8(std::min(share + kPart, 255)));
  const int32 points = (givesHp ? maxHp(who) : maxMp(who)) * (share - before) / 255;
  tellResult(who, PI_ItemUse);
  who.send(ItemHealPacket{givesHp ? points : 0, givesMp ? points : 0});
  tellHpMp(who);
  take(who, wish.itemuuid, 1);
}
const auto usingItems = answers<useItem>(PI_ItemUse);
const auto usingNone = refuses(PI_ItemUse, ResultPacket{-1});

void throwAway(Person& who, const ItemDisposePacket& wish) {
  auto& bag = who.part<Bag>();
  const auto* item = bag.find(wish.itemuuid);
  const bool may = item && wish.num > 0 && !item->IsLock() && !bag.wears(wish.itemuuid);
  tellResult(who, PI_ItemDispose, may ? 0 : 1);
  if (!may) return;
  // Copied before take, which may erase the item and leave the pointer dangling. The message after
  // it still needs the id.
  const int32 id = item->id;
  take(who, wish.itemuuid, wish.num);
  who.send(PI_MesItemDispose, MesItemPacket{id});
}
const auto throwingAway = answers<throwAway>();

void lock(Person& who, const ItemLockPacket& wish) {
  auto* item = who.part<Bag>().find(wish.itemuuid);
  tellResult(who, PI_ItemLock, item ? 0 : 1);
  if (!item) return;
  // Clears the bit first and sets it again only for LOCK, so any other value unlocks. The other
  // flags stay.
  item->flag &= uint8(~ItemPacket::LOCK);
  if (wish.lockflag == ItemLockPacket::LOCK) item->flag |= ItemPacket::LOCK;
  who.send(PI_ItemChange, *item);
}
const auto locking = answers<lock>();

/// Fills the bag but for one place, and gives three things more.
void overfill(Person& who, std::istream&) {
  auto& bag = who.part<Bag>();
  while (bag.placesLeft() > 1) give(who, {.id = 3101, .slotnum = 1, .defence = 1});
  give(who, {.id = 1001, .slotnum = 1, .defence = 3});
  // add doesn't ask for room, so these go in even when the bag is full, and placesLeft may fall
  // below zero.
  for (const auto& more : {crystal(2, 99), ItemPacket{.id = 2, .slotnum = 60, .flag = kStack}})
    who.send(PI_ItemCram, bag.add(more));
}
const auto overfilling = order<overfill>("overfill");

void resizeByHand(Person& who, std::istream& words) {
  int32 size = 0;
  if (words >> size) resizeBag(who, size);
}
const auto resizing = order<resizeByHand>("bag SIZE");

}  // namespace

// The pointer goes into the vector: adding or removing items can make it invalid, so look the item
// up again after either.
ItemPacket* Bag::find(int32 uuid) {
  const auto found = std::ranges::find(items, uuid, &ItemPacket::uuid);
  return found == items.end() ? nullptr : &*found;
}

// Both must be stackable and agree in id and attack. How many the stack already holds plays no
// part.
ItemPacket* Bag::stackOf(const ItemPacket& item) {
  const auto found = std::ranges::find_if(items, [&](const ItemPacket& one) {
    return one.id == item.id && one.attack == item.attack && one.IsStackable() &&
           item.IsStackable();
  });
  return found == items.end() ? nullptr : &*found;
}

// put stores a copy under a fresh uuid, so the uuid of the item passed in is dropped, and find is
// what leads to the stored one. When it joins a stack, the stack keeps its uuid and only its count
// grows.
ItemPacket& Bag::add(const ItemPacket& item) {
  auto* stack = stackOf(item);
  if (!stack) return *find(put(item));
  stack->slotnum = int16(stack->slotnum + item.slotnum);
  return *stack;
}

// From a stack of 5, taking 2 leaves 3 and gives the stack back. Taking 5 or more erases it and
// gives null, and so does any count for what doesn't stack.
const ItemPacket* Bag::remove(int32 uuid, int32 count) {
  auto* item = find(uuid);
  if (item && item->IsStackable() && item->slotnum > count) {
    item->slotnum = int16(item->slotnum - count);
    return item;
  }
  std::erase_if(items, [=](const ItemPacket& one) { return one.uuid == uuid; });
  return nullptr;
}

// Below zero when the bag holds more than its size, which findsAtFirst reads as the number of
// places lacking.
int32 Bag::placesLeft() const {
  int32 left = size;
  for (const auto& item : items) left -= item.places();
  return left;
}

// Tries it on a copy, so that joining a stack and starting a new one are counted just as the real
// add would leave them.
bool Bag::fits(const ItemPacket& item) const {
  Bag then = *this;
  then.add(item);
  return then.placesLeft() >= 0;
}

// held comes by value and may be changed: it takes over the lock, and for a stack the count, from
// what was shown. Then the written forms are compared, so any other written difference makes it
// false.
bool isStill(ItemPacket held, const ItemPacket& shown) {
  constexpr uint8 kLock = ItemPacket::LOCK;
  held.flag = uint8((held.flag & ~kLock) | (shown.flag & kLock));
  if (held.IsStackable()) held.slotnum = shown.slotnum;
  return written(held) == written(shown);
}

ItemPacket newItem(int32 id, int32 count) {
  const auto value = [=](const char* column) {
    return int16(masterNumber("ItemMaster", id, column));
  };
  // For a stack, slotnum is the count. For anything else it comes from the Slot column, and the
  // count passed in is ignored.
  if (value("Mode") & ItemPacket::STACKABLE)
    return {.id = id, .slotnum = int16(count), .flag = ItemPacket::STACKABLE};
  return {
      .id = id, .slotnum = value("Slot"), .attack = value("Attack"), .defence = value("Defence")};
}

bool give(Person& who, const ItemPacket& item) {
  auto& bag = who.part<Bag>();
  if (!bag.fits(item)) return false;
  // Decided before add: afterwards a stackable item would always find a stack, namely itself, and
  // a new one would be told as a change.
  const auto id = bag.stackOf(item) ? PI_ItemChange : PI_ItemAdd;
  who.send(id, bag.add(item));
  return true;
}

// All or nothing: the things go into a copy, which replaces the bag only if it holds them all.
// With placesLeft at -2, the note asks for 2 more places; at exactly 0 all fits. On success no
// item packet is sent from here, and pointers into the old bag are no longer valid.
bool findsAtFirst(Person& who, const std::vector<ItemPacket>& things, const char* what) {
  Bag bag = who.part<Bag>();
  for (const auto& thing : things) bag.add(thing);
  const int32 lacking = -bag.placesLeft();
  if (lacking > 0)
    tellNote(who, fmt::format(fmt::runtime(spoken("バッグがいっぱいです。あと{}か所空けて来ると、"
                                                  "{}がもらえます。~Your bag is full. Make room "
                                                  "for {} more, and come back to get {}.")),
                              lacking, spoken(what)));
  else
    who.part<Bag>() = std::move(bag);
  return lacking <= 0;
}

void showWorn(Person& who) {
  auto& bag = who.part<Bag>();
  using enum EquipChangePacket::eEquip;
  // For each slot of the figure, the one that covers it. A piece worn there hides the ordinary
  // one; without it the ordinary one shows, and with neither in the bag the slot becomes 0. The
  // table has four entries, so the figure can't have more slots than that.
  constexpr size_t kOver[] = {EQ_ISLAND_ATTACK, EQ_ISLAND_BODY, EQ_ISLAND_APPEND, EQ_ISLAND_WEAPON};
  for (size_t slot = 0; slot < who.figure.equip.size(); ++slot) {
    const auto* item = bag.find(bag.worn.itemuuid[kOver[slot]]);
    if (!item) item = bag.find(bag.worn.itemuuid[slot]);
    who.figure.equip[slot] = item ? item->id : 0;
  }
  who.send(PI_EquipListNew, bag.worn);
  tellBonuses(who);
  who.world().tellArea(who.place.area, who.figure);
}

void tellGain(Person& who, int32 id, int32 count) {
  // The packet has one signed byte for the count, so 300 is told as 99.
  who.send(MesItemAddPacketRes{{{id, int8(std::min(count, 99))}}});
}

// A uuid that isn't there is passed over without a word. What is left of a stack goes out as a
// change, and an item that is gone as a depletion.
void take(Person& who, int32 uuid, int32 count) {
  auto& bag = who.part<Bag>();
  if (!bag.find(uuid)) return;
  if (const auto* left = bag.remove(uuid, count)) return who.send(PI_ItemChange, *left);
  who.send(PI_ItemDepletion, ItemUuidPacket{uuid});
}

void tellNote(Person& who, const std::string& note) {
  constexpr int16 kInformation = 7;
  who.send(MesScriptPacketRes{kInformation, note});
}

// The first to register an item keeps it: emplace doesn't replace an entry, and a second try gives
// false.
bool whenUsed(int32 item, void (*act)(Person& who)) { return uses().emplace(item, act).second; }

void resizeBag(Person& who, int32 size) {
  who.part<Bag>().size = size;
  setFlag(who, kMorePlaces, int16(size - kFewestPlaces));
}

}  // namespace morva::sample
