/*
 * Sends the bare packet id and waits for no answer.
 */
#include "net/requests/ban.h"

#include "net/send.h"

namespace morva {

void BanAccept() { send(PI_BanAccept); }

}  // namespace morva
