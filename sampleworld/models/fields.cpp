#include "sampleworld/models/fields.h"

#include "engine/draw/image.h"
#include "sampleworld/models/noise.h"
#include "sampleworld/models/scenery.h"

namespace morva::sample {
namespace {

using Points = std::vector<Vector2>;

struct Planting {
  float from, to;  // along x and z
  int tries;
  int seed;
  float thickness = 1;  // of the woods
  Vector2 clearing;     // where none grow
  float clearingRadius = 0;
};

/// Calls plant(place, seed) wherever there is room.
void plant(const Land& land, const Planting& area, float room, auto plant) {
  for (int seed = area.seed; seed < area.seed + area.tries; ++seed) {
    Vector2 at{std::lerp(area.from, area.to, random(seed, 1)),
               std::lerp(area.from, area.to, random(seed, 2))};
    if (length(at - area.clearing) > area.clearingRadius && land.isFree(at, room)) plant(at, seed);
  }
}

void plantTrees(Land& land, const Planting& area) {
  plant(land, area, 1.8f, [&](Vector2 at, int seed) {
    if (noise(at.x / 9, at.y / 9, area.seed) > area.thickness) return;
    bool isHigh = land.height(at) > 6;
    land.put(
        at, random(seed, 4) * 360, .55f,
        [&](Builder& builder) { (isHigh ? addFir : addTree)(builder, seed); }, isHigh ? 1.25f : 1);
  });
}

void scatter(Land& land, const Planting& area) {
  plant(land, area, 1, [&](Vector2 at, int seed) {
    land.put(at, random(seed, 4) * 360, .65f,
             [&](Builder& builder) { (seed % 3 ? addBush : addRock)(builder, seed); });
  });
}

Land::Thing house(int seed) {
  return [seed](Builder& builder) { addHouse(builder, seed); };
}
Land::Thing flag(Color color) {
  return [color](Builder& builder) { addFlag(builder, color); };
}

}  // namespace

FieldFiles makeVillage() {
  Land land(96, 5);
  land.raise({21, 75}, 18, 5);
  land.level({54, 45}, 17);
  land.level({21, 75}, 6);
  land.pond({77, 72}, 9);
  land.path(
      Points{
          {48, -26},
          {46, 12 },
          {52, 33 },
          {54, 45 },
          {45, 63 },
          {50, 90 },
          {46, 124}
  },
      3.6f);
  land.path(
      Points{
          {54,  45},
          {72,  49},
          {96,  45},
          {124, 50}
  },
      3);
  land.path(
      Points{
          {47, 61},
          {34, 69},
          {23, 71}
  },
      2.2f);

  land.put({41, 37}, 90, 4.4f, house(1));
  land.put({41, 53}, 70, 4.4f, house(2));
  land.put({66, 35}, -60, 4.4f, house(5));
  land.put({64, 59}, 200, 4.4f, house(9));
  land.put({21, 75}, 60, 3.4f, addWindmill);
  land.put({58.5f, 47}, 20, 1.5f, addWell);
  for (Vector2 at : {
           Vector2{48, 35},
           {49, 57},
           {68, 45}
  })
    land.put(at, 0, .4f, addLamp);
  land.put({49.5f, 13}, 0, .4f, flag({.95f, .42f, .38f, 1}));
  land.put({42, 13}, 0, .4f, flag({.40f, .62f, .92f, 1}));
  plantTrees(land, {0, 96, 700, 100, .34f});
  plantTrees(land, {
                       -26, 122, 700, 3000, .5f, {48, 48},
                            58
  });
  scatter(land, {0, 96, 130, 7000});
  return land.files();
}

FieldFiles makeMeadow() {
  Land land(96, 23);
  land.raise({70, 26}, 16, 4.5f);
  land.raise({24, 70}, 14, 3);
  land.level({68, 70}, 11);
  land.pond({40, 52}, 7);
  land.path(
      Points{
          {46, -24},
          {47, 6  },
          {40, 22 },
          {46, 38 },
          {58, 52 },
          {66, 64 }
  },
      3);
  land.path(
      Points{
          {46,  38},
          {24,  40},
          {4,   46},
          {-24, 44}
  },
      2.6f);

  for (int i = 0; i < 10; ++i) {
    float angle = float(i) * 36, size = i % 3 ? 9 : 7.5f;
    Vector2 at = Vector2{std::sin(radians(angle)), std::cos(radians(angle))} * size;
    if (land.isFree(at += {68, 70}, .7f))
      land.put(at, angle, 1.1f, [i](Builder& builder) { addRuin(builder, i); });
  }
  land.put({43.5f, 4}, 0, .4f, flag({.96f, .80f, .36f, 1}));
  plantTrees(land, {
                       0, 96, 550, 200, .26f, {68, 70},
                            14
  });
  plantTrees(land, {
                       -26, 122, 700, 4000, .45f, {48, 48},
                            58
  });
  scatter(land, {0, 96, 150, 9000});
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
          {32, 60 },
          middle, {34, 34 },
          {29, 22 },
          {27, 8  },
          {32, -8 },
          {30, -24}
  },
      2.6f);
  land.put({21, -1}, 20, 3.4f, addWindmill, .85f);
  land.put({16, 17}, 50, 4.4f, house(3));
  land.put({7, 8}, 70, 4.4f, house(2));
  land.put({51, 18}, -50, 4.4f, house(5));
  land.put({37.5f, 37}, 0, .4f, addLamp);
  for (float x : {23.5f, 36.5f})
    land.put({x, 41.5f}, 0, .3f, [](Builder& builder) { addFence(builder, 3.6f); });
  plantTrees(land, {
                       0, 64, 400, 600, .36f, {32, 36},
                            24
  });
  plantTrees(land, {
                       -26, 90, 600, 5000, .45f, {32, 30},
                            42
  });
  scatter(land, {4, 60, 60, 8000, 1, middle, 7});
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

Entries fieldEntries(FieldFiles field) {
  constexpr std::string_view kAir =
      "backR=158\nbackG=204\nbackB=242\nFogR=176\nFogG=212\nFogB=238\n"
      "Fog_Near=40\nFog_Far=170\nshowMin=1\nshowMax=220\n";
  return {
      {"field_0.d4d", std::move(field.ground)},
      {"field_0_obj.d4d", std::move(field.objects)},
      {"field_0_0.bmp", std::move(field.heights)},
      {"mapImg_0.jpg", mapPicture(field.map)},
      {"MORVA_Canvas.dat", Bytes(kAir.begin(), kAir.end())}
  };
}

Bytes single(const Land::Thing& thing) {
  Builder builder;
  thing(builder);
  return writeScene(builder.model());
}

}  // namespace

std::map<std::string, Entries> placeArchives() {
  std::map<std::string, Entries> archives;
  archives["normal/field_100.zip"] = fieldEntries(makeVillage());
  archives["normal/field_200.zip"] = fieldEntries(makeMeadow());
  for (int number = 1; auto& scene : makeSelection())
    archives["normal/field_s.zip"]["seleceField" + std::to_string(number++) + ".d4d"] = scene;

  const std::pair<const char*, Land::Thing> things[] = {
      {"tree",     [](Builder& builder) { addTree(builder, 2); }},
      {"fir",      [](Builder& builder) { addFir(builder, 2); } },
      {"rock",     [](Builder& builder) { addRock(builder, 2); }},
      {"house",    house(1)                                     },
      {"windmill", addWindmill                                  },
      {"flag",     flag({.95f, .42f, .38f, 1})                  },
      {"lamp",     addLamp                                      },
      {"well",     addWell                                      },
  };
  for (auto& [name, thing] : things)
    archives["object/scenery.zip"][std::string(name) + ".d4d"] = single(thing);
  return archives;
}

}  // namespace morva::sample
