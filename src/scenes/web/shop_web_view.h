// The web shop, a scene of its own with the player's account signed in.
#pragma once
#include <string>

#include "scenes/start/start_scene.h"
#include "ui/web/page_view.h"

namespace morva {

/// Pages of the shop. Most are opened with the account.
enum class ShopPage { Top, Coins, Shop, Start, Notice, SupportForm };
std::string shopUrl(ShopPage page);

class ShopWebView : public StartScene {
 public:
  void OpenWebView(ShopPage page) { _webView->OpenWebView(shopUrl(page)); }
  /// One of the shop's notices.
  void OpenNoticeViewURL(const std::string& notice) {
    _webView->OpenWebView(shopUrl(ShopPage::Notice) + "&" + notice);
  }

  void OnPushShopButton() { press(ShopPage::Shop); }
  void OnPushCoinButton() { press(ShopPage::Coins); }
  void OnPushTopButton() { press(ShopPage::Start); }
  void OnPushBackButton();
  void OnPushReturnButton();
  bool goBack() override {
    OnPushReturnButton();
    return true;
  }

 protected:
  Task<bool> begin() override;

 private:
  void press(ShopPage page);
  Ref<PageView> _webView;
  MEMBERS(ShopWebView, StartScene, _webView, OnPushShopButton, OnPushCoinButton, OnPushTopButton,
          OnPushBackButton, OnPushReturnButton)
};

/// Changes to the shop, and opens one of its pages or notices there.
Task<> GotoShopAsync(std::string notice);
Task<> GotoShopAsync(ShopPage page);

}  // namespace morva
