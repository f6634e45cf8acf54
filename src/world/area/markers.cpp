/*
 * Finds the marks that the small map shows. MissionMarkerLoad reads the current mission's sets
 * from a table, and MissionMarkerGet picks from them those for a map and the mission's present
 * flags. Scripts' marks are kept beside them for all areas, and getScriptMarker joins both for one
 * area. Listeners of OnChangeScriptMarker are told after either list is set.
 */
#include "world/area/markers.h"

#include "engine/base/log.h"
#include "gfx/archives/native_unzip.h"
#include "state/settings/configuration.h"
#include "world/area/area_manager.h"
#include "world/area/map_change.h"

namespace morva {
namespace {

const auto chosen = onMapChange(MapChange::CHOOSE_MARKERS, [](AreaManager& area) {
  area.markers.MissionMarkerGet(area.getAreaID());
});

void addOf(int32 area, const MarkerList& from, MarkerList& to) {
  for (const auto& mark : from)
    if (mark.m_area == area) to.push_back(mark);
}

}  // namespace

// The table has a count, then a length for each mission, then the blocks one behind the other.
// With lengths of 10, 20 and 5, mission 2 begins 30 bytes into the blocks and has 5.
std::optional<MissionMarker> MissionMarker::read(ByteView table, int32 mission) {
  ByteReader reader(table);
  const int32 count = reader.big<int16>();
  uint64 before = 0, size = 0;
  for (int32 i = 0; i < count; ++i) {
    // All lengths are read, even those behind the mission, because the blocks begin only after the
    // last one.
    const auto length = reader.big<int16>();
    if (length < 0) throw DataError("a mission's marks have less than no size");
    if (i < mission) before += uint64(length);
    if (i == mission) size = uint64(length);
  }
  if (mission >= count) return std::nullopt;
  reader.skip(before);
  // In a table that is cut short the block ends where the data does.
  ByteReader block(reader.take(std::min<uint64>(size, reader.left())));

  MissionMarker marker;
  try {
    for (int32 sets = block.left() ? block.byte() : 0; sets > 0; --sets) {
      const int32 marks = block.byte();
      Set set;
      std::ranges::copy(block.take(set.flags.size()), set.flags.begin());
      // The set joins the result before its marks are read, so that a block that breaks off keeps
      // those read so far.
      auto& read = marker.sets.emplace_back(std::move(set)).marks;
      for (int32 i = 0; i < marks; ++i) {
        const auto area = block.big<int32>();
        // A mark takes seven bytes: four for the area, then one each for x, y and colour, in this
        // order.
        const int32 x = block.byte(), y = block.byte();
        read.push_back({area, x, y, block.byte()});
      }
    }
  } catch (const DataError&) {
    logError("the marks of mission {} are cut short", mission);
  }
  return marker;
}

MarkerList MissionMarker::marksOf(int32 area, const MissionFlags& flags, bool isCleared) const {
  MarkerList marks;
  // Once all is cleared the flags don't matter. Before that all ten bytes have to be equal, and
  // without such a set there are no marks.
  const auto set =
      isCleared && !sets.empty() ? sets.end() - 1 : std::ranges::find(sets, flags, &Set::flags);
  if (set != sets.end()) addOf(area, set->marks, marks);
  if (isCleared && marks.size() > 1) marks.resize(1);
  return marks;
}

void AreaMarkers::MissionMarkerLoad(int32 map) {
  // Takes the cleared bit off: 0x8005 is mission 5.
  const int32 number = mission().number & (kCleared - 1);
  if (number > configuration().releaseMissionCap) {
    _loaded = std::nullopt;
  } else if (auto table = NativeUnzip::getZipedFile("bin.zip", "bin/MSNMARKER.bin");
             table && !table->empty()) {
    try {
      _loaded = MissionMarker::read(*table, number);
    } catch (const DataError& error) {
      logError("MSNMARKER.bin: {}", error.what());
    }
  }
  MissionMarkerGet(map);
}

void AreaMarkers::MissionMarkerGet(int32 map) {
  const auto now = mission();
  _ofMission = _loaded ? _loaded->marksOf(map, now.flags, now.number & kCleared) : MarkerList{};
  OnChangeScriptMarker();
}

void AreaMarkers::setScriptMarkers(MarkerList markers) {
  // Scripts may set the same list again and again without the listeners being called.
  if (markers == _ofScripts) return;
  _ofScripts = std::move(markers);
  OnChangeScriptMarker();
}

MarkerList AreaMarkers::getScriptMarker(int32 area) const {
  MarkerList marks;
  addOf(area, _ofScripts, marks);
  addOf(area, _ofMission, marks);
  return marks;
}

}  // namespace morva
