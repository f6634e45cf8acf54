// What a frame is about: a 16-bit id, on the game server's connection or the login server's. A
// question and its answer share one. The ids stand in the header of their feature, one line each:
//
//   constexpr PacketIdToClient PI_MailWrite{0x3200, kOneAtATime};
//
// The build makes the table of their names from these lines.
#pragma once
#include <span>
#include <string>
#include <string_view>

#include "engine/base/types.h"

namespace morva {

/// How an id is spoken.
enum Speech : uint8 {
  kAnswered,    // a server answers, or tells something unasked
  kUnanswered,  // only the client speaks, or nobody
  kSettled,     // a deed: answered, and a yes moves things, money or membership (`net/deed.h`)
  kOneAtATime,  // a deed that costs again: none is asked for while the last one is under way
};

/// Ids are equal when their numbers are.
template <class Server>
struct PacketId {
  uint16 number = 0;
  Speech speech = kAnswered;

  constexpr PacketId() = default;
  constexpr explicit PacketId(uint16 itsNumber, Speech itsSpeech = kAnswered)
      : number(itsNumber), speech(itsSpeech) {}
  constexpr operator uint16() const { return number; }
};
using PacketIdToClient = PacketId<struct GameServerIds>;
using PacketIdToLogin = PacketId<struct LoginServerIds>;

/// `askAndSettle` alone asks for one.
constexpr bool isDeed(PacketIdToClient id) {
  return id.speech == kSettled || id.speech == kOneAtATime;
}

template <class Id>
struct NamedId {
  Id id;
  std::string_view name;
};
std::span<const NamedId<PacketIdToClient>> gameIds();
std::span<const NamedId<PacketIdToLogin>> loginIds();

/// The id's own name, or its number when it has none.
std::string nameOf(PacketIdToClient id);
std::string nameOf(PacketIdToLogin id);

}  // namespace morva
