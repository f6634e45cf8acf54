/*
 * Bytes go through the bit reader and readMbac, and what comes out is compared field by field.
 * twoBones supplies a complete model for the sample writer, while square lays out a bare file by
 * hand, so its header counts have to agree with the face bytes passed in. The last test breaks a
 * written file in many ways and expects a DataError from each.
 */
#include "gfx/figure/mbac.h"

#include <gtest/gtest.h>

#include "gfx/figure/bit_reader.h"
#include "sampleworld/models/byte_writer.h"
#include "sampleworld/models/figure_file.h"

namespace morva {
namespace {

using sample::ByteWriter;

// 0xB5 is 10110101 in binary: the low three bits give 5, the other five 22. The low six bits of
// 0xBE are 62, which is -2 when signed. The failed take(3) must leave the last two bits unread for
// take(2).
TEST(BitReader, takesFieldsLowestBitFirst) {
  const uint8 bytes[] = {0xB5, 0x34, 0x12, 0xFF, 0xFF, 0xFF, 0xFF, 0xBE};
  BitReader bits(bytes);
  EXPECT_EQ(bits.take(3), 5u);
  EXPECT_EQ(bits.take(5), 22u);
  EXPECT_EQ(bits.take(16), 0x1234u);
  EXPECT_EQ(bits.takeSigned(32), -1);
  EXPECT_EQ(bits.takeSigned(6), -2);
  EXPECT_THROW(bits.take(3), DataError);
  EXPECT_EQ(bits.take(2), 2u);
}

sample::FigureModel twoBones() {
  sample::FigureModel model;
  model.bones = {
      {-1, {0, 1, 0}},
      {0, {0, 2, 0}},
  };
  model.vertices = {
      {{0, 4, 0}, 1},
      {{1, 1, 0}, 0},
      {{0, 1, 3}, 0},
  };
  model.faces = {{{{{0, {1, 2}}, {1, {255, 0}}, {2, {7, 8}}}}, 1}};
  return model;
}

TEST(Mbac, givesWhatWasWritten) {
  auto model = readMbac(sample::writeMbac(twoBones(), 64));
  ASSERT_EQ(model.faces.size(), 1u);
  ASSERT_EQ(model.bones.size(), 2u);
  EXPECT_TRUE(model.isSolid);
  EXPECT_EQ(model.bones[1].parent, 0);
  EXPECT_EQ(model.bones[1].rest(1, 3), 128);
  EXPECT_EQ(model.faces[0].attribute, 1);
  auto [top, right, front] = model.faces[0].corners;
  EXPECT_EQ(model.vertices[top.vertex].bone, 1);
  // Vertices are written in the model's space and read back relative to their bone: (4 - 1 - 2) *
  // 64 = 64.
  EXPECT_EQ(model.vertices[top.vertex].y, 64);
  EXPECT_EQ(model.vertices[right.vertex].x, 64);
  EXPECT_EQ(model.vertices[front.vertex].z, 192);
  EXPECT_EQ(right.u, 255);
  EXPECT_EQ(front.v, 8);
}

struct Faces {
  uint16 triangles = 0, quads = 0, materials = 0, colored = 0;
  uint8 coordinateBits = 8;
};

// Four vertices of one bone; the faces follow with fields of one byte each, or 7 bits if asked for.
Bytes square(Faces faces, ByteView faceData) {
  ByteWriter out;
  out.zeros(8).all<uint16>(4, faces.triangles, faces.quads, 1, faces.triangles, faces.quads);
  out.all<uint16>(faces.materials, 0, faces.colored, 0, 0);
  // Each material claims all the faces, so with more than one material the face bytes no longer
  // match the list.
  for (int i = 0; i < faces.materials; ++i) out.all<uint16>(faces.triangles, faces.quads);
  out.put(uint8(3)).zeros(12);
  out.all<uint8>(8, 8, faces.coordinateBits, 8).add(faceData);
  return out.all<uint16>(4, -1).zeros(24).take();
}

TEST(Mbac, cutsQuadsAlongTheirStrip) {
  const uint8 quad[] = {2, 0, 1, 2, 3, 10, 11, 20, 21, 30, 31, 40, 41};
  auto model = readMbac(square({.quads = 1, .materials = 1}, quad));
  EXPECT_FALSE(model.isSolid);
  // Materials count faces after the cut, so one quad makes 2. Its corners 0, 1, 2, 3 leave 1, 3, 2
  // for the second triangle.
  EXPECT_EQ(model.materials, std::vector<size_t>{2});
  ASSERT_EQ(model.faces.size(), 2u);
  auto& second = model.faces[1].corners;
  EXPECT_EQ(model.faces[1].attribute, 2);
  EXPECT_EQ(second[0].vertex, 1);
  EXPECT_EQ(second[1].vertex, 3);
  EXPECT_EQ(second[1].u, 40);
  EXPECT_EQ(second[2].vertex, 2);
}

TEST(Mbac, shiftsTheAttributesOfColoredFaces) {
  const uint8 triangle[] = {5, 0, 1, 2, 77};
  auto model =
      readMbac(square({.triangles = 1, .colored = 1}, ByteWriter().zeros(4).add(triangle)));
  EXPECT_EQ(model.faces[0].attribute, 10);
  // A colored face has one value, 77, in place of coordinates, and it ends up in u.
  EXPECT_EQ(model.faces[0].corners[2].u, 77);
}

TEST(Mbac, countsNarrowTriangleCoordinatesFrom256) {
  // 100 in 7 bits, twice per corner, behind an attribute and three corners of a byte each.
  uint64 coordinates = 0;
  for (int i = 0; i < 6; ++i) coordinates |= uint64(100) << 7 * i;
  ByteWriter triangle;
  triangle.all<uint8>(0, 0, 1, 2).add(ByteView(ByteWriter().put(coordinates)).first(6));
  auto model = readMbac(square({.triangles = 1, .coordinateBits = 7}, triangle));
  // The top bit of the 7 is set, so 100 counts as 100 - 128 = -28, and 256 - 28 = 228.
  EXPECT_EQ(model.faces[0].corners[1].v, 228);
}

TEST(Mbac, mayListMoreMaterialsThanMuchFollowsThem) {
  // The list takes 160 bytes and only 45 follow it, so a count can't be judged by what lies behind
  // the list.
  EXPECT_EQ(readMbac(square({.materials = 40}, {})).materials.size(), 40u);
}

TEST(Mbac, refusesDamagedFiles) {
  auto file = sample::writeMbac(twoBones(), 64);
  // A bone takes 28 bytes: a vertex count, a parent and twelve matrix values. The 20 bytes at the
  // end aren't needed for reading, so cuts within them aren't tried.
  size_t bones = file.size() - 20 - 2 * 28;
  for (size_t length = 0; length < file.size() - 20; ++length)
    EXPECT_THROW(readMbac(ByteView(file).first(length)), DataError) << length;
  struct Damage {
    size_t at;
    uint8 value;
  };
  // Among these are a file without bones, two vertices where a face uses a third, a bone claiming
  // 9 vertices and a bone that is its own parent.
  for (auto [at, value] : {
           Damage{14, 0},
           {8, 2},
           {bones, 9},
           {bones + 28 + 2, 1},
           {30 + 19 + 1, 17},
       }) {
    auto damaged = file;
    damaged[at] = value;
    EXPECT_THROW(readMbac(damaged), DataError) << at;
  }
}

}  // namespace
}  // namespace morva
