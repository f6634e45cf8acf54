/*
 * Handles what planters have borne: the words for the expected yield, the question before a
 * harvest goes into a nearly full box, the window of what was reaped, and the box itself. The box
 * window watches the farm's box and draws itself again at each change, while taking and throwing
 * away both run through empty(), which asks, sends and reports. The farm's state is the source of
 * what is listed; the items on show are made from it each time.
 */
#include "island/farm/harvest.h"

#include <algorithm>

#include "foundation/localized_text.h"
#include "island/farm/crops.h"
#include "island/things/island_layout.h"
#include "net/deed.h"
#include "net/requests/farm.h"
#include "state/bag.h"
#include "state/customer.h"
#include "ui/awaited.h"
#include "ui/items/item_row.h"
#include "ui/items/window_item_list_select.h"
#include "ui/menu_rows.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"

namespace morva {
namespace {

using Stacks = std::vector<CultivationHarvestDataPacket>;

Farm& farm() { return customer().part<Farm>(); }

ItemBag::Items itemsOf(const Stacks& stacks) {
  ItemBag::Items items;
  for (const auto& [item, count] : stacks) {
    items.push_back(std::make_shared<Item>(GetItemData(item), count));
    // Read after the push, so the stacks are numbered from 1 in the order of the list.
    items.back()->StackControllId = int32(items.size());
  }
  return items;
}

bool openHarvest() {
  CreateWindow<WindowIslandHarvestMenu>({});
  return true;
}
const auto inMenus = menuRows({{.id = 34,
                                .list = ISLAND_SETTING_LIST,
                                .label = "harvest_menu_btn_str"_text,
                                .places = MenuRow::ISLAND,
                                .act = openHarvest,
                                .only = &kOnOwnIsland}});

}  // namespace

std::string yieldText(const Plant& plant) {
  // The first entry that the yield reaches wins, so the limits have to fall: 7 misses 10 and stops
  // at 5. INT32_MIN matches any yield, which is why the search result can be used without a test.
  constexpr std::pair<int32, const char*> kYields[] = {{10, "harvest_num_many"_text},
                                                       {5, "harvest_num_normal"_text},
                                                       {2, "harvest_num_little"_text},
                                                       {INT32_MIN, "harvest_num_few"_text}};
  return getRString(std::ranges::find_if(kYields, [&](const auto& one) {
                      return plant.yield >= one.first;
                    })->second);
}

Task<bool> mayFillBox(Plant plant, Ref<SceneObject> owner) {
  // A box with 28 stacks still takes an ordinary harvest without a question, but asks for a pet
  // egg, which has its limit one lower.
  const int32 most = isPetEgg(plant) ? 27 : 28;
  if (std::ssize(farm().box.value()) <= most) co_return true;
  co_return co_await agrees(getRString("harvest_list_limit"_text, most), owner, "island");
}

Task<> showHarvest(Stacks harvest, Ref<SceneObject> owner) {
  int32 count = 0;
  // Comes before the count, so that the number in the title belongs to the stacks that are listed.
  harvest = Farm::reaped(harvest);
  for (const auto& stack : harvest) count += stack.num;
  co_await showUntilClosed<WindowItemListSelect>(
      {.TitleText = fmt::format("{}: {}", getRString("harvest_number"_text), count),
       .CloseButtonText = "ok",
       .ItemList = itemsOf(harvest),
       .UseDispStackText = true},
      owner);
}

// ---- The box

void WindowIslandHarvestMenu::SetTransmitData(const WindowTransmitData&) {
  farm().box.watch(_listening, [this](const Stacks&) { show(); });
}

void WindowIslandHarvestMenu::show() {
  constexpr int32 kMost = 30;
  const auto items = itemsOf(farm().box);
  // The items are made anew at each call, so the choice is found again by its id and number
  // instead of its pointer. If the stack has gone or its number has changed, nothing is chosen.
  const auto isChosen = [before = _pick.chosen()](const ItemRef& item) {
    return before && item->id == before->id && item->slotnum == before->slotnum;
  };
  const auto still = std::ranges::find_if(items, isChosen);
  _pick.set(still == items.end() ? nullptr : *still);
  _list->show(items,
              itemRow([](const ItemRef& item) { return item->getName(); },
                      [](const ItemRef& item) { return std::to_string(item->slotnum); },
                      [this](const ItemRef& item) { return _pick.isChosen(item); }),
              bind(this, &WindowIslandHarvestMenu::choose));
  _fullness(fmt::format("{:2}/{}", farm().box->size(), kMost));
  showChoice();
}

void WindowIslandHarvestMenu::choose(const ItemRef& item) {
  _pick.set(item);
  showChoice();
}

void WindowIslandHarvestMenu::showChoice() {
  _comment(_pick.comment());
  _isChosen(bool(_pick));
}

/// The server counts the places in the bag as it knows it: it hears of the layout first.
Task<> WindowIslandHarvestMenu::take() {
  if (customer().part<ItemBag>().isFull()) {
    co_await tell("harvest_menu_item_full"_text, object());
    co_return show();
  }
  // If the layout can't be stored, the player is told so and the item isn't asked for.
  if (!co_await answered(IslandLayout::save(whileAlive())))
    co_return co_await IslandWords::tellUnstored(object());
  co_await empty(HarvestListUpdatePacket::TAKE, "harvest_item_get_check"_text);
}

Task<> WindowIslandHarvestMenu::throwAway() {
  return empty(HarvestListUpdatePacket::THROW_AWAY, "harvest_item_throw_check"_text);
}

Task<> WindowIslandHarvestMenu::empty(int8 how, const char* question) {
  // Held here because the choice may change while the question is open; what is sent is the stack
  // that the player was asked about. With nothing chosen, or with a seal, nothing happens.
  const ItemRef item = _pick.chosen();
  if (!item || item->isSeal()) co_return;
  const CultivationHarvestDataPacket stack{.itemID = item->id, .num = item->slotnum};
  // An earlier request that is still open ends this before the player is asked anything.
  if (isStillAsked(PI_HarvestListUpdate) ||
      !co_await agrees(getRString(question, item->getName()), object(), "island"))
    co_return;
  const auto isDone = co_await answeredInTime(
      isGranted(SendHarvestTaken(
                    {stack, how}, [stack] { farm().take(stack); }, whileAlive())
                    .named(how == HarvestListUpdatePacket::THROW_AWAY ? "harvest_item_throw"_text
                                                                      : "harvest_item_get"_text)));
  _pick = {};
  show();
  // Only a refusal is told here. Without an answer in time isDone is empty, and no window opens.
  if (isDone && !*isDone) co_await tell("cultivation_com_fail"_text, object());
}

}  // namespace morva
