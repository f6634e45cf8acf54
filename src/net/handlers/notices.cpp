// What the operators tell all players.
#include "net/on.h"
#include "net/packets/chat.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveNoticeChatLog(std::shared_ptr<NoticeChatLogPacketArray> notices) {
  customer().notices = std::move(notices);
}
const auto noticeChatLog = on<RecieveNoticeChatLog>(PI_NoticeChatLog);

}  // namespace
}  // namespace morva
