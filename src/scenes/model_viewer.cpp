/*
 * Loads a model or a dressed person, measures it and sets the camera so that it fits the view from
 * every side. show() picks showPerson() or showFile(), and both end with frame() and layGround()
 * on the measured bounds. After that onStep() moves the camera round the resting model, using the
 * middle and distance that frame() has stored. _actions stays 0 for a model without a figure, so
 * onStep() changes an action only when there is a person or figure to change.
 */
#include "scenes/model_viewer.h"

#include "characters/motions.h"
#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "foundation/parse.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/model_cache.h"
#include "gfx/scenegraph/behaviour.h"
#include "scenes/lawn.h"

namespace morva {
namespace {

constexpr int32 kStyles = 4;  // of hair and clothes
constexpr int32 kLooks = 8;   // faces and colours of hair; then the same people with hats

/// Around all of a scene's meshes.
Bounds boundsOf(const std::shared_ptr<const M3GWorld>& world) {
  m3g::Pose pose(world);
  std::vector<Vector3> corners;
  for (size_t node = 0; node < world->nodes.size(); ++node) {
    int shape = world->nodes[node].shape;
    // A negative index marks a node without a shape, which adds nothing to the bounds.
    if (shape < 0) continue;
    const auto& [low, high] = world->shapes[size_t(shape)].mesh->bounds();
    // The three bits of the number choose low or high for x, y and z: corner 5 is high.x, low.y,
    // high.z. All eight are needed because a node's matrix may turn the box.
    for (int corner = 0; corner < 8; ++corner) {
      Vector3 at{corner & 1 ? high.x : low.x, corner & 2 ? high.y : low.y,
                 corner & 4 ? high.z : low.z};
      at = pose.matrix(int(node)).point(at);
      corners.push_back({-at.x, at.y, at.z});
    }
  }
  return Bounds::around(corners);
}

Bounds boundsOf(const Figure& figure) {
  auto [low, high] = figure.shape->mesh->bounds();
  // Negating x turns the order round: with units of 1, -2 to 3 becomes -3 to 2. Without the swap,
  // low.x would end up above high.x.
  std::swap(low.x, high.x);  // they are shown as in a mirror
  Vector3 mirrored{-1 / figure.units, 1 / figure.units, 1 / figure.units};
  return {low * mirrored, high * mirrored};
}

Figure loadForm(const std::string& zipName, const std::string& fileName) {
  std::string name = fileName.substr(0, fileName.rfind('.'));
  // People share one set of motions, while any other figure needs a .mtra file with its own name
  // in the same archive.
  bool isPerson = zipName.find("avatar/") != zipName.npos;
  Figure figure{.shape = NativeGraphics::LoadMbac(zipName, fileName),
                .textures = {NativeGraphics::LoadBmp(zipName, name + ".bmp")},
                .mtra = isPerson ? NativeGraphics::LoadMtra(1)
                                 : NativeGraphics::LoadMtra(zipName, name + ".mtra")};
  if (isPerson) figure.units = Figure::kAvatarUnits;
  return figure;
}

bool isTapped() {
  auto& touches = input().touches();
  // The finger must lift exactly where it came down, so a drag that turns the model doesn't also
  // change its action.
  return touches.size() == 1 && touches[0].phase == Touch::Ended &&
         touches[0].position == touches[0].start;
}

}  // namespace

Task<bool> ModelViewer::show(std::string zipName, std::string fileName) {
  co_return zipName == "avatar" ? co_await showPerson(fileName) : showFile(zipName, fileName);
}

bool ModelViewer::showFile(const std::string& zipName, const std::string& fileName) {
  Ref<SceneObject> model =
      fileName.ends_with(".mbac")
          ? MCBehaviour::CreateBehaviourObject(fileName, loadForm(zipName, fileName), &object())
          : NativeGraphics::LoadD4DObjectFromZip(zipName, fileName, &object());
  if (!model) return false;
  // A field's things are a file of their own.
  std::string things = fileName.substr(0, fileName.rfind('.')) + "_obj.d4d";
  // Such a file is optional, so it is looked for first, and its things don't count towards the
  // bounds.
  if (NativeUnzip::checkZipedFile(zipName, things))
    NativeGraphics::LoadD4DObjectFromZip(zipName, things, &object());
  _figure = model->find<MCBehaviour>();
  if (_figure) _actions = std::max(_figure->GetFigure().GetAnimationNum(), 1);
  auto scene = model->find<M3GBehaviour>();
  if (scene) scene->PlayAnimation();
  Bounds bounds = scene ? boundsOf(NativeGraphics::LoadM3GWorld(zipName, fileName))
                        : boundsOf(_figure->GetFigure());
  frame(bounds);
  layGround(bounds);
  return true;
}

Task<bool> ModelViewer::showPerson(std::string who) {
  bool isWoman = who.starts_with("woman");
  // One number stands for everything: 11 gives hat 1 and look 3, which wears style 3. For a woman
  // that is body mesh 201 with texture 203. Anything below 1 counts as 1.
  int32 number = std::max(safeParseInt(who), 1), hat = (number - 1) / kLooks;
  number = (number - 1) % kLooks + 1;
  int32 gender = isWoman ? 2 : 1, first = gender * 100;
  // Looks beyond THROW stand as NORMAL, and a NORMAL stance gets -1 for its weapon's mesh.
  int32 style = (number - 1) % kStyles + 1, stance = number <= THROW ? number : NORMAL;
  auto parts = co_await LoadAvatar({
      .m_gender = isWoman,
      .m_bodyMbac = first + 1,
      .m_bodyBmp = first + style,
      .m_faceMbac = gender,
      .m_faceBmp = number - 1,
      .m_hairMbac = first + style,
      .m_hairBmp = number,
      .m_weaponMbac = stance > NORMAL ? stance : -1,
      .m_weaponBmp = stance,
      .m_hatMbac = hat,
      .m_hatBmp = hat,
      .m_mtra = stance,
  });
  if (!parts) co_return false;
  _person = SceneObject::create(who, &object()).add<AvatarBehaviour>();
  _person->Setup(std::move(*parts));
  _actions = motionManager().GetMtraIndexNum(stance);
  Bounds bounds = boundsOf(_person->GetBodyFigure());
  bounds.high.y *= hat ? 1.5f : 1.25f;  // the head is a part of its own
  frame(bounds);
  layGround(bounds);
  co_return true;
}

void ModelViewer::frame(const Bounds& bounds) {
  constexpr float kAspect = 1.6f;
  auto [width, height, depth] = bounds.size();
  // The model turns, so its width is taken as the diagonal of its base. A box 2 high and 3 by 4
  // wide has a diagonal of 5, and 5 / 1.6 = 3.125 outweighs the height.
  float size = std::max(height, std::hypot(width, depth) / kAspect);
  _middle = bounds.center();
  // The last half size is added so that the near side fits the view, too, and not just the middle.
  // For a size of 3.125 and a view of 60 degrees this gives about 4.27.
  _distance = size / 2 / std::tan(radians(_camera->fieldOfView) / 2) + size / 2;
  _camera->farthest = std::max(1000.f, _distance * 4);
}

/// Nothing under whole fields, which have their own.
void ModelViewer::layGround(const Bounds& bounds) {
  const float size = length(bounds.size());
  if (size <= 40) layLawn(object(), size * 1.6f);
}

void ModelViewer::onStep() {
  if (input().touches().empty())
    _yaw += 24 * clock().frameSeconds();
  else
    _yaw += input().touches()[0].moved.x * .4f, _pitch -= input().touches()[0].moved.y * .3f;
  _pitch = std::clamp(_pitch, -5.f, 85.f);
  int32 steps = input().pressed(Key::Up) - input().pressed(Key::Down) + isTapped();
  if (_actions && steps) {
    int32& action = _person ? _person->m_animIndex : _figure->m_animIndex;
    // Adding _actions keeps the remainder from going negative: of 5 actions, a step of -1 from 0
    // gives 4.
    action = (action + steps + _actions) % _actions;
  }
  if (_person) _person->update();

  Quaternion turn = Quaternion::euler({_pitch, _yaw, 0});
  // The camera stands _distance away from the middle, against the turned z axis, and looks back at
  // it.
  _camera->lookAt(_middle - turn * Vector3{0, 0, _distance}, _middle);
}

}  // namespace morva
