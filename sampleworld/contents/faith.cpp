/*
 * Describes two gods, both for the clients and for the rest of the program. kGifts and kPowers are
 * the one source of both: gods() writes them out as SQL text, scrambled with a key, while
 * giftsOfGods() and powersOfGods() lend out the arrays themselves. A changed row therefore changes
 * both sides together. The pictures beside the tables are computed pixel by pixel from a sign and
 * two colours, and their names carry the gods' numbers, 1 and 7.
 */
#include "sampleworld/contents/faith.h"

#include <cmath>

#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {
namespace {

/// A flame over embers.
bool isFlame(float x, float y) {
  // Half the width: nothing at the tip, about 26 near y = 0, almost nothing at the foot. The
  // second sine ripples the edge, and the one below sways the whole flame.
  const float width =
      26 * std::sin(std::clamp((y + 44) / 84, 0.f, 1.f) * 3.1f) + 3 * std::sin(y / 6);
  return y > -44 && y < 40 && std::abs(x + 5 * std::sin(y / 14)) < width;
}
/// A compass rose.
bool isRose(float x, float y) {
  const float turn = std::atan2(y, x), away = std::hypot(x, y);
  // The cosine is 1 along the axes and 0 on the diagonals, so the points reach 46 and the gaps 14.
  // The sixth power makes the points slim.
  const float reach = 14 + 32 * std::pow(std::abs(std::cos(2 * turn)), 6.f);
  return away < reach && away > 5;
}

/// In a ring before a glowing ground.
Bytes godPicture(bool (*isSign)(float x, float y), Color sign, Color ground) {
  return painted(128, 128, [&](int column, int row) {
    const float x = float(column) - 63.5f, y = float(row) - 63.5f, away = std::hypot(x, y);
    // Full light up to 18 pixels from the middle, half of it at 54.
    const float light = std::clamp(1.25f - away / 72, 0.f, 1.f);
    Color color{ground.r * light, ground.g * light, ground.b * light, 1};
    if (isSign(x, y)) color = sign;
    if (away > 54 && away < 58) color = rgb(0xE9D9A6);
    if (away > 62) color.a = 0;
    return color;
  });
}

// Status and bonus of a row must mean the same strength: 1 goes with bStr, 2 with bAgi, 5 with
// bDex.
constexpr GodsGift kGifts[] = {{kFire, 1, 1, Bonus::bStr},      {kFire, 5, 2, Bonus::bAgi},
                               {kFire, 10, 1, Bonus::bStr},     {kFire, 20, 1, Bonus::bStr},
                               {kDiscovery, 1, 5, Bonus::bDex}, {kDiscovery, 4, 2, Bonus::bAgi},
                               {kDiscovery, 8, 5, Bonus::bDex}};
constexpr GodsPower kPowers[] = {
    {101, kFire, 1, "火種：攻撃が少し強くなる~Spark: you strike a little harder", Bonus::bAtkRate,
     3},
    {102, kFire, 15, "業火：魔法が強くなる~Blaze: your spells are stronger", Bonus::bMatkRate, 5},
    {701, kDiscovery, 1, "旅心：足が少し速くなる~Wanderlust: you walk a little faster",
     Bonus::bMoveSpeed, 10},
    {702, kDiscovery, 3, "目利き：攻撃がよく当たる~Keen eye: you hit more often", Bonus::bHit, 20},
};

Archives gods(const Keys& keys) {
  std::string gifts =
      "CREATE TABLE FaithBonus (FaithId INTEGER, Level INTEGER, UpStatus INTEGER);\n";
  for (const auto& [god, level, status, raises] : kGifts)
    gifts += fmt::format("INSERT INTO FaithBonus VALUES ({}, {}, {});\n", god, level, status);
  std::string powers =
      "CREATE TABLE FaithSkill (SkillId INTEGER, FaithId INTEGER, Level INTEGER, Comment TEXT);\n";
  // The words land between single quotes as they are, so they must not contain one.
  for (const auto& power : kPowers)
    powers += fmt::format("INSERT INTO FaithSkill VALUES ({}, {}, {}, '{}');\n", power.id,
                          power.god, power.level, spoken(power.words));
  return {{"faith.zip",
           {{"data/FaithBonus.bin", scrambled(gifts, keys.scramble)},
            {"data/FaithSkill.bin", scrambled(powers, keys.scramble)},
            {"image/1.dat", godPicture(isFlame, rgb(0xFFD27A), rgb(0xB23A2A))},
            {"image/7.dat", godPicture(isRose, rgb(0xF4F1E2), rgb(0x2A6FA8))}}}};
}
const auto godArchive = archives<gods>();

}  // namespace

std::span<const GodsGift> giftsOfGods() { return kGifts; }
std::span<const GodsPower> powersOfGods() { return kPowers; }

}  // namespace morva::sample
