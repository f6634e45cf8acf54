/*
 * Keeps what lies on the ground of a world in a list that is a part of that world. Laying an
 * effect tells the area and adds it to the list, newcomers are told what is left of it, and a step
 * ten times a second removes what has run out and tells the area so. Two orders let somebody try
 * an effect or a rare item message by hand.
 */
#include "sampleworld/world/ground_effects.h"

#include "net/packets/buff.h"
#include "net/packets/message.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

struct Laid {
  // Its remainTime stays the full duration as laid; end is what counts.
  PositionBuffPacket record;
  int32 area;
  double end;  // of the game's time
};
using GroundEffects = std::vector<Laid>;

void endGroundEffects(GameServer& world) {
  // The predicate also sends. erase_if asks it once for each element, so each end is told once.
  std::erase_if(world.part<GroundEffects>(), [&](const Laid& laid) {
    if (laid.end > world.time()) return false;
    auto& [owner, skill, level, serial, time, place] = laid.record;
    world.tellArea(laid.area, PositionBuffDepletionPacketRes{owner, skill, serial});
    return true;
  });
}
const auto groundEffectsEnding = every<endGroundEffects>(.1);

void lay(Person& who, std::istream& words) {
  int16 skill = 7383;
  int32 seconds = 20;
  // Words left out keep the defaults, as reading at the end of a stream changes nothing.
  words >> skill >> seconds;
  layGroundEffect(who, skill, seconds);
}
const auto laying = order<lay>("ground SKILL SECONDS");

void findRareItem(Person& who, std::istream& words) {
  int32 item = 3101;
  words >> item;
  who.send(MesRareItemAddPacketRes{item});
}
const auto finding = order<findRareItem>("rare ITEM");

}  // namespace

void layGroundEffect(Person& who, int16 skill, int32 seconds) {
  auto& world = who.world();
  auto& all = world.part<GroundEffects>();
  // One above the highest serial of the same owner and skill, so that the message of its end names
  // one effect. With 0 and 2 still lying there, the next is 3.
  int8 serial = 0;
  for (auto& laid : all)
    if (laid.record.avatarUuid == who.uuid() && laid.record.skillid == skill)
      serial = std::max(serial, int8(laid.record.serial + 1));
  PositionBuffPacket record{.avatarUuid = who.uuid(),
                            .skillid = skill,
                            .skilllv = 1,
                            .serial = serial,
                            .remainTime = seconds,
                            .pos = PacketPosition::at(who.place.x, who.place.z)};
  world.tellArea(who.place.area, record);
  all.push_back({record, who.place.area, world.time() + seconds});
}

void tellGroundEffects(Person& who) {
  // A copy, so the kept record isn't changed. What was laid at 100 for 20 seconds is told at 112.5
  // with 7 left, as the cast cuts the fraction.
  for (auto [record, area, end] : who.world().part<GroundEffects>()) {
    if (area != who.place.area) continue;
    record.remainTime = int32(end - who.world().time());
    who.send(record);
  }
}

}  // namespace morva::sample
