/*
 * Runs monsters' attacks on the ground from the server's notice to the last circle.
 * AddExtendRangeAttack finds the attack's row, lays out its circles and makes their models; Update
 * then takes each attack through waiting, striking and finishing, and removes it. Whether the
 * player is hit is worked out here and sent to the server as a count. The models belong to the
 * attacks, so an attack has to go through dispose before it is dropped.
 */
#include "battle/extend_range_attack.h"

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/log.h"
#include "foundation/ground_plane.h"
#include "foundation/lifetimes.h"
#include "gfx/archives/scrambled_lines.h"
#include "net/packets/monster.h"
#include "net/requests/monster.h"
#include "net/requests/position.h"
#include "presentation/effects/effect_manager.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "world/area/map_change.h"
#include "world/people.h"
#include "world/surroundings.h"

namespace morva {
namespace {

PerDownload<ExtendRangeAttackManager> theAttacks;

// Attacks are tied to places in the old area, so a change of map clears them with their models.
const auto attacksGo = onMapChange(MapChange::REMOVE_AREA_ATTACKS, [](AreaManager&) {
  extendRangeAttacks().ClearExtendRangeAttack();
});

constexpr const char *kArchive = "effect.zip", *kWarning = "attack_area_1.d4d";

/// Where the attack is aimed at; none when it can't be.
std::optional<Vector3> aimOf(const ExtendRangeAttackManager::Notice& notice) {
  // Where somebody stands now counts before the place in the notice, which serves only for a
  // target that isn't found here.
  if (notice.targetUuid == customer().loginAvatarUuid && people().player)
    return people().player->m_position;
  if (const auto near = neighbourOf(notice.targetUuid)) return near->m_position;
  // Only -1 in all three means that there is no place; -1, 0, 5 is still one.
  if (notice.posX == -1 && notice.posY == -1 && notice.posZ == -1) return {};
  return Vector3{float(notice.posX), float(notice.posY), float(notice.posZ)};
}

/// Its model's parent is that of all effects.
Ref<Objectmbac> makeModel(const std::string& file, Vector3 at, Vector3 scale) {
  const auto effects = EffectManager::Instance();
  // Without a parent there is no model. The attack goes on all the same: whoever uses a model here
  // checks for null first.
  if (!effects) return nullptr;
  auto& model = ModelFactory::Instantiate<Objectmbac>();
  model.initialize();
  model.loadD4DMBACZip(kArchive, file, 0, 4, &effects->effectTree());
  model.m_position = at;
  model.m_scale = scale;
  model.drawFrame();
  return model;
}

/// Game masters read why nothing comes of an attack.
bool refuse(const char* why) {
  if (isGameMaster()) logInfo("ExAttack {}", why);
  return false;
}

// The reference is emptied before the model is disposed of, so a second call does nothing. dispose
// relies on that, as begin has already taken the warnings away.
void disposeModel(Ref<Objectmbac>& model) {
  if (auto* there = std::exchange(model, nullptr).get()) there->Dispose();
}

}  // namespace

ExtendRangeAttackManager& extendRangeAttacks() { return *theAttacks; }

void ExtendRangeAttackManager::LoadInformation() {
  const auto lines = scrambledLines("bin.zip", "bin/ExtendAttackData.bin");
  // An empty result keeps the old table; otherwise it is cleared first, or a second reading would
  // double the rows.
  if (!lines.empty()) _table.clear();
  for (const auto& line : lines) try {
      if (auto row = readAttackLine(line)) _table[row->area].push_back(std::move(*row));
    } catch (const std::invalid_argument&) {
      // The first damaged line ends the reading. Rows before it stay in the table.
      return logError("the table of attacks on the ground has a damaged line: {}", line);
    }
}

const ExtendRangeAttackData* ExtendRangeAttackManager::find(int32 species, uint8 attack) {
  // Species 1234 is monster 34 of area 12: the hundreds choose the rows, the rest is compared
  // below.
  const auto rows = _table.find(species / 100);
  if (rows == _table.end()) {
    // Even when the reading brings the rows, this call answers null and its attack is dropped; the
    // next one finds them. An area that the table lacks has the file read at each call.
    LoadInformation();
    return nullptr;
  }
  for (const auto& row : rows->second)
    if (row.monster == species % 100 && row.attack == attack) return &row;
  return nullptr;
}

bool ExtendRangeAttackManager::AddExtendRangeAttack(const Notice& notice) {
  const auto monster = monsterOf(notice.monsterUuid);
  if (!monster) return refuse("モンスターいない");
  const auto* kind = find(monster->species, uint8(notice.atkNo));
  if (!kind) return refuse("攻撃のデータないよ");
  // Stays 0 for an attack that isn't aimed, which then needs no target at all.
  float heading = 0;
  if (isAimed(*kind)) {
    const auto aim = aimOf(notice);
    if (!aim) return refuse("攻撃パターン追加失敗");
    heading = radians(yawOf(*aim - monster->m_position));
  }
  // The seed comes with the notice and goes unchanged to both layOut and yawDuring, so that
  // circles and the monster's turn are worked out from the same number.
  const auto circles = layOut(*kind, monster->m_position, notice.randSeed, heading);
  if (!circles) return refuse("設定されていない攻撃パターン");
  // The row is copied, because a later LoadInformation may clear the table while this attack still
  // runs.
  Attack attack{.kind = *kind, .monster = notice.monsterUuid};
  for (const auto& circle : *circles) attack.areas.push_back(makeArea(circle, kind->effect));
  if (const auto yaw = yawDuring(*kind, notice.randSeed, heading)) monster->setRotation(*yaw);
  monster->setAnimIndex(Monster::ATTACK);  // it makes ready
  _attacks.push_back(std::move(attack));
  return true;
}

ExtendRangeAttackManager::Area ExtendRangeAttackManager::makeArea(const AttackCircle& circle,
                                                                  int32 effect) {
  constexpr float kFrame = 100;  // milliseconds
  Area area{.circle = circle,
            .warning = makeModel(kWarning, circle.at, {circle.size, 1, circle.size}),
            .strike = makeModel(fmt::format("attack_pattern_{}.d4d", effect), circle.at,
                                {circle.startSize, 2, circle.startSize})};
  // At least one frame, so that the length derived from it below is never zero.
  const int32 frames = area.strike ? std::max(area.strike->getMaxFrame(0), 1) : 1;
  if (area.strike) {
    area.strike->m_maxFrame = area.strike->GetAnimMaxFrame(0);
    area.strike->SetVisibility(false);
  }
  // A circle without a time of its own lasts as long as its animation: 12 frames make 1200
  // milliseconds. From here on the time is set, and updateArea reads it without asking.
  if (!area.circle.time) area.circle.time = float(frames) * kFrame;
  return area;
}

void ExtendRangeAttackManager::Update(int32 milliseconds) {
  for (auto& attack : _attacks) step(attack, milliseconds);
  // Ended attacks are removed after all have been stepped, so the list doesn't change during the
  // loop.
  std::erase_if(_attacks, [](Attack& attack) {
    if (attack.state != Attack::FUNCTION_END) return false;
    dispose(attack);
    return true;
  });
}

void ExtendRangeAttackManager::step(Attack& attack, int32 milliseconds) {
  const auto monster = monsterOf(attack.monster);
  attack.time += float(milliseconds);
  if (attack.state == Attack::WAIT) {
    if (attack.time < attack.kind.waitTime) {
      for (auto& area : attack.areas)
        if (area.warning) area.warning->update();
      return;
    }
    // What exceeds the wait counts for the strike: with a wait of 1000 and 1023 passed, striking
    // starts at 23. If the monster is gone by now, the attack ends without a strike.
    attack.time -= attack.kind.waitTime;
    attack.state = monster ? Attack::FUNCTION : Attack::FUNCTION_END;
    if (monster) begin(attack);
  } else if (attack.state == Attack::FUNCTION) {
    if (!monster || !monster->isAlive) {
      attack.state = Attack::FUNCTION_END;
      return;
    }
    const float end = attack.kind.functionTime;
    // The state changes before the strike, yet this frame still strikes, with its time cut to the
    // end, so a long frame doesn't skip the last moment.
    if (attack.time >= end) attack.state = Attack::FUNCTION_FINISH;
    const int32 hits = strike(attack, std::min(attack.time, end));
    const auto player = Player::Instance();
    if (hits && player && player->isAlive())
      SendMonsterExtendRangeAttackHit(attack.kind.pattern, attack.monster, attack.kind.attack,
                                      hits);
  } else if (attack.state == Attack::FUNCTION_FINISH) {
    // Circles may outlast functionTime. They play to their end here, whether or not the monster
    // still lives, and the count of hits isn't sent.
    strike(attack, attack.time);
    if (std::ranges::all_of(attack.areas, &Area::isOver)) attack.state = Attack::FUNCTION_END;
  }
}

void ExtendRangeAttackManager::begin(Attack& attack) {
  // The caller has made sure that the monster exists; it isn't checked again.
  const auto monster = monsterOf(attack.monster);
  monster->setAnimIndex(Monster::STOP);
  monster->m_repeatFlag = Objectmbac::ONCE;
  monster->setTotal(0);
  for (auto& area : attack.areas) disposeModel(area.warning);
}

/// How many circles hit the player now.
int32 ExtendRangeAttackManager::strike(Attack& attack, float time) {
  // The predicate does the work of the frame, too: count_if calls it once for each circle, so none
  // is left out after a hit.
  return int32(
      std::ranges::count_if(attack.areas, [&](Area& area) { return updateArea(area, time); }));
}

bool ExtendRangeAttackManager::updateArea(Area& area, float time) {
  const auto& circle = area.circle;
  const float length = *circle.time, since = time - circle.wait;
  const bool strikes = since >= 0 && since <= length;
  if (area.strike) area.strike->SetVisibility(strikes);
  // At exactly its full length a circle is over and still strikes once more, at full size.
  if (since >= length) area.isOver = true;
  if (!strikes) return false;
  const float part = length > 0 ? since / length : 1;
  // From startSize 2 to size 6, a circle is 4 wide in radius after 500 of 1000 milliseconds.
  const float size = std::lerp(circle.startSize, circle.size, part);
  if (area.strike) {
    area.strike->m_scale = {size, 2, size};
    area.strike->setTotal(part * float(area.strike->m_maxFrame));
    area.strike->drawFrame();
  }
  const auto& player = people().player;
  // Each circle hits the player once at most, however long they stay in it.
  if (area.hasHit || !player) return false;
  const Vector3 way = player->m_position - circle.at;
  // Squares are compared, on the ground only: height doesn't matter, and the very edge is outside.
  if (way.x * way.x + way.z * way.z >= size * size) return false;
  area.hasHit = true;
  if (circle.push != 0) throwBack(area, circle.at);
  return true;
}

void ExtendRangeAttackManager::throwBack(const Area& area, Vector3 from) {
  const auto player = Player::Instance();
  if (!player) return;
  // The place and turn from before the throw have to be noted first, as the next two calls change
  // them.
  SkillManager::setWarpBeforePosAndRot(customer().loginAvatarUuid, player->m_position,
                                       player->m_rotation);
  // Facing the centre gives the direction: the player is then moved backwards by push, away from
  // it.
  player->LookAtTargetPosition(from);
  player->moveWarp(player->m_position - wayOf(player->m_rotation.y) * area.circle.push);
  if (!surroundings().isWarping()) PlayerMove(player->m_position.x, player->m_position.z);
}

void ExtendRangeAttackManager::dispose(Attack& attack) {
  for (auto& area : attack.areas) disposeModel(area.warning), disposeModel(area.strike);
}

void ExtendRangeAttackManager::follow(int32 oldUuid, int32 newUuid) {
  for (auto& attack : _attacks)
    if (attack.monster == oldUuid) attack.monster = newUuid;
}

void ExtendRangeAttackManager::ClearExtendRangeAttack() {
  for (auto& attack : _attacks) dispose(attack);
  _attacks.clear();
}

}  // namespace morva
