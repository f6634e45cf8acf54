// Where the game's servers and web pages are.
#pragma once
#include <array>
#include <string>
#include <string_view>

#include "engine/task/task.h"

namespace morva {

struct ServerAddress {
  std::string host;
  int32 port = 0;
  bool operator==(const ServerAddress&) const = default;
};

/// What the start-up finds out. Nothing of it is kept on the device.
struct Servers {
  enum World : int32 { WORLD_NONE, WORLD_1, WORLD_2, WORLD_3, WORLD_TEST, WORLD_MAX_NUM = 3 };
  int32 worldNumber = WORLD_1;  // the player's choice
  bool isTest() const { return worldNumber == WORLD_TEST; }

  // Login servers
  std::array<ServerAddress, WORLD_MAX_NUM> worlds, preReleaseWorlds;
  ServerAddress testWorld;
  bool isListDamaged = false;  // the last one that came doesn't tell the chosen world's
  /// Of the chosen world. Without a host when that isn't known.
  ServerAddress login() const;

  std::string gmCheckURL;  // answers what kind of account one is
  ServerAddress resource;  // all downloads

  Servers();
};
Servers& servers();

/// The one that tells which one is in use: the settings RESOURCE_HOST and RESOURCE_PORT.
ServerAddress defaultResourceServer();

/// The folder of all downloads for this language; ends in "/".
std::string GetDownloadURL();
std::string GetApplicationUpdateURL();
/// Says 1 while the game is closed for everybody.
std::string maintenanceURL();

/// Scheme and host of a web site: the setting WEB_SCHEME, and the one that is named, say SHOP_HOST,
/// or for one language alone SHOP_HOST_JP, _EN or _TH.
std::string webSite(std::string_view hostSetting, uint8 language);
/// A page of the game's own site, OFFICIAL_HOST.
std::string officialPage(uint8 language, std::string_view path);
std::string OfficialURL();
/// Of who made the game: the setting MAKER_SITE.
std::string makerPage(std::string_view path);

/// A small file of the download folder; empty, and a line in the log, when it doesn't come.
Task<std::string> readResource(std::string name, CancelToken token = {});
/// Keeps a good one on this device, for a start at which none comes.
void keepResource(std::string_view name, std::string_view text);
/// Empty when none has been kept.
std::string keptResource(std::string_view name);

/// Asks for the login servers. False when none of them can be read; then the old ones stay.
Task<bool> GetLoginServerAddressAsync(CancelToken token = {});
/// Asks which server holds the downloads.
Task<> ReadResourceURLAsync(CancelToken token = {});

}  // namespace morva
