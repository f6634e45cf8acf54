// Who lives in the wild, and how it fights.
#include <deque>

#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

constexpr std::string_view kMonsters =
    R"(AreaID|MonsterID|Name|Model|Level|MaxHP|Experience|Defence|MDefence|bStr|bAgi|bVit|bInt|bDex|bLuk|Element|Size|MoveSpeed|Saliency
260|1|ころころ茸~Rolling mushroom|1|1|40|2|0|0|1|1|1|1|1|1|0|1|40|0
260|2|草むらねずみ~Field mouse|2|3|90|5|1|0|3|5|2|1|3|2|0|1|60|0
260|3|石ころもどき~False pebble|3|7|400|25|8|2|8|2|10|1|4|1|3|2|30|8
260|4|苔むす巨岩~Mossy colossus|4|60|60000|20000|90|60|30|5|40|10|15|5|3|4|20|544)";

constexpr std::string_view kAttacks =
    R"(AreaID|MonsterID|Serial|Probability|Range|Min|Max|Speed|Debuff|Sound|SoundTiming|Effect|EffectTiming|HitSound|Casting
260|1|0|100|2|1|3|100|0|101|3|101|5|102|0
260|2|0|100|2|2|4|80|0|101|3|101|5|102|0
260|3|0|100|2|12|20|140|0|101|3|101|5|102|0
260|4|0|80|6|70|120|200|0|101|3|101|5|102|0
260|4|1|20|8|120|180|200|0|101|3|101|5|102|128)";

/// The same monsters live in the wood and in the maze.
bool wildRows(const char* table, std::string_view meadow) {
  static std::deque<std::string> all;
  auto& rows = all.emplace_back(meadow);
  constexpr std::string_view kOfMeadow = "\n260|";
  for (const char* area : {"300", "500", "505"})
    for (size_t at = meadow.find(kOfMeadow); at != meadow.npos;
         at = meadow.find(kOfMeadow, at + 1)) {
      const size_t begin = at + kOfMeadow.size();
      const auto row = meadow.substr(begin, meadow.find('\n', begin) - begin);
      rows += fmt::format("\n{}|{}{}", area, kFirstBeyondMeadow + row[0] - '0', row.substr(1));
    }
  return masterRows(table, rows.c_str());
}
const auto monsters = wildRows("Monster", kMonsters), blows = wildRows("MonsterAttack", kAttacks);

// One lives in the maze alone, and guards what burns there
const auto ram = masterRows(
    "Monster",
    R"(AreaID|MonsterID|Name|Model|Level|MaxHP|Experience|Defence|MDefence|Element|Size|MoveSpeed
500|45|火守りの羊~Fire ram|5|10|1000|150|6|4|1|2|50)");
const auto rams = masterRows(
    "MonsterAttack",
    R"(AreaID|MonsterID|Serial|Probability|Range|Min|Max|Speed|Debuff|Sound|SoundTiming|Effect|EffectTiming|HitSound|Casting
500|45|0|100|2|14|24|120|0|101|3|101|5|102|0)");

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
}  // namespace morva::sample
