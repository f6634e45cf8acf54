// A small stage on which all is tried that the field shows of fights, words and weather.
#pragma once
#include <functional>

#include "engine/task/task.h"
#include "engine/ui/label.h"
#include "ui/list/list_scroll.h"
#include "world/objectmbac.h"

namespace morva {

/// Shows its numbers one after the other, until somebody taps a line of its list.
class EffectStage : public Component {
 public:
  enum Actor : int32 { PLAYER = 1, MEMBER, STRANGER, MUSHROOM, PEBBLE, WOLF = 0x40000001 };

  struct Number {
    std::string name;
    std::function<void(EffectStage&)> play;
  };
  /// Features add their own: const auto shownSnow = onStage({{"Snow", [](EffectStage&) {...}}});
  static bool add(std::vector<Number> numbers);
  static std::vector<std::string> names();

  Task<> open();
  /// These in place of its own.
  void show(std::vector<Number> numbers);
  Ref<Object3D> actor(int32 uuid) const;
  /// "Critical", say. False when there is none.
  bool play(const std::string& name);

  MEMBERS(EffectStage, Component, _list, _log)

 protected:
  void onStart() override { open(); }
  void onStep() override;

 private:
  Task<> addPerson(Actor who, Vector3 place, float yaw, int32 look);
  void addMonster(Actor who, Vector3 place, const char* file);
  void showLog();

  Ref<ListScroll> _list;
  Ref<Label> _log;
  std::vector<Number> _numbers;
  std::map<int32, Ref<Object3D>> _actors;
  size_t _next = 0;
  float _pause = 1;
  bool _playsItself = true;
};
[[nodiscard]] inline bool onStage(std::vector<EffectStage::Number> numbers) {
  return EffectStage::add(std::move(numbers));
}

}  // namespace morva
