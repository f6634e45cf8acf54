// Letters between players.
#include "net/packets/mail.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveNewMail(const ZeroPacket&) { customer().raise(CHANGE_FLAG::MAIL_NEW); }
const auto newMail = on<ReceiveNewMail>(PI_MailNewRecieve);

}  // namespace
}  // namespace morva
