// A small picture to draw on, and the device that does it.
#pragma once
#include "engine/draw/device.h"
#include "engine/draw/gl/gl_device.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"

namespace morva {

/// While one lives, the process draws with the real device.
struct Offscreen {
  Offscreen() { setDevice(std::make_unique<GlDevice>("", 64, 64, true)); }
  ~Offscreen() { setDevice(nullptr); }
};

/// A square of 2 x 2 around the middle, facing a camera that looks along z.
inline std::shared_ptr<Mesh> square(Color color = {}) {
  return std::make_shared<Mesh>(
      MeshData{.positions = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}},
               .colors = std::vector<Color>(4, color),
               .coords = {{{{0, 1}, {0, 0}, {1, 0}, {1, 1}}, {{0, 1}, {0, 0}, {1, 0}, {1, 1}}}},
               .triangles = {{0, 1, 2, 0, 2, 3}}});
}

inline void expectColor(const Image& image, int x, int y, Color expected,
                        std::string_view what = "") {
  Color color = image.color(x, y);
  float off = std::max({std::abs(color.r - expected.r), std::abs(color.g - expected.g),
                        std::abs(color.b - expected.b), std::abs(color.a - expected.a)});
  EXPECT_LT(off, 0.015f) << what << " at " << x << ", " << y << ": " << color.r << ' ' << color.g
                         << ' ' << color.b << ' ' << color.a;
}

}  // namespace morva
