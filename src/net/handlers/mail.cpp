// Letters between players.
#include "state/mail.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveMailTitles(const TitleArrayPacket& all) {
  customer().part<Mailbox>().titles = all.array;
}
const auto mailTitles = on<ReceiveMailTitles>();

void ReceiveNewMail(const ZeroPacket&) { customer().raise(CHANGE_FLAG::MAIL_NEW); }
const auto newMail = on<ReceiveNewMail>(PI_MailNewRecieve);

}  // namespace
}  // namespace morva
