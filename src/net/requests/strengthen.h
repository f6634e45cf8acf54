// What the player does to a piece of equipment.
#pragma once
#include "net/ask.h"
#include "net/packets/strengthen.h"

namespace morva {

/// A crysta, by its uuid, goes into a slot. What was there is lost; without a new one, too.
inline Task<Reply<ResultPacket>> RequestCrystaAttach(const CristaAttachPacket& wish,
                                                     CancelToken token) {
  return ask<ResultPacket>(PI_CristaAttach, wish, 30, std::move(token));
}
/// The crysta in a slot returns to the bag, by a tool. Answers eCristaEx.
inline Task<Reply<ResultPacket>> RequestCrystaExtract(const CristaAttachPacket& wish,
                                                      CancelToken token) {
  return ask<ResultPacket>(PI_CristaExtract, wish, 30, std::move(token));
}

}  // namespace morva
