#include "sampleworld/world/pets.h"

#include "net/packets/account.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/pet_care.h"
#include "sampleworld/world/resurrection.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

const auto rememberedKennel = remembers<Kennel>("pets");

int32 natural(const Pet& pet, const char* status) {
  return masterNumber("IslandMonster", pet.about.id, status) * pet.about.lv / 100;
}
int32 mostHp(const Person& owner, const Pet& pet) {
  return owner.figure.level * 10 + pet.about.lv * 5 / 2 +
         (natural(pet, "Vit") + pet.about.bVit) * 15 + pet.about.love / 2;
}
int32 mostMp(const Pet& pet) { return pet.about.lv + (natural(pet, "Int") + pet.about.bInt) * 4; }

void tellPets(Person& owner) {
  PetHpMpChangePacketRes all;
  for (const auto& pet : owner.part<Kennel>().pets)
    all.array.push_back({pet.about.uuid, pet.hp, pet.mp});
  owner.send(all);
}

/// Who has a name on the island comes along.
void fetchPets(Person& who) {
  auto& kennel = who.part<Kennel>();
  auto& herd = who.part<IslandPets>();
  std::erase_if(kennel.pets, [&](const Pet& pet) { return !herd.find(pet.about.uuid); });
  for (const auto& kept : herd.pets) {
    const auto& about = kept.status.status;
    if (about.name.empty() || kennel.find(about.uuid)) continue;
    auto& pet = kennel.pets.emplace_back(Pet{about});
    pet.hp = mostHp(who, pet), pet.mp = mostMp(pet);
  }
}

void bringPets(Person& who) {
  auto& kennel = who.part<Kennel>();
  kennel.out = 0;
  if (who.figure.name != "Mira") fetchPets(who);
  if (who.figure.name == "Mira" && kennel.pets.empty()) {
    kennel.pets = {{{.uuid = 701,
                     .id = 1,
                     .name = spoken("モコ~Fluff"),
                     .lv = 40,
                     .love = 60,
                     .skill = 1,
                     .size = 90}},
                   {{.uuid = 702,
                     .id = 2,
                     .name = spoken("チュウ~Squeak"),
                     .lv = 35,
                     .love = 20,
                     .skill = 2,
                     .size = 110}},
                   {{.uuid = 703,
                     .id = 3,
                     .name = spoken("ゴロ~Rumble"),
                     .lv = 52,
                     .love = 35,
                     .skill = 3,
                     .size = 80}}};
    for (auto& pet : kennel.pets) pet.hp = mostHp(who, pet), pet.mp = mostMp(pet);
  }
  if (kennel.pets.empty()) return;
  PetInstructStatusPacket all{.instruct = kennel.orders};
  for (const auto& pet : kennel.pets) all.array.push_back(pet.about);
  who.send(all);
  tellPets(who);
}
const auto petGreeting = whenEntering<bringPets>(42);

// ---- What its owner wants

void accompany(Person& who, const AvatarUuidPacket& wish) {
  auto& kennel = who.part<Kennel>();
  const auto* pet = kennel.find(wish.uuid);
  if (!pet) return;
  kennel.out = wish.uuid;
  who.send(PetMorvaStatusPacket{pet->about, pet->hp, pet->mp, mostHp(who, *pet), mostMp(*pet)});
}
const auto accompanying = answers<accompany>(PI_PetAccompany);
const auto accompaniesNobody = refuses(PI_PetAccompany, PetMorvaStatusPacket{});

void sendPetHome(Person& who) {
  who.part<Kennel>().out = 0;
  tellResult(who, PI_PetReturn);
}
const auto sendingPetHome = answers<sendPetHome>(PI_PetReturn);

void orderPet(Person& who, const PetInstructData& orders) {
  who.part<Kennel>().orders = orders;
  tellResult(who, PI_UpdatePetInstruct);
}
const auto orderingPet = answers<orderPet>();

// ---- Fights

/// It learns, and now and then it finds something.
void rewardPet(Person& who, Pet& pet) {
  constexpr int32 kHerb = 1, kRareSword = -4001;
  auto& kills = who.part<Kennel>().kills;
  pet.about.love = int16(std::min(pet.about.love + 1, 100));
  if (++kills % 2 == 0) ++pet.about.bStr;
  who.send(ExpChangePetPacket{{pet.about, pet.hp, pet.mp, mostHp(who, pet), mostMp(pet)}, 12, 1});
  if (kills % 3 == 0) who.send(PetDropItemPacketRes2{kills % 2 ? kHerb : kRareSword, 1, 1});
}

void petStrikes(Person& who, const AvatarUuidPacket& wish) {
  auto& kennel = who.part<Kennel>();
  auto* pet = kennel.find(kennel.out);
  auto* monster = findMonster(who.world(), wish.uuid);
  if (!pet || pet->hp <= 0 || !monster || monster->isDead()) return;
  claim(who, *monster);
  using Blow = PetAttackPacketRes;
  const int32 kind = kennel.blows++ % 5;  // the third one fails, the fifth is critical
  const bool isMagic = kind == 3 && kennel.orders.magicUse > 0;
  const int32 damage = kind == 2 ? 0 : kind == 4 ? 36 : 18;
  who.send(Blow{monster->uuid, damage,
                int16((damage ? Blow::FLAG_HIT : 0) | (isMagic ? Blow::FLAG_MAGIC : 0) |
                      (kind == 4 ? Blow::FLAG_CRITICAL : 0))});
  wound(who, *monster, damage);
  if (monster->isDead()) rewardPet(who, *pet);
}
const auto strikingPet = answers<petStrikes>(PI_PetAttack);

void petHeals(Person& who, const PetHealPacket& wish) {
  constexpr int32 kCost = 20;
  auto& kennel = who.part<Kennel>();
  auto* pet = kennel.find(kennel.out);
  if (!pet || pet->hp <= 0) return;
  pet->mp = std::max(pet->mp - kCost, 0);
  const bool isForOwner = wish.targetType == PetHealPacket::TARGET_MASTER;
  const int32 most = isForOwner ? maxHp(who) : mostHp(who, *pet), healed = most / 4;
  who.send(PetHealPacketRes{healed, wish.targetType});
  if (isForOwner) {
    setHp(who, uint8(std::min(who.hp + 255 / 4, 255)));
  } else {
    pet->hp = std::min(pet->hp + healed, most);
  }
  tellPets(who);
}
const auto healingPet = answers<petHeals>();

void hurtPet(Person& owner, Pet& pet, int32 damage) {
  pet.hp -= damage;
  owner.send(PetDamagePacketRes{pet.about.uuid, damage, std::max(pet.hp, 0), 0});
  if (pet.hp <= 0) pet.hp = -mostHp(owner, pet);
  tellPets(owner);
}

/// Twenty seconds after its fall it is up again.
void letPetsRest(GameServer& world) {
  constexpr int32 kSteps = 20;
  for (const auto& who : world.people()) {
    if (!who->isPlayed()) continue;
    bool hasChanged = false;
    for (auto& pet : who->part<Kennel>().pets) {
      const int32 most = mostHp(*who, pet);
      if (pet.hp > 0 && pet.mp >= mostMp(pet)) continue;
      pet.mp = std::min(pet.mp + 5, mostMp(pet));
      if (pet.hp <= 0 && (pet.hp += most / kSteps + 1) >= 0) pet.hp = most / 2;
      hasChanged = true;
    }
    if (hasChanged) tellPets(*who);
  }
}
const auto restingPets = every<letPetsRest>(1);

void hurtByHand(Person& who, std::istream& words) {
  int32 damage = 0;
  words >> damage;
  auto& kennel = who.part<Kennel>();
  if (auto* pet = kennel.find(kennel.out)) hurtPet(who, *pet, damage);
}
const auto hurting = order<hurtByHand>("hurtpet DAMAGE");

}  // namespace

bool hitsPet(Person& owner, int32 damage) {
  auto& kennel = owner.part<Kennel>();
  auto* pet = kennel.find(kennel.out);
  if (!pet || pet->hp <= 0 || ++kennel.threats % 2) return false;
  hurtPet(owner, *pet, damage);
  return true;
}

}  // namespace morva::sample
