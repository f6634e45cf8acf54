// What a device keeps of a texture, mesh or batch of quads.
#pragma once

namespace morva {

/// Made when its owner is first drawn, and dropped with it. Only the device looks inside.
struct DeviceCopy {
  virtual ~DeviceCopy() = default;
};

}  // namespace morva
