/*
 * Takes the player into a pet's house, keeps its picture and menu going frame by frame, and
 * carries out changes of who lives there. A visit asks, stores the layout, and behind a fade loads
 * the floor and model, after which onStep drives the figure, the tools and the camera. A move sees
 * the old figure off, sends the request and lets in whoever the state names afterwards. The state
 * is changed by callbacks handed to the requests, not by the figures, so onStep can bring the
 * picture back in line with it. While a move runs, _isChanging keeps onStep from doing so too
 * early.
 */
#include "island/pet_care/pet_house.h"

#include "bridge/connection.h"
#include "engine/base/at_end.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "gfx/archives/native_unzip.h"
#include "island/pet_care/pet_show.h"
#include "island/things/island_layout.h"
#include "island/things/island_look.h"
#include "island/things/island_object_manager.h"
#include "island/things/use_thing.h"
#include "net/requests/pet_care.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/pet_care.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"
#include "ui/windows/window_text_list_index_select.h"
#include "world/motion_time.h"

namespace morva {
namespace {

constexpr const char* kMenu = "UI_Menu_IslandPetHouseMenu";
constexpr float kCameraSeconds = .4f;  // from the whole house to the pet
constexpr Color kDark{41 / 255.f, 28 / 255.f, 24 / 255.f, 1};

/// Who moves trains no more.
void rest(int32 uuid) {
  const auto* pet = uuid ? petCare().find(uuid) : nullptr;
  // Zero, an unknown pet and one that is already at rest send nothing, so callers may call this
  // without checking first.
  if (pet && pet->status.traningNo != PetBaseIslandStatusPacket::RELAX)
    RequestPetTraining(uuid, PetBaseIslandStatusPacket::RELAX, {});
}

/// A layout that was made before would undo it. One more would undo a move that has no answer yet.
void rememberHomes() {
  const bool isBuilding = NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT;
  if (isBuilding && IslandLayout::isOpen()) IslandLayout::changed();
}

/// The houses know who lives there.
void leaveHouse(int32 pet) {
  const auto things = IslandObjectManager::Instance();
  // Empty things have tenant 0. Without this check a call for pet 0 would match each of them and
  // report changes to the layout.
  if (!things || !pet) return;
  for (const auto& [uuid, thing] : things->getIslandObjList())
    if (thing->tenant() == pet) thing->setTenant(0), rememberHomes();
}

/// Whoever lives there is free then. By its uuid, for the island may have begun anew.
PetMoved moveInto(const IslandObject& house) {
  // The last tenant is noted when the request is made, as the house may name another one by the
  // time of the answer.
  return [house = house.uuid(), last = house.tenant()](int32 pet) {
    rest(pet);
    // This has to come before setTenant below, or the new home would be cleared too. If pet 7
    // moves from house A to house B, where 9 lives, A is set to 0, 9 rests and is free, and B gets
    // 7. For pet 0 the first two steps do nothing, and B just ends up empty.
    leaveHouse(pet);
    const auto things = IslandObjectManager::Instance();
    const bool isAtHome = NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_INVIT;
    const auto home = things && isAtHome ? things->getNowObj(house) : nullptr;
    rest(last);
    petCare().settle(last, PetBaseIslandStatusPacket::FREE);
    // The pets' own states are brought up to date even when the house is gone or the player is
    // visiting elsewhere. Only the mark on the house is left out then.
    if (!home) return;
    home->setTenant(pet);
    rememberHomes();
  };
}

/// Guests come to see the pet.
void enterPetHouse(const Ref<IslandObject>& house) {
  using namespace NativeConnection;
  // An empty house on someone else's island can't be entered. At home it can, since that is where
  // a pet is moved in.
  if (house->tenant() || islandScene() != ISLAND_SCENE_INVIT) PetHouse::visit(house);
}
const auto petHouses = thingUses({
    {IslandObject::PET_HOUSE, enterPetHouse, &FeatureConfig::isIslandPetHouseFlg},
    {IslandObject::TRAINING_HOUSE, enterPetHouse, &FeatureConfig::isIslandPetHouseFlg},
});

}  // namespace

bool PetHouse::isOne(int32 thing) {
  return featureConfig().isIslandPetHouseFlg == 1 && IslandObject::isPetHouse(thing);
}

IslandPetStatusPacket* PetHouse::tenantOf(const IslandObject& house) {
  // A tenant's number alone isn't enough: the pet must be known and have the HUT bit set,
  // otherwise the house counts as empty.
  auto* pet =
      isOne(house.getObjType()) && house.tenant() ? petCare().find(house.tenant()) : nullptr;
  return pet && pet->status.type & PetBaseIslandStatusPacket::HUT ? pet : nullptr;
}

void PetHouse::evict(const IslandObject& house) {
  if (auto* pet = tenantOf(house)) {
    // The bit is added to the others, so HUT stays set and the pet is still known as one with a
    // house. settle takes just this bit away again.
    pet->status.type |= PetBaseIslandStatusPacket::HOMELESS;
    rest(house.tenant());
  }
}

Task<int32> PetHouse::chooseTenant(int32 item, Ref<SceneObject> owner) {
  std::vector<std::string> names;
  std::vector<int32> homeless;
  for (const auto& pet : petCare().pets)
    if (pet.status.type & PetBaseIslandStatusPacket::HOMELESS)
      names.push_back(pet.status.status.name), homeless.push_back(pet.status.status.uuid);
  int32 houses = 0;
  for (const auto& [one, count] : customer().part<IslandState>().paidItems)
    if (const auto kind = FindIslandItemData(one); kind && isOne(kind->type)) houses += count;
  // An empty house is offered only if there are more houses than homeless pets. With 3 houses and
  // 2 homeless pets there is a third row with uuid 0; with 3 and 3 there is none, so the player
  // has to pick a pet.
  if (int32(homeless.size()) < houses)
    names.push_back(getRString("pet_house_empty"_text)), homeless.push_back(0);
  const int32 row = co_await ask<WindowTextListIndexSelect>(
      {.HeaderText = FindIslandItemData(item)->name, .TextList = names}, owner);
  // Names and uuids were added in pairs, so the row of the one list is the index into the other.
  co_return homeless[size_t(row)];
}

void PetHouse::settle(IslandObject& house, int32 pet) {
  house.setTenant(pet);
  if (auto* found = pet ? petCare().find(pet) : nullptr)
    found->status.type &= ~PetBaseIslandStatusPacket::HOMELESS;
}

IslandPetStatusPacket* PetHouse::tenant() const { return tenantOf(*_house); }
bool PetHouse::hasTools() const { return _house->getObjType() == IslandObject::TRAINING_HOUSE; }

// In and out

Task<> PetHouse::visit(Ref<IslandObject> house) {
  if (!co_await agrees(getRString("pet_house_confirm"_text), house->object(), "island")) co_return;
  // The server hears who lives there by itself, and not from a layout that is older
  if (!co_await answered(IslandLayout::save(house->whileAlive())))
    co_return co_await IslandWords::tellUnstored(house->object());
  UIFadeScreenManager::FadeProcessState state;
  state.FunctionAsync = [=] { return enter(house); };
  co_await UIFadeScreenManager::get().FadeProcessAsync(std::move(state));
}

Task<bool> PetHouse::enter(Ref<IslandObject> house) {
  IslandLook::end();
  const Ref inside = &SceneObject::create("PetHouse").add<PetHouse>();
  try {
    inside->open(house);
  } catch (const DataError& error) {
    logError("the pet house {} can't be entered: {}", house->item(), error.what());
    // _house is set before loading can fail. A house left half open would pass the first check of
    // onStep and then read a floor that isn't there.
    destroyNow(Ref<SceneObject>(inside->object()));
    co_return false;
  }
  co_await MenuCreater::CreateMenuAsync(kMenu);
  co_return true;
}

void PetHouse::open(Ref<IslandObject> house) {
  _house = house;
  const auto& kind = house->kind();
  // The pack is in the low 16 bits only. A level of 0x10003 gives pack 3, so with model 5 the
  // heights are read from pack_3/height_5.bin in land/pack_3.zip.
  const int32 pack = kind.level & 0xFFFF;
  const auto zipPath = fmt::format("land/pack_{}.zip", pack);
  const auto entry = [&](const char* what, int32 number, const char* end) {
    return fmt::format("pack_{}/{}_{}{}", pack, what, number, end);
  };
  const auto heights = NativeUnzip::getZipedFile(zipPath, entry("height", kind.model, ".bin"));
  if (!heights) throw DataError("it has no floor");
  _floor = std::make_shared<const PetHouseFloor>(PetHouseFloor::read(*heights));

  _inside = &ModelFactory::Instantiate<Objectmbac>(&object());
  _inside->initialize();
  const auto scene = entry("in", kind.model, ".d4d");
  // A .d4d scene is preferred where the pack has one. Otherwise the model and its picture are
  // loaded apart, and the picture goes by the number of the texture, not of the model.
  if (NativeUnzip::checkZipedFile(zipPath, scene))
    _inside->loadD4DMBACZip(zipPath, scene, 0, 0, &object());
  else
    _inside->loadMbackBmpMtraZip(zipPath, entry("in", kind.model, ".mbac"),
                                 entry("in", kind.texture, ".bmp"), "", &object());
  _inside->setPosition(HousePet::kHouse);
  _busy = std::make_unique<IslandPetManager::Busy>();
  _stage = std::make_unique<PetStage>(kDark);
  // Needs the floor and the stage, so it comes last. It sets the camera before the first step.
  look();
}

Task<> PetHouse::leave() {
  if (!co_await agrees(getRString("pet_house_exit"_text), object(), "island")) co_return;
  UIFadeScreenManager::FadeProcessState state;
  // Holds a Ref and calls a static method, as the house may be gone before the fade gets to it,
  // and end destroys the house itself.
  state.FunctionAsync = [self = Ref(this)] { return end(self); };
  co_await UIFadeScreenManager::get().FadeProcessAsync(std::move(state));
}

Task<bool> PetHouse::end(Ref<PetHouse> house) {
  UIHierarchyManager::Instance()->AllSubHierarchy();
  if (house) destroy(Ref<SceneObject>(house->object()));
  if (auto pets = IslandPetManager::Instance()) pets->relocate();
  co_return true;
}

// Who lives there

void PetHouse::show(Vector2 at) {
  const auto* pet = tenant();
  if (!pet) return;
  _pet = &ModelFactory::Instantiate<HousePet>(&object());
  _pet->initialize();
  _pet->moveIn(pet->status.status, _floor, at);
}

Task<> PetHouse::seeOff() {
  if (!_pet) co_return;
  co_await _pet->walk(_floor->gate, whileAlive());
  co_await _pet->SetAlphaAsync(/*in=*/false, whileAlive());
  // _pet is emptied before the figure is disposed of, so nothing can reach a figure that is
  // already gone.
  std::exchange(_pet, nullptr)->Dispose();
}

Task<> PetHouse::letIn() {
  show(_floor->gate);
  if (!_pet) co_return;
  // Not awaited on purpose: the pet fades in while it walks. On its way out the fade starts only
  // at the gate.
  _pet->SetAlphaAsync(/*in=*/true, whileAlive());
  co_await _pet->walk(_floor->middle, whileAlive());
  _pet->liveOn();
}

/// Whoever lives there then comes in.
Task<> PetHouse::change(std::function<Deed<bool>()> ask) {
  auto block = InputBlock::raise();
  // Otherwise onStep would put the old pet back in the middle as soon as seeOff has removed it.
  _isChanging = true;
  const AtEnd over([this] { _isChanging = false; });  // then whoever lives there shows again
  co_await seeOff();
  // The request is made only now, after the walk out, so moveInto reads the last tenant at this
  // point. On a refusal the state is unchanged and letIn brings the same pet back.
  const auto isDone = co_await answeredInTime(ask());
  co_await letIn();
  _isChanging = false;
  block.release();
  // No answer in time leaves isDone empty and is not told as a refusal. Input is released first,
  // so the player can close the message.
  if (isDone && !*isDone) co_await IslandWords::tellRefusal(object());
}

Task<> PetHouse::moveIn(int32 pet) {
  return change([=, this] {
    return RequestPetHouse({pet, _house->uuid()}, moveInto(*_house), whileAlive());
  });
}

Task<> PetHouse::moveInStored(int32 pet) {
  return change([=, this] {
    return RequestStoredPetHouse({pet, _house->uuid()}, moveInto(*_house), whileAlive());
  });
}

Task<> PetHouse::store() {
  return change([this, pet = _house->tenant()] {
    return RequestPetDeposit(pet, /*ticket=*/0, [pet] { leaveHouse(pet); }, whileAlive());
  });
}

// Food

Ref<FoodSpot> PetHouse::layFoodSpot() {
  removeFoodSpot();
  _food = &ModelFactory::Instantiate<FoodSpot>(&object());
  _food->initialize();
  _food->lay(_floor, HousePet::kHouse);
  return _food;
}

void PetHouse::removeFoodSpot() {
  if (auto* food = std::exchange(_food, nullptr).get()) food->Dispose();
}

Task<> PetHouse::comeToFood() {
  if (!_food) co_return;
  const Vector2 at = _food->at();
  // The pet walks to whole cells: food at 3.7, 5.2 sends it to 3, 5. The place is copied
  // beforehand because the spot is removed afterwards.
  co_await _pet->walk({std::floor(at.x), std::floor(at.y)}, whileAlive());
  removeFoodSpot();
}

Task<> PetHouse::eat() {
  _isPetWatched = true;
  // The clamp in look makes the nearness exactly 1 in the end, so it can be compared with ==. It
  // grows only while the house's own menu is on top, hence the limit of 0.8 seconds.
  co_await until([this] { return _nearness == 1; }, kCameraSeconds * 2, whileAlive());
  co_await PetShow::flash(PetShow::EATEN, _pet->m_position);
}

void PetHouse::liveOn() {
  removeFoodSpot();
  _isPetWatched = false;
  if (_pet) _pet->liveOn();
}

// What shows

void PetHouse::look() {
  constexpr float kWholeHouse = 21, kPet = 10, kAbove = 2.5f;
  const float step = clock().frameSeconds() / kCameraSeconds;
  // The camera needs kCameraSeconds for the whole way, whatever the frame rate: at 60 frames a
  // second a step is about 0.042, which makes 24 frames. Halfway, the view size is 15.5.
  _nearness = std::clamp(_nearness + (_isPetWatched ? step : -step), 0.f, 1.f);
  const Vector3 middle = HousePet::kHouse + Vector3{_floor->middle.x, 0, _floor->middle.y};
  const Vector3 center = lerp(middle, _pet ? _pet->m_position : middle, _nearness);
  _stage->look(center - PetStage::kPlace + Vector3{0, kAbove, 0},
               std::lerp(kWholeHouse, kPet, _nearness));
}

void PetHouse::onStep() {
  if (!_house) return void(end(this));  // the island has begun anew
  if (!_isChanging) matchFigure();
  const auto* pet = tenant();
  // Only news of the same pet is passed on. Another uuid needs a new figure, which is
  // matchFigure's work.
  if (_pet && pet && pet->status.status.uuid == _pet->about.uuid) _pet->change(pet->status.status);
  if (_pet) _pet->live(hasTools() && pet && pet->status.traningNo != 0);
  moveTools();
  const auto menus = UIHierarchyManager::Instance();
  if (menus->GetTopMenuHierarchyName() == kMenu) look();
  // A menu takes a while to load, so one that is on its way counts as open. Otherwise each frame
  // until then would ask for another.
  if (menus->GetAllHierarchyCount() || MenuCreater::IsLoaded() || WindowCreater::IsLoaded()) return;
  if (!_isChanging) liveOn();  // the last menu may have been closed during a meal
  MenuCreater::CreateMenuAsync(kMenu);
}

/// The server may have agreed to a change after nobody waited for it any more.
void PetHouse::matchFigure() {
  const auto* pet = tenant();
  if (_pet && (!pet || pet->status.status.uuid != _pet->about.uuid))
    std::exchange(_pet, nullptr)->Dispose();
  if (!_pet) show(_floor->middle);
}

/// The one that the pet uses. Each has an action of its own, and comes to its end by itself.
void PetHouse::moveTools() {
  const auto tool = _pet ? _pet->tool() : std::nullopt;
  // Set only when it differs, so a running action isn't chosen anew in each frame. Without a tool
  // the index stays, and ONCE lets the last action run out.
  if (tool && _inside->getAnimIndex() != int32(*tool)) _inside->setAnimIndex(int32(*tool));
  _inside->m_maxFrame = _inside->GetAnimMaxFrame(_inside->getAnimIndex());
  _inside->m_repeatFlag = tool ? Objectmbac::REPEAT : Objectmbac::ONCE;
  _inside->m_animeSpeed = motionStep();
  _inside->islupdate();
  _inside->drawFrame();
}

}  // namespace morva
