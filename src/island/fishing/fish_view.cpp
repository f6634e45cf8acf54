/*
 * Loads a fish's model and steps its animation each frame, turning it where _turns is set. Each
 * show() disposes of the former fish first, so a call without a model leaves the stand empty.
 */
#include "island/fishing/fish_view.h"

#include "engine/base/clock.h"

namespace morva {

/// Fifty of them lie in an archive.
void FishView::show(std::optional<int32> model) {
  constexpr int32 kInArchive = 50, kFromItsSide = 90;
  constexpr float kSpeed = 4;
  if (_fish) _fish->Dispose();
  _fish = nullptr;
  if (!model) return;
  _fish = ModelFactory::Instantiate<Objectmbac>(&stand());
  _fish->initialize();
  // Models 0 to 49 lie in fish_1.zip, and model 50 is the first in fish_2.zip.
  _fish->loadD4DMBACZip(fmt::format("land/fish_{}.zip", *model / kInArchive + 1),
                        fmt::format("fish_{}.d4d", *model), 0, kSpeed, &stand());
  _fish->object().setLayer(stand().layer(), true);
  place({}, kFromItsSide);
}

void FishView::onStep() {
  constexpr float kTurn = 60;  // degrees a second
  if (!_fish) return;
  _fish->update();
  if (_turns) place({}, _yaw + kTurn * clock().frameSeconds());
}

}  // namespace morva
