/*
 * Supplies the group keys for narrowing down lists and reads from an archive which item numbers
 * belong to each group. The keys are fixed here, while the members come from a Shift-JIS text that
 * is decoded first and then read line by line. A missing file gives none, but a bad line only ends
 * the reading, and what came before it is kept.
 */
#include "island/inventory/thing_types.h"

#include "engine/base/log.h"
#include "foundation/lines.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/shift_jis.h"
#include "gfx/archives/native_unzip.h"

namespace morva {

std::span<const char* const> thingGroups() {
  // Static storage keeps the array alive after the return, since the span only points at it.
  static constexpr const char* kGroups[] = {
      "all_setting"_text,
      "land_obj_with_function"_text,
      "land_obj_pet_house"_text,
      "land_obj_house"_text,
      "land_obj_house_parts"_text,
      "land_obj_valentine"_text,
      "land_obj_tanabata"_text,
      "land_obj_halloween"_text,
      "land_obj_christmas"_text,
      "land_obj_japanese_style"_text,
      "land_obj_fireworks"_text,
      "land_obj_tent"_text,
      "land_obj_building"_text,
      "land_obj_vehicle"_text,
      "land_obj_playground_equipment"_text,
      "land_obj_animal"_text,
      "land_obj_plant"_text,
      "land_obj_food"_text,
      "land_obj_wall"_text,
      "land_obj_screen"_text,
      "land_obj_shelf"_text,
      "land_obj_desk"_text,
      "land_obj_bet"_text,
      "land_obj_consumer_electronics"_text,
      "land_obj_bus"_text,
  };
  return kGroups;
}

/// A line with a colon names a group, and the lines below it the things of it.
std::optional<ThingTypes> readThingTypes() {
  const auto file = NativeUnzip::getZipedFile("land/land_obj_type.zip", "land_obj_type.dat");
  if (!file) return {};
  const std::string text = fromShiftJis(*file);
  ThingTypes types;
  std::string group;
  for (const auto line : linesOf(text)) {
    if (const auto colon = line.find(':'); colon != line.npos) {
      group = line.substr(0, colon);
      // Creates the group even if no number follows. A name that comes again goes on filling the
      // same set.
      types[group];
    } else if (const auto item = parseInt(line)) {
      types[group].insert(*item);
    } else if (!line.empty()) {
      logError("the things' groups end at a line that is no number: {}", line);
      break;
    }
  }
  return types;
}

}  // namespace morva
