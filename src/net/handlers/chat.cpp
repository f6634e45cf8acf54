// What the operators and the server tell in their own words.
#include "state/chat.h"

#include "net/on.h"
#include "net/packets/chat.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveNoticeChatLog(std::shared_ptr<NoticeChatLogPacketArray> notices) {
  customer().part<OperatorNotices>().chatLog = std::move(notices);
}
const auto noticeChatLog = on<ReceiveNoticeChatLog>();

}  // namespace
}  // namespace morva
