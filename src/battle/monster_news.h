// The monsters' records, as the field takes them in.
#pragma once
#include <functional>
#include <string>

#include "engine/base/types.h"

namespace morva {
class Monster;
template <class T>
class Ref;
}  // namespace morva

namespace morva::NativeConnection {

/// All that has happened to them. Once a frame.
void getMonsterDataFromNative();
/// The next one that rages, in each pass.
void getMonsterHyperModeFromNative();
/// The file that a script has given a model's number to; empty for none, and without scripts.
using ScriptModelFile = std::function<std::string(int32 number)>;
ScriptModelFile& scriptModelFile();
/// Stands it there if the server has told of it. With `setMove` it goes on with its last way.
Ref<Monster> getMonsterFromNative(int32 uuid, bool setMove = false);

}  // namespace morva::NativeConnection
