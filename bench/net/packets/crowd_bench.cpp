// Reading a crowded field's second, beside protobuf reading the same messages.
#include <benchmark/benchmark.h>

#include "bench/net/packets/crowd.h"
#include "bench/net/packets/crowd.pb.h"

namespace morva {
namespace {

// Times decoding alone, with no frames to cut and no table of handlers. Each benchmark first turns
// what crowdedSecond hands out into a list of ids and payloads: records() in our own format,
// readsProtobuf through Protobuf::of and protobuf's serializer. The timed loop then goes through
// that list and picks the type to decode by the id. Both sides use the same kind of switch, so
// choosing the type costs them alike.
struct Message {
  uint16 id;
  Bytes payload;
};
using Second = std::vector<Message>;

Second records() {
  Second second;
  crowdedSecond([&](uint16 id, const auto& record) {
    using Record = std::remove_cvref_t<decltype(record)>;
    // emplace_back(id) leaves the payload empty and returns the new element, so the record is
    // written straight into the list. The reference is used up before the next element can move
    // it.
    Wire<Record>::append(record, second.emplace_back(id).payload);
  });
  return second;
}

// Builds a new record each time, so the memory for its arrays is part of what is timed; parse()
// below keeps its message instead.
template <class Record>
void read(ByteView payload) {
  auto record = Wire<Record>::read(payload);
  benchmark::DoNotOptimize(record);
}

void readsRecords(benchmark::State& state) {
  const auto second = records();
  // The type must be known when compiling, hence a case for each id. An id without a case would be
  // passed over yet counted as an item below, so a new message in crowdedSecond needs a case here
  // and in readsProtobuf.
  for (auto _ : state)
    for (const auto& [id, payload] : second) switch (id) {
        case 0x0201:
          read<PacketUuidPositionArray>(payload);
          break;
        case 0x0245:
          read<MonsterMovePacketRes>(payload);
          break;
        case 0x0242:
          read<MonsterFromAttackPacket>(payload);
          break;
        case 0x0142:
          read<SkillExercisePacketRes>(payload);
          break;
        case 0x0131:
          read<HpMpChangePacketRes>(payload);
          break;
        case 0x4009:
          read<MesAbnormalPacket>(payload);
          break;
      }
  // Items are messages, which makes the rate comparable with that of readsProtobuf.
  state.SetItemsProcessed(state.iterations() * second.size());
}
BENCHMARK(readsRecords);

/// Fills protobuf messages from records.
struct Protobuf {
  // Overloads named of() let the generic lambda in readsProtobuf convert any record by its type
  // alone. A record without an overload stops the build.
  static crowd::PlayerPositions of(const PacketUuidPositionArray& players) {
    crowd::PlayerPositions message;
    for (const auto& player : players.array) {
      auto* one = message.add_array();
      one->set_uuid(player.uuid);
      one->set_x(player.x);
      one->set_z(player.z);
      one->set_hp(player.hp);
      one->set_mp(player.mp);
      one->set_conditionex(player.conditionex);
      one->set_emotion(player.emotion);
    }
    return message;
  }
  // Fills a position inside another message, which keeps owning it; the pointer is only borrowed.
  static void place(crowd::Position* to, PacketPosition from) {
    to->set_x(from.x);
    to->set_z(from.z);
  }
  static crowd::MonsterMove of(const MonsterMovePacketRes& move) {
    crowd::MonsterMove message;
    message.set_monsteruuid(move.monsteruuid);
    message.set_time(move.time);
    // Asking for the mutable position creates it and marks it as set, so it is written out even if
    // both coordinates are 0.
    place(message.mutable_frompos(), move.frompos);
    place(message.mutable_topos(), move.topos);
    return message;
  }
  static crowd::MonsterAttack of(const MonsterFromAttackPacket& attack) {
    crowd::MonsterAttack message;
    message.set_monsteruuid(attack.monsteruuid);
    message.set_skill(attack.skill);
    for (const auto& target : attack.targetarray) {
      // add_targetarray() appends an empty element and returns a pointer to it; the message owns
      // it.
      auto* one = message.add_targetarray();
      one->set_pcuuid(target.pcuuid);
      one->set_damage(target.damage);
      one->set_pchp(target.pchp);
      one->set_flag(target.flag);
      one->set_reflectiondmg(target.reflectionDmg);
    }
    return message;
  }
  static crowd::SkillExercise of(const SkillExercisePacketRes& skill) {
    crowd::SkillExercise message;
    message.set_skillid(skill.skillid);
    message.set_ownerkind(skill.ownerkind);
    message.set_owneruuid(skill.owneruuid);
    for (const auto& target : skill.targetarray) {
      auto* one = message.add_targetarray();
      one->set_kind(target.kind);
      one->set_uuid(target.uuid);
      one->set_value(target.value);
    }
    return message;
  }
  static crowd::HpMpChange of(const HpMpChangePacketRes& change) {
    crowd::HpMpChange message;
    message.set_uuid(change.uuid);
    message.set_bhp(change.bHP);
    message.set_bmp(change.bMP);
    return message;
  }
  static crowd::Abnormal of(const MesAbnormalPacket& abnormal) {
    crowd::Abnormal message;
    message.set_abnormal(abnormal.abnormal);
    return message;
  }
};

// There is one static message for each type, not one for all. ParseFromArray clears it before
// filling it, so a short array after a long one doesn't show old elements.
template <class Received>
void parse(const Bytes& payload) {
  static Received message;  // kept, so that it needs no memory after the first one
  message.ParseFromArray(payload.data(), int(payload.size()));
  benchmark::DoNotOptimize(message);
}

void readsProtobuf(benchmark::State& state) {
  Second second;
  // Conversion and serializing happen here, before the timed loop, which sees finished bytes only.
  crowdedSecond([&](uint16 id, const auto& record) {
    auto message = Protobuf::of(record);
    // Sized first, because SerializeToArray writes into the room it is given and doesn't make it
    // grow.
    Bytes payload(message.ByteSizeLong());
    message.SerializeToArray(payload.data(), int(payload.size()));
    second.push_back({id, payload});
  });
  // Each id must lead to the message that Protobuf::of made for it: the bytes carry no name of
  // their type, so a wrong case would read them as something else.
  for (auto _ : state)
    for (const auto& [id, payload] : second) switch (id) {
        case 0x0201:
          parse<crowd::PlayerPositions>(payload);
          break;
        case 0x0245:
          parse<crowd::MonsterMove>(payload);
          break;
        case 0x0242:
          parse<crowd::MonsterAttack>(payload);
          break;
        case 0x0142:
          parse<crowd::SkillExercise>(payload);
          break;
        case 0x0131:
          parse<crowd::HpMpChange>(payload);
          break;
        case 0x4009:
          parse<crowd::Abnormal>(payload);
          break;
      }
  state.SetItemsProcessed(state.iterations() * second.size());
}
BENCHMARK(readsProtobuf);

}  // namespace
}  // namespace morva
