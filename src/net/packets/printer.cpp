/*
 * Formats numbers and list lengths for RecordPrinter and appends them to line; three items give
 * list[3].
 */
#include "net/packets/printer.h"

#include <fmt/format.h>

namespace morva {

void RecordPrinter::field(int64 number) { line += fmt::format("{}", number); }
void RecordPrinter::field(double number) { line += fmt::format("{}", number); }
void RecordPrinter::list(size_t length) { line += fmt::format("list[{}]", length); }

}  // namespace morva
