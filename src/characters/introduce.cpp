#include "characters/introduce.h"

#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "skills/others_side.h"
#include "skills/player_side.h"
#include "world/people.h"

namespace morva {
namespace {

bool isRelated(int32 uuid, int32 types) {
  const auto who = neighbourOf(uuid);
  return who && who->m_type & types;
}

/// Calls a member of the player, if there is one.
template <auto deed>
constexpr auto ask = [](auto... values) {
  if (auto player = Player::Instance()) std::invoke(deed, *player, values...);
};
/// The same of a neighbour.
template <class Deed>
auto tellNeighbour(Deed deed) {
  return [deed](int32 uuid, auto... values) {
    if (auto who = neighbourOf(uuid)) deed(*who, values...);
  };
}

void introduceNeighbours() {
  people().owner = [](int32 uuid) {
    const auto who = neighbourOf(uuid);
    return who && who->IsSummonedMonster() ? who->owner : uuid;
  };
  people().familiar = [](int32 owner, int32 index) -> Ref<Object3D> {
    auto near = VicinageManager::Instance();
    return near ? near->GetSelectedUUIDSummonedMonster(owner, index) : nullptr;
  };
  people().isMemberOnline = [](int32 uuid) { return isRelated(uuid, Vicinage::PT); };

  auto& others = othersSide();
  others.showsPartyOnly = [] {
    auto near = VicinageManager::Instance();
    return near && !near->drawPartyOnly;
  };
  others.isAcquaintance = [](int32 uuid) {
    return isRelated(uuid, Vicinage::PT | Vicinage::GUILD | Vicinage::FRIEND);
  };
  others.isHidden = [](int32 uuid) {
    return isRelated(uuid, Vicinage::BLACKLIST) &&
           options().NotDisplayBlackListCharaFlag == Options::SETTING_ON;
  };
  others.animateSkill = tellNeighbour([](Vicinage& who, int32 skill, int32 level, auto at) {
    who.SkillAnimation(skill, level, at ? std::optional(at->m_position) : std::nullopt);
  });
  others.animateBlow = [](const Blow& blow) {
    if (auto who = neighbourOf(blow.user)) who->AttackAnimation(blow.target);
  };
  others.flashWeapon = tellNeighbour([](Vicinage& who, Vector3 at) { who.DrawAttackEffect(at); });
  others.setAbnormalTime = [](int32 uuid, int32 ailment, int32 milliseconds) {
    const auto player = Player::Instance();
    if (player && uuid == player->avatarUUID)
      player->m_abnormalTime[ailment] = milliseconds;
    else if (auto who = neighbourOf(uuid))
      who->m_abnormalTime[ailment] = milliseconds;
  };
}

void introducePlayer() {
  auto& side = playerSide();
  side.setHP = ask<&Player::setHP>;
  side.attackedBy = ask<&Player::Damaged>;
  side.endAttackWait = ask<&Player::AttackTimeReset>;
  side.setExperience = [](int32 experience) {
    if (auto player = Player::Instance()) player->status.bExperience = experience;
  };
  side.flashWeapon = [](int32 uuid) {
    const auto player = Player::Instance();
    const auto monster = people().monster(uuid);
    if (player && monster) player->AttackEffect(monster->m_position);
  };
  side.delayItemsAfterUse = [](bool wasUsed) {
    if (auto player = Player::Instance())
      player->setItemDelay(wasUsed ? Player::SUCCESS : Player::FALSE_);
  };
  side.reloadEquipment = ask<&Player::getEquipList>;
  side.playEmotion = [](int32 shortcut) {
    if (auto player = Player::Instance()) player->SetShortcutEmotion({.shortcutID = shortcut});
  };
  side.dash = [](const PlayerSide::Dash& dash) {
    auto near = VicinageManager::Instance();
    const auto who = people().character(dash.uuid);
    if (!near || !who) return;
    // It turns as it would have to where the server saw it.
    const Vector3 place = std::exchange(who->m_position, dash.from);
    who->LookAtTargetPosition(dash.towards);
    who->m_position = place;
    near->delayedEffects.add(dash.uuid, dash.delay,
                             BanderSnatch{dash.from, dash.length, who->m_rotation.y + dash.turn});
  };
}

}  // namespace

void introducePeople() {
  introduceNeighbours();
  introducePlayer();
}

}  // namespace morva
