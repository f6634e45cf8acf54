#include "ui/awaited.h"

#include "foundation/localized_text.h"
#include "ui/log/text_log.h"

namespace morva::detail {

void tellTimeout(const char* line) { textLog().say(MSG_ERROR, line); }

}  // namespace morva::detail
