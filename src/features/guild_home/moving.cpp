/*
 * Brings the player to the guild's home or out of it, and lets them move it to another area and
 * world. goToGuildHome() is the two-way door and hands the way in to enterGuildHome(), which
 * fetches the music and asks before a change of world. moveGuildHome() collects an area, a world
 * and a confirmation, then sends them through changeGuildHome(), which reports the server's answer
 * to the player.
 */
#include "features/guild_home/moving.h"

#include "bridge/connection.h"
#include "features/guild/answers.h"
#include "features/guild_home/guild_home.h"
#include "foundation/localized_text.h"
#include "net/requests/guild_home.h"
#include "state/customer.h"
#include "state/guild_home.h"
#include "state/master/area.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_text_list_index_select.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

// Lies outside the list positions, which begin at 0.
constexpr int32 kBack = -1;

/// Which of them the player wants; kBack for none.
template <class Records, class Name>
Task<int32> choose(const char* title, Records records, Name nameOf, std::string current,
                   Ref<SceneObject> owner) {
  std::vector<std::string> names;
  for (const auto& record : records) names.push_back(record.*nameOf);
  // The present choice is preselected by name: with names A and B and current B it is 1. A name
  // that isn't in the list gives -1.
  const auto now = std::ranges::find(names, current);
  const auto chosen = co_await askIfWanted<WindowTextListIndexSelect>(
      {.HeaderText = title,
       .InitSelectIndex = now == names.end() ? -1 : int32(now - names.begin()),
       .TextList = names},
      owner);
  co_return chosen.value_or(kBack);
}

/// None when the player takes too long.
Task<std::optional<bool>> agreesInTime(std::string question, Ref<SceneObject> owner,
                                       CancelToken token) {
  constexpr double kPatience = 30;
  // The question hangs on an object of its own, so that destroying this takes the window away when
  // time runs out, without touching the owner.
  const Ref<SceneObject> holder = SceneObject::create("question", owner.get());
  const auto asked = agrees(std::move(question), holder, "guildhome");
  const bool isAnswered = co_await until([&] { return asked.done(); }, kPatience, token);
  destroyNow(holder);
  // Yes or no comes back as a value; none means that no answer came within the 30 seconds.
  if (isAnswered) co_return asked.result();
  co_return std::nullopt;
}

// Only result 0 shows the caller's words. Result 2 has a message of its own, and any other counts
// as a plain refusal.
AnswerWords wordsOfChange(const ResultPacket& answer, const std::string& done) {
  constexpr int8 kNoPlace = 2;
  if (answer.result == 0) return {done, /*isGood=*/true, "guildhome"};
  return {answer.result == kNoPlace ? "guildhome_edit_failed"_text : "server_refused"_text, false,
          "guildhome"};
}

}  // namespace

bool mayGoToGuildHome() {
  const auto area = AreaManager::Instance();
  return (area->IsInTown() || area->isGuildHomeArea()) &&
         NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_GAME;
}

Task<bool> goToGuildHome(Ref<SceneObject> owner, CancelToken token) {
  if (!mayGoToGuildHome()) {
    textLog().say(MSG_ERROR, "guildhome_invalid");
    co_return false;
  }
  // At home the same call leads out, to the save point.
  if (AreaManager::Instance()->isGuildHomeArea()) {
    warpSavePoint();
    co_return true;
  }
  co_return co_await enterGuildHome(owner, token);
}

Task<bool> enterGuildHome(Ref<SceneObject> owner, CancelToken token) {
  if (NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME) {
    textLog().say(MSG_ERROR, "guildhome_invalid");
    co_return false;
  }
  const auto isHere = NativeConnection::isGuildHomeHere();
  if (!isHere) {
    // Two causes look alike in isHere, so the world list decides: if it is empty the worlds aren't
    // known yet, otherwise the guild has no home that can be found.
    const bool isKnown = !NativeConnection::guildHomeWorlds().empty();
    tell(isKnown ? "guildhome_none"_text : "guildhome_worlds_unknown"_text, owner, "guildhome");
    co_return false;
  }
  {
    // The braces end the block before the question below, which needs the player's input.
    const UntilAnswered block;
    // The result is ignored on purpose of the flow: a missing tune doesn't keep the player out.
    co_await NativeConnection::FetchTune(NativeConnection::guildHomeTune(), token);
  }
  // Asked only when the home is in another world.
  if (!*isHere && !co_await agrees("guildhome_change_server", owner, "guildhome")) co_return false;
  NativeConnection::EnterGuildHome();
  co_return true;
}

Task<bool> changeGuildHome(GuildHomeDataPacket home, std::string done, Ref<SceneObject> owner,
                           CancelToken token) {
  const auto answer =
      co_await awaited(SendGuildHome(home, token), owner, wordsOfChange, std::move(done));
  co_return answer->result == 0;
}

Task<> moveGuildHome(Ref<SceneObject> owner, CancelToken token) {
  const auto areas = GetGuildHomeAreaAll();
  // Taken once, so that the positions chosen below still fit the names that were shown.
  const auto worlds = NativeConnection::guildHomeWorlds();
  const auto now = NativeConnection::getGuildHomeDataFromNative();
  if (worlds.empty()) co_return co_await tell("guildhome_worlds_unknown"_text, owner, "guildhome");
  // Backing out of the world list or answering no leads back to the areas. Backing out of the
  // areas ends it, and so does letting the question time out.
  for (;;) {
    const int32 area =
        co_await choose("guildhome_area"_text, areas, &GuildHomeArea::name, now.areaName, owner);
    if (area == kBack) co_return;
    const int32 world = co_await choose("guildhome_world"_text, worlds,
                                        &ServerInfomationPacket::servername, now.serverName, owner);
    if (world == kBack) continue;
    const auto& chosen = worlds[size_t(world)];
    const auto agrees = co_await agreesInTime(
        getRString("guildhome_edit_confirm", areas[size_t(area)].name, chosen.servername), owner,
        token);
    // None is a timeout, while false is a no, which starts the choice over.
    if (!agrees) co_return co_await tell("guildhome_undecided", owner, "guildhome");
    if (!*agrees) continue;
    // Without home data the tune is -1 and becomes 0; a home that plays 7 keeps it.
    co_await changeGuildHome(
        {areas[size_t(area)].areaID, chosen.port,
         std::max(NativeConnection::guildHomeTune(), 0)},  // the first one begins with the title's
        "guildhome_edit_success"_text, owner, token);
    // Ends here after a refusal too; changeGuildHome() has already told the player.
    co_return;
  }
}

}  // namespace morva
