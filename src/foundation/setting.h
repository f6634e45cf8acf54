// What is settled for the whole run: the language, the shop the game came from, the device.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva::Setting {

enum Language : uint8 { LANGUAGE_JAPAN = 0, LANGUAGE_ENGLISH = 1, LANGUAGE_THAILAND = 5 };
enum Distribution : uint8 { DISTRIBUTION_QUILMAR = 0, DISTRIBUTION_GOOGLE = 1 };
/// Which of the platform marks in a downloaded setting counts. It isn't the platform that web
/// services are told.
enum Device : int32 { DEVICE_DOCOMO, DEVICE_ANDROID, DEVICE_IPHONE, DEVICE_WINDOWS };

/// Japanese, unless something sets it.
uint8 GetAppLanguage();
void SetAppLanguage(uint8 language);
/// "jp", "en" or "th"; "zz" for a number without a language.
std::string GetRegionCode();

/// What web services are told: the settings DISTRIBUTION_CODE and PLATFORM.
std::string DistributionCode();
/// Pages of the web site have a name of their own for it.
const char* PageDistributionCode();
std::string Platform();
uint8 GetDistribution();

int32 GetDeviceFlag();

/// Names of stored preferences that several places read. A feature names its own beside itself.
inline constexpr const char *PREV_LOGIN_AVATAR_UUID = "PREV_LOGIN_AVATAR_UUID",
                            *PREV_LOGIN_SERVER = "PREV_LOGIN_SERVER",
                            *PREV_LOGIN_SERVER_NAME = "PREV_LOGIN_SERVER_NAME",
                            *FIRST_CHECKER = "F_CHECK", *NOTICE_TIME = "NOTICE_TIME",
                            *CHARACTER_SORT_KEY = "CHARACTER_SORT_KEY";
/// What these read as while nothing is stored.
inline constexpr int32 NO_LOGIN_AVATAR = -1, NO_LOGIN_SERVER = -1;

}  // namespace morva::Setting
