/*
 * Asks for letters and changes them. Reading hands the server's reply to the caller, while
 * answering, deleting and sending settle by themselves: when no answer comes, they ask again for
 * whatever the deed may have changed.
 */
#include "net/requests/mail.h"

#include "net/deed.h"
#include "net/requests/bag.h"
#include "state/customer.h"
#include "state/mail.h"

namespace morva {

void sendInquiryNewMail() { send(PI_MailCheckRequest); }

Task<Reply<TitleArrayPacket>> RequestMailTitleList(CancelToken token) {
  return ask<TitleArrayPacket>(PI_MailTitleList, kPatience, token);
}

Task<Reply<MailPacket>> RequestMailBody(PrimalKeyPacket mail, CancelToken token) {
  // Only a body with the same sender and time is taken, so that one told for another letter
  // doesn't pass for this one.
  return askAbout<MailPacket>(PI_MailReadBody, mail, kPatience, std::move(token),
                              [mail](const MailPacket& told) {
                                return told.title.fromavataruuid == mail.fromavataruuid &&
                                       told.title.sendtime == mail.sendtime;
                              });
}

Task<Reply<ItemPacket>> RequestMailItemInfo(PrimalKeyPacket mail, CancelToken token) {
  return ask<ItemPacket>(PI_MailItemInfo, std::move(mail), kPatience, token);
}

namespace {

/// The letters as they are now, and what came with them.
void readMails() { send(PI_MailTitleList), SendItemList(); }

}  // namespace

Settling<ResultPacket> AnswerMail(PrimalKeyPacket mail, bool accepts, CancelToken token) {
  using Answer = Settled<ResultPacket>;
  // Without an answer the attached item may or may not have been taken, so both the letters and
  // the bag are read again.
  return askAndSettle<ResultPacket>(accepts ? Answer(PI_MailAssent) : PI_MailOpposition, mail,
                                    kPatience, std::move(token), kStoredAlready, readMails);
}

Settling<ResultPacket> DeleteMail(PrimalKeyPacket mail, CancelToken token) {
  // Holds the key by value, since it runs after this function has returned. It changes a copy of
  // the titles and puts the whole list back.
  const auto follow = [=] {
    auto titles = customer().part<Mailbox>().titles.value();
    std::erase_if(titles, [&](const TitlePacket& title) {
      return title.fromavataruuid == mail.fromavataruuid && title.sendtime == mail.sendtime;
    });
    customer().part<Mailbox>().titles = std::move(titles);
  };
  return askAndSettle<ResultPacket>(PrimalKeyArrayPacket{{mail}}, kPatience, std::move(token),
                                    ifGranted(follow), readMails);
}

Settling<ResultPacket> SendMail(WritePacket mail, CancelToken token) {
  // Only the bag is read again after silence, as what was attached may have left it.
  return askAndSettle<ResultPacket>(mail, kPatience, std::move(token), kStoredAlready,
                                    SendItemList);
}

Settling<ResultPacket> sendReport(int32 whom, ReportReason reason, std::string title,
                                  std::string body, CancelToken token) {
  constexpr int8 kReport = 5;
  // A report travels as a letter of its own type, with the player in subData and the reason in
  // itemnum: Fraud goes out as 4. The order of ReportReason is therefore part of what the server
  // reads.
  return SendMail({.title = std::move(title),
                   .body = std::move(body),
                   .type = kReport,
                   .subData = whom,
                   .itemnum = int8(reason)},
                  std::move(token));
}

}  // namespace morva
