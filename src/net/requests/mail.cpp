#include "net/requests/mail.h"

#include "net/send.h"

namespace morva {

void sendInquiryNewMail() { send(PI_MailCheckRequest); }

}  // namespace morva
