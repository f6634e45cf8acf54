// What the sample world's creatures have in common: how they move, and their faces.
#pragma once
#include <optional>

#include "sampleworld/models/acting.h"
#include "sampleworld/models/sculpture.h"

namespace morva::sample {

struct Creature {
  /// The first two bones are everybody's; a creature's own ones follow.
  enum Bone { Root, Body, First };
  Creature(float height, const std::vector<FigureModel::Bone>& own);

  Sculpture shape;
  // 10, 8, 20 and 12 frames long, of which there are ten a second
  std::vector<Moment> attack, walk, stand, death;
  std::vector<Moment> special;  // another attack, which only bosses have

  Bytes file() const;
};
Creature mushroom();
Creature mouse();
Creature pebble();
Creature woolly();
Creature wolfCub();
enum class Trade {
  Guide,
  Ferryman,
  Herald,
  Smith,
  Innkeeper,
  Jeweller,
  Farmer,
  Healer,
  Lamplighter,
  Woodcutter,
  COUNT
};
Creature townsman(Trade trade);
Creature colossus();

/// As tall as `up` says, and as much thinner.
Pose stretched(float up, Vector3 move = {}, std::map<int, Vector3> turns = {});

/// A ball around `at`, flattened as its sizes say.
Loft ball(Vector3 at, Vector3 size, int bone, int sides = 10, int rings = 7);

// Parts of faces that look along z. Both halves are alike.
/// The color of a round, shiny eye, where there is one.
std::optional<Color> eyeAt(Vector3 at, Vector2 middle, float size, Color iris);
Color blush(Color skin, Vector3 at, Vector2 middle, float size);
bool mouthAt(Vector3 at, float y, float width);

}  // namespace morva::sample
