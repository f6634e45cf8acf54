/*
 * Runs 3000 random steps on a UuidTable and on a plain list that follows the same rules, and
 * compares both after each step, order included.
 */
#include "foundation/uuid_table.h"

#include <gtest/gtest.h>

#include <random>

namespace morva {
namespace {

TEST(UuidTable, holdsWhatAPlainListWouldWhateverComesAndGoes) {
  using Entry = std::pair<int32, int32>;
  std::vector<Entry> list;
  UuidTable<int32> table;
  const auto remove = [&](int32 uuid) {
    std::erase_if(list, [=](const Entry& entry) { return entry.first == uuid; });
  };
  const auto find = [&](int32 uuid) { return std::ranges::find(list, uuid, &Entry::first); };

  // The fixed seed makes a failing step come again in the next run.
  std::mt19937 random(1);
  // Few, so that they meet again and again; 0 and some below are among them.
  const auto anyUuid = [&] { return int32(random() % 60 - 20) * 1'000'003; };
  for (int32 step = 0; step < 3000; ++step) {
    const int32 uuid = anyUuid(), other = anyUuid();
    const auto known = find(uuid);
    switch (random() % 4) {
      case 0:
        table.remove(uuid);
        remove(uuid);
        break;
      case 1:
        table.rename(uuid, other);
        // Renaming an unknown entry, or one to its own name, changes nothing.
        if (known == list.end() || uuid == other) break;
        remove(other);
        // The entry keeps its place and replaces the one that had the new name. It is looked up
        // again because that removal may have moved it, which makes known stale.
        find(uuid)->first = other;
        break;
      // Two of the four draws land here, so that the table fills up.
      default:
        table.set(uuid, step);
        if (known != list.end())
          known->second = step;
        else
          list.emplace_back(uuid, step);
    }
    std::vector<Entry> held;
    for (const auto& [one, thing] : table) held.emplace_back(one, thing);
    ASSERT_EQ(held, list) << "in step " << step;
    for (const auto& [one, thing] : list) ASSERT_EQ(*table.find(one), thing) << "in step " << step;
    ASSERT_EQ(table.contains(other), find(other) != list.end()) << "in step " << step;
  }
}

}  // namespace
}  // namespace morva
