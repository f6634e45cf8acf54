/*
 * Keeps a figure for the pets at large on the island, finds the one beside the player and decides
 * when news about pets may be told. update() does this in a fixed order: news, figures, the
 * nearest pet, and then the life of each figure, which depends on who is near. The count that Busy
 * keeps is shared with the conversations about pets and holds back further news, while what the
 * player says reaches the pets through a listener added in onCreate().
 */
#include "island/pet_care/island_pet_manager.h"

#include "bridge/connection.h"
#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/object/scene.h"
#include "features/chat/speech.h"
#include "foundation/localized_text.h"
#include "island/land/island_area_manager.h"
#include "island/pet_care/pet_flows.h"
#include "island/pet_care/pet_menu.h"
#include "island/things/island_look.h"
#include "island/things/island_object_manager.h"
#include "presentation/script/stamp_card.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/pet_care.h"
#include "state/settings/feature_config.h"
#include "text/conversions.h"
#include "ui/log/text_log.h"
#include "ui/ui_hierarchy_manager.h"
#include "world/surroundings.h"

namespace morva {
namespace {

using namespace NativeConnection;

const auto placedPetManager = inScenes<IslandPetManager>("Island");

}  // namespace

// These may overlap, so they are counted, and the flag in the customer's state falls with the last
// one. The manager must be there when one is made.
IslandPetManager::Busy::Busy() : _manager(Instance()) {
  customer().part<IslandState>().caresForPets = ++_manager->_busy > 0;
}
IslandPetManager::Busy::~Busy() {
  auto* manager = _manager.get();
  // The manager may have gone in the meantime, with its count; then nobody is cared for any more.
  customer().part<IslandState>().caresForPets = manager && --manager->_busy > 0;
}

void IslandPetManager::onCreate() {
  Singleton::onCreate();
  playerSpeaks().add(_listening, [this](const std::string& said) { CamonPet(said); });
}

/// One new figure a frame: each has to be loaded.
void IslandPetManager::matchFigures() {
  const auto shown = petCare().atLarge();
  std::erase_if(_figures, [&](const auto& one) {
    const auto& [uuid, figure] = one;
    const bool stays = std::ranges::any_of(shown, [&](const auto* pet) {
      // A pet whose kind has changed needs another model, so its old figure goes and a new one is
      // made under the same uuid.
      return pet->status.status.uuid == uuid && pet->status.status.id == figure->about.id;
    });
    if (!stays) destroy(Ref<SceneObject>(figure->object()));
    return !stays;
  });
  for (const auto* pet : shown) {
    auto& figure = _figures[pet->status.status.uuid];
    if (figure) continue;
    figure = ModelFactory::Instantiate<IslandPet>(&object());
    // Ends the loop after the first new figure; the next frame goes on with the next pet that
    // lacks one.
    return figure->appear(*pet);
  }
}

void IslandPetManager::relocate() {
  for (const auto& [uuid, figure] : _figures)
    if (const auto* pet = petCare().find(uuid); figure && pet) figure->place(*pet);
}

void IslandPetManager::rescue() {
  const auto area = IslandAreaManager::Instance();
  if (area->isInHouse()) return;  // they are outside
  // Where the blocks can't help a pet out, it is placed anew as at the start of its day.
  for (const auto& [uuid, figure] : _figures)
    if (const auto* pet = petCare().find(uuid);
        figure && pet && !area->blocks.rescue(figure->m_position))
      figure->place(*pet);
}

void IslandPetManager::update() {
  const bool isOutdoors = !IslandAreaManager::Instance()->isInHouse();
  tellNews();
  if (isOutdoors) matchFigures();
  // Indoors this clears _near, so touch() finds no pet there.
  find();
  for (const auto& [uuid, figure] : _figures) {
    const auto* pet = petCare().find(uuid);
    if (!figure || !pet) continue;
    if (_near == uuid) figure->stopFollowing();  // it has come
    if (isOutdoors)
      figure->live(*pet, _near == uuid);
    else
      figure->hide();
  }
}

/// Of a pet and a thing, the player means the pet while it is there. Only their own have a ring.
void IslandPetManager::find() {
  constexpr float kNear = 4;
  // Forgotten in each frame and found anew, so that no pet stays near once one of the conditions
  // below fails.
  const bool wasNear = std::exchange(_near, {}).has_value();
  const auto player = Player::Instance();
  if (islandScene() == ISLAND_SCENE_INVIT || IslandAreaManager::Instance()->isInHouse() ||
      !player || surroundings().hasHandsFull() || findAny<IslandLook>())
    return;
  float nearest = kNear;
  for (const auto& [uuid, figure] : _figures) {
    if (!figure) continue;
    const Vector3 way = figure->m_position - player->m_position;
    // The way on the ground is squared, the height isn't: 1.5 aside and 1 up make 2.25 + 1 = 3.25,
    // which is near. On the level, near means less than 2 units away.
    const float distance = way.x * way.x + way.z * way.z + std::abs(way.y);
    if (distance < nearest) nearest = distance, _near = uuid;
  }
  auto& things = *IslandObjectManager::Instance();
  // While a pet was near, the things had no nearest one. It is sought again once the pet is out of
  // reach.
  if (!_near && wasNear) things.SearchNearObject();
  if (!_near) return;
  things.setNearObj(nullptr);
  if (*_near != PetCare::kGuest) things.ringAround(_figures[*_near]->m_position, {2, 2});
}

bool IslandPetManager::touch() {
  if (!_near || isBusy()) return false;
  openPetMenu(*_near);
  return true;
}

bool IslandPetManager::isPlayerFree() const {
  return !isBusy() && UIHierarchyManager::Instance()->GetAllHierarchyCount() == 0;
}

/// A new wild pet waits until nobody is busy with another, results until the player is free.
void IslandPetManager::tellNews() {
  auto& leavesUntil = customer().part<IslandState>().leavesUntil;
  // 0 means that no time is running. This comes before the question whether the player is busy, so
  // the time also ends in the middle of a conversation.
  if (leavesUntil > 0 && clock().frameTime() >= leavesUntil) {  // nobody has answered
    leavesUntil = 0;
    petCare().stay();
  }
  if (isBusy() || StampManager::isToCome() || !Player::Instance()->isLoginGame) return;
  // Taken out at once, so that a guest is announced no more than once. While somebody is busy the
  // lines above return first and it stays for later.
  if (auto next = std::exchange(petCare().nextGuest, {})) {
    if (petCare().welcome(*next) && islandScene() != ISLAND_SCENE_INVIT)
      textLog().say(MSG_INFO, "wild_pet_visit"_text, petCare().guest->status.status.name);
  }
  // tellResults() holds a Busy as long as it runs, which keeps isPlayerFree() false, so a second
  // one doesn't begin beside it.
  if (isPlayerFree() && petCare().news()) PetFlows::tellResults();
}

void IslandPetManager::CamonPet(const std::string& said) {
  constexpr int32 kIgnores = 300, kComes = 600;
  if (featureConfig().isCammonPet != 1 || islandScene() == ISLAND_SCENE_INVIT ||
      IslandAreaManager::Instance()->isInHouse())
    return;
  const std::string words = withEqualBlanks(said);
  for (const auto& [uuid, figure] : _figures) {
    const auto* pet = petCare().find(uuid);
    if (!figure || !pet || isWild(*pet) || figure->isCalled()) continue;
    const auto& [name, love] = std::tie(pet->status.status.name, pet->status.status.love);
    // The name may stand anywhere in what was said, so one sentence can call several pets. Blanks
    // are made equal on both sides before they are compared.
    if (name.empty() || words.find(withEqualBlanks(name)) == words.npos) continue;
    // Above 600 it comes for sure, below 300 it never does, and from 300 up to and including 600 a
    // draw decides.
    const bool comes = love > kComes || (love >= kIgnores && randomBetween(0, 99) > 50);
    if (comes) figure->call();
    textLog().say(comes ? MSG_INFO : MSG_ERROR, comes ? "is_noticed_me"_text : "is_ignoring"_text,
                  name);
  }
}

}  // namespace morva
