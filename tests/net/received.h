// Hands a record to its receive handler, as if the game server had sent it.
#pragma once
#include "net/on.h"

namespace morva {

template <class Record>
void received(PacketIdToClient id, const Record& record) {
  Bytes payload;
  Wire<Record>::append(record, payload);
  if (auto error = gameHandlers[id]->receive(id, payload)) std::rethrow_exception(error);
}

}  // namespace morva
