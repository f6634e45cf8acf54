#include "gfx/shadow_plane.h"

#include "engine/base/global.h"
#include "engine/draw/texture.h"
#include "gfx/model_factory.h"

namespace morva {
namespace {

constexpr float kHalf = 1.2f;
constexpr int kPixels = 32;

/// Dark in the middle, gone at the rim.
Image spot() {
  Image image(kPixels, kPixels);
  for (int y = 0; y < kPixels; ++y)
    for (int x = 0; x < kPixels; ++x) {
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
    material->depthWrite = false;
    material->source = BlendFactor::SourceAlpha;
    material->destination = BlendFactor::OneMinusSourceAlpha;
    material->queue = 7000;
  }
  std::shared_ptr<Mesh> mesh;
  std::shared_ptr<Material> material = std::make_shared<Material>();
};
Global<Shadow> shadow;

}  // namespace

std::shared_ptr<Material> shadowMaterial() { return shadow->material; }

void ShadowGen::onStart() {
  mesh = shadow->mesh;
  materials = {shadowMaterial()};
}

void castShadow(SceneObject& who, bool casts) {
  auto shadow = who.findBelow<ShadowGen>(true);
  if (casts && !shadow) ModelFactory::Instantiate<ShadowGen>(&who);
  if (!casts && shadow) destroy(Ref<SceneObject>(shadow->object()));
}

}  // namespace morva
