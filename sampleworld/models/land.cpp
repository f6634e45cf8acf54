/*
 * Shapes a square piece of land and writes it as meshes, pictures and height maps. Raising,
 * levelling, ponds, paths and the surrounding sea change layers of heights and earth, while
 * objects are drawn into one shared builder and mark a shade layer and the blocked cells. files
 * and the map writers read all of that at the end. Objects take the ground's height when they are
 * placed, so the ground has to be shaped before them. Where blocked cells overlap, the later call
 * decides.
 */
#include "sampleworld/models/land.h"

#include "sampleworld/models/byte_writer.h"
#include "sampleworld/models/noise.h"
#include "sampleworld/models/scenery.h"

namespace morva::sample {
namespace {

constexpr float kShore = .3f;  // as much as the ground rises behind a pond within half its width

// Eases from 0 to 1 with no slope at either end, so what is blended with it shows no edge. Values
// outside are clamped, and callers rely on that to get a full middle and an untouched outside. A
// quarter gives about .16.
float soft(float t) {
  t = std::clamp(t, 0.f, 1.f);
  return t * t * (3 - 2 * t);
}

float distanceToLine(Vector2 at, Vector2 a, Vector2 b) {
  Vector2 line = b - a;
  // If a and b are the same point, the 1e-6 avoids a division by zero and the distance is the one
  // to a.
  float part = std::clamp(dot(at - a, line) / std::max(dot(line, line), 1e-6f), 0.f, 1.f);
  return length(at - a - line * part);
}

/// Eight bits a pixel. Color 0 is a wall, and 1 nowhere to walk; the others lie a tenth of a unit
/// apart, 255 the lowest.
Bytes heightFile(int width, int height, const std::function<int(int x, int z)>& number) {
  // The headers take 54 bytes and the palette 256 times 4, so the pixels start at 1078.
  constexpr uint32 kHeaders = 54, kPixelsAt = kHeaders + 256 * 4;
  // Rows of a bitmap are filled up to a multiple of four bytes: a width of 6 takes 8.
  size_t row = size_t(width + 3) / 4 * 4, size = row * size_t(height);
  ByteWriter out;
  out.put('B').put('M').all<uint32>(kPixelsAt + size, 0, kPixelsAt);
  out.all<uint32>(40, width, height).all<uint16>(1, 8).all<uint32>(0, size, 2835, 2835, 256, 0);
  for (int i = 0; i < 256; ++i) out.all<uint8>(i, i, i, 0);
  // A bitmap with a positive height stores its lowest row first, so z runs backwards.
  for (int z = height - 1; z >= 0; --z) {
    for (int x = 0; x < width; ++x) out.put(uint8(number(x, z)));
    out.zeros(row - size_t(width));
  }
  return out.take();
}

// 2.5 gives 231. The clamp keeps high ground off 0 and 1, which have meanings of their own, so
// heights above 25.4 all become 2 and those below .1 become 255.
int numberOf(float height) { return std::clamp(256 - int(std::lround(height * 10)), 2, 255); }

}  // namespace

// Blends the four points around a place. The clamp stops just short of the last point, so that
// left + 1 and top + 1 still exist; places beyond the layer get the value at its edge.
float Land::Layer::at(Vector2 place) const {
  auto axis = [&](float value) {
    return std::clamp((value + kMargin) * perUnit, 0.f, float(side - 1) - 0.001f);
  };
  float x = axis(place.x), y = axis(place.y);
  int left = int(x), top = int(y);
  float right = x - float(left), down = y - float(top);
  return std::lerp(std::lerp((*this)(left, top), (*this)(left + 1, top), right),
                   std::lerp((*this)(left, top + 1), (*this)(left + 1, top + 1), right), down);
}

// Calls change with each value less than radius away from the center, along with its place. The
// square of points is cut to the layer first, so a circle may reach over the edge. The 1 added at
// the far end makes up for int rounding down.
void Land::Layer::around(Vector2 center, float radius, auto change) {
  auto from = [&](float value) {
    return std::clamp(int((value - radius + kMargin) * perUnit), 0, side - 1);
  };
  auto to = [&](float value) {
    return std::clamp(int((value + radius + kMargin) * perUnit) + 1, 0, side - 1);
  };
  for (int y = from(center.y); y <= to(center.y); ++y)
    for (int x = from(center.x); x <= to(center.x); ++x) {
      Vector2 here = place(x, y);
      if (length(here - center) < radius) change((*this)(x, y), here);
    }
}

Land::Land(int size, int seed)
    : _size(size),
      _seed(seed),
      _heights(size + 2 * kMargin, .5f),
      _path(size + 2 * kMargin, kPixels),
      _shade(size + 2 * kMargin, kPixels),
      _blocked(size_t(size) * size_t(size)) {
  for (int z = 0; z < _heights.side; ++z)
    for (int x = 0; x < _heights.side; ++x) {
      auto [fx, fz] = _heights.place(x, z);
      float far = float(size);
      // Is 0 up to 6 units inside the edge and 6 on the edge itself, and grows outwards. The hills
      // thus leave the middle alone and have their full height 20 units beyond the edge.
      float outside = std::max({-fx, -fz, fx - far, fz - far, -6.f}) + 6;
      float rolling = roughness(fx / 22, fz / 22, seed) * 2.2f;
      float hills = soft(outside / 26) * (5 + 9 * noise(fx / 11, fz / 11, seed + 9));
      _heights(x, z) = 2 + rolling + hills;
    }
}

// Adds a dome that is full in its center and nothing at radius. Overlapping ones add up.
void Land::raise(Vector2 center, float radius, float height) {
  _heights.around(center, radius, [&](float& value, Vector2 place) {
    value += height * soft(1 - length(place - center) / radius);
  });
}

void Land::level(Vector2 center, float radius) {
  // Read before the change, as the loop alters the very points that this height comes from.
  float height = _heights.at(center);
  _heights.around(center, radius * 1.6f, [&](float& value, Vector2 place) {
    // Flat within radius, then easing back to the old ground at 1.6 times it; at 1.3 times, half
    // of each.
    value = std::lerp(value, height, soft((1.6f - length(place - center) / radius) / 0.6f));
  });
}

void Land::path(std::span<const Vector2> points, float width) {
  for (size_t i = 1; i < points.size(); ++i) {
    Vector2 a = points[i - 1], b = points[i], middle = (a + b) / 2;
    // The circle around the middle of a piece holds the whole piece with room for its rim. Fewer
    // than two points draw nothing.
    _path.around(middle, length(b - a) / 2 + width * 2, [&](float& value, Vector2 place) {
      float rim = (noise(place.x * 1.3f, place.y * 1.3f, _seed + 3) - 0.5f) * 0.9f;
      // The maximum keeps joints between pieces from standing out. Without the noise in rim, a
      // path 2.4 wide is full up to .95 from its line, half at 1.2 and gone at 1.45.
      value = std::max(value, soft((width / 2 + rim - distanceToLine(place, a, b)) / 0.5f + 0.5f));
    });
  }
}

void Land::pond(Vector2 center, float radius, float level) {
  _heights.around(center, radius * 1.5f, [&](float& value, Vector2 place) {
    float far = length(place - center) / radius;
    // The bed is 1.4 below the water from half the radius inwards and meets the level at the
    // radius. Behind it the bank rises gently; the blend is full up to 1.1 radii and leaves the
    // old ground alone from 1.5.
    value = std::lerp(value, level + (far < 1 ? -1.4f * soft((1 - far) * 2) : kShore * (far - 1)),
                      soft((1.5f - far) * 2.5f));
  });
  // Bare earth around the water. It also makes isFree refuse the pond, as that looks at the path
  // and not at blocked cells.
  _path.around(center, radius * 1.25f, [&](float& value, Vector2 place) {
    value = std::max(value, soft((1.2f - length(place - center) / radius) * 6));
  });
  block(center, radius * 0.95f, PASSED_BY_CAMERA);
  _ponds.push_back({center, radius, level});
}

void Land::surround(float level) {
  constexpr float kDry = .5f;  // above the water; nobody gets wet feet
  // A flat beach ends where one can't go on: on a slope who stands at its edge would float. It is
  // wider than the two units between the points that have a height.
  constexpr float kBeach = kDry + .04f, kSlope = 3, kWide = 3, kDrop = 3;
  const float middle = float(_size) / 2, shore = middle - 8.5f;
  _heights.around({middle, middle}, float(_size) * 2, [&](float& value, Vector2 place) {
    // Negative inside the shore, where soft gives 0 and the land stays as it was. For a size of 64
    // the slope starts 23.5 from the middle, the beach is flat from 26.5 to 29.5, and the sea bed
    // is reached at 32.5.
    const float out = length(place - Vector2{middle, middle}) - shore;
    value = std::lerp(value, level + kBeach, soft(out / kSlope));
    value = std::lerp(value, level - 1.6f, soft((out - kSlope - kWide) / kDrop));
  });
  // Must follow the change of the heights. The beach lies .04 above this limit and stays open to
  // walk on.
  for (int z = 0; z < _size; ++z)
    for (int x = 0; x < _size; ++x)
      if (height({float(x) + .5f, float(z) + .5f}) < level + kDry)
        _blocked[size_t(z * _size + x)] = PASSED_BY_CAMERA;
  // The sea is kept as one more pond, so that it is drawn, tinted and reported as water like the
  // others.
  _ponds.push_back({{middle, middle}, middle + kMargin, level});
}

float Land::height(Vector2 at) const { return _heights.at(at); }

// How much the ground rises over one unit: 1 is a slope of 45 degrees.
float Land::steepness(Vector2 at) const {
  return length(Vector2{height(at + Vector2{.5f, 0}) - height(at - Vector2{.5f, 0}),
                        height(at + Vector2{0, .5f}) - height(at - Vector2{0, .5f})});
}

bool Land::isFree(Vector2 at, float radius) const {
  for (const auto& clearing : _clearings)
    if (length(at - clearing.center) < clearing.radius) return false;
  // Tests a square of points half a unit apart. For a radius of 1.4 they run from -1.4 to 1.1, 36
  // in all.
  for (float x = -radius; x <= radius; x += 0.5f)
    for (float z = -radius; z <= radius; z += 0.5f) {
      Vector2 place = at + Vector2{x, z};
      if (_path.at(place) > 0.2f || _shade.at(place) > 0.25f) return false;
    }
  return true;
}

// scale changes just the size of the thing; shade and blocked cells follow radius, so the two have
// to be chosen together.
void Land::put(Vector2 at, float turn, float radius, const Thing& thing, float scale) {
  _objects.place = Matrix4::placed({at.x, height(at), at.y}, Quaternion::about({0, 1, 0}, turn),
                                   {scale, scale, scale});
  thing(_objects);
  _shade.around(at, radius * 1.9f, [&](float& value, Vector2 place) {
    // Full up to .9 radii and gone at 1.9. isFree reads this shade, which keeps later things at a
    // distance.
    value = std::max(value, soft(1.9f - length(place - at) / radius));
  });
  // Beside a wall the camera looks straight down: that is for what one can't see past. Who walks
  // slips along the straight sides of anything smaller, and has no corner to be caught in.
  constexpr float kBuilding = 3, kFoot = .8f;
  if (radius >= kBuilding) return block(at, radius, WALL);
  const Vector2 reach = Vector2{radius, radius} * kFoot;
  blockBetween(at - reach, at + reach, PASSED_BY_CAMERA);
}

void Land::blockBetween(Vector2 low, Vector2 high, Obstacle obstacle) {
  const auto range = [&](float from, float to) {
    const int first = int(std::lround(from)), end = int(std::lround(to));
    // Edges are rounded to whole units. A thing of radius .55 at 10.3 reaches from 9.86 to 10.74
    // and blocks unit 10. At 10 it reaches from 9.56 to 10.44, both round to 10, and the unit that
    // holds its middle is taken, so that nothing goes unblocked for being small.
    const std::pair units = first < end ? std::pair(first, end)
                                        : std::pair(int(std::floor((from + to) / 2)),
                                                    int(std::floor((from + to) / 2)) + 1);
    // Parts outside the land are cut off; what lies wholly outside leaves an empty range.
    return std::pair(std::clamp(units.first, 0, _size), std::clamp(units.second, 0, _size));
  };
  const auto [left, right] = range(low.x, high.x);
  const auto [top, bottom] = range(low.y, high.y);
  for (int z = top; z < bottom; ++z)
    for (int x = left; x < right; ++x) _blocked[size_t(z * _size + x)] = obstacle;
}

void Land::wall(Vector2 from, Vector2 to, int seed) {
  constexpr float kHalf = .5f;
  // The half unit on each side gives thickness to a line: from (2, 5) to (8, 5) covers (1.5, 4.5)
  // to (8.5, 5.5).
  const Vector2 low{std::min(from.x, to.x) - kHalf, std::min(from.y, to.y) - kHalf},
      high{std::max(from.x, to.x) + kHalf, std::max(from.y, to.y) + kHalf};
  const Vector2 middle = (low + high) / 2, size = high - low;
  _objects.place = Matrix4::translation({low.x, height(middle), low.y});
  addOldWall(_objects, size, seed);
  _shade.around(middle, length(size), [&](float& value, Vector2 place) {
    value = std::max(value, soft(1 - distanceToLine(place, from, to) / 1.4f));
  });
  blockBetween(low, high, PASSED_BY_CAMERA);
}

// Takes the point of each cell nearest to the center, so a cell is blocked as soon as the circle
// reaches into it, unlike blockBetween, which rounds.
void Land::block(Vector2 center, float radius, Obstacle obstacle) {
  for (int z = 0; z < _size; ++z)
    for (int x = 0; x < _size; ++x)
      if (const Vector2 nearest{std::clamp(center.x, float(x), float(x + 1)),
                                std::clamp(center.y, float(z), float(z + 1))};
          length(nearest - center) < radius)
        _blocked[size_t(z * _size + x)] = obstacle;
}

void Land::deck(Vector2 low, Vector2 high, float height) {
  _objects.place = Matrix4::translation({low.x, height, low.y});
  addDeck(_objects, high - low);
  // Noted apart from the ground, as heightBitmap asks for decks first: one can walk on them even
  // where a pond blocks the cells below.
  for (int z = int(low.y); z < int(high.y); ++z)
    for (int x = int(low.x); x < int(high.x); ++x) _decks[{x, z}] = height;
}

// Just draws the boat, at the water's level given by the caller; it blocks no cells and casts no
// shade.
void Land::moor(Vector2 at, float level, float turn, int seed) {
  _objects.place =
      Matrix4::placed({at.x, level, at.y}, Quaternion::about({0, 1, 0}, turn), {1, 1, 1});
  addBoat(_objects, seed);
}

void Land::bridge(Vector2 corner, int length, int width) {
  const Vector2 end = corner + Vector2{float(length), float(width)};
  // Both ends start from the ground in the middle of their edge, so shape the ground before. The
  // arch adds nothing there and 1.8 halfway.
  const float from = height({corner.x, (corner.y + end.y) / 2});
  const float to = height({end.x, (corner.y + end.y) / 2});
  const auto heightAt = [=](float part) {
    return std::lerp(from, to, part) + 1.8f * std::sin(part * kPi);
  };
  _objects.place = Matrix4::translation({corner.x, 0, corner.y});
  addBridge(_objects, length, width, heightAt);
  // A map of its own beside the land's, with one height per cell taken at its middle. The outer
  // rows are 1, so nobody walks through the sides. A second bridge would replace this map.
  _bridge = heightFile(length, width, [&](int x, int z) {
    return z == 0 || z == width - 1 ? 1 : numberOf(heightAt((float(x) + .5f) / float(length)));
  });
}

Picture Land::paintGround() const {
  Picture picture(_path.side - 1, _path.side - 1);
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) {
      Vector2 at = _path.place(x, y);
      float patches = roughness(at.x / 7, at.y / 7, _seed + 20);
      float tufts = noise(at.x * 2.1f, at.y * 2.1f, _seed + 30);
      // The layers go from grass over dry tufts and bare rock on slopes to the path, so a path
      // also covers rock. The shade comes last and darkens them all.
      Color color = lerp(Color{.44f, .64f, .27f, 1}, Color{.70f, .82f, .38f, 1}, soft(patches));
      color = lerp(color, Color{.82f, .86f, .46f, 1}, 0.35f * tufts * patches);
      float bare = soft((steepness(at) - 0.75f) * 2.2f + (tufts - 0.5f) * 0.5f);
      color = lerp(color, Color{.68f, .62f, .52f, 1}, bare);
      float earth = 0.9f + 0.16f * tufts;
      color = lerp(color, Color{.89f * earth, .77f * earth, .55f * earth, 1}, _path(x, y));
      float shade = 1 - 0.42f * _shade(x, y);
      // Blue is darkened slightly less, which makes shadows cooler; the limit is for bright ground
      // without shade.
      picture.at(x, y) = {color.r * shade, color.g * shade, std::min(1.f, color.b * (shade + .03f)),
                          1};
    }
  return picture;
}

SceneModel::Mesh Land::ground() const {
  SceneModel::Mesh mesh{.picture = 0, .detail = 1, .detailRepeats = float(_size + 2 * kMargin) / 5};
  int side = _heights.side;
  for (int z = 0; z < side; ++z)
    for (int x = 0; x < side; ++x) {
      Vector2 at = _heights.place(x, z);
      // Compares the ground one unit to either side, so the 2 is the distance between them. Level
      // ground gives a normal straight up.
      Vector3 normal = normalized({height(at - Vector2{1, 0}) - height(at + Vector2{1, 0}), 2,
                                   height(at - Vector2{0, 1}) - height(at + Vector2{0, 1})});
      float part = 1 / float(side - 1);
      mesh.vertices.push_back(
          {{at.x, _heights(x, z), at.y}, {float(x) * part, float(z) * part}, daylight(normal)});
    }
  for (int z = 0; z + 1 < side; ++z)
    for (int x = 0; x + 1 < side; ++x) {
      // Corners are numbered in 16 bits, so side * side must not exceed 65536. Both triangles run
      // the same way round.
      auto a = uint16(z * side + x), b = uint16(a + 1), c = uint16(a + side), d = uint16(c + 1);
      mesh.triangles.insert(mesh.triangles.end(), {a, c, d, a, d, b});
    }
  return mesh;
}

Bytes Land::heightBitmap() const {
  return heightFile(_size, _size, [&](int x, int z) {
    // The order decides: a deck beats whatever is below it, then come walls, then cells that are
    // blocked or too steep, and just the rest get a height.
    if (auto deck = _decks.find({x, z}); deck != _decks.end()) return numberOf(deck->second);
    const Vector2 at{float(x) + .5f, float(z) + .5f};
    const auto obstacle = _blocked[size_t(z * _size + x)];
    if (obstacle == WALL) return 0;
    return obstacle == PASSED_BY_CAMERA || steepness(at) > 1.3f ? 1 : numberOf(height(at));
  });
}

Bytes Land::waters() const {
  // 255 marks cells whose middle is within a pond and below its level, so ground that rises out of
  // the water stays 0.
  return heightFile(_size, _size, [&](int x, int z) {
    const Vector2 at{float(x) + .5f, float(z) + .5f};
    return std::ranges::any_of(_ponds,
                               [&](const Pond& pond) {
                                 return length(at - pond.center) < pond.radius &&
                                        height(at) < pond.level;
                               })
               ? 255
               : 0;
  });
}

Bytes groundOf(int size, const std::function<int(int x, int z)>& cell) {
  return heightFile(size, size, cell);
}

// How strongly water tints the map: the deepest pond counts, and a sixth of a unit is already
// full. The reach of 1.15 radii is the same as that of the surface drawn in files.
float Land::waterAt(Vector2 at) const {
  float depth = 0;
  for (auto [center, radius, level] : _ponds)
    if (length(at - center) < radius * 1.15f) depth = std::max(depth, level - height(at));
  return std::min(depth * 6, 1.f);
}

FieldFiles Land::files(Vector3 origin) const {
  SceneModel ground;
  ground.pictures = {paintGround(), paint(Stuff::Grass)};
  ground.meshes = {this->ground()};
  // A copy, so the water and the shift below don't stay in the land and files can be called again.
  Builder objects = _objects;
  objects.stuff = Stuff::Water;
  objects.tint = {1, 1, 1, .86f};
  objects.repeats = 0.25f;
  for (auto [center, radius, level] : _ponds) {
    objects.place = Matrix4::translation({center.x, level, center.y});
    float reach = radius * 1.15f;
    // The bank rises by kShore over one radius, so lifting the surface by this much moves the
    // waterline about one unit outwards. For a radius of 3 it is .1.
    const float oneUnitUpTheShore = kShore / radius;
    SceneModel::Key low{}, high{2, {0, oneUnitUpTheShore, 0}, {}}, again{4, {}, {}};
    objects.moving({low, high, again}, [&] {
      objects.face({-reach, 0, reach}, {2 * reach, 0, 0}, {0, 0, -2 * reach});
    });
    // Must come right after the face is drawn, as it changes whichever mesh is last.
    objects.model().meshes.back().blend = SceneModel::Blend::Alpha;
  }
  // The shift and the light apply to the meshes alone; height maps stay in the land's own cells.
  for (SceneModel* model : {&ground, &objects.model()})
    for (auto& mesh : model->meshes) {
      mesh.at -= origin;
      for (auto& vertex : mesh.vertices) vertex.color = vertex.color * _light;
    }
  Picture painted = ground.pictures[0];
  Picture map(_size * kPixels, _size * kPixels);
  for (int y = 0; y < map.height; ++y)
    for (int x = 0; x < map.width; ++x) {
      // The painted ground includes the margin and the map does not, so reading starts kMargin
      // units further in.
      const int left = x + kMargin * kPixels, top = y + kMargin * kPixels;
      map.at(x, y) =
          lerp(painted.at(left, top), {.36f, .62f, .82f, 1}, waterAt(_path.place(left, top)));
    }
  return {writeScene(ground), writeScene(objects.model()), heightBitmap(), _bridge, std::move(map)};
}

}  // namespace morva::sample
