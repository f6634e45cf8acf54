// What the message log and game masters tell while a menu, a window or a conversation hides it, for
// a moment over them.
#include <algorithm>

#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "foundation/screen_signals.h"
#include "hud/field_only.h"
#include "ui/log/text_log.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

/// A box that tells something itself says the same as the log.
bool isHidden() {
  const auto stack = existing<UIHierarchyManager>();
  const bool isCovered = textLog().CurrentDisplayLimitLogLine() == 0 ||
                         callIfSet(uiSurroundings().scriptRunning) ||
                         (stack && stack->GetWindowHierarchyCount() > 0);
  return isCovered && !findAny<WindowConfirm>();
}

class HiddenLog : public Component {
 public:
  void onCreate() override {
    textLog().OnChangedLogTotalCountAction.add(_listening, [this] { take(); });
  }
  void onStep() override {
    if (_messages.empty() || (_gathers -= clock().frameSeconds()) > 0) return;
    screenSignals().toast(summary(std::exchange(_messages, {})));  // in it "@" is no line's end
  }
  MEMBERS(HiddenLog, Component)

 private:
  struct Message {
    bool isError;
    std::string text;
  };
  /// All of many would cover what the player wants to touch next. What went wrong comes first.
  static std::string summary(std::vector<Message> messages) {
    constexpr size_t kMost = 4;
    const bool isLong = messages.size() > kMost;
    if (isLong) std::ranges::stable_partition(messages, &Message::isError);
    std::string all;
    for (size_t i = 0; i < (isLong ? kMost - 1 : messages.size()); ++i)
      all += (i ? "\n" : "") + messages[i].text;
    return isLong ? all + "\n" + getRString("text_log_more"_text, messages.size() - kMost + 1)
                  : all;
  }

  void take() {
    const auto& all = textLog().GetLogList();
    const int32 count = textLog().GetlogListAddTotalCount();
    const auto fresh = std::clamp<size_t>(size_t(std::max(count - _seen, 0)), 0, all.size());
    const bool isNotice = count == _seen;  // what game masters say isn't counted
    _seen = count;
    if (const auto& notice = textLog().GetGMLog(); isNotice && notice && !isFieldOnlyShown())
      add(false, notice->m_playerName + notice->m_str);
    if (!isHidden()) return;
    for (auto line = all.end() - ptrdiff_t(fresh); line != all.end(); ++line) {
      if (line->m_type != MSG_INFO && line->m_type != MSG_ERROR) continue;
      if (!line->message.empty()) add(line->m_type == MSG_ERROR, line->message);
    }
  }
  void add(bool isError, const std::string& text) {
    constexpr float kGathers = .3f;  // seconds
    if (_messages.empty()) _gathers = kGathers;
    _messages.push_back({isError, text});
  }

  std::vector<Message> _messages;
  float _gathers = 0;
  int32 _seen = 0;
};
const auto placedHiddenLog = inScenes<HiddenLog>("Game", "Island");

}  // namespace
}  // namespace morva
