// The recorder's reports, for developers who read Japanese.
#include "presentation/developer/battle_recorder.h"
#include "state/master/item.h"
#include "state/master/skill.h"

namespace morva {
namespace {

using Lines = std::vector<std::string>;

// Closes a monster's report and sets off the sections of the battle's own report.
constexpr const char* kRule = "---------------------------";
// Indexed by the ailment's id, 0 to 4, so the order of the names matters. addName checks the range
// before it reads here.
constexpr const char* kAilmentNames[] = {"毒", "ドレイン", "発火", "エリアレイン", "出血"};
/// Of entries dealt and taken, by their types; others have none.
constexpr const char* kGroups[] = {"", "■通常攻撃ダメージ", "■状態異常ダメージ",
                                   "■オートスキルダメージ", "■スキルダメージ"};

// Empty for an item without data. addName then writes no name line, while the list of used items
// still prints its id, as in "[12:]".
std::string itemName(int32 id) {
  const auto item = GetItemData(id);
  return item ? item->name : "";
}

// Writes the heading lines of one tally, which may be none: a plain NORMAL_DAMAGE entry falls to
// the default and gets no name. Cases that return have written their own line or need none; those
// that break only look up `name` for the common "[id name]" line at the end.
void addName(Lines& lines, const BattleTally& tally, bool isTaken) {
  const bool isSummons =
      tally.type >= SUMMONS_NORMAL_DAMAGE && tally.type <= SUMMONS_SKILL_RECOVERY;
  if (isSummons) lines.push_back("[ 召喚ユニット ]");
  const int32 id = tally.id;
  std::string name;
  switch (tally.type) {
    case STATUS_AILMENT_DAMAGE:
      // Ids 0 to 4 are named from the table. Beyond it, a dealt entry is looked up as a skill, and
      // a taken one stays without a name.
      if (id >= 0 && id < int32(std::size(kAilmentNames)))
        lines.push_back(fmt::format("[{}]", kAilmentNames[id]));
      else if (!isTaken && !(name = GetSkillName(id)).empty())
        lines.push_back(fmt::format("[{}]", name));
      return;
    case AUTO_SKILL_DAMAGE:
      name = itemName(id);
      break;
    case SKILL_DAMAGE:
    case SKILL_RECOVERY:
    case SUMMONS_SKILL_DAMAGE:
    case SUMMONS_SKILL_RECOVERY:
      name = GetSkillName(id);
      break;
    case STATUS_AILMENT_RECOVERY:
      lines.push_back("[その他]");
      return;
    case REFLECTION_DAMAGE:
      lines.push_back("反射ダメージ");
      return;
    case SUMMONS_NORMAL_DAMAGE:
      if (isTaken) lines.push_back(fmt::format("[攻撃種別　{}]", id));
      return;
    default:
      return;
  }
  if (name.empty()) return;
  // Only what summons dealt or healed shows a level; addRecovery passes false for `isTaken`, so
  // their healing counts here too.
  const bool hasLevel = isSummons && !isTaken;
  lines.push_back(hasLevel ? fmt::format("[{} {} スキルレベル {}]", id, name, tally.level)
                           : fmt::format("[{} {}]", id, name));
}

void addHits(Lines& lines, const char* title, const HitCount& hits) {
  // A kind of hit that never happened is left out whole, instead of showing zeros as its most and
  // least.
  if (!hits.count) return;
  lines.push_back(fmt::format("\t┣ [{}]", title));
  lines.push_back(fmt::format("\t┃   ┣\t最大: {}", hits.most));
  lines.push_back(fmt::format("\t┃   ┣\t最小: {}", hits.least));
  lines.push_back(fmt::format("\t┃   ┣\t平均: {}", hits.average()));
  lines.push_back(fmt::format("\t┃   ┗\t回数: {}", hits.count));
  lines.push_back("\t┃");
}

// Normal and critical hits are listed apart and then summed. Misses count as attacks, so the
// closing average is lower than that of the hits alone: three hits of 100 and one miss give 300 /
// 4 = 75.
void addDamage(Lines& lines, const BattleTally& tally, bool isTaken) {
  addName(lines, tally, isTaken);
  addHits(lines, "通常", tally.normal);
  addHits(lines, "クリティカル", tally.critical);
  const int32 attacks = tally.normal.count + tally.critical.count + tally.misses;
  const int64 total = tally.normal.total + tally.critical.total;
  lines.push_back(fmt::format("\t┣ MISS: {}", tally.misses));
  lines.push_back(fmt::format("\t┣ 合計攻撃回数: {}", attacks));
  // With neither hits nor misses there is nothing to divide by, and the line is dropped.
  if (attacks) lines.push_back(fmt::format("\t┣ 平均ダメージ: {}", total / attacks));
  lines.push_back(fmt::format("\t┗ 合計ダメージ: {}", total));
  lines.push_back("");
}

// Recoveries keep their amounts in `normal`; `critical` and `misses` are not read here. The MP
// line comes before the check of the count, so a skill that cost MP but healed nobody still shows
// its cost.
void addRecovery(Lines& lines, const BattleTally& tally) {
  addName(lines, tally, false);
  const auto& healed = tally.normal;
  if (tally.mp) lines.push_back(fmt::format("\t┃   ┣\t消費MP: {}", tally.mp));
  if (healed.count) {
    if (healed.most > 0) lines.push_back(fmt::format("\t┃   ┣\t最大: {}", healed.most));
    lines.push_back(fmt::format("\t┃   ┣\t最小: {}", healed.least));
    lines.push_back(fmt::format("\t┃   ┣\t平均: {}", healed.average()));
  }
  lines.push_back(fmt::format("\t┃   ┗\t回数: {}", healed.count));
  lines.push_back(fmt::format("\t┗ 合計回復量: {}", healed.total));
  lines.push_back("");
}

}  // namespace

void BattleRecorder::report(int32 uuid, const Enemy& enemy) const {
  // Whole seconds, cut off rather than rounded: 12900 ms reads as 12.
  Lines lines{fmt::format("---- {} {} ----", uuid, enemy.name),
              fmt::format("戦闘時間: {}秒", (enemy.end - enemy.start) / 1000)};
  int32 group = 0;  // of the last entry, dealt or taken
  const auto add = [&](const char* title, const std::vector<BattleTally>& tallies, bool isTaken) {
    lines.push_back(title);
    if (tallies.empty()) lines.push_back("なし");
    for (auto& tally : tallies) {
      // A heading is written where the type changes, so entries of one type must stand together to
      // share one. Types beyond the table, such as 9, get no heading but still become `group`: a 4
      // after a 9 is headed again.
      if (tally.type != group && tally.type > 0 && tally.type < int32(std::size(kGroups)))
        lines.insert(lines.end(), {"", kGroups[tally.type]});
      group = tally.type;
      addDamage(lines, tally, isTaken);
    }
  };
  add("与えたダメージ", enemy.dealt, false);
  add("受けたダメージ", enemy.taken, true);
  lines.push_back(kRule);
  publish(std::move(lines));
}

void BattleRecorder::reportBattle() const {
  Lines lines{"---------総合情報-----------",
              fmt::format("戦闘時間: {}秒", (_end - _start) / 1000)};
  if (!_ailments.empty()) lines.push_back("状態異常ダメージ等");
  // Passed as taken, so an id outside the ailment table is not looked up as a skill.
  for (auto& tally : _ailments) addDamage(lines, tally, true);
  lines.push_back(fmt::format("与えた総ダメージ: {}", _dealt));
  lines.push_back(fmt::format("受けた総ダメージ: {}", _taken));
  if (!_recoveries.empty()) {
    lines.insert(lines.end(), {kRule, "回復情報"});
    for (auto& tally : _recoveries) addRecovery(lines, tally);
    lines.push_back(kRule);
  }
  if (!_items.empty()) {
    lines.insert(lines.end(), {kRule, "使用アイテム情報"});
    for (auto& [item, uses] : _items) {
      lines.push_back(fmt::format("[{}:{}]", item, itemName(item)));
      lines.push_back(fmt::format("使用個数：{}個", uses));
    }
    lines.push_back(kRule);
  }
  lines.push_back(fmt::format("消費MP:{}", _mp));
  lines.push_back(fmt::format("最小体力: {}", _leastHp));
  lines.push_back(fmt::format("死亡回数: {}", _deaths));
  lines.insert(lines.end(), {kRule, ""});
  publish(std::move(lines));
}

}  // namespace morva
