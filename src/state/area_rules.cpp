/*
 * Keeps sets of area numbers and decides from them which areas may be entered and where the map is
 * drawn at its adjusted position. The parsing methods turn a setting's text into ranges that
 * contains() searches. They add to what is there already, so beginSettings() has to run before the
 * same settings are read again.
 */
#include "state/area_rules.h"

#include "engine/base/global.h"
#include "foundation/parse.h"
#include "foundation/text.h"

namespace morva {
namespace {

Global<AreaRules> theRules;

/// These open with the game's last chapters, whatever a setting closes.
constexpr int32 kLastAreas[] = {700000, 700001, 700002};
constexpr int32 kLastIsland = 5, kFirstField = 100;

}  // namespace

AreaRules& areaRules() { return *theRules; }

bool AreaSet::contains(int32 area) const {
  return std::ranges::any_of(
      _ranges, [&](Range range) { return range.first <= area && area <= range.last; });
}

void AreaSet::addRanges(std::string_view value) {
  for (const auto& element : splitAt(value, ",")) {
    // A lone `300` has the same front and back and becomes 300 to 300; `1-2-3` has three ends and
    // is dropped.
    auto ends = splitAt(element, "-");
    auto first = parseInt(ends[0]), last = parseInt(ends.back());
    if (ends.size() <= 2 && first && last) _ranges.push_back({*first, *last});
  }
}

void AreaSet::addAreas(std::string_view value, Fault fault) {
  for (const auto& element : splitAt(value, ",")) {
    if (auto area = parseInt(element)) {
      _ranges.push_back({*area, *area});
    } else if (fault != Fault::IsLeftOut) {
      // EndsTheList keeps the areas read before the fault, while this also drops what the set held
      // before the call.
      if (fault == Fault::EmptiesTheSet) clear();
      return;
    }
  }
}

void AreaSet::addExceptions(std::string_view value) {
  for (const auto& element : splitAt(value, ",")) {
    auto ends = splitAt(element, "-");
    Range range{valueOf(ends[0]), valueOf(ends[std::min<size_t>(1, ends.size() - 1)])};
    // A lone `0` adds nothing, but a range may begin at 0.
    if (ends.size() > 1 || range.first > 0) _ranges.push_back(range);
  }
}

// The first rule that applies wins, so closed beats opened and both beat the cap. With the default
// cap 5199 is open and 5200 is not; 6 to 99 need an entry in opened.
bool AreaRules::isEnterable(int32 area) const {
  if (std::ranges::count(kLastAreas, area)) return true;
  if (closed.contains(area)) return false;
  if (opened.contains(area)) return true;
  return area >= kFirstField ? area < releaseAreaCap : area > 0 && area <= kLastIsland;
}

bool AreaRules::adjustsMapDrawPosition(int32 area) const {
  if (specifyAdjustMapDrawPositionArea.contains(area)) return true;
  return area >= adjustMapDrawPositionArea && !exceptionalAdjustMapDrawPositionArea.contains(area);
}

void AreaRules::addAccessoryScripts(std::string_view value) {
  for (const auto& element : splitAt(value, ",")) {
    auto parts = splitAt(element, ":");
    if (parts.size() < 2) continue;
    auto event = parseInt(parts[0]), item = parseInt(parts[1]);
    // The text has the event before the item, the struct the item before the event.
    if (event && item && *item != -1) accessoryScripts.push_back({*item, *event});
  }
}

void AreaRules::beginSettings() {
  accessoryScripts.clear();
  for (auto* set : {&opened, &closed, &exceptionalAdjustMapDrawPositionArea,
                    &drawMonsterAfterFieldB, &drawPetBeforeFieldB, &enabledStanArea})
    set->clear();
}

}  // namespace morva
