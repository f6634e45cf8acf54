/*
 * Small motion files are assembled from key tracks, read by MCMtra and sampled with pose at chosen
 * frames. The helpers nest: track and rolls write the keys, fullMotion joins four tracks into one
 * bone, and motion wraps that bone in a file with a single action. Later tests edit a motion in
 * place, by closing, reversing, stepping or fixing it, so the order of their calls matters. The
 * last two use the sample writer instead and check that reader and writer agree.
 */
#include "gfx/figure/mtra.h"

#include <gtest/gtest.h>

#include "sampleworld/models/byte_writer.h"
#include "sampleworld/models/figure_file.h"

namespace morva {
namespace {

using sample::ByteWriter;

void expectNear(Vector3 a, Vector3 b) {
  EXPECT_LT(length(a - b), 2e-3f) << a.x << ' ' << a.y << ' ' << a.z;
}

// One action with one bone.
MCMtra motion(int frames, const ByteWriter& bone) {
  ByteWriter out;
  // The file holds the number of the last frame, not the count: 11 frames are written as 10 and
  // come back from frames() as 11.
  out.zeros(4).all<uint16>(1, 1).zeros(20).put(uint16(frames - 1)).add(bone).zeros(8);
  return MCMtra::read(out);
}

struct Key {
  int frame, x, y = 0, z = 0;
};
ByteWriter track(std::initializer_list<Key> keys) {
  ByteWriter out;
  out.put(uint16(keys.size()));
  for (auto& key : keys) out.all<int16>(key.frame, key.x, key.y, key.z);
  return out;
}
// A roll key is just a frame and an angle; y and z of the Key are dropped.
ByteWriter rolls(std::initializer_list<Key> keys) {
  ByteWriter out;
  out.put(uint16(keys.size()));
  for (auto& key : keys) out.all<int16>(key.frame, key.x);
  return out;
}
// Code 2: moves, scales, directions, rolls.
MCMtra fullMotion(std::initializer_list<Key> moves, std::initializer_list<Key> scales,
                  std::initializer_list<Key> faces, std::initializer_list<Key> turns) {
  ByteWriter bone;
  bone.put(uint8(2)).add(track(moves)).add(track(scales)).add(track(faces)).add(rolls(turns));
  return motion(11, bone);
}
// Reads the angle from where the x axis goes, which is right only while the bone turns about z
// alone. The result lies between -180 and 180.
float rollAt(const MCMtra& motion, float frame) {
  auto pose = motion.pose(0, 0, frame);
  return degrees(std::atan2(pose(1, 0), pose(0, 0)));
}

TEST(Facing, turnsZToTheDirectionTheShortWay) {
  for (Vector3 to : {
           Vector3{1, 0, 0},
           {0, 3, 0},
           {1, 2, -3},
           {-1e-4f, 1e-4f, -1},
       }) {
    // face changes a matrix that starts as the identity. The x axis must keep its length, or the
    // turn would also scale.
    Matrix4 turn;
    face(turn, to);
    expectNear(turn.point({0, 0, 1}), normalized(to));
    EXPECT_NEAR(length(turn.point({1, 0, 0})), 1, 1e-4);
  }
  // Straight back has no single shortest turn and a zero vector has no direction, so the matrix
  // stays as it was. The last direction above is almost straight back and still has to work.
  for (Vector3 nowhere : {Vector3{0, 0, -2}, {}}) {
    Matrix4 turn;
    face(turn, nowhere);
    EXPECT_EQ(turn, Matrix4{});
  }
}

TEST(Mtra, movesBetweenKeysAndHoldsAtBothEnds) {
  auto moving = fullMotion(
      {
          {2, 100},
          {10, 500},
      },
      {{0, -4096, 8192, 4096}}, {{0, 0, 0, 4096}}, {});
  for (auto [frame, x] : {
           std::pair{0.f, 100.f},
           {6, 300},
           {10, 500},
           {99, 500},
       })
    expectNear(moving.pose(0, 0, frame).point({}), {x, 0, 0});
  // 4096 stands for a scale of 1, so 8192 doubles y; the -4096 for x comes out as 1, without its
  // sign.
  expectNear(moving.pose(0, 0, 0).direction({1, 1, 1}), {1, 2, 1});
}

TEST(Mtra, rollsTheShortWayAcrossHalfATurn) {
  // 4096 units are a full turn: 1934 * 360 / 4096 is about 170. Halfway from 170 to -170 has to be
  // 180, where a plain mean would give 0. The sign at 180 is arbitrary, hence the abs.
  auto rolling = fullMotion({}, {}, {}, {{0, 1934}, {4, -1934}, {8, -1820}});  // 170, -170, -160
  EXPECT_NEAR(std::abs(rollAt(rolling, 2)), 180, .1);
  EXPECT_NEAR(rollAt(rolling, 6), -165, .1);
}

TEST(Mtra, knowsBonesThatStandStillInTheirOwnWay) {
  ByteWriter fixed, constant;
  // Code 0 holds a matrix in three rows of four, the last of each being the position. The point
  // (1, 0, 0) turns to (0, 1, 0) and moves to (7, 9, 9).
  fixed.put(uint8(0)).all<int16>(0, -4096, 0, 7, 4096, 0, 0, 8, 0, 0, 4096, 9);
  expectNear(motion(5, fixed).pose(0, 0, 3).point({1, 0, 0}), {7, 9, 9});
  constant.put(uint8(3)).all<int16>(1, 2, 3).add(track({})).put(int16(1000));
  expectNear(motion(5, constant).pose(0, 0, 3).point({}), {1, 2, 3});
  // 1000 * 360 / 4096 is 87.9, and the fraction is cut off here, unlike for rolls with keys.
  EXPECT_NEAR(rollAt(motion(5, constant), 0), 87, 1e-3);  // whole degrees
  for (uint8 code : {1, 9}) EXPECT_EQ(motion(5, ByteWriter().put(code)).pose(0, 0, 3), Matrix4{});
}

TEST(Mtra, restsWhereItKnowsNoBoneAndPlaysTheFirstActionForAMissingOne) {
  auto moving = fullMotion({{0, 5}}, {}, {}, {});
  EXPECT_EQ(moving.pose(0, 1, 0), Matrix4{});
  EXPECT_EQ(moving.pose(0, -1, 0), Matrix4{});
  EXPECT_EQ(MCMtra().pose(0, 0, 0), Matrix4{});
  // Asking for action 7 plays action 0, yet frames() reports 0 for an action that doesn't exist.
  expectNear(moving.pose(7, 0, 0).point({}), {5, 0, 0});
  EXPECT_EQ(moving.frames(0), 11);
  EXPECT_EQ(moving.frames(1), 0);
}

TEST(Mtra, closesALoopOnce) {
  auto loop = fullMotion(
      {
          {0, 100},
          {10, 500},
      },
      {}, {}, {{0, 0}, {5, 100}, {10, 200}});
  // The roll doesn't return to its first key as the position does. It goes on at the pace of the
  // last two keys, 20 units a frame, so it reaches 220 at the closing key.
  float onwards = rollAt(loop, 10) + (rollAt(loop, 10) - rollAt(loop, 5)) / 5;
  loop.AddLastKeyFrame(0);
  loop.AddLastKeyFrame(0);
  // The closing key lies at frame 11, one behind the last, with the first position: halfway there
  // is (500 + 100) / 2 = 300. A second call must not add another.
  expectNear(loop.pose(0, 0, 10.5f).point({}), {300, 0, 0});
  expectNear(loop.pose(0, 0, 12).point({}), {100, 0, 0});
  EXPECT_NEAR(rollAt(loop, 12), onwards, .01);
  EXPECT_EQ(loop.frames(0), 11);
}

TEST(Mtra, sharesItsEditions) {
  auto loop = std::make_shared<const MCMtra>(fullMotion(
      {
          {0, 100},
          {10, 500},
      },
      {}, {}, {}));
  auto closed = MCMtra::closed(loop, 0);
  // Both calls have to return the same object, so that figures with the same motion share its
  // closed edition. The original keeps holding at 500.
  EXPECT_EQ(MCMtra::closed(loop, 0), closed);
  EXPECT_EQ(MCMtra::closed(closed, 0), closed);
  expectNear(loop->pose(0, 0, 11).point({}), {500, 0, 0});
  expectNear(closed->pose(0, 0, 11).point({}), {100, 0, 0});
}

TEST(Mtra, runsBackAndIsNotClosedThen) {
  auto there = fullMotion(
      {
          {0, 0},
          {4, 400},
          {10, 1000},
      },
      {}, {}, {});
  // The keys are mirrored about frame 10, so the one at 4 comes again at 20 - 4 = 16. Closing
  // afterwards leaves the length at 20.
  there.AddReverseKeyFrames(0);
  there.AddLastKeyFrame(0);
  EXPECT_EQ(there.frames(0), 20);
  expectNear(there.pose(0, 0, 16).point({}), {400, 0, 0});
  expectNear(there.pose(0, 0, 21).point({}), {0, 0, 0});
}

TEST(Mtra, stepsAndHoldsWhereItIsTold) {
  auto moving = fullMotion(
      {
          {0, 0},
          {10, 1000},
      },
      {}, {}, {{0, 0}, {10, 1000}});
  moving.SetAnimationIgnoreLerpFlags(0, true, false, false);
  // Stepping cuts the frame to a whole one, 2.7 to 2, and still blends between the keys: 2 / 10 *
  // 1000 = 200. Rolls keep moving smoothly, as their flag is off.
  expectNear(moving.pose(0, 0, 2.7f).point({}), {200, 0, 0});
  EXPECT_GT(rollAt(moving, 2.7f), rollAt(moving, 2.6f));
  moving.SetAnimationFixedFrame(0, 0, 5);
  expectNear(moving.pose(0, 0, 9).point({}), {500, 0, 0});
}

TEST(Mtra, readsTheWritersTurns) {
  auto turn = Quaternion::euler({30, 200, 70});
  sample::FigureMotion written{.bones = 2, .actions = {{8, {{1, {{0, turn, {0, 1, 0}}}}}}}};
  auto read = MCMtra::read(sample::writeMtra(written, 64));
  // The writer's scale of 64 applies to the key's position, not to the point that is being turned.
  expectNear(read.pose(0, 1, 0).point({1, 2, 3}), turn * Vector3{1, 2, 3} + Vector3{0, 64, 0});
  // Bone 0 has no keys in this action and therefore rests.
  EXPECT_EQ(read.pose(0, 0, 0), Matrix4{});
}

TEST(Mtra, refusesFilesThatEndTooEarly) {
  sample::FigureMotion written{.bones = 2, .actions = {{8, {{1, {{0, {}, {0, 1, 0}}}}}}}};
  auto file = sample::writeMtra(written, 64);
  for (size_t length = 0; length < file.size() - 20; ++length)
    EXPECT_THROW(MCMtra::read(ByteView(file).first(length)), DataError) << length;
}

}  // namespace
}  // namespace morva
