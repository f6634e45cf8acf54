/*
 * Builds the addresses of the shop's pages and runs the scene that shows them. Other scenes come
 * in through GotoShopAsync, which changes the scene first and then opens its page in the
 * ShopWebView found there. The way out depends on the scene that was open before.
 */
#include "scenes/web/shop_web_view.h"

#include "audio/se_manager.h"
#include "bridge/account/account_data.h"
#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/http/url.h"
#include "foundation/setting.h"
#include "scenes/title/title_display.h"
#include "state/servers.h"
#include "ui/reconnect.h"

namespace morva {
namespace {

// The table is indexed by the enum's value, so a new page needs its row at the same place in both.
struct Page {
  const char* path;
  bool withAccount;
};
/// In the order of ShopPage.
constexpr Page kPages[] = {
    {"/shop.php?act=login&l=shop", true}, {"/shop.php?act=addPoint", false},
    {"/shop.php?act=shop", false},        {"/shop.php?act=index#top", false},
    {"/shop.php?act=login", true},        {"/shop.php?act=login", true},
};

// It begins with "&", so a path that takes the account must already have a query:
// "/shop.php?act=login" goes on as "&a=...".
std::string accountQuery() {
  return "&" + urlForm({
                   {"a", accountData().QuilmarID},
                   {"s", accountData().QuilmarToken},
                   {"p", Setting::Platform()},
                   {"d", Setting::PageDistributionCode()},
                   {"world", "1"},
                   {"version", Application::version()},
               });
}

void playPress() {
  if (auto sounds = SEManager::Instance()) sounds->PlaySystemSE(1);
}

Task<Ref<ShopWebView>> enterShop() {
  auto controller = SceneController::Instance();
  auto script = co_await controller->ChangeSceneAsync(eScene::ShopPurchase, {});
  co_return script.as<ShopWebView>();
}

}  // namespace

std::string shopUrl(ShopPage page) {
  auto& [path, withAccount] = kPages[size_t(page)];
  return webSite("SHOP_HOST", Setting::GetAppLanguage()) + path +
         (withAccount ? accountQuery() : "");
}

Task<bool> ShopWebView::begin() {
  TitleDisplay::Show(false);  // the page hides it, and the way back may lead into the game
  // The top page's address carries the account's token, so it goes through urlForLog before it is
  // written.
  logInfo("the web shop: {}", urlForLog(shopUrl(ShopPage::Top)));
  OpenWebView(ShopPage::Top);
  co_return true;
}

void ShopWebView::press(ShopPage page) {
  playPress();
  OpenWebView(page);
}

void ShopWebView::OnPushBackButton() {
  playPress();
  _webView->page().back();
}

void ShopWebView::OnPushReturnButton() {
  playPress();
  // A player who came from the game or an island goes back through the native side; from anywhere
  // but the login scene the way leads to the title.
  const auto before = SceneController::Instance()->OldScene;
  if (before == eScene::Game || before == eScene::Island) return NativeConnection::comeBack();
  goTo(before == eScene::Login ? before : eScene::Title);  // who isn't signed in has to be
}

Task<> GotoShopAsync(std::string notice) {
  if (auto shop = co_await enterShop()) shop->OpenNoticeViewURL(notice);
}
Task<> GotoShopAsync(ShopPage page) {
  if (auto shop = co_await enterShop()) shop->OpenWebView(page);
}

}  // namespace morva
