#include "state/servers.h"

#include "engine/base/global.h"
#include "engine/settings/settings.h"
#include "foundation/setting.h"
#include "state/feature_config.h"

namespace morva {
namespace {

Global<Servers> theServers;

const char* hostSetting(uint8 language) {
  switch (language) {
    case Setting::LANGUAGE_JAPAN:
      return "OFFICIAL_HOST_JP";
    case Setting::LANGUAGE_THAILAND:
      return "OFFICIAL_HOST_TH";
    default:
      return "OFFICIAL_HOST_EN";
  }
}

}  // namespace

Servers& servers() { return *theServers; }

Servers::Servers() : resource(defaultResourceServer()) {}

ServerAddress Servers::login() const {
  if (worldNumber == WORLD_TEST) return testWorld;
  const auto& table = featureConfig().isConnectPreRelease == 1 ? preReleaseWorlds : worlds;
  return worldNumber < WORLD_1 || worldNumber > WORLD_3 ? ServerAddress{}
                                                        : table[size_t(worldNumber - WORLD_1)];
}

std::string officialPage(uint8 language, std::string_view path) {
  return fmt::format("{}{}/{}", settings().text("WEB_SCHEME", "https://"),
                     settings().text(hostSetting(language), settings().text("OFFICIAL_HOST")),
                     path);
}

std::string OfficialURL() { return officialPage(Setting::GetAppLanguage(), ""); }

}  // namespace morva
