// What the operators and the server tell in their own words.
#include "state/notices.h"

#include "net/on.h"
#include "net/packets/chat.h"
#include "net/packets/message.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveNoticeChatLog(std::shared_ptr<NoticeChatLogPacketArray> notices) {
  customer().part<Notices>().chatLog = std::move(notices);
}
const auto noticeChatLog = on<ReceiveNoticeChatLog>();

void ReceiveServerDisplayMessage(std::shared_ptr<DisplayMessagePacketRes> message) {
  customer().part<Notices>().displayMessages.push_back(std::move(message));
}
const auto displayMessage = on<ReceiveServerDisplayMessage>();

}  // namespace
}  // namespace morva
