/*
 * Works out which world the guild's home is in, takes the player there and keeps those already
 * inside up to date. The home's data comes from the customer's state, and worldOf() matches its
 * port against the login server's list; entering, following and the status queries all build on
 * that match. When the home changes, followGuildHome() starts one background run, which fetches
 * the tune and then either moves the player or switches the music.
 */
#include "features/guild_home/guild_home.h"

#include "audio/bgm_manager.h"
#include "bridge/connect_target.h"
#include "bridge/download.h"
#include "engine/base/at_end.h"
#include "engine/task/waits.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "gfx/archives/native_unzip.h"
#include "net/client_socket.h"
#include "net/packets/guild_home.h"
#include "net/packets/position.h"
#include "state/area.h"
#include "state/customer.h"
#include "state/guild_home.h"
#include "state/master/area.h"
#include "state/resource_files.h"
#include "state/servers.h"
#include "ui/in_app/window_server_select.h"
#include "ui/reconnect.h"
#include "ui/ui_fade_screen_manager.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"

namespace morva::NativeConnection {
namespace {

// Set while fetchAndFollow() runs, so that each scene has one run at a time.
struct Following {
  bool isUnderWay = false;
};
PerScene<Following> following;

/// To the world where it is. The login there ends in front of it.
void changeWorld(const ServerAddress& world, int32 area) {
  // The address and the destination must both be in place before enterAnew().
  SaveConnectAddress(world, /*island=*/false);
  customer().part<ForcedAreas>().toGuildHome =
      std::make_shared<SetPositionPacketRes>(SetPositionPacketRes{area, {}});
  enterAnew();
}

/// A home without a port is in the first world. None while the login server hasn't told of it.
std::optional<ServerInfomationPacket> worldOf(const GuildHomeDataPacket& home) {
  // Port 0 takes the world with the lowest index: of 3, 1 and 2 that is 1. An empty list gives
  // end() in either case, and so none.
  const auto worlds = guildHomeWorlds();
  const auto world = home.port == 0
                         ? std::ranges::min_element(worlds, {}, &ServerInfomationPacket::index)
                         : std::ranges::find(worlds, home.port, &ServerInfomationPacket::port);
  return world == worlds.end() ? std::nullopt : std::optional(*world);
}
bool isHere(const ServerInfomationPacket& world) {
  return world.servername == AreaManager::Instance()->getServerName();
}

/// For who is at home.
void follow(const GuildHomeDataPacket& home) {
  const auto area = AreaManager::Instance();
  const auto world = worldOf(home);
  // Checked again after the download, as the player may have left the home meanwhile.
  if (!area || !area->isGuildHomeArea() || !world) return;
  // If the home has moved to another world or area the player goes after it; otherwise only the
  // music changes.
  if (!isHere(*world) || home.areaID != area->getAreaID()) return EnterGuildHome();
  if (auto music = BGMManager::Instance()) music->SetNextBGM(std::to_string(home.bgm), 1, 1, 0);
}

Task<> fetchAndFollow(CancelToken token) {
  // Clears the flag however the coroutine ends; otherwise one cancelled run would block all later
  // ones in this scene.
  const AtEnd free([] {
    if (auto* now = following.existing()) now->isUnderWay = false;
  });
  // A reference, so the loop sees data that arrives while it waits.
  const auto& home = customer().part<GuildHome>().data;
  int32 tune;
  bool isThere;
  // If tune 5 is being fetched and the home switches to 8, the comparison fails and 8 is fetched
  // too. isThere then speaks for the last one only.
  do {
    tune = home->bgm;
    isThere = co_await FetchTune(tune, token);
    // A warp under way must finish first, so that follow() judges the area the player ends up in.
    co_await until([] { return !isWarpExe(); }, token);  // who leaves meanwhile has left
  } while (home && home->bgm != tune);  // it has changed again meanwhile
  if (isThere && home) follow(*home);
}

}  // namespace

std::vector<ServerInfomationPacket> guildHomeWorlds() {
  const auto& known = clientSocket().serverList;
  auto worlds = known ? known->array : std::vector<ServerInfomationPacket>();
  std::erase_if(worlds, WindowServerSelect::isIsland);
  return worlds;
}

GuildHomeData getGuildHomeDataFromNative() {
  const auto& home = customer().part<GuildHome>().data;
  if (!home) return {};
  const auto world = worldOf(*home);
  const auto areas = GetGuildHomeAreaAll();
  // An area that isn't in the list keeps its id but gets an empty name.
  const auto area = std::ranges::find(areas, home->areaID, &GuildHomeArea::areaID);
  return {home->areaID, area == areas.end() ? "" : area->name, world ? world->servername : ""};
}

std::optional<bool> isGuildHomeHere() {
  const auto& home = customer().part<GuildHome>().data;
  const auto world = home ? worldOf(*home) : std::nullopt;
  return world ? std::optional(isHere(*world)) : std::nullopt;
}

void EnterGuildHome() {
  const auto& home = customer().part<GuildHome>().data;
  const auto world = home ? worldOf(*home) : std::nullopt;
  if (!world) return;
  isHere(*world) ? setWarp(home->areaID, 0, 0)
                 : changeWorld({world->hostname, world->port}, home->areaID);
}

Task<bool> FetchTune(int32 number, CancelToken token) {
  std::string tune = BGMManager::getBGMZipPath(number);
  // A size of 0 for the first path leads to the common one, such as /bgm/12.zip for number 12.
  if (getDownLoadSize({tune}) == 0) tune = fmt::format("/bgm/{}.zip", number);  // common to all
  // The download starts only if the newest file isn't there already.
  co_return NativeUnzip::ExistsNewestZip(tune) || co_await DownloadFilesAsync({tune}, token);
}

void followGuildHome() {
  const auto area = AreaManager::Instance();
  if (!area || !area->isGuildHomeArea() || !customer().part<GuildHome>().data) return;
  // Tests and sets the flag in one step. A notice during a run can be dropped, because that run
  // reads the home's data again before it ends.
  if (std::exchange(following->isUnderWay, true)) return;
  // The area's token ends the run when the area goes away.
  fetchAndFollow(area->whileAlive());
}

int32 guildHomeTune() {
  const auto& home = customer().part<GuildHome>().data;
  return home ? home->bgm : -1;
}

}  // namespace morva::NativeConnection
