// A character plays an emotion, stage after stage.
#include "characters/avatar.h"
#include "characters/send_emotion.h"
#include "foundation/lookup.h"
#include "net/requests/position.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr float kEmotionUnitsPerFrame = 15;
const EmotionTable& emotionTable() { return motionManager().emotions; }

}  // namespace

// Null without an emotion; a stage past the last gives an empty set. playStage() doesn't test for
// null, so _emotion.data must be set before it is called.
const EmotionSet* Morva_Avatar::GetCurrentEmotionSet() const {
  static const EmotionSet none;
  if (!_emotion.data) return nullptr;
  const auto& stages = _emotion.data->emotionSet;
  return size_t(_emotion.stage) < stages.size() ? &stages[size_t(_emotion.stage)] : &none;
}

int32 Morva_Avatar::GetCurrentEmotionID() const {
  const auto* stage = GetCurrentEmotionSet();
  return stage ? emotionTable().idOf(stage->motion(m_gender)) : -1;
}

int32 Morva_Avatar::GetCurrentShortucutEmotionID() const {
  return _emotion.data ? _emotion.data->shortcutEmotionID : -1;
}

bool Morva_Avatar::CheckIsUseEmotionWhileWalking() const {
  const auto* stage = GetCurrentEmotionSet();
  return stage && stage->isAnimationWhileWalking;
}

bool Morva_Avatar::CheckIsCanMoveWhileEmotion() const {
  const auto* stage = GetCurrentEmotionSet();
  return !stage || stage->isAnimationCanMove;
}

// m_animeTime isn't touched: what AnimUpdate() left over from the stage before runs on into this
// one.
void Morva_Avatar::playStage() {
  const auto pair = GetCurrentEmotionSet()->motion(m_gender);
  m_mtra = pair.mtra, m_animIndex = pair.index;
  _emotionEffect = get(emotionTable().emotionDrawEffectList, GetCurrentEmotionID(), -1);
  showMotion();
}

bool Morva_Avatar::SetEmotionWithShortcutID(int32 shortcutID, bool sends) {
  // While an emotion runs, the call is a request: the stage is marked to be left, and AnimUpdate()
  // moves on once its time is up.
  if (_emotion.data) {
    _wantsNextStage = true;
    hurryStage();
    return false;
  }
  auto emotion = emotionTable().byShortcut(shortcutID);
  if (!emotion || emotion->emotionSet.empty()) return false;
  _emotion = {std::move(emotion)};
  m_animeTime = 0;
  m_weaponVisible = false;
  playStage();
  if (m_isPlayerAvatar && sends) SendEmotion(GetCurrentEmotionID());
  return true;
}

bool Morva_Avatar::setEmotionWithEmotionID(int32 emotionID) {
  const auto pair = emotionTable().pairs.find(emotionID);
  if (pair == emotionTable().pairs.end()) return false;
  const auto found = emotionTable().find(emotionID);
  // The running emotion must go first, or SetEmotionWithShortcutID() below would take the call as
  // a request for its next stage.
  EndEmotion();
  m_weaponVisible = false;
  // With _emotion empty, endStage() finds no further stage when the motion ends, and the figure
  // stands still again.
  if (!found.emotion) {
    m_animeTime = 0;
    m_mtra = pair->second.mtra, m_animIndex = pair->second.index;
    _emotionEffect = get(emotionTable().emotionDrawEffectList, emotionID, -1);
    showMotion();
    return true;
  }
  SetEmotionWithShortcutID(found.emotion->shortcutEmotionID);
  // The call above began at the first stage; this puts the wanted one in its place, with the time
  // still at 0.
  _emotion = {found.emotion, found.stage, /*isScripted=*/true};
  playStage();
  return true;
}

void Morva_Avatar::SetVicinageEmotionData(int32 emotionID) {
  const auto found = emotionTable().find(emotionID);
  if (!found.emotion) return;
  if (found.emotion->emotionSet[0].isForceUpdateVicinage) EndEmotion();
  if (!_emotion.data) {
    if (!emotionTable().IsLastEmotionID(emotionID))
      SetEmotionWithShortcutID(found.emotion->shortcutEmotionID);
    return;
  }
  // Being told of the motion that already runs is no wish for the next stage.
  if (emotionTable().pairs.at(emotionID) == EmotionFileAndIDPair{m_mtra, m_animIndex}) return;
  if (found.emotion->shortcutEmotionID == _emotion.data->shortcutEmotionID)
    hurryStage();
  else
    _emotion.data = found.emotion;
  _wantsNextStage = true;
}

bool Morva_Avatar::SetNextEmotion(bool sends) {
  if (!_emotion.data || size_t(_emotion.stage) + 1 >= _emotion.data->emotionSet.size()) {
    const auto* last = GetCurrentEmotionSet();
    // Must precede EndEmotion(), which lets go of the data that last points into.
    if (m_isPlayerAvatar && sends && last && last->isAnimationLoop) SendLoopEmotion(0);
    EndEmotion();
    return false;
  }
  ++_emotion.stage;
  if (m_isPlayerAvatar && sends) SendEmotion(GetCurrentEmotionID());
  playStage();
  return true;
}

// The state is cleared and the figure stands before the listeners run, so one of them may begin a
// new emotion. For the player they are called even if no emotion was running.
void Morva_Avatar::EndEmotion() {
  _emotion = {};
  _wantsNextStage = false;
  standStill();
  if (m_isPlayerAvatar) EndEmotionAction();
}

/// For another motion.
void Morva_Avatar::leaveEmotion() {
  if (m_isPlayerAvatar) SendLoopEmotion(0);
  // If another set has already taken over, its motion must stay: the emotion's state is dropped
  // without standStill() and without EndEmotionAction.
  if (IsEmotionMtra()) return EndEmotion();
  _emotion = {};
  _wantsNextStage = false;
}

void Morva_Avatar::SetForceNextAnim() {
  if (std::exchange(_wantsNextStage, true)) return;
  hurryStage();
}

// Puts the time at the end, for 40 frames 40 * 15 = 600, so that the next AnimUpdate() passes it
// and calls endStage(). Stages without isIgnoreAnimationTime play out.
void Morva_Avatar::hurryStage() {
  const auto* stage = GetCurrentEmotionSet();
  if (stage && stage->isIgnoreAnimationTime)
    m_animeTime = float(getMotionTime()) * kEmotionUnitsPerFrame;
}

void Morva_Avatar::endStage() {
  const auto* stage = GetCurrentEmotionSet();
  // A script's emotion ends with it, and the player's own when one begins.
  const bool leaves = m_isPlayerAvatar && _emotion.isScripted != surroundings().isScriptRunning();
  // AnimUpdate() has already taken one length off the time, so returning is enough to repeat the
  // stage.
  if (stage && stage->isAnimationLoop && !_wantsNextStage && !leaves) return;
  SetNextEmotion(true);
  // Cleared after the change, or a looping stage that has just begun would be left after one
  // round.
  _wantsNextStage = false;
}

}  // namespace morva
