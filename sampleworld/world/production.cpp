// Characters make things of others, as contents/production.cpp has them.
#include "net/packets/production.h"

#include "net/packets/bag.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/fortune.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/status.h"
#include "sampleworld/world/strengthen.h"
#include "state/status_crafts.h"

namespace morva::sample {
namespace {

/// What fills tables of its own there. The rest is read from ProductionType.
const ProductionRecipe kRecipes[] = {
    {.id = 1, .skills = {{5, 1}}, .materials = {{2, 2}}, .product = 1},
    {.id = 2, .skills = {{3, 4}, {1, 2}}, .materials = {{2, 1}, {3101, 1}}, .product = 3102},
    {.id = 3, .skills = {{1, 1}}, .materials = {{11, 2}, {4001, 1}}},
    {.id = 4, .skills = {{2, 1}}, .materials = {{13, 5}}, .product = 5001},
    {.id = 5, .skills = {{6, 1}}, .materials = {{1, 2}}, .product = 9001},
};

// Joins two sources: skills, materials and product come from kRecipes, while kind, difficulty and
// success are looked up in ProductionType under the same index. An index without a row in kRecipes
// yields nothing, whatever that table holds, and make answers it with kNoRecipe.
std::optional<ProductionRecipe> recipeOf(int32 index) {
  const auto known = std::ranges::find(kRecipes, index, &ProductionRecipe::id);
  if (known == std::end(kRecipes)) return {};
  const auto told = [&](const char* column) {
    return masterNumber("ProductionType", index, column);
  };
  ProductionRecipe recipe = *known;
  recipe.isStrengthening = told("Type") == 1;
  recipe.difficulty = told("Difficulty"), recipe.success = told("Success");
  return recipe;
}

// What make puts in ResultID. With 2, 3 or 4 it returns before anything is rolled, taken or
// practised.
constexpr uint8 kNoRecipe = 2, kNoMaterials = 3, kNoSpace = 4, kFailure = 9, kNoSpaceForAll = 10,
                kSuccess = 11, kSharper = 13, kSeveral = 15;

// Adds 5 for each attempt, gone well or not, but at most 255 since the answer carries the gain in
// one byte: 10 attempts give 50, and 60 give 255 instead of 300. `craft` counts from 0, the
// answer's first field from 1.
ProductionAddExpPacket practise(Person& who, int32 craft, int32 times) {
  constexpr int32 kEach = 5, kMost = 255;
  const auto gain = int16(std::min(kEach * times, kMost));
  int16& value = who.part<Crafts>().values[size_t(craft)];
  // Capped as an int32 before it is narrowed: 32700 and a gain of 255 end at 32767 and don't wrap
  // to a negative value.
  value = int16(std::min<int32>(value + gain, INT16_MAX));
  tellStatus(who);
  return {uint8(craft + 1), uint8(gain), uint8(value / 100)};
}

/// What so many of them are taken of, by its uuid: the stack, or pieces like the first one that
/// nobody wears. Nothing when they don't suffice.
std::vector<int32> sources(const Bag& bag, const ItemPacket& first, int32 count) {
  // The piece that the player picked leads the list, so it goes first whatever else of its kind is
  // in the bag.
  std::vector<int32> all{first.uuid};
  // A stack has to suffice by itself; other stacks of the same item aren't added to it.
  if (first.IsStackable()) return first.GetNum() < count ? std::vector<int32>{} : all;
  for (const auto& item : bag.items)
    if (item.id == first.id && item.uuid != first.uuid && !item.IsLock() && !bag.wears(item.uuid))
      all.push_back(item.uuid);
  // Exactly `count` uuids or none: of three pieces alike a count of 2 keeps the first two, and a
  // count of 4 empties the list, which is what make tests for.
  all.resize(all.size() < size_t(count) ? 0 : size_t(count));
  return all;
}

/// As the player reads it, who may not have asked the stars yet. Nothing here gives bonuses.
int32 rateOf(Person& who, const ProductionRecipe& recipe, const ProductionPacket& wish) {
  // Stays as it is when all materials stack; otherwise the last piece of equipment in the wish
  // decides. The bag must hold every uuid, since what find returns is used unchecked: make has
  // seen to that before it calls this.
  Improvement equipment{};
  for (const int32 uuid : wish.ItemUuid)
    if (const auto& item = *who.part<Bag>().find(uuid); !item.IsStackable())
      equipment = improvementOf(item);
  const auto status = wholeStatusOf(who);
  return Maker{.status = status, .highestLevel = Crafts::kHighest, .today = fortuneOfTheDay(who)}
      .successRate(recipe, equipment.isWeapon, equipment.better)
      .value_or(0);
}

/// Each may go wrong by itself. What stacks is lost then.
ProductionWithSlotStarPacketRes make(Person& who, const ProductionPacket& wish) {
  auto& bag = who.part<Bag>();
  const auto recipe = recipeOf(wish.RecipeIndex);
  if (!recipe) return {{.ResultID = kNoRecipe}};
  // A number of 0 or less counts as one.
  const int32 wanted = std::max<int32>(wish.ProductionNum, 1);
  // Uuids and materials belong together by position, and the loops below index both with the same
  // i.
  if (wish.ItemUuid.size() != recipe->materials.size()) return {{.ResultID = kNoMaterials}};
  for (size_t i = 0; i < wish.ItemUuid.size(); ++i) {
    const auto [id, count] = recipe->materials[i];
    const auto* item = bag.find(wish.ItemUuid[i]);
    // Asks for enough for the whole order, before any attempt: three products of recipe 4, at 5
    // pieces each, need 15 of item 13.
    if (!item || item->id != id || sources(bag, *item, count * wanted).empty())
      return {{.ResultID = kNoMaterials}};
  }
  const ItemPacket all = newItem(recipe->product, wanted);
  // Strengthening puts nothing new into the bag, so it may be full.
  if (!recipe->isStrengthening && !bag.fits(all)) return {{.ResultID = kNoSpace}};
  // Each piece of equipment takes a place, or that of the one which it is made of.
  const auto stacks = [&](int32 uuid) { return bag.find(uuid)->IsStackable(); };
  // Only then can places run out midway, and the attempts are cut to those that are free: 5 wanted
  // with 3 places left makes 3 attempts, which ends in kNoSpaceForAll.
  const bool takesPlaces = !all.IsStackable() && std::ranges::all_of(wish.ItemUuid, stacks);
  const int32 times = takesPlaces ? std::min(wanted, bag.placesLeft()) : wanted;

  // Worked out once and before anything is taken, because rateOf looks the materials up in the
  // bag.
  const int32 rate = rateOf(who, *recipe, wish);
  int32 done = 0;
  for (int32 i = 0; i < times; ++i) done += succeeds(who, rate);
  ProductionWithSlotStarPacketRes answer;
  auto& result = answer.productionRes;
  for (size_t i = 0; i < wish.ItemUuid.size(); ++i) {
    const auto [id, count] = recipe->materials[i];
    auto& item = *bag.find(wish.ItemUuid[i]);
    // Stacks pay for all attempts, and LostItem tells the share of those that failed: with a count
    // of 2, 5 attempts and 3 successes, 10 are taken and 4 of them are told as lost.
    if (item.IsStackable()) {
      if (done < times) result.LostItem.array.push_back({id, uint8(count * (times - done))});
      take(who, item.uuid, count * times);
    } else if (done > 0 && recipe->isStrengthening) {
      // The piece is changed where it lies and sent anew; it isn't taken.
      item.attack += 1;
      who.send(PI_ItemChange, item);
    } else if (done > 0) {
      // Equipment pays for successes alone. The list is complete before the first piece is taken,
      // so `item` isn't needed any more once the bag changes.
      for (const int32 piece : sources(bag, item, count * done)) take(who, piece, 1);
    }
  }
  result.ProductionNum = uint8(times);
  result.SuccessNum = uint8(done);
  // Only the first skill of a recipe grows: recipe 2 names 3 and 1, and practises 3. Ids count
  // from 1 and the values from 0, hence the 1 less.
  result.AddExp.array = {practise(who, recipe->skills[0].id - 1, times)};
  // The first that fits wins, so the order matters: missing places come before all else, and
  // several attempts give kSeveral even when each failed, as SuccessNum tells the rest.
  result.ResultID = times < wanted                          ? kNoSpaceForAll
                    : times > 1 && !recipe->isStrengthening ? kSeveral
                    : done == 0                             ? kFailure
                    : recipe->isStrengthening               ? kSharper
                                                            : kSuccess;
  if (done == 0 || recipe->isStrengthening) return answer;
  const ItemPacket product = newItem(recipe->product, done);
  // A stack is given once and carries its number; three pieces of equipment are given one by one.
  for (int32 i = 0; i < (product.IsStackable() ? 1 : done); ++i) give(who, product);
  answer.ResultItemWithSlotStarArray.array = {{{recipe->product, int16(done)}}};
  return answer;
}

/// One learns by what goes wrong, too.
void produce(Person& who, const ProductionPacket& wish) {
  constexpr int32 kEach = 2;
  const auto answer = make(who, wish);
  who.send(answer);
  // What make turned down early has no AddExp and earns nothing. Otherwise each attempt counts 2,
  // so 5 attempts give 10, even if all failed.
  if (!answer.productionRes.AddExp.array.empty())
    gainExperience(who, kEach * answer.productionRes.ProductionNum);
}
const auto producing = answers<produce>(PI_Production2);
const auto producingNothing =
    refuses(PI_Production2, ProductionWithSlotStarPacketRes{{.ResultID = kNoRecipe}});

}  // namespace
}  // namespace morva::sample
