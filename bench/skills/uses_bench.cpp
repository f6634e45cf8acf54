// In a crowd nearly every skill is a stranger's. To present it shall cost at most three times what
// it takes to read its packet, and nobody shall write a line that nobody reads.
#include <benchmark/benchmark.h>

#include "bench/skills/notebook.h"
#include "net/on.h"
#include "state/customer.h"
#include "state/message.h"
#include "tests/allocations.h"

namespace morva {
namespace {

constexpr int kUses = 10000;
constexpr int32 kSkills[] = {SKILL_SLASH,        SKILL_METEORSTORM, SKILL_NEMESIS,
                             SKILL_MISURUNASONG, SKILL_MINISTERIUM, SKILL_FIREART,
                             SKILL_AWAKE,        SKILL_BLINDARROW};

SkillExercisePacketRes useOf(int number) {
  using enum SkillUsePacket::TargetKind;
  SkillExercisePacketRes use{.skillid = int16(kSkills[size_t(number) % std::size(kSkills)]),
                             .ownerkind = TK_Player,
                             .owneruuid = Fight::STRANGER};
  for (int32 target : {Fight::SLIME, Fight::BOAR, Fight::SLIME, Fight::BOAR})
    use.targetarray.push_back({TK_Monster, target, number});
  use.targetarray.push_back({TK_Player, Fight::STRANGER, 0});
  return use;
}

/// As they come from the network, until they wait to be shown.
void readPackets(benchmark::State& state) {
  std::vector<Bytes> packets(kUses);
  for (int i = 0; i < kUses; ++i)
    Wire<SkillExercisePacketRes>::append(useOf(i), packets[size_t(i)]);
  const auto& handler = *gameHandlers[PI_SkillExercise];
  auto& waiting = customer().part<ServerMessageManager>().messages;
  for (auto _ : state) {
    for (const auto& packet : packets) handler.receive(PI_SkillExercise, packet);
    state.PauseTiming();
    waiting.clear();
    state.ResumeTiming();
  }
  state.SetItemsProcessed(state.iterations() * kUses);
}
BENCHMARK(readPackets)->Unit(benchmark::kMillisecond);

void presentStrangersUses(benchmark::State& state) {
  const BusyFight fight(kSkills);
  std::vector<SkillExercise> uses;
  for (int i = 0; i < kUses; ++i) {
    const auto record = useOf(i);
    uses.push_back({record.skillid, uint8(record.ownerkind), record.owneruuid, record.targetarray});
  }
  allocations = 0;
  for (auto _ : state) {
    state.PauseTiming();
    auto received = uses;
    const size_t before = allocations;
    state.ResumeTiming();
    for (auto& use : received) SkillManager::addSkillExercise(std::move(use));
    state.counters["allocations"] = double(allocations - before) / kUses;
  }
  if (!fight.book->lines.empty()) state.SkipWithError("somebody wrote lines about strangers");
  state.SetItemsProcessed(state.iterations() * kUses);
}
BENCHMARK(presentStrangersUses)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace morva
