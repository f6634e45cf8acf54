/*
 * Builds the player's character from the customer's stored figure and keeps it in one global
 * reference. Everything else reaches it through callbacks: the surroundings read and set its
 * place, a map change puts it at the area's start, and the camera takes its position and yaw.
 * Until standPlayer has run, the map change and the camera pass over it.
 */
#include "scenes/game/own_figure.h"

#include "characters/vicinage.h"
#include "engine/base/global.h"
#include "foundation/layers.h"
#include "scenes/game/game_scene.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "world/area/area_manager.h"
#include "world/area/map_change.h"
#include "world/camera/camera_scene.h"
#include "world/surroundings.h"

namespace morva {
namespace {

Global<Ref<Vicinage>> own;

const auto atEntry = onMapChange(MapChange::PLACE_PLAYER, [](AreaManager& area) {
  if (!*own) return;
  const auto start = area.getStartPoint();
  // The start is a point on the map, so its y becomes z and the ground gives the height: (10, 20)
  // on ground 3 high leads to (10, 3, 20).
  surroundings().placePlayer({start.x, area.ground.getHeight(start), start.y});
  (*own)->setRotation(area.getStartRotation());
});

const auto seen = tellsCamera([](CameraScene& scene) {
  if (*own) scene.player = {.position = (*own)->m_position, .yaw = (*own)->m_rotation.y};
});

}  // namespace

// The customer's figure must be there already; it is read without a test.
void standPlayer() {
  const auto& figure = *customer().part<MorvaAvatar>().figure;
  const auto& equip = figure.equip;
  *own = ModelFactory::Instantiate<Vicinage>(&GameScene::Instance()->VicinageTree());
  (*own)->initialize();
  (*own)->uuid = figure.uuid;
  (*own)->m_name = figure.name;
  (*own)->load(figure.gender, figure.hairType, figure.hairColor, equip[PersonaFigure::EQ_WEAPON],
               equip[PersonaFigure::EQ_BODY], equip[PersonaFigure::EQ_APPEND],
               equip[PersonaFigure::EQ_ACCESSORY], figure.faceType);
  (*own)->object().setLayer(int(eLayer::Player), true);
  // Both callbacks look the reference up at each call instead of capturing the character, so they
  // follow whichever one was made last. Without one the place is the zero vector, and placing does
  // nothing.
  surroundings().player = [] { return *own ? (*own)->m_position : Vector3{}; };
  surroundings().placePlayer = [](Vector3 place) {
    if (*own) (*own)->setPosition(place);
  };
}

void updatePlayer() {
  if (*own) (*own)->update();
}

}  // namespace morva
