/*
 * Gets the pictures of the relic glass and draws them into the cells of a grid. Each is read from
 * the archive at its first use and shared from a cache, with the colour as part of its name.
 * showCrystal() sets `cells` and `marks`, and paint() turns the marks into quads of a single
 * batch, in their order.
 */
#include "features/relic/cells_picture.h"

#include "engine/base/cache.h"
#include "engine/base/global.h"
#include "engine/draw/texture.h"
#include "features/relic/glass_tables.h"
#include "gfx/archives/archived_picture.h"

namespace morva {
namespace {

Global<Cache<Texture>> glassPictures;

}  // namespace

std::shared_ptr<Texture> glassPicture(const std::string& name) {
  auto& known = *glassPictures;
  if (!known.contains(name))
    known.put(name, archivedPicture("relic.zip", "image/" + name + ".dat"));
  return known.find(name);
}

std::shared_ptr<Texture> coloredPicture(const std::string& name, int32 color) {
  constexpr const char* kNames[kGlassColors] = {"_red",    "_blue",  "_green",
                                                "_yellow", "_white", "_black"};
  // The cast makes a negative colour a huge number, so one comparison turns away both ends.
  return size_t(color) < std::size(kNames) ? glassPicture(name + kNames[color]) : nullptr;
}

/// Cells of small shapes are as large as those of shapes of four.
void CellsPicture::showCrystal(const RelicCrystalPacket& crystal) {
  const auto* shape = glassTables().shape(crystal.type);
  const auto picture = coloredPicture("crysta", crystal.color);
  std::vector<Mark> covered;
  if (shape) {
    // A shape 2 wide and 1 high gets a side of 4 and its corner at (1, 1.5), which centres it.
    const auto side = float(std::max({shape->width, shape->height, 4}));
    cells = {side, side};
    const Vector2 corner{(side - float(shape->width)) / 2, (side - float(shape->height)) / 2};
    for (const auto& [at, isBlock, isAxis] : shape->cells)
      covered.push_back({corner + Vector2{float(at.x), float(at.y)}, picture});
  }
  // An unknown type arrives here with no marks, so the crystal shown before disappears.
  marks = covered;
}

void CellsPicture::paint(const Painter& painter) {
  const auto area = rect().area();
  // At least one column and row, so that nothing is divided by zero.
  const Vector2 size{area.width / std::max(cells->x, 1.f), area.height / std::max(cells->y, 1.f)};
  using Blend = QuadBatch::Blend;
  constexpr float kGap = .03f;  // around plain tiles
  QuadBatch quads;
  for (const auto& [at, picture, alpha, isLight] : *marks) {
    // A plain tile 100 wide loses 3 on either side and is drawn 94 wide; pictures fill their cells
    // and join. Rows count from the top while y grows upwards, so row 0 begins one cell below the
    // top.
    const Vector2 gap = picture ? Vector2{} : size * kGap;
    quads.blend(isLight ? Blend::Add : Blend::Alpha);
    quads.add(picture,
              {area.x + at.x * size.x + gap.x, area.top() - (at.y + 1) * size.y + gap.y,
               size.x - gap.x * 2, size.y - gap.y * 2},
              shownColor().withAlpha(alpha));
  }
  painter.batch.add(quads, painter.place, painter.faded({}));
}

}  // namespace morva
