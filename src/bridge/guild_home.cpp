/*
 * Takes a player who stands in a guild home along when the home changes. followGuildHome starts
 * one coroutine at a time, which first sees to the tune's archive and then compares the present
 * place with the home's. Another world means a new login, another area a warp, and the same area
 * only new music.
 */
#include "bridge/guild_home.h"

#include "audio/bgm_manager.h"
#include "bridge/area_warp.h"
#include "bridge/connect_target.h"
#include "bridge/connection.h"
#include "bridge/download.h"
#include "engine/base/at_end.h"
#include "engine/base/global.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "gfx/archives/native_unzip.h"
#include "net/client_socket.h"
#include "net/packets/guild_home.h"
#include "net/packets/login.h"
#include "net/packets/position.h"
#include "state/area.h"
#include "state/customer.h"
#include "state/guild_home.h"
#include "state/servers.h"
#include "ui/ui_fade_screen_manager.h"
#include "world/area/area_manager.h"

namespace morva::NativeConnection {
namespace {

struct Following {
  bool isUnderWay = false;
};
Global<Following> following;

/// To the world where it is. The login there ends in front of it.
void changeWorld(const ServerAddress& world, int32 area) {
  SaveConnectAddress(world, /*island=*/false);
  customer().part<ForcedAreas>().toGuildHome =
      std::make_shared<SetPositionPacketRes>(SetPositionPacketRes{area, {}});
  // Comes last, so that the address and the wanted area are in place when the login starts over.
  enterAnew();
}

void follow(const GuildHomeDataPacket& home) {
  auto area = AreaManager::Instance();
  const auto& worlds = clientSocket().serverList;
  if (!area || !worlds) return;
  // The home names its world by port only; the server list adds the host and the name.
  const auto world = std::ranges::find(worlds->array, home.port, &ServerInfomationPacket::port);
  if (world == worlds->array.end()) return;
  // The world is compared before the area, since the same area number on another world is a
  // different place.
  if (world->servername != area->getServerName())
    changeWorld({world->hostname, world->port}, home.areaID);
  else if (home.areaID != area->getAreaID())
    setWarp(home.areaID, 0, 0);
  else if (auto music = BGMManager::Instance())
    music->SetNextBGM(std::to_string(home.bgm), 1, 1, 0);
}

/// The tune has to be there first. One that doesn't come is given up.
Task<> fetchAndFollow(CancelToken token) {
  // Lets later calls through again, whether this one followed, gave up or was cancelled.
  const AtEnd free([] {
    if (auto* now = following.existing()) now->isUnderWay = false;
  });
  const auto& home = customer().part<GuildHome>().data;
  const auto tune = BGMManager::getBGMZipPath(home->bgm);
  if (!NativeUnzip::ExistsNewestZip(tune)) {
    co_await DownloadFilesAsync({tune}, token);
    token.throwIfCancelled();
    if (!NativeUnzip::ExistsNewestZip(tune)) co_return;
  }
  // Looked at again, because the data may have changed during the download; followGuildHome only
  // checked them before it.
  if (home) follow(*home);
}

}  // namespace

void followGuildHome() {
  const auto area = AreaManager::Instance();
  if (!area || !area->isGuildHomeArea() || !customer().part<GuildHome>().data) return;
  // The exchange sets the flag and gives its old value, so a call during a running one starts
  // nothing.
  if (std::exchange(following->isUnderWay, true)) return;
  fetchAndFollow(area->whileAlive());
}

int32 guildHomeTune() {
  const auto& home = customer().part<GuildHome>().data;
  return home ? home->bgm : -1;
}

}  // namespace morva::NativeConnection
