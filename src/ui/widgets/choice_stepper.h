// One of several texts, chosen step by step. Behind the last one comes the first.
#pragma once
#include <string>
#include <vector>

#include "engine/object/component.h"
#include "engine/object/event.h"

namespace morva {

class ChoiceStepper : public Component {
 public:
  /// Keys, or the texts themselves; one at least. `changed` is told which one the player chooses.
  void offer(std::vector<std::string> texts, int32 chosen = 0,
             std::function<void(int32)> changed = {});
  int32 chosen() const { return _chosen; }
  void choose(int32 one);
  void next() { step(1); }
  void previous() { step(-1); }

  MEMBERS(ChoiceStepper, Component, _text, next, previous)

 private:
  void step(int32 way) { choose(_chosen + way); }

  UIEvent<std::string> _text;
  std::vector<std::string> _texts;
  std::function<void(int32)> _changed;
  int32 _chosen = 0;
};

}  // namespace morva
