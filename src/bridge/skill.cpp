/*
 * Shows what the server reports of skills. CheckSkillChangeFlag hands kOrder to tellChanges, and
 * the CADARERECIO flag is paired there with showOverheat, which writes an error line and flashes
 * the stage.
 */
#include "bridge/skill.h"

#include "characters/player.h"
#include "characters/skill_look.h"
#include "foundation/localized_text.h"
#include "presentation/overlay/message_types.h"
#include "skills/rules/book.h"
#include "skills/stage.h"
#include "state/news.h"
#include "state/skill.h"

namespace morva::NativeConnection {
namespace {

/// The server refused magic that has piled up too high.
void showOverheat() {
  constexpr int32 kOverheat = 3002;
  stage().line(MSG_ERROR, getRString("skill_cadarerecio_overheat"));
  stage().flash(2, 64, 10);
  const auto player = Player::Instance();
  const auto skill = SkillManager::getDBSkill(kOverheat);
  // Only the effect needs the player and the skill's data; the line and the flash come without
  // them.
  if (player && skill) stage().skillEffect(effectOnSelf(*skill, *player, player->avatarUUID));
}

constexpr ChangeStep<SKILL_CHANGE_FLAG> kOrder[] = {
    {SKILL_CHANGE_FLAG::CADARERECIO, showOverheat},
    {SKILL_CHANGE_FLAG::HATELOGICAL},
};

}  // namespace

void CheckSkillChangeFlag() { tellChanges(kOrder); }

}  // namespace morva::NativeConnection
