// The one reader of the resource archives in the data folder.
//
// Every resource is an entry of one of them. Any thread may read. What is missing or damaged reads
// as none; damage is logged once, until the archive is replaced.
#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/base/bytes.h"

namespace morva::NativeUnzip {

/// Which password opens an archive: the long one binSQL.zip, the short one all others.
enum Flag : int32 { SHORT_PASSWORD = 0, LONG_PASSWORD = 1 };

inline constexpr const char *APP_DATA = "app.zip", *INFORMATION_FILE = "info.dat",
                            *ZIP_NAME = "ZIP_NAME", *VERSION_RESOURCE = "RESOURCE_VERSION",
                            *APP_VERSION = "APPLICATION_VERSION";

using Content = std::shared_ptr<const Bytes>;
/// By an archive's ZIP_NAME, the version that the server has.
using Versions = std::map<std::string, std::string>;

/// Asking again for the entry that was read last gives the same bytes without a second reading.
Content getZipedFile(const std::string& zipName, const std::string& fileName,
                     int32 flag = SHORT_PASSWORD);

bool checkZipedFile(const std::string& zipName, const std::string& fileName);
std::vector<std::string> getZipFilesName(const std::string& zipName);

/// A value of the archive's info.dat; none when there is no such line, "" when there is no info.
std::optional<std::string> getAppData(const std::string& zipName, const std::string& key,
                                      int32 flag = SHORT_PASSWORD);

/// Whether a file that has just come is an archive that the game can read to the last entry. Keeps
/// nothing of it.
bool isWhole(const std::string& fileName, int32 flag = SHORT_PASSWORD);
/// Whether there are any whose damage or loss has been met and not been taken yet: by their names.
bool hasDamaged();
std::set<std::string> takeDamaged();
/// Lets go of an archive that another file has replaced, or that is removed: until then it takes
/// room on the device, and is missed.
void forget(const std::string& zipName);

enum VersionCode : int32 { CURRENT = 0, UNKNOWN_TO_SERVER = 1, MISSING_OR_OLD = -1 };
int32 CheckZipVersion(const std::string& zipName, int32 flag, const Versions& versions);
/// Those archives of the list that are not current.
std::vector<std::string> CheckZipVersionFiles(const std::vector<std::string>& zipNames, int32 flag,
                                              const Versions& versions);
std::vector<std::string> CheckZipVersion(const std::vector<std::string>& zipNames);
bool ExistsNewestZip(const std::string& zipName);

/// 0: this application may run with the resources; 1: it may not; 2: nothing is said.
int32 checkAppVersion(const std::string& version);

/// What the server said last.
Versions& serverVersions();

}  // namespace morva::NativeUnzip
