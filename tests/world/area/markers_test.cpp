/*
 * Reads mission marks from a small binary table and checks which of them are shown for an area and
 * a state of the mission. It also checks how damaged tables are treated, and that marks set by
 * scripts are announced only when they change.
 */
#include "world/area/markers.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

/// Two missions, of which the first has nothing; the second has two sets, of one and of two marks.
const Bytes kTable{
    0, 2, 0, 0, 0, 44,                                         // sizes
    2,                                                         // sets
    1, 1, 0, 0, 0, 0,  0, 0, 0, 0, 0, 0, 0, 1, 4, 60, 120, 0,  //
    2, 1, 0, 0, 0, 0,  0, 0, 0, 0, 9, 0, 0, 1, 4, 7,  8,   1, 0, 0, 1, 4, 9, 10, 2,
};

TEST(Markers, leadThroughAMission) {
  // Missions count from 0, so 2 is past the end and gives nothing, while mission 0 exists but is
  // empty.
  EXPECT_FALSE(MissionMarker::read(kTable, 2));
  EXPECT_TRUE(MissionMarker::read(kTable, 0)->sets.empty());
  const auto mission = MissionMarker::read(kTable, 1);
  EXPECT_EQ(mission->marksOf(260, {1}, false),
            (MarkerList{{260, 60, 120, MarkerPosition::kMARKER_BLUE}}));
  EXPECT_EQ(mission->marksOf(260, {1, 0, 0, 0, 0, 0, 0, 0, 0, 9}, false).size(), 2u);
  EXPECT_TRUE(mission->marksOf(260, {2}, false).empty());
  EXPECT_TRUE(mission->marksOf(261, {1}, false).empty());
  // With true as the last argument the red mark comes even though no state is given.
  EXPECT_EQ(mission->marksOf(260, {}, true),
            (MarkerList{{260, 7, 8, MarkerPosition::kMARKER_RED}}));
}

TEST(Markers, ofADamagedTableAreAsManyAsCanBeRead) {
  ExpectError error("are cut short");
  // Three bytes fewer cut into the last mark, so the second set keeps one of its two and an error
  // is reported.
  const ByteView cut = ByteView(kTable).first(kTable.size() - 3);
  EXPECT_EQ(MissionMarker::read(cut, 1)->sets[1].marks.size(), 1u);
  // When the sizes themselves are cut off, or reach past the end of the data, nothing can be read
  // and it throws.
  EXPECT_THROW(MissionMarker::read(ByteView(kTable).first(5), 0), DataError);
  EXPECT_THROW(MissionMarker::read(Bytes{0, 1, 0xFF, 0xFF}, 0), DataError);
}

TEST(Markers, ofScriptsShowInTheirArea) {
  AreaMarkers markers;
  int told = 0;
  Subscriptions listening;
  markers.OnChangeScriptMarker.add(listening, [&] { ++told; });
  const MarkerList marks{
      {260, 1, 2, 0},
      {265, 3, 4, 0},
  };
  markers.setScriptMarkers(marks);
  // The same list again is no change, so the listener is told once.
  markers.setScriptMarkers(marks);
  EXPECT_EQ(told, 1);
  EXPECT_EQ(markers.getScriptMarker(265), (MarkerList{{265, 3, 4, 0}}));
}

}  // namespace
}  // namespace morva
