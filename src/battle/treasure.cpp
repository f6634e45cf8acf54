/*
 * Lets one dropped treasure lie in the field and tells the player what they got. The server's word
 * waits in the customer's Treasure part, and the manager's update() takes it out and works it off:
 * losses, then a new drop, then what was taken. TreasureObj draws the chest and its name plate. A
 * touch only sends the request and clears isThere, after which the manager removes the object.
 */
#include "battle/treasure.h"

#include "audio/se_manager.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "net/requests/monster.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/overlay/name_plate.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/master/monster.h"
#include "state/monster.h"
#include "ui/log/text_log.h"
#include "world/area/map_change.h"
#include "world/motion_time.h"
#include "world/people.h"
#include "world/surroundings.h"

namespace morva {
namespace {

const auto placedTreasures = inScenes<TreasureObjManager>("Game");

const auto treasuresGo = onMapChange(MapChange::REMOVE_TREASURES, [](AreaManager&) {
  if (auto treasures = TreasureObjManager::Instance()) treasures->Dispose();
});

constexpr float kSize = .4f;  // of its effects
constexpr int32 kAllHealed = 9907;

/// For game masters.
const char* nameOfGift(int32 buff) {
  // An unknown number gives nullptr, and GetTreasure() then logs no such line; 0 has a text of its
  // own.
  switch (buff) {
    case 9901:
      return "debug: 落し物　バフ [攻撃力UP ] ";
    case 9902:
      return "debug: 落し物　バフ [防御力UP ] ";
    case 9903:
      return "debug: 落し物　バフ [自然回復 ] ";
    case 9904:
      return "debug: 落し物　バフ [経験値UP ] ";
    case 9905:
      return "debug: 落し物　バフ [狂戦士化 ] ";
    case 9906:
      return "debug: 落し物　バフ [無限奥義 ] ";
    case kAllHealed:
      return "落し物　 全て回復";
    case 0:
      return "落し物　 アイテムでした";
    default:
      return nullptr;
  }
}

}  // namespace

void TreasureObj::lie(Vector3 place) {
  constexpr int32 kSparkle = 90, kWaits = 2;
  // Has to be set before update() below, which puts the name plate at m_position.
  m_position = place;
  _chest = ModelFactory::Instantiate<Objectmbac>(&object());
  _chest->initialize();
  _chest->loadD4DMBACZip("effect.zip", "effect_7019.d4d", kWaits, 15, &object());
  _chest->SetRenderType(RenderType::TREASURE_OBJECT);
  _mark = std::make_shared<NamePlate>();
  AddEffect({.id = kSparkle, .from = place, .to = place, .scale = kSize});
  update();
}

void TreasureObj::update() {
  _chest->m_animeSpeed = motionStep();
  _chest->update();
  push();
  _mark->SetDrawParameter(m_position,
                          {.name = getRString("treasure_here"_text), .comesFirst = true});
}

void TreasureObj::isTouched() {
  // Clearing isThere also makes the manager dispose of the chest at its next update(), without
  // waiting for the server's answer.
  if (std::exchange(isThere, false)) SendMonsterTreasureGet();
}

void TreasureObjManager::Dispose() {
  // _treasure is empty before the object is disposed of, so treasure() doesn't hand out one that
  // is being taken down, and a second call does nothing.
  if (auto* there = std::exchange(_treasure, nullptr).get()) there->Dispose();
}

/// What lies where the player goes waits for that map: the old one goes with all that lies on it.
void TreasureObjManager::update() {
  // The exchange empties the stored part, so that a drop or a gift is worked off once. During a
  // warp an empty Treasure stands in and the stored one isn't touched.
  const auto [isLost, drop, taken] =
      surroundings().isWarping() ? Treasure() : std::exchange(customer().part<Treasure>(), {});
  // A loss goes before a drop: if both come in one frame the old chest makes room first, else
  // CreateObj() would refuse the new one and Dispose() would then leave nothing.
  if (isLost) Dispose();
  if (drop) CreateObj(drop->pos);
  for (const auto& one : taken) GetTreasure(one);
  if (!_treasure) return;
  if (_treasure->isThere)
    _treasure->update();
  else
    Dispose();
}

/// One at a time. In a wall nobody could reach it.
void TreasureObjManager::CreateObj(PacketPosition place) {
  // A drop is passed over while another still lies there. One that was touched but not yet removed
  // gives way to it.
  if (_treasure && _treasure->isThere) return;
  Dispose();
  auto [x, z] = place.wholeUnits();
  auto& land = surroundings();
  // Both coordinates are replaced together, so a blocked place becomes the player's own, not a mix
  // of the two.
  if (!land.isGround(x, z)) x = land.player().x, z = land.player().z;
  const auto effects = EffectManager::Instance();
  auto& treasure =
      ModelFactory::Instantiate<TreasureObj>(effects ? &effects->effectTree() : &object());
  treasure.initialize();
  treasure.lie({x, land.groundHeight(x, z), z});
  _treasure = treasure;
}

void TreasureObjManager::GetTreasure(const MonsterTreasureGetPacketRes& taken) {
  constexpr int32 kSound = 42, kLight = 7003, kLater = 500;
  const auto [species, buff] = taken;
  if (auto sounds = SEManager::Instance()) sounds->PlaySystemSE(kSound);
  const auto& player = people().player;
  if (buff && player) AddEffect({.id = kLight, .from = player, .to = player, .scale = kSize});
  // species holds two numbers in one: 1234 is looked up as 34 and 12. If no monster is found the
  // message appears with an empty name.
  const auto monster = FindDBMonster(species % 100, species / 100);
  const auto name = monster ? shownMonsterName(monster->name) : "";
  textLog().say(MSG_ITEM, "monster_treasure_get"_text, name);
  // No buff, no second line. kAllHealed has its own text, since the other one names a span that
  // wouldn't fit it.
  if (buff)
    textLog().AddLogAddWait(MSG_ITEM,
                            buff == kAllHealed ? getRString("buff_HPMP_max"_text)
                                               : getRString("buff_x_minit_pwup"_text, 1),
                            kLater);
  const char* gift = isGameMaster() ? nameOfGift(buff) : nullptr;
  if (gift) textLog().SetLog(MSG_ERROR, gift);
}

}  // namespace morva
