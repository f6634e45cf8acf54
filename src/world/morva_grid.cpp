/*
 * Draws a square grid on the ground as one quad with a repeated field texture. Changes of size,
 * space or weight just mark the grid as old, and EnableGrid rebuilds quad and texture when it is
 * shown. Small moves of the center are made by scrolling the texture, which saves a rebuild.
 */
#include "world/morva_grid.h"

#include <algorithm>

#include "engine/draw/texture.h"
#include "gfx/display_rules.h"

namespace morva {
namespace {

/// One field of the grid. Half of each line belongs to the field beside it.
std::shared_ptr<Texture> field(float lineShare) {
  constexpr int kSide = 64;
  Image image(kSide, kSide);
  const auto isLine = [&](int pixel) {
    const float at = (float(pixel) + 0.5f) / kSide;
    // A share of 0.1 colors 3 of 64 pixels at either edge. The lower bound keeps at least one, so
    // thin lines don't vanish.
    return std::min(at, 1 - at) < std::max(lineShare / 2, 1.f / kSide);
  };
  for (int y = 0; y < kSide; ++y)
    for (int x = 0; x < kSide; ++x)
      image.setColor(x, y, {1, 1, 1, isLine(x) || isLine(y) ? 1.f : 0.f});
  return std::make_shared<Texture>(std::move(image));
}

}  // namespace

MorvaGrid& MorvaGrid::Create(const Look& look, SceneObject* parent) {
  auto& object = SceneObject::create("Grid", parent);
  object.setPosition({});
  object.setRotation({});
  auto& grid = object.add<MorvaGrid>();
  grid.materials = {std::make_shared<Material>(Material{
      .depthWrite = false,  // carpets lie lower, and are drawn later
      .source = BlendFactor::SourceAlpha,
      .destination = BlendFactor::OneMinusSourceAlpha,
      .queue = GetRenderQueue(RenderType::OTHER_PLAYER),
  })};
  grid._look = look;
  // Space goes before weight, which is limited by it.
  grid.SetSpace(look.space);
  grid.SetWeight(look.weight);
  grid.SetColor(look.color);
  grid.rebuild();
  return grid;
}

void MorvaGrid::SetCenter(Vector3 center) {
  _look.center = center;
  const Vector3 moved = center - _builtAt;
  // From a distance of 1 on the quad itself has to follow.
  if (dot(moved, moved) >= 1) _isOld = true;
  moveLines();
}

void MorvaGrid::SetSize(float w, float h) {
  _isOld = _isOld || w != _look.w || h != _look.h;
  _look.w = w, _look.h = h;
}

void MorvaGrid::SetSpace(float space) {
  space = std::max(space, 1.f);
  _isOld = _isOld || space != _look.space;
  _look.space = space;
}

void MorvaGrid::SetWeight(float weight) {
  weight = std::min(weight, _look.space);
  _isOld = _isOld || weight != _look.weight;
  _look.weight = weight;
}

void MorvaGrid::SetColor(Color color) { materials[0]->base = _look.color = color; }

void MorvaGrid::EnableGrid(Vector3 center) {
  object().setActive(true);
  SetCenter(center);
  if (_isOld) rebuild();
}

void MorvaGrid::rebuild() {
  const auto& [center, w, h, space, weight, color] = _look;
  MeshData quad{.triangles = {{0, 1, 2, 2, 1, 3}}};
  for (float z : {-h / 2, h / 2})
    for (float x : {-w / 2, w / 2}) {
      // The object stays at the origin, so the center goes into the positions. The texture
      // coordinates are counted from it, which puts a crossing of lines there.
      quad.positions.push_back(center + Vector3{x, 0, z});
      quad.coords[0].push_back(Vector2{x, z} / space);
    }
  mesh = std::make_shared<const Mesh>(std::move(quad));
  materials[0]->textures[0].texture = field(weight / space);
  _builtAt = center;
  _isOld = false;
  moveLines();
}

/// They lie around the center even where the quad hasn't followed it yet.
void MorvaGrid::moveLines() {
  // Built at x = 10 and now centered on 10.5 with space 2, the scroll is -0.25. It cancels the
  // coordinate 0.25 that the quad has there.
  const Vector3 behind = _builtAt - _look.center;
  materials[0]->textures[0].scroll = Vector2{behind.x, behind.z} / _look.space;
}

}  // namespace morva
