/*
 * Stores the options in the preferences and carries out those that need more than storing, such as
 * the frame rate and the display of island equipment. KeptPer decides which key an Option uses.
 * Reading calls stored() again only when the preferences' revision, the avatar or the world has
 * changed; assigning writes and saves but leaves the cached value alone, so the next read relies
 * on the new revision.
 */
#include "bridge/options.h"

#include "engine/app/application.h"
#include "engine/base/global.h"
#include "net/requests/avatar_island_equip.h"
#include "state/customer.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

Global<Options> theOptions;

const char* cameraKey(bool island) { return island ? "ISLABD_CAMERA_POS" : "CAMERA_POS"; }
/// The operators have a say on islands alone.
bool keepsCameraPlace(bool island) {
  return options().SaveCameraPosFlag == Options::SETTING_ON &&
         (!island || featureConfig().isUseSettingSaveCameraPosition == 1);
}

}  // namespace

Options& options() { return *theOptions; }

template <class T, KeptPer per>
int32 Option<T, per>::avatar() {
  return customer().loginAvatarUuid;
}

template <class T, KeptPer per>
int32 Option<T, per>::world() {
  return per == KeptPer::CharacterOfWorld ? servers().worldNumber : 0;
}

// For avatar 42 in world 3, AUTO_NORMAL_ATTACK is kept as "AUTO_NORMAL_ATTACK42" and FOD_ID as
// "W3_AUUID42_FOD_ID".
template <class T, KeptPer per>
std::string Option<T, per>::key(int32 avatar) const {
  if (per == KeptPer::Device) return _key;
  if (!avatar) return "";
  if (per == KeptPer::Character) return _key + std::to_string(avatar);
  return fmt::format("W{}_AUUID{}_{}", world(), avatar, _key);
}

/// Those of a world's character were once kept without the world.
template <class T, KeptPer per>
T Option<T, per>::stored() const {
  // The value without the world only serves as the default, so one stored under the world's key
  // wins over it.
  const T otherwise = per == KeptPer::CharacterOfWorld
                          ? preferences().get(_key + std::to_string(avatar()), _default)
                          : _default;
  return preferences().get(key(avatar()), otherwise);
}

template <class T, KeptPer per>
Option<T, per>& Option<T, per>::operator=(T value) {
  if (const auto name = key(avatar()); !name.empty()) {
    preferences().set(name, value);
    preferences().save();
  }
  return *this;
}

template <class T, KeptPer per>
void Option<T, per>::forget(int32 avatarUuid) {
  // The key is built with the current world's number, so this must run while the character's own
  // world is the current one. Saving is left to the caller.
  preferences().remove(key(avatarUuid));
  // Otherwise stored() would fall back to this older value.
  if (per == KeptPer::CharacterOfWorld) preferences().remove(_key + std::to_string(avatarUuid));
}

// The members are defined in this file, so a combination that isn't listed here fails to link when
// it is used elsewhere.
template class Option<int32>;
template class Option<float>;
template class Option<int32, KeptPer::Character>;
template class Option<int32, KeptPer::CharacterOfWorld>;

void Options::setFast(bool fast) {
  application().setTargetFrameRate(fast ? 60 : 30);
  _frameRate = fast;
}

void Options::showIslandEquip(bool shown) {
  // Compared before the assignment below, so the server hears of real changes only.
  if (shown != showsIslandEquip()) DisplayIslandEquip(shown);
  _islandEquip = shown ? SETTING_ON : SETTING_OFF;
}

bool Options::showsCharaId() const {
  return featureConfig().isUseShowCharaID == 1 && _charaId == SETTING_ON;
}
void Options::showCharaId(bool shown) {
  if (featureConfig().isUseShowCharaID == 1) _charaId = shown ? SETTING_ON : SETTING_OFF;
}

std::string Options::cameraPlace(bool island) const {
  return keepsCameraPlace(island) ? preferences().get(cameraKey(island), "") : "";
}
void Options::keepCameraPlace(bool island, const std::string& place) {
  if (!keepsCameraPlace(island)) return;
  preferences().set(cameraKey(island), place);
  preferences().save();
}

void Options::forgetCharacter(int32 avatarUuid) {
  // Two loops, because the two lists hold pointers to different types. A new option kept per
  // character must be added to one of them, or its value outlives the character.
  for (auto* option :
       {&AutoNormalAttackFlag, &UnitTargetMenuDispFlag, &ShowBuffViewNum, &ChatFilterFlag})
    option->forget(avatarUuid);
  for (auto* option : {&FishingRod, &FishingFloat, &FishingBait, &FishingAtOnce, &OthersFishDisp,
                       &FishingHelpRead, &WornRod, &LaidAsideWeapon, &WornFloat, &LaidAsideSpecial})
    option->forget(avatarUuid);
  preferences().save();
}

}  // namespace morva
