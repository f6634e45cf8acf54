/*
 * Shows a copy of the player's avatar on a menu stand. showPlayer replaces the copy, and tryOn
 * starts from that fresh copy, changes one item and moves the camera. rebuild instead reloads the
 * present copy from its own fields. All of them end in pose, which picks the stance by
 * _dispEquipWeapon, and all but showPlayer need the copy that onCreate makes.
 */
#include "characters/player_avater_view.h"

#include "characters/player.h"
#include "characters/preview_head.h"
#include "engine/base/clock.h"
#include "state/master/item.h"

namespace morva {
namespace {

using enum Morva_Avatar::Slot;

/// What belongs to the head is looked at from near.
Vector3 cameraFor(const ItemDB& item) {
  // This goes by the order of the enum: types up to TYPE_FACE get the near camera. Later types,
  // and items without preview data, get the centre one.
  const auto head = GetPreviewHeadData(item.id);
  return head && head->type <= PreviewHeadData::TYPE_FACE
             ? PlayerAvaterView::CAM_POS_DEFAULT_HEAD
             : PlayerAvaterView::CAM_POS_DEFAULT_CENTER;
}

}  // namespace

void PlayerAvaterView::onCreate() {
  FigureView::onCreate();
  showPlayer();
}

void PlayerAvaterView::showPlayer() {
  if (PlayerAvatar) PlayerAvatar->Dispose();
  PlayerAvatar = Player::Instance()->getAvatar().Clone();
  PlayerAvatar->SetParent(&stand());
  PlayerAvatar->object().setLayer(stand().layer(), true);
  PlayerAvatar->SetRenderTextureMode(true);
  place({}, 0);
  pose();
}

void PlayerAvaterView::tryOn(const ItemDB& item) {
  _dispEquipWeapon = item.isFieldWeapon() || item.isIslandWeapon();
  showPlayer();
  PlayerAvatar->ChangeAvatarEquip(item.id);
  PlayerAvatar->Rebuild();
  pose();
  setCamera(cameraFor(item));
}

void PlayerAvaterView::rebuild() {
  auto& avatar = *PlayerAvatar;
  // An appearance ID of 0 means none is set, so the equipped item shows through.
  const auto worn = [&](int32 appearance, int32 slot) {
    return appearance ? appearance : avatar.getEquipID(slot);
  };
  avatar.load(avatar.m_gender, avatar.m_hairMbac, avatar.m_hairBmp,
              worn(avatar.m_appearanceWeaponID, WEAPON), worn(avatar.m_appearanceBodyID, ARMOR),
              worn(avatar.m_appearanceHatID, HAT),
              worn(avatar.m_appearanceDecorationID, DECORATION), avatar.m_faceBmp);
  pose();
}

void PlayerAvaterView::setDispEquipWeapon(bool shown) {
  _dispEquipWeapon = shown;
  pose();
}

void PlayerAvaterView::pose() {
  if (_dispEquipWeapon)
    PlayerAvatar->setMtraAnim(PlayerAvatar->getWeaponType(), -1);
  else
    PlayerAvatar->setMtraAnim(NORMAL, 0);
}

void PlayerAvaterView::onStep() { PlayerAvatar->AnimUpdate(); }

void PlayerAvaterView::onFixedStep() {
  constexpr float kPixels = 25;
  if (!_pinchValueFunctuion->IsPinching) return followFinger();
  if (!_useViewDistanceMove) return;
  // A pinch value of 50 gives -50 / 25 = -2, times kFixedStep: the camera nears, but z stays
  // between 1.2 and 4.
  const float way = -_pinchValueFunctuion->PinchValue() / kPixels * float(kFixedStep);
  setCamera({_cameraPos.x, _cameraPos.y,
             std::clamp(_cameraPos.z + way, CAM_POS_DEFAULT_HEAD.z, CAM_POS_DEFAULT_CENTER.z)});
}

}  // namespace morva
