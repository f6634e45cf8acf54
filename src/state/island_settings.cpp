/*
 * Fills the island settings from text files in one zip archive. Constructing ReadSettings does all
 * the reading: first the lists of things with a special behaviour, then the places, with the
 * floors of houses only if the feature is on. An entry that is missing or can't be read counts as
 * empty text, so the defaults of IslandSettings stay.
 */
#include "state/island_settings.h"

#include "engine/base/log.h"
#include "foundation/lifetimes.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

constexpr const char* kArchive = "land/land_setting2.zip";

// Pairs a key with the set that it fills, as a pointer to member. A new list needs only a line
// here and its set in IslandSettings.
constexpr struct {
  const char* key;  // somewhere before the "="
  IslandSettings::Items IslandSettings::* items;
} kLists[] = {
    {"ADJUST_HEIGHT_LIST", &IslandSettings::floating},
    {"ISLAND_OBJ_DRAW_LATER", &IslandSettings::late},
    {"ISLAND_SPECIAL_ANIMATION", &IslandSettings::growing},
    {"ISLAND_OBJ_NOT_ROTATION", &IslandSettings::still},
    {"ISLAND_OBJ_NOT_HEIGHT", &IslandSettings::grounded},
};

std::string textOf(const char* entry) {
  if (!NativeUnzip::checkZipedFile(kArchive, entry)) return std::string();
  const auto file = NativeUnzip::getZipedFile(kArchive, entry);
  return std::string(file ? fileText(*file) : "");
}

void readLists(IslandSettings& settings) {
  const std::string text = textOf("land_setting.txt");
  for (auto line : linesOf(text)) {
    const auto parts = splitAt(line, "=");
    // A value that is no number leaves lastEgg as it was.
    if (parts.size() > 1 && parts[0].find("EGG_MAX_ID") != std::string::npos)
      settings.lastEgg = parseInt(parts[1]).value_or(settings.lastEgg);
    // The key may stand anywhere before the "=". If several match, the first in kLists is taken.
    const auto list = std::ranges::find_if(
        kLists, [&](const auto& one) { return parts[0].find(one.key) != std::string::npos; });
    if (parts.size() < 2 || list == std::end(kLists)) continue;
    auto& items = settings.*list->items;
    // A later line with the same key replaces the earlier one instead of adding to it.
    items.clear();
    for (const auto& field : splitAt(parts[1], ","))
      if (const auto item = parseInt(field))
        items.insert(*item);
      else
        logWarning("land_setting.txt: {} is no thing in {}", field, list->key);
  }
}

/// Lines of a thing and two numbers, with notes behind "//".
void readPlaces(const char* entry, const char* separator, std::map<int32, Vector2>& places) {
  const std::string text = textOf(entry);
  for (auto line : linesOf(text)) {
    // The note is cut off before the fields are split, so a line that is only a note has too few
    // fields and is skipped. With " " as separator, "101 2.5 -4 // pier" puts {2.5, -4} at 101.
    const auto fields = splitAt(splitAt(line, "//")[0], separator);
    if (fields.size() < 3) continue;
    const auto item = parseInt(fields[0]);
    const auto x = parseFloat(fields[1]), z = parseFloat(fields[2]);
    // All three numbers must parse, or the line is dropped without a warning. A later line for the
    // same thing wins.
    if (item && x && z) places[*item] = {*x, *z};
  }
}

struct ReadSettings : IslandSettings {
  ReadSettings() {
    readLists(*this);
    readPlaces("land_swim_pos.dat", " ", swimmingPlaces);
    if (featureConfig().isUseIslandHouse == 1) readPlaces("house_floor_pos.dat", ",", floors);
  }
};
PerDownload<ReadSettings> settings;

}  // namespace

const IslandSettings& islandSettings() { return *settings; }

}  // namespace morva
