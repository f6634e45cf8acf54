// A server that has gone mad: whatever it says, the player stays in the game or finds back.
#include <random>

#include "bridge/connection.h"
#include "net/on.h"
#include "tests/expect_error.h"
#include "tests/in_game.h"

namespace morva {
namespace {

struct Rubbish : InGame {
  /// All lengths of payloads, mostly of small numbers.
  void hear(uint16 id, std::minstd_rand& random) {
    for (size_t length = 0; length <= 80; ++length) {
      Bytes payload(length);
      for (auto& byte : payload) byte = random() % 3 ? 0 : uint8(random() >> 9);
      try {
        EXPECT_FALSE(gameHandlers[id]->receive(id, payload)) << gameHandlers[id]->name;
      } catch (const DataError&) {  // as it should be for most of them
      }
    }
  }
};

TEST_F(Rubbish, leavesThePlayerInTheGame) {
  const ExpectError any("");
  enter("Tobin");
  std::minstd_rand random(1);
  for (size_t id = 0; id < gameHandlers.size(); ++id) {
    if (!gameHandlers[id]) continue;
    hear(uint16(id), random);
    frames(4);
    NativeConnection::reconnection().isAllowed = true;  // it may have forbidden that
  }
  EXPECT_TRUE(reaches("Game", 100));
}

}  // namespace
}  // namespace morva
