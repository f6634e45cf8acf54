/*
 * Brings the player onto an island and then passes frames, taps and the back key on to the
 * managers there. enterIsland() first awaits the answers that it can't do without, then builds the
 * island from the layout in IslandState, and last sends requests whose answers may come later. The
 * other functions work on the managers' instances; stepIsland() needs both of its managers to
 * exist, while taps and thingAtHand() cope with a missing one.
 */
#include "scenes/island/enter_island.h"

#include "bridge/connection.h"
#include "hud/header_game_main.h"
#include "hud/mini_map_display.h"
#include "island/land/island_area_manager.h"
#include "island/pet_care/island_pet_manager.h"
#include "island/stall/unsent_shelf.h"
#include "island/things/island_layout.h"
#include "island/things/island_look.h"
#include "island/things/island_move_object.h"
#include "island/things/island_object_manager.h"
#include "net/requests/account.h"
#include "net/requests/farm.h"
#include "net/requests/friend_status.h"
#include "net/requests/island.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/island_settings.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

/// The island itself is the first thing on it.
void standOnIsland() {
  const auto& layout = customer().part<IslandState>().layout;
  auto area = IslandAreaManager::Instance();
  IslandLayout::begin();
  // The projection hands isLand() the item's ID, not the whole packet. A layout without any land
  // gives MapChange() a 0.
  const auto land =
      std::ranges::find_if(layout.list, IslandAreaManager::isLand, &ArangeObjectPacket::itemID);
  area->MapChange(land == layout.list.end() ? 0 : land->itemID, layout.islandNo);
  auto things = IslandObjectManager::Instance();
  things->initialize();
  things->SearchNearObject();  // the player may stand beside one, and tap it at once
}

Task<> learnWhoseItIs() {
  const int32 owner = customer().part<IslandState>().owner.avatar;
  const auto answer = co_await RequestAvatarName(owner);
  // The state is read anew after the wait, as the player may have moved on: if owner 5 was asked
  // about and the state now says 7, the name is dropped.
  auto& now = customer().part<IslandState>().owner;
  if (answer && now.avatar == owner) now.name = answer->avatarName;
}

}  // namespace

Task<bool> enterIsland(CancelToken token) {
  const bool isOwn = NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT;
  // Only the player's own island needs the paid items, and without them entering fails before
  // anything is built.
  if (isOwn && !co_await RequestIslandPaidItems(token)) co_return false;
  if (!co_await RequestIslandPoints(token)) co_return false;
  standOnIsland();
  RequestPlants();
  if (isOwn) sendUnsentShelf();
  // Not awaited, so a slow answer doesn't hold up the entry; the name is filled in when it comes.
  if (NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_INVIT) learnWhoseItIs();
  if (featureConfig().isUseOnlineStatus == 1) RequestVicinagePlayerOnlineStatus();
  co_return true;
}

void suitHudToIsland() {
  HeaderGameMain::Instance()->SetHeaderDisplayType(HeaderDisplayType::IslandStatus);
  if (auto map = MiniMapDisplay::Instance()) map->object().setActive(false);
}

void touchIsland(Vector2 pixel, const Ray& sight) {
  // Pets come first, and a tap that one of them takes doesn't reach the things.
  if (auto pets = IslandPetManager::Instance(); pets && pets->touch()) return;
  if (auto things = IslandObjectManager::Instance()) things->isTouchDownSingle(pixel, sight);
}

Ref<SceneObject> thingAtHand() {
  const auto things = IslandObjectManager::Instance();
  const auto near = things ? things->getNearObj() : nullptr;
  return near ? Ref<SceneObject>(near->object()) : nullptr;
}

bool goBackOnIsland() {
  // A thing in the player's hands goes before the look, so one press of the key undoes one of them
  // at most.
  if (const auto hands = findAny<IslandMoveObject>()) {
    hands->PushReturn();
    return true;
  }
  return IslandLook::end();
}

void stepIsland() {
  IslandObjectManager::Instance()->UpdateFromScene();
  IslandPetManager::Instance()->update();
}

}  // namespace morva
