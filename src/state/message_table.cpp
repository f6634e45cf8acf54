/*
 * Loads the idioms from a CSV file in an archive into a map, from which GetIdiom answers by
 * number. Without the file the map stays empty, and every number gives an empty text.
 */
#include "state/message_table.h"

#include <unordered_map>

#include "engine/base/log.h"
#include "foundation/lifetimes.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"

namespace morva {
namespace {

struct MessageTable {
  /// Reads lines `101,text`. A text with a comma isn't one.
  MessageTable() {
    auto file = NativeUnzip::getZipedFile("bin.zip", "bin/Idiom.csv");
    if (!file) return;
    for (auto line : linesOf(fileText(*file))) {
      auto parts = splitAt(line, ",");
      auto id = parseInt(parts[0]);
      // A line such as "101,a,b" has three parts and is skipped.
      if (parts.size() != 2 || !id || *id == 0) continue;
      // emplace keeps the first text of a repeated number.
      if (!messages.emplace(*id, repaired(parts[1])).second)
        logWarning("Idiom Duplication error: {}", *id);
    }
  }
  std::unordered_map<int32, std::string> messages;
};
PerDownload<MessageTable> table;

}  // namespace

std::string GetIdiom(int32 id) {
  auto found = table->messages.find(id);
  return found == table->messages.end() ? "" : found->second;
}

}  // namespace morva
