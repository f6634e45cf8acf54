// Lines on the ground that help to place things.
#pragma once
#include "engine/draw/mesh_renderer.h"

namespace morva {

/// In the scene's own places. Lengths are in units.
class MorvaGrid : public MeshRenderer {
 public:
  struct Look {
    Vector3 center;
    float w = 10, h = 10;  // along x and z
    float space = 1;       // between two lines, at least 1
    float weight = 0.1f;   // how wide a line is, at most the space
    Color color;
  };
  static MorvaGrid& Create(const Look& look, SceneObject* parent = nullptr);

  void SetCenter(Vector3 center);
  Vector3 GetCenter() const { return _look.center; }
  void SetSize(float w, float h);
  void SetSpace(float space);
  void SetWeight(float weight);
  void SetColor(Color color);
  const Look& look() const { return _look; }

  /// Shows it there.
  void EnableGrid(Vector3 center);
  void DisableGrid() { object().setActive(false); }
  bool IsEnableGrid() const { return object().active(); }

  MEMBERS(MorvaGrid, MeshRenderer)

 private:
  void rebuild();
  void moveLines();

  Look _look;
  Vector3 _builtAt;
  bool _isOld = true;
};

}  // namespace morva
