#include "ui/awaited.h"

#include "ui/log/text_log.h"

namespace morva::detail {

void tellTimeout(const char* line) { textLog().SetLog(MSG_ERROR, getRString(line)); }

}  // namespace morva::detail
