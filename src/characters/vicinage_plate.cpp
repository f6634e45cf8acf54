// The name over another player.
#include "battle/familiar_ai.h"
#include "bridge/chara_id.h"
#include "characters/vicinage.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "presentation/overlay/name_plate.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/settings/feature_config.h"
#include "text/game_master_name.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

// Relations are matched by bits, and m_type may carry several at once, so the order of the table
// below decides: a guild member who is also in the party gets the party's colour. Alpha is the top
// byte.
struct RelationColor {
  uint8 relation;
  uint32 color;
  bool hasBackPlate = true;
};
/// The first that fits.
constexpr RelationColor kRelations[] = {
    {Vicinage::BLACKLIST, 0xFFFF1E6C, false},
    {Vicinage::PT, 0xFF28B4FA},
    {Vicinage::GUILD, 0xFF28DC6E},
    {Vicinage::FRIEND, 0xFF9933FF},
};

}  // namespace

std::string Vicinage::getName() const {
  return IsSummonedMonster() ? m_name : ConvertCharaID::getName(m_name, uuid);
}

void Vicinage::updatePlate(bool isShown, bool hasId) {
  constexpr float kPlayersHeight = 3, kNear = 32, kFar = 64;
  if (!isShown) {
    if (_plate) _plate->SetVisible(false);
    return;
  }
  if (!_plate) _plate = std::make_shared<NamePlate>();
  // Both texts are built again only when the name or the ID switch has changed; the frames between
  // reuse them.
  if (_plateName != m_name || _plateId != hasId) {
    _plateName = m_name;
    _plateId = hasId;
    _plateIdText = hasId && !IsSummonedMonster() && !isGameMasterName(m_name)
                       ? "ID:" + ConvertCharaID::getID(uuid)
                       : "";
    _plateText = IsSummonedMonster()
                     ? m_name + getRString("unit_name_plate_index"_text, familiarIndex + 1)
                     : m_name;
  }
  if (featureConfig().isUseOnlineStatus == 1) statusID = customer().part<OnlineStatuses>().of(uuid);
  NamePlate::Parameters look{.name = _plateText, .second = _plateIdText, .hp = m_HpPer};
  if (featureConfig().is_plyer_name_delete == 1) look.name = {};
  look.online = statusID;
  look.hasBigGauge = look.comesFirst = isFamiliarOf(customer().loginAvatarUuid);
  const auto relation = std::ranges::find_if(
      kRelations, [&](const RelationColor& one) { return m_type & one.relation; });
  if (relation != std::end(kRelations)) {
    look.color = relation->color;
    // This overrides the comesFirst that was set above for the player's own familiars: a relation
    // without a back plate turns it off again.
    look.hasBackPlate = look.comesFirst = relation->hasBackPlate;
  } else {
    // Only those without a relation get here, so distance neither fades nor hides the plates of
    // party, guild, friends or blocked players.
    const float distance = MagnitudeXZ(fieldCamera().getEye(), m_position);
    if (distance >= kFar) return _plate->SetVisible(false);
    if (distance >= kNear) {  // a stranger's name fades
      // Alpha falls from 240 at 32 units towards 0 at 64: at 48 it is (64 - 48) * 240 / 32 = 120,
      // shifted above the light grey.
      look.color = uint32((kFar - distance) * 240 / kNear) << 24 | 0xE0E0E0;
      look.hasBackPlate = false;
      look.hp = -1;
    }
  }
  const float height = IsSummonedMonster() ? FamiliarData::kindOf(_guise.magicalModel()).plateHeight
                                           : kPlayersHeight;
  _plate->SetDrawParameter({m_position.x, m_position.y + height, m_position.z}, look);
}

}  // namespace morva
