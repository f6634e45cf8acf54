/*
 * Sets up the title's menu for the app language and sends its buttons to browser pages, the
 * support form or the change of device.
 */
#include "scenes/title/title_menu.h"

#include "foundation/platform/platform_utility.h"
#include "foundation/setting.h"
#include "scenes/web/shop_web_view.h"
#include "state/settings/feature_config.h"

namespace morva {

void TitleMenu::onCreate() {
  const bool japanese = Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN;
  _japanese->setActive(japanese);
  _others->setActive(!japanese);
  _changeDeviceButton->setActive(japanese && featureConfig().isTermMigration &&
                                 featureConfig().isLumoTermMigration);
}

bool TitleMenu::goBack() {
  // Read before Close, so the caller learns whether the back press was used; on false Title passes
  // it to its notice view.
  const bool open = object().active();
  Close();
  return open;
}

void TitleMenu::OnPushTwitterButton() {
  PlatformUtility::SpawnBrowser(featureConfig().twitterPageURL, false);
}
void TitleMenu::OnPushFaceBookButton() {
  PlatformUtility::SpawnBrowser(featureConfig().facebookPageURL, false);
}
void TitleMenu::OnPushBlogButton() {
  PlatformUtility::SpawnBrowser(featureConfig().blogURL, false);
}
void TitleMenu::OnPushRecommendedGamesButton() {
  PlatformUtility::SpawnBrowser(featureConfig().linkGamesURL, false);
}
// Raises the event and no more: the menu doesn't close itself here.
void TitleMenu::OnPushChangeDeviceButton() { OnBeginChangeDevice(); }
void TitleMenu::OnPushDeleteAccountButton() { GotoShopAsync(ShopPage::SupportForm); }

}  // namespace morva
