/*
 * Keeps the things of the shown place in a map by uuid, from the server's layout or out of the bag
 * until they are packed. Making a thing enters it there but leaves the ground as it was: putDown()
 * closes cells or adds heights for it, and lift() takes them back. So a thing is lifted before it
 * moves and put down afterwards, or its former cells would stay closed. The near thing ties the
 * rest together: the search chooses it, plate and ring mark it, and a tap acts on it. Each frame
 * moves the things first, then searches if the player walks, then places plate and ring.
 */
#include "island/things/island_object_manager.h"

#include "bridge/connection.h"
#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/draw/device.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "hud/island_side.h"
#include "island/farm/growing_plant.h"
#include "island/house/house_walls.h"
#include "island/house/island_house_manager.h"
#include "island/land/island_area_manager.h"
#include "island/pet_care/island_pet_manager.h"
#include "island/pet_care/pet_house.h"
#include "island/things/island_bag.h"
#include "island/things/island_layout.h"
#include "island/things/island_look.h"
#include "island/things/trials.h"
#include "island/things/use_thing.h"
#include "net/requests/house.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/island.h"
#include "state/island_items.h"
#include "state/island_settings.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "ui/until_answered.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"

namespace morva {
namespace {

using namespace NativeConnection;

const auto placedIslandObjectManager = inScenes<IslandObjectManager>("Island");

constexpr int32 kInTheWay = 1;     // a cell's number that nobody walks on
constexpr float kPassedBelow = 2;  // what is raised that high is in nobody's way

IslandAreaManager& area() { return *IslandAreaManager::Instance(); }

/// What grows in it waits for its next place.
void markPlanter(const IslandObject& thing, bool isPickedUp) {
  if (auto* planter = planterOf(thing)) planter->isPickedUp = isPickedUp;
}

// Asked both when a thing comes out of the bag and when it goes, so that what grew in also shrinks
// away. Without the feature switch at 1 nothing does.
bool grows(const IslandObject& thing) {
  return featureConfig().isCelestialSphereObjNotMove == 1 && islandSettings().grows(thing.item());
}

ThingVisibility::View viewOfCamera() {
  constexpr float kBeyondPlayer = 120;
  // The direction is brought to length 1, or left at zero when eye and centre coincide, which
  // would divide by zero. With the centre 15 from the eye, the view reaches 135.
  const Vector3 eye = fieldCamera().getEye(), way = fieldCamera().getCenter() - eye;
  const float distance = length(way);
  return {eye, distance > 0 ? way / distance : Vector3{}, distance + kBeyondPlayer};
}

constexpr float kNearest = 4;  // how near small things have to be
constexpr float kSight = 50;

/// How far away the finger points at it; kSight if it doesn't. Houses hide whoever is behind their
/// walls; carpets and bridges don't, however large they are.
float awayOf(const IslandObject& thing, const Ray& sight) {
  // The target is an upright cylinder. A house whose longer side is 6 gets a radius of 3 and
  // reaches from its foot up to 6; anything else, or a tiny house, gets at least a radius of .9
  // and a height of 2.
  const bool isHouse = thing.getObjType() == IslandObject::HOUSE || thing.isPetHouse();
  const float walls = isHouse ? thing.halfLength() : 0;
  const float waist = std::max(1.f, walls), width = std::max(.9f, walls);
  const auto& [x, y, z] = thing.m_position;
  const Vector3 body{-x, y + waist, z};  // scenes count x the other way
  // The distance along the ray to the point nearest the body's middle, which needs a direction of
  // length 1. A negative one lies behind the viewer and doesn't count.
  const float away = dot(body - sight.origin, sight.direction);
  const Vector3 miss = sight.at(away) - body;
  const bool isOnIt = away > 0 && std::hypot(miss.x, miss.z) < width && std::abs(miss.y) < waist;
  return isOnIt ? std::min(away, kSight) : kSight;
}

}  // namespace

void IslandObjectManager::onCreate() {
  Singleton::onCreate();
  islandSide().save = [] { IslandLayout::save(); };
  // Looks the manager up at each call instead of keeping a pointer, so the side panel gets empty
  // numbers once there is no manager.
  islandSide().things = [] {
    const auto things = Instance();
    return things ? IslandSide::Things{things->getObjnum(), things->getIslandSetAbleMax()}
                  : IslandSide::Things();
  };
}

int32 IslandObjectManager::getIslandSetAbleMax() const {
  return area().isInHouse() ? HOUSE_SET_ABLE_MAX : ISLAND_SET_ABLE_MAX;
}

// Who is there

void IslandObjectManager::initialize() {
  _tree = &SceneObject::create("Things");
  _near = nullptr;
  _isAtDoor = false;
  _unseen.clear();
  // Land entries become the flag and never enter the map of things. What can't be loaded is kept
  // as its packet, so that its place isn't lost and newUuid() doesn't give its number away again.
  for (const auto& packet : customer().part<IslandState>().layout.list)
    if (IslandAreaManager::isLand(packet.itemID))
      createFlag({float(packet.x), float(packet.z)});
    else if (auto* thing = create(packet))
      putDown(*thing);
    else
      _unseen.push_back(packet);
  _ring = ModelFactory::Instantiate<TargetRing>(_tree.get());
  _ring->initialize();
  if (auto shape = _ring->object().findBelow<TouchShape>(true))
    shape->setEnabled(false);  // a tap means what lies in it, or behind
  // Comes last, when the houses of the layout have been made.
  IslandHouseManager::matchInsides();
}

void IslandObjectManager::Dispose() {
  _things.clear();
  _near = nullptr;
  _plate = nullptr;
  destroy(_tree);
  area().blocks.clear();
}

Ref<IslandObject> IslandObjectManager::getNowObj(int32 uuid) const {
  const auto found = _things.find(uuid);
  return found == _things.end() ? nullptr : found->second;
}

// Enters the thing under the packet's uuid, which has to be unique: a second one with that number
// would take over the entry. When loading fails, the half-made object is destroyed and the map
// stays as it was. The caller still has to put the thing down.
IslandObject* IslandObjectManager::create(const ArangeObjectPacket& packet) {
  auto& thing = SceneObject::create("Thing", _tree.get()).add<IslandObject>();
  if (!thing.load(packet)) {
    destroy(Ref<SceneObject>(thing.object()));
    return nullptr;
  }
  _things[packet.arangeUuid] = &thing;
  return &thing;
}

/// Who has never moved it finds it where the island begins.
void IslandObjectManager::createFlag(Vector2 at) {
  // A place of exactly 0, 0 counts as never moved. The start point is then written back, so that
  // flag() and the area agree in either case.
  _flagAt = at == Vector2{} ? area().getStartPoint() : at;
  area().setStartPoint(_flagAt.x, _flagAt.y);
  if (auto player = Player::Instance()) player->setNewMap();
  auto& flag = ModelFactory::Instantiate<ObjectD4D>(_tree.get());
  flag.initialize();
  flag.loadZip("land/pack_1.zip", "pack_1/flag.d4d", _tree.get());
  const float height = area().ground.getHeight(_flagAt);
  flag.setPosition({_flagAt.x + .5f, height, _flagAt.y + .5f});
  flag.update();
  flag.playAnim();
  // Raises just the temporary map, the one CheckHeight() reads: nothing that needs free ground can
  // be placed on the flag's cell.
  area().ground.getHeightMap().setTempHmapAdd(int32(_flagAt.x), int32(_flagAt.y), kInTheWay);
}

int32 IslandObjectManager::newUuid(int32 item) const {
  // Counts up from a start that depends on item and island. Item 3 on island 2 starts at 1200; if
  // 1200 is placed and 1201 is among the unseen, it gets 1202.
  int32 uuid = item * area().islandNo() * 200;
  while (_things.contains(uuid) ||
         std::ranges::count(_unseen, uuid, &ArangeObjectPacket::arangeUuid))
    ++uuid;
  return uuid;
}

// In the way

/// A layout may put one thing where another still stands: what both closed stays closed.
void IslandObjectManager::lift(IslandObject& thing) {
  auto& floor = area().ground.getHeightMap();
  area().blocks.remove(thing.uuid());
  const auto isClosed = [&](int32 x, int32 z) {
    return std::ranges::any_of(_things, [=](const auto& other) {
      return other.second && other.second->inTheWay && other.second->inTheWay->has(x, z);
    });
  };
  // Opens the cells noted when it was put down, not its present footprint, so it may have been
  // turned or pushed since. The note is emptied first, or the thing would find itself among those
  // that still close the cell. If it closed columns 3 and 4 and another closes 4 and 5 of the same
  // row, only 3 opens. A second call finds no note and changes no cells.
  if (const auto closed = std::exchange(thing.inTheWay, std::nullopt))
    closed->forEach([&](int32 x, int32 z) {
      if (isClosed(x, z)) return;
      floor.removeTempHmap(x, z);
      floor.removeHmap(x, z);
    });
}

void IslandObjectManager::rescue() {
  if (auto pets = IslandPetManager::Instance()) pets->rescue();
  auto player = Player::Instance();
  // True from the blocks means that the player needs no further help. Otherwise the way back is
  // the door's middle in a house, or the start point outside.
  if (!player || area().blocks.rescue(player->m_position)) return;
  const Vector2 start = area().door() ? area().door()->middle() : area().getStartPoint();
  // Who already stands there is neither moved nor told again.
  if (start == Vector2{player->m_position.x, player->m_position.z}) return;
  player->UpdatePositionWithHeight(start.x, start.y);
  textLog().say(MSG_INFO,
                area().isInHouse() ? "island_obj_buried_in_house"_text : "island_obj_buried"_text);
}

/// Who builds walks through what is only in the way.
void IslandObjectManager::putDown(IslandObject& thing) {
  markPlanter(thing, /*isPickedUp=*/false);
  // Heights of its own go to the blocks under its uuid, by which lift() finds them. The first
  // layer is the body, the later ones are thin. They are taken as the thing stands now, so its
  // pose has to be final.
  if (thing.heightType() == IslandObject::ONESELF) {
    const auto layers = thing.ownHeights();
    for (size_t i = 0; i < layers.size(); ++i)
      area().blocks.add(thing.uuid(), thing.height(), layers[i], /*isThin=*/i > 0);
  }
  // Something in the way that is raised 1.9 still closes its cells; at 2 it closes none and keeps
  // no note of any.
  if (thing.heightType() != IslandObject::STOP || thing.pose().raised >= kPassedBelow) return;
  auto& floor = area().ground.getHeightMap();
  thing.inTheWay = thing.footprint();
  thing.inTheWay->forEach([&](int32 x, int32 z) {
    floor.setTempHmapAdd(x, z, kInTheWay);
    // The temporary map is raised in either case, so builders can't place things into each other
    // even though they walk through them.
    if (islandScene() != ISLAND_SCENE_EDIT) floor.setHmapAdd(x, z, kInTheWay);
  });
}

/// Carpets neither cover the corners of walls, doors and each other, nor lie below theirs.
bool IslandObjectManager::isClearOfCarpets(const IslandObject& part) const {
  const auto isCarpet = [](const IslandObject& thing) {
    return thing.getObjType() == IslandObject::CARPET;
  };
  // Looks for corners of the others among this part's cells, not the reverse. Take a carpet on
  // cells 2 to 4 both ways: a pillar on 4, 4 would cover its corner and is refused, while one on
  // 3, 3 is allowed. A carpet laid over a pillar on 3, 3 is refused, because all four corners of
  // the pillar are that one cell.
  const auto cells = part.footprint();
  const auto covers = [&](int32 x, int32 z) {
    return x >= cells.x && x < cells.x + cells.width && z >= cells.z && z < cells.z + cells.depth;
  };
  return std::ranges::none_of(_things, [&](const auto& entry) {
    const IslandObject& other = *entry.second;
    if (&other == &part || !other.isHousePart() || other.isFitting()) return false;
    const auto [x, z, width, depth] = other.footprint();
    return (isCarpet(part) || isCarpet(other)) &&
           (covers(x, z) || covers(x + width - 1, z) || covers(x, z + depth - 1) ||
            covers(x + width - 1, z + depth - 1));
  });
}

// Expects a thing that has been lifted; one that still closes its cells would be stopped by
// itself. Carpets answer to the corner rule alone, and things that neither stop anybody nor have
// heights may stand anywhere.
bool IslandObjectManager::CheckHeight(const IslandObject& thing) const {
  if (!needsFreeGround) return true;
  if (thing.isHousePart() && !thing.isFitting() && !isClearOfCarpets(thing)) return false;
  if (thing.getObjType() == IslandObject::CARPET) return true;
  if (thing.heightType() != IslandObject::ONESELF && thing.heightType() != IslandObject::STOP)
    return true;
  bool isFree = true;
  thing.footprint().forEach([&](int32 x, int32 z) {
    // The walk over the cells can't be left early, but once one is closed the rest are no longer
    // read.
    isFree = isFree && area().ground.getHeightMap().getTmpHmapValue(float(x), float(z)) < kInTheWay;
  });
  return isFree;
}

bool IslandObjectManager::existEqualPositionObject(const IslandObject& thing) const {
  constexpr float kSame = .1f;
  return std::ranges::any_of(_things, [&](const auto& other) {
    // Place and angle have to match exactly, while heights may differ a little: 1 and 1.05 are the
    // same, 1 and 1.2 are not.
    const auto &a = thing.pose(), &b = other.second->pose();
    return other.first != thing.uuid() && other.second->item() == thing.item() && a.at == b.at &&
           a.yaw == b.yaw && std::abs(a.raised - b.raised) < kSame;
  });
}

// Out of the bag, and back

bool IslandObjectManager::mayPlace(const ItemDB& kind) {
  return isGameMaster() || (!kind.IsSeal() && !PetHouse::isOne(kind.type));
}

Ref<IslandObject> IslandObjectManager::CreateObj(int32 item, Vector2 at, int32 mother) {
  // The limit is checked before the bag is touched, so a full place costs no item. From here on
  // each failure has to put the item back, as the missing model does below.
  if (getObjnum() >= getIslandSetAbleMax() || !IslandBag::take(item)) return nullptr;
  const Vector2 cell = IslandObject::cellOf(at);
  auto* thing = create({.itemID = item,
                        .arangeUuid = newUuid(item),
                        .motherUuid = mother,
                        .x = int16(cell.x),
                        .z = int16(cell.y)});
  if (!thing) {
    IslandBag::putBack(item);
    return nullptr;
  }
  // A house belongs to the island it stands on, whatever mother the caller gave.
  if (thing->getObjType() == IslandObject::HOUSE) thing->setMother(area().islandNo());
  if (grows(*thing)) thing->appear();
  return thing;
}

int32 IslandObjectManager::getMyIslandItemMax(int32 item) const { return IslandBag::count(item); }

void IslandObjectManager::remove(IslandObject& thing) {
  lift(thing);
  markPlanter(thing, /*isPickedUp=*/true);
  // Read now, because the thing may be gone by the time the layout is saved.
  const bool isTracked = thing.isTracked();
  PetHouse::evict(thing);
  if (_near.get() == &thing) _near = nullptr;
  // Leaves the map before it shrinks, so that it no longer counts towards the limit, can't be
  // found near the player and isn't saved with the layout while it is still seen.
  _things.erase(thing.uuid());
  if (grows(thing))
    thing.vanish();
  else
    destroy(Ref<SceneObject>(thing.object()));
  IslandLayout::changed();
  if (isTracked) IslandLayout::save();
}

// The player may do other things during each wait, so the thing is checked again after it, and
// name and inside are copied beforehand. Nothing is removed until the bag has taken the item; a
// refusal leaves the thing standing.
Task<IslandObjectManager::Packed> IslandObjectManager::pack(Ref<IslandObject> thing) {
  if (!thing) co_return Packed::REFUSED;
  if (!IslandItems::isAddIslandItem({{thing->item(), 1}})) co_return Packed::BAG_IS_FULL;
  if (thing->getObjType() == IslandObject::HOUSE && thing->inside()) {
    const auto name = thing->kind().name;
    const int32 inside = thing->inside();
    // The layout goes first, so that the server judges the house as it stands now.
    co_await answered(IslandLayout::save(whileAlive()));
    if (!thing) co_return Packed::REFUSED;
    const auto mayGo = co_await answered(RequestIsPickupHouseAsync(thing->uuid(), whileAlive()));
    // No answer at all refuses silently; a clear no is explained to the player.
    if (!mayGo) co_return Packed::REFUSED;
    if (!*mayGo) {
      textLog().say(MSG_ERROR, "house_not_pickup"_text, name);
      co_return Packed::REFUSED;
    }
    area().put(inside, 0);
    if (thing) thing->setInside(0);
  }
  if (!thing) co_return Packed::REFUSED;
  if (!IslandBag::putBack(thing->item())) co_return Packed::BAG_IS_FULL;
  const bool isWall = thing->getObjType() == IslandObject::WALL;
  remove(*thing);
  // With the wall gone, the fittings reported as loose follow it. One that the bag doesn't take
  // stays where it is. The type was read before the removal, after which the thing may not exist.
  if (isWall)
    for (auto& fitting : HouseWalls::loose())
      if (IslandBag::putBack(fitting->item())) remove(*fitting);
  co_return Packed::YES;
}

Task<IslandObjectManager::Packed> IslandObjectManager::packAll(
    std::vector<Ref<IslandObject>> things) {
  // Asks for room once for the whole lot: three of one item and two of another are one question
  // with two counts. Asking singly could pass each and still overfill the bag. The list must hold
  // no empty entries here.
  std::map<int32, int32> counts;
  for (const auto& thing : things) ++counts[thing->item()];
  if (!IslandItems::isAddIslandItem(counts)) co_return Packed::BAG_IS_FULL;
  auto result = Packed::YES;
  // One refusal doesn't stop the others; it only shows in the result.
  for (auto& thing : things)  // some go with their wall, and may still be seen to shrink
    if (thing && getNowObj(thing->uuid()) && co_await pack(thing) == Packed::REFUSED)
      result = Packed::REFUSED;
  IslandLayout::save();
  co_return result;
}

// Beside the player

/// A house without an inside is nothing to visitors.
bool IslandObjectManager::isNear(const IslandObject& thing) const {
  // Comes before the test for editing, so with this switch the sphere is out of reach for builders
  // too.
  if (featureConfig().isCelestialSphereObjNotMove == 1 &&
      thing.getObjType() == IslandObject::CELESTIAL_SPHERE)
    return false;
  constexpr int32 kLandmark = 54001;  // whatever its type, visitors read its name
  const bool isHouse = thing.getObjType() == IslandObject::HOUSE;
  return islandScene() == ISLAND_SCENE_EDIT || thing.item() == kLandmark ||
         (thing.habits().visits == ThingType::NEAR && (!isHouse || thing.inside()));
}

/// Small things have to be near; large ones reach farther.
void IslandObjectManager::SearchNearObject() {
  constexpr float kStep = 2, kNowhere = 1e6f;
  const auto player = Player::Instance();
  if (!player) return;
  const Vector3 at = player->m_position;
  const float door = IslandHouseManager::doorDistance(at).value_or(kNowhere);
  const auto before = std::exchange(_near, nullptr);
  // Rounds with radius 4, 6, 8 and so on, ended by the first that finds something. Distances are
  // squared along the ground plus the difference in height. A house 8 long at 5 cells misses the
  // first round, 25 against 16, and is taken in the second, 25 against 36. A chest at 5 cells is
  // too small for the second round and is never found.
  for (int32 i = 0; i < featureConfig().islandObjectDistanceLoopNum && !_near; ++i) {
    const float radius = kNearest + kStep * float(i);
    // Starting from the door's distance, a thing has to be nearer than the door to be chosen at
    // all.
    float best = std::min(door, radius * radius);
    for (const auto& [uuid, thing] : _things) {
      const bool isSmall = thing->halfLength() * 2 < radius;
      if (!isNear(*thing) || (i > 0 && isSmall)) continue;
      const Vector2 way = Vector2{at.x, at.z} - thing->pose().at;
      const float distance = std::abs(at.y - thing->height()) + dot(way, way);
      if (distance < best) best = distance, _near = thing;
    }
  }
  // Without a door the distance is huge, so this being true also means that there is a door, which
  // the name plate relies on.
  _isAtDoor = !_near && door < kNearest * kNearest;
  // Told when the near thing changes, not at each search while the visitor walks around the same
  // house.
  if (_near && _near != before && islandScene() == ISLAND_SCENE_INVIT &&
      PetHouse::isOne(_near->getObjType()) && !_near->tenant())
    textLog().say(MSG_ERROR, "pet_house_dont_exist_pet"_text);
}

void IslandObjectManager::lookAt(Ref<IslandObject> thing) {
  // The camera asks anew each time, so it follows a thing that moves. Once the thing is gone, the
  // reference is empty and the view falls back to the player.
  fieldCamera().look = [thing] {
    auto scene = CameraScene::now();
    scene.looksAtThing = bool(thing);
    if (thing && scene.player) scene.player->position = thing->m_position;
    return scene;
  };
}

void IslandObjectManager::showPlate() {
  if (!_plate) _plate = std::make_unique<NamePlate>();
  if ((!_near && !_isAtDoor) || surroundings().hasHandsFull()) return _plate->SetVisible(false);
  constexpr float kAbove = 1.6f;
  const Vector2 door = _isAtDoor ? area().door()->middle() : Vector2{};
  Vector3 place = _near ? _near->m_position : Vector3{door.x, 0, door.y};
  place.y += kAbove;
  std::string name = _near ? _near->kind().name : getRString("island_house_out"_text);
  if (_near && _near->getObjType() == IslandObject::CHEST && _near->isShut())
    name += "\n" + getRString("island_check_storage"_text);
  if (_near && _near->getObjType() == IslandObject::MONEY_BOX && findAny<IslandLook>())
    name += "\n" + getRString("money_bank_description"_text);
  if (const auto* pet = _near ? PetHouse::tenantOf(*_near) : nullptr)
    name += "\n" + pet->status.status.name;
  NamePlate::Parameters look{.name = name, .comesFirst = true};
  if (_near && _near->getObjType() == IslandObject::PLANTER && islandScene() == ISLAND_SCENE_EDIT)
    describePlanter(planterOf(*_near), look);
  _plate->SetDrawParameter(place, look);
}

void IslandObjectManager::ringAround(Vector3 place, Vector2 size) {
  constexpr float kAbove = .5f, kFlat = .3f;  // it hangs lower here than around people
  if (!_ring) return;
  _ring->setVisible(true);
  _ring->m_position = place + Vector3{0, kAbove, 0};
  // The scale is half of each side: 3 by 2 cells become 1.5 and 1.
  _ring->m_scale = {size.x / 2, kFlat, size.y / 2};
  _ring->UpdatePositionRotation();
}

void IslandObjectManager::showRing() {
  if (!_near) return _ring->setVisible(false);
  const auto cells = _near->footprint();
  ringAround(_near->m_position, {float(cells.width), float(cells.depth)});
}

/// Not while the player stands in it.
bool IslandObjectManager::mayClose(IslandObject& door) {
  // Closes the door on trial and lets the ground tell whether the player is now inside the wall.
  // On true the door stays put down, ready to be shut; on false it is lifted again.
  putDown(door);
  const Vector3 player = Player::Instance()->m_position;
  if (area().ground.getHeight(player.x, player.z) < kWallHeight) return true;
  lift(door);
  return false;
}

bool IslandObjectManager::walkToSeller(const Ray& sight) {
  constexpr float kTalk = .5f;
  const auto player = Player::Instance();
  const Vector2 from{player->m_position.x, player->m_position.z};
  // A seller has to be nearer along the finger than the near thing, if the finger is on that. With
  // the near thing at 6 and a seller behind it at 9, the tap stays with the near thing.
  const float nearest = _near ? awayOf(*_near, sight) : kSight;
  for (const auto& [uuid, thing] : _things) {
    if (thing->getObjType() != IslandObject::SELLER || awayOf(*thing, sight) >= nearest) continue;
    const Vector2 place{thing->m_position.x, thing->m_position.z};
    // Within 4 cells nobody walks: the seller becomes the near thing, and false lets the caller go
    // on to use it at once.
    if (length(from - place) < kNearest) return _near = thing, false;
    player->walkUpTo(place, kTalk, thing->kind().name);
    return true;
  }
  return false;
}

/// The screen's rims belong to other fingers.
void IslandObjectManager::isTouchDownSingle(Vector2 pixel, const Ray& sight) {
  if (surroundings().hasHandsFull()) return;
  const float x = pixel.x / float(device().screen().width()),
              y = pixel.y / float(device().screen().height());
  if (_isAtDoor) {
    if (x > .15f && x < .85f && y > .3f) IslandHouseManager::Instance()->leaveHouse();
  } else if (!walkToSeller(sight) && _near && x < .88f) {
    // Touching is the last resort, when the thing has no use of its own. Something open is touched
    // only if it may close, for that would shut it on the player.
    if (!useThing(_near) && (!_near->isOpen() || mayClose(*_near))) _near->touch();
  }
}

void IslandObjectManager::UpdateFromScene() {
  if (!isShown()) return;
  const int32 milliseconds = clock().frameMilliseconds();
  const bool hasGuests = islandScene() != ISLAND_SCENE_EDIT;
  _visibility.look(viewOfCamera());
  for (const auto& [uuid, thing] : _things) {
    if (hasGuests) thing->wander(milliseconds);
    // An open door lets guests through. Lifting empties its note of cells, so this happens once
    // for each opening and not in every frame.
    if (hasGuests && thing->getObjType() == IslandObject::DOOR && thing->isOpen() &&
        thing->inTheWay)
      lift(*thing);
    thing->update();
    _visibility.judge(*thing);
  }
  _visibility.show(clock().frameSeconds());
  // While the player stands still the near thing is kept, including one set from outside through
  // setNearObj().
  if (Player::Instance()->IsMove()) SearchNearObject();
  showPlate();
  showRing();
  IslandTrials::showNotes();
}

}  // namespace morva
