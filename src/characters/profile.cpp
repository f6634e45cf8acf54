/*
 * Turns the packet that describes a character's profile card into the ProfileCard record, and the
 * record back into the packet that updates its layers. profileCard fills in display texts such as
 * job, guild and time since login, makes the colours opaque and reduces the base layer to a plain
 * colour. layersOf goes the other way for the font colour and the layers alone. Both rely on
 * colorOf giving the same colour for the same hsv, for that is how layersOf notices whether the
 * base colour was changed.
 */
#include "characters/profile.h"

#include "bridge/chara_id.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/numbers.h"
#include "state/jobs.h"

namespace morva::NativeConnection {
namespace {

constexpr uint32 kOpaque = 0xFF000000;

/// Lifted a little, so that what was made of whole numbers becomes the same ones again.
uint32 colorOf(const Vector3& hsv) {
  // The hue is kept in turns and wanted in degrees, so .5 becomes 180.
  return HSVToColor({hsv.x * 360, hsv.y, hsv.z * 1.001f}) | kOpaque;
}

std::string sinceLogin(int64 milliseconds) {
  constexpr int64 kMinute = 60'000, kHour = 60 * kMinute, kDay = 24 * kHour, kYear = 365 * kDay;
  struct Unit {
    int64 below, length;
    const char* text;
  };
  // The rows must rise by their bounds, since the first bound above the time wins: 90'000 ms is
  // past 1 but below an hour, so it is counted in minutes.
  constexpr Unit kUnits[] = {{1, 1, "chara_profile_last_login_now"_text},
                             {kHour, kMinute, "chara_profile_last_login_minute"_text},
                             {kDay, kHour, "chara_profile_last_login_hour"_text},
                             {kYear, kDay, "chara_profile_last_login_day"_text}};
  const auto* unit =
      std::ranges::find_if(kUnits, [=](const Unit& unit) { return milliseconds < unit.below; });
  // Past a year no row is found, and unit must not be read. Otherwise the count is rounded down
  // but is at least 1: 30 seconds give 0 minutes and are shown as 1.
  const auto text = unit == std::end(kUnits)
                        ? getRString("chara_profile_last_login_manymore"_text)
                        : getRString(unit->text, std::max<int64>(milliseconds / unit->length, 1));
  return getRString("chara_profile_last_login_str"_text, text);
}

}  // namespace

ProfileCard profileCard(const CharaProfileAppendPacket& told) {
  constexpr const char* kNoGuild = "_GM_NOAFFI";
  const auto& from = told.profile;
  ProfileCard card{
      .uuid = from.uuid,
      .name = ConvertCharaID::getName(from.name, from.uuid),
      .job = jobName(from.job),
      .guild = from.guild == kNoGuild ? getRString("chara_profile_no_guild"_text) : from.guild,
      .lastLogin = sinceLogin(from.lastLogin),
      .message = from.message,
      .look = {from.weapon, from.body, from.hat, from.add, from.motion},
      .gender = from.gender,
      .hairType = from.hairType,
      .hairColor = from.hairColor,
      .face = from.face,
      .fontColor = uint32(from.fontColor) | kOpaque,
      .shadowColor = uint32(told.backFontColor) | kOpaque,
      .config = told.config};
  for (size_t i = 0; i < card.layers.size(); ++i) {
    const auto& layer = from.layers.layer[i];
    card.layers[i] = {layer.resourceId,   {float(layer.hsv0), float(layer.hsv1), float(layer.hsv2)},
                      layer.posX,         layer.posY,
                      float(layer.scale), layer.angle};
  }
  auto& base = card.layers[ProfileCard::BASE];
  card.baseColor = colorOf(base.hsv);
  // Only the hsv survives; picture, place, scale and angle return to their defaults, whatever the
  // packet held.
  base = {.hsv = base.hsv};
  return card;
}

UpdateProfileCardLayerPacket layersOf(const ProfileCard& card) {
  UpdateProfileCardLayerPacket wish{.fontColor = int32(card.fontColor)};
  for (size_t i = 0; i < card.layers.size(); ++i) {
    const auto& [picture, hsv, x, y, scale, angle] = card.layers[i];
    wish.layers.layer[i] = {picture, hsv.x, hsv.y, hsv.z, x, y, scale, angle};
  }
  // An untouched base goes back with the very floats it came with, which a detour over 8 bits per
  // channel would round.
  if (card.baseColor == colorOf(card.layers[ProfileCard::BASE].hsv)) return wish;
  // Cuts one channel out of the colour: of 0xFF102030, shift 16 gives 0x10, 8 gives 0x20 and 0
  // gives 0x30.
  const auto part = [&](int32 shift) { return int32(card.baseColor >> shift & 255); };
  const auto base = RGBToHSV(part(16), part(8), part(0));
  auto& told = wish.layers.layer[ProfileCard::BASE];
  told.hsv0 = base[0], told.hsv1 = base[1], told.hsv2 = base[2];
  return wish;
}

}  // namespace morva::NativeConnection
