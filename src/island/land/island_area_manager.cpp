/*
 * Builds the ground for one of the owner's places and keeps track of what lies in each. MapChange
 * stores an item with put and goes on to MoveIndexMap, which looks the item up and has load
 * replace the models, height maps, air and start point. A house also gets its floor and door from
 * addInside, and a set _door is what marks the player as indoors. Models held in _guests are
 * updated by onStep and disposed of by the next load.
 */
#include "island/land/island_area_manager.h"

#include "characters/player.h"
#include "engine/base/log.h"
#include "engine/object/scene.h"
#include "foundation/ground_plane.h"
#include "foundation/layers.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "island/things/island_object.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/island_settings.h"
#include "state/master/item.h"
#include "state/settings/feature_config.h"
#include "world/objectmbac.h"
#include "world/surroundings.h"

namespace morva {
namespace {

const auto placedIslandAreaManager = inScenes<IslandAreaManager>("Island");

// Takes channels from 0 to 255 and gives them from 0 to 1, so 51 becomes 0.2.
constexpr Color shade(int32 r, int32 g, int32 b, int32 a) {
  return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
}

AreaAir usualAir(int32 model) {
  constexpr int32 kNight = 117;
  return {.back = model == kNight ? shade(70, 60, 175, 255) : shade(216, 227, 254, 255),
          .fogNear = 20,
          .fogFar = 160,
          .viewNear = 1,
          .viewFar = 500};
}

/// Lines of an island's number and twelve more, up to the first that is none.
std::optional<AreaAir> airOf(int32 item) {
  // The order is item, four numbers of fog colour, fog near and far, four of background, view near
  // and far. Only fields that parse are counted, so a line of thirteen fields with a word among
  // them comes to 12 and ends the search.
  constexpr size_t kNumbers = 13;
  const auto file = NativeUnzip::getZipedFile("land/land_setting2.zip", "land_color_setting.dat");
  if (!file) return {};
  for (auto line : linesOf(fileText(*file))) {
    std::vector<int32> all;
    for (const auto& field : splitAt(line, ","))
      if (const auto number = parseInt(field)) all.push_back(*number);
    if (all.size() != kNumbers) return {};
    if (all[0] != item) continue;
    return AreaAir{.back = shade(all[7], all[8], all[9], all[10]),
                   .fog = shade(all[1], all[2], all[3], all[4]),
                   .fogNear = all[5],
                   .fogFar = all[6],
                   .viewNear = all[11],
                   .viewFar = all[12]};
  }
  return {};
}

// The low 16 bits of level name the archive: 0x20003 gives pack 3.
int32 packOf(const ItemDB& land) { return land.level & 0xFFFF; }

// Skips four bytes, reads x, z, width and depth as big-endian integers and demands 0xFF as the
// next byte. A missing file or a wrong end throws DataError, which isEnterable and addInside
// catch.
IslandAreaManager::Door readDoor(const ItemDB& house) {
  const int32 pack = packOf(house);
  const auto file =
      NativeUnzip::getZipedFile(fmt::format("land/pack_{}.zip", pack),
                                fmt::format("pack_{}/house_{}.bin", pack, house.model));
  if (!file) throw DataError("it has no door");
  ByteReader reader(*file);
  reader.skip(4);
  const auto number = [&] { return reader.big<int32>(); };
  const int32 x = number(), z = number(), width = number(), depth = number();
  if (reader.byte() != 0xFF) throw DataError("its door has no end");
  return {x, z, width, depth};
}

HeightMap heights(const std::string& zipPath, const std::string& name) {
  HeightMap map;
  map.loadTexture(zipPath, name);
  map.SetYCorrection(HeightMap::kFieldScale, 0);
  return map;
}

/// The models of these two begin where their cells do; all others half a cell aside.
Vector3 placeOf(const std::string& name) {
  return name.starts_with("pack_1/field_102_") ? Vector3{} : Vector3{-.5f, 0, -.5f};
}

}  // namespace

// Null when the current area manager is of another kind.
Ref<IslandAreaManager> IslandAreaManager::Instance() {
  return dynamic_cast<IslandAreaManager*>(AreaManager::Instance().get());
}

// What the owner has

int32 IslandAreaManager::itemIn(int32 number) const {
  // An entry whose item the master data doesn't know is passed over, so its place counts as empty
  // here and in findFreeArea.
  for (const auto& [index, spot] : customer().part<IslandState>().islands.indexArray)
    if (index.islandNo == number && FindIslandItemData(index.itemID)) return index.itemID;
  return 0;
}

std::optional<int32> IslandAreaManager::findFreeArea() const {
  for (int32 number = 1; number <= kPlaces; ++number)
    if (itemIn(number) == 0) return number;
  return {};
}

void IslandAreaManager::put(int32 number, int32 item) {
  auto& places = customer().part<IslandState>().islands.indexArray;
  // Old entries go first, which leaves at most one for a place.
  std::erase_if(places, [=](const auto& place) { return place.index.islandNo == number; });
  if (item) places.push_back({.index = {int16(number), item}});
}

// What is shown

void IslandAreaManager::MapChange(int32 item, int32 number) {
  put(number, item);
  MoveIndexMap(number);
}

void IslandAreaManager::MoveIndexMap(int32 number) {
  // _item has to be set before load, which looks up the air by it. The area ID is one above the
  // place: place 3 is area 4, and islandNo gives 3 again.
  _item = itemIn(number);
  m_nowAreaID = number + 1;
  load(FindIslandItemData(_item));
  if (auto player = Player::Instance()) player->setNewMap();
}

void IslandAreaManager::load(const std::shared_ptr<const ItemDB>& land) {
  look.ClearMap();
  // The list is emptied here, so that onStep no longer updates anything of the former place.
  for (auto& guest : std::exchange(_guests, {}))
    if (guest.model) guest.model->Dispose();
  SetAreaMode(AREA_MODE_NORMAL);  // what greets players in the field does so here, too
  const int32 pack = land ? land->level & 0xFFFF : -1, model = land ? land->model : -1;
  const auto zipPath = fmt::format("land/pack_{}.zip", pack);
  const auto entry = [&](const char* what, const char* end) {
    return fmt::format("pack_{}/{}_{}{}", pack, what, model, end);
  };
  addModel(AreaLook::MAIN, zipPath, entry("field", "_a.d4d"));
  addModel(AreaLook::OBJECTS, zipPath, entry("field", "_b.d4d"));
  addGuest(zipPath, entry("sub", ""));
  UpdateRenderQueues();
  ground = Ground({heights(zipPath, entry("height", ".bmp"))});
  _fishing = heights(zipPath, entry("f_height", ".bmp"));

  // The listed air needs both the setting at 1 and a line for this item; otherwise the usual air
  // of the model is taken.
  const bool isListed = featureConfig().isReadIslandSettingFromText == 1;
  auto air = (isListed ? airOf(_item) : std::nullopt).value_or(usualAir(model));
  air.hasFog = air.fog.a > 0;
  look.setAir(air);

  // An empty place starts at 32, 32. For an island, bits 16 to 23 of range are the first
  // coordinate and bits 0 to 7 the second, so 0x200010 gives 32 and 16.
  constexpr float kMiddle = 32;
  // Without the reset, isInHouse would stay true after leaving a house. The branch below must
  // follow the ground and the air, because addInside marks cells in the one and replaces the
  // background of the other.
  _door.reset();
  if (land && land->type == IslandObject::HOUSE)
    addInside(zipPath, *land);
  else if (land)
    setStartPoint(float(land->range >> 16 & 0xFF), float(land->range & 0xFF));
  else
    setStartPoint(kMiddle, kMiddle);
  // Done last, when both addGuest and addInside have added their models.
  for (auto& guest : _guests) guest.model->object().setLayer(int32(eLayer::Field), true);
  setStartRotation(0);
}

void IslandAreaManager::addModel(AreaLook::Kind kind, const std::string& zipPath,
                                 const std::string& fileName) {
  // An absent file is passed over, and a model that fails to load is disposed of before it reaches
  // look.
  if (!NativeUnzip::checkZipedFile(zipPath, fileName)) return;
  auto& model = ModelFactory::Instantiate<ObjectD4D>(&fieldTree());
  model.initialize();
  model.m_animeSpeed = 16;
  if (model.loadZip(zipPath, fileName, &fieldTree()) != 0) return model.Dispose();
  model.setPosition(placeOf(fileName));
  model.update();
  model.SetRenderType(kind == AreaLook::MAIN ? RenderType::FIELD_A : RenderType::FIELD_B);
  model.object().setLayer(int32(eLayer::Field), true);
  model.playAnim();
  look.add(kind, &model);
}

// Reads the door and drops the result; only whether readDoor throws matters.
bool IslandAreaManager::isEnterable(const ItemDB& house) try {
  readDoor(house);
  return true;
} catch (const DataError& error) {
  logError("the house {} can't be entered: {}", house.id, error.what());
  return false;
}

/// Walls and a floor, and the door that nothing may stand before.
void IslandAreaManager::addInside(const std::string& zipPath, const ItemDB& house) try {
  const auto entry = [&](const char* what, int32 number, const char* end) {
    return fmt::format("pack_{}/{}_{}{}", packOf(house), what, number, end);
  };
  // Read first, because a throw here leaves _door empty and adds neither walls nor floor.
  _door = readDoor(house);
  const auto [x, z, width, depth] = *_door;
  auto& floor = ground.getHeightMap();
  // Marks the door's cells and a rim of one cell around them: x 10 and width 2 give columns 9 to
  // 12.
  for (int32 column = x - 1; column <= x + width; ++column)
    for (int32 row = z - 1; row <= z + depth; ++row) floor.setTempHmapAdd(column, row, 1);

  addModel(AreaLook::MAIN, zipPath, entry("home", house.model, ".d4d"));
  auto& boards = ModelFactory::Instantiate<Objectmbac>(&fieldTree());
  boards.initialize();
  boards.loadMbackBmpMtraZip(zipPath, entry("floor", house.model, ".mbac"),
                             entry("floor", house.texture, ".bmp"), "", &fieldTree());
  boards.SetRenderType(RenderType::FIELD_A);
  const auto place = islandSettings().floors.find(house.id);
  const Vector2 at = place == islandSettings().floors.end() ? Vector2{} : place->second;
  boards.setPosition({at.x, 0, at.y});
  // As a guest, the floor is updated by onStep and disposed of by the next load.
  _guests.push_back({&boards, boards.m_position});
  // The call in load came before the walls and the floor were added, so they need another.
  UpdateRenderQueues();

  constexpr float kStart = 21;
  if (house.range)  // the other way round than islands have it
    setStartPoint(float(house.range & 0xFF), float(house.range >> 16 & 0xFF));
  else
    setStartPoint(kStart, kStart);
  // Replaces the background that load set through setAir.
  look.setBackColor(41, 28, 24, 255);
} catch (const DataError& error) {
  logError("the house {} can't be entered: {}", house.id, error.what());
}

/// A scene, a figure or both, at a place that a file tells.
void IslandAreaManager::addGuest(const std::string& zipPath, const std::string& name) try {
  if (!NativeUnzip::checkZipedFile(zipPath, name + ".bin")) return;
  const auto file = NativeUnzip::getZipedFile(zipPath, name + ".bin");
  if (!file || file->empty()) return;
  ByteReader reader(*file);
  reader.skip(4);
  // The first flag is inverted: 0 means that the scene turns to the player. Three big-endian
  // integers follow for the place.
  const bool looksAtPlayer = reader.byte() == 0, hasFigure = reader.byte() != 0;
  const auto number = [&] { return float(reader.big<int32>()); };
  const float x = number(), y = number(), z = number();
  const Vector3 place{x, y + .5f, z};

  auto& scene = ModelFactory::Instantiate<ObjectD4D>(&fieldTree());
  scene.initialize();
  scene.m_animeSpeed = 16;
  // A scene that fails to load doesn't stop the figure, so either can come alone.
  if (scene.loadZip(zipPath, name + ".d4d", &fieldTree()) == 0) {
    // Only the model is shifted by half a cell. The guest keeps the unshifted place, from which
    // onStep measures the direction to the player.
    scene.setPosition(name == "pack_1/sub_102" ? place : place - Vector3{.5f, 0, .5f});
    _guests.push_back({&scene, place, looksAtPlayer});
  } else {
    scene.Dispose();
  }
  if (!hasFigure) return;
  auto& figure = ModelFactory::Instantiate<Objectmbac>(&fieldTree());
  figure.initialize();
  figure.loadMbackBmpMtraZip(zipPath, name + ".mbac", name + ".bmp", "", &fieldTree());
  figure.setPosition(place);
  _guests.push_back({&figure, place});
} catch (const DataError& error) {
  logError("{}.bin: {}", name, error.what());
}

void IslandAreaManager::onStep() {
  AreaManager::onStep();
  const Vector3 player = surroundings().player();
  for (auto& [model, place, looksAtPlayer] : _guests) {
    if (!model) continue;
    if (looksAtPlayer) model->setRotation(yawOf(player - place));
    model->update();
  }
}

}  // namespace morva
