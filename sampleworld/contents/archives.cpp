#include "sampleworld/contents/archives.h"

#include <openssl/evp.h>
#include <unistd.h>

#include <sstream>

#include "sampleworld/contents/contents.h"
#include "sampleworld/sounds/sounds.h"

namespace morva::sample {
namespace {

namespace fs = std::filesystem;

/// "normal/field_s" for normal/field_s.zip.
std::string nameOf(const std::string& archive) { return archive.substr(0, archive.size() - 4); }

std::string info(const std::string& archive, int version) {
  return "ZIP_NAME=" + nameOf(archive) + "\nRESOURCE_VERSION=" + std::to_string(version) + "\n";
}

std::string encipheredLine(const std::string& line, const std::string& key) {
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                         EVP_CIPHER_CTX_free);
  auto* in = reinterpret_cast<const uint8*>(line.data());
  Bytes block(line.size() + 16), text(block.size() * 2);
  int size = 0, rest = 0;
  EVP_EncryptInit_ex(cipher.get(), EVP_aes_128_ecb(), nullptr,
                     reinterpret_cast<const uint8*>(key.data()), nullptr);
  EVP_EncryptUpdate(cipher.get(), block.data(), &size, in, int(line.size()));
  EVP_EncryptFinal_ex(cipher.get(), block.data() + size, &rest);
  int length = EVP_EncodeBlock(text.data(), block.data(), size + rest);
  return {text.begin(), text.begin() + length};
}

}  // namespace

std::string enciphered(const std::string& text, const std::string& key) {
  std::istringstream all(text);
  std::string lines;
  for (std::string line; std::getline(all, line);) lines += encipheredLine(line, key) + "\n";
  return lines;
}

void buildArchives(const fs::path& folder, const Keys& keys) {
  for (auto& [name, entries] : allArchives(keys)) {
    entries["info.dat"] = bytes(info(name, 1));
    writeArchive(folder / name, entries, name == "binSQL.zip" ? keys.masterData : keys.archives);
  }
}

void copyArchives(const fs::path& folder) {
  fs::path built = fs::read_symlink("/proc/self/exe").parent_path() / "sampleworld";
  for (auto& entry : fs::recursive_directory_iterator(built)) {
    if (!entry.is_regular_file()) continue;
    fs::path target = folder / fs::relative(entry.path(), built);
    // Another game on this machine may be reading the old one.
    fs::path beside = fmt::format("{}.{}", target.string(), getpid());
    fs::create_directories(target.parent_path());
    fs::copy_file(entry.path(), beside, fs::copy_options::overwrite_existing);
    fs::rename(beside, target);
  }
}

void setVersion(const fs::path& folder, const Keys& keys, const std::string& name, int version) {
  replaceEntry(folder / (name + ".zip"), "info.dat", bytes(info(name + ".zip", version)),
               name == "binSQL" ? keys.masterData : keys.archives);
}

void buildVersionArchive(const fs::path& folder, const Keys& keys,
                         const std::string& applicationVersion,
                         const std::map<std::string, int>& newerVersions) {
  std::string versions = info("app.zip", 1) + "APPLICATION_VERSION=" + applicationVersion + "\n";
  std::string sizes;
  for (auto& file : fs::recursive_directory_iterator(folder)) {
    if (file.path().extension() != ".zip" || file.path().filename() == "app.zip") continue;
    auto name = nameOf(fs::relative(file.path(), folder).generic_string());
    auto newer = newerVersions.find(name);
    versions +=
        name + "=" + std::to_string(newer == newerVersions.end() ? 1 : newer->second) + "\n";
    sizes += name + "=" + std::to_string(file.file_size()) + "\n";
  }
  writeArchive(folder / "app.zip",
               {
                   {"info.dat", bytes(versions)},
                   {"fileSize.dat", bytes(sizes)},
               },
               keys.archives);
}

}  // namespace morva::sample
