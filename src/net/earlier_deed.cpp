/*
 * Checks the answers noted at construction once more, and writes an error to the chat log when one
 * of them is no longer under way.
 */
#include "net/earlier_deed.h"

#include "foundation/localized_text.h"
#include "state/chat_log.h"
#include "state/customer.h"

namespace morva {

bool EarlierDeed::isOver() const {
  // True for an empty list as well, so with nothing under way at the start this says no and logs
  // nothing.
  if (std::ranges::all_of(_underway, isUnderway)) return false;
  customer().part<ChatLog>().add(ChatLog::ERROR, getRString("deed_late"_text));
  return true;
}

}  // namespace morva
