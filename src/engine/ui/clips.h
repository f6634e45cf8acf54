// Named movements of elements.
#pragma once
#include "engine/object/event.h"
#include "engine/tween/tween.h"
#include "engine/ui/ui_rect.h"

namespace morva {

/// In a template:
///
///   <Clips id="clips">
///     <steps clip="open" target="#panel" seconds="0.3" move="0,-60" alpha="0" curve="outQuad"/>
///     <steps clip="open" at="0.2" call="PlaySound"/>
///   </Clips>
class Clips : public Component {
 public:
  /// A part of a clip. Its target comes from somewhere else to its place, or leaves it.
  struct Step {
    std::string clip;
    float at = 0, seconds = 0;  // since the clip began, and how long it takes
    Curve curve = Curve::Linear;
    Ref<UIRect> target;
    Vector2 move;  // how far from its place it begins
    float scale = 1, alpha = 1;
    bool leaves = false;
    UIEvent<> call;  // when the step begins
    FIELDS(Step, clip, at, seconds, curve, target, move, scale, alpha, leaves, call)
  };
  std::vector<Step> steps;

  void play(const std::string& clip);
  bool isPlaying(const std::string& clip) const;

  void onCreate() override;

  MEMBERS(Clips, Component, steps, play)

 private:
  struct Playing {
    std::string clip;
    Ref<Tween> tween;
  };
  void show(const Step& step, Vector2 place, float part) const;
  std::vector<Vector2> _places;  // of the steps' targets
  std::vector<Playing> _playing;
};

}  // namespace morva
