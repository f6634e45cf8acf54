// One second of a crowded field, from the network's bytes to the handlers: our records, and
// protobuf's messages with the same values.
#include <benchmark/benchmark.h>

#include "bench/net/crowd.h"
#include "bench/net/crowd.pb.h"
#include "net/frame_cutter.h"
#include "net/on.h"
#include "tests/allocations.h"

namespace morva {
namespace {

// Puts the crowd's second into two streams of bytes, one of our records and one of protobuf's
// messages, framed alike, and times how fast each is cut into frames and decoded. Second::send
// writes every record in both forms, with message() copying its fields, and enters a handler for
// its id in each table. replay() then plays a stream through a FrameCutter and calls the handler
// for each frame. Both benchmarks go through replay(), so they differ in their payloads and
// handlers.
constexpr size_t kRead = 32 * 1024;  // arrives between two frames of the game

// Makes the decoded value count as used, so that the compiler can't leave out the decoding. Serves
// our records and protobuf's messages alike.
template <class Record>
void hear(const Record& record) {
  benchmark::DoNotOptimize(record);
}

// Each type of message has its own static object. ParseFromArray clears it before it fills it, so
// no values stay from the frame before. Bad bytes throw; a null exception_ptr is returned
// otherwise.
template <class Message>
std::exception_ptr receive(uint16, ByteView payload) {
  static Message message;  // kept, so that it needs little memory after the first one
  if (!message.ParseFromArray(payload.data(), int(payload.size()))) throw DataError("no message");
  hear(message);
  return nullptr;
}
// A variable for each type rather than a temporary, since the table keeps its address.
template <class Message>
constexpr Handler theirHandler{.receive = receive<Message>};

// One overload for each type of record: send() picks by the record, and the type that comes back
// picks the protobuf handler. A new record in crowdedSecond needs an overload here, or send()
// won't compile.
crowd::PlayerPositions message(const PacketUuidPositionArray& players) {
  crowd::PlayerPositions result;
  for (const auto& player : players.array) {
    auto* one = result.add_array();
    one->set_uuid(player.uuid);
    one->set_x(player.x);
    one->set_z(player.z);
    one->set_hp(player.hp);
    one->set_mp(player.mp);
    one->set_conditionex(player.conditionex);
    one->set_emotion(player.emotion);
  }
  return result;
}
void place(crowd::Position* to, PacketPosition from) {
  to->set_x(from.x);
  to->set_z(from.z);
}
crowd::MonsterMove message(const MonsterMovePacketRes& move) {
  crowd::MonsterMove result;
  result.set_monsteruuid(move.monsteruuid);
  result.set_time(move.time);
  // mutable_ creates the nested message and marks it as present, so a position is sent even when
  // it is (0, 0).
  place(result.mutable_frompos(), move.frompos);
  place(result.mutable_topos(), move.topos);
  return result;
}
crowd::MonsterAttack message(const MonsterFromAttackPacket& attack) {
  crowd::MonsterAttack result;
  result.set_monsteruuid(attack.monsteruuid);
  result.set_skill(attack.skill);
  for (const auto& target : attack.targetarray) {
    auto* one = result.add_targetarray();
    one->set_pcuuid(target.pcuuid);
    one->set_damage(target.damage);
    one->set_pchp(target.pchp);
    one->set_flag(target.flag);
    one->set_reflectiondmg(target.reflectionDmg);
  }
  return result;
}
crowd::SkillExercise message(const SkillExercisePacketRes& skill) {
  crowd::SkillExercise result;
  result.set_skillid(skill.skillid);
  result.set_ownerkind(skill.ownerkind);
  result.set_owneruuid(skill.owneruuid);
  for (const auto& target : skill.targetarray) {
    auto* one = result.add_targetarray();
    one->set_kind(target.kind);
    one->set_uuid(target.uuid);
    one->set_value(target.value);
  }
  return result;
}
crowd::HpMpChange message(const HpMpChangePacketRes& change) {
  crowd::HpMpChange result;
  result.set_uuid(change.uuid);
  result.set_bhp(change.bHP);
  result.set_bmp(change.bMP);
  return result;
}
crowd::Abnormal message(const MesAbnormalPacket& abnormal) {
  crowd::Abnormal result;
  result.set_abnormal(abnormal.abnormal);
  return result;
}

/// The second in both forms, and who hears it.
struct Second {
  Bytes ours, theirs;
  std::unique_ptr<ReceiveTable> ourHandlers = std::make_unique<ReceiveTable>(),
                                theirHandlers = std::make_unique<ReceiveTable>();
  // Counted once for both streams, as each record adds one frame to either: 865 for the whole
  // second.
  size_t frames = 0;

  Second() {
    crowdedSecond([this](uint16 id, const auto& record) { send(id, record); });
  }

  template <class Record>
  void send(uint16 id, const Record& record) {
    const auto other = message(record);
    (*ourHandlers)[id] = &detail::entry<hear<Record>>;
    (*theirHandlers)[id] = &theirHandler<std::remove_const_t<decltype(other)>>;
    Bytes payload;
    Wire<Record>::append(record, payload);
    add(ours, id, payload);
    // The buffer can be used again because add() has already copied our form out. SerializeToArray
    // needs room for ByteSizeLong() bytes.
    payload.resize(other.ByteSizeLong());
    other.SerializeToArray(payload.data(), int(payload.size()));
    add(theirs, id, payload);
    ++frames;
  }
  // Appends a frame: four bytes of length, two of id, both with the high byte first, then the
  // payload. The length counts the id: 10 bytes of payload under 0x0201 give 0, 0, 0, 12, 2, 1.
  // The upper two bytes of the length are fixed at 0, so a payload may have 65533 bytes at most.
  static void add(Bytes& stream, uint16 id, const Bytes& payload) {
    const auto length = uint32(payload.size() + 2);
    stream.insert(stream.end(),
                  {0, 0, uint8(length >> 8), uint8(length), uint8(id >> 8), uint8(id)});
    stream.insert(stream.end(), payload.begin(), payload.end());
  }
};

// Built at the first call, which ours and protobuf make before replay() starts to time.
const Second& second() {
  static const Second one;
  return one;
}

void replay(benchmark::State& state, const Bytes& stream, const ReceiveTable& handlers) {
  FrameCutter cutter(4);
  allocations = 0;
  for (auto _ : state) {
    // The stream comes in reads of 32 KiB at most, which may end in the middle of a frame. The
    // inner loop takes out what is complete; the rest waits in the cutter for the next read. As
    // the stream ends with a whole frame, nothing is left over for the next pass.
    for (ByteView rest = stream; !rest.empty();) {
      auto arrived = rest.first(std::min(kRead, rest.size()));
      // space() has to offer room for a full read; arrived() then tells how much of it was filled.
      std::ranges::copy(arrived, cutter.space().begin());
      cutter.arrived(arrived.size());
      rest = rest.subspan(arrived.size());
      while (auto frame = cutter.next()) handlers[frame->id]->receive(frame->id, frame->payload);
    }
  }
  state.SetItemsProcessed(int64(state.iterations() * second().frames));
  state.counters["allocations per frame"] =
      double(allocations) / double(state.iterations() * second().frames);
}

void ours(benchmark::State& state) { replay(state, second().ours, *second().ourHandlers); }
void protobuf(benchmark::State& state) { replay(state, second().theirs, *second().theirHandlers); }
BENCHMARK(ours);
BENCHMARK(protobuf);

}  // namespace
}  // namespace morva
