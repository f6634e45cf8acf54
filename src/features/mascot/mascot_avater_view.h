// A mascot alone, in a menu. A finger turns it and lifts it.
#pragma once
#include "characters/figure_view.h"
#include "features/mascot/mascot.h"

namespace morva {

class MascotAvaterView : public FigureView {
 public:
  /// None takes away the one that stands there.
  void show(std::shared_ptr<const MascotKind> kind) {
    if (_mascot) _mascot->Dispose();
    _mascot = nullptr;
    place({}, 0);
    if (!kind) return;
    _mascot = Mascot::create(std::move(kind), 0, stand());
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
