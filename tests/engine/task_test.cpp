/*
 * Checks coroutine tasks, their waits, cancellation and failures by moving a stopped clock from
 * frame to frame. A task runs at once up to its first wait and afterwards goes on only while the
 * scheduler updates, so a test starts tasks, passes frames and compares the letters they left
 * behind. Work on other threads is waited for before each update, which keeps the number of frames
 * fixed. Resetting the globals plays the end of the program and cancels what still waits.
 */
#include "engine/task/task.h"

#include "engine/base/at_end.h"
#include "engine/base/global.h"
#include "engine/base/thread.h"
#include "engine/task/queue.h"
#include "engine/task/scheduler.h"
#include "engine/task/worker.h"

namespace morva {
namespace {

struct TaskTest : testing::Test {
  TaskTest() {
    resetGlobals();
    clock().stop();
  }
  // Runs before the members are destroyed, so tasks that are cancelled here can still use their
  // captures and write their marks.
  ~TaskTest() override { resetGlobals(); }

  void frames(int count = 1, double seconds = 0.1) {
    while (count--) {
      clock().pass(seconds);
      clock().beginFrame();
      // Has to come before the update, so that finished work is handed back in this very frame.
      scheduler().awaitWorkers();
      scheduler().update();
      scheduler().endFrame();
    }
  }
  /// Begins a task, and keeps what the lambda captured for as long as the test lasts.
  template <class Work>
  auto begin(Work work) {
    // A coroutine lambda reads its captures through the lambda object, and a temporary one would
    // be gone after the first wait. The copy on the heap is the one that is called, and it stays
    // where it is.
    auto kept = std::make_shared<Work>(std::move(work));
    _begun.push_back(kept);
    return (*kept)();
  }

  std::vector<std::shared_ptr<void>> _begun;
  std::string did;
};

TEST_F(TaskTest, runsAtOnceUpToItsFirstWaitThenByFrames) {
  auto inner = [&]() -> Task<int> {
    did += 'a';
    co_await nextFrame();
    did += 'b';
    // The wait begins at 0.1 and ends at 0.4, so the second and third frames pass in silence and
    // the fourth goes on. The outer task gets its 7 in that same frame.
    co_await seconds(0.3);
    did += 'c';
    co_return 7;
  };
  auto outer = begin([&]() -> Task<> { did += std::to_string(co_await inner()); });
  EXPECT_EQ(did, "a");
  frames();
  EXPECT_EQ(did, "ab");
  frames(2);
  EXPECT_EQ(did, "ab");
  frames();
  EXPECT_EQ(did, "abc7");
  EXPECT_TRUE(outer.done());
}

TEST_F(TaskTest, aWaitIsCancelledOnlyThroughItsToken) {
  CancelSource source, other;
  auto wait = [&](char mark, CancelToken token) -> Task<> {
    try {
      co_await seconds(1, token);
      did += mark;
    } catch (const Cancelled&) {
      did += '!';
      throw;
    }
  };
  wait('a', {});
  wait('b', source.token());
  // Joins two tokens, and cancelling either one is enough.
  wait('c', CancelToken(other.token(), source.token()));
  frames();
  source.cancel();
  frames();
  EXPECT_EQ(did, "!!");
  frames(10);
  // Only the wait without a token reaches its second; the cancelled ones left their marks earlier
  // and are not resumed again.
  EXPECT_EQ(did, "!!a");
}

TEST_F(TaskTest, anUnawaitedFailureIsLoggedAndAnAwaitedOneThrown) {
  auto fail = [](std::string text) -> Task<> {
    co_await nextFrame();
    throw std::runtime_error(text);
  };
  ExpectError failure("alone in a task that nobody awaits");
  fail("alone");
  begin([&]() -> Task<> {
    try {
      co_await fail("awaited");
    } catch (const std::runtime_error& error) {
      did = error.what();
    }
  });
  frames(2);
  EXPECT_EQ(did, "awaited");
  // The awaited failure went to its awaiter and must not be logged as well.
  EXPECT_EQ(failure.count(), 1);
}

TEST_F(TaskTest, workComesBackToTheMainThread) {
  begin([&]() -> Task<> {
    did += co_await onWorker([] { return onMainThread() ? "main" : "worker"; });
    try {
      co_await onWorker([] { throw std::runtime_error("+failed"); });
    } catch (const std::runtime_error& error) {
      did += error.what();
    }
    // Even after a failure on the worker, the task goes on on the main thread.
    did += onMainThread() ? "+main" : "+worker";
  });
  frames(3);
  EXPECT_EQ(did, "worker+failed+main");
}

TEST_F(TaskTest, frameTimeKeepsUpWithTheClock) {
  // 600 frames of a sixtieth are 10 seconds; the rounding of single frames must not add up.
  frames(600, 1.0 / 60);
  EXPECT_NEAR(clock().frameTime(), 10, 0.001);
}

TEST_F(TaskTest, untilStopsAtItsLimit) {
  bool open = false;
  auto wait = [&]() -> Task<> { did += co_await until([&] { return open; }, 0.25) ? 'y' : 'n'; };
  wait();
  // The limit of 0.25 is passed in the third frame, at 0.3, and the wait then yields false.
  frames(3);
  EXPECT_EQ(did, "n");
  wait();
  open = true;
  frames();
  EXPECT_EQ(did, "ny");
}

TEST_F(TaskTest, turnsDoNotOverlap) {
  TaskQueue queue;
  auto work = [&](char mark) -> Task<> {
    // The turn is held by this local until the coroutine ends, so the second task waits through
    // the whole 0.2 seconds of the first.
    auto turn = co_await queue.turn();
    did += mark;
    co_await seconds(0.2);
    did += mark;
  };
  work('a');
  work('b');
  frames(10);
  EXPECT_EQ(did, "aabb");
  EXPECT_FALSE(queue.busy());
}

TEST_F(TaskTest, aMemberTaskKeepsItsObjectsStorage) {
  struct Menu : Kept {
    explicit Menu(std::string& did) : did(did) {}
    ~Menu() override { did += " freed"; }
    void close() { end(); }
    Task<> open() {
      co_await nextFrame();
      did += title;
    }
    std::string& did;
    std::string title = "menu";
  };
  auto menu = std::make_shared<Menu>(did);
  Ref<Menu> ref = menu.get();
  menu->open();
  // From here on references read as none, but the waiting task keeps the storage. It can still
  // read the title a frame later, and the menu is freed only after that.
  menu->close();
  menu.reset();
  EXPECT_FALSE(ref);
  EXPECT_THROW(ref->close(), NoneReference);
  frames();
  EXPECT_EQ(did, "menu freed");
}

TEST_F(TaskTest, whatFailsAtAnEndIsLogged) {
  ExpectError gone("gone already while something ended");
  auto work = []() -> Task<> {
    // Runs while Cancelled is already on its way out, and a second exception leaving a destructor
    // would end the program. It is logged instead, and Cancelled remains the result.
    const AtEnd close([] { throw std::runtime_error("gone already"); });
    co_await nextFrame();
    throw Cancelled();
  };
  const auto task = work();
  frames();
  EXPECT_THROW(task.result(), Cancelled);
}

TEST_F(TaskTest, aTaskThatNobodyHoldsEndsWithWhoAwaitsIt) {
  auto kept = std::make_shared<int>();
  auto held = [](std::shared_ptr<int>) -> Task<> { co_await nextFrame(); };
  // The parameter lives in the coroutine's frame, so the use count shows whether that frame has
  // been freed.
  Task<> task = held(kept);
  begin([&]() -> Task<> { co_await task; });
  // Drops the last handle of the test while the other task is still awaiting it.
  task = {};
  frames(2);
  EXPECT_EQ(kept.use_count(), 1);
}

TEST_F(TaskTest, theEndWaitsForNoTaskThatNeverGivesUp) {
  // Static because it never ends and so outlives the test. It swallows each cancellation and waits
  // again, and the reset must return all the same.
  static auto stubborn = []() -> Task<> {
    for (;;) try {
        co_await nextFrame();
      } catch (const Cancelled&) {
      }
  }();
  resetGlobals();
  EXPECT_FALSE(stubborn.done());
}

TEST_F(TaskTest, theEndCancelsWhatStillWaits) {
  begin([&]() -> Task<> {
    try {
      co_await until([] { return false; });
    } catch (const Cancelled&) {
      did += "ended";
    }
    // The end cancels the wait above, and this later wait must not resume either.
    co_await nextFrame();
    did += " never";
  });
  resetGlobals();
  EXPECT_EQ(did, "ended");
}

}  // namespace
}  // namespace morva
