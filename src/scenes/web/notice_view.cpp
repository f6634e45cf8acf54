/*
 * Shows the news in a panel with a web page in it, and takes a link with the shop's scheme out of
 * that page, changing to the shop's scene with the unescaped rest of the link.
 */
#include "scenes/web/notice_view.h"

#include "engine/http/url.h"
#include "engine/task/waits.h"
#include "scenes/web/shop_web_view.h"
#include "state/web_checks.h"

namespace morva {

void NoticePage::follow(const std::string& link) {
  const auto shop = std::string(kShopScheme) + "://";
  if (link.starts_with(shop))
    GotoShopAsync(urlUnescaped(link.substr(shop.size())));
  else
    PageView::follow(link);
}

Task<> NoticeView::ShowAsync(CancelToken token) {
  object().setActive(true);
  OnPushNoticeTopButton();
  // The wait outlives this call's first step, so it tests its own reference: a panel that is gone
  // ends it just as a closed one does.
  Ref<SceneObject> panel = object();
  co_await until([=] { return !panel || !panel->active(); }, token);
}

bool NoticeView::goBack() {
  const bool open = object().active();
  if (open) OnPushNoticeCloseButton();
  return open;
}

void NoticeView::OnPushNoticeTopButton() { _webView->OpenWebView(GetNoticeUrl()); }
void NoticeView::OnPushNoticeOldButton() { _webView->OpenWebView(GetOldNoticeUrl()); }
void NoticeView::OnPushNoticeCloseButton() {
  _webView->Close();
  object().setActive(false);
}

}  // namespace morva
