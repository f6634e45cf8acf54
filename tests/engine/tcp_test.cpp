/*
 * Sends letters over a local connection to a thread that echoes them, while the engine's clock is
 * stepped by hand. Frames must wait in real time for answers that are on their way, yet move the
 * clock by no more than they were told.
 */
#include <poll.h>

#include <thread>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/task/waits.h"
#include "engine/tcp/socket.h"

namespace morva {
namespace {

/// Sends back what it gets, on a thread of its own and after some thought.
class Echo {
 public:
  ServerSocket door;

  ~Echo() {
    _stop = true;
    _thread.join();
  }

 private:
  void serve() try {
    Socket line;
    uint8 bytes[16];
    while (!_stop) {
      // Watches the door until a client has come, and after that the line. Waiting one millisecond
      // at a time lets the loop notice the stop flag soon.
      pollfd look{
          .fd = line ? line.descriptor() : door.descriptor(), .events = POLLIN, .revents = 0};
      if (poll(&look, 1, 1) <= 0) continue;
      if (!line) line = door.accept();
      while (size_t count = line.receive(bytes)) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        line.send({bytes, count});
      }
    }
  } catch (const std::system_error&) {  // the client has hung up
  }

  std::atomic<bool> _stop = false;
  // Declared last, since the thread starts at once and uses the door and the flag.
  std::thread _thread{[this] { serve(); }};
};

TEST(Tcp, aSteppedClockWaitsForWhatIsOnItsWayInsideTheProcess) {
  clock().stop();
  Echo echo;
  auto connecting = connectSocket("127.0.0.1", echo.door.port());
  while (!connecting.done()) stepFrame();
  Socket socket = connecting.result();

  const double before = clock().frameTime();
  std::string heard;
  auto listen = [](Socket* socket, std::string* heard) -> Task<> {
    for (uint8 byte;; co_await nextFrame())
      while (socket->receive({&byte, 1})) *heard += char(byte);
  }(&socket, &heard);
  for (char letter : {'a', 'b', 'c'}) {
    const uint8 byte = uint8(letter);
    socket.send({&byte, 1});
    stepFrame(1);
  }
  stepFrame(1);
  EXPECT_EQ(heard, "abc");
  // Three frames with a letter and one more for the last answer, each of one second.
  EXPECT_NEAR(clock().frameTime() - before, 4, 0.01);
  // Ends the listening task, which loops forever and points to locals of this test.
  resetGlobals();
}

}  // namespace
}  // namespace morva
