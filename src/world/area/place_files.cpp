#include "world/area/place_files.h"

#include "engine/base/log.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"

namespace morva {
namespace {

/// Where the corners of an area's upper floors lie. A table for all areas says it: AREA=X,Z X,Z
std::vector<Vector2> floorCorners(int32 key) {
  auto file = NativeUnzip::getZipedFile("bin.zip", "bin/fieldinfo.dat");
  if (!file) return {};
  std::vector<Vector2> corners;
  for (auto [area, list] : settingsOf(fileText(*file))) {
    if (area.empty()) break;
    if (parseInt(area) != key) continue;
    corners.clear();  // a later line of the same area counts
    for (const auto& corner : splitAt(list, " ")) {
      if (corner.empty()) continue;
      const auto numbers = splitAt(corner, ",");
      const auto x = parseInt(numbers[0]), z = parseInt(numbers.back());
      if (numbers.size() != 2 || !x || !z) {
        logError("fieldinfo.dat, {}: {} is no corner", area, corner);
        corners.clear();
        break;
      }
      corners.push_back({float(*x), float(*z)});
    }
  }
  return corners;
}

std::vector<HeightMap> readFloors(int32 area, const std::string& zipPath, bool keepsWalls) {
  std::vector<HeightMap> floors;
  const auto add = [&](Vector2 corner) {
    auto& floor = floors.emplace_back();
    floor.loadTexture(zipPath, fmt::format("field_0_{}.bmp", floors.size() - 1));
    floor.setMapOffset(corner);
    floor.SetYCorrection(HeightMap::kFieldScale, 0);
    floor.setKeepsWalls(keepsWalls);
  };
  add({});
  for (Vector2 corner :
       floorCorners(AreaData::isGuildHomeAreaRange(area) ? area : AreaData::group(area)))
    add(corner);
  return floors;
}

std::shared_ptr<Texture> readMiniMap(int32 area, const std::string& zipPath) {
  auto name = fmt::format("mapImg_{:02}.jpg", area % 100);
  if (!NativeUnzip::checkZipedFile(zipPath, name)) name = "mapImg_0.jpg";
  if (!NativeUnzip::checkZipedFile(zipPath, name)) return nullptr;
  auto file = NativeUnzip::getZipedFile(zipPath, name);
  if (!file || file->empty()) return nullptr;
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
  return {AreaData::readAir(area), readFloors(area, zipPath, keepsWalls),
          readMiniMap(area, zipPath)};
}

}  // namespace morva
