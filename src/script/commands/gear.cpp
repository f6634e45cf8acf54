// What the player wears, as a smith sees it: slots, refinements and what the next one costs. Only
// the server changes it for good.
#include "characters/player.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "script/engine/interpreter.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/master/star_bonus.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

// A worn item at 8 can still be refined once more. At 9, refine reports failure and
// priceRefinement answers -1.
constexpr int32 kMostRefined = 9;

/// Null where nothing is worn.
const ItemPacket* worn(int32 place) {
  // A negative place turns into a huge number as size_t, so the one comparison with the size
  // rejects both ends.
  const auto& uuids = Player::Instance()->m_equipUUID;
  return size_t(place) < uuids.size() ? customer().part<ItemBag>().find(uuids[size_t(place)])
                                      : nullptr;
}

// Reads its operands from the code by hand: the place as an int32, then 17 bytes that are only
// passed over. An item below 9 goes on to the server command with no result set here. One that has
// reached 9 gets a message and the result -1.
void refine(Run& run) {
  const int32 place = run.code.read<int32>();
  constexpr uint64 kMaterials = 9 + 2 * 4;  // which the server takes
  // Skipped before the place is looked at, so that the reading position lies behind the operands
  // whichever way the command ends.
  run.code.skip(kMaterials);
  const auto* item = worn(run.resolved(place));
  if (!item) throw std::runtime_error("nothing is worn there");
  if (item->refine < kMostRefined) return run.script.history.findServerCommand();
  textLog().say(MSG_ERROR, "script_stepupmax");
  run.variables().setResult(-1);
}
const auto refinements = command<refine>(154);

/// -1 when it can't be refined, -2 when not here.
int32 priceRefinement(Run& run, ByteNumber place, int32 base, ByteNumber factor, int32 limit) {
  constexpr int32 kWeapon = 2;
  const auto* item = worn(place);
  // Asked before the general maximum, so an item at 9 with a limit of 9 gives -2 and not -1. A
  // limit of -1 turns this check off.
  if (item && limit != -1 && item->refine >= limit) return -2;
  if (!item || item->refine >= kMostRefined || place > kWeapon) return -1;
  // A weapon counts its attack once, the places below it their defence squared. With base 100 and
  // factor 2, an attack of 30 costs 100 + 2 * 30 = 160, and a defence of 30 costs 100 + 2 * 900 =
  // 1900.
  const int32 price =
      base + factor * (place == kWeapon ? item->attack : item->defence * item->defence);
  // The script gets the price twice, as words in the result and as the number returned. The ways
  // out above leave the result as it was.
  run.variables().setResult(getRString("genius_refining_cost") + std::to_string(price) + "S");
  return price;
}
const auto prices = command<priceRefinement>(185, masked);

// An empty place answers -1 whatever the mode. Only mode 0 goes further, with the item's name as
// the result and its refinement as the number.
std::optional<int32> getRefinement(Run& run, int32 place, int32 mode, int32) {
  const auto* item = worn(run.resolved(place));
  if (!item) return -1;
  if (mode != 0) return std::nullopt;
  run.variables().setResult(GetItemData(item->id)->name);
  return item->refine;
}
const auto refined = command<getRefinement>(242);

/// What is set into a slot shows at once.
int32 handleSlots(Run& run, int32 place, int32 slot, int32 crysta, int32 deed) {
  enum { SET, COUNT, IS_EMPTY, RESIZE, GET };
  // Scripts count crystas from here, but a slot keeps the distance: 20015 is stored as 15. 20000
  // and anything below it become 0, which is an empty slot.
  constexpr int32 kFirstCrysta = 20000;
  const auto* item = worn(place);
  if (!item) return 0;
  // The worn item is const, so changes are made to a copy, which shows only once it is added to
  // the bag again.
  ItemPacket changed = *item;
  switch (deed) {
    case SET:
      // Throws for a slot outside the array, where IS_EMPTY and GET answer 0 instead.
      changed.slot.at(size_t(slot)) = std::max(crysta - kFirstCrysta, 0);
      customer().part<ItemBag>().add(changed);
      return 0;
    case COUNT:
      return item->slotnum;
    case IS_EMPTY:
      return size_t(slot) < item->slot.size() && item->slot[size_t(slot)] == 0;
    case RESIZE:
      // Empties the slots from this number on, but never the first: a slot of 0 or less starts at
      // 1 as well.
      for (size_t i = size_t(std::max(slot, 1)); i < item->slot.size(); ++i) changed.slot[i] = 0;
      customer().part<ItemBag>().add(changed);
      return 0;
    case GET: {
      // A slot outside the array and a negative content both read as 0, for which the result is
      // the text for nothing equipped.
      const int32 id = size_t(slot) < item->slot.size() ? std::max(item->slot[size_t(slot)], 0) : 0;
      run.variables().setResult(id ? GetItemData(id)->name : getRString("genius_no_equip"));
      return id;
    }
    default:
      return 0;
  }
}
const auto slots = command<handleSlots>(191, masked, marks);

/// By the item's number, whatever makes this one special.
void checkWorn(Run& run, int32 whenWorn, int32 otherwise, int32 place, int32 count,
               std::string items) {
  // Must come before the cast to size_t below, which would turn a negative count into a huge one
  // and let the whole list through.
  if (count < 0) throw std::out_of_range("a list of items has no length");
  const int32 item = Player::Instance()->getEquipItemID(place);
  auto numbers = splitAt(items, ",");
  // Only ever shortens the list: a count of 2 keeps 5 and 7 of "5,7,9", and a count of 8 keeps all
  // three.
  numbers.resize(std::min(numbers.size(), size_t(count)));
  // Without the check for a positive number, a place that answers 0 would match a 0 in the list.
  const bool isWorn = item > 0 && std::ranges::any_of(numbers, [&](const std::string& number) {
                        return safeParseInt(number) == item;
                      });
  run.branch(isWorn, whenWorn, otherwise);
}
const auto wornChecks = command<checkWorn>(238);

constexpr int32 kLookModel = 10, kLookTexture = 11;

int32 valueOf(const ItemPacket& item, const ItemDB& kind, int32 place, int32 property) {
  constexpr int32 kWeapon = 2;
  switch (property) {
    case 0:
      return item.id;
    case 1:
    case 2:
      return kind.sellPrice;
    case 3:
      return item.attack;
    case 4:
      return item.defence;
    case 5:
      return kind.range;
    case 6:
      return item.slotnum;
    case 7:
    case 8:
      // Properties 7 and 8 are the first two slots, 0 and 1.
      return item.slot[size_t(property - 7)];
    case 9:
      return kind.level;
    case kLookModel:
      return kind.model;
    case kLookTexture:
      return kind.texture;
    case 12:
      return item.flag;
    case 13:
      return item.refine;
    case 14:  // what it has gained
      // What this item has beyond its kind: a defence of 35 where the kind has 30 gives 5. Places
      // above the weapon have no such value and give -1.
      return place < kWeapon    ? item.defence - kind.defence
             : place == kWeapon ? item.attack - kind.attack
                                : -1;
    default:
      return -1;
  }
}

// GET prefers a look that a script has set and otherwise asks valueOf. SET keeps a value only for
// the model and the texture, ignores other properties, and answers -1 even when it has stored
// something.
int32 handleProperty(int32 place, int32 mode, int32 property, int32 value) {
  enum { GET, SET };
  constexpr int32 kIsland = 3, kLast = 5;
  const auto* item = place == kIsland || place > kLast ? nullptr : worn(place);
  const auto kind = item ? GetItemData(item->id) : nullptr;
  if (!kind || !kind->isKnown) return -1;
  auto& looks = customer().part<ScriptState>().wornLooks;
  // Keyed by the item's own uuid, so a look stays with this one item, and another of the same kind
  // keeps its own.
  const std::pair look(item->uuid, property);
  if (mode == SET && (property == kLookModel || property == kLookTexture)) looks[look] = value;
  if (mode != GET) return -1;
  const auto changed = looks.find(look);
  return changed == looks.end() ? valueOf(*item, *kind, place, property) : changed->second;
}
const auto properties = command<handleProperty>(243, Above{1999});

/// Each star bonus has five levels.
std::optional<int32> getStars(Run& run, int32 place, int32 question, int32 star) {
  constexpr int32 kIsland = 3, kLast = 5, kMost = 255, kLevels = 5, kLevel = 6;
  const auto* item = place == kIsland || place > kLast ? nullptr : worn(place);
  if (!item || star < 0 || star > kMost) return -1;
  if (question != kLevel) return std::nullopt;
  run.variables().setResult(getEquipAddBonus(item->star));
  // Stars run on through the bonuses in steps of five, and this gives the level within one: 5 is
  // level 5, 6 is level 1 again, and 13 gives 12 % 5 + 1 = 3. Without a star it is 0.
  return item->star ? (item->star - 1) % kLevels + 1 : 0;
}
const auto stars = command<getStars>(228, Above{1999}, marks);

}  // namespace
}  // namespace morva
