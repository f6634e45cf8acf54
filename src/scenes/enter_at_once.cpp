/*
 * Goes the whole way from start to field as one chain of awaited steps, each needing what the
 * earlier ones left: the login takes its address from the list of worlds, and find searches the
 * catalog that the world tells after the login. A step that fails becomes a std::runtime_error
 * through expect, which ends the chain and reaches whoever awaits it. openAtOnce waits for that
 * chain before it opens anything.
 */
#include "scenes/enter_at_once.h"

#include "audio/se_manager.h"
#include "bridge/account/account_data.h"
#include "bridge/account/auth_morva_lumo.h"
#include "bridge/avatar_catalog.h"
#include "bridge/download.h"
#include "bridge/log_in.h"
#include "engine/object/scene.h"
#include "engine/object/world.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "foundation/setting.h"
#include "net/packets/figure.h"
#include "net/requests/avatar.h"
#include "presentation/script/stamp_card.h"
#include "scenes/game/login_bonus.h"
#include "scenes/select/enter_world.h"
#include "scenes/title/find_worlds.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/servers.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "state/text_corrections.h"
#include "ui/menu_creater.h"
#include "ui/window_creater.h"

namespace morva {
namespace {

constexpr double kToTellCharacters = 30;

void expect(bool good, const char* what) {
  if (!good) throw std::runtime_error(what);
}

// An empty name matches the first figure, so the catalog's order decides; of equal names the first
// wins. An empty catalog throws even when no name was asked for.
int32 find(const std::string& character) {
  for (auto& figure : customer().part<AccountAvatars>().catalog->array)
    if (character.empty() || figure.name == character) return figure.uuid;
  throw std::runtime_error("there is no character " + character);
}

}  // namespace

Task<> enterAtOnce(std::string character) {
  co_await loadScene("Initialize");
  auto scenes = SceneController::Instance();
  scenes->setEnabled(false);           // it would begin the road to the title
  AuthMorvaLumo::updateAccountData();  // the settings may name another one
  // Comes after updateAccountData, so that only what the account left empty is filled.
  for (auto* name : {&accountData().QuilmarToken, &accountData().GoogleID})
    if (name->empty()) *name = "developer";
  featureConfig().InitLanguageSettring(Setting::GetAppLanguage());
  expect(co_await ReadFlgConfigAsync(), "no settings from the web server");
  expect(co_await NativeConnection::DownloadAlwaysUpdatedResourceAsync(),
         "no versions of archives from the web server");
  expect(ReadSettingFile(), "no settings in the archives");
  co_await readTextCorrections();
  const auto worlds = co_await findWorlds({});
  expect(worlds && !worlds->empty(), "no worlds from the login server");
  const ServerAddress world{worlds->front().hostname, worlds->front().port};
  expect(co_await NativeConnection::LogInAsync({.server = world}), "the world lets nobody in");
  expect(co_await ToldAvatarCatalogAsync(kToTellCharacters), "no characters from the world");
  if (auto sounds = SEManager::Instance()) co_await sounds->InitializeAsync();
  skipLoginBonus();
  // Set before the Game scene begins, because its frame asks for the stamp card again and again.
  StampManager::state() = {.isOver = true, .isAsked = true};
  const auto next = co_await enterWorld(find(character));
  expect(next == eScene::Game, "the world doesn't let the character in");
  co_await scenes->ChangeSceneAsync(next, {});
}

Task<> openAtOnce(std::string menu, std::string character) {
  co_await enterAtOnce(std::move(character));
  bool isOpen = false;
  try {
    // The prefix chooses the creator: a name that begins with UI_Window_ goes to WindowCreater,
    // others to MenuCreater.
    isOpen = menu.starts_with("UI_Window_")
                 ? bool(co_await WindowCreater::LoadWindowTemplateAsync(menu, nullptr, nullptr))
                 : bool(co_await MenuCreater::CreateMenuAsync(menu));
  } catch (const Cancelled&) {  // it has closed at once
  }
  // Also reached after Cancelled, with isOpen still false, so a menu that closes itself at once is
  // reported like one that never opened.
  if (!isOpen) throw std::runtime_error(menu + " doesn't open by itself");
}

}  // namespace morva
