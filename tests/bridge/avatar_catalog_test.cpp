#include "bridge/avatar_catalog.h"

#include "bridge/character_sort.h"
#include "bridge/connect_target.h"
#include "bridge/log_in.h"
#include "characters/vicinage.h"
#include "engine/settings/preferences.h"
#include "foundation/setting.h"
#include "net/client_socket.h"
#include "net/packets/packet_ids.h"
#include "state/customer.h"
#include "state/feature_config.h"
#include "state/servers.h"
#include "tests/play.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct AvatarCatalogTest : Play {
  AvatarCatalogTest() {
    auto& socket = SceneObject::create("net").add<ClientSocket>();
    result(StartConnectServer({"127.0.0.1", world.willow.port()}, false));
    result(socket.RequestCustomerLoginAsync("somebody", "token"));
    until([] { return GetAvatarCount() > 0; });
  }
  static std::vector<int32> uuids() {
    std::vector<int32> all;
    for (auto& one : getAvatarCatalogFormNative()) all.push_back(one.avatar->uuid);
    return all;
  }
};

TEST_F(AvatarCatalogTest, showsTheCharactersInThePlayersOrder) {
  const std::vector<int32> unsorted{1001, 1002, 1003};
  EXPECT_EQ(uuids(), unsorted);
  EXPECT_EQ(getAvatarCatalogFormNative()[0].avatar->m_name, "Mira");

  CharacterSort::SetSortArray({2, 0, 1});
  EXPECT_EQ(uuids(), unsorted) << "sorting is off";
  featureConfig().isUseCharacterSort = 1;
  EXPECT_EQ(uuids(), (std::vector{1003, 1001, 1002}));
  for (auto order : {"2,0", "0,1,3", "0,0,1", "word"}) {
    preferences().set(Setting::CHARACTER_SORT_KEY, order);
    EXPECT_EQ(uuids(), unsorted) << order;
  }
}

TEST_F(AvatarCatalogTest, thoseOfTheLastWorldDoNotCountInTheNext) {
  ASSERT_EQ(customer().sceneState, AREA_CHANGE::CHARACTER_LIST_GET);
  world.harbour.mishap(PI_LoginCustomer, sample::Mishap::Silence);
  EXPECT_FALSE(result(LogInAsync({"127.0.0.1", world.harbour.port()}, false)));
  EXPECT_EQ(customer().sceneState, AREA_CHANGE::CHARACTER_LIST_WAIT);
}

TEST_F(AvatarCatalogTest, letsOneOfThemIntoTheWorld) {
  sendRequestJobCatalog();
  EXPECT_TRUE(getJobCatalogFromNative().empty());
  EXPECT_TRUE(until([] { return getJobCatalogFromNative().size() == 3; }));

  CharacterSelectRequest(1002);
  EXPECT_EQ(GetLoginState(), eConnection::LoginWait);
  EXPECT_TRUE(until([] { return GetLoginState() == eConnection::Login; }));
  EXPECT_EQ(LoadConnectAvatarUuid(), 1002);
}

}  // namespace
}  // namespace morva
