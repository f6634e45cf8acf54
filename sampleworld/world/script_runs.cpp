// The server repeats the scripts that its players run, by what they chose. What lasts comes from
// here.
#include "sampleworld/world/script_runs.h"

#include "engine/base/random.h"
#include "foundation/code_reader.h"
#include "net/packets/message.h"
#include "net/packets/script.h"
#include "sampleworld/scripts/opcodes.h"
#include "sampleworld/scripts/texts.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/events.h"
#include "sampleworld/world/fortune.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/missions.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

constexpr int32 kAnswer = 2000;  // VAL0
constexpr int32 kFlags = 8000;   // from here on variables are kept with the character

/// A group's code, as the client gets it.
struct Code {
  // The file starts with a byte that is skipped, then come a 16-bit count and as many 32-bit
  // entries. All after them is code, and positions in scripts count from there, not from the start
  // of the file.
  explicit Code(int32 group) : file(scriptsOf(group).at(fmt::format("sc_{}.bin", group))) {
    CodeReader reader(file);
    reader.read<uint8>();
    entries.resize(reader.read<uint16>());
    for (int32& entry : entries) entry = reader.read<int32>();
    begin = reader.position();
  }
  // It looks into file, so it is good only as long as this Code is.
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

/// Of events, for each character, until it is elsewhere.
struct Stopwatch {
  double counted = 0, since = 0;  // seconds; when it was started last
  bool runs = false;

  // Started at 10 and stopped at 14, then started again at 20, it reads 7 at 23: 4 counted and 3
  // running.
  double read(double now) const { return counted + (runs ? now - since : 0); }
  /// The answer to the command of that mode.
  int32 turn(int32 mode, double now) {
    enum { START = 1, STOP, CLEAR, TELL = 5 };
    // Milliseconds, with the lowest bit for whether it runs: 1.5 seconds and running give 1500 * 2
    // + 1 = 3001.
    if (mode == TELL) return int32(read(now) * 1000) << 1 | runs;
    // A second start must not touch since, or answer anything else than the first.
    if (mode == START && runs) return 0;
    // CLEAR also stops the watch, since only START leaves it running.
    counted = mode == CLEAR ? 0 : read(now);
    since = now;
    runs = mode == START;
    return 0;
  }
};

// One request's stretch of a script. The constructor begins a script or picks up the one that
// waits, go runs commands until the choices are used up or the script ends, and what is left over
// stays in the character's ScriptRun for the next request. The client runs the same script, so the
// answers must come in exactly the order of its questions.
class Repetition {
 public:
  Repetition(Person& who, const EventStartPacket& wish)
      : _who(who), _run(who.part<ScriptRun>()), _choices(wish.selection) {
    // Area 1234 belongs to group 1200.
    _run.group = wish.areano / 100 * 100;
    _code = std::make_unique<Code>(_run.group);
    // A later request goes on at the kept position with the kept variables; only the choices are
    // new.
    if (!(wish.flag & EventStartPacket::FIRST_REQUEST)) return;
    const auto& entries = _code->entries;
    // A negative number turns into a huge one here and fails the same test as one past the end;
    // the script is then over before it starts.
    _run = {_run.group, size_t(wish.no) < entries.size() ? entries[size_t(wish.no)] : -1, {}};
    _run.values[4001] = wish.areano;
  }

  /// What only the server decides, in the order in which it is asked for.
  std::vector<int32> go() {
    // act moves the position on with each command it finishes. Where it returns false at a choice,
    // the position still points to that command, which is read again next time. An unknown command
    // stops the run in the same way.
    while (_run.position >= 0) {
      CodeReader reader(_code->code());
      reader.jump(_run.position);
      const int32 number = reader.readOpcode();
      const auto* opcode = findOpcode(number);
      if (!opcode || !act(*opcode, number, reader)) break;
    }
    // However many quest commands there were, the quests are sent once.
    if (_hasChangedQuests) tellQuests(_who);
    return std::move(_answers);
  }

 private:
  int32 value(int32 id) const {
    // Flags are read from the character, so they outlast the script; a variable that was never set
    // is 0.
    if (id >= kFlags) return flagOf(_who, int16(id));
    const auto found = _run.values.find(id);
    return found == _run.values.end() ? 0 : found->second;
  }

  /// All operands in their order: texts are left out, places and numbers kept.
  std::vector<int32> readOperands(std::string_view operands, int32 variant, CodeReader& reader) {
    std::vector<int32> numbers;
    int32 mask = 0, bit = 0;
    // Each letter stands for one operand, and each has to be read even where its value is of no
    // use, or the next command would be looked for in the wrong place.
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
          // Only an empty text is followed by a number, which is dropped like the text.
          if (reader.read<std::string>().empty()) reader.read<int32>();
          break;
        case 'N':
          if (reader.read<LongText>().text.empty()) reader.read<int32>();
          break;
        case 'i': {
          const int32 given = reader.read<int32>();
          // Each such operand uses up one bit of the mask, from the lowest: with mask 2 the first
          // is a plain number and the second the id of a variable.
          numbers.push_back(mask >> bit++ & 1 ? value(given) : given);
          break;
        }
        case 'B':
          numbers.push_back(reader.read<uint8>());
          // It is always plain but has its bit in the mask too, which has to be passed over for
          // the operands after it.
          ++bit;
          break;
        case '(': {
          // What is in brackets is read as often as the count says: "(sa)" with a count of 2 gives
          // four numbers. With 0 nothing is read, but the loop still goes on behind the bracket.
          // The first closing one ends it, so groups can't be nested.
          const size_t end = operands.find(')', i);
          for (int32 count = reader.read<uint8>(); count > 0; --count)
            std::ranges::copy(readOperands(operands.substr(i + 1, end - i - 1), variant, reader),
                              std::back_inserter(numbers));
          i = end;
          break;
        }
        case 'k': {
          constexpr int32 kRelease = 1, kStands = 2, kPose = 6;
          const int32 kind = reader.read<uint8>();
          if (kind == kRelease) break;
          reader.read<uint8>();
          // A release ends after its kind; the others have one more byte and then 6 numbers, or
          // twice as many.
          for (int32 left = kind == kStands ? kPose : 2 * kPose; left > 0; --left)
            reader.read<int32>();
          break;
        }
        case 'w':
        case 'c':
          throw std::runtime_error("the world's scripts do without this");
        default: {
          // A digit names the bit of the variant that decides: for variant 2, operand '1' is a
          // variable and '0' a plain number.
          const int32 given = reader.read<int32>();
          numbers.push_back(variant >> (operands[i] - '0') & 1 ? value(given) : given);
        }
      }
    return numbers;
  }

  /// False where the script has to wait for its player.
  bool act(const Opcode& opcode, int32 number, CodeReader& reader) {
    // These two read their own operands, so they have to be caught before readOperands moves the
    // reader.
    const auto name = opcode.name;
    if (name == "set") return set(reader);
    if (name == "check") return check(number - opcode.number, reader);
    const auto numbers = readOperands(opcode.operands, number - opcode.number, reader);
    if (name == "menu" || name == "menuex" || name == "select" || name == "selectct" ||
        name == "show_dailyraid_info" || name == "server_wait") {
      // Out of choices: the position stays on this command, and the next request answers it.
      if (_nextChoice == _choices.size()) return false;
      // Read as unsigned, -1 becomes 255, which is past the end of a short menu, so the script
      // goes on behind it.
      const auto choice = size_t(uint8(_choices[_nextChoice++]));
      _run.values[kAnswer] = int32(choice);
      // Only a menu jumps by itself, and not where its target is 0. After the others the script
      // looks at VAL0.
      if (name == "menu" && choice < numbers.size() && numbers[choice])
        return goTo(numbers[choice]);
    } else if (name == "goto") {
      return goTo(numbers[0]);
    } else if (name == "server_send") {  // the client waits here, and goes by what it then knows
      tellFulfilment(_who);
      // Unlike at a choice, the next request has to begin behind this command, or it would stop
      // here forever.
      _run.position = reader.place();
      return false;
    } else if (name == "end" || name == "client_end" || name == "warp" || name == "warpex" ||
               name == "isyoku_warp") {
      _run.position = -1;
      return false;
    } else if (name == "random") {
      const int32 drawn = randomBetween(0, 32768);
      // The client gets the number as drawn, while the variable gets the remainder: 1000 drawn for
      // 6 is stored as 4. With 0 for the range it is stored whole.
      _answers.push_back(drawn);
      _run.values[numbers[0]] = numbers[1] ? drawn % numbers[1] : drawn;
    } else if (name == "gettime" || name == "checkdate") {
      _answers.push_back(int32(_who.world().time()));
    } else if (name == "script_timer") {
      constexpr int32 kShow = 0, kHide = 4;
      // Showing and hiding the watch gets no answer; one too many would shift all that follow.
      if (numbers[0] != kShow && numbers[0] != kHide)
        _answers.push_back(_who.part<Stopwatch>().turn(numbers[0], _who.world().time()));
    } else if (name == "check_server_event") {
      _answers.push_back(isHeld(numbers[0]));
      if (const int32 target = numbers[_answers.back() ? 1 : 2]) return goTo(target);
    } else if (name == "fortune") {
      _who.send(fortuneOfTheDay(_who));
    } else if (name == "checkitem") {
      const int32 target = numbers[countOf(numbers[0]) >= numbers[1] ? 2 : 3];
      if (target) return goTo(target);
    } else if (name == "questsetcheck") {
      const bool isRunning = hasQuest(_who, 1, numbers[0]);
      if (isRunning || !hasRoomForQuest(_who)) {
        // Jumps with 0 in VAL0 if the quest is running already and 1 if there is no room for
        // another. If neither holds, the script simply goes on.
        _run.values[kAnswer] = !isRunning;
        return goTo(numbers[1]);
      }
    } else if (const auto answer = change(name, numbers)) {
      _run.values[kAnswer] = *answer;
    }
    return goTo(reader.place());
  }

  // ---- What lasts

  /// Nothing where the command answers nothing. Nobody gets on with quests in an area that a party
  /// has to itself.
  std::optional<int32> change(std::string_view name, const std::vector<int32>& numbers) {
    constexpr int32 kFits = 0, kFull = 2;
    constexpr std::string_view kOfQuests[] = {"checkquestnum", "getquestflag", "setquestflag",
                                              "startquest", "endquest"};
    // They answer 0 instead of nothing, so that VAL0 doesn't keep an older value.
    if (_who.place.area < 0 && std::ranges::count(kOfQuests, name)) return 0;
    // 0 if it was given, 1 if it was not.
    if (name == "additem") return !give(numbers[0], numbers[1]);
    if (name == "checkadditem")
      return _who.part<Bag>().fits(newItem(numbers[0], numbers[1])) ? kFits : kFull;
    if (name == "checkquestnum") return hasQuest(_who, numbers[0], numbers[1]);
    if (name == "getquestflag") return questFlag(_who, numbers[0], numbers[1], numbers[2]);
    if (name == "delitem")
      takeAll(numbers[0], numbers[1]);
    else if (name == "getexp")
      gainExperience(_who, numbers[0], _ended);
    else if (name == "getrezuv")
      pay(numbers[1]);
    else if (name == "startquest" || name == "endquest" || name == "setquestflag")
      _hasChangedQuests = true;
    if (name == "startquest") return startQuest(_who, numbers[0], numbers[1]);
    if (name == "endquest") {
      endQuest(_who, numbers[0], numbers[1]);
      // The experience that follows is credited to this: with 0 as the first operand it was a
      // mission, otherwise a quest.
      _ended = numbers[0] ? Deed::Quest : Deed::Mission;
    }
    if (name != "setquestflag") return std::nullopt;
    setQuestFlag(_who, numbers[0], numbers[1], numbers[2], numbers[3]);
    return 0;
  }

  int32 countOf(int32 item) const {
    int32 count = 0;
    for (const auto& one : _who.part<Bag>().items)
      if (one.id == item) count += one.GetNum();
    return count;
  }

  void takeAll(int32 item, int32 count) {
    // A copy, because taking things changes the bag. Of stacks of 3 and 4, taking 5 uses up the
    // first and 2 of the second; count then falls below 0, and the rest is left alone.
    for (const auto& one : std::vector(_who.part<Bag>().items)) {
      if (one.id != item || count <= 0) continue;
      take(_who, one.uuid, std::min(count, one.GetNum()));
      count -= one.GetNum();
    }
  }

  void pay(int32 coins) {
    _who.part<Purse>().coins += coins;
    tellStatus(_who);
  }

  bool goTo(int32 place) {
    _run.position = place;
    return true;
  }

  // The low four bits of the flags say how: 0 adds, 1 subtracts, 11 assigns, others leave the
  // value. 0x10 makes the operand a variable, 0x80 puts a text in its place, which counts as 0,
  // and 0x40 adds a number that is skipped. So 0x11 subtracts the value of a variable.
  bool set(CodeReader& reader) {
    const int32 flags = reader.read<uint8>(), target = reader.read<int32>();
    int32 operand = 0;
    if (flags & 0x80)
      reader.read<std::string>();
    else
      operand = reader.read<int32>();
    if (flags & 0x40) reader.read<int32>();
    if (flags & 0x10) operand = value(operand);
    const int32 before = value(target), how = flags & 0x0F;
    const int32 result = how == 0    ? before + operand
                         : how == 1  ? before - operand
                         : how == 11 ? operand
                                     : before;
    if (target >= kFlags)
      setFlag(_who, int16(target), int16(result));
    else
      _run.values[target] = result;
    return goTo(reader.place());
  }

  bool check(bool hasVariable, CodeReader& reader) {
    const int32 how = reader.read<uint8>();
    const int32 a = value(reader.read<int32>()), given = reader.read<int32>();
    const int32 b = hasVariable ? value(given) : given;
    const int32 whenTrue = reader.read<int32>(), otherwise = reader.read<int32>();
    // how is the index into this list; a number past its end counts as not fulfilled.
    const bool results[] = {a <= b, a >= b, a == b, a != b,      a != b,
                            a > b,  a < b,  a == b, (a & b) >= 1};
    const int32 target = size_t(how) < std::size(results) && results[how] ? whenTrue : otherwise;
    // A target of 0 means the next command.
    return goTo(target ? target : reader.place());
  }

  bool give(int32 id, int32 count) {
    // The namespace is needed, as this method hides the function of the same name.
    if (!sample::give(_who, newItem(id, count))) return false;
    tellGain(_who, id, count);
    return true;
  }

  Person& _who;
  // A reference to the character's own state, so whatever changes here is there for the next
  // request.
  ScriptRun& _run;
  std::unique_ptr<Code> _code;
  std::vector<int8> _choices;
  size_t _nextChoice = 0;
  std::vector<int32> _answers;
  bool _hasChangedQuests = false;
  Deed _ended = Deed::Quest;  // for which experience comes next
};

void repeat(Person& who, const EventStartPacket& wish) {
  Repetition run(who, wish);
  who.send(PI_EventStart, EventStartPacketRes{0, run.go()});
}
const auto repeating = answers<repeat>();

// The client's value is only acknowledged and not taken over: the variables come from repeating
// the script.
void hearValue(Person& who, const ScriptUpdateServerValPacket&) {
  tellResult(who, PI_ScriptUpdateServerVal);
}
const auto hearing = answers<hearValue>();

}  // namespace

void endStopwatch(Person& who) { who.part<Stopwatch>() = {}; }

void renewMarks(Person& who) {
  constexpr uint32 kAtOnce = 0x80000000;  // it interrupts nobody for long
  const int32 area = who.place.area;
  // Areas below 100 would fall into group 0, and the negative ones that a party has to itself are
  // left out by the same test.
  if (area < 100 || who.world().isIsland()) return;
  // Entries count from 0: of 40 in the group of the area, number 39 is asked for.
  const auto last = uint32(Code(area / 100 * 100).entries.size() - 1);
  who.send(EventExecuteRequestPacketRes{area, int32(last | kAtOnce)});
}

}  // namespace morva::sample
