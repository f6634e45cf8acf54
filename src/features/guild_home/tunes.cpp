/*
 * Builds a searchable list of tunes from the music index, each named after the area that plays it.
 * Groups that share an area name are gathered first, because whether a tune gets a letter depends
 * on how many its area has in the end.
 */
#include "features/guild_home/tunes.h"

#include <set>

#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "state/area_rules.h"
#include "text/typed_text.h"
#include "world/area/area_data.h"
#include "world/area/towns.h"

namespace morva {
namespace {

constexpr int32 kTitleTune = 0;

/// Nobody can be there.
bool isHidden(int32 area) {
  constexpr std::pair<int32, int32> kHidden[] = {
      {9500, 9500}, {36100, 36100}, {70000, 79900}, {95000, 97000}, {100000, 199900}};
  return area >= areaRules().releaseAreaCap || std::ranges::any_of(kHidden, [=](const auto& range) {
           return range.first <= area && area <= range.second;
         });
}

/// A to Z, then AA to ZZ.
std::string letters(size_t number) {
  // Number 25 gives Z; 27 gives AB, from 27 % 26 = 1 and 27 / 26 - 1 = 0.
  std::string text(1, char('A' + number % 26));
  if (number >= 26) text.insert(text.begin(), char('A' + (number / 26 - 1) % 26));
  return text;
}

struct AreaTunes {
  std::string area;
  std::vector<int32> numbers;
};

}  // namespace

std::vector<Tune> listTunes(const std::string& word, bool withRepeats) {
  std::vector<Tune> tunes;
  std::set<int32> known;
  const std::string title = getRString("title_bgm_name");
  // Marked as known even when repeats are wanted, so no area lists the title's tune again.
  if (mentions(title, word)) tunes.push_back({title, kTitleTune}), known.insert(kTitleTune);

  std::vector<AreaTunes> areas;
  for (const auto& music : readMusicIndex()) {
    const std::string name = isHidden(music.group) ? "" : getAreaName(music.group);
    if (name.empty() || !mentions(name, word)) continue;
    auto area = std::ranges::find(areas, name, &AreaTunes::area);
    // Areas stay in the order in which the index first names them.
    if (area == areas.end()) area = areas.insert(area, {name, {}});
    for (const auto& item : splitAt(replaced(music.list, " ", ""), ",")) {
      const auto number = parseInt(item);
      // What is no number ends this list; the numbers before it stay.
      if (!number) break;
      if (*number == -1 || known.contains(*number)) continue;
      if (!withRepeats) known.insert(*number);
      area->numbers.push_back(*number);
    }
  }
  // An area left without numbers adds nothing.
  for (const auto& [area, numbers] : areas)
    for (size_t i = 0; i < numbers.size(); ++i)
      tunes.push_back({numbers.size() == 1 ? area : area + " " + letters(i), numbers[i]});
  return tunes;
}

}  // namespace morva
