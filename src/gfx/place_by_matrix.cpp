/*
 * Converts matrices into a scene object's local placement by two routes. One takes the matrix
 * apart with Placement::of, after an optional correction for root bones; the other reads turn and
 * scale straight from the columns, so a mirrored matrix gives no negative scale there unless the
 * flip is asked for. The rounding helpers change a matrix in place.
 */
#include "gfx/place_by_matrix.h"

#include <cmath>

namespace morva {
namespace {

Vector3 column(const Matrix4& matrix, int index) {
  return {matrix(0, index), matrix(1, index), matrix(2, index)};
}

void snap(float& part) {
  if (std::abs(part) < 1e-6f) part = 0;
}

}  // namespace

Matrix4 unturnedIfMirrored(const Matrix4& rootBone) {
  // This triple product is the determinant of the upper 3x3 part: a scaling by (-1, 1, 1) gives
  // -1, which means mirrored.
  if (dot(cross(column(rootBone, 0), column(rootBone, 1)), column(rootBone, 2)) >= 0)
    return rootBone;
  Placement place = Placement::of(rootBone);
  const Vector3& scale = place.scale;
  // Put as a negation so that a NaN scale also returns the matrix as it came.
  if (!(scale.x < 0 && scale.y >= 1 && scale.z >= 1)) return rootBone;
  place.rotation = {};
  return place.matrix();
}

void UpdateTransformFromMatrix4x4(SceneObject& target, const Matrix4& matrix, bool flipXAxisScale,
                                  bool isBone0) {
  Placement place = Placement::of(isBone0 ? unturnedIfMirrored(matrix) : matrix);
  if (flipXAxisScale) place.scale.x = -place.scale.x;
  target.setLocal(place);
}

void UpdateTransformFromFloat4x4(SceneObject& target, const Matrix4& matrix, bool flipXAxisScale) {
  Vector3 x = column(matrix, 0), y = column(matrix, 1), z = column(matrix, 2);
  const bool flat = cross(y, z) == Vector3{};  // doesn't tell how it is turned
  target.setLocal({column(matrix, 3),
                   flat ? Quaternion() : Quaternion::look(z, y),
                   {flipXAxisScale ? -length(x) : length(x), length(y), length(z)}});
}

void ApproximatelyZero(Matrix4& matrix) {
  for (float& part : matrix.m) snap(part);
}

void ApproximatelyZeroInMatrix4x4(Matrix4& matrix) {
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) snap(matrix(row, column));
}

}  // namespace morva
