// Whom the player chooses, by a tap or by the skill that is to be used. target() keeps the choice.
#pragma once
#include <functional>
#include <optional>

#include "engine/object/kept.h"
#include "skills/types.h"
#include "state/shortcut.h"
#include "world/target.h"

namespace morva {

class Monster;
class Vicinage;

/// Monsters of others, friends and who isn't there can't be chosen: then all stays.
bool setTarget(Target::Type type, int32 id);

/// Chooses whom the skill would serve. True when they were chosen already, and shown: then it may
/// be used.
bool AutoTarget(const Skill& skill);
/// The same for what isn't a skill, but serves like one of that kind.
bool AutoTarget(Skill::Kind kind);
/// The next one outwards, and behind the last one the nearest. None when nobody is near.
Ref<Monster> getNearTargetEnemy();
Ref<Vicinage> getNearTargetVicinage();
/// The player wanted to fight. What others fight may stand near all the same.
void tellThatNobodyIsFree();
/// Somebody else fights it.
void tellThatItIsTaken();

/// The selected slot of the shortcut bar. Until there is a bar, that is a plain blow.
using SelectedShortcut = std::function<std::optional<ShortCutSaveDataUnit>()>;
SelectedShortcut& selectedShortcut();

}  // namespace morva
