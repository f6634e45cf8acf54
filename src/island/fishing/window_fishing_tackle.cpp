/*
 * Lets the player pick rod, float and bait, each described by a row of kParts. choose() writes a
 * pick to the options at once, and show() reads it back through FishingTackle::chosen(), so an
 * item that has left the bag appears as not chosen. finish() only closes the window and reports;
 * it saves nothing.
 */
#include "island/fishing/window_fishing_tackle.h"

#include "bridge/options.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "state/island_items.h"
#include "ui/items/window_item_list_select.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// The member pointers let one choose() serve all parts: chosen is where the current item is read,
// kept the option written, and key the field of the item that goes into it.
struct Part {
  const char* title;
  IslandItems::Tackle kind;
  ItemRef FishingTackle::* chosen;
  WorldOption<int32> Options::* kept;
  int32 Item::* key;
};
// _parts and the number given to choose() follow this order.
constexpr Part kParts[] = {
    {"fishing_menu_rod"_text, IslandItems::FISHING_ITEM_ROD, &FishingTackle::rod,
     &Options::FishingRod, &Item::uuid},
    {"fishing_menu_float"_text, IslandItems::FISHING_ITEM_FLOAT, &FishingTackle::floater,
     &Options::FishingFloat, &Item::uuid},
    {"fishing_menu_bait"_text, IslandItems::FISHING_ITEM_FEED, &FishingTackle::bait,
     &Options::FishingBait, &Item::id},
};

}  // namespace

void WindowFishingTackle::SetTransmitData(const WindowTransmitData& data) {
  _finished = data.CallBack;
  show();
}

void WindowFishingTackle::show() {
  const auto tackle = FishingTackle::chosen();
  bool isAny = false;
  for (size_t i = 0; i < std::size(kParts); ++i) {
    const auto& item = tackle.*kParts[i].chosen;
    // One part is enough to finish, even bait alone; prepare() checks for rod and float
    // afterwards.
    isAny |= bool(item);
    _parts[i]->SetText(item ? item->kind->name : "fishing_menu_select_no"_text);
    _parts[i]->SetTextColor(Color::argb(item ? COLOR_WHITE : COLOR_HALFCLEAR));
  }
  _finish->SetInteractable(isAny);
}

Task<> WindowFishingTackle::choose(int32 number) {
  const Part& part = kParts[size_t(number)];
  const bool isBait = part.kind == IslandItems::FISHING_ITEM_FEED;
  WindowItemListSelect::WindowTransmitData list{
      .TitleText = part.title,
      .BeginningSelectItem = FishingTackle::chosen().*part.chosen,
      .ItemList = IslandItems::GetFishingItem(part.kind),
      .UseDispStackText = isBait};
  if (isBait) {
    list.ActionEventButtonText = "fishing_menu_equip_release"_text;
    // The window may be gone when this is called. The bait is released all the same, and only the
    // redrawing is skipped.
    list.ActionEvent = [self = Ref(this)] {
      options().FishingBait = 0;
      if (self) self->show();
    };
  }
  const auto item = co_await ask<WindowItemListSelect>(std::move(list), object());
  options().*part.kept = (*item).*part.key;
  show();
}

void WindowFishingTackle::finish(bool isDone) {
  // Copied first, so that the call after Destory() doesn't depend on the window's members.
  const auto finished = _finished;
  Destory();
  if (finished) finished(isDone);
}

}  // namespace morva
