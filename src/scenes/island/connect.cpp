// The way to the islands' server, and from there onto the player's own island or back.
#include "audio/bgm_manager.h"
#include "bridge/connection.h"
#include "bridge/log_in.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "foundation/fill_text.h"
#include "foundation/initialize_scene.h"
#include "foundation/lines.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/scene_controller.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "island/visit/window_island_move.h"
#include "net/client_socket.h"
#include "net/packets/login.h"
#include "net/requests/avatar.h"
#include "net/requests/island.h"
#include "net/requests/login.h"
#include "scenes/refused_login.h"
#include "scenes/title/title_display.h"
#include "state/settings/feature_config.h"
#include "ui/game_master_commands.h"
#include "ui/in_app/consented_download.h"
#include "ui/log/text_log.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"

namespace morva {
namespace {

using namespace NativeConnection;

/// What the islands' world has in its name, unless a game master wants another one.
struct WorldName {
  // Looked for anywhere in a server's name, so "island" fits "island2" as well as "my_island".
  std::string part = "island";
};
Global<WorldName> islands;

/// By its place in a list that some archives have, or by itself.
void chooseIslands(const GameMasterCommand::Words& words) {
  // Needs exactly one argument, words[1]. A number is looked up in the list when the archive holds
  // one, and anything else is taken as the name part itself: with a line "3,test", both "/chisland
  // 3" and "/chisland test" end at "test". Without the list, "3" itself becomes the part to look
  // for.
  constexpr const char *kArchive = "debug.zip", *kList = "debug/islandIndex.dat";
  constexpr size_t kWords = 2;
  if (words.size() != kWords)
    return textLog().SetLog(MSG_ERROR, "/chislandのパラメータが不正です。");
  std::string name = words[1];
  if (parseInt(name).value_or(-1) >= 0 && NativeUnzip::checkZipedFile(kArchive, kList)) {
    const auto file = NativeUnzip::getZipedFile(kArchive, kList);
    if (!file || file->empty())
      return textLog().SetLog(MSG_ERROR, "islandIndex.datの読み込みに失敗しました。");
    const auto isMeant = [&](auto line) {
      const auto fields = splitAt(line, ",");
      // Both sides are compared as numbers, so "03" in the list meets "3". The size is checked
      // first because a line without a comma has no second field.
      return fields.size() == 2 && parseInt(fields[0]) == parseInt(name);
    };
    const auto lines = linesOf(fileText(*file));
    const auto found = std::ranges::find_if(lines, isMeant);
    if (found == lines.end())
      textLog().SetLog(MSG_ERROR, fillText("index{0}の情報が見つかりませんでした。", name));
    // An index that isn't listed keeps the part in use, and the closing message then names that
    // one.
    name = found == lines.end() ? islands->part : splitAt(*found, ",")[1];
  }
  islands->part = name;
  textLog().SetLog(MSG_INFO, fillText("島のログイン先を[{0}]に変更しました。", name));
}
const auto commands = gameMasterCommands({{"/chisland", 1, kAnyWords, chooseIslands}});

/// The last world of the islands. Without a host when there is none.
Task<ServerAddress> findIslands(CancelToken token) {
  // The list of worlds can only be asked for once this connection stands. An empty address stands
  // for failure here, and enterServer() checks for it.
  if (!co_await StartConnectServer(servers().login(), /*island=*/true)) co_return {};
  const auto worlds = co_await RequestServerListAsync(token);
  ServerAddress found;
  if (worlds)
    for (const auto& world : worlds->array)
      if (world.servername.find(islands->part) != std::string::npos)
        found = {world.hostname, world.port};
  co_return found;
}

/// As the character that played last, whose settings the islands know.
Task<bool> enterServer(CancelToken token) {
  constexpr double kToTellCharacters = 30;
  // This local address hides the global of the same name, which holds the part of the name to look
  // for.
  const ServerAddress islands = co_await findIslands(token);
  const int32 character = LoadConnectAvatarUuid();
  // Each step runs only when the one before it has succeeded, since && leaves the rest unawaited.
  // A missing world or a character of 0 ends the chain before any login is tried.
  co_return !islands.host.empty() && character != 0 &&
      co_await LogInAsync({.server = islands, .island = true}, token) &&
      co_await ToldAvatarCatalogAsync(kToTellCharacters, token) &&
      co_await SendLoginRequest(character, token) && co_await RequestIslandSettings(token);
}

std::vector<std::string> archives() {
  std::vector<std::string> all{"land/land_setting.zip", "land/land_setting2.zip"};
  if (featureConfig().isUseIslandObjectTypeFilter == 1) all.push_back("land/land_obj_type.zip");
  // Packs are numbered from 1: a count of 2 adds pack_1 and pack_2, a count of 0 adds nothing. The
  // fish below are counted in the same way.
  for (int32 i = 1; i <= featureConfig().islandPackNum; ++i)
    all.push_back(fmt::format("land/pack_{}.zip", i));
  for (int32 i = 1; i <= featureConfig().isFishDataNum; ++i)
    all.push_back(fmt::format("land/fish_{}.zip", i));
  return NativeUnzip::CheckZipVersion(all);
}

}  // namespace

class IslandConnectScene : public InitializeScene {
 public:
  /// The way shows: it may ask the player something.
  Task<bool> InitializeAsync() override {
    // Not awaited, so the scene counts as initialized while the journey goes on. The result can't
    // tell of a failure, which travel() handles itself.
    travel();
    co_return true;
  }

 protected:
  void onCreate() override { TitleDisplay::Show(false); }
  void onStep() override;

 private:
  Task<> travel();
  Task<bool> reach(CancelToken token);
  void returnToTitle();

  // Set once reach() has succeeded and cleared on the way back to the title. Only while it is set
  // does onStep() watch the link; before that, travel() deals with failures.
  bool _isThere = false;
  Ref<SceneObject> _text;
  MEMBERS(IslandConnectScene, InitializeScene, _text)
};

Task<> IslandConnectScene::travel() {
  const auto goal = takeIslandGoal();
  try {
    // When this throws, the assignment doesn't happen, so an exception ends at the title just as a
    // refusal does.
    _isThere = co_await reach(whileAlive());
  } catch (const std::exception&) {
    logException(std::current_exception(), "on the way to the islands");
  }
  if (!_isThere) co_return returnToTitle();
  // Without a goal this stays Granted, and the window for choosing an island opens. With a goal,
  // only a refusal gets as far as the window.
  auto way = Passage::Granted;
  if (goal) way = co_await islandLogin(*goal, whileAlive());
  if (goal && way == Passage::Granted) co_return;
  _text->setActive(false);
  // Awaited so that the window is there before the reason for a refusal is told.
  co_await CreateWindowAsync<WindowIslandMove>({}, object());
  tellWhyNot(way, object());
}

Task<bool> IslandConnectScene::reach(CancelToken token) {
  // The old link is closed before enterServer() opens another one through the login server.
  clientSocket().Disconnect();
  if (auto music = BGMManager::Instance()) music->Stop();
  co_return co_await enterServer(token) && co_await downloadWithConsent(archives(), token);
}

void IslandConnectScene::onStep() {
  // returnToTitle() clears the flag, so a broken link leads back once and not again on every
  // frame.
  if (_isThere && IsNetworkError()) returnToTitle();
}

void IslandConnectScene::returnToTitle() {
  _isThere = false;
  // A null reason means that the server gave none, and the title is then offered without a text of
  // its own. Otherwise the reason stands on a line above "back_to_title".
  const char* why = whyNotLetIn();
  why ? IslandWords::returnToTitle(getRString(why) + "\n" + getRString("back_to_title"))
      : IslandWords::returnToTitle();
}

}  // namespace morva
