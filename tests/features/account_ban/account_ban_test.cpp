/*
 * Ban notices are put into the customer's state as if the server had sent them. What they forbid,
 * the dialog that shows them and the server's list of withheld features are then checked.
 * receiveBan() stores the notice before it raises the change flag, so that it is there when the
 * change is told.
 */
#include "features/account_ban/account_ban.h"

#include "bridge/connection.h"
#include "engine/object/world.h"
#include "features/account_ban/ban_notice.h"
#include "net/client_socket.h"
#include "net/packets/account.h"
#include "net/packets/server_info.h"
#include "scenes/game/changes.h"
#include "state/account_ban.h"
#include "state/customer.h"
#include "state/invitation.h"
#include "state/server_info.h"
#include "state/settings/feature_config.h"
#include "tests/engine/ui/screen.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

using namespace NativeConnection;

void receiveBan(int32 type, int16 hours = 24) {
  customer().part<Ban>().notice =
      std::make_shared<BanNoticePacketRes>(BanNoticePacketRes{int16(type), hours});
  customer().raise(CHANGE_FLAG::BAN);
  CheckChangeFlag();
}

struct BanTest : testing::Test {
  BanTest() { SceneObject::create("net").add<ClientSocket>(); }
  static void frames() {
    for (int i = 0; i < 3; ++i) stepFrame();
  }
  Screen screen;
};

TEST_F(BanTest, takesWhatItSays) {
  struct Case {
    int32 type;
    bool banned, any, trade, shout, reconnects;
  } const cases[] = {
      {0, false, false, true, true, true},   {6, false, true, true, true, true},
      {14, true, true, true, true, true},    {32, false, false, false, true, true},
      {64, false, false, true, false, true}, {1, false, false, true, true, false},
  };
  // The cases run on the same state, so they also show that earlier limits are lifted: 32 forbids
  // trade, and 64 right after it allows trade but no shouting.
  for (auto& one : cases) {
    receiveBan(one.type);
    EXPECT_EQ(isBanned(), one.banned) << one.type;
    EXPECT_EQ(hasAnyBan(), one.any) << one.type;
    EXPECT_EQ(mayTrade(), one.trade) << one.type;
    EXPECT_EQ(mayShout(), one.shout) << one.type;
    EXPECT_EQ(reconnection().isAllowed, one.reconnects) << one.type;
  }
}

TEST_F(BanTest, itsNoticeComesBackUntilItIsConfirmed) {
  receiveBan(14);
  // A second notice of the same type must not need a second confirmation: one click at the end
  // leaves the queue empty.
  receiveBan(14);
  ShowBanDialog();
  frames();
  findAny<WindowConfirm>()->Destory();  // the scene changed
  frames();
  ASSERT_TRUE(invitationQueue().getInviteData());
  ShowBanDialog();
  frames();
  findAny<WindowConfirm>()->OnSelectButtonCallBack();
  EXPECT_FALSE(invitationQueue().getInviteData());
}

TEST(ServerFlags, holdFeaturesBack) {
  featureConfig().isUseServerFlagList = 1;
  EXPECT_TRUE(IsRelease(SERVER_FLAG_NEW_STRAGE));
  customer().part<ServerInfo>().heldBack = std::make_shared<ServerInfomationArrayPacket>(
      ServerInfomationArrayPacket{{{SERVER_FLAG_BATTLELOG}, {SERVER_FLAG_NEW_STRAGE}}});
  // Being on the list holds a feature back. The same flag was released before the list came, and
  // one that isn't on it still is.
  EXPECT_FALSE(IsRelease(SERVER_FLAG_NEW_STRAGE));
  EXPECT_TRUE(IsRelease(SERVER_FLAG_DEBUG));
}

}  // namespace
}  // namespace morva
