/*
 * Reads what an area needs besides its models: air, floors, places that routes avoid, and the
 * small map. PlaceFiles::read gathers the four into one value and keeps no state, which lets
 * loadMap run it on a worker. Some of it lies in the area's own archive, while the corners of
 * upper floors and the exclusions come from tables for all areas. A missing table or picture
 * leaves its part empty and doesn't stop the others.
 */
#include "world/area/place_files.h"

#include "engine/base/log.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"

namespace morva {
namespace {

/// "X,Z X,Z". None when one can't be read.
std::optional<std::vector<Vector2>> readCorners(std::string_view list) {
  std::vector<Vector2> corners;
  for (const auto& corner : splitAt(list, " ")) {
    // Several blanks in a row give empty parts, which are no mistake.
    if (corner.empty()) continue;
    const auto numbers = splitAt(corner, ",");
    // A part with a single number has the same first and last one; the count below refuses it.
    const auto x = parseInt(numbers[0]), z = parseInt(numbers.back());
    if (numbers.size() != 2 || !x || !z) return std::nullopt;
    corners.push_back({float(*x), float(*z)});
  }
  return corners;
}

/// Where the corners of an area's upper floors lie. A table for all areas has lines AREA=CORNERS,
/// and ends at the first other one; of several lines for one area the last one counts.
std::vector<Vector2> floorCorners(int32 key) {
  auto file = NativeUnzip::getZipedFile("bin.zip", "bin/fieldinfo.dat");
  if (!file) return {};
  std::vector<Vector2> found;
  for (auto line : linesOf(fileText(*file))) {
    const auto parts = splitAt(line, "=");
    if (parts.size() < 2 || parts[0].empty()) break;
    const auto area = parseInt(parts[0]);
    // A line whose area can't be read isn't skipped here, so that it is logged below.
    if (area && area != key) continue;
    // A line that can't be read leaves the corners of an earlier one in place.
    if (auto corners = area ? readCorners(parts[1]) : std::nullopt)
      found = std::move(*corners);
    else
      logError("fieldinfo.dat: {} is no list of floors", line);
  }
  return found;
}

std::vector<HeightMap> readFloors(int32 area, const std::string& zipPath, bool keepsWalls) {
  std::vector<HeightMap> floors;
  const auto add = [&](Vector2 corner) {
    auto& floor = floors.emplace_back();
    // The new floor is counted already, hence the minus one: the first is field_0_0.bmp, the next
    // field_0_1.bmp.
    floor.loadTexture(zipPath, fmt::format("field_0_{}.bmp", floors.size() - 1));
    floor.setMapOffset(corner);
    floor.SetYCorrection(HeightMap::kFieldScale, 0);
    floor.setKeepsWalls(keepsWalls);
  };
  // The first floor lies at the origin and needs no entry, so an area that the table lacks has
  // just this one.
  add({});
  // Guild homes are listed by their own number, others by their group: 2503 finds its corners
  // under 2500.
  for (Vector2 corner :
       floorCorners(AreaData::isGuildHomeAreaRange(area) ? area : AreaData::group(area)))
    add(corner);
  return floors;
}

/// A table for all areas has lines of AREA,FLOOR,X,Z,WIDTH,DEPTH behind its first one.
std::vector<RouteExclusion> readExclusions(int32 area) {
  // Six numbers of one digit and five commas make 11 characters; what is shorter, such as an empty
  // line, is passed over without a message.
  constexpr size_t kShortest = 11, kNumbers = 6;
  auto file = NativeUnzip::getZipedFile("automove.zip", "automove.dat");
  // The empty file has to leave here, as the loop below takes for granted that there is a first
  // line to skip.
  if (!file || file->empty()) return {};
  std::vector<RouteExclusion> exclusions;
  auto lines = linesOf(fileText(*file));
  for (auto line : std::span(lines).subspan(1)) {
    if (line.size() < kShortest) continue;
    std::vector<int32> numbers;
    // Fields that are no numbers are left out, so 1,0,x,4,5,6 comes to five and is logged.
    for (const auto& field : splitAt(line, ","))
      if (auto number = parseInt(field)) numbers.push_back(*number);
    if (numbers.size() != kNumbers)
      logError("automove.dat: {} is no place", line);
    else if (numbers[0] == area)
      exclusions.push_back({numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]});
  }
  return exclusions;
}

std::shared_ptr<Texture> readMiniMap(int32 area, const std::string& zipPath) {
  // Area 2503 looks for mapImg_03.jpg, then for mapImg_0.jpg, and has no small map when both are
  // missing.
  auto name = fmt::format("mapImg_{:02}.jpg", area % 100);
  if (!NativeUnzip::checkZipedFile(zipPath, name)) name = "mapImg_0.jpg";
  if (!NativeUnzip::checkZipedFile(zipPath, name)) return nullptr;
  auto file = NativeUnzip::getZipedFile(zipPath, name);
  if (!file || file->empty()) return nullptr;
  // A damaged picture costs the small map only; the exception would otherwise end the whole change
  // of area.
  try {
    return std::make_shared<Texture>(Image::decode(*file), Filter::Bilinear, Wrap::Clamp);
  } catch (const DataError& error) {
    logError("ERR: failed to load {} at {} size: {}: {}", name, zipPath, file->size(),
             error.what());
    return nullptr;
  }
}

}  // namespace

PlaceFiles PlaceFiles::read(int32 area, bool keepsWalls) {
  const auto zipPath = AreaData::getFieldZipName(area);
  return {.air = AreaData::readAir(area),
          .floors = readFloors(area, zipPath, keepsWalls),
          .exclusions = readExclusions(area),
          .miniMap = readMiniMap(area, zipPath)};
}

}  // namespace morva
