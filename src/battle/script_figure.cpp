/*
 * Runs a script's figure frame by frame. step() advances the motion first, then the walk of a
 * living figure or the death clock of a dead one, and pushes the resulting time to the model. The
 * repeat flag decides what a motion's end brings, and some of its values end the figure's life. A
 * rise is not part of step(): it advances through ScriptEffectMoveSynchro, while Skip() completes
 * both walk and rise.
 */
#include "battle/script_figure.h"

#include "engine/base/global.h"
#include "foundation/ground_plane.h"
#include "state/settings/feature_config.h"
#include "world/camera_heading.h"
#include "world/motion_time.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr int32 kFrame = 15;              // in units of a motion's time
constexpr int32 kWalks = 1, kStands = 2;  // motions

Global<MonsterScriptActions> theScriptActions;

}  // namespace

MonsterScriptActions& monsterScriptActions() { return *theScriptActions; }

void ScriptFigure::initialize() {
  Objectmbac::initialize();
  m_UUID = 0, m_index = -1;
  m_defaultMotion = 0;
  m_animDirection = 1;
  m_moveFlag = 0;
  m_alive = true;
  m_maxFrame = 0;
  walk = {};
  _death = {};
  _height = 0;
  _heightStep = _heightSteps = 0;
}

void ScriptFigure::playMotion(int32 motion, int32 end) {
  setAnimIndex(motion);
  m_startAnimeTime = 0;
  setTotal(0);
  // This has to come after setAnimIndex, because it reads the length of the motion that is
  // current.
  setRepeatFlag(end);
}

void ScriptFigure::setRepeatFlag(int32 end) {
  const bool isLast =
      end == LIES_THEN_FADES || end == FADES_MOVING || end == HOLDS || end == VANISHES;
  // For these ends the limit lies one frame early: a length of 150 gives 135.
  m_maxFrame = GetAnimMaxFrame(getAnimIndex()) - (isLast ? kFrame : 0);
  m_repeatFlag = end;
}

void ScriptFigure::effectBreak() {
  m_alive = false;
  // The clock normally starts at -1500, so 0 leaves out the time of lying.
  _death.time = 0;
}

bool ScriptFigure::step(int32 milliseconds) {
  updateMotionAlpha();
  stepMotion(milliseconds);
  if (m_alive) {
    stepWalk(milliseconds);
  } else {
    _death.pass(milliseconds, *this);
    if (m_repeatFlag == FADES_MOVING)
      m_animeTime += float(milliseconds) * kMotionUnits * float(m_animDirection);
  }
  // The script's action comes after the motion and before the push, so what it does to the time
  // shows in the same frame.
  if (featureConfig().isUseSetObjectMob == 1) act();
  setTotal(m_animeTime);
  push();
  return m_alive || !_death.isOver();
}

// Looks one step ahead: at 130 with a step of 10, a limit of 135 counts as reached. Backwards, the
// limit is met from above.
bool ScriptFigure::atEnd(float step) const {
  const float next = m_animeTime + step;
  return step >= 0 ? next >= float(m_maxFrame) : next <= float(m_maxFrame);
}

void ScriptFigure::stepMotion(int32 milliseconds) {
  const bool rewinds = featureConfig().isUseEffectMotionRewind;
  float step = float(milliseconds) * kMotionUnits;
  if (rewinds) step *= float(m_animDirection);
  const bool goesOn = m_repeatFlag == TO_DEFAULT && !m_maxFrame;  // it has no other motion to end
  if ((!goesOn || step < 0) && atEnd(step)) {
    const bool dies = m_alive && (m_repeatFlag == LIES_THEN_FADES || m_repeatFlag == FADES_MOVING ||
                                  m_repeatFlag == VANISHES);
    if (m_repeatFlag == TO_DEFAULT || (dies && m_repeatFlag == FADES_MOVING)) {
      setAnimIndex(m_defaultMotion);
      m_animDirection = 1;
    } else if (m_repeatFlag == HOLDS || dies) {
      m_animeTime = float(m_maxFrame);
    }
    // A step of 0 keeps the time at the limit, also in later frames when the figure is dead and
    // dies is false.
    if (m_repeatFlag == HOLDS || m_repeatFlag == LIES_THEN_FADES || m_repeatFlag == VANISHES)
      step = 0;
    if (dies) {
      m_alive = false;
      if (m_repeatFlag == FADES_MOVING) _death.time = 0;
      // A time past the fade makes isOver() true at once, so step() returns false in this same
      // frame.
      if (m_repeatFlag == VANISHES) _death.time = DeathClock::kFades + 1;
    }
  }
  if (m_repeatFlag == HOLDS_ITS_START) {
    m_animeTime = m_startAnimeTime;
    return;
  }
  m_animeSpeed = step;
  m_animeTime += step;
  const float end = float(m_maxFrame), length = end - m_startAnimeTime;
  // Forward loops with rewinding keep what they overran: from 0 to 100, a time of 104 goes on at
  // 4. Otherwise the motion restarts exactly at its start. A limit of 0 never wraps a forward
  // motion.
  if (step < 0 ? m_animeTime <= end : end != 0 && m_animeTime > end)
    m_animeTime = m_startAnimeTime + (rewinds && step >= 0 && m_repeatFlag == LOOPS && length > 0
                                          ? std::fmod(m_animeTime, length)
                                          : 0);
}

void ScriptFigure::turnTo(Vector2 way) {
  if (m_moveFlag & FACE_PLAYER)
    LookAtTargetPosition(surroundings().player());
  else if (!(m_moveFlag & KEEP_YAW) && way != Vector2{})
    m_rotation.y = yawOf(way) + 360;
}

void ScriptFigure::endWalk() {
  if (m_repeatFlag == LOOPS && (m_moveFlag & DEFAULT_AFTER_WALK) && !(m_moveFlag & FACE_CAMERA))
    setAnimIndex(m_defaultMotion);
}

void ScriptFigure::stepWalk(int32 milliseconds) {
  if (walk.isWalking()) {
    // While a scene is being skipped, the whole remaining time is spent, so the walk ends in this
    // frame.
    const float time = surroundings().isSkipping() ? walk.timeLeft : float(milliseconds);
    turnTo(walk.step(m_position, time));
    // The ground is read after x and z have moved, so the height belongs to the new place.
    if (!(m_moveFlag & KEEP_HEIGHT)) followGround(m_position);
    if (!walk.isWalking()) endWalk();
    return;
  }
  if (m_moveFlag & FACE_PLAYER) LookAtTargetPosition(surroundings().player());
  if (m_moveFlag & FACE_CAMERA) {
    const Vector3 heading = cameraHeading();
    m_rotation.y = cameraYaw();
    // A level heading gives 90 + 270, a full turn and so no tilt; straight down gives 180 + 270, a
    // quarter turn.
    m_rotation.x = degrees(std::atan2(length(Vector2{heading.x, heading.z}), heading.y)) + 270;
  }
  if (m_moveFlag & FACE_CAMERA_YAW) m_rotation.y = cameraYaw() + 180;
}

void ScriptFigure::setObjectHight(float height, int32 steps) {
  _height = height;
  _heightStep = 0;
  _heightSteps = steps;
  if (steps <= 0 && height != 0)
    m_position.y = surroundings().groundHeight(m_position.x, m_position.z) + height;
}

void ScriptFigure::ScriptEffectMoveSynchro(int32 steps) {
  if (_heightSteps <= 0) return;
  const float height = surroundings().groundHeight(m_position.x, m_position.z) + _height;
  // Each call starts from the height already reached, so the rise is not linear. From 0 to 10 in 4
  // steps, single steps give 0, 2.5, 6.25, 9.06 and 10. Later calls hold it at that height above
  // the ground.
  m_position.y = std::lerp(m_position.y, height, float(_heightStep) / float(_heightSteps));
  _heightStep = std::min(_heightStep + steps, _heightSteps);
}

void ScriptFigure::Skip() {
  if (_heightSteps > 0) {
    m_position.y = surroundings().groundHeight(m_position.x, m_position.z) + _height;
    _height = 0;
    _heightStep = _heightSteps = 0;
  }
  if (!walk.isWalking()) return;
  turnTo(walk.step(m_position, walk.timeLeft));
  // endWalk() comes later and may still replace this with the default motion.
  if (getAnimIndex() == kWalks) setAnimIndex(kStands);
  if (!(m_moveFlag & KEEP_HEIGHT)) followGround(m_position);
  endWalk();
}

void ScriptFigure::act() {
  auto& table = monsterScriptActions().entries;
  const auto found = table.find({m_UUID, m_index});
  if (found == table.end()) return;
  constexpr float kEarly = 2;  // steps before the end
  const float end = float(m_maxFrame), step = std::abs(m_animeSpeed);
  // True when one more step of the same size would pass the limit.
  const bool ends = end < m_animeTime + step;
  switch (found->second.action) {
    case MonsterScriptActions::PLAYS_DEFAULT:
      // Two steps ahead, the flag is set before stepMotion() begins the motion anew: with a limit
      // of 100 and steps of 8, it happens at 85.
      if (end < m_animeTime + step * kEarly) setRepeatFlag(TO_DEFAULT);
      break;
    case MonsterScriptActions::HOLDS_AND_ENDS:
      if (!m_maxFrame || !ends || !m_alive) break;
      m_animeTime = end;
      m_framemaxFlag = true;
      effectBreak();
      break;
    case MonsterScriptActions::HOLDS:
      if (!ends) break;
      m_framemaxFlag = true;
      m_animeSpeed = 0;
      // stepMotion() wraps back to the start time, so moving that to the end holds the figure
      // there.
      m_startAnimeTime = end;
      break;
    case MonsterScriptActions::STANDS_STILL:
      m_animeSpeed = m_animeTime = 0;
      break;
    case MonsterScriptActions::ENDS:
      if (m_maxFrame && ends && m_alive) effectBreak();
      break;
  }
}

}  // namespace morva
