// What a mascot is, where it can be, and what it says.
#pragma once
#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/math/vector.h"
#include "state/master/mascot.h"

namespace morva {

/// Where mascots are on somebody, or beside them.
struct MascotPlace {
  static constexpr int32 kPlaces = 9, kWorn = 3;

  const char* name;  // its key
  /// Of the first three, as the bone has it. The others keep behind their owner, above the ground,
  /// and to the side.
  Vector3 offset;
  int32 motions;  // where its own ones begin, if the mascot has them
  int32 bone = 0;
  Vector3 turn{};

  static bool isWorn(int32 place) { return place < kWorn; }
};
extern const std::array<MascotPlace, MascotPlace::kPlaces> kMascotPlaces;

struct MascotKind : MascotDB {
  /// It says one of them now and then, by what it does.
  enum STATE : int32 { WAITING, WALKING, COMBAT, KEYWORD };
  using Lines = std::vector<std::string>;

  std::string name, comment;
  std::map<int32, std::vector<Lines>> remarks;
  std::map<std::string, std::vector<Lines>> answers;  // by what the player says

  bool fits(int32 place) const { return positions >> place & 1; }
};

std::shared_ptr<const MascotKind> mascotKind(int32 id);

}  // namespace morva
