/*
 * Builds small archives and a database table, has AreaManager change to the areas made from them,
 * and checks the models, ground, fog and music that result. The fixture writes everything before a
 * test starts, as a change reads it all from the data folder. Changes are tasks that go on from
 * frame to frame, so several can be under way at once, and the last one asked for must win without
 * leaving objects or memory of the others. The AreaLook tests at the end need no archives and work
 * on fog and view range alone.
 */
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#else
#include <malloc.h>
#endif

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/draw/fog.h"
#include "engine/files/folder.h"
#include "engine/object/template.h"
#include "engine/settings/settings.h"
#include "engine/ui/ui_camera.h"
#include "foundation/scramble.h"
#include "gfx/camera_manager.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/scene_file.h"
#include "state/master/db_access.h"
#include "world/area/area_manager.h"
#include "world/area/auto_move.h"
#include "world/surroundings.h"

namespace morva {
namespace {

Bytes bytes(std::string_view text) { return {text.begin(), text.end()}; }

Bytes model() {
  // The least that makes a model: one triangle and a picture of a single pixel.
  sample::SceneModel model{.pictures = {sample::Picture(1, 1, {1, 1, 1, 1})}};
  auto& mesh = model.meshes.emplace_back();
  mesh.vertices = {{{0, 0, 0}}, {{1, 0, 0}}, {{0, 1, 0}}};
  mesh.triangles = {0, 1, 2};
  return sample::writeScene(model);
}

/// A map of one number, `side` cells wide and high.
Bytes ground(uint32 side, uint8 value) {
  // An 8-bit BMP: 54 bytes of headers, 256 palette entries of 4 bytes, then rows padded to a
  // multiple of 4. A side of 10 would take 12 bytes a row; the sides used here, 40, 20 and 4, need
  // no padding.
  const uint32 headers = 54 + 1024, infoSize = 40, bits = 8, row = (side + 3) / 4 * 4;
  Bytes file(headers + row * side, value);
  std::fill_n(file.begin(), headers, uint8(0));
  // The header fields by their offsets: 10 is where the pixels start, 14 the size of the info
  // header, 18 the width, 22 the height and 28 the bits per pixel. The numbers are copied as they
  // lie in memory, which fits the format on little-endian machines.
  std::memcpy(&file[10], &headers, 4);
  std::memcpy(&file[14], &infoSize, 4);
  std::memcpy(&file[18], &side, 4);
  std::memcpy(&file[22], &side, 4);
  std::memcpy(&file[28], &bits, 2);
  return file;
}

void write(const std::string& archive, std::map<std::string, Bytes> entries) {
  // The password has to be the one the fixture sets as ZIP_PASSWORD, or the archives can't be
  // opened.
  sample::writeArchive(dataFolder().root() / archive, entries, "key");
}

struct MapChangeTest : testing::Test {
  MapChangeTest() {
    clock().stop();
    settings().set("ZIP_PASSWORD", "key");
    settings().set("DATA_KEY", "abc");
    DBAccess::Instance().OpenDB();
    // Only area 1234 has a row. Its Mode of 2 is what makes it a private field in the first test.
    DBAccess::Instance().ExecSQL(
        asBytes("CREATE TABLE Area (AreaID INTEGER, Name TEXT, Mode INTEGER);\n"
                "INSERT INTO Area VALUES (1234, 'A', 2);\n"));
    // Area 1234 is loaded from this archive, since its number is rounded down to the hundred.
    write("normal/field_1200.zip",
          {{"field_0.d4d", model()},
           {"field_0_obj.d4d", model()},
           {"field_2.d4d", model()},
           {"field_0_0.bmp", ground(40, 156)},
           {"field_0_1.bmp", ground(4, 56)},
           {"map_7.bin", {0, 0, 0, 0, 1, 1, 20}},
           {"MORVA_Canvas.dat", bytes("Fog_Far=300\r\nbackR=255\r\n"
                                      "backG=a\nbackB=1=2\nshowMax=250")}});
    write("normal/field_1300.zip", {
                                       {"field_0.d4d", model()},
                                       {"field_0_0.bmp", ground(20, 206)},
                                   });
    write("normal/field_1400.zip", {{"field_0_0.bmp", bytes("cut short")}});
    // For 1200 the first line counts: it lays the second height map at 10,20. The x in the line
    // for 1300 can't be read, so that area keeps a single map.
    write("bin.zip", {{"bin/fieldinfo.dat", bytes("1300=x,5\r\n1200=10,20\r\n\r\n1200=1,1 2,2")}});
    // The space before -1 must do no harm, while the x for 1500 costs only that one tune.
    write("bgm/index.zip",
          {{"index.bin", scrambled(asBytes("100=1\n1200=12, -1,7\r\n1300=3\n1500=3,x,4\n"))}});
  }
  /// Until the last of them is done.
  void change(std::initializer_list<int32> areas) {
    // All changes are started before the first frame, so they overlap. The tasks are kept until
    // the last has ended, and its result() passes on whatever it threw.
    std::vector<Task<>> changes;
    for (int32 map : areas) changes.push_back(area.MapChangeAsync(map));
    for (int i = 0; i < 1000 && !changes.back().done(); ++i) stepFrame();
    changes.back().result();
  }

  AreaManager& area = SceneObject::create("Area").add<AreaManager>();
};

TEST_F(MapChangeTest, loadsAllOfAnArea) {
  EXPECT_EQ(area.getAreaID(), -1);
  change({1234});
  EXPECT_EQ(area.getAreaID(), 1234);
  EXPECT_TRUE(area.isPrivateField());
  // field_0 and field_2 are both main models, but only the first is drawn. With two of them, 2 is
  // past the last index and is refused.
  EXPECT_EQ(area.look.models(AreaLook::MAIN).size(), 2u);
  EXPECT_EQ(area.look.models(AreaLook::OBJECTS).size(), 1u);
  EXPECT_TRUE(area.look.models(AreaLook::MAIN)[0]->GetVisible());
  EXPECT_FALSE(area.look.models(AreaLook::MAIN)[1]->GetVisible());
  EXPECT_FALSE(area.look.SetDrawMainMapModelID(2));

  EXPECT_EQ(area.area().music, (std::array{12, -1, 7}));
  EXPECT_EQ(fog().end, 300);
  EXPECT_EQ(fog().start, 20);
  EXPECT_EQ(area.area().air.viewFar, 250);
  // The red of 255 becomes 1; the values for green and blue can't be read as numbers and count as
  // 0.
  EXPECT_EQ(area.look.getBackColor(), (Color{1, 0, 0, 1}));

  EXPECT_EQ(area.ground.getHeightMapSize(), 2);
  // The heights here fit (256 - value) / 10: 156 gives 10 on the large map, and 56 gives 20 on the
  // small one. The small one has 4 by 4 cells from 10,20 on, so it covers 11.5,21.5.
  EXPECT_NEAR(surroundings().groundHeight(11, 21), 10, 1e-4);
  EXPECT_NEAR(area.ground.getFloorHeight(11.5f, 21.5f, 1), 20, 1e-4);
  // A refused height must change nothing. The accepted one lifts the ground from 10 to 12.
  EXPECT_FALSE(area.addScriptHeight(11, 21, 0, 8));
  EXPECT_TRUE(area.addScriptHeight(11, 21, 0, 7));
  EXPECT_NEAR(surroundings().groundHeight(11, 21), 12, 1e-4);

  change({1300});
  // The new map has only 20 cells a side, so 21 is outside it, where 25.5 is expected. Inside it,
  // 206 gives 5.
  EXPECT_NEAR(surroundings().groundHeight(11, 21), 25.5f, 1e-4) << "the new ground is smaller";
  EXPECT_NEAR(surroundings().groundHeight(11, 11), 5, 1e-4) << "nothing is raised any more";
  EXPECT_EQ(area.ground.getHeightMapSize(), 1) << "what the table says can't be read";
  EXPECT_EQ(fog().end, 200) << "of the table for areas that say nothing";
}

TEST_F(MapChangeTest, changesFollowOneAnother) {
  // The same archives are asked for twice while earlier changes still run. One child and one model
  // mean that nothing of the first three stayed behind.
  change({1200, 1300, 1200, 1300});
  EXPECT_EQ(area.getAreaID(), 1300);
  EXPECT_EQ(area.fieldTree().children().size(), 1u);
  EXPECT_EQ(area.look.models(AreaLook::MAIN).size(), 1u);
}

size_t memoryInUse() {
#if __has_feature(address_sanitizer)
  // Under the address sanitizer the allocator is replaced, so its own count is asked instead of
  // that of the C library.
  return __sanitizer_get_current_allocated_bytes();
#else
  return mallinfo2().uordblks;
#endif
}

/// The player runs after somebody all the while, and each second change comes on another's heels.
TEST_F(MapChangeTest, manyChangesLeaveNothingBehind) {
  const auto player = std::make_shared<AutoMoveManager>(AutoMoveManager::World{
      [](int32) { return Vector2{float(clock().frame() % 20), 3.5f}; }, [] { return 0.f; }});
  const auto change = [&](std::initializer_list<int32> areas) {
    std::vector<Task<>> changes;
    for (int32 map : areas) changes.push_back(area.MapChangeAsync(map));
    player->runAutoChase({1.5f, 1.5f}, 1);
    // Update runs before each frame, and the loop ends only when the last change is done.
    for (; !changes.back().done(); stepFrame()) player->Update();
  };
  size_t before = 0;
  for (int round = 0; round < 35; ++round) {
    // The first five rounds may fill whatever is kept for reuse. The 30 after them make 90 changes
    // and may add less than 100,000 bytes, about 1,100 for each.
    if (round == 5) before = memoryInUse();
    change({1200});
    change({1200, 1300});
  }
  EXPECT_LT(memoryInUse(), before + 100'000);
  EXPECT_EQ(area.getAreaID(), 1300);
  EXPECT_EQ(area.fieldTree().children().size(), 1u);
}

TEST_F(MapChangeTest, unreadableGroundIsFetchedAgain) {
  ExpectError unreadable("file DL error");
  // The archive itself opens, but its bitmap is too short. It has to be deleted, or the next
  // change would find the same bad copy instead of fetching it.
  change({1400});
  EXPECT_FALSE(dataFolder().has("normal/field_1400.zip"));
  EXPECT_FALSE(area.ground.isGround(1, 1));
}

TEST_F(MapChangeTest, cancelledInTimeItLeavesAllAsItWas) {
  change({1200});
  CancelSource source;
  // Cancelled before the change begins, so result() throws without a single frame, and area 1200
  // stays.
  source.cancel();
  EXPECT_THROW(area.MapChangeAsync(1300, source.token()).result(), Cancelled);
  EXPECT_EQ(area.getAreaID(), 1200);
}

TEST_F(MapChangeTest, knowsWhichArchivesAnAreaNeeds) {
  ExpectError tune("bgm:1500,1,x");
  // 1234 becomes 1200 for the field and the map. Of the tunes 12, -1 and 7, the -1 needs no
  // archive.
  EXPECT_EQ(AreaData::getResourceFileNames(1234),
            (std::vector<std::string>{"normal/field_1200.zip", "mapinfo/map1200.zip", "bgm/12.zip",
                                      "bgm/7.zip"}));
  EXPECT_EQ(AreaData::getResourceFileNames(1500).size(), 4u) << "one tune can't be read";
  // 709999 is rounded down to 709900 like other areas, but 710001 keeps its full number.
  EXPECT_EQ(AreaData::getResourceFileNames(710001)[0], "normal/field_710001.zip");
  EXPECT_EQ(AreaData::getResourceFileNames(709999)[0], "normal/field_709900.zip");
  // 50 is rounded down to 0, which is written with three digits.
  EXPECT_EQ(AreaData::getResourceFileNames(50)[1], "mapinfo/map000.zip");
}

TEST(AreaLook, movesTheFogFasterAtFirst) {
  clock().stop();
  AreaLook look;
  look.setFogDistance(20, 100);
  // The far end goes from 100 to 300. After 0.5 seconds it is half way, at 200; after 0.75 it is
  // at 275, where an even pace over one second would give 250.
  look.setFogAnimeDistance(30, 0, 100, 10, 300);
  clock().pass(0.5);
  look.update();
  EXPECT_EQ(look.getFogFar(), 200);
  clock().pass(0.25);
  look.update();
  EXPECT_EQ(look.getFogFar(), 275);
  // 1.05 seconds have passed in all, so both ends must rest on their final values and not run
  // beyond them.
  clock().pass(0.3);
  look.update();
  EXPECT_EQ(look.getFogNear(), 10);
  EXPECT_EQ(look.getFogFar(), 300);
  look.setFogDistance(1, 2);
  look.update();
  EXPECT_EQ(look.getFogFar(), 2) << "it is over";

  look.setFogAnimeDistance(30, 0, 100, 10, 300);
  // New air ends the running animation, which would have reached 200 after this half second.
  look.setAir({});
  clock().pass(0.5);
  look.update();
  EXPECT_EQ(look.getFogFar(), 80) << "the next place has fog of its own";
}

TEST(AreaLook, staysDarkWhateverIsSetMeanwhile) {
  AreaLook look;
  look.setFogDistance(20, 100);
  look.darken(1, 8);
  // Set while it is dark, this must not show, but it must be remembered: its 200 appears once the
  // darkness is lifted.
  look.setFogDistance(40, 200);
  EXPECT_EQ(fog().start, 3);
  EXPECT_EQ(fog().end, 18);
  EXPECT_FALSE(UICamera::get().view().fog.on) << "what menus show isn't in the world";
  look.darken(0, 0);
  EXPECT_EQ(fog().end, 200);
}

TEST(AreaLook, seesWhatIsNearerWhateverRangeIsAskedFor) {
  // The view range is applied to a camera, so one has to exist before the loop.
  const auto cameras = instantiate(*loadTemplate("parts/Cameras")).find<CameraManager>();
  const auto camera = cameras->GetMainCamera();
  // A near plane at 0 or behind the camera, or one equal to the far plane, gives a projection that
  // can't tell distances apart. Points at 10 and 20 must still keep their order.
  for (const auto& [near, far] : {std::pair(1, 80), {0, 80}, {-5, 80}, {60, 60}}) {
    AreaLook().SetViewNearFar(near, far);
    const auto depth = [&](float away) { return camera->view().projection.point({0, 0, away}).z; };
    EXPECT_LT(depth(10), depth(20)) << near << " to " << far;
  }
  // Removed again, so that the cameras don't stay in the world for later tests.
  destroy(Ref<SceneObject>(cameras->object()));
}

}  // namespace
}  // namespace morva
