/*
 * Unpacks a figure's file into an MCMbac. The header gives the counts, byte-sized fields follow,
 * then vertices, normals and faces as packed bits, then the bones as bytes again. Each packed
 * block ends on a byte edge, which lets readMbac pass the position from one reader to the other.
 * Vertices come before their bones, so readBones fills in the owners last.
 */
#include "gfx/figure/mbac.h"

#include "gfx/figure/bit_reader.h"

namespace morva {
namespace {

constexpr size_t kBoneSize = 28;
constexpr uint8 kWithNormals = 2;

struct Header {
  uint8 normals = 0;
  size_t vertices = 0, bones = 0, materials = 0;
  struct Faces {
    size_t triangles = 0, quads = 0;
  } grouped, plain;
  bool hasColors = false;  // faces name a colour in place of a piece of texture
};

Header readHeader(ByteReader& reader) {
  Header header;
  reader.skip(5);
  header.normals = reader.byte();
  reader.skip(2);
  auto number = [&] { return size_t(reader.little<uint16>()); };
  header.vertices = number();
  // Braces fix the order of the two reads: triangles come before quads in the file.
  header.grouped = {.triangles = number(), .quads = number()};
  header.bones = number();
  header.plain = {.triangles = number(), .quads = number()};
  header.materials = number();
  reader.skip(2);
  header.hasColors = number() != 0;
  reader.skip(4);
  return header;
}

void readVertices(BitReader& bits, MCMbac& model, size_t count) {
  constexpr uint32 kWidths[] = {8, 10, 13, 16};
  // Measured with the narrowest vertex, 3 * 8 bits, before memory is set aside, so that a false
  // count can't ask for more than the data could fill.
  model.vertices.resize(bits.count(count, 3 * kWidths[0]));
  for (size_t next = 0; next < count;) {
    // One byte opens a run: 0x45 holds 5 in its low six bits, for 6 vertices, and 1 in its top
    // two, for 10 bits a coordinate.
    size_t run = bits.take(6) + 1;
    uint32 width = kWidths[bits.take(2)];
    if (run > count - next) throw DataError("more vertices than the figure has");
    for (; run > 0; --run) {
      auto& vertex = model.vertices[next++];
      vertex.x = int16(bits.takeSigned(width));
      vertex.y = int16(bits.takeSigned(width));
      vertex.z = int16(bits.takeSigned(width));
    }
  }
  bits.toByteEdge();
}

void skipNormals(BitReader& bits, size_t count) {
  constexpr uint32 kAlongAnAxis = 64;
  // A normal takes 10 bits if its first field is 64, else 15. None is kept, but the faces can't be
  // found without walking past them.
  for (; count > 0; --count) bits.skip(bits.take(7) == kAlongAnAxis ? 3 : 8);
  bits.toByteEdge();
}

/// Reads faces whose fields have the widths that the file names.
class FaceReader {
 public:
  FaceReader(BitReader& bits, size_t vertices, bool hasColors)
      : _bits(bits), _vertices(vertices), _hasColors(hasColors) {
    // One byte for each width; the order of these calls is the order in the file.
    _attribute = width(32), _index = width(16), _coordinate = width(8), _color = width(32);
    if (hasColors) bits.skip(32);  // the colour that all share
  }

  void read(std::vector<MCMbac::Face>& faces, Header::Faces count) {
    faces.reserve(_bits.count(count.triangles, size(3)) + 2 * _bits.count(count.quads, size(4)));
    for (; count.triangles > 0; --count.triangles) {
      auto [attribute, corner] = record<3>();
      faces.push_back({corner, attribute});
    }
    for (; count.quads > 0; --count.quads) {
      auto [attribute, corner] = record<4>();
      faces.push_back({{corner[0], corner[1], corner[2]}, attribute});
      // The second half shares the edge between corners 1 and 2 and runs round the same way as the
      // first.
      faces.push_back({{corner[1], corner[3], corner[2]}, attribute});
    }
    _bits.toByteEdge();
  }

 private:
  template <size_t N>
  struct Record {
    uint8 attribute;
    std::array<MCMbac::Corner, N> corners;
  };

  template <size_t N>
  Record<N> record() {
    Record<N> face;
    // With colours the stored value starts one bit higher: 1 becomes 2, which is blending and not
    // cut-out.
    face.attribute = uint8(_bits.take(_attribute) << (_hasColors ? 1 : 0));
    for (auto& corner : face.corners) {
      corner.vertex = uint16(_bits.take(_index));
      if (corner.vertex >= _vertices) throw DataError("a face without its vertex");
    }
    if (_hasColors) {  // a single texel paints the face
      uint32 color = _bits.take(_color);
      for (auto& corner : face.corners) corner.u = uint8(color), corner.v = uint8(color >> 8);
      return face;
    }
    for (auto& corner : face.corners) corner.u = coordinate(N), corner.v = coordinate(N);
    return face;
  }
  // Narrow coordinates of triangles, unlike those of quads, count back from 256.
  uint8 coordinate(size_t corners) {
    // In 7 bits, 127 reads as -1 for a triangle and becomes 255, but stays 127 for a quad.
    return uint8(corners == 3 ? _bits.takeSigned(_coordinate) : int32(_bits.take(_coordinate)));
  }

  uint64 size(uint32 corners) const {
    return _attribute + corners * _index + (_hasColors ? _color : corners * 2 * _coordinate);
  }
  uint32 width(uint32 most) {
    uint32 bits = _bits.take(8);
    if (bits > most) throw DataError("a field wider than it can be");
    return bits;
  }

  BitReader& _bits;
  size_t _vertices;
  bool _hasColors;
  uint32 _attribute = 0, _index = 0, _coordinate = 0, _color = 0;
};

void readBones(ByteReader& reader, MCMbac& model, size_t count) {
  if (count == 0) throw DataError("a figure without bones");
  model.bones.resize(reader.count(count, kBoneSize));
  // Bones own consecutive runs of vertices: with 3 and 2 owned, bone 0 gets vertices 0 to 2 and
  // bone 1 gets 3 and 4. Vertices left over stay with bone 0, which exists because a count of 0
  // was refused.
  size_t nextVertex = 0;
  for (size_t i = 0; i < count; ++i) {
    auto& bone = model.bones[i];
    size_t owned = reader.little<uint16>();
    bone.parent = reader.little<int16>();
    bone.rest = readBoneMatrix(reader);
    // Parents come first, so that one pass in file order can build each bone on its parent's
    // finished matrix.
    if (bone.parent >= int32(i)) throw DataError("a bone before its parent");
    if (owned > model.vertices.size() - nextVertex) throw DataError("a bone without its vertices");
    for (; owned > 0; --owned) model.vertices[nextVertex++].bone = uint16(i);
  }
}

}  // namespace

Matrix4 readBoneMatrix(ByteReader& reader) {
  Matrix4 matrix;
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 4; ++column)
      matrix(row, column) = float(reader.little<int16>()) / (column < 3 ? 4096.f : 1.f);
  return matrix;
}

MCMbac readMbac(ByteView file) {
  ByteReader reader(file);
  Header header = readHeader(reader);
  MCMbac model;
  model.isSolid = header.materials == 0;
  auto faces = model.isSolid ? header.plain : header.grouped;
  for (size_t left = reader.count(header.materials, 4); left > 0; --left) {
    size_t triangles = reader.little<uint16>();
    // A quad counts twice because FaceReader cuts it in two: 3 triangles and 2 quads make 7 faces.
    model.materials.push_back(triangles + 2 * size_t(reader.little<uint16>()));
  }
  if (model.isSolid) model.materials.push_back(faces.triangles + 2 * faces.quads);

  BitReader bits(file.subspan(reader.position()));
  readVertices(bits, model, header.vertices);
  if (header.normals == kWithNormals) skipNormals(bits, header.vertices);
  FaceReader(bits, header.vertices, header.hasColors).read(model.faces, faces);

  // With 2240 bits left of 1000 bytes, the bones begin at byte 1000 - 280 = 720.
  reader.seek(file.size() - size_t(bits.left() / 8));
  readBones(reader, model, header.bones);
  return model;
}

}  // namespace morva
