/*
 * Marks the daily raid as having news when either of two notices comes; what they carry isn't
 * looked at.
 */
#include "state/raid.h"

#include "net/on.h"
#include "net/packets/basic.h"
#include "net/packets/raid.h"
#include "state/customer.h"

namespace morva {
namespace {

void receiveNotice(const ZeroPacket&) { customer().part<DailyRaid>().hasNews = true; }
const auto notices = on<receiveNotice>(PI_DailyRaidNoticeWinPrizeRate, PI_DailyRaidNoticeTally);

}  // namespace
}  // namespace morva
