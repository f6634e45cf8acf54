// What the player's character wears and looks like.
#include "characters/player.h"
#include "foundation/shadow_plane.h"
#include "state/avatar.h"
#include "state/customer.h"

namespace morva {

void Player::SetFigure() {
  const PersonaFigure& look = *customer().part<MorvaAvatar>().figure;
  const auto& equip = look.equip;
  m_name = look.name;
  _avatar->load(look.gender, look.hairType, look.hairColor, equip[PersonaFigure::EQ_WEAPON],
                equip[PersonaFigure::EQ_BODY], equip[PersonaFigure::EQ_APPEND],
                equip[PersonaFigure::EQ_ACCESSORY], look.faceType);
  _avatar->setMtraAnim(NORMAL, 0);
  object().setLayer(object().layer(), true);
}

void Player::setAlpha(int32 alpha) {
  Object3D::setAlpha(alpha);
  if (_avatar && _avatar->avatarModel)
    _avatar->avatarModel->SetBaseColor({1, 1, 1, float(getAlpha()) / 255});
}

void Player::SettingDrawShadow(bool shown) {
  auto shadow = object().findBelow<ShadowGen>(true);
  if (shown && !shadow) ModelFactory::Instantiate<ShadowGen>(&object());
  if (!shown && shadow) destroy(Ref<SceneObject>(shadow->object()));
}

}  // namespace morva
