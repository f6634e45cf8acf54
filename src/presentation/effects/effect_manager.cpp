/*
 * Owns the effects of the field and runs them all once a frame. Requests take an Effect from
 * `_spare`, load its figure and put it into `_effects`; when it ends, the model is given back and
 * the object returns to `_spare` for the next request. onLateStep advances the running effects,
 * then starts those whose wait is over, and draws last. Companion figures are kept apart by uuid:
 * DrawGomaModel draws them, and onLateStep hides those it was not called for. Map changes remove
 * effects by their kinds.
 */
#include "presentation/effects/effect_manager.h"

#include "characters/avatar.h"
#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "engine/object/scene.h"
#include "foundation/ground_plane.h"
#include "world/area/map_change.h"
#include "world/camera/morva_camera.h"
#include "world/camera_heading.h"
#include "world/motion_time.h"
#include "world/people.h"

namespace morva {
namespace {

const auto placedEffectManager = inScenes<EffectManager>("Game", "Island", "EffectStage");

// These three handlers clear different kinds at different moments of a map change. None of them
// names auras, which therefore stay.
const auto castsEnd = onMapChange(MapChange::END_CASTS, [](AreaManager&) {
  if (auto effects = EffectManager::Instance())
    effects->DeleteSelectedEffectType({EFFECT_TYPE_FLAG_CAST});
});
const auto effectsEnd = onMapChange(MapChange::REMOVE_EFFECTS, [](AreaManager&) {
  if (auto effects = EffectManager::Instance())
    effects->DeleteSelectedEffectType(
        {EFFECT_TYPE_FLAG_NONE, EFFECT_TYPE_FLAG_CAST, EFFECT_TYPE_FLAG_SKILL});
});
const auto groundIsCleared = onMapChange(MapChange::CLEAR_GROUND, [](AreaManager&) {
  if (auto effects = EffectManager::Instance())
    effects->DeleteSelectedEffectType({EFFECT_TYPE_POSITION_BUFF});
});

/// How what lies on the ground differs, by its id.
const struct GroundRow {
  int32 id;
  /// Its motion ends so much sooner than its file's, less so many units of time, and stays there.
  float haste = 0;
  // In units of motion, taken off after `haste` has shortened the length; unused when `haste` is
  // 0.
  int32 early = 0;
  bool fadesIn = true;
  // Lets the motion run past its early stop once the fade begins.
  bool movesWhileFading = false;  // on to the file's end
  std::optional<Vector3> scale = {};
} kGround[] = {
    {17383, 1, 5},
    {17384, 0, 0, true, false, Vector3{8, 1, 8}},
    {17390, 1.3f, 1, false, true, Vector3{1.75f, 1, 1.75f}},
    {17391, 1.3f, 1, false, true, Vector3{1.75f, 1, 1.75f}},
    {17392, 1.8f, 1, false, true},
    {17393, 1.3f, 1, false, true},
    {17403, 2, 0, false, true},
    {17506, 2, 0, false, true},
};

}  // namespace

void EffectManager::onCreate() {
  Singleton::onCreate();
  _tree = SceneObject::create("Effects", &object());
  // Effect::begin uses the factory without checking for it, so it has to exist before the first
  // effect.
  if (!ModelFactory::Instance()) object().add<ModelFactory>();
}

const std::string& EffectManager::fileOf(int32 id) {
  // The name is built at the first request for an id and kept: 101 gives "effect_101.d4d".
  auto& file = _files[id];
  if (file.empty()) file = fmt::format("effect_{}.d4d", id);
  return file;
}

// Null when no figure could be loaded, though `life` is set either way. The object leaves `_spare`
// only on success; after a failure it stays there, ended, for the next request.
Effect* EffectManager::begin(const EffectRequest& request, float& life) {
  if (_spare.empty()) _spare.push_back(std::make_unique<Effect>());
  auto& effect = *_spare.back();
  effect.begin(request, request.file.empty() ? fileOf(request.id) : request.file, *_tree);
  life = effect.life();
  if (!effect.hasFigure()) {
    effect.end();
    return nullptr;
  }
  _effects.push_back(std::move(_spare.back()));
  _spare.pop_back();
  return _effects.back().get();
}

float EffectManager::AddEffect(const EffectRequest& request) {
  float life = 0;
  begin(request, life);
  return life;
}

float EffectManager::AddPositionBuffEffect(const GroundEffect& ground) {
  float life = 0;
  auto* effect = begin({.id = ground.id,
                        .from = ground.at,
                        .to = ground.at,
                        .place = ground.place,
                        .turn = ground.turn,
                        .scale = ground.scale,
                        .owner = ground.owner,
                        .skill = ground.skill},
                       life);
  if (!effect) return life;
  // The figure was loaded only to learn its life. `begin` has just put the effect last in
  // `_effects`, so taking the last one back removes the right one.
  if (!ground.shows) {
    effect->end();
    _spare.push_back(std::move(_effects.back()));
    _effects.pop_back();
    return life;
  }
  // Must follow `begin`, which resets the serial to -1.
  effect->serial = ground.serial;
  auto row = std::ranges::find(kGround, ground.id, &GroundRow::id);
  const bool isPlain = row == std::end(kGround);
  // Ids without a row fade in and keep the file's own motion and the requested scale.
  effect->layOnGround(float(ground.seconds) * 1000, isPlain || row->fadesIn);
  if (isPlain) return life;
  auto& model = effect->model();
  if (row->scale) model.m_scale = *row->scale;
  if (row->haste > 0) {
    // The file's length in units of motion, divided by `haste`, less `early`. For 17390 that is
    // the length / 1.3, less 1; for 17383 the whole length less 5.
    model.m_maxFrame = toWhole<int32>(life * kMotionUnits / row->haste) - row->early;
    model.m_framemaxFlag = true;
  }
  // Effect::fade takes this as the new limit, so the figure moves on to the file's end while it
  // vanishes.
  if (row->movesWhileFading) model.m_fadeMaxFrame = toWhole<int32>(life * kMotionUnits);
  return life;
}

// The oldest match, since effects are added at the end and removals keep their order.
template <class Condition>
Effect* EffectManager::find(Condition condition) const {
  for (auto& effect : _effects)
    if (condition(*effect)) return effect.get();
  return nullptr;
}

// Removes without a fade. An `owner` of -1 means everyone's.
void EffectManager::DeleteSelectedEffectType(std::initializer_list<int32> kinds, int32 owner) {
  for (size_t i = 0; i < _effects.size();) {
    auto& effect = *_effects[i];
    const bool isMeant = std::ranges::find(kinds, effect.kind) != kinds.end() &&
                         (owner == -1 || owner == effect.owner);
    // The index moves on only past effects that stay; after an erase the next one has already slid
    // into its place.
    if (!isMeant) {
      ++i;
      continue;
    }
    effect.end();
    _spare.push_back(std::move(_effects[i]));
    _effects.erase(_effects.begin() + ptrdiff_t(i));
  }
}

// Auras fade instead of vanishing. fadeAura also changes their kind, so a second call doesn't find
// them again.
void EffectManager::DeleteAuraEffect(int32 owner) {
  for (auto& effect : _effects)
    if (effect->kind == EFFECT_TYPE_FLAG_AURA && effect->owner == owner) effect->fadeAura();
}

void EffectManager::DeletePositionBuffEffect(int32 owner, int32 skill, int32 serial, bool atOnce) {
  for (auto& effect : _effects)
    if (effect->owner == owner && effect->skill == skill && effect->serial == serial &&
        !effect->isFading())
      effect->fadeOut(atOnce);
}

// Empty when nothing matches. One that is fading still counts until it is removed.
std::optional<Vector3> EffectManager::GetPositionBuffPosition(int32 owner, int32 skill,
                                                              int32 serial) const {
  auto* found = find([&](const Effect& effect) {
    return effect.kind == EFFECT_TYPE_POSITION_BUFF && effect.owner == owner &&
           effect.skill == skill && effect.serial == serial;
  });
  if (!found) return {};
  return found->model().m_position;
}

// Picks the match with the most time left, and each call changes that time.
std::optional<Vector3> EffectManager::GetPositionBuffPositionLast(int32 owner, int32 skill,
                                                                  int32 serial) {
  Effect* last = nullptr;
  for (auto& effect : _effects)
    if (effect->kind == EFFECT_TYPE_POSITION_BUFF && effect->owner == owner &&
        effect->skill == skill && effect->serial == serial &&
        (!last || effect->timeOnGround > last->timeOnGround))
      last = effect.get();
  if (!last) return {};
  // Lets calls in a row go round equal effects: of two with 5000 ms left the first is chosen and
  // drops to 4999, so the next call finds the other.
  last->timeOnGround -= 1;
  return last->model().m_position;
}

int32 EffectManager::getPositionBuffNum(int32 owner) const {
  return int32(std::ranges::count_if(_effects, [&](auto& effect) {
    return effect->kind == EFFECT_TYPE_POSITION_BUFF && effect->owner == owner;
  }));
}

Effect* EffectManager::getSkillEffect(int32 owner, int32 skill) const {
  return find([&](const Effect& effect) { return effect.owner == owner && effect.skill == skill; });
}

// New effects are begun after the stepping and before the drawing, so they are drawn in the same
// frame without losing its time from their life.
void EffectManager::onLateStep() {
  const int32 milliseconds = clock().frameMilliseconds();
  for (size_t i = 0; i < _effects.size();) {
    if (_effects[i]->step(milliseconds)) {
      ++i;
      continue;
    }
    _effects[i]->end();
    _spare.push_back(std::move(_effects[i]));
    _effects.erase(_effects.begin() + ptrdiff_t(i));
  }
  std::erase_if(_seeThrough, [&](SeeThrough& one) {
    constexpr int32 kHalf = 127;
    one.milliseconds -= float(milliseconds);
    if (one.milliseconds > 0) return false;
    // Whoever has left is skipped, but the entry goes all the same.
    if (auto who = people().character(one.uuid)) who->setAlpha(kHalf);
    return true;
  });
  beginWaiting(milliseconds);
  const float yaw = cameraYaw();
  for (auto& effect : _effects) effect->draw(milliseconds, yaw);
  // `isDrawn` holds for one frame: DrawGomaModel sets it, and it is cleared here. A companion that
  // was not drawn since is hidden but keeps its figure, and the next draw shows it again.
  for (auto& [uuid, companion] : _companions)
    if (!std::exchange(companion.isDrawn, false) && companion.hasFigure())
      companion.model().object().setActive(false);
}

void EffectManager::beginWaiting(int32 milliseconds) {
  std::erase_if(_waiting, [&](Waiting& waiting) {
    waiting.milliseconds -= float(milliseconds);
    // Begins only below zero: 100 ms at 50 ms a frame go to 50, 0 and -50, so it starts in the
    // third frame.
    if (waiting.milliseconds >= 0) return false;
    auto who =
        waiting.isMonster ? people().monster(waiting.uuid) : people().character(waiting.uuid);
    // If the target has gone meanwhile, the effect is dropped rather than kept waiting.
    if (who) AddEffect({.id = waiting.id, .to = who, .growth = waiting.growth});
    return true;
  });
}

// Gives back every model, yet keeps the running effects' objects in `_spare`. Companions must be
// ended before their map is cleared.
void EffectManager::Dispose() {
  for (auto& effect : _effects) {
    effect->end();
    _spare.push_back(std::move(effect));
  }
  for (auto& [uuid, companion] : _companions) companion.end();
  _effects.clear(), _waiting.clear(), _seeThrough.clear(), _companions.clear();
}

void EffectManager::RemoveGomaModelDrawList(int32 uuid) {
  auto found = _companions.find(uuid);
  if (found == _companions.end()) return;
  found->second.end();
  _companions.erase(found);
}

// Does nothing for a uuid without an entry in `_companions`. The figure is loaded at the first
// draw, and if that fails the next call tries again. Companions are drawn but never stepped, so
// their life doesn't run out.
void EffectManager::DrawGomaModel(int32 uuid, const Morva_Avatar& avatar, Vector3 position,
                                  Vector3 rotation) {
  constexpr int32 kFigure = 7492;
  constexpr int32 kAttack = 2;  // the avatar's; the figure strikes with it
  enum : int32 { STRIKES, STANDS = 2 };
  constexpr float kBehind = 2;
  constexpr int32 kUnitsPerFrame = 15;
  auto found = _companions.find(uuid);
  if (found == _companions.end()) return;
  auto& companion = found->second;
  if (!companion.hasFigure()) companion.begin({.id = kFigure}, fileOf(kFigure), *_tree);
  if (!companion.hasFigure()) return companion.end();

  auto& model = companion.model();
  // Two units behind, against the way the rotation faces.
  model.m_position = position - wayOf(rotation.y) * kBehind;
  model.m_rotation = rotation;
  const int32 before = model.getAnimIndex();
  // A strike under way is played to its end even if the avatar has stopped attacking; only then is
  // the next motion chosen.
  if (before != STRIKES || model.isEndAnim()) {
    const bool strikes = avatar.m_animIndex == kAttack;
    const int32 now = strikes ? STRIKES : STANDS;
    model.setAnimIndex(now);
    model.m_framemaxFlag = strikes;
    // Stops one frame, 15 units, short of the motion's end.
    model.m_maxFrame = model.GetAnimMaxFrame(now) - kUnitsPerFrame;
    // Only a change of motion starts from the beginning; resetting each frame would hold the
    // figure at its first moment.
    if (before != now) model.setTotal(0);
  }
  companion.draw(clock().frameMilliseconds(), 0);
  companion.isDrawn = true;
}

void ShakeMonitor(int32 time, float strength) {
  auto& camera = fieldCamera().script;
  // A shake that is still running is not replaced, even by a stronger one.
  if (camera.shakeTime >= 1) return;
  camera.shakeTime = time;
  camera.shakeMonitor = strength;
}

// For callers that may run where there is no manager: nothing is shown then, and the life is 0.
float AddEffect(const EffectRequest& request) {
  auto manager = existing<EffectManager>();
  return manager ? manager->AddEffect(request) : 0;
}

}  // namespace morva
