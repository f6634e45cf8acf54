/*
 * Shows a character as another model and turns it back. setTransformModel loads the figure and its
 * description and enters a state; enter starts what belongs to that state, and update moves on
 * from it by time, by walking and by the end of a motion. _guise shows either the figure or the
 * character itself, while the figure is created and disposed of here. setFreeRun adds a trail of
 * fading copies, which update takes away one by one.
 */
#include "characters/transform_model.h"

#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "foundation/ground_plane.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/archives/scrambled_lines.h"
#include "skills/stage.h"
#include "state/game_master.h"
#include "state/transform_kind.h"
#include "ui/log/text_log.h"
#include "world/motion_time.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr int32 kPhase = 700;  // milliseconds that it takes to appear, or to disappear
constexpr int32 kTransformation = 14, kOthersTransformation = 22;  // shortcut's id, emotion's id

// An archive holds ten models: 0 to 9 are in number 1, and 23 is in number 3.
std::string archiveOf(int32 model) {
  return fmt::format("transform/transform_model_{}.zip", model / 10 + 1);
}
std::string entryOf(int32 model, const char* type) {
  return fmt::format("transform_model_{}.{}", model, type);
}

void tellGameMaster(std::initializer_list<std::string> lines) {
  if (!isGameMaster()) return;
  for (const auto& line : lines) textLog().SetLog(MSG_INFO, line);
}

}  // namespace

// The first line holds three scales and two motions, the next three a motion each, then come turn,
// jump and place. A missing line makes at() throw; what was read until then is kept and the rest
// stays at its default.
TransformModelObject::Info TransformModelObject::readInfo(int32 model) {
  Info info;
  const auto lines = scrambledLines(archiveOf(model), entryOf(model, "bin"));
  if (lines.empty() || lines[0].size() <= 3) return info;
  try {
    if (const auto first = splitAt(lines[0], ","); first.size() == 5) {
      const auto size = [&](size_t i) { return parseFloat(first[i]).value_or(0); };
      info.scale = {size(0), size(1), size(2)};
      // The file names the moving motion before the standing one, while slot 0 is standing and
      // slot 1 moving.
      info.motions[1] = valueOf(first[3]);
      info.motions[0] = valueOf(first[4]);
    }
    for (size_t i = 1; i <= 3; ++i) info.motions[i + 1] = valueOf(lines.at(i));
    info.turn = parseFloat(lines.at(4)).value_or(0);
    // Written in tenths: 25 means 2.5.
    info.jump = parseFloat(lines.at(5)).value_or(0) / 10;
    if (const auto place = splitAt(lines.at(6), ","); place.size() == 3)
      info.place = {float(valueOf(place[0])), float(valueOf(place[1])), float(valueOf(place[2]))};
  } catch (const std::exception& error) {
    logWarning("transform model {} is described in part: {}", model, error.what());
  }
  return info;
}

bool TransformModelObject::load(int32 model) {
  const std::string archive = archiveOf(model);
  const auto has = [&](const char* type) {
    return NativeUnzip::checkZipedFile(archive, entryOf(model, type));
  };
  const bool isOneFile = has("d4d");
  // Without a d4d entry all three others are needed. This is tested before a figure is created.
  if (!isOneFile && !(has("mbac") && has("bmp") && has("mtra"))) return false;
  _figure = ModelFactory::Instantiate<Objectmbac>(&object());
  if (isOneFile)
    _figure->loadD4DMBACZip(archive, entryOf(model, "d4d"), 0, 2, &object());
  else
    _figure->loadMbackBmpMtraZip(archive, entryOf(model, "mbac"), entryOf(model, "bmp"),
                                 entryOf(model, "mtra"), &object());
  // The figure already exists here; the caller disposes of it through Initialize.
  if (!_figure->McModel && !_figure->m3GModel) return false;
  _figure->SetUpdateWhenOffScreen(true);
  return true;
}

void TransformModelObject::Initialize() {
  // The character must let go of the figure before it is disposed of.
  if (_guise) _guise->transform(nullptr);
  if (_figure) _figure->Dispose();
  _figure = nullptr;
  _info = {};
  _item = _model = -1;
  _level = 0;
  _state = NONE;
  _sinceJump = 0;
  clearTrail();
}

void TransformModelObject::setTransformModel(int32 item, int32 level) {
  const int32 model = item < 0 ? 0 : transformKind(item)->model;
  if (model > 0 && model == _model) {  // it looks the same
    _item = item, _level = level;
    return;
  }
  // Has to be read before Initialize sets _model to -1.
  const bool wasTransformed = _model > 0;
  if (item == -1) {
    _item = _model = -1;
    _level = 0;
    // The figure is kept for now; update disposes of it by entering NONE when the phase is over.
    if (wasTransformed) enter(OFF);
    return;
  }
  Initialize();
  if (model == 0) return;
  if (!load(model)) {  // the character stays, or becomes, itself
    logWarning("there is no transform model {}", model);
    return Initialize();
  }
  // Set only after Initialize, which would wipe them, and after a successful load.
  _item = item, _level = level, _model = model;
  _info = readInfo(model);
  if (_avatar->m_isPlayerAvatar) tellInfo();
  _figure->m_scale = _info.scale;
  // Between two models the emotion of ON is left out, and the new figure shows at once.
  enter(wasTransformed ? CHANGE : ON);
}

void TransformModelObject::tellInfo() const {
  const auto& [scale, motions, jump, turn, place] = _info;
  tellGameMaster({fmt::format("Scale X:{} Y:{} Z:{}", scale.x, scale.y, scale.z),
                  fmt::format("MOVE_MOTION:{}", motions[1]),
                  fmt::format("STOP_MOTION:{}", motions[0]),
                  fmt::format("MOVE_START:{}", motions[2]), fmt::format("MOVE_END:{}", motions[3]),
                  fmt::format("CHANGE:{}", motions[4]), fmt::format("ROTATION_Y:{}", turn),
                  fmt::format("FREE_HIGHT:{}", jump),
                  fmt::format("Position X:{} Y:{} Z:{}", place.x, place.y, place.z)});
}

/// In a script's movie the player's character plays itself.
bool TransformModelObject::isInMovie() const {
  return _avatar->m_isPlayerAvatar && surroundings().isScriptMovie();
}

/// Only for the player's own.
void TransformModelObject::flash() {
  if (_avatar->m_isPlayerAvatar && !isInMovie()) stage().flash(1, 128, 50);
}

/// The fallen can't. The player's own breaks off whatever else it does.
void TransformModelObject::playEmotion(float from) {
  const bool isDown = _avatar->m_animIndex == action::LIE_DOWN && !_avatar->IsEmotionMtra();
  if (isDown || isInMovie()) return;
  while (_avatar->SetNextEmotion(/*sends=*/true)) continue;  // the server sees who sits get up
  if (_avatar->m_isPlayerAvatar)
    Player::Instance()->SetShortcutEmotion({.shortcutID = kTransformation, .sends = false});
  else
    _avatar->SetVicinageEmotionData(kOthersTransformation);
  // Has to come last, since the emotion must be set before its time can be moved; OFF starts at
  // 500.
  _avatar->m_animeTime = from;
}

void TransformModelObject::enter(State state) {
  // Indexed by state, so it must change along with the enum. The first three have no motion and
  // return from the switch before one is looked up.
  static constexpr int32 kMotions[] = {-1, -1, -1, 0, 1, 2, 3, 4};  // of Info, by state
  _state = state;
  _time = 0;
  const int32 slot = kMotions[state];
  if (slot >= 2 && _info.motions[size_t(slot)] < 0)
    _state = state == MOVE_START ? MOVE : STOP;  // it has no motion for what lies between
  // Goes by the state asked for, not by _state: a CHANGE without a motion has become STOP by now,
  // yet must still flash and show the figure.
  switch (state) {
    case NONE:
      return Initialize();
    case ON:
      _figure->SetVisibility(false);
      return playEmotion(0);
    case OFF:
      _guise->transform(nullptr);
      playEmotion(500);
      return flash();
    case CHANGE:
      flash();
      _guise->transform(_figure);
      break;
    default:
      break;
  }
  _figure->setAnimIndex(_info.motions[size_t(kMotions[_state])]);
  _figure->m_animeTime = 0;
}

void TransformModelObject::update(bool isWalking) {
  const int32 milliseconds = clock().frameMilliseconds();
  _time += milliseconds;
  _sinceJump = std::max(_sinceJump - milliseconds, 0);
  _trailTime += milliseconds;
  // The last image lies nearest to the start of the run, so the trail shrinks towards its end, by
  // one image at intervals of more than 33 ms.
  if (!_trail.empty() && _trailTime > 33) {
    if (_trail.back()) _trail.back()->Dispose();
    _trail.pop_back();
    _trailTime = 0;
  }
  if (isChanging() && _time > kPhase) enter(_state == ON ? CHANGE : NONE);
  // Entering NONE just above has dropped _figure, so this must be asked before the figure is used.
  if (!isTransformMode()) return;
  // The two are equal when the wrong one is showing: the figure during a movie, or the character
  // itself outside one.
  if (isInMovie() == _guise->isTransformed()) _guise->transform(isInMovie() ? nullptr : _figure);
  _figure->m_animeSpeed = motionStep();
  _figure->update();
  const bool isOver =
      _figure->m_maxFrame == 0 || _figure->m_animeTime >= float(_figure->m_maxFrame);
  // Walking moves STOP and MOVE on, the end of a motion the others. A short walk runs through
  // MOVE_START, MOVE, MOVE_END and back to STOP; CHANGE also ends in STOP, as it lies behind
  // MOVE_START in the enum.
  if (_state == STOP && isWalking)
    enter(MOVE_START);
  else if (_state == MOVE && !isWalking)
    enter(MOVE_END);
  else if (_state == MOVE_START && isOver)
    enter(MOVE);
  else if (_state > MOVE_START && isOver)
    enter(STOP);
}

void TransformModelObject::setFreeRun(Vector3 from, Vector3 to) {
  constexpr int32 kImages = 5, kCameraLooksThrough = 2000;
  clearTrail();
  _sinceJump = kCameraLooksThrough;
  _trailTime = 0;
  tellGameMaster({fmt::format("FREE X:{} > {}", from.x, to.x),
                  fmt::format("FREE Y:{} > {}", from.y, to.y),
                  fmt::format("FREE Z:{} > {}", from.z, to.z)});
  // Without a figure there is no trail, but the countdown in _sinceJump has begun all the same.
  if (!_figure) return;
  for (int32 i = 0; i < kImages; ++i) {
    auto& image = _figure->Clone();
    // Detached from the character, so that the copy stays behind instead of moving along.
    image.SetParent(nullptr);
    image.m_scale = _figure->m_scale;
    // The first image stands at the destination, the others a fifth of the way further back each;
    // the last is at four fifths, so none stands at the start itself.
    image.m_position = to + (from - to) * (float(i) / kImages);
    image.m_rotation.y = yawOf(to - from);
    image.SetBaseColor({1, 1, 1, .5f});
    image.update();
    _trail.push_back(image);
  }
}

void TransformModelObject::clearTrail() {
  for (auto& image : _trail)
    if (image) image->Dispose();
  _trail.clear();
}

}  // namespace morva
