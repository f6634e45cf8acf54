// What familiars do by themselves. The server names the level, which chooses words, effect and
// sound. Lines tell of the player's own familiars alone, and appear at once.
#include "foundation/localized_text.h"
#include "presentation/developer/debug_draw.h"
#include "skills/others_side.h"
#include "skills/presentation/families.h"
#include "state/customer.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// The two types need each other: a row's helpers take a FamiliarUse, and a FamiliarUse keeps the
// row it was made for.
class FamiliarUse;

// A row of the table below and at once the presenter of its skill. Calling it makes a fresh
// FamiliarUse, so the row itself stays constant and shared between uses.
struct familiarSkill {
  struct Level {
    const char* line = nullptr;  // none: the familiar has no such level
    int32 sound = 0, effect = 0;
  };
  const char* name;
  // Level n stands at index n - 1. Levels that a row leaves out have no line, and so count as
  // missing.
  std::array<Level, 4> levels;
  bool needsLevel = true;  // else it shows as master data say, without one
  // Spot::Target starts the effect at the target; with another value it starts at the user.
  Spot at = Spot::Line;
  bool strikesOnce = false, showsWeapon = false;
  bool isFree = false;  // the dead cost their master nothing
  /// It does its side good.
  void (*help)(FamiliarUse&, const Relation&, const SkillTarget&) = nullptr;
  /// So do entries of other kinds, which say how much.
  void (*heal)(FamiliarUse&, const SkillTarget&) = nullptr;

  void operator()(Use& use) const;
};

// What one use needs while its entries are walked: the level's row, whose familiar it is, and
// whether the blow was already seen. The helpers get it by reference and share that state.
class FamiliarUse {
 public:
  FamiliarUse(Use& use, const familiarSkill& kind)
      : use(use),
        level(use.valueOf(TK_SkillLevel, 0)),
        isOwn(!use.plFlg && people().owner(use.exercise.owneruuid) == customer().loginAvatarUuid),
        _kind(kind) {
    // Level 0, which also stands for a missing entry, would wrap around in level - 1, so it is
    // ruled out first. The skeleton lists three levels: level 3 finds index 2, level 4 an entry
    // without a line, and level 5 is past the array. In the last two cases row stays null.
    const bool isKnown = level >= 1 && size_t(level) <= kind.levels.size();
    if (isKnown && kind.levels[size_t(level) - 1].line) row = &kind.levels[size_t(level) - 1];
    if (const auto* owner = use.first(TK_FamiliarOwner)) summoner = owner->uuid;
  }

  Use& use;
  int32 level;
  const familiarSkill::Level* row = nullptr;
  // Goes by the owner that people() knows, not by summoner below, and is false whenever plFlg is
  // set.
  bool isOwn;
  // Read from the first TK_FamiliarOwner entry; stays 0 when the list has none.
  int32 summoner = 0;
  std::string name() const { return getRString(_kind.name); }
  std::string summonerName() const {
    const auto who = people().neighbour(summoner);
    return who ? who->getName() : "";
  }

  // Without a row the words are empty. That can happen to familiars with needsLevel off, which are
  // shown at an unknown level, too.
  void announce(const std::string& speaker) {
    use.tellNow(LogSkillTargetUse(speaker, row ? getRString(row->line) : ""));
  }
  void announceOnce() {
    if (isOwn && use.isNews()) announce(name());
  }
  void strike(Relation hit, const SkillTarget& entry);
  /// The number, and the player's own for developers.
  void showHelp(const Relation& helped, int32 value);
  /// What is seen of it, behind words and numbers.
  void show(const Ref<Object3D>& user, const Ref<Object3D>& target, const SkillTarget& entry,
            const SkillLook& look = {});
  void payMp();

 private:
  const familiarSkill& _kind;
  bool _hasStruck = false;
};

// The relation comes as a copy: narrowing its range to the player affects this number alone, and
// the caller goes on with the range as it was. Lines and the developers' record are for own
// familiars, while the number goes out for other people's as well.
void FamiliarUse::strike(Relation hit, const SkillTarget& entry) {
  const Marks marks{use.isMarked(entry.uuid, TK_Critical), use.isMarked(entry.uuid, TK_CleanHit)};
  if (isOwn) {
    hit.range = DRAWRANGE_Player;
    announceOnce();
    use.tellNow(LogDamageFrom(name(), hit.target->getName(), entry.value, marks));
    if (auto* battle = debugDraw().recorder())
      battle->AddDamage({.uuid = entry.uuid,
                         .type = SUMMONS_SKILL_DAMAGE,
                         .id = use.exercise.skillid,
                         .value = entry.value,
                         .level = level});
  }
  use.showDamage(hit, entry.value, marks);
}

// The recorder is asked for only when the familiar is the player's own. Other people's help still
// gets its number, in the party's range.
void FamiliarUse::showHelp(const Relation& helped, int32 value) {
  if (auto* battle = isOwn ? debugDraw().recorder() : nullptr)
    battle->AddRecovery(SUMMONS_SKILL_RECOVERY, use.exercise.skillid, value, level);
  use.showHeal(helped, value, isOwn ? DRAWRANGE_Player : DRAWRANGE_Party);
}

void FamiliarUse::show(const Ref<Object3D>& user, const Ref<Object3D>& target,
                       const SkillTarget& entry, const SkillLook& look) {
  use.showEffect(_kind.at == Spot::Target ? target : user, target, entry.uuid, look);
  // The exchange returns the old value, so the first call passes and later ones stop here. A
  // skeleton that hits three monsters shows three effects but one blow, with the first monster's
  // damage. Without strikesOnce the flag isn't touched, and the blow is repeated for each entry
  // shown.
  if (_kind.strikesOnce && std::exchange(_hasStruck, true)) return;
  othersSide().animateBlow({.user = use.exercise.owneruuid,
                            .target = entry.uuid,
                            .damage = entry.value,
                            .skill = use.skl.m_skillID,
                            .showsWeapon = _kind.showsWeapon});
}

// Called once behind all entries, so the cost is read after the hits. A missing TK_Mp entry counts
// as 0, and nothing is told of a cost of 0.
void FamiliarUse::payMp() {
  const int32 mp = _kind.isFree ? 0 : use.valueOf(TK_Mp, 0);
  if (!isOwn || mp <= 0 || !people().player) return;
  use.tellNow(getRString("familiar_skill_mp_cost", people().player->getName(), mp));
  if (auto* battle = debugDraw().recorder())
    battle->ConsumeMP(customer().loginAvatarUuid, mp, use.exercise.skillid);
}

// Puts the level's sound and effect into the use first, since showing and playing take them from
// there. Then it walks the entries in the server's order: monsters are struck, players helped,
// other kinds handed to heal. Cost and sound come last, once a use.
void familiarSkill::operator()(Use& use) const {
  FamiliarUse deed(use, *this);
  // Ends before anything is told, shown, heard or paid for.
  if (!deed.row && needsLevel) return;
  if (deed.row) {
    // Without a row, both keep what the use brought along.
    use.skl.m_SEID = deed.row->sound;
    use.skl.m_effectID = deed.row->effect;
  }
  use.skl.m_Type3 = EFFECT_AT_TARGET;
  for (const auto& entry : use.targets()) {
    const bool isHelp = entry.kind == TK_Player && help;
    // Rests on the numbering of TargetKind: kinds above TK_Monster go to heal, which picks those
    // it knows. Most of them then end at the next line, as relations are sought for monsters and
    // helped players alone.
    if (entry.kind > TK_Monster && heal) heal(deed, entry);
    if (entry.kind != TK_Monster && !isHelp) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    // Past the filter above, what isn't help is a monster. Help for somebody outside these two
    // relations gets no words or numbers, but show() below still runs for it.
    if (!isHelp)
      deed.strike(target, entry);
    else if (target.is({PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER}))
      help(deed, target, entry);
    deed.show(target.user, target.target, entry);
  }
  deed.payMp();
  use.play(0);
}

// ---- How they help

void healAsBoneKnight(FamiliarUse& deed, const Relation& healed, const SkillTarget& entry) {
  // Help that reaches the player as PTMEMBER_TO_PLAYER ends here, without a line or number; its
  // effect is still shown by the caller. What follows speaks for each healed member, not once a
  // use.
  if (healed.type != PTMEMBER_TO_PTMEMBER) return;
  if (deed.isOwn) deed.announce(deed.name());
  deed.showHelp(healed, entry.value);
}

/// Its line names the familiar, not whom it heals.
void healAsKnightColon(FamiliarUse& deed, const Relation& healed, const SkillTarget& entry) {
  if (healed.type != PTMEMBER_TO_PTMEMBER) return;
  // Both lines stand once a use, so with three healed the log has the first one's amount, while
  // showHelp puts a number at all three.
  if (deed.isOwn && deed.use.isNews()) {
    deed.announce(deed.name());
    deed.use.tellNow(LogHeal(deed.name(), entry.value));
  }
  deed.showHelp(healed, entry.value);
}

// The familiar's words come once, then a line with name and amount for each one healed.
void healAsFalfe(FamiliarUse& deed, const Relation& healed, const SkillTarget& entry) {
  deed.announceOnce();
  if (deed.isOwn) deed.use.tellNow(LogHeal(healed.target->getName(), entry.value));
  deed.showHelp(healed, entry.value);
}

/// Somebody else's is told of by its summoner's name.
void cheerAsKettsey(FamiliarUse& deed, const Relation&, const SkillTarget&) {
  // Cheering is told once a use, however many it reaches. It shows no amounts; those come with the
  // entries that healByKettsey reads.
  if (!deed.use.isNews()) return;
  deed.announce(deed.isOwn ? deed.name() : deed.summonerName());
  if (deed.isOwn && deed.level == 2) deed.use.tellNow(getRString("summon_kettsey_cheer_log"));
  if (deed.isOwn && deed.level == 3) deed.use.tellNow(getRString("summon_kettsey_capricious_log"));
}

// An effect's id, the same as in the third level of Falfe's row.
constexpr int32 kHeals = 5002;

/// Around the familiar. From then on all of the use looks like a heal.
void spreadHeal(FamiliarUse& deed, const SkillTarget& entry) {
  auto& use = deed.use;
  // Set ahead of the checks: an entry that names nobody around, or heals nothing, still changes
  // the effect of those behind it.
  use.skl.m_effectID = kHeals;
  const auto healed = people().character(entry.uuid);
  if (!healed || entry.value <= 0) return;
  showRecovery(healed, entry.value, Use::isPlayers(entry) ? DRAWRANGE_Player : DRAWRANGE_Party);
  use.countRecovery(entry.value);
  deed.announceOnce();
  if (deed.isOwn) use.tellNow(LogHeal(healed->getName(), entry.value));
  deed.show(use.user, healed, entry);
}

// A TK_SkillExpansion entry is a heal that spreads, and goes its own way. Of TK_HealHp, other
// people's familiars matter only where they heal the player; the player's own familiar matters
// whomever it heals.
void healByFalfe(FamiliarUse& deed, const SkillTarget& entry) {
  if (entry.kind == TK_SkillExpansion) return spreadHeal(deed, entry);
  const auto healed = people().character(entry.uuid);
  const bool isPlayer = Use::isPlayers(entry);
  if (entry.kind != TK_HealHp || entry.value <= 0 || !healed || (!isPlayer && !deed.isOwn)) return;
  auto& use = deed.use;
  showRecovery(healed, entry.value);
  // Here the player is both the one healed and the one who summoned.
  const bool isSummoner = isPlayer && deed.summoner == entry.uuid;
  if (isSummoner || deed.isOwn) use.countRecovery(entry.value);
  // The summoner reads of the heal at once, and a player healed by somebody else's familiar reads
  // whose it was. When the own familiar heals another member, there is a number and a count, but
  // no line.
  if (isSummoner)
    use.tellNow(LogHeal(healed->getName(), entry.value));
  else if (!deed.isOwn)
    use.tell(getRString("skill_log_heal", deed.summonerName(), healed->getName(), entry.value));
  // Given as a look, the heal's effect holds for this entry alone, and the skill's own effect
  // stays in the use, unlike in spreadHeal.
  deed.show(use.user, healed, entry, {.effect = kHeals});
}

void healByKettsey(FamiliarUse& deed, const SkillTarget& entry) {
  const bool isMp = entry.kind == TK_HealMp;
  const auto healed = people().character(entry.uuid);
  if ((!isMp && entry.kind != TK_HealHp) || entry.value <= 0 || !healed) return;
  auto& use = deed.use;
  // Restored MP alone doesn't bring up the familiar's words.
  if (!isMp) deed.announceOnce();
  const bool isPlayer = Use::isPlayers(entry);
  showRecovery(healed, entry.value, isPlayer ? DRAWRANGE_Player : DRAWRANGE_Party,
               isMp ? COLOR_MPRECOVER : COLOR_HPRECOVER);
  use.countRecovery(entry.value);
  // The log tells of what the player got; others have just the number, in the party's range.
  if (isPlayer)
    use.tellNow(getRString(isMp ? "format_skill_heal_mp"_text : "format_skill_heal_hp"_text,
                           healed->getName(), entry.value));
  deed.show(use.user, healed, entry);
}

// A level reads as words, sound, effect: the skeleton at level 2 plays sound 15 and shows effect
// 7009. FamiliarUse refers to these rows, which live as long as the program.
const auto familiars = presents({
    {SKILL_SUMMON_SKELETON_SKILL,
     familiarSkill{.name = "summon_skeleton_name"_text,
                   .levels = {{{"summon_skeleton_skill_lv1"_text, 102, 5},
                               {"summon_skeleton_skill_lv2"_text, 15, 7009},
                               {"summon_skeleton_skill_lv3"_text, 13, 7003}}},
                   .strikesOnce = true,
                   .isFree = true}},
    {SKILL_SUMMON_BONE_KNIGHT_SKILL,
     familiarSkill{.name = "summon_bone_knight_name"_text,
                   .levels = {{{"summon_bone_knight_skill_lv1"_text, 31, 7007},
                               {"summon_bone_knight_skill_lv2"_text, 15, 7036},
                               {"summon_bone_knight_skill_lv3"_text, 13, 7008}}},
                   .at = Spot::Target,
                   .showsWeapon = true,
                   .isFree = true,
                   .help = healAsBoneKnight}},
    {SKILL_SUMMON_PHANTOM_SKILL,
     familiarSkill{.name = "summon_phantom_name"_text,
                   .levels = {{{"summon_phantom_skill_lv1"_text, 36, 3002},
                               {"summon_phantom_skill_lv2"_text, 38, 2002},
                               {"summon_phantom_skill_lv3"_text, 32, 2001}}},
                   .isFree = true}},
    {SKILL_SUMMON_BABY_WOLF_SKILL,
     familiarSkill{.name = "summon_baby_wolf_name"_text,
                   .levels = {{{"summon_baby_wolf_skill_lv1"_text, 12, 7002},
                               {"summon_baby_wolf_skill_lv2"_text, 71, 6},
                               {"summon_baby_wolf_skill_lv3"_text, 32, 2001},
                               {"summon_baby_wolf_skill_lv4"_text, 38, 2002}}},
                   .strikesOnce = true}},
    {SKILL_SUMMON_KNIGHT_COLON_SKILL,
     familiarSkill{.name = "summon_knight_colon_name"_text,
                   .levels = {{{"summon_knight_colon_skill_lv1"_text, 13, 5},
                               {"summon_knight_colon_skill_lv2"_text, 31, 7012},
                               {"summon_knight_colon_skill_lv3"_text, 40, 5001},
                               {"summon_knight_colon_skill_lv4"_text, 36, 7375}}},
                   .help = healAsKnightColon}},
    {SKILL_SUMMON_FALFE_SKILL,
     familiarSkill{.name = "summon_falfe_name"_text,
                   .levels = {{{"summon_falfe_skill_lv1"_text, 34, 3001},
                               {"summon_falfe_skill_lv2"_text, 40, 5001},
                               {"summon_falfe_skill_lv3"_text, 40, 5002},
                               {"summon_falfe_skill_lv4"_text, 40, 3003}}},
                   .needsLevel = false,
                   .help = healAsFalfe,
                   .heal = healByFalfe}},
    {SKILL_SUMMON_KETTSEY_SKILL,
     familiarSkill{.name = "summon_kettsey_name"_text,
                   .levels = {{{"summon_kettsey_skill_lv1"_text, 13, 6003},
                               {"summon_kettsey_skill_lv2"_text, 13, 7029},
                               {"summon_kettsey_skill_lv3"_text, 13, 7003},
                               {"summon_kettsey_skill_lv4"_text, 13, 6003}}},
                   .needsLevel = false,
                   .help = cheerAsKettsey,
                   .heal = healByKettsey}},
});

}  // namespace
}  // namespace morva
