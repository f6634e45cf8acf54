// What scripts make of the monsters of a kind, those that are there and those that will come.
#include "battle/monster_manager.h"
#include "script/engine/interpreter.h"

namespace morva {
namespace {

void makeFriendly(int32 monster) { MonsterManager::Instance()->befriend(monster); }
const auto friendlyMonsters = command<makeFriendly>(362, Above{});

void makeLively(int32 monster) { MonsterManager::Instance()->playAsAvatar(monster); }
const auto livelyMonsters = command<makeLively>(361);

}  // namespace
}  // namespace morva
