/*
 * Draws a soft dark spot on the ground below an object. castShadow() adds or removes the plane,
 * onStart() gives it the mesh and material that all planes share, and draw() tilts it to the
 * ground each time it is drawn. A change to shadowMaterial() therefore shows on every shadow.
 */
#include "world/shadow_plane.h"

#include <algorithm>

#include "bridge/options.h"
#include "engine/base/global.h"
#include "engine/draw/texture.h"
#include "gfx/display_rules.h"
#include "gfx/model_factory.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr float kHalf = 1.2f;
constexpr int kPixels = 32;

/// Dark in the middle, gone at the rim.
Image spot() {
  Image image(kPixels, kPixels);
  for (int y = 0; y < kPixels; ++y)
    for (int x = 0; x < kPixels; ++x) {
      // Pixel centres, from -1 to 1: x = 0 gives -0.97 and x = 16 gives 0.03. The corners lie more
      // than 1 from the middle, so they get alpha 0.
      Vector2 fromMiddle{float(2 * x + 1) / kPixels - 1, float(2 * y + 1) / kPixels - 1};
      image.setColor(x, y, {0, 0, 0, 0.5f * std::max(0.f, 1 - length(fromMiddle))});
    }
  return image;
}

/// What all shadows share.
struct Shadow {
  Shadow() {
    mesh = std::make_shared<Mesh>(MeshData{.positions = {{-kHalf, 0, -kHalf},
                                                         {-kHalf, 0, kHalf},
                                                         {kHalf, 0, -kHalf},
                                                         {kHalf, 0, kHalf}},
                                           .coords = {{{{0, 0}, {0, 1}, {1, 0}, {1, 1}}}},
                                           .triangles = {{0, 1, 2, 1, 3, 2}}});
    material->textures[0].texture =
        std::make_shared<Texture>(spot(), Filter::Bilinear, Wrap::Clamp);
    // Else the clear rim would hide what is drawn behind it later.
    material->depthWrite = false;
    material->source = BlendFactor::SourceAlpha;
    material->destination = BlendFactor::OneMinusSourceAlpha;
    material->queue = GetRenderQueue(RenderType::FIELD_B, 999);  // over bridges, too
  }
  std::shared_ptr<Mesh> mesh;
  std::shared_ptr<Material> material = std::make_shared<Material>();
};
Global<Shadow> shadow;

/// By how much the ground rises along the scene's x and z. Not up walls.
Vector2 slopeAt(Vector3 place) {
  const auto& around = surroundings();
  // The surroundings count x the game's way, against the scene's.
  const float x = -place.x, z = place.z, here = around.groundHeight(x, z);
  const auto heightAt = [&](float aside, float ahead) {
    return around.isGround(x + aside, z + ahead) ? around.groundHeight(x + aside, z + ahead) : here;
  };
  // The two places are 2 units apart: heights 3 and 4 give 0.5. The limit of 1 is a slope of 45
  // degrees.
  const auto rise = [](float from, float to) { return std::clamp((to - from) / 2, -1.f, 1.f); };
  return {rise(heightAt(1, 0), heightAt(-1, 0)), rise(heightAt(0, -1), heightAt(0, 1))};
}

}  // namespace

std::shared_ptr<Material> shadowMaterial() { return shadow->material; }

void ShadowGen::onStart() {
  mesh = shadow->mesh;
  materials = {shadowMaterial()};
}

void ShadowGen::draw(DrawList& list) {
  constexpr float kAbove = .08f;  // the ground's heights are told in tenths
  if (!mesh || options().DrawShadowFlag != Options::SETTING_ON) return;
  Matrix4 place = object().worldMatrix();
  const Vector2 slope = slopeAt(place.point({}));
  // Lifts the ends of the plane's own axes without turning them, so its outline from above stays
  // the same. At slope 0.5 along x, an unscaled plane's edge at 1.2 rises by 0.6.
  for (int side : {0, 2}) place(1, side) += place(0, side) * slope.x + place(2, side) * slope.y;
  place(1, 3) += kAbove;
  list.add(*mesh, materials, place);
}

void castShadow(SceneObject& who, bool casts) {
  // Looks for an existing one first, so repeated calls don't pile up shadows.
  auto shadow = who.findBelow<ShadowGen>(true);
  if (casts && !shadow) ModelFactory::Instantiate<ShadowGen>(&who);
  if (!casts && shadow) destroy(Ref<SceneObject>(shadow->object()));
}

}  // namespace morva
