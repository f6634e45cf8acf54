// Shows what happened, in the order in which it did. A presenter takes the record that came, by
// value when it keeps parts of it, and says so beside itself:
//
//   void mesAbnormalAdd(const MesAbnormalPacket& ailments) { ... }
//   const auto abnormalAdd = shows<mesAbnormalAdd>(PI_MesAddAbnormal);
#pragma once
#include "state/message.h"

namespace morva {

using MessagePresenter = void (*)(ServerMessage::Body& body);

namespace detail {

void show(PacketIdToClient id, MessagePresenter presenter);

template <auto presenter>
struct Presented;
template <class Taken, void (*presenter)(Taken)>
struct Presented<presenter> {
  static void present(ServerMessage::Body& body) {
    presenter(std::move(std::get<std::remove_cvref_t<Taken>>(body)));
  }
};
template <void (*presenter)()>
struct Presented<presenter> {
  static void present(ServerMessage::Body&) { presenter(); }
};

}  // namespace detail

/// Two presenters for one message stop the program at its start.
template <auto presenter, class... Ids>
[[nodiscard]] bool shows(Ids... ids) {
  (detail::show(ids, detail::Presented<presenter>::present), ...);
  return true;
}

namespace NativeConnection {

/// Shows all that waits. Ten times a second, in the field and on the island.
void getServerMessageFromNative();

}  // namespace NativeConnection
}  // namespace morva
