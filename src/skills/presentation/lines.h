// Lines of the battle log about a hit. Two families say the same in different orders: the older
// skills' and the newer ones'. Downloaded texts rely on either.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

/// How a hit went.
struct Marks {
  bool isCritical = false, isCleanHit = false;
};
/// Keys of texts for a hit without marks, a critical one, a clean one, and one that is both.
using MarkedTexts = const char* const[4];
const char* textFor(Marks marks, MarkedTexts& texts);

// The player's own hits
std::string LogDisplayDamageTo(const std::string& target, int32 damage, Marks marks);  // older
std::string LogDamageTo(const std::string& target, int32 damage, Marks marks = {});    // newer
// Other people's. Of the older skills some use this one, some that of the newer ones
std::string LogDisplayDamageOther(const std::string& user, const std::string& target, int32 damage,
                                  Marks marks);
std::string LogDamageFrom(const std::string& user, const std::string& target, int32 damage,
                          Marks marks = {});

std::string LogSkillUse(const std::string& skill);
std::string LogSkillTargetUse(const std::string& user, const std::string& skill);
/// Skill and exclamation mark.
std::string LogExclamation(const std::string& skill);
std::string LogSkillUseOn(const std::string& skill, const std::string& target);
std::string LogSkillCastOn(const std::string& skill, const std::string& target);
std::string LogHeal(const std::string& target, int32 value);
/// Somebody does something that is no skill's name.
std::string LogTargetUsing(const std::string& user, const std::string& what);
/// The same of a heal, or of MP, and what it did.
std::string LogTargetHeal(const std::string& user, const std::string& target,
                          const std::string& skill, int32 value, bool isMp = false);
/// A heal for all who stand near.
std::string LogWideCare(const std::string& user, const std::string& target, int32 value);
/// Who heals, and what that does.
std::string LogCastHeal(const std::string& user, const std::string& target, int32 value);

}  // namespace morva
