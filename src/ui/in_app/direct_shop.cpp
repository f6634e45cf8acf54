/*
 * Builds the shop's address from the account, the settings and the wish, and opens it in a web
 * dialog. The button and the back key share one closing function. No state is kept here: whether
 * the shop is open is read from the dialogs that exist.
 */
#include "ui/in_app/direct_shop.h"

#include "bridge/account/account_data.h"
#include "engine/http/url.h"
#include "engine/object/world.h"
#include "foundation/setting.h"
#include "state/servers.h"

namespace morva {

// Any living web dialog counts, even one that openDirectShop didn't make.
bool isDirectShopOpen() { return bool(findAny<DialogOneButtonAddWebView>()); }

Ref<DialogOneButtonAddWebView> openDirectShop(DirectShopWish wish) {
  HttpFields fields{{"act", "login"}, {"a", accountData().QuilmarID}};
  const auto add = [&](const char* key, std::string value) {
    fields.emplace_back(key, std::move(value));
  };
  if (wish.world) add("world", std::to_string(wish.world));
  add("s", accountData().QuilmarToken);
  add("d", Setting::DistributionCode());
  add("p", Setting::Platform());
  add("l", "direct_shop");
  if (wish.goods) add("id", std::to_string(wish.goods));
  auto page = InAppCreate<DialogOneButtonAddWebView>();
  page->SetButtonOneText("back");
  // Holds its own reference to the page, since it runs after this function has returned.
  const auto close = [page] { destroy(Ref(page->object())); };
  page->SetButtonOneSelectedEvent(close);
  page->object().add<BackKeyAnswer>().answer = close;
  page->OpenWebView(OfficialURL() + "shop.php?" + urlForm(fields), wish.tellsOfGame);
  return page;
}

}  // namespace morva
