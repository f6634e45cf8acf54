#include "ui/web/open_page.h"

#include "bridge/account/account_data.h"
#include "engine/app/application.h"
#include "engine/http/url.h"
#include "foundation/setting.h"
#include "state/settings/feature_config.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

std::string loginBonusPage(bool exchange) {
  HttpFields fields{
      {"a", accountData().QuilmarID},      {"s", accountData().QuilmarToken}, {"world", "1"},
      {"version", Application::version()}, {"p", Setting::Platform()},
  };
  if (auto code = Setting::DistributionCode(); !code.empty()) fields.emplace_back("d", code);
  if (exchange) fields.emplace_back("l", "item_exchanger");
  return featureConfig().loginBonusPageURL + "&" + urlForm(fields);
}

}  // namespace

Task<> WebViewUtil::OpenWebViewAsync(std::shared_ptr<MenuWebView::InitializeParam> param,
                                     bool loadTwice, Callback closed, CancelToken token) {
  token.throwIfCancelled();
  auto menu = co_await MenuCreater::CreateMenuAsync(MenuWebView::TemplateName, token);
  if (!menu) throw std::runtime_error("there is no menu for a web page");
  menu->find<MenuWebView>()->OpenWebView(std::move(param), loadTwice, std::move(closed));
}

Task<> WebViewUtil::OpenLoginBonusMenuAsync(bool exchange, MenuWebView::ViewMode mode,
                                            Callback closed, CancelToken token) {
  const bool returns = mode == MenuWebView::ViewMode::OneButtonAndTextReturn;
  auto param = std::make_shared<MenuWebView::InitializeParam>();
  param->Url = loginBonusPage(exchange);
  param->mode = mode;
  param->center = {returns ? "back" : "close", [weak = std::weak_ptr(param)] {
                     if (auto open = weak.lock()) open->Close = true;
                   }};
  co_await OpenWebViewAsync(param, true, std::move(closed), token);
}

}  // namespace morva
