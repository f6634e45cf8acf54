/*
 * Fills the tables of functions in people(), othersSide() and playerSide(), through which the code
 * for skills and fights reaches the player, the neighbours and the monsters. Functions that
 * concern somebody look them up when they are called, not when they are set, so no character is
 * held here and one who is gone is passed over or answered with a neutral value. tellPlayer() and
 * tellNeighbour() wrap the simple orders this way, and casterOf() gathers the player's figures for
 * the skill rules.
 */
#include "characters/introduce.h"

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "characters/status_news.h"
#include "characters/vicinage_manager.h"
#include "skills/others_side.h"
#include "skills/player_side.h"
#include "skills/rules/book.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/guild.h"
#include "state/master/item.h"
#include "state/party.h"
#include "state/settings/feature_config.h"
#include "world/people.h"
#include "world/target.h"

namespace morva {
namespace {

// The types are bits, and one in common is enough. Somebody who isn't a neighbour has no relation
// here.
bool isRelated(int32 uuid, int32 types) {
  const auto who = neighbourOf(uuid);
  return who && who->m_type & types;
}

/// Calls a member of the player, or does something with them, if there is one.
template <class Deed>
auto tellPlayer(Deed deed) {
  return [deed](auto... values) {
    if (auto player = Player::Instance()) std::invoke(deed, *player, values...);
  };
}
/// The same of a neighbour.
template <class Deed>
auto tellNeighbour(Deed deed) {
  return [deed](int32 uuid, auto... values) {
    if (auto who = neighbourOf(uuid)) deed(*who, values...);
  };
}

// A copy of the player's state at this moment, which doesn't follow later changes; now() makes a
// new one for each call. With no weapon in the bag under the equipped uuid, its attack, refine and
// flag count as 0.
Caster casterOf(const Player& player) {
  constexpr int32 kPaysForRegeneration = 9299;
  const auto& status = player.status;
  const auto& bag = customer().part<ItemBag>();
  const auto* weapon = bag.find(player.m_equipUUID[Morva_Avatar::WEAPON]);
  const auto* hat = bag.find(player.m_equipUUID[Morva_Avatar::HAT]);
  // C++ wants these names in the order in which Caster declares them, so a new one has to go in at
  // its own place.
  return {.m_Hp = status.bHP,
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
          .originalLevel = player.bOriginalLevel,
          .bJobs = status.bJobs,
          .useSspd = status.useSspd,
          .prevSkillID = player.cast.last,
          .weaponType = player.getWeaponType(),
          .weaponAttack = weapon ? weapon->attack : 0,
          .refine = weapon ? weapon->refine : 0,
          .weaponRange = player.getWeaponRange(),
          .weaponFlag = weapon ? GetItemData(weapon->id)->flag : 0,
          .hasShield = player.isEquipShield(),
          .hasShieldAsHat = hat && GetItemData(hat->id)->flag & ItemDB::FLAG_SHIELD,
          .useAspd = status.useAspd,
          .aimsAtSelf = target().id == customer().loginAvatarUuid,
          .regenerations = bag.getItemAllSlotNum(kPaysForRegeneration)};
}

}  // namespace

void introducePeople() {
  // Whoever isn't a summoned monster is their own owner, and so is a uuid that no neighbour has.
  // The caller gets a usable uuid without asking first what it belongs to.
  people().owner = [](int32 uuid) {
    const auto who = neighbourOf(uuid);
    return who && who->IsSummonedMonster() ? who->owner : uuid;
  };
  people().familiar = [](int32 owner, int32 index) -> Ref<Object3D> {
    auto near = VicinageManager::Instance();
    return near ? near->GetSelectedUUIDSummonedMonster(owner, index) : nullptr;
  };
  // The player is left out, although the party may list them too.
  people().isPartyMember = [](int32 uuid) {
    return uuid != customer().loginAvatarUuid && customer().part<Party>().find(uuid);
  };
  people().partyID = [] { return customer().part<Party>().idOf(customer().loginAvatarUuid); };

  auto& others = othersSide();
  others.showsPartyOnly = [] {
    auto near = VicinageManager::Instance();
    return near && !near->drawPartyOnly;
  };
  // The chat room is asked by uuid apart from the neighbours, so its members count even if none of
  // the three relations holds.
  others.isAcquaintance = [](int32 uuid) {
    return isRelated(uuid, Vicinage::PT | Vicinage::GUILD | Vicinage::FRIEND) ||
           customer().part<ChatRoom>().find(uuid);
  };
  others.isHidden = [](int32 uuid) {
    const auto who = neighbourOf(uuid);
    return who && VicinageManager::isHiddenByBlock(*who);
  };
  // Here at may be empty, and then the animation gets no position.
  others.animateSkill = tellNeighbour([](Vicinage& who, int32 skill, int32 level, auto at) {
    who.SkillAnimation(skill, level, at ? std::optional(at->m_position) : std::nullopt);
  });
  others.animateBlow = [](const Blow& blow) {
    if (auto who = neighbourOf(blow.user))
      who->AttackAnimation(blow.target, blow.skill, blow.showsWeapon);
  };
  // The player is told apart by the login uuid and asked first. Everybody else, or everybody while
  // there is no player, is looked for among the neighbours.
  others.takeFamiliarShape = [](int32 uuid, int32 number) {
    const auto player = Player::Instance();
    if (player && uuid == customer().loginAvatarUuid)
      player->setFamiliarModelIndex(number);
    else if (auto who = neighbourOf(uuid))
      who->setFamiliarModelIndex(number);
  };
  others.flashWeapon = tellNeighbour([](Vicinage& who, Vector3 at) { who.DrawAttackEffect(at); });
  // The same uuid may mean the player, a neighbour or a monster. They are tried in this order, the
  // first that is found gets the time, and an unknown uuid changes nothing.
  others.setAbnormalTime = [](int32 uuid, int32 ailment, int32 milliseconds) {
    const auto player = Player::Instance();
    if (player && uuid == customer().loginAvatarUuid)
      player->m_abnormalTime[ailment] = milliseconds;
    else if (auto who = neighbourOf(uuid))
      who->m_abnormalTime[ailment] = milliseconds;
    else if (auto monster = monsterOf(uuid))
      monster->ailmentTimes[ailment] = milliseconds;
  };
}

void introducePlayer() {
  auto& side = playerSide();
  // Without a player the rules get a Caster with its default values.
  side.now = [] {
    const auto player = Player::Instance();
    return player ? casterOf(*player) : Caster{};
  };
  side.isSitting = [] {
    const auto player = Player::Instance();
    return player && player->isSit();
  };

  // What fights do to it
  side.setHP = tellPlayer(&Player::setHP);
  side.attackedBy = tellPlayer(&Player::Damaged);
  side.calculateStatus = NativeConnection::getUserStatusFromNative;
  side.guildLevel = [] { return customer().part<Guild>().state.state.level; };
  side.endAttackWait = tellPlayer(&Player::AttackTimeReset);
  // The uuid is the monster's that was hit: the flash appears where it stands now, and not at all
  // if it is gone.
  side.flashWeapon = tellPlayer([](Player& who, int32 uuid) {
    if (const auto monster = people().monster(uuid))
      who.AttackEffect(monster->m_position, who.battle.lag);
  });
  side.soundHit = tellPlayer(&Player::HitSE);
  // The running emotion is ended first, then the new one is set by its shortcut.
  side.playEmotion = tellPlayer([](Player& who, int32 id) {
    who.getAvatar().EndEmotion();
    who.SetShortcutEmotion({.shortcutID = id});
  });
  // The neighbour turns and drops the present emotion even if the name is unknown. Otherwise the
  // first entry of the set is played, in the form for the avatar's gender.
  side.playOthersEmotion = tellNeighbour([](Vicinage& who, const std::string& name, Vector3 to) {
    const auto emotion = motionManager().emotions.byShortcut(name);
    who.LookAtTargetPosition(to);
    who.getAvatar().EndEmotion();
    if (!emotion || emotion->emotionSet.empty()) return;
    const auto motion = emotion->emotionSet[0].motion(who.getAvatar().m_gender);
    who.setEmotion(motionManager().emotions.idOf(motion));
  });
  side.reloadEquipment =
      tellPlayer([](Player& who) { Player::showOutfit(who.getAvatar(), who.m_equipUUID); });

  side.setRelicGlassType = tellPlayer([](Player& who, uint8 type) { who.relicGlassType = type; });

  // Waits
  side.delayItemsAfterUse = tellPlayer([](Player& who, bool wasUsed) {
    who.setItemDelay(wasUsed ? Player::SUCCESS : Player::FALSE_);
  });
  // From tenths of a second to milliseconds: 25 becomes 2500.
  side.delayItems =
      tellPlayer([](Player& who, int32 tenths) { who.itemDelay.start(tenths * 100); });
  side.delayItemsByCrossFire = tellPlayer([](Player& who) { who.setItemDelay(Player::CROSSFIRE); });
  // With the setting on, a new wait can only lengthen the present one: 3000 stays when 2000 comes,
  // while 4000 replaces it. With the setting off, the new one counts, even if it is shorter.
  side.prepareGreatMagic = tellPlayer([](Player& who, int32 time) {
    const bool keepsLonger = featureConfig().isUseGreatMagicRecalcurateCast != 0;
    auto& delay = who.cast.greatMagicDelay;
    delay = keepsLonger ? std::max(delay, time) : time;
  });

  // Skills that last
  side.setStoneSkin = tellPlayer(
      [](Player& who, int32 now, int32 most) { who.m_Stornskin = now, who.m_MaxStornskin = most; });
  side.stoneSkin = [] {
    const auto player = Player::Instance();
    return player ? player->m_Stornskin : 0;
  };
  side.showExceed = tellPlayer(&Player::SetExceedEffect);
  side.countExceeds = tellPlayer([](Player& who, int32 count) {
    who.m_ExceedActiveCount = count;
    who.SetExceedEffect(true);
  });
  side.castGreatMagic =
      tellPlayer([](Player& who, int32 skill) { who.m_lastUseGreateMagicSkillID = skill; });
  side.setShintoumekkyaku =
      tellPlayer([](Player& who, int32 value) { who.m_nowShintoumekkyaku = value; });
  // -1 is nobody, the same value that endSoulConnection writes.
  side.soulConnectTarget = [] {
    const auto player = Player::Instance();
    return player ? player->m_soulConnectTargetUUID : -1;
  };
  side.connectSoul = tellPlayer(
      [](Player& who, int32, int32 to, int32 delay) { who.SetSoulConnectAuraToTarget(to, delay); });
  side.endSoulConnection = tellPlayer([](Player& who) { who.m_soulConnectTargetUUID = -1; });
  // Works out where a dash leads and in which direction, then either queues the move or carries it
  // out. It needs both the manager, which has the queue, and the character; without one of them
  // nothing is changed.
  side.dash = [](const PlayerSide::Dash& dash) {
    auto near = VicinageManager::Instance();
    const auto who = people().character(dash.uuid);
    if (!near || !who) return;
    // Gets the position and rotation as they were before the dash, so it has to come before the
    // lines below change them.
    SkillManager::setWarpBeforePosAndRot(dash.uuid, who->m_position, who->m_rotation);
    // It turns as it would have to where the server saw it.
    const Vector3 place = std::exchange(who->m_position, dash.from);
    const float facing = who->m_rotation.y;
    // The turn starts from the figure's own position, hence the exchange before it. Afterwards the
    // figure goes back to its place, and only the rotation is left changed.
    who->LookAtTargetPosition(dash.towards);
    who->m_position = place;
    // The direction is taken from the rotation just made, before the old facing may come back:
    // facing 90 with a turn of 180 gives 270.
    const BanderSnatch leap{dash.from, dash.length, who->m_rotation.y + dash.turn};
    // The figure then moves in one direction and looks in another, as the leap has its own copy of
    // the direction.
    if (dash.keepsFacing) who->m_rotation.y = facing;
    DelayedEffects::Effect move = leap;
    if (dash.isRun) move = SchnellFang{leap.from, leap.length, leap.direction};
    // Asked last, so an arrival wins over a run, and a run over the plain leap.
    if (dash.arrival)
      move = PhantomStep{leap.from, leap.length, leap.direction, dash.arrival->face,
                         dash.arrival->skill};
    // A delay of 0 skips the queue, and the plain leap is carried out at once.
    if (dash.delay)
      near->delayedEffects.add(dash.uuid, dash.delay, std::move(move));
    else
      warp(dash.uuid, leap);
  };
  // Goes through the same queue as a dash, but with no delay.
  side.leaveImages = [](int32 uuid) {
    if (auto near = VicinageManager::Instance()) near->delayedEffects.add(uuid, 0, VenomaDance{});
  };
  side.raid = tellPlayer(&Player::moveTwilightRaid);
}

}  // namespace morva
