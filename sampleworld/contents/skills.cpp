// What characters can learn, and the rules that change it.
#include "sampleworld/contents/skills.h"

#include <sstream>
#include <string_view>

#include "sampleworld/contents/contents.h"
#include "sampleworld/models/byte_writer.h"
#include "sampleworld/models/effects/effects.h"

namespace morva::sample {
namespace {

/// The game treats these in ways of their own. How a skill is used shows in its rules.
struct Known {
  int id;
  const char* name;
  std::string_view rules;
};
constexpr Known kKnown[] = {
#define SKILL(id, name, ...) {id, #name, #__VA_ARGS__},
#include "skills/rules/skill_table.inc"
#undef SKILL
};

/// Those that one meets first have names of their own; the others go by their English ones.
constexpr std::pair<int, const char*> kNames[] = {
    {1001, "炎の槍~Flame lance"},
    {1002, "流星雨~Meteor shower"},
    {2001, "氷の柱~Pillar of ice"},
    {2002, "大吹雪~Blizzard"},
    {3001, "いかずち~Lightning"},
    {3002, "雷神の槌~Thunder hammer"},
    {4001, "地の牙~Fangs of earth"},
    {4002, "大地震~Earthquake"},
    {5001, "小さな癒し~Little heal"},
    {5002, "癒し~Heal"},
    {5003, "いぶき~Breath of life"},
    {5004, "癒しの輪~Healing circle"},
    {5005, "聖なる光~Holy light"},
    {5006, "よみがえり~Resurrection"},
    {6001, "闇の玉~Dark ball"},
    {6002, "吸いとる手~Draining hand"},
    {7006, "信心~Devotion"},
    {7012, "気絶打ち~Stunning blow"},
    {7013, "音速斬り~Sonic slash"},
    {7019, "栄光~Glory"},
    {7025, "姿消し~Vanish"},
    {7043, "反撃~Counter"},
    {7045, "しびれ打ち~Numbing blow"},
    {7058, "守り手~Guardian"},
    {7059, "石の肌~Stone skin"},
    {7068, "ねらい撃ち~Aimed shot"},
    {7070, "影歩き~Shadow walk"},
    {7072, "魔力だめ~Gather magic"},
    {7133, "影分身~Shadow double"},
    {7192, "いのちの歌~Song of life"},
    {7222, "まばゆい癒し~Bright heal"},
    {7278, "さぐり~Search"},
    {7310, "隕石~Meteor"},
    {7313, "氷の花~Ice flower"},
    {7343, "かけぬけ~Dash through"},
    {7366, "斬り~Slash"},
    {7375, "乙女の刃~Maiden's blade"},
    {7389, "とどめ~Final blow"},
    {7398, "子オオカミ~Wolf cub"},
    {7416, "使い魔を帰す~Send home"},
    {9013, "矢の雨~Rain of arrows"},
    {9016, "手当て~First aid"},
};

std::string nameOf(const Known& skill) {
  for (const auto& [id, name] : kNames)
    if (id == skill.id) return name;
  std::string name = skill.name;  // "STAN_BASH"
  for (size_t i = 1; i < name.size(); ++i)
    name[i] = name[i] == '_' ? ' ' : char(std::tolower(name[i]));
  return name;
}

/// How it starts, as the client's records number it.
enum Invoke {
  Physical = 1,
  Magic = 3,
  Support = 5,
  SelfSupport = 7,
  Passive = 8,
  PartySupport = 9
};
Invoke invokeOf(const Known& skill) {
  const auto says = [&](std::string_view words) {
    return skill.rules.find(words) != std::string_view::npos;
  };
  if (says(".motion = ")) return Physical;
  if (skill.id < 5000 || says(".isChant") || skill.id / 1000 == 6) return Magic;
  if (skill.id < 6000 || skill.id == 9016) return Support;
  if (says(".scope")) return PartySupport;
  return says(".cost") ? SelfSupport : Passive;
}

constexpr int kSlash = 7366;  // what newcomers fight with
constexpr const char* kAboutSlash =
    "剣を振りおろす。@ふつうの攻撃より強い。~A cut with all your strength.@Stronger than a plain "
    "blow.";
constexpr int kAid = 9016, kOldAid = 902;  // what scripts call it
constexpr const char* kAboutAid = "味方ひとりを元気にする。~Heals one friend.";

std::string skillRows() {
  std::string rows =
      "SkillOldID|SkillID|SkillName|BaseMP|Element|Range|CoolTime|Invoke|Weapon|Target|EffectID|"
      "EffectType|Sound|Comment";
  for (const auto& skill : kKnown) {
    const int element = skill.id < 7000 ? skill.id / 1000 : 0;
    const auto invoke = invokeOf(skill);
    const int sound = invoke == Physical ? 31 : invoke == Magic ? 82 : element == 5 ? 42 : 36;
    const int range = invoke == Physical ? 2 : 8;
    const int effect = hasSkillFigure(skill.id) ? skill.id : element ? element * 1000 : 7000;
    const char* comment = skill.id == kSlash ? kAboutSlash : skill.id == kAid ? kAboutAid : "";
    rows += fmt::format("\n{}|{}|{}|10|{}|{}|30|{}|0|2|{}|1|{}|{}",
                        skill.id == kAid ? kOldAid : skill.id, skill.id, nameOf(skill), element,
                        range, int(invoke), effect, sound, comment);
  }
  return rows;
}
const std::string known = skillRows();
const auto knownSkills = masterRows("SkillMaster", known.c_str());

const auto firstSkills = masterRows(
    "SkillMaster",
    R"(SkillOldID|SkillID|SkillName|BaseMP|AddMp|Element|Range|CoolTime|Wide|Invoke|Weapon|Target|EffectID|EffectType|Sound|Comment
1|1|なぎ払い~Sweep|5|1|0|2|30|0|1|0|1|1|0|12|剣で大きく払う。@ふつうの攻撃より強い。~A wide sweep with the sword.@Stronger than a plain blow.)");

const auto sealSkill = masterRows("SealSkill", "SkillId|Level");

/// They fire by themselves: one adds a blow, the other bears a deadly one.
const auto itemSkills = masterRows("ItemMaster",
                                   "ItemID|Name|Level|Model\n"
                                   "27004|六つの剣~Six swords|16777216|0\n"
                                   "27046|不屈~Unyielding|0|1");

/// A delay, and a mark behind which only developers read on.
Archives ruleFiles(const Keys& keys) {
  ByteWriter rules;
  for (int32 number : {2,                                     // entries
                       0, 7377, 40, 10, 2, 1, 50, 10004, 10,  // the more dexterity, the later
                       3})
    for (int shift : {24, 16, 8, 0}) rules.put(uint8(number >> shift));  // highest byte first
  return {{"skill.zip",
           {
               {"setting.dat", rules.take()},
               {"suspension.bin", scrambled("7001\n7006", keys.scramble)},
               {"macro.bin", scrambled("7411//", keys.scramble)},
               {"summonInfo.bin", scrambled("7398,summon_info_wolf", keys.scramble)},
           }}};
}
const auto rules = archives<ruleFiles>();
const auto readsRules =
    settingLines(SettingsFile::Game,
                 "isUseFixedPhraseUseSkill=1\nisUseSummonerAI=1\nisUseSkillUpdate202202=1\n"
                 "isUseAcquaintanceOnlySkillEffect=1");

/// What the server says by number: which log, and which text. The world's corrections have these.
Archives messagesByNumber(const Keys&) {
  return {{"bin.zip",
           {{"bin/ServerMessages.dat", bytes("100,7,sample_storm\n27004,10,sample_hexespada\n")}}}};
}
const auto numberedMessages = archives<messagesByNumber>();
const auto texts = newTexts(
    "sample_storm|(PLAYER)が(0)_SHAKE 10,30_PLAYSOUND 36,0|(PLAYER): (0)_SHAKE 10,30_PLAYSOUND "
    "36,0|(PLAYER): (0)_SHAKE 10,30_PLAYSOUND 36,0\n"
    "sample_hexespada|六つの剣が力(0)で舞う|Six swords dance with a force of (0)|"
    "ดาบหกเล่มร่ายรำด้วยพลัง (0)\n"
    "summon_info_wolf|主人の敵に噛みつく。|Bites its master's enemies.|กัดศัตรูของเจ้านาย");

/// What a rule such as ".cost = {30, 30}" comes to at the first level: so much, more each level,
/// and percents of the full MP, which count at least the last number.
int32 amount(std::string_view rules, std::string_view name, int32 full) {
  const auto place = rules.find(name);
  if (place == rules.npos) return 0;
  std::istringstream words{std::string(rules.substr(place + name.size()))};
  std::array<int32, 4> numbers{};
  for (auto& number : numbers) words >> number, words.ignore();
  const auto [base, perLevel, percent, least] = numbers;
  return base + perLevel + std::max(least, full * percent / 100);
}

}  // namespace

int32 mpCost(int32 skill, int32 full) {
  const auto* known = std::ranges::find(kKnown, skill, &Known::id);
  if (known == std::end(kKnown)) return 0;
  const int32 cost = amount(known->rules, ".cost = {", full);
  return cost == 0 ? 0 : std::max(cost, 1) + amount(known->rules, ".more = {", full);
}

}  // namespace morva::sample
