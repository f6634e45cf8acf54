#include "net/requests/mail.h"

#include "net/packets/mail.h"
#include "net/send.h"

namespace morva {

void sendInquiryNewMail() { send(PI_MailCheckRequest); }

void sendReport(int32 whom, ReportReason reason, std::string title, std::string body) {
  constexpr int8 kReport = 5;
  send(WritePacket{.title = std::move(title),
                   .body = std::move(body),
                   .type = kReport,
                   .subData = whom,
                   .itemnum = int8(reason)});
}

}  // namespace morva
