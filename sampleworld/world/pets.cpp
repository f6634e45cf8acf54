/*
 * Lets a player's pets come along and fight. On entering, bringPets fills the Kennel part with the
 * named pets of the island; what they have learned stays in IslandPets and is looked up by uuid
 * whenever it is needed. accompany chooses the one that is out, and striking, healing and taking
 * blows concern that one. A kill gives experience back to the island's pet through learn. Hp of 0
 * or less means fallen, and letPetsRest counts it up until the pet can stand again.
 */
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

const auto rememberedKennel = remembers<Kennel>("pets at the side");

/// As it is on its island. Nobody, once it has left there.
PetBaseStatusPacket aboutOf(Person& owner, const Pet& pet) {
  // Looked up each time, so a level gained in a fight counts at once.
  const auto* kept = owner.part<IslandPets>().find(pet.uuid);
  return kept ? kept->status.status : PetBaseStatusPacket{};
}

/// At least 1, as its owner reckons.
int32 statusOf(const PetBaseStatusPacket& pet, const char* status, int16 trained) {
  // The kind's value is for level 100 and cut to whole numbers: 150 at level 13 gives 1950 / 100 =
  // 19, and with 6 trained it is 25.
  const int32 natural = masterNumber("IslandMonster", pet.id, status) * pet.lv / 100;
  return std::max(natural + trained, 1);
}
int32 mostHp(Person& owner, const Pet& pet) {
  const auto about = aboutOf(owner, pet);
  // For an owner of level 20 and a pet of level 13 with 25 Vit and 700 love: 200 + 32 + 375 + 350
  // = 957.
  return owner.figure.level * 10 + about.lv * 5 / 2 + statusOf(about, "Vit", about.bVit) * 15 +
         about.love / 2;
}
int32 mostMp(Person& owner, const Pet& pet) {
  const auto about = aboutOf(owner, pet);
  return about.lv + statusOf(about, "Int", about.bInt) * 4;
}
PetMorvaStatusPacket recordOf(Person& owner, const Pet& pet) {
  return {aboutOf(owner, pet), pet.hp, pet.mp, mostHp(owner, pet), mostMp(owner, pet)};
}

void tellPets(Person& owner) {
  PetHpMpChangePacketRes all;
  for (const auto& pet : owner.part<Kennel>().pets) all.array.push_back({pet.uuid, pet.hp, pet.mp});
  owner.send(all);
}

/// Who has a name on the island comes along, as rested as one is at home.
void bringPets(Person& who) {
  auto& kennel = who.part<Kennel>();
  // The list is built anew from the island, with nobody out and everybody at full hp and mp. The
  // orders stay from the last time.
  kennel.out = 0;
  kennel.pets.clear();
  PetInstructStatusPacket all{.instruct = kennel.orders};
  for (const auto& kept : who.part<IslandPets>().pets) {
    const auto& about = kept.status.status;
    if (about.name.empty()) continue;
    all.array.push_back(about);
    auto& pet = kennel.pets.emplace_back(Pet{about.uuid});
    pet.hp = mostHp(who, pet), pet.mp = mostMp(who, pet);
  }
  if (all.array.empty()) return;
  who.send(all);
  tellPets(who);
}
const auto petGreeting = whenEntering<bringPets>(42);

// ---- What its owner wants

void accompany(Person& who, const AvatarUuidPacket& wish) {
  auto& kennel = who.part<Kennel>();
  const auto* pet = kennel.find(wish.uuid);
  // An unknown pet changes nothing: whoever was out stays out.
  if (!pet) return;
  kennel.out = wish.uuid;
  who.send(recordOf(who, *pet));
}
const auto accompanying = answers<accompany>(PI_PetAccompany);
const auto accompaniesNobody = refuses(PI_PetAccompany, PetMorvaStatusPacket{});

void sendPetHome(Person& who) {
  // With 0 no pet is found, which ends striking, healing and taking blows for the owner.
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
void rewardPet(Person& who, const Pet& pet) {
  constexpr int32 kHerb = 1, kRareSword = -4001, kExperience = 12;
  if (auto* kept = who.part<IslandPets>().find(pet.uuid)) {
    learn(kept->status, PetStatus::Str, kExperience);
    auto& love = kept->status.status.love;
    love = int16(std::min(love + 1, 1000));
  }
  // The record is made after learning, so it shows the new level and love.
  who.send(ExpChangePetPacket{recordOf(who, pet), kExperience, 1});
  const int32 kills = ++who.part<Kennel>().kills;
  // Each third kill brings something, by turns: the herb at 3 and 9, the sword at 6 and 12.
  if (kills % 3 == 0) who.send(PetDropItemPacketRes2{kills % 2 ? kHerb : kRareSword, 1, 1});
}

void petStrikes(Person& who, const AvatarUuidPacket& wish) {
  auto& kennel = who.part<Kennel>();
  auto* pet = kennel.find(kennel.out);
  auto* monster = findMonster(who.world(), wish.uuid);
  if (!pet || pet->hp <= 0 || !monster || monster->isDead()) return;
  claim(who, *monster);
  using Blow = PetAttackPacketRes;
  // Five blows make 18 + 18 + 0 + 18 + 36 = 90. The fourth is shown as magic if the orders allow
  // it, with the same damage.
  const int32 kind = kennel.blows++ % 5;  // the third one fails, the fifth is critical
  const bool isMagic = kind == 3 && kennel.orders.magicUse > 0;
  const int32 damage = kind == 2 ? 0 : kind == 4 ? 36 : 18;
  who.send(Blow{monster->uuid, damage,
                int16((damage ? Blow::FLAG_HIT : 0) | (isMagic ? Blow::FLAG_MAGIC : 0) |
                      (kind == 4 ? Blow::FLAG_CRITICAL : 0))});
  wound(who, *monster, damage);
  // Dead monsters were turned away above, so a kill is rewarded once, for the blow that made it.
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
    // The owner's hp is in parts of 255, so the quarter is 63 here, while the message gives it in
    // points: 100 becomes 163, and 200 stops at 255.
    setHp(who, uint8(std::min(who.hp + 255 / 4, 255)));
  } else {
    pet->hp = std::min(pet->hp + healed, most);
  }
  tellPets(who);
}
const auto healingPet = answers<petHeals>();

void hurtPet(Person& owner, Pet& pet, int32 damage) {
  pet.hp -= damage;
  owner.send(PetDamagePacketRes{pet.uuid, damage, std::max(pet.hp, 0), 0});
  // The fall sets hp to minus the most, whatever the blow was, so that the way back up takes
  // equally long.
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
      // A standing pet gets back mp here but no hp.
      if (pet.hp > 0 && pet.mp >= mostMp(*who, pet)) continue;
      pet.mp = std::min(pet.mp + 5, mostMp(*who, pet));
      // With a most of 957 the pet falls to -957 and gains 957 / 20 + 1 = 48 a step. The twentieth
      // passes 0, and it stands up with 478. The + 1 makes up for the cut division, or twenty
      // steps might not do.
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
  // Threats count while a pet is out and standing, and the pet takes every second one. True means
  // that the damage went to the pet.
  if (!pet || pet->hp <= 0 || ++kennel.threats % 2) return false;
  hurtPet(owner, *pet, damage);
  return true;
}

}  // namespace morva::sample
