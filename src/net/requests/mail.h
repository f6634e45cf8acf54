// Letters between players, and reports to the operators. A mail is known by its sender and its
// time.
#pragma once
#include <string>

#include "net/deed.h"
#include "net/packets/mail.h"

namespace morva {

/// Has the server tell whether there is a new one.
void sendInquiryNewMail();

/// Mailbox has them then.
Task<Reply<TitleArrayPacket>> RequestMailTitleList(CancelToken token);
Task<Reply<MailPacket>> RequestMailBody(PrimalKeyPacket mail, CancelToken token);
/// What comes with it, as it is.
Task<Reply<ItemPacket>> RequestMailItemInfo(PrimalKeyPacket mail, CancelToken token);
/// Takes what comes with it, or accepts the invitation; else refuses it.
Settling<ResultPacket> AnswerMail(PrimalKeyPacket mail, bool accepts, CancelToken token);
Settling<ResultPacket> DeleteMail(PrimalKeyPacket mail, CancelToken token);

/// What the server says to all of these. Others only failed.
enum MailError : int8 {
  ERR_Success = 0,
  ERR_TargetLost = 1,
  ERR_MailboxFull = 2,
  ERR_Expired = 4,  // an invitation
  ERR_Item = 5,
  ERR_Ban = 7,
  ERR_Expiration_Over = 11  // a gift
};

Settling<ResultPacket> SendMail(WritePacket mail, CancelToken token);

enum class ReportReason : int8 { CharacterName, Chat, Nuisance, Bug, Fraud, Other };
/// Tells the operators of somebody. Nobody has to wait for the answer.
Settling<ResultPacket> sendReport(int32 whom, ReportReason reason, std::string title,
                                  std::string body, CancelToken token);

}  // namespace morva
