// Numbers and addresses that the operators set without a new client.
#pragma once
#include <string>
#include <string_view>

#include "engine/task/task.h"

namespace morva {

struct Configuration {
  int32 releaseMissionCap = 35;  // missions that are open
  int32 StorageMax = 20;
  int32 shopEnableFlg = 1;

  // A world counts as full at so many percent of so many players.
  int32 loginMaxPopulation = 1500, loginChargedRatio = 90;

  // How many of them there are to choose from, or to load
  int32 hairModelCount = 10, hairColorCount = 14, faceTexCount = 14;
  int32 loadBodyCount = 5, loadHatCount = 4;  // archives
  int32 loadEnvEffectCount = 1, MascotModelDataNum = 2;

  std::string updateURL, blogUrl, englishUri;
  std::string PreRelease_checkURL;  // none: the main login server's own page
};

Configuration& configuration();

/// A number, or the devices for which something is on: ANDROID, IPHONE.
int32 getSettingFlag(std::string_view value);

/// Takes over the lines KEY=VALUE of the settings file, the last layer. A line that can't be read
/// is left out.
void applySettings(std::string_view text);
/// The same from the archive. False when the file isn't there.
bool ReadSettingFile();

/// Which islands' ground is drawn apart, from the archive. What can't be read ends the list; false
/// then, and when the file isn't there.
bool ReadCommonSettings();

/// Takes over the lines KEY=VALUE of the game-settings file, which says of every feature whether it
/// is on.
void applyGameSettings(std::string_view text);
/// The same from the download server's folder; when it doesn't come, as it came last. False when it
/// never has.
Task<bool> ReadFlgConfigAsync(CancelToken token = {});
/// It didn't come the last time: who asks again reads the settings file behind it once more.
bool isFlgConfigOld();

}  // namespace morva
