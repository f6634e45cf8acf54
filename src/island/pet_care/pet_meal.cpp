// What pets eat: a meal is chosen, given, and changes them.
#include "foundation/localized_text.h"
#include "island/inventory/window_island_item_menu.h"
#include "island/pet_care/pet_flows.h"
#include "island/pet_care/pet_trials.h"
#include "island/pet_care/window_pet_level.h"
#include "net/requests/pet_care.h"
#include "state/island_items.h"
#include "state/pet_care.h"
#include "state/pet_care_growth.h"
#include "state/pet_skills.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/undisturbed.h"
#include "ui/windows/ask.h"

namespace morva::PetFlows {
namespace {

using Setting = IslandInventorySetting;
using Items = ItemBag::Items;
using Pet = PetBaseIslandStatusPacket;

constexpr int32 kBigger = 9307, kSmaller = 9308;

/// Why it can't have that. Empty when it can.
std::string refusalOf(const IslandPetStatusPacket& pet, const Item& food) {
  // A food that changes size is refused at the limit itself: at 120 the growing one is turned
  // down, at 119 it is still allowed, and likewise at 20 and 21 for the shrinking one. Wild pets
  // get neither. Other foods pass before the size is looked at.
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
  // A refused food and a declined question both lead back to the list. The loop ends with a
  // confirmed food or with Cancelled, which serve lets through to its own caller.
  for (;;) {
    const auto chosen = co_await ask<WindowIslandItemMenu>(
        {.Setting = {.categories = {MEAT, FISH, VEGETABLES, DRINKS, MINERALS, WONDERS}}}, owner);
    // Looked up after the wait, because the pet may have gone while the list was open.
    const auto* eater = petCare().find(pet);
    if (!eater) throw Cancelled();
    const auto refusal = refusalOf(*eater, *chosen[0]);
    if (!refusal.empty())
      co_await tell(refusal, owner);
    else if (co_await agrees(getRString("doyou_send_this"_text, chosen[0]->getName()), owner,
                             "island"))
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
  // How many more fit on top of the others. The first supplement is free, two cost 20, three 60,
  // four 120. With 65 love and nothing chosen yet this gives 3, with two chosen it gives 1. Even 0
  // love allows one.
  const auto most = [=](const Item&, const Items& others) {
    int32 more = 0;
    while (costOf(countOf(others) + more + 1) <= love) ++more;
    return more;
  };
  // The love that would be left, as text and as a part of a full gauge of 1000. With 65 love and
  // three supplements 5 is left, so the gauge stands at 0.005.
  const auto cost = [=](const Items& chosen) {
    constexpr float kMost = 1000;
    const int32 left = love - costOf(countOf(chosen));
    return Setting::Cost{fmt::format("{} {}", getRString("island_pet_status_love"), left),
                         float(left) / kMost};
  };
  // Kept outside the loop, so that after a declined question the window opens with the same
  // selection.
  Items chosen;
  for (;;) {
    chosen =
        co_await ask<WindowIslandItemMenu>({.Setting = {.categories = {IslandCategory::SUPPLEMENTS},
                                                        .commands = {Setting::SELECT, Setting::USE},
                                                        .most = most,
                                                        .cost = cost,
                                                        .chosen = chosen}},
                                           owner);
    std::string list;
    for (const auto& item : chosen)
      list += fmt::format("{}  x{}\n", item->getName(), item->userSelectNum);
    if (co_await agrees(list + getRString("are_you_ok"_text), owner, "island")) co_return chosen;
  }
}

/// A food without a kind counts as meat.
struct FoodKind {
  // The bit goes to the server as the meal's foodType, the color to whoever shows the food being
  // served.
  int32 bit;
  uint32 color;
};
const FoodKind& kindOf(const Item& food) {
  using namespace IslandItems;
  // The order counts: a food whose range has several of these bits gets the first row that
  // matches. Meat has to stay in front, since it is also the fallback.
  static constexpr FoodKind kKinds[] = {
      {FF_TYPE_MEAT, 0xFFDC143C},  {FF_TYPE_FISH, 0xFF0000CD},    {FF_TYPE_VEGETABLES, 0xFF006400},
      {FF_TYPE_DRINK, 0xFF87CEFA}, {FF_TYPE_MINERAL, 0xFFA9A9A9}, {FF_TYPE_WONDER, 0xFF9932CC}};
  const auto found =
      std::ranges::find_if(kKinds, [&](const auto& kind) { return food.kind->range & kind.bit; });
  return found == std::end(kKinds) ? kKinds[0] : *found;
}

const char* wordsOf(int32 liking) {
  // Bit 1 picks the row, the other two the column, and 16 wins over 32. So 33 gives "happly_eat",
  // 16 gives "angry", and 1 alone gives "very_complacent".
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
  // Both packets are the coroutine's own copies, so these references hold through all the
  // messages, whatever happens to PetCare's record meanwhile.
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
    co_await showUntilClosed<WindowPetLevel>({was, is}, owner);
  }
  // A skill of 0 or less is none, and then the old skill is named as forgotten. Going from 7 to 9
  // tells of learning 9 and says nothing about 7. A skill without a known name is passed over.
  if (is.skill == was.skill) co_return;
  const bool hasLearned = is.skill > 0;
  const auto skill = petSkillName(hasLearned ? is.skill : was.skill);
  if (skill)
    co_await tell(
        getRString(hasLearned ? "learned_new_skill"_text : "forgot_new_skill"_text, *skill), owner);
}

std::string whenHungry() {
  // The hours are named from 1 to 23, and when the feature is switched on. Otherwise the sentence
  // about one day is used, also for 0 and for 24.
  const int32 hours = petCare().hungerHours;
  const bool isTold = featureConfig().isGetIslandPetHungryTime == 1 && hours > 0 && hours < 24;
  return isTold ? getRString("feed_variable_atone"_text, hours)
                : getRString("feed_oneday_atone"_text);
}

}  // namespace

bool takesFood(const IslandPetStatusPacket& pet) { return mayEat(pet) || PetTrials::eatsAlways(); }

// Without a serving nothing is shown between the request and the wait for its answer.
Task<> feed(int32 pet, Owner owner) { return serve(pet, {}, std::move(owner)); }

// The player chooses everything first, then the table is laid, the request made, the serving shown
// and the answer told. Cancelled from any of the choices ends the meal before anything is sent.
Task<> serve(int32 pet, Serving serving, Owner owner, std::function<Task<>()> layTable) {
  const auto* eater = petCare().find(pet);
  if (!eater || isStillAsked(PI_PetFeed)) co_return;
  if (!takesFood(*eater))
    co_return co_await tell(getRString("can_not_feed"_text) + "\n" + whenHungry(), owner);
  const Undisturbed table(*owner);
  co_await tell("can_feed"_text, owner);
  const auto food = co_await chooseFood(pet, owner);
  const auto& kind = kindOf(*food);
  PetFeedPacket meal{.petuuid = pet, .fooduuid = food->uuid, .foodType = kind.bit};
  // The guest is never offered supplements, and nobody is asked when there are none in the bag.
  if (pet != PetCare::kGuest && !IslandItems::GetSupplement().empty() &&
      co_await agrees(getRString("feed_mix_supp"_text), owner, "island")) {
    // If the pet has gone meanwhile, 0 love still lets the player take a single supplement. The
    // lookup below ends the meal then.
    const auto* fond = petCare().find(pet);
    for (const auto& item :
         co_await chooseSupplements(fond ? fond->status.status.love : 0, owner)) {
      meal.supplementuuid.push_back(item->uuid);
      meal.supplementnum.push_back(item->userSelectNum);
    }
  }
  if (layTable) co_await layTable();
  // The earlier pointer is from before several waits, so it is fetched again.
  eater = petCare().find(pet);
  if (isOutdated(!eater)) co_return;
  // A copy, taken before the request: tellChanges needs the old values after PetCare's record has
  // changed.
  const Pet before = eater->status;
  // The request is made before the serving is awaited, so the time the food takes to fall can also
  // serve for the answer to arrive.
  auto reaction = RequestPetFood(std::move(meal), {});
  if (serving) co_await serving(Color::argb(kind.color));
  const auto answer = co_await answeredInTime(std::move(reaction));
  if (!answer) co_return;
  const auto& [result, status] = **answer;
  eater = petCare().find(pet);
  // For a pet of one's own, a level of 0 or less in the answer means that the meal failed. The
  // guest's level says nothing here.
  const bool isRefused = pet != PetCare::kGuest && status.status.lv <= 0;
  if (!eater || isRefused) co_return co_await tell("pet_feed_miss"_text, owner);
  const Pet now = eater->status;
  co_await tell(wordsOf(result), owner);
  co_await tellChanges(before, now, owner);
}

}  // namespace morva::PetFlows
