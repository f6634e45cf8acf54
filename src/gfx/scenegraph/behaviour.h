// Shows a scene file's world where its object stands.
#pragma once
#include "engine/draw/drawable.h"
#include "engine/object/scene_object.h"
#include "gfx/display_rules.h"
#include "gfx/scenegraph/shown_mesh.h"

namespace morva {

class M3GBehaviour : public Drawable {
 public:
  /// A new object below `parent`. The largest meshes are drawn first, unless the file's own order
  /// is kept.
  static Ref<SceneObject> CreateBehaviourObject(std::string name,
                                                std::shared_ptr<const M3GWorld> world,
                                                bool ignoreH3TMeshBoundsSort,
                                                SceneObject* parent = nullptr);
  void Setup(std::shared_ptr<const M3GWorld> world, bool ignoreH3TMeshBoundsSort);
  const M3GWorld* GetWorld() const { return _pose ? &_pose->world() : nullptr; }

  /// Its clock goes to 0; `fps` says how fast the file's time runs: at 60, 1,000 units a second.
  void SetupAnimation(int32 fps);
  void PlayAnimation() { _plays = true; }
  void PauseAnimation() { _plays = false; }
  void StopAnimation();
  void OverrideAnimationTime(float seconds);
  int32 animationFrames() const { return _frames; }

  void SetRenderType(RenderType type, int32 offset = 0);
  RenderType renderType() const { return _renderType; }
  int32 renderQueue() const { return _renderQueue; }
  /// Each material gets a queue of its own, from `first` on; returns the next free one.
  int32 OverrideRenderQueue(int32 first);
  /// After-images, above 0, hide nothing behind them.
  void SetAfterImageIndex(int32 index);

  void OverrideDepthWrite(m3g::DepthWrite depthWrite) { _look.depthWrite = depthWrite; }
  void OverrideBlend(Blend blend) { _look.blend = blend; }
  void SetBaseColor(Color color) { _look.base = color; }
  void OverrideMeshAmbientColor(std::optional<Color> color) { _look.ambient = color; }
  void OverrideMeshEmissiveColor(std::optional<Color> color) { _look.emission = color; }
  void SetRenderTextureMode(bool on) { _look.coverageAlpha = on; }
  /// Off, no fog hides it, whatever its kind.
  void SetFogged(bool on) { _look.isFogged = on; }
  /// Off, its skins aren't posed where their shape at rest can't be seen.
  void SetUpdateWhenOffScreen(bool on) { _look.updatesOffScreen = on; }
  /// For all copies of the model, since they share their textures.
  void OverrideTextureFilterMode(Filter filter);
  void SetVisibility(bool visible) { object().setActive(visible); }

  /// Equipment moves with the figure that wears it: from now on its bones follow these, the
  /// figure's own, instead of the file's motion.
  void UpdateFigureAnimation(std::span<const Matrix4> figureBones);

  void draw(DrawList& list) override;
  MEMBERS(M3GBehaviour, Drawable, _pose, _meshes, _look, _renderType, _renderQueue, _plays,
          _seconds, _fps, _frames)

 protected:
  void onStep() override;

 private:
  std::optional<m3g::Pose> _pose;
  std::vector<m3g::ShownMesh> _meshes;  // as they are drawn
  m3g::Look _look;
  RenderType _renderType = RenderType::FIELD_A;
  int32 _renderQueue = 0;
  bool _plays = false;
  float _seconds = 0;
  int32 _fps = 30, _frames = 0;
};

/// Gives the models below its object queues one after another, each in its type's band.
class M3GBehaviourController : public Component {
 public:
  void UpdateM3GBehaviourRenderQueues();
  MEMBERS(M3GBehaviourController, Component, UpdateM3GBehaviourRenderQueues)
};

}  // namespace morva
