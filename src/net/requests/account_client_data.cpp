/*
 * Loads and saves the data in ClientDataBinary, and notes there how each request went.
 */
#include "net/requests/account_client_data.h"

#include "net/ask.h"
#include "state/account_client_data.h"
#include "state/customer.h"

namespace morva {

Task<bool> RequestClientDataBinAsync(CancelToken token) {
  auto data = co_await ask<ClientDataPacket>(PI_ClientDataLoad, kPatience, token);
  auto& kept = customer().part<ClientDataBinary>();
  kept.state = data ? ClientDataBinary::DONE : ClientDataBinary::FAILED;
  // After a failed load the earlier data stays.
  if (data) kept.data = data.record;
  co_return bool(data);
}

Task<std::optional<bool>> SendClientDataBinAsync(CancelToken token) {
  // Comes before WAITING is set, so that a call already cancelled leaves the state alone.
  token.throwIfCancelled();
  auto& kept = customer().part<ClientDataBinary>();
  kept.state = ClientDataBinary::WAITING;
  auto answer = co_await ask<ResultPacket>(PI_ClientDataSave, *kept.data, kPatience, token);
  const bool saved = answer && answer->result == 0;
  kept.state = saved ? ClientDataBinary::DONE : ClientDataBinary::FAILED;
  // A result other than 0 gives false and silence gives none, though the state is FAILED for both.
  co_return answer ? std::optional(saved) : std::nullopt;
}

}  // namespace morva
