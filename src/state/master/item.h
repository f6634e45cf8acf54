// What an item is, whoever owns it.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct ItemDB {
  enum Type : int32 {
    TYPE_ISLAND_THING = -1,  // in lists of the islands; the servers have no type for it
    TYPE_HEAL = 0,
    TYPE_GOODS = 1,
    TYPE_TROVE = 2,
    TYPE_ORE = 5,
    TYPE_CRYSTAL = 6,
    TYPE_EGG = 7,
    TYPE_PREMIUM = 10,
    TYPE_SWORD = 19,
    TYPE_BODY = 20,
    TYPE_ISLAND_SWORD = 24,
    TYPE_APPEND = 36,
    TYPE_SPECIAL = 52,
    TYPE_WAND = 83,
    TYPE_ISLAND_WAND = 88,
    TYPE_BOW = 99,
    TYPE_ISLAND_BOW = 104,
    TYPE_CLAW = 115,
    TYPE_ALCRYSTAL = 118,
    TYPE_ISLAND_CLAW = 120,
    TYPE_RELIC_CRYSTA = 128,
    TYPE_MISSILE = 131,
    TYPE_ISLAND_BODY = 132,
    TYPE_ISLAND_MISSILE = 136,
    TYPE_SWORD_ISLAND = 147,
    TYPE_ISLAND_APPEND = 148,
  };
  enum Flag : uint32 {
    KEPT = 0x02,  // it can't be thrown away
    NO_TRADE = 0x08,
    STACKABLE = 0x40,
    FLAG_SHIELD = 0x100,
    WEAPON_MAGIC = 0x4000,
    WEAPON_SPECIAL = 0x98000,  // any of these
    FLAG_FISHING = 0x40000,
    RECYCLE = 0x100000,  // it is taken apart, not sold
    FLAG_HIDDEN_HAIR = 0x01000000,
    FLAG_ISLAND_CRYSTA = 0x04000000,
    FLAG_SEAL = 0x80000000,  // the server keeps this item back for now
  };

  int32 id = 0;
  std::string name;
  int32 type = 0;
  int32 buyPrice = 0, sellPrice = 0;
  int32 attack = 0, defence = 0, range = 0, slot = 0, level = 0;
  int32 model = 0, texture = 0;
  uint32 flag = 0;
  std::string comment;
  bool isKnown = true;  // false for a stand-in

  bool IsNull() const { return id == 0; }
  bool IsStackable() const;
  bool IsWeapon() const;
  /// The island's weapons are of the same kinds as the field's.
  int32 weaponKind() const { return type / 16; }
  bool isFieldWeapon() const { return type % 16 == 3; }
  bool isIslandWeapon() const { return type % 16 == 8; }
  bool isEquipment() const { return isFieldWeapon() || isIslandWeapon() || type % 16 == 4; }
  bool IsBody() const { return type == TYPE_BODY; }
  bool IsAppend() const { return type == TYPE_APPEND; }
  bool IsSpecial() const { return type == TYPE_SPECIAL; }
  bool IsSeal() const { return flag & FLAG_SEAL; }
  bool isRelicCrysta() const { return type == TYPE_RELIC_CRYSTA; }
  bool isCrystaChangeIslandWeapon() const {
    return type == TYPE_CRYSTAL && flag & FLAG_ISLAND_CRYSTA;
  }
};

/// A number that is no item gives a stand-in, never none. A sealed one looks plain and says so.
std::shared_ptr<const ItemDB> GetItemData(int32 itemID);
/// What using the item does; empty too when there is no such item.
std::string GetItemScriptData(int32 itemID);
/// Those whose names are LIKE the pattern, in one question. Sealed ones look as they are.
std::vector<ItemDB> SearchItemName(const std::string& pattern);

/// Things of the island. None when there is no such one.
std::shared_ptr<const ItemDB> FindIslandItemData(int32 itemID);
/// The item is sold for money, and on the island alone.
bool CheckIslandChargeItem(int32 itemID);

}  // namespace morva
