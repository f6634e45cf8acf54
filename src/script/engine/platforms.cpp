// The platforms that scripts raise where one gets near them: a search for a way has to know of them
// before. They stand at the beginning of two of a field's scripts.
#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "foundation/code_reader.h"
#include "script/engine/script.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

constexpr int32 kBoxCommand = 125;
constexpr int32 kScripts[] = {4, 5};

/// Both corners and the height, in tenths.
using Box = std::array<int32, 5>;

std::vector<Box> boxesOf(const Script& script, int32 entry, const HeightMap& ground) {
  std::vector<Box> boxes;
  CodeReader code(script.field.code());
  code.jump(entry);
  while (code.readOpcode() == kBoxCommand) {
    const int32 mask = code.read<uint8>();
    Box box;
    for (int32& value : box) value = code.read<int32>();
    for (size_t i = 0; i < box.size(); ++i)
      if (mask >> i & 1) box[i] = script.variables.getParam(box[i]);
    box[4] = toWhole<int32>((ground.scaleY * float(256 - box[4]) + ground.offsetY) * 10);
    boxes.push_back(box);
  }
  return boxes;
}

}  // namespace

std::vector<int32> Script::getHMapBox() const {
  std::vector<int32> platforms;
  std::vector<std::vector<Box>> seen;
  const auto& ground = AreaManager::Instance()->ground.getHeightMap();
  for (const auto& panel : field.panels) {
    if (std::ranges::find(kScripts, panel.script) == std::end(kScripts) ||
        !field.hasScript(panel.script))
      continue;
    try {
      auto boxes = boxesOf(*this, field.entries[size_t(panel.script)], ground);
      if (boxes.empty()) continue;
      const auto& [x, y, endX, endY] = panel.cells;
      platforms.insert(platforms.end(), {x, y, endX, endY});
      // Who raises the same ones only leads there
      const bool isNew = std::ranges::find(seen, boxes) == seen.end();
      platforms.push_back(isNew ? int32(boxes.size()) : 0);
      if (!isNew) continue;
      for (const auto& box : boxes) platforms.insert(platforms.end(), box.begin(), box.end());
      seen.push_back(std::move(boxes));
    } catch (const std::exception& error) {
      logError("the platforms of script {} can't be read: {}", panel.script, error.what());
    }
  }
  return platforms;
}

}  // namespace morva
