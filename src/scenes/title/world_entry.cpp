/*
 * Leads from a start button into a world. start launches GameStartAsync, which fetches the list
 * into _worlds and then goes straight to the last world or lets the player choose one from a
 * window. Both ways pass a place in _worlds to ConnectGameServerAsync, which logs in and changes
 * the scene. _starting covers the search and _entering the login; while either is set, start does
 * nothing.
 */
#include "scenes/title/world_entry.h"

#include "bridge/connect_target.h"
#include "bridge/log_in.h"
#include "engine/base/log.h"
#include "engine/settings/preferences.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "foundation/setting.h"
#include "net/client_socket.h"
#include "scenes/title/find_worlds.h"
#include "scenes/title/up_to_date.h"
#include "state/master/load.h"
#include "state/quick_start.h"
#include "state/servers.h"
#include "ui/in_app/window_server_select.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/until_answered.h"

namespace morva {

bool WorldEntry::IsUseQuickStart() {
  // -1 stands for nothing stored; quick start needs both keys.
  auto stored = [](const char* key) { return preferences().get(key, -1) != -1; };
  return stored(Setting::PREV_LOGIN_SERVER) && stored(Setting::PREV_LOGIN_AVATAR_UUID);
}

void WorldEntry::start(bool quick) {
  if (!_starting && !_entering && (!quick || IsUseQuickStart())) GameStartAsync(quick);
}

Task<> WorldEntry::GameStartAsync(bool quick) {
  _starting = true;
  UntilAnswered block;
  bool found = false;
  try {
    auto worlds = co_await findWorlds(whileAlive());
    found = worlds.has_value();
    if (found) _worlds = std::move(*worlds);
  } catch (const std::exception&) {
    logException(std::current_exception(), "while the game started");
  }
  // Cleared before the outcome is told, so that start works again after an error.
  _starting = false;
  block.release();
  if (!found) {
    InAppCreateSystemConfirmWindow(dbReadState() == DB_FAIL  ? "game_data_error"_text
                                   : servers().isListDamaged ? "server_data_damaged"_text
                                                             : "connection_error"_text);
    co_return;
  }

  const int32 last = preferences().get(Setting::PREV_LOGIN_SERVER, Setting::NO_LOGIN_SERVER);
  const auto name = preferences().get(Setting::PREV_LOGIN_SERVER_NAME, "");
  // The list may have changed since: a stored place 3 in a list of 3, or a place whose name is
  // another now, leads to the choice instead.
  const bool stillThere =
      last >= 0 && size_t(last) < _worlds.size() && _worlds[size_t(last)].servername == name;
  if (!quick || !stillThere) {
    chooseWorld();
    co_return;
  }
  quickStart().QuickStartCharacterAvatarUuid =
      preferences().get(Setting::PREV_LOGIN_AVATAR_UUID, Setting::NO_LOGIN_AVATAR);
  co_await ConnectGameServerAsync(last);
}

void WorldEntry::chooseWorld() {
  // Drops the character an earlier quick start may have set, so it isn't carried into a world
  // chosen by hand.
  quickStart().QuickStartCharacterAvatarUuid = Setting::NO_LOGIN_AVATAR;
  InAppCreate<WindowServerSelect>()->Initialize(_worlds,
                                                bind(this, &WorldEntry::ServerSelectConnectGame));
}

void WorldEntry::ServerSelectConnectGame(int32 place) {
  if (!_entering) ConnectGameServerAsync(place);
}

Task<> WorldEntry::ConnectGameServerAsync(int32 place) {
  constexpr double kLookHolds = 60;  // the end of a short maintenance is awaited at the title
  // at throws on a bad place before _entering is set, so the flag can't get stuck.
  const auto& world = _worlds.at(size_t(place));
  _entering = true;
  bool entered = false, isOutdated = false;
  try {
    entered = co_await NativeConnection::LogInAsync({.server = {world.hostname, world.port}},
                                                    whileAlive());
    // entered is already true here: if this look throws, the player still goes on to the
    // characters. Within 60 seconds of the last look it answers false without asking the servers.
    isOutdated = entered && co_await hasNewData(kLookHolds, whileAlive());
  } catch (const std::exception&) {
    logException(std::current_exception(), "while a world was entered");
  }
  if (entered) {
    NativeConnection::SaveLastWorld(place, world.servername);
    // Unless the player has gone elsewhere meanwhile.
    ChangeSceneWithFade(isOutdated ? eScene::FirstCheck : eScene::CharacterSelect);
    co_return;  // no other choice from here on
  }
  // Only a failed login gets here, and it frees the player to try another world.
  _entering = false;
  const auto state = NativeConnection::GetLoginState();
  if (state == eConnection::AuthenticateFail)
    InAppCreateSystemConfirmWindow(
        getRString("channel_scene_server_check_miss1") + "\n" +
            getRString("channel_scene_server_check_miss2"),
        "close", [] { SceneController::Instance()->ChangeScene(eScene::FirstCheck); });
  else
    InAppCreateSystemConfirmWindow(state == eConnection::ServerStop ? "world_is_closed"_text
                                                                    : "connection_error"_text);
}

}  // namespace morva
