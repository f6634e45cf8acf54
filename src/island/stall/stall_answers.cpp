/*
 * Waits for the server's answer about a stall and turns it into a yes, a refusal told to the
 * player, or a return to the title.
 */
#include "island/stall/stall_answers.h"

#include "foundation/localized_text.h"
#include "island/things/words.h"
#include "ui/awaited.h"

namespace morva {

Task<bool> isAgreed(StallAnswer question, Ref<SceneObject> owner) {
  constexpr const char* kRefusals[] = {nullptr,
                                       "stall_sold_out"_text,
                                       "stall_bag_space"_text,
                                       "stall_money_limit"_text,
                                       "stall_fail_update"_text,
                                       "stall_ban"_text};
  const auto answer = co_await awaited(std::move(question), nullptr);
  // No answer counts as STALL_ERROR. The cast makes a negative result large, -1 becoming 255, so
  // it fails the size check below instead of indexing the table.
  const size_t result = answer ? uint8(answer->result) : STALL_ERROR;
  if (result >= std::size(kRefusals)) {
    IslandWords::returnToTitle();
    throw Cancelled();
  }
  if (result != 0) co_await IslandWords::tell(kRefusals[result], owner);
  co_return result == 0;
}

}  // namespace morva
