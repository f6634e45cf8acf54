/*
 * Builds the battle log's lines by choosing a text key and filling it with names and values. For
 * hits, textFor picks one of four keys by the marks, from a table for the older or newer texts and
 * for the player's own or other people's hits. Each text expects its arguments in its own order,
 * so key and arguments must be changed together. Nothing is written to the log here and no state
 * is kept: the callers get a finished Line.
 */
#include "skills/presentation/lines.h"

#include "foundation/localized_text.h"

namespace morva {
namespace {

constexpr MarkedTexts kMine = {
    "format_native_me_normal_damage"_text, "format_native_me_critical_damage"_text,
    "format_native_me_cleanhit_damage"_text, "format_native_me_crt_clh_damage"_text};
// The last key is the one from kMine, which is why LogDamageTo has to treat that case apart.
constexpr MarkedTexts kNewerMine = {
    "format_skill_give_damage"_text, "format_skill_give_crtdamage"_text,
    "format_skill_give_cleanhit_damage"_text, "format_native_me_crt_clh_damage"_text};
constexpr MarkedTexts kOthers = {
    "format_native_other_normal_damage"_text, "format_native_other_critical_damage"_text,
    "format_native_other_cleanhit_damage"_text, "format_native_other_crt_clh_damage"_text};
// The order of the keys must match textFor: plain, critical, clean, both.
constexpr MarkedTexts kNewerOthers = {"format_skill_give_damage_to_from"_text,
                                      "format_skill_give_critical_damage_to_from"_text,
                                      "format_skill_give_cleanhit_damage_to_from"_text,
                                      "format_skill_give_crt_clh_damage_to_from"_text};

}  // namespace

std::string_view textFor(Marks marks, MarkedTexts& texts) {
  // The marks add up to an index from 0 to 3: critical alone gives 1, clean alone 2, both together
  // 3.
  return texts[(marks.isCritical ? 1 : 0) + (marks.isCleanHit ? 2 : 0)];
}

Line LogDisplayDamageTo(std::string_view target, int32 damage, Marks marks) {
  return Line(textFor(marks, kMine), target, damage);
}

Line LogDamageTo(std::string_view target, int32 damage, Marks marks) {
  const auto key = textFor(marks, kNewerMine);
  // The one that both families share names the target first.
  return marks.isCritical && marks.isCleanHit ? Line(key, target, damage)
                                              : Line(key, damage, target);
}

// The critical mark is dropped on either path. A hit that is both gets the older clean text, and a
// critical one alone gets the newer plain text.
Line LogPlainDamageTo(std::string_view target, int32 damage, Marks marks) {
  return marks.isCleanHit ? LogDisplayDamageTo(target, damage, {.isCleanHit = true})
                          : LogDamageTo(target, damage);
}

Line LogDisplayDamageOther(std::string_view user, std::string_view target, int32 damage,
                           Marks marks) {
  return Line(textFor(marks, kOthers), user, target, damage);
}

// All four texts take user, target and damage in this order, so no case needs the exchange that
// LogDamageTo makes.
Line LogDamageFrom(std::string_view user, std::string_view target, int32 damage, Marks marks) {
  return Line(textFor(marks, kNewerOthers), user, target, damage);
}

Line LogSkillUse(std::string_view skill) {
  return Line("format_skill_use_skill_exclamation", skill);
}
Line LogSkillTargetUse(std::string_view user, std::string_view skill) {
  return Line("format_skill_target_use_exclamation", user, skill);
}
// Both parts are appended as they are. Braces in a name are therefore not taken for places to
// fill.
Line LogBehind(std::string_view name, std::string_view key) {
  Line line;
  line.addWords(name);
  line.addWords(findRString(key));
  return line;
}
Line LogExclamation(std::string_view skill) { return LogBehind(skill, "skill_bikkuri"); }
// The parameters name the skill first, but the text wants the target as {0}. The same holds for
// LogSkillCastOn.
Line LogSkillUseOn(std::string_view skill, std::string_view target) {
  return Line("format_skill_use_on", target, skill);
}
Line LogSkillCastOn(std::string_view skill, std::string_view target) {
  return Line("format_skill_cast_on", target, skill);
}
Line LogHeal(std::string_view target, int32 value) {
  return Line("format_skill_heal_hp", target, value);
}
Line LogTargetUsing(std::string_view user, std::string_view what) {
  return Line("format_skill_target_use", user, what);
}
Line LogWideCare(std::string_view user, std::string_view target, int32 value) {
  Line line("format_skill_wide_care", user);
  // Adds the text of LogHeal behind the first, so that both stand in one line of the log.
  line.add("format_skill_heal_hp", target, value);
  return line;
}
Line LogCastHeal(std::string_view user, std::string_view target, int32 value) {
  Line line("format_skill_cast_heal_hp", user);
  line.add("format_skill_heal_hp", target, value);
  return line;
}

}  // namespace morva
