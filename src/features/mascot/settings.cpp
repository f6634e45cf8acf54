/*
 * Keeps what each character wants to see of mascots in the device's preferences, under keys made
 * of world, name and setting. Reads come from one cached set, rebuilt when the preferences'
 * revision, the world or the name differs; writes go to the preferences and leave the cache alone.
 * For the server, the counts for party and others are reduced to one of four values.
 */
#include "features/mascot/settings.h"

#include "engine/base/global.h"
#include "engine/settings/preferences.h"
#include "net/requests/mascot.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/servers.h"

namespace morva {
namespace {

using enum MascotSetting;

constexpr int32 kMost = 9;

struct SettingKey {
  const char* key;  // as they have always been spelled, and mixed up
  int32 otherwise;
};
// The row is found by the number of its MascotSetting, so the order must match that enum, whatever
// the key says: row 0 is DRAW_MY_MASCOT_AREA although its key ends in num. A changed key would no
// longer find what players have saved.
constexpr SettingKey kSettings[] = {
    {"mascot_my_num", MASCOT_EVERYWHERE},     {"mascot_my_area", kMost},
    {"mascot_friend_num", MASCOT_EVERYWHERE}, {"mascot_friend_area", kMost},
    {"mascot_pt_area", MASCOT_EVERYWHERE},    {"mascot_pt_num", 1},
    {"mascot_no_pt_area", MASCOT_EVERYWHERE}, {"mascot_no_pt_mum", 1},
};

/// What one character has chosen. Each frame asks, so that it is looked up only when it may differ.
struct Choices {
  int32 revision = 0, world = 0;
  std::string name;
  std::array<int32, std::size(kSettings)> values{};
};
Global<Choices> theChoices;

std::string_view ownName() {
  const auto& figure = customer().part<MorvaAvatar>().figure;
  return figure ? std::string_view(figure->name) : "";
}

std::string keyOf(const SettingKey& setting) {
  // World 3 and the name Mia give W3Miamascot_my_num.
  return fmt::format("W{}{}{}", servers().worldNumber, ownName(), setting.key);
}

}  // namespace

int32 getMascotSetting(MascotSetting which) {
  auto& [revision, world, name, values] = *theChoices;
  const auto now = std::tuple(preferences().revision(), servers().worldNumber, ownName());
  if (now != std::tie(revision, world, name)) {
    std::tie(revision, world, name) = now;
    std::ranges::transform(kSettings, values.begin(), [](const auto& setting) {
      // Capped on reading, since the preferences hold the value as it was set: a stored 12 counts
      // as 9.
      return std::min(preferences().get(keyOf(setting), setting.otherwise), kMost);
    });
  }
  return values[size_t(which)];
}

void setMascotSetting(MascotSetting which, int32 value) {
  preferences().set(keyOf(kSettings[size_t(which)]), value);
  preferences().save();
}

void NativeConnection::SendMascotSetting() {
  enum { ALL_DISP = 0, ONLY_PARTY = 1, ONLY_OTHER = 2, NONE_ANYONE = 4 };
  // Only the counts are asked, not the areas, so the answer doesn't change when the player walks
  // out of town.
  const bool ofParty = getMascotSetting(DRAW_FRIEND_MASCOT_NUM) > 0;
  const bool ofOthers = getMascotSetting(DRAW_OTHER_MASCOT_NUM) > 0;
  SendVicinageMascotSetting(ofParty ? (ofOthers ? ALL_DISP : ONLY_PARTY)
                                    : (ofOthers ? ONLY_OTHER : NONE_ANYONE));
}

}  // namespace morva
