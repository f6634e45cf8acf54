/*
 * Builds items from what the server sends or from a bare kind, and puts them into words. The
 * constructors join the item with its kind, on which nearly everything here rests. Names grow in
 * steps: refinement, then a mark for each slot, then the star, then colours, each step calling the
 * one before. getItemString picks the wording for each requested line from a table that follows
 * ITEM_STRING_TYPE.
 */
#include "state/item.h"

#include <algorithm>

#include "engine/base/random.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "state/master/item_display.h"
#include "state/master/star_bonus.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

constexpr std::string_view kFull = "◆", kEmpty = "◇", kStar = "☆", kLevel = "▲";

// Colours only the "▲" within the name; the other characters keep their colour.
std::string tinted(std::string name, uint32 color) {
  return replaced(name, kLevel, AddTextColorTag(kLevel, color));
}

/// An alcrysta's attack is its colour.
std::string tintedByAttack(std::string name, const Item& item) {
  constexpr uint32 kColors[] = {COLOR_RED, COLOR_GREEN, COLOR_BULE};
  // The range check also guards the index below: attack 2 takes kColors[1], green, while 0 or 4
  // leaves the name as it is.
  const bool hasColor = item.isAlcrysta() && item.attack >= 1 && item.attack <= 3;
  return hasColor ? tinted(std::move(name), kColors[item.attack - 1]) : name;
}

// These three get their colour by id, whatever their attack is.
std::string tintedByKind(std::string name, int32 id) {
  constexpr std::pair<int32, uint32> kColors[] = {
      {8019, COLOR_RED}, {8020, COLOR_BULE}, {8021, COLOR_GREEN}};
  for (const auto [known, color] : kColors)
    if (known == id) return tinted(std::move(name), color);
  return name;
}

using Line = std::string (*)(const Item&);

std::string inBrackets(const Item& item) {
  return item.type() == ItemDB::TYPE_ISLAND_THING ? "" : "【" + item.getTypeString() + "】";
}
std::string price(const Item& item) {
  return getRString("shop_information_price"_text, item.price);
}
std::string attack(const Item& item) {
  return getRString("shop_information_atk"_text, item.attack);
}
std::string defence(const Item& item) {
  return getRString("shop_information_def"_text, item.defence);
}
// Wraps a line so that it is empty for things that stack. The line is a template argument, so the
// result is still a plain function that fits into kLines.
template <Line line>
std::string ofEquipment(const Item& item) {
  return item.isEquipItem() ? line(item) : "";
}
template <size_t slot>
std::string crysta(const Item& item) {
  // slots() ends at the last open slot, so with slotnum 1 crysta<1> is empty, just as an open slot
  // with nothing in it is.
  const auto slots = item.slots();
  return slot < slots.size() && slots[slot] ? GetItemData(slots[slot])->name : "";
}

/// By ITEM_STRING_TYPE, up to those of several lines.
constexpr Line kLines[] = {
    [](const Item& item) { return item.getDrawName(); },
    [](const Item& item) { return item.kind->name; },
    [](const Item& item) { return item.getName(); },
    inBrackets,
    [](const Item& item) { return inBrackets(item) + " " + price(item); },
    ofEquipment<attack>,
    ofEquipment<defence>,
    ofEquipment<[](const Item& item) { return attack(item) + " " + defence(item); }>,
    [](const Item& item) { return item.isTradeableItem() ? "" : getRString("trade"_text) + "×"; },
    ofEquipment<[](const Item& item) {
      return getRString("shop_information_slot"_text, item.slotnum);
    }>,
    ofEquipment<crysta<0>>,
    ofEquipment<crysta<1>>,
    ofEquipment<[](const Item& item) { return getEquipAddBonus(item.star); }>,
    price,
    [](const Item& item) { return getRString("shop_information_buyprice"_text, item.price); },
    [](const Item&) { return std::string(); },
    [](const Item& item) {
      return getRString("shortcutmenu_island_wepapon_change"_text, item.price);
    },
};
// getItemString uses the enum value as index. This catches a missing line but not a wrong order,
// so a new single-line value needs its entry at the same position, before COMMENT.
static_assert(std::size(kLines) == Item::COMMENT);

/// In what of the player's something ends up; by class where the type has no word of its own.
constexpr std::pair<int32, const char*> kPlaces[] = {
    {ItemDB::TYPE_EGG, "item_category_collect"_text},
    {ItemDB::TYPE_BODY, "premium_item_move_category_body"_text},
    {ItemDB::TYPE_APPEND, "premium_item_move_category_additional"_text},
    {ItemDB::TYPE_SPECIAL, "premium_item_move_category_special"_text},
    {ItemDB::TYPE_RELIC_CRYSTA, "item_category_crysta"_text},
    {ItemDB::TYPE_ISLAND_BODY, "premium_item_move_category_avatar_body"_text},
    {ItemDB::TYPE_ISLAND_APPEND, "premium_item_move_category_avatar_additional"_text},
};

}  // namespace

// The kind gives the price, as the packet has none. A sealed item then loses its values: attack
// becomes 1 for a weapon and 0 for anything else, defence 0.
Item::Item(const ItemPacket& item) : ItemPacket(item), kind(GetItemData(item.id)) {
  price = kind->sellPrice;
  if (isStackable()) flag |= STACKABLE;  // which wishes don't say
  // A sealed alcrysta keeps its attack, because tintedByAttack reads the colour from it. The flag
  // for stacks is set above this return so that unsealed items get it too.
  if (!isSeal() || isAlcrysta()) return;
  attack = isWeapon() ? 1 : 0;
  defence = 0;
}

// The body reads kind, since `what` has been moved from. The kind must not be null.
Item::Item(std::shared_ptr<const ItemDB> what, int32 count) : kind(std::move(what)) {
  constexpr int32 kLastUuid = 999;  // those of the server are above
  id = kind->id;
  // Drawn at random, so two offered items can have the same uuid; it doesn't identify them.
  uuid = randomBetween(0, kLastUuid);
  flag = uint8(kind->flag | (isStackable() ? STACKABLE : 0));
  // For a stack slotnum is the amount, for equipment the number of slots. A count of 5 makes five
  // of a stackable kind, but is ignored for equipment, which keeps the slots of its kind.
  slotnum = int16(isStackable() && count ? count : kind->slot);
  attack = int16(kind->attack);
  defence = int16(kind->defence);
  price = kind->sellPrice;
}

bool Item::is(std::initializer_list<int32> types) const {
  return std::ranges::find(types, type()) != types.end();
}

// Relies on the numeric order of the types: all up to TYPE_PREMIUM stack, and above it only the
// two named here. isEquipItem is the exact opposite, so a new type falls on one side or the other
// by its number.
bool Item::stacks(int32 type) {
  return type <= ItemDB::TYPE_PREMIUM || type == ItemDB::TYPE_ALCRYSTAL ||
         type == ItemDB::TYPE_RELIC_CRYSTA;
}

bool Item::isWeapon() const { return kind->IsWeapon() || is({ItemDB::TYPE_SWORD_ISLAND}); }
bool Item::isIslandWeapon() const { return isEquipItem() && kind->isIslandWeapon(); }

int32 Item::getWeaponKindType() const {
  return kind->IsWeapon() || isIslandWeapon() ? kind->weaponKind() : 0;
}

std::span<const int32> Item::slots() const {
  // The slotnum of a stack is an amount and must not be read as slots.
  if (isStackable()) return {};
  // The clamp keeps a negative or too large slotnum within the array. The span points into this
  // item and must not outlive it.
  return std::span(slot).first(size_t(std::clamp<int32>(slotnum, 0, int32(slot.size()))));
}

bool Item::IsIslandWeaponItemByCrysta() const {
  // 0 is an open slot without a crysta and must be passed over before the lookup.
  return isWeapon() && std::ranges::any_of(slots(), [](int32 crysta) {
           return crysta && GetItemData(crysta)->isCrystaChangeIslandWeapon();
         });
}

// Compares what the item is, not which one it is: uuid, flag and price don't count. Neither does
// the amount of a stack, whose slots() are empty, so 3 and 40 of the same kind are equal. For
// equipment the number of open slots does count, as the spans must have the same length.
bool Item::isEqualItem(const Item& other) const {
  const auto looks = [](const Item& item) {
    return std::tuple(item.id, item.attack, item.defence, item.refine, item.star);
  };
  return looks(*this) == looks(other) && std::ranges::equal(slots(), other.slots());
}

std::string Item::getName() const {
  return refine ? fmt::format("{}+{}", kind->name, refine) : kind->name;
}

std::string Item::getNameSlotMarka() const {
  std::string name = getName();
  // Slots that hold {a crysta, 0} add "◆◇"; a stack adds nothing.
  for (int32 crysta : slots()) name += crysta ? kFull : kEmpty;
  return name;
}

std::string Item::getNameMarka() const {
  std::string name = getNameSlotMarka();
  if (isEquipItem() && star) name += kStar;
  return name;
}

std::string Item::getDrawName() const {
  return tintedByKind(tintedByAttack(getNameMarka(), *this), id);
}

std::string Item::getStallName() const {
  // The whole name is coloured first, so the "▲" of an alcrysta gets its own tag inside the outer
  // one.
  return tintedByAttack(AddTextColorTag(getNameMarka(), getDrawColor()), *this);
}

uint32 Item::getDrawColor() const {
  // The order decides: only what doesn't stack gets as far as the colours by slots, since slotnum
  // would be an amount otherwise.
  if (isCrysta()) return COLOR_GREEN;
  if (isStackable()) return COLOR_WHITE;
  // Two slots give yellow if the feature is on, and the same blue as one slot if it is off; none
  // gives red.
  const bool isDouble = featureConfig().isUseChangeDoubleSlotWeaponColor == 1 && slotnum > 1;
  return isDouble ? COLOR_ITEM_YELLOW : slotnum >= 1 ? COLOR_DODGERBLUE : COLOR_RED;
}

std::string Item::getTypeString() const {
  const auto* display = ItemDisplayType::findByItem(*kind);
  return display ? getRString(display->label) : "???";
}

std::string Item::getTypeStringForPremiumItem() const {
  constexpr int32 kWeapons = 3, kCrystas = 6;
  // Exact types go first, because the classes below would give some of them a broader word or
  // none.
  for (const auto& [known, key] : kPlaces)
    if (known == type()) return getRString(key);
  // The class is the remainder by 16: a type 35 that kPlaces doesn't list has 35 % 16 = 3 and
  // reads as a weapon.
  if (type() % 16 == kWeapons) return getRString("premium_item_move_category_weapon"_text);
  if (type() % 16 == kCrystas) return getRString("item_category_crysta"_text);
  return ItemDisplayType::findByItem(*kind) ? getTypeString() : "";
}

// A leading "@" marks a text of several lines, with "@" between them; without it the text is one
// line, even if it has an "@" further on. An empty comment gives the item's name, so there is a
// line to show.
std::vector<std::string> Item::comment() const {
  constexpr size_t kMost = 5;
  const std::string text = replaced(replaced(kind->comment, "　", " "), "、", "､");
  if (text.empty()) return {kind->name};
  if (text[0] != '@') return {text};
  auto lines = splitAt(std::string_view(text).substr(1), "@");
  // Cut before the empty lines go, so these count towards the five: "@a@@b" splits into "a", ""
  // and "b" and ends as two lines.
  if (lines.size() > kMost) lines.resize(kMost);
  std::erase(lines, "");
  return lines;
}

std::string Item::getDisplayCommentText() const {
  return fmt::format("{}", fmt::join(comment(), "\n"));
}

std::vector<std::string> Item::information() const {
  // Always four lines, some perhaps empty, so that each keeps its place: first crysta, values,
  // second crysta, then trade and slots. A stack fills at most the last.
  std::vector<std::string> lines(4);
  if (!isTradeableItem()) lines[3] = getRString("cant_trade"_text);
  if (isStackable()) return lines;
  lines[0] = crysta<0>(*this), lines[2] = crysta<1>(*this);
  lines[1] = fmt::format("ATK:{} DEF:{}", attack, defence);
  // Appended, since the notice about trade may already stand in this line.
  if (slotnum > 0) lines[3] += fmt::format("{}{}", getRString("slot"_text), slotnum);
  return lines;
}

std::vector<std::string> Item::getItemString(std::initializer_list<ITEM_STRING_TYPE> kinds) const {
  std::vector<std::string> lines;
  // A single-line kind adds its line even when that is empty, so positions stay predictable: NAME
  // with INFO gives 1 + 4 = 5 lines.
  for (const auto kind : kinds)
    if (kind < COMMENT)
      lines.push_back(kLines[kind](*this));
    else
      std::ranges::move(kind == COMMENT ? comment() : information(), std::back_inserter(lines));
  return lines;
}

std::string nameWithMarks(const ItemDB& kind, int32 slots, bool hasStar) {
  std::string name = kind.name;
  for (int32 i = 0; i < slots; ++i) name += kEmpty;
  if (hasStar) name += kStar;
  return name;
}

std::shared_ptr<Item> MakeItemFromItemPacket(const ItemPacket& packet) {
  // The item is built before the check, because its constructor is what looks up the kind.
  auto item = std::make_shared<Item>(packet);
  if (!item->kind->isKnown) return nullptr;
  // The whole amount is chosen at first: 12 for a stack of 12, 1 for equipment.
  item->userSelectNum = item->getHaveNum();
  return item;
}

std::shared_ptr<Item> MakeItemFromREItemPacket(const REItemPacket& packet) {
  // Goes through ItemPacket so that seals, stacks and unknown kinds are treated alike for both
  // packets. Fields not named here keep their defaults.
  return MakeItemFromItemPacket({.id = packet.id,
                                 .slot = packet.slot,
                                 .slotnum = packet.slotnum,
                                 .attack = packet.attack,
                                 .defence = packet.defence,
                                 .refine = packet.refine,
                                 .star = packet.star,
                                 .flag = packet.flag,
                                 .uuid = packet.uuid});
}

}  // namespace morva
