/*
 * Turns the result codes of stall answers into texts, and waits for an owner's request to end as
 * agreed, refused or not answered in time. isAgreed handles 0 itself, so a null from stallRefusal
 * can there only mean an unknown code, which ends in the title.
 */
#include "island/market/stall_answers.h"

#include "foundation/localized_text.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"

namespace morva {

const char* stallRefusal(const ResultPacket& answer, const char* forMoney) {
  const char* const refusals[] = {
      nullptr,  "stall_sold_out"_text,    "stall_bag_space"_text,
      forMoney, "stall_fail_update"_text, "stall_ban"_text,
  };
  // A negative code such as -1 becomes 255, fails the range test and counts as unknown.
  const auto result = uint8(answer.result);
  return result < std::size(refusals) ? refusals[result] : nullptr;
}

Task<std::optional<bool>> isAgreed(StallAnswer question, const char* name, Ref<SceneObject> owner,
                                   std::function<void()> late) {
  const auto answer = co_await answeredInTime(std::move(question).named(name), [late](const auto&) {
    if (late) late();
  });
  if (!answer) co_return std::nullopt;
  const ResultPacket& result = **answer;
  if (result.result == 0) co_return true;
  const char* refusal = stallRefusal(result, "stall_money_limit"_text);
  if (!refusal) {
    IslandWords::returnToTitle();
    throw Cancelled();
  }
  co_await tell(refusal, owner);
  co_return false;
}

}  // namespace morva
