// Opens the player's storage for talks, and by chests on islands: all boxes as one list, or box by
// box.
#include "bridge/options.h"
#include "characters/player.h"
#include "engine/base/at_end.h"
#include "engine/task/waits.h"
#include "island/things/use_thing.h"
#include "script/ui/script_window.h"
#include "state/server_info.h"
#include "state/settings/feature_config.h"
#include "ui/menu_creater.h"
#include "ui/ui_surroundings.h"

namespace morva {
namespace {

/// Its template, as the server allows and the player wants it.
std::string storageMenu() {
  const bool isOne = featureConfig().isUseStorageIntegration == 1 &&
                     IsRelease(SERVER_FLAG_NEW_STRAGE) &&
                     options().StorageIntegrationSetting != Options::SETTING_OFF;
  return isOne ? "UI_Menu_StorageMenu2" : "UI_Menu_StorageMenu";
}

Task<int32> openStorage(ScriptWish, Ref<SceneObject> owner) {
  const auto menu = co_await MenuCreater::CreateMenuAsync(storageMenu());
  co_await until([&] { return !menu || !owner; });
  if (menu) destroy(menu);
  co_return 0;
}
const auto storageKind =
    scriptQuestion<openStorage>(TYPE_STORAGE, {.isForScript = false, .isMenu = true});

/// Its lid is up while the storage is open, and closes however that ends.
Task<> openChest(Ref<IslandObject> chest) {
  if (!chest->isShut()) co_return chest->hurry();
  chest->touch();
  Player::Instance()->reSetScriptMove();
  co_await until([&] { return !chest || chest->isOpen(); });
  if (!chest) co_return;  // packed, or left behind
  const AtEnd close([chest] {
    if (chest) chest->touch();
  });
  const auto menu = co_await MenuCreater::CreateMenuAsync(storageMenu());
  co_await until([&] { return !menu; });
  callIfSet(uiSurroundings().showMenuList, false);  // the menu's arrow has opened it
}
const auto chests = thingUses({{.type = IslandObject::CHEST,
                                .use = [](const Ref<IslandObject>& chest) { openChest(chest); },
                                .feature = &FeatureConfig::isIslandMenusubFlg_B,
                                .isSeenFromNear = true}});

}  // namespace

}  // namespace morva
