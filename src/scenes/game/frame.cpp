#include "scenes/game/frame.h"

#include "battle/dead_menu.h"
#include "battle/extend_range_attack.h"
#include "battle/monster_manager.h"
#include "battle/monster_news.h"
#include "battle/target_ring.h"
#include "battle/treasure.h"
#include "bridge/connect_target.h"
#include "characters/neighbour_news.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/input/input.h"
#include "features/invitation/invitation.h"
#include "features/item/automatic_use.h"
#include "features/mascot/mascot_manager.h"
#include "features/pet/pet_manager.h"
#include "foundation/lifetimes.h"
#include "foundation/numbers.h"
#include "island/house/island_house_manager.h"
#include "net/client_socket.h"
#include "net/requests/position.h"
#include "presentation/developer/debug_draw.h"
#include "scenes/game/changes.h"
#include "scenes/game/darkness.h"
#include "scenes/game/login_bonus.h"
#include "scenes/game/script_hold.h"
#include "scenes/game/stamp.h"
#include "scenes/game/touch.h"
#include "scenes/game/where.h"
#include "scenes/island/enter_island.h"
#include "script/engine/script_manager.h"
#include "skills/presentation/buff_news.h"
#include "skills/presentation/own_news.h"
#include "skills/presentation/server_messages.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/news.h"
#include "state/position.h"
#include "state/script_state.h"
#include "ui/ui_fade_screen_manager.h"
#include "world/area/area_change.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct Call {
  template <class Function>
  constexpr Call(Function function, Where where = ANYWHERE) : call(function), where(where) {}
  void (*call)();
  Where where;
};

/// Whatever goes wrong in one call, the others follow.
template <size_t count>
void callAll(const Call (&calls)[count]) {
  for (auto [call, where] : calls) try {
      if (isHere(where)) call();
    } catch (const std::exception&) {
      logException(std::current_exception(), "in the field's frame");
    }
}

/// Fires in the first frame after its interval, and starts at 0 again then.
struct Timer {
  int32 milliseconds = 0;
  bool passes(int32 interval) {
    milliseconds += clock().frameMilliseconds();
    if (milliseconds < interval) return false;
    milliseconds = 0;
    return true;
  }
};
struct Timers {
  Timer receive, send;
};
PerScene<Timers> timers;

/// None of an island that the player is leaving: the server may have them on the next one already.
void sendPlace() {
  if (IslandHouseManager::isPassing() || (isHere(ISLAND) && isSceneBeingLeft())) return;
  const Vector3 place = surroundings().player();
  PlayerMove(place.x, place.z);
}

/// Time stands still for them on an island, and while a script runs.
void wearBuffs(int32 milliseconds) {
  if (isHere(FIELD)) SkillManager::UpdateBuffTime(milliseconds);
}

/// Nobody speaks of a neighbour any more: it is lost after a while. From islands they say goodbye.
void countTime(int32 milliseconds) {
  customer().part<Neighbours>().AdvanceTime(milliseconds);
  wearBuffs(milliseconds);
}

void moveCamera() {
  fieldCamera().update(clock().frameMilliseconds());
  fieldCamera().Reflect();
}

// Ten times a second: what the server has told since.
constexpr Call kReceive[] = {
    CheckChangeFlag,
    getPartyInviteFromNative,
};

// Twice a second, while the character is logged in.
constexpr Call kSend[] = {
    sendPlace,
    getVicinagePositionFromNative,
    getPlayerFigureFromNative,
};

bool isOnItsWay() { return isWarpExe() && !surroundings().isScriptPaused(); }
/// At once, for blows name monsters by their newest uuids.
void followMonsters() {
  if (!isOnItsWay()) getMonsterDataFromNative();
}
void receive() {
  if (!timers->receive.passes(100)) return;
  getWarpPositionFromNative();
  if (!isOnItsWay()) callAll(kReceive);
}
void sendNews() {
  if (timers->send.passes(500) && !isOnItsWay() && GetLoginState() == eConnection::Login)
    callAll(kSend);
}

/// Who has just won looks at that first.
void watchFight() {
  if (InCombat()) input().beginIdle();
}

void drawForDevelopers() {
  const auto& scripts = customer().part<ScriptState>();
  if (isGameMaster()) debugDraw().Draw(std::span(scripts.registers).first(scripts.registerCount));
}

// A feature adds its call where what it follows has moved already.
constexpr Call kFrame[] = {
    {[] { DeadMenu::Instance()->update(); }, FIELD},
    makeRoomForScript,

    // The world moves
    {[] { MonsterManager::Instance()->move(); }, FIELD},
    {[] { extendRangeAttacks().Update(clock().frameMilliseconds()); }, FIELD},
    [] { Player::Instance()->update(); },
    {stepIsland, ISLAND},
    UseItemCheck,
    turnCamera,
    moveCamera,
    [] { VicinageManager::Instance()->update(); },
    {[] { MonsterManager::Instance()->updateMonsterPos(); }, FIELD},
    {[] { MonsterManager::Instance()->updateVisibility(); }, FIELD},
    {[] { TreasureObjManager::Instance()->update(); }, FIELD},
    [] { MascotManager::Instance()->update(); },

    // The server's word
    {UpdatePositionBuff, FIELD},
    CheckSkillChangeFlag,
    {followMonsters, FIELD},
    {[] { PetManager::Instance()->update(); }, FIELD},
    receive,
    sendNews,

    // Scripts
    {[] { ScriptManager::Instance()->run_script(); }, FIELD},

    // Time goes on
    {[] { countTime(clock().frameMilliseconds()); }, FIELD},
    {watchFight, FIELD},
    greetOfTheDay,
    askForStampCard,
    openInvitation,
    tellReceived,
    [] { targetRing()->follow(); },
    DisplayMessageFromServer,

    // What shows on top
    {SetPlayerStatusFog, FIELD},
    drawForDevelopers,
};

// What goes on while the application is paused. That neighbours fall silent meanwhile doesn't
// count.
constexpr void (*kWhileAway[])(int32 milliseconds) = {
    wearBuffs,
    [](int32 milliseconds) {
      if (auto player = Player::Instance()) player->countAway(milliseconds);
    },
    [](int32 milliseconds) {
      if (auto people = VicinageManager::Instance()) people->countAway(milliseconds);
    },
    [](int32 milliseconds) {
      if (auto monsters = MonsterManager::Instance()) monsters->countAway(milliseconds);
    },
};

}  // namespace

void passFrame() { callAll(kFrame); }
void countAway(double seconds) {
  for (auto count : kWhileAway) count(toWhole<int32>(seconds * 1000));
}

}  // namespace morva
