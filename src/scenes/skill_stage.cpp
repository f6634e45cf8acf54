/*
 * Lists one entry for each row of the skill table on the EffectStage. A tap on an entry picks the
 * next user, lets targetOf choose whom the skill goes to, and has the caller's reporter make the
 * packet. That packet is queued like a server's PI_SkillExercise message and read at once.
 */
#include "scenes/skill_stage.h"

#include <algorithm>

#include "engine/object/world.h"
#include "foundation/text.h"
#include "scenes/effect_stage.h"
#include "skills/presentation/messages.h"
#include "skills/types.h"
#include "state/customer.h"
#include "state/master/load.h"
#include "state/message.h"

namespace morva {
namespace {

// SKILL keeps just the id of each row, so the list follows the table's content and order.
constexpr int32 kSkills[] = {
#define SKILL(id, name, ...) id,
#include "skills/rules/skill_table.inc"
#undef SKILL
};

/// On whoever uses them they show little or nothing.
constexpr int32 kForOthers[] = {SKILL_SOULCONNECT, SKILL_HAZE_REVITA, SKILL_BLOOD_WINE,
                                SKILL_FRATERNITY, SKILL_EMOTION_VALENTINE_KISS};

/// Hits go to a monster, most else stays with whoever uses it.
int32 targetOf(int32 skill, int32 user) {
  // This comes first, so that these skills never fall on their user: the player's go to the
  // member, anybody else's to the player.
  if (std::ranges::find(kForOthers, skill) != std::end(kForOthers))
    return user == EffectStage::PLAYER ? EffectStage::MEMBER : EffectStage::PLAYER;
  // Item skills are sent to the mushroom without a look at their data.
  if (skill >= SKILL_ITEM_MIN) return EffectStage::MUSHROOM;
  const auto row = FindSkillData(skill);
  // A skill without a row doesn't count as a hit and stays with its user.
  const bool hits =
      row && (row->Type1 == Skill::TYPE1_PHYSICAL || row->Type1 == Skill::TYPE1_MAGIC);
  return hits ? int32(EffectStage::MUSHROOM) : user;
}

}  // namespace

Task<> showSkills(SkillReporter report) {
  if (!co_await CreateDataBaseAsync()) throw std::runtime_error("there are no master data");
  std::vector<EffectStage::Number> numbers;
  for (auto skill : kSkills)
    numbers.push_back(
        {fmt::format("{} {}", skill, GetSkillName(skill)), [=, turn = 0](EffectStage&) mutable {
           constexpr int32 kUsers[] = {EffectStage::PLAYER, EffectStage::MEMBER,
                                       EffectStage::STRANGER, EffectStage::WOLF};
           // Each entry has a turn of its own, which starts with the player; the fifth tap has
           // turn 4, and 4 % 4 is the player again.
           const int32 user = kUsers[size_t(turn++) % std::size(kUsers)];
           customer().part<ServerMessageManager>().PushBack(
               PI_SkillExercise, report(skill, user, targetOf(skill, user)));
           NativeConnection::getServerMessageFromNative();
         }});
  findAny<EffectStage>()->show(std::move(numbers));
}

}  // namespace morva
