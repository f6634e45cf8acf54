// A server's end of a connection over loopback, in the test's hands.
#pragma once
#include <arpa/inet.h>
#include <fcntl.h>
#include <linux/sockios.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <stdexcept>
#include <thread>

#include "engine/base/bytes.h"
#include "engine/tcp/socket.h"

namespace morva {

inline void must(bool well) {
  if (!well) throw std::runtime_error("the test's socket fails");
}

/// Waits until the other end's bytes, or its end, have arrived.
inline bool readable(int descriptor, int milliseconds = 5000) {
  pollfd look{.fd = descriptor, .events = POLLIN};
  return poll(&look, 1, milliseconds) > 0;
}

class Peer {
 public:
  Peer() : _door(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof place;
    auto* address = reinterpret_cast<sockaddr*>(&place);
    must(!bind(_door.descriptor(), address, size) && !listen(_door.descriptor(), 4) &&
         !getsockname(_door.descriptor(), address, &size));
    _port = ntohs(place.sin_port);
  }

  int32 port() const { return _port; }
  void accept() { must(bool(_line = Socket(::accept(_door.descriptor(), nullptr, nullptr)))); }
  void hangUp() {
    shutdown(_line.descriptor(), SHUT_WR);
    awaitArrival();
    _line = {};
  }
  void shutDoor() { _door = {}; }

  /// Returns when the bytes are there for the other end to read.
  void send(ByteView bytes) {
    must(_line.send(bytes) == bytes.size());
    awaitArrival();
  }
  /// As much as the network takes while nobody reads.
  size_t stuff(ByteView bytes) {
    fcntl(_line.descriptor(), F_SETFL, O_NONBLOCK);
    return _line.send(bytes);
  }
  /// What has come so far; waits for the first of it.
  Bytes received(int milliseconds = 5000) {
    if (!readable(_line.descriptor(), milliseconds)) return {};
    Bytes bytes(1 << 20);
    bytes.resize(_line.receive(bytes));
    return bytes;
  }

  /// The client's end, connected without a word to anybody else.
  Socket connected() {
    auto socket = knocking();
    accept();
    return socket;
  }
  /// One that waits at the door. Once there are some, nobody else gets an answer.
  Socket knocking() const {
    Socket socket(::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0));
    sockaddr_in place{.sin_family = AF_INET,
                      .sin_port = htons(uint16(_port)),
                      .sin_addr = {htonl(INADDR_LOOPBACK)}};
    connect(socket.descriptor(), reinterpret_cast<sockaddr*>(&place), sizeof place);
    return socket;
  }

 private:
  /// Even inside one machine the network may take its time.
  void awaitArrival() const {
    for (int tries = 0, left = 1; left > 0; ++tries) {
      must(tries < 50'000 && !ioctl(_line.descriptor(), SIOCOUTQ, &left));
      if (left > 0) std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
  }

  Socket _door, _line;
  int32 _port = 0;
};

}  // namespace morva
