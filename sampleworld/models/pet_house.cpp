/*
 * Builds the outsides and insides of two pet houses and returns them by archive path: huts and one
 * room as scenes, the training room as an animated figure, and a byte map for each room. The Area
 * constants tie these together, since placeOf sets the furniture by the same cells that heights
 * writes out. Moving an area therefore moves both, and each map must list the areas that its room
 * offers.
 */
#include "sampleworld/models/pet_house.h"

#include "sampleworld/models/scenery.h"
#include "sampleworld/models/sculpture.h"

namespace morva::sample {
namespace {

constexpr uint8 kWidth = 12, kDepth = 10;  // of the floor, its walls included
constexpr float kFloor = .3f, kWalls = 2.6f;
constexpr Color kRose{.96f, .66f, .62f, 1}, kMint{.62f, .84f, .74f, 1}, kPine{.93f, .78f, .60f, 1};

/// What pets do there and how they stand, and the cells that it takes.
struct Area {
  int32 type;
  uint8 x, z, width, depth;
};
constexpr Area kBed{8, 2, 2, 2, 2}, kDummy{8449, 8, 3, 1, 1}, kWheel{4609, 8, 6, 1, 1};
/// Where a pet stands that uses it.
constexpr Vector3 placeOf(const Area& area) {
  // The middle of the area plus half a unit: the bed, at cell 2 and 2 wide, gives 2 + 1 + .5 = 3.5
  // in x and z.
  return {float(area.x) + float(area.width) / 2 + .5f, kFloor,
          float(area.z) + float(area.depth) / 2 + .5f};
}

// Writes six header bytes, 120 cells row by row, the number of areas, eight bytes for each area
// and an end mark. With the bed alone that is 6 + 120 + 1 + 8 + 1 = 136 bytes.
Bytes heights(std::initializer_list<Area> areas) {
  constexpr uint8 kWall = 255, kEnd = 255;
  Bytes file{0, 0, 0, 0, kWidth, kDepth};
  for (int z = 0; z < kDepth; ++z)
    for (int x = 0; x < kWidth; ++x)
      file.push_back(x == 0 || z == 0 || x == kWidth - 1 || z == kDepth - 1 ? kWall : 0);
  file.push_back(uint8(areas.size()));
  // The type goes high byte first, 8449 as 33 and 1, and only its lower 16 bits are written.
  for (const auto& [type, x, z, width, depth] : areas)
    file.insert(file.end(), {0, 0, uint8(type >> 8), uint8(type), x, z, width, depth});
  file.push_back(kEnd);
  return file;
}

Bytes hut(int seed, std::optional<Color> flag) {
  Builder builder;
  builder.place = Matrix4::scaling({.36f, .4f, .36f});
  addHouse(builder, seed);
  if (flag) {
    // Assigned, not multiplied on, so the flag doesn't take the scale of the house.
    builder.place = Matrix4::translation({1.1f, 0, .9f}) * Matrix4::scaling({.3f, .3f, .3f});
    addFlag(builder, *flag);
  }
  return writeScene(builder.model());
}

// ---- A room to live in

/// Without the walls that the camera looks through.
Bytes home() {
  Builder builder;
  constexpr float kEast = kWidth - 1, kSouth = kDepth - 1;
  builder.use(Stuff::Planks, .6f, kPine);
  builder.box({1, 0, 1}, {kEast, kFloor, kSouth});
  builder.use(Stuff::Plaster, .4f, kRose);
  builder.box({1, 0, .8f}, {kEast + .2f, kWalls, 1});
  builder.box({kEast, 0, 1}, {kEast + .2f, kWalls, kSouth});
  builder.use(Stuff::Planks, .9f, {.74f, .62f, .52f, 1});
  builder.box({1, kFloor, 1}, {kEast, kFloor + .2f, 1.08f});
  builder.box({kEast - .08f, kFloor, 1}, {kEast, kFloor + .2f, kSouth});
  builder.use(Stuff::Cloth, .5f, kMint);
  builder.box({4.5f, kFloor, 4}, {8.5f, kFloor + .03f, 7});

  const Vector3 bed = placeOf(kBed);
  builder.use(Stuff::Planks, .9f, kPine);
  builder.box({bed.x - 1, kFloor, bed.z - 1.3f}, {bed.x + 1, kFloor + .9f, bed.z - 1.15f});
  builder.use(Stuff::Cloth, .6f, {.98f, .95f, .88f, 1});
  builder.box({bed.x - 1, kFloor, bed.z - 1.15f}, {bed.x + 1, kFloor + .05f, bed.z + 1});
  return writeScene(builder.model());
}

// ---- A room to train in: its dummy is shaken by one action, its wheel turned by the other

enum GymBone { Still, Shaken, Turned };

/// Open at both ends.
Loft beam(Vector3 low, Vector3 high, Vector3 axis = {1, 0, 0}) {
  const Vector3 middle = (low + high) * .5f, half = (high - low) * .5f;
  const auto ring = [&](float end) {
    // Multiplying by axis keeps only the part along it: the floor, from 1 to 11 in x, gets rings
    // at x 1 and 11, each 4 by .15 in half sizes. The choice of width covers only x and z as axes.
    return Loft::Ring{middle + half * axis * end, axis.x > 0 ? half.z : half.x, half.y, half.y};
  };
  return {
      .rings = {ring(-1), ring(1)}, .sides = 4, .isBox = true, .axis = axis, .front = {0, 1, 0}};
}

Bytes gym() {
  // The dummy stands 1.1 away from its pet. The wheel's middle is one radius above the floor, so
  // the rim passes where the pet stands.
  const Vector3 dummy = placeOf(kDummy) - Vector3{0, 0, 1.1f},
                wheel = placeOf(kWheel) + Vector3{0, 1, 0}, bed = placeOf(kBed);
  Sculpture shape({{}, {Still, dummy}, {Still, wheel}});
  const auto boards = [](const Spot& spot) {
    return lit(std::fmod(spot.at.x, .75f) < .06f ? rgb(0x9A7650) : rgb(0xD0A672), spot);
  };
  constexpr float kEast = kWidth - 1, kSouth = kDepth - 1;
  constexpr Vector3 kAlongZ{0, 0, 1};
  shape.addPainted(beam({1, 0, 1}, {kEast, kFloor, kSouth}), {1, 1, 150, 150}, boards);
  // Closes the end of the floor at x 1 that the open beam leaves; the east wall covers the other.
  shape.addPainted(beam({1, 0, 1}, {1.05f, kFloor, kSouth}, kAlongZ), {154, 1, 20, 20},
                   plain(rgb(0xD0A672)));
  shape.addPainted(beam({1, 0, .8f}, {kEast, kWalls, 1}), {176, 1, 20, 20}, plain(kMint));
  // Starts at .8, not 1, to cover the open end of the back wall.
  shape.addPainted(beam({kEast, 0, .8f}, {kEast + .2f, kWalls, kSouth}, kAlongZ), {198, 1, 20, 20},
                   plain(kMint));
  shape.addPainted(beam({bed.x - 1, kFloor, bed.z - 1}, {bed.x + 1, kFloor + .1f, bed.z + 1}),
                   {220, 1, 20, 20}, plain(rgb(0xF6EBCB)));

  const auto post = [&](float low, float high, float radius) {
    // The third ring has the second's height and almost no radius, which closes the top.
    return Loft{.rings = {{dummy + Vector3{0, low, 0}, radius, radius, radius, Shaken},
                          {dummy + Vector3{0, high, 0}, radius, radius, radius, Shaken},
                          {dummy + Vector3{0, high, 0}, .01f, .01f, .01f, Shaken}}};
  };
  shape.addPainted(post(0, 1.5f, .09f), {154, 24, 20, 40}, plain(rgb(0x8A6A48)));
  shape.addPainted(post(.5f, 1.2f, .34f), {176, 24, 20, 40}, plain(rgb(0xE8B64C)));

  constexpr float kRadius = 1, kRim = .35f;
  constexpr int kSpokes = 12;
  for (int i = 0; i < kSpokes; ++i) {
    const float turn = radians(float(i) * 360 / kSpokes);
    const Vector3 at = wheel + Vector3{0, std::cos(turn), std::sin(turn)} * kRadius;
    shape.addPainted({.rings = {{at - Vector3{kRim, 0, 0}, .07f, .07f, .07f, Turned},
                                {at + Vector3{kRim, 0, 0}, .07f, .07f, .07f, Turned}},
                      .sides = 4,
                      .axis = {1, 0, 0}},
                     {198, 24, 20, 40}, plain(rgb(0xB8483A)));
  }

  const auto turned = [](int frame, float degrees) {
    return FigureMotion::Key{frame, Quaternion::about({1, 0, 0}, degrees), {}};
  };
  // The wheel turns 30 degrees a frame and stops at 330, so that frame 0 can follow without a
  // jump; its steps stay under half a turn, where a quaternion's shorter way is still forwards.
  // The dummy rests until frame 4, tips 14 degrees by 6 and is back by 9.
  const FigureMotion motion{
      .bones = 3,
      .actions = {
          {.frames = 10,
           .bones = {{Shaken, {turned(0, 0), turned(4, 0), turned(6, -14), turned(9, 0)}}}},
          {.frames = 12,
           .bones = {{Turned, {turned(0, 0), turned(4, 120), turned(8, 240), turned(11, 330)}}}}}};
  return writeFigureFile(shape, motion);
}

}  // namespace

Entries petHouses() {
  return {{"pack_3/obj_51.d4d", hut(1, {})},
          {"pack_3/obj_52.d4d", hut(5, kRose)},
          {"pack_3/in_51.d4d", home()},
          {"pack_3/in_52.d4d", gym()},
          {"pack_3/height_51.bin", heights({kBed})},
          {"pack_3/height_52.bin", heights({kBed, kDummy, kWheel})}};
}

}  // namespace morva::sample
