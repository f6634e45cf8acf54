/*
 * Asks the server for the bonus status without waiting for it.
 */
#include "net/requests/growth.h"

#include "net/packets/growth.h"
#include "net/send.h"

namespace morva {

void RequestBonusStatusFromServer() { send(PI_PowerUp); }

}  // namespace morva
