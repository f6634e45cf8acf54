// Letters between players, and reports to the operators. A mail is known by its sender and its
// time.
#pragma once
#include <string>
#include <vector>

#include "net/ask.h"
#include "net/packets/mail.h"

namespace morva {

/// Has the server tell whether there is a new one.
void sendInquiryNewMail();

Task<Reply<TitleArrayPacket>> RequestMailTitleList(CancelToken token);
Task<Reply<MailPacket>> RequestMailBody(PrimalKeyPacket mail, CancelToken token);
/// What comes with it, as it is.
Task<Reply<ItemPacket>> RequestMailItemInfo(PrimalKeyPacket mail, CancelToken token);
/// Takes what comes with it, or accepts the invitation; else refuses it.
Task<Reply<ResultPacket>> AnswerMail(PrimalKeyPacket mail, bool accepts, CancelToken token);
/// Ends with the last answer, and gives the first one that is no success.
Task<Reply<ResultPacket>> DeleteMails(std::vector<PrimalKeyPacket> mails, CancelToken token);

enum MailError : int8 { ERR_Success, ERR_Expiration_Over = 11 };  // others only failed

Task<Reply<ResultPacket>> SendMail(WritePacket mail, CancelToken token);

enum class ReportReason : int8 { CharacterName, Chat, Nuisance, Bug, Fraud, Other };
/// Tells the operators of somebody. Nobody has to wait for the answer.
void sendReport(int32 whom, ReportReason reason, std::string title, std::string body);

}  // namespace morva
