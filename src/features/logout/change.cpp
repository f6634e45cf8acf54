/*
 * Offers the characters or the worlds to go on with, and enters anew with the chosen one. Both
 * ways gather their choices, turn them into rows of WindowLogoutSelect and hand it a callback that
 * saves the new target before it calls enterAnew(). The rows and the captured vector run in the
 * same order, so the number of the tapped row finds its source.
 */
#include "features/logout/change.h"

#include "bridge/avatar_catalog.h"
#include "bridge/connect_target.h"
#include "characters/player.h"
#include "features/logout/window_logout_select.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "net/client_socket.h"
#include "net/packets/login.h"
#include "net/requests/avatar.h"
#include "state/customer.h"
#include "state/jobs.h"
#include "state/servers.h"
#include "state/status.h"
#include "ui/in_app/window_server_select.h"
#include "ui/menu_rows.h"
#include "ui/operation_restrict.h"
#include "ui/reconnect.h"
#include "ui/until_answered.h"

namespace morva {
namespace {

using namespace NativeConnection;
using LogoutRow = WindowLogoutSelect::Row;

Task<> chooseCharacter(CancelToken token) {
  const UntilAnswered block;
  // Stays until the coroutine ends, over the request as well as the creation of the window.
  co_await sendRequestJobCatalog(token);
  // Read once the request has been awaited. A character that is absent here gets -1 below and no
  // job in its row.
  const auto jobs = getJobCatalogFromNative();
  const auto& status = customer().part<PlayerStatus>().status;
  const auto characters = sortedAvatars();
  std::vector<LogoutRow> rows;
  for (const auto& who : characters) {
    // The played character's job and level come from the running status, those of others from the
    // catalog and the list.
    const bool plays = who.uuid == customer().loginAvatarUuid;
    const int32 job = plays ? status.bJobs : get(jobs, who.uuid, int16(-1));
    rows.push_back(
        {.name = who.name,
         .words = getRString("change_character_lv"_text, plays ? status.bLevel : who.level) +
                  (job < 0 ? "" : "  " + jobName(job)),
         .isPresent = plays});
  }
  co_await CreateWindowAsync<WindowLogoutSelect>({.Title = "change_character_select"_text,
                                                  .Question = "change_character_confirm"_text,
                                                  .Rows = rows,
                                                  .CallBack = [characters](int32 row) {
                                                    // Captured by value, as the tap can come when this
                                                    // coroutine's locals are gone.
                                                    SaveConnectAvatarUuid(
                                                        characters[size_t(row)].uuid);
                                                    enterAnew();
                                                  }});
}

/// Here only what ends so is an island.
bool isIslandServer(const ServerInfomationPacket& server) {
  // "north island" is one, "island north" is not.
  return server.servername.ends_with("island");
}

/// The title leaves out whatever has the word in its name.
int32 placeAtTitle(std::span<const ServerInfomationPacket> worlds, int32 row) {
  // Counts the worlds before this row that the title keeps. Of "Alpha", "island north" and "Beta",
  // row 2 becomes place 1.
  return int32(std::ranges::count(worlds.first(size_t(row)), false, WindowServerSelect::isIsland));
}

Task<> chooseServer() {
  const auto block = InputBlock::raise();
  const auto& list = clientSocket().serverList;
  // A copy, as it is filtered and sorted here; without a list from the server the window gets no
  // rows.
  auto worlds = list ? list->array : std::vector<ServerInfomationPacket>();
  std::erase_if(worlds, isIslandServer);
  // Stable, so worlds of equal index keep the order in which they came.
  std::ranges::stable_sort(worlds, {}, &ServerInfomationPacket::index);
  std::vector<LogoutRow> rows;
  for (const auto& world : worlds)
    rows.push_back(
        {.name = world.servername, .isPresent = world.servername == GetConnectionServerName()});
  co_await CreateWindowAsync<WindowLogoutSelect>({.Title = "channel_scene_server"_text,
                                                  .Question = "change_server_dialog"_text,
                                                  .Rows = rows,
                                                  .CallBack = [worlds](int32 row) {
                                                    const auto& world = worlds[size_t(row)];
                                                    SaveConnectAddress({world.hostname, world.port},
                                                                       /*island=*/false);
                                                    // The row counts in the filtered and sorted list, so
                                                    // that very list must be passed. enterAnew() comes
                                                    // last, once address and world are saved.
                                                    SaveLastWorld(placeAtTitle(worlds, row),
                                                                  world.servername);
                                                    enterAnew();
                                                  }});
}

const auto inMenus = menuRows({
    {.id = 55,
     .list = LOGOUT_LIST,
     .label = "change_server"_text,
     .act = changeServer,
     .above = "to_title"_text},
    {.id = 56,
     .list = LOGOUT_LIST,
     .label = "change_character"_text,
     .act = changeCharacter,
     .above = "to_title"_text},
});

}  // namespace

// Starts the coroutine and returns without waiting for it, so true doesn't tell whether the window
// came.
bool changeCharacter() {
  chooseCharacter(Player::Instance()->whileAlive());
  return true;
}

bool changeServer() {
  chooseServer();
  return true;
}

}  // namespace morva
