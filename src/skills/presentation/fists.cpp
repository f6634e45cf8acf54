// Skills of those who fight with fists, claws and rage.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"
#include "skills/presentation/pop_up.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// Tells and shows what skills of the fist do: log lines, damage numbers, effects and sounds. The
// table at the end ties each skill id to a function here or to a family object set by its fields.
// Most functions walk the entries of the Use once, relate each to its user and target, and let the
// type of that relation decide who reads a line. SlashNail and TyrantEdge look up the monster
// themselves and go by plFlg and ptFlg. Where a Showing plays the last sound, end() must follow
// the loop.
Vector3 againstUser(const Relation& hit) { return {0, hit.user->m_rotation.y + 180, 0}; }

// The entry in which the player is their own target names the skill. Of the hits on monsters, only
// those of party members get a line and a number here.
void NightGesh(Use& use) {
  Showing showing(use, {}, Heard::FirstAtOnce);
  for (const auto& entry : use.targets()) {
    // This leans on the order of the enum: kinds that come after TK_Monster carry no target to
    // show.
    if (entry.kind > TK_Monster) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    if (target.type == PLAYER_TO_PLAYER) use.tellUse();
    if (target.is({PTMEMBER_TO_PTMEMBER, PTMEMBER_TO_MONSTER})) use.tellPartyUse(target);
    if (target.type == PTMEMBER_TO_MONSTER) {
      use.tell(LogDamageFrom(target.user->getName(), target.target->getName(), entry.value));
      stage().number({.at = target.target->m_position,
                      .number = entry.value,
                      .delay = use.effectDelay,
                      .range = DRAWRANGE_Party});
    }
    // The target stands in for the user as well, so the effect starts and ends at the monster.
    // Showing has no effects of its own here.
    if (entry.kind == TK_Monster) use.showEffect(target.target, target.target, entry.uuid);
    showing.at(target, entry.uuid);
  }
}

// Lines and numbers come per entry, but sound and effect wait until the loop is over, so that many
// targets don't repeat them.
void IchimouDajin(Use& use) {
  bool sounds = false, hits = false;
  Ref<Object3D> user;
  for (const auto& entry : use.targets()) {
    if (entry.kind > TK_Monster) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    // Kept for the effects after the loop. It is set before hits can become true, so whenever they
    // are shown there was a related entry to take the user from.
    user = target.user;
    if (target.type == PLAYER_TO_PLAYER && use.isNews()) use.tellUse();
    if (target.type == PTMEMBER_TO_PTMEMBER) use.tellPartyUse(target);
    if (target.type == PLAYER_TO_MONSTER) {
      if (use.isNews()) use.tellNow(LogSkillUse(use.skl.m_skillName()));
      use.tell(LogDamageTo(target.target->getName(), entry.value));
      stage().number(
          {.at = target.target->m_position, .number = entry.value, .range = DRAWRANGE_Player});
      use.count(entry.uuid, entry.value);
    }
    sounds |= target.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PTMEMBER, OTHER_TO_OTHER});
    hits |= entry.kind == TK_Monster;
  }
  if (sounds) use.play(0);
  if (hits)
    for (float scale : {1.f, .5f}) use.showFreeEffect(user, scale);
}

// Only the first entry counts. If its monster isn't found, nothing is told, counted, shown or
// heard.
void SlashNail(Use& use) {
  if (use.targets().empty()) return;
  const auto& entry = use.targets()[0];
  const auto monster = people().monster(entry.uuid);
  if (!monster) return;
  const Marks marks{.isCleanHit = use.exercise.has(TK_CleanHit)};
  // Built by hand and without a type, which is why the branches below ask plFlg and ptFlg instead.
  const Relation hit{.user = use.user, .target = monster, .range = use.range()};
  if (use.plFlg) {
    use.tell(LogExclamation(use.skl.m_skillName()));
    use.tell(LogDamageTo(monster->getName(), entry.value, marks));
    use.count(entry.uuid, entry.value);
  } else if (use.ptFlg) {
    use.tellPartyUse(hit);
    use.tell(LogDamageFrom(use.user->getName(), monster->getName(), entry.value, marks));
  }
  use.showDamage(hit, entry.value, marks);
  use.showEffect(use.user, monster, entry.uuid);
  use.play(use.effectDelay);
}

// The name is told ahead of the loop, so it appears once, even for a use without targets.
void TyrantEdge(Use& use) {
  const Marks marks{.isCleanHit = use.exercise.has(TK_CleanHit)};
  if (use.plFlg) use.tell(LogExclamation(use.skl.m_skillName()));
  if (use.ptFlg) use.tell(LogSkillTargetUse(use.user->getName(), use.skl.m_skillName()));
  for (const auto& entry : use.targets()) {
    if (use.plFlg && entry.kind == TK_SkillExpansion) {
      // For the player, such an entry is no hit: its uuid goes to ScriptState. It must be handled
      // before the next check, which drops whatever isn't a monster.
      customer().part<ScriptState>().SetOnesDouble(entry.uuid);
      use.tellError(getRString("tyrant_edge_bunshin"));
      continue;
    }
    if (use.plFlg && entry.kind != TK_Monster) continue;
    const auto monster = people().monster(entry.uuid);
    // This leaves the whole function, not just the entry: what stands behind it in the list is
    // neither told nor shown.
    if (!monster) return;
    if (use.plFlg) {
      use.tell(LogDamageTo(monster->getName(), entry.value, marks));
      use.count(entry.uuid, entry.value);
    } else if (use.ptFlg) {
      use.tell(LogDamageFrom(use.user->getName(), monster->getName(), entry.value, marks));
    }
    use.showDamage({.target = monster, .range = use.range()}, entry.value, marks);
    // Each effect carries the uuid of the first entry, whichever monster it is shown at.
    use.showEffect(use.user, monster, use.targets()[0].uuid);
    use.play(use.effectDelay);
  }
}

// Runs as the first step of the announcement. With a value of 3 the gauge becomes 3 in silence;
// with 0 the line about the end comes first, then the gauge is set to 0.
void readAshuraAura(Use& use) {
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_SkillExpansion || !Use::isPlayers(entry)) continue;
    if (entry.value < 1)
      stage().line(MSG_ERROR,
                   getRString("format_skill_buff_end_effect", getRString("buff_ashura_aura")));
    SkillManager::setGauge(Gauge::AshuraAura, entry.value);
  }
}

void FearHowld(Use& use) {
  // Looked up before the loop, because the player's own entry may stand behind others whose lines
  // depend on it. A value of 2 strengthens, a value of 1 doesn't.
  const bool strengthens = std::ranges::any_of(use.targets(), [](const auto& entry) {
    return entry.kind == TK_Player && Use::isPlayers(entry) && entry.value > 1;
  });
  Showing showing(use, {{.at = Spot::Target}}, Heard::Last);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    const bool isMine = target.type == PLAYER_TO_PLAYER;
    // Asked before anything is told for this entry, so the line about strength follows the party's
    // naming line and appears only with it.
    const bool isPartys = target.is({PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER}) && use.isNews();
    if (isMine) use.tellUse();
    if (isPartys) use.tellPartyUse(target);
    if (strengthens && (isMine || isPartys)) use.tell(getRString("skill_fearHout_buff"));
    showing.at(target, entry.uuid);
  }
  showing.end();
}

// The pop-up is a template argument, so that each variant is a plain function the table can hold.
template <PopUp popUp>
void Rage(Use& use) {
  Showing showing(use, {{.at = Spot::Target}}, Heard::Last);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto healed = use.relate(entry);
    if (!healed) continue;
    const bool isSeen = healed.is({PTMEMBER_TO_PTMEMBER, OTHER_TO_PTMEMBER});
    // What remains after party members and strangers as targets: the player gives or receives the
    // heal. Only these count as recovery, and their numbers have the player's range.
    const bool isPlayers = !isSeen && !healed.is({PTMEMBER_TO_OTHER, OTHER_TO_OTHER});
    if (isSeen || isPlayers) {
      use.tell(LogCastHeal(healed.user->getName(), healed.target->getName(), entry.value));
      use.showHeal(healed, entry.value, isSeen ? DRAWRANGE_Party : DRAWRANGE_Player);
      if (isPlayers) use.countRecovery(entry.value);
      showPopUp(popUp, healed.target->m_position, use.effectDelay);
    }
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

// Fields named in braces must keep the order in which their struct declares them, or C++ refuses
// them. Fields left out keep their defaults.
const auto fists = presents({
    {SKILL_VENOM_FIST,
     damage{.use = Named::Each,
            .fill = false,
            .collected = Collected::Never,
            .flash = {0, 180, 125},
            .effects = {{.at = Spot::Target, .once = true, .turn = againstUser}}}},
    {SKILL_NIGHT_GESH, NightGesh},
    {SKILL_ICHIMOUDAJIN, IchimouDajin},
    {SKILL_SLASHNAIL, SlashNail},
    {SKILL_TYRANTEDGE, TyrantEdge},
    {SKILL_LOST_COLOSSEO, announce{}},
    {SKILL_EGRIGORI, announce{.fill = false, .flash = {0, 180, 125}, .sound = Heard::IfAnyAtOnce}},
    {SKILL_LIMIT_BREAK, announce{.fill = false}},
    {SKILL_ZANSHIN, announce{.fill = false}},
    {SKILL_SHIPPUJINRAI,
     announce{.fill = false,
              .effects = {{.at = Spot::Target, .waitsAlone = true, .scale = 1.5f},
                          {.id = 3000, .at = Spot::Target, .waitsAlone = true}}}},
    {SKILL_ASHURAAURA, announce{.fill = false, .shakes = true, .first = readAshuraAura}},
    {SKILL_FEARHOWLED, FearHowld},
    {SKILL_RAGE_UP, Rage<PopUp::RageUp>},
    {SKILL_RAGE_DOWN, Rage<PopUp::RageDown>},
});

}  // namespace
}  // namespace morva
