/*
 * Leads from the closed game's window to the shop, to the two social pages and, after an absence,
 * back to the title.
 */
#include "scenes/title/maintenance_window.h"

#include "foundation/platform/platform_utility.h"
#include "foundation/scene_controller.h"
#include "state/settings/feature_config.h"
#include "ui/reconnect.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {

void MaintenanceWindow::OnPushShopButton() { ChangeSceneWithFade(eScene::ShopPurchase); }
void MaintenanceWindow::OnPushOfficialXButton() {
  PlatformUtility::SpawnBrowser(featureConfig().twitterPageURL, false);
}
void MaintenanceWindow::OnPushOfficialFacebookButton() {
  PlatformUtility::SpawnBrowser(featureConfig().facebookPageURL, false);
}

void MaintenanceWindow::onResume(double secondsAway) {
  // An absence of exactly kGlance or less keeps the window; a longer one loads the title scene
  // anew.
  if (secondsAway > NativeConnection::kGlance) ChangeSceneWithFade(eScene::Title);
}

}  // namespace morva
