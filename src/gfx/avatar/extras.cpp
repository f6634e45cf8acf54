#include "gfx/avatar/extras.h"

#include <array>

#include "engine/base/global.h"
#include "foundation/parse.h"

namespace morva {
namespace {

constexpr std::array kBoneNames{
    "",          "Hips",      "Spine",     "LeftShoulder",  "LeftArm",  "LeftForeArm",
    "LeftHand",  "bow_lower", "bow_upper", "RightShoulder", "RightArm", "RightForeArm",
    "RightHand", "Head",      "LeftUpLeg", "RightUpLeg",    "LeftLeg",  "LeftFoot",
    "RightLeg",  "RightFoot", "throw",
};

Global<AvatarExtras> theExtras;

std::vector<std::string> fields(std::string line) {
  std::erase(line, '\r');
  std::vector<std::string> result;
  size_t start = 0;
  for (size_t end; (end = line.find(',', start)) != line.npos; start = end + 1)
    result.push_back(line.substr(start, end - start));
  result.push_back(line.substr(start));
  return result;
}

int32 boneNamed(std::string_view name) {
  auto found = std::ranges::find(kBoneNames, name);
  return found == kBoneNames.end() ? 0 : int32(found - kBoneNames.begin());
}

}  // namespace

AvatarExtras& avatarExtras() { return *theExtras; }

const char* getBoneName(int32 bone) {
  return bone >= 0 && size_t(bone) < kBoneNames.size() ? kBoneNames[size_t(bone)] : "";
}

void AvatarExtras::readUvAnimations(const std::vector<std::string>& lines) {
  for (auto& line : lines) {
    std::vector<int32> numbers;
    auto texts = fields(line);
    for (auto& text : texts)
      if (auto number = parseInt(text)) numbers.push_back(*number);
    if (numbers.size() == texts.size())
      uvAnimations.try_emplace(numbers[0], numbers.begin() + 1, numbers.end());
  }
}

void AvatarExtras::readBoneEffects(const std::vector<std::string>& lines) {
  for (auto& line : lines) {
    auto texts = fields(line);
    auto item = parseInt(texts[0]);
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
