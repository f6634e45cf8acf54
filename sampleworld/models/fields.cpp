/*
 * Lays out each place on a Land and packs the resulting files into named archives. The make
 * functions shape the ground first, then add ways and buildings, and plant last, because planting
 * asks the land what is still free. Meadow and village both start from coast() and share build()
 * and grow(), so a change there alters both. placeArchives() runs them all, and passes each field
 * through fieldEntries(), which names its files; the scenes of makeSelection() are numbered by
 * their order instead.
 */
#include "sampleworld/models/fields.h"

#include "engine/draw/image.h"
#include "sampleworld/models/noise.h"
#include "sampleworld/models/scenery.h"

namespace morva::sample {
namespace {

using Points = std::vector<Vector2>;

struct Planting {
  float from, to;  // along x and z
  // How many places are tried, not how many plants come of it: those without room are dropped and
  // not tried again.
  int tries;
  // The first of `tries` seeds in a row. Plantings in one field keep their ranges apart, such as
  // 100 to 1599 and 4000 to 5499 in grow(), so they do not repeat each other's places.
  int seed;
  // Compared with noise in plantTrees(): trees stand only where the noise is not above it, so a
  // higher value gives denser woods. scatter() ignores it.
  float thickness = 1;  // of the woods
  Vector2 clearing;     // where none grow
  float clearingRadius = 0;
};

/// Calls plant(place, seed) wherever there is room.
void plant(const Land& land, const Planting& area, float room, auto plant) {
  for (int seed = area.seed; seed < area.seed + area.tries; ++seed) {
    Vector2 at{std::lerp(area.from, area.to, random(seed, 1)),
               std::lerp(area.from, area.to, random(seed, 2))};
    // With the default radius of 0 the clearing keeps practically nothing out, and only isFree()
    // decides.
    if (length(at - area.clearing) > area.clearingRadius && land.isFree(at, room)) plant(at, seed);
  }
}

void plantTrees(Land& land, const Planting& area) {
  plant(land, area, 1.8f, [&](Vector2 at, int seed) {
    // Dividing by 9 makes the noise change slowly from tree to tree, which gives groves and gaps
    // instead of an even spread. Its seed is the area's, not the tree's, so that all trees of one
    // planting are held against the same pattern.
    if (noise(at.x / 9, at.y / 9, area.seed) > area.thickness) return;
    bool isHigh = land.height(at) > 6;
    land.put(
        at, random(seed, 4) * 360, .55f,
        [&](Builder& builder) { (isHigh ? addFir : addTree)(builder, seed); }, isHigh ? 1.25f : 1);
  });
}

void scatter(Land& land, const Planting& area) {
  plant(land, area, 1, [&](Vector2 at, int seed) {
    const float turn = random(seed, 4) * 360, rock = .6f + .35f * random(seed, 5);
    // Seeds that divide by 3 become rocks, the others bushes: 9000 is a rock, 9001 and 9002 are
    // bushes.
    if (seed % 3)
      land.put(at, turn, .65f, [&](Builder& builder) { addBush(builder, seed); });
    else
      land.put(at, turn, rock, [&](Builder& builder) { addRock(builder, seed); }, rock);
  });
}

Land::Thing house(int seed) {
  // Holds the seed by value, as the Thing is called after house() has returned.
  return [seed](Builder& builder) { addHouse(builder, seed); };
}
Land::Thing flag(Color color) {
  return [color](Builder& builder) { addFlag(builder, color); };
}

}  // namespace

namespace {

constexpr float kSeaLevel = 1.2f;
constexpr Vector2 kArrival{50, 140}, kHouses{56, 48}, kMill{24, 76};

/// Hills above the sea, which meadow and village share.
Land coast() {
  Land land(160, 5);
  land.raise({60, 178}, 90, 6);
  // The raises come before the levels, which flatten what is there by then: the mill gets a hill
  // of radius 18 with an even top of 6 to stand on.
  land.raise(kMill, 18, 5);
  land.raise({128, 100}, 20, 5);
  land.level(kHouses, 17);
  land.level(kMill, 6);
  land.level({112, 132}, 11);
  land.level(kArrival, 5);
  land.level({12.5f, 25.5f}, 4);
  // The sea is a pond whose middle lies outside the field: from z = -26 a radius of 46 brings its
  // shore to z = 20.
  land.pond({86, -26}, 46, kSeaLevel);
  land.pond({103, 63}, 6);
  land.pond({30, 108}, 7);
  return land;
}

void build(Land& land) {
  land.put(kMill, 60, 3.4f, addWindmill);
  land.put({112, 14}, 0, 3.4f, addLighthouse);
  // Spans the pond at {103, 63} from x = 96 to 110. The paths of both fields stop at {96, 63} and
  // go on at {110, 63}, so the three have to be moved together.
  land.bridge({96, 60}, 14, 6);
}

void grow(Land& land) {
  plantTrees(land, {0, 160, 1500, 100, .30f});
  // Woods around the rim: the planting reaches 26 units beyond the field on each side, and the
  // clearing of 92 keeps its middle open for the thinner groves above.
  plantTrees(land, {-26, 186, 1500, 4000, .48f, {80, 70}, 92});
  scatter(land, {0, 160, 330, 9000});
}

}  // namespace

FieldFiles makeMeadow() {
  Land land = coast();
  constexpr float kTalk = 4.5f;  // people stand there, and whoever speaks to them
  for (float x : {33.f, 40.f, 47.f, 54.f, 61.f, 68.f}) land.clear({x, 132}, kTalk);
  // Only the meadow has it. It covers kHouses, about 26 units from its middle, where the village
  // has its ground.
  land.pond({60, 22}, 36, kSeaLevel);  // the bay
  const std::vector<Points> paths{
      {kArrival, {47, 122}, {56, 102}, {46, 80}, {54, 64}, {56, 56}},
      {{49, 70}, {36, 72}, {26, 73}, {14, 52}, {12.5f, 25.5f}},
      {{54, 66}, {78, 62}, {96, 63}},
      {{110, 63}, {132, 60}, {160, 66}, {188, 62}},
      {{52, 110}, {76, 120}, {106, 128}},
      {kArrival, {53, 160}, {48, 188}},
  };
  for (const auto& path : paths) land.path(path, 3);
  build(land);
  land.put({45, 136}, 0, .4f, addLamp);
  land.put({46.5f, 128}, 0, .4f, flag({.95f, .42f, .38f, 1}));
  land.put({55, 126}, 0, .4f, flag({.40f, .62f, .92f, 1}));
  land.deck({54, 42}, {58, 60}, kSeaLevel + .7f);
  land.moor({51, 47}, kSeaLevel, 100, 1);
  for (int i = 0; i < 10; ++i) {
    // A ring of ten, 36 degrees apart. Stones 0, 3, 6 and 9 stand at 7.5 and the others at 9,
    // which makes it uneven; both fit on the ground that coast() levels with a radius of 11.
    float angle = float(i) * 36, size = i % 3 ? 9 : 7.5f;
    Vector2 at = Vector2{std::sin(radians(angle)), std::cos(radians(angle))} * size;
    // The test also moves `at` from the ring's middle to its place in the field, which put() then
    // uses. Stones without room are left out.
    if (land.isFree(at += {112, 132}, .7f))
      land.put(at, angle, 1.1f, [i](Builder& builder) { addRuin(builder, i); });
  }
  grow(land);
  return land.files();
}

FieldFiles makeVillage() {
  Land land = coast();
  const std::vector<Points> paths{
      {kArrival, {47, 122}, {56, 102}, {46, 80}, {54, 64}, kHouses, {66, 34}, {81, 23}},
      {{49, 70}, {36, 72}, {26, 73}},
      {{58, 50}, {78, 58}, {96, 63}},
      {{110, 63}, {132, 60}, {160, 66}, {188, 62}},
      {kArrival, {53, 160}, {48, 188}},
      {kHouses, {46, 48}, {33, 46}, {12.5f, 25.5f}},
  };
  for (const auto& path : paths) land.path(path, 3);
  build(land);
  land.put({43, 40}, 90, 4.4f, house(1));
  land.put({42, 56}, 70, 4.4f, house(2));
  land.put({70, 44}, -60, 4.4f, house(5));
  land.put({66, 62}, 200, 4.4f, house(9));
  land.put({48, 27}, 30, 4.4f, house(4));
  land.put({60.5f, 50}, 20, 1.5f, addWell);
  for (Vector2 at : {Vector2{50, 38}, {51, 61}, {70, 52}, {77, 27}}) land.put(at, 0, .4f, addLamp);
  // The pier starts where the first path ends, at z = 23, and runs out to z = 2. The next deck
  // joins it at x = 84 at the same height, as an arm to the side.
  land.deck({80, 2}, {84, 23}, kSeaLevel + .7f);
  land.deck({84, 2}, {92, 5}, kSeaLevel + .7f);
  land.moor({76, 9}, kSeaLevel, 100, 1);
  land.moor({89, 11}, kSeaLevel, -80, 2);
  land.moor({70, -14}, kSeaLevel, 30, 3);
  grow(land);
  plantTrees(land, {0, 160, 1500, 2000, .55f, {62, 40}, 70});
  return land.files();
}

FieldFiles makeWood() {
  Land land(160, 31);
  // plantTrees() chooses firs above a height of 6, so lowering this changes the kind of trees, not
  // just the ground.
  land.raise({80, 80}, 260, 7);  // firs grow high up
  land.raise({110, 50}, 34, 7);
  land.raise({30, 40}, 24, 5);
  land.level({50, 140}, 6);
  land.level({104, 104}, 10);
  land.pond({104, 104}, 7);
  land.path(
      Points{
          {50, 188},
          {50, 140},
          {62, 120},
          {54, 96},
          {66, 70},
          {58, 40},
          {64, -26},
      },
      3);
  land.path(
      Points{
          {58, 106},
          {78, 108},
          {92, 106},
      },
      2.4f);
  for (Vector2 at : {Vector2{47, 134}, {58, 116}, {58, 92}, {69, 73}, {96, 108}})
    land.put(at, 0, .4f, addLamp);
  // Beside the places where scripts give resin
  for (Vector2 at : {Vector2{60.7f, 98}, {69, 70}, {62.2f, 44}}) land.put(at, 0, .9f, addOldFir);
  land.light({.50f, .60f, .78f, 1});  // under the firs it is always dusk
  // The pond's radius is 7, so a clearing of 14 leaves a strip of 7 units around it without trees.
  plantTrees(land, {0, 160, 1500, 300, .6f, {104, 104}, 14});
  plantTrees(land, {-26, 186, 1500, 5000, .6f, {80, 80}, 92});
  scatter(land, {0, 160, 420, 7000});
  return land.files();
}

namespace {

constexpr int kMazeCells = 10;  // along each side
constexpr float kMazeCell = 9;  // units

/// Which neighbours one can walk to: a way leads from each cell to each other.
struct MazeWays {
  // Indexed by z, then x. right[z][x] opens the side between x and x + 1, down[z][x] the one
  // between z and z + 1, so each side is stored once, with the cell of the lower number.
  std::array<std::array<bool, kMazeCells>, kMazeCells> right{}, down{};

  MazeWays() {
    std::array<std::array<bool, kMazeCells>, kMazeCells> isSeen{};
    visit(0, 0, isSeen);
    for (int i = 0; i < kMazeCells; ++i) {  // and some lead round
      // The last column has no neighbour to its right, hence one less for x, and likewise for z
      // below. A side that is open already may be hit again, so these add at most 20 ways.
      right[size_t(random(i, 11) * kMazeCells)][size_t(random(i, 12) * (kMazeCells - 1))] = true;
      down[size_t(random(i, 13) * (kMazeCells - 1))][size_t(random(i, 14) * kMazeCells)] = true;
    }
  }

 private:
  // Walks on to unseen neighbours and comes back when there are none. As it opens a side only
  // towards an unseen cell, it reaches all cells without making a loop.
  void visit(int x, int z, auto& isSeen) {
    isSeen[size_t(z)][size_t(x)] = true;
    constexpr std::pair<int, int> kWays[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    // A step of 3 goes through the four ways backwards: from 1 it takes 1, 0, 3, 2. Both 1 and 3
    // reach all four, while 2 would miss half of them and could leave cells closed off.
    const int first = int(random(x * 31 + z, 5) * 4), step = random(x + z * 17, 6) < .5f ? 1 : 3;
    for (int i = 0; i < 4; ++i) {
      const auto [dx, dz] = kWays[(first + i * step) % 4];
      const int nextX = x + dx, nextZ = z + dz;
      // The bounds have to be tested first, since isSeen is read with these numbers.
      if (std::min(nextX, nextZ) < 0 || std::max(nextX, nextZ) >= kMazeCells ||
          isSeen[size_t(nextZ)][size_t(nextX)])
        continue;
      auto& way = dx ? right : down;
      // The lower cell keeps the way: going from x = 4 back to x = 3 in row 2 sets right[2][3].
      way[size_t(std::min(z, nextZ))][size_t(std::min(x, nextX))] = true;
      visit(nextX, nextZ, isSeen);
    }
  }
};

}  // namespace

FieldFiles makeMaze() {
  constexpr float kSide = kMazeCells * kMazeCell;
  const Vector2 middle{kSide / 2 + 3, kSide / 2 + 3};
  Land land(int(kSide) + 6, 90);
  land.level(middle, kSide);
  // The maze begins 3 units inside the land: corner(0, 0) is {3, 3} and corner(10, 10) is {93,
  // 93}, on a land of 96.
  const auto corner = [](int x, int z) {
    return Vector2{3 + float(x) * kMazeCell, 3 + float(z) * kMazeCell};
  };
  const MazeWays ways;
  for (int z = 0; z < kMazeCells; ++z)
    for (int x = 0; x < kMazeCells; ++x) {
      const Vector2 center = (corner(x, z) + corner(x + 1, z + 1)) / 2;
      const auto lead = [&](int toX, int toZ) {
        land.path(std::array{center, (corner(toX, toZ) + corner(toX + 1, toZ + 1)) / 2}, 3);
      };
      if (ways.right[size_t(z)][size_t(x)])
        lead(x + 1, z);
      else if (x + 1 < kMazeCells)
        land.wall(corner(x + 1, z), corner(x + 1, z + 1), z * kMazeCells + x);
      if (ways.down[size_t(z)][size_t(x)])
        lead(x, z + 1);
      else if (z + 1 < kMazeCells)
        land.wall(corner(x, z + 1), corner(x + 1, z + 1), 100 + z * kMazeCells + x);
      // 3 units aside from the middle of a cell that reaches 4.5, so the lamp stands in a corner
      // and not on the path.
      if ((x * 3 + z * 5) % 7 == 0) land.put(center + Vector2{3, 3}, 0, .4f, addLamp);
    }
  for (int side : {0, kMazeCells}) {
    land.wall(corner(side, 0), corner(side, kMazeCells), 200 + side);
    land.wall(corner(0, side), corner(kMazeCells, side), 300 + side);
  }
  scatter(land, {0, kSide, 160, 7500});
  land.light({.46f, .48f, .62f, 1});
  return land.files();
}

FieldFiles makeTerrace() {
  const Vector2 middle{34, 34};
  Land land(68, 71);
  land.raise(middle, 40, 5);
  land.level(middle, 13);
  land.pond({34, -14}, 26, 1.2f);
  land.put({34, 20}, 0, 3.4f, addLighthouse);
  land.put({28, 25.5f}, 20, 1.5f, addWell);
  land.put({40, 25.5f}, 0, .4f, addLamp);
  for (float x : {24.f, 44.f})
    land.put({x, 42}, 0, .3f, [](Builder& builder) { addFence(builder, 3.6f); });
  // The trees keep 17 away from the middle, beyond the level ground of 13, but the bushes and
  // rocks below may come as near as 12.
  plantTrees(land, {-26, 94, 700, 200, .45f, middle, 17});
  scatter(land, {0, 68, 90, 6000, 1, middle, 12});
  return land.files();
}

/// A lookout over a valley. The characters stand in its middle, and are looked at from the higher
/// numbers along z.
std::array<Bytes, 6> makeSelection() {
  const Vector2 middle{32, 48};
  Land land(64, 40);
  land.raise(middle, 38, 5);
  land.level(middle, 7);
  land.pond({41, 9}, 8);
  land.path(
      Points{
          {32, 60},
          middle,
          {34, 34},
          {29, 22},
          {27, 8},
          {32, -8},
          {30, -24},
      },
      2.6f);
  land.put({21, -1}, 20, 3.4f, addWindmill, .85f);
  land.put({16, 17}, 50, 4.4f, house(3));
  land.put({7, 8}, 70, 4.4f, house(2));
  land.put({51, 18}, -50, 4.4f, house(5));
  land.put({37.5f, 37}, 0, .4f, addLamp);
  for (float x : {23.5f, 36.5f})
    land.put({x, 41.5f}, 0, .3f, [](Builder& builder) { addFence(builder, 3.6f); });
  plantTrees(land, {0, 64, 400, 600, .36f, {32, 36}, 24});
  plantTrees(land, {-26, 90, 600, 5000, .45f, {32, 30}, 42});
  scatter(land, {4, 60, 60, 8000, 1, middle, 7});
  // Read after raising and levelling, so that it is the final height. Moving the land by it puts
  // the characters' place at 0, 0, 0; the scenes below are built around that point from the start.
  Vector3 origin{middle.x, land.height(middle), middle.y};
  auto files = land.files(origin);

  Builder sky, clouds, motes, front;
  addSky(sky);
  addClouds(clouds, 17);
  addMotes(motes, 29);
  for (float side : {-1.f, 1.f}) {
    front.place = Matrix4::placed({side * 3.9f, 0, -2.5f}, {}, {.6f, .6f, .6f});
    addBush(front, 4);
  }
  // The order counts: placeArchives() numbers the scenes by it, and the fourth and fifth, clouds
  // and motes, are the ones that glow.
  return {std::move(files.ground),    std::move(files.objects),  writeScene(sky.model()),
          writeScene(clouds.model()), writeScene(motes.model()), writeScene(front.model())};
}

namespace {

Bytes mapPicture(const Picture& map) {
  Image image(map.width, map.height);
  for (int y = 0; y < map.height; ++y)
    for (int x = 0; x < map.width; ++x) image.setColor(x, y, map.at(x, y));
  return image.jpeg();
}

constexpr std::string_view kDay =
    "backR=158\nbackG=204\nbackB=242\nFogR=176\nFogG=212\nFogB=238\n"
    "Fog_Near=40\nFog_Far=170\nshowMin=1\nshowMax=220\n";
constexpr std::string_view kDusk =
    "backR=38\nbackG=54\nbackB=78\nFogR=34\nFogG=50\nFogB=70\n"
    "Fog_Near=14\nFog_Far=90\nshowMin=1\nshowMax=120\n";

Entries fieldEntries(FieldFiles field, std::string_view air = kDay) {
  return {
      {"field_0.d4d", std::move(field.ground)},
      {"field_0_obj.d4d", std::move(field.objects)},
      {"field_0_0.bmp", std::move(field.heights)},
      {"mapImg_0.jpg", mapPicture(field.map)},
      {"MORVA_Canvas.dat", Bytes(air.begin(), air.end())},
  };
}

/// A square that scripts raise by so many tenths.
Bytes raisedBlock(uint8 side, uint8 tenths) {
  // Six bytes in front, the last two of them the sides, then one byte for each square:
  // raisedBlock(4, 20) has 22 bytes, and its 16 squares rise by 2 units.
  Bytes file{0, 0, 0, 0, side, side};
  file.resize(file.size() + size_t(side) * side, tenths);
  return file;
}

}  // namespace

std::map<std::string, Entries> placeArchives() {
  std::map<std::string, Entries> archives;
  for (auto make : {makeMeadow, makeVillage}) {
    auto land = make();
    auto& entries = archives[make == makeMeadow ? "normal/field_200.zip" : "normal/field_400.zip"];
    // Has to be taken out before `land` is moved into fieldEntries(), which does not pack the
    // bridge.
    entries["field_0_1.bmp"] = std::move(land.bridge);
    entries["map_1.bin"] = raisedBlock(4, 20);
    entries.merge(fieldEntries(std::move(land)));
  }
  archives["normal/field_300.zip"] = fieldEntries(makeWood(), kDusk);
  auto& maze = archives["normal/field_500.zip"] = fieldEntries(makeMaze());
  maze.erase("MORVA_Canvas.dat");  // it has the air that the game knows for such places
  archives["normal/field_710000.zip"] = fieldEntries(makeTerrace());
  // Counts from 1, so the files are called seleceField1.d4d to seleceField6.d4d.
  for (int number = 1; auto& scene : makeSelection())
    archives["normal/field_s.zip"]["seleceField" + std::to_string(number++) + ".d4d"] = scene;

  const std::pair<const char*, Land::Thing> things[] = {
      {"tree", [](Builder& builder) { addTree(builder, 2); }},
      {"fir", [](Builder& builder) { addFir(builder, 2); }},
      {"rock", [](Builder& builder) { addRock(builder, 2); }},
      {"house", house(1)},
      {"windmill", addWindmill},
      {"flag", flag({.95f, .42f, .38f, 1})},
      {"lamp", addLamp},
      {"well", addWell},
  };
  for (auto& [name, thing] : things)
    archives["object/scenery.zip"][std::string(name) + ".d4d"] = built(thing);
  return archives;
}

}  // namespace morva::sample
