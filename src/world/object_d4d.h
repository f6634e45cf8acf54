// A thing in the world whose model is one file of an archive: a scene or a figure.
#pragma once
#include "gfx/figure/behaviour.h"
#include "gfx/scenegraph/behaviour.h"
#include "world/object3d.h"

namespace morva {

class ObjectD4D : public Object3D {
 public:
  /// 0 once the model shows; 1 when there is none. This object goes below `parent`.
  int32 loadZip(const std::string& zipName, const std::string& fileName, SceneObject* parent);
  /// Another one that shows the same model, below `parent` or else beside this one.
  ObjectD4D& Clone(SceneObject* parent = nullptr) const;
  void DestroyModelObject() override;
  /// The model's components: one of them once it is loaded.
  Ref<M3GBehaviour> m3GModel;
  Ref<MCBehaviour> McModel;

  void initialize() override;
  void update() override;

  // How it looks
  /// Some files have a type of their own.
  void SetRenderType(RenderType type);
  void AddRenderQueue(int32 offset);
  void SetRenderQueue(int32 queue);
  void SetDepthWrite(m3g::DepthWrite depthWrite);
  void SetTextureFilterMode(Filter filter);
  void SetBaseColor(Color color);
  void setAlpha(int32 alpha) override;      // of a figure
  void setAlpha(int32 alpha, Blend blend);  // of a scene
  void SetVisible(bool visible);
  bool GetVisible() const;
  void UpdateScale() { pushScale(); }

  // How it moves. Times are 500ths of a second.
  int32 m_animeTime = 0, m_startAnimeTime = 0;
  int32 m_animeSpeed = 0;     // a step of each update
  int32 m_animDirection = 1;  // below 0 it plays backwards, if things here do
  void playAnim();
  void resetAnim();
  void setAnimationTime(int32 time);
  void setTotal(int32 time);
  void setStartAnimtime(int32 time);
  /// Shows the moment that m_animeTime names.
  void addAnimTime() { showTime(m_animeTime); }
  /// It goes on to this time and stops there; 0 is without end.
  void setObjectMaxFrame(int32 time);
  int32 getObjectMaxFrame() const { return _stopTime; }
  void setLoopAnimTime();

  // What scripts have it do
  enum MoveFlag : uint8 { KEEP_HEIGHT = 2, FACE_PLAYER = 8, FACE_CAMERA = 16 | 32 };
  uint8 m_moveFlag = 0;
  bool isBillBoard() const { return m_moveFlag & FACE_CAMERA; }
  /// Begins to move along the ground, `speed` units each tenth of a second.
  void moveTo(float x, float z, float speed);
  void ScriptEffectMove();
  /// Begins to rise or sink, in so many steps, to a height above the ground.
  void setObjectHight(float height, int32 steps);
  void ScriptEffectMoveSynchro(int32 steps);

  MEMBERS(ObjectD4D, Object3D, m3GModel, McModel, _zipName, _fileName, m_animeTime,
          m_startAnimeTime, m_animeSpeed, m_animDirection, m_moveFlag, _stopTime, _playsItself)

 private:
  void showTime(int32 time);
  void stepTime();

  std::string _zipName, _fileName;
  int32 _stopTime = 0;
  bool _playsItself = true;  // else each update shows m_animeTime
  Vector3 _target;
  float _moveTime = 0;  // milliseconds left
  float _targetHeight = 0;
  int32 _heightStep = 0, _heightSteps = 0;
};

}  // namespace morva
