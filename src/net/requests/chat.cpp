#include "net/requests/chat.h"

#include "net/send.h"
#include "state/customer.h"
#include "state/notices.h"

namespace morva {

void requestNoticeChatLog() {
  customer().part<Notices>().chatLog = nullptr;
  send(PI_NoticeChatLog);
}

}  // namespace morva
