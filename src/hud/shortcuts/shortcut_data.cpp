/*
 * Turns the shortcut layout into the server's record and back. Both directions pass through
 * inWireOrder(), so a change to the order there alters reading and writing together.
 */
#include "hud/shortcuts/shortcut_data.h"

#include "engine/base/log.h"
#include "net/packets/reader.h"
#include "net/packets/writer.h"

namespace morva {
namespace {

/// What stands in wire order around the slots.
struct Heading {
  int32 kind = 100;  // of the blocks that a client keeps: its shortcuts
  int32 length = 633;
  uint8 mark = 55;
};
using Rest = std::array<uint8, 70>;

void inWireOrder(auto& codec, auto& layout, auto& lastColumn, auto& pairs) {
  Heading heading;
  ShortCutSaveDataUnit nobodys{.Id = 0};
  auto& pages = layout.UsuallyPages;
  codec(heading, pages[0], layout.ExpansionPage, nobodys);
  codec(pages[1], pages[2], pages[3], pages[4], lastColumn, pairs);
}

/// Its fields are the layout's, in wire order.
struct ToWrite {
  const ShortCutSaveData& layout;

  void fields(auto& codec) {
    // The wire holds the index of the last column, not the count: 5 columns are written as 4,
    // while pairs go as they are.
    const auto lastColumn = uint8(layout.UsuallyLine - 1), pairs = uint8(layout.ExpansionLine);
    inWireOrder(codec, layout, lastColumn, pairs);
    // Zeros fill up the end of the block; read() stops before them.
    codec(Rest{});
  }
};

}  // namespace

int32 around(int32 value, int32 first, int32 last) {
  return value < first ? last : value > last ? first : value;
}

bool ShortCutSaveData::read(ByteView record) {
  try {
    RecordReader reader(record);
    uint8 lastColumn{}, pairs{};
    inWireOrder(reader, *this, lastColumn, pairs);
    // A stored 4 gives 5 columns; a 5 would give 6, which wraps to 1.
    UsuallyLine = around(lastColumn + 1, 1, USUALLY_COLUMN_MAX);
    ExpansionLine = around(pairs, 0, EXPANSION_COLUMN_MAX);
    return true;
  } catch (const DataError& error) {
    logWarning("the shortcuts' layout can't be read: {}", error.what());
    return false;
  }
}

Bytes ShortCutSaveData::written() const { return morva::written(ToWrite{*this}); }

}  // namespace morva
