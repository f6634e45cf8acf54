// A piece of land: hills, paths and water, what stands there, and where one can walk.
#pragma once
#include "sampleworld/models/builder.h"

namespace morva::sample {

/// What the game wants to know of a field.
struct FieldFiles {
  Bytes ground, objects;  // scenes
  Bytes heights;          // a bitmap, a pixel each unit: its color's number says how high it is
  Picture map;
};

class Land {
 public:
  /// One can walk from 0 to `size` along x and z; the land goes on a little beyond.
  Land(int size, int seed);

  // First shape it, then put things on it.
  void raise(Vector2 center, float radius, float height);
  void level(Vector2 center, float radius);
  void path(std::span<const Vector2> points, float width);
  void pond(Vector2 center, float radius);

  float height(Vector2 at) const;
  float steepness(Vector2 at) const;
  /// How much of a path or of water lies there, 0 to 1.
  float pathAt(Vector2 at) const { return _path.at(at); }
  bool isFree(Vector2 at, float radius) const;

  /// Stands on the ground, throws a soft shadow and is in the way.
  using Thing = std::function<void(Builder&)>;
  void put(Vector2 at, float turn, float radius, const Thing& thing, float scale = 1);

  /// `origin` will lie at 0, 0, 0.
  FieldFiles files(Vector3 origin = {}) const;

 private:
  static constexpr int kMargin = 28, kPixels = 6;  // units around it; pixels a unit
  /// Numbers all over the land.
  struct Layer {
    int side;
    float perUnit;
    std::vector<float> values;

    Layer(int units, float perUnit)
        : side(int(float(units) * perUnit) + 1),
          perUnit(perUnit),
          values(size_t(side) * size_t(side)) {}
    float& operator()(int x, int y) { return values[size_t(y) * size_t(side) + size_t(x)]; }
    float operator()(int x, int y) const { return values[size_t(y) * size_t(side) + size_t(x)]; }
    Vector2 place(int x, int y) const {
      return Vector2{float(x), float(y)} / perUnit - Vector2{kMargin, kMargin};
    }
    float at(Vector2 place) const;
    /// Calls change(value, place) around a place.
    void around(Vector2 center, float radius, auto change);
  };
  struct Pond {
    Vector2 center;
    float radius, level;
  };

  void block(Vector2 center, float radius);
  Picture paintGround() const;
  SceneModel::Mesh ground() const;
  Bytes heightBitmap() const;

  int _size, _seed;
  Layer _heights, _path, _shade;
  std::vector<bool> _blocked;  // each unit of the walkable part
  std::vector<Pond> _ponds;
  Builder _objects;
};

}  // namespace morva::sample
