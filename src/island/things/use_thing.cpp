#include "island/things/use_thing.h"

#include "bridge/connection.h"
#include "characters/player.h"
#include "engine/base/at_end.h"
#include "engine/task/waits.h"
#include "features/storage/storage_menu.h"
#include "foundation/localized_text.h"
#include "island/farm/menu_island_cultivation.h"
#include "island/house/island_house_manager.h"
#include "island/money/window_island_rezuv_box.h"
#include "island/pet_care/pet_house.h"
#include "island/stall/menu_island_seller.h"
#include "island/things/island_layout.h"
#include "island/things/island_look.h"
#include "island/things/island_object.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

void enterHouse(const Ref<IslandObject>& house) { IslandHouseManager::Instance()->useHouse(house); }
/// Guests come to see the pet.
void enterPetHouse(const Ref<IslandObject>& house) {
  using namespace NativeConnection;
  if (house->tenant() || islandScene() != ISLAND_SCENE_INVIT) PetHouse::visit(house);
}

/// Its lid is up while the storage is open, and closes however that ends.
Task<> openChest(Ref<IslandObject> chest) {
  if (!chest->isShut()) co_return chest->hurry();
  chest->touch();
  auto player = Player::Instance();
  player->reSetScriptMove();
  player->setMoveForcedStop();
  co_await until([&] { return !chest || chest->isOpen(); });
  const AtEnd close([chest] {
    if (chest) chest->touch();
  });
  const auto menu = co_await MenuCreater::CreateMenuAsync(storageMenu());
  co_await until([&] { return !menu; });
}

/// A golden one is its owner's alone.
void openMoneyBox(const Ref<IslandObject>& box) {
  using namespace NativeConnection;
  const auto type = MoneyBox::typeOf(box->item());
  if (type == MoneyBox::NORMAL || islandScene() != ISLAND_SCENE_INVIT)
    CreateWindow<WindowIslandRezuvBox>({.Type = type});
  else
    tell("not_used_atm"_text, box->object());
}

constexpr struct {
  IslandObject::Type type;
  int32 FeatureConfig::* feature;  // that has to be on, if any
  void (*use)(const Ref<IslandObject>& thing);
  bool isSeenFromNear = false;  // which ends a look at it
} kUses[] = {
    {IslandObject::HOUSE, &FeatureConfig::isUseIslandHouse, enterHouse},
    {IslandObject::PET_HOUSE, &FeatureConfig::isIslandPetHouseFlg, enterPetHouse},
    {IslandObject::TRAINING_HOUSE, &FeatureConfig::isIslandPetHouseFlg, enterPetHouse},
    {IslandObject::CHEST, &FeatureConfig::isIslandMenusubFlg_B,
     [](const Ref<IslandObject>& chest) { openChest(chest); }, true},
    {IslandObject::SELLER, &FeatureConfig::isStallOpen,
     [](const Ref<IslandObject>& seller) { meetSeller(seller); }, true},
    {IslandObject::MONEY_BOX, nullptr, openMoneyBox},
    {IslandObject::PLANTER, nullptr, tendPlanter, true},
};

}  // namespace

bool useThing(const Ref<IslandObject>& thing) {
  for (const auto& [type, feature, use, isSeenFromNear] : kUses) {
    if (thing->getObjType() != type) continue;
    if (feature && featureConfig().*feature == 0) {
      if (type == IslandObject::SELLER) textLog().say(MSG_ERROR, "stall_is_closed"_text);
      return true;
    }
    IslandLayout::save();  // what the server does there goes by the bag that it knows
    use(thing);
    if (isSeenFromNear) IslandLook::end();
    return true;
  }
  return false;
}

}  // namespace morva
