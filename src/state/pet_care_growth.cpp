/*
 * Turns training results into trained levels, and trained levels into the pet's own level. train
 * passes the gain to learn, which climbs level by level, then settles love, stamina and the pet's
 * level. Each status has a level and the experience gathered within it; below 0 both count what is
 * still to be made up. totalExperience brings the two onto one scale, on which statusChanges tells
 * a rise from a fall.
 */
#include "state/pet_care_growth.h"

#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "state/master/monster.h"

namespace morva::PetGrowth {
namespace {

using Pet = PetBaseIslandStatusPacket;

/// In the order of PetStatus, which is that of the trainings, too.
struct Talent {
  int16 PetBaseStatusPacket::* level;
  int16 Pet::* experience;
};
constexpr Talent kTalents[] = {
    {&PetBaseStatusPacket::bStr, &Pet::expStr}, {&PetBaseStatusPacket::bInt, &Pet::expInt},
    {&PetBaseStatusPacket::bVit, &Pet::expVit}, {&PetBaseStatusPacket::bAgi, &Pet::expAgi},
    {&PetBaseStatusPacket::bDex, &Pet::expDex}, {&PetBaseStatusPacket::bLuk, &Pet::expLuk}};
static_assert(std::size(kTalents) == size_t(PetStatus::COUNT));

constexpr int32 kHighest = 100, kHighestPet = 99;

// Three trained levels make one level of the pet, after its base is taken off: 20 trained levels
// with base 5 give 15 / 3 + 1 = 6.
int32 levelOf(const PetBaseStatusPacket& pet) {
  int32 sum = -pet._base;
  for (const auto& talent : kTalents) sum += pet.*talent.level;
  return std::max(sum, 0) / 3 + 1;
}

// Spends the gain level by level. From level 0 without experience, a gain of 60 uses 50 to reach
// level 1 and leaves 10 there. What is left over on reaching level 100 is lost.
void learn(Pet& pet, const Talent& talent, int32 gain) {
  int32 level = pet.status.*talent.level, experience = pet.*talent.experience;
  while (level < kHighest && pet.status.lv <= kHighestPet) {
    const bool isBehind = level < 0 || experience < 0;
    // Behind, experience is a debt that rises towards 0. At level -1 with -20, a gain of 30 pays
    // 20, moves to level 0 with -50, and the last 10 make that -40.
    const int32 left = isBehind ? -experience : neededExperience(level) - experience;
    // Reckoned anew in each round, because pet.status.lv keeps its old value until train sets it
    // at the end. A full pet still gathers experience up to the next level, but doesn't reach it.
    const bool isFull = levelOf(pet.status) > kHighestPet;
    if (gain < left || isFull) {
      experience += std::min(gain, left);
      break;
    }
    gain -= left;
    if (level < 0) {
      ++level;
      experience = level < 0 ? neededExperience(level) : -neededExperience(0);
    } else {
      // Paying off the debt at level 0 only brings experience to 0. The level rises from there
      // with the next full 50.
      level += !isBehind;
      experience = 0;
    }
    // Written in each round, since levelOf reads it in the next.
    pet.status.*talent.level = int16(level);
  }
  pet.*talent.experience = int16(experience);
}

std::string colored(uint32 color, const std::string& line) {
  return AddTextColorTag(line, color) + "\n";
}
constexpr uint32 kRise = 0xFF0080FF, kFall = 0xFFFF0404;

}  // namespace

const Training& training(int32 number, bool isInHouse) {
  static constexpr struct {
    Training outdoors, inHouse;
  } kAll[kTrainings] = {
      {{"pet_tr_rest"_text, "island_pet_rest1_dec"_text},
       {"pet_tr_rest"_text, "island_pet_rest1_dec"_text}},
      {{"pet_tr_attack"_text, "island_pet_attac_dec"_text},
       {"pet_house_tr_str"_text, "pet_house_tr_str_dec"_text}},
      {{"pet_tr_medi"_text, "island_pet_med_dec"_text},
       {"pet_house_tr_int"_text, "pet_house_tr_int_dec"_text}},
      {{"pet_tr_bath"_text, "island_pet_bath_dec"_text},
       {"pet_house_tr_vit"_text, "pet_house_tr_vit_dec"_text}},
      {{"pet_tr_run"_text, "island_pet_run_dec"_text},
       {"pet_house_tr_agi"_text, "pet_house_tr_agi_dec"_text}},
      {{"pet_tr_dance"_text, "island_pet_dance_dec"_text},
       {"pet_house_tr_dex"_text, "pet_house_tr_dex_dec"_text}},
      {{"pet_tr_play"_text, "island_pet_playdec"_text},
       {"pet_house_tr_crt"_text, "pet_house_tr_crt_dec"_text}},
  };
  const auto& [outdoors, inHouse] = kAll[number >= 0 && number < kTrainings ? number : 0];
  return isInHouse ? inHouse : outdoors;
}

const Training& trainingOf(const Pet& pet) { return training(pet.traningNo, pet.type & Pet::HUT); }

int32 totalExperience(int32 level, int32 experience) {
  int32 total = experience;
  // Level 2 with 10 more makes 50 + 50 + 10 = 110.
  for (int32 below = 0; below < level; ++below) total += neededExperience(below);
  // Below 0 the levels up to and including 0 are taken off: level -2 with -20 makes -20 - 50 - 50
  // = -120.
  for (int32 above = level + 1; above <= 0; ++above) total -= std::abs(neededExperience(above));
  return total;
}

int32 experience(const Pet& pet, PetStatus which) {
  return pet.*kTalents[size_t(which)].experience;
}

std::vector<int32> values(const Pet& pet) {
  const auto& about = pet.status;
  std::vector<int32> all{about.lv, about.love, pet.stamina};
  const auto natural = naturalStatuses(about.id, about.lv, about._base),
             trained = trainedStatuses(about);
  // Shown values may be 0, unlike those of baseStatuses, which start at 1.
  for (size_t i = 0; i < natural.size(); ++i) all.push_back(std::max(natural[i] + trained[i], 0));
  return all;
}

void train(Pet& pet, const PetTraningResult& result) {
  const auto less = [](int16 value, int16 by) { return int16(std::max(value - by, 0)); };
  // Trainings count from 1 here, as 0 is rest and raises no status.
  if (pet.traningNo > 0 && pet.traningNo <= int8(std::size(kTalents)))
    learn(pet, kTalents[pet.traningNo - 1], result.status);
  pet.status.love = less(pet.status.love, result.love);
  // Healing sets stamina to the value told instead of adding to it, and fatigue is then left out.
  pet.stamina = result.healStamina ? std::max(result.healStamina, int16(0))
                                   : less(pet.stamina, result.fatigue);
  // Has to follow learn, which is chosen by the training number. PetCare::train turns away results
  // of a pet at rest.
  if (result.healStamina) pet.traningNo = Pet::RELAX;
  // Comes last, as it sums up the trained levels that learn may have changed.
  pet.status.lv = int16(levelOf(pet.status));
}

int32 mergeGain(const PetBaseStatusPacket& base, const PetBaseStatusPacket& material) {
  // Looked up by the base's element: for a base of element 1, a material of element 2 costs a
  // point.
  constexpr int32 kOpposite[] = {0, 2, 3, 4, 1, 6, 5};  // of each element
  const auto baseKind = FindIslandMonsterData(base.id), kind = FindIslandMonsterData(material.id);
  if (!baseKind || !kind) return 0;
  // The upper limit of 100 also keeps the divisor 101 - level at 1 or more.
  const int32 level = std::clamp<int32>(material.lv, 0, kHighest),
              baseLevel = std::clamp<int32>(base.lv, 0, kHighest), element = baseKind->element;
  const bool isOpposite =
      element > 0 && element < int32(std::size(kOpposite)) && kind->element == kOpposite[element];
  const int32 match = kind->element == element ? 1 : isOpposite ? -1 : 0;
  // With the same element, a material of level 50 and base 102, a base pet of level 30 and the
  // flag's bit unset, this is 1 + 80 / 20 + 0 + 102 / 51 = 7.
  return match + (level + baseLevel) / 20 + (kind->flag & 2) +
         std::max<int32>(material._base, 0) / (101 - level);
}

/// One line for each status, so that all six have room in a window.
std::string statusChanges(const Pet& before, const Pet& now) {
  std::string lines;
  for (size_t i = 0; i < std::size(kTalents); ++i) {
    const auto [level, rest] = kTalents[i];
    const int32 was = before.status.*level, is = now.status.*level;
    // Experience alone would mislead, as it starts again at each level: from level 0 with 40 to
    // level 1 with 10 is a gain of 60 - 40 = 20.
    const int32 gain = totalExperience(is, now.*rest) - totalExperience(was, before.*rest);
    std::string line;
    // A change of experience and one of level share the line, with a space between them.
    const auto add = [&](const std::string& change) {
      line += (line.empty() ? "" : " ") + getRString(kPetStatusNames[i]) + change;
    };
    if (gain > 0) add(getRString("island_pet_upexp"_text, gain));
    if (gain < 0) add(getRString("island_pet_downexp"_text, -gain));
    if (is > was) add(getRString("island_pet_upbonus"_text, is));
    if (is < was) add(getRString("island_pet_downbonus"_text, is));
    if (!line.empty()) lines += colored(gain > 0 || is > was ? kRise : kFall, line);
  }
  return lines;
}

}  // namespace morva::PetGrowth
