// Lines of the battle log about a hit. Two families say the same in different orders: the older
// skills' and the newer ones'. Downloaded texts rely on either.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/types.h"
#include "foundation/localized_text.h"

namespace morva {

/// A line on its way to the log. Crowds have many of these: unless it is long, none asks for
/// memory.
class Line {
 public:
  Line() = default;
  template <class... Args>
  explicit Line(std::string_view key, const Args&... arguments) {
    add(key, arguments...);
  }
  /// The key's text, with the arguments in place of {0}, {1} and so on.
  template <class... Args>
  void add(std::string_view key, const Args&... arguments) {
    fillText(_text, findRString(key), {TextArgument(arguments)...});
  }
  void addWords(std::string_view words) { _text.append(words); }
  operator std::string_view() const { return {_text.data(), _text.size()}; }
  operator std::string() const { return fmt::to_string(_text); }
  friend std::string operator+(const Line& line, std::string_view more) {
    return std::string(line).append(more);
  }

 private:
  fmt::memory_buffer _text;
};

/// How a hit went.
struct Marks {
  bool isCritical = false, isCleanHit = false;
};
/// Keys of texts for a hit without marks, a critical one, a clean one, and one that is both.
using MarkedTexts = const std::string_view[4];
std::string_view textFor(Marks marks, MarkedTexts& texts);

// The player's own hits
Line LogDisplayDamageTo(std::string_view target, int32 damage, Marks marks);  // older
Line LogDamageTo(std::string_view target, int32 damage, Marks marks = {});    // newer
/// A critical one reads like any other.
Line LogPlainDamageTo(std::string_view target, int32 damage, Marks marks);
// Other people's. Of the older skills some use this one, some that of the newer ones
Line LogDisplayDamageOther(std::string_view user, std::string_view target, int32 damage,
                           Marks marks);
Line LogDamageFrom(std::string_view user, std::string_view target, int32 damage, Marks marks = {});

Line LogSkillUse(std::string_view skill);
Line LogSkillTargetUse(std::string_view user, std::string_view skill);
/// A text without arguments, behind a name.
Line LogBehind(std::string_view name, std::string_view key);
/// Skill and exclamation mark.
Line LogExclamation(std::string_view skill);
Line LogSkillUseOn(std::string_view skill, std::string_view target);
Line LogSkillCastOn(std::string_view skill, std::string_view target);
Line LogHeal(std::string_view target, int32 value);
/// Somebody does something that is no skill's name.
Line LogTargetUsing(std::string_view user, std::string_view what);
/// A heal for all who stand near.
Line LogWideCare(std::string_view user, std::string_view target, int32 value);
/// Who heals, and what that does.
Line LogCastHeal(std::string_view user, std::string_view target, int32 value);

}  // namespace morva
