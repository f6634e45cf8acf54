/*
 * Writes the sample world's archives, copies them and keeps their versions. buildArchives puts the
 * Japanese ones into a folder and the differing English ones into its english subfolder, each
 * folder with a text file of versions. copyArchives and offerArchives take such folders from
 * beside the running program. renewArchive raises one version. buildVersionArchives reads the
 * version files and the archives' sizes to write app.zip, so it has to run after the others have
 * finished changing them.
 */
#include "sampleworld/contents/archives.h"

#include <openssl/evp.h>
#include <unistd.h>
#include <zlib.h>

#include <fstream>
#include <sstream>

#include "sampleworld/contents/contents.h"
#include "sampleworld/sounds/sounds.h"

namespace morva::sample {
namespace {

namespace fs = std::filesystem;

/// "normal/field_s" for normal/field_s.zip.
std::string nameOf(const std::string& archive) { return archive.substr(0, archive.size() - 4); }

std::string info(const std::string& archive, uint32 version) {
  return "ZIP_NAME=" + nameOf(archive) + "\nRESOURCE_VERSION=" + std::to_string(version) + "\n";
}

/// Another one for other contents: whoever changes the language, or the game, gets what is new.
uint32 versionOf(const Entries& entries) {
  uLong sum = 0;
  for (auto& [name, bytes] : entries) {
    sum = crc32_z(sum, reinterpret_cast<const uint8*>(name.data()), name.size());
    sum = crc32_z(sum, bytes.data(), bytes.size());
  }
  // Leaves 31 bits, at most 2147483647, so renewArchive can add to a version without wrapping
  // round to 0.
  return uint32(sum) >> 1;
}

using Versions = std::map<std::string, uint32>;
constexpr const char* kVersions = "versions";

// Without the file the map is empty. Names and versions are split at blanks, so a name must
// contain none.
Versions readVersions(const fs::path& folder) {
  Versions versions;
  std::ifstream file(folder / kVersions);
  std::string name;
  for (uint32 version; file >> name >> version;) versions[name] = version;
  return versions;
}
void writeVersions(const fs::path& folder, const Versions& versions) {
  std::ofstream file(folder / kVersions);
  for (auto& [name, version] : versions) file << name << ' ' << version << '\n';
}

const std::string& passwordOf(const Keys& keys, const std::string& archive) {
  return archive == "binSQL" ? keys.masterData : keys.archives;
}

void write(const fs::path& folder, Archives archives, const Keys& keys) {
  Versions versions;
  for (auto& [archive, entries] : archives) {
    const auto name = nameOf(archive);
    // Must come before info.dat is added: that entry contains the version, which is reckoned from
    // all the others.
    versions[name] = versionOf(entries);
    entries["info.dat"] = bytes(info(archive, versions[name]));
    writeArchive(folder / archive, entries, passwordOf(keys, name));
  }
  writeVersions(folder, versions);
}

/// The folder that the program was built in.
fs::path built() { return fs::read_symlink("/proc/self/exe").parent_path() / "sampleworld"; }

void copyFile(const fs::path& from, const fs::path& to) {
  // Another game on this machine may be reading the old one.
  const fs::path beside = fmt::format("{}.{}", to.string(), getpid());
  fs::create_directories(to.parent_path());
  fs::copy_file(from, beside, fs::copy_options::overwrite_existing);
  fs::rename(beside, to);
}

/// All files below, but not the folder `without`.
std::vector<fs::path> filesIn(const fs::path& folder, const char* without = "") {
  std::vector<fs::path> files;
  for (fs::recursive_directory_iterator entry(folder), end; entry != end; ++entry) {
    if (entry->is_regular_file()) files.push_back(fs::relative(entry->path(), folder));
    if (entry->path() == folder / without) entry.disable_recursion_pending();
  }
  return files;
}

std::string encipheredLine(const std::string& line, const std::string& key) {
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                         EVP_CIPHER_CTX_free);
  auto* in = reinterpret_cast<const uint8*>(line.data());
  // Padding adds 1 to 16 bytes, and Base64 makes 4 characters of 3 bytes and ends with a zero. A
  // line of 20 bytes gives 32 enciphered ones and 44 characters; there is room for 36 and 72.
  Bytes block(line.size() + 16), text(block.size() * 2);
  int size = 0, rest = 0;
  // AES-128 reads 16 bytes from the key, so it must have at least that many.
  EVP_EncryptInit_ex(cipher.get(), EVP_aes_128_ecb(), nullptr,
                     reinterpret_cast<const uint8*>(key.data()), nullptr);
  EVP_EncryptUpdate(cipher.get(), block.data(), &size, in, int(line.size()));
  EVP_EncryptFinal_ex(cipher.get(), block.data() + size, &rest);
  int length = EVP_EncodeBlock(text.data(), block.data(), size + rest);
  return {text.begin(), text.begin() + length};
}

}  // namespace

std::string enciphered(const std::string& text, const std::string& key) {
  std::istringstream all(spoken(text));
  std::string lines;
  for (std::string line; std::getline(all, line);) lines += encipheredLine(line, key) + "\n";
  return lines;
}

void buildArchives(const fs::path& folder, const Keys& keys) {
  auto [japanese, english] = allArchives(keys);
  // Has to compare before japanese is moved away. An archive that is missing from the English
  // folder is the same in both languages.
  std::erase_if(english, [&](auto& archive) { return archive.second == japanese[archive.first]; });
  write(folder, std::move(japanese), keys);
  write(folder / kEnglish, std::move(english), keys);
}

void copyArchives(const fs::path& folder) {
  // The English files come second, to replace the Japanese ones of the same name.
  for (auto& file : filesIn(built(), kEnglish)) copyFile(built() / file, folder / file);
  if (languageSpoken() == Language::Japanese) return;
  for (auto& file : filesIn(built() / kEnglish)) copyFile(built() / kEnglish / file, folder / file);
}

void offerArchives(const fs::path& folder) {
  for (auto& file : filesIn(built())) copyFile(built() / file, folder / file);
}

void renewArchive(const fs::path& folder, const Keys& keys, const std::string& name) {
  for (auto& place : {folder, folder / kEnglish}) {
    auto versions = readVersions(place);
    // An archive may be in one folder only, and versions[name] would invent an entry for it in the
    // other.
    if (!versions.contains(name)) continue;
    replaceEntry(place / (name + ".zip"), "info.dat", bytes(info(name + ".zip", ++versions[name])),
                 passwordOf(keys, name));
    writeVersions(place, versions);
  }
}

void buildVersionArchives(const fs::path& folder, const Keys& keys,
                          const std::string& applicationVersion) {
  std::map<std::string, std::pair<uint32, uintmax_t>> archives;  // each with its version and size
  // The map outlives the first pass: the English app.zip lists the Japanese folder's archives too,
  // with the English version and size where there is one.
  for (auto& place : {folder, folder / kEnglish}) {
    for (auto& [name, version] : readVersions(place))
      archives[name] = {version, fs::file_size(place / (name + ".zip"))};
    std::string versions = info("app.zip", 1) + "APPLICATION_VERSION=" + applicationVersion + "\n";
    std::string sizes;
    for (auto& [name, about] : archives) {
      versions += fmt::format("{}={}\n", name, about.first);
      sizes += fmt::format("{}={}\n", name, about.second);
    }
    writeArchive(place / "app.zip",
                 {
                     {"info.dat", bytes(versions)},
                     {"fileSize.dat", bytes(sizes)},
                 },
                 keys.archives);
  }
}

}  // namespace morva::sample
