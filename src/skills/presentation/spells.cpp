// The elements' arts, and other spells that strike at once.
#include "battle/monster_manager.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"
#include "world/area/fog.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

/// Three spikes around the monster, one after another.
void raiseSpikes(Use& use, const Relation& hit, const SkillTarget& entry) {
  // The monster may be gone while its entry is still shown. Size 1 then stands in, which gives a
  // radius of 2; a monster of size 3 gets 4.
  const auto monster = monsterOf(entry.uuid);
  const float radius = float(monster ? monster->size : 1) + 1;
  for (int32 i = 0; i < 3; ++i) {
    // The three spikes stand at 0, 120 and 240 degrees, a third of a circle apart.
    const float angle = 120 * float(i);
    // The delays are effectDelay plus 0, 300 and 600, which brings the spikes up in turn. The yaw
    // is the same angle plus 180, so the second one, at 120, is turned to 300.
    use.showEffect(
        hit.user, CalcPositionWithDirectionAndMoveValue(hit.target->m_position, angle, radius),
        entry.uuid,
        {.delay = float(use.effectDelay + 300 * i), .rotation = Vector3{0, 180 + angle, 0}});
  }
}

/// Chains come out of the ground below.
void chain(Use& use, const Relation& hit, const SkillTarget& entry) {
  // The effect starts 5 below the target's position on the y axis and is drawn at scale 4. It is
  // given a point and not the target itself.
  constexpr float kBelow = 5, kSize = 4;
  use.showEffect(hit.user, hit.target->m_position - Vector3{0, kBelow, 0}, entry.uuid,
                 {.rotation = Vector3{}, .scale = kSize});
}

/// From all sides.
void surround(Use& use, const Relation& hit, const SkillTarget& entry) {
  const Vector3 at = hit.target->m_position;
  // Four effects start 3 away along x and z. The last, empty vector adds nothing, so a fifth
  // starts on the monster's own position.
  for (const Vector3 from : {Vector3{3, 0, 0}, {-3, 0, 0}, {0, 0, 3}, {0, 0, -3}, {}})
    use.showEffect(at + from, at, entry.uuid);
}

// The whole fog setting is replaced, so any field not named here returns to its default and
// nothing of an earlier fog remains. Both Smog and mist call this.
void bringMist() {
  playerFog() = {.isUsed = true, .speed = 200, .startValue = 1000, .leastRate = .05f};
}

// The argument is there only to fit the whenNamed slot in the table. Like the mist, this replaces
// whatever fog was set before.
void bringNight(Use&) {
  playerFog() = {.isUsed = true,
                 .speed = 100,
                 .startValue = 600,
                 .leastRate = .05f,
                 .acceleration = 500,
                 .accelerationPeriod = 1700};
}

/// It hurts without a number, and takes the player's sight.
void Smog(Use& use) {
  use.AddSkillArray();
  Marks marks;
  Showing showing(use, {{}}, Heard::Last);
  for (const auto& entry : use.targets()) {
    // Only the clean hit is gathered, not the critical as addMark would allow for. The entry with
    // the mark must come before the monster to count for it.
    marks.isCleanHit |= entry.kind == TK_CleanHit;
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    // Only the strikes of others show a number. The player's and the party's are announced without
    // one.
    if (hit.type == OTHER_TO_MONSTER) use.showDamage(hit, entry.value, marks);
    const bool isMine = hit.type == PLAYER_TO_MONSTER;
    // The order of the tests matters. announce runs for party members too, and the fog comes only
    // if it returned true and the strike is the player's.
    if (hit.type != OTHER_TO_MONSTER && use.announce(hit) && isMine) bringMist();
    // The player's damage is still counted, although no number is shown for it.
    if (isMine) use.count(entry.uuid, entry.value);
    showing.at(hit, entry.uuid);
  }
  showing.end();
}

/// An element that the server chooses, by the number of its variant.
void chooseElement(Use& use) {
  // Pairs of the variant's skill number and the effect that shows it.
  constexpr std::pair<int32, int32> kEffects[] = {{SKILL_ATTRIBUTELENGTH, 7023},
                                                  {SKILL_ATTRIBUTELENGTH_FIRE, 1001},
                                                  {SKILL_ATTRIBUTELENGTH_WATER, 2001},
                                                  {SKILL_ATTRIBUTELENGTH_WIND, 3001},
                                                  {SKILL_ATTRIBUTELENGTH_EARTH, 4002}};
  const int32 chosen = use.valueOf(TK_SkillID, SKILL_ATTRIBUTELENGTH);
  const auto* found = std::ranges::find(kEffects, chosen, &std::pair<int32, int32>::first);
  // A variant that is not in the list gets effect 0. The id is written into use.skl, so this has
  // to run before the strikes are shown, which is why the table puts it under first.
  use.skl.m_effectID = found == std::end(kEffects) ? 0 : found->second;
}

/// Strikes monsters and heals the user's side.
void BiasSurge(Use& use) {
  use.AddSkillArray();
  // Gathered entry by entry, so a mark counts only for the targets at or behind it.
  Marks met;
  Showing showing(use, {{.at = Spot::User, .once = true}}, Heard::IfAnyAtOnce);
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    addMark(met, entry);
    const auto target = use.relate(entry);
    if (!target) continue;
    // Together these two flags cover the six relations of the player and the party. A relation
    // that is in neither belongs to somebody else.
    const bool isPlayers = target.is({PLAYER_TO_PLAYER, PLAYER_TO_PTMEMBER, PLAYER_TO_MONSTER});
    const bool isPartys =
        target.is({PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER, PTMEMBER_TO_MONSTER});
    const bool hits = entry.kind == TK_Monster;
    if ((isPlayers || isPartys) && use.isNews()) {
      // For the player's own use the collected text comes before the line that names the skill.
      if (isPlayers) use.tellCollected();
      if (hits)
        use.tellUse();
      else
        use.tellPartyUse(target);
    }
    // Damage is passed on for any known relation, also that of a stranger, while the healing below
    // is kept to the player's side.
    if (hits) {
      const bool isCritical = use.isMarked(entry.uuid, TK_Critical);
      use.tellDamage(target, entry, {isCritical, met.isCleanHit});
      // The number also turns critical through a mark met so far, while the line above depends on
      // this monster's own mark.
      use.showDamage(target, entry.value, {isCritical || met.isCritical, met.isCleanHit});
    } else if (isPlayers || isPartys) {
      // No kind is tested here: any entry other than a monster that has a relation on the player's
      // side is taken as healing, and its value is added to the recovery count.
      use.tellHeal(target, entry);
      use.showHeal(target, entry.value, DRAWRANGE_Player);
      use.countRecovery(entry.value);
    }
    // A stranger's strike shows its number but gets no effect from here.
    if (isPlayers || isPartys) showing.at(target, entry.uuid);
  }
  showing.end();
}

void mist(Use&, const Relation& target, const SkillTarget&) {
  // The fog is the player's own, so it comes only when the player is the target, by their own hand
  // or a party member's. Targets beside the player leave it alone.
  if (target.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PLAYER})) bringMist();
}

// Where effects is empty, what is seen comes from perHit: raiseSpikes, chain and surround each
// draw their own. Smog and BiasSurge are whole handlers, since one hides its numbers and the other
// mixes strikes with healing. The rest only choose options of damage or announce.
const auto spells = presents({
    {SKILL_WATER_ARTS,
     damage{
         .words = Words::Spell, .sound = Heard::Last, .also = {{TK_PhantomFlame, addExtraDamage}}}},
    {SKILL_EARTH_ARTS, damage{.words = Words::Spell,
                              .effects = {},
                              .sound = Heard::Last,
                              .also = {{TK_PhantomFlame, addExtraDamage}},
                              .perHit = raiseSpikes}},
    {SKILL_WHOLE_CREATION,
     damage{.words = Words::Spell,
            .effects = {{.waitsAlone = true}, {.id = 8001, .wait = 300, .keepsTime = true}},
            .sound = Heard::Last}},
    {SKILL_GRIEF_CHAIN,
     damage{.words = Words::Spell, .effects = {}, .sound = Heard::Last, .perHit = chain}},
    {SKILL_ATTRIBUTELENGTH, damage{.words = Words::Spell,
                                   .marks = About::All,
                                   .use = Named::Each,
                                   .collected = Collected::Each,
                                   .sound = Heard::Last,
                                   .first = chooseElement}},
    {SKILL_MOON_LIGHT, damage{.marks = About::ItsTarget,
                              .collected = Collected::Each,
                              .sound = Heard::Last,
                              .whenNamed = bringNight}},
    {SKILL_SMOG, Smog},
    {SKILL_BELLADONNAMIST, announce{.says = "E-. T-. ...",
                                    .fill = false,
                                    .effects = {{.life = kStay}},
                                    .sound = Heard::Late,
                                    .perTarget = mist}},
    {SKILL_BIASSURGE, BiasSurge},
    {SKILL_DEBUG_DAMAGE,
     damage{.words = Words::Spell, .effects = {}, .sound = Heard::Last, .perHit = surround}},
});

}  // namespace
}  // namespace morva
