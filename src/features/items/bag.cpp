/*
 * Checks on this side whether an item can be used before the server is asked, and tells whether a
 * weapon counts as the island's through its crystas. Use by kind finds an item and then goes
 * through the same checks as use by uuid.
 */
#include "features/items/bag.h"

#include "battle/buff.h"
#include "characters/player.h"
#include "foundation/localized_text.h"
#include "net/requests/bag.h"
#include "presentation/overlay/text_log.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/item.h"
#include "state/master/item.h"

namespace morva {
namespace {

bool isUsedUp(const ItemDB& item) {
  return item.type == ItemDB::TYPE_HEAL || item.type == ItemDB::TYPE_GOODS ||
         item.type == ItemDB::TYPE_PREMIUM;
}

}  // namespace

bool useItem(int32 uuid) {
  const auto* item = customer().part<ItemBag>().find(uuid);
  if (!item) return false;
  // Of all refusals only this one is told in the log; the others just return false.
  if (SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN)) {
    textLog().SetLog(MSG_ERROR, getRString("stan_cannot_use"_text));
    return false;
  }
  const auto kind = GetItemData(item->id);
  auto player = Player::Instance();
  if (kind->IsSeal() || !isUsedUp(*kind) || player->itemDelay.left > 0) return false;
  // Started before sending, so that another use is refused while the delay runs.
  player->setItemDelay(Player::USE);
  SendItemUse(uuid);
  return true;
}

bool useItemOfKind(int32 itemID) {
  const auto& items = customer().part<ItemBag>().items;
  const auto found = std::ranges::find(items, itemID, &ItemPacket::id);
  return found != items.end() && useItem(found->uuid);
}

bool isIslandWeaponByCrysta(const ItemPacket& weapon) {
  if (!GetItemData(weapon.id)->IsWeapon()) return false;
  // Slots beyond slotnum don't count. The clamp keeps the span in bounds: 5 reads two slots, -1
  // none.
  const auto slots = std::span(weapon.slot).first(size_t(std::clamp<int>(weapon.slotnum, 0, 2)));
  return std::ranges::any_of(slots, [](int32 crysta) {
    return crysta && GetItemData(crysta)->isCrystaChangeIslandWeapon();
  });
}

}  // namespace morva
