/*
 * Looks up one of the world's numbers by its place; there is none without a socket or past the end
 * of what was told.
 */
#include "net/environment.h"

#include "net/client_socket.h"

namespace morva {

std::optional<int32> environmentValue(EnvironmentValue place) {
  const auto socket = ClientSocket::Instance();
  if (!socket || size_t(place) >= socket->environment.size()) return {};
  return socket->environment[size_t(place)];
}

}  // namespace morva
