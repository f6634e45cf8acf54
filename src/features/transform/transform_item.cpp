/*
 * Splits the player's stock of shapes into single pieces, and asks the server to change the
 * player's shape. transformItems() makes new objects at each call, so whoever keeps a piece has to
 * find it again by its key and mark.
 */
#include "features/transform/transform_item.h"

#include "battle/buff.h"
#include "battle/monster_manager.h"
#include "characters/player.h"
#include "foundation/localized_text.h"
#include "net/requests/transform.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/transform.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

// Not in combat, not dead and not stunned.
bool isAbleTransform() {
  return !InCombatPlayer() && Player::Instance()->isAlive() &&
         !SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN);
}

}  // namespace

std::string TransformItem::name() const {
  // Level 0 is left out of the name.
  return key.lv ? getRString("transform_menu_item_name"_text, kind->name(), key.lv) : kind->name();
}

std::vector<TransformItemRef> transformItems() {
  std::vector<TransformItemRef> pieces;
  for (const auto& item : customer().part<TransformItemList>().all()) {
    const auto kind = transformKind(item.key.transformItemID);
    // The stock has only counts, so the first pieces get the marks: of 3 with 1 favorite, the
    // first is marked.
    for (int32 i = 0; i < item.num; ++i)
      pieces.push_back(
          std::make_shared<TransformItem>(TransformItem{kind, item.key, i < item.favoriteNum}));
  }
  return pieces;
}

bool isWorn(const TransformItemKeyPacket& key) {
  // The same shape at another level isn't worn.
  const auto& shape = Player::Instance()->getTransformModel();
  return shape.getItemID() == key.transformItemID && shape.getItemLv() == key.lv;
}

void useTransformItem(const TransformItemKeyPacket& key) {
  const auto area = AreaManager::Instance();
  // This comes before the checks, so turning back isn't hindered by the area or by combat. Nothing
  // is sent while the state isn't yet past ON.
  if (isWorn(key)) {
    if (Player::Instance()->getTransformModel().getNowState() > TransformModelObject::ON)
      SendTransformOff();
  } else if (!area || !area->isNormalField()) {
    textLog().say(MSG_ERROR, "transform_cant_trans_field"_text);
  } else if (!isAbleTransform()) {
    textLog().say(MSG_ERROR, "transform_cant_trans_now"_text);
  } else {
    SendTransformOn(key);
  }
}

const char* rankName(int32 rank) {
  constexpr const char* kNames[] = {"transform_menu_material"_text, "transform_menu_bronze"_text,
                                    "transform_menu_silver"_text, "transform_menu_gold"_text,
                                    "transform_menu_platinum"_text};
  // A rank outside the table gets the nearest name: 7 is called like 4.
  return kNames[std::clamp<int32>(rank, 0, int32(std::size(kNames)) - 1)];
}

}  // namespace morva
