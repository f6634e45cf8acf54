// The archives that the sample world's web server offers.
#pragma once
#include <filesystem>
#include <map>
#include <string>

#include "engine/base/bytes.h"

namespace morva::sample {

/// What the world's files are locked with. A client gets the same values as settings.
struct Keys {
  std::string archives = "sample01";
  std::string masterData = "sample-world-master-data-archive";
  std::string scramble = "Morva!7";
  std::string texts = "sample-text-key1";  // 16 bytes
};

/// Each line enciphered by itself, as Base64.
std::string enciphered(const std::string& text, const std::string& key);

/// Makes all archives but app.zip. That takes a while: it is done when the program is built.
void buildArchives(const std::filesystem::path& folder, const Keys& keys);
/// Those that were made with the program.
void copyArchives(const std::filesystem::path& folder);
/// Of one archive, such as "bgm/0".
void setVersion(const std::filesystem::path& folder, const Keys& keys, const std::string& name,
                int version);
/// app.zip tells the version and the size of each of the others.
void buildVersionArchive(const std::filesystem::path& folder, const Keys& keys,
                         const std::string& applicationVersion,
                         const std::map<std::string, int>& newerVersions);

}  // namespace morva::sample
