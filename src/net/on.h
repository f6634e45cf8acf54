// Receive handlers are free functions that take the record that came, and say so beside themselves:
//
//   void RecieveMonsterMove(const MonsterMovePacketRes& move) { ... }
//   const auto monsterMove = on<RecieveMonsterMove>();
//
//   void RecieveItemDispose(const ResultPacket& answer) { ... }
//   const auto itemDispose = on<RecieveItemDispose>(PI_ItemDispose);  // many ids share this record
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

struct Handler {
  /// Reads the record and calls the handler. Throws a DataError if the payload is no such record,
  /// and returns what the handler threw.
  std::exception_ptr (*receive)(uint16 id, ByteView payload);
  std::string_view (*record)();  // its name
  std::string_view name;         // of the function
};
using ReceiveTable = std::array<const Handler*, 0x10000>;  // by id; null where nobody listens

extern ReceiveTable gameHandlers, loginHandlers;

namespace detail {

template <class Taken>
struct RecordOf {
  using Type = Taken;
};
template <class Shared>
struct RecordOf<std::shared_ptr<Shared>> {
  using Type = std::remove_const_t<Shared>;
};

template <class Taken>
auto readAs(ByteView payload) {
  using Record = typename RecordOf<Taken>::Type;
  if constexpr (std::is_same_v<Record, Taken>)
    return Wire<Record>::read(payload);
  else
    return std::make_shared<Record>(Wire<Record>::read(payload));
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
  using Record = typename RecordOf<std::remove_cvref_t<Taken>>::Type;
  static std::exception_ptr receive(uint16, ByteView payload) {
    auto record = readAs<std::remove_cvref_t<Taken>>(payload);
    return attempt([&] { handler(std::move(record)); });
  }
};
template <class Id, class Taken, void (*handler)(Id, Taken)>
struct Receiver<handler> {
  using Record = typename RecordOf<std::remove_cvref_t<Taken>>::Type;
  static std::exception_ptr receive(uint16 id, ByteView payload) {
    auto record = readAs<std::remove_cvref_t<Taken>>(payload);
    return attempt([&] { handler(Id(id), std::move(record)); });
  }
};

template <auto handler>
constexpr std::string_view nameOfHandler() {
  std::string_view text = __PRETTY_FUNCTION__;  // "... [handler = &morva::RecieveItemDispose]"
  text.remove_prefix(text.find('&') + 1);
  text.remove_suffix(1);
  return text;
}

template <auto handler>
constexpr Handler entry{Receiver<handler>::receive, Wire<typename Receiver<handler>::Record>::name,
                        nameOfHandler<handler>()};

void listen(PacketIdToClient id, const Handler& handler);
void listen(PacketIdToLogin id, const Handler& handler);

}  // namespace detail

/// Makes `handler` the one that gets the frames of these ids, or of the one that its record bears.
/// Two handlers for one id stop the program at its start.
template <auto handler, class... Ids>
[[nodiscard]] bool on(Ids... ids) {
  if constexpr (sizeof...(ids) == 0)
    detail::listen(detail::Receiver<handler>::Record::id, detail::entry<handler>);
  else
    (detail::listen(ids, detail::entry<handler>), ...);
  return true;
}

}  // namespace morva
