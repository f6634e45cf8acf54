/*
 * Sends a bare packet id, with no record and no waiting.
 */
#include "net/requests/account_ban.h"

#include "net/packets/account.h"
#include "net/send.h"

namespace morva {

void BanAccept() { send(PI_BanAccept); }

}  // namespace morva
