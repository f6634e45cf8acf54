// A card that gains a stamp each day, and a new card once it is full.
#include "foundation/calendar.h"
#include "net/packets/bonus.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/mail.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

constexpr int16 kFull = 5;
constexpr int32 kBluePotion = 9002;

struct StampCard {
  int16 level = 0, stamps = 0;
  int64 day = -1;       // of the last stamp
  int64 daysAhead = 0;  // for who doesn't want to wait
};

const auto rememberedStamps = remembers<StampCard>("stamps");

/// Once it was seen today there is none to show.
void tellStamps(Person& who) {
  auto& card = who.part<StampCard>();
  const int64 day = today() + card.daysAhead;
  const bool isNew = day > card.day;
  if (isNew) {
    if (card.stamps == kFull) card.stamps = 0, ++card.level;
    ++card.stamps;
    card.day = day;
    if (card.stamps == kFull) mailGift(who, newItem(kBluePotion, 10));
  }
  who.send(StampSeat{.cardlevel = card.level, .stampnum = card.stamps, .stampflag = isNew});
}
const auto stamps = answers<tellStamps>(PI_PointStamp);

void beginDay(Person& who, std::istream&) {
  ++who.part<StampCard>().daysAhead;
  tellStamps(who);
}
const auto beginningDay = order<beginDay>("day");

}  // namespace
}  // namespace morva::sample
