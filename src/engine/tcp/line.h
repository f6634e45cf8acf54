// Both ends of a connection inside this process, as when a test runs its server itself: while
// something is on its way between them, a stepped clock stands still.
#pragma once
#include <memory>

#include "engine/base/types.h"

namespace morva {

/// One of the two ends. A connection that leaves the process has none.
class LineEnd {
 public:
  enum Side { Client, Server };

  LineEnd() = default;
  /// The end of the connection between these two ports.
  LineEnd(Side side, uint16 clientPort, uint16 serverPort);
  LineEnd(LineEnd&& other) noexcept = default;
  LineEnd& operator=(LineEnd&& other) noexcept;
  ~LineEnd();

  void sent(int64 bytes) const;
  void handled(int64 bytes) const;

  /// Says on which ports this process listens.
  static void listens(uint16 port, bool listens);

 private:
  struct Line;
  struct Ports;

  std::shared_ptr<Line> _line;
  Side _side = Client;
};

}  // namespace morva
