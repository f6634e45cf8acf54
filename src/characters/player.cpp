#include "characters/player.h"

#include "bridge/area_warp.h"
#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "state/customer.h"
#include "world/camera/camera_scene.h"
#include "world/people.h"
#include "world/surroundings.h"

namespace morva {
namespace {

Ref<Player> thePlayer;

const auto placedPlayer = inScenes<Player>("Game", "Island");

const auto toldPlayer = tellsCamera([](CameraScene& scene) {
  if (thePlayer) scene.player = {thePlayer->m_position, thePlayer->m_rotation.y};
});

}  // namespace

Ref<Player> Player::Instance() { return thePlayer; }

void Player::onCreate() {
  thePlayer = this;
  avatarUUID = customer().loginAvatarUuid;
  object().setLayer(int32(eLayer::Player));
  _avatar = ModelFactory::Instantiate<Morva_Avatar>(&object());
  _avatar->m_isPlayerAvatar = true;
  _autoMove = std::make_shared<AutoMoveManager>(routeWorld());
  surroundings().player = [] { return thePlayer ? thePlayer->m_position : Vector3{}; };
  surroundings().placePlayer = [](Vector3 place) {
    if (thePlayer) thePlayer->m_position = place;
  };
  surroundings().isWarping = isWarpExe;
  people().playerUuid = avatarUUID;
  people().player = this;
  initialize();
}

void Player::initialize() {
  Object3D::initialize();
  status = {.bHP = 250, .bMP = 300, .maxHP = 500, .maxMP = 300};
  bOriginalLevel = 0;
  m_abnormalTime.clear();
  walk = {};
}

void Player::update() {
  constexpr float kAlphaPerMillisecond = .25f;
  UpdateAutoMove();
  Move();
  if (getAlpha() < 255) addAlpha(int32(clock().frameMilliseconds() * kAlphaPerMillisecond));
  if (!surroundings().isScriptRunning()) countAilments();
  _avatar->AnimUpdate();
  if (_avatar->avatarModel) _avatar->avatarModel->m_renderType = RenderType::PLAYER;
  push();
  _avatar->DecideVisibleWeapon();
}

void Player::setMtraAnime(int32 set, int32 action) {
  if (isAlive()) _avatar->setMtraAnim(set, action);
}

}  // namespace morva
