/*
 * Draws one mesh of a model with a Material for each of its parts. The constructor takes over what
 * stays the same and sorts the parts, OverrideRenderQueue() hands out queues in that order, and
 * draw() has update() bring in the pose and the owner's Look before anything joins the draw list.
 * Queues belong before drawing, since update() judges fog by a material's queue and depth writing
 * by _glowHidesNothing, which is set along with the queues.
 */
#include "gfx/scenegraph/shown_mesh.h"

#include <numeric>

#include "gfx/display_rules.h"

namespace morva::m3g {
namespace {

// Serves parts that name no appearance. appearance() returns a reference to it, so it has to
// outlive the call.
const Appearance kPlain;

const Appearance& appearance(const World& world, const Shape& shape, size_t part) {
  int place = shape.appearances[part];
  return place < 0 ? kPlain : world.appearances[size_t(place)];
}

}  // namespace

ShownMesh::ShownMesh(const World& world, int node) : _node(node) {
  const Shape& shape = this->shape(world);
  _mesh = shape.mesh;
  for (size_t part = 0; part < shape.appearances.size(); ++part) {
    const Appearance& from = appearance(world, shape, part);
    auto& material = *_materials.emplace_back(std::make_shared<Material>());
    material.alphaThreshold = from.alphaThreshold;
    material.cull = from.cull;
    material.depthTest = from.depthTest ? DepthTest::LessOrEqual : DepthTest::Always;
    for (size_t unit = 0; unit < from.textures.size(); ++unit) {
      if (from.textures[unit] < 0) break;  // one behind a free unit doesn't count either
      const Texture2D& texture = world.textures[size_t(from.textures[unit])];
      material.textures[unit] = {.texture = texture.picture, .combine = texture.combine};
    }
  }
  _order.resize(_materials.size());
  std::iota(_order.begin(), _order.end(), size_t(0));
  // Sorts indices and leaves the materials in the parts' order. Layers 0, -1, 0 with distances
  // 400, 100, 900 give the order 1, 2, 0; equal parts keep the file's order.
  std::ranges::stable_sort(_order, [&](size_t a, size_t b) {
    const Appearance &first = appearance(world, shape, a), &second = appearance(world, shape, b);
    return first.layer != second.layer ? first.layer < second.layer
                                       : first.distance > second.distance;
  });
}

ShownMesh& ShownMesh::operator=(const ShownMesh& other) {
  _node = other._node;
  _mesh = other._mesh;
  _order = other._order;
  _glowHidesNothing = other._glowHidesNothing;
  _figureBones = other._figureBones;
  // Each material is copied, so that queue, tint and scroll of one copy leave the other alone. The
  // mesh is constant and stays shared.
  _materials.clear();
  for (auto& material : other._materials)
    _materials.push_back(std::make_shared<Material>(*material));
  return *this;
}

int32 ShownMesh::OverrideRenderQueue(int32 first, const World& world) {
  RenderType type = GetRenderTypeFromRenderQueue(first);
  bool isUpperField = type == RenderType::FIELD_B || type == RenderType::FIELD_C;
  _glowHidesNothing = type == RenderType::ISLAND_LIGHTING_OBJECT ||
                      type == RenderType::ISLAND_DRAWLATER_OBJECT ||
                      (isUpperField && d4dConfig().forceDepthWriteOffForH3TField_BC);
  int32 queue = first;
  for (size_t part : _order) {
    bool glows = appearance(world, shape(world), part).blend == Blend::ALPHA_ADD;
    // Glowing parts of this kind all get the one queue exchanged from `first`, yet the count moves
    // on. If the middle one of three glows, the others get first and first + 2, and first + 3 is
    // returned.
    _materials[part]->queue = glows && type == RenderType::ISLAND_LIGHTING_OBJECT
                                  ? ExchangeRenderType(first, RenderType::AMBIENT_EFFECT)
                                  : queue;
    ++queue;
  }
  return queue;
}

void ShownMesh::followFigure(std::span<const Matrix4> figureBones) {
  // Copies the matrices, so the caller's needn't outlive the call. An empty span gives the bones
  // back to the pose.
  _figureBones.assign(figureBones.begin(), figureBones.end());
}

void ShownMesh::draw(DrawList& list, const Matrix4& place, const Pose& pose, const Look& look) {
  Matrix4 here = place * pose.matrix(_node);
  // Leaves before update(), so an unseen skin's materials keep their last values.
  if (_mesh->skinned() && !look.updatesOffScreen && !list.sees(*_mesh, here)) return;
  for (size_t part = 0; part < _materials.size(); ++part) update(part, pose, look);
  if (!_mesh->skinned()) return list.add(*_mesh, _materials, here);

  const auto& bones = shape(pose.world()).bones;
  const auto& bindPoses = _mesh->data().bindPoses;
  std::vector<Matrix4> toWorld{here};
  for (size_t bone = 0; bone < bones.size(); ++bone) {
    // A figure's first matrix is its root's; a skin has no bone for that.
    bool follows = bone + 1 < _figureBones.size();
    // With three figure matrices, bones 0 and 1 take matrices 1 and 2, and bone 2 falls back to
    // the pose.
    const Matrix4& at = follows ? _figureBones[bone + 1] : pose.matrix(bones[bone]);
    // Read from the right: the bind pose takes a vertex from the mesh to its bone at rest, then
    // the bone's present matrix and the mesh's place apply.
    toWorld.push_back(here * at * bindPoses[bone + 1]);
  }
  list.addSkinned(*_mesh, _materials, toWorld);
}

/// Takes over what may have changed since the last picture.
void ShownMesh::update(size_t part, const Pose& pose, const Look& look) {
  const World& world = pose.world();
  const Shape& shape = this->shape(world);
  const Appearance& from = appearance(world, shape, part);
  Material& to = *_materials[part];
  for (size_t unit = 0; unit < from.textures.size(); ++unit)
    if (from.textures[unit] >= 0) to.textures[unit].scroll = pose.scroll(from.textures[unit]);

  // A tint counts only if it tracks vertex colors and the mesh has some; otherwise the emission is
  // opaque black unless the look sets one.
  bool isTinted =
      from.tint >= 0 && world.tints[size_t(from.tint)].tracksVertexColors && shape.hasVertexColors;
  Color ambient;
  if (from.appliesAmbient) ambient = (isTinted ? pose.ambient(from.tint) : Color{}) * world.ambient;
  to.ambient = look.ambient.value_or(ambient);
  to.emission = look.emission.value_or(isTinted ? pose.emissive(from.tint) : Color{0, 0, 0, 1});
  to.base = look.base;
  to.coverageAlpha = look.coverageAlpha;
  to.fog = look.isFogged && GetApplyFogState(GetRenderTypeFromRenderQueue(to.queue));

  setBlend(to, look.blend == Blend::NONE ? from.blend : look.blend);
  // Goes by the file's own blend, even where the look replaces it. A depth setting in the look
  // overrides the result.
  bool hidesNothing =
      from.blend == Blend::ALPHA_ADD && (_glowHidesNothing || !_figureBones.empty());
  to.depthWrite = look.depthWrite == DepthWrite::DEPTH_NONE
                      ? from.depthWrite && !hidesNothing
                      : look.depthWrite == DepthWrite::DEPTH_TRUE;
}

}  // namespace morva::m3g
