/*
 * Works out which archives the game needs and how many bytes they take to download.
 * getResourceFileNames() builds the list from fixed names and from numbered series whose ends come
 * from the configuration and the feature settings. getUnknownResourceFiles() puts that list and
 * the long password's archives through the version checks. The sizes are read from fileSize.dat
 * and come back in the order of the names asked for.
 */
#include "state/resource_files.h"

#include <charconv>
#include <numeric>
#include <system_error>

#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "foundation/lines.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

class ArchiveNames {
 public:
  ArchiveNames& add(std::initializer_list<const char*> names) {
    for (auto* name : names) _names.push_back(std::string(name) + ".zip");
    return *this;
  }
  /// The numbers from `first` up to, but without, `end`.
  ArchiveNames& add(const char* name, int32 first, int32 end) {
    constexpr int32 kMost = 1000;  // a damaged setting may tell any number
    // The cap is on the number itself, so the last name ends in 999 at most. An `end` that isn't
    // above `first` adds nothing.
    for (int32 n = first; n < std::min(end, kMost); ++n)
      _names.push_back(name + std::to_string(n) + ".zip");
    return *this;
  }
  // Moves the names out, so it has to be the last call on the builder.
  std::vector<std::string> take() { return std::move(_names); }

 private:
  std::vector<std::string> _names;
};

/// What app.zip calls an archive: "normal/field_s".
std::string listedName(std::string_view archive) {
  // "/ui.zip" and "ui.zip" both become "ui".
  if (archive.starts_with('/')) archive.remove_prefix(1);
  return replaced(archive, ".zip", "");
}

}  // namespace

std::vector<std::string> getResourceFileNames() {
  const auto& counts = configuration();
  const auto& features = featureConfig();
  ArchiveNames names;
  names.add({"bin",
             "se",
             "avatar/weapon_1",
             "avatar/motion",
             "effect",
             "ui",
             "normal/field_s",
             "normal/field_200",
             "pet",
             "product",
             "tutorial",
             "stall",
             "ark",
             "icon",
             "common",
             "eternalmaze",
             "ngword",
             "avatar/face_0",
             "avatar/hair_0",
             "mascot/mascot_icon",
             "mascot/mascot_setting"});
  // The models count from 1, so the end lies one past the setting: 3 gives the numbers 1 to 3.
  names.add("mascot/mascot_model_", 1, counts.MascotModelDataNum + 1);
  names.add({"transform/transform_icon", "transform/transform_setting"});
  names.add("transform/transform_model_", 1, features.settingsTransModelDownloadNum + 1);
  names.add({"skill", "avatar/bone_effect"});
  // The setting is switch and count in one: 2 adds the index, uv_0 and uv_1, and 0 adds none of
  // them.
  if (features.isUseUvAnimation > 0)
    names.add({"avatar/avatar_index"}).add("avatar/uv_", 0, features.isUseUvAnimation);
  names.add({"automove"});
  if (features.isUseEventBulletinBoard == 1) names.add({"land/pack_20"});
  names.add({"relic", "profile_card"});
  // These series count from 0, so the setting is itself the end: 3 gives the numbers 0 to 2.
  names.add("env_effect/env_effect_", 0, counts.loadEnvEffectCount);
  names.add("avatar/body_", 0, counts.loadBodyCount);
  names.add("avatar/hat_", 0, counts.loadHatCount);
  if (features.isUseFaith == 1) names.add({"faith"});
  return names.add({"bgm/0", "bgm/index"}).take();
}

std::vector<std::string> getLongPassResourceFileName() { return {"binSQL.zip"}; }

std::vector<std::string> getUnknownResourceFiles() {
  // The two groups need different passwords and so go through separate checks; what either reports
  // ends up in one list.
  auto unknown = NativeUnzip::CheckZipVersion(getResourceFileNames());
  std::ranges::move(
      NativeUnzip::CheckZipVersionFiles(getLongPassResourceFileName(), NativeUnzip::LONG_PASSWORD,
                                        NativeUnzip::serverVersions()),
      std::back_inserter(unknown));
  return unknown;
}

std::vector<int64> getDownLoadSizeFromZip(const std::vector<std::string>& archives) {
  // All sizes start at 0, which stays for an archive that isn't listed or that stands after a
  // break in the list.
  std::vector<int64> sizes(archives.size());
  auto list = NativeUnzip::getZipedFile(NativeUnzip::APP_DATA, "fileSize.dat");
  if (!list) return sizes;
  std::vector<std::string> names;
  for (auto& archive : archives) names.push_back(listedName(archive));
  for (auto [archive, bytes] : settingsOf(asText(*list))) {
    std::string digits(bytes);
    // Whatever isn't a digit is dropped, so "1,234" reads as 1234.
    std::erase_if(digits, [](char c) { return c < '0' || c > '9'; });
    int64 size = 0;
    const auto end = digits.data() + digits.size();
    // A line without digits, or with a number too large for int64, ends the reading; the sizes
    // found before it are kept.
    if (digits.empty() || std::from_chars(digits.data(), end, size).ec != std::errc()) {
      logError("the list of sizes breaks off at {}", archive);
      break;
    }
    auto name = std::ranges::find(names, archive);
    if (name != names.end()) sizes[size_t(name - names.begin())] = size;
  }
  return sizes;
}

int64 getDownLoadSize(const std::vector<std::string>& archives) {
  auto sizes = getDownLoadSizeFromZip(archives);
  // The int64 start value makes the whole sum run in 64 bits; with a plain 0 it would be added up
  // in an int.
  return std::accumulate(sizes.begin(), sizes.end(), int64(0));
}

bool DeleteFile(const std::string& name) {
  try {
    const bool wasThere = dataFolder().remove(name);
    NativeUnzip::forget(name);
    // Only a file that was there counts as removed; a missing one gives false and a line in the
    // log, as an exception does.
    if (wasThere) return true;
    logError("ERR: ftd {}", name);
  } catch (const std::exception& error) {
    logError("ERR: ftd {}_{}", name, error.what());
  }
  return false;
}

}  // namespace morva
