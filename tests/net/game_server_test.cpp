// How a feature answers in the sample world, and speaks there unasked.
#include "net/ask.h"
#include "net/packets/account.h"
#include "net/packets/basic.h"
#include "net/packets/login.h"
#include "net/packets/status.h"
#include "net/requests/login.h"
#include "tests/play.h"

namespace morva {
namespace {

using sample::Person;

// Hooks a message handler and a timed function into the sample world and watches both through a
// real client socket. Purse is a part of a person and so goes with the character from server to
// server, while Told is a part of one server. The fixture's enter() takes the client through
// connecting, environment, login and choice of character, in that order, and can be called again
// to change servers.
struct Purse {
  int32 coins = 3;
};
struct Told {
  std::vector<std::pair<std::string, double>> all;  // who was told, and when
};

void spend(Person& who, const ZeroPacket&) { --who.part<Purse>().coins; }
const auto spending = sample::answers<spend>(PI_BanAccept);  // a message without an answer else

// Notes those who are played and passes over the world's other people, so a test with one client
// finds one name per round.
void tellAll(sample::GameServer& world) {
  for (auto& who : world.people())
    if (who->isPlayed()) world.part<Told>().all.emplace_back(who->figure.name, world.time());
}
const auto telling = sample::every<tellAll>(5);

struct GameServerTest : Play {
  ClientSocket& socket = SceneObject::create("net").add<ClientSocket>();

  void enter(sample::GameServer& server, int32 uuid) {
    // There is one socket for all visits, so the earlier connection has to end before the next
    // begins.
    socket.Disconnect();
    ASSERT_TRUE(
        result(socket.startConnectServer("127.0.0.1", server.port(), ClientSocket::GAME_SERVER)));
    ASSERT_TRUE(result(RequestServerEnvironmentAsync()));
    ASSERT_TRUE(result(RequestCustomerLoginAsync("somebody", "token")));
    socket.SendPacket(PI_LoginRequest, LoginRequestPacket{uuid});
    frames(2);
  }
};

TEST_F(GameServerTest, whatACharacterOwnsOutlastsItsVisits) {
  enter(world.willow, 1001);
  socket.SendZeroPacket(PI_BanAccept);
  frames(2);
  enter(world.harbour, 1001);
  socket.SendZeroPacket(PI_BanAccept);
  frames(2);
  EXPECT_FALSE(world.willow.tell("Mira", [](Person&) {})) << "she left";
  // Three coins less one spent in each of the two worlds leave 1.
  EXPECT_TRUE(
      world.harbour.tell("Mira", [](Person& mira) { EXPECT_EQ(mira.part<Purse>().coins, 1); }));
}

TEST_F(GameServerTest, answersLateAsLongAsItIsToldTo) {
  world.obey("answer PI_StatusList late");  // also while nobody is there
  enter(world.willow, 1002);
  auto status = ask<AvatarStatus>(PI_StatusList, kPatience);
  frames(5);
  EXPECT_FALSE(status.done());
  world.obey("answer PI_StatusList well");
  EXPECT_TRUE(result(std::move(status)));
}

TEST_F(GameServerTest, speaksUnaskedByTheGamesClock) {
  enter(world.willow, 1002);
  const double begin = clock().realTime();
  auto& told = world.willow.part<Told>().all;
  told.clear();
  ASSERT_TRUE(until([&] { return told.size() == 3; }));
  for (size_t i = 0; i < 3; ++i) {
    EXPECT_EQ(told[i].first, "Tobin");
    EXPECT_NEAR(told[i].second - told[0].second, double(i) * 5, 1e-6);
  }
  // The first telling may be up to 5 away, and two more follow at 5 each, which makes 15 at most.
  EXPECT_LE(clock().realTime() - begin, 15.1);
}

}  // namespace
}  // namespace morva
