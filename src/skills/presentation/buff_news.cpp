/*
 * Carries the buff changes that have been received into the skill book's list and onto the ground.
 * The two paths are separate: getBuffListFromNative adds, then deletes, then sorts the player's
 * buffs, while UpdatePositionBuff empties a queue and hands each change to the lay overload of its
 * type. Both take their work from parts of customer(), and what is queued there is used up as it
 * is handled.
 */
#include "skills/presentation/buff_news.h"

#include "battle/buff.h"
#include "foundation/localized_text.h"
#include "presentation/effects/effect_manager.h"
#include "skills/presentation/dispatch.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "state/buff.h"
#include "state/buff_position.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/surroundings.h"

namespace morva::NativeConnection {
namespace {

/// What a buff on the ground is found again by.
void lay(const PositionBuffPacket& buff) {
  constexpr int32 kGroundEffects = 10000;
  auto effects = EffectManager::Instance();
  // Deleted first under the same owner, skill and serial, so a buff sent again replaces its effect
  // and doesn't lie there twice.
  effects->DeletePositionBuffEffect(buff.avatarUuid, buff.skillid, buff.serial, false);
  // Positions come in 256ths: 640 becomes 2.5. The height isn't taken from the packet but from the
  // ground at that spot.
  const float x = float(buff.pos.x) / 256, z = float(buff.pos.z) / 256;
  effects->AddPositionBuffEffect({.id = buff.skillid + kGroundEffects,
                                  .at = {x, surroundings().groundHeight(x, z), z},
                                  .owner = buff.avatarUuid,
                                  .skill = buff.skillid,
                                  .serial = buff.serial,
                                  .seconds = buff.remainTime,
                                  .shows = SkillManager::isDrawSkillEffect(
                                      {.skillid = buff.skillid, .owneruuid = buff.avatarUuid})});
}

void lay(const PositionBuffDepletionPacketRes& end) {
  // These skills lose their ground effect like the others, but without a line in the log.
  constexpr int32 kSilent[] = {7383, 7506};
  EffectManager::Instance()->DeletePositionBuffEffect(end.avatarUuid, end.skillid, end.serial,
                                                      false);
  const auto skill = SkillManager::getDBSkill(end.skillid);
  if (skill && end.avatarUuid == customer().loginAvatarUuid &&
      !std::ranges::count(kSilent, end.skillid))
    textLog().say(MSG_ERROR, "skill_position_buff_deplete", skill->m_skillName());
}

}  // namespace

void getBuffListFromNative() {
  auto& buffs = customer().part<BuffManager>();
  const bool endsByItself = featureConfig().isUseAbnormalLifeSpan == 1;
  for (const auto& received : buffs.bufflist) {
    // Leaves out a timed buff that has run out: 30 in remainTime with 0 left is skipped, while 0
    // in both is kept.
    if (endsByItself && received.remainTime > 0 && received.lRemainTime <= 0) continue;
    // One number holds two: 1203 is split into 12 and 3.
    auto buff = std::make_shared<Buff>(received.category, received.buff / 100, received.buff % 100,
                                       received.lRemainTime);
    // Erasing returns how many were removed, so this both asks whether the category was to be
    // replaced and uses up that mark.
    const bool replaces = std::erase(buffs.replaced, received.category);
    SkillManager::addBuff(std::move(buff), replaces);
  }
  // Deleting follows adding, so a category found in both lists ends up deleted.
  for (auto category : std::exchange(buffs.erased, {})) SkillManager::deleteBuff(category);
  SkillManager::sortBuffList();
}

/// What lies where the player goes waits for that map: the old one goes with all that lies on it.
void UpdatePositionBuff() {
  // Returns before the queue is taken, so the changes are kept until the warp is over.
  if (surroundings().isWarping()) return;
  for (const auto& change : std::exchange(customer().part<PositionBuffs>().changes, {}))
    std::visit([](const auto& one) { lay(one); }, change);
}

}  // namespace morva::NativeConnection
