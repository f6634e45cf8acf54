// What becomes of the account's characters.
#include "net/packets/avatar.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveCharacterRenameTicketUse(const ResultPacket& answer) {
  constexpr int32 kWaits = -1, kFailed = 1;  // -1 from the server is a failure like any other
  customer().renameResult = answer.result == kWaits ? kFailed : answer.result;
}
const auto characterRename = on<ReceiveCharacterRenameTicketUse>(PI_CharacterRenameTicketUse);

}  // namespace
}  // namespace morva
