/*
 * Leads the player through what can be done with pets: hatching, befriending, training, skills,
 * names, farewells and merging. The flows are coroutines that turn down what can't be done, ask
 * the player, send a request and tell how it went. Other things go on while they wait, so what is
 * needed later is copied or looked up again by uuid, rather than read through an old pointer. Pets
 * that are new to the player get their name through chooseName() and give(). Where an answer may
 * come too late for its flow, a callback takes care of the name.
 */
#include "island/pet_care/pet_flows.h"

#include "bridge/connection.h"
#include "engine/base/at_end.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "island/inventory/window_island_item_menu.h"
#include "island/land/island_area_manager.h"
#include "island/pet_care/pet_name.h"
#include "island/pet_care/window_pet_level.h"
#include "island/pet_care/window_pet_synthesis.h"
#include "island/pet_care/window_pet_training.h"
#include "net/requests/pet_care.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/island.h"
#include "state/island_items.h"
#include "state/master/monster.h"
#include "state/pet_care.h"
#include "state/pet_care_growth.h"
#include "state/pet_skills.h"
#include "ui/awaited.h"
#include "ui/menu_creater.h"
#include "ui/undisturbed.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"
#include "ui/windows/window_text_list_index_select.h"

namespace morva::PetFlows {
namespace {

using IslandWords::isDone;
using IslandWords::tellRefusal;
using PetGrowth::trainingOf;
using Pet = PetBaseIslandStatusPacket;

int32 points() { return customer().part<IslandState>().islandPoints; }
// Empty for a pet that is gone as well as for one without a name, so callers that have to tell
// these apart ask find() first.
std::string nameOf(int32 pet) {
  const auto* found = petCare().find(pet);
  return found ? found->status.status.name : "";
}
template <class... Keys>
std::string lines(const Keys&... keys) {
  return GetLocalizeStringByKeys({keys...}, "\n");
}

std::string inRed(const std::string& text) { return AddTextColorTag(text, COLOR_RED); }

/// Who is asked about a pet has to know what it can do. Meals teach some, too.
bool isSkillStillAsked() { return isStillAsked(PI_PetEggSkill, PI_PetSkillForget, PI_PetFeed); }

/// A pet that has just come doesn't stay without a name: to cancel is refused, too.
Task<std::string> chooseName(Owner owner) {
  // Nothing but a name ends the loop, short of the flow itself being cancelled.
  for (;;) {
    if (auto name = co_await askPetName("", owner)) co_return *std::move(name);
    co_await tell("cant_regist_your_name"_text, owner);
  }
}

Task<> give(int32 pet, std::string name, Owner owner) {
  co_await isDone(RequestPetName(pet, std::move(name), {}), owner);
}

Owner manager() { return IslandPetManager::Instance()->object(); }

/// Of one that comes after the player has gone on. The pet's own menu asks for it, too.
Task<> nameOnceFree(int32 pet) {
  const auto pets = IslandPetManager::Instance();
  if (!pet || !pets) co_return;
  // The Busy below must not be made before this wait: it would keep isPlayerFree() false, and the
  // wait would never end.
  co_await until([pets] { return pets->isPlayerFree(); }, pets->whileAlive());
  // Asked only now, since during the wait the pet may have left or been given a name in its own
  // menu.
  if (!petCare().find(pet) || !nameOf(pet).empty()) co_return;
  const IslandPetManager::Busy busy;
  co_await give(pet, co_await chooseName(manager()), manager());
}

}  // namespace

// ---- New pets

Task<> hatch(ItemRef egg, std::function<void()> begins) {
  if (IslandAreaManager::Instance()->isInHouse())
    co_return co_await tell("island_house_pet_egg_error"_text, manager());
  if (egg->isSeal()) co_return co_await tell("island_not_using_item"_text, manager());
  if (!petCare().hasRoom()) co_return co_await tell("cant_have_pet_more"_text, manager());
  if (isStillAsked(PI_PetHatchOut)) co_return;
  // Called once nothing stands against it, so the caller doesn't begin for an egg that is refused
  // above.
  if (begins) begins();
  const Owner owner = co_await MenuCreater::CreateMenuAsync("UI_Menu_IslandPetShow");
  // Takes the menu away on every way out, also when a wait is cancelled. As it is declared before
  // the show, it runs after the show has gone.
  const AtEnd close([=] { destroy(owner); });
  const Undisturbed birth(*manager());
  PetShow show;
  const auto shell = show.add<PetEgg>();
  co_await show.settle();
  if (!co_await agrees(fmt::format("[{}]\n{}", egg->getName(), getRString("pet_hatch_hatch"_text)),
                       owner, "island"))
    co_return;
  // Sent before the egg opens, so that the animation passes the time until the answer.
  auto answer = RequestHatching(egg->uuid, {});
  co_await shell->hatch();
  co_await show.whiten();
  // Awaited while the screen is white, so the pet can take its place unseen. An answer that comes
  // too late goes to nameOnceFree() instead, and this flow ends without a word.
  const auto uuid = co_await answeredInTime(std::move(answer), nameOnceFree);
  if (!uuid) co_return;
  // An uuid of 0 is a refusal. It is told after the picture has come back, so that the player can
  // see it.
  const auto* pet = *uuid ? petCare().find(*uuid) : nullptr;
  if (pet) show.add(pet->status.status);
  co_await show.lighten();
  if (!pet) co_return co_await tellRefusal(owner);
  co_await give(*uuid, co_await chooseName(owner), owner);
}

// More than a question: without room the wooing is over for good, and room made later doesn't
// bring it back.
bool isWooed() { return petCare().isWooed &= petCare().hasRoom(); }

/// Until the player has answered, the guest waits: whatever closes the menu turns nobody away.
Task<int32> befriend(Owner owner) {
  const auto question = getRString("wild1_is"_text, nameOf(PetCare::kGuest)) + "\n" +
                        lines("love_you"_text, "have_you_pet"_text);
  const bool mayStay = co_await agrees(question, owner, "island");
  // The name is chosen before the request, so that even an answer that comes late can be followed
  // by naming the pet, without the player being asked again.
  const auto name = mayStay ? co_await chooseName(owner) : "";
  // Cleared only after the answer and the name. When the menu closes during one of these
  // questions, the wait is cancelled before this line and the guest can ask again.
  petCare().isWooed = false;
  // The result tells the caller whom to go on with: the guest itself when it was declined or no
  // answer came in time, 0 when the server refused, and otherwise the uuid of the new pet.
  if (!mayStay) co_return PetCare::kGuest;
  const auto pet = co_await answeredInTime(RequestWildPet({}), [name](int32 late) {
    if (late) RequestPetName(late, name, {});
  });
  if (!pet) co_return PetCare::kGuest;
  if (*pet)
    co_await give(*pet, name, owner);
  else
    co_await tellRefusal(owner);
  co_return *pet;
}

// ---- Training and skills

Task<> train(int32 pet, Owner owner) {
  const auto* trainee = petCare().find(pet);
  if (!trainee) co_return;
  if (!mayTrain(*trainee) && !isGameMaster())
    co_return co_await tell(
        lines("island_cantcange_training"_text, "island_training_oneday_atone"_text), owner);
  // Copied before the first question, as the pointer may no longer hold after it.
  const bool isInHouse = trainee->status.type & Pet::HUT;
  do {
    const int32 chosen = co_await ask<WindowPetTraining>({.Pet = pet}, owner);
    // In the house the choice comes up again after each training that was set, until the window is
    // closed or a request is refused. Outdoors one choice is enough.
    if (!co_await isDone(RequestPetTraining(pet, int8(chosen), {}), owner)) co_return;
  } while (isInHouse);  // where it has tools for each
}

/// One counts as read once its window is closed: it may have opened while the player was leaving.
Task<> tellResults() {
  const IslandPetManager::Busy busy;
  const Owner owner = manager();
  auto& results = petCare().results;
  while (const auto* news = petCare().news()) {
    // A copy: the results may change while the player reads.
    const auto [result, before, now] = *news;
    co_await tell(fmt::format("{}\n{}{}\n{}\n{}\n{}", now.status.name,
                              getRString(trainingOf(before).name), getRString("island_pet_do"_text),
                              inRed(getRString("island_pet_downlove"_text, result.love)),
                              inRed(getRString("island_pet_downstamina"_text, result.fatigue)),
                              PetGrowth::statusChanges(before, now)),
                  owner);
    // Sought again rather than remembered by its place, since the list may have changed meanwhile.
    // If a window is cancelled before this, the result stays in the list and is told again another
    // time.
    const auto read = std::ranges::find(results, before, &PetTraining::before);
    if (read != results.end()) results.erase(read);
    // The new level is told after the result has been erased, so a wait cancelled from here on
    // doesn't bring the whole message back.
    if (now.status.lv == before.status.lv) continue;
    co_await tell(getRString("island_pet_lvup_to"_text, now.status.lv), owner);
    co_await showUntilClosed<WindowPetLevel>({before.status, now.status}, owner);
  }
}

Task<> learn(int32 pet, Owner owner) {
  if (isSkillStillAsked()) co_return;
  if (IslandItems::getPetSkillEgg().empty())
    co_return co_await tell("donthave_pet_egg"_text, owner);
  // Whoever doesn't agree comes back to the choice of eggs. Closing that window is the way out.
  for (;;) {
    const auto chosen = co_await ask<WindowIslandItemMenu>(
        {.Setting = {.categories = {IslandCategory::SKILL_EGGS}}}, owner);
    // The pet may have left while the eggs were shown, and the skill that it would lose has to be
    // the present one.
    const auto* pupil = petCare().find(pet);
    if (!pupil) co_return;
    const auto known = petSkillName(pupil->status.status.skill);
    const auto warning = known ? getRString("forgot_skill_and"_text, *known) + "\n" : "";
    if (!co_await agrees(warning + getRString("get_new_skill"_text), owner, "island")) continue;
    if (!co_await isDone(RequestPetSkill(pet, chosen[0]->uuid, {}), owner)) co_return;
    co_await PetShow::flash(PetShow::LEARNED);
    // Looked up again after the request, because what it knows now is what the player is told.
    pupil = petCare().find(pet);
    const auto skill = pupil ? petSkillName(pupil->status.status.skill) : std::nullopt;
    co_return co_await tell(getRString("pet_skill_pet_is"_text, nameOf(pet)) + "\n" +
                                getRString("learned_new_skill"_text, skill.value_or("")),
                            owner);
  }
}

Task<> forget(int32 pet, Owner owner) {
  const auto* pupil = petCare().find(pet);
  if (!pupil || isSkillStillAsked()) co_return;
  // Too few points are told first, even for a pet that has no skill to forget.
  if (points() < kForgettingCost)
    co_return co_await tell(replaced(getRString("not_enough_point500"_text), "@@", "\n"), owner);
  const int32 id = pupil->status.status.skill;
  if (id <= 0) co_return co_await tell("not_learn_petskill"_text, owner);
  // Kept from before the request, for afterwards the pet no longer has the skill whose name is
  // told.
  const auto skill = petSkillName(id).value_or("");
  if (!co_await agrees(getRString("this_skill_forgot"_text, skill) + "\n" +
                           lines("use_500point"_text, "are_you_ok"_text),
                       owner, "island"))
    co_return;
  if (!co_await isDone(RequestPetForgetting(pet, {}), owner)) co_return;
  co_await tell(getRString("pet_skill_pet_is"_text, nameOf(pet)) + "\n" +
                    getRString("forgot_new_skill"_text, skill),
                owner);
}

// ---- Names and farewells

Task<> rename(int32 pet, Owner owner) {
  constexpr int32 kCard = 9309;
  const auto* renamed = petCare().find(pet);
  if (!renamed || isStillAsked(PI_PetRename)) co_return;
  const auto before = renamed->status.status.name;
  // The first name costs nothing and is asked for without a question before it.
  if (!before.empty()) {
    const bool isFree = renamed->status.type & Pet::RENAME;
    // A pet with the RENAME bit needs no card. Otherwise one has to be in the bag before the
    // player is even asked.
    if (!isFree && customer().part<ItemBag>().getItemAllSlotNum(kCard) < 1)
      co_return co_await tell(lines("rename_to_the"_text, "need_rename_card"_text), owner);
    if (!co_await agrees(
            isFree ? lines("this_importpet"_text, "rename_atonce"_text, "change_petname"_text)
                   : lines("using_rename_card"_text, "change_petname"_text),
            owner, "island"))
      co_return;
  }
  const auto name = co_await askPetName(before, owner);
  // Here the player may cancel, unlike in chooseName(): the pet then keeps what it had.
  if (name) co_await give(pet, *name, owner);
}

// A guest is asked about once, the player's own pet twice, with the pet walking off in between.
// False means that the player has kept it.
Task<bool> farewell(int32 pet, Ref<StagedPet> figure, Owner owner) {
  constexpr float kAway = 2, kFarAway = 3, kWild = 5;
  const bool isGuest = pet == PetCare::kGuest;
  const auto name = nameOf(pet);
  if (!co_await agrees(isGuest ? lines("wild_realy1_faraway"_text, "wild_realy2_faraway"_text)
                               : getRString("is_wild1_expel"_text, name) + "\n" +
                                     getRString("is_wild2_expel"_text),
                       owner, "island"))
    co_return false;
  if (isGuest && petCare().nextGuest) co_return true;  // it has gone, and would send away the next
  if (!isGuest) {
    figure->turnAround();
    co_await figure->walk(kAway);
    // It now faces back the way it came, so the same distance walked again returns it to its place
    // when the player gives in.
    figure->turnAround();
    if (!co_await agrees(getRString("my_petname"_text, name) + "\n" +
                             lines("pet_is_sadfully"_text, "realy_faraway"_text),
                         owner, "island")) {
      co_await figure->walk(kAway);
      co_return false;
    }
  }
  figure->turnAround();
  // Sent before it walks off, so that the way out covers the wait. A pet of the player's has gone
  // 2 already and goes 3 more, as far as the 5 of a guest.
  auto answer = RequestPetFarewell(pet, {});
  co_await figure->walk(isGuest ? kWild : kFarAway, /*fades=*/true);
  co_await isDone(std::move(answer), owner);
  co_return true;
}

// ---- Two become one

Task<int32> chooseMate(int32 pet, Owner owner) {
  if (isStillAsked(PI_PetSynthesize) || isSkillStillAsked()) co_return 0;
  const auto* base = petCare().find(pet);
  // The points are looked at first. A pet that has gone meanwhile is refused like one that mayn't
  // merge.
  const char* refusal = points() < kSynthesisCost                 ? "not_enough_point100"_text
                        : !base || !mayMerge(base->status.status) ? "cant_shnthesize_level"_text
                                                                  : nullptr;
  if (refusal) {
    co_await tell(refusal, owner);
    co_return 0;
  }
  co_return co_await ask<WindowPetSynthesis>({.Base = pet, .Cost = kSynthesisCost}, owner);
}

namespace {

/// 0 is none.
Task<int16> chooseSkill(PetBaseStatusPacket base, PetBaseStatusPacket material, Owner owner) {
  std::vector<int16> skills;
  std::vector<std::string> names;
  // Skills without a known name are left out. Both lists grow together, because the index chosen
  // among the names is used for the skills.
  for (const int16 skill : {base.skill, material.skill})
    if (const auto name = petSkillName(skill)) skills.push_back(skill), names.push_back(*name);
  // With nothing to pass on there is nothing to ask. Otherwise "none" stands last: a skill of 12
  // and an unnamed one give {12, 0}.
  if (skills.empty()) co_return 0;
  skills.push_back(0), names.push_back(getRString("no_extends"_text));
  for (;;) {
    const auto chosen = size_t(co_await ask<WindowTextListIndexSelect>(
        {.HeaderText = "inheritance_skill_select", .TextList = names}, owner));
    const auto words = skills[chosen] ? getRString("this_skill_extends"_text, names[chosen])
                                      : getRString("no_skill_extends"_text);
    if (co_await agrees(words + "\n" + getRString("are_you_ok"_text), owner, "island"))
      co_return skills[chosen];
  }
}

/// Why a merge would be a waste. Empty when it isn't.
std::string warning(const PetBaseStatusPacket& base, const PetBaseStatusPacket& material) {
  // The limit goes first: a base that has reached it is told so, whatever the gain would be.
  const char* text = base._base >= PetGrowth::kBestGrowth       ? "no_more_strong"_text
                     : PetGrowth::mergeGain(base, material) < 1 ? "no_change_this_shnthesize"_text
                                                                : nullptr;
  return text ? "\n" + inRed(getRString(text)) : "";
}

/// The skill that the new one has. None when the player would rather keep both.
Task<std::optional<int16>> confirm(PetBaseStatusPacket base, PetBaseStatusPacket material,
                                   Owner owner) try {
  // Love of 700 and 500 gives 1200 / 20 = 60 percent; from 2000 together it stays at 100. It is
  // for the player to read and isn't part of the request.
  const int32 chance = std::clamp((base.love + material.love) / 20, 0, 100);
  if (!co_await agrees(getRString("pet_shnthesize_rate"_text, chance) + "\n" +
                           getRString("petname_and"_text, base.lv, base.name) + "\n" +
                           getRString("petname_wo"_text, material.lv, material.name) + "\n" +
                           getRString("do_you_shnthesize"_text) + "\n" +
                           inRed(getRString("if_success_lvone"_text)) + warning(base, material),
                       owner, "island"))
    co_return {};
  const int16 skill = co_await chooseSkill(base, material, owner);
  if (!co_await agrees(getRString("pet_shnthesize_lastcheack"_text) + "\n" +
                           inRed(getRString("pet_syyni_warningA"_text)) + "\n" +
                           inRed(getRString("pet_syyni_warningB"_text, material.name)),
                       owner, "island"))
    co_return {};
  // 0 is a yes, too, without a skill. An empty result is the no, so callers have to ask whether
  // there is a value, not whether it is zero.
  co_return skill;
} catch (const Cancelled&) {  // a window was closed
  // When the owner itself has gone, the whole flow has to end. While it is still there, closing
  // one of the windows counts as a no.
  if (!owner) throw;
  co_return {};
}

}  // namespace

// False means that nothing was sent and both pets are as before. Once the request is out the
// result is true, however it ends.
Task<bool> synthesize(int32 baseUuid, int32 materialUuid, Owner owner) {
  constexpr float kApart = 2.9f, kAside = 90;  // beside the windows
  const auto *one = petCare().find(baseUuid), *other = petCare().find(materialUuid);
  if (!one || !other) co_return false;
  // Copied, since the windows stay open for as long as the player likes and the pets in the state
  // may change meanwhile.
  const auto base = one->status.status, material = other->status.status;
  PetShow show;
  const auto left = show.add(base, -kApart, kAside), right = show.add(material, kApart, -kAside);
  const auto skill = co_await confirm(base, material, owner);
  if (!skill) co_return false;
  auto answer = RequestSynthesis({baseUuid, materialUuid, *skill}, {});
  co_await show.whiten();
  // Late, the new pet is named once the player is free. The uuid of a merge that made none is 0,
  // and nameOnceFree() ends at once for that.
  const auto made = co_await answeredInTime(std::move(answer),
                                            [](const Synthesis& late) { nameOnceFree(late.pet); });
  if (!made) co_return true;
  const auto [result, uuid] = *made;
  if (result != SynthesisResult::MADE) {
    // Both figures are still in the show, so the player sees them again before the reason is told.
    co_await show.lighten();
    co_await tell(
        result == SynthesisResult::FAILED ? "shnthesize_miss"_text : "server_refused"_text, owner);
    co_return true;
  }
  // The figures change twice, each time behind the white: first the two give way to an egg, then
  // the new pet joins. Lightening before the change would show it happen.
  left->SetVisibility(false), right->SetVisibility(false);
  const auto shell = show.add<PetEgg>();
  co_await show.lighten();
  co_await shell->hatch();
  co_await show.whiten();
  if (const auto* pet = petCare().find(uuid)) show.add(pet->status.status);
  co_await show.lighten();
  co_await give(uuid, co_await chooseName(owner), owner);
  co_return true;
}

}  // namespace morva::PetFlows
