// Asks a server for something that it grants or refuses, and has the store follow:
//
//   return askAndFollow(PI_PetRelease, AvatarUuidPacket{pet}, kPets, std::move(token),
//                       [=] { herd().remove(pet); }, kToldOnlyOnce);
//
// A yes counts however late it comes, and whether or not the asker has waited.
#pragma once
#include "net/ask.h"

namespace morva {

/// For `askAndSettle`.
template <class Follow>
auto ifGranted(Follow follow) {
  return [follow = std::move(follow)](const ResultPacket& answer) {
    if (answer.result == 0) follow();
  };
}

/// False when the server refuses or stays silent.
template <class Wish, class Follow>
Task<bool> askAndFollow(Settled<ResultPacket> id, Wish wish, Patience patience, CancelToken token,
                        Follow follow, Reread reread) {
  const auto answer = co_await askAndSettle<ResultPacket>(
      id, std::move(wish), patience, std::move(token), ifGranted(std::move(follow)), reread);
  co_return answer && answer->result == 0;
}

}  // namespace morva
