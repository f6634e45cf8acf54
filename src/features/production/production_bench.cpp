/*
 * Runs the bench where the player lays out materials. The slots are the state, and recipe,
 * difficulty and button are worked out from them anew at each redraw; put() and followBag() change
 * slots and end in show(), so the display keeps up. Producing checks the same slots, asks for a
 * number where several can be made, sends the request and hands tellProduct on for the answer. For
 * that time the bench stops listening to the bag, and listen() and followBag() bring it up to date
 * afterwards.
 */
#include "features/production/production_bench.h"

#include <algorithm>
#include <map>

#include "features/item/window_item_inventory_select.h"
#include "features/production/at_work.h"
#include "features/production/product_log.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/production.h"
#include "skills/rules/book.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/settings/feature_config.h"
#include "ui/icons.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

/// Alcrystas of another colour are something else.
int32 heldLike(const Item& item) {
  return item.isAlcrysta() ? customer().part<ItemBag>().getArucristaAllSlotNum(item.id, item.attack)
                           : customer().part<ItemBag>().getItemAllSlotNum(item.id);
}
/// Of what doesn't stack, each is one of its own.
int32 heldInSlot(const Item& item) {
  return item.isStackable() ? heldLike(item) : item.getHaveNum();
}

/// Who has learnt this makes several of nearly all that has become easy.
bool isMasterOf(const ProductionRecipe& recipe, int32 level) {
  constexpr int32 kSkill = 7427, kNever[] = {8532, 8533, 8534};
  // A recipe that demands 20 counts as easy from level 30 on. front() needs a recipe with at least
  // one skill.
  return recipe.skills.front().num + kLevelsAbove <= level && SkillManager::findSkillByID(kSkill) &&
         std::ranges::find(kNever, recipe.product) == std::end(kNever);
}

std::string difficultyText(std::optional<int32> rate) {
  constexpr const char* kWords[] = {"product_difficulty1"_text, "product_difficulty2"_text,
                                    "product_difficulty3"_text, "product_difficulty4"_text,
                                    "product_difficulty5"_text};
  // Each word covers 20 percent: 0 to 19 is the first, 45 falls to the third. A rate of 100 gives
  // 5, which min brings back to the last word.
  return rate ? getRString(kWords[std::min(*rate / 20, 4)]) : "";
}

}  // namespace

std::string craftLevelText(int32 craft) {
  const std::string text = getRString("product_level", craftLevel(craft));
  return craftLevel(craft) >= highestCraftLevel() ? AddTextColorTag(text, COLOR_ITEM_YELLOW) : text;
}

void ProductionBench::open(int32 craft, const RecipeRef& recipe) {
  _craft = craft;
  _slots = {};
  if (recipe)
    for (size_t place = 0; place < std::min(recipe->materials.size(), _slots.size()); ++place) {
      const auto& [id, count] = recipe->materials[place];
      // The first match in the bag is laid out. A material without a match leaves its slot empty
      // for the player to fill.
      const auto items = materialsInBag(id, recipe->isStrengthening);
      if (!items.empty()) _slots[place] = {items.front(), count};
    }
  listen();
  show();
}

void ProductionBench::put(size_t place, const ItemRef& item, int32 count) {
  // An item lies in one slot at most: laid elsewhere, it leaves its old slot. A null item skips
  // this and just empties the place.
  for (auto& slot : _slots)
    if (item && slot.item && slot.item->uuid == item->uuid) slot = {};
  _slots[place] = {item, count};
  show();
}

void ProductionBench::choose(size_t place) {
  using Display = ItemInventoryDisplay;
  using Bag = ItemBag;
  CreateWindow<WindowItemInventorySelect>(
      {.SelectItemCallBack = [=, put = bind(this, &ProductionBench::put)](
                                 const ItemRef& item, int32 count) { put(place, item, count); },
       .InventorySetting = {.ActiveCategoryList = {Bag::MENU_HEAL, Bag::MENU_USE, Bag::MENU_COLLECT,
                                                   Bag::MENU_EQUIP, Bag::MENU_CRYSTA},
                            .ActiveFunctionList = {Display::Preview, Display::Lock,
                                                   Display::SelectItem},
                            .ItemListFilter = Bag::MENU_FILTER_SEAL | Bag::MENU_FILTER_DRESSUP |
                                              Bag::MENU_FILTER_DISPOSEABLE |
                                              Bag::MENU_FILTER_NOTSALE |
                                              Bag::MENU_FILTER_TRADEABLE | Bag::MENU_FILTER_EQUIP}},
      object());
}

void ProductionBench::listen() {
  // open() and the end of the work both come here. Without clearing first, followBag would be
  // registered once more each time.
  _listening.clear();
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &ProductionBench::followBag));
  if (customer().part<ItemBag>().isAnyWaiting()) return;  // that comes before the next work
  _laying.emplace(object(), [this] {
    return std::ranges::any_of(_slots, [](const Slot& slot) { return bool(slot.item); });
  });
}

/// What has been used up leaves its slot, and what the player has locked meanwhile.
void ProductionBench::followBag() {
  for (auto& slot : _slots) {
    // The lookup gives null for what is gone, so the null test has to come before the others. With
    // 5 laid out and 3 left, the slot is emptied, not reduced.
    if (slot.item) slot.item = customer().part<ItemBag>().findItemByUUID(slot.item->uuid);
    if (!slot.item || slot.item->isLock() || heldInSlot(*slot.item) < slot.count) slot = {};
  }
  show();
}

void ProductionBench::show() {
  _craftName(craftName(_craft));
  _level(craftLevelText(_craft));
  _progress(float(craftValue(_craft) % 100) / 100);
  _slotList->show(
      _slots,
      {column([](const Slot& slot) { return slot.item ? itemIcon(*slot.item->kind) : nullptr; }),
       column([](const Slot& slot) { return slot.item ? slot.item->getDrawName() : ""; }),
       column([](const Slot& slot) {
         return slot.item ? getRString("string_format_value_separator_value_4_digits",
                                       heldInSlot(*slot.item), slot.count)
                          : "";
       }),
       column([](const Slot& slot) { return bool(slot.item); }), column([](const Slot& slot) {
         return slot.item ? "" : getRString("product_not_select"_text);
       })},
      [this](const Slot&, ListChoice choice) {
        const auto place = size_t(choice.row);
        // Action 0 opens the choice of an item, a different one empties the slot.
        choice.action == 0 ? choose(place) : put(place, nullptr, 0);
      });
  // A recipe that is too hard looks the same as none: both show dashes. An empty difficulty means
  // that there is a recipe but no success rate.
  const auto made = recipe();
  const bool isPossible = made && !isTooHard(*made);
  const auto product = isPossible ? GetItemData(made->product) : nullptr;
  _product(product ? product->name : "------");
  _difficulty(isPossible ? difficultyText(successRate(*made, equipment())) : "------");
  _produce->SetInteractable(product && product->isKnown);
}

// ---- What can be made

RecipeRef ProductionBench::recipe() const {
  std::map<int32, int32> materials;
  // The map sorts by id, so it doesn't matter which slot holds what. The same id in two slots
  // makes nothing, even if the counts together would fit a recipe.
  for (const auto& [item, count] : _slots)
    if (item && !materials.emplace(item->id, count).second) return nullptr;
  return findProductRecipe(_craft + 1, materials);
}

// The pointer belongs to a slot's item, so don't keep it past a change of the slots or a co_await.
const Item* ProductionBench::equipment() const {
  const auto found = std::ranges::find_if(
      _slots, [](const Slot& slot) { return slot.item && slot.item->isEquipItem(); });
  return found == _slots.end() ? nullptr : found->item.get();
}

int32 ProductionBench::mostAtOnce(const ProductionRecipe& made) const {
  constexpr int32 kMost = 99;
  const int32 level = usableLevel(_craft);
  const bool isMaster = isMasterOf(made, level);
  // Without mastery a recipe must be isPlural and demand less than the usable level. At an equal
  // level it is still one at a time.
  if (!isMaster && (!made.isPlural || made.skills.front().num >= level)) return 0;
  if (isMaster && made.isStrengthening) return kMost;  // whatever the materials
  int32 most = kMost;
  // The scarcest material decides: 10 held at 3 each allow 3, 5 held at 2 each allow 2, so the
  // result is 2. The count of a filled slot must not be 0 here.
  for (const auto& [item, count] : _slots)
    if (item) most = std::min(most, heldLike(*item) / count);
  // Products that don't stack need a place in the bag each.
  if (isMaster && !Item::stacks(GetItemData(made.product)->type))
    most = std::min(most, customer().part<ItemBag>().getBagSpace());
  return most;
}

Task<> ProductionBench::produceAsync() {
  const bool isEmpty =
      std::ranges::none_of(_slots, [](const Slot& slot) { return bool(slot.item); });
  if (isEmpty) co_return textLog().say(MSG_ERROR, "product_not_set");
  // kitsFor writes its own message, and without kits mayMake isn't called, so the player reads one
  // refusal. mayMake also turns down a null recipe, on which the dereferences below rely.
  const int32 kits = kitsFor(_craft);
  const auto made = recipe();
  if (kits == 0 || !mayMake(made.get(), equipment())) co_return;
  ProductionPacket wish{.RecipeIndex = int16(made->id), .ProductionNum = 1};
  if (isStillAsked(PI_Production2)) co_return;
  if (const int32 most = mostAtOnce(*made); most > 0) {
    const bool strengthens =
        made->isStrengthening && featureConfig().isUseAlchemistSkillAdjustment201707 == 1;
    // Max can't exceed 99, which fits into uint8. With 7 kits and materials for 12 it is 7.
    wish.ProductionNum = uint8(co_await ask<WindowInputNumber>(
        {.WindowTitle = strengthens ? "product_strengthening_num"_text : "product_product_num"_text,
         .Current = 1,
         .Min = 1,
         .Max = std::min(kits, most),
         .EnterButtonText = "determined"_text,
         .CancelButtonText = "cancel"_text},
        object()));
    // The bench still listens while the window is open, so followBag may have emptied a slot.
    // Starting over repeats the checks and works out new limits.
    if (recipe() != made) co_return co_await produceAsync();  // a material has run out meanwhile
  }
  // The ids are distinct here, as recipe() finds nothing otherwise, so emplace drops no item.
  std::map<int32, ItemRef> materials;  // the server wants them in this order
  for (const auto& slot : _slots)
    if (slot.item) materials.emplace(slot.item->id, slot.item);
  for (const auto& [id, item] : materials) wish.ItemUuid.push_back(item->uuid);
  // Must be taken before the request, or tellProduct could not notice a new level.
  const auto levels = craftLevels();
  _laying.reset();
  _listening.clear();  // how it went shows once the work is done
  // The bench may be gone when the work ends, hence the test. Changes of the bag went unheard in
  // the meantime, so followBag is called once by hand.
  const auto goOn = [self = Ref(this)] {
    if (self) self->listen(), self->followBag();
  };
  co_await atWork(RequestProduct(wish, whileAlive()), craftName(_craft),
                  "product_product_wait"_text, goOn, whileAlive(), tellProduct, materials, levels);
}

}  // namespace morva
