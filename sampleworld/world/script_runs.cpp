// The server repeats the scripts that its players run, by what they chose. What lasts comes from
// here.
#include "engine/base/random.h"
#include "foundation/code_reader.h"
#include "net/packets/buff.h"
#include "net/packets/message.h"
#include "net/packets/script.h"
#include "sampleworld/scripts/opcodes.h"
#include "sampleworld/scripts/texts.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/events.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

constexpr int32 kAnswer = 2000;  // VAL0

/// A group's code, as the client gets it.
struct Code {
  explicit Code(int32 group) : file(scriptsOf(group).at(fmt::format("sc_{}.bin", group))) {
    CodeReader reader(file);
    reader.read<uint8>();
    entries.resize(reader.read<uint16>());
    for (int32& entry : entries) entry = reader.read<int32>();
    begin = reader.position();
  }
  ByteView code() const { return ByteView(file).subspan(begin); }
  Bytes file;
  size_t begin = 0;
  std::vector<int32> entries;
};

/// Where a character's script stands.
struct ScriptRun {
  int32 group = 0, position = -1;  // -1: it is over
  std::map<int32, int32> values;   // of variables
};

/// Of events, for each character.
struct Stopwatch {
  double counted = 0, since = 0;  // seconds; when it was started last
  bool runs = false;

  double read(double now) const { return counted + (runs ? now - since : 0); }
  /// The answer to the command of that mode.
  int32 turn(int32 mode, double now) {
    enum { START = 1, STOP, CLEAR, TELL = 5 };
    if (mode == TELL) return int32(read(now) * 1000) << 1 | runs;
    if (mode == START && runs) return 0;
    counted = mode == CLEAR ? 0 : read(now);
    since = now;
    runs = mode == START;
    return 0;
  }
};

class Repetition {
 public:
  Repetition(Person& who, const EventStartPacket& wish)
      : _who(who), _run(who.part<ScriptRun>()), _choices(wish.selection) {
    _run.group = wish.areano / 100 * 100;
    _code = std::make_unique<Code>(_run.group);
    if (!(wish.flag & EventStartPacket::FIRST_REQUEST)) return;
    const auto& entries = _code->entries;
    _run = {_run.group, size_t(wish.no) < entries.size() ? entries[size_t(wish.no)] : -1, {}};
    _run.values[4001] = wish.areano;
  }

  /// What only the server decides, in the order in which it is asked for.
  std::vector<int32> go() {
    while (_run.position >= 0) {
      CodeReader reader(_code->code());
      reader.jump(_run.position);
      const int32 number = reader.readOpcode();
      const auto* opcode = findOpcode(number);
      if (!opcode || !act(*opcode, number, reader)) break;
    }
    return std::move(_answers);
  }

 private:
  int32 value(int32 id) const {
    const auto found = _run.values.find(id);
    return found == _run.values.end() ? 0 : found->second;
  }

  /// All operands in their order: texts are left out, places and numbers kept.
  std::vector<int32> readOperands(std::string_view operands, int32 variant, CodeReader& reader) {
    std::vector<int32> numbers;
    int32 mask = 0, bit = 0;
    for (size_t i = 0; i < operands.size(); ++i) switch (operands[i]) {
        case 'm':
          mask = reader.read<uint8>();
          break;
        case 'b':
          numbers.push_back(reader.read<uint8>());
          break;
        case 's':
          numbers.push_back(reader.read<int16>());
          break;
        case 'a':
          numbers.push_back(reader.read<int32>());
          break;
        case 't':
          reader.read<std::string>();
          break;
        case 'T':
          reader.read<LongText>();
          break;
        case 'M':
          if (reader.read<std::string>().empty()) reader.read<int32>();
          break;
        case 'N':
          if (reader.read<LongText>().text.empty()) reader.read<int32>();
          break;
        case 'i': {
          const int32 given = reader.read<int32>();
          numbers.push_back(mask >> bit++ & 1 ? value(given) : given);
          break;
        }
        case 'B':
          numbers.push_back(reader.read<uint8>());
          ++bit;
          break;
        case '(': {
          const size_t end = operands.find(')', i);
          for (int32 count = reader.read<uint8>(); count > 0; --count)
            std::ranges::copy(readOperands(operands.substr(i + 1, end - i - 1), variant, reader),
                              std::back_inserter(numbers));
          i = end;
          break;
        }
        case 'w':
        case 'c':
        case 'k':
          throw std::runtime_error("the world's scripts do without this");
        default: {
          const int32 given = reader.read<int32>();
          numbers.push_back(variant >> (operands[i] - '0') & 1 ? value(given) : given);
        }
      }
    return numbers;
  }

  /// False where the script has to wait for its player.
  bool act(const Opcode& opcode, int32 number, CodeReader& reader) {
    const auto name = opcode.name;
    if (name == "set") return set(reader);
    if (name == "check") return check(number - opcode.number, reader);
    const auto numbers = readOperands(opcode.operands, number - opcode.number, reader);
    if (name == "menu" || name == "menuex" || name == "select" || name == "selectct" ||
        name == "show_dailyraid_info" || name == "server_wait") {
      if (_nextChoice == _choices.size()) return false;
      const auto choice = size_t(uint8(_choices[_nextChoice++]));
      _run.values[kAnswer] = int32(choice);
      if (name == "menu" && choice < numbers.size() && numbers[choice])
        return goTo(numbers[choice]);
    } else if (name == "goto") {
      return goTo(numbers[0]);
    } else if (name == "end" || name == "client_end" || name == "warp" || name == "warpex" ||
               name == "isyoku_warp") {
      _run.position = -1;
      return false;
    } else if (name == "random") {
      const int32 drawn = randomBetween(0, 32768);
      _answers.push_back(drawn);
      _run.values[numbers[0]] = numbers[1] ? drawn % numbers[1] : drawn;
    } else if (name == "gettime" || name == "checkdate") {
      _answers.push_back(int32(_who.world().time()));
    } else if (name == "script_timer") {
      constexpr int32 kShow = 0, kHide = 4;
      if (numbers[0] != kShow && numbers[0] != kHide)
        _answers.push_back(_who.part<Stopwatch>().turn(numbers[0], _who.world().time()));
    } else if (name == "check_server_event") {
      _answers.push_back(isHeld(numbers[0]));
      if (const int32 target = numbers[_answers.back() ? 1 : 2]) return goTo(target);
    } else if (name == "fortune") {
      _who.send(FortunePacketRes{.type = FortunePacketRes::SET, .drop = 3, .exp = 2, .color = 1});
    } else if (name == "additem") {
      _run.values[kAnswer] = !give(numbers[0], numbers[1]);
    }
    return goTo(reader.place());
  }

  bool goTo(int32 place) {
    _run.position = place;
    return true;
  }

  bool set(CodeReader& reader) {
    const int32 flags = reader.read<uint8>(), target = reader.read<int32>();
    int32 operand = 0;
    if (flags & 0x80)
      reader.read<std::string>();
    else
      operand = reader.read<int32>();
    if (flags & 0x40) reader.read<int32>();
    if (flags & 0x10) operand = value(operand);
    int32& result = _run.values[target];
    const int32 how = flags & 0x0F;
    result = how == 0    ? result + operand
             : how == 1  ? result - operand
             : how == 11 ? operand
                         : result;
    return goTo(reader.place());
  }

  bool check(bool hasVariable, CodeReader& reader) {
    const int32 how = reader.read<uint8>();
    const int32 a = value(reader.read<int32>()), given = reader.read<int32>();
    const int32 b = hasVariable ? value(given) : given;
    const int32 whenTrue = reader.read<int32>(), otherwise = reader.read<int32>();
    const bool results[] = {a <= b, a >= b, a == b, a != b,      a != b,
                            a > b,  a < b,  a == b, (a & b) >= 1};
    const int32 target = size_t(how) < std::size(results) && results[how] ? whenTrue : otherwise;
    return goTo(target ? target : reader.place());
  }

  bool give(int32 id, int32 count) {
    if (!sample::give(_who, {.id = id, .slotnum = int16(count), .flag = ItemPacket::STACKABLE}))
      return false;
    _who.send(PI_MesItemAdd, MesItemAddPacketRes{{{id, int8(count)}}});
    return true;
  }

  Person& _who;
  ScriptRun& _run;
  std::unique_ptr<Code> _code;
  std::vector<int8> _choices;
  size_t _nextChoice = 0;
  std::vector<int32> _answers;
};

void repeat(Person& who, const EventStartPacket& wish) {
  Repetition run(who, wish);
  who.send(PI_EventStart, EventStartPacketRes{0, run.go()});
}
const auto repeating = answers<repeat>();

void hearValue(Person& who, const ScriptUpdateServerValPacket&) {
  tellResult(who, PI_ScriptUpdateServerVal);
}
const auto hearing = answers<hearValue>();

}  // namespace
}  // namespace morva::sample
