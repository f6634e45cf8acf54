/*
 * Turns what the server says of a pet's deeds into log lines, effects, sounds and numbers over
 * heads. Each function takes the pet and one packet. Two of them change the pet as well:
 * showPetAttack notes that it has cast magic, and showPetGain has it learn its new base between
 * two readings of its statuses.
 */
#include "features/pet/pet_news.h"

#include "battle/monster_manager.h"
#include "features/pet/pet_monster.h"
#include "foundation/localized_text.h"
#include "presentation/screen/rare_item_banner.h"
#include "skills/rules/book.h"
#include "skills/stage.h"
#include "state/item.h"

namespace morva {
namespace {

// Milliseconds
constexpr int32 kSwing = 300, kHit = 500;

template <class... Args>
void tellPetNews(int32 type, const char* key, const Args&... arguments) {
  stage().line(type, getRString(key, arguments...));
}

void floatOver(const Object3D& who, int32 number, uint32 color) {
  stage().number(
      {.at = who.m_position, .number = number, .color = color, .range = DRAWRANGE_Player});
}

}  // namespace

void showPetAttack(PetMonster& pet, const PetAttackPacketRes& blow) {
  constexpr int32 kBlow = 101, kImpact = 102, kMagic = 7501;
  const auto monster = monsterOf(blow.monsterUuid);
  if (!monster) return;
  if (blow.flag & PetAttackPacketRes::FLAG_MAGIC) pet.hasCastMagic = true;
  // The pet's own mark decides, not this packet's flag, so magic noted earlier and not yet cleared
  // counts, too. A plain blow shows kBlow; magic shows the effect and sound of its skill, or
  // neither when that skill isn't found.
  const auto magic = pet.hasCastMagic ? SkillManager::getDBSkill(kMagic) : std::nullopt;
  if (magic || !pet.hasCastMagic) {
    stage().effect({.id = magic ? magic->m_effectID : kBlow,
                    .from = pet,
                    .to = monster,
                    .place = EFFECT_AT_TARGET,
                    .turn = EFFECT_BILLBOARD,
                    .delay = kHit});
    magic ? stage().sound(magic->m_SEID, kSwing) : stage().systemSound(kBlow, kSwing);
  }
  // The log goes by the flag, but the word over the monster goes by the damage alone.
  if (blow.flag & PetAttackPacketRes::FLAG_HIT)
    tellPetNews(MSG_BLOG,
                blow.flag & PetAttackPacketRes::FLAG_CRITICAL ? "pet_attack_crytical_damage"_text
                                                              : "pet_attack_damage"_text,
                pet.m_name, monster->m_name, blow.dmg);
  if (blow.dmg == 0) {
    stage().number({.at = monster->m_position, .word = "MISS", .range = DRAWRANGE_Player});
    return;
  }
  stage().systemSound(kImpact, kHit);
  floatOver(*monster, blow.dmg, COLOR_DMG_NORMAL);
}

void showPetDamage(const PetMonster& pet, const PetDamagePacketRes& damage) {
  constexpr int32 kDevotion = 7041, kDevoted = 9003;
  constexpr uint32 kRed = 0xFFFF0000;
  if (damage.type == PetDamagePacketRes::TYPE_DEVOTION) {
    // Without this skill the line, effect and sound are all left out, yet the red number below
    // still appears.
    if (const auto skill = SkillManager::getDBSkill(kDevoted)) {
      stage().line(MSG_BLOG, GetSkillName(kDevotion) + getRString("skill_bikkuri"));
      tellPetNews(MSG_BLOG, "pet_devotion"_text, pet.m_name);
      stage().effect({.id = skill->m_effectID, .from = pet, .to = pet});
      stage().sound(skill->m_SEID, 0);
    }
  } else {
    tellPetNews(MSG_BLOG,
                damage.type == PetDamagePacketRes::TYPE_CRITICAL
                    ? "pet_attack_get_crytical_damage"_text
                    : "pet_attack_get_damage"_text,
                pet.m_name, damage.dmg);
  }
  floatOver(pet, damage.dmg, kRed);
}

void showPetHeal(const PetMonster& pet, const PetHealPacketRes& healed) {
  constexpr int32 kHeal = 5002, kSound = 42;
  const auto player = Player::Instance();
  const bool isForMaster = healed.targetType == PetHealPacket::TARGET_MASTER;
  if (!isForMaster && healed.targetType != PetHealPacket::TARGET_ME) return;
  // The cast names the common base, so that both branches give a reference to the one who is
  // healed and nothing is copied.
  const Object3D& whom = isForMaster ? static_cast<const Object3D&>(*player) : pet;
  tellPetNews(MSG_BLOG, "pet_heal"_text, pet.m_name, whom.m_name, healed.heal);
  if (const auto skill = SkillManager::getDBSkill(kHeal)) {
    stage().effect({.id = skill->m_effectID, .from = whom, .to = whom, .delay = kHit});
    stage().systemSound(kSound, kSwing);
  }
  // A pet that heals itself gets the line and the effect, but no number.
  if (isForMaster) floatOver(whom, healed.heal, COLOR_HPRECOVER);
}

void showPetGain(PetMonster& pet, const ExpChangePetPacket& gain) {
  if (gain.exp) tellPetNews(MSG_INFO, "island_pet_upexp_battle"_text, pet.m_name, gain.exp);
  if (gain.love) tellPetNews(MSG_INFO, "island_pet_loveup_battle"_text, pet.m_name, gain.love);
  // learn replaces the base, so the old totals have to be read first. They hold the bonuses and
  // the cap: a base that grows from 250 to 252 under a bonus of 20 is 255 both times, and no line
  // is told.
  const auto before = pet.getStatuses();
  pet.learn(gain.status.status);
  const auto now = pet.getStatuses();
  for (size_t i = 0; i < now.size(); ++i)
    if (now[i] > before[i])
      tellPetNews(MSG_INFO, "island_pet_lvup_battle"_text, pet.m_name,
                  getRString(kPetStatusNames[i]));
}

/// A number below 0 marks what is rare.
void showPetDrop(const PetMonster& pet, const PetDropItemPacketRes2& found) {
  constexpr int32 kAfterTheFoe = 700;
  // The sign is only a mark, so -120 and 120 are looked up as the same item; just the first gets
  // the longer name and the banner.
  const auto item = GetItemData(std::abs(found.itemID));
  if (!item->isKnown) return;
  std::string name = item->name;
  if (found.itemID < 0) {
    name = nameWithMarks(*item, found.slotNum, found.star);
    if (auto banners = RareTelopManager::Instance()) banners->AddItem(name);
  }
  stage().line(MSG_ITEM, getRString("pet_drop", pet.m_name, name), kAfterTheFoe);
}

}  // namespace morva
