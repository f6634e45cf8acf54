/*
 * Opens TCP connections and moves bytes without blocking. connectSocket looks the host up on a
 * worker, then tries one address after another, polling each until it is decided or its time is
 * up. Receiving and sending return 0 when the system would have to wait, and throw
 * std::system_error for real failures.
 */
#include "net/socket.h"

#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

#include "engine/task/worker.h"

namespace morva {
namespace {

constexpr double kConnectSeconds = 20;

struct Address {
  sockaddr_storage place{};
  socklen_t size = 0;
};

std::vector<Address> lookUp(const std::string& host, int32 port) {
  if (port <= 0 || port > 65535) throw std::runtime_error(fmt::format("no such port: {}", port));
  addrinfo wanted{.ai_flags = AI_NUMERICSERV, .ai_socktype = SOCK_STREAM}, *found = nullptr;
  if (int error = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found))
    throw std::runtime_error(fmt::format("{}: {}", host, gai_strerror(error)));

  std::vector<Address> addresses;
  for (auto* one = found; one; one = one->ai_next) {
    auto& address = addresses.emplace_back();
    address.size = one->ai_addrlen;
    std::memcpy(&address.place, one->ai_addr, one->ai_addrlen);
  }
  freeaddrinfo(found);
  return addresses;
}

Socket beginConnect(const Address& address) {
  Socket socket(::socket(address.place.ss_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
  if (!socket) return socket;
  int yes = 1;
  // Small packets leave at once instead of waiting to be joined with later ones.
  setsockopt(socket.descriptor(), IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
  auto* place = reinterpret_cast<const sockaddr*>(&address.place);
  if (connect(socket.descriptor(), place, address.size) && errno != EINPROGRESS) return {};
  return socket;
}

// Also true for a failed attempt, since poll reports errors unasked; errorOf then tells which it
// was.
bool decided(const Socket& socket) {
  pollfd look{.fd = socket.descriptor(), .events = POLLOUT};
  return poll(&look, 1, 0) != 0;
}

int errorOf(const Socket& socket) {
  int error = 0;
  socklen_t size = sizeof error;
  return getsockopt(socket.descriptor(), SOL_SOCKET, SO_ERROR, &error, &size) ? errno : error;
}

bool wouldWait(int error) { return error == EAGAIN || error == EWOULDBLOCK || error == EINTR; }

[[noreturn]] void fail(int error, const char* doing) {
  throw std::system_error(error, std::generic_category(), doing);
}

}  // namespace

Socket::~Socket() {
  if (*this) close(_descriptor);
}

size_t Socket::receive(std::span<uint8> space) {
  // Without space recv would return 0, which below means that the server has closed.
  if (space.empty()) return 0;
  ssize_t count = recv(_descriptor, space.data(), space.size(), 0);
  if (count > 0) return size_t(count);
  if (count == 0) fail(ENOTCONN, "the server has closed the connection");
  if (!wouldWait(errno)) fail(errno, "receiving");
  return 0;
}

size_t Socket::send(ByteView bytes) {
  // MSG_NOSIGNAL turns a broken connection into an EPIPE error; otherwise SIGPIPE could end the
  // process.
  ssize_t count = ::send(_descriptor, bytes.data(), bytes.size(), MSG_NOSIGNAL);
  if (count >= 0) return size_t(count);
  if (!wouldWait(errno)) fail(errno, "sending");
  return 0;
}

Task<Socket> connectSocket(std::string host, int32 port) {
  // getaddrinfo may block for seconds, so it must not run where the frame would wait for it.
  auto addresses = co_await onWorker([=] { return lookUp(host, port); });
  int error = 0;
  for (const auto& address : addresses) {
    Socket socket = beginConnect(address);
    error = errno;
    if (!socket) continue;
    // The addresses share the time evenly: four of them get 5 seconds each.
    bool inTime =
        co_await until([&] { return decided(socket); }, kConnectSeconds / double(addresses.size()));
    error = inTime ? errorOf(socket) : ETIMEDOUT;
    if (error == 0) co_return socket;
  }
  fail(error, "connecting");
}

}  // namespace morva
