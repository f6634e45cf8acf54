// Whom the player chooses, by a tap or by the skill that is to be used. target() keeps the choice.
#pragma once
#include <functional>
#include <optional>

#include "engine/object/kept.h"
#include "skills/types.h"
#include "world/target.h"

namespace morva {

class Monster;
class Vicinage;

/// Monsters of others, friends and who isn't there can't be chosen: then all stays.
bool setTarget(Target::Type type, int32 id);

/// Chooses whom the skill would serve. True when they were chosen already, and shown: then it may
/// be used.
bool AutoTarget(const Skill& skill);
/// The next one outwards, and behind the last one the nearest. None when nobody is near.
Ref<Monster> getNearTargetEnemy();
Ref<Vicinage> getNearTargetVicinage();

/// A place of the shortcut bar.
struct Shortcut {
  enum Type : int32 {
    ATTACK = 0,
    SKILL = 1,
    TEMPSKILL = 2,
    ITEM_HEAL = 3,
    ITEM_USE = 4,
    ITEM_EQUIP = 5,
    EMOTION = 6,
    ISLAND_TOOL = 7,
    NONE = 255
  };
  Type type = ATTACK;
  int32 id = 1, value = 1;  // a skill and its level
};
/// The selected one. Until there is a bar, that is a plain blow.
using SelectedShortcut = std::function<std::optional<Shortcut>()>;
SelectedShortcut& selectedShortcut();

}  // namespace morva
