/*
 * Reads a piece's sides and heights from a file and turns it by quarter turns, so that forEachCell
 * can lay it around its center.
 */
#include "world/ground/script_height.h"

namespace morva {

ScriptHeight ScriptHeight::read(ByteView file) {
  ByteReader reader(file);
  reader.skip(4);
  ScriptHeight block;
  block.m_width = reader.byte();
  block.m_height = reader.byte();
  auto data = reader.take(uint64(block.m_width) * uint64(block.m_height));
  block.m_heightData.assign(data.begin(), data.end());
  return block;
}

void ScriptHeight::rotate(int32 degrees) {
  const int32 turn = degrees % 360, width = m_width, height = m_height;
  const Bytes old = std::exchange(m_heightData, Bytes(m_heightData.size()));
  // For 90, 270 or 450 degrees the sides change places.
  if (degrees / 90 % 2 != 0) std::swap(m_width, m_height);
  // The data is all zeros by now, so returning leaves a level piece.
  if (turn % 90 != 0 || turn < 0) return;
  size_t next = 0;
  for (int32 y = 0; y < m_height; ++y)
    for (int32 x = 0; x < m_width; ++x) {
      // Looks up where each new cell came from: at 90 degrees a row a, b becomes a column with a
      // first.
      const auto [fromX, fromY] = turn == 0     ? std::pair(x, y)
                                  : turn == 90  ? std::pair(y, height - 1 - x)
                                  : turn == 180 ? std::pair(width - 1 - x, height - 1 - y)
                                                : std::pair(width - 1 - y, x);
      m_heightData[next++] = old[size_t(fromX) + size_t(fromY) * size_t(width)];
    }
}

}  // namespace morva
