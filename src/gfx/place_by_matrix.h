// Places objects as the matrices of animated models say. Runs for every bone in every frame.
#pragma once
#include "engine/object/scene_object.h"

namespace morva {

/// A root bone that is mirrored but not shrunk stands unturned.
Matrix4 unturnedIfMirrored(const Matrix4& rootBone);

/// A matrix that can't be taken apart puts the object at its parent's origin, unscaled. `isBone0`:
/// it is a root bone's.
void UpdateTransformFromMatrix4x4(SceneObject& target, const Matrix4& matrix,
                                  bool flipXAxisScale = false, bool isBone0 = false);
/// Takes each scale as its column's length: never negative, and 0 hides what the object shows.
void UpdateTransformFromFloat4x4(SceneObject& target, const Matrix4& matrix,
                                 bool flipXAxisScale = false);

/// Parts too small to be meant become 0.
void ApproximatelyZero(Matrix4& matrix);
/// The same without the translation.
void ApproximatelyZeroInMatrix4x4(Matrix4& matrix);

}  // namespace morva
