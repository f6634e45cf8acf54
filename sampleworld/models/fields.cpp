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
  plant(land, area, 1.2f, [&](Vector2 at, int seed) {
    if (noise(at.x / 9, at.y / 9, area.seed) > area.thickness) return;
    bool isHigh = land.height(at) > 6;
    land.put(
        at, random(seed, 4) * 360, .55f,
        [&](Builder& builder) { (isHigh ? addFir : addTree)(builder, seed); }, isHigh ? 1.25f : 1);
  });
}

void scatter(Land& land, const Planting& area) {
  plant(land, area, .8f, [&](Vector2 at, int seed) {
    land.put(at, random(seed, 4) * 360, .5f,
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
  Land land(64, 5);
  land.raise({14, 50}, 12, 3.5f);
  land.level({36, 30}, 11);
  land.level({14, 50}, 4);
  land.pond({50, 46}, 6);
  land.path(
      Points{
          {32, -20},
          {31, 8  },
          {35, 22 },
          {36, 30 },
          {30, 42 },
          {33, 60 },
          {30, 84 }
  },
      2.6f);
  land.path(
      Points{
          {36, 30},
          {48, 33},
          {64, 30},
          {86, 33}
  },
      2.2f);
  land.path(
      Points{
          {31, 42},
          {22, 46},
          {15, 47}
  },
      1.6f);

  land.put({28.5f, 26}, 90, 2.7f, house(1));
  land.put({28, 34.5f}, 70, 2.7f, house(2));
  land.put({43, 25}, -60, 2.7f, house(5));
  land.put({42, 39}, 200, 2.7f, house(9));
  land.put({14, 50}, 60, 2.1f, addWindmill);
  land.put({38.5f, 30.5f}, 20, 1.1f, addWell);
  for (Vector2 at : {
           Vector2{33, 24   },
           {33, 36.5f},
           {45, 30.4f}
  })
    land.put(at, 0, .3f, addLamp);
  land.put({33.2f, 10}, 0, .3f, flag({.95f, .42f, .38f, 1}));
  land.put({28.8f, 10}, 0, .3f, flag({.40f, .62f, .92f, 1}));
  plantTrees(land, {0, 64, 700, 100, .36f});
  plantTrees(land, {-26, 90, 900, 3000, .6f});
  scatter(land, {0, 64, 110, 7000});
  return land.files();
}

FieldFiles makeMeadow() {
  Land land(96, 23);
  land.raise({70, 26}, 16, 4.5f);
  land.raise({24, 70}, 14, 3);
  land.level({68, 70}, 9);
  land.pond({40, 52}, 7);
  land.path(
      Points{
          {46, -24},
          {47, 6  },
          {40, 22 },
          {46, 38 },
          {58, 52 },
          {66, 66 }
  },
      2.4f);
  land.path(
      Points{
          {46,  38},
          {24,  40},
          {4,   46},
          {-24, 44}
  },
      2);

  for (int i = 0; i < 10; ++i) {
    float angle = float(i) * 36, size = i % 3 ? 7 : 5.5f;
    Vector2 at = Vector2{std::sin(radians(angle)), std::cos(radians(angle))} * size;
    if (land.isFree(at += {68, 70}, .5f))
      land.put(at, angle, .8f, [i](Builder& builder) { addRuin(builder, i); });
  }
  land.put({44.6f, 4}, 0, .3f, flag({.96f, .80f, .36f, 1}));
  plantTrees(land, {
                       0, 96, 600, 200, .26f, {68, 70},
                            12
  });
  plantTrees(land, {
                       -26, 122, 700, 4000, .45f, {48, 48},
                            58
  });
  scatter(land, {0, 96, 190, 9000});
  return land.files();
}

std::array<Bytes, 6> makeSelection() {
  const Vector2 middle{24, 34};
  Land land(48, 40);
  land.level(middle, 7);
  land.raise({10, 8}, 14, 5);
  land.level({10, 10}, 4);
  land.pond({34, 14}, 7);
  land.path(
      Points{
          middle, {21, 24 },
           {24, 12 },
           {18, -4 },
           {26, -24}
  },
      2.2f);
  land.put({10, 10}, 30, 2.1f, addWindmill);
  land.put({17.5f, 21}, 40, 2.7f, house(3));
  land.put({30, 24.5f}, -35, 2.7f, house(8));
  land.put({20.2f, 30}, 0, .3f, flag({.95f, .42f, .38f, 1}));
  land.put({28, 30}, 0, .3f, addLamp);
  plantTrees(land, {0, 48, 400, 600, .42f, middle, 11});
  plantTrees(land, {-26, 74, 600, 5000, .7f, middle, 14});
  scatter(land, {4, 44, 60, 8000, 1, middle, 6});
  Vector3 origin{middle.x, land.height(middle), middle.y};
  auto files = land.files(origin);

  Builder sky, clouds, motes, front;
  addSky(sky);
  addClouds(clouds, 17);
  addMotes(motes, 29);
  front.place = Matrix4::translation({3.6f, 0, -1.5f});
  addRock(front, 4);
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
