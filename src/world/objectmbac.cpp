/*
 * Shows a figure or a scene from an archive and drives its actions by a time of its own. Both
 * loaders go through show(), which keeps or replaces the model, and prepare(), which sets it up.
 * Then update() or islupdate() steps m_animeTime, and showTime() turns it into the figure's
 * playing time. update() also pushes the place, while islupdate() leaves that to drawFrame(). A
 * pooled object keeps its model when put aside, so that the next load of the same files can use it
 * again.
 */
#include "world/objectmbac.h"

#include "gfx/model_cache.h"

namespace morva {
namespace {

constexpr float kUnitsPerFrame = 15;
// With 15 units to a frame, a second is 150 units: time 300 is frame 20, two seconds in.
constexpr int32 kFramesPerSecond = 10;
constexpr int32 kAfterOnce = 2;  // the action that follows one that is played once

/// The files' alpha counts light; the eye sees less of it.
float toLinear(float value) {
  // The sRGB curve, with its straight piece near black: 0.5 becomes about 0.21.
  return value <= .04045f ? value / 12.92f : std::pow((value + .055f) / 1.055f, 2.4f);
}

}  // namespace

int32 Objectmbac::loadD4DMBACZip(const std::string& zipName, const std::string& fileName,
                                 int32 animIndex, float speed, SceneObject* parent) {
  m_animeTime = m_startAnimeTime = 0;
  m_animeSpeed = speed;
  _animIndex = animIndex;
  bool shows = !fileName.empty() && show({zipName, fileName, "", ""}, [&] {
    return NativeGraphics::LoadD4DObjectFromZip(zipName, fileName, &object());
  });
  return shows ? prepare(parent) : 1;
}

int32 Objectmbac::loadMbackBmpMtraZip(const std::string& zipName, const std::string& mbacName,
                                      const std::string& bmpName, const std::string& mtraName,
                                      SceneObject* parent) {
  m_animeTime = m_startAnimeTime = 0;
  m_animeSpeed = kUnitsPerFrame;
  _animIndex = 0;
  bool shows = show({zipName, mbacName, bmpName, mtraName}, [&] {
    return NativeGraphics::LoadD4DObjectByMbacBmpMtraFromZip(zipName, mbacName, bmpName, mtraName,
                                                             &object());
  });
  // Without a parent it stays below the one it has; loadD4DMBACZip() passes null on as it is.
  return shows ? prepare(parent ? parent : object().parent()) : 1;
}

/// Effects come and go by the hundred: one that is used again allocates nothing.
template <class Load>
bool Objectmbac::show(const FileNames& files, Load load) {
  const auto& [zipName, name, bmpName, mtraName] = _files;
  // The names are compared as views, so a match copies no string. A model must be there as well:
  // after a failed load the names are already kept, and the same call has to try again.
  if ((McModel || m3GModel) && files == FileNames{zipName, name, bmpName, mtraName}) {
    if (McModel) McModel->Initialized();
    return true;
  }
  _files = {std::string(files.zipName), std::string(files.name), std::string(files.bmpName),
            std::string(files.mtraName)};
  // The old model goes before the new one is loaded, so a failure leaves none.
  DestroyModelObject();
  const Ref<SceneObject> model = load();
  if (!model) return false;
  model->setLayer(object().layer());
  McModel = model->find<MCBehaviour>();
  m3GModel = model->find<M3GBehaviour>();
  model->setActive(m_visible);  // it may have been hidden before it had a model
  return true;
}

// Needs one of the two components, so call it only after show() has returned true.
int32 Objectmbac::prepare(SceneObject* parent) {
  int32 frames = kSceneFrames;
  if (McModel) {
    McModel->m_animFrameRate = kFramesPerSecond;
    McModel->m_animIndex = _animIndex;
    // showTime() leaves a figure alone while this is on, so it must be off for m_animeTime to have
    // an effect.
    McModel->m_autoAnim = false;
    frames = getMaxFrame(_animIndex);
  } else {
    m3GModel->SetupAnimation(kFramesPerSecond);
  }
  SetRenderType(RenderType::MONSTER);
  SetParent(parent);
  return frames;
}

Objectmbac& Objectmbac::Clone(SceneObject* parent) const {
  auto& copy = ModelFactory::Instantiate<Objectmbac>();
  if (!_files.bmpName.empty() && !_files.mtraName.empty())
    copy.loadMbackBmpMtraZip(_files.zipName, _files.name, _files.bmpName, _files.mtraName, nullptr);
  else
    copy.loadD4DMBACZip(_files.zipName, _files.name, 0, m_animeSpeed,
                        parent ? parent : object().parent());
  copy.m_scale = m_scale;
  // Must follow the loading: the action's length is looked up in the loaded figure, and the
  // loaders set the index themselves.
  copy.setAnimIndex(_animIndex);
  copy.m_startAnimeTime = m_animeTime;
  return copy;
}

void Objectmbac::DestroyModelObject() {
  if (McModel) destroy(Ref<SceneObject>(McModel->object()));
  if (m3GModel) destroy(Ref<SceneObject>(m3GModel->object()));
  McModel = nullptr;
  m3GModel = nullptr;
}

SceneObject& Objectmbac::GetModelTransform() const {
  return McModel ? McModel->object() : m3GModel ? m3GModel->object() : object();
}

void Objectmbac::initialize() {
  // Must come before the base's initialize(), which sets m_visible to true: after that
  // SetVisibility() would see no change and return, and a hidden model would stay hidden.
  SetVisibility(true);  // whoever had it before may have hidden it
  Object3D::initialize();
  _animIndex = 0;
  m_animeTime = m_startAnimeTime = m_animeSpeed = 0;
  m_repeatFlag = REPEAT;
  m_framemaxFlag = false;
  ChangeActiveInstanceFlag(true);
}

void Objectmbac::Dispose() {
  if (IsUseObjectPoolObject) return ChangeActiveInstanceFlag(false);
  DestroyModelObject();
  Object3D::Dispose();
}

// Putting it aside pushes the far place before the scene object is switched off. Switching it on
// brings no old place back, so the new user has to set m_position.
void Objectmbac::ChangeActiveInstanceFlag(bool active) {
  ActiveInstance = active;
  if (!active) {
    m_position = OffScreenPosition;
    push();
  }
  object().setActive(active);
}

void Objectmbac::update() {
  m_animeTime += m_animeSpeed;
  // The end itself still belongs to the action: with 10 frames, 150 is within and 165 is past. If
  // neither flag steps in, the time just runs on.
  if (m_maxFrame && m_animeTime > float(m_maxFrame)) {
    if (m_repeatFlag == ONCE) {
      setAnimIndex(kAfterOnce);
      m_animeTime = m_startAnimeTime;
      // Written after setAnimIndex(), which sets a flag of its own when the figure lacks that
      // action.
      m_repeatFlag = REPEAT;
    }
    if (m_framemaxFlag) m_animeTime = float(m_maxFrame);
  }
  showTime();
  push();
}

void Objectmbac::islupdate() {
  m_animeTime += m_animeSpeed;
  bool isPast = m_animeTime > float(m_maxFrame);
  // A repeating action watches only its end. One that is played once stops at its end, and goes
  // back to its start when a negative speed takes it below 0.
  if (m_repeatFlag != ONCE) {
    if (m_maxFrame && isPast) m_animeTime = m_startAnimeTime;
  } else if (isPast) {
    m_animeTime = float(m_maxFrame);
  } else if (m_animeTime < 0) {
    m_animeTime = m_startAnimeTime;
  }
  showTime();
  if (synchroObj) m_position = synchroObj->m_position;
}

void Objectmbac::showTime() {
  MCBehaviour* model = McModel.get();
  if (!model || model->m_autoAnim) return;
  float time = m_animeTime;
  if (m_framemaxFlag || m_repeatFlag == ONCE) {  // else it starts anew at its end
    const auto end = float(GetAnimMaxFrame(_animIndex));
    // Holds the last frame: with 20 frames the end is 300, and a time of 300 or more shows 285,
    // which is 1.9 seconds. m_animeTime itself is not changed.
    if (end > 0 && time >= end) time = end - kUnitsPerFrame;
  }
  model->m_animPlayingTime = time / kUnitsPerFrame / float(kFramesPerSecond);
}

void Objectmbac::setTotal(float time) {
  m_animeTime = time;
  showTime();
}

void Objectmbac::setAnimIndex(int32 index) {
  if (McModel) {
    if (index >= 0 && index < getAnimNum()) {
      m_maxFrame = GetAnimMaxFrame(index);
    } else {
      m_repeatFlag = REPEAT_FIRST_ACTION;
      index = 0;
    }
    McModel->m_animIndex = index;
  }
  // Without a figure the index is kept unchecked, and prepare() hands it on once there is one.
  _animIndex = index;
}

int32 Objectmbac::getAnimNum() const {
  return McModel ? McModel->GetFigure().GetAnimationNum() : 0;
}

int32 Objectmbac::getMaxFrame(int32 index) const {
  if (!McModel) return 0;
  return McModel->GetFigure().GetAnimationFrameMax(index >= 0 && index < getAnimNum() ? index : 0);
}

int32 Objectmbac::GetAnimMaxFrame(int32 index) const {
  return McModel ? McModel->GetFigure().GetAnimationFrameMax(index) * int32(kUnitsPerFrame) : 0;
}

void Objectmbac::SetAutoAnim(bool on) {
  // While it is on, m_animeTime still counts but is not shown.
  if (McModel) McModel->m_autoAnim = on;
  if (m3GModel) on ? m3GModel->PlayAnimation() : m3GModel->StopAnimation();
}

void Objectmbac::AddLastKeyFrame(int32 index) {
  if (McModel && index < getAnimNum()) McModel->AddLastKeyFrame(index);
}

void Objectmbac::SetRenderType(RenderType type) {
  if (McModel) McModel->SetRenderType(type);
  if (m3GModel) m3GModel->SetRenderType(type);
}

void Objectmbac::AddRenderQueue(int32 offset) {
  if (McModel) McModel->OverrideRenderQueue(McModel->renderQueue() + offset);
  if (m3GModel) m3GModel->OverrideRenderQueue(m3GModel->renderQueue() + offset);
}

void Objectmbac::SetDepthWrite(m3g::DepthWrite depthWrite) {
  if (m3GModel) m3GModel->OverrideDepthWrite(depthWrite);
}

void Objectmbac::SetBaseColor(Color color) {
  if (McModel) McModel->SetBaseColor(color);
}
void Objectmbac::SetEmissiveColor(Color color) {
  if (McModel) McModel->SetEmissiveColor(color);
}
void Objectmbac::SetForceBlendAdd(bool on) {
  if (McModel) McModel->SetForceBlendAdd(on);
}

void Objectmbac::SetUpdateWhenOffScreen(bool on) {
  if (McModel) McModel->SetUpdateWhenOffScreen(on);
  if (m3GModel) m3GModel->SetUpdateWhenOffScreen(on);
}

void Objectmbac::setAlpha(int32 alpha) {
  Object3D::setAlpha(alpha);
  Color color = Color::argb(m_color);
  // Only the model gets the converted alpha. m_color keeps the given one, so fades step evenly:
  // 128 stays 128 there and is drawn at about 0.22.
  SetBaseColor(color.withAlpha(toLinear(color.a)));
}

void Objectmbac::SetVisibility(bool visible) {
  if (visible == m_visible) return;
  // Kept even without a model; show() applies it to the next one loaded.
  m_visible = visible;
  if (McModel) McModel->SetVisibility(visible);
  if (m3GModel) m3GModel->SetVisibility(visible);
}

Task<> Objectmbac::SetAlphaAsync(bool in, CancelToken token) {
  // The task holds `this`, so the object must outlive it. Until a model is there the painter
  // returns false, and the fade waits. m_color is not touched.
  return fade(in, std::move(token), [this](Color color) {
    if (McModel) McModel->SetBaseColor(color);
    if (m3GModel) m3GModel->SetBaseColor(color);
    return McModel || m3GModel;
  });
}

}  // namespace morva
