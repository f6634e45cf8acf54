/*
 * Checks that scene files are read into the right world and that broken ones are refused. Whole
 * models go through the sample world's writer, while odd or damaged files are put together record
 * by record. Both end in readScene(), which gives null where no world was reached and throws
 * DataError on contents it can't accept. Where movement or bones matter, a Pose over the finished
 * world is asked for matrices. The last tests call the strip reader and the skin builder directly.
 */
#include "gfx/scenegraph/reader.h"

#include <gtest/gtest.h>

#include "gfx/scenegraph/geometry.h"
#include "gfx/scenegraph/pose.h"
#include "sampleworld/models/scene_file.h"
#include "tests/gfx/scenegraph/records.h"

namespace morva {
namespace {

using sample::ByteWriter;
using scene_records::ambientLight, scene_records::group, scene_records::record,
    scene_records::world;

sample::SceneModel triangle() {
  sample::SceneModel model;
  model.pictures = {sample::Picture(2, 1, {0, 0, 1, 1})};
  auto& mesh = model.meshes.emplace_back();
  mesh.vertices = {
      {{0, 0, 0}, {0, 0}, {1, 0, 0, 1}},
      {{2, 0, 0}, {1, 0}, {}},
      {{0, 3, 0}, {0, 1}, {}},
  };
  mesh.triangles = {0, 1, 2};
  return model;
}

TEST(Scene, givesWhatWasWritten) {
  sample::SceneModel model = triangle();
  auto& moving = model.meshes.emplace_back(model.meshes[0]);
  moving.at = {5, 0, 0};
  moving.moves = {
      {0, {}, {}},
      {2, {0, 4, 0}, Quaternion::about({0, 0, 1}, 90)},
  };
  Bytes file = sample::writeScene(model);
  EXPECT_EQ(modelFileKind(file), ModelFile::SCENE);
  std::shared_ptr<const M3GWorld> world = readScene(file);
  ASSERT_TRUE(world);

  const auto& children = world->nodes[size_t(world->root)].children;
  ASSERT_EQ(children.size(), 2u);
  const auto& shape = world->shapes[0];
  const MeshData& data = shape.mesh->data();
  EXPECT_LT(length(data.positions[2] - Vector3{0, 3, 0}), 1e-3f);
  EXPECT_NEAR(data.coords[0][1].x, 1, 1e-3);
  EXPECT_EQ(data.colors[0], (Color{1, 0, 0, 1}));
  EXPECT_EQ(data.triangles[0], (std::vector<uint32>{0, 1, 2}));
  const auto& appearance = world->appearances[size_t(shape.appearances[0])];
  EXPECT_EQ(appearance.blend, Blend::REPLACE);
  EXPECT_EQ(world->textures[size_t(appearance.textures[0])].picture->read().color(1, 0),
            (Color{0, 0, 1, 1}));

  m3g::Pose pose(world);
  // This is half of the way to the key at 2, so the mesh is 2 of 4 up and turned by 45 of 90
  // degrees. The corner lands at 5 + cos 45° and 2 + sin 45°.
  pose.animate(500);
  Vector3 corner = pose.matrix(children[1]).point({1, 0, 0});
  EXPECT_LT(length(corner - Vector3{5.7071f, 2.7071f, 0}), 1e-3f) << corner.x << ' ' << corner.y;
  EXPECT_EQ(pose.matrix(children[0]), Matrix4{});
}

TEST(Scene, bendsSoftMeshes) {
  sample::SceneModel model = triangle();
  model.meshes[0].parts = {
      {},
      {{0}, {1, {0, 4, 0}}},
  };
  model.meshes[0].vertices[2].part = 1;
  std::shared_ptr<const M3GWorld> world = readScene(sample::writeScene(model));
  const auto& shape = world->shapes.at(0);
  m3g::Pose pose(world);
  pose.animate(250);
  // Bone numbers in the weights start at 1, because 0 means the mesh itself; hence the 1 taken off
  // before looking into shape.bones.
  const auto& hold = shape.mesh->data().boneWeights[2];
  EXPECT_EQ(hold.weights[0], 1);
  EXPECT_EQ(pose.matrix(shape.bones[hold.bones[0] - 1u]).point({}), (Vector3{0, 2, 0}));
  EXPECT_EQ(pose.matrix(shape.bones[0]), Matrix4{});
}

std::shared_ptr<M3GWorld> read(std::initializer_list<ByteWriter> records) {
  return readScene(scene_records::file(records));
}

TEST(Scene, numbersItsRecordsFromTwo) {
  auto skipped = record(4, Bytes(20));
  // The records are 2, 3, 4 and 5, as the skipped one takes a number too. Of the children 2, 4, 0,
  // 4 the 0 means none and the second 4 is dropped, which leaves the nodes 0 and 1.
  auto scene = read({group({}), skipped, group({}), world({2, 4, 0, 4})});
  ASSERT_TRUE(scene);
  EXPECT_EQ(scene->nodes[size_t(scene->root)].children, (std::vector<int>{0, 1}));
  EXPECT_THROW(read({group({3}), group({}), world({})}), DataError);  // it comes later
  EXPECT_THROW(read({skipped, record(3, Bytes(37, 2))}), DataError);
}

TEST(Scene, isLitByTheLastOfItsAmbientLights) {
  // The order of the children decides, not that of the records: light 2 with the full red is
  // written first but listed last, and so it wins over light 3, whose red is only 51 / 255 = 0.2.
  EXPECT_EQ(read({ambientLight(255), ambientLight(51), world({3, 2})})->ambient,
            (Color{1, 0, 0, 1}));
}

TEST(Scene, holdsAnImageOnceForAllWhoShowItAlike) {
  ByteWriter image = scene_records::object();
  image.all<uint8>(99, 0).all<uint32>(1, 1, 0, 3).all<uint8>(1, 2, 3);
  auto texture = [](uint8 filter) {
    ByteWriter out = scene_records::object();
    out.all<uint8>(0, 0).put(2u).all<uint8>(0, 0, 0, 227, 241, 241, 208, filter);
    return record(17, out);
  };
  // All three textures refer to record 2, the image. Only the filter differs, so the first and the
  // third share one picture while the second gets its own.
  auto scene = read({record(10, image), texture(209), texture(210), texture(209), world({})});
  ASSERT_EQ(scene->textures.size(), 3u);
  EXPECT_EQ(scene->textures[0].picture, scene->textures[2].picture);
  EXPECT_NE(scene->textures[0].picture, scene->textures[1].picture);
}

TEST(Scene, endsQuietlyWhereARecordHasAnotherLength) {
  auto group9 = group({});
  Bytes tooLong(ByteView(group9).begin(), ByteView(group9).end());
  // Byte 0 is the type and the length begins at byte 1, lowest byte first. The group now claims 67
  // bytes where 66 follow, so its contents no longer fill its length.
  tooLong[1] += 1;
  ByteWriter broken;
  broken.add(tooLong);
  EXPECT_TRUE(read({world({}), broken, record(99, Bytes(3, 255))}));
  EXPECT_FALSE(read({record(0, Bytes(12)), world({})}));  // before the world came
}

TEST(Scene, refusesGroupsWithoutEnd) {
  ByteWriter all;
  // Group i becomes record i + 2 and holds the one before it, record i + 1. That makes a chain 300
  // deep with record 301 on top, without any circle, so only the depth can be the reason for
  // refusal.
  for (uint32 i = 0; i < 300; ++i)
    all.add(group(i ? std::vector<uint32>{i + 1} : std::vector<uint32>{}));
  EXPECT_THROW(read({all, world({301})}), DataError);
}

TEST(Scene, refusesWhatIsNone) {
  Bytes file = sample::writeScene(triangle());
  auto hasWorld = [&](size_t size) {
    try {
      return readScene(ByteView(file).first(size)) != nullptr;
    } catch (const DataError&) {
      return false;
    }
  };
  // Cuts of up to four bytes are left out, since they only touch what follows the last record. For
  // the shorter ones null and DataError both count as no world.
  for (size_t size = 0; size < file.size() - 4; ++size) EXPECT_FALSE(hasWorld(size)) << size;
  file[3] = 0;
  EXPECT_EQ(modelFileKind(file), ModelFile::FIGURE);
  EXPECT_THROW(readScene(file), DataError);
}

TEST(Strips, becomeTrianglesThatAllFaceTheSameWay) {
  ByteWriter listed, counted, wide, endless;
  // One strip of five corners gives three triangles. The middle one, 1 2 3, is written as 1 3 2,
  // because every second triangle of a strip runs the other way round.
  listed.put(uint8(129)).put(5u).all<uint8>(0, 1, 2, 3, 4).all<uint32>(1, 5);
  // Corners count up from 10 through strips of 3, 2 and 4. The strip of two uses up 13 and 14
  // without making a triangle, so the last one starts at 15.
  counted.put(uint8(2)).put(uint16(10)).all<uint32>(3, 3, 2, 4);
  // Indexes are kept to 16 bits: 70000 - 65536 = 4464.
  wide.put(uint8(128)).all<uint32>(3, 70000, 3, 4, 1, 3);
  // One strip claims over four billion corners, which has to be refused before anyone tries to
  // store them.
  endless.put(uint8(0)).all<uint32>(0, 1, 0xFFFFFFFF);
  auto read = [](ByteView bytes) {
    m3g::Budget budget;
    ByteReader reader(bytes);
    return m3g::readStrips(reader, budget);
  };
  EXPECT_EQ(read(listed), (std::vector<uint32>{0, 1, 2, 1, 3, 2, 2, 3, 4}));
  EXPECT_EQ(read(counted), (std::vector<uint32>{10, 11, 12, 15, 16, 17, 16, 18, 17}));
  EXPECT_EQ(read(wide), (std::vector<uint32>{4464, 3, 4}));
  EXPECT_THROW(read(endless), DataError);
}

TEST(Skin, hangsOnItsBonesWherever) {
  std::shared_ptr<const M3GWorld> scene = readScene(scene_records::skinnedFile());
  ASSERT_TRUE(scene);
  const auto& [mesh, appearances, bones, hasColors] = scene->shapes.at(0);
  EXPECT_EQ(mesh->data().boneWeights[2].bones[0], 2);
  m3g::Pose pose(scene);
  // A bind pose undoes the place of its bone at rest, so the product is the identity. They are
  // stored one further along than the bones, as entry 0 belongs to the mesh itself.
  for (size_t bone = 0; bone < bones.size(); ++bone)
    EXPECT_EQ(pose.matrix(bones[bone]) * mesh->data().bindPoses[bone + 1], Matrix4{}) << "at rest";
  EXPECT_EQ(pose.matrix(bones[1]).point({}), (Vector3{0, 2, 0})) << "seen from the mesh";
}

TEST(Skin, keepsFourBonesThatMatter) {
  m3g::Budget budget;
  m3g::SkinBuilder skin(2, budget);
  // The largest four are 60, 30, 40 and 50 of the bones 1, 2, 5 and 6, numbered 2, 3, 6 and 7 in
  // the result and kept in the order of the bones, not of their weights. They are scaled by their
  // own sum, 180, so that they add up to 1 again.
  constexpr uint32 kWeights[] = {5, 60, 30, 8, 20, 40, 50};
  for (int bone = 0; bone < 7; ++bone) skin.pull(bone, 0, 1, kWeights[bone]);
  auto weights = skin.weights();
  EXPECT_EQ(weights[0].bones, (std::array<uint16, 4>{2, 3, 6, 7}));
  EXPECT_NEAR(weights[0].weights[0], 60 / 180.f, 1e-6);
  // Nothing pulled at the second vertex, so it hangs wholly on the mesh.
  EXPECT_EQ(weights[1].bones[0], 0);
  EXPECT_EQ(weights[1].weights[0], 1);
}

}  // namespace
}  // namespace morva
