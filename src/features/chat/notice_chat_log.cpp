#include "features/chat/notice_chat_log.h"

#include "engine/settings/preferences.h"
#include "engine/task/waits.h"
#include "foundation/calendar.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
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
  std::array<int32, 5> end;  // year, month, day, hour, minute
  std::string text;
};

/// "20261224 1830", say, whatever stands between day and hour. None for a time that can't be.
std::optional<std::array<int32, 5>> timeOf(std::string_view text) {
  constexpr std::pair<size_t, size_t> kFields[] = {{0, 4}, {4, 2}, {6, 2}, {9, 2}, {11, 2}};
  std::array<int32, 5> time{};
  for (size_t i = 0; i < time.size(); ++i) {
    const auto [begin, length] = kFields[i];
    if (text.size() < begin + length) return std::nullopt;
    const auto number = parseInt(text.substr(begin, length));
    if (!number) return std::nullopt;
    time[i] = *number;
  }
  using namespace std::chrono;
  const auto [y, m, d, hour, minute] = time;
  const bool isDay =
      y > 0 && m > 0 && d > 0 && (year(y) / month(unsigned(m)) / day(unsigned(d))).ok();
  if (!isDay || hour < 0 || hour > 23 || minute < 0 || minute > 59) return std::nullopt;
  return time;
}

/// The first to end comes first.
std::vector<Notice> readable(const NoticeChatLogPacketArray& received) {
  std::vector<Notice> notices;
  for (const auto& [text, end] : received.array)
    if (const auto time = timeOf(end)) notices.push_back({*time, text});
  std::ranges::stable_sort(notices, {}, &Notice::end);
  return notices;
}

void tell(std::string_view line) { textLog().SetLog(MSG_INFO, line); }

void tell(const NoticeChatLogPacketArray& received) {
  if (received.array.empty()) return;
  tell(getRString("notice_title"));
  std::array<int32, 5> last{};
  for (const auto& [end, text] : readable(received)) {
    const auto [y, month, day, hour, minute] = end;
    if (std::exchange(last, end) != end)
      tell(getRString("notice_chatlog_header", month, day, hour, fmt::format("{:02}", minute)));
    tell(text);
  }
}

}  // namespace

Task<> tellNoticesOfTheDay(CancelToken token) {
  if (preferences().get(kKey, 0) == today()) co_return;
  std::shared_ptr<NoticeChatLogPacketArray> received;
  if (featureConfig().isUseNoticeChatLogFromServer == 1) {
    received = co_await RequestNoticeChatLogAsync(token);
    if (!received) co_return;  // the next login asks again
  }
  co_await until(
      [] {
        return !StampManager::isToCome() && AreaManager::Instance()->isNormalField() &&
               !surroundings().isWarping();
      },
      token);
  preferences().set(kKey, today());
  preferences().save();
  if (received) tell(*received);
}

void forgetNoticesOfTheDay() {
  preferences().set(kKey, 0);
  preferences().save();
}

}  // namespace morva
