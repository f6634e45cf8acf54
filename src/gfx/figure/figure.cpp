/*
 * Turns the attributes of a figure's parts and the look its owner wants into materials, and passes
 * poses and draw calls on. FigureSkin keeps _materials in step with the shape's parts by index, so
 * that setLook finds the attribute behind each material. Copies of a skin share shape, textures
 * and motions but get materials of their own.
 */
#include "gfx/figure/figure.h"

#include "engine/draw/texture.h"
#include "gfx/blend.h"
#include "gfx/display_rules.h"

namespace morva {
namespace {

constexpr uint32 kOpaque = 255;
constexpr float kHardlyVisible = .005f;  // what is cut out of textures

// An attribute's bits 1 and 2; 3 isn't used and blends nothing.
Blend blending(uint8 attribute) {
  int bits = attribute >> 1 & 3;
  return bits == 1 ? Blend::ALPHA : bits == 2 ? Blend::ALPHA_ADD : Blend::NONE;
}

void apply(const FigureLook& look, uint8 attribute, Material& material) {
  bool cutOut = attribute & 1, halved = attribute & 2;
  uint32 alpha = look.base.argb() >> 24;
  Blend blend = look.forceBlendAdd ? Blend::ALPHA_ADD : blending(attribute);
  // A see-through base colour needs blending even where the attribute asks for none.
  if (blend == Blend::NONE && alpha < kOpaque) blend = Blend::ALPHA;
  setBlend(material, blend);
  material.depthWrite = blend != Blend::ALPHA_ADD && !look.forceDepthWriteOff;
  material.alphaThreshold = cutOut || alpha < kOpaque ? kHardlyVisible : 0;
  // Attribute bit 1 halves the opacity: 255 becomes 127, so about .5 reaches the material.
  material.base = look.base.withAlpha(float(halved ? alpha / 2 : alpha) / 255);
  material.emission = look.emission;
  material.queue = look.queue;
}

}  // namespace

void Figure::pose(int32 action, float frame, std::span<Matrix4> bones, const Matrix4& place) const {
  // Without motions the shape still gets its rest pose at `place`.
  bool moves = shape->isSolid || !textures.empty();
  shape->pose(moves ? mtra.get() : nullptr, action, frame, bones, place);
}

FigureSkin::FigureSkin(Figure figure) : _figure(std::move(figure)) {
  auto& textures = _figure.textures;
  for (auto& part : _figure.shape->parts) {
    auto& material = _materials.emplace_back(std::make_shared<Material>());
    material->shader = Shader::Figure;
    if (!textures.empty())
      material->textures[0].texture = textures[part.texture < textures.size() ? part.texture : 0];
    // Applied directly, since setLook returns early for a look equal to the default one.
    apply(_look, part.attribute, *material);
  }
}

FigureSkin& FigureSkin::operator=(const FigureSkin& other) {
  _figure = other._figure, _look = other._look, _materials = other._materials;
  // Without this step a look set on one copy would recolour the other.
  for (auto& material : _materials) material = std::make_shared<Material>(*material);
  return *this;
}

void FigureSkin::setLook(const FigureLook& look) {
  if (look == _look) return;
  _look = look;
  for (size_t i = 0; i < _materials.size(); ++i)
    apply(look, _figure.shape->parts[i].attribute, *_materials[i]);
}

void FigureSkin::SetRenderTextureMode(bool on) {
  for (auto& material : _materials) material->coverageAlpha = on;
}

void FigureSkin::draw(DrawList& list, std::span<const Matrix4> bones) const {
  const bool isInFog = GetApplyFogState(GetRenderTypeFromRenderQueue(_look.queue));
  for (const auto& material : _materials) material->fog = isInFog;
  // A default-made skin has neither materials nor a shape, so this test also guards the access to
  // the mesh.
  if (!_materials.empty()) list.addSkinned(*_figure.shape->mesh, _materials, bones);
}

}  // namespace morva
