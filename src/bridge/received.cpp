#include "bridge/received.h"

#include "engine/base/log.h"
#include "state/customer.h"

namespace morva::NativeConnection {
namespace {

constinit std::array<void (*)(), size_t(RECIEVED::DATA_FROM_SERVER_FAMILIAR_INFO) + 1> readers{};

/// Whatever goes wrong with one of them, the others are read.
void read(RECIEVED code) try {
  if (auto reader = readers.at(size_t(code))) reader();
} catch (const std::exception&) {
  logException(std::current_exception(), "while received data was read");
}

}  // namespace

void GetRecievedDataFromServerList() {
  for (auto code : customer().takeReceived()) read(code);
}

bool reads(RECIEVED code, void (*reader)()) {
  readers.at(size_t(code)) = reader;
  return true;
}

}  // namespace morva::NativeConnection
