/*
 * Moves the player between areas, whether the client asks or the server decides. A request sets
 * the scene state to WAIT and is sent; where to go is read from the customer's ForcedAreas, and
 * what is used up there is mostly swapped out or cleared so that it counts once. Entering the
 * field and a client-only change both fetch the archives before the map changes, and
 * setLoginPointAsync then stands the player at a given point.
 */
#include "world/area/area_change.h"

#include "bridge/connection.h"
#include "bridge/download.h"
#include "engine/base/global.h"
#include "engine/task/queue.h"
#include "foundation/localized_text.h"
#include "gfx/archives/native_unzip.h"
#include "net/client_socket.h"
#include "net/packets/area.h"
#include "net/packets/position.h"
#include "net/requests/area.h"
#include "net/requests/area_for_party.h"
#include "state/area.h"
#include "state/area_for_party.h"
#include "state/area_rules.h"
#include "state/customer.h"
#include "state/master/area.h"
#include "state/master/db_access.h"
#include "state/news.h"
#include "state/status.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/surroundings.h"

namespace morva::NativeConnection {
namespace {

Global<AreaHooks> hooks;
Global<TaskQueue> clientOnlyChanges;

/// Islands lie in no area: who is there leaves them first.
bool isInField() { return islandScene() == ISLAND_SCENE_GAME; }

// Only reads byServer, which stays set here, unlike warp, which its readers take away.
void getForceChangeAreaDataFromNative() {
  const auto& forced = customer().part<ForcedAreas>().byServer;
  if (forced && isInField()) areaHooks().setWarp(forced->result.nextarea, forced->x, forced->z);
}
const auto forcedChange =
    onChange(RECIEVED::DATA_FROM_SERVER_FORCECHANGE_AREA).add(getForceChangeAreaDataFromNative);

void partyOnlyAreaNoticeLog() {
  using enum PartyOnlyAreaNoticePacket::NOTICE_TYPE;
  constexpr std::pair<int16, const char*> kTexts[] = {
      {CREATE, "party_only_area_notice_create"_text},
      {TIME_DISABLE, "party_only_area_notice_disable"_text},
      {KICK, "party_only_area_notice_kick"_text},
      {OVER_WRITE_DISABLE, "party_only_area_notice_overwrite"_text},
  };
  // The list is swapped for an empty one, so each notice is logged once. A type that isn't in the
  // table is passed over silently.
  for (const auto& notice : std::exchange(customer().part<PartyOnlyArea>().notices, {}))
    for (auto [type, text] : kTexts)
      if (type == notice.noticeType) textLog().say(MSG_INFO, text);
}
const auto notices = onChange(RECIEVED::DATA_PARTY_ONLY_AREA_NOTICE).add(partyOnlyAreaNoticeLog);

const auto clientOnly = onChange(RECIEVED::CLIENT_ONLY_CHANGE_AREA).add([] {
  const auto area = AreaManager::Instance();
  if (area && isInField()) clientOnlyChangeAreaAsync(area->whileAlive());
});

}  // namespace

AreaHooks& areaHooks() { return *hooks; }

namespace {

/// False while the answer to another change is awaited.
bool beginChange(int32 area, int32 x, int32 z) {
  if (customer().sceneState == AREA_CHANGE::WAIT) return false;
  // Kept in 16 bits in 1/256: the largest value, 65535, is just under 256 units.
  customer().part<ForcedAreas>().asked =
      std::make_shared<SetPositionPacketRes>(SetPositionPacketRes{area, {uint16(x), uint16(z)}});
  // Until the state leaves WAIT, areaChange and partyOnlyAreaChange drop further requests rather
  // than queue them.
  customer().sceneState = AREA_CHANGE::WAIT;
  return true;
}

/// In 1/256. Who is new goes to that area, all others to the harbour, as long as the server says
/// nothing else.
SetPositionPacketRes getLoginPointFromNative(int32 newcomers) {
  constexpr int32 kHarbour = 200;
  auto& forced = customer().part<ForcedAreas>();
  // Taken together with the warp, so neither is used for a second login. The guild home counts
  // only when a warp was told as well; without one the level decides.
  const auto home = std::exchange(forced.toGuildHome, nullptr);
  if (const auto told = std::exchange(forced.warp, nullptr)) return home ? *home : *told;
  return {customer().part<PlayerStatus>().status.bLevel == 1 ? newcomers : kHarbour, {}};
}

Task<bool> fetch(std::vector<std::string> archives, CancelToken token) {
  // Only what CheckZipVersion returns is downloaded. When that is nothing, the answer is true at
  // once.
  const auto old = NativeUnzip::CheckZipVersion(archives);
  co_return old.empty() || co_await DownloadFilesAsync(old, token);
}

}  // namespace

void areaChange(int32 area, int32 x, int32 z) {
  if (!beginChange(area, x, z)) return;
  DBAccess::Instance().ClearCache();
  SendChangeArea(area, x, z);
}
void partyOnlyAreaChange(int32 area, int32 x, int32 z, int32 returnArea) {
  if (beginChange(area, x, z)) SendChangePartyOnlyArea(area, x, z, returnArea);
}

Task<bool> downloadAreaResource(int32 newcomers, CancelToken token) {
  token.throwIfCancelled();
  auto area = AreaManager::Instance();
  // Read before getLoginPointFromNative swaps it out, as it is needed below to tell whether the
  // start is the guild home.
  const auto home = customer().part<ForcedAreas>().toGuildHome;
  const auto start = getLoginPointFromNative(newcomers);
  if (start.area == 0) {
    area->ReturnToSavePoint();
    co_return false;
  }
  // From 1/256 to whole units: 12800 becomes 50. The position that replaces it for a party area is
  // taken undivided.
  LoginPoint point{start.area, float(start.pos.x) / 256, float(start.pos.z) / 256};
  if (GetAreaMode(start.area) == AREA_MODE_PT_ONLY) {
    const auto back = co_await RequestReturnAreaIDAsync(token);
    if (!back) {
      clientSocket().SetError();
      co_return false;
    }
    point = {back->areaID, float(back->x), float(back->z)};
  }
  const auto archives = AreaData::getResourceFileNames(point.area);
  if (!co_await fetch(archives, token))
    throw std::runtime_error(fmt::format("area {} can't be downloaded", point.area));
  const bool isPlaced = start.pos.x || start.pos.z;  // who lost the link stands where they stood
  // A newcomer at 0, 0 begins at the entry, as does whoever is sent to their guild home. A
  // newcomer with a position goes on to setLoginPointAsync.
  if ((start.area == newcomers && !isPlaced) || (home && start.area == home->area)) {
    co_await area->MapChangeAsync(point.area, token);  // at its entry
    co_return true;
  }
  if (co_await setLoginPointAsync(point, token)) co_return true;
  // After asking for the save point, the same point is tried once more, its archives being checked
  // again. If that fails too, the caller gets false.
  area->ReturnToSavePoint();
  co_return co_await fetch(archives, token) && co_await setLoginPointAsync(point, token);
}

void getWarpPositionFromNative() {
  // Swapped out, so that the next poll doesn't begin the same warp again.
  const auto told = std::exchange(customer().part<ForcedAreas>().warp, nullptr);
  if (told && isInField()) areaHooks().setWarp(told->area, told->pos.x, told->pos.z);
}

Task<bool> setLoginPointAsync(LoginPoint point, CancelToken token) {
  token.throwIfCancelled();
  const auto [map, x, z, isChecked, number] = point;
  auto area = AreaManager::Instance();
  if (!area || map < 1) co_return false;
  // Tested before the map changes, so a closed area leaves the player's map as it was. The ground
  // can be tested only afterwards, as it is the new map's; a false from there comes with the map
  // already changed.
  if (isChecked && !areaRules().isEnterable(map)) co_return false;
  co_await area->MapChangeAsync(map, number.value_or(map), token);
  const Ground& ground = area->ground;
  if (isChecked && !ground.isGround(x, z) && !ground.getHeightMap().getMovablePoint(x, z))
    co_return false;
  surroundings().placePlayer({x, ground.getHeight(x, z), z});
  co_return true;
}

Task<> clientOnlyChangeAreaAsync(CancelToken token) {
  // One change at a time. Whoever waits here reads the target only when its turn has come, and so
  // gets the latest.
  auto turn = co_await clientOnlyChanges->turn();
  token.throwIfCancelled();
  const auto target = customer().part<ForcedAreas>().clientOnly;
  if (!target || !co_await fetch(AreaData::getResourceFileNames(target->areaID), token)) co_return;
  // The download takes time, and another target may have come meanwhile. Pointers are compared, so
  // the same area sent as a new object counts as another one.
  if (customer().part<ForcedAreas>().clientOnly != target) co_return;
  // Cleared before the change begins, so a target that arrives during it is kept for the next
  // turn.
  customer().part<ForcedAreas>().clientOnly = nullptr;
  const float x = float(target->x), z = float(target->z);
  co_await setLoginPointAsync({target->areaID, x, z, /*isChecked=*/false}, token);
  if (const auto& begin = areaHooks().firstExeScript) co_await begin(target->areaID, x, z, token);
}

}  // namespace morva::NativeConnection
