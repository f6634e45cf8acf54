// Shows a fish from its side, or turning.
#pragma once
#include "characters/figure_view.h"
#include "world/objectmbac.h"

namespace morva {

class FishView : public FigureView {
 public:
  /// By the model's number, which may be 0.
  void show(std::optional<int32> model);

  MEMBERS(FishView, FigureView, _turns)

 protected:
  void onStep() override;

 private:
  Ref<Objectmbac> _fish;
  bool _turns = false;
};

}  // namespace morva
