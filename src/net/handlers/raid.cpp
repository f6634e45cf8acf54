#include "state/raid.h"

#include "net/on.h"
#include "net/packets/basic.h"
#include "state/customer.h"

namespace morva {
namespace {

/// A section of the day has begun, or its prize was drawn.
void ReceiveDailyRaidUINotice(const ZeroPacket&) { customer().part<DailyRaid>().hasNews = true; }
const auto raidNews =
    on<ReceiveDailyRaidUINotice>(PI_DailyRaidNoticeWinPrizeRate, PI_DailyRaidNoticeTally);

}  // namespace
}  // namespace morva
