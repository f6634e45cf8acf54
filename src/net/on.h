// Receive handlers are free functions that take the record that came. Beside each stands its id:
//
//   void RecieveItemDispose(const ResultPacket& answer) { ... }
//   const auto itemDispose = on<RecieveItemDispose>(PI_ItemDispose);
//
// A handler may take its record as std::shared_ptr, to keep it, and the id before the record, when
// it serves several.
#pragma once
#include <array>
#include <exception>
#include <memory>

#include "net/packets/packet_ids.h"
#include "net/packets/wire.h"

namespace morva {

/// Reads a record and calls its handler. Throws a DataError if the payload is no such record, and
/// returns what the handler threw.
using Receive = std::exception_ptr (*)(uint16 id, ByteView payload);
using ReceiveTable = std::array<Receive, 0x10000>;  // by id; null where nobody listens

extern ReceiveTable gameHandlers, loginHandlers;

namespace detail {

template <class Taken>
auto readAs(ByteView payload) {
  using Record = std::remove_cvref_t<Taken>;
  if constexpr (requires(Record shared) { shared.use_count(); })
    return std::make_shared<typename Record::element_type>(
        Wire<std::remove_const_t<typename Record::element_type>>::read(payload));
  else
    return Wire<Record>::read(payload);
}

template <class Call>
std::exception_ptr attempt(const Call& call) {
  try {
    call();
    return nullptr;
  } catch (...) {
    return std::current_exception();
  }
}

template <auto handler>
struct Receiver;
template <class Taken, void (*handler)(Taken)>
struct Receiver<handler> {
  static std::exception_ptr receive(uint16, ByteView payload) {
    auto record = readAs<Taken>(payload);
    return attempt([&] { handler(std::move(record)); });
  }
};
template <class Id, class Taken, void (*handler)(Id, Taken)>
struct Receiver<handler> {
  static std::exception_ptr receive(uint16 id, ByteView payload) {
    auto record = readAs<Taken>(payload);
    return attempt([&] { handler(Id(id), std::move(record)); });
  }
};

void listen(PacketIdToClient id, Receive receive);  // throws if the id has a handler already
void listen(PacketIdToLogin id, Receive receive);

}  // namespace detail

/// Makes `handler` the one that gets the frames of these ids. Two handlers for one id stop the
/// program at its start.
template <auto handler, class... Ids>
[[nodiscard]] bool on(Ids... ids) {
  (detail::listen(ids, detail::Receiver<handler>::receive), ...);
  return true;
}

}  // namespace morva
