#include "island/visit/enter.h"

#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "engine/app/application.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "island/things/island_layout.h"
#include "net/packets/island.h"
#include "net/requests/island.h"
#include "script/quest/behind_tutorial.h"
#include "state/customer.h"
#include "state/island.h"
#include "ui/log/text_log.h"
#include "ui/reconnect.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"

namespace morva::NativeConnection {
namespace {

PerLogin<std::optional<IslandLogin>> goal;

Task<eScene> goOntoIsland() {
  co_await IslandLayout::sendKept();
  if (SceneController::Instance()->CurrentScene == eScene::Island) keepLinkForNextScene();
  co_return eScene::Island;
}

void standOnIsland(const IslandLogin& island) {
  auto& owner = customer().part<IslandState>().owner;
  if (owner.avatar != island.avatar) owner = {island.avatar, island.customer};
  SaveConnectIsland(island);
  islandScene() = island.mode == LOGIN_MODE_EDIT                ? ISLAND_SCENE_EDIT
                  : island.avatar == customer().loginAvatarUuid ? ISLAND_SCENE_MYINVIT
                                                                : ISLAND_SCENE_INVIT;
  ChangeSceneWithFade(goOntoIsland);
}

/// The islands have servers of their own. Who fights, is about to or has fallen stays.
bool mayLeaveField() {
  const bool isFree = !InCombatPlayer() && !chosenMonster() && Player::Instance()->isAlive();
  if (!isFree) textLog().say(MSG_ERROR, "to_island_in_fight"_text);
  return isFree;
}
Task<> askForIsland() {
  if (mayLeaveField() &&
      co_await agrees("menu_to_island"_text, Player::Instance()->object(), "desc_island"_text) &&
      mayLeaveField())
    goToIslands();
}

void goToTitle() { ChangeSceneWithFade(eScene::Title); }
void quit() { application().quit(); }
template <auto go>
Task<> closeAndGo() {
  if (co_await mayCloseIsland(Player::Instance()->object())) go();
}
Task<> goToOwnIsland() {
  auto player = Player::Instance();
  if (!co_await mayCloseIsland(player->object())) co_return;
  const UntilAnswered block;
  tellWhyNot(co_await ownIslandLogin(LOGIN_MODE_EDIT, player->whileAlive()), nullptr);
}

template <auto go>
bool leaveFor() {
  go();
  return true;
}

const auto inMenus = menuRows({
    {.id = 43,
     .list = MAIN_LIST,
     .label = "to_island"_text,
     .places = MenuRow::GAME,
     .act = leaveFor<askForIsland>,
     .only = &kBehindTutorial,
     .icon = "ui_tex_icon_menulist_10",
     .above = "setting"_text},
    {.id = 24,
     .list = LOGOUT_LIST,
     .label = "to_island"_text,
     .act = leaveFor<goToIslands>,
     .only = &kBehindTutorial},
    {.id = 37,
     .list = ISLAND_MOVE_LIST,
     .label = "islandmovemenu_myisland"_text,
     .places = MenuRow::ISLAND,
     .act = leaveFor<goToOwnIsland>},
    {.id = 39,
     .list = ISLAND_MOVE_LIST,
     .label = "island_sub_game"_text,
     .places = MenuRow::ISLAND,
     .act = leaveFor<closeAndGo<goToField>>},
    {.id = 40,
     .list = ISLAND_MOVE_LIST,
     .label = "island_sub_login"_text,
     .places = MenuRow::ISLAND,
     .act = leaveFor<closeAndGo<goToIslands>>},
    {.id = 41,
     .list = ISLAND_MOVE_LIST,
     .label = "island_sub_title"_text,
     .places = MenuRow::ISLAND,
     .act = leaveFor<closeAndGo<goToTitle>>},
    {.id = 42,
     .list = ISLAND_MOVE_LIST,
     .label = "end_aply"_text,
     .places = MenuRow::ISLAND,
     .act = leaveFor<closeAndGo<quit>>},
});

}  // namespace

Task<Passage> islandLogin(IslandLogin island, CancelToken token, double patience) {
  co_await IslandLayout::saveAloud(token);
  co_return co_await SendIslandLogin(
      {island.avatar, int16(island.mode), island.pass}, [island] { standOnIsland(island); },
      patience, token);
}

Task<Passage> ownIslandLogin(IslandMode mode, CancelToken token) {
  const auto& settings = customer().part<IslandState>().settings;
  co_return co_await islandLogin({.avatar = customer().loginAvatarUuid,
                                  .mode = mode,
                                  .pass = settings ? std::string(settings->password) : ""},
                                 token);
}

Task<bool> mayCloseIsland(Ref<SceneObject> owner) {
  const bool isThere = SceneController::Instance()->CurrentScene == eScene::Island;
  if (!isThere || islandScene() != ISLAND_SCENE_MYINVIT) co_return true;
  co_return co_await agrees("close_own_island"_text, owner, "desc_island"_text);
}

Task<Passage> moveToIsland(int32 number, CancelToken token) {
  co_await IslandLayout::saveAloud(token);
  co_return co_await SendIslandMove(number, [] { ChangeSceneWithFade(goOntoIsland); }, token);
}

void tellWhyNot(Passage way, Ref<SceneObject> owner) {
  if (way == Passage::Granted) return;
  const char* why =
      way == Passage::Refused ? "island_move_miss"_text : "island_move_unanswered"_text;
  owner ? void(tell(why, owner)) : leaveNote(why);
}

void goToField() {
  reconnection().isIslandToGame = true;
  comeBack();
}

void goToIslands() { ChangeSceneWithFade(eScene::IslandConnect); }
void goToIslandOf(IslandLogin island) {
  if (isSceneBeingLeft()) return;  // the next trip would lead there
  *goal = std::move(island);
  goToIslands();
}
std::optional<IslandLogin> takeIslandGoal() { return std::exchange(*goal, std::nullopt); }

}  // namespace morva::NativeConnection
