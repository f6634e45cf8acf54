#include "net/requests/mail.h"

namespace morva {

void sendInquiryNewMail() { send(PI_MailCheckRequest); }

Task<Reply<TitleArrayPacket>> RequestMailTitleList(CancelToken token) {
  return ask<TitleArrayPacket>(PI_MailTitleList, kPatience, token);
}

Task<Reply<MailPacket>> RequestMailBody(PrimalKeyPacket mail, CancelToken token) {
  return askAbout<MailPacket>(PI_MailReadBody, mail, kPatience, std::move(token),
                              [mail](const MailPacket& told) {
                                return told.title.fromavataruuid == mail.fromavataruuid &&
                                       told.title.sendtime == mail.sendtime;
                              });
}

Task<Reply<ItemPacket>> RequestMailItemInfo(PrimalKeyPacket mail, CancelToken token) {
  return ask<ItemPacket>(PI_MailItemInfo, std::move(mail), kPatience, token);
}

Task<Reply<ResultPacket>> AnswerMail(PrimalKeyPacket mail, bool accepts, CancelToken token) {
  return ask<ResultPacket>(accepts ? Asked<ResultPacket>(PI_MailAssent) : PI_MailOpposition,
                           std::move(mail), kPatience, token);
}

Task<Reply<ResultPacket>> DeleteMails(std::vector<PrimalKeyPacket> mails, CancelToken token) {
  std::vector<Task<Reply<ResultPacket>>> questions;
  for (auto& mail : mails)
    questions.push_back(
        ask<ResultPacket>(PrimalKeyArrayPacket{{std::move(mail)}}, kPatience, token));
  Reply<ResultPacket> all;
  for (auto& question : questions) {
    const auto answer = co_await std::move(question);
    if (!all || all->result == 0) all = answer;
    if (!answer) co_return answer;
  }
  co_return all;
}

Task<Reply<ResultPacket>> SendMail(WritePacket mail, CancelToken token) {
  return ask<ResultPacket>(std::move(mail), kPatience, token);
}

void sendReport(int32 whom, ReportReason reason, std::string title, std::string body) {
  constexpr int8 kReport = 5;
  SendMail({.title = std::move(title),
            .body = std::move(body),
            .type = kReport,
            .subData = whom,
            .itemnum = int8(reason)},
           {});
}

}  // namespace morva
