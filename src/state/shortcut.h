// What one slot of the shortcut bar does.
#pragma once
#include "engine/base/types.h"

namespace morva {

enum eShortCutType : uint8 {
  TYPE_ATTACK,
  TYPE_SKILL,
  TYPE_TEMPSKILL,
  TYPE_ITEM_HEAL,
  TYPE_ITEM_USE,
  TYPE_ITEM_EQUIP,
  TYPE_EMOTION,
  TYPE_ISLAND_TOOL,
  TYPE_PAGE_CHANGE,
  TYPE_PET,
  TYPE_COMMUNITY,
  TYPE_SYSTEM,
  TYPE_TRANS,
  TYPE_ONLINE_STATUS,
  TYPE_FIXED_PHRASE,
  TYPE_ALL,         // the choice of all kinds in the settings menu
  TYPE_NONE = 255,  // an empty slot
};

/// The type says what id and value mean.
struct ShortCutSaveDataUnit {
  uint8 Type = TYPE_NONE;
  int32 Id = -1;
  int16 Value{};

  bool isSkill() const { return Type == TYPE_SKILL || Type == TYPE_TEMPSKILL; }
  bool isItem() const { return Type == TYPE_ITEM_HEAL || Type == TYPE_ITEM_USE; }
  bool operator==(const ShortCutSaveDataUnit&) const = default;
};

}  // namespace morva
