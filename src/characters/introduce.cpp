#include "characters/introduce.h"

#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "skills/others_side.h"
#include "skills/player_side.h"
#include "state/customer.h"
#include "state/status.h"
#include "world/people.h"

namespace morva {
namespace {

Ref<Vicinage> neighbour(int32 uuid) {
  auto near = VicinageManager::Instance();
  return near ? near->getVicinage(uuid) : nullptr;
}

uint8 relationTo(int32 uuid) {
  const auto who = neighbour(uuid);
  return who ? who->m_type : uint8(Vicinage::MOB);
}

Caster playerAsCaster() {
  const auto player = Player::Instance();
  if (!player) return {};
  const auto& status = player->status;
  return {.avatarUUID = player->avatarUUID,
          .m_Hp = status.bHP,
          .m_Mp = status.bMP,
          .m_MaxHp = status.maxHP,
          .m_MaxMp = status.maxMP,
          .bLevel = status.bLevel,
          .bStr = status.bStr,
          .bAgi = status.bAgi,
          .bVit = status.bVit,
          .bInt = status.bInt,
          .bDex = status.bDex,
          .bLuk = status.bLuk,
          .originalLevel = player->bOriginalLevel,
          .bJobs = status.bJobs,
          .useSspd = status.useSspd,
          .weaponType = people().playerWeaponType()};
}

}  // namespace

void introducePeople() {
  const auto player = Player::Instance();
  auto& all = people();
  all.playerUuid = customer().loginAvatarUuid;
  all.player = player;
  all.neighbour = [](int32 uuid) -> Ref<Object3D> { return neighbour(uuid); };
  all.owner = [](int32 uuid) {
    const auto who = neighbour(uuid);
    return who && who->IsSummonedMonster() ? who->owner : uuid;
  };
  all.familiar = [](int32 owner, int32 index) -> Ref<Object3D> {
    auto near = VicinageManager::Instance();
    return near ? near->GetSelectedUUIDSummonedMonster(owner, index) : nullptr;
  };
  all.isMemberOnline = [](int32 uuid) { return bool(relationTo(uuid) & Vicinage::PT); };
  all.isGameMaster = [] {
    const auto who = Player::Instance();
    return who && who->isGameMaster;
  };

  auto& others = othersSide();
  others.showsPartyOnly = [] {
    auto near = VicinageManager::Instance();
    return near && !near->drawPartyOnly;
  };
  others.isAcquaintance = [](int32 uuid) {
    return bool(relationTo(uuid) & (Vicinage::PT | Vicinage::GUILD | Vicinage::FRIEND));
  };
  others.isHidden = [](int32 uuid) {
    return bool(relationTo(uuid) & Vicinage::BLACKLIST) &&
           options().NotDisplayBlackListCharaFlag == Options::SETTING_ON;
  };
  others.setAbnormalTime = [](int32 uuid, int32 ailment, int32 milliseconds) {
    const auto self = Player::Instance();
    if (self && uuid == self->avatarUUID)
      self->m_abnormalTime[ailment] = milliseconds;
    else if (auto who = neighbour(uuid))
      who->m_abnormalTime[ailment] = milliseconds;
  };

  auto& own = playerSide();
  own.now = playerAsCaster;
  own.setHP = [](int32 hp) {
    if (auto who = Player::Instance()) who->setHP(hp);
  };
  own.setExperience = [](int32 experience) {
    if (auto who = Player::Instance()) who->status.bExperience = experience;
  };
}

}  // namespace morva
