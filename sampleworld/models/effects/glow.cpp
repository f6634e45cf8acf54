/*
 * Paints four shapes of light into one picture and builds figures from flat squares that each show
 * a quarter of it. Every light gets a bone of its own, so its keys move and size it apart from the
 * others. paintLights() and addPicture() must agree on where a shape's quarter lies: both take the
 * column from shape % 2 and the row from shape / 2.
 */
#include "sampleworld/models/effects/glow.h"

namespace morva::sample {
namespace {

constexpr int kLightsSide = 256, kTile = kLightsSide / 2;
constexpr uint8 kShines = 4;

/// How bright a shape is there; both go from -1 to 1.
float brightness(Light::Shape shape, Vector2 at) {
  const float out = length(at);
  // Fades evenly to both sides: ring(.7f, .28f) is 1 at .7, a half at .56 and .84, and 0 from .42
  // inwards and .98 outwards.
  const auto ring = [&](float radius, float width) {
    return std::max(1 - std::abs(out - radius) / width, 0.f);
  };
  if (out > 1) return 0;
  switch (shape) {
    case Light::Flare: {
      const float rays = std::max(1 - std::abs(at.x * at.y) * 60, 0.f) * (1 - out);
      return std::min(std::pow(1 - out, 3.f) * 2 + rays, 1.f);
    }
    case Light::Ring:
      return std::max(ring(.86f, .1f), ring(.7f, .28f) * .35f);
    case Light::Spark:
      return std::pow(std::max(1 - length(Vector2{at.x * 2.6f, at.y}), 0.f), .8f);
    case Light::Circle: {
      const float angle = std::atan2(at.y, at.x);
      // The edge of a hexagon with corners .8 out: at 0 degrees this gives .8, at 30 degrees about
      // .69. Adding 2 * kPi keeps fmod from going negative.
      const float star =
          std::cos(kPi / 6) * .8f / std::cos(std::fmod(angle + 2 * kPi, kPi / 3) - kPi / 6);
      const float lines = std::max(1 - std::abs(out - star) / .045f, 0.f);
      return std::min(ring(.94f, .05f) + ring(.82f, .035f) + lines + ring(.3f, .04f), 1.f);
    }
  }
  return 0;
}

Picture paintLights(Color color) {
  Picture picture(kLightsSide, kLightsSide, {0, 0, 0});
  for (int y = 0; y < kLightsSide; ++y)
    for (int x = 0; x < kLightsSide; ++x) {
      const auto shape = Light::Shape(x / kTile + y / kTile * 2);
      const Vector2 at{float(x % kTile) / (kTile / 2.f) - 1, float(y % kTile) / (kTile / 2.f) - 1};
      const float light = brightness(shape, at);
      const Color shown = lerp(color, {1, 1, 1}, light * light * .7f);  // white where it is hottest
      // Dimmed to black where there is no light, so the square's own outline does not show when it
      // is added to what lies behind.
      picture.at(x, y) = {shown.r * light, shown.g * light, shown.b * light};
    }
  return picture;
}

void addPicture(FigureModel& model, int bone, const Light& light, bool turned) {
  constexpr int kCorners[4][2] = {{-1, -1}, {1, -1}, {-1, 1}, {1, 1}};
  const int first = int(model.vertices.size());
  const Vector2 tile{float(light.shape % 2 * kTile), float(light.shape / 2 * kTile)};
  std::array<FigureModel::Corner, 4> corners;
  for (int i = 0; i < 4; ++i) {
    const float x = float(kCorners[i][0]) * light.size, y = float(kCorners[i][1]) * light.size;
    const Vector3 at = light.stance == Light::Lying ? Vector3{x, 0, y}
                       : turned                     ? Vector3{0, y, x}
                                                    : Vector3{x, y, 0};
    model.vertices.push_back({at, bone});
    // Stays a pixel inside the quarter, from 1 to 126, so that smoothing does not pull in the
    // neighbouring shape. The upper corners take the picture's top rows.
    const float last = kTile - 2;
    corners[size_t(i)] = {
        first + i, tile + Vector2{kCorners[i][0] > 0 ? last : 1, kCorners[i][1] > 0 ? 1 : last}};
  }
  for (auto [a, b, c] : {std::array{0, 1, 2}, {1, 3, 2}})
    model.faces.push_back({{corners[size_t(a)], corners[size_t(b)], corners[size_t(c)]}, kShines});
}

}  // namespace

Bytes glowingFigure(Color color, int frames, const std::vector<std::vector<Light>>& actions) {
  FigureModel model;
  model.bones = {{}};
  FigureMotion motion;
  motion.actions.resize(actions.size(), {.frames = frames});
  for (size_t own = 0; own < actions.size(); ++own)
    for (auto& light : actions[own]) {
      const int bone = int(model.bones.size());
      model.bones.push_back({0});
      addPicture(model, bone, light, false);
      if (light.stance == Light::Crossed) addPicture(model, bone, light, true);
      // Each action needs keys for this bone, also those the light does not belong to: there a
      // single key of size 0 keeps it out.
      for (size_t i = 0; i < actions.size(); ++i)
        motion.actions[i].bones[bone] =
            i == own ? light.keys : std::vector<FigureMotion::Key>{{.size = {0, 0, 0}}};
    }
  motion.bones = int(model.bones.size());
  return writeFigureFile(writeBitmap(paintLights(color)), writeMbac(model, kFigureUnits),
                         writeMtra(motion, kFigureUnits));
}

}  // namespace morva::sample
