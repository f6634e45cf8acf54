/*
 * Keeps the rest pose of a person in one table and derives from it the offsets that a model needs,
 * the absolute places that weapons are built around, and, with a second table, the partners used
 * to mirror a left half. Both tables are indexed by PersonBone, so their rows must keep the order
 * of that enum.
 */
#include "sampleworld/models/person/skeleton.h"

namespace morva::sample {
namespace {

struct Bone {
  int parent;
  Vector3 at;  // of the whole person
};
constexpr Bone kBones[kPersonBones] = {
    {-1, {0, 0, 0}},            // Root
    {Root, {0, 1.08f, 0}},      // Hips
    {Hips, {0, 1.30f, 0}},      // Spine
    {Spine, {.07f, 1.70f, 0}},  // LeftShoulder
    {LeftShoulder, {.19f, 1.69f, 0}},
    {LeftArm, {.31f, 1.40f, 0}},  // LeftForeArm
    {LeftForeArm, {.42f, 1.13f, .01f}},
    {LeftHand, {.45f, 1.05f, .02f}},  // BowLower
    {LeftHand, {.45f, 1.05f, .02f}},  // BowUpper
    {Spine, {-.07f, 1.70f, 0}},
    {RightShoulder, {-.19f, 1.69f, 0}},
    {RightArm, {-.31f, 1.40f, 0}},
    {RightForeArm, {-.42f, 1.13f, .01f}},
    {Spine, {0, 1.83f, 0}},     // Head
    {Hips, {.095f, 1.02f, 0}},  // LeftUpLeg
    {Hips, {-.095f, 1.02f, 0}},
    {LeftUpLeg, {.105f, .58f, 0}},   // LeftLeg
    {LeftLeg, {.11f, .11f, -.01f}},  // LeftFoot
    {RightUpLeg, {-.105f, .58f, 0}},
    {RightLeg, {-.11f, .11f, -.01f}},
    {RightHand, {-.45f, 1.05f, .02f}},  // Throw
};

// Bones without a partner, such as Head, BowLower and Throw, name themselves, and looking up twice
// leads back to the start.
constexpr int kOther[kPersonBones] = {
    Root,       Hips,      Spine,        RightShoulder, RightArm,    RightForeArm, RightHand,
    BowLower,   BowUpper,  LeftShoulder, LeftArm,       LeftForeArm, LeftHand,     Head,
    RightUpLeg, LeftUpLeg, RightLeg,     RightFoot,     LeftLeg,     LeftFoot,     Throw,
};

}  // namespace

// Subtracts the parent's place: LeftForeArm at (.31, 1.40, 0) under LeftArm at (.19, 1.69, 0) gets
// (.12, -.29, 0). Root keeps its own place.
std::vector<FigureModel::Bone> personBones() {
  std::vector<FigureModel::Bone> bones;
  for (auto& [parent, at] : kBones)
    bones.push_back({parent, parent < 0 ? at : at - kBones[parent].at});
  return bones;
}

Vector3 personBoneAt(PersonBone bone) { return kBones[bone].at; }

Color litSkin(Color skin, const Spot& spot) { return lit(skin, spot, {.90f, .74f, .74f}); }

PersonBone otherSide(PersonBone bone) { return PersonBone(kOther[bone]); }
Loft rightSide(const Loft& left) { return mirrored(left, kOther); }

}  // namespace morva::sample
