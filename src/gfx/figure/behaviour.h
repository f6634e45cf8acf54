// Shows a figure where its object stands.
#pragma once
#include "engine/object/scene_object.h"
#include "gfx/display_rules.h"
#include "gfx/figure/figure.h"

namespace morva {

class MCBehaviour : public Drawable {
 public:
  /// A new object below `parent`, or none for a figure without a form.
  static Ref<SceneObject> CreateBehaviourObject(std::string name, Figure figure,
                                                SceneObject* parent);
  void Setup(Figure figure);
  /// Back to its own colours.
  void Initialized();
  const Figure& GetFigure() const { return _skin.figure(); }
  /// From now on the action's end leads back into its start.
  void AddLastKeyFrame(int32 action);

  void SetRenderType(RenderType type, int32 offset = 0);
  void OverrideRenderQueue(int32 queue) { _look.queue = queue; }
  int32 renderQueue() const { return _look.queue; }
  void SetBaseColor(Color color) { _look.base = color; }
  void SetEmissiveColor(Color color) { _look.emission = color; }
  void SetForceBlendAdd(bool on) { _look.forceBlendAdd = on; }
  void SetForceDepthWriteOff(bool on) { _look.forceDepthWriteOff = on; }
  /// After-images, above 0, hide nothing behind them.
  void SetAfterImageIndex(int32 index) { _look.forceDepthWriteOff = index > 0; }
  void SetVisibility(bool visible) { object().setActive(visible); }
  void SetRenderTextureMode(bool on) { _skin.SetRenderTextureMode(on); }
  /// Off, it isn't posed where its shape at rest can't be seen. Not for what leaps or flies far.
  void SetUpdateWhenOffScreen(bool on) { _updatesOffScreen = on; }

  int32 m_animIndex = 0;        // an action beyond the last is the last
  float m_animPlayingTime = 0;  // seconds
  int32 m_animFrameRate = 30;   // of the action, per second
  bool m_autoAnim = true;       // else whoever owns it moves the time
  float shownFrame() const { return _frame; }

  void draw(DrawList& list) override;
  MEMBERS(MCBehaviour, Drawable, m_animIndex, m_animPlayingTime, m_animFrameRate, m_autoAnim, _skin,
          _look, _updatesOffScreen)

 protected:
  void onLateStep() override;

 private:
  FigureSkin _skin;
  FigureLook _look;
  bool _updatesOffScreen = true;
  float _frame = 0;
  std::vector<Matrix4> _bones;  // of the last picture: what takes the figure at rest to the world
};

}  // namespace morva
