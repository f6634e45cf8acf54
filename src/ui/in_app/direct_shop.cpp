#include "ui/in_app/direct_shop.h"

#include "bridge/account/account_data.h"
#include "foundation/setting.h"
#include "state/servers.h"

namespace morva {

Ref<DialogOneButtonAddWebView> openDirectShop(HttpFields wanted) {
  HttpFields fields{{"act", "login"},
                    {"a", accountData().QuilmarID},
                    {"s", accountData().QuilmarToken},
                    {"d", Setting::DistributionCode()},
                    {"p", Setting::Platform()},
                    {"l", "direct_shop"},
                    {"is_webview", "1"}};
  std::ranges::move(wanted, std::back_inserter(fields));
  auto page = InAppCreate<DialogOneButtonAddWebView>();
  page->SetButtonOneText("back");
  page->SetButtonOneSelectedEvent([page] { destroy(Ref(page->object())); });
  page->OpenWebView(OfficialURL() + "shop.php?" + urlForm(fields), false);
  return page;
}

}  // namespace morva
