/*
 * A small HTTP server on this machine's own address that answers from registered handlers and can
 * misbehave on request. One thread accepts, and each connection gets a thread that reads one
 * request, answers it and closes. The mutex guards handlers, recorded requests, connections and
 * the counts behind held answers. An answer's fault decides whether it is sent whole, cut,
 * garbled, held until release(), or not at all.
 */
#include "sampleworld/web/web_server.h"

#include <arpa/inet.h>
#include <fmt/format.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <optional>
#include <system_error>

namespace morva::sample {
namespace {

constexpr size_t kLargestRequest = 16 << 20;

// One call may send only a part, so it goes on with the rest. MSG_NOSIGNAL keeps a client that has
// gone from ending the process with SIGPIPE.
void send(int socket, std::string_view bytes) {
  while (!bytes.empty()) {
    auto sent = ::send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (sent <= 0) return;
    bytes.remove_prefix(size_t(sent));
  }
}

// Peeks without waiting or taking anything: 0 means that the client closed, while EAGAIN means
// that it is there but silent.
bool clientLeft(int socket) {
  char byte;
  auto read = ::recv(socket, &byte, 1, MSG_PEEK | MSG_DONTWAIT);
  return read == 0 || (read < 0 && errno != EAGAIN && errno != EWOULDBLOCK);
}

void awaitEnd(int socket) {
  char byte;
  while (::recv(socket, &byte, 1, 0) > 0) continue;
}

/// Cuts `text` behind `end` and gives what stood before it.
std::string take(std::string& text, std::string_view end) {
  // Without `end` in it, the whole text is taken and nothing remains.
  auto at = std::min(text.find(end), text.size());
  std::string taken = text.substr(0, at);
  text.erase(0, at + end.size());
  return taken;
}

std::optional<WebRequest> receive(int socket) {
  std::string bytes;
  // False when the client closes, when reading fails or when the bytes reach the limit; the
  // request is then dropped.
  auto more = [&] {
    char piece[16384];
    auto size = ::recv(socket, piece, sizeof piece, 0);
    if (size > 0) bytes.append(piece, size_t(size));
    return size > 0 && bytes.size() < kLargestRequest;
  };
  while (bytes.find("\r\n\r\n") == bytes.npos)
    if (!more()) return {};

  std::string head = take(bytes, "\r\n\r\n"), line = take(head, "\r\n");
  WebRequest request;
  // The address goes into query first and the path is then cut from its front: "/a?b=1" becomes
  // "/a" and "b=1".
  request.method = take(line, " ");
  request.query = take(line, " ");
  request.path = take(request.query, "?");
  // Addresses are put together from pieces, and a double slash means no more than one.
  for (size_t at; (at = request.path.find("//")) != std::string::npos;) request.path.erase(at, 1);
  while (!head.empty()) {
    line = take(head, "\r\n");
    std::string name = take(line, ":");
    // Header names count the same in any case, so they are kept in small letters, as the search
    // for content-length needs.
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
    request.headers[name] = line.substr(std::min(line.find_first_not_of(' '), line.size()));
  }
  size_t size = std::strtoul(request.headers["content-length"].c_str(), nullptr, 10);
  while (bytes.size() < size)
    if (!more()) return {};
  request.body = std::move(bytes);
  return request;
}

std::string written(const WebAnswer& answer) {
  std::string text = fmt::format("HTTP/1.1 {} .\r\nContent-Length: {}\r\nConnection: close\r\n",
                                 answer.status, answer.body.size());
  for (const auto& [name, value] : answer.headers) text += name + ": " + value + "\r\n";
  return text + "\r\n" + answer.body;
}

}  // namespace

// The body is searched before the query, and the first match wins. A missing field and an empty
// one both give "".
std::string WebRequest::field(std::string_view name) const {
  for (std::string fields : {body, query})
    while (!fields.empty()) {
      std::string value = take(fields, "&");
      if (urlUnescaped(take(value, "=")) == name) return urlUnescaped(value);
    }
  return "";
}

WebServer::WebServer(int port) : _listener(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  int yes = 1;
  ::setsockopt(_listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(uint16_t(port))};
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  auto* plain = reinterpret_cast<sockaddr*>(&address);
  bool bound = ::bind(_listener, plain, size) == 0;
  // If the wanted port can't be had, port 0 lets the system choose one, and getsockname() then
  // tells which.
  if (!bound) address.sin_port = 0, bound = ::bind(_listener, plain, size) == 0;
  if (!bound || ::listen(_listener, 64) || ::getsockname(_listener, plain, &size))
    throw std::system_error(errno, std::generic_category(), "web server");
  _port = ntohs(address.sin_port);
  _accepting = std::thread([this] { accept(); });
}

WebServer::~WebServer() {
  {
    std::lock_guard lock(_mutex);
    _stop = true;
    // Wakes threads that wait in recv(). Those that are over have closed their socket, and its
    // number may already belong to something else.
    for (auto& connection : _connections)
      if (!connection.over) ::shutdown(connection.socket, SHUT_RDWR);
  }
  _released.notify_all();
  ::shutdown(_listener, SHUT_RDWR);
  // Once this thread has ended nobody adds connections, so the list can be walked without the
  // lock. Their threads need that lock to finish, so it mustn't be held while joining them.
  _accepting.join();
  for (auto& connection : _connections) connection.thread.join();
  ::close(_listener);
}

std::string WebServer::url(std::string_view path) const {
  return fmt::format("http://127.0.0.1:{}{}", _port, path);
}

void WebServer::on(std::string path, Handler handler) {
  std::lock_guard lock(_mutex);
  _handlers[std::move(path)] = std::move(handler);
}
void WebServer::on(std::string path, WebAnswer answer) {
  on(std::move(path), [answer = std::move(answer)](const WebRequest&) { return answer; });
}

// Returns only when no request is held any more. One that is held afterwards needs another
// release.
void WebServer::release() {
  std::unique_lock lock(_mutex);
  ++_releases;
  _released.notify_all();
  _released.wait(lock, [&] { return _held == 0; });
}

std::vector<WebRequest> WebServer::requests() const {
  std::lock_guard lock(_mutex);
  return _requests;
}

void WebServer::accept() {
  for (;;) {
    int socket = ::accept4(_listener, nullptr, nullptr, SOCK_CLOEXEC);
    std::lock_guard lock(_mutex);
    if (_stop || (socket < 0 && errno == EINVAL)) {
      if (socket >= 0) ::close(socket);
      return;
    }
    if (socket < 0) continue;
    // Joining under the lock doesn't block for long: a thread marks itself over as its last step
    // under that same lock.
    std::erase_if(_connections, [](Connection& old) {
      if (old.over) old.thread.join();
      return old.over;
    });
    auto& connection = _connections.emplace_back(Connection{.socket = socket});
    // The thread keeps a reference to its entry, so the container must not move entries when
    // others come or go.
    connection.thread = std::thread([this, &connection] {
      serve(connection.socket);
      std::lock_guard lock(_mutex);
      ::close(connection.socket);
      connection.over = true;
    });
  }
}

// Handlers run under the lock, one at a time, and so must not call on(), requests() or release().
// Requests that no handler matches are recorded too.
WebAnswer WebServer::answer(const WebRequest& request) {
  std::lock_guard lock(_mutex);
  _requests.push_back(request);
  // In falling order a longer path stands before those that it begins with.
  for (const auto& [path, handler] : _handlers)
    if (request.path == path || (path.ends_with('/') && request.path.starts_with(path)))
      return handler(request);
  return {.status = 404};
}

void WebServer::serve(int socket) {
  auto request = receive(socket);
  if (!request) return;
  WebAnswer answer = this->answer(*request);
  std::string text = written(answer);
  std::unique_ptr<Underway> released;
  switch (answer.fault) {
    case WebAnswer::None:
      break;
    case WebAnswer::Held:
      released = hold(socket);
      break;
    case WebAnswer::Refused:
      return;
    case WebAnswer::Cut:
      // Content-Length still tells the full size, so the client can notice the loss: of 5 bytes, 3
      // are missing.
      text.resize(text.size() - (answer.body.size() + 1) / 2);
      break;
    case WebAnswer::Garbage:
      text = "\x01\x02 what is this?\r\n\r\n";
      break;
  }
  send(socket, text);
  // Keeps `released` alive until the client closes or the server shuts the socket down.
  if (released) awaitEnd(socket);
}

std::unique_ptr<Underway> WebServer::hold(int socket) {
  std::unique_lock lock(_mutex);
  ++_held;
  // An interim answer, which shows the client that its request has arrived; the final one follows
  // on the same connection.
  send(socket, "HTTP/1.1 102 .\r\n\r\n");
  int before = _releases;
  // A client that leaves notifies nobody, so the wait wakes every 2 ms to look. It gives up the
  // lock meanwhile, which lets release() in.
  while (!_stop && _releases == before && !clientLeft(socket))
    _released.wait_for(lock, std::chrono::milliseconds(2));
  // Made before the count falls, so it already exists when release() returns.
  auto released = std::make_unique<Underway>();
  --_held;
  _released.notify_all();
  return released;
}

}  // namespace morva::sample
