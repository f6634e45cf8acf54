// Where the deeds of skills and battles show: log, numbers, effects, sounds. A test, and a measure
// of speed, puts one of its own in its place.
#pragma once
#include <memory>

#include "engine/base/callback_list.h"
#include "presentation/types.h"

namespace morva {

/// What developers count to balance battles.
struct Tally {
  enum Type : int32 {
    NORMAL_DAMAGE = 1,
    STATUS_AILMENT_DAMAGE = 2,
    AUTO_SKILL_DAMAGE = 3,
    SKILL_DAMAGE = 4,
    NORMAL_RECOVERY = 5,
    STATUS_AILMENT_RECOVERY = 6,
    AUTO_SKILL_RECOVERY = 7,
    SKILL_RECOVERY = 8,
    SUMMONS_NORMAL_DAMAGE = 9,
    SUMMONS_SKILL_DAMAGE = 10,
    SUMMONS_SKILL_RECOVERY = 11,
    REFLECTION_DAMAGE = 12,
  };
  Type type = NORMAL_DAMAGE;
  int32 uuid = 0;  // who was hit
  int32 skill = 0;
  int32 value = 0;
  bool isCritical = false;
  bool isTaken = false;  // by the player
};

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
  virtual void tally(const Tally&) {}

  // The whole screen. Who fades and shakes it hears of it here
  virtual void flash(int32 color, int32 alpha, int32 speed);
  virtual void shake(int32 tenths = 10, float strength = 3);
};
Stage& stage();
/// An effect that stays with the player.
void showOnPlayer(int32 effect);
/// From now on this one, until the next test.
void setStage(std::unique_ptr<Stage> other);

struct ScreenShocks {
  CallbackList<int32, int32, int32> flash;  // colour of the scripts' palette, alpha, speed
  CallbackList<int32, float> shake;         // tenths of a second, strength
};
ScreenShocks& screenShocks();

}  // namespace morva
