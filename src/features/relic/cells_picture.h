// Pictures in the cells of a grid: crystals, and the glass that they lie on.
#pragma once
#include "engine/ui/graphic.h"
#include "net/packets/relic.h"

namespace morva {

class Texture;

/// Of the relic glass's archive, by its name alone: "lock". None where there is none.
std::shared_ptr<Texture> glassPicture(const std::string& name);
/// One of each colour: "crysta" for the cells of crystals, "color_panel" for those of the glass.
std::shared_ptr<Texture> coloredPicture(const std::string& name, int32 color);

class CellsPicture : public Graphic {
 public:
  /// Later ones cover earlier ones.
  struct Mark {
    Vector2 at;                        // columns from the left, rows from the top
    std::shared_ptr<Texture> picture;  // none is a plain tile
    float alpha = 1;
    bool isLight = false;  // brightens what is there
    bool operator==(const Mark&) const = default;
  };
  Visible<Vector2> cells{this, {7, 7}};  // columns and rows
  Visible<std::vector<Mark>> marks{this};

  /// A crystal alone, in the middle.
  void showCrystal(const RelicCrystalPacket& crystal);
  void paint(const Painter& painter) override;

  MEMBERS(CellsPicture, Graphic, cells)
};

}  // namespace morva
