// A TCP socket that never makes the frame wait.
#pragma once
#include <span>
#include <string>

#include "engine/base/bytes.h"
#include "engine/task/task.h"

namespace morva {

/// Its failures are std::system_error.
class Socket {
 public:
  Socket() = default;
  explicit Socket(int descriptor) : _descriptor(descriptor) {}
  Socket(Socket&& other) noexcept : _descriptor(std::exchange(other._descriptor, -1)) {}
  Socket& operator=(Socket&& other) noexcept {
    std::swap(_descriptor, other._descriptor);
    return *this;
  }
  ~Socket();

  explicit operator bool() const { return _descriptor >= 0; }
  int descriptor() const { return _descriptor; }

  /// Takes what has arrived, as far as there is space. Throws when the peer has closed.
  size_t receive(std::span<uint8> space);
  /// Gives away as much as the system takes at once.
  size_t send(ByteView bytes);

 private:
  int _descriptor = -1;
};

/// Tries the host's addresses in turn, for 20 seconds in all.
Task<Socket> connectSocket(std::string host, int32 port);

}  // namespace morva
