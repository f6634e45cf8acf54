/*
 * Fetches an entry, unscrambles it as a whole and only then splits it into lines, each of which is
 * returned as a string of its own.
 */
#include "gfx/archives/scrambled_lines.h"

#include "foundation/lines.h"
#include "foundation/scramble.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"

namespace morva {

std::vector<std::string> scrambledLines(const std::string& zipName, const std::string& fileName) {
  const auto file = NativeUnzip::getZipedFile(zipName, fileName);
  if (!file) return {};
  const Bytes text = scrambled(*file);
  std::vector<std::string> lines;
  for (auto line : linesOf(fileText(text))) lines.emplace_back(line);
  return lines;
}

}  // namespace morva
