/*
 * Takes in each skill use and leads it to what is seen, heard and read of it. addSkillExercise
 * hands the use to show, which finds out whose it is and sends it one of three ways: to the item
 * skills, to showState for uses that only change counters, or on to a presenter. On the last way
 * the received skill number may first be replaced, then the skill's data is loaded by the new
 * number, and only then is the presenter looked up, so these steps must keep their order.
 * isDrawSkillEffect answers from the player's options whether effects are drawn, and the answer
 * travels along in the Use.
 */
#include "skills/presentation/dispatch.h"

#include <algorithm>

#include "bridge/options.h"
#include "characters/vicinage.h"
#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "presentation/effects/effect_manager.h"
#include "skills/others_side.h"
#include "skills/presentation/one_by_one.h"
#include "skills/rules/book.h"
#include "skills/rules/rule.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "world/people.h"
#include "world/uuid_type.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;
auto& script() { return customer().part<ScriptState>(); }

// ---- Uses that only tell of a counter

/// The last entry of the kind about the player counts.
struct Counter {
  // An entry must match both. TK_SkillExpansion serves several skills, and SKILL_STAR_ARTS has
  // three rows that differ only in their kind and gauge.
  int32 skill, kind;
  Gauge gauge;
  const char* endLine = nullptr;  // death ends it, which the value -100 tells
};
constexpr Counter kCounters[] = {
    {SKILL_JUDGEMENT, TK_Judgement, Gauge::Judgement, "judgement_on_dead_message"_text},
    {SKILL_SOUL_POWER, TK_SoulPower, Gauge::SoulPower},
    {SKILL_ASURA_REALM, TK_AsuraRealm, Gauge::AsuraRealm, "asura_realm_on_dead_message"_text},
    {SKILL_BESTIE_TRIEB, TK_BestieTrieb, Gauge::BestieTrieb},
    {SKILL_KNIGHT_WILL, TK_KnightWill, Gauge::KnightWill},
    {SKILL_COMBINATION, TK_Combo, Gauge::Combo},
    {SKILL_SACRIFICE, TK_Sacrifice, Gauge::Sacrifice},
    {SKILL_STAR_ARTS, TK_StarArts, Gauge::StarArtsGauge},
    {SKILL_STAR_ARTS, TK_StarArtsStock, Gauge::StarArtsStock},
    {SKILL_STAR_ARTS, TK_StarArtsComboSkillID, Gauge::StarArtsComboID},
    {SKILL_TACTICS_COMMAND, TK_TacticsCommand, Gauge::TacticsCommand},
    {SKILL_KUJIBUNSHIN, TK_SkillExpansion, Gauge::KujibunshinCount},
    {SKILL_MONEY_ART, TK_SkillExpansion, Gauge::MoneyArtCount},
    {SKILL_RATIONALE_OF_ELEMENT, TK_SkillExpansion, Gauge::RationaleOfElement},
    {SKILL_NECROMANCE, TK_Necromance, Gauge::Necromance},
    {SKILL_LEADERSHIP, TK_Leadership, Gauge::Leadership},
};

/// What lies on the ground strikes again.
void showRain(Use use) {
  if (use.targets().empty()) return;
  const auto& entry = use.targets()[0];
  const int32 owner = use.exercise.owneruuid;
  use.user = people().neighbour(owner);  // the player's own hurts by a message of its own
  const auto monster = people().monster(entry.uuid);
  if (!use.user || !monster) return;
  // Has to be set before showEffect, which draws by use.skl. Other skills keep the effect from
  // their own data.
  if (use.skl.m_skillID == SKILL_CURSE_RAIN) use.skl.m_effectID = 17356;
  use.showEffect(use.user, monster, owner);
  use.play(0);
  stage().number({.at = monster->m_position,
                  .number = entry.value,
                  .color = COLOR_DMG_CRITICAL,
                  .range = rangeOf(false, people().isPartyMember(owner))});
}

// Works in two steps: the loop handles what each entry says for itself, the switch what depends on
// the use as a whole.
void showState(SkillExercise& exercise, bool isDisplay) {
  auto tellError = [](const char* key) { stage().line(MSG_ERROR, getRString(key)); };
  for (const auto& entry : exercise.targetarray) {
    // Stands before the test for the player's entries, so the models of others are added and
    // removed, too. Value 1 adds, every other value removes.
    if (exercise.skillid == SKILL_GOMA_SHADOW_PLAY && entry.kind == TK_GomaShadowPlay) {
      auto effects = EffectManager::Instance();
      if (effects && entry.value == 1) effects->AddGomaModelDrawList(entry.uuid);
      if (effects && entry.value != 1) effects->RemoveGomaModelDrawList(entry.uuid);
    }
    if (!Use::isPlayers(entry)) continue;
    for (const auto& counter : kCounters) {
      if (counter.skill != exercise.skillid || counter.kind != entry.kind) continue;
      // For SKILL_JUDGEMENT a value of -100 tells the line and sets the gauge to 0.
      // SKILL_SOUL_POWER has no such line, so there the same value would go into the gauge as it
      // is.
      const bool died = counter.endLine && entry.value <= -100;
      if (died) stage().line(MSG_BLOG, getRString(counter.endLine));
      SkillManager::setGauge(counter.gauge, died ? 0 : entry.value);
    }
    if (exercise.skillid == SKILL_STOCK_DEADLY_POISON_BLADE && entry.kind == TK_Combo)
      script().mdeadlyPoisonBlade = entry.value;
    if (entry.kind != TK_SkillExpansion) continue;
    if (exercise.skillid == SKILL_RESURRECTION) tellError("not_revive_message"_text);
  }

  switch (exercise.skillid) {
    case SKILL_ONES_DOUBLE: {
      auto clones = std::ranges::find_if(exercise.targetarray, [](const auto& entry) {
        return entry.kind == TK_SkillExpansion && Use::isPlayers(entry);
      });
      // Without an entry about the player's clones the stored number stays untouched.
      if (clones == exercise.targetarray.end()) break;
      // Compares with the old number, so it must come before SetOnesDouble. The message appears
      // only when the last clones go, for example from 2 to 0, and not when there were none.
      if (clones->value == 0 && script().mOnesDouble >= 1)
        tellError("format_skill_bunshin_none"_text);
      script().SetOnesDouble(clones->value);
      break;
    }
    case SKILL_DRAIN:
      if (exercise.targetarray.size() == 1)
        if (const auto monster = people().monster(exercise.targetarray[0].uuid))
          stage().number({.at = monster->m_position,
                          .number = exercise.targetarray[0].value,
                          .range = DRAWRANGE_Player});
      break;
    case SKILL_EREARAIN:
    case SKILL_CURSE_RAIN:
      if (auto skill = Skill::byID(exercise.skillid)) {
        // The user is still null here; showRain looks him up and gives up if there is none.
        Use use(exercise, *skill, nullptr);
        use.isDisplay = isDisplay;
        showRain(std::move(use));
      }
      break;
    default:
      break;
  }
}

// ---- Uses that somebody is seen to make

/// From where the skill strikes is told by another number.
void readDirection(Use& use) {
  // Several received numbers stand for one skill that has a single presenter. SKILL_BACKSTAB_SIDE,
  // for instance, goes on as SKILL_BACKSTAB.
  struct Direction {
    int32 received, skill;
  };
  constexpr Direction kDirections[] = {
      {SKILL_BACKSTAB_SIDE, SKILL_BACKSTAB},     {SKILL_BACKSTAB_BACK, SKILL_BACKSTAB},
      {SKILL_CROSS_FANG_SIDE, SKILL_CROSS_FANG}, {SKILL_CROSS_FANG_BACK, SKILL_CROSS_FANG},
      {SKILL_VENOM_FIST_SIDE, SKILL_VENOM_FIST}, {SKILL_VENOM_FIST_BACK, SKILL_VENOM_FIST},
  };
  auto& exercise = use.exercise;
  const auto* found = std::ranges::find(kDirections, exercise.skillid, &Direction::received);
  if (found == std::end(kDirections)) return;
  // The received number is kept before skillid is overwritten below, since show still needs it to
  // tell a strike from the side from one from the back.
  use.extension[0].differentSkill = found->received;
  if (found->skill == SKILL_BACKSTAB && exercise.targetarray.size() >= 2)
    use.extension[0].set(exercise.targetarray[1]);
  exercise.skillid = found->skill;
}

/// Heals and clones that come along.
void readExtras(Use& use, int32 delay) {
  const auto& entries = use.targets();
  const int32 owner = use.exercise.owneruuid;
  // Three entries fill the extensions 0 to 2 in their order, and the first is then marked as the
  // extra heal. A single entry fills only extension 0; any other count is left alone.
  if (use.exercise.skillid == SKILL_SHICHUKYUUKATSU &&
      (entries.size() == 1 || entries.size() == 3)) {
    for (size_t i = 0; i < entries.size(); ++i) use.extension[i].set(entries[i]);
    if (entries.size() == 3) {
      use.extension[0].differentSkill = SKILL_SHICHUKYUUKATSU_EXTRA_HEAL;
      stage().seeThrough(owner, delay);
    }
  }
  if (use.exercise.skillid == SKILL_KASSATSUJIZAI)
    for (const auto& entry : entries) {
      if (entry.kind != TK_SkillExpansion) continue;
      // The uuid field of this entry holds a number, so it is moved into value. If there are
      // several such entries, the last one stays.
      use.extension[1] = {.isUse = true, .uuid = 0, .value = entry.uuid};
      stage().seeThrough(owner, delay);
    }
}

void animate(const Use& use) {
  const auto& exercise = use.exercise;
  const auto animation = SkillManager::ruleOf(exercise.skillid).animation;
  using enum SkillManager::SkillRule::Animation;
  if (animation == Never) return;
  // Without a monster the animation is still played, except for SKILL_ICHIMOUDAJIN with no entries
  // at all.
  if (animation == UnlessOnMonster &&
      (exercise.has(TK_Monster) ||
       (exercise.targetarray.empty() && exercise.skillid == SKILL_ICHIMOUDAJIN)))
    return;
  // Stays empty when there are no entries or the first is neither a player nor a monster. Level
  // likewise stays 0 for all skills but SKILL_ORIGIN, which carries it in the first value.
  Ref<Object3D> at;
  int32 level = 0;
  if (!exercise.targetarray.empty()) {
    const auto& first = exercise.targetarray[0];
    if (first.kind == TK_Player) at = people().character(first.uuid);
    if (first.kind == TK_Monster) at = people().monster(first.uuid);
    if (exercise.skillid == SKILL_ORIGIN) level = first.value;
  }
  othersSide().animateSkill(exercise.owneruuid, exercise.skillid, level, at);
}

/// Somebody comes back to life: it looks like a heal.
void showRevival(Use& use) {
  const auto heal = Skill::byID(SKILL_HEAL);
  if (!heal) return;
  // From here on effect and sound are those of the heal. The first target can be read below
  // because show calls this only when there is one.
  use.skl = *heal;
  use.showEffect(use.user, use.user, use.plFlg ? use.exercise.owneruuid : use.targets()[0].uuid);
  use.play(use.effectDelay);
}

bool showsAtOnce(int32 skillID) {
  return skillID == SKILL_PILLAR_BLADE || skillID == SKILL_HEAD_CRASH || skillID == SKILL_RICHTER ||
         skillID == SKILL_LION_ROARING;
}

// A uuid of no known type counts as a stranger's, too.
bool isOther(int32 uuid) {
  using namespace NativeConnection;
  const auto who = GetUUIDType(uuid);
  return who == UUID_TYPE_NONE || who == UUID_TYPE_PLAYER_OTHER || who == UUID_TYPE_SUMMON_OTHER;
}

void show(SkillExercise& exercise) {
  const int32 owner = exercise.owneruuid;
  const bool isMine = owner == customer().loginAvatarUuid;
  const bool isDisplay = SkillManager::isDrawSkillEffect(exercise);
  // Leaves the answer with the keeper as well, for code that has no Use at hand.
  if (auto keeper = SkillManager::Keeper::Instance()) keeper->m_isdisplay = isDisplay;

  // Strangers' uses end here, before their entries are read at all.
  if (othersSide().showsPartyOnly() && !isMine && isOther(owner)) return;

  Use use(exercise);
  use.isDisplay = isDisplay;
  use.plFlg = isMine;
  use.ptFlg = !isMine && people().isPartyMember(owner);
  // Item skills are told by their number alone, whatever ownerkind says, so this test must come
  // before those on ownerkind.
  if (exercise.skillid >= SKILL_ITEM_MIN) {
    use.user = people().character(owner);
    if (use.user) showItemSkill(use);
    return;
  }
  if (exercise.ownerkind == TK_SkillExpansion) return showState(exercise, isDisplay);

  // A player's use waits 700 before its effect, a monster's does not wait. A monster's use also
  // belongs to neither the player nor the party, so both flags are cleared.
  int32 delay = 700;
  if (exercise.ownerkind == TK_Monster) {
    use.user = people().monster(owner);
    use.plFlg = use.ptFlg = false;
    delay = 0;
  } else if (exercise.ownerkind == TK_Player) {
    use.user = people().character(owner);
  }
  if (!use.user) return;

  const bool revives = exercise.skillid == SKILL_RESURRECTION && !exercise.targetarray.empty() &&
                       exercise.targetarray[0].kind == TK_SkillRevive;
  // Only other players are animated from here. It happens before readDirection, so the animation
  // rule is looked up by the number that was received.
  if (exercise.ownerkind == TK_Player && !isMine) {
    if (exercise.skillid == SKILL_ORIGIN && exercise.targetarray.empty()) return;
    if (!revives) animate(use);
  }
  const bool isAtOnce = showsAtOnce(exercise.skillid);
  readDirection(use);
  readExtras(use, delay);

  auto row = FindSkillData(exercise.skillid);  // what it costs the player is nobody's concern here
  if (!row) return;
  use.skl = Skill(std::move(row));
  constexpr int32 kImmediateEffect = 7003;
  // Zero for the skills of showsAtOnce and for those whose data names effect 7003. The rest keep
  // 700 or 0, depending on who used them.
  use.effectDelay = isAtOnce || use.skl.m_effectID == kImmediateEffect ? 0 : delay;
  // True also for a plain SKILL_BACKSTAB that readDirection did not touch, so only a strike from
  // the back keeps the effect and sound of the skill's data.
  if (exercise.skillid == SKILL_BACKSTAB &&
      use.extension[0].differentSkill != SKILL_BACKSTAB_BACK) {
    use.skl.m_SEID = 31;
    use.skl.m_effectID = 5;
    use.skl.m_effectType = 3;
  }
  if (revives) return showRevival(use);

  const auto* presenter = presenterOf(exercise.skillid);
  // With no targets this skill passes its own presenter by and is shown as a plain aimed use, just
  // like a skill without a presenter.
  const bool isForTargets = exercise.skillid == SKILL_TWILIGHTRAID;
  if (presenter && !(isForTargets && exercise.targetarray.empty()))
    (*presenter)(use);
  else
    aimed{}(use);
}

}  // namespace

namespace SkillManager {

// The exercise is taken by value, because showing it may change its skillid. The number is saved
// first, so the log names the skill as it was received, and an exception ends this one use without
// reaching the caller.
void addSkillExercise(SkillExercise exercise) {
  const int32 skill = exercise.skillid;
  try {
    show(exercise);
  } catch (...) {
    logException(std::current_exception(), fmt::format("skl = {}", skill));
  }
}

bool isDrawSkillEffect(const SkillExercise& exercise) {
  if (featureConfig().isUseAcquaintanceOnlySkillEffect == 0) return true;
  // The values are bits that add up: 5 hides strangers and the player's own item skills, but still
  // shows acquaintances.
  enum Hidden { STRANGERS = 1, ACQUAINTANCES = 2, OWN_ITEMS = 4, ALL = 7 };
  const int32 hidden = options().SkillEffectDisp;
  const int32 owner = exercise.owneruuid;
  const bool isMine = owner == customer().loginAvatarUuid;
  if (isMine) return !(hidden & OWN_ITEMS && exercise.skillid >= SKILL_ITEM_MIN);
  if ((hidden & ALL) == ALL) return false;
  if (hidden & (STRANGERS | ACQUAINTANCES)) {
    // A familiar's uuid carries the flag, so familiars count as known whoever their owner is. With
    // hidden at 1 a familiar's effects pass this test and a stranger's do not.
    const bool isKnown = othersSide().isAcquaintance(owner) || owner & Vicinage::FAMILIAR_FLAG;
    if (hidden & (isKnown ? ACQUAINTANCES : STRANGERS)) return false;
  }
  // Somebody who is not among the neighbours is drawn; a neighbour is drawn unless he is hidden.
  return !people().neighbour(owner) || !othersSide().isHidden(owner);
}

}  // namespace SkillManager
}  // namespace morva
