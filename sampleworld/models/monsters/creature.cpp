/*
 * Supplies what the creatures share: the two bones in front of their own, the writing of their
 * motions into one file, and helpers that shape balls and color faces. The face helpers expect a
 * point whose z is measured from the middle of the head, as z > 0 counts as the front.
 */
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {
namespace {

std::vector<FigureModel::Bone> withBody(float height, const std::vector<FigureModel::Bone>& own) {
  std::vector<FigureModel::Bone> all{
      {},
      {Creature::Root, {0, height, 0}},
  };
  all.insert(all.end(), own.begin(), own.end());
  return all;
}

}  // namespace

Creature::Creature(float height, const std::vector<FigureModel::Bone>& own)
    : shape(withBody(height, own)) {}

Bytes Creature::file() const {
  FigureMotion motion{.bones = int(shape.model().bones.size())};
  // This order is the order of the actions in the file. An empty list is left out and later ones
  // move up, so only the last, `special`, can be missing without renumbering others. A motion's
  // length is the frame of its last moment.
  for (auto* moments : {&attack, &walk, &stand, &death, &special})
    if (!moments->empty()) motion.actions.push_back(act(moments->back().frame, Body, *moments));
  return writeFigureFile(shape, motion);
}

Pose stretched(float up, Vector3 move, std::map<int, Vector3> turns) {
  // Keeps the volume: up * wide * wide = 1, so up = 4 gives a width of 0.5. `up` must be above 0.
  float wide = 1 / std::sqrt(up);
  return {std::move(turns), move, {wide, up, wide}};
}

Loft ball(Vector3 at, Vector3 size, int bone, int sides, int rings) {
  Loft loft{.sides = sides};
  for (int i = 0; i < rings; ++i) {
    // Goes from the lowest point to the highest; five rings lie at -90, -45, 0, 45 and 90 degrees.
    // It needs at least two rings, and .002 keeps the end rings from shrinking to nothing.
    float angle = (float(i) / float(rings - 1) - .5f) * kPi, wide = std::cos(angle) + .002f;
    Vector3 middle = at + Vector3{0, std::sin(angle) * size.y, 0};
    loft.rings.push_back({middle, size.x * wide, size.z * wide, size.z * wide, bone});
  }
  return loft;
}

std::optional<Color> eyeAt(Vector3 at, Vector2 middle, float size, Color iris) {
  Vector2 from{(std::abs(at.x) - middle.x) / size, (at.y - middle.y) / (size * 1.25f)};
  // from.x counts outward in both eyes, so the sign must change for the shine to sit toward
  // negative x in each, as if lit from one side.
  Vector2 shine{from.x - (at.x > 0 ? -.3f : .3f), from.y - .35f};
  if (at.z <= 0 || length(from) > 1) return {};
  if (length(shine) < .3f) return Color{1, 1, 1};
  return from.y < -.3f ? lerp(iris, Color{1, 1, 1}, .3f) : iris;
}

Color blush(Color skin, Vector3 at, Vector2 middle, float size) {
  Vector2 from{(std::abs(at.x) - middle.x) / size, (at.y - middle.y) / (size * .6f)};
  float red = at.z > 0 ? std::clamp(1.2f - length(from), 0.f, 1.f) : 0;
  return lerp(skin, skin * Color{1, .62f, .58f}, red);
}

bool mouthAt(Vector3 at, float y, float width) {
  // The middle line rises by 6 * x * x toward the corners, which makes a smile.
  return at.z > 0 && std::abs(at.x) < width && std::abs(at.y - y - at.x * at.x * 6) < .011f;
}

}  // namespace morva::sample
