// What the player carries and wears, as scripts ask for it. The server gives and takes.
#include "characters/player.h"
#include "foundation/localized_text.h"
#include "net/requests/chat.h"
#include "script/engine/interpreter.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/master/item.h"
#include "state/status.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

ItemBag& bag() { return customer().part<ItemBag>(); }

enum class Room { Fits, IsFull, IsUnknown };
Room roomFor(int32 id, int32 count) {
  const auto item = GetItemData(id);
  if (!item->isKnown) return Room::IsUnknown;
  return bag().isAddItem(id, count) ? Room::Fits : Room::IsFull;
}

int32 addItem(int32 id, int32 count) { return roomFor(id, count) != Room::Fits; }
const auto adds = commands<addItem>(29, 32, Numbered{29}, marks);
const auto gets = commands<addItem>(50, 53, Numbered{29}, marks);

int32 checkAddItem(int32 id, int32 count) {
  const auto room = roomFor(id, count);
  return room == Room::Fits ? 0 : room == Room::IsFull ? 2 : 1;
}
const auto checksAdding = command<checkAddItem>(43);

/// How often the bag has room for what is made.
int32 checkProduct(int32 times, int32 id, int32 count) {
  return roomFor(id, count) == Room::Fits ? std::max(times, 0) : 0;
}
const auto products = command<checkProduct>(178, masked, marks);

/// Item 0 is money.
struct Ingredient {
  int32 item, count;
  int32 held() const {
    return item ? bag().getItemAllSlotNum(item) : customer().part<PlayerStatus>().status.bMoney;
  }
};

/// Game masters needn't gather them.
void wishFor(std::span<const Ingredient> materials) {
  const int32 times = customer().part<ScriptState>().masterMaterials;
  if (times <= 0 || !isGameMaster()) return;
  for (const auto& [item, count] : materials)
    if (item && count > 0) SendGetItem(item, count * times);
}

/// How often something could be made of these: never, without a first one. With `times` it is made:
/// then only the money goes, for the server takes the rest.
std::optional<int32> checkMaterials(int32 times, int32 item1, int32 count1, int32 item2,
                                    int32 count2, int32 item3, int32 count3, int32 item4,
                                    int32 count4) {
  const Ingredient materials[] = {
      {item1, count1}, {item2, count2}, {item3, count3}, {item4, count4}};
  if (times > 0) {
    for (const auto& [item, count] : materials)
      if (!item && count > 0) customer().part<PlayerStatus>().pay(times * count);
    return std::nullopt;
  }
  if (times == 0) wishFor(materials);
  int32 most = count1 > 0 ? materials[0].held() : bag().getItemAllSlotNum(item1);
  for (const auto& one : materials)
    if (one.count > 0) most = std::min(most, one.held() / one.count);
  return most;
}
const auto materials = command<checkMaterials>(177, masked, marks);

void checkItem(Run& run, int32 id, int32 count, int32 whenHeld, int32 otherwise) {
  run.branch(bag().getItemAllSlotNum(id) >= count, whenHeld, otherwise);
}
const auto itemChecks = commands<checkItem>(37, 40, Numbered{37, {1, 0, -1, -1}});

int32 getSpace() { return bag().getBagSpace(); }
const auto spaces = command<getSpace>(144);

std::string getItemName(Run& run, int32 id) {
  const auto item = GetItemData(id);
  run.variables().setResult(int32(!item->isKnown));
  return item->isKnown ? item->name : "";
}
const auto itemNames = commands<getItemName>(82, 83, Numbered{82});

/// Old scripts have asked these, and live with the answer.
template <int32 answer>
int32 always(int32) {
  return answer;
}
const auto counts = commands<always<0>>(84, 85, Numbered{84});
const auto isEquipped = commands<always<0>>(90, 91, Numbered{90});
const auto canRefine = commands<always<0>>(92, 93, Numbered{92});
const auto itemRefinements = commands<always<0>>(94, 95, Numbered{94});
const auto equippedItems = commands<always<0>>(102, 103, Numbered{102});
const auto cards = commands<always<0>>(109, 110, Numbered{109});

std::string sayNothing(int32) { return ""; }
const auto people = commands<sayNothing>(111, 112, Numbered{111});

/// Only of what it fights in.
std::string getEquipName(int32 slot) {
  for (auto one :
       {Morva_Avatar::ARMOR, Morva_Avatar::HAT, Morva_Avatar::WEAPON, Morva_Avatar::SPECIAL})
    if (slot == one) return Player::Instance()->getEquipItemName(slot);
  return "";
}
const auto equipNames = commands<getEquipName>(88, 89, Numbered{88});

int32 getEquipID(int32 slot) { return Player::Instance()->getEquipItemID(slot); }
const auto equipIDs = commands<getEquipID>(105, 106, Numbered{105});

/// The server heals with items only who needs it.
void healByItem(Run& run, int32, int32) {
  const auto& status = Player::Instance()->status;
  if (status.bHP < status.maxHP || status.bMP < status.maxMP)
    run.script.history.findServerCommand();
}
const auto itemHeals = commands<healByItem>(54, 57);

}  // namespace
}  // namespace morva
