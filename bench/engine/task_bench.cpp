// 10,000 tasks that wait each frame: a frame of theirs is to cost less than 1 ms.
#include <benchmark/benchmark.h>

#include "engine/base/global.h"
#include "engine/task/scheduler.h"
#include "engine/task/waits.h"

namespace morva {
namespace {

Task<> waitEachFrame() {
  for (;;) co_await nextFrame();
}

void resumeTenThousandTasks(benchmark::State& state) {
  resetGlobals();
  for (int i = 0; i < 10'000; ++i) waitEachFrame();
  for (auto _ : state) scheduler().update();
  resetGlobals();
}
BENCHMARK(resumeTenThousandTasks)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace morva
