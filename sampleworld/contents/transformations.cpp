// Into whom a character can turn.
#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {
namespace {

// Provides three shapes, numbered 1 to 3, with their tables, icons, descriptions and models. The
// number ties it all together: table rows, kLooks, kDescriptions and file names must keep the same
// order. Models come from existing creatures with their motions rearranged; icons are painted from
// a Form, a function that says how deep a point lies within an outline. Shape 3 has an icon and a
// description but no model.
const auto transformItemMaster = masterRows(
    "TransformItemMaster", R"(TransformItemID|Rank|InitialMoveSpeed|NextRankTransformItemID
1|1|20|2
2|2|30|0
3|0|0|0)");

// Shape 1 starts at 20 and its rank allows 24; shape 2 starts at 30 and may reach 40.
const auto transformItemRankMaster = masterRows("TransformItemRankMaster", R"(Rank|MaxMoveSpeed
0|0
1|24
2|40)");

/// As a player leads it, it has other motions than a monster: it stands, walks, sets off, stops and
/// appears.
Creature ledMushroom() {
  Creature creature = mushroom();
  // Must come before stand is replaced, as the old standing motion lives on in attack.
  creature.attack = creature.stand;
  creature.stand = {{0, stretched(1)}, {3, stretched(.7f)}, {5, stretched(.84f)}};
  // Starts in the pose in which stand ends, .84, so one can follow the other without a jump.
  creature.death = {
      {0, stretched(.84f)}, {2, stretched(1.2f)}, {4, stretched(.9f)}, {6, stretched(1)}};
  creature.special = {{0, stretched(.5f)},
                      {5, stretched(1.4f, {0, .4f, 0})},
                      {9, stretched(.8f)},
                      {12, stretched(1)}};
  return creature;
}

Creature ledMouse() {
  Creature creature = mouse();
  creature.attack = creature.stand;
  // All three share one motion, which ends in the pose it began with.
  creature.stand = creature.special = creature.death = {{0, {}}, {3, stretched(.8f)}, {6, {}}};
  return creature;
}

/// How far inside a form a point is, from 0 at its rim; the middle is at 0, and 1 its half height.
using Form = float (*)(float x, float y);

// Here y grows downwards. The cap ends at .1 and the stem begins at .05, so they overlap and leave
// no gap; -1 keeps a part out of the max beyond its own band.
float mushroomForm(float x, float y) {
  const float cap = y < .1f ? 1 - x * x / .85f - (y - .1f) * (y - .1f) / .75f : -1;
  return std::max(cap, y >= .05f && y < .85f ? .4f - std::abs(x) : -1);
}
// The absolute x mirrors one ear to both sides.
float mouseForm(float x, float y) {
  const float ear = .36f - std::hypot(std::abs(x) - .55f, y + .5f);
  return std::max(ear, .66f - std::hypot(x, y - .15f));
}
float gemForm(float x, float y) { return .8f - std::abs(x) - std::abs(y) * .8f; }

constexpr struct Look {
  Form form;
  uint32 color;
} kLooks[] = {{mushroomForm, 0xD2453C}, {mouseForm, 0xB99A72}, {gemForm, 0x7FD8E8}};

/// Lighter towards the top, with a dark rim.
Bytes shapeIcon(const Look& look, int size) {
  return painted(size, size, [&](int column, int row) {
    const float half = float(size) / 2;
    const float x = (float(column) + .5f) / half - 1, y = (float(row) + .5f) / half - 1;
    // In pixels from here on, so the edge stays about as soft at either size, while the rim grows
    // with the icon: 64 / 12 is about 5 pixels at 128, and a bit over 1 at 32.
    const float inside = look.form(x, y) * half;
    const Color color =
        rgb(look.color) * (inside < half / 12
                               ? Color{.6f, .55f, .6f}
                               : lerp(Color{1.2f, 1.2f, 1.2f}, Color{.9f, .85f, .9f}, (y + 1) / 2));
    return color.withAlpha(std::clamp(inside, 0.f, 1.f));
  });
}

/// A round of metal.
Bytes gradeIcon(uint32 metal) {
  return painted(64, 64, [=](int column, int row) {
    const float x = float(column) - 31.5f, y = float(row) - 31.5f, inside = 30 - std::hypot(x, y);
    // A darker rim of 5 pixels; inside, x + y is negative at the upper left, which makes that side
    // brighter.
    const float light = inside < 5 ? .7f : 1.1f - (x + y) / 150;
    return (rgb(metal) * Color{light, light, light}).withAlpha(std::clamp(inside, 0.f, 1.f));
  });
}

Entries shapeIcons() {
  Entries all{{"grade_rainbow.png", gradeIcon(0xE08CE0)},
              {"grade_bronze.png", gradeIcon(0xC98248)},
              {"grade_silver.png", gradeIcon(0xC8D2DC)},
              {"grade_gold.png", gradeIcon(0xF2C13C)},
              {"grade_platinum.png", gradeIcon(0xA8E4E0)}};
  for (size_t i = 0; i < std::size(kLooks); ++i) {
    all[fmt::format("transform_icon_{}.png", i + 1)] = shapeIcon(kLooks[i], 128);
    all[fmt::format("transform_shortcuticon_{}.png", i + 1)] = shapeIcon(kLooks[i], 32);
  }
  return all;
}

// Four lines each, the name first.
constexpr const char* kDescriptions[] = {
    "きのこ~Mushroom\n森を跳ねるきのこ。~It hops through the wood.\n"
    "踏まれても平気。~It doesn't mind being stepped on.\n湿った日が好き。~It likes damp days.\n",
    "ねずみ~Mouse\n草むらを走るねずみ。~It runs through the grass.\n"
    "小さいけれど速い。~Small, but fast.\nチーズが好き。~It likes cheese.\n",
    "変身のかけら~Shard of change\n姿のランクを上げる。~Raises a shape's rank.\n"
    "変身には使えない。~You can't turn into it.\nきれい。~Pretty.\n"};

Archives transformModels(const Keys& keys) {
  const auto hidden = [&](const char* text) { return scrambled(text, keys.scramble); };
  Entries settings{{"transform_model_master.bin", hidden("1,1\n2,2\n3,3\n")}};
  for (size_t i = 0; i < std::size(kDescriptions); ++i)
    settings[fmt::format("transform_description_{}.bin", i + 1)] = hidden(kDescriptions[i]);
  return {
      {"transform/transform_icon.zip", shapeIcons()},
      {"transform/transform_setting.zip", settings},
      {"transform/transform_model_1.zip",
       {{"transform_model_1.d4d", ledMushroom().file()},
        {"transform_model_1.bin", hidden("1,1,1,1,0\n2\n3\n4\n0\n20\n0,0,0\n")},
        {"transform_model_2.d4d", ledMouse().file()},
        {"transform_model_2.bin", hidden("2,2,2,1,0\n2\n3\n4\n0\n20\n0,0,0\n")}}},
  };
}
const auto transformArchives = archives<transformModels>();

}  // namespace
}  // namespace morva::sample
