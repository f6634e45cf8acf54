// How much a monster hates the player, and whether it hates somebody else more.
#pragma once
#include "engine/object/singleton.h"
#include "engine/ui/sprite.h"
#include "ui/output.h"

namespace morva {

class Monster;
class OpacityGroup;

class HateGauge : public Singleton<HateGauge> {
 public:
  /// None while it is hidden. Without anybody chosen it is the one that hates the player most.
  Ref<Monster> shown() const { return _shown; }

  MEMBERS(HateGauge, Singleton<HateGauge>, _group, _bar, _color, _leadColors, _trailColors)

 protected:
  void onCreate() override;
  void onStep() override;

 private:
  Ref<Monster> choose() const;
  void follow(Ref<Monster> monster);
  void ease(int32 hate);
  Color colorFor(const Monster& monster) const;

  Ref<OpacityGroup> _group;
  Output<float> _bar;
  Output<Color> _color;
  std::vector<Color> _leadColors, _trailColors;  // from a little to much

  Ref<Monster> _shown;
  int32 _followed = -1;
  int32 _hate = 0;  // as it is shown, of 255
};

}  // namespace morva
