/*
 * Turns the skill that calls a familiar into texts about it. describeFamiliar() looks up the text
 * keys and translates them; the window joins the lines into one text. A skill that is 0 or unknown
 * gives no lines, which callers must expect.
 */
#include "features/familiar/window_familiar_detailed_information.h"

#include "battle/familiar_ai.h"
#include "foundation/localized_text.h"
#include "skills/rules/rule_files.h"
#include "state/master/skill.h"

namespace morva {

std::vector<std::string> describeFamiliar(int32 skill) {
  constexpr size_t kOfFourthSkill = 4;
  std::vector<std::string> lines;
  const auto* keys =
      skill && FindSkillData(skill) ? skillRuleFiles().getFamiliarInfo(skill) : nullptr;
  if (!keys) return lines;
  const bool hasFourSkills = FamiliarData::getMaxActivityLv(skill) > 3;
  // The fifth key, index 4, is skipped up to level 3, and the lines after it move up by one.
  for (size_t i = 0; i < keys->size(); ++i)
    if (i != kOfFourthSkill || hasFourSkills) lines.push_back(getRString((*keys)[i]));
  return lines;
}

void WindowFamiliarDetailedInformation::SetTransmitData(const WindowTransmitData& data) {
  _name(GetSkillName(data.Id));
  std::string all;
  for (const auto& line : describeFamiliar(data.Id)) all += line;
  _details(all);
}

}  // namespace morva
