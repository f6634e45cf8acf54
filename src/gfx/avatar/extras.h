// What items add to those who wear them: parts whose textures move, and effects that hang on bones.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/base/types.h"
#include "engine/task/task.h"

namespace morva {

struct AvatarExtras {
  struct Effect {
    int32 bone = 0, effect = 0;
    friend bool operator==(const Effect&, const Effect&) = default;
  };

  std::map<int32, std::vector<int32>> uvAnimations;  // by item
  std::map<int32, std::vector<Effect>> boneEffects;

  /// "item,number,number...". A line that can't be read is left out.
  void readUvAnimations(const std::vector<std::string>& lines);
  /// "item,bone name,effect...". Reading ends at the first line that can't be read.
  void readBoneEffects(const std::vector<std::string>& lines);
};
AvatarExtras& avatarExtras();
/// Reads both tables out of their archives, as soon as these are there.
Task<> loadAvatarExtras();

/// The player may not want to see them.
struct ShownExtras {
  bool uvAnimations = true, boneEffects = true;
};
ShownExtras& shownExtras();

/// Of the bones that all people have; empty for others.
const char* getBoneName(int32 bone);

}  // namespace morva
