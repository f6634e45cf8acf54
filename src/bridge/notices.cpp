#include "bridge/notices.h"

#include "net/client_socket.h"
#include "state/customer.h"

namespace morva::NativeConnection {

void requestNoticeChatLog() {
  customer().notices = nullptr;
  clientSocket().SendZeroPacket(PI_NoticeChatLog);
}

}  // namespace morva::NativeConnection
