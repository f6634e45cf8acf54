/*
 * Tells the operators' notices in the message log, at most once a day unless they are forgotten in
 * between. The notices are fetched first, then the player's surroundings have to be calm, and only
 * then is the day stored and the text told. The stored day is shared with forgetNoticesOfTheDay,
 * which clears it.
 */
#include "features/chat/notice_chat_log.h"

#include "engine/settings/preferences.h"
#include "engine/task/waits.h"
#include "foundation/calendar.h"
#include "foundation/localized_text.h"
#include "net/packets/chat.h"
#include "net/requests/chat.h"
#include "presentation/script/stamp_card.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr auto kKey = "NOTICE_CHATLOG_KEY";  // the day on which they were last told

struct Notice {
  Calendar end;
  std::string text;
};

/// The first to end comes first. Those whose end can't be read are left out.
std::vector<Notice> readable(const NoticeChatLogPacketArray& received) {
  constexpr size_t kToTheMinute = 13;
  std::vector<Notice> notices;
  for (const auto& [text, end] : received.array)
    if (const auto time = Calendar::read(end.substr(0, kToTheMinute)))
      notices.push_back({*time, text});
  // Stable, so notices with the same end keep the order in which they were received.
  std::ranges::stable_sort(notices, {}, [](auto& one) { return one.end.getTimeInMillis(); });
  return notices;
}

void tell(std::string_view line) { textLog().SetLog(MSG_INFO, line); }

void tell(const NoticeChatLogPacketArray& received) {
  if (received.array.empty()) return;
  tell(getRString("notice_title"));
  int64 last = 0;
  for (const auto& [end, text] : readable(received)) {
    // The heading comes only when the end differs from the one before: ends of 10, 10 and 12
    // o'clock on one day give two headings. This relies on the sorting.
    if (const int64 time = end.getTimeInMillis(); std::exchange(last, time) != time)
      tell(getRString("notice_chatlog_header", end.get(Calendar::MONTH),
                      end.get(Calendar::DAY_OF_MONTH), end.get(Calendar::HOUR_OF_DAY),
                      end.GetDateTimeText("mm")));
    tell(text);
  }
}

}  // namespace

Task<> tellNoticesOfTheDay(CancelToken token) {
  if (preferences().get(kKey, 0) == today()) co_return;
  std::shared_ptr<NoticeChatLogPacketArray> received;
  if (featureConfig().isUseNoticeChatLogFromServer == 1) {
    received = co_await RequestNoticeChatLogAsync(token);
    // The day isn't stored here, so a failed request doesn't use up today's telling.
    if (!received) co_return;  // the next login asks again
  }
  co_await until(
      [] {
        // All three must hold at the same moment: no stamp card to come, a normal field and no
        // warp under way.
        return !StampManager::isToCome() && AreaManager::Instance()->isNormalField() &&
               !surroundings().isWarping();
      },
      token);
  // Asked for again, since the wait may have gone past midnight.
  preferences().set(kKey, today());
  preferences().save();
  // Without notices from the server the day is stored all the same, but nothing is told.
  if (received) tell(*received);
}

void forgetNoticesOfTheDay() {
  // 0 is also what a missing entry reads as, so this equals never having been told.
  preferences().set(kKey, 0);
  preferences().save();
}

}  // namespace morva
