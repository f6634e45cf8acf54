// Whatever the game server says, asked or not: a handler is given only what is a record, and none
// fails at one.
#include "engine/object/scene.h"
#include "net/client_socket.h"
#include "state/customer.h"

/// One frame after the other: two bytes choose the handler, one says how many follow as the
/// payload.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  static const std::vector<uint16> ids = [] {
    std::vector<uint16> all;
    for (uint32 id = 0; id < gameHandlers.size(); ++id)
      if (gameHandlers[id]) all.push_back(uint16(id));
    return all;
  }();

  static auto& socket = SceneObject::create("Connection").add<ClientSocket>();
  socket.ConnectStatus = eConnection::Non;
  customer() = {};
  for (ByteReader frames({data, size}); frames.left() >= 3;) {
    const auto id = ids[frames.big<uint16>() % ids.size()];
    const size_t length = frames.byte();
    try {
      if (gameHandlers[id]->receive(id, frames.take(std::min(length, frames.left())))) std::abort();
    } catch (const DataError&) {
    }
  }
  return 0;
}
