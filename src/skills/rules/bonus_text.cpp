/*
 * Interprets bonus texts and adds up what they give. read splits a text at its semicolons,
 * readStatement tells the kind of each statement by the words in it, and set and setPercent get
 * their operands through getParamVal. Results gather in _values, intermediate ones in _held.
 */
#include "skills/rules/bonus_text.h"

#include <algorithm>

#include "engine/base/log.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "skills/player_side.h"
#include "skills/rules/bonus.h"
#include "state/server_info.h"

namespace morva {
namespace {

constexpr std::string_view kSetPercent = "setPercent ", kCheckServerEvent = "checkServerEvent ";

bool has(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

/// A name or a number without what surrounds it.
std::string bare(std::string_view text) {
  // "set bAtk += 10" comes out as "bAtk+=10", which set can then split at its operator.
  std::string left(text);
  for (const char* noise : {"set", " ", "}", "L_E:", "{"}) left = replaced(left, noise, "");
  return left;
}

/// The place of VAL0 to VAL20; -1 is none of them.
int32 placeOfVal(std::string_view name) {
  if (!name.starts_with("VAL")) return -1;
  const auto number = parseInt(name.substr(3));
  // VAL20 gives 20, the last place in _held. VAL21 gives -1, so no index leaves the array.
  return number && *number >= 0 && *number <= 20 ? *number : -1;
}

}  // namespace

// Tries the player's strengths, the server's totals, the held values and at last a plain number.
// Bonus names are read from the server's totals and not from _values, so what a text has just
// added doesn't change its later operands. An unknown name is logged and counts as 0.
int32 BonusText::getParamVal(std::string_view name) const {
  constexpr std::pair<std::string_view, int32 Caster::*> kStrengths[] = {
      {"mLv", &Caster::bLevel}, {"mDex", &Caster::bDex}, {"mStr", &Caster::bStr},
      {"mLuk", &Caster::bLuk},  {"mAgi", &Caster::bAgi}, {"mVit", &Caster::bVit}};
  constexpr std::pair<std::string_view, Bonus> kTotals[] = {
      {"bBasicInt", Bonus::bBasicInt}, {"bBasicVit", Bonus::bBasicVit},
      {"bAtk", Bonus::bAtk},           {"bMatk", Bonus::bMatk},
      {"bAtkRate", Bonus::bAtkRate},   {"bMatkRate", Bonus::bMatkRate},
      {"bDef", Bonus::bDef},           {"bMdef", Bonus::bMdef},
      {"bCastrate", Bonus::bCastrate}, {"bAspdAddRate", Bonus::bAspdAddRate},
      {"bSubDmg", Bonus::bSubDmg}};
  for (const auto& [own, member] : kStrengths)
    if (name == own) return caster().*member;
  for (const auto& [own, which] : kTotals)
    if (name == own) return getbStatus(which);
  if (const int32 place = placeOfVal(name); place >= 0) return _held[size_t(place)];
  const auto number = parseInt(name);
  if (!number) logWarning("a bonus text names {}, which is nothing", name);
  return number.value_or(0);
}

void BonusText::read(std::string_view text, int32 times) {
  for (const auto& statement : splitAt(text, ";")) readStatement(statement, times);
}

void BonusText::readStatement(std::string_view statement, int32 times) {
  // While a label is awaited, statements without it are passed over. The one that has it ends the
  // skipping and is itself still read.
  if (!_skipLabel.empty() && !has(statement, _skipLabel)) return;
  _skipLabel.clear();
  if (has(statement, kSetPercent))
    setPercent(replaced(statement, kSetPercent, ""));
  else if (has(statement, kCheckServerEvent))
    checkServerEvent(statement);
  else if (has(statement, "set ") && has(statement, "="))
    set(statement, times);
}

void BonusText::setPercent(std::string_view operands) {
  const auto parts = splitAt(operands, ",");
  const auto percent = parts.size() < 3 ? std::nullopt : parseInt(parts[2]);
  const int32 place = placeOfVal(bare(parts[0]));
  if (!percent || place < 0) return logWarning("a bonus text has a strange share: {}", operands);
  // With mStr at 80, "VAL1,mStr,50" adds 80 * 50 / 100 = 40 to VAL1. Multiplying first matters, as
  // 50 / 100 alone would be 0.
  _held[size_t(place)] += getParamVal(bare(replaced(parts[1], "-", ""))) * *percent / 100;
}

void BonusText::checkServerEvent(std::string_view operands) {
  const auto parts = splitAt(operands, ",");
  if (parts.size() < 3) return;
  std::string digits;
  std::ranges::copy_if(parts[0], std::back_inserter(digits),
                       [](char c) { return c >= '0' && c <= '9'; });
  // "checkServerEvent 52,0,L_E" yields event 52. When it isn't held, "L_E" becomes the label that
  // readStatement waits for; without a readable number nothing is skipped.
  if (const auto event = parseInt(digits); event && !CheckIsServerEventIsHeld(*event))
    _skipLabel = replaced(parts[2], " ", "");
}

void BonusText::set(std::string_view operands, int32 times) {
  const int32 sign = has(operands, "-=") ? -1 : 1;
  // The sign is taken before both operators shrink to "=": "bAtk-=5" becomes "bAtk=5" with sign
  // -1. readStatement lets only statements with a "=" through, which the second part relies on.
  const auto parts = splitAt(replaced(replaced(bare(operands), "+=", "="), "-=", "="), "=");
  const int32 value = sign * getParamVal(parts[1]);
  if (const int32 place = placeOfVal(parts[0]); place >= 0) {
    // Held values leave `times` out. It is applied once, when a value reaches _values; otherwise a
    // bonus fed from a VAL would be multiplied twice.
    _held[size_t(place)] += value;
  } else if (const auto* name = std::ranges::find(kNames, parts[0]); name != std::end(kNames)) {
    _values[size_t(name - kNames)] += times * value;
  }
}

}  // namespace morva
