/*
 * Replaces the whole stored fortune with what the packet tells, its type doubling as the state,
 * and raises no flag.
 */
#include "state/buff_fortune.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveFortune(const FortunePacketRes& fortune) {
  customer().part<Fortune>() = {.state = fortune.type, .today = fortune};
}
const auto fortune = on<ReceiveFortune>();

}  // namespace
}  // namespace morva
