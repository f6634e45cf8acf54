// The gods whom characters can serve, and what these grant.
#include <cmath>

#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {
namespace {

/// A flame over embers.
bool isFlame(float x, float y) {
  const float width =
      26 * std::sin(std::clamp((y + 44) / 84, 0.f, 1.f) * 3.1f) + 3 * std::sin(y / 6);
  return y > -44 && y < 40 && std::abs(x + 5 * std::sin(y / 14)) < width;
}
/// A compass rose.
bool isRose(float x, float y) {
  const float turn = std::atan2(y, x), away = std::hypot(x, y);
  const float reach = 14 + 32 * std::pow(std::abs(std::cos(2 * turn)), 6.f);
  return away < reach && away > 5;
}

/// In a ring before a glowing ground.
Bytes godPicture(bool (*isSign)(float x, float y), Color sign, Color ground) {
  return painted(128, 128, [&](int column, int row) {
    const float x = float(column) - 63.5f, y = float(row) - 63.5f, away = std::hypot(x, y);
    const float light = std::clamp(1.25f - away / 72, 0.f, 1.f);
    Color color{ground.r * light, ground.g * light, ground.b * light, 1};
    if (isSign(x, y)) color = sign;
    if (away > 54 && away < 58) color = rgb(0xE9D9A6);
    if (away > 62) color.a = 0;
    return color;
  });
}

std::string effect(int id, int god, int level, const char* comment) {
  return fmt::format("({}, {}, {}, '{}')", id, god, level, spoken(comment));
}

Archives gods(const Keys& keys) {
  return {
      {"faith.zip",
       {{"data/FaithBonus.bin",
         scrambled("CREATE TABLE FaithBonus (FaithId INTEGER, Level INTEGER, UpStatus INTEGER);\n"
                   "INSERT INTO FaithBonus VALUES (1, 1, 1);\n"
                   "INSERT INTO FaithBonus VALUES (1, 5, 3);\n"
                   "INSERT INTO FaithBonus VALUES (1, 10, 1);\n"
                   "INSERT INTO FaithBonus VALUES (1, 20, 1);\n"
                   "INSERT INTO FaithBonus VALUES (7, 1, 4);\n"
                   "INSERT INTO FaithBonus VALUES (7, 4, 5);\n"
                   "INSERT INTO FaithBonus VALUES (7, 8, 4);\n",
                   keys.scramble)},
        {"data/FaithSkill.bin",
         scrambled(
             "CREATE TABLE FaithSkill (SkillId INTEGER, FaithId INTEGER, Level INTEGER, "
             "Comment TEXT);\n"
             "INSERT INTO FaithSkill VALUES " +
                 effect(101, 1, 1, "火種：攻撃が少し強くなる~Spark: you strike a little harder") +
                 ", " + effect(102, 1, 15, "業火：発火が長く続く~Blaze: fires burn longer") + ", " +
                 effect(701, 7, 1, "旅心：足が少し速くなる~Wanderlust: you walk a little faster") +
                 ", " +
                 effect(702, 7, 3, "目利き：宝がよく見つかる~Keen eye: you find more treasures") +
                 ";\n",
             keys.scramble)},
        {"image/1.dat", godPicture(isFlame, rgb(0xFFD27A), rgb(0xB23A2A))},
        {"image/7.dat", godPicture(isRose, rgb(0xF4F1E2), rgb(0x2A6FA8))}}}};
}
const auto godArchive = archives<gods>();

}  // namespace
}  // namespace morva::sample
