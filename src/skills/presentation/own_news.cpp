/*
 * Reacts to changes in state instead of reported uses. Two constants register their handlers while
 * the program starts: one takes the list of departed familiars and writes a farewell where
 * farewellOf finds one, the other tells that a familiar has stopped. CheckSkillChangeFlag has to
 * be called instead, and hands its steps to tellChanges, with showOverheat as the action for
 * overheated magic.
 */
#include "skills/presentation/own_news.h"

#include "foundation/localized_text.h"
#include "skills/presentation/messages.h"
#include "skills/presentation/use.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/familiar.h"
#include "state/news.h"
#include "state/skill.h"
#include "world/people.h"

namespace morva {
namespace {

/// Magic that has run too hot strikes whoever wanted it.
void showOverheat() {
  // The line and the flash need neither player nor skill, so they come before the test that guards
  // the thunder.
  stage().line(MSG_ERROR, getRString("skill_cadarerecio_overheat"));
  stage().flash(2, 64, 10);
  const auto& player = people().player;
  auto thunder = Skill::byID(SKILL_THORHAMMER);
  if (!player || !thunder) return;
  SkillExercise exercise{.skillid = thunder->m_skillID, .owneruuid = customer().loginAvatarUuid};
  Use(exercise, *thunder, player).showEffect(player, player, exercise.owneruuid);
}

// ---- Familiars

/// Empty where nothing is said: the player's own death, or an order, needs no line.
std::string farewellOf(const FamiliarUnsummonPacket& gone) {
  constexpr int32 kSummoning[] = {SKILL_SUMMON_SKELETON, SKILL_SUMMON_BONE_KNIGHT,
                                  SKILL_SUMMON_PHANTOM,  SKILL_BABY_WOLF,
                                  SKILL_KNIGHT_COLON,    SKILL_FALFE,
                                  SKILL_DECOY,           SKILL_KETTSEY};
  // Types count from 1 in the order of kSummoning: 4 is SKILL_BABY_WOLF, while 0 or 9 says
  // nothing. A new familiar must take the place that its type number has.
  if (gone.type < 1 || gone.type > int32(std::size(kSummoning))) return "";
  const int32 id = kSummoning[gone.type - 1];
  const auto skill = Skill::byID(id);
  if (!skill) return "";
  if (id == SKILL_DECOY) return getRString("annihilation_log", getRString("scarecrow"));
  // This compares skill ids, not places in the table, so it relies on the ids of the undead lying
  // below SKILL_BABY_WOLF.
  if (id < SKILL_BABY_WOLF) return "";  // the undead go silently
  if (gone.info == FamiliarUnsummonPacket::DAMAGE)
    return getRString("familiar_dead", skill->m_skillName());
  if (gone.info == FamiliarUnsummonPacket::MP_COST)
    return getRString("familiar_unsummon_log", skill->m_skillName());
  return "";
}

void tellDeparted() {
  // The list is emptied before the loop runs, so no departure is told twice.
  for (const auto& gone : std::exchange(customer().part<Familiars>().departed, {}))
    if (const auto line = farewellOf(gone); !line.empty()) stage().line(MSG_ERROR, line);
}
const auto departures = onChange(RECIEVED::DATA_FROM_SERVER_FAMILIAR_UNSUMMON).add(tellDeparted);

/// Behind all that it did before.
void tellStopped() {
  NativeConnection::getServerMessageFromNative();
  stage().line(MSG_BATTLE, getRString("familiar_stop"));
}
const auto stops = onChange(RECIEVED::DATA_FROM_SERVER_FAMILIAR_STOP).add(tellStopped);

}  // namespace

void NativeConnection::CheckSkillChangeFlag() {
  constexpr ChangeStep<SKILL_CHANGE_FLAG> kOrder[] = {
      {SKILL_CHANGE_FLAG::CADARERECIO, showOverheat},
      {SKILL_CHANGE_FLAG::HATELOGICAL},
  };
  tellChanges(kOrder);
}

}  // namespace morva
