// A server that speaks the game's protocol: the login server's and the game server's common half.
#pragma once
#include <atomic>
#include <functional>
#include <list>
#include <map>
#include <mutex>
#include <thread>

#include "engine/tcp/socket.h"
#include "net/packets/wire.h"

namespace morva::sample {

/// One client's connection.
class Guest {
 public:
  template <class Record>
  void send(uint16 id, const Record& record) {
    Bytes payload;
    Wire<Record>::append(record, payload);
    sendFrame(id, payload);
  }
  void hangUp() { _leaving = true; }

  int32 character = 0;  // the one that plays

 private:
  friend class ProtocolServer;
  void sendFrame(uint16 id, ByteView payload);

  Socket _socket;
  size_t _lengthSize = 2;
  Bytes _arrived, _waiting;
  std::vector<std::pair<uint16, Bytes>> _late;  // messages whose answers are held back
  bool _leaving = false;
};

/// What can befall the answer to a message.
enum class Mishap {
  None,
  Silence,  // no answer
  Late,     // comes when the mishap is over
  HangUp,   // instead of an answer
  Cut,      // hangs up in the middle of the answer
  Garbled,  // the answer's bytes make no sense
};

class ProtocolServer {
 public:
  /// `lengthSize`: the answers open with their length in 2 or in 4 bytes.
  ProtocolServer(std::string name, size_t lengthSize);
  virtual ~ProtocolServer();

  uint16 port() const { return _door.port(); }
  /// From now on, until it is None again.
  void mishap(uint16 id, Mishap mishap);
  /// Hangs up on everybody, and lets nobody in until it opens again.
  void close();
  void open();

 protected:
  template <class Record>
  void on(uint16 id, std::function<void(Guest&, const Record&)> answer) {
    _answers[id] = [answer](Guest& guest, ByteView payload) {
      answer(guest, Wire<Record>::read(payload));
    };
  }
  /// Derived classes name their answers first, and then begin; they end before their members do.
  void begin() {
    _thread = std::thread([this] { serve(); });
  }
  void end();
  /// For the log.
  virtual std::string messageName(uint16 id) const;

 private:
  void serve();
  void awaitRound() const;
  void let(Guest& guest);
  bool takeFrame(Guest& guest);
  void answer(Guest& guest, uint16 id, ByteView payload);
  void flush(Guest& guest);

  std::string _name;
  size_t _lengthSize;
  ServerSocket _door;
  std::map<uint16, std::function<void(Guest&, ByteView)>> _answers;

  std::mutex _mutex;
  std::map<uint16, Mishap> _mishaps;
  std::list<Guest> _guests;
  std::atomic<bool> _ending = false, _closed = false;
  std::atomic<uint32> _rounds = 0;  // in which all guests were served
  std::thread _thread;
};

}  // namespace morva::sample
