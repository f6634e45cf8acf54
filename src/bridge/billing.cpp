/*
 * Marks the stored item count as unknown with -1, then asks the server for a fresh one.
 */
#include "bridge/billing.h"

#include "net/client_socket.h"
#include "net/packets/billing.h"
#include "state/customer.h"

namespace morva::NativeConnection {

void RequestBillingItemCount(int32 itemId) {
  customer().setBillingItemCount(-1, -1);
  clientSocket().SendPacket(PI_BillingItemCount, RequestBillingItemCountPacket{itemId});
}

}  // namespace morva::NativeConnection
