// A thing in the world that moves by its figure's actions: monsters, pets, mascots, effects.
#pragma once
#include "engine/task/task.h"
#include "gfx/figure/behaviour.h"
#include "gfx/scenegraph/behaviour.h"
#include "world/object3d.h"

namespace morva {

class Objectmbac : public Object3D {
 public:
  /// Where those are that nobody shows now.
  static constexpr Vector3 OffScreenPosition{10000, 10000, 10000};
  static constexpr int32 kSceneFrames = 60000;

  /// Both return how many frames the action has (a scene has 60,000), or 1 when nothing could be
  /// loaded. What it shows already is only set back to its own colours.
  int32 loadD4DMBACZip(const std::string& zipName, const std::string& fileName, int32 animIndex,
                       float speed, SceneObject* parent);
  int32 loadMbackBmpMtraZip(const std::string& zipName, const std::string& mbacName,
                            const std::string& bmpName, const std::string& mtraName,
                            SceneObject* parent);
  Objectmbac& Clone(SceneObject* parent = nullptr) const;
  const std::string& getFileName() const { return _files.name; }
  void DestroyModelObject() override;
  /// The model's components: one of them once it is loaded.
  Ref<MCBehaviour> McModel;
  Ref<M3GBehaviour> m3GModel;
  /// What shadows and the like are fixed to.
  SceneObject& GetModelTransform() const;

  void initialize() override;
  void update() override;
  /// As things on the island move: they go back to their start, and may run backwards.
  void islupdate();
  void drawFrame() { push(); }
  /// One that is used again is only put aside.
  void Dispose() override;
  void ChangeActiveInstanceFlag(bool active);

  // How it looks
  void SetRenderType(RenderType type);
  void AddRenderQueue(int32 offset);
  void SetDepthWrite(m3g::DepthWrite depthWrite);
  void SetBaseColor(Color color);
  void SetEmissiveColor(Color color);
  void SetForceBlendAdd(bool on);
  /// Off saves work for what keeps near its place: see the models' own.
  void SetUpdateWhenOffScreen(bool on);
  void setAlpha(int32 alpha) override;
  void SetVisibility(bool visible) override;
  /// Fades it in or out within 0.4 s, once it has a model.
  Task<> SetAlphaAsync(bool in, CancelToken token);

  // How it moves. A frame of an action lasts 15 units of time.
  enum Repeat : int32 { ONCE = 0, REPEAT = 1, REPEAT_FIRST_ACTION = 4 };
  float m_animeTime = 0, m_startAnimeTime = 0;
  float m_animeSpeed = 0;  // a step of each update
  int32 m_maxFrame = 0;    // when the action ends, in units of time; 0 is never
  int32 m_fadeMaxFrame = 0;
  int32 m_repeatFlag = REPEAT;  // after ONCE it goes on with action 2
  bool m_framemaxFlag = false;  // it stays at the action's end

  void setAnimIndex(int32 index);
  int32 getAnimIndex() const { return _animIndex; }
  int32 getAnimNum() const;
  /// In frames; that of the first action for one that doesn't exist.
  int32 getMaxFrame(int32 index) const;
  /// In units of time; 0 for an action that doesn't exist.
  int32 GetAnimMaxFrame(int32 index) const;
  /// Shows this moment.
  void setTotal(float time);
  bool isEndAnim() const {
    return m_animeTime == m_startAnimeTime || m_animeTime == float(m_maxFrame);
  }
  void SetAutoAnim(bool on);
  /// Lets the action's end lead back into its start.
  void AddLastKeyFrame(int32 index);

  MEMBERS(Objectmbac, Object3D, McModel, m3GModel, m_animeTime, m_startAnimeTime, m_animeSpeed,
          m_maxFrame, m_fadeMaxFrame, m_repeatFlag, m_framemaxFlag, _files, _animIndex)

 private:
  struct Files {
    std::string zipName, name, bmpName, mtraName;
  };
  /// The same, as callers name them.
  struct FileNames {
    std::string_view zipName, name, bmpName, mtraName;
    bool operator==(const FileNames&) const = default;
  };

  /// Whether there is a model, after `load` if these are other files than before.
  template <class Load>
  bool show(const FileNames& files, Load load);
  int32 prepare(SceneObject* parent);
  void showTime();

  Files _files;
  int32 _animIndex = 0;
};

}  // namespace morva
