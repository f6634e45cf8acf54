/*
 * Carries out the area changes that the server orders, and keeps count for missions. The onChange
 * registrations call the handlers when such data arrives; forced changes, warps and notices are
 * passed on through areaHooks(). A client-only change is done here from start to end: outdated
 * archives are downloaded, setLoginPointAsync() changes the map and places the player, and then
 * the firstExeScript hook runs.
 */
#include "bridge/area.h"

#include "bridge/download.h"
#include "engine/base/global.h"
#include "engine/task/queue.h"
#include "foundation/localized_text.h"
#include "gfx/archives/native_unzip.h"
#include "net/packets/area.h"
#include "net/packets/position.h"
#include "net/requests/mission.h"
#include "state/area.h"
#include "state/area_for_party.h"
#include "state/area_rules.h"
#include "state/customer.h"
#include "state/mission.h"
#include "state/news.h"
#include "world/area/area_manager.h"
#include "world/surroundings.h"

namespace morva::NativeConnection {
namespace {

struct ClientOnlyChanges {
  TaskQueue queue;
  uint32 wanted = 0;
};
Global<AreaHooks> hooks;
Global<ClientOnlyChanges> clientOnlyChanges;

void getForceChangeAreaDataFromNative() {
  if (const auto& forced = customer().part<ForcedAreas>().byServer)
    areaHooks().setWarp(forced->result.nextarea, forced->x, forced->z);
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
  // The exchange empties the list, so each notice is told once. A type that isn't in kTexts is
  // dropped silently.
  for (const auto& notice : std::exchange(customer().part<PartyOnlyArea>().notices, {}))
    for (auto [type, text] : kTexts)
      if (type == notice.noticeType) areaHooks().inform(getRString(text));
}
const auto notices = onChange(RECIEVED::DATA_PARTY_ONLY_AREA_NOTICE).add(partyOnlyAreaNoticeLog);

const auto clientOnly =
    onChange(RECIEVED::CLIENT_ONLY_CHANGE_AREA).add([] { clientOnlyChangeAreaAsync(); });

}  // namespace

AreaHooks& areaHooks() { return *hooks; }

void getWarpPositionFromNative() {
  const auto& warp = customer().part<ForcedAreas>().warp;
  if (customer().sceneState != AREA_CHANGE::SETPOS || !warp) return;
  // The warp itself stays stored, so it is this state that keeps a second call from setting it
  // again.
  customer().sceneState = AREA_CHANGE::SUCCESS;
  areaHooks().setWarp(warp->area, warp->pos.x, warp->pos.z);
}

Task<bool> setLoginPointAsync(LoginPoint point, CancelToken token) {
  token.throwIfCancelled();
  const auto [number, x, z, needsGround] = point;
  auto area = AreaManager::Instance();
  // These refusals come before the map changes, so the player stays where they were.
  if (!area || number < 1 || !areaRules().isEnterable(number)) co_return false;
  co_await area->MapChangeAsync(number, token);
  const Ground& ground = area->ground;
  // Can be tested only now, as the ground belongs to the map just entered. A refusal here leaves
  // that map in place and the player not yet put down.
  if (needsGround && !ground.isGround(x, z) && !ground.getHeightMap().getMovablePoint(x, z))
    co_return false;
  surroundings().placePlayer({x, ground.getHeight(x, z), z});
  co_return true;
}

Task<> clientOnlyChangeAreaAsync(CancelToken token) {
  // Each request takes a number, and only the latest goes through. If 2 and 3 come while 1 is
  // running, 2 gets its turn, finds wanted at 3 and leaves, and then 3 changes the area.
  const uint32 mine = ++clientOnlyChanges->wanted;
  auto turn = co_await clientOnlyChanges->queue.turn();
  token.throwIfCancelled();
  // Copied, and only once the turn has come: it is the newest order, and it can't change during
  // the waits below.
  const auto target = customer().part<ForcedAreas>().clientOnly;
  if (!target || mine != clientOnlyChanges->wanted) co_return;
  const auto old = NativeUnzip::CheckZipVersion(AreaData::getResourceFileNames(target->areaID));
  // A failed download ends it before the map is touched.
  if (!old.empty() && !co_await DownloadFilesAsync(old, token)) co_return;
  const float x = float(target->x), z = float(target->z);
  co_await setLoginPointAsync({target->areaID, x, z, /*needsGround=*/false}, token);
  if (const auto& begin = areaHooks().firstExeScript) co_await begin(target->areaID, x, z, token);
}

void QuestGiveUp(int32 quest) { SendQuestGiveup(quest); }

bool AddMissionKillMonster(const std::string& name, int32 count) {
  bool isWanted = false;
  for (auto& mission : customer().part<Missions>().list.array)
    for (auto& enemy : mission.enemy)
      if (enemy.name == name) {
        // Kills beyond the goal are cut off: with 4 of 5 done, 3 more give 5. An enemy already at
        // its goal still counts as wanted, and the same name is counted in every mission that
        // lists it.
        enemy.now = int16(std::min<int32>(enemy.max, int16(enemy.now + count)));
        isWanted = true;
      }
  return isWanted;
}

}  // namespace morva::NativeConnection
