#include "net/requests/chat.h"

#include "net/send.h"
#include "state/chat.h"
#include "state/customer.h"

namespace morva {

void requestNoticeChatLog() {
  customer().part<OperatorNotices>().chatLog = nullptr;
  send(PI_NoticeChatLog);
}

}  // namespace morva
