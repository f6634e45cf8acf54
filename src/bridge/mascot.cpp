/*
 * Keeps the mascot settings in the preferences, apart for each world and character name, and boils
 * two of them down to the one choice the server is told. Reads fall back to a default and are
 * capped at kMost, while writes are stored as given and saved at once. Storing tells the server
 * nothing; that takes a call of SendMascotSetting.
 */
#include "bridge/mascot.h"

#include "engine/settings/preferences.h"
#include "net/requests/mascot.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/servers.h"

namespace morva {
namespace {

using enum MascotSetting;

constexpr int32 kMost = 9;

struct Setting {
  const char* key;  // as they have always been spelled, and mixed up
  int32 otherwise;
};
// Indexed by the MascotSetting value, so the rows must stay in the order of that enum.
constexpr Setting kSettings[] = {
    {"mascot_my_num", MASCOT_EVERYWHERE},     {"mascot_my_area", kMost},
    {"mascot_friend_num", MASCOT_EVERYWHERE}, {"mascot_friend_area", kMost},
    {"mascot_pt_area", MASCOT_EVERYWHERE},    {"mascot_pt_num", 1},
    {"mascot_no_pt_area", MASCOT_EVERYWHERE}, {"mascot_no_pt_mum", 1},
};

// Without a figure the name part is empty: world 3 then gives "W3mascot_my_num".
std::string keyOf(MascotSetting which) {
  const auto& figure = customer().part<MorvaAvatar>().figure;
  return fmt::format("W{}{}{}", servers().worldNumber, figure ? figure->name : "",
                     kSettings[size_t(which)].key);
}

}  // namespace

int32 getMascotSetting(MascotSetting which) {
  return std::min(preferences().get(keyOf(which), kSettings[size_t(which)].otherwise), kMost);
}

void setMascotSetting(MascotSetting which, int32 value) {
  preferences().set(keyOf(which), value);
  preferences().save();
}

void NativeConnection::SendMascotSetting() {
  enum { ALL_DISP = 0, ONLY_PARTY = 1, ONLY_OTHER = 2, NONE_ANYONE = 4 };
  const bool ofParty = getMascotSetting(DRAW_FRIEND_MASCOT_NUM) > 0;
  const bool ofOthers = getMascotSetting(DRAW_OTHER_MASCOT_NUM) > 0;
  SendVicinageMascotSetting(ofParty ? (ofOthers ? ALL_DISP : ONLY_PARTY)
                                    : (ofOthers ? ONLY_OTHER : NONE_ANYONE));
}

}  // namespace morva
