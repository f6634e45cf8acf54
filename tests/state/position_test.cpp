/*
 * Follows one neighbour through silence, return and departure as time is passed on in steps of
 * 100. A silent neighbour is first lost, when find no longer gives it, and later dropped from the
 * table. The party hears of both coming and going through the changes of the shared customer.
 */
#include "state/position.h"

#include "state/customer.h"
#include "state/party.h"

namespace morva {
namespace {

constexpr int32 kWho = 7;

void passTenths(Neighbours& near, int count) {
  while (count--) near.AdvanceTime(100);
}

TEST(Neighbours, areLostAfterASilenceAndGoneAfterALongerOne) {
  Neighbours near;
  near.SetPosition({.uuid = kWho});
  passTenths(near, 80);
  EXPECT_TRUE(near.find(kWho));
  passTenths(near, 1);
  EXPECT_FALSE(near.find(kWho));
  // 81 and 39 steps make 120, the last at which the entry is kept; the next one drops it.
  passTenths(near, 39);
  EXPECT_TRUE(near.all.contains(kWho)) << "may still come back";
  passTenths(near, 1);
  EXPECT_TRUE(near.all.empty());
}

TEST(Neighbours, areAskedForTheirFigureUntilItCame) {
  Neighbours near;
  // True means that the figure has yet to be asked for, so a second position doesn't ask again.
  EXPECT_TRUE(near.SetPosition({.uuid = kWho}));
  EXPECT_FALSE(near.SetPosition({.uuid = kWho}));
  passTenths(near, 81);
  EXPECT_TRUE(near.SetPosition({.uuid = kWho})) << "the answer was lost";
  near.SetVicinageFigure({.uuid = kWho, .name = "Ada"});
  near.find(kWho)->figurestate = Neighbour::CHANGED;
  passTenths(near, 81);
  EXPECT_FALSE(near.SetPosition({.uuid = kWho}));
  EXPECT_EQ(near.find(kWho)->figurestate, Neighbour::SET) << "to be shown again";
  near.SetVicinageFigure({.uuid = 8});
  EXPECT_EQ(near.all.size(), 1u) << "nobody knows where that one is";
}

TEST(Neighbours, tellThePartyWhoOfItIsThere) {
  auto& near = customer().part<Neighbours>();
  auto& party = customer().part<Party>();
  auto& changes = customer().part<Changes<CHANGE_FLAG>>();
  party.members = {{.playeruuid = kWho}};
  // Leaves while already lost but still in the table, which must reach the party too.
  const auto leaveLost = [&] { passTenths(near, 81), near.leave(kWho); };
  const std::pair<std::function<void()>, bool> cases[] = {
      {[&] { near.SetPosition({.uuid = kWho}); }, true}, {[&] { passTenths(near, 121); }, false},
      {[&] { near.SetPosition({.uuid = kWho}); }, true}, {[&] { near.leave(kWho); }, false},
      {[&] { near.SetPosition({.uuid = kWho}); }, true}, {leaveLost, false},
      {[&] { near.SetPosition({.uuid = kWho}); }, true}, {[&] { near.loseAll(); }, false},
  };
  for (const auto& [happens, isNear] : cases) {
    // Empties what the step before raised, so that the check below sees this step's changes alone.
    changes.take();
    happens();
    EXPECT_EQ(Party::isNear(kWho), isNear);
    EXPECT_TRUE(changes.take() & uint64(CHANGE_FLAG::PARTY));
  }
}

}  // namespace
}  // namespace morva
