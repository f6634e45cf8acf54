#include "world/area/warp.h"

#include "bridge/background_download.h"
#include "bridge/connection.h"
#include "bridge/download.h"
#include "engine/base/at_end.h"
#include "engine/base/global.h"
#include "engine/task/waits.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "gfx/archives/native_unzip.h"
#include "net/client_socket.h"
#include "net/packets/area.h"
#include "net/packets/position.h"
#include "net/requests/area_for_party.h"
#include "state/area.h"
#include "state/area_rules.h"
#include "state/customer.h"
#include "state/master/area.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "ui/in_app/consented_download.h"
#include "ui/log/text_log.h"
#include "ui/ui_fade_screen_manager.h"
#include "world/area/area_change.h"
#include "world/area/area_manager.h"
#include "world/area/map_change.h"
#include "world/surroundings.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct Goal {
  int32 area, x, z;  // in 1/256
};

struct Warp {
  std::optional<Goal> goal;  // the newest one, until it is followed
  bool isRunning = false;
  int32 area = 0;  // where the server has the player; the client still shows the old one
};
Global<Warp> theWarp;

/// Where the server has the player after a warp that failed on the way, until it leads them back;
/// 0 is where the client shows them.
PerScene<int32> astray;

/// A script has asked for the party's own place: the player waits to read how that went.
void informOfPartyField(int32 type, const char* key) {
  if (std::exchange(customer().part<ScriptState>().wantsPartyField, false))
    textLog().say(type, key);
}

/// Unless another way lies before the player by now.
void tellRefusal() {
  informOfPartyField(MSG_ERROR, "scriptmanager_fail_partyfield"_text);
  if (theWarp->goal) return;
  textLog().say(MSG_ERROR, "change_area_failed_log"_text);
  textLog().say(MSG_ERROR, "format_back_home"_text);
}

/// Without an answer the player would stay in the dark: then the link is given up.
Task<AREA_CHANGE> answerToChange(CancelToken token) {
  constexpr double kToAnswer = 30;
  if (!co_await until([] { return customer().sceneState != AREA_CHANGE::WAIT; }, kToAnswer, token))
    clientSocket().SetError();
  co_return customer().sceneState;
}

/// Where the server has let the player in; none when it hasn't.
Task<std::optional<Goal>> askForArea(Goal goal, CancelToken token) {
  co_await answerToChange(token);  // to the last one, which may be the field's first
  if (AreaManager::isPartyOnlyAreaID(goal.area))
    partyOnlyAreaChange(goal.area, goal.x, goal.z,
                        AreaManager::Instance()->m_partyOnlyAreaRetAreaID);
  else
    areaChange(goal.area, goal.x, goal.z);
  if (co_await answerToChange(token) != AREA_CHANGE::SUCCESS) co_return std::nullopt;
  const auto& entered = *customer().part<ForcedAreas>().asked;
  theWarp->area = entered.area;
  co_return Goal{entered.area, entered.pos.x, entered.pos.z};
}

/// While the archives come, the character waits where nothing can happen to it.
Task<bool> fetchArea(int32 number, CancelToken token) {
  auto downloads = BackGroundResourcesDownload::Instance();
  if (downloads) {
    downloads->clearDownloadFile();
    co_await until([downloads] { return !downloads || !downloads->isDownload(); }, token);
  }
  if (AreaManager::isPartyOnlyAreaID(number)) {  // a copy of another area has nothing of its own
    number = (co_await RequestOriginalAreaIDAsync(token)).value_or(number);
    if (number == 0) co_return true;  // it is over, as the server will say
  }
  const auto old = NativeUnzip::CheckZipVersion(AreaData::getResourceFileNames(number));
  if (old.empty()) co_return true;
  if (!co_await CheckExternalFilesWithBar(old, token)) {
    textLog().say(MSG_ERROR, "area_not_downloaded"_text);
    clientSocket().SetError();
    co_return false;
  }
  constexpr Goal kSafePlace{AreaData::SAFE_AREA, 12 * 256, 25 * 256};
  co_return bool(co_await askForArea(kSafePlace, token));
}

/// Leads to the newest goal, until there is no other. Where the player is then; none when they are
/// still where they were.
Task<std::optional<Goal>> followGoals(CancelToken token) {
  auto area = AreaManager::Instance();
  std::optional<Goal> place;
  while (const auto goal = std::exchange(theWarp->goal, std::nullopt)) {
    if (goal->area == theWarp->area && !area->isPartyOnlyArea()) {
      place = goal;
      continue;
    }
    std::optional<Goal> entered;
    if (co_await fetchArea(goal->area, token)) {
      if (theWarp->goal) continue;
      entered = co_await askForArea(*goal, token);
    }
    if (IsNetworkError()) co_return std::nullopt;
    if (entered)
      place = entered;
    else
      tellRefusal();
  }
  if (theWarp->area == (place ? place->area : area->getAreaID())) {
    *astray = 0;
    co_return place;
  }
  if (std::exchange(*astray, theWarp->area))
    clientSocket().SetError();  // the way back is closed, too: the next log-in tells where they are
  else
    area->ReturnToSavePoint();
  co_return std::nullopt;
}

/// Testers stand there before the players do.
void warnOfClosedArea(int32 area) {
  constexpr int32 kLater = 1000;
  if (area >= areaRules().releaseAreaCap && areaRules().closed.contains(area))
    textLog().AddLogAddWait(MSG_ERROR, "※本番では開放されていないエリアです※", kLater);
}

/// The party's own place is a copy of another area, with its map and its scripts.
Task<> appear(Goal goal, CancelToken token) {
  int32 land = goal.area;
  const bool isForParty =
      featureConfig().isUsePartyOnlyArea == 1 && GetAreaMode(goal.area) == AREA_MODE_PT_ONLY;
  if (isForParty) {
    const auto original = co_await RequestOriginalAreaIDAsync(token);
    if (!original) co_return clientSocket().SetError();  // the server has them there already
    land = *original;
  } else {
    informOfPartyField(MSG_LOG, "scriptmanager_success_partyfield"_text);
  }
  const float x = float(goal.x) / 256, z = float(goal.z) / 256;
  co_await setLoginPointAsync({land, x, z, /*isChecked=*/false, goal.area}, token);
  if (const auto& begin = areaHooks().firstExeScript) co_await begin(land, x, z, token);
  if (isForParty) textLog().say(MSG_INFO, "enter_party_only_area_text"_text);
  warnOfClosedArea(goal.area);
}

Task<bool> warp() {
  const AtEnd free([] {  // however it ends, the next one can begin
    if (auto* warp = theWarp.existing()) *warp = {};
  });
  auto area = AreaManager::Instance();
  if (!area) co_return true;  // the field has been left meanwhile
  const CancelToken token = area->whileAlive();
  for (auto step : {MapChange::END_CASTS, MapChange::REMOVE_SCRIPT_PICTURES})
    tellMapChange(step, *area);
  while (theWarp->goal) {
    theWarp->area = *astray ? *astray : area->getAreaID();
    if (const auto place = co_await followGoals(token)) co_await appear(*place, token);
  }
  co_return true;
}

}  // namespace

void setWarp(int32 area, int32 x, int32 z) {
  theWarp->goal = {area, x, z};
  if (std::exchange(theWarp->isRunning, true)) return;
  UIFadeScreenManager::FadeProcessState fade;
  fade.FadeInTime = .5f;
  fade.FunctionAsync = warp;
  UIFadeScreenManager::get().FadeProcessStart(std::move(fade));
}

bool isWarpExe() { return theWarp->isRunning; }

}  // namespace morva
