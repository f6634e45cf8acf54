/*
 * Builds the codec for the daily bonus records.
 */
#include "net/packets/bonus.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<StampSeat>;
// Here id is an ordinary member that travels, unlike StampSeat's static packet id.
template struct Wire<StampGift>;
template struct Wire<StampGetGift>;
template struct Wire<CampaignBonusUnit>;
template struct Wire<CampainBonusArray>;
template struct Wire<DailyBonusDays>;
template struct Wire<DailyBonusGift>;

}  // namespace morva
