/*
 * Gives the presenters of skills their common tools and keeps the table that finds a presenter by
 * skill id. A use wraps one packet: its entries are searched by kind, each is turned into a
 * relation between user and target, and that relation decides the words, the range of the numbers
 * and what is counted. Lines gathered from judgement and spell burst entries wait until they are
 * told ahead of the use. The table is filled by presents while statics are initialised, so it must
 * be ready before main.
 */
#include "skills/presentation/use.h"

#include <algorithm>
#include <numeric>

#include "engine/base/random.h"
#include "engine/base/refuse_to_start.h"
#include "foundation/localized_text.h"
#include "foundation/uuid_table.h"
#include "presentation/developer/debug_draw.h"
#include "skills/rules/casting.h"
#include "state/customer.h"
#include "world/people.h"

namespace morva {
namespace {

/// They register themselves before main begins, and stay for the process.
UuidTable<Presenter>& presenters() {
  // A static inside the function is built at the first call, so presents can register from any
  // source file, whatever order their statics are initialised in.
  static UuidTable<Presenter> all;
  return all;
}

}  // namespace

SkillUser::SkillUser(int32 uuid) : _who(people().character(uuid)), _camp(campOf(uuid)) {}

/// The player's own familiar counts as a member of the party.
SkillUser::Camp SkillUser::campOf(int32 uuid) {
  // The player is tested first, and familiars are judged by their owner, so a party member's
  // familiar is in the party too.
  const People& all = people();
  if (uuid == customer().loginAvatarUuid) return Camp::Player;
  const int32 owner = all.owner(uuid);
  return owner == customer().loginAvatarUuid || all.isPartyMember(owner) ? Camp::Party
                                                                         : Camp::Other;
}

Relation SkillUser::to(int32 target, int32 kind, bool heals) const {
  Relation relation{.user = _who};
  if (kind == TargetKind::TK_Monster) {
    relation.target = people().monster(target);
    if (!relation.target) return relation;
    constexpr NumberRange kRanges[] = {DRAWRANGE_Player, DRAWRANGE_Party, DRAWRANGE_Other};
    // Indexed by camp, so the ranges must keep the order of Camp: player, party, other.
    relation.range = kRanges[int(_camp)];
    if (_who) relation.type = Relation::Type(Relation::PLAYER_TO_MONSTER + int(_camp));
  } else if (kind == TargetKind::TK_Player) {
    relation.target = people().character(target);
    const Camp camp = campOf(target);
    // A heal on a party member is drawn in the player's range if the player gave it or if the
    // target is the player's own familiar.
    const bool isMine =
        _camp == Camp::Player || people().owner(target) == customer().loginAvatarUuid;
    if (camp == Camp::Player)
      relation.range = DRAWRANGE_Player;
    else if (camp == Camp::Party)
      relation.range = heals && isMine ? DRAWRANGE_Player : DRAWRANGE_Party;
    else
      relation.range = heals && _camp == Camp::Player ? DRAWRANGE_Player : DRAWRANGE_Other;
    // Three types for each camp of the user, in the order of the target's camp. A party member (1)
    // on a stranger (2) gives 3 * 1 + 2 = 5 past PLAYER_TO_PLAYER, which is PTMEMBER_TO_OTHER. If
    // either character is missing, the type keeps its default.
    if (_who && relation.target)
      relation.type = Relation::Type(Relation::PLAYER_TO_PLAYER + 3 * int(_camp) + int(camp));
  }
  return relation;
}

void Use::AddSkillArray() {
  if (exercise.targetarray.empty())
    exercise.addTarget(TargetKind::TK_Player, exercise.owneruuid, 0);
}

void Use::admitMonster() {
  if (exercise.ownerkind != TargetKind::TK_Monster) return;
  _user.emplace(user);
  // A monster's packet without targets gets the monster itself, with value 0.
  if (targets().empty()) exercise.addTarget(TargetKind::TK_Monster, exercise.owneruuid, 0);
}

bool Use::isPlayers(const SkillTarget& entry) { return entry.uuid == customer().loginAvatarUuid; }

bool Use::isAboutPlayer() const { return plFlg || std::ranges::any_of(targets(), isPlayers); }

bool Use::hasForPlayer(int32 kind) const { return isMarked(customer().loginAvatarUuid, kind); }

bool Use::isMarked(int32 uuid, int32 kind) const {
  return std::ranges::any_of(
      targets(), [=](const auto& entry) { return entry.kind == kind && entry.uuid == uuid; });
}

// The pointer leads into the packet's entries, so it mustn't be kept across a call that adds one.
const SkillTarget* Use::first(int32 kind) const {
  const auto found = std::ranges::find(targets(), kind, &SkillTarget::kind);
  return found == targets().end() ? nullptr : &*found;
}

const SkillTarget* Use::last(int32 kind) const {
  const SkillTarget* found = nullptr;
  for (const auto& entry : targets())
    if (entry.kind == kind) found = &entry;
  return found;
}

// The last entry of the kind wins: values 3 and then 7 give 7.
int32 Use::valueOf(int32 kind, int32 otherwise) const {
  const auto* found = last(kind);
  return found ? found->value : otherwise;
}

Vector3 Use::placeOf(int32 kind) const { return unpackPlace(valueOf(kind, 0)); }

std::string_view Use::name() const {
  return otherName ? findRString(otherName) : std::string_view(skl.m_skillName());
}

void Use::tellDamage(const Relation& hit, const SkillTarget& entry, Marks marks) {
  const auto target = hit.target->getName();
  if (hit.type == Relation::PTMEMBER_TO_MONSTER)
    tell(LogDamageFrom(hit.user->getName(), target, entry.value, marks));
  if (hit.type != Relation::PLAYER_TO_MONSTER) return;
  // The extra damage is part of the entry's value and is split off here. With 120 and an extra of
  // 20, the lines and the counts are 100 for the skill and 20 for SKILL_PHANTOM_FLAME, which add
  // up to the whole again.
  const int32 own = entry.value - extraDamage;
  tell(LogDamageTo(target, own, marks));
  count(entry.uuid, own, marks.isCritical);
  if (extraDamage <= 0) return;
  tell(getRString("format_skill_phantom_flame_damage", extraDamage));
  count(entry.uuid, extraDamage, false, SKILL_PHANTOM_FLAME);
}

bool Use::announce(const Relation& by) {
  if (!isNews()) return false;
  if (by.is({Relation::PLAYER_TO_PLAYER, Relation::PLAYER_TO_MONSTER})) {
    // Gathered lines go first, so that a judgement or spell burst is read before the skill it
    // belongs to.
    tellCollected();
    tellUse();
  } else {
    tellPartyUse(by);
  }
  return true;
}

void Use::line(std::string_view text, int32 delay) {
  if (heldBack)
    stage().lineAfter(MSG_BLOG, std::string(text), heldBack);
  else
    stage().line(MSG_BLOG, text, delay);
}

void Use::collect(const SkillTarget& entry) {
  const bool isJudged = entry.kind == TargetKind::TK_Judgement;
  if ((!isJudged && entry.kind != TargetKind::TK_SpellBurst) || !isPlayers(entry)) return;
  _collected.push_back(isJudged ? getRString("judgement_power_up_skill")
                                : LogSkillUse(getRString("skill_spellburst")));
}

// Without empties the lines are kept and can be told again.
void Use::tellCollected(bool empties) {
  for (const auto& line : _collected) tellNow(line);
  if (empties) _collected.clear();
}

// Keeps the answer for the last skill id asked about and asks again when the id changes.
bool Use::waits() const {
  if (_waits.first != skl.m_skillID)
    _waits = {skl.m_skillID, SkillManager::checkCastEffectUse(skl.m_skillID)};
  return _waits.second;
}

// Whatever the look leaves unset falls back on the skill's own effect id and the use's
// effectDelay.
void Use::showEffect(EffectSpot from, EffectSpot to, int32 target, const SkillLook& look) {
  if (!isDisplay) return;
  stage().skillEffect({.skill = skl.m_skillID,
                       .level = skl.m_skillLv,
                       .id = look.effect.value_or(skl.m_effectID),
                       .place = skl.m_Type3,
                       .turn = skl.m_effectType,
                       .invoking = skl.m_Type1,
                       .waits = look.keepsTime || waits(),
                       .from = from,
                       .to = to,
                       .user = look.follow,
                       .target = target,
                       .delay = look.delay.value_or(float(effectDelay)),
                       .life = look.life,
                       .scale = look.scale,
                       .rotation = look.rotation,
                       .owner = look.owner});
}

void Use::showFreeEffect(EffectSpot at, float scale) {
  if (!isDisplay) return;
  stage().effect({.id = skl.m_effectID,
                  .from = at,
                  .to = at,
                  .place = skl.m_Type3,
                  .turn = skl.m_effectType,
                  .scale = scale,
                  .kind = EFFECT_TYPE_FLAG_SKILL});
}

void Use::showDamage(const Relation& hit, int32 value, Marks marks, int32 delay, bool shakes) {
  stage().damage({.at = hit.target->m_position,
                  .number = value,
                  .delay = delay,
                  .range = hit.range,
                  .isCritical = marks.isCritical,
                  .isCleanHit = marks.isCleanHit,
                  .shakes = shakes});
}

void Use::showHeal(const Relation& healed, int32 value, NumberRange range, uint32 color) {
  stage().number({.at = healed.target->m_position,
                  .number = value,
                  .color = color,
                  .delay = effectDelay,
                  .range = range});
}

// Without a recorder nothing is counted. A skill of 0 stands for the packet's own.
void Use::count(int32 uuid, int32 value, bool isCritical, int32 skill) {
  if (auto* battle = debugDraw().recorder())
    battle->AddDamage({uuid, SKILL_DAMAGE, skill ? skill : exercise.skillid, value, isCritical});
}
void Use::countRecovery(int32 value) {
  if (auto* battle = debugDraw().recorder())
    battle->AddRecovery(SKILL_RECOVERY, exercise.skillid, value);
}

std::vector<int32> CalcMultipleDamage(int32 hits, int32 damage) {
  constexpr int32 kMost = 100;  // the count comes from outside
  std::vector<int32> values(size_t(std::clamp(hits, 1, kMost)));
  if (damage <= 0) return values;
  const auto count = int32(values.size());
  // Capped at an even share, so the random parts can't add up to more than the damage. For 100 in
  // 3 hits the spread is min(33, 2) = 2; parts of 1, 0 and 1 leave 98, which adds 32 to each and
  // the remainder 2 to the first: 35, 32, 33. For 2 in 5 hits the spread is 0 and the first hit
  // takes both.
  const int32 spread = std::min(damage / count, damage < 50 ? 3 : damage / 50);
  for (auto& value : values) value = randomBetween(0, spread);
  const int32 rest = damage - std::accumulate(values.begin(), values.end(), 0);
  for (auto& value : values) value += rest / count;
  values[0] += rest % count;
  return values;
}

bool presents(std::initializer_list<std::pair<int32, Presenter>> more) {
  for (const auto& [skill, presenter] : more) {
    // A skill that already has a presenter stops the start, instead of letting the order of
    // initialisation choose between the two.
    if (presenterOf(skill)) refuseToStart("two presenters show skill {}", skill);
    presenters().set(skill, presenter);
  }
  return true;
}

// Null when no presenter is registered for the skill.
const Presenter* presenterOf(int32 skillID) { return presenters().find(skillID); }

}  // namespace morva
