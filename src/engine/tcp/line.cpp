/*
 * Counts what is on its way between two ends of a connection that both live in this process, and
 * holds an Underway for each direction that has something open. The ends meet in Ports: the first
 * to come for a pair of ports leaves a Line there, the second takes it out. From then on sent()
 * raises the opposite end's count and handled() lowers the caller's own. Where both mutexes are
 * held, that of Ports is locked first.
 */
#include "engine/tcp/line.h"

#include <map>
#include <mutex>
#include <set>

#include "engine/task/scheduler.h"

namespace morva {

struct LineEnd::Line {
  /// What one end has yet to handle.
  struct Way {
    Underway::Turn turn;
    int64 bytes = 0;
    bool open = true;
    std::optional<Underway> underway;

    void add(int64 more) {
      if (!open) return;
      bytes += more;
      if (bytes <= 0)
        underway.reset();
      else if (!underway)
        underway.emplace(turn);
    }
    void close() {
      open = false;
      underway.reset();
    }
  };

  void add(Side to, int64 bytes) {
    std::lock_guard lock(_mutex);
    _ways[to].add(bytes);
  }
  void hangUp(Side side) {
    std::lock_guard lock(_mutex);
    _ways[side].close();
    // No handled() matches this 1, so it lasts until the other end hangs up too.
    _ways[1 - side].add(1);  // the other has yet to notice
  }

 private:
  std::mutex _mutex;
  Way _ways[2]{{Underway::Ours}, {Underway::Others}};  // the client's, the server's
};

struct LineEnd::Ports {
  std::mutex mutex;
  std::set<uint16> listening;
  std::map<std::pair<uint16, uint16>, std::shared_ptr<Line>> halves;  // one end is there yet

  static Ports& all() {
    static auto& ports = *new Ports;  // a socket may outlive every static object
    return ports;
  }
};

LineEnd::LineEnd(Side side, uint16 clientPort, uint16 serverPort) : _side(side) {
  auto& ports = Ports::all();
  std::lock_guard lock(ports.mutex);
  // Without a listener in this process the end has no line, and sent() and handled() do nothing.
  if (!ports.listening.contains(serverPort)) return;
  auto half = ports.halves.find({clientPort, serverPort});
  if (half != ports.halves.end()) {
    _line = std::move(half->second);
    ports.halves.erase(half);
    // Takes back the 1 that the client added below when it came first.
    if (side == Server) _line->add(Server, -1);
  } else {
    _line = ports.halves[{clientPort, serverPort}] = std::make_shared<Line>();
    if (side == Client) _line->add(Server, 1);  // the server has yet to accept
  }
}

LineEnd& LineEnd::operator=(LineEnd&& other) noexcept {
  // The old line passes to `other` and is hung up when that is destroyed.
  std::swap(_line, other._line);
  std::swap(_side, other._side);
  return *this;
}

LineEnd::~LineEnd() {
  if (!_line) return;
  auto& ports = Ports::all();
  {
    std::lock_guard lock(ports.mutex);
    // An end that never met its partner must leave the table, or a later connection with the same
    // ports would be paired with it.
    std::erase_if(ports.halves, [&](const auto& half) { return half.second == _line; });
  }
  _line->hangUp(_side);
}

void LineEnd::sent(int64 bytes) const {
  if (_line) _line->add(_side == Client ? Server : Client, bytes);
}
void LineEnd::handled(int64 bytes) const {
  if (_line) _line->add(_side, -bytes);
}

void LineEnd::listens(uint16 port, bool listens) {
  auto& ports = Ports::all();
  std::lock_guard lock(ports.mutex);
  if (listens)
    ports.listening.insert(port);
  else
    ports.listening.erase(port);
}

}  // namespace morva
