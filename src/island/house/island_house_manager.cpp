/*
 * Takes the player from the island into a house's room and back, and keeps track of which place
 * holds the inside of which house. useHouse() first settles the inside through matchInsides() or
 * give(), then stores the layout, asks the server for the passage and lets change() swap the
 * scene's contents by show() behind the fade. leaveHouse() goes the same way back with what was
 * remembered on entering. Both share _isBusy, so one passage runs at a time, and the place numbers
 * come from IslandAreaManager.
 */
#include "island/house/island_house_manager.h"

#include "bridge/connection.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/at_end.h"
#include "engine/base/global.h"
#include "engine/object/scene.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_layout.h"
#include "island/things/island_look.h"
#include "island/things/island_object_manager.h"
#include "island/things/use_thing.h"
#include "net/packets/house.h"
#include "net/requests/house.h"
#include "state/customer.h"
#include "state/island.h"
#include "ui/awaited.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

using namespace IslandWords;

const auto placedIslandHouseManager = inScenes<IslandHouseManager>("Island");

void enterHouse(const Ref<IslandObject>& house) { IslandHouseManager::Instance()->useHouse(house); }
const auto houses =
    thingUses({{IslandObject::HOUSE, enterHouse, &FeatureConfig::isUseIslandHouse}});

/// The place that the server was asked last to give to a house, until the house names it. A lost
/// link may take the answer along: then the server's list of places tells it.
struct Wish {
  int32 owner, house, place;
};
Global<std::vector<Wish>> wishes;

int32 owner() { return customer().part<IslandState>().owner.avatar; }

std::vector<Ref<IslandObject>> housesHere() {
  std::vector<Ref<IslandObject>> houses;
  for (const auto& [uuid, thing] : IslandObjectManager::Instance()->getIslandObjList())
    if (thing->getObjType() == IslandObject::HOUSE) houses.push_back(thing);
  return houses;
}

bool isBuilding() { return NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT; }

/// No house stands on another one.
bool hasOneIsland() {
  int32 islands = 0;
  for (int32 place = 1; place <= IslandAreaManager::kPlaces; ++place)
    islands += IslandAreaManager::isLand(IslandAreaManager::Instance()->itemIn(place));
  return islands == 1;
}

/// The place of its inside, as far as anybody can tell. 0 when it has none.
int32 insideOf(const IslandObject& house, const std::vector<Ref<IslandObject>>& houses) {
  // A number counts only while the list of places has this house's item there. So 0, or a place
  // that was since given to something else, is no inside.
  const auto holdsIt = [&](int32 place) {
    return place && IslandAreaManager::Instance()->itemIn(place) == house.item();
  };
  if (holdsIt(house.inside())) return house.inside();
  // Beyond the number that the house names itself, a place is guessed only while building and with
  // a single island. With more of them, a place that no house in this list names could belong to
  // one standing elsewhere.
  if (!isBuilding() || !hasOneIsland()) return 0;
  // Takes the first matching place that no house names. If places 2 and 5 hold the same kind and
  // two such houses have no inside, the first gets 2, and the second then finds 2 taken and gets
  // 5.
  for (int32 place = 1; place <= IslandAreaManager::kPlaces; ++place)
    if (holdsIt(place) && !std::ranges::count(houses, place, &IslandObject::inside)) return place;
  return 0;
}

void giveOut(const std::vector<Ref<IslandObject>>& houses) {
  // The condition also carries the wish out. A wish stays in the list while another owner's island
  // is shown, while its house isn't here, or until the list of places has the house's item at that
  // place.
  std::erase_if(*wishes, [&](const Wish& wish) {
    const auto house = std::ranges::find(houses, wish.house, &IslandObject::uuid);
    if (wish.owner != owner() || house == houses.end() ||
        IslandAreaManager::Instance()->itemIn(wish.place) != (*house)->item())
      return false;
    // The place is taken from whichever house names it before the wished one gets it, so that two
    // houses don't share one inside.
    for (const auto& other : houses)
      if (other->inside() == wish.place) other->setInside(0);
    (*house)->setInside(wish.place);
    return true;
  });
}

std::vector<int32> insidesOf(const std::vector<Ref<IslandObject>>& houses) {
  std::vector<int32> places;
  for (const auto& house : houses) places.push_back(house->inside());
  return places;
}

}  // namespace

int32 IslandHouseManager::houseInside() {
  const auto houses = Instance();
  return houses ? houses->_house.uuid : 0;
}

std::optional<float> IslandHouseManager::doorDistance(Vector3 player) {
  constexpr float kWeight = 2.5f;
  const auto area = IslandAreaManager::Instance();
  if (!area || !area->door()) return {};
  const auto& [x, z, width, depth] = *area->door();
  const bool isInIt =
      player.x >= x && player.x <= x + width && player.z >= z && player.z <= z + depth;
  const Vector2 way = Vector2{player.x, player.z} - area->door()->middle();
  // The distance is squared and then weighted: 2 away from the middle gives 4 * 2.5 = 10. Standing
  // on the door's rectangle, edges included, gives 0.
  return isInIt ? 0 : dot(way, way) * kWeight;  // a carpet may lie there
}

bool IslandHouseManager::isPassing() {
  const auto houses = Instance();
  return houses && houses->_isPassing;
}

Task<bool> IslandHouseManager::give(Ref<IslandObject> house) {
  auto area = IslandAreaManager::Instance();
  const auto place = area->findFreeArea();
  if (!place) {
    co_await tell("island_not_free"_text, object());
    co_return false;
  }
  // The house is tested after the question because it may be gone by the time the player answers.
  // A request that is still on its way ends this before anything is asked.
  if (isStillAsked(PI_HouseAdd) ||
      !co_await agrees(getRString("island_free_area"_text, *place), object(), "island") || !house)
    co_return false;
  auto added = isGranted(SendHouseAdd(
                             house->uuid(), area->islandNo(), *place,
                             [place = *place, item = house->item(), itsOwner = owner()] {
                               // The answer may come after the player has moved on to another
                               // owner's island. Its place number would mean something else there,
                               // so the list is left alone.
                               const auto island = IslandAreaManager::Instance();
                               if (!island || owner() != itsOwner) return;
                               island->put(place, item);
                               matchInsides();
                             },
                             whileAlive())
                             .named("island_house_inside"_text));
  if (!added.done()) {  // it has been asked
    // Older wishes for the same house or the same place give way to the new one, so giveOut()
    // can't assign either of them twice.
    std::erase_if(*wishes, [&](const Wish& wish) {
      return wish.owner == owner() && (wish.house == house->uuid() || wish.place == *place);
    });
    wishes->push_back({owner(), house->uuid(), *place});
  }
  co_return co_await isDone(std::move(added), object());
}

void IslandHouseManager::matchInsides() {
  const auto houses = housesHere();
  // The insides are compared before and after, so the layout counts as changed only when a number
  // really moved. giveOut() has to run before insideOf(): otherwise the guess could hand a wished
  // place to another house of the same kind.
  const auto before = insidesOf(houses);
  if (isBuilding()) giveOut(houses);
  for (const auto& house : houses) house->setInside(insideOf(*house, houses));
  if (isBuilding() && insidesOf(houses) != before) IslandLayout::changed();
}

Task<> IslandHouseManager::change(int32 place, Vector3 at, float yaw) {
  UIFadeScreenManager::FadeProcessState state;
  state.FunctionAsync = [=] { return show(place, at, yaw); };
  co_await UIFadeScreenManager::get().FadeProcessAsync(std::move(state));
}

// The order matters: the map moves first, so door() below is that of the new place, and the near
// object is searched once the player stands there. Where there is a door its middle wins over the
// given position, which is why entering can pass an empty one.
Task<bool> IslandHouseManager::show(int32 place, Vector3 at, float yaw) {
  if (auto people = VicinageManager::Instance()) people->ClearList();
  auto area = IslandAreaManager::Instance();
  area->MoveIndexMap(place);
  auto things = IslandObjectManager::Instance();
  things->Dispose();
  things->initialize();
  auto player = Player::Instance();
  const Vector2 goal = area->door() ? area->door()->middle() : Vector2{at.x, at.z};
  player->UpdatePositionWithHeight(goal.x, goal.y);
  player->m_position.y = std::max(player->m_position.y, at.y);  // on what stands there
  player->m_rotation.y = yaw;
  things->SearchNearObject();
  fieldCamera().cameraReset();
  fieldCamera().SetRotationY(yaw + 180);
  co_return true;
}

Task<> IslandHouseManager::useHouse(Ref<IslandObject> house) {
  if (std::exchange(_isBusy, true)) co_return;
  // Frees both flags on every way out, whether the player declines, the server refuses or the
  // passage is complete.
  const AtEnd free([self = Ref(this)] {
    if (self) self->_isBusy = self->_isPassing = false;
  });
  matchInsides();  // it may have been built after the server gave it a place
  const bool mayEnter =
      house->inside() ? co_await agrees(getRString("use_island_house"_text), object(), "island")
                      : co_await give(house);
  if (!mayEnter || !house) co_return;
  if (!IslandAreaManager::isEnterable(house->kind()))
    co_return co_await tell("read_house_data_error"_text, object());
  // Copied now because show() disposes of the island's things, and the house itself may be gone
  // after any of the waits below.
  const House wanted{house->uuid(), house->inside(), IslandAreaManager::Instance()->islandNo(),
                     house->pose().at};
  if (!co_await answered(IslandLayout::save(whileAlive())))
    co_return co_await tellUnstored(object());
  // Set before the request goes out, since the server may move the player before its answer
  // arrives here.
  _isPassing = true;
  if (co_await answered(SendHouseIn(wanted.uuid, wanted.inside, whileAlive())) != Passage::Granted)
    co_return co_await tellSilence(object());
  IslandLook::end();
  // Both are remembered after the server's consent and before the scene changes: a refused entry
  // leaves houseInside() at 0, and the position is still the one outdoors.
  _outside = Player::Instance()->m_position;
  _house = wanted;
  constexpr float kToTheDoor = 180;  // and the camera looks into the room
  co_await change(wanted.inside, {}, kToTheDoor);
}

Task<> IslandHouseManager::leaveHouse() {
  // The uuid is tested first, so a call outdoors returns without setting _isBusy, which nothing
  // would reset at that point.
  if (!_house.uuid || std::exchange(_isBusy, true)) co_return;
  const AtEnd free([self = Ref(this)] {
    if (self) self->_isBusy = self->_isPassing = false;
  });
  if (!co_await agrees(getRString("island_house_out_dialog"_text), object(), "island")) co_return;
  if (!co_await answered(IslandLayout::save(whileAlive())))
    co_return co_await tellUnstored(object());
  _isPassing = true;
  if (co_await answered(SendHouseOut(_house.uuid, _house.inside, whileAlive())) != Passage::Granted)
    co_return co_await tellSilence(object());
  // The house is forgotten before the island is shown, so houseInside() is already 0 while show()
  // builds it. The copy still supplies the island's place and the direction.
  const House left = std::exchange(_house, {});
  const Vector2 toHouse = left.at - Vector2{_outside.x, _outside.z};
  // show() turns the camera by another 180, so the player has their back to the house while the
  // camera looks towards it.
  co_await change(left.island, _outside, yawOf(toHouse) + 180);  // away from it
}

}  // namespace morva
