// What becomes of equipment: two pieces are combined, or a smith makes another of it.
#include "sampleworld/world/strengthen.h"

#include "net/packets/bag.h"
#include "net/packets/strengthen.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/status.h"
#include "state/master/item.h"
#include "state/strengthen.h"

namespace morva::sample {
namespace {

using Combined = EquipSynthesizePacketRes;

// Counts one player's tries. Each call of succeeds() moves it on by one, so all who ask there
// share a single sequence.
struct Tries {
  int32 count = 0;
};
const auto rememberedTries = remembers<Tries>("combinations");

/// As the player reads it.
int32 rateOf(bool adds, const ItemPacket& base, const ItemPacket& material, int32 aid) {
  const auto [isWeapon, better] = improvementOf(base);
  // Stars fold into steps of five: 5 stays 5, 6 becomes 1, 12 becomes 2, and 0 stays 0. When stars
  // are passed on, the material's count.
  return Combination{.adds = adds,
                     .star = ((adds ? material : base).star - 1) % 5 + 1,
                     .isWeapon = isWeapon,
                     .better = better,
                     .aid = aid}
      .rate();
}

/// The material is gone either way.
template <bool adds>
void combine(Person& who, const EquipSynthesizePacket& wish) {
  auto& bag = who.part<Bag>();
  auto *base = bag.find(wish.selectuuid), *material = bag.find(wish.materialuuid);
  const auto id = adds ? PI_EquipAppend : PI_EquipStrengthen;
  if (!base || !material || base == material) return who.send(id, Combined{Combined::ERROR});
  const auto* held = bag.find(wish.supportuuid);
  // Copied now, since held points into the bag and the takes below change it. An aid that isn't
  // found counts as 0, and then none is taken.
  const int32 aid = held ? held->id : 0;
  const bool isDone = succeeds(who, rateOf(adds, *base, *material, aid));
  if (isDone) {
    base->star = adds ? material->star : uint8(base->star + 1);
    who.send(PI_ItemChange, *base);
  }
  take(who, wish.materialuuid, 1);
  if (aid) take(who, wish.supportuuid, 1);
  who.send(id, Combined{int8(isDone ? Combined::SUCCESS : Combined::FAILURE)});
}
const auto brightening = answers<combine<false>>(PI_EquipStrengthen);
const auto passingOn = answers<combine<true>>(PI_EquipAppend);

/// As contents/items.cpp has them.
struct SmithRecipe {
  // from is the id of the piece to be changed, or 0 when the product is made new. The materials
  // must not name from too, or the piece could be gone before improve() looks for it.
  int32 list, from, price;
  ItemPacket product;  // of something: what that becomes, and gains
  std::vector<std::pair<int32, int32>> materials;
};
const SmithRecipe kForgings[] = {
    {1, 4001, 200, {.id = 4002, .slotnum = 2, .attack = 7}, {{11, 2}}},
    {2, 0, 150, {.id = 3102, .slotnum = 1, .defence = 2}, {{3101, 1}, {2, 3}}},
    {3, 0, 50, {.id = 12, .slotnum = 1, .flag = ItemPacket::STACKABLE}, {{11, 3}}},
};

/// The plainest piece, and what is worn last.
int32 uuidOf(Bag& bag, int32 id) {
  const auto worth = [&](const ItemPacket& one) {
    const auto crystas = std::ranges::count_if(one.slot, [](int32 slot) { return slot != 0; });
    // Compared from left to right: an unworn piece with three crystas is used up before a worn one
    // with none. Stars matter only between equal crystas, refine only between equal stars.
    return std::tuple(bag.wears(one.uuid), crystas, one.star, one.refine);
  };
  const ItemPacket* best = nullptr;
  for (const auto& one : bag.items)
    if (one.id == id && !one.IsLock() && (!best || worth(one) < worth(*best))) best = &one;
  return best ? best->uuid : 0;
}

/// It stays the same piece, with all that was made of it before.
ItemPacket improve(Person& who, int32 uuid, const ItemPacket& gain) {
  // forge() has made sure that the piece is there. It is looked up again by uuid because the
  // materials were taken from the bag in between.
  auto& item = *who.part<Bag>().find(uuid);
  item.id = gain.id;
  // Slots are a minimum, not a gain: a piece with 3 keeps them when the recipe says 2, while 20
  // attack and a gain of 7 make 27.
  item.slotnum = std::max(item.slotnum, gain.slotnum);
  item.attack = int16(item.attack + gain.attack);
  item.defence = int16(item.defence + gain.defence);
  who.send(PI_ItemChange, item);
  if (who.part<Bag>().wears(uuid)) showWorn(who);
  return item;
}

/// Whoever is refused is told of an item all the same.
CreateAndStrengthPacketRes forge(Person& who, const CreateAndStrengthPacket& wish) {
  using Answer = CreateAndStrengthPacketRes;
  auto& bag = who.part<Bag>();
  int32& money = who.part<Purse>().coins;
  const auto recipe = std::ranges::find(kForgings, wish.materialID, &SmithRecipe::list);
  if (recipe == std::end(kForgings)) return {.result = Answer::FAILURE, .money = money};
  const auto refusal = [&](int8 result) { return Answer{result, money, recipe->product}; };
  // Once the next check is passed, null means that the recipe makes something new.
  const auto* old = recipe->from ? bag.find(wish.itemuuid) : nullptr;
  if (recipe->from && (!old || old->id != recipe->from)) return refusal(Answer::FAILURE);
  if (old && old->IsLock()) return refusal(Answer::FAILURE_LOCK);
  if (money < recipe->price) return refusal(Answer::FAILURE_NOT_ENOUGH_MONEY);
  for (const auto& [id, count] : recipe->materials) {
    const auto* item = bag.find(uuidOf(bag, id));
    if (!item || item->GetNum() < count) return refusal(Answer::FAILURE_NOT_ENOUGH_MATERIAL);
  }
  // Only a new thing needs a place; a changed piece keeps its own. Whatever can refuse stands
  // above the payment, so a refusal costs nothing.
  if (!old && !bag.fits(recipe->product)) return refusal(Answer::FAILURE_EXCESS_ITEM);
  money -= recipe->price;
  for (const auto& [id, count] : recipe->materials) take(who, uuidOf(bag, id), count);
  if (!recipe->from) give(who, recipe->product);
  return {Answer::SUCCESS, money,
          recipe->from ? improve(who, wish.itemuuid, recipe->product) : recipe->product};
}
template <PacketIdToClient id>
void work(Person& who, const CreateAndStrengthPacket& wish) {
  // The id is only that of the answer; the recipe decides whether a piece is changed or made.
  who.send(id, forge(who, wish));
}
const auto forging = answers<work<PI_ItemStrength>>(PI_ItemStrength);
const auto creating = answers<work<PI_ItemCreate>>(PI_ItemCreate);

}  // namespace

Improvement improvementOf(const ItemPacket& item) {
  const auto plain = newItem(item.id);
  const bool isWeapon = ItemDB{.type = masterNumber("ItemMaster", item.id, "Type")}.IsWeapon();
  // Measured against a fresh item of the same id: attack 27 where a new one has 20 gives 7.
  return {isWeapon, isWeapon ? item.attack - plain.attack : item.defence - plain.defence};
}

bool succeeds(Person& who, int32 rate) {
  constexpr int32 kAll = 100, kLeap = 39;
  // 39 and 100 share no factor, so the leaps meet each number from 0 to 99 once before they
  // repeat. The first ten are 0, 39, 78, 17, 56, 95, 34, 73, 12 and 51: at a rate of 30, three of
  // them succeed.
  return who.part<Tries>().count++ % kAll * kLeap % kAll < rate;
}

}  // namespace morva::sample
