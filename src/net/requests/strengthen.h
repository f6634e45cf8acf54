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

/// Two pieces of equipment become one: its star shines brighter, or it gets that of the other.
/// Answers EquipSynthesizePacketRes::RESULT.
inline Task<Reply<EquipSynthesizePacketRes>> RequestEquipStrengthen(
    const EquipSynthesizePacket& wish, CancelToken token) {
  return ask<EquipSynthesizePacketRes>(PI_EquipStrengthen, wish, 30, std::move(token));
}
inline Task<Reply<EquipSynthesizePacketRes>> RequestEquipAppend(const EquipSynthesizePacket& wish,
                                                                CancelToken token) {
  return ask<EquipSynthesizePacketRes>(PI_EquipAppend, wish, 30, std::move(token));
}

/// A smith strengthens an equipment, by its uuid, or makes an item, by its id.
inline Task<Reply<CreateAndStrengthPacketRes>> RequestStrengthItem(
    const CreateAndStrengthPacket& wish, CancelToken token) {
  return ask<CreateAndStrengthPacketRes>(PI_ItemStrength, wish, 30, std::move(token));
}
inline Task<Reply<CreateAndStrengthPacketRes>> RequestCreateItem(
    const CreateAndStrengthPacket& wish, CancelToken token) {
  return ask<CreateAndStrengthPacketRes>(PI_ItemCreate, wish, 30, std::move(token));
}

}  // namespace morva
