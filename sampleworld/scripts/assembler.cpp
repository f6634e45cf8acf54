/*
 * Turns the text of a group into its binary files. assemble hands each line to Group::read, which
 * splits it into words and either notes a shop, panel, label or entry, or appends a command to
 * `_code`. The operand letters in opcodes.cpp steer how a command is written: they take the line's
 * words in turn and append their bytes. Labels and entries may be used before they are known, so
 * zeros hold their place until files() fills them in after the last line. Mistakes in the text are
 * thrown as exceptions.
 */
#include "sampleworld/scripts/assembler.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <optional>
#include <sstream>
#include <vector>

#include "sampleworld/contents/contents.h"
#include "sampleworld/scripts/opcodes.h"

namespace morva::sample {
namespace {

/// Highest byte first.
struct Writer {
  Bytes bytes;
  // Keeps the lowest `size` bytes and drops the rest: 2010 in two bytes is 07 DA, while 300 in one
  // byte leaves 44.
  void number(int64 value, int32 size) {
    for (int32 i = size - 1; i >= 0; --i) bytes.push_back(uint8(value >> 8 * i));
  }
  // The length counts bytes, not letters, so a text with letters of several bytes reaches 255
  // sooner.
  void text(std::string_view text, int32 lengthSize) {
    if (lengthSize == 1 && text.size() > 255) throw std::runtime_error("a text is too long");
    number(int64(text.size()), lengthSize);
    bytes.insert(bytes.end(), text.begin(), text.end());
  }
};

// The marks keep apart what looks alike once quotes and `$` are cut off, such as the text "5", the
// number 5 and the variable $5.
struct Word {
  std::string text;
  bool isQuoted = false, isVariable = false;
};

std::vector<Word> wordsOf(std::string_view line) {
  std::vector<Word> words;
  for (size_t i = 0; i < line.size();) {
    if (line[i] == ' ') {
      // Only spaces part words. A `#` starts a note only where a word would begin, so one inside
      // quotes or within a word stays.
      ++i;
    } else if (line[i] == '#') {
      break;
    } else if (line[i] == '"') {
      const size_t end = line.find('"', i + 1);
      if (end == line.npos) throw std::runtime_error("a text has no end");
      words.push_back({std::string(line.substr(i + 1, end - i - 1)), true});
      i = end + 1;
    } else {
      const size_t end = std::min(line.find(' ', i), line.size());
      const bool isVariable = line[i] == '$';
      // isVariable counts as 1 here and so skips the `$`. An `&` stays in the text, where
      // readNumber looks for it.
      words.push_back(
          {std::string(line.substr(i + isVariable, end - i - isVariable)), false, isVariable});
      i = end;
    }
  }
  return words;
}

// $VAL1 gives 2001, $STR2 gives 3002 and $2010 plain 2010. A word that doesn't begin with a number
// makes std::stoi throw, which assemble reports with the line.
int32 numberOf(const Word& word) {
  struct Named {
    std::string_view name;
    int32 first;
  };
  for (const auto& [name, first] : {Named{"VAL", 2000}, Named{"STR", 3000}})
    if (word.isVariable && word.text.starts_with(name))
      return first + std::stoi(word.text.substr(name.size()));
  return std::stoi(word.text);
}

class Group {
 public:
  explicit Group(int32 number) : _number(number) {}

  void read(std::string_view line) {
    _words = wordsOf(line);
    _next = 0;
    // A blank line, or one with nothing but a note, does nothing.
    if (_words.empty()) return;
    const std::string name = take().text;
    if (name.ends_with(':'))
      readLabel(name.substr(0, name.size() - 1));
    else if (name == "shop")
      readShop();
    else if (name == "field")
      _panels = &_fields[numberOf(take())];
    else if (name == "npc" || name == "area")
      readPanel(name == "npc" ? 8 : 2);
    else if (name == "entry")
      readEntry();
    else if (name == "item" || name == "star")
      beginProgram(name == "item" ? _items : _stars);
    else
      readCommand(name);
    // Each reader has to take all the words it understands; what is left over counts as a mistake.
    if (_next < _words.size()) throw std::runtime_error("too many operands");
  }

  Entries files() {
    // The last program has no following one to end it, so its code is still in `_code` and would
    // otherwise land in the script file.
    endProgram();
    // Only now are all labels known, so a jump may lead forwards as well as back.
    for (const auto& [place, label] : _targets) {
      const auto found = _labels.find(label);
      if (found == _labels.end()) throw std::runtime_error("there is no place " + label);
      fill(place, found->second);
    }
    for (const auto& [place, entry] : _named) fill(place, numberOfEntry(entry));
    Entries files;
    // This file and the shops' are written even if they hold nothing, those of items and stars
    // only if there are some. Field 260 of group 2 becomes MAPINFO_2_60.BIN.
    files[fmt::format("sc_{}.bin", _number)] = codeFile();
    files[fmt::format("shop_db_{}.bin", _number)] = shopFile();
    for (const auto& [field, panels] : _fields)
      files[fmt::format("MAPINFO_{}_{}.BIN", _number, field % 100)] = mapFile(panels);
    if (!_items.empty()) files["AllItemDB.bin"] = programFile(_items);
    if (!_stars.empty()) files["StarOptionDB.bin"] = programFile(_stars);
    return files;
  }

 private:
  struct Panel {
    int32 x, y, width, depth, mode;
    std::string entry, name;
    int32 ring;  // how high it hangs, in tenths
  };
  struct Shop {
    std::string name;
    std::vector<std::pair<int32, int32>> wares;
  };

  /// What a thing adds to who wears it.
  struct Program {
    int32 number;
    std::string name;  // of a star
    Bytes code;
  };

  const Word& take() {
    if (_next == _words.size()) throw std::runtime_error("an operand is missing");
    return _words[_next++];
  }
  bool hasMore() const { return _next < _words.size(); }

  // A label stands for the number of code bytes before it, and so for the command that follows.
  void readLabel(const std::string& name) {
    if (!_labels.emplace(name, int32(_code.bytes.size())).second)
      throw std::runtime_error("there are two places " + name);
  }

  // Overwrites the four zero bytes left at `place`. The length stays the same, so places noted
  // later still hold.
  void fill(size_t place, int32 number) {
    Writer filled;
    filled.number(number, 4);
    std::ranges::copy(filled.bytes, _code.bytes.begin() + ptrdiff_t(place));
  }

  // An entry's number is its position in the text, counted from 0.
  int32 numberOfEntry(const std::string& name) const {
    const auto entry = std::ranges::find(_entries, name, [](auto& one) { return one.first; });
    if (entry == _entries.end()) throw std::runtime_error("there is no entry " + name);
    return int32(entry - _entries.begin());
  }

  void readShop() {
    Shop shop{take().text, {}};
    while (hasMore()) {
      // The item is taken in a statement of its own because the order in which a call's arguments
      // are worked out isn't fixed, and the price might be read first.
      const int32 item = numberOf(take());
      shop.wares.emplace_back(item, numberOf(take()));
    }
    _shops.push_back(std::move(shop));
  }

  void readPanel(int32 mode) {
    if (!_panels) throw std::runtime_error("no field has been named");
    // The name is only kept here and looked up in mapFile, so the entry may stand further down in
    // the text.
    const std::string entry = take().text;
    const int32 x = numberOf(take()), y = numberOf(take());
    const int32 width = numberOf(take()), depth = numberOf(take());
    const std::string who = hasMore() ? take().text : "";
    _panels->push_back({x, y, width, depth, mode, entry, who, hasMore() ? numberOf(take()) : 0});
  }

  void readEntry() {
    const std::string name = take().text;
    // Throws both when the first entry isn't 0 and when a later one is.
    if ((name == "0") != _entries.empty()) throw std::runtime_error("entry 0 comes first");
    _entries.emplace_back(name, int32(_code.bytes.size()));
  }

  void beginProgram(std::vector<Program>& list) {
    // Has to come before push_back, since endProgram gives the code to the list's last program.
    endProgram();
    const int32 number = numberOf(take());
    list.push_back({number, hasMore() ? take().text : "", {}});
    _program = &list;
  }
  void endProgram() {
    // Both exchanges leave nothing behind: the next program starts with empty code, and a second
    // call does nothing.
    if (auto* list = std::exchange(_program, nullptr))
      list->back().code = std::exchange(_code.bytes, {});
  }

  void readCommand(const std::string& name) {
    const auto* opcode = findOpcode(name);
    if (!opcode) throw std::runtime_error("there is no command " + name);
    int32 number = opcode->number;
    // Numbers from 255 on are written as the byte 255 and then two bytes: mes_long, 315, becomes
    // FF 01 3B.
    if (number >= 255) _code.number(255, 1);
    const size_t place = _code.bytes.size();
    _code.number(number, number >= 255 ? 2 : 1);
    // Without this, a variable in this command could set a bit in the mask of an earlier one.
    _mask.reset();
    readOperands(opcode->operands, number);
    // Operands may have raised the number after it was written. Only its lowest byte is replaced,
    // so the numbers of one command must not differ in the higher byte or lie on both sides of
    // 255.
    if (number != opcode->number) _code.bytes[place + (number >= 255)] = uint8(number);
  }

  void readOperands(std::string_view operands, int32& number) {
    for (size_t i = 0; i < operands.size(); ++i) {
      const char kind = operands[i];
      if (kind == '(') {
        const size_t end = operands.find(')', i);
        const size_t count = _code.bytes.size();
        _code.number(0, 1);
        // A group in brackets repeats until the line ends, and the byte before it counts the
        // rounds: a menu with two texts and two places gets 2. Nothing can follow such a group.
        // The count is found by index because the bytes may move as they grow.
        for (; hasMore(); ++_code.bytes[count])
          readOperands(operands.substr(i + 1, end - i - 1), number);
        i = end;
      } else {
        readOperand(kind, number);
      }
    }
  }

  void readOperand(char kind, int32& number) {
    switch (kind) {
      case 'm':
        // The mask is written as 0 before its operands, and readNumber sets its bits as they come.
        _mask = _code.bytes.size();
        _maskBit = 0;
        return _code.number(0, 1);
      case 'b':
        return _code.number(numberOf(take()), 1);
      case 's':
        return _code.number(numberOf(take()), 2);
      case 'i':
        return readNumber(4);
      case 't':
        return _code.text(take().text, 1);
      case 'T':
        return _code.text(take().text, 4);
      case 'M':
        return readMessage(1);
      case 'N':
        return readMessage(4);
      case 'a':
        return readPlace();
      case '=':
        return readSum();
      case '?':
        return readComparison(number);
      case 'B':
        return readNumber(1);
      case 'w':
        return readCases();
      case 'c':
        return readCall();
      case 'k':
        return readCamera();
      default: {  // a bit of the command's number
        const Word& word = take();
        // `warp 260 $VAL0 12` turns 16 into 17, and with a variable in the last place as well it
        // is 19.
        if (word.isVariable) number += 1 << (kind - '0');
        _code.number(numberOf(word), 4);
      }
    }
  }

  void readNumber(int32 size) {
    const Word& word = take();
    if (_mask && word.isVariable) _code.bytes[*_mask] |= uint8(1 << _maskBit);
    // Plain numbers move the bit on too, so that it matches the operand's position: `warpex 260
    // $VAL0 3` gets the mask 2.
    ++_maskBit;
    // Needs the full four bytes, because fill later writes that many.
    if (size == 4 && word.text.starts_with('&')) {
      _named.emplace_back(_code.bytes.size(), word.text.substr(1));
      return _code.number(0, size);
    }
    _code.number(numberOf(word), size);
  }

  void readMessage(int32 lengthSize) {
    const Word& word = take();
    if (word.isQuoted) return _code.text(word.text, lengthSize);
    // A length of 0 goes ahead of the number where a text would have its own length: `mes $VAL0`
    // has the operand bytes 00 00 00 07 D0.
    _code.number(0, lengthSize);
    _code.number(numberOf(word), 4);
  }

  void readPlace() {
    const Word& word = take();
    // With `-` nothing is noted, so the zero written below stays.
    if (word.text != "-") _targets.emplace_back(_code.bytes.size(), word.text);
    _code.number(0, 4);
  }

  // The position in the list is the number that gets written, so the order of a list must not
  // change.
  static int32 operatorOf(std::initializer_list<std::string_view> operators, const Word& word) {
    const auto found = std::ranges::find(operators, word.text);
    if (found == operators.end()) throw std::runtime_error("there is no operator " + word.text);
    return int32(found - operators.begin());
  }

  /// set $2010 + 1
  void readSum() {
    const int32 target = numberOf(take());
    const int32 how =
        operatorOf({"+", "-", "*", "/", "&", "|", "%", ">>", "<<", "^", "~", "="}, take());
    const Word& word = take();
    // The twelve operators fit in the lowest four bits, which leaves the higher ones free for the
    // marks: `=` with a variable behind it is 0B and 10, together 1B.
    _code.number(how | (word.isVariable ? 0x10 : 0) | (word.isQuoted ? 0x80 : 0), 1);
    _code.number(target, 4);
    if (word.isQuoted)
      _code.text(word.text, 1);
    else
      _code.number(numberOf(word), 4);
  }

  /// check $VAL0 == 0  given full
  void readComparison(int32& number) {
    const int32 left = numberOf(take());
    const int32 how = operatorOf({"<=", ">=", "==", "!=", "", ">", "<", "", "&"}, take());
    const Word& right = take();
    // A variable on the right turns check from 41 into 42. The left side is written as a number
    // without any mark.
    number += right.isVariable;
    _code.number(how, 1);
    _code.number(left, 4);
    _code.number(numberOf(right), 4);
    readPlace();
    readPlace();
  }

  /// switch $VAL1  otherwise behind  1 one  2 two
  void readCases() {
    _code.number(numberOf(take()), 4);
    const size_t count = _code.bytes.size();
    _code.number(0, 1);
    readPlace(), readPlace();
    for (; hasMore(); ++_code.bytes[count]) _code.number(numberOf(take()), 4), readPlace();
  }

  /// callfunc greet  "Tobin" $VAL1 3
  void readCall() {
    readPlace();
    const size_t head = _code.bytes.size();  // the count, and which ones are variables and texts
    _code.number(0, 3);
    for (int32 i = 0; hasMore(); ++i, ++_code.bytes[head]) {
      const Word& word = take();
      // The operand's position picks the bit, and each mark has one byte, so there is room for
      // eight operands.
      if (word.isVariable) _code.bytes[head + 1] |= uint8(1 << i);
      if (word.isQuoted) _code.bytes[head + 2] |= uint8(1 << i);
      if (word.isQuoted)
        _code.text(word.text, 1);
      else
        _code.number(numberOf(word), 4);
    }
  }

  /// camera 1, or camera 2 and 3 with a time and places
  void readCamera() {
    _code.number(numberOf(take()), 1);
    if (hasMore()) _code.number(numberOf(take()), 1);
    while (hasMore()) _code.number(numberOf(take()), 4);
  }

  Bytes codeFile() const {
    Writer file;
    file.number(0, 1);
    file.number(int64(_entries.size()), 2);
    // Places count from the first command, not from the file's beginning. With three entries the
    // commands start at byte 15, after 1, 2 and 12 bytes.
    for (const auto& [name, place] : _entries) file.number(place, 4);
    file.bytes.insert(file.bytes.end(), _code.bytes.begin(), _code.bytes.end());
    // A member isn't moved out by a plain return, so the bytes would be copied without std::move.
    return std::move(file.bytes);
  }

  Bytes shopFile() const {
    Writer file;
    file.number(int64(_shops.size()), 2);
    for (size_t i = 0; i < _shops.size(); ++i) file.number(0, 4);
    for (const auto& [name, wares] : _shops) {
      file.number(int64(wares.size()), 1);
      Bytes padded = toShiftJis(name);
      // Fills a short name with zeros and cuts a long one, so that the field is always 16 bytes.
      padded.resize(16);
      file.bytes.insert(file.bytes.end(), padded.begin(), padded.end());
      for (const auto& [item, price] : wares) file.number(item, 4), file.number(price, 4);
    }
    return std::move(file.bytes);
  }

  Bytes programFile(const std::vector<Program>& programs) const {
    Writer file;
    file.number(int64(programs.size()), 2);
    for (size_t i = 0; i < programs.size(); ++i) file.number(0, 4);
    for (const auto& [number, name, code] : programs) {
      file.number(number, 4);
      // Tells the lists apart by their address, so the member itself has to be passed, not a copy.
      if (&programs == &_stars) file.text(name, 1);
      file.number(int64(code.size()), 2);
      std::ranges::copy(code, std::back_inserter(file.bytes));
    }
    return std::move(file.bytes);
  }

  Bytes mapFile(const std::vector<Panel>& panels) const {
    constexpr size_t kSide = 256;
    Bytes bits(kSide * kSide / 8);
    Writer file;
    file.number(int64(panels.size()), 1);
    file.number(0, 2);
    for (const auto& panel : panels) {
      for (int32 value : {panel.x, panel.y, panel.width, panel.depth}) file.number(value, 1);
      // The panel's middle in hundredths: x 53 with width 3 gives 5300 + 150 = 5450. The ring's
      // height goes from tenths to hundredths below.
      file.number(panel.x * 100 + panel.width * 50, 2);
      file.number(panel.y * 100 + panel.depth * 50, 2);
      file.number(panel.ring * 10, 2);
      file.number(panel.mode, 1);
      file.number(numberOfEntry(panel.entry), 1);
      Bytes name = toShiftJis(panel.name);
      name.resize(16);
      file.bytes.insert(file.bytes.end(), name.begin(), name.end());
      // One bit for each square, 32 bytes to a row, lowest bit first: x 53, y 131 is bit 5 of byte
      // 131 * 32 + 6 = 4198. Panels may overlap, but have to lie within the 256 squares.
      for (int32 y = panel.y; y < panel.y + panel.depth; ++y)
        for (int32 x = panel.x; x < panel.x + panel.width; ++x)
          bits[size_t(y) * kSide / 8 + size_t(x) / 8] |= uint8(1 << x % 8);
    }
    file.number(0, 2);  // the whole side
    file.bytes.insert(file.bytes.end(), bits.begin(), bits.end());
    return std::move(file.bytes);
  }

  int32 _number;
  std::vector<Word> _words;
  size_t _next = 0;
  Writer _code;
  // Where the current command's mask lies in `_code`; empty if it has none.
  std::optional<size_t> _mask;
  int32 _maskBit = 0;
  std::vector<std::pair<std::string, int32>> _entries;
  std::map<std::string, int32> _labels;
  std::vector<std::pair<size_t, std::string>> _targets;
  std::vector<std::pair<size_t, std::string>> _named;  // entries whose numbers are operands
  std::map<int32, std::vector<Panel>> _fields;
  // Points into `_fields`, whose elements stay where they are when a std::map grows. Naming a
  // field again goes on with its list.
  std::vector<Panel>* _panels = nullptr;
  std::vector<Shop> _shops;
  std::vector<Program> _items, _stars;
  std::vector<Program>* _program = nullptr;  // whose last one is being read
};

}  // namespace

Entries assemble(int32 group, std::string_view text) {
  Group files(group);
  int32 number = 0;
  std::istringstream lines{std::string(text)};
  for (std::string line; std::getline(lines, line);) try {
      // Counted before reading, blank lines and notes included, so that the message names the line
      // as an editor shows it.
      ++number;
      files.read(line);
    } catch (const std::exception& error) {
      throw std::runtime_error(
          fmt::format("scripts of {}, line {}: {}", group, number, error.what()));
    }
  return files.files();
}

}  // namespace morva::sample
