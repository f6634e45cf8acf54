#include "scenes/title/find_worlds.h"

#include "bridge/connect_target.h"
#include "bridge/mend_archives.h"
#include "characters/motions.h"
#include "engine/base/log.h"
#include "features/mail/mail.h"
#include "gfx/archives/native_unzip.h"
#include "net/client_socket.h"
#include "net/requests/login.h"
#include "skills/rules/rule_files.h"
#include "state/master/load.h"
#include "state/sealed_food.h"
#include "state/servers.h"
#include "state/settings/configuration.h"
#include "ui/in_app/window_server_select.h"
#include "world/area/towns.h"

namespace morva {
namespace {

/// What the game knows by itself, read anew at each start.
Task<bool> readTables(CancelToken token) {
  if (!co_await CreateDataBaseAsync(token)) co_return false;
  ReadCommonSettings();
  skillRuleFiles().Initialize();
  SetSealFoodAndFertilizer();
  ReadSettingsForEdittingServerMiniMail();
  motionManager().ReadPlayerMotionData();
  towns().CreateTownAndSafeAreaList();
  co_return true;
}

/// What was damaged, or didn't come for the last start, has come anew at the next try.
Task<bool> readWholeTables(CancelToken token) {
  constexpr int kTries = 3;  // the first damage hides others
  bool isKnown = false;
  for (int i = 0; i < kTries; ++i) {
    co_await NativeConnection::mendArchives(token);
    isKnown = co_await readTables(token);
    if (isKnown && !NativeUnzip::hasDamaged()) break;
  }
  if (!isKnown) logError("CreateDataBaseAsync ret is false");
  co_return isKnown;
}

Task<bool> askForWorlds(CancelToken token) {
  if (!co_await GetLoginServerAddressAsync(token)) co_return false;
  clientSocket().Disconnect();  // the last start's link may still be open
  if (!co_await NativeConnection::StartConnectServer(servers().login(), false)) co_return false;
  auto list = co_await RequestServerListAsync(token);
  co_return list && !list->array.empty();
}

}  // namespace

Task<std::optional<std::vector<ServerInfomationPacket>>> findWorlds(CancelToken token) {
  if (isFlgConfigOld()) {
    co_await ReadFlgConfigAsync(token);
    ReadSettingFile();
  }
  auto tables = readWholeTables(token);  // while the login server is asked
  const bool answered = co_await askForWorlds(token);
  if (!co_await tables || !answered) co_return std::nullopt;
  auto worlds = clientSocket().serverList->array;
  std::erase_if(worlds, WindowServerSelect::isIsland);
  std::ranges::stable_sort(worlds, {}, &ServerInfomationPacket::index);
  co_return worlds;
}

}  // namespace morva
