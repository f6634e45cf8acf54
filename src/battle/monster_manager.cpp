/*
 * Keeps the field's monsters in a table by uuid and does to them what the server, scripts and map
 * changes decide. A record enters through updateMonsterData, which updates a living monster or has
 * make build one and add enter it. In each frame move updates them all and refills the lists of
 * places and of the fought; it also notes whether anybody is dead, and updateMonsterPos relies on
 * that to put the faded away. Friends, avatars and big ones are remembered apart from the table,
 * so that the marks also reach monsters that come later. initialize empties the table when an area
 * begins.
 */
#include "battle/monster_manager.h"

#include "battle/extend_range_attack.h"
#include "battle/script_figure.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "foundation/lines.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/camera_manager.h"
#include "presentation/effects/effect_manager.h"
#include "state/area_rules.h"
#include "state/customer.h"
#include "state/monster.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"
#include "world/area/map_change.h"
#include "world/people.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

const auto placedMonsterManager = inScenes<MonsterManager>("Game").after<EffectManager>();

int32 currentArea() {
  const auto area = AreaManager::Instance();
  return area ? area->getAreaID() : -1;
}

const auto monstersGo = onMapChange(MapChange::REMOVE_MONSTERS, [](AreaManager&) {
  if (auto monsters = MonsterManager::Instance()) monsters->initialize();
});
const auto attacksCome = onMapChange(MapChange::LOAD_MONSTER_ATTACKS, [](AreaManager& area) {
  if (auto monsters = MonsterManager::Instance()) monsters->loadAttacks(area.getAreaID());
});

}  // namespace

void MonsterManager::onCreate() {
  Singleton::onCreate();
  _tree = SceneObject::create("Monsters", &object());
  people().monster = monsterOf;
  // Asks for the manager at each call instead of keeping this one, since the function stays in
  // target() and may be called when the manager is gone.
  target().leaveMonster = [](int32 uuid) {
    if (auto monsters = Instance()) monsters->dieMotherMonster(uuid);
  };
}

// ---- Who is there

Ref<Monster> MonsterManager::findMonsterByUUID(int32 uuid) const {
  const auto* found = _monsters.find(uuid);
  return found ? *found : nullptr;
}

// regrownFrom is filled only while is_Monster_tage_loose is 1. Don't ask for 0: that would match
// the first monster that grew out of none.
Ref<Monster> MonsterManager::findMonsterByMother(int32 uuid) const {
  for (const auto& [own, monster] : _monsters)
    if (monster->regrownFrom == uuid) return monster;
  return nullptr;
}

Ref<Monster> MonsterManager::getMonsterData(int32 mobID) const {
  for (const auto& [uuid, monster] : _monsters)
    if (monster->getMobID() == mobID) return monster;
  return nullptr;
}

// The lists of the last move are emptied along with the table, or they would hand out disposed
// monsters until the next one. What is remembered by number or uuid stays.
void MonsterManager::clear() {
  for (auto& [uuid, monster] : _monsters)
    if (monster) monster->Dispose();
  _monsters.clear();
  _fought.clear();
  _places.clear();
  _foughtPlaces.clear();
}

void MonsterManager::initialize() {
  clear();
  // Stores the new area and compares it with the old in one step. When the same area begins again,
  // the friends are kept; the avatars below are forgotten either way.
  if (std::exchange(_area, currentArea()) != currentArea())
    _friends.clear();  // told once in an area
  _avatars.clear();
  monsterScriptActions().entries.clear();
  readEffects();
  // The next area's may have been told of already.
  customer().part<NativeMonsterManager>().tellAgain();
}

Ref<Monster> MonsterManager::updateMonsterData(int32 uuid, const NativeMonster& record) {
  const auto known = findMonsterByUUID(uuid);
  if (!known || !known->isAlive) {
    if (known) known->Dispose();  // it still fades, and is there again
    return make(uuid, record);
  }
  // In the listed areas a living monster stays where it is, whatever the record says; who claims
  // it is taken over in any case.
  if (!areaRules().updatePosServerMonster.contains(currentArea()))
    known->stand(record.pos.wholeUnits());
  known->monopoly = record.monopoly;
  return known;
}

Ref<Monster> MonsterManager::make(int32 uuid, const NativeMonster& record) {
  // Species 1203 is number 3 of area 12. Kind and archive below follow this area, not the one that
  // the player is in.
  const int32 number = record.species % 100, area = record.species / 100;
  const auto kind = FindDBMonster(number, area);
  const auto models = ModelFactory::Instance();
  if (!kind || !models) return nullptr;
  const auto file = fmt::format("mob_{}.d4d", kind->model);
  auto& monster = models->InstantiateFor<Monster>(file);
  monster.initialize();
  monster.loadD4DMBACZip(AreaData::getFieldZipName(area), file, 0, 2, _tree.get());
  monster.AddLastKeyFrame(Monster::STOP);
  monster.setAnimIndex(Monster::STOP);
  monster.setUp(*kind);
  monster.species = record.species;
  monster.monopoly = record.monopoly;
  // Both were told by number, perhaps before this monster came, so they are looked up for each new
  // one.
  monster.isFriendly = _friends.contains(number);
  monster.playsAsAvatar = _avatars.contains(number);
  monster.stand(record.pos.wholeUnits());
  add(uuid, monster);
  return monster;
}

// The table's key and the monster's own uuid must agree: kill, for one, goes by the monster's
// uuid. Whoever changes one has to change the other, as regrowthMonster does.
void MonsterManager::add(int32 uuid, Monster& monster) {
  monster.uuid = uuid;
  _monsters.set(uuid, monster);
  if (_big.contains(uuid)) monster.changeBigMob();
}

// ---- What becomes of them

void MonsterManager::kill(Monster& monster) {
  monster.die();
  monster.setBattleValue(0, 0, 0);
  _big.erase(monster.uuid);
}

void MonsterManager::dieMonster(int32 uuid) {
  const auto monster = findMonsterByUUID(uuid);
  if (monster) {
    kill(*monster);
    monster->waitsForScript = areaRules().waitKillMonsterArea.contains(currentArea());
  }
  // Also ends the one that was kept for the player while others fought it under this uuid: if 10
  // has regrownAs 11, the death of 11 kills 10.
  for (auto& [own, other] : _monsters)
    if (other->regrownAs == uuid) return kill(*other);
}

// The same monster goes on under another uuid, so its key, its own uuid and the attacks that refer
// to it all change here. The new uuid may have been called big before, hence the look into _big.
void MonsterManager::regrowthMonster(int32 oldUuid, int32 newUuid, int32 monopoly) {
  const auto monster = findMonsterByUUID(oldUuid);
  if (!monster) return;
  monster->uuid = newUuid;
  monster->monopoly = monopoly;
  monster->regrownAs = 0;
  if (featureConfig().is_Monster_tage_loose == 1) monster->regrownFrom = oldUuid;
  if (_big.contains(newUuid)) monster->changeBigMob();
  _monsters.rename(oldUuid, newUuid);
  extendRangeAttacks().follow(oldUuid, newUuid);
}

// The monster is free again. If 10 was kept with regrownAs 11 and 11 is freed, 10 is killed, so
// that the player doesn't see the same monster twice.
void MonsterManager::becomeMotherMonster(int32 uuid) {
  if (const auto monster = findMonsterByUUID(uuid)) monster->regrownAs = 0;
  for (auto& [own, other] : _monsters)
    if (other->regrownAs == uuid) return kill(*other);
}

// Reached when the player's target is let go. Only one that others have claimed dies of it; any
// other stays as it is.
void MonsterManager::dieMotherMonster(int32 uuid) {
  const auto monster = findMonsterByUUID(uuid);
  if (monster && monster->isMother()) kill(*monster);
}

// Remembered also when the monster isn't there yet; add enlarges it when it comes.
void MonsterManager::addBigMobUuidList(int32 uuid) {
  _big.insert(uuid);
  if (const auto monster = findMonsterByUUID(uuid)) monster->changeBigMob();
}

void MonsterManager::befriend(int32 mobID) {
  _friends.insert(mobID);
  for (auto& [uuid, monster] : _monsters)
    if (monster->getMobID() == mobID) monster->isFriendly = true;
}

void MonsterManager::playAsAvatar(int32 mobID) {
  _avatars.insert(mobID);
  for (auto& [uuid, monster] : _monsters)
    if (monster->getMobID() == mobID) monster->playsAsAvatar = true;
}

void MonsterManager::ExecuteScriptKillMonster() {
  for (auto& [uuid, monster] : _monsters) monster->waitsForScript = false;
}

void MonsterManager::countAway(int32 milliseconds) {
  for (auto& [uuid, monster] : _monsters) monster->countAilments(milliseconds);
}

// ---- How they attack

void MonsterManager::loadAttacks(int32 area) { _attacks = GetMonsterAttackData(area); }

MonsterAttackDB MonsterManager::getMonsterAttack(int32 mobID, int32 serial) const {
  constexpr MonsterAttackDB kBlow{
      .Sound = 101, .SoundTiming = 3, .Effect = 101, .EffectTiming = 5, .HitSound = 102};
  // The lowest int32 has to be caught here, because std::abs below can't represent its opposite.
  if (!_attacks || serial == std::numeric_limits<int32>::min()) return kBlow;
  // The table must be sorted by MonsterID. The serial, without its sign, counts within the
  // monster's own rows: with IDs 3, 3, 3, 5, monster 3 has serials 0 to 2, and 3 or -3 gives the
  // plain blow.
  const auto own = std::ranges::equal_range(*_attacks, mobID, {}, &MonsterAttackDB::MonsterID);
  const auto place = size_t(std::abs(serial));
  return place < own.size() ? own[place] : kBlow;
}

void MonsterManager::readEffects() {
  _effects.clear();
  const auto file = NativeUnzip::getZipedFile("bin.zip", "bin/mobEff.dat");
  if (!file || file->empty()) return logInfo("there is no list of the monsters' effects");
  // The settings are read straight from the file's bytes, so file has to live as long as the loop.
  // The first bad line ends the reading; entries before it stay.
  for (auto [number, effect] :
       settingsOf({reinterpret_cast<const char*>(file->data()), file->size()})) {
    const auto key = parseInt(number), value = parseInt(effect);
    if (!key || !value) return logError("bin/mobEff.dat: {}={} are no numbers", number, effect);
    _effects[*key] = *value;
  }
}

int32 MonsterManager::GetMonsterSkillId(int32 number) const {
  return get(_effects, number, number);
}

// ---- Each frame

void MonsterManager::move() {
  const int32 party = people().partyID();
  _fought.clear();
  _places.clear();
  _foughtPlaces.clear();
  _hasDead = false;
  for (auto& [uuid, entry] : _monsters) {
    Monster& monster = *entry;
    monster.update();
    const Vector2 place{monster.m_position.x, monster.m_position.z};
    _places.push_back(place);
    _hasDead |= !monster.isAlive;
    if (monster.monopoly == party || monster.hate > 0)
      _fought.push_back(entry), _foughtPlaces.push_back(place);
  }
}

/// One a frame goes. For those who lie and fade, time runs twice as fast here.
void MonsterManager::updateMonsterPos() {
  // Known from the last move, which spares the walk through the table when nobody is dead. Who
  // dies after that move is noticed in the next.
  if (!_hasDead) return;
  for (auto& [uuid, monster] : _monsters) {
    if (monster->isAlive || !monster->lostUpdate(clock().frameMilliseconds())) continue;
    // places() and foughtPlaces() keep its entry until the next move, so after this they can't be
    // matched by index with the lists of monsters.
    std::erase(_fought, monster);
    monster->Dispose();
    // Leaves at once, because the loop mustn't go on over a table that has just lost an entry.
    return _monsters.remove(uuid);
  }
}

void MonsterManager::updateVisibility() {
  const auto cameras = CameraManager::Instance();
  const auto near = VicinageManager::Instance();
  // In a script's movie, or without a camera to measure by, all are shown and visibilityLimit
  // doesn't count.
  if (surroundings().isScriptMovie() || !cameras || !cameras->mainCamera || !near) {
    for (auto& [uuid, monster] : _monsters) monster->SetVisibility(true);
    return;
  }
  const View view = cameras->mainCamera->view();
  const float wide = view.projection(0, 0), high = view.projection(1, 1);
  const auto range = float(near->drawMonsterDistance);
  const Vector3 player = surroundings().player();
  const bool showsAll = near->drawPartyOnly;
  _candidates.clear();
  _candidates.reserve(_monsters.size());
  for (auto& [uuid, entry] : _monsters) {
    Monster& monster = *entry;
    // Shown before any test, so it neither needs to be near nor takes a place from the
    // visibilityLimit.
    if (monster.saliency & Monster::CHANNEL_BOSS) {
      monster.SetVisibility(true);
      continue;
    }
    // Tests the one point where the monster stands, with x mirrored for the view. Comparing with
    // depth saves a division: at depth 10 and a wide of 2, x may reach 5 to either side.
    const auto isOnScreen = [&] {
      const auto [x, y, z] = monster.m_position;
      const Vector3 at = view.toView.point({-x, y, z});
      return at.z >= 0 && std::abs(at.x * wide) <= at.z && std::abs(at.y * high) <= at.z;
    };
    const Vector3 way = monster.m_position - player;
    monster.distance = dot(way, way);
    // Both sides are squared, so no root is needed. The view test comes last, because it has to
    // transform a point.
    if (monster.distance <= range * range && (showsAll || monster.isDrawable()) && isOnScreen())
      _candidates.push_back(&monster);
    else
      monster.SetVisibility(false);
  }
  // The first one to be hidden; at the end, none is. With 70 candidates and a limit of 60,
  // nth_element brings the 60 nearest to the front, in no order, and the last 10 are hidden. That
  // is cheaper than sorting them all.
  auto hidden = _candidates.end();
  if (visibilityLimit > 0 && size_t(visibilityLimit) < _candidates.size()) {
    hidden = _candidates.begin() + visibilityLimit;
    std::ranges::nth_element(_candidates, hidden, {}, &Monster::distance);
  }
  for (auto monster = _candidates.begin(); monster != _candidates.end(); ++monster)
    (*monster)->SetVisibility(monster < hidden);
}

}  // namespace morva
