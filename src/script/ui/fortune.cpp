#include "engine/task/waits.h"
#include "presentation/script/fortune_panel.h"
#include "script/engine/script_manager.h"
#include "script/ui/script_window.h"
#include "state/buff_fortune.h"
#include "state/customer.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// The server tells it beside the script. Without its word there is nothing to see.
Task<int32> readStars(ScriptWish, Ref<SceneObject> owner) {
  constexpr double kPatience = 10;
  const auto token = ScriptManager::Instance()->whileAlive();
  co_await until([&] { return !owner || customer().part<Fortune>().state != -1; }, kPatience,
                 token);
  if (!owner) throw Cancelled();  // it is for whoever asks next
  auto& [state, today] = customer().part<Fortune>();
  const int32 kind = std::exchange(state, -1);
  if (kind != FortunePacketRes::SET && kind != FortunePacketRes::NOW) co_return 0;
  co_await showUntilClosed<FortunePanel>(today, owner);
  co_return 0;
}
const auto fortuneKind = scriptQuestion<readStars>(TYPE_FORTUNE, {.isForScript = false});

}  // namespace
}  // namespace morva
