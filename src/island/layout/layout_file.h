// A copy of what stands on an island, kept on the device.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/math/vector.h"
#include "engine/task/task.h"

namespace morva {

struct LayoutFile {
  struct Thing {
    int32 uuid = 0, item = 0, mother = 0, child = 0;
    Vector3 place;  // y is the height above the sea
    float yaw = 0;
  };

  int32 island = 0;  // the item that it is
  std::vector<Thing> things;

  /// None when it is damaged.
  static std::optional<LayoutFile> read(const std::string& text);
  std::string written() const;

  /// What stands there now, but for what can't come back by itself.
  static LayoutFile now();
  static bool isKept(int32 type);
};

/// Has all stand as the file says: what it doesn't name is packed, what is missing comes out of the
/// bag. Gives null, or the key of what is wrong; then nothing has changed, unless a house couldn't
/// be packed.
Task<const char*> applyLayout(LayoutFile layout);

}  // namespace morva
