// Fishing without a screen: the bite, the fight, the fish box, and what fish are worth.
#include "state/fishing.h"

#include "engine/base/random.h"
#include "island/fishing/fight.h"
#include "island/fishing/fish.h"
#include "island/fishing/steps.h"
#include "state/customer.h"
#include "tests/net/received.h"

namespace morva {
namespace {

using testing::ElementsAre;

// Plays the fishing rules without a window: a Bite and a Fight are stepped by hand to their end,
// packets are handed to the customer's Fishing part, and fish are priced. Bite and Fight advance
// by step(), so time is counted in steps, 60 to a second. Whatever a fight draws at random is
// repeated by seeding before it is built. The fish box test works on the shared customer() and
// ends by emptying it with Init().
TEST(Bite, isAsHardAsTheFish) {
  const struct {
    const char* what;
    FishingOdds odds;
    int32 zone;  // percent
    int32 time;  // milliseconds from end to end
  } kCases[] = {
      {"easy", {.difficulty = 0}, 20, 2000},
      {"hard", {.difficulty = 100}, 10, 1000},
      {"for masters", {.difficulty = 100, .skillPoints = 25'000}, 25, 1000},
      {"with help", {.difficulty = 50, .zoneRate = 100, .timeRate = 20}, 20, 1800},
      {"never too easy", {.zoneRate = 900, .timeRate = 900}, 30, 2000},
      {"nor too hard", {.zoneRate = -100, .timeRate = -100}, 10, 1000},
  };
  for (const auto& [what, odds, zone, time] : kCases) {
    Bite bite(odds);
    EXPECT_FLOAT_EQ(bite.zone(), float(zone) / 100) << what;
    int32 steps = 0;
    for (; bite.mark() == 0; ++steps) bite.step();
    // The step that moved the mark off 0 already belongs to the crossing, hence one less. From
    // there to 1, a crossing of 1800 milliseconds takes 1800 * 60 / 1000 = 108 steps, give or take
    // one.
    const int32 rest = steps - 1;
    for (; bite.mark() < 1; ++steps) bite.step();
    EXPECT_NEAR(steps - rest, time * 60 / 1000, 1) << what;
  }
}

TEST(Bite, isLostWhoeverWaitsTooLong) {
  Bite bite({});
  // Even turns run to 1 and odd ones back to 0, five times there and back. The bite must still be
  // open after nine crossings and lost after the tenth.
  for (int32 turns = 0; turns < 10; ++turns) {
    EXPECT_FALSE(bite.isLost());
    const float goal = turns % 2 ? 0.f : 1.f;
    // The comparison is exact: the mark has to stop at precisely 0 and 1, or this loop would not
    // end.
    do bite.step();
    while (bite.mark() != goal);
  }
  EXPECT_TRUE(bite.isLost());
  EXPECT_FALSE(bite.isHit());
}

/// Until it is over; the player holds what `held` says.
template <class Held>
Fight fought(const FishingOdds& odds, Held held, uint64 seed = 1) {
  seedRandom(seed);
  // held is worked out anew before every step, so a player can follow a colour that changes during
  // the fight.
  Fight fight(odds);
  while (fight.outcome() == Fight::Outcome::OPEN) fight.held = held(fight), fight.step();
  return fight;
}

TEST(Fight, isWonByTheArrowOfTheFishsColour) {
  using enum Fight::Outcome;
  const auto follows = [](const Fight& fight) { return fight.colour(); };
  const auto idles = [](const Fight&) { return Fight::NONE; };
  for (uint64 seed = 1; seed < 20; ++seed)
    for (int32 difficulty : {0, 30, 60}) {
      const auto won = fought({.difficulty = difficulty}, follows, seed);
      EXPECT_EQ(won.outcome(), LANDED) << difficulty;
      EXPECT_EQ(won.line(), 0);
      EXPECT_EQ(fought({.difficulty = difficulty}, idles, seed).outcome(), ESCAPED) << difficulty;
    }
}

TEST(Fight, isShorterWithAStrongerFish) {
  // An idle player loses the fish, so more seconds left means an earlier end. The seed is the same
  // for all calls, and nothing but the strength differs. Strength 0 counts as the difficulty, here
  // 20.
  const auto time = [](int32 strength) {
    const auto idles = [](const Fight&) { return Fight::NONE; };
    return fought({.difficulty = 20, .strength = strength}, idles).secondsLeft();
  };
  EXPECT_EQ(time(0), time(20)) << "as difficult as it is";
  EXPECT_GT(time(100), time(20));
}

TEST(Fight, endsTheSameAtAnyFrameRate) {
  const auto end = [](int32 rate) {
    clock().stop();
    seedRandom(7);
    Fight fight({.difficulty = 20});
    Steps steps;
    int32 done = 0;
    while (fight.outcome() == Fight::Outcome::OPEN) {
      // Counted in steps, not frames, so that the player reacts at the same moments at all three
      // rates. At 30 frames a second, two steps pass per frame and done still meets 10, 20 and so
      // on; three per frame would skip 10.
      if (done % 10 == 0) fight.held = fight.colour();  // players take their time
      clock().pass(1. / rate);
      clock().beginFrame();
      // A frame may owe several steps. Without the second condition a decided fight would be
      // stepped on, and done would depend on the frame rate.
      for (int32 left = steps.take(); left > 0 && fight.outcome() == Fight::Outcome::OPEN; --left)
        fight.step(), ++done;
    }
    return std::tuple(done, fight.outcome(), fight.fish().x, fight.fish().y, fight.line());
  };
  const auto usual = end(60);
  EXPECT_GT(std::get<0>(usual), 60);
  EXPECT_EQ(end(30), usual);
  EXPECT_EQ(end(240), usual);
}

TEST(FishBox, isMergedWithWhatTheServerTells) {
  auto& fishing = customer().part<Fishing>();
  const auto uuids = [&] {
    std::vector<int32> all;
    for (const auto& fish : fishing.box.value()) all.push_back(fish.uuid);
    return all;
  };
  const auto tell = [](std::vector<GraftFishDataPacket> box) {
    received(PI_Graft_FishingBoxList, GraftFishBoxListPacketArray{std::move(box)});
  };
  tell({{1, 1, 100}, {2, 1, 110}, {3, 2, 120}});
  // A box replaces the one before: 2 is missing and goes, 4 is new. Fish 3 is known, so its size
  // stays 120 and the 999 is ignored.
  tell({{4, 1, 130}, {3, 2, 999}, {1, 1, 100}});
  EXPECT_THAT(uuids(), ElementsAre(1, 3, 4));
  EXPECT_EQ(fishing.box->at(1).fishSize, 120) << "as it was first seen";

  const auto note = [](std::vector<GraftFishRecordUnit> records) {
    received(PI_Graft_FishRecordList, GraftFishRecordListPacketArray{std::move(records)});
  };
  note({{1, 100, 1}, {2, 200, 2}});
  // Records, unlike the box, are not dropped when a list leaves them out: 1 keeps its 100, while 2
  // grows from 200 to 250.
  note({{2, 250, 3}});
  ASSERT_EQ(fishing.records.size(), 2u);
  EXPECT_EQ(fishing.records[0].maxSize, 100);
  EXPECT_EQ(fishing.records[1].maxSize, 250);

  customer().Init();
  EXPECT_TRUE(fishing.box->empty() && fishing.records.empty()) << "of the next character";
}

TEST(Fish, areWorthMoreTheLargerTheyAre) {
  // Size stops paying at some point: 500 and 1000 both give four times the worth, 5 to 20 and 3 to
  // 12. A fish worth 0 still brings 1 point.
  const struct {
    int32 worth, size, points;
  } kCases[] = {{5, 250, 12}, {5, 500, 20}, {1, 50, 1}, {0, 900, 1}, {3, 1000, 12}, {2, 40, 1}};
  for (const auto& [worth, size, points] : kCases)
    EXPECT_EQ(pointsFor(worth, size), points) << worth << " at " << size;
}

}  // namespace
}  // namespace morva
