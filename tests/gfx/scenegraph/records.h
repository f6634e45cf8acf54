// Single records of scene files, for what the sample world's own writer never writes.
#pragma once
#include "sampleworld/models/byte_writer.h"

namespace morva::scene_records {

using sample::ByteWriter;

inline ByteWriter record(uint8 type, ByteView data) {
  ByteWriter out;
  // The length counts the data alone, without the five bytes of type and length before it.
  return out.put(type).put(uint32(data.size())).add(data);
}
inline ByteWriter object() { return ByteWriter().all<uint32>(0, 0, 0); }
inline ByteWriter node(Vector3 at = {}) {
  ByteWriter out = object();
  // The ten floats are the place, a scale of 1 and a turn of 0 about z, so a node does nothing but
  // move by at.
  out.put(uint8(1)).all<float>(at.x, at.y, at.z, 1, 1, 1, 0, 0, 0, 1);
  return out.all<uint8>(0, 1, 1, 255).put(~0u).put(uint8(0));
}

inline ByteWriter group(const std::vector<uint32>& children, Vector3 at = {}) {
  ByteWriter out = node(at);
  // Children are given as record numbers, so they must have been written earlier in the file.
  out.put(uint32(children.size()));
  for (uint32 child : children) out.put(child);
  return record(9, out);
}
inline ByteWriter world(const std::vector<uint32>& children, Vector3 at = {}) {
  ByteWriter out = node(at);
  out.put(uint32(children.size()));
  for (uint32 child : children) out.put(child);
  return record(22, out.zeros(8));
}

/// One that falls on everything alike.
inline ByteWriter ambientLight(uint8 red) {
  ByteWriter out = node();
  out.zeros(12).all<uint8>(red, 0, 0, 128).all<float>(1, 0, 0);
  return record(12, out);
}

inline Bytes file(std::initializer_list<ByteWriter> records) {
  ByteWriter all, out;
  for (auto& each : records) all.add(each);
  uint32 length = uint32(all.size());
  // Both lengths include what surrounds the records: 13 is one byte, two lengths of four and the
  // four zeros at the end, and 23 adds the ten bytes in front of those. The first therefore gives
  // the size of the whole file.
  out.put('D').put('4').all<uint8>(0, 1).put(length + 23).put(uint16(0));
  return out.put(uint8(0)).all<uint32>(length + 13, length).add(all).zeros(4).take();
}

/// A triangle whose first corner hangs on the skeleton and whose others hang on a bone 2 above it.
inline Bytes skinnedFile(Vector3 worldAt = {}) {
  // Records count from 2: the upper bone is 2, the skeleton 3, then array, buffer, strips and skin
  // as 4 to 7. Adding a record in front shifts all these numbers. The last two groups of four in
  // skin are bone, first vertex, count and weight: 3 holds vertex 0, and 2 holds vertices 1 and 2.
  ByteWriter array = object(), buffer = object(), strips = object(), skin = node({0, 0, 9});
  array.all<uint8>(1, 3, 0).put(uint16(3)).all<int8>(0, 0, 0, 1, 2, 0, 0, 3, 0);
  buffer.put(~0u).put(4u).all<float>(0, 0, 0, 1).all<uint32>(0, 0, 0);
  strips.put(uint8(1)).put(uint8(0)).all<uint32>(1, 3);
  skin.all<uint32>(5, 1, 6, 0).all<uint32>(3, 2).all<uint32>(3, 0, 1, 1).all<uint32>(2, 1, 2, 1);
  return file({group({}, {0, 2, 0}), group({2}), record(20, array), record(21, buffer),
               record(11, strips), record(16, skin), world({7}, worldAt)});
}

}  // namespace morva::scene_records
