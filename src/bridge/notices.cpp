/*
 * Asks the server for the notice chat log, after letting go of the one held.
 */
#include "bridge/notices.h"

#include "net/client_socket.h"
#include "state/customer.h"
#include "state/notices.h"

namespace morva::NativeConnection {

void requestNoticeChatLog() {
  customer().part<Notices>().chatLog = nullptr;
  clientSocket().SendZeroPacket(PI_NoticeChatLog);
}

}  // namespace morva::NativeConnection
