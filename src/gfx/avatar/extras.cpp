/*
 * Reads two comma-separated tables out of zip archives and keeps, by item, which moving textures
 * and bone effects the item brings. loadAvatarExtras fetches each table on a worker, then the two
 * parsers fill the maps of the object that avatarExtras() hands out. A map that is still empty is
 * asked for again at the next call, so await loadAvatarExtras before looking anything up.
 */
#include "gfx/avatar/extras.h"

#include <array>

#include "engine/task/worker.h"
#include "foundation/lifetimes.h"
#include "foundation/parse.h"
#include "foundation/scramble.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"

namespace morva {
namespace {

// A bone's number is its index here, and effect files are named after these texts, so order and
// spelling must both stay. Index 0 also stands for a name that isn't found.
constexpr std::array kBoneNames{
    "",          "Hips",      "Spine",     "LeftShoulder",  "LeftArm",  "LeftForeArm",
    "LeftHand",  "bow_lower", "bow_upper", "RightShoulder", "RightArm", "RightForeArm",
    "RightHand", "Head",      "LeftUpLeg", "RightUpLeg",    "LeftLeg",  "LeftFoot",
    "RightLeg",  "RightFoot", "throw",
};

PerDownload<AvatarExtras> theExtras;
Global<ShownExtras> shown;

std::vector<std::string> fields(std::string line) {
  std::erase(line, '\r');
  return splitAt(line, ",");
}

int32 boneNamed(std::string_view name) {
  auto found = std::ranges::find(kBoneNames, name);
  return found == kBoneNames.end() ? 0 : int32(found - kBoneNames.begin());
}

/// The lines of a table; none before its archive has come.
Task<std::vector<std::string>> readTable(std::string zipName, std::string fileName) {
  if (!NativeUnzip::checkZipedFile(zipName, fileName)) co_return {};
  co_return co_await onWorker([=]() -> std::vector<std::string> {
    auto table = NativeUnzip::getZipedFile(zipName, fileName);
    if (!table) return {};
    return splitAt(asText(scrambled(*table)), "\n");
  });
}

}  // namespace

AvatarExtras& avatarExtras() { return *theExtras; }
ShownExtras& shownExtras() { return *shown; }

Task<> loadAvatarExtras() {
  if (avatarExtras().uvAnimations.empty()) {
    auto lines = co_await readTable("avatar/avatar_index.zip", "uvAnimation.bin");
    avatarExtras().readUvAnimations(lines);
  }
  if (avatarExtras().boneEffects.empty()) {
    auto lines = co_await readTable("avatar/bone_effect.zip", "boneEffect.bin");
    avatarExtras().readBoneEffects(lines);
  }
}

const char* getBoneName(int32 bone) {
  return bone >= 0 && size_t(bone) < kBoneNames.size() ? kBoneNames[size_t(bone)] : "";
}

void AvatarExtras::readUvAnimations(const std::vector<std::string>& lines) {
  for (auto& line : lines) {
    std::vector<int32> numbers;
    auto texts = fields(line);
    for (auto& text : texts)
      if (auto number = parseInt(text)) numbers.push_back(*number);
    // One field that is no number drops the whole line. "12,3,4" gives item 12 the numbers 3 and
    // 4; a later line for 12 changes nothing, as try_emplace keeps the first.
    if (numbers.size() == texts.size())
      uvAnimations.try_emplace(numbers[0], numbers.begin() + 1, numbers.end());
  }
}

void AvatarExtras::readBoneEffects(const std::vector<std::string>& lines) {
  for (auto& line : lines) {
    auto texts = fields(line);
    auto item = parseInt(texts[0]);
    // An item and its pairs make an odd count of fields, so an even count means a broken pair.
    // "500,Head,7" becomes bone 13 with effect 7.
    if (!item || texts.size() % 2 == 0) return;
    std::vector<Effect> effects;
    for (size_t i = 1; i < texts.size(); i += 2) {
      auto effect = parseInt(texts[i + 1]);
      if (!effect) return;
      effects.push_back({boneNamed(texts[i]), *effect});
    }
    if (!boneEffects.try_emplace(*item, std::move(effects)).second) return;
  }
}

}  // namespace morva
