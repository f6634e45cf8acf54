// What a buff's icon says.
#include "battle/buff.h"

#include "engine/base/clock.h"
#include "tests/in_game.h"

namespace morva {
namespace {

TEST(Buff, tellsWhatIsLeftInItsOwnUnit) {
  const struct {
    int32 category, skill;
    int64 left;  // milliseconds, or a gauge's value
    int32 value;
    const char* text;
  } cases[] = {
      {1, 1234, 59'000, 59, "60秒"},
      {1, 1234, 60'000, 60, "2分"},
      {1, 1234, 119'999, 119, "2分"},
      {Buff::CATEGORY_SWORDTEMPEST, 7251, 0, 1, "1%"},
      {Buff::CATEGORY_SWORDTEMPEST, 7251, 200'000, 150, "150%"},
      {Buff::CATEGORY_CADARUECRECIO, 7220, 5'000'000, 100, "100%"},
      {Buff::CATEGORY_COMBO, 7387, 42, 42, "42%"},
      {Buff::CATEGORY_STAR_ARTS_GAUGE, 7434, 3, 3, "3"},
      {45, 7314, 1'000, 0, "1秒"},
  };
  // A time shows one more than its whole units: 59 gives 60秒, and from 60 on minutes count, 119 /
  // 60 + 1 = 2分. Gauges show the value itself; the sword tempest's 0 is lifted to 1 and its
  // 200'000 cut to 150.
  for (auto [category, skill, left, value, text] : cases) {
    const Buff buff(category, skill, 1, left);
    EXPECT_EQ(buff.getRemainValue(), value) << category;
    EXPECT_EQ(buff.getRemainString(value), text) << category;
  }
  EXPECT_EQ(Buff::ofGauge(Buff::CATEGORY_JUDGEMENT, 7).getSkillID(), 7232);
}

struct PaidItem : InGame {};

/// The network may put it right at any time.
TEST_F(PaidItem, endsByThePhonesClock) {
  using namespace std::chrono;
  // The end is told as a time of day, so the zone is fixed whatever the machine's own is.
  setenv("TZ", "UTC0", 1), tzset();
  enter("Tobin");
  const auto end = [] { return Buff(501, 10001, 1, 7'200'000).endDate; };
  // Asked once before the clock is set, so that an end kept from here would show below.
  end();
  clock().setWallTime(sys_days{year{2027} / 3 / 20} + 12h);
  // 12:00 and 7'200'000 ms, which are two hours, make 14:00.
  EXPECT_EQ(end(), "14:00まで");
}

}  // namespace
}  // namespace morva
