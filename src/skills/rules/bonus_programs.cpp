/*
 * Reads two record files from zip archives at the first question and answers from tables after
 * that. The tables hold views and no copies, so _itemFile and _starFile must keep the bytes for as
 * long as the tables are used.
 */
#include "skills/rules/bonus_programs.h"

#include "engine/base/log.h"
#include "foundation/lookup.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/item.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

/// Hands the file's records to `read`, one after the other. What can't be read ends them.
template <class Read>
std::shared_ptr<const Bytes> readRecords(const char* archive, const char* name, const Read& read) {
  // Empty bytes and not null: the callers test the pointer to learn whether they have read, so a
  // missing file isn't looked for again.
  static const auto kNothing = std::make_shared<const Bytes>();
  auto file = NativeUnzip::getZipedFile(archive, name);
  if (!file) return kNothing;
  try {
    ByteReader reader(*file);
    const int32 count = reader.big<int16>();
    if (count > 0) reader.skip(uint64(count) * sizeof(int32));  // where the records begin
    for (int32 i = 0; i < count; ++i) read(reader);
  } catch (const DataError&) {
    // Records read before the bad one stay in the caller's table, and their views still need the
    // file returned below.
    logException(std::current_exception(), name);
  }
  return file;
}

// A 16-bit length, then that many bytes.
ByteView program(ByteReader& reader) { return reader.take(reader.big<uint16>()); }

}  // namespace

ByteView BonusPrograms::ofItem(int32 itemID) {
  constexpr int32 kSealed = 1001;
  if (!_itemFile) {
    const bool isTrial = featureConfig().isUseReadItemDbDebugZip == 1;
    _itemFile = readRecords(isTrial ? "debug.zip" : "bin.zip",
                            isTrial ? "debug/AllItemDB.bin" : "bin/AllItemDB.bin",
                            [this](ByteReader& reader) {
                              const int32 id = reader.big<int32>();
                              _items[id] = program(reader);
                            });
  }
  const auto item = GetItemData(itemID);
  return get(_items, item->isKnown && !item->IsSeal() ? itemID : kSealed);
}

ByteView BonusPrograms::ofStar(int32 star) {
  if (!_starFile)
    _starFile = readRecords("bin.zip", "bin/StarOptionDB.bin", [this](ByteReader& reader) {
      reader.skip(sizeof(int32));  // its own number, which nobody asks for
      reader.skip(reader.byte());  // its name
      _stars.push_back(program(reader));
    });
  // A negative star turns into a huge size_t and fails this test, too.
  return size_t(star) < _stars.size() ? _stars[size_t(star)] : ByteView();
}

}  // namespace morva
