// What characters can learn.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto skillMaster = masterRows(
    "SkillMaster",
    R"(SkillOldID|SkillID|SkillName|BaseMP|AddMp|Element|Range|CoolTime|Wide|Invoke|Weapon|Target|EffectID|EffectType|Sound|Comment
1|1|なぎ払い|5|1|0|2|30|0|1|0|1|1|0|12|剣で大きく払う。@まわりの敵にも当たる。
2|2|いやしの光|8|2|0|6|50|0|5|0|2|101|0|15|味方ひとりを元気にする。
7398|7398|子オオカミを呼ぶ|20|0|0|2|100|0|7|0|1|101|0|15|いっしょに戦う子オオカミを呼ぶ。)");

const auto sealSkill = masterRows("SealSkill", "SkillId|Level");

}  // namespace
}  // namespace morva::sample
