// Where a script goes on: jumps, cases, calls, and its end.
#include "presentation/script/script_log.h"
#include "script/engine/interpreter.h"

namespace morva {
namespace {

void goTo(Run& run, int32 target) { run.jump(target); }
const auto goTos = command<goTo>(14);

/// With which the first operators hold: a bit each for less, equal and greater.
constexpr std::array<uint8, 8> kOrders{0b011, 0b110, 0b010, 0b101, 0b101, 0b100, 0b001, 0b010};
// The number just behind the table: it holds when the two values have at least one bit in common.
constexpr int32 kShareBits = 8;

bool holds(int32 how, int32 a, int32 b) {
  if (size_t(how) >= kOrders.size()) [[unlikely]]
    return how == kShareBits && (a & b) >= 1;
  // The shift is 0 for less, 1 for equal and 2 for greater. With operator 0, 0b011, 3 against 5
  // reads bit 0 and holds, while 5 against 3 reads bit 2 and doesn't.
  return kOrders[size_t(how)] >> ((a >= b) + (a > b)) & 1;
}

/// `a` is a variable's number; with the second command `b` was one, too.
[[gnu::noinline]] void checkAny(Run& run, uint8 how, int32 a, int32 b, int32 whenTrue,
                                int32 otherwise) {
  run.branch(holds(how, run.value(a), b), whenTrue, otherwise);
}

/// Nearly always it is a register, which pays for nothing else.
void check(Run& run, uint8 how, int32 a, int32 b, int32 whenTrue, int32 otherwise) {
  auto& variables = run.variables();
  if (!variables.isOwn(a)) [[unlikely]]
    return checkAny(run, how, a, b, whenTrue, otherwise);
  run.branch(holds(how, variables.own(a), b), whenTrue, otherwise);
}
const auto checks = command<check>(41);
const auto variableChecks = command<checkAny>(42, Numbered{41, {-1, 0, -1, -1}});

void choose(Run& run) {
  const int32 id = run.code.read<int32>();
  const int32 cases = run.code.read<uint8>();
  const int32 otherwise = run.code.read<int32>(), behind = run.code.read<int32>();
  std::optional<int32> target;
  // The cases are gone through twice. The first pass only moves the script's code behind them, 8
  // bytes for each pair of value and place; the second reads the pairs from a copy, and the first
  // match wins.
  const auto first = run.code;
  for (int32 i = 0; i < cases; ++i) run.code.read<int64>();
  const int32 value = run.value(id);
  auto pairs = first;
  for (int32 i = 0; i < cases && !target; ++i) {
    const int32 wanted = pairs.read<int32>(), place = pairs.read<int32>();
    if (wanted == value) target = place;
  }
  // Kept for leaveCases, which jumps there from within a case. Without a match and with a negative
  // `otherwise` the script goes there directly.
  run.script.flow.afterCases = behind;
  run.jump(target ? *target : otherwise >= 0 ? otherwise : behind);
}
const auto switches = command<choose>(49);

void leaveCases(Run& run) { run.jump(run.script.flow.afterCases); }
const auto breaks = command<leaveCases>(116);

constexpr size_t kMost = 8;  // arguments

/// One call at a time.
void call(Run& run) {
  const int32 target = run.code.read<int32>();
  const size_t count = run.code.read<uint8>();
  const int32 variables = run.code.read<uint8>(), texts = run.code.read<uint8>();
  // The call is prepared in a copy and moved in at the end, so one that throws leaves the script's
  // flow as it was.
  auto flow = run.script.flow;
  auto& arguments = flow.arguments;
  arguments.resize(kMost);
  for (size_t i = 0; i < count; ++i) {
    // Arguments beyond the eighth are still read, as numbers into the last slot; the throw comes
    // after the loop.
    auto& [number, text] = arguments[std::min(i, kMost - 1)];
    if (i < kMost && texts >> i & 1)
      text = run.code.read<std::string>();
    else
      number = run.code.read<int32>();
  }
  if (count > kMost) throw std::out_of_range("a call has too many arguments");
  // A text is never looked up, even if its variable bit is set: with variables 0b11 and texts 0b10
  // only the first argument is. The count has to be checked before this, since it is the index
  // here.
  for (size_t i = 0; i < count; ++i)
    if (variables >> i & ~texts >> i & 1) arguments[i].number = run.value(arguments[i].number);
  flow.isText = uint8(texts);
  // All operands have been read by now, so this is the place right behind the call, where the
  // three ways of giving back jump to.
  flow.afterCall = run.code.place();
  run.script.flow = std::move(flow);
  run.jump(target);
}
const auto calls = command<call>(68);

void giveBack(Run& run, int32 value) {
  run.variables().setResult(value);
  run.jump(run.script.flow.afterCall);
}
const auto returns = command<giveBack>(69);

/// Who gives VAL0 back gives its number.
void giveBackVariable(Run& run, int32 id) {
  // The order matters: the number is put into the result before the variable is read, so a
  // variable that is the result itself yields that number.
  run.variables().setResult(id);
  giveBack(run, run.value(id));
}
const auto returnsVariable = command<giveBackVariable>(70);

void giveBackText(Run& run, std::string text) {
  run.variables().setResult(std::move(text));
  run.jump(run.script.flow.afterCall);
}
const auto returnsText = command<giveBackText>(71);

void getArgument(Run& run, int32 number) {
  const auto& flow = run.script.flow;
  // A negative number becomes a huge index and is refused by the same test.
  const auto index = size_t(number);
  if (index >= kMost) throw std::out_of_range("a call has no such argument");
  // Before the first call the list is still empty, and a default argument stands in.
  const auto argument =
      index < flow.arguments.size() ? flow.arguments[index] : Script::Flow::Argument();
  if (flow.isText >> index & 1)
    run.variables().setResult(argument.text);
  else
    run.variables().setResult(argument.number);
}
const auto arguments = commands<getArgument>(100, 101, Numbered{100});

/// Once this one is over, if the player is still here.
void followWith(Run& run, int32, int32 type, int32 number) {
  // The follower is only noted here, with the field of the present script; this one runs on to its
  // end.
  run.script.next = {type, run.script.fieldID, number};
  run.script.isFollowed = true;
}
const auto followers = command<followWith>(217, masked);

void end(Run& run) { run.end(); }
const auto ends = command<end>(58);

/// What the player has done here stays here.
void endUnsent(Run& run) {
  // The history has to be empty before the script ends, not after.
  run.script.history.clearHistory();
  run.end();
}
const auto endsUnsent = command<endUnsent>(312);

}  // namespace
}  // namespace morva
