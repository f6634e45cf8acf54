/*
 * Sends area changes and warps through a play session as if the server had ordered them, and
 * checks where the player and the field end up. A test puts a packet into ForcedAreas, raises the
 * event that belongs to it and calls tellReceived; the change itself then takes frames, since
 * archives may have to come first. Hooks set by the fixture record where the player is placed and
 * which warps are asked for. An area ID of -1 means that no change has taken place.
 */
#include "world/area/area_change.h"

#include "bridge/connection.h"
#include "bridge/download.h"
#include "foundation/layers.h"
#include "net/on.h"
#include "net/packets/area.h"
#include "net/packets/position.h"
#include "state/area.h"
#include "state/area_rules.h"
#include "state/customer.h"
#include "state/master/load.h"
#include "state/news.h"
#include "tests/play.h"
#include "world/area/area_manager.h"
#include "world/surroundings.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct AreaChangeTest : Play {
  AreaChangeTest() {
    surroundings().placePlayer = [this](Vector3 place) { player = place; };
    areaHooks().setWarp = [this](int32 to, int32 x, int32 z) { warps.push_back({to, x, z}); };
    EXPECT_TRUE(result(DownloadAlwaysUpdatedResourceAsync()));
    // Of the field archives only field_200 is fetched here. It serves area 265, as fields share
    // the archive of their hundred, while area 300 still has to download its own.
    EXPECT_TRUE(result(DownloadFilesAsync(
        {"binSQL.zip", "bin.zip", "normal/field_200.zip", "bgm/index.zip", "automove.zip"})));
    EXPECT_TRUE(result(CreateDataBaseAsync()));
  }
  // Members are set up before the constructor body runs, so the manager already exists when the
  // hooks are set and the downloads start.
  AreaManager& area = SceneObject::create("Area").add<AreaManager>();
  Vector3 player;
  std::vector<std::array<int32, 3>> warps;
};

TEST_F(AreaChangeTest, standsThePlayerOnTheGround) {
  // Neither 0 nor 99,999 is an area one can log in to. Both must be refused before the current
  // area is touched.
  EXPECT_FALSE(result(setLoginPointAsync({0, 1, 1})));
  EXPECT_FALSE(result(setLoginPointAsync({99'999, 1, 1})));
  EXPECT_EQ(area.getAreaID(), -1) << "nothing was changed for these";
  EXPECT_TRUE(result(setLoginPointAsync({265, 12.5f, 25.5f})));
  // The login point has no height, so y must come from the ground of the newly loaded area.
  EXPECT_EQ(player, Vector3(12.5f, area.ground.getHeight(12.5f, 25.5f), 25.5f));
  EXPECT_TRUE(area.ground.isGround(12.5f, 25.5f));
}

/// The wood has to be downloaded. Of two changes in one frame only the last one takes place. Those
/// who test what is closed to others are let in by the server.
TEST_F(AreaChangeTest, goesWhereTheServerSaidLast) {
  areaRules().closed.addRanges("300");
  // By the time tellReceived runs, the packet for 300 has replaced the one for 260, though both
  // events were raised.
  for (int32 to : {260, 300}) {
    customer().part<ForcedAreas>().clientOnly = std::make_shared<ClientOnlyChangeAreaPacket>(
        ClientOnlyChangeAreaPacket{.areaID = to, .x = 50, .z = 140});
    customer().raise(RECIEVED::CLIENT_ONLY_CHANGE_AREA);
  }
  tellReceived();
  ASSERT_TRUE(until([&] { return area.getAreaID() == 300 && player.x == 50; }));
  EXPECT_TRUE(area.ground.isGround(50, 140));
  // Gives a late change to 260 the time to show itself.
  frames(60);
  EXPECT_EQ(area.getAreaID(), 300);
}

/// While the archives come, the player leaves the field, or the server puts them elsewhere.
TEST_F(AreaChangeTest, goesNowhereThatIsOver) {
  auto& forced = customer().part<ForcedAreas>();
  const auto carry = [&](int32 to) {
    forced.clientOnly =
        std::make_shared<ClientOnlyChangeAreaPacket>(ClientOnlyChangeAreaPacket{.areaID = to});
    customer().raise(RECIEVED::CLIENT_ONLY_CHANGE_AREA);
    tellReceived();
  };
  carry(300);
  // A position from the server arrives while the archive for 300 is still on its way, and the
  // pending change must be dropped.
  gameHandlers[PI_SetPosition]->receive(PI_SetPosition, Bytes(8));
  frames(60);
  EXPECT_EQ(area.getAreaID(), -1);

  carry(300);
  // The change began under the old manager and must not land in the new one. The area reference of
  // the fixture is no longer usable from here on.
  destroy(Ref(area.object()));
  auto& next = SceneObject::create("Area").add<AreaManager>();
  frames(60);
  EXPECT_EQ(next.getAreaID(), -1) << "another character's field";
}

TEST_F(AreaChangeTest, warpsOnceForEachPosition) {
  // Without a packet this does nothing. Once there is one, the first call uses it up, so neither
  // the second call nor the event warps again.
  getWarpPositionFromNative();
  auto& forced = customer().part<ForcedAreas>();
  forced.warp = std::make_shared<SetPositionPacketRes>();
  forced.warp->area = 200, forced.warp->pos = {256, 512};
  getWarpPositionFromNative();
  getWarpPositionFromNative();
  customer().raise(RECIEVED::DATA_FROM_SERVER_FORCECHANGE_AREA);
  tellReceived();
  EXPECT_EQ(warps, (std::vector<std::array<int32, 3>>{{200, 256, 512}}));
}

/// Whoever is on an island stays there, and goes on telling the server where.
TEST_F(AreaChangeTest, warpsNobodyFromAnIsland) {
  islandScene() = ISLAND_SCENE_EDIT;
  // All three kinds of forced change are waiting. None may be carried out on an island, yet the
  // warp packet must still be cleared.
  auto& forced = customer().part<ForcedAreas>();
  forced.warp = std::make_shared<SetPositionPacketRes>();
  forced.byServer = std::make_shared<ChangeAreaPacketResAddPosition>();
  forced.clientOnly =
      std::make_shared<ClientOnlyChangeAreaPacket>(ClientOnlyChangeAreaPacket{.areaID = 260});
  getWarpPositionFromNative();
  customer().raise(RECIEVED::DATA_FROM_SERVER_FORCECHANGE_AREA);
  customer().raise(RECIEVED::CLIENT_ONLY_CHANGE_AREA);
  tellReceived();
  frames(60);
  EXPECT_FALSE(forced.warp) << "steps are told again";
  EXPECT_TRUE(warps.empty());
  EXPECT_EQ(area.getAreaID(), -1) << "no field is laid over it";
}

TEST_F(AreaChangeTest, marksWhereTheMissionLeads) {
  // 1 - 0x8000 is -32767, and the same mark is expected for it as for mission 1.
  for (int32 number : {1, 1 - 0x8000}) {  // the second one is over
    area.markers.mission = [=] { return AreaMarkers::Mission{.number = number}; };
    area.markers.MissionMarkerLoad(260);
    EXPECT_EQ(area.markers.getScriptMarker(260), (MarkerList{{260, 60, 120, 0}})) << number;
  }
}

}  // namespace
}  // namespace morva
