// Where the deeds of skills and battles show: log, numbers, effects, sounds. A test, and a measure
// of speed, puts one of its own in its place.
#pragma once
#include <memory>

#include "presentation/types.h"

namespace morva {

class Stage {
 public:
  virtual ~Stage() = default;

  /// A line of the message log, of a MessageType. Times are milliseconds.
  virtual void line(int32 type, std::string_view text, int32 delay = 0);
  /// Lines that come meanwhile stand above it.
  virtual void lineAfter(int32 type, std::string text, int32 delay);
  virtual void number(const FloatingNumber& number);
  virtual void damage(const DamageNumber& damage);
  virtual void experience(Vector3 at, int32 value, bool isGained, int32 delay);
  virtual void skillEffect(const SkillEffect& effect);
  virtual void effect(const EffectRequest& effect);
  /// Half transparent for a moment.
  virtual void seeThrough(int32 uuid, int32 delay);
  virtual void sound(int32 id, int32 delay);
  /// A fight's other sounds don't crowd it out, nor it them.
  virtual void systemSound(int32 id, int32 delay);

  /// The whole screen, in a colour of the scripts' palette, from this alpha on.
  virtual void flash(int32 color, int32 alpha, int32 speed);
  virtual void shake(int32 tenths = 10, float strength = 3);
};
Stage& stage();
/// An effect that stays with the player.
void showOnPlayer(int32 effect);
/// From now on this one, until the next test.
void setStage(std::unique_ptr<Stage> other);

}  // namespace morva
