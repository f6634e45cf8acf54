// Characters make things of others, as contents/production.cpp has them.
#include "net/packets/production.h"

#include "net/packets/bag.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

struct Recipe {
  int16 index;
  int32 craft;    // as Crafts counts them
  int32 product;  // 0: the equipment among the materials gets better
  std::vector<std::pair<int32, int32>> materials;
};
const Recipe kRecipes[] = {
    {1, 4, 1, {{2, 2}}},
    {2, 2, 3102, {{2, 1}, {3101, 1}}},
    {3, 0, 0, {{11, 2}, {4001, 1}}},
    {4, 1, 5001, {{13, 5}}},
    {5, 5, 9001, {{1, 2}}},
};

constexpr uint8 kNoRecipe = 2, kNoMaterials = 3, kNoSpace = 4, kFailure = 9, kSuccess = 11,
                kSharper = 13, kSeveral = 15;

struct Attempts {
  int32 count = 0;
};

ProductionAddExpPacket practise(Person& who, int32 craft) {
  constexpr int16 kGain = 5;
  int16& value = who.part<Crafts>().values[size_t(craft)];
  value += kGain;
  tellStatus(who);
  return {uint8(craft + 1), uint8(kGain), uint8(value / 100)};
}

/// What so many of them are taken of, by its uuid: the stack, or pieces like the first one that
/// nobody wears. Nothing when they don't suffice.
std::vector<int32> sources(const Bag& bag, const ItemPacket& first, int32 count) {
  std::vector<int32> all{first.uuid};
  if (first.IsStackable()) return first.GetNum() < count ? std::vector<int32>{} : all;
  for (const auto& item : bag.items)
    if (item.id == first.id && item.uuid != first.uuid && !item.IsLock() && !bag.wears(item.uuid))
      all.push_back(item.uuid);
  all.resize(all.size() < size_t(count) ? 0 : size_t(count));
  return all;
}

/// Each fifth time it goes wrong, and what stacks is lost.
ProductionWithSlotStarPacketRes make(Person& who, const ProductionPacket& wish) {
  constexpr int32 kFifth = 5;
  auto& bag = who.part<Bag>();
  const auto recipe = std::ranges::find(kRecipes, wish.RecipeIndex, &Recipe::index);
  if (recipe == std::end(kRecipes)) return {{.ResultID = kNoRecipe}};
  const int32 times = std::max<int32>(wish.ProductionNum, 1);
  if (wish.ItemUuid.size() != recipe->materials.size()) return {{.ResultID = kNoMaterials}};
  for (size_t i = 0; i < wish.ItemUuid.size(); ++i) {
    const auto [id, count] = recipe->materials[i];
    const auto* item = bag.find(wish.ItemUuid[i]);
    if (!item || item->id != id || sources(bag, *item, count * times).empty())
      return {{.ResultID = kNoMaterials}};
  }
  const ItemPacket product = newItem(recipe->product, times);
  if (recipe->product && !bag.fits(product)) return {{.ResultID = kNoSpace}};

  const bool fails = ++who.part<Attempts>().count % kFifth == 0;
  ProductionWithSlotStarPacketRes answer;
  auto& result = answer.productionRes;
  for (size_t i = 0; i < wish.ItemUuid.size(); ++i) {
    const auto [id, count] = recipe->materials[i];
    auto& item = *bag.find(wish.ItemUuid[i]);
    if (item.IsStackable()) {
      if (fails) result.LostItem.array.push_back({id, uint8(count * times)});
      take(who, item.uuid, count * times);
    } else if (!fails && !recipe->product) {
      item.attack += 1;
      who.send(PI_ItemChange, item);
    } else if (!fails) {
      for (const int32 piece : sources(bag, item, count * times)) take(who, piece, 1);
    }
  }
  result.ProductionNum = uint8(times);
  result.AddExp.array = {practise(who, recipe->craft)};
  result.ResultID = fails              ? kFailure
                    : !recipe->product ? kSharper
                    : times > 1        ? kSeveral
                                       : kSuccess;
  if (fails) return answer;
  result.SuccessNum = uint8(times);
  if (!recipe->product) return answer;
  for (int32 i = 0; i < (product.IsStackable() ? 1 : times); ++i) give(who, product);
  answer.ResultItemWithSlotStarArray.array = {{{recipe->product, int16(times)}}};
  return answer;
}

/// One learns by what goes wrong, too.
void produce(Person& who, const ProductionPacket& wish) {
  constexpr int32 kEach = 2;
  const auto answer = make(who, wish);
  who.send(answer);
  if (!answer.productionRes.AddExp.array.empty())
    gainExperience(who, kEach * answer.productionRes.ProductionNum);
}
const auto producing = answers<produce>(PI_Production2);
const auto producingNothing =
    refuses(PI_Production2, ProductionWithSlotStarPacketRes{{.ResultID = kNoRecipe}});

}  // namespace
}  // namespace morva::sample
