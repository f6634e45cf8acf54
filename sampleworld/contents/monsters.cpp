// Who lives in the wild, and how it fights.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto monster = masterRows(
    "Monster",
    R"(AreaID|MonsterID|Name|Model|Level|MaxHP|Experience|Defence|MDefence|bStr|bAgi|bVit|bInt|bDex|bLuk|Element|Size|MoveSpeed|Saliency
260|1|ころころ茸|1|1|20|5|0|0|1|1|1|1|1|1|0|1|40|0
260|2|草むらねずみ|2|3|45|12|1|0|3|5|2|1|3|2|0|1|60|0
260|3|石ころもどき|3|8|160|60|8|2|8|2|10|1|4|1|3|2|30|0)");

const auto monsterAttack = masterRows(
    "MonsterAttack",
    R"(AreaID|MonsterID|Serial|Probability|Range|Min|Max|Speed|Debuff|Sound|SoundTiming|Effect|EffectTiming|HitSound|Casting
260|1|0|100|2|1|3|100|0|10|300|0|0|11|0
260|2|0|100|2|2|6|80|0|10|300|0|0|11|0
260|3|0|100|2|8|14|140|0|10|300|0|0|11|0)");

}  // namespace
}  // namespace morva::sample
