// The presenters that most skills share. A skill is a row, and what a row leaves out is the
// commonest case:
//
//   {SKILL_SLASH, damage{}},
//   {SKILL_FINISH_BLOW, damage{.effects = {{}, {.becomes = 5009, .wait = 600}}}},
//   {SKILL_ANTI_VIRUS, support{.says = "UUU UT- U-s", .then = "resistance_abnormal"_text}},
//
// A skill with a story of its own is a function of Use&, made of the same words. Often it prepares
// the use, and leaves the rest to a row: damage{...}(use).
//
// Skills that hit or heal their targets one after another, also when monsters use them, have rows
// of their own in one_by_one.h.
//
// A new skill needs its row, its texts in assets/text/skill_uses.tsv, what the sample world reports
// of it in skill_reports.cpp, and a case in tests/skills/uses_test.cpp.
#pragma once
#include "skills/presentation/use.h"

namespace morva {

// ---- What is seen

constexpr float kStay = 3000;  // milliseconds that a lasting effect is seen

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
  int32 skill = 0;    // all that another skill shows
  Spot at = Spot::Line;
  bool once = false;        // at the first target alone
  int32 wait = 0;           // milliseconds behind the lines,
  bool waitsAlone = false;  // or behind the use itself
  bool keepsTime = false;   // though nobody is seen to cast
  bool follows = false;     // the user, when it is of that kind
  float life = 0;           // milliseconds; 0 is as long as its figure moves
  float growth = 0;         // a second: `id` stands there by itself, not as the skill's effects do
  std::optional<EffectSize> scale = {};
  bool swells = false;                         // by half, when extra damage comes along
  Vector3 (*turn)(const Relation&) = nullptr;  // degrees; as master data say, without one
};

/// Up to three things in their order, kept in place: a use allocates nothing for them.
template <class T>
class Few {
 public:
  Few() = default;
  Few(std::initializer_list<T> things) {  // NOLINT: rows list them
    for (const auto& thing : things) _all.at(_count++) = thing;
  }
  const T* begin() const { return _all.data(); }
  const T* end() const { return _all.data() + _count; }

 private:
  std::array<T, 3> _all{};
  size_t _count = 0;
};
using Sights = Few<Sight>;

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
  Late,          // 3 s behind the use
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
  int32 kind = 0;  // TargetKind
  void (*step)(Use&, const SkillTarget&) = nullptr;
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
  const char* then = nullptr;  // a text behind the line that names it
  bool hidesOthers = false;
  bool isAlwaysCritical = false;
  Flash flash = {};  // at the player's hits
  Sights effects = {{}};
  Heard sound = Heard::First;
  Few<Also> also = {};
  void (*first)(Use&) = nullptr;
  /// Before the line that names the player's use.
  void (*whenNamed)(Use&) = nullptr;
  /// Behind the lines and numbers of a hit, before what is seen and heard of it.
  void (*perHit)(Use&, const Relation&, const SkillTarget&) = nullptr;
  void (*atEnd)(Use&) = nullptr;

  void operator()(Use& use) const;
};

// ---- Help

/// What the log says, a letter for each Relation from PLAYER_TO_PLAYER to OTHER_TO_OTHER, and,
/// where a skill is for monsters, on to OTHER_TO_MONSTER:
///   U "skill!"   E "skill" and an exclamation mark   T "user uses skill!"
///   u, t the same, and no text behind it   v that text only while effects show
///   O "skill on target"   C "cast on target"
///   m as T, but in silence   s nothing, but the sound plays
///   - nothing, but it is seen   . not even that
/// Any other letter does not compile.
struct Says {
  char letters[12] = {'.', '.', '.', '.', '.', '.', '.', '.', '.', '.', '.', '.'};

  consteval Says(const char* text) {  // NOLINT: reads as a text
    size_t count = 0;
    for (; *text; ++text) {
      if (*text == ' ') continue;
      if (std::string_view("UETutvOCms-.").find(*text) == std::string_view::npos)
        throw "an unknown letter";
      letters[count++] = *text;
    }
    if (count != 9 && count != 12) throw "a letter for each of the nine, or of the twelve";
  }
  char of(const Relation& target) const { return letters[target.type - 1]; }
};

/// What a support row leaves out.
struct Manner {
  Says says;
  Named use;
  Spot at;
  Heard sound;
  bool isOlder = false;  // monsters use such skills, too
};

/// Says that the skill was used, and shows it at whom it is for.
template <Manner usual>
struct Support {
  Says says = usual.says;
  const char* text = nullptr;  // behind the line that names the skill: worded like that one,
  const char* then = nullptr;  // or as it is,
  std::string (*tells)(const Use&) = nullptr;  // or as the use has it
  Named use = usual.use;
  bool fill = true;
  bool collects = false;  // marks on the player, which stand before the player's use
  Flash flash = {};       // when the player helps itself
  bool shakes = false;
  Sights effects = {{.at = usual.at}};
  Heard sound = usual.sound;
  Few<Also> also = {};
  void (*first)(Use&) = nullptr;
  /// Behind the lines of a target, before what is seen and heard of it.
  void (*perTarget)(Use&, const Relation&, const SkillTarget&) = nullptr;

  void operator()(Use& use) const;
  void speak(Use& use, const Relation& target, char letter) const;
};

inline constexpr Manner kHelps{"U-- -T- --s", Named::Once, Spot::Line, Heard::IfSaidAtOnce};
inline constexpr Manner kStrengthensParty{"U-- -t- --s", Named::Each, Spot::Target,
                                          Heard::IfSaidAtOnce};
inline constexpr Manner kAnnounces{"U-- -t- ---", Named::Each, Spot::Target, Heard::LastAtOnce};

inline constexpr Manner kIsOlder{"UUU UTT UT- UT-", Named::Once, Spot::Line, Heard::Last, true};

extern template struct Support<kHelps>;
extern template struct Support<kStrengthensParty>;
extern template struct Support<kAnnounces>;
extern template struct Support<kIsOlder>;

/// For whoever it reaches; named once.
using support = Support<kHelps>;
/// Strengthens each of the user's side.
using buff = Support<kStrengthensParty>;
/// An aura, a summons: heard in any case.
using announce = Support<kAnnounces>;
/// The older skills that are spoken of, and do nothing else that one reads.
using spoken = Support<kIsOlder>;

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
/// A number at somebody, a moment later.
void showRecovery(const Ref<Object3D>& who, int32 value, NumberRange range = DRAWRANGE_Player,
                  uint32 color = COLOR_HPRECOVER);
/// A green one at the player, whoever the entry names. Nothing in what others do to each other.
void healPlayer(Use& use, const SkillTarget& entry);
/// The same of what heals nobody but its user.
void healUser(Use& use, const SkillTarget& entry);
/// The effect stays with the player for a moment.
void stayWithPlayer(Use& use, const SkillTarget& entry);
/// What the player's stone skin bears.
void readBarrier(Use& use);

// ---- For stories of their own

/// What a presenter does for each target: it keeps count of the first one.
class Showing {
 public:
  /// A row keeps its effects itself.
  Showing(Use& use, const Sights& effects, Heard sound)
      : _use(use), _effects(effects), _sound(sound) {}
  Showing(Use& use, Sights&& effects, Heard sound)
      : _use(use), _own(std::move(effects)), _effects(*_own), _sound(sound) {}
  Showing(const Showing&) = delete;
  void at(const Relation& hit, int32 uuid, bool isSaid = true);
  void end();

 private:
  Use& _use;
  std::optional<Sights> _own;
  const Sights& _effects;
  Heard _sound;
  bool _any = false, _isSaid = false;
};

}  // namespace morva
