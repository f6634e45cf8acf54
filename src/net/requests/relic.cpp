#include "net/requests/relic.h"

#include "net/requests/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/message.h"
#include "state/relic.h"

namespace morva {
namespace {

bool grants(const ResultPacket& answer) { return answer.result == 0; }
bool grants(const RelicCrystalPacket& crystal) { return crystal.crystId != -1; }
bool grants(const ItemPacket& item) { return item.id != -1; }
bool grants(const RelicCrystalDestroyPacketRes& answer) {
  return answer.result == 0 || answer.result == 1;
}

void readGlass() { send(PI_RelicInfo); }

constexpr Patience kHoweverLong{10, Patience::WaitsOn};

/// `follow` has the store do what the server did.
template <class Answer, class Wish, class Follow>
Task<Granted<Answer>> change(Settled<Answer> id, Wish wish, Follow follow) {
  const auto settle = [follow](const Answer& answer) {
    if (!grants(answer)) return;
    follow(customer().part<RelicGlass>(), answer);
    customer().raise(CHANGE_FLAG::ITEM);
  };
  const auto reply =
      co_await askAndSettle<Answer>(id, std::move(wish), kHoweverLong, {}, settle, readGlass)
          .showsItself();
  if (!reply || !grants(*reply)) co_return nullptr;
  co_return reply.record;
}

Task<Granted<RelicCrystalPacket>> reroll(Settled<RelicCrystalPacket> id,
                                         RelicCrystalPacket crystal) {
  return change<RelicCrystalPacket>(id, crystal, [=](RelicGlass& glass, const auto& now) {
    glass.remove(crystal);
    glass.add(now);
  });
}

}  // namespace

Task<Reply<RelicInfoPacketRes>> RequestRelicInfo(CancelToken token) {
  return ask<RelicInfoPacketRes>(PI_RelicInfo, 10, std::move(token));
}

Task<Granted<ResultPacket>> RequestRelicSet(RelicCrystalSettingItemPacket crystal) {
  return change<ResultPacket>(PI_RelicCrystalSet, crystal,
                              [=](RelicGlass& glass, const auto&) { glass.put(crystal); });
}

Task<Granted<ResultPacket>> RequestRelicUnset(RelicCrystalSettingItemPacket crystal) {
  return change<ResultPacket>(PI_RelicCrystalUnset, crystal,
                              [=](RelicGlass& glass, const auto&) { glass.take(crystal); });
}

Task<Granted<ResultPacket>> RequestRelicMove(RelicCrystalMovePacket move) {
  return change<ResultPacket>(PI_RelicCrystalMove, move, [=](RelicGlass& glass, const auto&) {
    auto crystal = move.old;
    glass.take(crystal);
    crystal.x = move.xNew, crystal.y = move.yNew, crystal.rotation = move.rotationNew;
    glass.put(crystal);
  });
}

Task<Granted<ResultPacket>> RequestRelicAllPickup() {
  return change<ResultPacket>(PI_RelicCrystaAllPickup, ZeroPacket{},
                              [](RelicGlass& glass, const auto&) { glass.takeAll(); });
}

Task<Granted<ResultPacket>> RequestRelicUnlock(int32 points) {
  return change<ResultPacket>(PI_RelicGlassUnlock, PacketInt{1},
                              [=](RelicGlass& glass, const auto&) {
                                ++glass.size;
                                glass.gain(-points);
                              });
}

Task<Granted<ResultPacket>> RequestRelicGlassType(int8 type) {
  return change<ResultPacket>(
      PI_RelicGlassSetType, RelicGlassSetTypePacket{type}, [=](RelicGlass&, const auto&) {
        customer().part<ServerMessageManager>().PushBack(
            PI_RelicGlassGetType, RelicGlassGetTypePacket{customer().loginAvatarUuid, type});
      });
}

Task<Granted<RelicCrystalPacket>> RequestRelicOpen(int32 item) {
  const auto reply = co_await RequestItemUse<RelicCrystalPacket, PI_RelicItemUseResultMes>(
                         item, kHoweverLong, {}, readGlass)
                         .showsItself();  // the crystal's own handler adds it
  if (!reply || !grants(*reply)) co_return nullptr;
  co_return reply.record;
}

Task<Granted<RelicCrystalPacket>> RequestRelicNewColor(RelicCrystalPacket crystal) {
  return reroll(PI_RelicCrystalNewColor, crystal);
}

Task<Granted<RelicCrystalPacket>> RequestRelicNewType(RelicCrystalPacket crystal) {
  return reroll(PI_RelicCrystalNewType, crystal);
}

Task<Granted<ItemPacket>> RequestRelicToItem(RelicCrystalPacket crystal, int32 points) {
  return change<ItemPacket>(PI_RelicCrystalToItem, crystal,
                            [=](RelicGlass& glass, const ItemPacket& item) {
                              glass.remove(crystal);
                              glass.gain(-points);
                              customer().part<ItemBag>().add(item);
                            });
}

Task<Granted<RelicCrystalDestroyPacketRes>> RequestRelicDestroy(RelicCrystalPacket crystal,
                                                                int32 support) {
  return change<RelicCrystalDestroyPacketRes>(PI_RelicCrystalDestroy,
                                              RelicCrystalDestroyPacket{crystal, support},
                                              [=](RelicGlass& glass, const auto& answer) {
                                                glass.remove(crystal);
                                                glass.gain(answer.pointDeltaActual);
                                              });
}

Settling<GenerateRelicCrystaPacketRes> RequestRelicCrysta(
    Settled<GenerateRelicCrystaPacketRes> kind, GenerateRelicCrystaPacket wish, CancelToken token) {
  return askAndSettle<GenerateRelicCrystaPacketRes>(kind, wish, 30, std::move(token),
                                                    kStoredAlready, SendItemList);
}

}  // namespace morva
