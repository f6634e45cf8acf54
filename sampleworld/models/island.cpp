/*
 * Makes the contents of the island archives: two islands, the things to place on them, and a house
 * with its room. islandArchives gathers it all, and what it does not fill stays an empty archive.
 * Still things are functions that draw into a Builder and are handed to built. Things that move
 * are painted sculptures whose parts are tied to numbered bones, written together with a motion
 * that turns those bones.
 */
#include "sampleworld/models/island.h"

#include "sampleworld/models/land.h"
#include "sampleworld/models/monsters/creature.h"
#include "sampleworld/models/noise.h"
#include "sampleworld/models/pet_house.h"
#include "sampleworld/models/scenery.h"

namespace morva::sample {
namespace {

// The height of the water around an island, in the world's units.
constexpr float kSea = 1.2f;
constexpr Color kTimber{.93f, .78f, .60f, 1}, kCoral{.95f, .55f, .42f, 1};

/// Of a square of so many units; one arrives in its middle.
Entries island(int side, int number, int seed) {
  const Vector2 middle{float(side) / 2, float(side) / 2};
  // The order of the steps matters. put stands a thing on the ground as it is at that moment, so
  // the ground must be finished first, and isFree can only keep trees off a path that is already
  // drawn.
  Land land(side, seed);
  land.level(middle, float(side) / 4);
  land.surround(kSea);
  land.path(std::array{middle - Vector2{7, 0}, middle, middle + Vector2{6, 5}}, 2.4f);
  // Steps of 137.5 degrees, the golden angle, spread the things around the middle without rows. A
  // side of 64 gives 32 tries, and a try without room is dropped. Every third one, starting with
  // the first, is a rock; the rest are trees.
  for (int i = 0; i < side / 2; ++i) {
    const float turn = float(i) * 137.5f, away = float(side) * (.27f + .1f * random(i, seed));
    const Vector2 at = middle + Vector2{std::sin(radians(turn)), std::cos(radians(turn))} * away;
    if (!land.isFree(at, 1.4f)) continue;
    if (i % 3)
      land.put(at, turn, .55f, [i](Builder& builder) { addTree(builder, i); });
    else
      land.put(at, turn, .8f, [i](Builder& builder) { addRock(builder, i); }, .8f);
  }
  auto files = land.files({-.5f, 0, -.5f});  // the game draws islands half a cell aside
  // The number is part of each name, so several islands can share one archive.
  const auto name = [&](const char* what, const char* end) {
    return fmt::format("pack_1/{}_{}{}", what, number, end);
  };
  return {{name("field", "_a.d4d"), std::move(files.ground)},
          {name("field", "_b.d4d"), std::move(files.objects)},
          {name("height", ".bmp"), std::move(files.heights)},
          {name("f_height", ".bmp"), land.waters()}};
}

void bench(Builder& builder) {
  builder.use(Stuff::Planks, .9f, kTimber);
  builder.box({-.9f, .42f, -.3f}, {.9f, .52f, .3f});
  builder.box({-.9f, .7f, -.34f}, {.9f, 1.05f, -.26f});
  builder.use(Stuff::Bark, .8f);
  for (float x : {-.75f, .75f}) {
    builder.box({x - .06f, 0, -.3f}, {x + .06f, .42f, .28f});
    builder.box({x - .05f, .5f, -.36f}, {x + .05f, 1, -.3f});
  }
}

/// How high each of its steps is, in tenths, and the planks over the gap that one can walk under.
constexpr std::array<uint8, 8> kSteps{8, 16, 24, 0, 0, 24, 16, 8},
    kPlanks{0, 0, 0, 30, 30, 0, 0, 0};

void bridge(Builder& builder) {
  for (size_t x = 0; x < kSteps.size(); ++x) {
    // In each cell just one of the two arrays is not zero, so their sum is the height to walk on:
    // 8 gives .8 at the first step, 30 gives 3 on the span. The eight cells reach from x -4 to 4.
    const float left = float(x) - 4, top = float(kSteps[x] + kPlanks[x]) / 10;
    builder.use(Stuff::Wall, .5f, {.96f, .93f, .88f, 1});
    const float from = kSteps[x] ? 0 : 2.2f;  // the span leans on the highest steps
    // The wall ends .08 below the top and the planks start .14 below it, so they overlap by .06
    // and leave no gap.
    builder.box({left, from, -.5f}, {left + 1, top - .08f, .5f});
    builder.use(Stuff::Planks, .8f, x % 2 ? kTimber : Color{1, .88f, .72f, 1});
    builder.box({left + .02f, top - .14f, -.5f}, {left + .98f, top, .5f});
  }
  builder.use(Stuff::Wall, .5f, {.96f, .93f, .88f, 1});
  // It reaches .2 into the steps on either side of the two cells wide gap.
  builder.box({-1.2f, 2.4f, -.45f}, {1.2f, 2.88f, .45f});  // carries the planks
}

void wall(Builder& builder) {
  builder.use(Stuff::Plaster, .5f, {.98f, .93f, .84f, 1});
  builder.box({-1.5f, 0, -.12f}, {1.5f, 3, .12f});
  builder.use(Stuff::Planks, .9f, {.74f, .62f, .52f, 1});
  builder.box({-1.5f, 0, -.16f}, {1.5f, .3f, .16f});
}

/// It stands out on both sides of a wall.
void window(Builder& builder) {
  // The glass lies .02 in front of the frame, since two surfaces in one plane would flicker.
  constexpr float kDeep = .18f, kGlass = kDeep + .02f;
  builder.use(Stuff::Planks, .9f, kCoral);
  builder.box({-.5f, 1, -kDeep}, {.5f, 2.1f, kDeep});
  builder.use(Stuff::Sky, .4f, {1, 1, 1, 1});
  builder.face({-.4f, 1.1f, kGlass}, {.8f, 0, 0}, {0, .9f, 0});
  // Starts at the other side and runs backwards along x, so that this pane faces -z.
  builder.face({.4f, 1.1f, -kGlass}, {-.8f, 0, 0}, {0, .9f, 0});
}

void carpet(Builder& builder) {
  builder.use(Stuff::Cloth, .5f, {.72f, .30f, .30f, 1});
  builder.box({-2, .01f, -1.5f}, {2, .05f, 1.5f});
}

/// It turns on its hinge.
Bytes door() {
  enum { Frame, Leaf };
  constexpr float kThick = .08f, kHigh = 2.6f;
  // The bone of the Leaf lies at x -1, the edge of a leaf that spans -1 to 1, so a turn about y
  // swings it like a hinge. The third ring, of no size, closes the top.
  Sculpture shape({{}, {Frame, {-1, 0, 0}}}, 128);
  shape.addPainted({.rings = {{{0, 0, 0}, 1, kThick, kThick, Leaf},
                              {{0, kHigh, 0}, 1, kThick, kThick, Leaf},
                              {{0, kHigh, 0}, 0, 0, 0, Leaf}},
                    .sides = 4,
                    .isBox = true},
                   {1, 1, 126, 126}, plain(rgb(0x9A6A42)));
  const auto turned = [](int frame, float turn) {
    return FigureMotion::Key{frame, Quaternion::about({0, 1, 0}, turn), {}};
  };
  // The door stays open at the end: frame 7, the last of 8, holds the full turn.
  const FigureMotion opening{
      .bones = 2, .actions = {{.frames = 8, .bones = {{Leaf, {turned(0, 0), turned(7, -100)}}}}}};
  return writeFigureFile(shape, opening);
}

// These are places in the bone lists of musicBox and chest, so those lists must keep this order.
enum { Base, Lid, Dancer };
constexpr Color kBrass = rgb(0xE8B64C);

/// Closed at its top.
Loft box(int bone, float width, float low, float high) {
  return {.rings = {{{0, low, 0}, width, .25f, .25f, bone},
                    {{0, high, 0}, width, .25f, .25f, bone},
                    {{0, high, 0}, 0, 0, 0, bone}},
          .sides = 4,
          .isBox = true};
}
FigureMotion::Key lid(int frame, float turn) {
  return {frame, Quaternion::about({1, 0, 0}, turn), {}};
}

/// Its lid opens and closes, and something turns inside.
Bytes musicBox() {
  constexpr Color kBox = rgb(0xB8483A), kDress = rgb(0xF6EBCB);
  // The lid's bone lies on the upper back edge of the box, .4 high and .25 behind the middle, so
  // the lid tips up there. The dancer's bone stands in the middle.
  Sculpture shape({{}, {Base, {0, .4f, -.25f}}, {Base, {0, .4f, 0}}}, 128);
  // Each part paints its own rectangle of the 128 wide picture. They start at 1 or 64 and are 60
  // wide, so none runs into another.
  shape.addPainted(box(Base, .34f, 0, .4f), {1, 1, 60, 60}, plain(kBox));
  shape.addPainted(box(Lid, .34f, .4f, .5f), {64, 1, 60, 60}, plain(kBrass));
  shape.addPainted(ball({0, .6f, 0}, {.1f, .18f, .1f}, Dancer), {1, 64, 60, 60}, plain(kDress));
  const auto dancer = [](int frame, float turn) {
    return FigureMotion::Key{frame, Quaternion::about({0, 1, 0}, turn), {}};
  };
  // As directions, 0 and 359 degrees are just one degree apart. The keys at 120 and 240 make the
  // dancer go all the way round. The lid is fully open from frame 5 to 25, and shut again at 29.
  const FigureMotion dance{
      .bones = 3,
      .actions = {
          {.frames = 30,
           .bones = {
               {Lid, {lid(0, 0), lid(5, -100), lid(25, -100), lid(29, 0)}},
               {Dancer, {dancer(0, 0), dancer(10, 120), dancer(20, 240), dancer(29, 359)}}}}}};
  return writeFigureFile(shape, dance);
}

/// Its lid opens.
Bytes chest() {
  // The lid's bone again lies on the upper back edge, here .6 high, where box ends and the lid
  // begins.
  Sculpture shape({{}, {Base, {0, .6f, -.25f}}}, 128);
  shape.addPainted(box(Base, .9f, 0, .6f), {1, 1, 60, 60}, plain(rgb(0x8A5A34)));
  shape.addPainted(box(Lid, .9f, .6f, .78f), {64, 1, 60, 60}, plain(kBrass));
  const FigureMotion opening{
      .bones = 2, .actions = {{.frames = 8, .bones = {{Lid, {lid(0, 0), lid(7, -80)}}}}}};
  return writeFigureFile(shape, opening);
}

/// As round as a pig, with a slit for coins.
template <uint32 color>
void moneyBox(Builder& builder) {
  // The colour is a template argument, so each colour makes a function that takes nothing but the
  // Builder, as built is given elsewhere.
  builder.use(Stuff::Plaster, .4f, rgb(color));
  builder.box({-.32f, .12f, -.22f}, {.32f, .62f, .22f});
  builder.box({-.42f, .28f, -.1f}, {-.32f, .46f, .1f});
  for (float x : {-.26f, .14f})
    for (float z : {-.2f, .08f}) builder.box({x, 0, z}, {x + .12f, .12f, z + .12f});
  builder.use(Stuff::Planks, .4f, {.2f, .14f, .1f, 1});
  builder.box({-.12f, .62f, -.02f}, {.12f, .63f, .02f});
}

/// What a thing makes of the ground below it, along x.
Bytes heights(const std::array<uint8, 8>& tenths) {
  // Six bytes come before the heights: four zeros, the number of cells and a 1. Eight cells thus
  // make 14 bytes.
  Bytes file{0, 0, 0, 0, uint8(tenths.size()), 1};
  file.insert(file.end(), tenths.begin(), tenths.end());
  return file;
}

Entries things() {
  return {{"pack_2/obj_1.d4d", built(bench)},
          {"pack_2/obj_2.d4d", built(bridge)},
          {"pack_2/map_2.bin", heights(kSteps)},
          {"pack_2/map_2_0.bin", heights(kPlanks)},
          {"pack_2/obj_3.d4d", woolly().file()},
          {"pack_2/obj_4.d4d", musicBox()},
          {"pack_2/obj_30.d4d", chest()},
          {"pack_2/obj_53.d4d", built(moneyBox<0xF2A7B0>)},
          {"pack_2/obj_54.d4d", built(moneyBox<0xE8B64C>)}};
}

// The house, outside and inside

constexpr int kRoom = 24, kBefore = 8;  // cells, those before its door for the camera alone
// house_40.bin and roomAt both use these, so the door and the cells one can walk on move together.
constexpr int kDoorX = 7, kDoorZ = 2 + kBefore;

/// Its walls without the one that the camera looks through.
void room(Builder& builder) {
  constexpr float kHeight = 3.4f, kSide = 12;
  // This also moves the room behind the cells for the camera: z 2 to 14 below becomes 10 to 22
  // plus the half cell, which matches the inside that roomAt reports.
  builder.place =
      Matrix4::translation({.5f, 0, kBefore + .5f});  // the game puts it half a cell off
  builder.use(Stuff::Plaster, .4f, {.97f, .90f, .80f, 1});
  // Each wall is two faces in one place that run opposite ways, so that it can be seen from either
  // side.
  builder.face({2, 0, 14}, {kSide, 0, 0}, {0, kHeight, 0});
  builder.face({14, 0, 14}, {-kSide, 0, 0}, {0, kHeight, 0});
  for (float x : {2.f, 14.f}) {
    builder.face({x, 0, 2}, {0, 0, kSide}, {0, kHeight, 0});
    builder.face({x, 0, 14}, {0, 0, -kSide}, {0, kHeight, 0});
  }
  builder.use(Stuff::Planks, .9f, {.74f, .62f, .52f, 1});
  builder.box({2, 0, 13.86f}, {14, .3f, 14});
  for (float x : {2.f, 13.86f}) builder.box({x, 0, 2}, {x + .14f, .3f, 14});
  builder.use(Stuff::Cloth, .5f, kCoral);
  // A mat across the doorway, two cells wide from kDoorX on.
  builder.box({float(kDoorX), .02f, 1.6f}, {kDoorX + 2.f, .06f, 2.8f});
}

/// As large as the room, and lying around its own middle.
void floor(Entries& entries) {
  // The boards' middle lies kThin below zero, which puts their upper side at y 0.
  constexpr float kHalf = 6, kThin = .02f;
  Sculpture boards({{}}, 256);
  boards.addPainted({.rings = {{{-kHalf, -kThin, 0}, kHalf, kThin, kThin},
                               {{kHalf, -kThin, 0}, kHalf, kThin, kThin}},
                     .sides = 4,
                     .axis = {1, 0, 0},
                     .front = {0, 1, 0},
                     .frontShare = .9f},
                    {1, 1, 253, 253}, [](const Spot& spot) {
                      // x starts at -6, and fmod of a negative number is negative or zero, which
                      // would make all boards left of the middle a gap. Adding 8 prevents that: x
                      // -6 gives .5, a board, and -5.75 gives 0, a gap.
                      const bool isGap = std::fmod(spot.at.x + 8, .75f) < .04f;
                      return isGap ? rgb(0x8A6A48) : rgb(0xC79A68);
                    });
  // The floor goes out as a bare model and a separate bitmap, not in a figure file. At
  // kFigureUnits its edge at 6 is written as 384.
  entries["pack_3/floor_40.mbac"] = writeMbac(boards.model(), kFigureUnits);
  entries["pack_3/floor_40.bmp"] = writeBitmap(boards.texture());
}

int roomAt(int x, int z) {
  const bool isInside = x >= 2 && x < 14 && z < 14 + kBefore;
  // The test for the camera's cells comes first and covers the full width. So (7, 9) is 1, nowhere
  // to walk; (7, 10) is 255, the floor; and (1, 10) is 0, a wall.
  return z < kDoorZ ? 1 : isInside ? 255 : 0;
}

Entries house() {
  Entries entries{
      {"pack_3/obj_40.d4d", built([](Builder& builder) {
         // Set before addHouse, since the builder's place applies to what is drawn after it.
         builder.place = Matrix4::scaling({.55f, .7f, .6f});
         addHouse(builder, 3);
       })},
      {"pack_3/home_40.d4d", built(room)},
      {"pack_3/house_40.bin",
       {0, 0, 0, 0, 0, 0, 0, kDoorX, 0, 0, 0, kDoorZ, 0, 0, 0, 2, 0, 0, 0, 1, 0xFF}},
      {"pack_3/height_40.bmp", groundOf(kRoom, roomAt)},
      {"pack_3/part_61.d4d", built(wall)},
      {"pack_3/part_63.d4d", door()},
      {"pack_3/part_64.d4d", built(window)},
      {"pack_3/part_66.d4d", built(carpet)},
  };
  floor(entries);
  return entries;
}

}  // namespace

std::map<std::string, Entries> islandArchives() {
  std::map<std::string, Entries> archives;
  // Looking a name up is enough to create its archive, so 32 exist before the first is filled.
  for (int pack = 1; pack <= 33; ++pack)
    if (pack != 20) archives[fmt::format("land/pack_{}.zip", pack)];
  // lands refers to the entry inside archives, so what is merged or added through it lands in the
  // archive itself.
  auto& lands = archives["land/pack_1.zip"] = island(64, 1, 3);
  lands.merge(island(128, 2, 8));
  lands["pack_1/flag.d4d"] = built([](Builder& builder) {
    builder.place = Matrix4::scaling({.35f, .35f, .35f});
    addFlag(builder, kCoral);
  });
  archives["land/pack_2.zip"] = things();
  archives["land/pack_3.zip"] = house();
  archives["land/pack_3.zip"].merge(petHouses());
  constexpr std::string_view kFloor = "51040,8,16 // the small house";
  // Makes this archive too, without any entries.
  archives["land/land_setting.zip"];
  constexpr std::string_view kSettings =
      "ISLAND_SPECIAL_ANIMATION=51003\n"  // the sheep
      "EGG_MAX_ID=70099";
  // Both texts are copied from begin to end, so no closing zero gets into the files.
  archives["land/land_setting2.zip"] = {{"house_floor_pos.dat", {kFloor.begin(), kFloor.end()}},
                                        {"land_setting.txt", {kSettings.begin(), kSettings.end()}}};
  return archives;
}

}  // namespace morva::sample
