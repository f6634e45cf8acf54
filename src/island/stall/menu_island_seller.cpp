/*
 * Brings a seller before the camera and opens the window that fits the player. Using a seller runs
 * meetSeller(), which creates the menu and hands it the seller. The menu then moves the camera and
 * starts serve(), and it goes away once the window that serve() opened has closed.
 */
#include "island/stall/menu_island_seller.h"

#include <algorithm>

#include "bridge/connection.h"
#include "engine/app/application.h"
#include "foundation/localized_text.h"
#include "island/market/window_island_stall.h"
#include "island/stall/window_island_stall_edit.h"
#include "island/things/island_object.h"
#include "island/things/thing_close_up.h"
#include "island/things/use_thing.h"
#include "net/requests/stall.h"
#include "state/customer.h"
#include "state/island.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// The windows cover what lies to the right.
constexpr CloseUp::View kFromAfar{{3, 1.5f, 9}, {3, 1.2f, 0}},
    kFromNear{{2.6f, 1.2f, 6}, {2.6f, 1, 0}};

/// A narrower screen shows less to both sides.
CloseUp::View onThisScreen(CloseUp::View view) {
  constexpr float kUsual = 16 / 9.f;
  const Vector2 screen = application().screenSize();
  // A 4:3 screen gives 1.333 / 1.778 = 0.75, so the near view's x goes from 2.6 to 1.95; wider
  // screens stay at 1. Eye and center shrink alike, so the camera still looks straight ahead.
  const float part = std::min(screen.x / screen.y / kUsual, 1.f);
  view.eye.x *= part, view.center.x *= part;
  return view;
}

bool isGuest() { return NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_INVIT; }

// The seller comes by value, so the coroutine holds its own Ref while it waits. An owner's stall
// is asked for first, since the edit window reads it from the customer's state; a guest skips
// that.
Task<> meetSeller(Ref<IslandObject> seller) {
  const UntilAnswered block;
  if (!isGuest() && !co_await RequestOwnStall({}))
    co_return textLog().say(MSG_ERROR, "isnalnd_wait_fin_connect"_text);
  // It may have gone while the request was under way.
  if (seller)
    co_await MenuCreater::CreateMenuAsync(
        MenuIslandSeller::TemplateName, {},
        [=](UIHierarchyMenu& menu) { dynamic_cast<MenuIslandSeller&>(menu).show(seller); });
}
const auto sellers = thingUses({{.type = IslandObject::SELLER,
                                 .use = [](const Ref<IslandObject>& seller) { meetSeller(seller); },
                                 .feature = &FeatureConfig::isStallOpen,
                                 .refusal = "stall_is_closed"_text,
                                 .isSeenFromNear = true}});

}  // namespace

Task<bool> MenuIslandSeller::InitializeAsync() {
  const bool isReady = co_await UIHierarchyMenu::InitializeAsync();
  _closeUp = std::make_shared<ThingCloseUp>(_seller, onThisScreen(kFromAfar));
  _closeUp->move(onThisScreen(kFromNear));
  _seller->touch();
  // Not awaited: initializing ends while the window is still open.
  serve();
  co_return isReady;
}

void MenuIslandSeller::onDestroy() {
  _closeUp = nullptr;
  UIHierarchyMenu::onDestroy();
}

Task<> MenuIslandSeller::serve() {
  const auto& host = customer().part<IslandState>().owner;
  if (isGuest())
    co_await showUntilClosed<WindowIslandStall>(
        {.Island = {.avataruuid = host.avatar, .customeruuid = host.customer},
         .Figure = _seller->uuid()},
        object());
  else
    co_await showUntilClosed<WindowIslandStallEdit>({.Seller = _seller->uuid()}, object());
  Destory();
}

}  // namespace morva
