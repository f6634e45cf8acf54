// A world of its own, without archives and web pages, for tests of its rules.
#pragma once
#include <functional>
#include <thread>

#include "sampleworld/world/bag.h"
#include "sampleworld/world/status.h"
#include "tests/net/visitor.h"

namespace morva {

constexpr int32 kPip = 1000, kMira = 1001, kTobin = 1002;
constexpr int32 kSword = 4001, kHat = 3101;

struct WorldRules : testing::Test {
  std::filesystem::path file = std::filesystem::path(getenv("MORVA_DATA")) / "characters";
  std::optional<sample::Characters> characters{file};
  std::optional<sample::GameServer> willow{std::in_place, "Willow", *characters};

  /// The same world at its next start.
  void beginAnew() {
    willow.reset();
    characters.reset();
    characters.emplace(file);
    willow.emplace("Willow", *characters);
  }
  /// What the world knows of a character.
  template <class Look>
  auto look(int32 uuid, Look look) {
    std::lock_guard lock(characters->turn);
    return look(*characters->find(uuid));
  }
  int32 coinsOf(int32 uuid) {
    return look(uuid, [](sample::Person& who) { return who.part<sample::Purse>().coins; });
  }
  int32 countOf(int32 uuid, int32 item) {
    return look(uuid, [=](sample::Person& who) {
      int32 count = 0;
      for (const auto& one : who.part<sample::Bag>().items)
        if (one.id == item) count += one.GetNum();
      return count;
    });
  }
  /// The uuid of the first one that isn't worn; 0 is none.
  int32 find(int32 uuid, int32 item) {
    return look(uuid, [=](sample::Person& who) {
      const auto& bag = who.part<sample::Bag>();
      for (const auto& one : bag.items)
        if (one.id == item && !bag.wears(one.uuid)) return one.uuid;
      return 0;
    });
  }
  /// Hangs up, and waits until the world has seen it.
  void leave(std::optional<Visitor>& visitor, int32 uuid) {
    visitor.reset();
    for (int i = 0; i < 500 && look(uuid, std::mem_fn(&sample::Person::isPlayed)); ++i)
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  int32 give(int32 uuid, ItemPacket item) {
    return look(uuid, [&](sample::Person& who) { return who.part<sample::Bag>().put(item); });
  }
};

}  // namespace morva
