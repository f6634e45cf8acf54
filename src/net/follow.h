// Asks a server for something that it grants or refuses, and has the store follow:
//
//   return askAndFollow(PI_PetRelease, AvatarUuidPacket{pet}, kPatience, std::move(token),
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

template <class Wish, class Follow>
Settling<ResultPacket> askAndFollow(Settled<ResultPacket> id, const Wish& wish, Patience patience,
                                    CancelToken token, Follow follow, Reread reread) {
  return askAndSettle<ResultPacket>(id, wish, patience, std::move(token),
                                    ifGranted(std::move(follow)), reread);
}

/// False when the server refuses or stays silent.
inline Task<bool> isGranted(Task<Reply<ResultPacket>> question) {
  const auto answer = co_await std::move(question);
  co_return answer && answer->result == 0;
}

}  // namespace morva
