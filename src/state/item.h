// An item as players see it: in their bag, in a shop, in a mail or in a storage.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "net/packets/item.h"
#include "state/master/item.h"

namespace morva {

/// What the server tells of it, joined with what all of its kind have in common.
struct Item : ItemPacket {
  static constexpr int32 REFINE_LIMIT = 9;

  std::shared_ptr<const ItemDB> kind;  // never none
  int32 price = 0;                     // what it is sold for, or what it costs in a shop
  int32 StackControllId = 0;           // a stack above 99 is shown in parts: the number of this one
  int32 userSelectNum = 0;             // how many the player has chosen

  Item() = default;
  explicit Item(const ItemPacket& item);
  /// One of these as shops, recipes and searches offer it.
  explicit Item(std::shared_ptr<const ItemDB> kind, int32 count = 0);

  int32 type() const { return kind->type; }
  bool isStackable() const { return stacks(type()); }
  static bool stacks(int32 type);
  int32 getHaveNum() const { return isStackable() ? slotnum : 1; }

  bool isEquipItem() const { return !isStackable(); }
  bool isWeapon() const;
  bool isIslandWeapon() const;
  bool isBody() const { return is({ItemDB::TYPE_BODY, ItemDB::TYPE_ISLAND_BODY}); }
  bool isHead() const { return is({ItemDB::TYPE_APPEND, ItemDB::TYPE_ISLAND_APPEND}); }
  bool isAvater() const { return is({ItemDB::TYPE_ISLAND_BODY, ItemDB::TYPE_ISLAND_APPEND}); }
  bool isCrysta() const { return is({ItemDB::TYPE_CRYSTAL}); }
  bool isAlcrysta() const { return is({ItemDB::TYPE_ALCRYSTAL}); }
  bool isRelicCrysta() const { return is({ItemDB::TYPE_RELIC_CRYSTA}); }
  bool isChargeItem() const { return is({ItemDB::TYPE_PREMIUM}); }
  /// The same for the field's weapons and the island's; 0 is none of these.
  int32 getWeaponKindType() const;

  bool isSeal() const { return kind->IsSeal(); }
  bool isValueable() const { return flag & VALUABLE; }
  bool isLock() const { return flag & LOCK; }
  bool isDisposeable() const { return !(kind->flag & ItemDB::KEPT); }
  bool isTradeableItem() const { return !(kind->flag & ItemDB::NO_TRADE); }
  bool isTradeable() const { return isTradeableItem() && !isLock(); }
  bool isFishingItem() const { return kind->flag & ItemDB::FLAG_FISHING; }
  bool isRecycle() const { return kind->flag & ItemDB::RECYCLE; }
  bool isSale() const { return price != 0 && !isRecycle(); }
  bool IsCrystaChangeIslandWeapon() const { return kind->isCrystaChangeIslandWeapon(); }
  /// A crysta in it makes a weapon of the field one of the island's.
  bool IsIslandWeaponItemByCrysta() const;

  /// What is set into it, 0 where there is nothing.
  std::span<const int32> slots() const;
  int32 getStarLv() const { return (star - 1) % 5 + 1; }
  bool isEqualItem(const Item& other) const;

  // ---- In words
  std::string getName() const;  // with what it was refined to
  std::string getNameAddAngleBrackets() const { return "<" + getName() + ">"; }
  std::string getNameSlotMarka() const;
  std::string getNameMarka() const;
  /// As lists show it.
  std::string getDrawName() const;
  std::string getStallName() const;
  uint32 getDrawColor() const;
  std::string getTypeString() const;
  /// Where the player finds what comes out of the premium box; empty when nobody can tell.
  std::string getTypeStringForPremiumItem() const;
  std::vector<std::string> comment() const;
  std::string getDisplayCommentText() const;
  std::vector<std::string> information() const;

  // clang-format off
  enum ITEM_STRING_TYPE {
    NAME, ITEM_NAME, ITEM_REFINE_NAME, TYPE, TYPE_AND_SELL_PRICE, ATK, DEF, ATK_AND_DEF, TRADE,
    SLOT_NUM, SLOT_ONE, SLOT_TWO, STAR, SELL_PRICE, BUY_PRICE, BLANK, ISLAND_WEAPON,
    COMMENT, INFO  // these have several lines
  };
  // clang-format on
  std::vector<std::string> getItemString(std::initializer_list<ITEM_STRING_TYPE> kinds) const;

 private:
  bool is(std::initializer_list<int32> types) const;
};

using ItemRef = std::shared_ptr<Item>;

/// Of one that is only told of: with its free slots, and whether it has a star.
std::string nameWithMarks(const ItemDB& kind, int32 slots, bool hasStar);

/// None when nobody knows what it is.
ItemRef MakeItemFromItemPacket(const ItemPacket& item);
ItemRef MakeItemFromREItemPacket(const REItemPacket& item);

}  // namespace morva
