#include "ui/windows/second_tap.h"

#include "engine/task/waits.h"
#include "ui/operation_restrict.h"

namespace morva {

Task<> passOverSecondTap(Ref<SceneObject> window) {
  constexpr double kBetween = .3;
  const auto block = InputBlock::raise();
  co_await until([=] { return !window; }, kBetween);
}

}  // namespace morva
