// One connection to a server of the game: frames come in and go out once a frame of the loop, on
// the main thread, and never make it wait.
#pragma once
#include <algorithm>
#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <set>

#include "engine/tcp/socket.h"
#include "net/frame_cutter.h"
#include "net/on.h"

namespace morva {

/// The kind of a connection's last failure.
enum class NetworkErrorType {
  Disconnect = 0,
  Timeout = 1,
  ReturnError = 2,
  ImportError = 3,
  ExportError = 4,
  ReadError = 5,
  WriteError = 6,
  DataError = 7,
};

/// What the two kinds of servers do differently.
struct Protocol {
  size_t lengthSize;  // of a received frame: how many bytes tell its length
  const ReceiveTable& handlers;
  std::string (*nameOf)(uint16 id);  // for the log
};
extern const Protocol loginProtocol, gameProtocol;

/// The next frame of an id, for whoever waits for it.
struct AwaitedFrame {
  enum class State {
    Underway,
    Overdue,  // nobody waits any more, or not with patience; it may still come
    Came,
    Lost,  // with the link, or nobody wants it any more
  };

  AwaitedFrame(uint16 itsId, std::function<void(ByteView payload)> reader)
      : id(itsId), read(std::move(reader)) {}

  const uint16 id;
  const std::function<void(ByteView payload)> read;
  State state = State::Underway;
  std::function<void()> whenCame = {};  // before what the server says next is read
  /// How many pings had left before it was asked. None when nobody owes it.
  std::optional<uint32> pings;
  /// It came late, or while another one was missing: the server alone knows what is true now.
  bool isDoubtful = false;
  bool isGivenUp = false;  // there is no hope of it any more
  bool isNeeded = false;   // and yet nothing else tells what was spent

  bool isOver() const { return state == State::Came || state == State::Lost; }
};

class TcpConnection {
 public:
  static constexpr float ErrorTime = 30;      // seconds of silence after which the link is dead
  static constexpr float PingInterval = 20;   // and after which to ask for a word
  static constexpr float MostBetween = 1.5f;  // seconds between answers to what was asked together

  explicit TcpConnection(const Protocol& protocol);
  ~TcpConnection();
  TcpConnection(const TcpConnection&) = delete;

  void open(Socket socket);
  bool isOpen() const { return bool(_socket); }
  /// What was sent before still goes out.
  void Close();

  std::string nameOf(uint16 id) const { return _protocol.nameOf(id); }

  /// Dispatches what has arrived. Returns the seconds since the last frame came.
  float Update(float seconds);

  /// The frame leaves with the next flush. False, and none does, without a link or for a record
  /// that can't be written.
  template <class Record>
  bool SendPacket(uint16 id, const Record& record) {
    return append(id, [&](Bytes& bytes) { Wire<Record>::append(record, bytes); });
  }
  void flush();

  /// Sends a question whose answer is the frame. Whoever asked first gets the first answer, once
  /// its handler has had it. A ping stands between two questions that wait for the same id: a
  /// server answers one after another, so what isn't there before the ping's answer may have been
  /// left out. Some servers take their time over one thing and go on with others, so the next
  /// answer is held until all have come, or for a moment in which they should have.
  template <class Record>
  void ask(uint16 id, const Record& record, const std::shared_ptr<AwaitedFrame>& frame) {
    if (isAsked(frame->id)) ping();
    frame->pings = _pings;
    if (SendPacket(id, record))
      expect(frame);
    else
      frame->state = AwaitedFrame::State::Lost;
  }
  /// Somebody still hopes for such an answer, or would have to.
  bool isUnderway(uint16 id) const;
  /// A ping that was sent behind the question has been answered, and it hasn't.
  bool hasPassedOver(const AwaitedFrame& question) const;
  /// Waits for one that comes unasked.
  void expect(const std::shared_ptr<AwaitedFrame>& frame);
  /// For a record that came in parts: whoever waits for it gets the whole.
  template <class Record>
  void answer(const Record& whole) {
    const auto asker = askerOf(Record::id);
    if (!asker) return;
    Bytes payload;
    Wire<Record>::append(whole, payload);
    asker(payload);
  }

  /// The link is of no more use; only Close helps.
  bool isError() const { return _failed; }
  NetworkErrorType errorType() const { return _errorType; }

 private:
  bool append(uint16 id, const std::function<void(Bytes&)>& writeBody);
  void dispatch(const Frame& frame);
  bool isAsked(uint16 id) const;
  void ping();
  void settleDoubts(float seconds);

  struct DoubtfulAnswer {
    Bytes payload;
    uint32 pongs;  // that had come before it
  };
  /// Answers that came while nobody knew whose they are, and the questions that they may be for.
  struct Doubt {
    uint16 id;
    uint32 ping;  // without whose answer it doesn't end
    std::vector<std::shared_ptr<AwaitedFrame>> asked;
    std::vector<DoubtfulAnswer> answers;
    float age = 0;
  };
  /// Takes the next answer. None when nobody asked.
  using Asker = std::function<void(ByteView payload)>;
  Asker askerOf(uint16 id);
  void resolve(Doubt doubt);
  void fail(NetworkErrorType type, std::string_view why);

  FrameCutter _received;
  const Protocol& _protocol;
  Socket _socket;
  uint32 _opened = 0;  // how often: a handler may reopen the connection that called it
  Bytes _toSend;
  std::vector<std::shared_ptr<AwaitedFrame>> _awaited;  // in the order of the questions
  std::deque<Doubt> _doubts;
  uint32 _pings = 0, _pongs = 0;  // sent, and answered
  std::set<uint16> _unhandled;    // ids that the log has named
  float _silence = 0;
  bool _failed = false;
  NetworkErrorType _errorType{};
};

}  // namespace morva
