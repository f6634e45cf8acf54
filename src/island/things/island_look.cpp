/*
 * Turns the view to one thing after another through a single panel, which remembers the uuids
 * already shown. next() picks a thing and hands it to at(), which creates the panel if there is
 * none and tells the manager where to look. onStep() closes the panel again through PushReturn().
 */
#include "island/things/island_look.h"

#include "characters/player.h"
#include "island/things/island_object_manager.h"
#include "island/things/island_tools.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

IslandObjectManager& allThings() { return *IslandObjectManager::Instance(); }

Ref<IslandObject> nearestBut(const std::vector<int32>& shown) {
  const Vector3 player = Player::Instance()->m_position;
  const auto distance = [&](const IslandObject& thing) {
    return length(Vector2{player.x, player.z} - thing.pose().at);
  };
  Ref<IslandObject> nearest;
  for (const auto& [uuid, thing] : allThings().getIslandObjList())
    if (allThings().isNear(*thing) && !std::ranges::count(shown, uuid) &&
        (!nearest || distance(*thing) < distance(*nearest)))
      nearest = thing;
  return nearest;
}

}  // namespace

void IslandLook::at(Ref<IslandObject> thing) {
  if (!thing) return;
  auto look = findAny<IslandLook>();
  if (!look) {
    const auto panel = UIResourcesLoader::create(TemplateName);
    if (!panel) return;
    look = panel->find<IslandLook>();
    // The thing beside the player counts as shown from the start, so that next() doesn't come to
    // it before the others.
    if (const auto near = allThings().getNearObj()) look->_shown.push_back(near->uuid());
  }
  look->_shown.push_back(thing->uuid());
  look->_now = thing;
  allThings().setNearObj(thing);
  allThings().lookAt(thing);
}

void IslandLook::next() {
  const auto look = findAny<IslandLook>();
  const auto near = allThings().getNearObj();  // which needs no look at first
  // With A, B and C from near to far and the player beside A, the calls show B, then C. Then
  // nothing is left, the list is emptied and A comes.
  auto thing = nearestBut(look   ? look->_shown
                          : near ? std::vector{near->uuid()}
                                 : std::vector<int32>());
  if (!thing) {
    if (look) look->_shown.clear();
    thing = nearestBut({});
  }
  at(thing);
}

bool IslandLook::end() {
  const auto look = findAny<IslandLook>();
  if (!look) return false;
  look->PushReturn();  // and there is none any more
  return true;
}

void IslandLook::onStep() {
  if (!_now || Player::Instance()->IsMove()) return PushReturn();
  IslandTools::showButtons(false);
}

void IslandLook::PushReturn() {
  IslandTools::showButtons(true);
  allThings().lookAt(nullptr);
  // The near object was replaced by at(), so it is searched for again.
  allThings().SearchNearObject();
  destroy(Ref<SceneObject>(object()));
}

}  // namespace morva
