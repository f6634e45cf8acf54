/*
 * Lays a web page over its element and decides what its links do. Links reach follow() through the
 * listener set in onCreate, and subclasses override follow() to catch the shop links and leave the
 * rest to PageView.
 */
#include "ui/web/page_view.h"

#include "engine/base/log.h"
#include "engine/ui/ui_rect.h"
#include "foundation/platform/platform_utility.h"
#include "foundation/scene_controller.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {

void PageView::onCreate() {
  WebView::onCreate();
  listener.OnShouldOverrideLoading = bind(this, &PageView::take);
}

void PageView::OpenWebView(const std::string& url) {
  placeOver(rectOf(*this));
  page().load(url);
}

// Only hides the view; the page isn't unloaded here.
void PageView::Close() { SetVisibility(false); }

void PageView::follow(const std::string& link) {
  logInfo("OnShouldOverrideLoading:{}", urlForLog(link));
  // An empty address means that the link doesn't leave the game, and then it is only logged.
  if (const auto address = leavingAddress(link); !address.empty())
    PlatformUtility::SpawnBrowser(address, false);
}

// Changes the scene at once, where MenuPage leaves it to toShop.
void PageToShop::follow(const std::string& link) {
  if (link.starts_with(kShopScheme))
    ChangeSceneWithFade(eScene::ShopPurchase);
  else
    PageView::follow(link);
}

}  // namespace morva
