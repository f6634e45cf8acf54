// TCP sockets that never make the frame wait. Their failures are std::system_error.
#pragma once
#include <span>
#include <string>

#include "engine/base/bytes.h"
#include "engine/task/task.h"
#include "engine/tcp/line.h"

namespace morva {

class Socket {
 public:
  Socket() = default;
  explicit Socket(int descriptor) : _descriptor(descriptor) {}
  Socket(Socket&& other) noexcept { swap(other); }
  Socket& operator=(Socket&& other) noexcept {
    swap(other);
    return *this;
  }
  ~Socket();

  explicit operator bool() const { return _descriptor >= 0; }
  int descriptor() const { return _descriptor; }

  /// Takes what has arrived, as far as there is space; 0 when nothing has. Throws when the other
  /// side has hung up. What it gave before counts as handled.
  size_t receive(std::span<uint8> space);
  /// Gives away as much as the system takes at once.
  size_t send(ByteView bytes);

  /// Makes a stepped clock wait for what is on its way.
  void join(LineEnd line) { _line = std::move(line); }

 private:
  void swap(Socket& other) noexcept;

  int _descriptor = -1;
  LineEnd _line;
  size_t _unhandled = 0;
};

/// Tries the host's addresses in turn, for 20 seconds in all.
Task<Socket> connectSocket(std::string host, int32 port);

/// Waits for connections from this machine.
class ServerSocket {
 public:
  explicit ServerSocket(uint16 port = 0);  ///< 0: any free one
  ~ServerSocket();
  ServerSocket(const ServerSocket&) = delete;

  uint16 port() const { return _port; }
  int descriptor() const { return _socket.descriptor(); }
  /// None when nobody waits.
  Socket accept();

 private:
  Socket _socket;
  uint16 _port;
};

}  // namespace morva
