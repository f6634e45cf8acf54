#include "scenes/title/maintenance_window.h"

#include "foundation/platform/platform_utility.h"
#include "foundation/scene_controller.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

void goToShop() { SceneController::Instance()->ChangeScene(eScene::ShopPurchase); }

/// Any link to the shop leads to its first page.
class MaintenancePage : public PageView {
 protected:
  void follow(const std::string& link) override {
    if (link.starts_with(kShopScheme))
      goToShop();
    else
      PageView::follow(link);
  }
  MEMBERS(MaintenancePage, PageView)
};

}  // namespace

void MaintenanceWindow::OnPushShopButton() { goToShop(); }
void MaintenanceWindow::OnPushOfficialXButton() {
  PlatformUtility::SpawnBrowser(featureConfig().twitterPageURL, false);
}
void MaintenanceWindow::OnPushOfficialFacebookButton() {
  PlatformUtility::SpawnBrowser(featureConfig().facebookPageURL, false);
}

}  // namespace morva
