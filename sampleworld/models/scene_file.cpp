/*
 * Turns a SceneModel into the bytes of a scene file. The file is a row of records that name each
 * other by index, so a record has to be added after those it refers to: pictures, look, numbers
 * and tracks come before their mesh, and the meshes before the world. SceneWriter collects the
 * records in one buffer while it counts their indices, and write() puts the headers in front once
 * the size is known. The writer keeps its records and indices, so it serves for one model.
 */
#include "sampleworld/models/scene_file.h"

#include "engine/base/numbers.h"
#include "sampleworld/models/byte_writer.h"

namespace morva::sample {
namespace {

enum class Record : uint8 {
  Controller = 1,
  Track = 2,
  Appearance = 3,
  Compositing = 6,
  PolygonMode = 8,
  Group = 9,
  Image = 10,
  Strips = 11,
  Mesh = 14,
  SoftMesh = 16,
  Texture = 17,
  Keyframes = 19,
  Numbers = 20,
  Vertices = 21,
  World = 22,
};
using Index = uint32;  // of an earlier record; 0 is none

// What every record begins with.
ByteWriter object(const std::vector<Index>& tracks = {}) {
  ByteWriter out;
  out.all<uint32>(0, tracks.size());
  for (Index track : tracks) out.put(track);
  return out.put(uint32(0));
}
// Continues object() with a place and otherwise fixed values. Meshes, groups and the world begin
// with this and put their own fields behind it, so the order of calls is the layout of the file.
ByteWriter node(Vector3 at = {}, const std::vector<Index>& tracks = {}) {
  ByteWriter out = object(tracks);
  out.put(uint8(1)).all<float>(at.x, at.y, at.z, 1, 1, 1, 0, 0, 1, 0).put(uint8(0));
  return out.all<uint8>(1, 1, 255).put(~uint32(0)).put(uint8(0));
}

// Numbers as 16 bits, and what brings them back to their size.
struct Packed {
  Index numbers = 0;
  // A stored whole number times this gives the value back.
  float scale = 1;
};

class SceneWriter {
 public:
  Bytes write(const SceneModel& model) {
    // Keeps pointers to the model's pictures, not copies, so the model must outlive the call.
    for (auto& picture : model.pictures) _pictures.push_back(picture);
    std::vector<Index> meshes;
    for (auto& mesh : model.meshes) meshes.push_back(add(mesh));
    ByteWriter world = node();
    world.put(uint32(meshes.size()));
    for (auto mesh : meshes) world.put(mesh);
    add(Record::World, world.all<int32>(0, 0));

    // The first header takes 10 bytes, the second 9. With 100 bytes of records the whole file has
    // 123, and the second part 113, which counts its own header and the checksum but not the first
    // 10 bytes.
    constexpr uint32 kHeaders = 10 + 9, kChecksum = 4;
    uint32 size = uint32(_records.size());
    ByteWriter out;
    out.put('D').put('4').all<uint8>(0, 1).put(size + kHeaders + kChecksum).put(uint16(0));
    return out.put(uint8(0)).all<uint32>(size + 13, size).add(_records).zeros(kChecksum).take();
  }

 private:
  struct Texture {
    const Picture* picture;
    Index index = 0;
    Texture(const Picture& picture) : picture(&picture) {}
  };

  Index add(Record type, const ByteWriter& data) {
    _records.put(uint8(type)).put(uint32(data.size())).add(data);
    return _next++;
  }

  // Writes a picture when a mesh first asks for it. `index` refers to the entry in _pictures, so
  // the assignment at the end is what lets later meshes share the record. A picture number beyond
  // the list throws.
  Index texture(size_t picture) {
    auto& [pixels, index] = _pictures.at(picture);
    if (index) return index;
    constexpr uint8 kRgb = 99, kRgba = 100;
    // One pixel that is not fully opaque is enough for four channels. The same flag goes to
    // plainBytes() and picks the format byte, since the two must agree.
    bool hasAlpha = std::ranges::any_of(pixels->pixels, [](Color c) { return c.a < 1; });
    Bytes bytes = plainBytes(*pixels, hasAlpha);
    ByteWriter image = object();
    image.all<uint8>(hasAlpha ? kRgba : kRgb, 0).all<uint32>(pixels->width, pixels->height, 0);
    Index source = add(Record::Image, image.put(uint32(bytes.size())).add(bytes));
    constexpr uint8 kModulate = 227, kRepeat = 241, kBaseLevel = 208, kLinear = 209;
    ByteWriter out = object();
    out.all<uint8>(0, 0).put(source).all<uint8>(0, 0, 0, kModulate, kRepeat, kRepeat);
    return index = add(Record::Texture, out.all<uint8>(kBaseLevel, kLinear));
  }

  Index appearance(const SceneModel::Mesh& mesh) {
    constexpr uint8 kThreshold = 127, kCullBack = 160, kCullNone = 162, kSmooth = 165,
                    kCounterClockwise = 168;
    // A Replace mesh gets the threshold that cuts holes at half opacity; the blended ones get 0
    // and keep their faint pixels.
    bool solid = mesh.blend == SceneModel::Blend::Replace;
    // The order counts: add() writes the texture coordinates in the same order, first picture,
    // then detail.
    std::vector<Index> textures{texture(mesh.picture)};
    if (mesh.detail) textures.push_back(texture(*mesh.detail));
    Index compositing = add(
        Record::Compositing,
        object().all<uint8>(1, solid, 1, 1, mesh.blend, solid ? kThreshold : 0).all<float>(0, 0));
    Index polygons =
        add(Record::PolygonMode, object().all<uint8>(mesh.bothSides ? kCullNone : kCullBack,
                                                     kSmooth, kCounterClockwise, 0, 0, 0));
    ByteWriter out = object();
    out.put(uint8(0)).all<uint32>(compositing, 0, polygons, 0, textures.size());
    for (Index each : textures) out.put(each);
    return add(Record::Appearance, out);
  }

  // Scales the values so that the largest magnitude becomes 32767. If that is 2, the scale is
  // about .000061 and a value of 1 is stored as 16384. The number of vertices has 16 bits here, so
  // a mesh can have 65535 at most.
  Packed pack(const std::vector<float>& values, uint8 components) {
    float largest = 0;
    for (float value : values) largest = std::max(largest, std::abs(value));
    // With nothing but zeros, or no values, the scale is 1, which avoids a division by zero below.
    Packed packed{.scale = largest > 0 ? largest / 32767 : 1};
    ByteWriter out = object();
    out.all<uint8>(2, components, 0).put(uint16(values.size() / components));
    for (float value : values) out.put(toWhole<int16>(std::round(value / packed.scale)));
    packed.numbers = add(Record::Numbers, out);
    return packed;
  }

  Index add(const SceneModel::Mesh& mesh) {
    std::vector<float> places, textures;
    ByteWriter colors = object();
    colors.all<uint8>(1, 4, 0).put(uint16(mesh.vertices.size()));
    for (auto& [at, texture, color, part] : mesh.vertices) {
      places.insert(places.end(), {at.x, at.y, at.z});
      textures.insert(textures.end(), {texture.x, texture.y});
      uint32 word = color.argb();
      // Takes the word apart into red, green, blue, alpha: 0xFF8040C0 becomes 80, 40, C0, FF.
      colors.all<uint8>(word >> 16, word >> 8, word, word >> 24);
    }
    constexpr uint8 kListed = 128, kTwoBytes = 2;
    ByteWriter strips = object();
    strips.put(uint8(kListed | kTwoBytes)).put(uint32(mesh.triangles.size()));
    for (uint16 corner : mesh.triangles) strips.put(corner);
    // Triangles are written as strips of three corners. Six corners give the count 2 and then 3,
    // 3.
    strips.put(uint32(mesh.triangles.size() / 3));
    for (size_t i = 0; i < mesh.triangles.size(); i += 3) strips.put(uint32(3));

    Index look = appearance(mesh);
    auto positions = pack(places, 3), coordinates = pack(textures, 2);
    Index shades = add(Record::Numbers, colors);
    ByteWriter vertices = object();
    vertices.put(~uint32(0)).put(positions.numbers).all<float>(0, 0, 0, positions.scale);
    vertices.all<uint32>(0, shades, mesh.detail ? 2 : 1);
    vertices.put(coordinates.numbers).all<float>(0, 0, 0, coordinates.scale);
    // The detail uses the same stored numbers with a larger scale, so with 8 repeats the
    // coordinate 1 is read as 8 and no second array is needed.
    if (mesh.detail)
      vertices.put(coordinates.numbers).all<float>(0, 0, 0, coordinates.scale * mesh.detailRepeats);
    Index shape = add(Record::Vertices, vertices), order = add(Record::Strips, strips);
    std::vector<Index> bones;
    // A part becomes a group without children that carries the part's movement; the groups then
    // hang below one skeleton.
    for (auto& moves : mesh.parts) bones.push_back(group({}, tracks({}, moves)));
    Index skeleton = bones.empty() ? 0 : group(bones, {});
    ByteWriter out = node(mesh.at, tracks(mesh.at, mesh.moves));
    out.all<uint32>(shape, 1, order, look);
    if (!skeleton) return add(Record::Mesh, out);
    out.all<uint32>(skeleton, mesh.vertices.size());
    // Ties the vertices one by one to the group of their part. A part without an entry in
    // mesh.parts throws.
    for (size_t i = 0; i < mesh.vertices.size(); ++i)
      out.all<uint32>(bones.at(mesh.vertices[i].part), i, 1, 1);
    return add(Record::SoftMesh, out);
  }

  Index group(const std::vector<Index>& children, const std::vector<Index>& tracks) {
    ByteWriter out = node({}, tracks);
    out.put(uint32(children.size()));
    for (Index child : children) out.put(child);
    return add(Record::Group, out);
  }

  // Makes one track for place and one for turn, both run by the same controller so that they keep
  // in step. Without moves there are no tracks and the node stays where it was put.
  std::vector<Index> tracks(Vector3 at, const std::vector<SceneModel::Key>& moves) {
    if (moves.empty()) return {};
    constexpr uint8 kLinear = 176, kTurning = 177;
    constexpr uint32 kOrientation = 268, kTranslation = 275;
    ByteWriter clock = object();
    clock.all<float>(1, 1).all<int32>(0, 0).put(0.f).put(int32(0));
    Index controller = add(Record::Controller, clock);
    return {track(controller, kTranslation, kLinear, 3, moves,
                  [&](ByteWriter& out, const SceneModel::Key& key) {
                    // The keys count from the mesh's own place: at (2, 0, 0) a key of (0, 1, 0) is
                    // written as (2, 1, 0).
                    Vector3 now = at + key.at;
                    out.all<float>(now.x, now.y, now.z);
                  }),
            track(controller, kOrientation, kTurning, 4, moves,
                  [](ByteWriter& out, const SceneModel::Key& key) {
                    out.all<float>(key.turn.x, key.turn.y, key.turn.z, key.turn.w);
                  })};
  }

  // `putValue` has to write as many floats as `components` says. `keys` must not be empty, because
  // the last one gives the length of the loop; tracks() sees to that.
  Index track(Index controller, uint32 property, uint8 interpolation, uint32 components,
              const std::vector<SceneModel::Key>& keys, auto putValue) {
    constexpr uint8 kLoop = 193;
    // Times are counted in 500ths of a second, so 1.9 seconds become 950.
    auto time = [](float seconds) { return toWhole<uint32>(seconds * 500); };
    ByteWriter sequence = object();
    sequence.all<uint8>(interpolation, kLoop, 0).put(time(keys.back().seconds));
    sequence.all<uint32>(0, keys.size() - 1, components, keys.size());
    for (auto& key : keys) putValue(sequence.put(time(key.seconds)), key);
    Index frames = add(Record::Keyframes, sequence);
    return add(Record::Track, object().all<uint32>(frames, controller, property));
  }

  ByteWriter _records;
  // Must start above 0, which means no record; texture() and add() test for it.
  Index _next = 2;
  std::vector<Texture> _pictures;
};

}  // namespace

Bytes writeScene(const SceneModel& model) { return SceneWriter().write(model); }

}  // namespace morva::sample
