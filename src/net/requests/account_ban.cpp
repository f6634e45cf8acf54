#include "net/requests/account_ban.h"

#include "net/send.h"

namespace morva {

void BanAccept() { send(PI_BanAccept); }

}  // namespace morva
