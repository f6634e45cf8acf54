// What the player does to a piece of equipment.
#pragma once
#include <functional>

#include "net/packets/strengthen.h"
#include "net/requests/bag.h"

namespace morva {

// `done` hears of a yes however late
/// A crysta, by its uuid, goes into a slot. What was there is lost; without a new one, too.
inline Settling<ResultPacket> RequestCrystaAttach(const CristaAttachPacket& wish,
                                                  std::function<void()> done, CancelToken token) {
  return askAndSettle<ResultPacket>(PI_CristaAttach, wish, 30, std::move(token),
                                    ifGranted(std::move(done)), SendItemsAndPurse);
}
/// The crysta in a slot returns to the bag, by a tool. Answers eCristaEx.
inline Settling<ResultPacket> RequestCrystaExtract(const CristaAttachPacket& wish,
                                                   std::function<void()> done, CancelToken token) {
  return askAndSettle<ResultPacket>(PI_CristaExtract, wish, 30, std::move(token),
                                    ifGranted(std::move(done)), SendItemsAndPurse);
}

/// Two pieces of equipment become one: its star shines brighter, or it gets that of the other.
/// Answers EquipSynthesizePacketRes::RESULT.
inline Settling<EquipSynthesizePacketRes> RequestEquipStrengthen(const EquipSynthesizePacket& wish,
                                                                 CancelToken token) {
  return askAndSettle<EquipSynthesizePacketRes>(PI_EquipStrengthen, wish, 30, std::move(token),
                                                kStoredAlready, SendItemsAndPurse);
}
inline Settling<EquipSynthesizePacketRes> RequestEquipAppend(const EquipSynthesizePacket& wish,
                                                             CancelToken token) {
  return askAndSettle<EquipSynthesizePacketRes>(PI_EquipAppend, wish, 30, std::move(token),
                                                kStoredAlready, SendItemsAndPurse);
}

/// A smith strengthens an equipment, by its uuid, or makes an item, by its id.
inline Settling<CreateAndStrengthPacketRes> RequestStrengthItem(const CreateAndStrengthPacket& wish,
                                                                CancelToken token) {
  return askAndSettle<CreateAndStrengthPacketRes>(PI_ItemStrength, wish, 30, std::move(token),
                                                  kStoredAlready, SendItemsAndPurse);
}
inline Settling<CreateAndStrengthPacketRes> RequestCreateItem(const CreateAndStrengthPacket& wish,
                                                              CancelToken token) {
  return askAndSettle<CreateAndStrengthPacketRes>(PI_ItemCreate, wish, 30, std::move(token),
                                                  kStoredAlready, SendItemsAndPurse);
}

}  // namespace morva
