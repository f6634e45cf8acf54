// Somebody in the sample world whose game is the test: it says records, and sees all that comes
// back. So it can do what no menu offers.
#pragma once
#include <gtest/gtest.h>

#include "net/packets/login.h"
#include "sampleworld/world/game_server.h"
#include "tests/net/peer.h"

namespace morva {

class Visitor {
 public:
  struct Heard {
    uint16 id;
    Bytes payload;
  };

  Visitor(sample::GameServer& world, int32 character, const std::string& account = "first")
      : _line(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in place{.sin_family = AF_INET,
                      .sin_port = htons(world.port()),
                      .sin_addr = {htonl(INADDR_LOOPBACK)}};
    must(!connect(_line.descriptor(), reinterpret_cast<sockaddr*>(&place), sizeof place));
    sockaddr_in own{};
    socklen_t size = sizeof own;
    must(!getsockname(_line.descriptor(), reinterpret_cast<sockaddr*>(&own), &size));
    _line.join({LineEnd::Client, ntohs(own.sin_port), uint16(world.port())});
    say(LoginCustomeriPhonePacket{.auth = {account}});
    say(LoginRequestPacket{character});
    greeting = hear();
    welcome = resultIn(greeting, PI_LoginRequest);
  }

  template <class Record>
  void say(uint16 id, const Record& record) {
    Bytes payload;
    Wire<Record>::append(record, payload);
    sendFrame(id, payload);
  }
  template <BearsId Record>
  void say(const Record& record) {
    say(Record::id, record);
  }
  void say(uint16 id) { sendFrame(id, {}); }

  /// What has come since the last call. All that was said before is answered then.
  std::vector<Heard> hear() {
    sendFrame(PI_Ping, {});
    std::vector<Heard> heard;
    for (Heard next; (next = takeFrame()).id != PI_Ping;) heard.push_back(std::move(next));
    _line.receive({});  // all of it is handled
    return heard;
  }
  /// The last one of its kind since the last call; none when there is none.
  template <class Record>
  std::optional<Record> heard(uint16 id) {
    std::optional<Record> last;
    for (const auto& one : hear())
      if (one.id == id) last = Wire<Record>::read(one.payload);
    return last;
  }
  template <BearsId Record>
  std::optional<Record> heard() {
    return heard<Record>(Record::id);
  }
  /// How it went: the answer's first byte. Fails the test without any.
  int result(uint16 id) { return resultIn(hear(), id); }
  static int resultIn(const std::vector<Heard>& heard, uint16 id) {
    for (const auto& one : heard)
      if (one.id == id && !one.payload.empty()) return int8(one.payload[0]);
    ADD_FAILURE() << "no answer to " << nameOf(PacketIdToClient(id));
    return -1;
  }
  /// Whether the world has hung up. Waits for it.
  bool isCutOff() {
    try {
      hear();
      return false;
    } catch (const std::system_error&) {
      return true;
    }
  }

  std::vector<Heard> greeting;  // all that it was told on entering
  int welcome = -1;             // 0 is let in

 private:
  void sendFrame(uint16 id, ByteView payload) {
    const auto length = uint16(payload.size() + 2);
    Bytes frame{uint8(length >> 8), uint8(length), uint8(id >> 8), uint8(id)};
    frame.insert(frame.end(), payload.begin(), payload.end());
    must(_line.send(frame) == frame.size());
  }
  Heard takeFrame() {
    const Bytes head = take(4);
    const Bytes rest = take(ByteReader(head).big<uint32>());
    ByteReader reader(rest);
    const auto id = reader.big<uint16>();
    return {id, Bytes(rest.begin() + 2, rest.end())};
  }
  Bytes take(size_t size) {
    Bytes bytes(size);
    for (size_t got = 0; got < size;) {
      must(readable(_line.descriptor()));
      got += _line.receive(std::span(bytes).subspan(got));
    }
    return bytes;
  }

  Socket _line;
};

}  // namespace morva
