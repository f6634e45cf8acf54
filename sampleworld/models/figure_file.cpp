/*
 * Turns a figure's model, its motions and a bitmap into bytes. writeMbac stores the vertices
 * grouped by bone and measured from it, then the faces and the bones; writeMtra stores the key
 * tracks of each bone for each action. writeFigureFile wraps both results and the bitmap in
 * sections. Both writers scale lengths by units, so a model and its motions need the same value to
 * fit together.
 */
#include "sampleworld/models/figure_file.h"

#include <numeric>

#include "engine/base/numbers.h"
#include "sampleworld/models/byte_writer.h"

namespace morva::sample {
namespace {

constexpr size_t kLongestRun = 64;

int16 whole(float value) { return toWhole<int16>(std::round(value)); }

void put(ByteWriter& out, Vector3 v) { out.all<int16>(whole(v.x), whole(v.y), whole(v.z)); }

// The files keep a turn as the direction it gives z, and a roll about z before that.
struct FaceAndRoll {
  // Where z points after the turn.
  Vector3 face;
  float roll;  // 4096 for a full turn

  explicit FaceAndRoll(Quaternion turn) : face(turn * Vector3{0, 0, 1}) {
    // The shortest turn from z to face goes about their cross product. Once it is undone, only the
    // roll about z is left, and the turned x axis shows it.
    Vector3 axis = cross({0, 0, 1}, face);
    float angle = degrees(std::atan2(length(axis), face.z));
    Vector3 x = Quaternion::about(axis, -angle) * (turn * Vector3{1, 0, 0});
    roll = std::atan2(x.y, x.x) / (2 * kPi) * 4096;
  }
};

template <class Value>
void putTrack(ByteWriter& out, const std::vector<FigureMotion::Key>& keys, Value value) {
  out.put(uint16(keys.size()));
  for (auto& key : keys) {
    out.put(uint16(key.frame));
    value(key);
  }
}

void putBone(ByteWriter& out, const std::vector<FigureMotion::Key>& keys, float units) {
  constexpr uint8 kAll = 2, kTurns = 4, kMovesAndTurns = 6;
  bool moves = std::ranges::any_of(keys, [](auto& key) { return key.move != Vector3{}; });
  bool grows = std::ranges::any_of(keys, [](auto& key) { return key.size != Vector3{1, 1, 1}; });
  // This byte decides which tracks follow. Growing wins over moving, so a bone that grows in place
  // still writes its moves, all zero.
  out.put(grows ? kAll : moves ? kMovesAndTurns : kTurns);
  if (moves || grows) putTrack(out, keys, [&](auto& key) { put(out, key.move * units); });
  if (grows) putTrack(out, keys, [&](auto& key) { put(out, key.size * 4096); });
  putTrack(out, keys, [&](auto& key) { put(out, FaceAndRoll(key.turn).face * 4096); });
  putTrack(out, keys, [&](auto& key) { out.put(whole(FaceAndRoll(key.turn).roll)); });
}

}  // namespace

// Adds up the offsets from the bone to its root. It ends because parents come earlier, and a bone
// of -1 adds nothing.
Vector3 FigureModel::boneAt(int bone) const {
  Vector3 at;
  for (; bone >= 0; bone = bones[size_t(bone)].parent) at += bones[size_t(bone)].at;
  return at;
}

Bytes writeMbac(const FigureModel& model, float units) {
  std::vector<size_t> order(model.vertices.size()), place(order.size());
  std::iota(order.begin(), order.end(), size_t(0));
  // The bones below store only how many vertices they own, so each bone's vertices must lie
  // together. With bones 2, 0, 1 order is 1, 2, 0 and place, its inverse, is 2, 0, 1.
  std::ranges::sort(order, {}, [&](size_t i) { return std::pair(model.vertices[i].bone, i); });
  for (size_t i = 0; i < order.size(); ++i) place[order[i]] = i;

  ByteWriter out;
  out.zeros(8).put(uint16(order.size())).zeros(4).put(uint16(model.bones.size()));
  out.put(uint16(model.faces.size())).zeros(12);
  for (size_t i = 0; i < order.size(); ++i) {
    // The low six bits hold the run's length less one: 100 vertices start runs with 0xFF for 64
    // and 0xE3 for 36.
    if (i % kLongestRun == 0) out.put(uint8((std::min(order.size() - i, kLongestRun) - 1) | 0xC0));
    auto& vertex = model.vertices[order[i]];
    put(out, (vertex.at - model.boneAt(vertex.bone)) * units);
  }

  out.all<uint8>(8, 16, 8, 8);
  for (auto& face : model.faces) {
    out.put(face.attribute);
    for (auto& corner : face.corners) out.put(uint16(place[size_t(corner.vertex)]));
    for (auto& corner : face.corners)
      out.all<uint8>(toWhole<uint8>(corner.texel.x + .5f), toWhole<uint8>(corner.texel.y + .5f));
  }

  for (size_t i = 0; i < model.bones.size(); ++i) {
    auto& bone = model.bones[i];
    auto owned = std::ranges::count(model.vertices, int(i), &FigureModel::Vertex::bone);
    Vector3 at = bone.at * units;
    out.put(uint16(owned)).put(int16(bone.parent));
    // Rows of a matrix in which 4096 is one: no turn, just the offset from the parent.
    out.all<int16>(4096, 0, 0, whole(at.x), 0, 4096, 0, whole(at.y), 0, 0, 4096, whole(at.z));
  }
  return out.zeros(20).take();
}

Bytes writeMtra(const FigureMotion& motion, float units) {
  constexpr uint8 kRests = 1;
  ByteWriter out;
  out.zeros(4).all<uint16>(motion.actions.size(), motion.bones).zeros(20);
  for (auto& action : motion.actions) {
    out.put(uint16(action.frames - 1));
    // Bones are told apart by their order alone, so one without keys still takes its byte.
    for (int bone = 0; bone < motion.bones; ++bone)
      if (auto found = action.bones.find(bone); found != action.bones.end())
        putBone(out, found->second, units);
      else
        out.put(kRests);
    out.zeros(8);
  }
  return out.zeros(20).take();
}

Bytes writeFigureFile(ByteView bitmap, ByteView mbac, ByteView mtra) {
  constexpr uint8 kTexture = 253, kModel = 254, kMotions = 255;
  constexpr uint8 kPrefix[] = {1, 0, 0, 0};  // before the first section's data
  ByteWriter out;
  out.put('D').put('4').zeros(12);
  auto section = [&](uint8 kind, ByteView data, ByteView prefix) {
    // The size, prefix included, has the low 24 bits: a bitmap of 100 bytes gives 104 | 253 << 24,
    // or 0xFD000068.
    out.put(uint32(prefix.size() + data.size()) | uint32(kind) << 24).add(prefix).add(data);
  };
  section(kTexture, bitmap, kPrefix);
  section(kModel, mbac, {});
  if (!mtra.empty()) section(kMotions, mtra, {});
  return out.take();
}

}  // namespace morva::sample
