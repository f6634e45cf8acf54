/*
 * Answers a script's question about the player's character by looking its number up in a table of
 * small readers, and takes a few numbers back. Readers get the script and the player's status,
 * though many ask the customer's state instead. Numbers from 300 on bypass the table and index the
 * bonus values. Reading and writing are no mirror images: a position is read from the script's own
 * place if it has one, but written to the player. Writing needs a player, while the table answers
 * 0 without one.
 */
#include "script/engine/character_parameters.h"

#include <algorithm>
#include <stdexcept>

#include "battle/buff.h"
#include "battle/calc_status.h"
#include "characters/player.h"
#include "engine/base/numbers.h"
#include "foundation/localized_text.h"
#include "net/environment.h"
#include "script/engine/script.h"
#include "skills/rules/bonus.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/guild.h"
#include "state/master/item.h"
#include "state/party.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

// Number 300 is index 0 of the bonus values, 305 is index 5.
constexpr int32 kBonus = 300;  // the first one

/// Where the player is for the script: that may lie behind on the player's way.
Vector2 placeOf(const Script& script) {
  // The player is asked even when the script has a place of its own, so there must be one. In the
  // result y holds the world's z.
  const Vector3 player = Player::Instance()->m_position;
  return script.scCurrentPosition.value_or(Vector2{player.x, player.z});
}
int32 coordinate(float value) {
  const int32 whole = toWhole<int32>(value);
  // The fraction goes before the scaling. With the setting on, 37 is read as 9472, the scale that
  // writing expects: 9472 / 256 is 37 again.
  return featureConfig().isFixReadParamGetPosition == 1 ? whole * 256 : whole;
}

int32 heightOf(const Script& script) {
  const auto& own = script.scCurrentPosition;
  const float height =
      own ? AreaManager::Instance()->ground.getHeight(*own) : Player::Instance()->m_position.y;
  // In tenths, less one: a height of 2.5 gives 24.
  return toWhole<int32>(height * 10 - 1);
}

int32 speedOf(const AvatarStatus& status) {
  constexpr int32 kUnarmed = 9999;
  const int32 interval = weaponInterval(Player::Instance()->getWeaponType());
  // Agility counts in whole twelfths, so 130 takes off 10 and 11 takes off nothing. A weapon
  // without an interval starts from 9999, and the result stops at 0.
  return std::max(0, (interval ? interval : kUnarmed) - status.bAgi / 12);
}

/// As scripts number weapons; 0 is none.
int32 weaponKind() {
  // The order is the numbering: a sword is 1, a bow 2, a missile 5. Putting a kind in between
  // would renumber those after it.
  constexpr int32 kKinds[] = {ItemDB::TYPE_SWORD, ItemDB::TYPE_BOW, ItemDB::TYPE_WAND,
                              ItemDB::TYPE_CLAW, ItemDB::TYPE_MISSILE};
  const auto* found = std::ranges::find(kKinds, Player::Instance()->getWeaponType());
  return found == std::end(kKinds) ? 0 : int32(found - kKinds) + 1;
}

/// A bit for each that the player has, though hardly any counts while a script runs.
int32 ailments() {
  struct Ailment {
    int32 bit, category;
  };
  // The bits have gaps, as 4 and 128 to 2048 stand for nothing here. ABNORMAL_POISON and
  // ABNORMAL_STAN together give 9.
  constexpr Ailment kAilments[] = {
      {1, Buff::ABNORMAL_POISON},        {2, Buff::ABNORMAL_PARALYSIS},
      {8, Buff::ABNORMAL_STAN},          {16, Buff::ABNORMAL_DARK},
      {32, Buff::ABNORMAL_IGNITION},     {64, Buff::ABNORMAL_FROZEN},
      {4096, Buff::ABNORMAL_ENERVATION}, {8192, Buff::ABNORMAL_DIZZINESS},
      {16384, Buff::ABNORMAL_BLEED},     {32768, Buff::ABNORMAL_TERROR}};
  int32 bits = 0;
  for (const auto& [bit, category] : kAilments)
    if (SkillManager::isAbnormalExist(category, true)) bits |= bit;
  return bits;
}

/// In whole levels, up to what the server allows for now.
int32 craftLevel(int16 points) {
  const int32 level = points / 100;
  // 1234 points make level 12, or 10 under a cap of 10. Where the environment has no cap, the
  // level is compared with itself and stays.
  return std::min(level, environmentValue(EnvironmentValue::CraftCap).value_or(level));
}

struct Parameter {
  int32 id;
  int32 (*read)(const Script& script, const AvatarStatus& status);
};
// The argument is pasted behind "status.", so it may be a whole expression, but each further
// member needs its own "status.". Parameter 31 relies on this: level 50 with bInt 30 gives 40 +
// 120 + 16 = 176.
#define STATUS(member) \
  [](const Script&, const AvatarStatus& status) { return int32(status.member); }
#define VALUE(value) [](const Script& script, const AvatarStatus&) { return int32(value); }
#define CRAFT(member) \
  [](const Script&, const AvatarStatus& status) { return craftLevel(status.member); }
constexpr Parameter kParameters[] = {
    {1, [](auto&, auto&) { return customer().part<PlayerStatus>().status.bMoney; }},
    {2, STATUS(bLevel)},
    {3, STATUS(bStatusPoint)},
    {4, STATUS(gender + 1)},
    {5, [](auto&, auto&) { return customer().part<PlayerStatus>().status.bExperience; }},
    {6, [](auto&, auto&) { return Player::Instance()->getNextExp(); }},
    {7, STATUS(bHP)},
    {8, STATUS(maxHP)},
    {9, STATUS(bMP)},
    {10, STATUS(maxMP)},
    {12, VALUE(coordinate(placeOf(script).x))},
    {13, VALUE(coordinate(placeOf(script).y))},
    {14, [](auto&, auto&) { return weaponKind(); }},
    {15, STATUS(bStr)},
    {16, STATUS(bInt)},
    {17, STATUS(bVit)},
    {18, STATUS(bAgi)},
    {19, STATUS(bDex)},
    {20, STATUS(bLuk)},
    {21, [](auto&, auto&) { return 240; }},  // the highest level
    {23, [](auto&, auto&) { return int32(customer().part<Party>().members.size()); }},
    {24, VALUE(script.equipPosition)},
    {25, VALUE(script.equipPosition)},
    {27, VALUE(heightOf(script))},
    {28, [](auto&, auto& status) { return speedOf(status); }},
    {29, [](auto&, auto&) { return customer().part<ScriptState>().GetScriptParam(29); }},
    {31, STATUS(bLevel * 80 / 100 + status.bInt * 4 + 16)},
    {32, STATUS(bLevel * 80 / 100 + status.bInt * 4 + 16)},
    {34, [](auto&, auto&) { return ailments(); }},
    {35, [](auto&, auto&) { return ailments(); }},
    {36, [](auto&, auto&) { return 1; }},  // a phone
    {38, [](auto&, auto&) { return customer().part<ScriptState>().GetScriptParam(38); }},
    {43, [](auto&, auto&) { return int32(customer().part<Friends>().members.size()); }},
    {46, [](auto&, auto&) { return customer().part<Guild>().about.guilduuid; }},
    {47, [](auto&, auto&) { return customer().part<ChatRoom>().about.groupuuid; }},
    {54, CRAFT(bForge)},
    {55, CRAFT(bWoodwork)},
    {56, CRAFT(bNeedlework)},
    {57, CRAFT(bChasing)},
    {58, CRAFT(bAlchemy)},
    {59, CRAFT(bCooking)},
};
#undef CRAFT
#undef STATUS
#undef VALUE

void placePlayer(Script& script, float x, float z) {
  const auto player = Player::Instance();
  player->UpdatePositionWithHeight(x, z);
  player->walk.passed.clear();
  script.isUpdatedWithSCCurrentPos = true;
}

}  // namespace

int32 readCharacterParameter(const Script& script, int32 id) {
  if (id >= kBonus) return serverBStatus().at(size_t(id - kBonus));
  const auto found = std::ranges::find(kParameters, id, &Parameter::id);
  const auto player = Player::Instance();
  // Many readers use the player unasked, so this check must come before the call. An unknown
  // number, such as 11, gives 0, too.
  return found == std::end(kParameters) || !player ? 0 : found->read(script, player->status);
}

/// The server keeps what lasts; here only what shows at once changes.
void writeCharacterParameter(Script& script, int32 id, int32 value) {
  const auto player = Player::Instance();
  auto& status = player->status;
  switch (id) {
    case 1:
      // The money itself stays as it is; a negative value only brings a message.
      if (value < 0) textLog().say(MSG_ERROR, "genius_rezuv_full");
      break;
    case 4:
      // Reading adds the 1 that is taken off here: a script's 1 is stored as 0.
      status.gender = int16(value - 1);
      break;
    case 8:
      status.maxHP = value;
      break;
    case 10:
      status.maxMP = value;
      break;
    case 12:
      // Whole division drops the rest, so 9599 leads to 37 just as 9472 does. The other axis comes
      // from the player, not from the script's place.
      placePlayer(script, float(value / 256), player->m_position.z);
      break;
    case 13:
      placePlayer(script, player->m_position.x, float(value / 256));
      break;
    default:
      // This adds instead of replacing: writing 5 twice raises the bonus by 10. Other numbers
      // below 300 change nothing.
      if (id >= kBonus) bStatus().at(size_t(id - kBonus)) += value;
  }
}

}  // namespace morva
