// Shows a person: a body and what it wears, all moved by the body's bones.
#pragma once
#include "engine/object/scene_object.h"
#include "gfx/avatar/parts.h"
#include "gfx/display_rules.h"

namespace morva {

class M3GBehaviour;
class MCBehaviour;

class AvatarBehaviour : public Drawable {
 public:
  enum Part { Body, Face, Hair, Hat, Weapon, Decoration1, kParts };

  /// Replaces all that it wore.
  void Setup(AvatarParts parts);
  const Figure& GetBodyFigure() const { return _skins[Body].figure(); }

  void SetMtra(std::shared_ptr<const MCMtra> motions) { _mtra = std::move(motions); }
  int32 m_animIndex = 0;        // an action beyond the last plays the last
  float m_animPlayingTime = 0;  // seconds
  int32 m_animFrameRate = 30;   // of the action, per second
  bool m_animLoop = true;
  bool m_autoAnim = true;  // else whoever owns it moves the time
  float shownFrame() const { return _frame; }

  /// Takes it to the present moment. Whoever owns it calls this once a frame.
  void update();

  RenderType m_renderType = RenderType::OTHER_PLAYER;
  int32 m_afterImageIndex = 0;  // above 0 it is one of the pictures that a dash leaves behind
  void SetBaseColor(Color color) { _base = color; }
  void SetEmissiveColor(Color color) { _emission = color; }
  /// Of the effects that hang on its bones.
  void SetEffectColor(Color color);
  void SetRenderTextureMode(bool on);

  void SetVisibility(bool visible) { object().setActive(visible); }
  void SetHiddenHair(bool hidden) { _shown[Hair] = !hidden; }
  void SetVisibleWeapon(bool visible) { _shown[Weapon] = visible; }

  /// An object that moves with the bone, with the bone's place and turn; none without the bone.
  Ref<SceneObject> GetBoneTransform(int32 bone);

  void draw(DrawList& list) override;
  MEMBERS(AvatarBehaviour, Drawable, m_animIndex, m_animPlayingTime, m_renderType)

 private:
  struct Effect {
    int32 bone, effect;
    Ref<SceneObject> object;
    Ref<MCBehaviour> figure;  // or
    Ref<M3GBehaviour> world;
  };

  void add(const AvatarParts::Effect& effect);
  void pose();
  void moveExtras();
  void colorExtras();
  int32 queueOffset() const;
  RenderType GetRenderTypeAlpha() const;

  std::array<FigureSkin, kParts> _skins;
  std::array<bool, kParts> _shown{true, true, true, true, true, true};
  std::shared_ptr<const MCMtra> _mtra;
  Color _base, _emission{0, 0, 0, 1};
  bool _forRenderTexture = false;

  int32 _action = 0;
  float _frame = 0;  // of that action
  bool _posed = false;
  std::vector<Matrix4> _bones;    // in the figure's space
  std::vector<Matrix4> _toWorld;  // from the figure at rest
  std::map<int32, Ref<SceneObject>> _boneObjects;
  std::vector<Ref<M3GBehaviour>> _uvAnimations;
  std::vector<Effect> _effects;
};

}  // namespace morva
