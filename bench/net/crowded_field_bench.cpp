// One second of a crowded field, 200 players and 150 monsters, from the network's bytes to the
// handlers: our records, and protobuf's messages with the same values.
#include <benchmark/benchmark.h>

#include <new>

#include "bench/net/crowded_field.pb.h"
#include "net/frame_cutter.h"
#include "net/on.h"
#include "net/packets/abnormal.h"
#include "net/packets/monster.h"
#include "net/packets/position.h"
#include "net/packets/skill.h"

namespace {
// Counts allocations by replacing the program's operator new, and times a second of field traffic
// in two encodings. Second's constructor makes ten ticks of messages with fixed values; send()
// appends each one to both streams and registers a handler for each form. replay() cuts a stream
// into frames and passes them to the handlers, which add a few fields to heard. Building the
// streams happens before the count is set to 0, so the allocations reported are those of cutting,
// decoding and handling.
size_t allocations = 0;
}

// Stands in for the global operator new of the whole program, libraries linked into it included.
// The default new[] comes through here too.
void* operator new(size_t size) {
  ++allocations;
  if (void* place = std::malloc(size)) return place;
  throw std::bad_alloc();
}
// Has to match the malloc above. The form with a size is replaced as well, since the compiler may
// call either one.
void operator delete(void* place) noexcept { std::free(place); }
void operator delete(void* place, size_t) noexcept { std::free(place); }

namespace morva {
namespace {

constexpr size_t kRead = 32 * 1024;  // arrives between two frames of the game

int64 heard = 0;  // handlers without any effect would be left out

// Our records

void hearPlayers(const PacketUuidPositionArray& players) {
  // Adds the same two fields as hear() does for protobuf's players, so that neither side's handler
  // has more to do. The other pairs of handlers match in the same way.
  for (const auto& player : players.array) heard += player.x + player.hp;
}
void hearMove(const MonsterMovePacketRes& move) { heard += move.topos.x + move.time; }
void hearAttack(const MonsterFromAttackPacket& attack) {
  for (const auto& unit : attack.targetarray) heard += unit.damage;
}
void hearSkill(const SkillExercisePacketRes& skill) {
  for (const auto& unit : skill.targetarray) heard += unit.value;
}
void hearAbnormal(const MesAbnormalPacket& abnormal) { heard += abnormal.abnormal; }

// Protobuf's messages, each used again and again

void hear(const other::Players& players) {
  for (const auto& player : players.array()) heard += player.x() + player.hp();
}
void hear(const other::MonsterMove& move) { heard += move.topos().x() + move.time(); }
void hear(const other::MonsterAttack& attack) {
  for (const auto& unit : attack.targetarray()) heard += unit.damage();
}
void hear(const other::SkillExercise& skill) {
  for (const auto& unit : skill.targetarray()) heard += unit.value();
}
void hear(const other::Abnormal& abnormal) { heard += abnormal.abnormal(); }

// Parses into one static message for each type, which ParseFromArray clears first while it can
// keep the memory of earlier elements. The type of the message then picks the overload of hear().
// Bytes that don't parse throw, and success returns a null exception_ptr.
template <class Message>
std::exception_ptr receive(uint16, ByteView payload) {
  static Message message;
  if (!message.ParseFromArray(payload.data(), int(payload.size()))) throw DataError("no message");
  hear(message);
  return nullptr;
}

// These overloads copy a record field by field. send() finds the one for its record and takes the
// handler's type from what it returns, so each record that is sent needs one.
other::Players message(const PacketUuidPositionArray& players) {
  other::Players all;
  for (const auto& player : players.array) {
    // The new element belongs to the message; the reference only fills it in place.
    auto& one = *all.add_array();
    one.set_uuid(player.uuid), one.set_x(player.x), one.set_z(player.z);
    one.set_hp(player.hp), one.set_mp(player.mp);
    one.set_conditionex(player.conditionex), one.set_emotion(player.emotion);
  }
  return all;
}
other::MonsterMove message(const MonsterMovePacketRes& move) {
  other::MonsterMove one;
  one.set_monsteruuid(move.monsteruuid), one.set_time(move.time);
  // The first mutable_ call creates the nested position, the second finds the same one again.
  one.mutable_frompos()->set_x(move.frompos.x), one.mutable_frompos()->set_z(move.frompos.z);
  one.mutable_topos()->set_x(move.topos.x), one.mutable_topos()->set_z(move.topos.z);
  return one;
}
other::MonsterAttack message(const MonsterFromAttackPacket& attack) {
  other::MonsterAttack one;
  one.set_monsteruuid(attack.monsteruuid), one.set_skill(attack.skill);
  for (const auto& unit : attack.targetarray) {
    auto& target = *one.add_targetarray();
    target.set_pcuuid(unit.pcuuid), target.set_damage(unit.damage), target.set_pchp(unit.pchp);
    target.set_flag(unit.flag), target.set_reflectiondmg(unit.reflectionDmg);
  }
  return one;
}
other::SkillExercise message(const SkillExercisePacketRes& skill) {
  other::SkillExercise one;
  one.set_skillid(skill.skillid), one.set_ownerkind(skill.ownerkind);
  one.set_owneruuid(skill.owneruuid);
  for (const auto& unit : skill.targetarray) {
    auto& target = *one.add_targetarray();
    target.set_kind(unit.kind), target.set_uuid(unit.uuid), target.set_value(unit.value);
  }
  return one;
}
other::Abnormal message(const MesAbnormalPacket& abnormal) {
  other::Abnormal one;
  one.set_abnormal(abnormal.abnormal);
  return one;
}

/// The second in both forms, and who hears it.
struct Second {
  // Both streams hold the same messages in the same order, so one count of frames serves for both.
  Bytes ours, theirs;
  std::unique_ptr<ReceiveTable> ourHandlers = std::make_unique<ReceiveTable>(),
                                theirHandlers = std::make_unique<ReceiveTable>();
  size_t frames = 0;

  Second() {
    // Ten ticks give 755 frames: 10 of positions, 295 moves, 150 attacks, 200 skills and 100
    // abnormals.
    for (int tick = 0; tick < 10; ++tick) {
      PacketUuidPositionArray players;
      // All players stand in one place, which shifts by 50 with each tick; every twentieth has an
      // emotion.
      for (int i = 0; i < 200; ++i)
        players.array.push_back({.uuid = 10'000 + i,
                                 .x = uint16(20'000 + 50 * tick),
                                 .z = 30'000,
                                 .hp = 200,
                                 .mp = 90,
                                 .emotion = int16(i % 20 ? 0 : 4)});
      send<hearPlayers>(PI_AroundPlayerPos, players);
      // Starting at the tick and going on by 5, monster 12 moves in ticks 2 and 7. Monsters 0 to 4
      // move only once, as later ticks start above them.
      for (int i = tick; i < 150; i += 5)
        send<hearMove>(PI_MonsterMove, MonsterMovePacketRes{
                                           i, 5, {20'000, 30'000},
                                             {20'500, 30'100}
        });
      // Each monster attacks once, and monster i hits the player with uuid 10'000 + i, who is
      // among the 200 above.
      for (int i = tick; i < 150; i += 10)
        send<hearAttack>(PI_MonsterFromAttack,
                         MonsterFromAttackPacket{i, 1, {{10'000 + i, 120, 3'000, 1, 0}}});
      // Each player uses one skill; i % 150 keeps the target among the monsters, so player 170
      // hits monster 20.
      for (int i = tick; i < 200; i += 10)
        send<hearSkill>(PI_SkillExercise,
                        SkillExercisePacketRes{320, 0, 10'000 + i, {{1, i % 150, 1'500}}});
      for (int i = tick; i < 200; i += 20)
        send<hearAbnormal>(PI_MesAddAbnormal, MesAbnormalPacket{i % 16});
    }
  }

  // Here hear is the handler for our record and hides the overloads of that name; protobuf's side
  // reaches those through receive().
  template <auto hear, class Record>
  void send(uint16 id, const Record& record) {
    const auto other = message(record);
    (*ourHandlers)[id] = detail::Receiver<hear>::receive;
    (*theirHandlers)[id] = receive<std::remove_const_t<decltype(other)>>;
    Bytes payload;
    Wire<Record>::append(record, payload);
    add(ours, id, payload);
    // Our form is already copied into its stream, so the buffer is free to be cut or grown to the
    // exact size of protobuf's.
    payload.resize(other.ByteSizeLong());
    other.SerializeToArray(payload.data(), int(payload.size()));
    add(theirs, id, payload);
    ++frames;
  }
  // Writes the length and the id with the high byte first. The length includes the two bytes of
  // the id, so 40 bytes of payload give 0, 0, 0, 42. Only its lower 16 bits are written, which
  // limits a payload to 65533 bytes.
  static void add(Bytes& stream, uint16 id, const Bytes& payload) {
    const auto length = uint32(payload.size() + 2);
    stream.insert(stream.end(),
                  {0, 0, uint8(length >> 8), uint8(length), uint8(id >> 8), uint8(id)});
    stream.insert(stream.end(), payload.begin(), payload.end());
  }
};

const Second& second() {
  static const Second one;
  return one;
}

void replay(benchmark::State& state, const Bytes& stream, const ReceiveTable& handlers) {
  FrameCutter cutter(4);
  allocations = 0;
  for (auto _ : state) {
    // Bytes are handed over in reads of up to 32 KiB. A frame that a read cuts in two stays in the
    // cutter until the next read completes it, and the end of the stream is the end of a frame, so
    // each pass starts afresh.
    for (ByteView rest = stream; !rest.empty();) {
      auto arrived = rest.first(std::min(kRead, rest.size()));
      std::ranges::copy(arrived, cutter.space().begin());
      cutter.arrived(arrived.size());
      rest = rest.subspan(arrived.size());
      while (auto frame = cutter.next()) handlers[frame->id](frame->id, frame->payload);
    }
  }
  // Marks the sum as used, which keeps the handlers' additions alive.
  benchmark::DoNotOptimize(heard);
  // Items are frames, so the rate shown is frames in a second.
  state.SetItemsProcessed(int64(state.iterations() * second().frames));
  // Spread over all passes, so what the static messages allocate as they first grow weighs less
  // the longer it runs.
  state.counters["allocations per frame"] =
      double(allocations) / double(state.iterations() * second().frames);
}

void ours(benchmark::State& state) { replay(state, second().ours, *second().ourHandlers); }
void protobuf(benchmark::State& state) { replay(state, second().theirs, *second().theirHandlers); }
BENCHMARK(ours);
BENCHMARK(protobuf);

}  // namespace
}  // namespace morva
