/*
 * Logs in to the sample world and checks the list of characters, its order, its end with the
 * connection, and the entry of one character into the world. The fixture has to create the socket,
 * connect and log in, in that order, and then waits, as the list isn't there at once.
 */
#include "bridge/avatar_catalog.h"

#include "bridge/character_sort.h"
#include "bridge/connect_target.h"
#include "bridge/log_in.h"
#include "engine/settings/preferences.h"
#include "foundation/setting.h"
#include "net/client_socket.h"
#include "net/packets/figure.h"
#include "net/requests/avatar.h"
#include "net/requests/login.h"
#include "state/customer.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"
#include "tests/play.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct AvatarCatalogTest : Play {
  AvatarCatalogTest() {
    SceneObject::create("net").add<ClientSocket>();
    result(StartConnectServer({"127.0.0.1", world.willow.port()}, false));
    result(RequestCustomerLoginAsync("somebody", "token"));
    until([] { return GetAvatarCount() > 0; });
  }
  static std::vector<int32> uuids() {
    std::vector<int32> all;
    for (auto& one : sortedAvatars()) all.push_back(one.uuid);
    return all;
  }
};

TEST_F(AvatarCatalogTest, showsTheCharactersInThePlayersOrder) {
  const std::vector<int32> unsorted{1001, 1002, 1003};
  EXPECT_EQ(uuids(), unsorted);
  EXPECT_EQ(sortedAvatars()[0].name, "Mira");

  CharacterSort::SetSortArray({2, 0, 1});
  EXPECT_EQ(uuids(), unsorted) << "sorting is off";
  featureConfig().isUseCharacterSort = 1;
  // The array holds places in the unsorted list: 2, 0, 1 picks 1003, then 1001, then 1002.
  EXPECT_EQ(uuids(), (std::vector{1003, 1001, 1002}));
  // Too short, a place beyond the last, one place twice, no number: a broken order is dropped
  // whole.
  for (auto order : {"2,0", "0,1,3", "0,0,1", "word"}) {
    preferences().set(Setting::CHARACTER_SORT_KEY, order);
    EXPECT_EQ(uuids(), unsorted) << order;
  }
}

TEST_F(AvatarCatalogTest, thoseOfTheLastWorldDoNotCountInTheNext) {
  ASSERT_EQ(GetAvatarCount(), 3);
  // The second server is reached but never answers the login, so a count of 0 shows that the old
  // three were cleared without a new list.
  world.harbour.mishap(PI_LoginCustomer, sample::Mishap::Silence);
  EXPECT_FALSE(result(LogInAsync({.server = {"127.0.0.1", world.harbour.port()}})));
  EXPECT_EQ(GetAvatarCount(), 0);
}

TEST_F(AvatarCatalogTest, letsOneOfThemIntoTheWorld) {
  auto jobs = sendRequestJobCatalog();
  EXPECT_TRUE(getJobCatalogFromNative().empty());
  EXPECT_TRUE(result(std::move(jobs)));
  EXPECT_EQ(getJobCatalogFromNative().size(), 3u);
  EXPECT_TRUE(result(SendLoginRequest(1002)));
  EXPECT_EQ(GetLoginState(), eConnection::Login);
}

}  // namespace
}  // namespace morva
