/*
 * Turns a skill, a tap or a search for the next one into somebody the player may act on.
 * AutoTarget() picks an aimAt function by the skill's m_Type1, and that function either keeps the
 * standing choice in target() or makes another. Its answer is true only if the standing choice
 * fitted and was shown already, so a first call chooses or shows and a later one lets the skill go
 * ahead. setTarget() chooses directly, while the two getNearTarget functions return a candidate
 * and leave target() as it is.
 */
#include "battle/targeting.h"

#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "characters/vicinage_manager.h"
#include "engine/base/global.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "skills/rules/conditions.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/people.h"
#include "world/surroundings.h"

namespace morva {
namespace {

Global<SelectedShortcut> theShortcut;

// A friendly monster is refused before the setting counts. For one that isn't attackable, 0
// refuses, 1 allows it only if regrownFrom isn't 0, and any other value allows it.
bool mayChoose(const Monster& monster) {
  const int32 loose = featureConfig().is_Monster_tage_loose;
  if (monster.isFriendly) return false;
  return monster.isAttackable() || (loose == 1 ? monster.regrownFrom != 0 : loose != 0);
}

/// True when it shows already.
bool showTarget() { return std::exchange(target().isShown, true); }

// The answer is false although the choice was made: the skill has to wait for another call, when
// the player has seen whom it would meet.
bool chooseAnew(Target::Type type, int32 id) {
  target().choose(type, id);
  return false;
}
bool chooseNobody() {
  target().unset();
  return false;
}

/// Whoever looks at one that has just died goes on doing so, as long as nobody else is there.
bool aimAtEnemy() {
  const auto chosen = chosenMonster();
  if (chosen && chosen->isAlive) return showTarget();
  const auto all = MonsterManager::Instance();
  const auto monster =
      all ? all->getAutoTargetMonster({surroundings().player(), 0, /*onlyAlive=*/true}) : nullptr;
  if (!monster) tellThatNobodyIsFree();
  if (!monster && chosen) return false;
  return monster ? chooseAnew(Target::MONSTER, monster->uuid) : chooseNobody();
}

bool aimAtFriend() {
  // The id is looked up before the type is known, so isFriend counts only together with the test
  // for VICINAGE below.
  const auto who = neighbourOf(target().id);
  const bool isFriend =
      (who && !who->IsSummonedMonster()) || target().id == customer().loginAvatarUuid;
  if (target().type == Target::VICINAGE && isFriend) return showTarget();
  // The player is chosen as a VICINAGE, not as SELF, so that the next call finds loginAvatarUuid
  // in the test above and keeps the choice.
  return chooseAnew(Target::VICINAGE, customer().loginAvatarUuid);
}

bool aimAtSelf() {
  if (target().type == Target::SELF) return showTarget();
  return chooseAnew(Target::SELF, customer().loginAvatarUuid);
}

/// The nearest one, unless somebody is chosen.
bool aimAtParty() {
  constexpr float kReach = 24;
  // A chosen member is kept at any distance; kReach limits only the search below.
  if (target().type == Target::VICINAGE && people().isPartyMember(target().id)) return showTarget();
  const auto near = VicinageManager::Instance();
  int32 nearest = -1;
  float least = kReach;
  if (near)
    for (const auto& [uuid, who] : near->getVicinageArray()) {
      // least shrinks with each find: of members at 30, 10 and 7, the first is beyond 24, the
      // second sets least to 10 and the third wins. One at exactly 24 is left out, and of two
      // equally near the first met stays.
      const float distance = MagnitudeXZ(who->m_position, surroundings().player());
      if (people().isPartyMember(uuid) && distance < least) nearest = uuid, least = distance;
    }
  return nearest == -1 ? chooseNobody() : chooseAnew(Target::VICINAGE, nearest);
}

bool aimAtFamiliar() {
  if (target().type == Target::FAMILIAR) return showTarget();
  const auto near = VicinageManager::Instance();
  const auto own = near ? near->GetNearSummonedMonster(customer().loginAvatarUuid) : nullptr;
  // Without a familiar the old target stays, whereas aimAtParty() unsets it when it finds nobody.
  return own && chooseAnew(Target::FAMILIAR, own->uuid);
}

bool aimAtAnyOf(const Skill& skill) {
  switch (SkillManager::CheckUsableTarget(skill.m_skillID)) {
    case SkillManager::USABLE_SELF:
      return aimAtSelf();
    case SkillManager::USABLE_PT:
      return aimAtParty();
    case SkillManager::USABLE_ALL:
      return aimAtFriend();
  }
  return chooseNobody();
}

}  // namespace

void tellThatNobodyIsFree() { textLog().say(MSG_ERROR, "no_free_foe"_text); }
void tellThatItIsTaken() { textLog().say(MSG_ERROR, "foe_is_taken"_text); }

SelectedShortcut& selectedShortcut() {
  // An empty function is replaced whenever somebody asks, so callers may call the result without a
  // test, and the bar can put its own in through the reference.
  if (!*theShortcut) *theShortcut = [] { return ShortCutSaveDataUnit{TYPE_ATTACK, 1, 1}; };
  return *theShortcut;
}

bool setTarget(Target::Type type, int32 id) {
  if (type == Target::MONSTER) {
    const auto monster = monsterOf(id);
    if (!monster || !mayChoose(*monster)) return false;
  }
  target().choose(type, id);
  return true;
}

bool AutoTarget(const Skill& skill) {
  if (NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME) return false;
  switch (skill.m_Type1) {
    case Skill::TYPE1_PHYSICAL:
    case Skill::TYPE1_MAGIC:
      return aimAtEnemy();
    case Skill::TYPE1_SUPPORT:
      return aimAtFriend();
    case Skill::TYPE1_SELF_SUPPORT:
      return aimAtSelf();
    case Skill::TYPE1_PARTY_SUPPORT:
    case Skill::TYPE1_PARTY_OTHER_SUPPORT:
      return aimAtAnyOf(skill);
    case Skill::TYPE1_FAMILIAR_SUPPORT:
      return aimAtFamiliar();
    default:
      return false;
  }
}

bool AutoTarget(Skill::Kind kind) {
  Skill like;
  like.m_Type1 = kind;
  return AutoTarget(like);
}

Ref<Monster> getNearTargetEnemy() {
  const auto all = MonsterManager::Instance();
  if (!all) return nullptr;
  const Vector3 player = surroundings().player();
  const auto now = chosenMonster();
  // A living target's distance is the bound to search beyond, and -1 lets everyone in, as no
  // distance is negative. With monsters at 3, 7 and 12 and the last one chosen, nothing lies
  // further out, so the second search starts again at 3.
  const float beyond = now && now->isAlive ? MagnitudeXZ(now->m_position, player) : -1;
  const auto next = all->getNearestMonsterMinDistance(player, beyond);
  return next ? next : all->getNearestMonsterMinDistance(player, -1);
}

Ref<Vicinage> getNearTargetVicinage() {
  const auto near = VicinageManager::Instance();
  if (!near) return nullptr;
  const Vector3 player = surroundings().player();
  // An id means a neighbour only while the type is VICINAGE; with any other target the search
  // begins at the nearest.
  const auto now = target().type == Target::VICINAGE ? neighbourOf(target().id) : nullptr;
  const float beyond = now ? MagnitudeXZ(now->m_position, player) : -1;
  const auto next = near->getNearestVicinageMinDistance(player, beyond);
  return next ? next : near->getNearestVicinageMinDistance(player, -1);
}

}  // namespace morva
