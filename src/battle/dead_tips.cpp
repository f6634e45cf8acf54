/*
 * Hands out hints that fit a player's level, one after another. ReadTipsDataFromFile chooses a
 * file by the feature settings and passes its text to AddTipsData, which replaces the list that
 * next picks from.
 */
#include "battle/dead_tips.h"

#include "engine/base/global.h"
#include "foundation/lines.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

Global<DeadTips> theTips;

}  // namespace

DeadTips& deadTips() { return *theTips; }

void DeadTips::ReadTipsDataFromFile() {
  if (featureConfig().isDisplayDeadTips == 0) return;
  const auto* name =
      featureConfig().isDisplayNewDeadTips == 1 ? "bin/DeadTips.dat" : "bin/Tips.dat";
  if (const auto file = NativeUnzip::getZipedFile("bin.zip", name); file && !file->empty())
    AddTipsData(fileText(*file));
}

void DeadTips::AddTipsData(std::string_view lines) {
  _tips.clear();
  for (auto line : linesOf(lines)) {
    if (line.find("TIPS_INTERVAL_SEC") != line.npos) {
      const auto words = splitAt(line, "=");
      // A value that isn't a number leaves the interval as it was.
      if (words.size() == 2) interval = parseInt(words[1]).value_or(interval);
      continue;
    }
    const auto parts = splitAt(line, ",");
    const auto levels = splitAt(parts[0], "-");
    if (parts.size() != 2 || levels.size() != 2) continue;
    const auto least = parseInt(levels[0]), most = parseInt(levels[1]);
    if (least && most) _tips.push_back({*least, *most, parts[1]});
  }
}

std::string DeadTips::next(int32 level) {
  std::vector<const TipsData*> fitting;
  for (const auto& tip : _tips)
    if (tip.showLvMin <= level && level <= tip.showLvMax) fitting.push_back(&tip);
  if (fitting.empty()) return "";
  // The index counts among the fitting tips, not in _tips, and is shared by all levels. With three
  // that fit, the fourth call finds 3 and starts again at 0; a shorter list after a reload is
  // caught here, too.
  if (_next >= fitting.size()) _next = 0;
  return getRString(fitting[_next++]->tipsTxt);
}

}  // namespace morva
