// What the server gives for coming back each day.
#include "state/bonus.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveRequestStamp(const StampSeat& card) {
  customer().part<StampCard>().card = card;
  customer().raise(CHANGE_FLAG::STAMP);
}
const auto stamp = on<RecieveRequestStamp>();

}  // namespace
}  // namespace morva
