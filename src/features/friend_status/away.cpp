// Whoever does nothing for a while is away, until they touch the screen again.
#include "bridge/options.h"
#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "engine/object/scene.h"
#include "engine/object/singleton.h"
#include "features/chat/player_chat_input.h"
#include "features/friend_status/online_status.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/friend_status.h"

namespace morva {
namespace {

class AwayWatch : public Singleton<AwayWatch> {
 public:
  void onStep() override {
    constexpr float kMinute = 60;
    const int32 limit = options().OnlineStatusAwayTime;
    const auto chat = PlayerChatInput::Instance();
    _idle += clock().frameSeconds();
    if (limit == 0 || !input().touches().empty() || (chat && chat->isWriting())) return comeBack();
    if (_idle <= float(limit) * kMinute || ownOnlineStatus() == kAway) return;
    const int32 before = ownOnlineStatus();
    changeOnlineStatus(kAway, "online_status_change_away"_text);
    chosen()[customer().loginAvatarUuid] = before;
  }

  /// The server keeps the status for the next time, and the phone may end the game. Whether it has
  /// heard of this shows at the next touch.
  void onPause() override {
    const auto before = chosen();
    comeBack();
    chosen() = before;
  }

  MEMBERS(AwayWatch, Singleton<AwayWatch>)

 private:
  static constexpr int32 kAway = 3;
  static std::map<int32, int32>& chosen() { return customer().part<OnlineStatuses>().beforeAway; }

  void comeBack() {
    _idle = 0;
    // As long as the server hasn't told the own status, it isn't known where from.
    if (!customer().part<OnlineStatuses>().all.contains(customer().loginAvatarUuid)) return;
    const auto before = chosen().extract(customer().loginAvatarUuid);
    if (before && ownOnlineStatus() == kAway)
      changeOnlineStatus(before.mapped(), "online_status_change_reverse"_text);
  }

  float _idle = 0;  // seconds
};
const auto placedAwayWatch = inScenes<AwayWatch>("Game", "Island");

}  // namespace
}  // namespace morva
