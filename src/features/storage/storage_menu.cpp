#include "features/storage/storage_menu.h"

#include "bridge/options.h"
#include "script/ui/script_window.h"
#include "state/server_info.h"
#include "state/settings/feature_config.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

Task<int32> openStorage(ScriptWish, Ref<SceneObject> owner) {
  const auto menu = co_await MenuCreater::CreateMenuAsync(storageMenu());
  co_await until([&] { return !menu || !owner; });
  if (menu) destroy(menu);
  co_return 0;
}
const auto storageKind =
    scriptQuestion<openStorage>(TYPE_STORAGE, {.isForScript = false, .isMenu = true});

}  // namespace

std::string storageMenu() {
  const bool isOne = featureConfig().isUseStorageIntegration == 1 &&
                     IsRelease(SERVER_FLAG_NEW_STRAGE) &&
                     options().StorageIntegrationSetting != Options::SETTING_OFF;
  return isOne ? "UI_Menu_StorageMenu2" : "UI_Menu_StorageMenu";
}

}  // namespace morva
