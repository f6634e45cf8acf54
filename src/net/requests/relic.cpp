/*
 * Asks for changes to the relic glass and repeats the granted ones on the client's RelicGlass.
 * Most go through change, which checks the answer with grants, lets a small function alter the
 * glass and then raises the item flag. named turns the answer into a record, or null for a
 * refusal, so callers have one thing to test. Opening a relic and generating crystals take other
 * ways, as their answers aren't applied to the glass here.
 */
#include "net/requests/relic.h"

#include "foundation/localized_text.h"
#include "net/requests/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/message.h"
#include "state/relic.h"

namespace morva {
namespace {

// One overload for each kind of answer, so that change and named can ask the same question of them
// all. Records that carry no result say no with an id of -1.
struct Grants {
  bool operator()(const ResultPacket& answer) const { return answer.result == 0; }
  bool operator()(const RelicCrystalPacket& crystal) const { return crystal.crystId != -1; }
  bool operator()(const ItemPacket& item) const { return item.id != -1; }
  bool operator()(const RelicCrystalDestroyPacketRes& answer) const {
    // Two results count as done here, 0 and 1; in both the crystal is removed and the points are
    // booked.
    return answer.result == 0 || answer.result == 1;
  }
};
constexpr Grants grants;

/// Late, the log says by the name what came of it.
template <class Answer>
Deed<Granted<Answer>> named(const char* name, Settling<Answer> question) {
  return std::move(question).named(name, grants).as([](const Verdict<Answer>& answer) {
    return grants(*answer) ? answer.record : nullptr;
  });
}

/// Crystals go there out of the bag, and back.
void readGlass() {
  send(PI_RelicInfo);
  SendItemList();
}

constexpr Patience kGlass = 10;

/// `follow` has the store do what the server did.
template <class Answer, class Wish, class Follow>
Deed<Granted<Answer>> change(const char* name, Settled<Answer> id, const Wish& wish,
                             Follow follow) {
  // Holds follow by value, since the answer can come after the function that asked has returned.
  const auto settle = [follow](const Answer& answer, const Arrival& arrival) {
    if (!grants(answer)) return;
    auto& glass = customer().part<RelicGlass>();
    const int32 points = glass.points;
    follow(glass, answer);
    // Points read anew already have the change in them, so what follow did to them is undone. If
    // 80 were read and follow takes 20, the 60 goes back to 80; its other changes to the glass
    // stay.
    if (arrival.isReadAnew) glass.points = points;
    // Raised last, so that whoever reacts finds the glass already changed.
    customer().raise(CHANGE_FLAG::ITEM);
  };
  // The empty braces stand for the token: these changes take none from their callers.
  return named(name, askAndSettle<Answer>(id, wish, kGlass, {}, settle, readGlass));
}

Deed<Granted<RelicCrystalPacket>> reroll(const char* name, Settled<RelicCrystalPacket> id,
                                         RelicCrystalPacket crystal) {
  return change<RelicCrystalPacket>(name, id, crystal, [=](RelicGlass& glass, const auto& now) {
    // The crystal as it was when asked about has to go, for the answer describes the one that
    // replaces it.
    glass.remove(crystal);
    glass.add(now);
  });
}

}  // namespace

Task<Reply<RelicInfoPacketRes>> RequestRelicInfo(CancelToken token) {
  return ask<RelicInfoPacketRes>(PI_RelicInfo, 10, std::move(token));
}

Deed<Granted<ResultPacket>> RequestRelicSet(RelicCrystalSettingItemPacket crystal) {
  return change<ResultPacket>("relic_glass_equip"_text, PI_RelicCrystalSet, crystal,
                              [=](RelicGlass& glass, const auto&) { glass.put(crystal); });
}

Deed<Granted<ResultPacket>> RequestRelicUnset(RelicCrystalSettingItemPacket crystal) {
  return change<ResultPacket>("relic_glass_remove_equip"_text, PI_RelicCrystalUnset, crystal,
                              [=](RelicGlass& glass, const auto&) { glass.take(crystal); });
}

Deed<Granted<ResultPacket>> RequestRelicMove(RelicCrystalMovePacket move) {
  return change<ResultPacket>(
      "relic_glass_equip"_text, PI_RelicCrystalMove, move, [=](RelicGlass& glass, const auto&) {
        // A copy, because what a lambda captures is const unless it is mutable. It must be taken
        // out while it still has its old place; only then do the new x, y and rotation go in.
        auto crystal = move.old;
        glass.take(crystal);
        crystal.x = move.xNew, crystal.y = move.yNew, crystal.rotation = move.rotationNew;
        glass.put(crystal);
      });
}

Deed<Granted<ResultPacket>> RequestRelicAllPickup() {
  return change<ResultPacket>("relic_glass_all_pickup"_text, PI_RelicCrystaAllPickup, ZeroPacket{},
                              [](RelicGlass& glass, const auto&) { glass.takeAll(); });
}

Deed<Granted<ResultPacket>> RequestRelicUnlock(int32 points) {
  // The points aren't sent: the packet carries 1, and the price serves only to correct the
  // client's own count.
  return change<ResultPacket>("relic_glass_expansion"_text, PI_RelicGlassUnlock, PacketInt{1},
                              [=](RelicGlass& glass, const auto&) {
                                ++glass.size;
                                // The price comes in as a positive number, so 30 is booked as a
                                // gain of -30.
                                glass.gain(-points);
                              });
}

Deed<Granted<ResultPacket>> RequestRelicGlassType(int8 type) {
  return change<ResultPacket>("relic_crysta_help_board_change"_text, PI_RelicGlassSetType,
                              RelicGlassSetTypePacket{type}, [=](RelicGlass&, const auto&) {
                                // The glass isn't changed directly. A message is queued in the
                                // form of an answer to PI_RelicGlassGetType, so the new type takes
                                // the same way as one that was asked for.
                                customer().part<ServerMessageManager>().PushBack(
                                    PI_RelicGlassGetType,
                                    RelicGlassGetTypePacket{customer().loginAvatarUuid, type});
                              });
}

Deed<Granted<RelicCrystalPacket>> RequestRelicOpen(int32 item) {
  // Goes past change, since adding the crystal here too would put it in twice.
  return named("relic_crysta_release"_text,
               RequestItemUse<RelicCrystalPacket, PI_RelicItemUseResultMes>(
                   item, kGlass, {}, readGlass));  // the crystal's own handler adds it
}

Deed<Granted<RelicCrystalPacket>> RequestRelicNewColor(RelicCrystalPacket crystal) {
  return reroll("relic_crysta_new_color"_text, PI_RelicCrystalNewColor, crystal);
}

Deed<Granted<RelicCrystalPacket>> RequestRelicNewType(RelicCrystalPacket crystal) {
  return reroll("relic_crysta_new_type"_text, PI_RelicCrystalNewType, crystal);
}

Deed<Granted<ItemPacket>> RequestRelicToItem(RelicCrystalPacket crystal, int32 points) {
  return change<ItemPacket>("relic_glass_re_seal"_text, PI_RelicCrystalToItem, crystal,
                            [=](RelicGlass& glass, const ItemPacket& item) {
                              // One thing turns into another: the crystal leaves the glass, the
                              // price is taken, and the item from the answer goes into the bag.
                              glass.remove(crystal);
                              glass.gain(-points);
                              customer().part<ItemBag>().add(item);
                            });
}

Deed<Granted<RelicCrystalDestroyPacketRes>> RequestRelicDestroy(RelicCrystalPacket crystal,
                                                                int32 support) {
  return change<RelicCrystalDestroyPacketRes>("relic_glass_conversion"_text, PI_RelicCrystalDestroy,
                                              RelicCrystalDestroyPacket{crystal, support},
                                              [=](RelicGlass& glass, const auto& answer) {
                                                glass.remove(crystal);
                                                // Books the amount that the server reports, not one
                                                // worked out beforehand.
                                                glass.gain(answer.pointDeltaActual);
                                              });
}

Settling<GenerateRelicCrystaPacketRes> RequestRelicCrysta(
    Settled<GenerateRelicCrystaPacketRes> kind, GenerateRelicCrystaPacket wish, CancelToken token) {
  // Uses neither change nor named: the caller brings the token and judges the answer, and only the
  // bag is read anew.
  return askAndSettle<GenerateRelicCrystaPacketRes>(kind, wish, 30, std::move(token),
                                                    kStoredAlready, SendItemList);
}

}  // namespace morva
