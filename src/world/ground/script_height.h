// A piece of ground that a script raises: a wall that closes, a bridge that comes up.
#pragma once
#include "engine/base/bytes.h"

namespace morva {

struct ScriptHeight {
  int32 m_id = 0;                      // of its file; it is taken away by it
  int32 m_centerX = 0, m_centerY = 0;  // the cell that its middle lies on
  int32 m_width = 0, m_height = 0;     // in cells
  Bytes m_heightData;                  // row after row, in steps of a cell's number

  /// Throws a DataError when the file is too short.
  static ScriptHeight read(ByteView file);
  /// Degrees. A turn that is no quarter turn levels the piece.
  void rotate(int32 degrees);

  /// Calls `visit(x, z, value)` for each of its cells.
  template <class Visit>
  void forEachCell(Visit visit) const {
    for (int32 row = 0; row < m_height; ++row)
      for (int32 column = 0; column < m_width; ++column)
        visit(m_centerX + column - m_width / 2, m_centerY + row - m_height / 2,
              m_heightData[size_t(column) + size_t(row) * size_t(m_width)]);
  }
};

}  // namespace morva
