// A figure that stands on a canvas, in front of what is painted there.
#pragma once
#include "engine/ui/canvas.h"
#include "world/objectmbac.h"

namespace morva {

class CanvasFigure : public Component {
 public:
  std::string file;   // of "effect.zip"
  float size = 100;   // units of the canvas that one of the figure's takes
  bool plays = true;  // once, and then it holds its last frame

  /// From the beginning of that action.
  void start(int32 action);
  bool isOver() const;

  MEMBERS(CanvasFigure, Component, file, size, plays)

 protected:
  void onStart() override {
    if (!_model) start(0);
  }
  void onLateStep() override;
  void onDestroy() override;

 private:
  Ref<Objectmbac> _model;
};

}  // namespace morva
