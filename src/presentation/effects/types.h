// What is said to get an effect.
#pragma once
#include <optional>
#include <string>

#include "world/objectmbac.h"

namespace morva {

/// Where an effect stands. Skills and callers say it by these numbers; others place nothing.
enum EffectPlace : int32 {
  EFFECT_AT_USER = 1,
  EFFECT_AT_TARGET = 2,
  EFFECT_USER_TO_TARGET = 3,  // travels there during its life
  EFFECT_TARGET_TO_USER = 4,
  EFFECT_FOLLOWS = 9,
};

/// How an effect turns. Numbers that end in 2, counted by sixteens, face the camera; others than
/// these leave it as it is.
enum EffectTurn : int32 {
  EFFECT_UNTURNED = 1,
  EFFECT_BILLBOARD = 2,
  EFFECT_TO_TARGET = 3,  // these two in each frame
  EFFECT_TO_USER = 4,
  EFFECT_FROM_TARGET_ONCE = 10,
  EFFECT_TO_TARGET_ONCE = 11,
  EFFECT_AS_PLAYER_ONCE = 16,
  EFFECT_AGAINST_PLAYER = 20,
  EFFECT_FROM_TARGET = 512,
};

/// What an effect is of, so that it can be found and ended.
enum EffectKind : int32 {
  EFFECT_TYPE_FLAG_NONE = 0,
  EFFECT_TYPE_FLAG_CAST = 1,
  EFFECT_TYPE_FLAG_AURA = 2,  // stays until it is told to go
  EFFECT_TYPE_FLAG_SKILL = 3,
  EFFECT_TYPE_POSITION_BUFF = 4,  // lies on the ground, as long as the server says
};

/// A place in the world, or that of whoever stands there now.
struct EffectSpot {
  Vector3 at;
  EffectSpot(Vector3 place = {}) : at(place) {}            // NOLINT: places are given as they are
  EffectSpot(const Object3D& who) : at(who.m_position) {}  // NOLINT
  template <std::derived_from<Object3D> T>
  EffectSpot(const Ref<T>& who) : at(who->m_position) {}  // NOLINT
};
/// Along all three axes, or the same along each.
struct EffectSize {
  Vector3 axes;
  EffectSize(float all = 1) : axes{all, all, all} {}  // NOLINT
  EffectSize(Vector3 size) : axes(size) {}            // NOLINT
};

/// AddEffect({.id = 7021, .to = monster, .scale = 2})
struct EffectRequest {
  int32 id = 0;
  EffectSpot from, to;  // its user and its target
  int32 place = EFFECT_AT_TARGET;
  int32 turn = EFFECT_UNTURNED;
  Ref<Object3D> follow;  // for EFFECT_FOLLOWS
  float delay = 0;       // milliseconds; below 0 it has begun already
  float life = 0;        // milliseconds; 0 is as long as its figure moves
  float speed = 1;
  EffectSize scale;
  EffectSize growth = 0;  // a second
  std::optional<Vector3> rotation;
  int32 kind = EFFECT_TYPE_FLAG_NONE;
  int32 owner = 0;
  int32 skill = -1;
  /// Another file than that of the id, in "effect.zip" unless an archive is named.
  std::string file, archive;
};

}  // namespace morva
