// One run through a script's code: command after command, until one has to wait.
//
// A command is a row beside its function. The row says which operands the code has, for they are
// the function's parameters: a byte is uint8, two are int16, four int32, texts are std::string or
// LongText. Of those only int32 may name a variable; a byte that may, too, is a ByteNumber.
//
//   void startQuest(Run& run, int32 type, int32 quest) { ... }
//   const auto quests = command<startQuest>(132, masked, marks);
//
// A function may leave `Run&` out when it needs nothing but its operands. What it returns goes to
// VAL0, or to STR0 when it is a text. One that reads for itself takes only `Run&`. Whatever it is,
// it reads all of its operands before it acts, so that a command which fails is passed over whole.
#pragma once
#include <array>
#include <initializer_list>
#include <optional>
#include <tuple>

#include "foundation/code_reader.h"
#include "script/engine/phases.h"
#include "script/engine/script.h"

namespace morva {

namespace detail {
struct Step;
}

/// As a byte, from 0 to 255.
struct ByteNumber {
  int32 value = 0;
  operator int32() const { return value; }  // NOLINT: stands in for a number
};

struct Run {
  Script& script;
  CodeReader code;
  int32 patience;    // so many commands may still run: none once one waits,
  int32 spared = 0;  // and these are left for the next run
  int32 start = 0;   // of the command that acts
  int32 opcode = 0;
  PHASE_SC wait = PHASE_SC_EXE;
  bool refreshesDrawing = false;  // it has placed something

  Variables& variables() { return script.variables; }
  int32 value(int32 id) const { return script.variables.getParam(id); }
  /// -n stands for variable n.
  int32 resolved(int32 number) const { return number < 0 ? value(-number) : number; }
  /// Goes on there.
  void jump(int32 target) { code.jump(target); }
  /// 0 stands for the next command.
  void branch(bool condition, int32 whenTrue, int32 otherwise) {
    int32 target = otherwise;
    if (condition) [[likely]]  // has it guessed: else the next command waits for what is compared
      target = whenTrue;
    if (target) jump(target);
  }
  /// The command that acts is the last one for now.
  void waitFor(PHASE_SC phase) {
    wait = phase;
    spared += std::exchange(patience, 0);
  }
  /// The script is over.
  void end();
  /// It is, though it can't have come to its end.
  void breakOff();
  /// What only the server decides. None when it has to be asked first: then the command ends, and
  /// acts again once the answer is there. `name` is told to game masters where nobody can be asked.
  std::optional<int32> serverValue(const char* name);

  /// The next command, or one that does nothing when the run has to stop.
  detail::Step next();
};

// ---- Which operands may name a variable, whose value then counts
/// A byte before them has a bit for each, beginning with the first one.
struct Masked {};
constexpr Masked masked;
/// The command's number says it: less `base`, it has a bit for each. `order` tells which bit
/// belongs to which operand; -1 is none.
struct Numbered {
  int32 base;
  std::array<int8, 4> order{0, 1, -1, -1};
};
/// -n stands for variable n, from -`from` on.
struct Negative {
  int32 from = 1;
};
/// Whatever is greater than `limit` is a variable's number.
struct Above {
  int32 limit = 1999;
};
/// It has a lasting effect, which is the server's to have.
struct MarkedRun {};
constexpr MarkedRun marks;

namespace detail {

/// What numbers without a command do.
void endRun(Run& run, const struct Command&, size_t place);

/// Found by its number before each step, which a size that is a power of two makes shorter.
struct alignas(32) Command {
  /// Begins where its operands do, and goes on to the next command by itself: most of them are
  /// done sooner than a loop gets around, or than that place is written down and read again.
  void (*act)(Run& run, const Command& command, size_t place) = endRun;
  enum Rule : uint8 { Values, ByMask, ByNumber, BySign, BySize } rule = Values;
  Numbered numbered{};
  int32 limit = 1;

  constexpr void set(Masked) { rule = ByMask; }
  constexpr void set(Numbered how) { rule = ByNumber, numbered = how; }
  constexpr void set(Negative how) { rule = BySign, limit = how.from; }
  constexpr void set(Above how) { rule = BySize, limit = how.limit; }
  constexpr void set(MarkedRun) {}  // act() knows

  /// Replaces those operands that name variables. Bytes and texts never do.
  void resolve(const Run& run, int32 mask, std::initializer_list<int32*> values) const;
};

/// By their numbers. Those beyond end the script, as do those without a row.
inline constinit std::array<Command, 421> commands;
inline constexpr Command kStop{[](Run&, const Command&, size_t) {}};

struct Step {
  const Command& command;
  size_t place = 0;  // of its operands
};

/// What stands behind `Run&` in a function's parameters.
template <class... Operands>
struct Signature {
  template <auto function, class... Options>
  static void act(Run& run, const Command& command, size_t place) {
    run.code.jump(place);
    carryOut<function, Options...>(run, command);
    const Step next = run.next();
    [[clang::musttail]] return next.command.act(run, next.command, next.place);
  }
  template <auto function, class... Options>
  [[gnu::always_inline]] static void carryOut(Run& run, const Command& command) {
    constexpr bool isMarked = (std::is_same_v<Options, MarkedRun> || ...);
    int32 mask = 0;
    if constexpr (sizeof...(Operands) > 0 && (std::is_same_v<Options, Masked> || ...))
      mask = run.code.read<uint8>();
    auto operands = readAll(run.code);
    if constexpr (sizeof...(Options) > isMarked && (isNumber<Operands> || ...))
      std::apply([&](auto&... operand) { command.resolve(run, mask, {number(operand)...}); },
                 operands);
    if constexpr (isMarked) run.script.history.findServerCommand();
    std::apply(
        [&](auto&... operand) {
          auto call = [&] {
            if constexpr (std::is_invocable_v<decltype(function), Run&, Operands...>)
              return function(run, std::move(operand)...);
            else
              return function(std::move(operand)...);
          };
          if constexpr (std::is_void_v<decltype(call())>)
            call();
          else
            answer(run.variables(), call());
        },
        operands);
  }
  static std::tuple<Operands...> readAll(CodeReader& code) {
    if constexpr (sizeof...(Operands) > 1 && (std::is_arithmetic_v<Operands> && ...))
      return code.read<Operands...>();
    else
      return {read<Operands>(code)...};  // braces keep the order
  }
  template <class Operand>
  static Operand read(CodeReader& code) {
    if constexpr (std::is_same_v<Operand, ByteNumber>)
      return {code.byte()};
    else
      return code.read<Operand>();
  }
  /// It may name a variable.
  template <class Operand>
  static constexpr bool isNumber =
      std::is_same_v<Operand, int32> || std::is_same_v<Operand, ByteNumber>;
  static int32* number(int32& operand) { return &operand; }
  static int32* number(ByteNumber& operand) { return &operand.value; }
  template <class Other>
  static int32* number(Other&) {
    return nullptr;
  }
  static void answer(Variables& variables, std::string text) {
    variables.setResult(std::move(text));
  }
  static void answer(Variables& variables, int32 value) { variables.setResult(value); }
  static void answer(Variables& variables, std::optional<int32> value) {
    if (value) variables.setResult(*value);
  }
};

template <class Result, class... Operands>
Signature<std::remove_cvref_t<Operands>...> signature(Result (*)(Run&, Operands...));
template <class Result, class... Operands>
Signature<std::remove_cvref_t<Operands>...> signature(Result (*)(Operands...));

bool add(int32 opcode, const Command& command);  // throws if the number has one already

}  // namespace detail

inline detail::Step Run::next() {
  if (--patience < 0) [[unlikely]]
    return {detail::kStop};
  auto reader = code;
  start = reader.place();
  opcode = reader.readOpcode();
  const auto number = size_t(opcode);
  if (number >= detail::commands.size()) [[unlikely]]
    return {detail::commands[0]};
  return {detail::commands[number], reader.position()};
}

/// Makes a function the command with this number.
template <auto function, class... Options>
[[nodiscard]] bool command(int32 opcode, Options... options) {
  detail::Command row{decltype(detail::signature(function))::template act<function, Options...>};
  (row.set(options), ...);
  return detail::add(opcode, row);
}
/// Several numbers in a row.
template <auto function, class... Options>
[[nodiscard]] bool commands(int32 first, int32 last, Options... options) {
  for (int32 opcode = first; opcode <= last; ++opcode) (void)command<function>(opcode, options...);
  return true;
}

/// Commands that only the server carries out: the client reads past them, and has it repeat the
/// script where they are marked.
template <class... Operands>
void pass(Operands...) {}

}  // namespace morva
