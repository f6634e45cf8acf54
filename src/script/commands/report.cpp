// What the makers of scripts want to know of: "val0_=_5/The door is open" reports the words behind
// "/" if the registers are so.
#include "engine/base/log.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "script/engine/interpreter.h"
#include "state/customer.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

/// A register, or a number. None for a register that there isn't.
std::optional<int32> valueOfWord(const std::string& word) {
  constexpr std::string_view kRegister = "val", kHexadecimal = "0x";
  if (word.find(kRegister) != word.npos) {
    const int32 number = safeParseInt(word.substr(kRegister.size()));
    const auto& registers = customer().part<ScriptState>();
    return registers.hasVal(number) ? std::optional(registers.GetScriptParam(number))
                                    : std::nullopt;
  }
  if (word.find(kHexadecimal) == word.npos) return safeParseInt(word);
  return int32(std::stoul(word.substr(kHexadecimal.size()), nullptr, 16));
}

void report(Run& run, uint8, int32 id, std::string text) {
  const auto parts = splitAt(text, "/");
  if (parts.size() != 2 || parts[0].find("val") == std::string::npos) return;
  const auto words = splitAt(parts[0], "_");
  if (words.size() != 3) return;
  const auto a = valueOfWord(words[0]), b = valueOfWord(words[2]);
  const auto& how = words[1];
  const bool isKnown = a && b;
  const bool holds = isKnown && (how == "="    ? *a == *b
                                 : how == "!=" ? *a != *b
                                               : how == "&" && (*a & *b) > 0);
  if (holds || !isKnown)
    logError(" sclog:{} {} {}", AreaManager::Instance()->getAreaID(), id > 0 ? id : run.value(-id),
             isKnown ? parts[1] : text);
}
const auto reports = command<report>(204);

}  // namespace
}  // namespace morva
