// A full storage as one list, beside copying the same records and sorting them by reading and id.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/base/random.h"
#include "features/storage/stored_list.h"

namespace morva {
namespace {

// Builds one list of 8400 stored items and times merged() on it, beside a copy that is sorted by
// reading and id. Both use the list from stored(), made once on the first call.
constexpr int32 kSlots = 8400, kKinds = 3000;

const std::vector<StoredItem>& stored() {
  static const auto made = [] {
    // A fixed seed gives the same items in each run.
    seedRandom(1);
    std::vector<StoredItem> items;
    for (int32 i = 0; i < kSlots; ++i) {
      auto kind = std::make_shared<ItemDB>();
      kind->id = randomBetween(1, kKinds);
      kind->type = kind->id % 3 ? ItemDB::TYPE_HEAL : ItemDB::TYPE_SWORD;
      const auto item = std::make_shared<Item>(std::shared_ptr<const ItemDB>(kind), 5);
      // 7919 and 3000 have no common factor, so each kind has its own reading, in an order unlike
      // that of the ids: 1 gives 1919, 2 gives 838.
      const auto reading = fmt::format("よみかた{}", kind->id * 7919 % kKinds);
      items.push_back({i / 100, item, item->getHaveNum(), kind->id % 3 ? -1 : 2, reading, reading});
    }
    return items;
  }();
  return made;
}

void mergesStoredThings(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(merged(stored()));
}
BENCHMARK(mergesStoredThings);

void copiesAndSortsThem(benchmark::State& state) {
  for (auto _ : state) {
    auto copy = stored();
    // The view spares a string copy at each comparison.
    std::ranges::sort(copy, {}, [](const StoredItem& one) {
      return std::pair(std::string_view(one.reading), one.item->id);
    });
    benchmark::DoNotOptimize(copy);
  }
}
BENCHMARK(copiesAndSortsThem);

}  // namespace
}  // namespace morva
