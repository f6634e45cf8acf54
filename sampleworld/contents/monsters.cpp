#include "sampleworld/contents/monsters.h"

#include <array>

#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

/// Who grows strong in the meadow goes on to the wood, and from there into the maze.
constexpr Breed kBreeds[] = {
    // area, kind, name, level, HP, experience, defence, damage
    {260, Kind::Mushroom, "ころころ茸~Rolling mushroom", 1, 40, 1, 0, 1, 3},
    {260, Kind::Mouse, "草むらねずみ~Field mouse", 3, 90, 2, 1, 2, 4},
    {260, Kind::Pebble, "石ころもどき~False pebble", 5, 300, 10, 6, 8, 14},
    {260, Kind::Giant, "苔むす巨岩~Mossy colossus", 15, 12'000, 1'500, 15, 16, 26},
    {300, Kind::Mushroom, "かげ茸~Shade mushroom", 4, 140, 3, 2, 3, 6},
    {300, Kind::Mouse, "森ねずみ~Wood mouse", 4, 130, 5, 2, 3, 6},
    {300, Kind::Pebble, "苔石もどき~False mossy stone", 9, 700, 16, 12, 18, 28},
    {500, Kind::Mouse, "穴ねずみ~Cave mouse", 6, 170, 9, 3, 5, 8},
    {500, Kind::Pebble, "床石もどき~False flagstone", 11, 1000, 24, 16, 24, 34},
    {500, Kind::Ram, "火守りの羊~Fire ram", 8, 360, 80, 6, 5, 8},
    {505, Kind::Mouse, "穴ねずみ~Cave mouse", 12, 700, 18, 10, 14, 20},
    {505, Kind::Pebble, "床石もどき~False flagstone", 15, 1600, 45, 20, 32, 46},
};

/// What is the same wherever they live, by kind: the ends of their rows, and the reach and pace of
/// their blows.
struct Nature {
  const char* looks;
  int32 reach, pace;
};
constexpr Nature kNatures[] = {{"0|1|1|1|1|1|1|0|1|40|0", 2, 100},
                               {"0|3|5|2|1|3|2|0|1|60|0", 2, 80},
                               {"2|8|2|10|1|4|1|3|2|30|8", 2, 140},
                               {"60|30|5|40|10|15|5|3|4|20|544", 6, 200},
                               {"4|0|0|0|0|0|0|1|2|50|0", 2, 120}};

/// Of the monsters themselves, and of their attacks.
std::array<std::string, 2> rowsOfAll() {
  std::string monsters =
      "AreaID|MonsterID|Name|Model|Level|MaxHP|Experience|Defence|MDefence|bStr|bAgi|bVit|bInt|"
      "bDex|"
      "bLuk|Element|Size|MoveSpeed|Saliency";
  std::string attacks =
      "AreaID|MonsterID|Serial|Probability|Range|Min|Max|Speed|Debuff|Sound|SoundTiming|Effect|"
      "EffectTiming|HitSound|Casting\n260|4|1|20|8|120|180|200|0|101|3|101|5|102|128";
  for (const auto& one : kBreeds) {
    const auto& [looks, reach, pace] = kNatures[int32(one.kind) - 1];
    const auto id = fmt::format("\n{}|{}", one.area, one.number());
    monsters += fmt::format("{}|{}|{}|{}|{}|{}|{}|{}", id, one.name, int32(one.kind), one.level,
                            one.maxHp, one.experience, one.defence, looks);
    attacks += fmt::format("{}|0|{}|{}|{}|{}|{}|0|101|3|101|5|102|0", id,
                           one.kind == Kind::Giant ? 80 : 100, reach, one.least, one.most, pace);
  }
  return {monsters, attacks};
}
const auto rows = rowsOfAll();
const auto monsters = masterRows("Monster", rows[0].c_str());
const auto blows = masterRows("MonsterAttack", rows[1].c_str());

/// Which effects their attacks have, and how they mark the ground before they strike.
Archives attackTables(const Keys& keys) {
  return {{"bin.zip",
           {{"bin/mobEff.dat", bytes("101=101\n")},
            {"bin/ExtendAttackData.bin", scrambled("1,260,4,1,5,20,10,1,1,4\n"
                                                   "2,260,4,2,2,20,10,1,6,3,8,0\n"
                                                   "3,260,4,3,2,20,10,1,4,3,8,90,5,0,1\n"
                                                   "4,260,4,4,2,20,10,1,4,2,10,3,0,0,30,1\n",
                                                   keys.scramble)}}}};
}
const auto attacks = archives<attackTables>();
const auto rings = settingLines(SettingsFile::Game, "isUseTargetRingSize=1");

}  // namespace

std::span<const Breed> allBreeds() { return kBreeds; }

}  // namespace morva::sample
