// The bones that all people and their clothes, hair and weapons share.
#pragma once
#include "sampleworld/models/sculpture.h"

namespace morva::sample {

enum PersonBone {
  Root,
  Hips,
  Spine,
  LeftShoulder,
  LeftArm,
  LeftForeArm,
  LeftHand,
  BowLower,
  BowUpper,
  RightShoulder,
  RightArm,
  RightForeArm,
  RightHand,
  Head,
  LeftUpLeg,
  RightUpLeg,
  LeftLeg,
  LeftFoot,
  RightLeg,
  RightFoot,
  Throw,
  kPersonBones
};

std::vector<FigureModel::Bone> personBones();
/// Where a bone begins in a person at rest, who stands with hanging arms.
Vector3 personBoneAt(PersonBone bone);

inline constexpr Color kSkin{1, .875f, .775f};
/// Skin glows where it is shaded.
Color litSkin(Color skin, const Spot& spot);

PersonBone otherSide(PersonBone bone);
/// A loft made for the left side, for the right.
Loft rightSide(const Loft& left);

}  // namespace morva::sample
