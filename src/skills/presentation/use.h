// A skill's use while it is shown: the words that all presenters are made of.
//
//   void PainRitus(Use& use) {
//     for (const auto& entry : use.targets()) {
//       const auto hit = use.relate(entry);
//       if (hit.isMine()) use.tell(getRString("skill_format_hit", entry.value));
//       ...
//
// Most presenters are no functions, but rows: see families.h.
#pragma once
#include <array>
#include <functional>
#include <initializer_list>

#include "skills/presentation/lines.h"
#include "skills/stage.h"
#include "skills/types.h"

namespace morva {

/// Who used a skill on whom, and whom the numbers about it concern.
struct Relation {
  enum Type : int32 {
    NOT_SET = 0,  // somebody isn't here: nothing is shown
    PLAYER_TO_PLAYER,
    PLAYER_TO_PTMEMBER,
    PLAYER_TO_OTHER,
    PTMEMBER_TO_PLAYER,
    PTMEMBER_TO_PTMEMBER,
    PTMEMBER_TO_OTHER,
    OTHER_TO_PLAYER,
    OTHER_TO_PTMEMBER,
    OTHER_TO_OTHER,
    PLAYER_TO_MONSTER,
    PTMEMBER_TO_MONSTER,
    OTHER_TO_MONSTER,
  };
  Type type = NOT_SET;
  Ref<Object3D> user, target;
  NumberRange range = DRAWRANGE_NON;

  explicit operator bool() const { return type != NOT_SET; }
  bool is(std::initializer_list<Type> types) const {
    return std::find(types.begin(), types.end(), type) != types.end();
  }
  /// By the player, or on the player.
  bool isMine() const {
    return is({PLAYER_TO_PLAYER, PLAYER_TO_PTMEMBER, PLAYER_TO_OTHER, PTMEMBER_TO_PLAYER,
               OTHER_TO_PLAYER, PLAYER_TO_MONSTER});
  }
  /// Else by a member of the party, or on one.
  bool isPartys() const {
    return is({PTMEMBER_TO_PTMEMBER, PTMEMBER_TO_OTHER, OTHER_TO_PTMEMBER, PTMEMBER_TO_MONSTER});
  }
};
/// Of the player's numbers, of the party's, or of others'.
constexpr NumberRange rangeOf(bool isPlayers, bool isPartys) {
  return isPlayers ? DRAWRANGE_Player : isPartys ? DRAWRANGE_Party : DRAWRANGE_Other;
}
/// Somebody who uses a skill, and is asked about each of its targets.
class SkillUser {
 public:
  explicit SkillUser(int32 uuid);
  explicit SkillUser(Ref<Object3D> monster) : _who(std::move(monster)), _camp(Camp::Other) {}
  /// `kind` is what the target is: TK_Player or TK_Monster. Whoever heals wants to see how much.
  Relation to(int32 target, int32 kind, bool heals = false) const;

 private:
  enum class Camp { Player, Party, Other };
  static Camp campOf(int32 uuid);
  Ref<Object3D> _who;
  Camp _camp;
};

/// How the skill's effect shows, but for what master data say.
struct SkillLook {
  std::optional<int32> effect;  // another one
  std::optional<float> delay;   // the use's own, unless told
  std::optional<Vector3> rotation;
  std::optional<EffectSize> scale;
  float life = 0;
  int32 owner = 0;
  Ref<Object3D> follow = nullptr;
  bool keepsTime = false;  // its delay counts, though nobody is seen to cast
};

/// Marks stand between the targets. A spell's critical hit has a kind of its own.
inline void addMark(Marks& marks, const SkillTarget& entry,
                    int32 critical = TargetKind::TK_SpellBurst) {
  marks.isCritical |= entry.kind == critical;
  marks.isCleanHit |= entry.kind == TargetKind::TK_CleanHit;
}

class Use {
 public:
  explicit Use(SkillExercise& exercise) : exercise(exercise) {}
  Use(SkillExercise& exercise, Skill skill, Ref<Object3D> user)
      : exercise(exercise), skl(std::move(skill)), user(user) {}

  SkillExercise& exercise;  // whoever shows the use keeps the record meanwhile
  Skill skl;                // its own: presenters change it for another effect or sound
  Ref<Object3D> user;
  bool plFlg = false;               // the player's own
  bool ptFlg = false;               // a party member's
  int32 effectDelay = 0;            // milliseconds
  bool isDisplay = true;            // its effects show
  int32 heldBack = 0;               // milliseconds that lines are, and with them what comes behind
  int32 extraDamage = 0;            // so much of the next hits comes from something else
  const char* otherName = nullptr;  // lines call it by this text

  /// Numbers that travel with some skills, besides their entries.
  struct Extension {
    bool isUse = false;
    int32 differentSkill = -1, uuid = -1, value = -1;
    void set(const SkillTarget& entry) {
      isUse = true;
      uuid = entry.uuid;
      value = entry.value;
    }
  };
  std::array<Extension, 3> extension;

  // ---- Whom it is about
  /// A use without entries is one on oneself.
  void AddSkillArray();
  /// A monster's use is a stranger's from now on. Else it relates to nobody, and doesn't show.
  void admitMonster();
  const std::vector<SkillTarget>& targets() const { return exercise.targetarray; }
  Relation relate(const SkillTarget& entry, bool heals = false) const {
    return relateTo(entry, entry.kind, heals);
  }
  /// The same of an entry whose own kind says something else of a TK_Player or TK_Monster.
  Relation relateTo(const SkillTarget& entry, int32 kind, bool heals = false) const {
    if (!_user) _user.emplace(exercise.owneruuid);
    return _user->to(entry.uuid, kind, heals);
  }
  Relation relateToMonster(const SkillTarget& entry) const {
    return relateTo(entry, TargetKind::TK_Monster);
  }
  static bool isPlayers(const SkillTarget& entry);
  /// By the player, or on the player. What others do to each other isn't told as the player's.
  bool isAboutPlayer() const;
  /// Whether some entry of that kind is about the player.
  bool hasForPlayer(int32 kind) const;
  /// Whether an entry of that kind is about it.
  bool isMarked(int32 uuid, int32 kind) const;
  // None when there is no entry of that kind
  const SkillTarget* first(int32 kind) const;
  const SkillTarget* last(int32 kind) const;
  /// The value of the last entry of that kind.
  int32 valueOf(int32 kind, int32 otherwise) const;
  /// The place in the last entry of that kind; the origin without one.
  Vector3 placeOf(int32 kind) const;
  /// Whose its numbers are.
  NumberRange range() const { return rangeOf(plFlg, ptFlg); }

  // ---- What is said. Lines wait for the effect, unless told otherwise
  std::string_view name() const;
  void tell(std::string_view text) { line(text, effectDelay); }
  void tellNow(std::string_view text) { line(text, 0); }
  void tellError(std::string_view text) { stage().line(MSG_ERROR, text, effectDelay); }
  void tellUse() { tell(LogSkillUse(name())); }
  void tellPartyUse(const Relation& who) { tell(LogSkillTargetUse(who.user->getName(), name())); }
  /// A hit of the player's, which counts for developers, too, or of the party's; nobody else's.
  void tellDamage(const Relation& hit, const SkillTarget& entry, Marks marks = {});
  void tellHeal(const Relation& healed, const SkillTarget& entry) {
    tell(LogHeal(healed.target->getName(), entry.value));
  }
  /// True once a use, for its first line.
  bool isNews() { return !std::exchange(_announced, true); }
  /// For lines that may come again with the next target: until that first one.
  void tellNews(std::string_view text, int32 delay) {
    if (!_announced) line(text, delay);
  }
  void tellNews(std::string_view text) { tellNews(text, effectDelay); }
  void endNews() { _announced = true; }

  /// For that first one: whose use it is, behind what marks on the player add. False for later
  /// ones.
  bool announce(const Relation& by);

  /// A few marks on the player make lines of their own, which stand before the use's.
  void collect(const SkillTarget& entry);
  /// Once a use, unless they are to be kept for its next hit.
  void tellCollected(bool empties = true);

  // ---- What is seen and heard
  void showEffect(EffectSpot from, EffectSpot to, int32 target, const SkillLook& look = {});
  /// The skill's effect as one of its own: at a place, of any size.
  void showFreeEffect(EffectSpot at, float scale);
  void play(int32 delay) {
    if (skl.m_SEID) stage().sound(skl.m_SEID, delay);
  }

  // ---- Numbers
  void showDamage(const Relation& hit, int32 value, Marks marks, int32 delay, bool shakes = false);
  void showDamage(const Relation& hit, int32 value, Marks marks) {
    showDamage(hit, value, marks, effectDelay);
  }
  void showHeal(const Relation& healed, int32 value, NumberRange range,
                uint32 color = COLOR_HPRECOVER);
  /// For developers who balance battles.
  void count(int32 uuid, int32 value, bool isCritical = false, int32 skill = 0);
  void countRecovery(int32 value);

 private:
  void line(std::string_view text, int32 delay);

  bool waits() const;

  // Once somebody asks
  mutable std::optional<SkillUser> _user;
  mutable std::pair<int32, bool> _waits{-1, true};  // by the skill
  std::vector<std::string> _collected;
  bool _announced = false;
};

/// The server packs a place on the ground into one number: x above z, in 1/256.
constexpr Vector3 unpackPlace(int32 packed) {
  return {float(uint32(packed) >> 16) / 256, 0, float(packed & 0xFFFF) / 256};
}

/// Splits a damage into hits that add up to it. None is negative.
std::vector<int32> CalcMultipleDamage(int32 hits, int32 damage);

// ---- Who shows what

using Presenter = std::function<void(Use&)>;
/// const auto supports = presents({{SKILL_ZANSHIN, announce{.fill = false}}, ...});
/// Two presenters for one skill stop the program at its start.
bool presents(std::initializer_list<std::pair<int32, Presenter>> presenters);
/// Null for skills of which one reads nothing.
const Presenter* presenterOf(int32 skillID);

}  // namespace morva
