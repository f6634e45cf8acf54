// The way into the world, over real sockets.
#include <algorithm>

#include "engine/base/clock.h"
#include "engine/http/http.h"
#include "net/client_socket.h"
#include "net/packets/login.h"
#include "net/requests/avatar.h"
#include "net/requests/login.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "tests/play.h"

namespace morva {
namespace {

// Walks a client socket through the sample servers that Play runs inside the test; result() waits
// for each answer.
struct SampleWorldTest : Play {
  ClientSocket& socket = SceneObject::create("net").add<ClientSocket>();

  // The order matters: the login server gives the list of worlds, the list gives Willow's address,
  // and only on that second connection can the environment and the login be asked for. The first
  // step that fails ends it with false.
  bool enter() {
    auto worlds = std::make_shared<ServerListPacketRes>();
    if (!result(socket.startConnectServer("127.0.0.1", world.login.port(),
                                          ClientSocket::LOGIN_SERVER)) ||
        !(worlds = result(RequestServerListAsync())))
      return false;
    const auto willow =
        std::ranges::find(worlds->array, "Willow", &ServerInfomationPacket::servername);
    return result(socket.startConnectServer(willow->hostname, willow->port,
                                            ClientSocket::GAME_SERVER)) &&
           result(RequestServerEnvironmentAsync()) &&
           result(RequestCustomerLoginAsync("somebody", "token"));
  }
};

TEST_F(SampleWorldTest, showsItsCharactersToWhoLogsIn) {
  ASSERT_TRUE(enter());
  // enter() does not wait for the characters, so they get two frames to arrive.
  frames(2);
  ASSERT_TRUE(customer().part<AccountAvatars>().catalog);
  EXPECT_EQ(customer().part<AccountAvatars>().catalog->array.size(), 3u);
  EXPECT_TRUE(result(CreateAvatarAsync({.name = "Neu", .gender = 1})));
  EXPECT_FALSE(result(CreateAvatarAsync({.name = "Neu"}))) << "the name is taken";
  EXPECT_TRUE(result(AvatarDeleteAsync(1001)));
  // Reads the characters anew from the world's folder, to see that they were stored. Three, one
  // created and 1001 deleted, make three again, with the new one last.
  auto remembered = sample::Characters(worldFolder().path("characters")).all();
  ASSERT_EQ(remembered.size(), 3u);
  EXPECT_EQ(remembered.back().name, "Neu");
}

TEST(SampleWorld, isFoundWhereItWas) {
  const auto folder = dataFolder().root() / "world";
  bool found = false;
  for (int tries = 0; !found && tries < 3; ++tries) {  // others may take the port
    // This world is gone at the end of the statement, which frees its port for `again`.
    const auto port = sample::SampleWorld(folder).web.port();
    // `again` must come first: it takes the remembered port, and `beside`, on the same folder
    // while that port is in use, has to find another.
    sample::SampleWorld again(folder), beside(folder);
    found = again.web.port() == port;
    EXPECT_NE(beside.web.port(), again.web.port());
  }
  EXPECT_TRUE(found);
}

TEST_F(SampleWorldTest, offersFilesButNoFolders) {
  auto status = [&](const std::string& name) {
    return result(http({.url = world.web.url("/release/" + name)})).status;
  };
  EXPECT_EQ(status("se.zip"), 200);
  EXPECT_EQ(status("bgm"), 404);
}

TEST_F(SampleWorldTest, canMisbehave) {
  ExpectError lost("connection lost: ");
  for (auto mishap : {sample::Mishap::Silence, sample::Mishap::HangUp, sample::Mishap::Cut,
                      sample::Mishap::Garbled}) {
    // Spoils the answer to the environment, which enter() asks for after it has reached the game
    // server; each kind of mishap must make it fail, not hang.
    world.willow.mishap(PI_EnvironmentValue, mishap);
    EXPECT_FALSE(enter()) << int(mishap);
    // Without this the next round would begin on the connection that has just failed.
    socket.Disconnect();
  }
  world.willow.mishap(PI_EnvironmentValue, sample::Mishap::None);
  // The same socket gets in once the server behaves, so no mishap leaves it unusable.
  EXPECT_TRUE(enter());
}

/// In the game's time, also while the test steps it.
TEST_F(SampleWorldTest, canBeFarAway) {
  ASSERT_TRUE(enter());
  world.obey("lag 0.3");
  // Measured by the frames' clock rather than the wall's, for the lag must follow game time.
  const double asked = clock().frameTime();
  ASSERT_TRUE(result(RequestServerEnvironmentAsync()));
  // Anything from .25 to .45 passes.
  EXPECT_NEAR(clock().frameTime() - asked, .35, .1);  // it comes with the next frame
}

}  // namespace
}  // namespace morva
