// The presenters that most skills share. A skill is a row, which says what it does otherwise:
//
//   {SKILL_EGRIGORI, announce{.fill = false, .flash = {0, 180, 125}}}
#pragma once
#include "skills/presentation/use.h"

namespace morva {

/// Where the skill's effect shows.
enum class Seen { Line, AtTarget, AtFirstTarget, AtUser, TurnedLikeTarget, Nowhere };
/// When its sound plays: with the first target or behind them all, and then at once or with the
/// effect.
enum class Heard { First, FirstAtOnce, Last, LastWithEffect, LastIfAny, Never };

/// Colour of the scripts' palette, alpha, speed; none without a speed.
struct Flash {
  int32 color = 0, alpha = 0, speed = 0;
};

/// Which hits a mark in the list is about.
enum class About { AllThatFollow, TheNext, All, ItsTarget };

/// Hits on monsters. Of the player's and the party's own, the log tells.
struct damage {
  bool isSpell = true;  // lines don't tell of critical hits; numbers do
  About marks = About::AllThatFollow;
  bool fill = true;
  bool collects = true;        // the lines that marks on the player make
  bool collectedLast = false;  // behind the line that names the skill
  bool announcesEach = false;
  bool hidesOthers = false;
  Flash flash = {};  // at the player's hits
  Seen effect = Seen::Line;
  std::optional<float> effectDelay = {};
  Heard sound = Heard::First;
  void (*atFirst)(Use&, const Relation&) = nullptr;  // in place of the effect at the first target
  void (*atEnd)(Use&) = nullptr;

  void operator()(Use& use) const;
};

/// Says that the skill was used, and shows it at whom it is for.
struct announce {
  bool fill = true;
  bool monstersToo = false;
  Flash flash = {};
  bool shakes = false;
  const char* text = nullptr;  // behind the player's own line
  Seen effect = Seen::AtTarget;
  Heard sound = Heard::Last;
  void (*first)(Use&) = nullptr;
  void (*perTarget)(Use&, const Relation&) = nullptr;  // in place of the effect

  void operator()(Use& use) const;
};

/// Says what the skill does to whom it is for.
struct buffText {
  const char* text = nullptr;
  bool namesUser = true;    // when somebody else strengthens the player
  bool tellsCastOn = true;  // when the player strengthens a stranger
  Seen effect = Seen::AtTarget;
  Heard sound = Heard::Last;
  void (*first)(Use&) = nullptr;

  void operator()(Use& use) const;
};

/// Heals. The player wants to see every one of their own.
struct heal {
  bool announcesOnce = false;  // else only healing oneself is announced, each time

  void operator()(Use& use) const;
};

/// What a presenter does for each target: it keeps count of the first one.
class Showing {
 public:
  Showing(Use& use, Seen effect, Heard sound) : _use(use), _effect(effect), _sound(sound) {}
  void at(const Relation& hit, int32 uuid, SkillLook look = {});
  bool isFirst() const { return !_any; }
  void end();

 private:
  Use& _use;
  Seen _effect;
  Heard _sound;
  bool _any = false;
};

}  // namespace morva
