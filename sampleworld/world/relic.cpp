// Crystals: made, opened, laid on the glass, changed and broken.
#include "sampleworld/world/relic.h"

#include "net/packets/bag.h"
#include "net/packets/relic.h"
#include "sampleworld/contents/relics.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/status.h"
#include "state/relic.h"
#include "state/relic_shape.h"

namespace morva::sample {
namespace {

// Laying a crystal on the glass doesn't lower its count in owned; how many are free is the count
// less the like ones in placed. Whatever places or removes a crystal must therefore go through
// looseStack, or placed could hold more than the player owns.
struct Crystals {
  std::vector<RelicCrystalItemPacket> owned;  // with those on the glass
  std::vector<RelicCrystalSettingItemPacket> placed;
  RelicGlassPacket glass{.size = 16, .point = 500};
  int8 type = 0;  // of the glass; 0 is the job's own
  // One counter for opening, breaking and making at random, so each of these shifts the turn of
  // the others: after two openings of kBoth by a new player, the first crystal broken is already
  // the great success.
  int32 works = 0;
  bool isGiven = false;
};
const auto rememberedCrystals = remembers<Crystals>("crystals");

constexpr uint8 kStackable = ItemPacket::STACKABLE;
constexpr int32 kBoth = 8061;  // comes in two shapes and two colours

Crystals& crystalsOf(Person& who) { return who.part<Crystals>(); }

/// Mira has all that jewellers ask for.
void giveMaterials(Person& who) {
  auto& crystals = crystalsOf(who);
  // The name is tested first, so the mark is set for Mira alone. exchange returns the old mark and
  // sets the new one, which makes a second entry end here.
  if (who.figure.name != "Mira" || std::exchange(crystals.isGiven, true)) return;
  constexpr std::pair<int32, int16> kCase[] = {
      {8039, 99}, {8040, 99}, {8041, 20}, {8042, 20}, {8043, 20}, {8044, 20}, {8045, 20},
      {8051, 50}, {8061, 9},  {8062, 2},  {8071, 5},  {11581, 5}, {11582, 5}};
  for (const auto& [id, count] : kCase)
    who.part<Bag>().put({.id = id, .slotnum = count, .flag = kStackable});
}
const auto materials = whenEntering<giveMaterials>(28);

void tellGlassType(Person& who) {
  // Type 0 is not sent, as it stands for the glass of the job.
  if (const int8 type = crystalsOf(who).type) who.send(RelicGlassGetTypePacket{who.uuid(), type});
}
const auto glassType = whenEntering<tellGlassType>(77);

void tellCrystals(Person& who) {
  // The binding has to name every field of Crystals in order. A new field there needs a new name
  // here and in looseStack.
  const auto& [owned, placed, glass, type, works, isGiven] = crystalsOf(who);
  who.send(RelicInfoPacketRes{owned, glass, placed});
}
const auto info = answers<tellCrystals>(PI_RelicInfo);

// Compares what makes two crystals the same kind. Count, position and rotation don't matter, so it
// works for owned stacks and for placed crystals alike.
template <class Crystal>
bool isLike(const Crystal& one, const RelicCrystalPacket& other) {
  return one.crystId == other.crystId && one.type == other.type && one.color == other.color;
}

// Keeps one stack for each kind. looseStack depends on that, as it looks at the first match only.
void addCrystal(Person& who, const RelicCrystalPacket& crystal) {
  auto& owned = crystalsOf(who).owned;
  for (auto& stack : owned)
    if (isLike(stack, crystal)) return void(++stack.num);
  owned.push_back({crystal.crystId, crystal.type, crystal.color, 1});
}

/// The stack that one of them can leave, for not all lie on the glass. Null when there is none.
RelicCrystalItemPacket* looseStack(Person& who, const RelicCrystalPacket& crystal) {
  auto& [owned, placed, glass, type, works, isGiven] = crystalsOf(who);
  const auto like = [&](const auto& one) { return isLike(one, crystal); };
  const auto stack = std::ranges::find_if(owned, like);
  // With three owned and two of them placed, 3 > 2 leaves one free; with all three placed there is
  // none. The pointer leads into owned and holds only until that list changes.
  if (stack == owned.end() || stack->num <= std::ranges::count_if(placed, like)) return nullptr;
  return &*stack;
}

// Changes nothing when it returns false, so callers can put it last in a condition and be sure
// that a refusal costs no crystal. Empty stacks are dropped, so those left hold one or more.
bool removeCrystal(Person& who, const RelicCrystalPacket& crystal) {
  auto* stack = looseStack(who, crystal);
  if (!stack) return false;
  --stack->num;
  std::erase_if(crystalsOf(who).owned, [](const auto& one) { return one.num < 1; });
  return true;
}

// ---- On the glass

/// What lies there strengthens its owner.
void answerGlass(Person& who, PacketIdToClient id, bool may) {
  // The new bonuses go out before the result, and only when something has been granted.
  if (may) tellBonuses(who);
  who.send(id, ResultPacket{int8(may ? 0 : 1)});
}

void setCrystal(Person& who, const RelicCrystalSettingItemPacket& wish) {
  // Null when each crystal of this kind already lies on the glass, which is then a refusal.
  const bool may = looseStack(who, {wish.crystId, wish.type, wish.color});
  if (may) crystalsOf(who).placed.push_back(wish);
  answerGlass(who, PI_RelicCrystalSet, may);
}
const auto sets = answers<setCrystal>(PI_RelicCrystalSet);

void unsetCrystal(Person& who, const RelicCrystalSettingItemPacket& wish) {
  // Nothing is given back to owned, because placing took nothing from it. The number of erased
  // entries tells whether the crystal lay there at all.
  answerGlass(who, PI_RelicCrystalUnset, std::erase(crystalsOf(who).placed, wish) > 0);
}
const auto unsets = answers<unsetCrystal>(PI_RelicCrystalUnset);

void moveCrystal(Person& who, const RelicCrystalMovePacket& wish) {
  auto& placed = crystalsOf(who).placed;
  // The old entry is changed in place, so the iterator can still be compared with the end for the
  // answer.
  const auto moved = std::ranges::find(placed, wish.old);
  if (moved != placed.end())
    moved->x = wish.xNew, moved->y = wish.yNew, moved->rotation = wish.rotationNew;
  answerGlass(who, PI_RelicCrystalMove, moved != placed.end());
}
const auto moves = answers<moveCrystal>();

// Succeeds on an empty glass, too.
void takeAllOff(Person& who) {
  crystalsOf(who).placed.clear();
  answerGlass(who, PI_RelicCrystaAllPickup, true);
}
const auto takesAllOff = answers<takeAllOff>(PI_RelicCrystaAllPickup);

/// Each cell costs the same.
void unlockCells(Person& who, const PacketInt& cells) {
  constexpr int32 kCost = 20;
  // References into the stored glass, so the changes below last.
  auto& [size, point] = crystalsOf(who).glass;
  // One cell for each request. The first 500 points pay for 25 cells if nothing else is bought,
  // which takes the glass from 16 to 41.
  const bool may = cells.value == 1 && point >= kCost;
  if (may) ++size, point -= kCost;
  answerGlass(who, PI_RelicGlassUnlock, may);
}
const auto unlocks = answers<unlockCells>(PI_RelicGlassUnlock);

// The crystals stay where they lie, but their panels may have other colours on the new glass; the
// bonuses sent by answerGlass take that into account.
void chooseGlass(Person& who, const RelicGlassSetTypePacket& wish) {
  crystalsOf(who).type = wish.type;
  answerGlass(who, PI_RelicGlassSetType, true);
}
const auto choosesGlass = answers<chooseGlass>();

/// How many panels of its own colour it covers.
int32 matches(const RelicCrystalSettingItemPacket& crystal, int32 glass) {
  // Read once, at the first call, and then shared by everybody.
  static const auto shapes = readCrystalShapes(kCrystalShapes);
  const auto shape = shapes.find(crystal.type);
  // An unknown shape covers nothing; its crystal can still add its own bonus.
  if (shape == shapes.end()) return 0;
  // The cells come already turned, and the crystal's place is added after that: a turned cell at
  // (1, 0) of a crystal at (4, 2) needs a panel of the crystal's colour at (5, 2). Cells that
  // aren't blocks don't count.
  const auto isMatch = [&](const CrystalShape::Cell& cell) {
    const auto [x, y] = cell.at + GlassCell{crystal.x, crystal.y};
    return cell.isBlock &&
           std::ranges::count(glassPanels(), GlassPanel{glass, x, y, crystal.color});
  };
  return int32(std::ranges::count_if(shape->second.turned(crystal.rotation).cells, isMatch));
}

// ---- Crystals that change

/// The uuid of items that suffice; 0 when there are none.
int32 enoughOf(Person& who, int32 id, int32 count) {
  // A single stack has to hold the whole count: two stacks of 6 don't suffice for 10, since the
  // caller takes from the one uuid returned.
  const auto& items = who.part<Bag>().items;
  const auto stack = std::ranges::find_if(
      items, [=](const ItemPacket& one) { return one.id == id && one.slotnum >= count; });
  return stack == items.end() ? 0 : stack->uuid;
}

// Switches between the values that openCrystal gives to kBoth: colours 0 and 3, types 1 and 2. It
// gets a copy, so the caller's crystal stays as it was.
RelicCrystalPacket changed(RelicCrystalPacket crystal, bool inColor) {
  if (inColor)
    crystal.color = crystal.color == 0 ? 3 : 0;
  else
    crystal.type = crystal.type == 1 ? 2 : 1;
  return crystal;
}

template <PacketIdToClient id, int32 tool, bool inColor>
void changeCrystal(Person& who, const RelicCrystalPacket& wish) {
  constexpr RelicCrystalPacket kRefused{.crystId = -1};
  const int32 used = enoughOf(who, tool, 1);
  // removeCrystal comes last because it alone changes something: without the tool the crystal
  // stays. One that lies on the glass can't be changed unless a like one is free.
  if (wish.crystId != kBoth || !used || !removeCrystal(who, wish)) return who.send(id, kRefused);
  take(who, used, 1);
  addCrystal(who, changed(wish, inColor));
  who.send(id, changed(wish, inColor));
}
const auto recolouring =
    answers<changeCrystal<PI_RelicCrystalNewColor, 11581, true>>(PI_RelicCrystalNewColor);
const auto reshaping =
    answers<changeCrystal<PI_RelicCrystalNewType, 11582, false>>(PI_RelicCrystalNewType);

/// By the points that the player's client names, too: 300, and more for what brings more.
void sealCrystal(Person& who, const RelicCrystalPacket& wish) {
  auto& points = crystalsOf(who).glass.point;
  const int32 cost = wish.crystId == kBoth ? 360 : 300;
  const ItemPacket item{.id = wish.crystId, .slotnum = 1, .flag = kStackable};
  // Points and room in the bag are tested before the crystal is removed, so a full bag doesn't
  // cost it.
  if (points < cost || !who.part<Bag>().fits(item) || !removeCrystal(who, wish))
    return who.send(PI_RelicCrystalToItem, ItemPacket{.id = -1});
  points -= cost;
  // The item keeps only the id. Shape and colour are lost, and openCrystal decides on them anew.
  who.send(PI_RelicCrystalToItem, who.part<Bag>().add(item));
}
const auto seals = answers<sealCrystal>(PI_RelicCrystalToItem);

/// Each third time it is a great success.
void breakCrystal(Person& who, const RelicCrystalDestroyPacket& wish) {
  constexpr int32 kPoints = 5;
  auto& crystals = crystalsOf(who);
  if (!removeCrystal(who, wish.relicCrystalPacket))
    return who.send(RelicCrystalDestroyPacketRes{.result = -1});
  // A uuid of 0 means that no item is used along with it.
  if (wish.itemUuidPacket) take(who, wish.itemUuidPacket, 1);
  // Three crystals broken in a row by a new player bring 5, 5 and 10 points, 20 together, which is
  // the price of one cell.
  const bool isGreat = ++crystals.works % 3 == 0;
  const int32 gain = isGreat ? 2 * kPoints : kPoints;
  crystals.glass.point += gain;
  who.send(RelicCrystalDestroyPacketRes{isGreat, gain, gain});
}
const auto breaks = answers<breakCrystal>();

/// Materials become a sealed crystal: of each three the second one whispers, unless it was chosen.
template <PacketIdToClient id>
void makeCrystal(Person& who, const GenerateRelicCrystaPacket& wish) {
  using Answer = GenerateRelicCrystaPacketRes;
  constexpr int32 kMemory = 8051;
  const bool isCommon = id == PI_GenerateRelicCrystaNormal, isChosen = isCommon && wish.type == 1;
  // How many of the element and of kMemory it costs. Where the second number is 0, the memory is
  // neither asked for nor taken below.
  const auto [elements, memories] = isChosen                             ? std::pair(20, 3)
                                    : isCommon                           ? std::pair(10, 1)
                                    : id == PI_GenerateRelicCrystaSelect ? std::pair(30, 10)
                                                                         : std::pair(40, 0);
  const bool isRandom = isCommon && !isChosen;
  const ItemPacket made{.id = isRandom ? (++crystalsOf(who).works % 3 == 1 ? 8062 : kBoth)
                                       : wish.generateRelicCrystaID,
                        .slotnum = 1,
                        .flag = kStackable};
  auto& bag = who.part<Bag>();
  // Both stacks are looked up before anything is taken, so missing material leaves the bag as it
  // was.
  const int32 element = enoughOf(who, wish.elementID, elements),
              memory = enoughOf(who, kMemory, memories);
  if (!element || (memories && !memory))
    return who.send(id, Answer{Answer::FAILURE_NOT_ENOUGH_MATERIAL});
  // Asked while the materials still lie in the bag, because after taking them a refusal would have
  // to give them back.
  if (!bag.fits(made)) return who.send(id, Answer{Answer::FAILURE_EXCESS_ITEM});
  take(who, element, elements);
  if (memories) take(who, memory, memories);
  give(who, made);
  who.send(id, Answer{Answer::SUCCESS, made});
}
const auto makesCommon =
    answers<makeCrystal<PI_GenerateRelicCrystaNormal>>(PI_GenerateRelicCrystaNormal);
const auto makesNamed =
    answers<makeCrystal<PI_GenerateRelicCrystaSelect>>(PI_GenerateRelicCrystaSelect);
const auto makesFaded =
    answers<makeCrystal<PI_GenerateRelicCrystaFaded>>(PI_GenerateRelicCrystaFaded);

constexpr RelicCrystalPacket kNoCrystal{.crystId = -1};
const auto refusals = refuses(PI_RelicCrystalNewColor, kNoCrystal) &&
                      refuses(PI_RelicCrystalNewType, kNoCrystal) &&
                      refuses(PI_RelicItemUseResultMes, kNoCrystal) &&
                      refuses(PI_RelicCrystalToItem, ItemPacket{.id = -1});

}  // namespace

// Adds up each crystal's own bonus and, for every matching panel it covers, the bonus of its
// colour. A crystal worth 10 that covers four matching panels worth 3 each adds 10 + 4 * 3 = 22.
// The panels are counted only if the colour does anything for this value.
int32 bonusOfGlass(Person& who, Bonus value) {
  const auto& crystals = crystalsOf(who);
  const int32 glass = glassTypeFor(who.part<Occupation>().job, crystals.type);
  int32 sum = 0;
  for (const auto& crystal : crystals.placed) {
    sum += bonusOfCrystal(crystal.crystId, value);
    if (const int32 each = bonusOfPanel(crystal.color, value))
      sum += each * matches(crystal, glass);
  }
  return sum;
}

bool openCrystal(Person& who, const ItemPacket& item) {
  if (item.id != kBoth && item.id != 8062) return false;
  // The counter moves only for kBoth. Opened one after the other by a new player, these come out
  // as type 1 with colour 0, then type 2 with colour 3, and so on in turn, so both kinds can be
  // seen.
  const bool isOdd = item.id == kBoth && ++crystalsOf(who).works % 2;
  const RelicCrystalPacket crystal =
      item.id == kBoth ? RelicCrystalPacket{kBoth, int16(isOdd ? 1 : 2), int16(isOdd ? 0 : 3)}
                       : RelicCrystalPacket{8062, 2, 1};
  // What is needed of the item has been read by now, apart from its uuid; take may remove the very
  // thing that the reference leads to.
  take(who, item.uuid, 1);
  addCrystal(who, crystal);
  who.send(PI_RelicItemUseResultMes, crystal);
  who.send(PI_ItemUse, ResultPacket{0});
  return true;
}

}  // namespace morva::sample
