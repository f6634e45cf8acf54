// A mascot alone, in a menu. A finger turns it and lifts it.
#pragma once
#include "characters/figure_view.h"
#include "features/mascot/mascot.h"

namespace morva {

class MascotAvaterView : public FigureView {
 public:
  MascotAvaterView() { _lowest = 0; }  // it is too small to be found again farther down
  /// None takes away the one that stands there.
  void show(std::shared_ptr<const MascotKind> kind) {
    if (_mascot) _mascot->Dispose();
    _mascot = nullptr;
    place({}, 0);
    if (!kind) return;
    constexpr int32 kOnItsFeet = 3;  // in other places they sit or fly
    constexpr int32 kFarBehind = 8;  // whoever fits nowhere else is big
    const float scale = kind->positions == 1 << kFarBehind ? .35f : 1;
    stand().setLocalScale({scale, scale, scale});
    _mascot = Mascot::create(std::move(kind), kOnItsFeet, stand());
    _mascot->object().setLayer(stand().layer(), true);
  }

  MEMBERS(MascotAvaterView, FigureView)

 protected:
  void onStep() override {
    if (_mascot) _mascot->standBeside(nullptr);
  }
  void onFixedStep() override { followFinger(); }

 private:
  Ref<Mascot> _mascot;
};

}  // namespace morva
