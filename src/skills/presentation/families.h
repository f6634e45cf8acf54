// The presenters that most skills share. A skill is a row, and what a row leaves out is the
// commonest case:
//
//   {SKILL_SLASH, damage{}},
//   {SKILL_FINISH_BLOW, damage{.effects = {{}, {.becomes = 5009, .wait = 600}}}},
//   {SKILL_ANTI_VIRUS, support{.says = "UUU UT- U-s", .then = "resistance_abnormal"_text}},
//
// A skill with a story of its own is a function of Use&, made of the same words.
#pragma once
#include "skills/presentation/use.h"

namespace morva {

// ---- What is seen

/// From where to where an effect shows.
enum class Spot {
  Line,    // from the user to the target
  Target,  // at it
  User,
  Ground,  // where the user laid the skill, or else at the target
};

/// One effect of a skill.
struct Sight {
  int32 id = 0;       // another one than the skill's own
  int32 becomes = 0;  // the same; later targets show it, too
  Spot at = Spot::Line;
  bool once = false;        // at the first target alone
  int32 wait = 0;           // milliseconds behind the lines,
  bool waitsAlone = false;  // or behind the use itself
  float life = 0;           // milliseconds; 0 is as long as its figure moves
  std::optional<EffectSize> scale = {};
  Vector3 (*turn)(const Relation&) = nullptr;  // degrees; as master data say, without one
};
using Sights = std::vector<Sight>;

// ---- What is heard

/// When the skill's sound plays: with the first target, or behind them all; and then at once, or as
/// late as the lines.
enum class Heard {
  First,
  FirstAtOnce,
  Last,  // also without a target
  LastAtOnce,
  IfAny,  // behind them, if there was one
  IfAnyAtOnce,
  IfSaidAtOnce,  // if `says` has a letter for one of them
  Never,
};

// ---- What is read

/// Whether the line that names the skill stands once a use, or for each target.
enum class Named { Once, Each, Never };

/// What marks on the player add to the log.
enum class Collected {
  First,   // before the line that names the skill
  Each,    // before that of each hit
  Behind,  // behind the line that names it
  Never,
};

/// A screen's colour: of the scripts' palette, alpha, speed; none without a speed.
struct Flash {
  int32 color = 0, alpha = 0, speed = 0;
};

/// Entries that come along, and what to do with each as it is met. Steps that several skills share
/// stand below.
struct Also {
  int32 kind;  // TargetKind
  void (*step)(Use&, const SkillTarget&);
};

// ---- Hits

enum class Words {
  Weapon,
  Spell,  // lines don't tell of critical hits; numbers do
  Plain,  // no marks at all
};

/// Which hits a mark in the list is about.
enum class About { All, AllThatFollow, TheNext, ItsTarget };

/// Hits on monsters. Of the player's and the party's own, the log tells.
struct damage {
  Words words = Words::Weapon;
  std::optional<About> marks = {};  // All of a weapon, AllThatFollow of a spell
  Named use = Named::Once;
  bool fill = true;
  Collected collected = Collected::First;
  bool hidesOthers = false;
  Flash flash = {};  // at the player's hits
  Sights effects = {{}};
  Heard sound = Heard::First;
  std::vector<Also> also = {};
  /// Behind the lines and numbers of a hit, before what is seen and heard of it.
  void (*perHit)(Use&, const Relation&, const SkillTarget&) = nullptr;
  void (*atEnd)(Use&) = nullptr;

  void operator()(Use& use) const;
};

// ---- Help

/// What the log says, a letter for each Relation from PLAYER_TO_PLAYER to OTHER_TO_OTHER:
///   U "skill!"   T "user uses skill!"   u, t the same, and no text behind it
///   O "skill on target"   C "cast on target"   s nothing, but the sound plays   - nothing
/// Any other letter does not compile.
struct Says {
  char letters[9] = {};

  consteval Says(const char* text) {  // NOLINT: reads as a text
    size_t count = 0;
    for (; *text; ++text) {
      if (*text == ' ') continue;
      if (std::string_view("UTutOCs-").find(*text) == std::string_view::npos)
        throw "an unknown letter";
      letters[count++] = *text;
    }
    if (count != std::size(letters)) throw "a letter for each of the nine";
  }
  char of(const Relation& target) const { return letters[target.type - 1]; }
};

/// What a support row leaves out.
struct Manner {
  Says says;
  Named use;
  Spot at;
  Heard sound;
};

/// Says that the skill was used, and shows it at whom it is for.
template <Manner usual>
struct Support {
  Says says = usual.says;
  const char* text = nullptr;  // behind the line that names the skill: worded like that one,
  const char* then = nullptr;  // or as it is
  Named use = usual.use;
  bool fill = true;
  bool monstersToo = false;
  Flash flash = {};  // when the player helps itself
  bool shakes = false;
  Sights effects = {{.at = usual.at}};
  Heard sound = usual.sound;
  std::vector<Also> also = {};
  void (*first)(Use&) = nullptr;
  /// Behind the lines of a target, before what is seen and heard of it.
  void (*perTarget)(Use&, const Relation&, const SkillTarget&) = nullptr;

  void operator()(Use& use) const;
};

inline constexpr Manner kHelps{"U-- -T- --s", Named::Once, Spot::Line, Heard::IfSaidAtOnce};
inline constexpr Manner kStrengthensParty{"U-- -t- --s", Named::Each, Spot::Target,
                                          Heard::IfSaidAtOnce};
inline constexpr Manner kAnnounces{"U-- -t- ---", Named::Each, Spot::Target, Heard::LastAtOnce};

extern template struct Support<kHelps>;
extern template struct Support<kStrengthensParty>;
extern template struct Support<kAnnounces>;

/// For whoever it reaches; named once.
using support = Support<kHelps>;
/// Strengthens each of the user's side.
using buff = Support<kStrengthensParty>;
/// An aura, a summons: heard in any case.
using announce = Support<kAnnounces>;

/// Heals. The player wants to see every one of their own.
struct heal {
  bool announcesOnce = false;  // else only healing oneself is announced, each time

  void operator()(Use& use) const;
};

// ---- Steps for `also`

/// The next hits have it in them: a line of its own tells how much.
void addExtraDamage(Use& use, const SkillTarget& entry);
/// Clones and exceeds of the player, when the use is the player's own.
void countClones(Use& use, const SkillTarget& entry);
void countExceeds(Use& use, const SkillTarget& entry);
/// A green number at the player, whoever the entry names.
void healPlayer(Use& use, const SkillTarget& entry);

// ---- For stories of their own

/// What a presenter does for each target: it keeps count of the first one.
class Showing {
 public:
  Showing(Use& use, Sights effects, Heard sound)
      : _use(use), _effects(std::move(effects)), _sound(sound) {}
  void at(const Relation& hit, int32 uuid, bool isSaid = true);
  void end();

 private:
  Use& _use;
  Sights _effects;
  Heard _sound;
  bool _any = false, _isSaid = false;
};

}  // namespace morva
