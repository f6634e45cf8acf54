#include "island/pet_care/pet_flows.h"

#include "bridge/connection.h"
#include "characters/player.h"
#include "features/items/island_items.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "island/inventory/window_island_item_menu.h"
#include "island/land/island_area_manager.h"
#include "island/pet_care/pet_growth.h"
#include "island/pet_care/pet_name.h"
#include "island/things/words.h"
#include "net/requests/island.h"
#include "net/requests/pet_care.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/master/monster.h"
#include "state/pet_care.h"
#include "state/pet_skills.h"
#include "state/settings/feature_config.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_text_list_index_select.h"

namespace morva::PetFlows {
namespace {

using IslandWords::agrees, IslandWords::tell;
using PetGrowth::kTrainings;
using Setting = IslandInventorySetting;
using Items = ItemManager::Items;
using Pet = PetBaseIslandStatusPacket;

int32 points() { return customer().part<IslandState>().islandPoints; }
std::string nameOf(int32 pet) {
  const auto* found = petCare().find(pet);
  return found ? found->status.status.name : "";
}
template <class... Keys>
std::string lines(const Keys&... keys) {
  return GetLocalizeStringByKeys({keys...}, "\n");
}

Task<> tellFailure(Owner owner) { return tell("island_miss_com"_text, std::move(owner)); }

/// A pet that has just come doesn't stay without a name.
Task<> nameNewPet(int32 pet, Owner owner) {
  std::optional<std::string> name;
  while (!name) name = co_await askPetName("", owner);
  if (!co_await RequestPetName(pet, *name, {})) co_await tellFailure(owner);
}

Owner manager() { return IslandPetManager::Instance()->object(); }

}  // namespace

// ---- Eggs

Task<> hatch(ItemRef egg) {
  const Owner owner = manager();
  if (egg->isSeal()) co_return;
  if (IslandAreaManager::Instance()->isInHouse())
    co_return co_await tell("island_house_pet_egg_error"_text, owner);
  if (!petCare().hasRoom()) co_return co_await tell("cant_have_pet_more"_text, owner);
  PetShow show;
  const auto shell = show.add<PetEgg>();
  if (!co_await agrees(fmt::format("[{}]\n{}", egg->getName(), getRString("pet_hatch_hatch"_text)),
                       owner))
    co_return;
  auto answer = RequestHatching(egg->uuid, {});
  co_await shell->hatch();
  const int32 uuid = co_await std::move(answer);
  const auto* pet = petCare().find(uuid);
  if (uuid == 0 || !pet) co_return co_await tellFailure(owner);
  show.add(pet->status.status);
  co_await nameNewPet(uuid, owner);
}

// ---- Food

namespace {

constexpr int32 kBigger = 9307, kSmaller = 9308;

/// Why it can't have that. Empty when it can.
std::string refusalOf(const IslandPetStatusPacket& pet, const Item& food) {
  constexpr int32 kLargest = 120, kSmallest = 20;
  if (food.id != kBigger && food.id != kSmaller) return "";
  if (isWild(pet)) return food.getName() + "\n" + getRString("is_not_feed"_text);
  const int32 size = pet.status.status.size;
  if (food.id == kBigger && size >= kLargest) return getRString("not_change_big"_text);
  if (food.id == kSmaller && size <= kSmallest) return getRString("not_change_small"_text);
  return "";
}

/// Throws Cancelled when the player closes the list.
Task<ItemRef> chooseFood(int32 pet, Owner owner) {
  using enum IslandCategory;
  for (;;) {
    const auto chosen = co_await ask<WindowIslandItemMenu>(
        {.Setting = {.categories = {MEAT, FISH, VEGETABLES, DRINKS, MINERALS, WONDERS}}}, owner);
    const auto* eater = petCare().find(pet);
    if (!eater) throw Cancelled();
    const auto refusal = refusalOf(*eater, *chosen[0]);
    if (!refusal.empty())
      co_await tell(refusal, owner);
    else if (co_await agrees(getRString("doyou_send_this"_text, chosen[0]->getName()), owner))
      co_return chosen[0];
  }
}

/// In love, of so many supplements at once.
constexpr int32 costOf(int32 supplements) { return 10 * supplements * (supplements - 1); }

int32 countOf(const Items& chosen) {
  int32 count = 0;
  for (const auto& item : chosen) count += item->userSelectNum;
  return count;
}

Task<Items> chooseSupplements(int32 love, Owner owner) {
  const auto most = [=](const Item& thing, const Items& chosen) {
    int32 others = countOf(chosen), more = 0;
    for (const auto& item : chosen)
      if (item->uuid == thing.uuid) others -= item->userSelectNum;
    while (more < thing.getHaveNum() && costOf(others + more + 1) <= love) ++more;
    return more;
  };
  const auto cost = [=](const Items& chosen) {
    constexpr float kMost = 1000;
    const int32 left = love - costOf(countOf(chosen));
    return Setting::Cost{fmt::format("{} {}", getRString("island_pet_status_love"), left),
                         float(left) / kMost};
  };
  for (;;) {
    auto chosen =
        co_await ask<WindowIslandItemMenu>({.Setting = {.categories = {IslandCategory::SUPPLEMENTS},
                                                        .commands = {Setting::SELECT, Setting::USE},
                                                        .most = most,
                                                        .cost = cost}},
                                           owner);
    std::string list;
    for (const auto& item : chosen)
      list += fmt::format("{}  x{}\n", item->getName(), item->userSelectNum);
    if (co_await agrees(list + getRString("are_you_ok"_text), owner)) co_return chosen;
  }
}

/// A food without a kind counts as meat.
int32 kindOf(const Item& food) {
  using namespace IslandItems;
  for (const int32 kind : {FF_TYPE_MEAT, FF_TYPE_FISH, FF_TYPE_VEGETABLES, FF_TYPE_DRINK,
                           FF_TYPE_MINERAL, FF_TYPE_WONDER})
    if (food.kind->range & kind) return kind;
  return FF_TYPE_MEAT;
}

const char* wordsOf(int32 liking) {
  constexpr int32 kLikes = 1, kHates = 16, kNormal = 32;
  constexpr const char* kWords[2][3] = {
      {"angry"_text, "like_normal"_text, "complacent"_text},
      {"dead_tired"_text, "happly_eat"_text, "very_complacent"_text}};
  return kWords[(liking & kLikes) != 0][liking & kHates ? 0 : liking & kNormal ? 1 : 2];
}

Task<> tellDifference(const char* more, const char* less, int32 difference, Owner owner) {
  if (difference != 0)
    co_await tell(getRString(difference > 0 ? more : less, std::abs(difference)), owner);
}

/// All that a meal has changed, one after another.
Task<> tellChanges(Pet before, Pet now, Owner owner) {
  const auto &was = before.status, &is = now.status;
  co_await tellDifference("island_pet_uplove"_text, "island_pet_downlove"_text, is.love - was.love,
                          owner);
  co_await tellDifference("island_pet_upstamina"_text, "island_pet_downstamina"_text,
                          now.stamina - before.stamina, owner);
  if (const auto changes = PetGrowth::statusChanges(before, now); !changes.empty())
    co_await tell(changes, owner);
  if (is.lv != was.lv) {
    co_await tell(
        getRString(is.lv > was.lv ? "island_pet_lvup_to"_text : "island_pet_lvdown_to"_text, is.lv),
        owner);
    co_await tell(PetGrowth::levelChanges(was, is), owner);
  }
  if (is.skill == was.skill) co_return;
  const bool hasLearned = is.skill > 0;
  const auto skill = petSkillName(hasLearned ? is.skill : was.skill);
  if (skill)
    co_await tell(
        getRString(hasLearned ? "learned_new_skill"_text : "forgot_new_skill"_text, *skill), owner);
}

/// The guest would like to stay.
Task<> befriend(Owner owner) {
  petCare().isWooed = false;
  if (!co_await agrees(getRString("wild1_is"_text, nameOf(PetCare::kGuest)) + "\n" +
                           lines("love_you"_text, "have_you_pet"_text),
                       owner))
    co_return;
  const int32 pet = co_await RequestWildPet({});
  if (pet == 0) co_return co_await tellFailure(owner);
  co_await nameNewPet(pet, owner);
}

std::string whenHungry() {
  const int32 hours = petCare().hungerHours;
  const bool isTold = featureConfig().isGetIslandPetHungryTime == 1 && hours > 0 && hours < 24;
  return isTold ? getRString("feed_variable_atone"_text, hours)
                : getRString("feed_oneday_atone"_text);
}

}  // namespace

Task<> feed(int32 pet, Owner owner) {
  const auto* eater = petCare().find(pet);
  if (!eater) co_return;
  if (!mayEat(*eater))
    co_return co_await tell(getRString("can_not_feed"_text) + "\n" + whenHungry(), owner);
  const auto food = co_await chooseFood(pet, owner);
  PetFeedPacket meal{.petuuid = pet, .fooduuid = food->uuid, .foodType = kindOf(*food)};
  if (pet != PetCare::kGuest && !IslandItems::GetSupplement().empty() &&
      co_await agrees(getRString("feed_mix_supp"_text), owner)) {
    const auto* fond = petCare().find(pet);
    for (const auto& item :
         co_await chooseSupplements(fond ? fond->status.status.love : 0, owner)) {
      meal.supplementuuid.push_back(item->uuid);
      meal.supplementnum.push_back(item->userSelectNum);
    }
  }
  eater = petCare().find(pet);
  if (!eater) co_return;
  const Pet before = eater->status;
  const auto answer = co_await RequestPetFood(std::move(meal), {});
  eater = petCare().find(pet);
  if (!answer || !eater) co_return co_await tell("pet_feed_miss"_text, owner);
  const Pet now = eater->status;
  co_await tell(wordsOf(answer->result), owner);
  co_await tellChanges(before, now, owner);
  co_await RequestIslandPoints({});
  if (pet == PetCare::kGuest && petCare().isWooed && petCare().hasRoom()) co_await befriend(owner);
}

// ---- Training and skills

namespace {

/// What it raises, and what it costs.
std::string effectOf(size_t training) {
  constexpr int32 kStamina = 20;
  if (training == Pet::RELAX) return "";
  return fmt::format("  {}↑  {} {}", getRString(kPetStatusNames[training - 1]),
                     getRString("island_use_stamina"_text), kStamina);
}

}  // namespace

Task<> train(int32 pet, Owner owner) {
  const auto* trainee = petCare().find(pet);
  if (!trainee) co_return;
  if (!mayTrain(*trainee) && !Player::Instance()->isGameMaster)
    co_return co_await tell(
        lines("island_cantcange_training"_text, "island_training_oneday_atone"_text), owner);
  const int32 now = trainee->status.traningNo;
  std::vector<std::string> names;
  for (size_t i = 0; i < std::size(kTrainings); ++i)
    names.push_back(getRString(kTrainings[i].name) + effectOf(i));
  const int32 chosen = co_await ask<WindowTextListIndexSelect>(
      {.HeaderText = "isl_pet_menu_training", .InitSelectIndex = now, .TextList = names}, owner);
  if (chosen == now) co_return;
  const auto& [name, description] = kTrainings[chosen];
  const auto question =
      getRString(description) + "\n" + getRString("island_doyou_training"_text, getRString(name));
  const auto warning = chosen == Pet::RELAX ? ""
                                            : "\n" + lines("island_when_endstamina"_text,
                                                           "island_change_to_rest"_text);
  if (co_await agrees(question + warning, owner) &&
      !co_await RequestPetTraining(pet, int8(chosen), {}))
    co_await tellFailure(owner);
}

Task<> tellResults() {
  const IslandPetManager::Busy busy;
  const Owner owner = manager();
  while (!petCare().results.empty()) {
    const auto result = petCare().results.back();
    petCare().results.pop_back();
    auto* pet = petCare().find(result.uuid);
    const auto training = pet ? size_t(pet->status.traningNo) : 0;
    if (!pet || isWild(*pet) || training == Pet::RELAX || training >= std::size(kTrainings))
      continue;
    const Pet before = pet->status;
    PetGrowth::train(pet->status, result);
    const Pet now = pet->status;
    co_await tell(
        fmt::format("{}\n{}{}\n{}\n{}\n{}", now.status.name, getRString(kTrainings[training].name),
                    getRString("island_pet_do"_text),
                    getRString("island_pet_downlove"_text, result.love),
                    getRString("island_pet_downstamina"_text, result.fatigue),
                    PetGrowth::statusChanges(before, now)),
        owner);
    if (now.status.lv == before.status.lv) continue;
    co_await tell(getRString("island_pet_lvup_to"_text, now.status.lv), owner);
    co_await tell(PetGrowth::levelChanges(before.status, now.status), owner);
  }
}

Task<> learn(int32 pet, Owner owner) {
  if (IslandItems::getPetSkillEgg().empty())
    co_return co_await tell("donthave_pet_egg"_text, owner);
  for (;;) {
    const auto chosen = co_await ask<WindowIslandItemMenu>(
        {.Setting = {.categories = {IslandCategory::SKILL_EGGS}}}, owner);
    const auto* pupil = petCare().find(pet);
    if (!pupil) co_return;
    const auto known = petSkillName(pupil->status.status.skill);
    const auto warning = known ? getRString("forgot_skill_and"_text, *known) + "\n" : "";
    if (!co_await agrees(warning + getRString("get_new_skill"_text), owner)) continue;
    if (!co_await RequestPetSkill(pet, chosen[0]->uuid, {})) co_return co_await tellFailure(owner);
    pupil = petCare().find(pet);
    const auto skill = pupil ? petSkillName(pupil->status.status.skill) : std::nullopt;
    co_return co_await tell(getRString("pet_skill_pet_is"_text, nameOf(pet)) + "\n" +
                                getRString("learned_new_skill"_text, skill.value_or("")),
                            owner);
  }
}

Task<> forget(int32 pet, Owner owner) {
  const auto* pupil = petCare().find(pet);
  if (!pupil) co_return;
  if (points() < kForgettingCost)
    co_return co_await tell(replaced(getRString("not_enough_point500"_text), "@@", "\n"), owner);
  const int32 id = pupil->status.status.skill;
  if (id <= 0) co_return co_await tell("not_learn_petskill"_text, owner);
  const auto skill = petSkillName(id).value_or("");
  if (!co_await agrees(getRString("this_skill_forgot"_text, skill) + "\n" +
                           lines("use_500point"_text, "are_you_ok"_text),
                       owner))
    co_return;
  if (!co_await RequestPetForgetting(pet, {})) co_return co_await tellFailure(owner);
  co_await tell(getRString("pet_skill_pet_is"_text, nameOf(pet)) + "\n" +
                    getRString("forgot_new_skill"_text, skill),
                owner);
}

// ---- Names and farewells

Task<> rename(int32 pet, Owner owner) {
  constexpr int32 kCard = 9309;
  const auto* renamed = petCare().find(pet);
  if (!renamed) co_return;
  const auto before = renamed->status.status.name;
  if (!before.empty()) {
    const bool isFree = renamed->status.type & Pet::RENAME;
    if (!isFree && ItemManager::Instance()->getItemAllSlotNum(kCard) < 1)
      co_return co_await tell(lines("rename_to_the"_text, "need_rename_card"_text), owner);
    if (!co_await agrees(
            isFree ? lines("this_importpet"_text, "rename_atonce"_text, "change_petname"_text)
                   : lines("using_rename_card"_text, "change_petname"_text),
            owner))
      co_return;
  }
  const auto name = co_await askPetName(before, owner);
  if (name && !co_await RequestPetName(pet, *name, {})) co_await tellFailure(owner);
}

Task<bool> farewell(int32 pet, Ref<StagedPet> figure, Owner owner) {
  constexpr float kAway = 2, kFarAway = 3, kWild = 5;
  const bool isGuest = pet == PetCare::kGuest;
  const auto name = nameOf(pet);
  if (!co_await agrees(isGuest ? lines("wild_realy1_faraway"_text, "wild_realy2_faraway"_text)
                               : getRString("is_wild1_expel"_text, name) + "\n" +
                                     getRString("is_wild2_expel"_text),
                       owner))
    co_return false;
  if (!isGuest) {
    figure->turnAround();
    co_await figure->walk(kAway);
    figure->turnAround();
    if (!co_await agrees(getRString("my_petname"_text, name) + "\n" +
                             lines("pet_is_sadfully"_text, "realy_faraway"_text),
                         owner)) {
      co_await figure->walk(kAway);
      co_return false;
    }
  }
  figure->turnAround();
  auto answer = RequestPetFarewell(pet, {});
  co_await figure->walk(isGuest ? kWild : kFarAway, /*fades=*/true);
  if (!co_await std::move(answer)) co_await tellFailure(owner);
  co_return true;
}

// ---- Two become one

Task<int32> chooseMate(int32 pet, Owner owner) {
  constexpr int32 kLevel = 10;
  const auto* base = petCare().find(pet);
  const char* refusal = points() < kSynthesisCost                  ? "not_enough_point100"_text
                        : !base || base->status.status.lv < kLevel ? "cant_shnthesize_level"_text
                                                                   : nullptr;
  if (refusal) {
    co_await tell(refusal, owner);
    co_return 0;
  }
  std::vector<std::string> names;
  std::vector<int32> mates;
  for (const auto& other : petCare().pets) {
    const auto& about = other.status.status;
    if (about.uuid == pet || !isFree(other)) continue;
    mates.push_back(about.uuid);
    names.push_back(fmt::format("Lv {}  {}", about.lv, about.name));
  }
  for (;;) {
    const int32 chosen = co_await ask<WindowTextListIndexSelect>(
        {.HeaderText = "select_shnthesize_pet", .TextList = names}, owner);
    const auto* mate = petCare().find(mates[size_t(chosen)]);
    if (!mate) co_return 0;
    if (mate->status.status.lv >= kLevel) co_return mate->status.status.uuid;
    co_await tell(getRString("cant_shnthesize_level_Partner"_text, mate->status.status.name),
                  owner);
  }
}

namespace {

std::string inRed(const std::string& text) { return AddTextColorTag(text, COLOR_RED); }

/// 0 is none.
Task<int16> chooseSkill(PetBaseStatusPacket base, PetBaseStatusPacket material, Owner owner) {
  std::vector<int16> skills;
  std::vector<std::string> names;
  for (const int16 skill : {base.skill, material.skill})
    if (const auto name = petSkillName(skill)) skills.push_back(skill), names.push_back(*name);
  if (skills.empty()) co_return 0;
  skills.push_back(0), names.push_back(getRString("no_extends"_text));
  for (;;) {
    const auto chosen = size_t(co_await ask<WindowTextListIndexSelect>(
        {.HeaderText = "inheritance_skill_select", .TextList = names}, owner));
    const auto words = skills[chosen] ? getRString("this_skill_extends"_text, names[chosen])
                                      : getRString("no_skill_extends"_text);
    if (co_await agrees(words + "\n" + getRString("are_you_ok"_text), owner))
      co_return skills[chosen];
  }
}

}  // namespace

Task<> synthesize(int32 baseUuid, int32 materialUuid) {
  constexpr float kApart = 1.2f, kAside = 90;
  const Owner owner = manager();
  const auto *one = petCare().find(baseUuid), *other = petCare().find(materialUuid);
  if (!one || !other) co_return;
  const auto base = one->status.status, material = other->status.status;
  PetShow show;
  const auto left = show.add(base, kApart, -kAside), right = show.add(material, -kApart, kAside);
  const int32 chance = std::clamp((base.love + material.love) / 20, 0, 100);
  if (!co_await agrees(getRString("pet_shnthesize_rate"_text, chance) + "\n" +
                           getRString("petname_and"_text, base.lv, base.name) + "\n" +
                           getRString("petname_wo"_text, material.lv, material.name) + "\n" +
                           getRString("do_you_shnthesize"_text) + "\n" +
                           inRed(getRString("if_success_lvone"_text)),
                       owner))
    co_return;
  const int16 skill = co_await chooseSkill(base, material, owner);
  if (!co_await agrees(getRString("pet_shnthesize_lastcheack"_text) + "\n" +
                           inRed(getRString("pet_syyni_warningA"_text)) + "\n" +
                           inRed(getRString("pet_syyni_warningB"_text, material.name)),
                       owner))
    co_return;
  const auto made = co_await RequestSynthesis({baseUuid, materialUuid, skill}, {});
  if (made.result != SynthesisResult::MADE)
    co_return co_await tell(
        made.result == SynthesisResult::FAILED ? "shnthesize_miss"_text : "island_miss_com"_text,
        owner);
  left->SetVisibility(false), right->SetVisibility(false);
  co_await show.add<PetEgg>()->hatch();
  if (const auto* pet = petCare().find(made.pet)) show.add(pet->status.status);
  co_await nameNewPet(made.pet, owner);
}

}  // namespace morva::PetFlows
