/*
 * Works out from the archives how an area looks and sounds and which files it needs. The air comes
 * from a settings file in the field's archive, or from kAirs where there is none. The tunes come
 * from a single index that is read anew on each call. getResourceFileNames relies on that index:
 * while it can't be read, only the land and the map are listed, without music.
 */
#include "world/area/area_data.h"

#include <algorithm>

#include "engine/base/log.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/scramble.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"

namespace morva {
namespace {

/// Of the groups from 100 on whose archives say nothing themselves.
constexpr struct {
  int32 fogNear, fogFar;
  uint32 fog, back;  // 0xRRGGBB
} kAirs[] = {
    {10, 900, 0x8A816A, 0xCBB9B0},    {10, 700, 0xB2E2E0, 0xCBB9B0},
    {30, 100, 0xD6FCFB, 0xD6FCFB},    {30, 160, 0x28323C, 0x28323C},
    {30, 80, 0x22211F, 0x22211F},     {30, 80, 0xE6E6F0, 0xE6E6F0},
    {40, 130, 0xE6F0F0, 0xE6F0F0},    {20, 80, 0x141414, 0x000000},
    {20, 170, 0xF5F5C8, 0xF5F5C8},    {20, 160, 0x000000, 0x000000},
    {20, 160, 0x000000, 0x000000},    {20, 160, 0x000000, 0x000000},
    {0, 200, 0x000000, 0x000000},     {0, 200, 0x000000, 0x000000},
    {10, 400, 0xC9D7EE, 0xC9D2EE},    {60, 200, 0x231E28, 0x231E28},
    {20, 80, 0xDCFFBE, 0xDCFFBE},     {0, 160, 0x141414, 0x000000},
    {80, 100, 0x000000, 0x000000},    {80, 160, 0x0A0A0A, 0x000000},
    {120, 160, 0xFC883A, 0xFC883A},   {120, 160, 0xFC883A, 0xFC883A},
    {400, 450, 0xFAFAFA, 0xFAFAFA},   {499, 500, 0xFAFAFA, 0xFAFAFA},
    {100, 500, 0x000000, 0x000000},   {30, 120, 0x323232, 0x000000},
    {65, 350, 0x646464, 0x000000},    {599, 600, 0xD6FCFB, 0xD6FCFB},
    {599, 600, 0xD6FCFB, 0xD6FCFB},   {20, 700, 0x9BE2FF, 0x9BE2FF},
    {90, 680, 0xC8DCFF, 0x000000},    {20, 500, 0xB4DCFF, 0xFFFFFF},
    {55, 260, 0xEBF0F5, 0x000000},    {30, 1000, 0xA0C8FF, 0xFFFFFF},
    {55, 260, 0xEBF0F5, 0x000000},    {10, 300, 0xC8DCFF, 0xC8DCFF},
    {1999, 2000, 0xC8DCFF, 0xC8DCFF}, {50, 800, 0xB4C8E6, 0xB4C8E6},
    {100, 2000, 0x797A8C, 0x233D81},  {30, 500, 0x14645A, 0x000000},
    {799, 800, 0xFFAA0A, 0x000000},   {799, 800, 0xC8D2FF, 0xC8D2FF},
    {799, 800, 0xFF5A00, 0xFF5A00},   {15, 800, 0xD2D7EB, 0xE6EBE1},
    {1, 700, 0xF5F5E1, 0xF5F5E1},     {20, 300, 0x999188, 0xE7E0DC},
    {20, 2000, 0xE1FFFF, 0xE1FFFF},   {35, 650, 0xD7E1EB, 0xEBEBEB},
    {0, 500, 0xFFFADC, 0xFFFADC},
};

// Area 250 gives row 250 / 100 - 1 = 1, the second one. Areas below 100 would give a negative row;
// they and those past the table, such as guild homes, get AreaAir's defaults.
AreaAir listedAir(int32 area) {
  const int32 row = area / 100 - 1;
  if (area < 100 || row >= int32(std::size(kAirs))) return {};
  const auto& [fogNear, fogFar, fog, back] = kAirs[row];
  // The table's colours have no alpha, so the background is made opaque here while the fog's alpha
  // stays 0. The view ends where the fog does.
  return {.back = Color::argb(0xFF000000 | back),
          .fog = Color::argb(fog),
          .fogNear = fogNear,
          .fogFar = fogFar,
          .viewFar = fogFar};
}

// Each row ties a key of the settings file to the colour and the part of it that readAir sets.
constexpr struct {
  std::string_view key;
  float Color::* part;
  Color AreaAir::* color;
} kColors[] = {
    {"backR", &Color::r, &AreaAir::back}, {"backG", &Color::g, &AreaAir::back},
    {"backB", &Color::b, &AreaAir::back}, {"FogR", &Color::r, &AreaAir::fog},
    {"FogG", &Color::g, &AreaAir::fog},   {"FogB", &Color::b, &AreaAir::fog},
};
constexpr struct {
  std::string_view key;
  int32 AreaAir::* distance;
} kDistances[] = {
    {"Fog_Near", &AreaAir::fogNear},
    {"Fog_Far", &AreaAir::fogFar},
    {"showMin", &AreaAir::viewNear},
    {"showMax", &AreaAir::viewFar},
};

}  // namespace

// Area 265 gives normal/field_200.zip, while the guild home 710001 keeps its own number.
std::string AreaData::getFieldZipName_ignore_slash(int32 area) {
  return fmt::format("normal/field_{}.zip", isGuildHomeAreaRange(area) ? area : group(area));
}

AreaAir AreaData::readAir(int32 area) {
  const auto zipPath = getFieldZipName(area);
  constexpr const char* kFile = "MORVA_Canvas.dat";
  const auto file = NativeUnzip::checkZipedFile(zipPath, kFile)
                        ? NativeUnzip::getZipedFile(zipPath, kFile)
                        : nullptr;
  if (!file || file->empty()) return listedAir(area);
  // Begins with the defaults, so a key that the file leaves out keeps its value: without Fog_Far
  // the fog ends at 80.
  AreaAir air;
  for (auto [key, value] : settingsOf(fileText(*file))) {
    const auto color = std::ranges::find(kColors, key, [](const auto& row) { return row.key; });
    const auto distance =
        std::ranges::find(kDistances, key, [](const auto& row) { return row.key; });
    // Keys in neither table are skipped without a word. A known key with an unreadable value is
    // logged and leaves the air as it was.
    if (color == std::end(kColors) && distance == std::end(kDistances)) continue;
    // Colours are written from 0 to 255 and stored from 0 to 1, so 51 becomes 0.2. Distances are
    // taken as they are.
    const auto number = parseInt(value);
    if (!number)
      logError("{} of {}: {} is no number", kFile, zipPath, key);
    else if (color != std::end(kColors))
      air.*color->color.*color->part = float(*number) / 255;
    else
      air.*distance->distance = *number;
  }
  return air;
}

// A list of "12, 7" gives 12, 7 and -1: what is missing stays silent, and entries after the third
// are ignored.
std::array<int32, 3> MusicOfGroup::tunes() const {
  auto tunes = AreaData::kSilence;
  const auto items = splitAt(replaced(list, " ", ""), ",");
  for (size_t i = 0; i < std::min(items.size(), tunes.size()); ++i)
    if (auto tune = parseInt(items[i]))
      tunes[i] = *tune;
    else
      logError("bgm:{},{},{}", group, i, items[i]);
  return tunes;
}

std::vector<MusicOfGroup> readMusicIndex() {
  std::vector<MusicOfGroup> index;
  auto file = NativeUnzip::getZipedFile("bgm/index.zip", "index.bin");
  if (!file) return index;
  const auto plain = scrambled(*file);
  // Lines whose key is no number are left out. The values are copied into strings, as the index
  // outlives the bytes that it was read from.
  for (auto [key, value] : settingsOf(asText(plain)))
    if (auto group = parseInt(key)) index.push_back({*group, std::string(value)});
  return index;
}

// Area 265 looks for the line of group 200. A group without a line is silent, and nothing is
// logged.
std::array<int32, 3> AreaData::readMusic(int32 area) {
  const auto index = readMusicIndex();
  const auto listed = std::ranges::find(index, group(area), &MusicOfGroup::group);
  return listed == index.end() ? kSilence : listed->tunes();
}

std::vector<std::string> AreaData::getResourceFileNames(int32 area) {
  // Area 265 needs normal/field_200.zip and mapinfo/map200.zip, then an archive for each tune.
  std::vector<std::string> files{getFieldZipName_ignore_slash(area),
                                 fmt::format("mapinfo/map{}00.zip", area / 100)};
  // Neither -1 nor 0 names an archive. A tune listed twice is added twice.
  for (int32 tune : readMusic(area))
    if (tune > 0) files.push_back(fmt::format("bgm/{}.zip", tune));
  return files;
}

}  // namespace morva
