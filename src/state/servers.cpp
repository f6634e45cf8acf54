/*
 * Picks the login server of the world the player chose and puts web addresses together from the
 * settings. Pages of the game's own site go through webSite, which prefers a host set for one
 * language over the common one; makerPage takes its host without regard to language.
 */
#include "state/servers.h"

#include "engine/base/global.h"
#include "engine/settings/settings.h"
#include "foundation/setting.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

Global<Servers> theServers;

const char* endingOf(uint8 language) {
  switch (language) {
    case Setting::LANGUAGE_JAPAN:
      return "_JP";
    case Setting::LANGUAGE_THAILAND:
      return "_TH";
    default:
      return "_EN";
  }
}

}  // namespace

Servers& servers() { return *theServers; }

Servers::Servers() : resource(defaultResourceServer()) {}

ServerAddress Servers::login() const {
  if (isTest()) return testWorld;
  const auto& table = featureConfig().isConnectPreRelease == 1 ? preReleaseWorlds : worlds;
  // WORLD_1 is 1 and takes element 0, WORLD_3 takes element 2; other numbers give an empty address
  // and never index the array.
  return worldNumber < WORLD_1 || worldNumber > WORLD_3 ? ServerAddress{}
                                                        : table[size_t(worldNumber - WORLD_1)];
}

std::string webSite(std::string_view hostSetting, uint8 language) {
  return settings().text("WEB_SCHEME", "https://") +
         settings().text(fmt::format("{}{}", hostSetting, endingOf(language)),
                         settings().text(hostSetting));
}

std::string officialPage(uint8 language, std::string_view path) {
  return fmt::format("{}/{}", webSite("OFFICIAL_HOST", language), path);
}

// The empty path still leaves the slash at the end.
std::string OfficialURL() { return officialPage(Setting::GetAppLanguage(), ""); }
std::string makerPage(std::string_view path) {
  return fmt::format("{}{}{}", settings().text("WEB_SCHEME", "https://"),
                     settings().text("MAKER_SITE"), path);
}

}  // namespace morva
