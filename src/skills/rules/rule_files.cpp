/*
 * Reads rules for skills from an archive and answers from them how long a skill's delay is, what
 * MP it costs, and which lists it stands on. Initialize() empties the delays and costs and fills
 * them again through readSkillData(), then reads the lists, two of them only if their feature is
 * on. A rule is stored as its terms and worked out at each question from the caster's values of
 * that moment. setDebugSkillDataAsync() runs the same reader on a downloaded archive, without
 * emptying anything first.
 */
#include "skills/rules/rule_files.h"

#include <algorithm>

#include "bridge/download.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/scramble.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "skills/rules/casting.h"
#include "skills/rules/rule.h"
#include "skills/stage.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

constexpr const char* kArchive = "skill.zip";

// These numbers stand in the file, as do those of the operators and parameters below, so they
// can't be renumbered here alone.
enum DataType : int32 {
  DATA_TYPE_DELAY = 0,
  DATA_TYPE_CAST = 1,
  DATA_TYPE_MP = 2,
  DATA_TYPE_DEBUG = 3
};
enum Operator : int32 { OPERATOR_PLUS = 0, OPERATOR_MINUS = 1, OPERATOR_MUL = 2, OPERATOR_DIV = 3 };
/// What a rule reads of the player: a bonus by its number, or one of these.
enum Parameter : int32 {
  PARAM_M_STR = 10000,
  PARAM_M_AGI,
  PARAM_M_VIT,
  PARAM_M_INT,
  PARAM_M_DEX,
  PARAM_M_LUK,
  PARAM_M_MAXHP,
  PARAM_M_NOWHP,
  PARAM_M_MAXMP,
  PARAM_M_NOWMP,
  PARAM_SKILL_LV,
};

int32 getParamater(const Caster& who, int32 parameter) {
  switch (parameter) {
    case PARAM_M_STR:
      return who.bStr;
    case PARAM_M_AGI:
      return who.bAgi;
    case PARAM_M_VIT:
      return who.bVit;
    case PARAM_M_INT:
      return who.bInt;
    case PARAM_M_DEX:
      return who.bDex;
    case PARAM_M_LUK:
      return who.bLuk;
    case PARAM_M_MAXHP:
      return who.m_MaxHp;
    case PARAM_M_NOWHP:
      return who.m_Hp;
    case PARAM_M_MAXMP:
      return who.m_MaxMp;
    case PARAM_M_NOWMP:
      return who.m_Mp;
    default:
      // Any number that isn't named above is taken for that of a bonus.
      return getbStatus(parameter);
  }
}

int32 calculate(int32 left, int32 operation, int32 right) {
  switch (operation) {
    case OPERATOR_PLUS:
      return left + right;
    case OPERATOR_MINUS:
      return left - right;
    case OPERATOR_MUL:
      return left * right;
    case OPERATOR_DIV:
      return divide(left, right);
    default:
      // An unknown operator makes its term add nothing to the cost.
      return 0;
  }
}

/// Their lines end in a line feed alone; what stands before it belongs to them.
std::vector<std::string> scrambledLines(const std::string& entry) {
  const auto content = NativeUnzip::getZipedFile(kArchive, entry);
  if (!content || content->empty()) return {};
  return splitAt(asText(scrambled(*content)), "\n");
}

std::vector<int32> numbersOf(const std::vector<std::string>& lines, std::string_view commentMark) {
  std::vector<int32> numbers;
  for (std::string_view line : lines) {
    // An empty mark must skip this: it would be found at place 0 and cut the whole line away. A
    // line without the mark stays whole, as find() then gives npos.
    if (!commentMark.empty()) line = line.substr(0, line.find(commentMark));
    // Lines that don't hold a number, such as empty ones or pure comments, are passed over.
    if (auto number = parseInt(line)) numbers.push_back(*number);
  }
  return numbers;
}

Task<> fetchArchiveList() { co_await NativeConnection::DownLoadFileAsync("app.zip"); }

Global<SkillRuleFiles> theFiles;

}  // namespace

SkillRuleFiles& skillRuleFiles() { return *theFiles; }

bool SkillRuleFiles::Initialize() {
  _delays.clear();
  _costs.clear();
  const auto rules = NativeUnzip::getZipedFile(kArchive, "setting.dat");
  if (!rules || rules->empty()) {
    logError("ERR: Skill File Size Error");
    // Not waited for. Delays and costs are empty by now, and the caller learns of it by the
    // result.
    fetchArchiveList();
    return false;
  }
  readSkillData(*rules);
  // What is missing leaves what an earlier start has read.
  if (const auto lines = scrambledLines("suspension.bin"); !lines.empty())
    _suspensible = numbersOf(lines, "");
  if (featureConfig().isUseFixedPhraseUseSkill == 1)
    if (const auto lines = scrambledLines("macro.bin"); !lines.empty())
      _notForPhrases = numbersOf(lines, "//");
  if (featureConfig().isUseSummonerAI == 1)
    if (const auto lines = scrambledLines("summonInfo.bin"); !lines.empty()) {
      // The lines below are appended, so without this a second start would list each familiar
      // twice.
      _familiars.clear();
      for (const auto& line : lines) {
        // Only the first comma divides: "120,a,b" puts "a,b" under skill 120. A line without one
        // is skipped.
        const auto comma = line.find(',');
        if (comma == line.npos) continue;
        if (auto skill = parseInt(std::string_view(line).substr(0, comma)))
          _familiars[*skill].push_back(line.substr(comma + 1));
      }
    }
  return true;
}

// The data is a count and then the records, in big-endian numbers of 32 bits: type, skill, alpha,
// for a delay also beta and gamma, then the number of terms and three numbers for each. A later
// rule for the same skill replaces the earlier one.
bool SkillRuleFiles::readSkillData(ByteView data) try {
  ByteReader reader(data);
  auto next = [&] { return reader.big<int32>(); };
  const int32 count = next();
  for (int32 i = 0; i < count; ++i) {
    const int32 type = next();
    if (type == DATA_TYPE_DEBUG) return true;  // the rest is for developers
    if (type != DATA_TYPE_DELAY && type != DATA_TYPE_MP) continue;
    const int32 skill = next();
    Rule rule{.alpha = next()};
    if (type == DATA_TYPE_DELAY) {
      rule.beta = next();
      rule.gamma = next();
    }
    const int32 terms = next();
    if (terms > 0) rule.terms.resize(reader.count(uint64(terms), sizeof(int32) * 3));
    // The commas keep the three reads in order, which arguments of one call would not.
    for (auto& [a, b, c] : rule.terms) a = next(), b = next(), c = next();
    (type == DATA_TYPE_DELAY ? _delays : _costs)[skill] = std::move(rule);
  }
  return true;
} catch (const DataError&) {
  // Rules stored before the data broke off stay in use.
  logException(std::current_exception(), "rules of skills");
  return false;
}

std::optional<int32> SkillRuleFiles::getDelayTime(int32 skillID) const {
  auto found = _delays.find(skillID);
  if (found == _delays.end()) return std::nullopt;
  const auto& rule = found->second;
  const auto who = caster();
  int32 add = 0;
  // The value is capped before it is divided. With a cap of 100 and a divisor of 10, a dexterity
  // of 250 adds 10, not 25.
  for (const auto& [cap, parameter, by] : rule.terms)
    add += divide(std::min(cap, getParamater(who, parameter)), by);
  return SkillManager::CalcSkillDelay2(rule.alpha, add, rule.beta, rule.gamma);
}

std::optional<int32> SkillRuleFiles::getMPCost(int32 skillID, int32 skillLv) const {
  auto found = _costs.find(skillID);
  if (found == _costs.end()) return std::nullopt;
  const auto who = caster();
  // From 0 up an operand is the number itself; below, it is a parameter with its sign turned:
  // -10009 stands for the present MP and -10010 for the level. The level is answered here, because
  // getParamater() isn't given it.
  auto value = [&](int32 operand) {
    if (operand >= 0) return operand;
    return operand == -PARAM_SKILL_LV ? skillLv : getParamater(who, -operand);
  };
  int32 cost = found->second.alpha;
  // An alpha of 50 and one term, level times 12, make 50 + 60 = 110 at level 5. Every term is
  // added, whichever operator it has inside.
  for (const auto& [left, operation, right] : found->second.terms)
    cost += calculate(value(left), operation, value(right));
  return cost;
}

bool SkillRuleFiles::isSuspensionPassiveSkill(int32 skillID) const {
  return std::ranges::count(_suspensible, skillID) > 0;
}
bool SkillRuleFiles::isUseFixedPhraseMacro(int32 skillID) const {
  // This list names the exceptions, so while it is empty each skill may be used.
  return std::ranges::count(_notForPhrases, skillID) == 0;
}
// Points into the map itself: don't keep it past an Initialize(), which may clear the familiars.
// Null if the skill has none.
const std::vector<std::string>* SkillRuleFiles::getFamiliarInfo(int32 skillID) const {
  auto found = _familiars.find(skillID);
  return found == _familiars.end() ? nullptr : &found->second;
}

// The strings are taken by value, since the coroutine still needs them after its wait, when the
// caller's own may be gone.
Task<> setDebugSkillDataAsync(std::string zip, std::string entry, CancelToken token) {
  const auto archive = "test_data_upload/" + zip;
  const bool came = co_await NativeConnection::DownLoadFileAsync(archive, {}, token);
  const auto rules = came ? NativeUnzip::getZipedFile(archive, entry) : nullptr;
  // Rules read here replace those of the same skills and leave the others, until the next
  // Initialize().
  if (rules && !rules->empty() && skillRuleFiles().readSkillData(*rules))
    stage().line(MSG_INFO, getRString("skill_data_read"));
  else
    stage().line(MSG_ERROR, getRString("skill_data_not_read"));
}

}  // namespace morva
