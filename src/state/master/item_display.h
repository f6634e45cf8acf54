// By which picture and word players know what kind of thing an item is.
#pragma once
#include "state/master/item.h"

namespace morva {

struct ItemDisplayType {
  // clang-format off
  enum ID : int32 {
    HEAL, USE, COLLECT, ALCRYSTA, MINERAL, CRYSTA, PET, CHARGE, RELIC_CRYSTA,
    SWORD, BOW, NAIL, ROD, THROW,
    MAGIC_SWORD, MAGIC_BOW, MAGIC_NAIL, MAGIC_ROD, MAGIC_THROW,
    SPECIAL_SWORD, SPECIAL_BOW, SPECIAL_NAIL, SPECIAL_ROD, SPECIAL_THROW,
    BODY, HEAD, SHIELD, SPECIAL,
    ISLAND_SWORD, ISLAND_BODY, ISLAND_HEAD, ISLAND_OBJECT, ISLAND_OBJECT_PLACED, ISLAND_PET,
    AVATAR_SWORD, AVATAR_BOW, AVATAR_NAIL, AVATAR_ROD, AVATAR_THROW,
    ISLAND_ITEMMENU_CATEGORY_EQUIP, NONE
  };
  // clang-format on

  const char* icon;   // a sprite of icons/
  const char* label;  // a text's key

  /// Null for NONE, and for what is none of these.
  static const ItemDisplayType* findByDisplayTypeId(int32 id);
  static ID idOf(const ItemDB& item);
  static const ItemDisplayType* findByItem(const ItemDB& item) {
    return findByDisplayTypeId(idOf(item));
  }
};

}  // namespace morva
