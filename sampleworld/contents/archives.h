// The archives that the sample world's web server offers.
#pragma once
#include <filesystem>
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

/// In an archive's folder, those that differ for players who read English.
inline constexpr const char* kEnglish = "english";

/// Makes all archives but app.zip. That takes a while: it is done when the program is built.
void buildArchives(const std::filesystem::path& folder, const Keys& keys);
/// Those that were made with the program, as a client has them.
void copyArchives(const std::filesystem::path& folder);
/// The same in all languages, for clients to download.
void offerArchives(const std::filesystem::path& folder);
/// Gives an archive, such as "bgm/0", a version that no client has.
void renewArchive(const std::filesystem::path& folder, const Keys& keys, const std::string& name);
/// app.zip tells the version and the size of each of the others.
void buildVersionArchives(const std::filesystem::path& folder, const Keys& keys,
                          const std::string& applicationVersion);

}  // namespace morva::sample
