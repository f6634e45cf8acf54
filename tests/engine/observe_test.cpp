/*
 * Checks observable values, callback lists and the broker that delivers messages by type.
 * Callbacks are added to a group of subscriptions and last until the group is cleared or
 * destroyed, which may happen while one of them is running.
 */
#include "engine/observe/broker.h"
#include "engine/observe/observable.h"

namespace morva {
namespace {

TEST(Observable, tellsItsValueAtOnceAndEachChange) {
  Observable<int> value = 1;
  std::vector<int> seen, changes;
  {
    Subscriptions group;
    value.watch(group, [&](int now) { seen.push_back(now); });
    value.watchChanges(group, [&](int now) { changes.push_back(now); });
    value = 2;
    // Setting an equal value tells nobody, so 2 is seen once.
    value = 2;
    value = value + 1;
  }
  value = 4;
  EXPECT_THAT(seen, testing::ElementsAre(1, 2, 3));
  EXPECT_THAT(changes, testing::ElementsAre(2, 3));
}

TEST(Subscriptions, mayBeClearedInsideOneOfThem) {
  Subscriptions group;
  CallbackList<> pageFinished;
  int calls = 0;
  for (int i = 0; i < 2; ++i)
    pageFinished.add(group, [&, text = std::string(100, 'x')] {
      // Clearing drops both callbacks while the first is running. The second is never called, so
      // calls ends at 100, not 200.
      group.clear();
      calls += int(text.size());  // what it captured is still there
    });
  pageFinished();
  pageFinished();
  EXPECT_EQ(calls, 100);
  EXPECT_TRUE(pageFinished.empty());

  auto list = std::make_unique<CallbackList<>>();
  // The list is destroyed from within its own call and must stop there without reaching the second
  // callback.
  list->add(group, [&] { list.reset(); });
  list->add(group, [&] { ++calls; });
  (*list)();
  EXPECT_EQ(calls, 100);
  group.clear();
}

TEST(Broker, deliversByType) {
  struct BackPressed {
    int times;
  };
  Subscriptions group;
  int back = 0;
  receive<BackPressed>(group, [&](const BackPressed& message) { back += message.times; });
  publish(BackPressed{2});
  publish(3);
  group.clear();
  publish(BackPressed{4});
  EXPECT_EQ(back, 2);
}

}  // namespace
}  // namespace morva
