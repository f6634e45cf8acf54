#include "ui/awaited.h"

#include "foundation/localized_text.h"
#include "foundation/screen_signals.h"
#include "ui/log/text_log.h"

namespace morva::detail {

/// Aloud, too: whoever waited in a menu or window may not see the log.
void tellTimeout(const char* line) {
  textLog().say(MSG_ERROR, line);
  makeToast(getRString(line));
}

}  // namespace morva::detail
