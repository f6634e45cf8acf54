#include "island/market/stall_answers.h"

#include "foundation/localized_text.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"

namespace morva {

const char* stallRefusal(const Reply<ResultPacket>& answer, const char* forMoney) {
  const char* const refusals[] = {
      nullptr,  "stall_sold_out"_text,    "stall_bag_space"_text,
      forMoney, "stall_fail_update"_text, "stall_ban"_text,
  };
  const bool isKnown = answer && uint8(answer->result) < std::size(refusals);
  return isKnown ? refusals[answer->result] : nullptr;
}

Task<bool> isAgreed(StallAnswer question, Ref<SceneObject> owner) {
  const auto answer = co_await awaited(std::move(question).showsItself(), nullptr);
  if (answer && answer->result == 0) co_return true;
  const char* refusal = stallRefusal(answer, "stall_money_limit"_text);
  if (!refusal) {
    IslandWords::returnToTitle();
    throw Cancelled();
  }
  co_await tell(refusal, owner);
  co_return false;
}

}  // namespace morva
