/*
 * Connects to addresses that answer and to some that don't, and checks what is remembered of them
 * and of the island last visited. The flag passed to StartConnectServer picks the slot that
 * LoadConnectAddress reads with the same flag. The island's password goes through the preferences
 * and the key file, so those tests look at the files as well.
 */
#include "bridge/connect_target.h"

#include "engine/base/global.h"
#include "engine/settings/preferences.h"
#include "net/client_socket.h"
#include "net/requests/login.h"
#include "state/servers.h"
#include "tests/play.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct ConnectTargetTest : Play {
  ConnectTargetTest() { SceneObject::create("net").add<ClientSocket>(); }
  ServerAddress address(int port) { return {"127.0.0.1", port}; }
};

TEST_F(ConnectTargetTest, isRememberedWhetherItAnswersOrNot) {
  ExpectError nowhere("there is no address to connect to"), closed("no connection to 127.0.0.1:1");
  EXPECT_EQ(LoadConnectAddress(false), ServerAddress{});
  EXPECT_FALSE(result(StartConnectServer({}, false)));

  // Nothing answers on port 1, yet the address is kept, and the slot for false stays empty.
  EXPECT_FALSE(result(StartConnectServer(address(1), true)));
  EXPECT_EQ(LoadConnectAddress(true), address(1));
  EXPECT_EQ(LoadConnectAddress(false), ServerAddress{});

  EXPECT_TRUE(result(StartConnectServer(address(world.willow.port()), false)));
  EXPECT_EQ(GetLoginState(), eConnection::Connect);
  EXPECT_EQ(LoadConnectAddress(false), address(world.willow.port()));
}

/// Both kinds of server cut the line into frames in their own way.
TEST_F(ConnectTargetTest, onlyTheChosenWorldsLoginServerIsSpokenToAsOne) {
  // Has to come first, as servers().login() is read right after it.
  ASSERT_TRUE(result(GetLoginServerAddressAsync()));
  ASSERT_TRUE(result(StartConnectServer(servers().login(), false)));
  EXPECT_TRUE(result(RequestServerListAsync()));
  ASSERT_TRUE(result(StartConnectServer(address(world.willow.port()), false)));
  EXPECT_TRUE(result(RequestServerEnvironmentAsync()));
}

TEST_F(ConnectTargetTest, anIslandsPasswordNeverLiesInTheClear) {
  SaveConnectIsland({.avatar = 12, .mode = 2, .pass = "moonlight"});
  resetGlobals();  // the game ends, and begins again
  EXPECT_EQ(LoadConnectIsland().pass, "moonlight");
  EXPECT_EQ(dataFolder().readText("preferences.json").find("moonlight"), std::string::npos);

  preferences().set("ConnectIslandPassKey", "from an older version");
  // The first load finds the password under the old key, keeps it in the new form and removes the
  // old entry; the second load can only have the new form to read.
  EXPECT_EQ(LoadConnectIsland().pass, "from an older version");
  EXPECT_FALSE(preferences().has("ConnectIslandPassKey"));
  EXPECT_EQ(LoadConnectIsland().pass, "from an older version");

  // With a spoilt key the old password can't be carried over, so the load gives nothing and leaves
  // the old entry in place.
  dataFolder().writeText("storage.key", "damaged");
  preferences().set("ConnectIslandPassKey", "older still");
  EXPECT_EQ(LoadConnectIsland().pass, "");
  EXPECT_TRUE(preferences().has("ConnectIslandPassKey")) << "what can't be enciphered isn't lost";
}

}  // namespace
}  // namespace morva
