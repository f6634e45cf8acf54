// Every record as a peer sends it and as the log shows it.
//
// `records.tsv` has each record's fields in wire order as `name:type`; the test makes up bytes and
// a line of the log from that. `layouts.tsv` has whole examples of the records of which some fields
// travel only at times.
#include <fstream>
#include <sstream>

#include "net/packets/registry.h"
#include "tests/net/packets/hex.h"

namespace morva {
namespace {

// A whole example: the record's name, its bytes in hex, and what the log shows between the
// brackets.
struct Layout {
  std::string record, hex, shown;
};

// The last getline takes the rest of the line, so the next name starts on a new one. A missing
// file gives no layouts; the tests notice by the count.
std::vector<Layout> readLayouts() {
  std::vector<Layout> layouts;
  std::ifstream file("tests/net/packets/layouts.tsv");
  for (Layout next; std::getline(file, next.record, '\t') && std::getline(file, next.hex, '\t') &&
                    std::getline(file, next.shown);)
    layouts.push_back(next);
  return layouts;
}

std::map<std::string, std::string> readFields() {
  std::map<std::string, std::string> records;
  std::ifstream file("tests/net/packets/records.tsv");
  for (std::string name, fields; std::getline(file, name, '\t') && std::getline(file, fields);)
    records[name] = fields;
  return records;
}

const auto kLayouts = readLayouts();
const auto kFields = readFields();

/// A record made up from its fields.
class Example {
 public:
  // Appends a record to the bytes and to the log line alike. It calls itself through add() for
  // records within records. A row in the layouts goes before one in the fields, and a name found
  // in neither makes at() throw.
  void record(const std::string& name) {
    shown += " " + name + "[";
    auto layout = std::ranges::find(kLayouts, name, &Layout::record);
    if (layout != kLayouts.end()) {
      append(fromHex(layout->hex));
      shown += fmt::format(" {}", layout->shown);
    } else {
      std::istringstream fields(kFields.at(name));
      for (std::string field; fields >> field;) {
        // One past the colon, so that the log line keeps the colon and add() gets the type alone.
        auto colon = field.find(':') + 1;
        shown += " " + field.substr(0, colon);
        add(field.substr(colon));
      }
    }
    shown += "] ";
  }

  Bytes bytes;
  std::string shown;

 private:
  // Makes up a value for one type of the table. The simple types are looked up first, since
  // `text[256]` would otherwise be searched for the signs of the compound ones. A type that fits
  // nothing is taken for a record's name.
  void add(const std::string& type) {
    static const std::map<std::string, void (Example::*)()> simple = {
        {"int8", &Example::number<int8>},
        {"uint8", &Example::number<uint8>},
        {"int16", &Example::number<int16>},
        {"uint16", &Example::number<uint16>},
        {"int32", &Example::number<int32>},
        {"int64", &Example::number<int64>},
        {"int16LE", &Example::little<int16>},
        {"int32LE", &Example::little<int32>},
        {"int64LE", &Example::little<int64>},
        {"double", &Example::little<double>},
        {"low4", &Example::low4},
        {"high12", &Example::high12},
        {"string", &Example::text},
        {"secret", &Example::secret},
        {"text[256]", &Example::endedText},
        {"bytes", &Example::block},
        {"unsent", &Example::unsent},
    };
    // What follows the first sign: `Item>` of `list<Item>`, `8]` of `string[8]`, `int32` of
    // `3*int32`. Without a sign, npos + 1 wraps to 0 and the whole type remains. The closing
    // bracket is cut off where it matters; stoi stops at it by itself.
    auto inner = type.substr(type.find_first_of("<*[") + 1);
    if (auto found = simple.find(type); found != simple.end()) {
      (this->*found->second)();
    } else if (type.starts_with("list<")) {
      big<int32>(2);
      items(inner.substr(0, inner.size() - 1), 2);
    } else if (type.starts_with("packed<")) {
      // The size stands before the items but is known only after them, so they are written, taken
      // out again, and put back behind the head. The 1 marks the list as plain: one item of four
      // bytes gives 01 00000004 00000001 and the item.
      auto start = bytes.size();
      items(inner.substr(0, inner.size() - 1), 1);
      Bytes list(bytes.begin() + start, bytes.end());
      bytes.resize(start);
      big<int8>(1);
      big(int32(list.size()));
      big<int32>(1);
      append(list);
    } else if (type.starts_with("string[")) {
      std::string full(std::stoi(inner), 'x');
      append(full);
      shown += full;
    } else if (type.find('*') != type.npos) {
      int count = std::stoi(type);
      // A capital letter means records, which the log only counts, as it does with lists; plain
      // values are shown one by one with commas between.
      if (std::isupper(inner[0])) return items(inner, count);
      for (int i = 0; i < count; ++i) shown += i ? "," : "", add(inner);
    } else {
      record(type);
    }
  }

  // The items write themselves to the log line as well; cutting it back leaves only their number.
  void items(const std::string& type, int count) {
    auto length = shown.size();
    for (int i = 0; i < count; ++i) add(type);
    shown.resize(length);
    shown += fmt::format("list[{}]", count);
  }

  /// Never the same twice in a row, and often negative.
  template <class Number>
  Number next() {
    // The multiplication wraps, as unsigned numbers may, and the count starts anew with each
    // Example, so a record gets the same values in every run.
    uint64 bits = 0x9E3779B97F4A7C15 * ++_made;
    // A quarter of an int32 fits a double exactly: the first one is -410132881.75.
    if constexpr (std::is_same_v<Number, double>) return int32(bits >> 32) / 4.0;
    // Takes the upper bits: the first int8 is 0x9E, which is -98.
    return Number(bits >> (64 - 8 * sizeof(Number)));
  }

  template <class Number>
  void number() {
    auto value = next<Number>();
    big(value);
    shown += fmt::format("{}", value);
  }
  template <class Number>
  void little() {
    auto value = next<Number>();
    // Copies the value as it lies in memory, which is little-endian only on a machine that is so
    // itself.
    append(std::span(reinterpret_cast<const uint8*>(&value), sizeof value));
    shown += fmt::format("{}", value);
  }
  // Writes no bytes yet: the four bits wait in _low4 for the high12 that must follow, since both
  // share one uint16.
  void low4() {
    _low4 = next<uint8>() >> 4;
    shown += fmt::format("{}", _low4);
  }
  void high12() {
    auto value = next<uint16>() >> 4;
    // As a record's first two fields they are 9 and 0x3C6: the log shows 9 and 966, the wire
    // carries 3C 69.
    big(uint16(value << 4 | _low4));
    shown += fmt::format("{}", value);
  }
  void text() {
    // The letter in front takes three bytes in UTF-8, so a length counted in characters would not
    // pass. The first text is that letter and 40503, eight bytes.
    auto text = fmt::format("\u304a{}", next<uint16>());
    big(int16(text.size()));
    append(text);
    shown += text;
  }
  void endedText() {
    // The 4 is needed to keep the closing zero, at which the string would otherwise end.
    append(std::string("1_2\0", 4));
    shown += "1_2";
  }
  // Travels like any text, but the log must show nothing of it.
  void secret() {
    auto length = shown.size();
    text();
    shown.resize(length);
  }
  void block() {
    big<int16>(3);
    // A zero, a byte that is no UTF-8 and a line break: a block must carry them all, and the log
    // only counts them.
    append(std::string("\0\xff\n", 3));
    shown += "list[3]";
  }
  // A field that never travels: no bytes, and the log shows its 0.
  void unsent() { shown += "0"; }

  template <class Number>
  void big(Number value) {
    // The highest byte goes first: an int16 of 8 becomes 00 08.
    for (int shift = 8 * sizeof value; shift > 0;) bytes.push_back(uint8(value >> (shift -= 8)));
  }
  void append(const auto& more) { bytes.insert(bytes.end(), more.begin(), more.end()); }

  uint64 _made = 0;
  int _low4 = 0;
};

// Reads the bytes and writes them again, which must change nothing, compares the log's line, and
// then tries one byte more and one fewer.
void expectTravels(std::string_view name, Bytes bytes, std::string_view shown) {
  auto found = recordKinds().find(name);
  ASSERT_NE(found, recordKinds().end()) << "no such record";
  const auto& kind = found->second;
  EXPECT_EQ(kind.copy(bytes), bytes);
  EXPECT_EQ(kind.print(bytes), shown);

  bytes.push_back(0);
  EXPECT_THROW(kind.copy(bytes), DataError) << "a byte too many";
  // Only the byte just added is there, so the record is empty and cannot be cut shorter.
  if (bytes.size() == 1) return;
  // Takes off the added byte and the last real one: five bytes became six and are now four.
  bytes.resize(bytes.size() - 2);
  EXPECT_THROW(kind.copy(bytes), DataError) << "a byte too few";
}

TEST(Records, travelAndShowAsTheTableSays) {
  EXPECT_GT(kFields.size(), 590u);
  for (const auto& [name, fields] : kFields) {
    SCOPED_TRACE(name + " " + fields);
    Example example;
    example.record(name);
    expectTravels(name, example.bytes, example.shown);
  }
}

TEST(Records, areAllInTheTables) {
  for (const auto& [name, kind] : recordKinds()) {
    // Packed lists are registered as kinds of their own but have no rows; the fields that contain
    // them test them.
    const bool list = name.starts_with("Compressed<");
    const bool known = kFields.contains(std::string(name)) ||
                       std::ranges::count(kLayouts, name, &Layout::record) > 0;
    EXPECT_TRUE(list || known) << name << " has no row";
  }
}

TEST(Records, leaveOutWhatTheirFlagsSay) {
  EXPECT_GT(kLayouts.size(), 10u);
  for (const auto& [name, hex, shown] : kLayouts) {
    SCOPED_TRACE(name + " " + hex);
    // Puts the name and brackets around the row just as Example::record() does.
    expectTravels(name, fromHex(hex), fmt::format(" {}[ {}] ", name, shown));
  }
}

}  // namespace
}  // namespace morva
