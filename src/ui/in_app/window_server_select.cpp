#include "ui/in_app/window_server_select.h"

#include "engine/base/numbers.h"
#include "state/configuration.h"
#include "state/feature_config.h"

namespace morva {
namespace {

constexpr Color kGauge{100 / 255.f, 160 / 255.f, 60 / 255.f, 1};

}  // namespace

bool WindowServerSelect::isIsland(const ServerInfomationPacket& server) {
  return server.servername.find("island") != std::string::npos;
}

float WindowServerSelect::crowding(int32 players) {
  int32 full = 950, rootOfFull = 30;
  if (featureConfig().isUseNewLoginLimit == 1) {
    auto& limits = configuration();
    full =
        toWhole<int32>(float(limits.loginChargedRatio) * 0.01f * float(limits.loginMaxPopulation));
    rootOfFull = toWhole<int32>(std::sqrt(float(full)));
  }
  if (rootOfFull <= 0) return 1;
  return std::trunc(std::sqrt(float(std::clamp(players, 0, full)))) / float(rootOfFull);
}

void WindowServerSelect::Initialize(const std::vector<ServerInfomationPacket>& servers,
                                    std::function<void(int32)> answer) {
  _answer = std::move(answer);
  ListScroll::SetDataGroup rows;
  for (auto& server : servers)
    if (!isIsland(server))
      rows.ListTemporaryVariables->Add(server.servername, crowding(server.loginnum), kGauge);
  rows.SelectCallBackEvent = bind(this, &WindowServerSelect::OnCallback);
  serverList->SetDataAndInitialize(rows);
}

void WindowServerSelect::OnCallback(int32 row, int32 action) {
  logInfo("Server Select Callback = {} _ {}", row, action);
  if (auto answer = _answer) answer(row);
}

}  // namespace morva
