// Every id of the game server's connection, its name, and the record that travels under it each
// way, as the servers have them: `packet_ids.tsv`.
#include <fstream>
#include <sstream>

#include "net/ask.h"
#include "net/packets/registry.h"

namespace morva {
namespace {

// One line of the table; an empty `received` or `sent` means that no record travels that way.
struct Row {
  std::string name, received, sent;
};

// The path is relative, so the tests must run from the folder that holds `tests`. A file that
// cannot be opened gives an empty map, which the count in the first test notices.
std::map<uint16, Row> readTable() {
  std::map<uint16, Row> rows;
  std::ifstream file("tests/net/packet_ids.tsv");
  for (std::string line; std::getline(file, line);) {
    std::istringstream cells(line);
    std::string id;
    Row row;
    // Stops at the first cell that is missing and keeps what it has, so a line without a last cell
    // still makes a row, with `sent` empty.
    std::getline(cells, id, '\t') && std::getline(cells, row.name, '\t') &&
        std::getline(cells, row.received, '\t') && std::getline(cells, row.sent);
    rows[uint16(std::stoi(id, nullptr, 16))] = row;
  }
  return rows;
}

/// "packed<Item>" for Compressed<morva::Item>.
std::string tableName(std::string_view record) {
  // Only the front is replaced: the closing bracket comes along with the rest of the name.
  constexpr std::string_view kPacked = "Compressed<morva::";
  if (!record.starts_with(kPacked)) return std::string(record);
  return "packed<" + std::string(record.substr(kPacked.size()));
}

// Read before any test runs, so an id that is no hexadecimal number ends the whole program with
// stoi's exception.
const auto kTable = readTable();

TEST(PacketIds, bearTheirNames) {
  // The loop finds ids that the table lacks; comparing the sizes finds rows for which the code has
  // no id.
  EXPECT_EQ(gameIds().size(), kTable.size());
  for (const auto& [id, name] : gameIds()) {
    const auto row = kTable.find(id);
    ASSERT_NE(row, kTable.end()) << name;
    EXPECT_EQ(row->second.name, name);
    EXPECT_EQ(id.speech != kUnanswered, !row->second.received.empty()) << name;
  }
}

// The template argument of bool_constant must be a constant expression. An id for which Asked
// cannot be built at compile time therefore makes the concept false instead of breaking the build.
template <PacketIdToClient id>
concept MayBeAsked = requires { typename std::bool_constant<(Asked<ResultPacket>(id), true)>; };

TEST(PacketIds, saySoWhenTheyMayNotSimplyBeAsked) {
  constexpr PacketIdToClient kHealth{0xEE10, kAnswered}, kStep{0xEE11, kUnanswered},
      kPurchase{0xEE12, kSettled};
  static_assert(MayBeAsked<kHealth>);
  static_assert(!MayBeAsked<kStep>);
  static_assert(!MayBeAsked<kPurchase>);
}

TEST(PacketIds, standOnTheirRecords) {
  size_t count = 0;
  for (const auto& [name, record] : recordKinds()) {
    if (!record.id || name == "ServerListPacketRes" || name == "ServerNoticePacketRes") continue;
    ++count;
    const auto row = kTable.find(record.id);
    ASSERT_NE(row, kTable.end()) << name;
    // A record has one id but may travel either way, so a match in one of the two columns is
    // enough.
    EXPECT_TRUE(row->second.received == name || row->second.sent == name)
        << name << " under " << row->second.name;
  }
  // Keeps the test from passing on a loop that skipped nearly everything.
  EXPECT_GT(count, 300u);
}

TEST(PacketIds, haveHandlersThatTakeTheirRecords) {
  size_t count = 0;
  for (const auto& [id, row] : kTable) {
    // Null for an id that nobody handles; such rows are passed over, and the count below sees to
    // it that they are not the rule.
    const auto* handler = gameHandlers[id];
    if (!handler) continue;
    ++count;
    EXPECT_EQ(tableName(handler->record()), row.received) << row.name;
  }
  EXPECT_GT(count, 70u);
}

}  // namespace
}  // namespace morva
