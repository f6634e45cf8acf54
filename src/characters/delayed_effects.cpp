/*
 * Plays out skill movements over frames: add queues one, and update counts its time down and hands
 * it to the play overload of its type until that returns true. The logged-in player and the
 * neighbours are handled apart, since here only the player runs motions, leaves images and reports
 * positions. Both flags are cleared at the start of each update and set again by the effects that
 * play, so they hold for one frame.
 */
#include "characters/delayed_effects.h"

#include "audio/se_manager.h"
#include "battle/monster_manager.h"
#include "characters/player.h"
#include "characters/skill_look.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "foundation/ground_plane.h"
#include "net/requests/position.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/effects/skill_effect.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr int32 kRunning = 1, kStriking = 2;  // actions of the weapon's set

Ref<Player> playerOf(int32 uuid) {
  auto player = Player::Instance();
  return player && uuid == customer().loginAvatarUuid ? player : nullptr;
}

/// Others keep their eyes on where they come from.
void lookBack(int32 uuid, float direction) {
  if (auto who = neighbourOf(uuid)) who->m_rotation.y = direction - 180;
}

void leaveImages(AfterImage::Type type) {
  auto& after = Player::Instance()->after;
  if (!after.isWorking) after.Init(type);
}

// Advances a run by the frame's real length, so its speed doesn't depend on the frame rate. A
// frame of 30 ms adds 15 to the time and 0.8 to the distance.
float pass(float& time, float& covered) {
  const auto milliseconds = float(clock().frameMilliseconds());
  time += milliseconds * .5f;
  covered += milliseconds / 30 * .8f;
  return covered;
}

void runOn(Player& player, float time, float direction) {
  player.ExecuteSkillMotion(kRunning);
  player.getAvatar().m_animeTime = time;
  player.m_rotation.y = direction;
}

/// The blow at the end of the run. True once it is done.
bool finish(Player& player) {
  auto& avatar = player.getAvatar();
  // Runs over several frames: without an attack motion the blow is started, then it is sped up,
  // and the call that sees its end stores the motion's time.
  if (!avatar.isAttackMotion()) {
    player.ExecuteSkillMotion(kStriking);
    return false;
  }
  if (avatar.isEndMotion()) {
    player.battle.count = float(avatar.getMotionTime());
    return true;
  }
  avatar.addHiSpeedAnimTime();
  player.battle.count = 1;
  return false;
}

/// What was to be seen and heard at the run's end, however long that took.
void showHit() {
  constexpr int32 kSchnellFang = 7368;
  auto effects = EffectManager::Instance();
  if (auto* effect =
          effects ? effects->getSkillEffect(customer().loginAvatarUuid, kSchnellFang) : nullptr)
    effect->startNow();
  const auto skill = SkillManager::getDBSkill(kSchnellFang);
  if (auto sounds = SEManager::Instance(); sounds && skill) sounds->RemoveSEDelay(skill->m_SEID);
}

}  // namespace

void warp(int32 uuid, const BanderSnatch& how) {
  const Vector3 to = CalcPositionWithDirectionAndMoveValue(how.from, how.direction, how.length);
  if (auto player = playerOf(uuid)) {
    // The player is first put back to the start, with the height untouched, and leaps from there.
    // The position isn't reported while the area changes.
    player->m_position.x = how.from.x, player->m_position.z = how.from.z;
    player->moveWarp(to);
    if (!surroundings().isWarping()) PlayerMove(player->m_position.x, player->m_position.z);
  } else if (auto who = neighbourOf(uuid)) {
    // Read before the warp, because the earlier move point is the one to be locked afterwards.
    const Vector3 old = who->m_movePoint;
    who->m_position = how.from;
    who->WarpToMovePosition(to);
    who->LockMovePoint(old);
  }
}

void DelayedEffects::add(int32 uuid, int32 delay, Effect effect) {
  _all.push_back({uuid, delay, delay, std::move(effect)});
}

void DelayedEffects::removeEffect(int32 uuid) {
  std::erase_if(_all, [&](auto& live) { return live.uuid == uuid; });
}

void DelayedEffects::clear() {
  _all.clear();
  if (auto player = Player::Instance()) player->walk.isKnocking = false;
}

void DelayedEffects::update() {
  _leavesImages = _movesPlayer = false;
  // The list is taken out first, so an effect added while these play goes into the emptied member
  // and can't disturb the loop. The survivors go back in front of such newcomers.
  auto all = std::exchange(_all, {});
  std::erase_if(all, [&](Live& live) {
    live.left -= clock().frameMilliseconds();
    // These two wait for their delay and then act in one frame: with a delay of 100 and frames of
    // 16 ms, six frames leave 4 and the seventh acts. The others play from their first update, and
    // for the two runs the delay is a time limit.
    const bool actsOnce = std::holds_alternative<BanderSnatch>(live.effect) ||
                          std::holds_alternative<PhantomStep>(live.effect);
    if (actsOnce && live.left > 0) return false;
    const auto player = playerOf(live.uuid);
    const auto who = neighbourOf(live.uuid);
    const bool isDead = player ? !player->isAlive() : who && who->m_Condition & Vicinage::Dead;
    const bool isOver =
        isDead || std::visit([&](auto& effect) { return play(live, effect); }, live.effect);
    // However it ends, the player can walk again.
    if (isOver && player && std::holds_alternative<FlashKnock>(live.effect))
      player->walk.isKnocking = false;
    return isOver;
  });
  _all.insert(_all.begin(), std::make_move_iterator(all.begin()),
              std::make_move_iterator(all.end()));
}

bool DelayedEffects::play(const Live& live, BanderSnatch& effect) {
  lookBack(live.uuid, effect.direction);
  warp(live.uuid, effect);
  return true;
}

bool DelayedEffects::play(const Live& live, PhantomStep& effect) {
  lookBack(live.uuid, effect.direction);
  Ref<Object3D> who = neighbourOf(live.uuid);
  if (auto player = playerOf(live.uuid)) {
    warp(live.uuid, {effect.from, effect.length, effect.direction});
    // Taken after the warp, so that the yaw counts from the place where the player landed.
    player->m_rotation.y = yawOf(effect.face - player->m_position);
    who = player;
  }
  if (!who) return true;
  AddSkillEffect(effectOnSelf(effect.skill, *who, live.uuid));
  return true;
}

bool DelayedEffects::play(const Live& live, SchnellFang& run) {
  // The lower bound keeps the division finite for a run of no length. With a length of 8 and
  // frames of 30 ms, part grows by 0.1 a frame.
  const float length = std::max(run.length, .1f);
  const float part = std::min(pass(run.time, run.covered) / length, 1.f);
  const bool isRunning = live.left > 0 && part < 1;
  lookBack(live.uuid, run.direction);
  auto player = playerOf(live.uuid);
  if (player) {
    _leavesImages = _movesPlayer = true;
    leaveImages(AfterImage::SCHNELL_FANG);
  } else if (!neighbourOf(live.uuid)) {
    return true;
  }
  if (isRunning) {
    if (player) runOn(*player, run.time, run.direction);
    warp(live.uuid, {run.from, length * part, run.direction});
    return false;
  }
  // For a neighbour the effect ends with the run; for the player it stays alive until the blow is
  // done.
  if (!player) return true;
  if (!finish(*player)) return false;
  showHit();
  return true;
}

bool DelayedEffects::play(const Live& live, VenomaDance&) {
  auto player = playerOf(live.uuid);
  if (!player) return true;
  _leavesImages = true;
  leaveImages(AfterImage::VENOMA_DANCE);
  return !player->isAttackMotion();
}

bool DelayedEffects::play(const Live& live, FlashKnock& knock) {
  auto player = playerOf(live.uuid);
  const auto foe = chosenMonster();
  if (!player || !foe) return true;
  _leavesImages = _movesPlayer = true;
  leaveImages(AfterImage::SCHNELL_FANG);
  // Measured anew in each frame, as the monster may move, and shortened so that the run ends
  // within reach: a distance of 10 with range 2 and size 1 leaves 7.
  const float length =
      MagnitudeXZ(foe->m_position, knock.from) - float(player->getWeaponRange()) - float(foe->size);
  const float part = std::min(pass(knock.time, knock.covered) / std::max(length, .1f), 1.f);
  if (live.left > 0 && part < 1) {
    runOn(*player, knock.time, knock.direction);
    warp(live.uuid, {knock.from, length * part, knock.direction});
    return false;
  }
  player->battle.count = 0;
  return true;
}

}  // namespace morva
