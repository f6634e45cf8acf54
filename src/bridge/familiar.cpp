// What the player reads of the familiars.
#include "foundation/localized_text.h"
#include "presentation/overlay/text_log.h"
#include "skills/presentation/messages.h"
#include "state/news.h"

namespace morva {
namespace {

/// Behind all that it has done until then.
void tellFamiliarStops() {
  NativeConnection::getServerMessageFromNative();
  textLog().SetLog(MSG_BATTLE, getRString("familiar_stop"));
}
const auto stops = onChange(RECIEVED::DATA_FROM_SERVER_FAMILIAR_STOP).add(tellFamiliarStops);

}  // namespace
}  // namespace morva
