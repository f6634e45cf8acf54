// Letters between players.
#include "state/mail.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveMailTitles(const TitleArrayPacket& all) {
  auto& mailbox = customer().part<Mailbox>();
  // The new list replaces the old one whole, and its arrival also takes back the mark that
  // ReceiveNewMail set.
  mailbox.titles = all.array, mailbox.hasNews = false;
}
const auto mailTitles = on<ReceiveMailTitles>();

// Only the news is marked here; the titles stay as they were.
void ReceiveNewMail(const ZeroPacket&) {
  customer().part<Mailbox>().hasNews = true;
  customer().raise(CHANGE_FLAG::MAIL_NEW);
}
const auto newMail = on<ReceiveNewMail>(PI_MailNewRecieve);

}  // namespace
}  // namespace morva
