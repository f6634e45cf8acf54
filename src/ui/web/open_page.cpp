/*
 * Builds the params for news and login bonus pages and opens them in a MenuWebView. Both openers
 * fill in the address, mode and buttons, then go through OpenWebViewAsync, which creates the menu
 * and hands the param over. The buttons hold the param weakly and act on it through its Close and
 * LoadURLSubject, which the menu listens to.
 */
#include "ui/web/open_page.h"

#include "bridge/account/account_data.h"
#include "engine/app/application.h"
#include "engine/http/url.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "state/settings/feature_config.h"
#include "state/web_checks.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

std::string loginBonusPage(bool exchange) {
  HttpFields fields{
      {"a", accountData().QuilmarID},      {"s", accountData().QuilmarToken}, {"world", "1"},
      {"version", Application::version()}, {"p", Setting::Platform()},
  };
  // The field "d" is left out altogether when there is no code.
  if (auto code = Setting::DistributionCode(); !code.empty()) fields.emplace_back("d", code);
  if (exchange) fields.emplace_back("l", "item_exchanger");
  // Joined with "&", so the configured address must already contain a "?" and its query.
  return featureConfig().loginBonusPageURL + "&" + urlForm(fields);
}

/// The page owns its buttons, so these don't own the page.
std::function<void()> closing(const std::shared_ptr<MenuWebView::InitializeParam>& page) {
  return [weak = std::weak_ptr(page)] {
    // Setting Close leads to MenuWebView::close. Once the param is gone, a press does nothing.
    if (auto open = weak.lock()) open->Close = true;
  };
}

}  // namespace

Task<> WebViewUtil::OpenWebViewAsync(std::shared_ptr<MenuWebView::InitializeParam> param,
                                     bool loadTwice, Callback closed, CancelToken token) {
  // Stops a request that was cancelled beforehand, before any menu is made.
  token.throwIfCancelled();
  auto menu = co_await MenuCreater::CreateMenuAsync(MenuWebView::TemplateName, token);
  if (!menu) throw std::runtime_error("there is no menu for a web page");
  menu->find<MenuWebView>()->OpenWebView(std::move(param), loadTwice, std::move(closed));
}

Task<> WebViewUtil::OpenNewsAsync(std::string url, CancelToken token) {
  auto page = std::make_shared<MenuWebView::InitializeParam>();
  page->Url = std::move(url);
  page->mode = MenuWebView::ViewMode::ThreeButton;
  // Takes the function and not its result, so the address is worked out at each press and not when
  // the menu opens.
  const auto show = [weak = std::weak_ptr(page)](std::string (*address)()) {
    return [weak, address] {
      if (auto shown = weak.lock()) shown->LoadURLSubject(address());
    };
  };
  page->left = {getRString("notice_old"), show(GetOldNoticeUrl)};
  page->center = {getRString("notice_top"), show(GetNoticeUrl)};
  page->right = {getRString("back"), closing(page)};
  // The param is moved on and not kept here, so the menu becomes its owner and the weak pointers
  // in the buttons run out with it.
  co_await OpenWebViewAsync(std::move(page), false, {}, token);
}

Task<> WebViewUtil::OpenLoginBonusMenuAsync(bool exchange, MenuWebView::ViewMode mode,
                                            Callback closed, CancelToken token) {
  const bool returns = mode == MenuWebView::ViewMode::OneButtonAndTextReturn;
  auto param = std::make_shared<MenuWebView::InitializeParam>();
  param->Url = loginBonusPage(exchange);
  param->mode = mode;
  param->center = {returns ? "back" : "close", closing(param)};
  // The true asks for a second load, which MenuWebView starts 0.2 seconds after the first one has
  // finished.
  co_await OpenWebViewAsync(param, true, std::move(closed), token);
}

}  // namespace morva
