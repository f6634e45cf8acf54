/*
 * Opens, connects, accepts and uses TCP sockets that don't block, so that tasks do the waiting by
 * asking once a frame. connectSocket() has the host looked up on a thread of its own, then tries
 * one address after another. beginConnect() and accept() join each socket to a LineEnd, to which
 * send() and receive() report their bytes, so that a stepped clock stands still for traffic within
 * this process. Errors that only mean "not now" become 0 or an empty Socket.
 */
#include "engine/tcp/socket.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <future>
#include <system_error>
#include <thread>

#include "engine/task/scheduler.h"
#include "engine/task/waits.h"

namespace morva {
namespace {

constexpr double kConnectSeconds = 20;

struct Address {
  sockaddr_storage place{};
  // Starts as the room there is, which getsockname() and accept4() must be told; they replace it
  // with the real length.
  socklen_t size = sizeof place;

  sockaddr* get() { return reinterpret_cast<sockaddr*>(&place); }
  uint16 port() const {  // it stands in the same place in both families
    return ntohs(reinterpret_cast<const sockaddr_in*>(&place)->sin_port);
  }
};

[[noreturn]] void fail(int error, const char* doing) {
  throw std::system_error(error, std::generic_category(), doing);
}

std::vector<Address> lookUp(const std::string& host, int32 port) {
  if (port <= 0 || port > 65535) throw std::runtime_error(fmt::format("no such port: {}", port));
  // Asking for one socket type keeps getaddrinfo() from listing an address once per type.
  addrinfo wanted{.ai_flags = AI_NUMERICSERV, .ai_socktype = SOCK_STREAM}, *found = nullptr;
  if (int error = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found))
    throw std::runtime_error(gai_strerror(error));

  std::vector<Address> addresses;
  for (auto* one = found; one; one = one->ai_next) {
    auto& address = addresses.emplace_back();
    address.size = one->ai_addrlen;
    std::memcpy(&address.place, one->ai_addr, one->ai_addrlen);
  }
  freeaddrinfo(found);
  return addresses;
}

/// Without a network this may take half a minute: it has a thread that nobody waits for who quits.
Task<std::vector<Address>> addressesOf(std::string host, int32 port) {
  std::packaged_task<std::vector<Address>()> search([=] { return lookUp(host, port); });
  auto found = search.get_future();
  // Underway can be neither copied nor moved, so a unique_ptr carries it into the thread, where it
  // holds a stepped clock until the search ends. The future of a packaged_task doesn't block when
  // it is destroyed, so a task that is cancelled leaves at once.
  std::thread([search = std::move(search), underway = std::make_unique<Underway>()]() mutable {
    search();
  }).detach();
  co_await until(
      [&] { return found.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
  co_return found.get();
}

int openSocket(int family) {
  int descriptor = ::socket(family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
  if (descriptor < 0) fail(errno, "opening a socket");
  return descriptor;
}

void sendAtOnce(int descriptor) {
  int yes = 1;
  setsockopt(descriptor, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
}

Socket beginConnect(Address address) {
  Socket socket(openSocket(address.place.ss_family));
  sendAtOnce(socket.descriptor());
  // EINPROGRESS is the usual answer of a socket that doesn't block: the attempt goes on, and
  // decided() asks for its end.
  if (connect(socket.descriptor(), address.get(), address.size) && errno != EINPROGRESS)
    fail(errno, "connecting");
  Address own;
  // The system picks the local port during connect(), so this can't come earlier.
  getsockname(socket.descriptor(), own.get(), &own.size);
  socket.join({LineEnd::Client, own.port(), address.port()});
  return socket;
}

bool decided(const Socket& socket) {
  pollfd look{.fd = socket.descriptor(), .events = POLLOUT, .revents = 0};
  // Errors and hang-ups count as well, so true says only that the attempt is over; errorOf() tells
  // how it went.
  return poll(&look, 1, 0) != 0;
}

int errorOf(const Socket& socket) {
  int error = 0;
  socklen_t size = sizeof error;
  return getsockopt(socket.descriptor(), SOL_SOCKET, SO_ERROR, &error, &size) ? errno : error;
}

Task<Socket> connectTo(Address address, double seconds) {
  Socket socket = beginConnect(address);
  if (!co_await until([&] { return decided(socket); }, seconds)) fail(ETIMEDOUT, "connecting");
  if (int error = errorOf(socket)) fail(error, "connecting");
  co_return socket;
}

bool wouldWait(int error) { return error == EAGAIN || error == EWOULDBLOCK || error == EINTR; }

}  // namespace

Task<Socket> connectSocket(std::string host, int32 port) {
  auto addresses = co_await addressesOf(std::move(host), port);
  for (size_t i = 0;; ++i) {
    try {
      // With 4 addresses each gets 5 seconds. A std::system_error leads on to the next address,
      // and that of the last one goes to the caller.
      co_return co_await connectTo(addresses.at(i), kConnectSeconds / double(addresses.size()));
    } catch (const std::system_error&) {
      if (i + 1 == addresses.size()) throw;
    }
  }
}

Socket::~Socket() {
  if (*this) close(_descriptor);
}

// Both moves rest on this: a new Socket gives away its empty state, and an assigned one hands its
// old connection to `other`, which closes it when destroyed.
void Socket::swap(Socket& other) noexcept {
  std::swap(_descriptor, other._descriptor);
  std::swap(_line, other._line);
  std::swap(_unhandled, other._unhandled);
}

size_t Socket::receive(std::span<uint8> space) {
  // What the last call gave counts as handled only now, when the caller comes back for more. So a
  // call without space still has an effect.
  _line.handled(int64(std::exchange(_unhandled, 0)));
  if (space.empty()) return 0;
  ssize_t count = recv(_descriptor, space.data(), space.size(), 0);
  if (count > 0) return _unhandled = size_t(count);
  if (count == 0) throw std::system_error(ECONNRESET, std::generic_category(), "receiving");
  if (!wouldWait(errno)) fail(errno, "receiving");
  return 0;
}

size_t Socket::send(ByteView bytes) {
  _line.sent(int64(bytes.size()));  // first: the other side may be quick
  ssize_t count = ::send(_descriptor, bytes.data(), bytes.size(), MSG_NOSIGNAL);
  // Kept at once, since the calls that follow may change errno.
  const int error = errno;
  const size_t taken = count < 0 ? 0 : size_t(count);
  // Takes back what the system didn't accept: with 60 of 100 bytes taken, 100 were added above and
  // this adds -40.
  _line.sent(int64(taken) - int64(bytes.size()));
  if (count < 0 && !wouldWait(error)) fail(error, "sending");
  return taken;
}

ServerSocket::ServerSocket(uint16 port) : _socket(openSocket(AF_INET)) {
  int yes = 1;
  setsockopt(descriptor(), SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  Address place;
  *reinterpret_cast<sockaddr_in*>(&place.place) = {
      .sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  // For port 0 the system chooses one in bind(), and getsockname() finds out which.
  if (bind(descriptor(), place.get(), sizeof(sockaddr_in)) || listen(descriptor(), 16) ||
      getsockname(descriptor(), place.get(), &place.size))
    fail(errno, "listening");
  // A client's end gets a line only if its port is listed by then, so this comes before anyone can
  // learn the port from here.
  LineEnd::listens(_port = place.port(), true);
}

ServerSocket::~ServerSocket() { LineEnd::listens(_port, false); }

Socket ServerSocket::accept() {
  Address client;
  Socket socket(accept4(descriptor(), client.get(), &client.size, SOCK_NONBLOCK | SOCK_CLOEXEC));
  if (!socket) {
    if (!wouldWait(errno)) fail(errno, "accepting");
    return socket;
  }
  sendAtOnce(socket.descriptor());
  // The same pair in the same order as in beginConnect(), or the two ends wouldn't meet.
  socket.join({LineEnd::Server, client.port(), _port});
  return socket;
}

}  // namespace morva
