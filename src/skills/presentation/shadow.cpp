// Skills that move whoever uses them: behind the enemy, away from it, or through it.
#include "battle/monster_manager.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/families.h"
#include "world/area/area_manager.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// Others' moves reach the player later than their own
constexpr int32 delayOf(bool isMine) { return isMine ? 600 : 500; }

/// Shown where the user arrives, if the use is to be seen at all.
Skill arriving(const Use& use, int32 effect) {
  // The changed effect goes into a copy, so the use keeps its own for whatever it shows later.
  // Effect 0 stands for a use that isn't displayed.
  auto skill = use.skl;
  skill.m_effectID = use.isDisplay ? effect : 0;
  return skill;
}

/// The monster doesn't turn while somebody steps in behind it.
void stepBehind(Use& use, int32 uuid, int32 hold) {
  const auto monster = monsterOf(uuid);
  if (!monster) return;
  constexpr float kApart = 2;
  const int32 user = use.exercise.owneruuid;
  monster->setNotRotationCount(hold, user);
  const Vector3 start = use.placeOf(TK_PlayerPos);
  // The user ends up against the way the monster faces, its size and 2 more from its place: a size
  // of 3 gives 5.
  const Vector3 end =
      use.placeOf(TK_EnemyPos) - wayOf(monster->m_rotation.y) * (float(monster->size) + kApart);
  playerSide().dash({.uuid = user,
                     .from = start,
                     .towards = end,
                     .length = length(end - start),
                     .delay = delayOf(use.plFlg),
                     .arrival = {{monster->m_position, arriving(use, use.skl.m_effectID)}}});
}

void StepAsPhantom(Use& use) {
  constexpr int32 kHold = 3000;  // milliseconds, and as many a level
  // Level 1 holds the monster for 6000, level 3 for 12000. A use that brings no level counts as
  // level 1.
  const int32 hold = kHold * (use.valueOf(TK_SkillLevel, 1) + 1);
  use.AddSkillArray();
  Showing showing(use, {{}}, Heard::First);
  for (const auto& entry : use.targets()) {
    // Entries of every kind are collected before the test drops those that are no monsters.
    use.collect(entry);
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    // announce stands first so that it runs for other people's hits too; the line about the blade
    // is for the player's own.
    if (use.announce(hit) && hit.type == PLAYER_TO_MONSTER)
      use.tell(getRString("stock_poison_blade"));
    stepBehind(use, entry.uuid, hold);
    showing.at(hit, entry.uuid);
  }
}

constexpr int32 kMist = 7030, kDance = 7029;

/// From the place of the blow back over the way that it came.
void leapBack(Use& use, const Relation& hit, const SkillTarget&) {
  const Vector3 start = use.placeOf(TK_PlayerPos), end = use.placeOf(TK_EnemyPos);
  // The length is what is left of a fixed reach after the way to the enemy: with 5 between them, 7
  // for the player and 11 for others.
  playerSide().dash({.uuid = use.exercise.owneruuid,
                     .from = start,
                     .towards = end,
                     .length = (use.plFlg ? 12.f : 16.f) - length(end - start),
                     .turn = -180,
                     .delay = delayOf(use.plFlg),
                     .arrival = {{hit.target->m_position, arriving(use, kMist)}}});
}

/// Where fights are hard the player lands at a distance from the enemy; elsewhere it leaps back.
void leapAway(Use& use, const Relation& user, const SkillTarget&) {
  if (user.type != PLAYER_TO_PLAYER) return;
  constexpr float kFar = 20, kNear = 6;
  const Vector3 place = user.user->m_position;
  // This short leap of 6 is also what remains when the fight is hard but no living target is
  // found.
  PlayerSide::Dash leap{
      .uuid = use.exercise.owneruuid,
      .from = place,
      .towards = CalcPositionWithDirectionAndMoveValue(place, user.user->m_rotation.y, kNear),
      .length = kNear,
      .turn = -180,
      .delay = 500,
      .keepsFacing = true};
  const auto area = AreaManager::Instance();
  // The long leap needs combat and an area that is neither a normal field nor for parties only.
  // The area may be missing, so it is tested before it is asked.
  if (InCombatPlayer() && area && !area->isNormalField() && !area->isPartyOnlyArea())
    if (const auto foe =
            MonsterManager::Instance()->getAutoTargetMonster({place, 0, /*onlyAlive=*/true})) {
      leap.from = foe->m_position;
      // This mirrors the user's place through the enemy: 4 and 10 give 16. The dash thus starts at
      // the enemy and runs along the line that joins the two.
      leap.towards = foe->m_position * 2 - place;
      leap.length = kFar;
    }
  playerSide().dash(leap);
}

void leaveImages(Use& use, const Relation& hit, const SkillTarget&) {
  if (hit.type == PLAYER_TO_MONSTER) playerSide().leaveImages(use.exercise.owneruuid);
}

/// The charge ends beyond the last one that it hits.
void TwilightRaid(Use& use) {
  Marks marks;
  Showing showing(use, {{.at = Spot::Target}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    marks.isCritical |= use.isMarked(entry.uuid, TK_Critical);
    marks.isCleanHit |= use.isMarked(entry.uuid, TK_CleanHit);
    // Counters are hits as well, with damage, line and effect. One of the player's own is also
    // handed to playerSide as a raid.
    if (entry.kind != TK_Monster && entry.kind != TK_Counter) continue;
    auto hit = use.relateToMonster(entry);
    if (!hit) continue;
    const bool isMine = hit.type == PLAYER_TO_MONSTER;
    if (isMine && entry.kind == TK_Counter) playerSide().raid(entry.uuid);
    if (isMine) use.tellUse();
    // A party member's hits read like one's own.
    if (hit.type != OTHER_TO_MONSTER)
      use.tell(LogDamageTo(hit.target->getName(), entry.value, marks));
    if (isMine) use.count(entry.uuid, entry.value, marks.isCritical);
    // This replaces the range that the relation came with, for the number and the effect alike,
    // whoever struck.
    hit.range = DRAWRANGE_Player;
    use.showDamage(hit, entry.value, marks);
    showing.at(hit, entry.uuid);
  }
  // Which hit was the last is known only when the loop is over.
  showing.end();
}

/// A dash through the monster.
void Bandersnatch(Use& use) {
  use.AddSkillArray();
  // 0 leaps back and 1 runs forward; any other value, such as the -1 for a missing one, moves
  // nobody.
  const int32 direction = use.valueOf(TK_SkillExpansion, -1);
  Vector3 landing, monster;
  Marks marks;
  bool isFirst = true;
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    addMark(marks, entry);
    // Both places must come before the monster's entry, because the dash is worked out as soon as
    // that is reached.
    if (entry.kind == TK_PlayerPos) landing = unpackPlace(entry.value);
    if (entry.kind == TK_EnemyPos) monster = unpackPlace(entry.value);
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    // Each direction has its own effect: a skill numbered 7100 would show 7100 for 0 and 17100 for
    // 1. It has to be set before showEffect below.
    use.skl.m_effectID = use.skl.m_skillID + 10000 * direction;
    const Marks inLine{.isCleanHit = marks.isCleanHit};
    if (hit.type == PLAYER_TO_MONSTER) {
      if (use.isNews()) {
        use.tellCollected();
        stage().flash(1, 180, 125);
        use.tellUse();
      }
      use.tell(LogDamageTo(hit.target->getName(), entry.value, inLine));
      use.count(entry.uuid, entry.value);
    } else if (hit.type == PTMEMBER_TO_MONSTER) {
      if (use.isNews()) use.tellPartyUse(hit);
      use.tell(LogDamageFrom(hit.user->getName(), hit.target->getName(), entry.value, inLine));
    }
    use.showDamage(hit, entry.value, marks);
    const float distance = length(monster - landing);
    // With 5 between the two places, direction 0 gives a length of 11 and direction 1 a length of
    // 4, which stops 1 short of the monster's place.
    if (direction == 0)
      playerSide().dash({use.exercise.owneruuid, landing, monster, 16 - distance, -180, 500});
    else if (direction == 1)
      playerSide().dash({use.exercise.owneruuid, landing, monster, distance - 1, 0, 600});
    use.showEffect(hit.user, hit.target, entry.uuid, {.delay = 0.f});
    // The use is played once, however many monsters it hits. The first hit keeps the effect's
    // delay, which is then cleared for the rest.
    if (isFirst) use.play(0);
    isFirst = false;
    use.effectDelay = 0;
    marks = {};
  }
}

// Three of these walk their entries themselves, as their moves depend on several entries or on all
// hits. The others leave the walk to damage or announce and hook their move in per hit or per
// target.
const auto shadows = presents({
    {SKILL_PHANTOM_STEP, StepAsPhantom},
    {SKILL_SHADOW_MIST, damage{.effects = {{}, {.becomes = kMist}}, .perHit = leapBack}},
    {SKILL_VENOMADANCE, damage{.then = "consumed_poison_blade"_text,
                               .effects = {{}, {.becomes = kDance}},
                               .perHit = leaveImages}},
    {SKILL_DECOY, announce{.perTarget = leapAway}},
    {SKILL_TWILIGHTRAID, TwilightRaid},

    {SKILL_BANDERSNATCH, Bandersnatch},
});

}  // namespace
}  // namespace morva
