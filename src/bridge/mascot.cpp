#include "bridge/mascot.h"

#include "engine/settings/preferences.h"
#include "net/requests/mascot.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/servers.h"

namespace morva::NativeConnection {

void SendMascotSetting() {
  enum { ALL_DISP = 0, ONLY_PARTY = 1, ONLY_OTHER = 2, NONE_ANYONE = 4 };
  const auto character =
      fmt::format("W{}{}", servers().worldNumber, customer().part<MorvaAvatar>().figure->name);
  const bool ofParty = preferences().get(character + "mascot_pt_num", 1) > 0;
  const bool ofOthers = preferences().get(character + "mascot_no_pt_mum", 1) > 0;  // spelled so
  const int8 whose =
      ofParty ? (ofOthers ? ALL_DISP : ONLY_PARTY) : (ofOthers ? ONLY_OTHER : NONE_ANYONE);
  SendVicinageMascotSetting(whose);
}

}  // namespace morva::NativeConnection
