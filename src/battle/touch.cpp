#include "battle/touch.h"

#include "battle/monster_manager.h"
#include "battle/targeting.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/localized_text.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

bool isChosen(Target::Type kind, int32 uuid) {
  return target().isShown && target().type == kind && target().id == uuid;
}

/// The second tap on somebody is for the skill that is selected; without one it lets go, and
/// whoever wanted to fight reads how. Islands know no skills.
void useSelected(bool isEnemy) {
  using namespace NativeConnection;
  if (islandScene() != ISLAND_SCENE_GAME) return;
  const auto selected = selectedShortcut()();
  const bool isSkill = selected && selected->isSkill();
  auto player = Player::Instance();
  if (isSkill && selected->Id)
    player->setM_useSkill(selected->Id, selected->Value);
  else if (isEnemy && selected && (isSkill || selected->Type == TYPE_ATTACK))
    player->setM_useSkill(SKILL_BLOW, 1);
  else if (!isSkill) {
    target().isShown = false;
    if (isEnemy) textLog().say(MSG_INFO, "second_tap_needs_attack"_text);
  }
}

}  // namespace

void touchVicinage(int32 uuid) {
  if (isChosen(Target::VICINAGE, uuid))
    useSelected(/*isEnemy=*/false);
  else
    setTarget(Target::VICINAGE, uuid);
}

void touchFamiliar(int32 uuid) {
  if (!isChosen(Target::FAMILIAR, uuid)) setTarget(Target::FAMILIAR, uuid);
}

void touchEnemy(const Monster& monster) {
  const auto near = VicinageManager::Instance();
  if (!monster.isAlive || (!near->drawPartyOnly && !monster.isDrawable())) return;
  if (isChosen(Target::MONSTER, monster.uuid))
    useSelected(/*isEnemy=*/true);
  else if (!setTarget(Target::MONSTER, monster.uuid) && !monster.isFriendly)
    tellThatItIsTaken();
}

}  // namespace morva
