#include "skills/presentation/lines.h"

#include "foundation/localized_text.h"

namespace morva {
namespace {

constexpr MarkedTexts kMine = {
    "format_native_me_normal_damage"_text, "format_native_me_critical_damage"_text,
    "format_native_me_cleanhit_damage"_text, "format_native_me_crt_clh_damage"_text};
constexpr MarkedTexts kNewerMine = {
    "format_skill_give_damage"_text, "format_skill_give_crtdamage"_text,
    "format_skill_give_cleanhit_damage"_text, "format_native_me_crt_clh_damage"_text};
constexpr MarkedTexts kOthers = {
    "format_native_other_normal_damage"_text, "format_native_other_critical_damage"_text,
    "format_native_other_cleanhit_damage"_text, "format_native_other_crt_clh_damage"_text};
constexpr MarkedTexts kNewerOthers = {"format_skill_give_damage_to_from"_text,
                                      "format_skill_give_critical_damage_to_from"_text,
                                      "format_skill_give_cleanhit_damage_to_from"_text,
                                      "format_skill_give_crt_clh_damage_to_from"_text};

}  // namespace

std::string_view textFor(Marks marks, MarkedTexts& texts) {
  return texts[(marks.isCritical ? 1 : 0) + (marks.isCleanHit ? 2 : 0)];
}

std::string LogDisplayDamageTo(std::string_view target, int32 damage, Marks marks) {
  return getRString(textFor(marks, kMine), target, damage);
}

std::string LogDamageTo(std::string_view target, int32 damage, Marks marks) {
  const auto key = textFor(marks, kNewerMine);
  // The one that both families share names the target first.
  return marks.isCritical && marks.isCleanHit ? getRString(key, target, damage)
                                              : getRString(key, damage, target);
}

std::string LogDisplayDamageOther(std::string_view user, std::string_view target, int32 damage,
                                  Marks marks) {
  return getRString(textFor(marks, kOthers), user, target, damage);
}

std::string LogDamageFrom(std::string_view user, std::string_view target, int32 damage,
                          Marks marks) {
  return getRString(textFor(marks, kNewerOthers), user, target, damage);
}

std::string LogSkillUse(std::string_view skill) {
  return getRString("format_skill_use_skill_exclamation", skill);
}
std::string LogSkillTargetUse(std::string_view user, std::string_view skill) {
  return getRString("format_skill_target_use_exclamation", user, skill);
}
std::string LogExclamation(std::string_view skill) {
  return std::string(skill).append(findRString("skill_bikkuri"));
}
std::string LogSkillUseOn(std::string_view skill, std::string_view target) {
  return getRString("format_skill_use_on", target, skill);
}
std::string LogSkillCastOn(std::string_view skill, std::string_view target) {
  return getRString("format_skill_cast_on", target, skill);
}
std::string LogHeal(std::string_view target, int32 value) {
  return getRString("format_skill_heal_hp", target, value);
}
std::string LogTargetUsing(std::string_view user, std::string_view what) {
  return getRString("format_skill_target_use", user, what);
}
std::string LogTargetHeal(std::string_view user, std::string_view target, std::string_view skill,
                          int32 value, bool isMp) {
  return LogTargetUsing(user, skill) +
         getRString(isMp ? "format_skill_heal_mp" : "format_skill_heal_hp", target, value);
}
std::string LogWideCare(std::string_view user, std::string_view target, int32 value) {
  return getRString("format_skill_wide_care", user) + LogHeal(target, value);
}
std::string LogCastHeal(std::string_view user, std::string_view target, int32 value) {
  return getRString("format_skill_cast_heal_hp", user) + LogHeal(target, value);
}

}  // namespace morva
