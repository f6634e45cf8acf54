/*
 * Keeps what the player has told familiars to do, and the tables that give each choice its number,
 * its name in the file and its text key. familiarAIData reads the file again when another
 * character plays. Rules are held by skill in fixed places, and their parts are positions in the
 * tables. Reading takes complete rules only; setFamiliarAIList writes all of them and puts the old
 * ones back when that fails.
 */
#include "battle/familiar_ai.h"

#include <algorithm>
#include <span>

#include "bridge/chara_id.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "foundation/character_file.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "skills/rules/book.h"
#include "state/avatar.h"
#include "state/customer.h"

namespace morva {
namespace FamiliarData {
namespace {

// The position is the model's number, so the order matters: model 3 is called by skill 7398, has
// its plate at 2.8, follows presets and pauses 4 seconds.
constexpr Kind kKinds[] = {
    {7323, 3.3f},          {7328, 3.8f},          {7330, 3.5f}, {7398, 2.8f, true, 4},
    {7399, 2.3f, true, 2}, {7400, 3.5f, true, 6}, {7411, 3.3f}, {7476, 2.0f, true, 2},
};
// For models outside the table: skill 0 and the defaults of Kind.
constexpr Kind kUnknownKind;

/// A choice as files name it, and the key of what the player reads.
struct Choice {
  const char *name, *key;
};
// The position is the value of CONDITION_TARGET, so both have to keep the same order.
constexpr Choice kConditionTargets[] = {
    {"TARGET_MYSELF", "ai_target_myself"_text}, {"TARGET_PLAYER", "ai_target_summoner"_text},
    {"TARGET_UNIT_1", "ai_target_unit_1"_text}, {"TARGET_UNIT_2", "ai_target_unit_2"_text},
    {"TARGET_UNIT_3", "ai_target_unit_3"_text},
};
// In the order of CONDITION, including the values that the enum doesn't name: HP_UNDER_20 to
// HP_UNDER_80 are 4 to 10.
constexpr Choice kConditions[] = {
    {"CONDITION_NEAR", "ai_condition_near"_text},
    {"CONDITION_FAR", "ai_condition_far"_text},
    {"CONDITION_ALWAYS", "ai_condition_always"_text},
    {"CONDITION_HP_UNDER_10", "ai_condition_hp_under_10"_text},
    {"CONDITION_HP_UNDER_20", "ai_condition_hp_under_20"_text},
    {"CONDITION_HP_UNDER_30", "ai_condition_hp_under_30"_text},
    {"CONDITION_HP_UNDER_40", "ai_condition_hp_under_40"_text},
    {"CONDITION_HP_UNDER_50", "ai_condition_hp_under_50"_text},
    {"CONDITION_HP_UNDER_60", "ai_condition_hp_under_60"_text},
    {"CONDITION_HP_UNDER_70", "ai_condition_hp_under_70"_text},
    {"CONDITION_HP_UNDER_80", "ai_condition_hp_under_80"_text},
    {"CONDITION_HP_UNDER_90", "ai_condition_hp_under_90"_text},
    {"CONDITION_NEAR_FRAIL", "ai_condition_near_frail"_text},
    {"CONDITION_FAR_FRAIL", "ai_condition_far_frail"_text},
    {"CONDITION_NEAR_STRONG", "ai_condition_near_strong"_text},
    {"CONDITION_FAR_STRONG", "ai_condition_far_strong"_text},
    {"CONDITION_MAXIMUM_HP_ENEMY", "ai_condition_maximum_hp_enemy"_text},
    {"CONDITION_MINIMUM_HP_ENEMY", "ai_condition_minimum_hp_enemy"_text},
};
// The enemy comes third, so TARGET_UNIT_1 is 3 here but 2 among the condition targets. A number
// means something only together with its part.
constexpr Choice kActionTargets[] = {
    {"TARGET_MYSELF", "ai_target_myself"_text}, {"TARGET_PLAYER", "ai_target_summoner"_text},
    {"TARGET_ENEMY", "ai_target_enemy"_text},   {"TARGET_UNIT_1", "ai_target_unit_1"_text},
    {"TARGET_UNIT_2", "ai_target_unit_2"_text}, {"TARGET_UNIT_3", "ai_target_unit_3"_text},
};
constexpr Choice kActions[] = {
    {"ACTION_ATTACK", "ai_action_attack"_text},
    {"ACTION_APPROACH", "ai_action_approach"_text},
    {"ACTION_DISENGAGE", "ai_action_disengage"_text},
    {"ACTION_USE_SKILL_1", "ai_action_use_skill_1"_text},
    {"ACTION_USE_SKILL_2", "ai_action_use_skill_2"_text},
    {"ACTION_USE_SKILL_3", "ai_action_use_skill_3"_text},
    {"ACTION_USE_SKILL_4", "ai_action_use_skill_4"_text},
    {"ACTION_WAIT", "ai_action_wait"_text},
};
// In the order of Part, which is used as the index.
constexpr std::span<const Choice> kChoices[] = {kConditionTargets, kConditions, kActionTargets,
                                                kActions};

/// By its name, or by its number.
std::optional<int32> choiceOf(std::span<const Choice> choices, const std::string& word) {
  // The name is tried first. Otherwise "4" stands for the fifth choice, and a number outside the
  // table, or a word that is neither, gives nothing.
  const auto found = std::ranges::find(choices, word, &Choice::name);
  if (found != choices.end()) return int32(found - choices.begin());
  const auto number = parseInt(word);
  return number && *number >= 0 && size_t(*number) < choices.size() ? number : std::nullopt;
}

FamiliarAI attackWhoIsNear() {
  return {getRString("ai_default_name_near_enemy_attack"),
          {IF_MYSELF, CONDITION_NEAR, TARGET_ENEMY, ACTION_ATTACK}};
}

/// As a file can hold it.
std::string inOneField(std::string name) {
  // A comma in the name would make one field too many, and readFile would then skip the line; a
  // line break would cut it in two.
  std::ranges::replace_if(name, [](char c) { return c == ',' || c == '\n' || c == '\r'; }, ' ');
  return name;
}

}  // namespace

const Kind& kindOf(int32 model) {
  return model >= 0 && size_t(model) < std::size(kKinds) ? kKinds[model] : kUnknownKind;
}

bool takesPresets(int32 skill) {
  return std::ranges::any_of(
      kKinds, [=](auto& kind) { return kind.skill == skill && kind.followsPresets; });
}

int32 getMaxActivityLv(int32 skill) {
  constexpr int32 kDecoy = 7411, kCat = 7476;
  if (skill == kDecoy) return 0;
  // Skills 7398 to 7400 open the fourth one from skill level 2 on. 7476 has four at any level, and
  // whatever isn't named here has three.
  const bool grows = skill >= 7398 && skill <= 7400 && SkillManager::getSkillLvByID(skill) >= 2;
  return skill == kCat || grows ? 4 : 3;
}

std::vector<const char*> choicesOf(Part part) {
  std::vector<const char*> keys;
  for (const auto& choice : kChoices[size_t(part)]) keys.push_back(choice.key);
  return keys;
}

bool FamiliarAI::isValidityAI() const {
  return std::ranges::all_of(parts, [](auto& part) { return part.has_value(); });
}

}  // namespace FamiliarData

namespace {

using namespace FamiliarData;

constexpr auto kFile = "FamiliarAI";
Global<FamiliarAIData> theFamiliarAIData;

FileOwner fileOwner() {
  return ConvertCharaID::fileOwner(customer().part<MorvaAvatar>().figure->name,
                                   customer().loginAvatarUuid);
}

}  // namespace

FamiliarAIData& familiarAIData() {
  auto& data = *theFamiliarAIData;
  const int32 player = customer().loginAvatarUuid;
  // The new owner is noted and compared in one step, so the file is read once per change of
  // character, not at each call.
  if (std::exchange(data._player, player) != player) data.readFile();
  return data;
}

FamiliarAIData::Rules& FamiliarAIData::rulesOf(int32 skill) {
  // A skill asked for the first time gets six empty rules with a placeholder name. They are
  // incomplete, so writeFile leaves them out.
  auto [found, isNew] = _rules.try_emplace(skill);
  if (isNew)
    for (auto& rule : found->second) rule.name = getRString("ai_default_name_unregistered");
  return found->second;
}

const FamiliarAIData::Rules& FamiliarAIData::getFamiliarAIList(int32 skill, bool needsOne) {
  auto& rules = rulesOf(skill);
  if (needsOne && std::ranges::none_of(rules, &FamiliarAI::isValidityAI))
    rules[0] = attackWhoIsNear();
  return rules;
}

void FamiliarAIData::setFamiliarAIList(int32 skill, const Rules& rules) {
  // The new rules have to be in place before writing, since writeFile takes everything from
  // _rules.
  const auto before = std::exchange(rulesOf(skill), rules);
  try {
    writeFile();
  } catch (...) {
    _rules[skill] = before;
    // The caller still learns of the failure, after memory is back to what it was.
    throw;
  }
}

// A line is SKILL,PLACE,NAME and the four parts by their names.

void FamiliarAIData::readFile() {
  // Cleared before reading, so that nothing of the former character stays when the new one has no
  // lines.
  _rules.clear();
  auto lines = readMySettingFile(kFile, fileOwner());
  for (size_t i = 1; i < lines.size(); ++i) {  // the first names the character
    const auto words = splitAt(lines[i], ",");
    // Seven fields, no more and no fewer.
    if (words.size() != 3 + size_t(Part::COUNT)) continue;
    const auto skill = parseInt(words[0]), place = parseInt(words[1]);
    FamiliarAI rule{.name = words[2]};
    // "7398,0,Heal,TARGET_PLAYER,CONDITION_HP_UNDER_30,TARGET_PLAYER,ACTION_USE_SKILL_1" gives the
    // parts 1, 5, 1, 3. An unknown word leaves its part empty, and the whole rule is dropped
    // below.
    for (size_t part = 0; part < rule.parts.size(); ++part)
      rule.parts[part] = choiceOf(kChoices[part], words[3 + part]);
    // The place is checked before it is used as an index. Of two lines for the same place, the
    // later one wins.
    if (skill && place && *place >= 0 && size_t(*place) < AI_MAX && rule.isValidityAI())
      rulesOf(*skill)[size_t(*place)] = std::move(rule);
  }
}

void FamiliarAIData::writeFile() const {
  std::vector<std::string> lines;
  for (const auto& [skill, rules] : _rules)
    for (size_t place = 0; place < AI_MAX; ++place) {
      const auto& rule = rules[place];
      // Gaps survive, because each line carries its place: rules at 0 and 4 make two lines and
      // return to 0 and 4.
      if (!rule.isValidityAI()) continue;
      auto& line = lines.emplace_back(fmt::format("{},{},{}", skill, place, inOneField(rule.name)));
      // The parts are known to be set here, but not to lie within their tables: whoever sets rules
      // has to use positions from choicesOf.
      for (size_t part = 0; part < rule.parts.size(); ++part)
        line += std::string(",") + kChoices[part][size_t(*rule.parts[part])].name;
    }
  writeMySettingFile(kFile, lines, fileOwner());
}

}  // namespace morva
