// A server that speaks the game's protocol: the login server's and the game server's common half.
#pragma once
#include <atomic>
#include <chrono>
#include <deque>
#include <list>
#include <map>
#include <mutex>
#include <thread>

#include "engine/tcp/socket.h"
#include "net/packets/wire.h"
#include "sampleworld/world/parts.h"

namespace morva::sample {

/// One client's connection.
class Guest : public Parts {
 public:
  Guest(Socket socket, size_t lengthSize) : _socket(std::move(socket)), _lengthSize(lengthSize) {}

  template <class Record>
  void send(uint16 id, const Record& record) {
    Bytes payload;
    Wire<Record>::append(record, payload);
    sendFrame(id, payload);
  }
  void hangUp() { _leaving = true; }
  /// False for one whose client has hung up, or has said nothing for so long that it must be dead.
  bool isThere() const;

 private:
  friend class ProtocolServer;
  using Frame = std::pair<uint16, Bytes>;  // with its id
  void sendFrame(uint16 id, ByteView payload);
  /// All that waits to go out.
  std::vector<Frame> takeWaiting();
  bool isToSend(double now) const {
    return !_waiting.empty() || (!_underway.empty() && _underway.front().first <= now);
  }

  Socket _socket;
  size_t _lengthSize;
  Bytes _arrived, _waiting;
  std::deque<std::pair<double, Bytes>> _underway;  // to the client, by when it arrives
  std::vector<std::pair<uint16, Bytes>> _late;     // messages that wait to be answered
  /// Answers that wait, each with the message that it is for.
  std::vector<std::pair<uint16, Frame>> _held;
  bool _leaving = false;
  std::chrono::steady_clock::time_point _lastWord = std::chrono::steady_clock::now();
};

/// What can befall the answer to a message.
enum class Mishap {
  None,
  Silence,  // no answer
  Refused,  // says no, and nothing comes of it
  Late,     // comes when the mishap is over, and so does what was asked for
  Held,     // the same, but what was asked for is done at once, and all else is told
  HangUp,   // instead of an answer
  Cut,      // hangs up in the middle of the answer
  Garbled,  // the answer's bytes make no sense
};

class ProtocolServer {
 public:
  /// `lengthSize`: the answers open with their length in 2 or in 4 bytes. Guests are served, and
  /// whatever else holds `turn` goes on, one after another.
  ProtocolServer(std::string name, size_t lengthSize, std::recursive_mutex& turn);
  virtual ~ProtocolServer();

  const std::string& name() const { return _name; }
  uint16 port() const { return _door.port(); }
  /// From now on, until it is None again.
  void mishap(uint16 id, Mishap mishap);
  /// The same for who has the turn: what was late comes in the next one. Returns what it was
  /// before.
  Mishap beginMishap(uint16 id, Mishap mishap);
  /// All that guests are told takes so many seconds to arrive. For who has the turn.
  void setLag(double seconds) { _lag = seconds; }
  /// Until all guests have been served once more. Not for who has the turn.
  void awaitRound() const;
  /// What it was told since the last call, the oldest message first; a thousand at most.
  std::vector<uint16> takeHeard();
  /// Hangs up on everybody, and lets nobody in until it opens again.
  void close();
  void open();

 protected:
  /// Unknown messages get no answer.
  virtual void answer(Guest& guest, uint16 id, ByteView payload) = 0;
  /// The same, but what it does for the guest doesn't last.
  virtual void answerInVain(Guest& guest, uint16 id, ByteView payload) {
    answer(guest, id, payload);
  }
  /// An answer that says no. Empty: its first byte is the result, and 1 does.
  virtual Bytes refusal(uint16 /*id*/) const { return {}; }
  /// Before the guest is forgotten.
  virtual void sayGoodbye(Guest&) {}
  /// Has everybody get what was sent to them outside of an answer.
  void flushAll();
  std::recursive_mutex& turn() { return _turn; }

  double _time = 0;  // of the game, in seconds

  /// Derived classes begin when they are complete, and end before their members do.
  void begin() {
    _thread = std::thread([this] { serve(); });
  }
  void end();
  /// For the log.
  virtual std::string messageName(uint16 id) const;

 private:
  void serve();
  void serveAll();
  void let(Guest& guest);
  bool takeFrame(Guest& guest);
  void hear(uint16 id);
  void answerUnlessMishap(Guest& guest, uint16 id, ByteView payload);
  void hold(Guest& guest, uint16 id);
  void letGo(Guest& guest);
  void refuse(Guest& guest, uint16 id);
  void flush(Guest& guest);

  std::string _name;
  size_t _lengthSize;
  ServerSocket _door;
  std::recursive_mutex& _turn;
  double _lag = 0;

  std::mutex _mutex;
  std::map<uint16, Mishap> _mishaps;
  std::vector<uint16> _heard;
  std::list<Guest> _guests;
  std::atomic<bool> _ending = false, _closed = false;
  std::atomic<uint32> _rounds = 0;  // in which all guests were served
  std::thread _thread;
};

}  // namespace morva::sample
