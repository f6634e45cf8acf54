/*
 * Shows the worlds as rows of name and crowding and passes the chosen row to the caller. Islands
 * are filtered out before the list is filled, so the row is a place among the remaining worlds,
 * not in the vector that was given.
 */
#include "ui/in_app/window_server_select.h"

#include "engine/base/numbers.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"

namespace morva {
bool WindowServerSelect::isIsland(const ServerInfomationPacket& server) {
  return server.servername.find("island") != std::string::npos;
}

// With the fixed limits, 400 players give 20 / 30, about 0.67, where a plain share would be 0.42.
// Truncation matters at the top: the root of 950 is about 30.8 and would otherwise exceed 1.
float WindowServerSelect::crowding(int32 players) {
  int32 full = 950, rootOfFull = 30;
  if (featureConfig().isUseNewLoginLimit == 1) {
    auto& limits = configuration();
    full =
        toWhole<int32>(float(limits.loginChargedRatio) * 0.01f * float(limits.loginMaxPopulation));
    rootOfFull = toWhole<int32>(std::sqrt(float(full)));
  }
  // A limit of zero shows the world as full and avoids dividing by zero.
  if (rootOfFull <= 0) return 1;
  return std::trunc(std::sqrt(float(std::clamp(players, 0, full)))) / float(rootOfFull);
}

void WindowServerSelect::Initialize(const std::vector<ServerInfomationPacket>& servers,
                                    std::function<void(int32)> answer) {
  _answer = std::move(answer);
  using Server = ServerInfomationPacket;
  serverList->show(servers | std::views::filter([](auto& server) { return !isIsland(server); }),
                   {column(&Server::servername),
                    column([](const Server& server) { return crowding(server.loginnum); })},
                   bind(this, &WindowServerSelect::OnCallback));
}

void WindowServerSelect::OnCallback(const ServerInfomationPacket&, ListChoice choice) {
  logInfo("Server Select Callback = {} _ {}", choice.row, choice.action);
  // Calls a copy, in case the answer closes the window that owns _answer.
  if (auto answer = _answer) answer(choice.row);
}

}  // namespace morva
