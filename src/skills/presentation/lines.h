// Lines of the battle log about a hit. Two families say the same in different orders: the older
// skills' and the newer ones'. Downloaded texts rely on either.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/types.h"

namespace morva {

/// How a hit went.
struct Marks {
  bool isCritical = false, isCleanHit = false;
};
/// Keys of texts for a hit without marks, a critical one, a clean one, and one that is both.
using MarkedTexts = const std::string_view[4];
std::string_view textFor(Marks marks, MarkedTexts& texts);

// The player's own hits
std::string LogDisplayDamageTo(std::string_view target, int32 damage, Marks marks);  // older
std::string LogDamageTo(std::string_view target, int32 damage, Marks marks = {});    // newer
// Other people's. Of the older skills some use this one, some that of the newer ones
std::string LogDisplayDamageOther(std::string_view user, std::string_view target, int32 damage,
                                  Marks marks);
std::string LogDamageFrom(std::string_view user, std::string_view target, int32 damage,
                          Marks marks = {});

std::string LogSkillUse(std::string_view skill);
std::string LogSkillTargetUse(std::string_view user, std::string_view skill);
/// Skill and exclamation mark.
std::string LogExclamation(std::string_view skill);
std::string LogSkillUseOn(std::string_view skill, std::string_view target);
std::string LogSkillCastOn(std::string_view skill, std::string_view target);
std::string LogHeal(std::string_view target, int32 value);
/// Somebody does something that is no skill's name.
std::string LogTargetUsing(std::string_view user, std::string_view what);
/// The same of a heal, or of MP, and what it did.
std::string LogTargetHeal(std::string_view user, std::string_view target, std::string_view skill,
                          int32 value, bool isMp = false);
/// A heal for all who stand near.
std::string LogWideCare(std::string_view user, std::string_view target, int32 value);
/// Who heals, and what that does.
std::string LogCastHeal(std::string_view user, std::string_view target, int32 value);

}  // namespace morva
