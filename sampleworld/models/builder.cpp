/*
 * Gathers solids into the meshes of a scene. The shapes work out corners and normals, vertex()
 * puts them in place and multiplies in the daylight, and mesh() picks where they go by stuff and
 * square of land. While moving() runs its callback, shapes go to one mesh of its own instead,
 * which carries the placement itself. Callers set `place`, `stuff`, `tint` and `repeats` first,
 * since shapes read them as they are added.
 */
#include "sampleworld/models/builder.h"

#include "sampleworld/models/noise.h"

namespace morva::sample {
namespace {

/// Where a flat surface's picture lies on it: upright on walls and slopes, along x and z on floors.
Vector2 project(Vector3 at, Vector3 normal) {
  // Near the vertical, the cross product with up shrinks towards zero and gives no steady
  // direction, so x is used. For the point (2, 3, 5), a wall facing z gives (2, -3) and a floor
  // gives (2, 5).
  Vector3 along =
      std::abs(normal.y) > 0.95f ? Vector3{1, 0, 0} : normalized(cross(Vector3{0, 1, 0}, normal));
  return {dot(at, along), -dot(at, cross(normal, along))};
}

struct Ball {
  std::vector<Vector3> points;
  std::vector<std::array<size_t, 3>> triangles;
};

/// 80 triangles, all of about the same size.
Ball makeBall() {
  constexpr float t = 1.618034f;
  Ball ball{
      {{-1, t, 0},
       {1, t, 0},
       {-1, -t, 0},
       {1, -t, 0},
       {0, -1, t},
       {0, 1, t},
       {0, -1, -t},
       {0, 1, -t},
       {t, 0, -1},
       {t, 0, 1},
       {-t, 0, -1},
       {-t, 0, 1}},
      {{0, 11, 5},  {0, 5, 1},  {0, 1, 7},  {0, 7, 10}, {0, 10, 11}, {1, 5, 9}, {5, 11, 4},
       {11, 10, 2}, {10, 7, 6}, {7, 1, 8},  {3, 9, 4},  {3, 4, 2},   {3, 2, 6}, {3, 6, 8},
       {3, 8, 9},   {4, 9, 5},  {2, 4, 11}, {6, 2, 10}, {8, 6, 7},   {9, 8, 1}},
  };
  std::map<std::pair<size_t, size_t>, size_t> middles;
  // Two triangles share an edge and run along it in opposite directions. The ordered pair lets
  // both find the same middle, so the ball stays closed when blob() shifts its points: 12 corners
  // and 30 middles make 42.
  auto middle = [&](size_t a, size_t b) {
    auto [entry, isNew] = middles.try_emplace(std::minmax(a, b), ball.points.size());
    if (isNew) ball.points.push_back((ball.points[a] + ball.points[b]) / 2);
    return entry->second;
  };
  std::vector<std::array<size_t, 3>> finer;
  for (auto [a, b, c] : ball.triangles) {
    size_t ab = middle(a, b), bc = middle(b, c), ca = middle(c, a);
    finer.insert(finer.end(), {
                                  {a, ab, ca},
                                  {b, bc, ab},
                                  {c, ca, bc},
                                  {ab, bc, ca},
                              });
  }
  ball.triangles = std::move(finer);
  for (Vector3& point : ball.points) point = normalized(point);
  return ball;
}

}  // namespace

Color daylight(Vector3 normal) {
  const Vector3 toSun = normalized({0.45f, 0.8f, 0.5f});
  // A surface facing straight down gets sky 0 and no sun, so just .50, .47, .52. One facing
  // straight up exceeds 1 in each channel and is capped.
  float sky = 0.5f + 0.5f * normal.y, sun = std::max(0.f, dot(normal, toSun));
  Color shade = lerp(Color{.50f, .47f, .52f}, Color{.70f, .74f, .82f}, sky);
  return {std::min(1.f, shade.r + sun * .42f), std::min(1.f, shade.g + sun * .37f),
          std::min(1.f, shade.b + sun * .24f), 1};
}

void Builder::face(std::span<const Vector3> corners) {
  // Some faces have two corners in one place.
  Vector3 normal = normalized(cross(corners[2] - corners[0], corners.back() - corners[1]));
  auto& to = mesh(corners.size());
  size_t first = to.vertices.size();
  for (Vector3 corner : corners)
    to.vertices.push_back(vertex(corner, normal, project(corner, normal) * repeats));
  for (size_t i = 2; i < corners.size(); ++i)
    to.triangles.insert(to.triangles.end(),
                        {uint16(first), uint16(first + i - 1), uint16(first + i)});
}

void Builder::sign(Vector3 center, float size) {
  auto& to = mesh(4);
  auto first = uint16(to.vertices.size());
  for (Vector2 corner : {
           Vector2{0, 1},
           {1, 1},
           {1, 0},
           {0, 0},
       }) {
    Vector3 out{corner.x * 2 - 1, 1 - corner.y * 2, 0};
    to.vertices.push_back(vertex(center + out * size, {0, 0, 1}, corner));
  }
  for (int corner : {0, 1, 2, 0, 2, 3}) to.triangles.push_back(uint16(first + corner));
}

void Builder::box(Vector3 low, Vector3 high) {
  // Bits 1, 2 and 4 of a corner's number choose the high x, y and z: corner 5 is high x, low y,
  // high z.
  auto at = [&](int corner) {
    return Vector3{corner & 1 ? high.x : low.x, corner & 2 ? high.y : low.y,
                   corner & 4 ? high.z : low.z};
  };
  for (auto [a, b, c, d] : {
           std::array{4, 5, 7, 6},
           {1, 0, 2, 3},
           {5, 1, 3, 7},
           {0, 4, 6, 2},
           {6, 7, 3, 2},
           {0, 1, 5, 4},
       })
    face(std::array{at(a), at(b), at(c), at(d)});
}

void Builder::lathe(int sides, std::initializer_list<float> rings) {
  // A row has one vertex more than sides: the last stands on the first but carries the picture's
  // other edge.
  size_t count = rings.size() / 2, row = size_t(sides) + 1;
  auto height = [&](size_t ring) { return rings.begin()[ring * 2]; };
  auto radius = [&](size_t ring) { return rings.begin()[ring * 2 + 1]; };
  auto& to = mesh(count * row);
  size_t first = to.vertices.size();
  float widest = 0;
  for (size_t ring = 0; ring < count; ++ring) widest = std::max(widest, radius(ring));
  // A whole number of pictures goes around, so that they meet at the seam: a widest radius of 1
  // with repeats .5 gives 3.14, rounded to 3.
  float around = std::max(1.f, std::round(2 * kPi * widest * repeats));

  for (size_t ring = 0; ring < count; ++ring) {
    size_t below = ring ? ring - 1 : 0, above = std::min(ring + 1, count - 1);
    for (size_t side = 0; side < row; ++side) {
      float part = float(side) / float(sides), angle = part * 2 * kPi;
      Vector3 out{std::sin(angle), 0, std::cos(angle)};
      // Square to the line between the neighbouring rings; an end ring stands in for the neighbour
      // it lacks. A cone from radius 1 to 0 over a height of 1 gets normals halfway between
      // outwards and up.
      Vector3 normal = out * (height(above) - height(below));
      normal.y = radius(below) - radius(above);
      to.vertices.push_back(vertex(out * radius(ring) + Vector3{0, height(ring), 0},
                                   normalized(normal), {part * around, -height(ring) * repeats}));
    }
  }
  for (size_t ring = 0; ring + 1 < count; ++ring)
    for (size_t side = 0; side + 1 < row; ++side) {
      auto a = uint16(first + ring * row + side), b = uint16(a + 1);
      auto c = uint16(a + row), d = uint16(c + 1);
      // At radius 0 a ring's corners coincide, and the triangle with its edge on that ring would
      // have no area.
      if (radius(ring) > 0) to.triangles.insert(to.triangles.end(), {a, b, d});
      if (radius(ring + 1) > 0) to.triangles.insert(to.triangles.end(), {a, d, c});
    }
}

void Builder::blob(Vector3 center, Vector3 radii, float roughness, int seed) {
  static const Ball ball = makeBall();
  std::vector<Corner> corners;
  for (size_t i = 0; i < ball.points.size(); ++i) {
    float size = 1 + (random(int(i), 0, seed) - 0.5f) * roughness;
    corners.push_back({center + ball.points[i] * radii * size, {}});
  }
  for (auto [a, b, c] : ball.triangles) {
    // Left at its length, so that larger triangles weigh more in the smooth normal.
    Vector3 normal = cross(corners[b].at - corners[a].at, corners[c].at - corners[a].at);
    for (size_t corner : {a, b, c}) corners[corner].normal += normal;
  }
  for (auto& corner : corners) corner.normal = normalized(corner.normal);
  for (auto [a, b, c] : ball.triangles) triangle({corners[a], corners[b], corners[c]});
}

void Builder::moving(std::vector<SceneModel::Key> moves, const std::function<void()>& build) {
  auto [at, turn, scale] = Placement::of(place);
  for (auto& key : moves) key.at = turn * (key.at * scale), key.turn = turn * key.turn;
  // While this is set, mesh() returns this one mesh, whatever the stuff and however full. So
  // `stuff` must be set before the call, the callback must stay within 16-bit indexes, and it must
  // not call moving(), which would clear this early.
  _moving = _model.meshes.size();
  _movingScale = scale;
  _model.meshes.push_back({.picture = picture(), .at = at, .moves = std::move(moves)});
  build();
  _moving.reset();
}

size_t Builder::picture() {
  auto [entry, isNew] = _pictures.try_emplace(stuff, _model.pictures.size());
  if (isNew) _model.pictures.push_back(paint(stuff));
  return entry->second;
}

/// One that has room for so many more vertices.
SceneModel::Mesh& Builder::mesh(size_t vertices) {
  if (_moving) return _model.meshes[*_moving];
  constexpr float kSquare = 32;
  // The square comes from the origin of `place`, not from the vertices. floor keeps x = -1 in
  // square -1 instead of 0.
  std::tuple kind{stuff, int(std::floor(place(0, 3) / kSquare)),
                  int(std::floor(place(2, 3) / kSquare))};
  auto [entry, isNew] = _meshes.try_emplace(kind, _model.meshes.size());
  // Indexes have 16 bits. A full mesh stays in the model, and the entry moves on to a fresh one.
  if (!isNew && _model.meshes[entry->second].vertices.size() + vertices > 65535)
    entry->second = _model.meshes.size(), isNew = true;
  if (isNew) _model.meshes.push_back({.picture = picture()});
  return _model.meshes[entry->second];
}

Builder::Vertex Builder::vertex(Vector3 at, Vector3 normal, Vector2 texture) const {
  Color light = isLit ? daylight(normalized(place.direction(normal))) : Color{};
  return {_moving ? at * _movingScale : place.point(at), texture, light * tint};
}

void Builder::triangle(const std::array<Corner, 3>& corners) {
  // The flat normal places the picture, the smooth one takes the light. Corners aren't shared,
  // since neighbouring triangles may lay the picture differently.
  Vector3 normal = normalized(cross(corners[1].at - corners[0].at, corners[2].at - corners[0].at));
  auto& to = mesh(3);
  for (auto& [at, smooth] : corners) {
    to.triangles.push_back(uint16(to.vertices.size()));
    to.vertices.push_back(vertex(at, smooth, project(at, normal) * repeats));
  }
}

Bytes built(const std::function<void(Builder&)>& build) {
  Builder builder;
  build(builder);
  return writeScene(builder.model());
}

}  // namespace morva::sample
