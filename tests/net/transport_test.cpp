/*
 * Runs a TcpConnection against a Peer and checks what becomes of the bytes in both directions.
 * Incoming bytes go through deliver, which writes them, waits until they can be read and runs one
 * Update. The frames cut from them reach the registered handlers, which note values in the shared
 * list heard, and after them whoever awaits the id. Outgoing packets collect until flush or Close.
 * A test has to open the connection before it delivers, and again to go on after an error.
 */
#include "engine/base/log.h"
#include "net/packets/basic.h"
#include "net/packets/equipment.h"
#include "net/packets/login.h"
#include "net/tcp_connection.h"
#include "tests/net/frames.h"
#include "tests/net/peer.h"

namespace morva {
namespace {

// Ids that the game does not use.
constexpr auto kNumber = PacketIdToClient(0xEE01), kFailing = PacketIdToClient(0xEE02),
               kReopening = PacketIdToClient(0xEE03), kText = PacketIdToClient(0xEE04),
               kUnknown = PacketIdToClient(0xEE05);

std::vector<int> heard;
// A handler is a template argument of on and can't capture anything, so a test leaves here what it
// wants done.
std::function<void()> reopen;

void hearNumber(const PacketInt& packet) { heard.push_back(packet.value); }
// Unsigned, because the values go up to 199, which a signed char would turn negative.
void hearText(const PacketString& packet) { heard.push_back(uint8(packet.value.back())); }
void failAtNumber(const PacketInt&) { throw std::runtime_error("no luck"); }
void reopenAtNumber(const PacketInt&) { reopen(); }
const auto numbers = on<hearNumber>(kNumber);
const auto texts = on<hearText>(kText);
const auto failures = on<failAtNumber>(kFailing);
const auto reopenings = on<reopenAtNumber>(kReopening);

Bytes number(uint8 value, uint16 id = kNumber) { return frame(id, {0, 0, 0, value}); }

struct TransportTest : testing::Test {
  TransportTest() { heard.clear(); }

  void open(TcpConnection& connection) {
    auto socket = peer.connected();
    // Taken before the move, after which the socket belongs to the connection; deliver needs it to
    // wait for the bytes.
    descriptor = socket.descriptor();
    connection.open(std::move(socket));
  }
  /// For bytes that the network keeps together.
  void deliver(ByteView bytes) {
    ASSERT_EQ(peer.stuff(bytes), bytes.size());
    ASSERT_TRUE(readable(descriptor));
    game.Update(0.1f);
  }

  // Declared before the connection, so that it is destroyed after it.
  Peer peer;
  TcpConnection game{gameProtocol};
  int descriptor = -1;
};

TEST_F(TransportTest, cutsFramesWhereverTheNetworkSplitsThem) {
  open(game);
  const auto frames = number(1) + number(2) + number(3);
  // Each frame has 10 bytes: four of length, two of id, four of value. In pieces of 7 the first
  // Update gets only part of a frame and must keep it for the next. All rounds share one
  // connection, so bytes left over would spoil the following round.
  for (size_t piece = 1; piece <= frames.size(); ++piece) {
    heard.clear();
    for (size_t at = 0; at < frames.size(); at += piece)
      deliver(ByteView(frames).subspan(at, std::min(piece, frames.size() - at)));
    EXPECT_EQ(heard, (std::vector{1, 2, 3})) << "in pieces of " << piece;
  }
}

TEST_F(TransportTest, aLengthThatCannotBeEndsTheConnectionAtOnce) {
  ExpectError error("connection lost: ");
  // The length counts the two-byte id, so 0 and 1 are too short. 0x7FFFFFFF is about two billion,
  // and 0x80000000 would be negative if it were read as signed.
  const Bytes bad[] = {
      {0, 0, 0, 0},
      {0, 0, 0, 1},
      {0x7F, 0xFF, 0xFF, 0xFF},
      {0x80, 0, 0, 0},
  };
  for (const auto& length : bad) {
    heard.clear();
    open(game);
    deliver(number(1) + length);
    EXPECT_EQ(heard, std::vector{1});
    EXPECT_TRUE(game.isError());
    EXPECT_EQ(game.errorType(), NetworkErrorType::ImportError);
  }
}

TEST_F(TransportTest, whatAFrameHoldsDecidesHowTheConnectionGoesOn) {
  ExpectError lost("connection lost: "), failure("no luck in the handler of 0xee02");
  struct Case {
    const char* what;
    Bytes between;
    std::vector<int> heard;
    bool error;
    NetworkErrorType type{};
  } const cases[] = {
      {"nobody listens", number(0, kUnknown), {1, 2}, false},
      {"a byte too many",
       frame(kNumber, {0, 0, 0, 9, 0}),
       {1},
       true,
       NetworkErrorType::ImportError},
      {"a byte too few", frame(kNumber, {0, 0, 9}), {1}, true, NetworkErrorType::ImportError},
      {"its handler fails", number(0, kFailing), {1, 2}, true, NetworkErrorType::DataError},
  };
  // A payload of the wrong size stops the reading, so 2 is never heard. A handler that throws
  // leaves an error as well, but the frame after it is still handled.
  for (const auto& one : cases) {
    SCOPED_TRACE(one.what);
    heard.clear();
    open(game);
    deliver(number(1) + one.between + number(2));
    EXPECT_EQ(heard, one.heard);
    EXPECT_EQ(game.isError(), one.error);
    if (one.error) EXPECT_EQ(game.errorType(), one.type);
  }
}

/// Waits for a frame as an asker does.
std::shared_ptr<AwaitedFrame> awaited(TcpConnection& connection, uint16 id,
                                      std::function<void(ByteView)> read) {
  auto frame = std::make_shared<AwaitedFrame>(id, std::move(read));
  connection.expect(frame);
  return frame;
}

TEST_F(TransportTest, whoAwaitsAFrameGetsItAfterItsHandler) {
  ExpectError error("connection lost: ");
  using enum AwaitedFrame::State;
  open(game);
  std::vector<int> got;
  auto take = [&](ByteView payload) {
    // The value is in heard already, which shows that the handler came first.
    EXPECT_EQ(heard.back(), Wire<PacketInt>::read(payload).value);
    got.push_back(heard.back());
  };
  auto first = awaited(game, kNumber, take), second = awaited(game, kNumber, take);
  auto third = awaited(game, kNumber, take);
  second->state = Lost;  // gave up, and nobody owes it
  deliver(number(1));
  EXPECT_EQ(first->state, Came);
  EXPECT_EQ(third->state, Underway);
  // The second asker is passed over, so 2 goes to the third; 3 finds no asker left and reaches
  // only the handler.
  deliver(number(2) + number(3));
  EXPECT_EQ(third->state, Came);
  EXPECT_EQ(got, (std::vector{1, 2}));
  EXPECT_EQ(heard, (std::vector{1, 2, 3}));

  auto garbled = awaited(game, kUnknown, [](ByteView payload) { Wire<PacketInt>::read(payload); });
  auto forgotten = awaited(game, kNumber, take);
  // One byte is too few for an integer, and a reader that fails costs the connection just as a bad
  // frame does.
  deliver(frame(kUnknown, {0}));
  EXPECT_TRUE(game.isError());
  EXPECT_EQ(garbled->state, Lost);
  game.Close();
  EXPECT_EQ(forgotten->state, Lost);
}

TEST_F(TransportTest, aFrameThatNobodyWantsIsLoggedOnceForEachId) {
  int lines = 0;
  LogListener listener(
      [&](const LogLine& line) { lines += line.text.find("no handler") != std::string::npos; });
  open(game);
  // Four frames under two ids make two lines, as reopening doesn't start the count anew.
  deliver(frame(kUnknown, {}) + frame(0xEE0F, {}) + frame(kUnknown, {}));
  game.Close();
  open(game);
  deliver(frame(kUnknown, {}));
  EXPECT_EQ(lines, 2);
}

TEST_F(TransportTest, aListOfNineEquipmentsIsTheNewOne) {
  open(game);
  size_t eight = 0, nine = 0;
  auto older = awaited(game, PI_EquipList, [&](ByteView payload) { eight = payload.size(); });
  auto newer = awaited(game, PI_EquipListNew, [&](ByteView payload) { nine = payload.size(); });
  // Both come under the older id, so only the size tells them apart: 36 bytes are nine entries of
  // four, 32 are eight.
  deliver(frame(PI_EquipList, Bytes(36)) + frame(PI_EquipList, Bytes(32)));
  EXPECT_EQ(nine, 36u);
  EXPECT_EQ(eight, 32u);
}

TEST_F(TransportTest, aHandlerMayReopenTheConnectionThatCalledIt) {
  open(game);
  reopen = [&] { open(game); };
  deliver(number(1) + number(0, kReopening) + number(2));  // 2 belongs to the old connection
  deliver(number(3));
  EXPECT_EQ(heard, (std::vector{1, 3}));
  EXPECT_FALSE(game.isError());
}

TEST_F(TransportTest, aStalledClientHoldsTheServerBackAndLosesNothing) {
  open(game);
  Bytes all;
  for (uint8 i = 0; i < 200; ++i) {
    Bytes text(30'000, i);
    text[0] = 0x75, text[1] = 0x2E;  // 29,998 bytes follow
    all = std::move(all) + frame(kText, text);
  }
  size_t sent = 0;
  // Starting at 1 merely gets the loop going; it ends once the network takes no more.
  for (size_t taken = 1; taken; sent += taken) taken = peer.stuff(ByteView(all).subspan(sent));
  // Had everything fitted, nothing would have stalled and the test would prove nothing.
  ASSERT_LT(sent, all.size());
  while (heard.size() < 200 && readable(descriptor)) {
    game.Update(0.1f);
    if (sent < all.size()) sent += peer.stuff(ByteView(all).subspan(sent));
  }
  for (int i = 0; i < 200; ++i) ASSERT_EQ(heard.at(size_t(i)), i);
}

TEST_F(TransportTest, sendsTheFramesOfOneStepTogetherAndInOrder) {
  ExpectError error("0xee01 is not sent: a text too long to send");
  open(game);
  game.SendPacket(PI_Ping, ZeroPacket{});
  game.SendPacket(kNumber, PacketString{std::string(40000, 'x')});  // can't be written: not sent
  game.SendPacket(kNumber, PacketInt{258});
  EXPECT_EQ(game.errorType(), NetworkErrorType::ExportError);
  EXPECT_FALSE(game.isError());
  EXPECT_TRUE(peer.received(0).empty());
  game.flush();
  // Outgoing lengths have two bytes and count the id: 2 for the bare ping, 6 for the integer,
  // where 258 is 1, 2. The text that failed leaves no trace between them.
  EXPECT_EQ(peer.received(), (Bytes{0, 2, 0xFF, 0xFF, 0, 6, 0xEE, 1, 0, 0, 1, 2}));

  game.SendPacket(kNumber, PacketInt{1});
  game.Close();
  EXPECT_EQ(peer.received(), (Bytes{0, 6, 0xEE, 1, 0, 0, 0, 1}));  // a farewell still goes out
}

TEST_F(TransportTest, aServerThatNeverReadsDoesNotHoldUpTheFrame) {
  ExpectError error("connection lost: ");
  open(game);
  const PacketString line{std::string(30000, 'x')};
  // This would come to 300 MB that nobody reads, so the connection has to give up with an error
  // instead of blocking.
  for (int i = 0; i < 10000 && !game.isError(); ++i) game.SendPacket(kNumber, line), game.flush();
  EXPECT_TRUE(game.isError());
  EXPECT_EQ(game.errorType(), NetworkErrorType::WriteError);
}

TEST_F(TransportTest, noticesThatTheServerHasHungUp) {
  ExpectError error("connection lost: ");
  open(game);
  peer.send(number(1));
  peer.hangUp();
  // What was sent before the hang-up is still handled; the end shows by the second Update.
  game.Update(0.1f);
  EXPECT_EQ(heard, std::vector{1});
  game.Update(0.1f);
  EXPECT_TRUE(game.isError());
  EXPECT_EQ(game.errorType(), NetworkErrorType::Disconnect);
}

TEST(Handlers, anIdHasOnlyOne) {
  // The second registration ends the process, so it is tried in a child process and the handlers
  // of this one stay as they are.
  EXPECT_EXIT((void)on<failAtNumber>(kNumber), testing::ExitedWithCode(1),
              "two handlers for .*: .*[A-Za-z]+ and .*failAtNumber");
}

}  // namespace
}  // namespace morva
