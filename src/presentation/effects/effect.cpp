/*
 * Carries one effect from loading its figure through waiting, moving and fading to its end.
 * `begin` sets up the model and the times, then each frame `step` advances the time and says
 * whether the effect lives on, and `draw` shows the result. `_time` drives it all: below zero the
 * effect waits, and past `_life` an ordinary one is over. Auras and effects on the ground outlast
 * that life until something makes them fade, after which `_time` measures the fade instead.
 */
#include "presentation/effects/effect.h"

#include "foundation/ground_plane.h"
#include "foundation/layers.h"
#include "state/customer.h"
#include "state/party.h"
#include "world/people.h"

namespace morva {
namespace {

constexpr float kFrame = 100;  // milliseconds of a figure's frame
constexpr float kUnits = 15;   // of time in a frame
constexpr const char *kArchive = "effect.zip", *kSlowFile = "effect_101.d4d";
constexpr int32 kOpaque = 255;

float heading(Vector3 from, Vector3 to) { return yawOf(to - from); }
float playerYaw() { return people().player ? people().player->m_rotation.y : 0; }

// Ways to turn a figure about the vertical axis, in degrees. Those with `isOnce` are applied in
// `begin` and then kept; the others are worked out at each draw and so follow the player.
const struct Turn {
  int32 number;
  bool isOnce;
  float (*yaw)(Vector3 from, Vector3 to);
} kTurns[] = {
    {EFFECT_TO_TARGET, false, heading},
    {EFFECT_TO_USER, false, [](Vector3 from, Vector3 to) { return heading(to, from); }},
    {EFFECT_FROM_TARGET, false, [](Vector3 from, Vector3 to) { return heading(from, to) + 180; }},
    {EFFECT_AGAINST_PLAYER, false, [](Vector3, Vector3) { return playerYaw() + 180; }},
    {EFFECT_TO_TARGET_ONCE, true, heading},
    {EFFECT_FROM_TARGET_ONCE, true,
     [](Vector3 from, Vector3 to) { return heading(from, to) + 180; }},
    {EFFECT_AS_PLAYER_ONCE, true, [](Vector3, Vector3) { return playerYaw(); }},
};

// Null also when the turn exists but belongs to the other moment, so `begin` and `draw` can both
// ask with the same number and only one of them acts.
const Turn* findTurn(int32 number, bool isOnce) {
  auto found = std::ranges::find(kTurns, number, &Turn::number);
  return found != std::end(kTurns) && found->isOnce == isOnce ? found : nullptr;
}

// Only the low four bits choose the billboard, so higher bits may be set beside it. Zero and
// negative turns never match.
bool facesCamera(int32 turn) { return turn > 0 && (turn & 15) == EFFECT_BILLBOARD; }

}  // namespace

// Effect objects are used again for other requests, so each field that an earlier life may have
// changed has to be set here.
void Effect::begin(const EffectRequest& request, const std::string& file, SceneObject& parent) {
  _model = ModelFactory::Instance()->InstantiateFor<Objectmbac>(file);
  _model->initialize();
  // The slow file comes from the common archive even when the request names another.
  const bool hasArchive = !request.archive.empty() && file != kSlowFile;
  const int32 frames = _model->loadD4DMBACZip(hasArchive ? request.archive : kArchive, file, 0,
                                              file == kSlowFile ? 1 : 2, &parent);
  _model->SetRenderType(RenderType::EFFECT);
  _model->object().setLayer(int(eLayer::Effect), true);
  _model->SetAutoAnim(false);
  _model->m_maxFrame = _model->m_fadeMaxFrame = 0;

  // A life given by the request wins. Otherwise it follows from the frames, one fewer for the
  // common archive: 11 frames last 1000 ms there and 1100 ms from an archive of the request's own.
  _life = request.life > 0 ? request.life : float(hasArchive ? frames : frames - 1) * kFrame;
  _time = -request.delay;
  _speed = request.speed;
  _from = request.from.at, _to = request.to.at;
  _place = request.place, _turn = request.turn;
  _growth = request.growth.axes;
  _fades = _fadesIn = false;
  kind = request.kind, owner = request.owner;
  skill = request.skill, serial = -1;
  timeOnGround = 0;

  if (_place == EFFECT_FOLLOWS) _model->synchroObj = request.follow;
  if (_place == EFFECT_AT_USER || _place == EFFECT_USER_TO_TARGET) _model->m_position = _from;
  if (_place == EFFECT_AT_TARGET || _place == EFFECT_TARGET_TO_USER) _model->m_position = _to;
  _model->m_scale = request.scale.axes;
  if (auto* turn = findTurn(_turn, true)) _model->m_rotation = {0, turn->yaw(_from, _to), 0};
  // After the turn, so that an explicit rotation wins over it. A turn that `draw` applies still
  // replaces both.
  if (request.rotation) _model->m_rotation = *request.rotation;
  _model->object().setActive(false);  // it may have to wait
}

void Effect::end() {
  if (_model) _model->Dispose();
  _model = nullptr;
}

// The order of the checks decides how long an effect lives. A waiting one does nothing, an aura
// stays whatever its time, and one on the ground stays until it fades; only then does `_life`
// count.
bool Effect::step(int32 milliseconds) {
  // Speed scales the delay too: at speed 2, a delay of 500 ms is over after 250.
  _time += std::trunc(float(milliseconds) * _speed);
  if (_time < 0) return true;
  // A life of zero would divide by zero in `part`.
  if (_life > 0 && (_place == EFFECT_USER_TO_TARGET || _place == EFFECT_TARGET_TO_USER)) {
    const float part = _time / _life;
    _model->m_position =
        _place == EFFECT_USER_TO_TARGET ? lerp(_from, _to, part) : lerp(_to, _from, part);
  }
  if (kind == EFFECT_TYPE_FLAG_AURA) {
    follow();
    return true;
  }
  if (kind == EFFECT_TYPE_POSITION_BUFF && !_fades) {
    stepOnGround(milliseconds);
    return true;
  }
  if (_fades) fade();
  return _time <= _life;
}

/// Whoever has an aura may have left and come back as another object.
void Effect::follow() {
  // If the owner isn't found, the last object and place are kept.
  if (auto neighbour = people().neighbour(owner)) {
    _from = _to = neighbour->m_position;
    _model->synchroObj = neighbour;
  }
  const auto& bearer = _model->synchroObj;
  if (_place == EFFECT_FOLLOWS) _model->SetVisibility(bearer && bearer->GetVisibility());
}

void Effect::layOnGround(float milliseconds, bool fadesIn) {
  // This kind is what sends `step` to stepOnGround, so the effect no longer ends with its file's
  // life.
  kind = EFFECT_TYPE_POSITION_BUFF;
  timeOnGround = milliseconds;
  _fadesIn = fadesIn;
  if (fadesIn) _model->setAlpha(0);
}

void Effect::stepOnGround(int32 milliseconds) {
  constexpr int32 kFadingIn = 150;
  if (_fadesIn) {
    _model->addAlpha(kFadingIn / milliseconds);
    _fadesIn = _model->getAlpha() < kOpaque;
  }
  const bool isFriendHere = people().isPartyMember(owner) && Party::isNear(owner);
  // The player's own stay, as do those of party members nearby. Others start to fade, which `step`
  // carries on from the next frame.
  if (owner != customer().loginAvatarUuid && !isFriendHere) fadeOut(false);
  // Reaching zero does not end the effect here; the time serves to compare effects on the ground.
  timeOnGround = std::max(timeOnGround - float(milliseconds), 0.f);
}

void Effect::fadeOut(bool atOnce) {
  // At once means that the life is already used up, so the next step that adds time ends it.
  // Otherwise the fade takes one whole life from zero.
  _time = atOnce ? _life : 0;
  _fades = true;
}

void Effect::fadeAura() {
  // As long as it is an aura, `step` would return before fading it and keep it forever.
  kind = EFFECT_TYPE_FLAG_NONE;
  owner = 0;
  _growth = {0, -1, 0};
  _time = _life / 2;
  _fades = true;
}

void Effect::fade() {
  if (_model->m_fadeMaxFrame) _model->m_maxFrame = _model->m_fadeMaxFrame;  // it moves on meanwhile
  // Without a life it is gone at once. Otherwise opacity falls evenly: at 200 of 1000 ms, about
  // 204 of 255 is left.
  const float gone = _life > 0 ? _time / _life : 1;
  _model->setAlpha(kOpaque - toWhole<int32>(gone * kOpaque));
}

void Effect::draw(int32 milliseconds, float cameraYaw) {
  const bool shows = _time >= 0;
  if (_model->object().active() != shows) _model->object().setActive(shows);
  if (!shows) return;
  // Units of motion for this frame: at speed 1, 100 ms give 15 units, one frame of the figure.
  _model->m_animeSpeed = _speed * float(milliseconds) * kUnits / kFrame;
  _model->update();
  // Growth is per second, so the frame rate doesn't change it.
  _model->m_scale += _growth * (float(milliseconds) / 1000);
  if (auto* turn = findTurn(_turn, false)) _model->m_rotation = {0, turn->yaw(_from, _to), 0};
  if (facesCamera(_turn)) _model->m_rotation = {0, cameraYaw + 180, 0};
  _model->drawFrame();
}

}  // namespace morva
