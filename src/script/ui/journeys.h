// Where the ark sails, and which floors of the eternal maze one can go to.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct ArkGoal {
  int32 number = 0;
  std::string name;
};
struct ArkHarbour {
  std::string name;
  std::vector<ArkGoal> goals;
};
struct ArkEpisode {
  std::string title;  // or its key
  std::vector<ArkHarbour> harbours;
};
/// `type` is the window in which the player chooses.
std::vector<ArkEpisode> readArk(int32 type);

/// The maze is entered at every fifth floor: so many of them have been reached, and are open.
constexpr int32 kMazeStep = 5;
int32 countMazeDoors(int32 cleared);

struct Journey {
  int32 area = 0, x = 0, z = 0;        // cells
  int32 playerYaw = 0, cameraYaw = 0;  // where one looks then, in degrees
};
/// Of what was chosen in that window. None for what the tables don't know.
std::optional<Journey> journeyOf(int32 type, int32 choice);

}  // namespace morva
