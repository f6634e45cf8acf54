#include "features/item/automatic_use.h"

#include "battle/buff.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "features/item/item_manager.h"
#include "foundation/lifetimes.h"
#include "hud/shortcuts/auto_item_thresholds.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "presentation/script/script_log.h"
#include "skills/rules/buffs.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "ui/icons.h"
#include "world/area/warp.h"

namespace morva {
namespace {

using Icons = ShortCutIconResourceManager;

/// What the item heals, and from where to where it is used. Who lacks nothing wastes none.
struct Need {
  const char* healer;
  int32 AvatarStatus::*value, AvatarStatus::*whole;
  size_t threshold;  // the lower one; the upper one is the next

  bool isFelt(const AvatarStatus& status) const {
    const auto points = [&](int32 bound) {
      if (options().AutoItemUseUnit != PERCENT) return int64(bound);
      return (int64(bound) * (status.*whole) + 99) / 100;
    };
    const int32 now = status.*value;
    return now < status.*whole && now >= points(options().*kThresholds[threshold]) &&
           now <= points(options().*kThresholds[threshold + 1]);
  }
} constexpr kNeeds[] = {
    {Icons::HEAL_HP, &AvatarStatus::bHP, &AvatarStatus::maxHP, 0},
    {Icons::HEAL_MP, &AvatarStatus::bMP, &AvatarStatus::maxMP, 2},
};

bool isNeeded(int32 item) {
  const std::string healer = Icons::Instance()->GetAutoItemIdIconName(item);
  return std::ranges::any_of(kNeeds, [&](const Need& need) {
    return (healer == need.healer || healer == Icons::HEAL_HP_AND_MP) &&
           need.isFelt(Player::Instance()->status);
  });
}

/// While the player is asked what to give up for what doesn't fit, the bag stays as it is.
bool mayUse() {
  const auto player = Player::Instance();
  const bool isKnown = player->bOriginalLevel > 0;  // its HP are
  return isKnown && player->isAlive() && !customer().part<ItemBag>().isAnyWaiting() &&
         !ScriptLog::Instance()->isDisplay() && !customer().part<ScriptState>().isRunning &&
         !isWarpExe();
}

/// The player reads once that the character is stunned, however long it is.
PerScene<bool> isStunTold;

}  // namespace

void UseItemCheck() {
  constexpr int32 kUses = 0;
  const auto& item = ShortCutManager::Instance()->GetShortCutAutoItemData();
  if (options().AutoItemUseActiveType != kUses || item.Type != TYPE_ITEM_HEAL) return;
  if (!isNeeded(item.Id) || !mayUse()) return;
  const bool isStunned = SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN);
  const bool wasTold = std::exchange(*isStunTold, isStunned);
  if (!isStunned || !wasTold) ItemManager::Instance()->useItemByID(item.Id);
}

}  // namespace morva
