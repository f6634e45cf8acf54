// What scripts reckon, and the numbers that only the server makes up.
#include <cmath>

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "foundation/calendar.h"
#include "foundation/lookup.h"
#include "script/engine/interpreter.h"

namespace morva {
namespace {

enum Operator {
  ADD = 0,
  SUBTRACT,
  MULTIPLY,
  DIVIDE,
  AND,
  OR,
  REMAINDER,
  SHIFT_RIGHT,
  SHIFT_LEFT,
  XOR,
  NOT,
  SET
};

int32 reckon(int32 how, int32 a, int32 b) {
  switch (how) {
    case ADD:
      return a + b;
    case SUBTRACT:
      return a - b;
    case MULTIPLY:
      return a * b;
    case DIVIDE:
      return divide(a, b ? b : 1);
    case AND:
      return a & b;
    case OR:
      return a | b;
    case REMAINDER:
      return remainder(a, b ? b : 1);
    case SHIFT_RIGHT:
      return a >> (b & 31);
    case SHIFT_LEFT:
      return a << (b & 31);
    case XOR:
      return a ^ b;
    case NOT:
      return ~b;
    case SET:
      return b;
    default:
      return a;
  }
}

/// What grows is limited above, what shrinks below.
int32 limited(int32 how, int32 result, int32 limit) {
  switch (how) {
    case ADD:
    case MULTIPLY:
    case SHIFT_LEFT:
      return std::min(result, limit);
    case SUBTRACT:
    case DIVIDE:
    case REMAINDER:
    case SHIFT_RIGHT:
      return std::max(result, limit);
    default:
      return result;
  }
}

enum SetFlag {
  OPERATOR = 0x0F,
  IS_VARIABLE = 0x10,
  HAS_VARIABLE_LIMIT = 0x20,
  HAS_LIMIT = 0x40,
  IS_TEXT = 0x80
};

void setText(Run& run, int32 flags, int32 target) {
  auto& variables = run.variables();
  const int32 how = flags & OPERATOR;
  std::string text;
  int32 operand = 0;
  if (flags & IS_TEXT)
    text = run.code.read<std::string>();
  else
    operand = run.code.read<int32>();
  if (flags & HAS_LIMIT) run.code.read<int32>();
  if (!(flags & IS_TEXT))
    text = flags & IS_VARIABLE ? variables.textOf(operand) : std::to_string(operand);
  if (how == ADD) text = variables.getStr(target) + text;
  if (how == ADD || how == SET) variables.setStr(target, std::move(text));
}

[[gnu::noinline]] void setAny(Run& run, int32 flags, int32 target) {
  auto& variables = run.variables();
  if (Variables::isStr(target)) return setText(run, flags, target);
  const int32 how = flags & OPERATOR;
  int32 operand = 0;  // as which a text counts
  if (flags & IS_TEXT)
    run.code.read<std::string>();
  else
    operand = run.code.read<int32>();
  int32 limit = flags & HAS_LIMIT ? run.code.read<int32>() : 0;
  if ((flags & (IS_TEXT | IS_VARIABLE)) == IS_VARIABLE && !Variables::isStr(operand))
    operand = variables.getParam(operand);
  int32 result = reckon(how, variables.getParam(target), operand);
  if (flags & HAS_LIMIT) {
    if (flags & HAS_VARIABLE_LIMIT) limit = variables.getParam(limit);
    result = limited(how, result, limit);
  }
  variables.setParam(target, result);
}

/// Nearly always it is a register and a number, which pay for nothing else.
void set(Run& run, uint8 flags, int32 target) {
  auto& variables = run.variables();
  if (flags > SET || !variables.isOwn(target)) [[unlikely]]
    return setAny(run, flags, target);
  auto& value = variables.own(target);
  value = reckon(flags, value, run.code.read<int32>());
}
const auto sets = commands<set>(25, 28);

/// -n stands for variable n.
void setPercent(Run& run, int32 target, int32 a, int32 b) {
  if (a < 0) a = run.value(-a);
  if (b < 0) b = run.value(-b);
  run.variables().setParam(target, toWhole<int32>(float(b) / 100 * float(a)));
}
const auto percents = command<setPercent>(153);

/// The server reckons with it, too.
void chooseValue(Run& run, int32 a, int32 b, int32 ifDifferent, int32 ifEqual, std::string) {
  run.variables().setParam(Variables::RETVAL, a == b ? ifEqual : ifDifferent);
}
const auto choices = command<chooseValue>(215, masked);

/// The client's own, too: below the most. A negative target gets the distance between two.
void makeUpBelow(Run& run, int32 target, int32 most) {
  const auto draw = [&] { return randomBetween(0, std::max(most, 1)); };
  const int32 first = draw();
  run.variables().setParam(std::abs(target), target < 0 ? std::abs(first - draw()) : first);
}
const auto ownRandoms = commands<makeUpBelow>(310, 311, Numbered{310, {-1, 0, -1, -1}});

// What scripts keep for each other. A bit says that a number names a variable
void keep(Run& run, int32 flags, int32 key, int32 value) {
  if (flags & 1) key = run.value(key);
  run.variables().uVAL[key] = flags & 2 ? run.value(value) : value;
}
const auto keeps = command<keep>(350);

void recall(Run& run, int32 flags, int32 key, int32 target) {
  if (flags & 1) key = run.value(key);
  run.variables().setParam(target, get(run.variables().uVAL, key));
}
const auto recalls = command<recall>(351);

/// The client's own: nothing that lasts may depend on it. What a mask leaves over isn't even, nor
/// does it reach the end, unless the distance is a power of two.
int32 makeUp(int32 low, int32 high) {
  constexpr int32 kMost = std::numeric_limits<int32>::max();
  const int32 distance = high - low;
  const int32 mask = distance ? remainder(kMost, distance) : kMost;
  return low + (randomBetween(0, kMost) & mask);
}
const auto rands = command<makeUp>(81);

/// A negative target gets the distance between two.
void random(Run& run, int32 target, int32 most) {
  auto& history = run.script.history;
  const auto value = run.serverValue("random");
  if (!value) return;
  const auto within = [&](int32 number) { return most ? remainder(number, most) : number; };
  int32 result = within(*value);
  if (target < 0) {
    if (!history.isServerValueExist()) return run.breakOff();
    result = std::abs(result - within(history.getServerValue()));
    target = -target;
  }
  run.variables().setParam(target, result);
}
const auto randoms = commands<random>(46, 47, Numbered{46, {-1, 0, -1, -1}});

std::optional<int32> getTime(Run& run, int32) { return run.serverValue("gettime"); }
const auto times = commands<getTime>(107, 108, Numbered{107});

/// Hour and minute each for itself, as the server does.
int32 checkTime(int32 hour, int32 minute) {
  const auto now = Calendar::getInstance();
  return hour >= now.get(Calendar::HOUR_OF_DAY) && minute >= now.get(Calendar::MINUTE);
}
const auto timeChecks = command<checkTime>(146, masked);

std::optional<int32> checkDate(Run& run, uint8, int32) { return run.serverValue("checkDate"); }
const auto dates = command<checkDate>(145);

}  // namespace
}  // namespace morva
