/*
 * Fills a folder with the zipped resources and with app.zip, the list of their versions and sizes.
 * buildArchives gathers the entries by archive name, adds an info.dat to each and writes them;
 * copyArchives instead takes over the files from the sampleworld folder beside the running
 * program. setVersion afterwards replaces the info.dat of one archive. buildVersionArchive
 * measures the folder as it finds it, so it has to run after the archives are in place and again
 * once they change. binSQL is written with the master data key, the others with the key for
 * archives.
 */
#include "sampleworld/world/resources.h"

#include <unistd.h>

#include "sampleworld/models/resources.h"
#include "sampleworld/sounds/sounds.h"
#include "sampleworld/world/master_data.h"

namespace morva::sample {
namespace {

namespace fs = std::filesystem;

Bytes bytes(std::string_view text) { return {text.begin(), text.end()}; }

/// "normal/field_s" for normal/field_s.zip.
std::string nameOf(const std::string& archive) { return archive.substr(0, archive.size() - 4); }

// For "bgm/0.zip" and 2 it gives "ZIP_NAME=bgm/0" and "RESOURCE_VERSION=2", each on its own line:
// the folder stays in the name.
std::string info(const std::string& archive, int version) {
  return "ZIP_NAME=" + nameOf(archive) + "\nRESOURCE_VERSION=" + std::to_string(version) + "\n";
}

std::map<std::string, Entries> allArchives(const Keys& keys) {
  auto archives = resourceArchives();
  archives["binSQL.zip"] = masterDataScripts(keys.scramble);
  archives["billing.zip"] = premiumItemScript();
  // Where bin.zip already has an entry of the same name, merge keeps that one.
  archives["bin.zip"].merge(messageTables());
  archives["common.zip"]["common/common_settings.bin"] = scrambled("\n", keys.scramble);
  for (int number = 0; number < 3; ++number) {
    auto name = std::to_string(number);
    archives["bgm/" + name + ".zip"][name + ".ogg"] = tune(number).file();
  }
  // The tune of each place, and none for its events.
  archives["bgm/index.zip"]["index.bin"] = scrambled("200=1,-1,-1\n300=2,-1,-1\n", keys.scramble);
  for (auto& [number, effect] : soundEffects())
    archives["se.zip"][std::to_string(number) + ".ogg"] = effect.file();
  archives["skill.zip"]["setting.dat"] = Bytes(4);
  archives["setting.zip"]["setting.txt"] = bytes("hairModelCount=4\n");
  return archives;
}

}  // namespace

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
    // A copy left behind by an earlier run with the same process id must not stop this one.
    fs::copy_file(entry.path(), beside, fs::copy_options::overwrite_existing);
    // Both names are in one folder, so the rename swaps the whole file at once and nobody reads
    // half of one.
    fs::rename(beside, target);
  }
}

void setVersion(const fs::path& folder, const Keys& keys, const std::string& name, int version) {
  // The name comes without ".zip" here; info cuts the ending off again.
  replaceEntry(folder / (name + ".zip"), "info.dat", bytes(info(name + ".zip", version)),
               name == "binSQL" ? keys.masterData : keys.archives);
}

void buildVersionArchive(const fs::path& folder, const Keys& keys,
                         const std::string& applicationVersion,
                         const std::map<std::string, int>& newerVersions) {
  std::string versions = info("app.zip", 1) + "APPLICATION_VERSION=" + applicationVersion + "\n";
  std::string sizes;
  for (auto& file : fs::recursive_directory_iterator(folder)) {
    // The list can't hold its own size, so app.zip is left out.
    if (file.path().extension() != ".zip" || file.path().filename() == "app.zip") continue;
    auto name = nameOf(fs::relative(file.path(), folder).generic_string());
    // With {"bgm/0", 3} as the only newer version the list says "bgm/0=3" and 1 for the rest. That
    // only announces the number: the archive's own info.dat changes through setVersion.
    auto newer = newerVersions.find(name);
    versions +=
        name + "=" + std::to_string(newer == newerVersions.end() ? 1 : newer->second) + "\n";
    sizes += name + "=" + std::to_string(file.file_size()) + "\n";
  }
  writeArchive(folder / "app.zip",
               {
                   {"info.dat",     bytes(versions)},
                   {"fileSize.dat", bytes(sizes)   }
  },
               keys.archives);
}

}  // namespace morva::sample
